#pragma once

namespace ui {
class BasePopupMonoBehaviour;
}

namespace pc {

// Once a frame: Return presses the golden button of the popup that lies on top at the window's table. Its
// "no" is on Escape, the back key.
void AnswerByKeys();
// The same for another one, in a frame in which it lies on top.
void AnswerByKeys(const ui::BasePopupMonoBehaviour& popup);

}  // namespace pc
