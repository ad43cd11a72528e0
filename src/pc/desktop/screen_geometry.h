// Places on the desktop, in pixels. All monitors share one plane, so coordinates may be negative.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace pc {

using WindowHandle = int32_t;  // 0 is no window

struct Point {
    int32_t X = 0, Y = 0;
    friend bool operator==(const Point&, const Point&) = default;
};

struct PixelSize {
    int32_t width = 0, height = 0;
    friend bool operator==(const PixelSize&, const PixelSize&) = default;
};

struct RECT {
    int32_t Left = 0, Top = 0, Right = 0, Bottom = 0;

    static RECT At(Point corner, PixelSize size) {
        return {corner.X, corner.Y, corner.X + size.width, corner.Y + size.height};
    }
    friend bool operator==(const RECT&, const RECT&) = default;
    int32_t Width() const { return Right - Left; }
    int32_t Height() const { return Bottom - Top; }
    Point Corner() const { return {Left, Top}; }
    PixelSize Size() const { return {Width(), Height()}; }
    bool Contains(Point point) const {
        return point.X >= Left && point.X < Right && point.Y >= Top && point.Y < Bottom;
    }
};

struct WindowState {
    RECT rect;
    bool minimized = false;
    bool focused = false;
    bool is_written_in = false;  // and so the keyboard must stay
    friend bool operator==(const WindowState&, const WindowState&) = default;
};

struct MONITORINFOEX {
    static constexpr int32_t kPrimary = 1;

    RECT rcMonitor;
    RECT rcWork;  // without the task bar
    int32_t dwFlags = 0;

    // Where windows are centred. A task bar at the side doesn't narrow the width that is halved.
    Point Centre() const { return {rcWork.Left + rcMonitor.Width() / 2, rcWork.Top + rcWork.Height() / 2}; }
};

// Further than any desktop reaches, and small enough for sums of such lengths to fit.
inline constexpr int32_t kMostPixels = 1'000'000;

// Cuts the fraction off. Stored sizes can be anything, and converting what doesn't fit would be undefined.
inline int32_t Pixels(float length) {
    return std::isnan(length) ? 0
                              : static_cast<int32_t>(std::clamp<float>(length, -kMostPixels, kMostPixels));
}
inline PixelSize SizeOfWidth(int32_t width, float ratio) { return {width, Pixels(width / ratio)}; }
inline PixelSize SizeOfHeight(int32_t height, float ratio) { return {Pixels(ratio * height), height}; }

}  // namespace pc
