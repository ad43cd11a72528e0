/*
 * Answers how large each kind of window is, may become and should be at first. The sizes come from
 * one constant table, looked up by role and orientation, and SizesOf applies the desktop's scale
 * to them on the way out. SetMinMax combines them with the monitor and with the window's ratio,
 * which must be set before; InitialSize shrinks the usual size to the room there is. The ratios
 * are constants of their own and don't follow from the table.
 */
#include "pc/desktop/window_sizes.h"

#include "engine/ui/desktop_scale.h"

namespace pc::GlobalFunctionPC {
namespace {

// These are lengths before the desktop's scale. SizesOf multiplies them, so a reader of the rows
// must not take them for real pixels.
struct SizeRow {
    WindowRole role;
    bool horizontal;
    WindowSizes sizes;
};

// The usual size is the largest one, before a system's caption is added.
constexpr WindowSizes Within(app::WindowLimits limits, int32_t caption = 0) {
    // With a largest size of 900 by 1600 and a caption of 30, the usual size stays 900 by 1600 and
    // the largest becomes 900 by 1630.
    return {{limits.Width_Max, limits.Height_Max},
            {limits.Width_Min, limits.Height_Min + caption},
            {limits.Width_Max, limits.Height_Max + caption}};
}

// The one row whose usual size is not taken from its limits: this lobby opens at a size with
// constants of its own.
constexpr WindowSizes kWideLobby{
    {app::Build_Window_Width_Min_Horizontal, app::Build_Window_Height_Min_Horizontal},
    Within(app::Lobby_Window_Horizontal).smallest,
    Within(app::Lobby_Window_Horizontal).largest};

// A role and orientation without a row here have the size zero everywhere.
constexpr SizeRow kSizes[] = {
    {WindowRole::Table, true, Within(app::Table_Window_Horizontal)},
    {WindowRole::Table, false, Within(app::Table_Window)},
    {WindowRole::Lobby, true, kWideLobby},
    {WindowRole::Lobby, false, Within(app::Lobby_Window)},
    {WindowRole::Slot, true, Within(app::Slot_Window_Landscape, app::Slot_Window_Caption_Height)},
    {WindowRole::Slot, false, Within(app::Slot_Window_Portrait, app::Slot_Window_Caption_Height)},
};

// Width by height. The streaming ratio is the smaller one because the bar adds height: 1330 pixels
// of width go with 1000 of height at 1.33, and with 1064 at 1.25.
struct Ratios {
    float table, streaming_table, slot;
};
constexpr Ratios kHorizontalRatios{1.33f, 1.25f, 1.78f};
constexpr Ratios kVerticalRatios{0.56f, 0.54f, 0.57f};

PixelSize InitialSize(const Window& wnd, bool horizontal, bool slot, std::string_view caller) {
    const PixelSize usual = SizesOf(slot ? WindowRole::Slot : WindowRole::Table, horizontal).usual;
    const auto monitor = Window::MonitorFromWindow(wnd.GetHandle(), caller);
    if (!monitor) return usual;
    // The work area counts, not the whole monitor, so that a new window doesn't open under the
    // task bar.
    const PixelSize room = monitor->rcWork.Size();
    if (room.width >= usual.width && room.height >= usual.height) return usual;
    const float ratio = static_cast<float>(usual.width) / usual.height;
    // The usual proportions are kept, with one side filling the room. For 1330 by 1000 in a room
    // of 1200 by 700, the full width would need a height of about 902, so the full height is
    // taken, with a width of 931.
    const PixelSize full_width = SizeOfWidth(room.width, ratio);
    const PixelSize full_height = SizeOfHeight(room.height, ratio);
    // When one of the two sizes is too large, the other one fits. The orientation only decides
    // which is tried first.
    if (horizontal) return full_width.height <= room.height ? full_width : full_height;
    return full_height.width <= room.width ? full_height : full_width;
}

}  // namespace

int32_t Scaled(int32_t length) { return Pixels(static_cast<float>(length) * engine::desktop_scale); }

// The scale is read at each call, so results kept by a caller don't follow a later change of it.
WindowSizes SizesOf(WindowRole type, bool isHorizontal) {
    for (const auto& [role, horizontal, sizes] : kSizes)
        if (role == type && horizontal == isHorizontal)
            return {Scaled(sizes.usual), Scaled(sizes.smallest), Scaled(sizes.largest)};
    return {};
}

// SetMinMax asks SizesOf directly, so a slot window still gets its limits there.
WindowSizes GetWindowMinMax(WindowRole type, bool isHorizontal) {
    return type == WindowRole::Slot ? WindowSizes() : SizesOf(type, isHorizontal);
}

// Without the desktop's scale: with one, tiles are as small.
bool IsTableSize(PixelSize size) {
    // The size itself tells the orientation, and a square counts as upright. With a smallest size
    // of 600 by 450, anything from 300 by 225 passes; there is no upper bound.
    const app::WindowLimits& limits =
        size.width > size.height ? app::Table_Window_Horizontal : app::Table_Window;
    return size.width >= limits.Width_Min / 2 && size.height >= limits.Height_Min / 2;
}

PixelSize UsualTableSizeWithBar() {
    PixelSize size = TableSizes().usual;
    // Both heights are scaled already. The sum must not be scaled again.
    if (CurrentWindowHost().Settings().isShowStreamingBar) size.height += StreamingBarHeight();
    return size;
}

float GetAspectRatio(bool isHorizontal, bool isStreamingMode, bool isSlot) {
    const Ratios& ratios = isHorizontal ? kHorizontalRatios : kVerticalRatios;
    // A slot has one ratio per orientation, so the streaming flag doesn't matter to it.
    if (isSlot) return ratios.slot;
    return isStreamingMode ? ratios.streaming_table : ratios.table;
}

float GetAspectRatio(bool isStreamingMode, bool isSlot) {
    return GetAspectRatio(IsHorizontalMode(), isStreamingMode, isSlot);
}

void SetTableDefaultAspectRatio(Window& wnd, bool isHorizontal, bool isStreaming) {
    wnd.SetAspectRatio(GetAspectRatio(isHorizontal, isStreaming, false));
}

void SetMinMax(Window& wnd, WindowRole type, bool isHorizontal, bool isStreaming) {
    const auto monitor = Window::MonitorFromWindow(wnd.GetHandle(), "SetMinMax");
    // Without a monitor the window keeps the limits that it had.
    if (!monitor) return;
    WindowSizes sizes = SizesOf(type, isHorizontal);
    if (type != WindowRole::Slot) {
        const PixelSize screen = monitor->rcMonitor.Size();
        const float ratio = wnd.GetAspectRatio();
        // A wide window may be as wide as the screen, and its height follows: 1920 at 1.33 allows
        // about 1443. An upright one takes its width from the row's largest height, so 1600 at
        // 0.56 allows 896, and its height from the screen less the task bar.
        sizes.largest = isHorizontal ? SizeOfWidth(screen.width, ratio)
                                     : PixelSize{Pixels(ratio * sizes.largest.height),
                                                 screen.height - Window::GetTaskBarHeight()};
        // A role without a row has a largest height of 0, which gives an upright window the width
        // 0. The table's usual size steps in, in the orientation of the settings rather than that
        // of the argument.
        if (sizes.largest.width < 1 || sizes.largest.height < 1) sizes.largest = TableSizes().usual;
    }
    // Only the smallest size needs the bar added, or the table above it would be squeezed below
    // its own minimum.
    if (type == WindowRole::Table && isStreaming) sizes.smallest.height += StreamingBarHeight();
    wnd.SetMinSize(sizes.smallest);
    wnd.SetMaxSize(sizes.largest);
}

int32_t GetInitWindowWidth(const Window& wnd, bool isHorizontal, bool, bool isSlotGame) {
    return InitialSize(wnd, isHorizontal, isSlotGame, "GetInitWindowWidth").width;
}

int32_t GetInitWindowHeight(const Window& wnd, bool isHorizontal, bool, bool isSlotGame) {
    return InitialSize(wnd, isHorizontal, isSlotGame, "GetInitWindowHeight").height;
}

}  // namespace pc::GlobalFunctionPC
