#pragma once
#include "engine/draw/picture.h"

namespace engine {

// What the player sees now.
Picture ScreenPicture();

}  // namespace engine
