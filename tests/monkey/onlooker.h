#pragma once

#include <optional>

#include "tests/harness/unseen_calls.h"
#include "tests/table/whole/player/referee.h"

namespace harness {

class Playthrough;

// Sees what is wrong although the log has no error: the referee's faults at all tables, whoever plays there,
// and those of UnseenCalls.
class Onlooker {
public:
    Onlooker(Playthrough& play, table::Referee::Report report);
    void AfterFrame();

private:
    void FollowPlayer();

    Playthrough& play_;
    const table::Referee::Report report_;
    UnseenCalls unseen_;
    std::optional<table::Referee> referee_;  // of the player who signed in last
    int64_t player_ = 0;
};

}  // namespace harness
