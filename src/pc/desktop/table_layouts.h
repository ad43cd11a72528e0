// The four arrangements of table windows that a player can save. Each account has a file of its own,
// Table_<user number>.json in the working directory.
#pragma once
#include <string>

#include "pc/desktop/desktop.h"

namespace pc {

struct TableSetting {
    int64_t tableIndex = 0;  // the window's display number
    int32_t posX = 0, posY = 0, width = 0, height = 0;
};

struct TableLayout {
    std::vector<TableSetting> listTableSetting;
    int32_t layoutIndex = -1;
    std::string name;
    bool isHorizontal = false;
};

namespace GlobalFunctionPC {

inline constexpr int32_t kLayoutCount = 4;

// Reads the file of the account that is signed in. Without one the list is empty.
void LoadLayoutList();
const std::vector<TableLayout>& GetTableLayoutList();

// In the lobby: stores where the table windows stand now. Without any, the old layout stays. False when
// nothing was written.
bool SaveTableLayout(int32_t index, std::string name, bool isHorizontal);
// In the lobby: moves each table window that the layout has a place for.
void LoadTableLayout(int32_t index);
// In a table's process: moves its own window.
void LoadTableLayout(WindowHandle hWnd, int32_t index, int64_t tableIndex);

// The saved height holds; the width is that of a table as the settings shape it now.
PixelSize AdjustTableSetting(int32_t height);

}  // namespace GlobalFunctionPC
}  // namespace pc
