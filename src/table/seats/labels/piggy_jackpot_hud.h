#pragma once

#include "table/seats/labels/gain_label.h"

namespace table {

// A seat's share of the piggy jackpot.
class PiggyJackpotHUD : public GainLabel {
public:
    static constexpr float MAX_MOVE_LOCAL_POSITION_Y = 42;
    PiggyJackpotHUD() { rise_ = MAX_MOVE_LOCAL_POSITION_Y; }

    EXPOSE(PiggyJackpotHUD)
};

}  // namespace table
