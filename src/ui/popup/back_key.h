#pragma once

#include "ui/popup/base_popup.h"

namespace ui {

// Whether the back key may close the popup now. It doesn't close what has just come by itself: the player
// pressed it for what lay there before.
bool TakesBackKey(const BasePopupMonoBehaviour& popup);

}  // namespace ui
