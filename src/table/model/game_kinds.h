// What differs between the kinds of game: one row for each.
#pragma once

#include "app/game_kind.h"
#include "table/model/player_pref_key.h"
#include "table/model/types.h"

namespace app {
class GameSettings;
}

namespace table {

// Ring games, all-in-or-fold and tournaments each have their own settings.
struct GameFamily {
    const char* show_bb_key;  // in the settings document
    bool (*shows_bb)(const app::GameSettings&);
    bool (*checks_enter_key)(const app::GameSettings&);  // a bet by the Enter key wants a confirmation
    const char* enter_no_ask_key;                        // stored: the player wants that question no more
};

struct GameKind {
    packets::_e_si_no si_no;
    MoneyType money;  // of the chips on the table
    const GameFamily& family;
};

// An unknown kind counts as hold'em for gold.
const GameKind& KindOf(packets::_e_si_no siNumber);

}  // namespace table
