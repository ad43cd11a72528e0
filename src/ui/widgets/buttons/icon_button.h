#pragma once

#include "engine/ui/button.h"

namespace ui {

// For a button that is only an icon: that doesn't follow the button's look by itself, as a text does.
void SetIconInteractable(engine::Ref<engine::Button> button, bool interactable);

}  // namespace ui
