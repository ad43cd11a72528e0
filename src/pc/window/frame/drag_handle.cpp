/*
 * Turns pointer gestures on unseen areas into moving and sizing of the window. A DragHandle passes
 * left-button gestures on through Moved and leaves the moving to its listeners, while a SizingGrip
 * sizes the window itself. The grip notes the window's rectangle and the cursor on Press and works
 * out every later rectangle from those two, so a Press has to come before a Drag.
 */
#include "pc/window/frame/drag_handle.h"

#include "pc/window/frame/window_component.h"

namespace pc {

using Kind = engine::Gesture::Kind;

bool DragHandle::Takes(Kind kind) const {
    return kind == Kind::Press || kind == Kind::DragBegin || kind == Kind::Drag || kind == Kind::DragEnd;
}

void DragHandle::OnGesture(const engine::Gesture& gesture) {
    if (gesture.button == 0) Moved.Raise(gesture);
}

bool SizingGrip::Takes(Kind kind) const {
    return kind == Kind::Enter || kind == Kind::Exit || DragHandle::Takes(kind);
}

void SizingGrip::OnGesture(const engine::Gesture& gesture) {
    const auto window = WindowComponent::Instance();
    if (!window) return;
    const auto side = SizingWindowSide(side_);
    // Enter and Exit are dealt with before the button is tested, since the cursor's shape changes
    // on mere hovering.
    if (gesture.kind == Kind::Enter) return CurrentDesktop().SetCursorShape(side);
    if (gesture.kind == Kind::Exit) return CurrentDesktop().SetCursorShape(std::nullopt);
    if (gesture.button != 0) return;
    if (gesture.kind == Kind::Press) {
        pressed_rect_ = window->GetRect();
        pressed_cursor_ = Window::GetCursorPos();
    } else if (gesture.kind == Kind::DragEnd) {
        window->WndProc(WindowMessage::ExitSizeMove);
    } else if (gesture.kind == Kind::Drag) {
        // The proposal is first fitted by ResizingScreen, so the window may get another rectangle
        // than the cursor alone would give.
        window->GetWindow().MoveWindow(window->GetWindow().ResizingScreen(side, Proposed()));
    }
}

// By the desktop's cursor: places within the window shift while it is sized.
RECT SizingGrip::Proposed() const {
    using enum SizingWindowSide;
    const auto side = SizingWindowSide(side_);
    const Point cursor = Window::GetCursorPos();
    // Measured from the press, not from the last movement, so corrections made by ResizingScreen
    // don't add up during a drag.
    const int32_t across = cursor.X - pressed_cursor_.X, down = cursor.Y - pressed_cursor_.Y;
    RECT rect = pressed_rect_;
    // A corner moves two edges and a side moves one. Pressed at (500, 400) with the cursor now at
    // (520, 390), TopLeft adds 20 to Left and -10 to Top: 20 narrower and 10 taller, with Right
    // and Bottom unmoved.
    if (side == Left || side == TopLeft || side == BottomLeft) rect.Left += across;
    if (side == Right || side == TopRight || side == BottomRight) rect.Right += across;
    if (side == Top || side == TopLeft || side == TopRight) rect.Top += down;
    if (side == Bottom || side == BottomLeft || side == BottomRight) rect.Bottom += down;
    return rect;
}

}  // namespace pc
