#pragma once
#include "engine/core/component.h"

namespace engine {

// For rows that are built anew: whichever object shows the item, it is the same one to the player.
class ShownItem : public Component {
public:
    uint64_t list = 0;  // its object's Id()
    int64_t item = 0;
};

}  // namespace engine
