#pragma once
#include "engine/core/event.h"

namespace engine {

// The player has finished something elsewhere, such as in the browser: the program's window shows itself.
inline Event<> ComeForward;

}  // namespace engine
