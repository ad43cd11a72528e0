#pragma once

#include <functional>
#include <vector>

#include "ui/popup/base_popup.h"

namespace ui {

// The player has typed something in it. That isn't lost because he is called elsewhere.
bool IsHalfWritten(const BasePopupMonoBehaviour& popup);

// Closes all others, but no question.
void CloseFinishedPopups(std::vector<const PopupKind*> spared = {});

// Over all others, and the next that the back key is for.
void BringToFront(InstantiatePopup& popup);

// For a notice that must be read. `open` opens it; the result, called in each frame, brings it to the front
// and opens it anew when something has closed it, be it the change to another scene.
std::function<void()> Lasting(const PopupKind& kind, std::function<void()> open);

}  // namespace ui
