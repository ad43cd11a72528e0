#pragma once

#include "tests/harness/windows/table_windows.h"
#include "tests/table/whole/sitting/sitting.h"

namespace pc {

// The random player in the PC program: the lobby opens as many tables as its habits want, each window has a
// player of its own with those habits, and the referee looks into all of them. `player.deeds` has their sum.
class PcSitting : public table::Sitting {
public:
    explicit PcSitting(const std::string& scenario, uint64_t seed = 1);

    // Of the table in that window; 0 before it has one.
    int32_t TableNumberIn(harness::TableWindow& window);

    int most_windows = 0;  // that showed a table at the same time
    // The player acts only at the table that he has before him. He then fails, too, if another one calls him
    // in vain.
    bool has_two_eyes = false;

private:
    void Move();
    void MoveInLobby();
    void MoveIn(harness::TableWindow& window);

    uint64_t next_seed_;
    table::Fingers fingers_;
    int frames_ = 0;
    int patience_ = 0,
        open_ = 0;  // moves for which a new window is still waited for; windows at the last move
    size_t next_game_ = 0;
};

}  // namespace pc
