#pragma once

#include <cstdint>

#include "studio/hook.h"

namespace app {

// The login has said that the player is still in this spin-and-go tournament.
inline studio::Hook<void(int32_t tournament)> AddSpinAndGoRegistList{"SpinAndGoManager.AddRegistList"};

}  // namespace app
