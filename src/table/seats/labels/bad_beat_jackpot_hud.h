#pragma once

#include "table/seats/labels/gain_label.h"

namespace table {

// A seat's share of the bad-beat jackpot.
class BadBeatJackpotHUD : public GainLabel {
public:
    BadBeatJackpotHUD() { timed_from_call_ = false; }

    EXPOSE(BadBeatJackpotHUD)
};

}  // namespace table
