#pragma once

#include "slots/framework/info/extras.h"

namespace slots::machine1065 {

// What a result says beyond its wins. The machine's server part has the same list.
constexpr Extra EXTRA_POT_STEP{.index = 0};
constexpr Extra EXTRA_POT_TRIGGER{.index = 1};
constexpr Extra EXTRA_SUPER_PICK{.index = 2},
    EXTRA_JACKPOT_PICK{.index = 3};                // above 0 once they were played
constexpr Extra EXTRA_QUICK_HIT_NUM{.index = 15};  // carrots
constexpr Extra EXTRA_FREE_WILD_INDEX{.index = 16};
constexpr Extra EXTRA_FREE_UNLOCK_REEL_NUM{.index = 17, .missing = 1};
constexpr Extra EXTRA_FREE_UNLOCK_NEED_NUM{.index = 18, .count = 3};

// Of the answers in the pick games. Jackpots are numbers of carrots, 5 to 9.
constexpr Extra SPECIAL_MODE{.index = 2};
constexpr Extra SPECIAL_JACKPOT{.index = 3, .missing = 5}, SPECIAL_JACKPOT_PAY{.index = 4};
constexpr Extra SPECIAL_JACKPOT_REST{.index = 5}, SPECIAL_UPGRADED_REST{.index = 6};
constexpr Extra SPECIAL_DOUBLE_JACKPOT{.index = 7}, SPECIAL_DOUBLE_JACKPOT_PAY{.index = 8},
    SPECIAL_DOUBLE_JACKPOT_REST{.index = 9};
constexpr Extra SPECIAL_UPGRADED{.index = 10, .count = 5};  // amounts, from the smallest jackpot up

constexpr int32 MAX_UNLOCK_NUM = 4, MIN_JACKPOT_NUM = 5, MAX_JACKPOT_NUM = 9, MAX_POT_STEP = 5;

enum SuperPickMode : int64 {
    NONE = 0,
    REMOVE_5_JACKPOT = 1,
    UPGRADE_JACKPOT = 2,
    DOUBLE_PICK_JACKPOT = 3,
    SINGLE_PICK_JACKPOT = 4,
};

}  // namespace slots::machine1065
