/*
 * Manages the process's own window and offers helpers for any window by its handle, all by way of
 * CurrentDesktop. Initialize has to run first, as it finds the handle that the non-static methods
 * pass on. The ratio and the size limits are kept here: the limits are also sent to the desktop at
 * each change, while ResizingScreen applies both to a drag. Questions about monitors end in
 * NearestMonitor, which picks by shared area and then by distance.
 */
#include "pc/desktop/window.h"

#include <unistd.h>

#include "engine/base/log.h"
#include "engine/data/numbers.h"

namespace pc {
namespace {

// The area that the two share; when they are apart, the square of their distance, negated.
int64_t Closeness(const RECT& a, const RECT& b) {
    // For a window from 1900 to 2100 across and 100 to 200 down, a monitor ending at 1920 scores
    // 20 * 100 = 2000 and its right neighbour 180 * 100 = 18000. Were the window 10 pixels off to
    // one side, the score would be -100. Touching edges give 0, between the two cases.
    const int64_t across = std::min(a.Right, b.Right) - std::max(a.Left, b.Left);
    const int64_t down = std::min(a.Bottom, b.Bottom) - std::max(a.Top, b.Top);
    // The factors are 64 bits wide, since the product of two pixel lengths can exceed 32 bits.
    if (across > 0 && down > 0) return across * down;
    const auto gap_squared = [](int64_t shared) { return shared < 0 ? shared * shared : 0; };
    return -(gap_squared(across) + gap_squared(down));
}

std::optional<MONITORINFOEX> NearestMonitor(const RECT& rect, std::string_view caller) {
    const auto monitors = CurrentDesktop().Monitors();
    // The maximum below needs at least one element.
    if (monitors.empty()) {
        engine::LogError("{}: Can't found Monitor Info!", caller);
        return std::nullopt;
    }
    // On a tie the monitor listed first wins.
    return std::ranges::max(monitors, {},
                            [&](const MONITORINFOEX& monitor) { return Closeness(monitor.rcMonitor, rect); });
}

MONITORINFOEX PrimaryMonitor() {
    const auto monitors = CurrentDesktop().Monitors();
    const auto found = std::ranges::find(monitors, MONITORINFOEX::kPrimary, &MONITORINFOEX::dwFlags);
    return found == monitors.end() ? MONITORINFOEX() : *found;
}

// Where the limits cross, the lower one wins.
int32_t Limited(int32_t length, int32_t least, int32_t most) {
    return std::max(std::min(length, most), least);
}

// Pixels cuts fractions off, so the rounding has to come before it; it also holds the result
// within a million either way.
int32_t Rounded(float length) { return Pixels(static_cast<float>(engine::RoundToEven(length))); }

}  // namespace

void Window::Initialize(std::string_view windowName, int32_t width, int32_t height, ShowCommand nCmdShow) {
    hMainWindow = GetWindowHandleFromProcessId(getpid());
    // Without a window nothing else is set up, and the ratio and title stay untouched.
    if (hMainWindow == 0) return;
    // Guards the division; with a height of 0 the earlier ratio stays.
    if (height > 0) SetAspectRatio(static_cast<float>(width) / height);
    SetWindowStyle();
    CurrentDesktop().SetSizeLimits(hMainWindow, windowMinSize, windowMaxSize);
    CurrentDesktop().SetTitle(hMainWindow, windowName);
    ShowWindow(hMainWindow, nCmdShow);
    // Read after the window is shown, as showing it can change its rectangle.
    prevScreenSize = GetWindowRect().value_or(RECT());
}

bool Window::MoveWindow(const RECT& visible, ShowCommand nCmdShow) {
    const bool moved = CurrentDesktop().Move(hMainWindow, visible);
    // Other commands are ignored here, unlike in the overload that takes a handle.
    if (nCmdShow == ShowCommand::Minimize) ShowWindow(hMainWindow, nCmdShow);
    return moved;
}

void Window::SetMinSize(PixelSize size) {
    windowMinSize = size;
    CurrentDesktop().SetSizeLimits(hMainWindow, windowMinSize, windowMaxSize);
}

void Window::SetMaxSize(PixelSize size) {
    windowMaxSize = size;
    CurrentDesktop().SetSizeLimits(hMainWindow, windowMinSize, windowMaxSize);
}

void Window::SetAspectRatio(float ratio) {
    // Refuses zero, negative, infinite and NaN ratios, because ResizingScreen divides by this one.
    if (std::isfinite(ratio) && ratio > 0) aspectRatio = ratio;
}

RECT Window::ResizingScreen(SizingWindowSide side, const RECT& proposed) const {
    using enum SizingWindowSide;
    const auto visible = GetWindowRect();
    if (!visible || side < Left || side > BottomRight) return proposed;
    const PixelSize client = CurrentDesktop().ClientSize(hMainWindow);
    // The ratio and the limits hold for the client area, so the frame is taken off first and added
    // again at the end.
    const PixelSize frame{visible->Width() - client.width, visible->Height() - client.height};

    PixelSize size;
    // The top and bottom edges let the height decide; the sides and all corners let the width
    // decide, and the proposed height is dropped. With a ratio of 1.5 and a frame of 16 by 39, a
    // proposed width of 1216 gives a client area of 1200 by 800 and a window of 1216 by 839.
    if (side == Top || side == Bottom) {
        size.height = Limited(proposed.Height() - frame.height, windowMinSize.height, windowMaxSize.height);
        size.width = Rounded(aspectRatio * size.height);
    } else {
        size.width = Limited(proposed.Width() - frame.width, windowMinSize.width, windowMaxSize.width);
        size.height = Rounded(size.width / aspectRatio);
    }
    size = {size.width + frame.width, size.height + frame.height};

    // The sides opposite the dragged ones stay where they are.
    const bool from_left = side == Left || side == TopLeft || side == BottomLeft;
    const bool from_top = side == Top || side == TopLeft || side == TopRight;
    return RECT::At({from_left ? proposed.Right - size.width : proposed.Left,
                     from_top ? proposed.Bottom - size.height : proposed.Top},
                    size);
}

std::optional<RECT> Window::GetWindowRectangle(WindowHandle handle) {
    return CurrentDesktop().VisibleRect(handle);
}

bool Window::MoveWindow(WindowHandle handle, const RECT& visible, ShowCommand nCmdShow) {
    const bool moved = CurrentDesktop().Move(handle, visible);
    ShowWindow(handle, nCmdShow);
    return moved;
}

void Window::BringWindowToTopWithFocus(WindowHandle handle, bool setFocus) {
    // A window that already has the focus is neither raised nor restored.
    if (setFocus && IsFocus(handle)) return;
    CurrentDesktop().Raise(handle, setFocus);
    if (setFocus) Restore(handle);
}

void Window::Restore(WindowHandle handle) {
    if (IsIconic(handle)) ShowWindow(handle, ShowCommand::Restore);
}

int32_t Window::GetTaskBarHeight() {
    const MONITORINFOEX primary = PrimaryMonitor();
    // Only a bar that takes height counts: 1080 less 1040 gives 40, while a bar at the side gives
    // 0. Without a primary monitor both heights are 0.
    return primary.rcMonitor.Height() - primary.rcWork.Height();
}

std::optional<MONITORINFOEX> Window::MonitorFromWindow(WindowHandle handle, std::string_view caller) {
    // A window without a visible rectangle counts as filling the primary monitor.
    return NearestMonitor(GetWindowRectangle(handle).value_or(PrimaryMonitor().rcMonitor), caller);
}

std::optional<MONITORINFOEX> Window::MonitorFromPoint(Point point, std::string_view caller) {
    // One pixel has an area, so a point at x = 1920 scores 1 on the monitor that starts there and
    // 0 on the one that ends there.
    return NearestMonitor(RECT::At(point, {1, 1}), caller);
}

bool Window::IsIncludeScreen(int32_t x, int32_t y) {
    return std::ranges::any_of(CurrentDesktop().Monitors(), [&](const MONITORINFOEX& monitor) {
        const RECT& screen = monitor.rcMonitor;
        // Strict on all four sides, so a point on the left or top edge is outside here, though
        // RECT::Contains would count it in.
        return screen.Left < x && x < screen.Right && screen.Top < y && y < screen.Bottom;
    });
}

}  // namespace pc
