#pragma once

#include "ui/popup/base_popup.h"

namespace ui {

// For a popup that may open without the player's doing, once its base has shown it. Then it takes no press
// for half a second: that was meant for what lay there before.
void TakeNoHastyPress(BasePopupMonoBehaviour& popup);

}  // namespace ui
