#pragma once

#include <deque>

#include "net/packets/game/hand_history.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "sandbox/holdem/odds.h"

namespace sandbox {

class User;
class World;

// A hand that has won a jackpot.
struct JackpotHand {
    struct Player {
        const User* user;
        int seat;
        Cards cards;  // none when they weren't shown
        packets::_e_game_log_code part = packets::_e_game_log_code::none;
        int64_t prize = 0;
    };

    packets::P_Ring_Game_Option option;
    int64_t number;
    std::string table_name;
    int64_t time;
    Cards board;
    std::vector<Player> players;  // the winner first
};

// A world begins with so many of the house for each kind of game: more than one page of a list.
inline constexpr size_t kEarlierJackpots = 26;

// The newest first.
std::deque<JackpotHand>& JackpotHistory(World& world);

}  // namespace sandbox
