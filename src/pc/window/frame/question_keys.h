#pragma once

namespace pc {

// Once a frame: Return presses the golden button of the popup that lies on top at the window's table. Its
// "no" is on Escape, the back key.
void AnswerByKeys();

}  // namespace pc
