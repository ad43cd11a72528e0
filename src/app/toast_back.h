#pragma once

#include <string>

#include "engine/core/event.h"

namespace app {

// What this text says is no longer true: it goes from the screen, and from the toasts that wait.
inline engine::Event<const std::string&> TakeToastBack;

}  // namespace app
