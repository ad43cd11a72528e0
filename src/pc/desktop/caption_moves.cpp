/*
 * Moves and sizes one window for its caption bar. Maximize remembers the rectangle before and the
 * one it reached; the restoring methods and IsMaximized work from these two. A drag needs
 * OnPointerDown, then OnBeginDrag, then OnDrag for each move. A maximum made by the system is
 * ended by the system instead.
 */
#include "pc/desktop/caption_moves.h"

#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"

namespace pc {

// Only sizes are compared, so a maximised window that was moved still counts. A width of 0 means
// that there is no maximum to compare with.
bool CaptionMoves::IsMaximized() const {
    if (CurrentDesktop().IsMaximized(mWnd.GetHandle())) return true;
    const auto rect = mWnd.GetWindowRect();
    return rect && mWindowMaxRect.Width() != 0 && rect->Size() == mWindowMaxRect.Size();
}

void CaptionMoves::Maximize() {
    const auto before = mWnd.GetWindowRect();
    if (!before) return;
    mWindowTempRect = *before;
    const auto monitor = Window::MonitorFromPoint(Window::GetCursorPos(), "Maximize");
    if (!monitor) return;

    const PixelSize screen = monitor->rcMonitor.Size();
    const int32_t task_bar = Window::GetTaskBarHeight();
    PixelSize size = SizeOfHeight(screen.height - task_bar, mWnd.GetAspectRatio());
    if (size.width > screen.width) size = SizeOfWidth(screen.width, mWnd.GetAspectRatio());
    // Centred in the height without the task bar: with a work area from 0, a screen of 1080, a bar
    // of 40 and a window of 800, the top is 0 + 540 - 400 - 20 = 120, which leaves 120 below as
    // well.
    const Point corner{monitor->Centre().X - size.width / 2,
                       monitor->rcWork.Top + screen.height / 2 - size.height / 2 - task_bar / 2};
    if (size.width < 1 || size.height < 1) size = GlobalFunctionPC::UsualTableSizeWithBar();

    if (CurrentWindowHost().Settings().multiClientType == WindowRole::Table)
        mWnd.SetMaxSize(size);
    else
        RestoreLimits(false);
    GlobalFunctionPC::MoveWindow(mWnd, RECT::At(corner, size), {}, false);
    // Read back instead of taken from size, so that IsMaximized compares with what the window
    // really got.
    mWindowMaxRect = mWnd.GetWindowRect().value_or(RECT());
}

void CaptionMoves::RestoreSize() {
    if (EndSystemsMaximum()) return;
    if (mWindowTempRect.Width() == 0) return;
    RestoreLimits(false);
    GlobalFunctionPC::MoveWindow(mWnd, mWindowTempRect, {}, false);
}

// The system knows the size before, and gives it back in its own time.
bool CaptionMoves::EndSystemsMaximum() {
    // Restore is asked for only if the system had maximised the window; true tells the caller that
    // nothing is left to do.
    return CurrentDesktop().IsMaximized(mWnd.GetHandle()) &&
           Window::ShowWindow(mWnd.GetHandle(), ShowCommand::Restore);
}

void CaptionMoves::RestoreSizeCurrentPosition() {
    if (EndSystemsMaximum()) return;
    const WindowSettings settings = CurrentWindowHost().Settings();
    const bool is_table = settings.multiClientType == WindowRole::Table;
    if (!IsMaximized() || (!is_table && settings.multiClientType != WindowRole::Lobby)) return;
    const bool with_bar = is_table && settings.isShowStreamingBar;
    RestoreLimits(with_bar);
    PixelSize size = mWindowTempRect.Size();
    // The limits above were set with the bar, so the size needs it too: a saved height of 600 and
    // a bar of 30 give 630.
    if (with_bar) size.height += GlobalFunctionPC::StreamingBarHeight();
    if (const auto rect = mWnd.GetWindowRect())
        GlobalFunctionPC::MoveWindow(mWnd, RECT::At(rect->Corner(), size), {}, false);
}

void CaptionMoves::OnBeginDrag() {
    const RECT before = mWnd.GetWindowRect().value_or(RECT());
    // Corner and width are taken before the window shrinks, because OnDrag works out the shift
    // from them.
    mDragBeginWindowPos = before.Corner();
    mDragWidth = before.Width();
    RestoreSizeCurrentPosition();
}

// When the window shrinks, its left edge moves so that the cursor keeps its share of the width.
// Pressed at 800 in a window from 0 to 1000 that shrinks to 500, the edge moves by 800 * 500 /
// 1000 = 400, and the cursor is still four fifths along.
void CaptionMoves::OnDrag() {
    const auto rect = mWnd.GetWindowRect();
    if (!rect) return;
    // A window that has shrunk stays under the cursor.
    if (rect->Width() < mDragWidth)
        mDragBeginWindowPos.X +=
            (mDragBeginPos.X - mDragBeginWindowPos.X) * (mDragWidth - rect->Width()) / mDragWidth;
    // Stored at once, so that one shrink shifts the window only once.
    mDragWidth = rect->Width();
    const Point cursor = Window::GetCursorPos();
    const Point corner{mDragBeginWindowPos.X + cursor.X - mDragBeginPos.X,
                       mDragBeginWindowPos.Y + cursor.Y - mDragBeginPos.Y};
    GlobalFunctionPC::MoveWindow(mWnd, RECT::At(corner, rect->Size()), {}, false);
}

void CaptionMoves::RestoreLimits(bool with_streaming_bar) {
    const WindowSettings settings = CurrentWindowHost().Settings();
    if (settings.multiClientType == WindowRole::Table)
        GlobalFunctionPC::SetMinMax(mWnd, WindowRole::Table, settings.IsHorizontalMode, with_streaming_bar);
    if (settings.multiClientType == WindowRole::Lobby)
        GlobalFunctionPC::SetMinMax(mWnd, WindowRole::Lobby, settings.isLobbyHorizontal, false);
}

}  // namespace pc
