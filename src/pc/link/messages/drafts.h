#pragma once

#include "pc/link/fields.h"

namespace pc {

// What the player has begun to write or has just sent, at each change. The lobby keeps it, as a lost link ends
// the tables' windows, and tells every window.
struct P_Draft_INFO_PC {
    int32 _kind{};  // social::Draft::Kind
    int64 _of{};
    int64 _sent{};
    LinkText _text;
    BOTH_WAYS(_kind, _of, _sent, _text)
};

}  // namespace pc
