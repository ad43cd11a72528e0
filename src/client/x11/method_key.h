#pragma once
#include <optional>

#include "engine/platform/input_method.h"

union SDL_Event;

namespace client {

// The key of an SDL_SYSWMEVENT; nothing if that is something else.
std::optional<engine::InputMethod::Key> MethodKeyOnX11(const SDL_Event& event);

}  // namespace client
