#pragma once

#include "ui/popup/base_popup.h"

namespace ui {

// Whether the back key may close the popup now. It doesn't close what has just come by itself: the player
// pressed it for what lay there before.
bool TakesBackKey(const BasePopupMonoBehaviour& popup);

// What a popup has opened within itself, as a list of tables over the list of games, closes before it. False:
// nothing is.
bool CloseSheetOf(const BasePopupMonoBehaviour& popup);

}  // namespace ui
