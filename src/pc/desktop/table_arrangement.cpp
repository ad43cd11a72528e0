#include "pc/desktop/table_arrangement.h"

#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"

namespace pc::GlobalFunctionPC {
namespace {

constexpr float kStreamingTileRatio = 0.53f;  // of tall tables; narrower than such a window's own ratio

bool IsBarShown() { return CurrentWindowHost().Settings().isShowStreamingBar; }

// The left edge of a column, when that many columns stand around the monitor's middle.
int32_t ColumnLeft(const MONITORINFOEX& monitor, int columns, int column, int32_t width) {
    const int32_t middle = monitor.Centre().X;
    if (columns % 2 == 0) return middle + (column - columns / 2) * width;
    // Right of the middle column the half width is added, which for an odd width gives one pixel less.
    const int away = column - columns / 2;
    return away > 0 ? middle + width / 2 + (away - 1) * width : middle - width / 2 + away * width;
}

// Neighbours overlap by their outermost pixels, so that no gap shows between them.
RECT Overlapping(Point corner, PixelSize size) {
    return RECT::At({corner.X - 1, corner.Y - 1}, {size.width + 2, size.height + 2});
}

// One row of up to four, or two rows of half the height.
RECT TallTile(const MONITORINFOEX& monitor, int count, int index) {
    const float ratio = IsBarShown() ? kStreamingTileRatio : GetAspectRatio(false, false, false);
    const int32_t height = std::min(monitor.rcWork.Height(), GetDefaultWindowHeight());
    const int32_t screen_width = monitor.rcMonitor.Width();
    PixelSize size = SizeOfHeight(count <= 4 ? height : height / 2, ratio);
    if (count >= 4 && 4 * size.width > screen_width) size = SizeOfWidth(screen_width / 4, ratio);
    return Overlapping({ColumnLeft(monitor, std::min(count, 4), index % 4, size.width),
                        monitor.rcWork.Top + (index < 4 ? 0 : size.height)},
                       size);
}

// One column of up to four, or two columns at the monitor's sides.
RECT WideTileOnTallMonitor(const MONITORINFOEX& monitor, int count, int index) {
    const float ratio = GetAspectRatio(true, IsBarShown(), false);
    const RECT& work = monitor.rcWork;
    const PixelSize size = count <= 2 ? SizeOfWidth(monitor.rcMonitor.Width(), ratio)
                                      : SizeOfHeight(work.Height() / std::min(count, 4), ratio);
    if (count > 4)
        return RECT::At({index % 2 ? work.Right - size.width : work.Left, work.Top + index / 2 * size.height},
                        size);
    const int32_t top = count <= 2 ? monitor.Centre().Y - count * size.height / 2 : work.Top;
    return RECT::At({ColumnLeft(monitor, 1, 0, size.width), top + index * size.height}, size);
}

// One row of up to two, or two rows that fill column by column.
RECT WideTileOnWideMonitor(const MONITORINFOEX& monitor, int count, int index) {
    const float ratio = GetAspectRatio(true, IsBarShown(), false);
    const RECT& work = monitor.rcWork;
    const int32_t screen_width = monitor.rcMonitor.Width();
    if (count <= 2) {
        const PixelSize size = SizeOfWidth(count == 1 ? GetMaxWindowWidth() : screen_width / 2, ratio);
        return Overlapping(
            {ColumnLeft(monitor, count, index, size.width), monitor.Centre().Y - size.height / 2}, size);
    }
    const int columns = std::min((count + 1) / 2, 4);
    const PixelSize size =
        columns == 2 ? SizeOfHeight(work.Height() / 2, ratio) : SizeOfWidth(screen_width / columns, ratio);
    const int32_t left = columns == 4 ? work.Left + index / 2 * size.width
                                      : ColumnLeft(monitor, columns, index / 2, size.width);
    return Overlapping({left, work.Top + index % 2 * size.height}, size);
}

void Place(WindowHandle table, const RECT& place) {
    Window::Restore(table);
    Window::BringWindowToTopWithFocus(table, false);
    MoveWindow(table, place, {IsHorizontalMode(), IsBarShown(), WindowRole::Table}, true);
}

}  // namespace

void DivideTableByMonitorCount(WindowHandle handle, std::vector<WindowHandle>& mainMonitorTableList,
                               std::vector<WindowHandle>& subMonitorTableList) {
    const auto monitor = Window::MonitorFromWindow(handle, "DivideTableByMonitorCount");
    if (!monitor) return;
    (monitor->dwFlags == MONITORINFOEX::kPrimary ? mainMonitorTableList : subMonitorTableList)
        .push_back(handle);
}

void TileSortTable(std::span<const WindowHandle> tableList, bool isHorizontal,
                   std::vector<_SortTable_info>& savetableList) {
    if (tableList.empty()) return;
    const auto monitor = Window::MonitorFromWindow(
        tableList[0], isHorizontal ? "TileSortTableHorizontal" : "TileSortTableVertical");
    if (!monitor) return;
    const bool all_wide = isHorizontal && monitor->rcWork.Height() <= monitor->rcMonitor.Width();
    const auto tile = all_wide ? WideTileOnWideMonitor : isHorizontal ? WideTileOnTallMonitor : TallTile;
    const int count = static_cast<int>(tableList.size());
    for (int index = 0; index < count; ++index) {
        const RECT place = tile(*monitor, count, index);
        Place(tableList[index], place);
        savetableList.push_back(
            {tableList[index], place.Left, place.Top, place.Width(), place.Height(), all_wide});
    }
}

void CascadeSortTable(std::span<const WindowHandle> tableList) {
    if (tableList.empty()) return;
    const auto monitor = Window::MonitorFromPoint(Window::GetCursorPos(), "CascadeSortTable");
    if (!monitor) return;
    // The last one's buttons, at its bottom, must be on the monitor too.
    const int32_t room =
        monitor->rcWork.Height() - app::Cascade_Offset * (static_cast<int32_t>(tableList.size()) - 1);
    PixelSize size = UsualTableSizeWithBar();
    if (size.height > room)
        size =
            SizeOfHeight(std::max(room, GetMinWindowHeight()), static_cast<float>(size.width) / size.height);
    Point corner = monitor->rcWork.Corner();
    for (WindowHandle table : tableList) {
        Place(table, RECT::At(corner, size));
        corner = {corner.X + app::Cascade_Offset, corner.Y + app::Cascade_Offset};
    }
}

}  // namespace pc::GlobalFunctionPC
