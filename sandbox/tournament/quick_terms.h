#pragma once

#include "sandbox/tournament/rules/terms.h"

namespace sandbox {

class Arguments;

// A small tournament outside the programme, as a scenario describes it. README.md lists the words.
struct QuickTerms {
    TournamentTerms terms;
    int64_t starts_in = 3;  // seconds
    bool players_enter = true;
};

QuickTerms ReadQuickTerms(Arguments& arguments);

}  // namespace sandbox
