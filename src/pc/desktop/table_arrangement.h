// Tiling and cascading the table windows. Each is restored, raised without the focus, and moved.
#pragma once
#include <span>

#include "pc/desktop/desktop.h"

namespace pc {

// Where tiling has put a window.
struct _SortTable_info {
    WindowHandle table_inptr = 0;
    int32_t x = 0, y = 0, w = 0, h = 0;
    bool isHorizontalMode = false;  // wide tables on a wide monitor
};

namespace GlobalFunctionPC {

// Adds the window to the first list when it is on the primary monitor, else to the second.
void DivideTableByMonitorCount(WindowHandle handle, std::vector<WindowHandle>& mainMonitorTableList,
                               std::vector<WindowHandle>& subMonitorTableList);
// Up to eight windows, on the monitor of the first. Adds a record for each to `savetableList`.
void TileSortTable(std::span<const WindowHandle> tableList, bool isHorizontal,
                   std::vector<_SortTable_info>& savetableList);
// On the monitor under the cursor; smaller than usual where they wouldn't fit.
void CascadeSortTable(std::span<const WindowHandle> tableList);

}  // namespace GlobalFunctionPC
}  // namespace pc
