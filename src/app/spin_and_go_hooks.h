#pragma once

#include <cstdint>

#include "studio/hook.h"

namespace app {

// The login has said that the player is still in this spin-and-go tournament.
inline studio::Hook<void(int32_t tournament)> AddSpinAndGoRegistList{"SpinAndGoManager.AddRegistList"};
// How many have been bought, or are about to be by "Play again", and have no table yet.
inline studio::Hook<int()> SpinAndGosToCome{"SpinAndGoManager.GamesToCome"};

}  // namespace app
