// What a drawn caption bar does to its window: maximising with the ratio kept, going back, dragging.
#pragma once
#include "pc/desktop/window.h"

namespace pc {

class CaptionMoves {
public:
    explicit CaptionMoves(Window& window) : mWnd(window) {}

    // While the window has the size that Maximize gave it, or the system did. Sizing it by hand ends that.
    bool IsMaximized() const;
    // On the monitor under the cursor.
    void Maximize();
    void RestoreSize();
    void RestoreSizeCurrentPosition();

    // These ask the desktop for the cursor: places within the window shift while it moves.
    void OnPointerDown() { mDragBeginPos = Window::GetCursorPos(); }
    void OnBeginDrag();
    void OnDrag();  // stores nothing: that would write the preferences in every frame of the drag

private:
    bool EndSystemsMaximum();
    void RestoreLimits(bool with_streaming_bar);

    Window& mWnd;
    RECT mWindowTempRect;  // before maximising
    RECT mWindowMaxRect;
    Point mDragBeginPos;
    Point mDragBeginWindowPos;
    int32_t mDragWidth = 0;  // of the window, as it was last seen in the drag
};

}  // namespace pc
