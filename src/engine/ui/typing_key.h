#pragma once

#include "engine/ui/button.h"

namespace engine {

// A key of a pad, for whoever types with two thumbs: the second one often presses before the first is lifted.
// As on a phone's own keyboard, that press is the end of the first one's.
class TypingKey : public Button {
    EXPOSE(TypingKey)
};

}  // namespace engine
