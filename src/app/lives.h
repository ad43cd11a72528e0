#pragma once

#include "engine/core/event.h"

// What ends, for whoever keeps something of it.
namespace app {

inline engine::Event<> PlayerGone;  // another player signs in, or the same one after signing out

}  // namespace app
