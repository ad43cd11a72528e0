#include "pc/desktop/window_sizes.h"

namespace pc::GlobalFunctionPC {
namespace {

struct SizeRow {
    WindowRole role;
    bool horizontal;
    WindowSizes sizes;
};

constexpr SizeRow kSizes[] = {
    {WindowRole::Table, true, {{1024, 768}, {400, 300}, {1024, 768}}},
    {WindowRole::Table, false, {{621, 1107}, {337, 600}, {621, 1107}}},
    {WindowRole::Lobby, true, {{1320, 850}, {930, 600}, {2640, 1700}}},
    {WindowRole::Lobby, false, {{550, 980}, {550, 980}, {550, 980}}},
    {WindowRole::Slot, true, {{1280, 720}, {640, 385}, {1280, 745}}},
    {WindowRole::Slot, false, {{720, 1280}, {360, 665}, {720, 1305}}},
};

struct Ratios {
    float table, streaming_table, slot;
};
constexpr Ratios kHorizontalRatios{1.33f, 1.25f, 1.78f};
constexpr Ratios kVerticalRatios{0.56f, 0.54f, 0.57f};

PixelSize InitialSize(const Window& wnd, bool horizontal, bool slot, std::string_view caller) {
    const PixelSize usual = SizesOf(slot ? WindowRole::Slot : WindowRole::Table, horizontal).usual;
    const auto monitor = Window::MonitorFromWindow(wnd.GetHandle(), caller);
    if (!monitor) return usual;
    const PixelSize room = monitor->rcWork.Size();
    if (room.width >= usual.width && room.height >= usual.height) return usual;
    const float ratio = static_cast<float>(usual.width) / usual.height;
    const PixelSize full_width = SizeOfWidth(room.width, ratio);
    const PixelSize full_height = SizeOfHeight(room.height, ratio);
    if (horizontal) return full_width.height <= room.height ? full_width : full_height;
    return full_height.width <= room.width ? full_height : full_width;
}

}  // namespace

WindowSizes SizesOf(WindowRole type, bool isHorizontal) {
    for (const SizeRow& row : kSizes)
        if (row.role == type && row.horizontal == isHorizontal) return row.sizes;
    return {};
}

WindowSizes GetWindowMinMax(WindowRole type, bool isHorizontal) {
    return type == WindowRole::Slot ? WindowSizes() : SizesOf(type, isHorizontal);
}

PixelSize UsualTableSizeWithBar() {
    PixelSize size = TableSizes().usual;
    if (CurrentWindowHost().Settings().isShowStreamingBar) size.height += kStreamingBarHeight;
    return size;
}

float GetAspectRatio(bool isHorizontal, bool isStreamingMode, bool isSlot) {
    const Ratios& ratios = isHorizontal ? kHorizontalRatios : kVerticalRatios;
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
    if (!monitor) return;
    WindowSizes sizes = SizesOf(type, isHorizontal);
    if (type != WindowRole::Slot) {
        const PixelSize screen = monitor->rcMonitor.Size();
        const float ratio = wnd.GetAspectRatio();
        sizes.largest = isHorizontal ? SizeOfWidth(screen.width, ratio)
                                     : PixelSize{Pixels(ratio * sizes.largest.height),
                                                 screen.height - Window::GetTaskBarHeight()};
        if (sizes.largest.width < 1 || sizes.largest.height < 1) sizes.largest = TableSizes().usual;
    }
    if (type == WindowRole::Table && isStreaming) sizes.smallest.height += kStreamingBarHeight;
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
