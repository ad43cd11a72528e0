#pragma once

namespace ui {
class BasePopupMonoBehaviour;
}

namespace pc {

// Once a frame: Return presses the button with role="confirm" of the popup that lies on top at the window's
// table. The one with role="cancel" is on Escape, the back key.
void AnswerByKeys();
// The same for another one, in a frame in which it lies on top.
void AnswerByKeys(const ui::BasePopupMonoBehaviour& popup);

}  // namespace pc
