/*
 * Moves windows and keeps the last place of a table among the host's stored integers. Both forms
 * of MoveWindow first move, and only after a success that is to be remembered do they pass the
 * place to SaveMoveWindow. LoadMoveWindow later rebuilds a rectangle from the same keys. What it
 * gives may not suit the monitors of the moment, so OnScreen and OnMonitor are there to shrink and
 * shift such a place until it can be seen. The height is stored without the streaming bar, and a
 * loaded one has none either.
 */
#include "pc/desktop/window_moves.h"

#include "pc/desktop/window_sizes.h"

namespace pc::GlobalFunctionPC {
namespace {

constexpr char kLeftKey[] = "KEY_WT_X";
constexpr char kTopKey[] = "KEY_WT_Y";
const char* WidthKey(bool horizontal) { return horizontal ? "KEY_WTH_W" : "KEY_WTV_W"; }
const char* HeightKey(bool horizontal) { return horizontal ? "KEY_WTH_H" : "KEY_WTV_H"; }

// A corner may well be negative, on a monitor to the left of the primary one, so the limit works
// both ways. It keeps a damaged setting from overflowing the sums of sides and sizes.
int32_t Stored(std::string_view key) {
    return std::clamp(CurrentWindowHost().GetInteger(key), -kMostPixels, kMostPixels);
}

// With the role None the caller's two flags are dropped as well, not merged with the settings.
MovedWindow Resolved(MovedWindow kind) {
    if (kind.type != WindowRole::None) return kind;
    const WindowSettings settings = CurrentWindowHost().Settings();
    return {settings.IsHorizontalMode, settings.isShowStreamingBar, settings.multiClientType};
}

// Tiles overlap the screen's edges by a pixel, and players push a window a little over its sides.
bool IsShown(const RECT& place, const std::vector<MONITORINFOEX>& monitors) {
    // A window 900 wide may stand out by 90 on either side: with Left at -90, the point tested is
    // 0, which a work area from 0 still includes. In height one pixel is all that is allowed.
    const int32_t over = place.Width() / 10;
    const auto is_shown = [&](int32_t x, int32_t y) {
        return std::ranges::any_of(monitors, [&](const MONITORINFOEX& monitor) {
            const RECT& work = monitor.rcWork;
            return work.Left <= x && x <= work.Right && work.Top <= y && y <= work.Bottom;
        });
    };
    const int32_t left = place.Left + over, right = place.Right - over;
    const int32_t top = place.Top + 1, bottom = place.Bottom - 1;
    // Each corner may be found on a different monitor, which is how a window across two of them
    // passes.
    return is_shown(left, top) && is_shown(right, top) && is_shown(left, bottom) && is_shown(right, bottom);
}

}  // namespace

// A handle of 0 is answered before the lookup, so that it logs no error.
Point GetMonitorCenterPosition(WindowHandle hWnd) {
    if (hWnd == 0) return {};
    const auto monitor = Window::MonitorFromWindow(hWnd, "GetMonitorCenterPosition");
    return monitor ? monitor->Centre() : Point();
}

RECT OnMonitor(const RECT& place) {
    const Point middle{place.Left + place.Width() / 2, place.Top + place.Height() / 2};
    const auto monitor = Window::MonitorFromPoint(middle, "OnMonitor");
    // The tests for an empty place also guard the divisions below.
    if (!monitor || place.Width() < 1 || place.Height() < 1 || IsShown(place, {*monitor})) return place;
    const RECT& work = monitor->rcWork;
    // The 1 keeps a small window from growing. A place of 1200 by 900 on a work area of 1000 by
    // 800 gives 0.83 and 0.89; the smaller one wins, and the window becomes 1000 by 750.
    const float scale = std::min(
        {1.0f, float(work.Width()) / float(place.Width()), float(work.Height()) / float(place.Height())});
    const PixelSize size{Pixels(scale * float(place.Width())), Pixels(scale * float(place.Height()))};
    // std::clamp needs an upper bound that is not below the lower one, which holds because the
    // size was first scaled to fit. A window as wide as the work area has just one place left, its
    // left edge.
    return RECT::At({std::clamp(place.Left, work.Left, work.Right - size.width),
                     std::clamp(place.Top, work.Top, work.Bottom - size.height)},
                    size);
}

RECT OnScreen(const RECT& place) {
    // All monitors are asked first. OnMonitor alone would pull a window that lies across two onto
    // the one under its middle.
    return IsShown(place, CurrentDesktop().Monitors()) ? place : OnMonitor(place);
}

bool MoveWindow(Window& wnd, const RECT& place, MovedWindow kind, bool isSaveInfo) {
    if (!wnd.MoveWindow(place)) return false;
    // The settings are read only here, when there is something to store.
    if (isSaveInfo) SaveMoveWindow(place, Resolved(kind));
    return true;
}

bool MoveWindow(WindowHandle hWnd, const RECT& place, MovedWindow kind, bool isSaveInfo) {
    if (!Window::MoveWindow(hWnd, place, ShowCommand::Normal)) return false;
    if (isSaveInfo) SaveMoveWindow(place, Resolved(kind));
    return true;
}

void SaveMoveWindow(const RECT& place, MovedWindow kind) {
    if (kind.type != WindowRole::Table) return;
    WindowHost& host = CurrentWindowHost();
    // The corner and the size describe one place, so the four values are set within one step of
    // the host.
    host.InOneStep([&] {
        host.SetInteger(kLeftKey, place.Left);
        host.SetInteger(kTopKey, place.Top);
        host.SetInteger(WidthKey(kind.isHorizontal), place.Width());
        // With a bar of 40, a table 700 high is stored as 660. Its place is then good with the bar
        // and without it.
        host.SetInteger(HeightKey(kind.isHorizontal),
                        place.Height() - (kind.isStreaming ? StreamingBarHeight() : 0));
    });
}

RECT LoadMoveWindow(bool isHorizontal, WindowRole type) {
    if (type != WindowRole::Table) return {};
    const int32_t width = Stored(WidthKey(isHorizontal));
    // A stored width of 665 at the ratio 1.33 gives a height of about 500, whatever height is
    // stored. A width of 0 can't be a table's, so IsTableSize refuses it below and the size
    // becomes zeros, while the corner is still returned.
    const PixelSize size = width != 0 ? SizeOfWidth(width, GetAspectRatio(isHorizontal, false, false))
                                      : PixelSize{0, Stored(HeightKey(isHorizontal))};
    return RECT::At({Stored(kLeftKey), Stored(kTopKey)}, IsTableSize(size) ? size : PixelSize());
}

}  // namespace pc::GlobalFunctionPC
