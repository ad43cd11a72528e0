#pragma once

#include "pc/link/fields.h"

namespace pc {

// What the player has begun to write to somebody, at each change. The lobby keeps it, as a lost link ends the
// tables' windows, and tells the next window.
struct P_Draft_INFO_PC {
    int64 _partner{};
    LinkText _text;
    BOTH_WAYS(_partner, _text)
};

}  // namespace pc
