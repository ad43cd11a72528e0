// Moving a window, and remembering where the last table stood: the next one opens there.
#pragma once
#include "pc/desktop/window.h"

namespace pc::GlobalFunctionPC {

inline bool IsValidMonitorRect(int32_t x, int32_t y) { return Window::IsIncludeScreen(x, y); }
Point GetMonitorCenterPosition(WindowHandle hWnd);
// A stored place may come from a larger screen. There the window must show its caption bar and its buttons,
// at its bottom: it shrinks and moves as far as it takes. It may lie across two monitors.
RECT OnScreen(const RECT& place);
RECT OnMonitor(const RECT& place);  // the same on a single one, where a new window belongs

// What kind of window is moved. With the role None, all three come from this process and its settings.
struct MovedWindow {
    bool isHorizontal = false;
    bool isStreaming = false;
    WindowRole type = WindowRole::None;
};

bool MoveWindow(Window& wnd, const RECT& place, MovedWindow kind, bool isSaveInfo);
// This form also brings a minimised window back.
bool MoveWindow(WindowHandle hWnd, const RECT& place, MovedWindow kind, bool isSaveInfo);

// Only a table's place is stored: one corner for both orientations, and a size for each.
void SaveMoveWindow(const RECT& place, MovedWindow kind);
// The height follows from the stored width. Zeros for what was never stored, or can't be a table's size.
RECT LoadMoveWindow(bool isHorizontal, WindowRole type);

}  // namespace pc::GlobalFunctionPC
