#pragma once

#include <map>
#include <vector>

#include "net/packets/game/hand_history.h"
#include "sandbox/holdem/hand.h"

namespace sandbox {

// What the features have added to a hand, for its history. Players are named by their seats.
struct HandNotes {
    struct Straddle {
        int seat = -1;
        int64_t chips = 0;
        bool all_in = false;
    };
    struct Care {
        int seat;
        Hand::Street street;
        bool accepted;
        int chance;  // in hundredths of a percent
    };
    struct Policy {
        int seat;
        Hand::Street street;
        int64_t premium, mandatory;
        size_t outs;
        int odds;  // in tenths
    };
    struct Prize {
        int seat;
        packets::_e_game_log_code kind;
        int64_t chips;
    };

    Straddle straddle;
    std::map<size_t, int> time_chips;  // by the number of the deed that they were used for
    std::vector<Care> care;
    std::vector<Policy> policies;
    std::vector<Prize> prizes;
};

}  // namespace sandbox
