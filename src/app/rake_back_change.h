#pragma once

#include "net/packets/core/types.h"

namespace app {

// The player has reached another rake-back grade, or several since the last look.
struct RakeBack_Change_Info {
    packets::int32 type = 0;  // -1: several changes in one
    packets::int32 from = 0;
    packets::int32 to = 0;
    packets::int64 reward = 0;  // of all of them
    packets::int32 extype = 0;
};

}  // namespace app
