#pragma once

#include "tournament/model/tournament_state.h"

namespace tournament {

// The tournament that information pages show, as far as the screen around them knows it.
struct InfoSubject {
    int32 tournament = 0;
    int32 club = 0;
    packets::_e_si_no game = packets::_e_si_no::HO_TOURNEY;  // also says what is played for
    State state = State::Unknown;
    bool bounty = false;
    int32 level = -1;      // that is being played
    int32 prize_icon = 0;  // a list entry's icon_type

    // In the lobby, where its tables are reached through this game server.
    int32 game_server = 0;
    // At one of its tables instead: that table, and the one where the player has a seat.
    bool at_table = false;
    int32 shown_table = 0;
    int32 own_table = 0;
    bool older = false;  // the older popup, which closes behind the table that is opened from it
};

// A screen that holds information pages. They ask it whenever they need something, and keep no copy.
class InfoHost {
public:
    virtual InfoSubject Subject() const = 0;

protected:
    ~InfoHost() = default;
};

}  // namespace tournament
