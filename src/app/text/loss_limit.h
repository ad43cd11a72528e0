#pragma once

#include <string>

#include "net/packets/core/types.h"

namespace app {

// That the player has lost as much as the limit allows, and until when no more can be played, if that is
// known.
std::string LossLimitReached(packets::int64 limit, const std::string& block_end);

}  // namespace app
