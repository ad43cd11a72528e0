#pragma once

#include <functional>
#include <string>

#include "engine/ui/driver.h"

namespace client {

// Goes to a screen without a hand on it: presses what leads on, and shows frame after frame until the screen
// can be used. After a minute it throws a std::runtime_error that says what is in the way.
void PlayUntil(const std::string& screen, engine::World& world, engine::UiDriver& driver,
               const std::function<void()>& frame);

}  // namespace client
