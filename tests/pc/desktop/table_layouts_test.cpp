/*
 * Checks that table layouts are saved to a JSON file for each account and that loading one moves
 * windows back to their places. Saving takes the rectangles of the windows in host.table_windows,
 * keyed by table number, and loading matches them by that number. The files go to the current
 * directory, so the fixture works inside a temporary folder. Changing host.user_number switches to
 * another file.
 */
#include "pc/desktop/table_layouts.h"

#include "desktop_fixture.h"
#include "engine/base/files.h"
#include "tests/harness/log/errors.h"

namespace pc {
namespace {

using namespace GlobalFunctionPC;
using testing::ElementsAre;

class Layouts : public DesktopFixture {
protected:
    Layouts() {
        std::filesystem::current_path(folder.Path());
        host.table_windows = {{{1, first}, {2, second}}};
    }
    // Leaves the folder before the members, and with them the folder, are destroyed.
    ~Layouts() override { std::filesystem::current_path(working_directory); }

    std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const TableLayout& layout : GetTableLayoutList()) names.push_back(layout.name);
        return names;
    }

    // Initialized before the constructor's body changes the directory, so it holds the one to
    // return to.
    const std::filesystem::path working_directory = std::filesystem::current_path();
    const engine::TempFolder folder;
    const WindowHandle first = desktop.Open(At(-20, 30, 448, 800));
    const WindowHandle second = desktop.Open(At(700, 0, 336, 600));
};

TEST_F(Layouts, TheFileKeepsItsFormAndLeavesOutAWindowThatIsGone) {
    host.user_number = -42;
    // The window stays listed in host.table_windows under 2, yet gets no entry. The text is
    // compared exactly, down to indentation, the negative posX and the unescaped name.
    desktop.Destroy(second);
    ASSERT_TRUE(SaveTableLayout(3, "저녁", true));
    EXPECT_EQ(engine::ReadFile("Table_-42.json").value_or(""), R"([
  {
    "listTableSetting": [
      {
        "tableIndex": 1,
        "posX": -20,
        "posY": 30,
        "width": 448,
        "height": 800
      }
    ],
    "layoutIndex": 3,
    "name": "저녁",
    "isHorizontal": true
  }
])");
}

TEST_F(Layouts, SavingReplacesInPlaceAndAccountsStayApart) {
    SaveTableLayout(2, "old", false);
    SaveTableLayout(0, "other", false);
    // A layout saved again keeps its place in the list, so "new" stays ahead of "other" although
    // its index is higher.
    SaveTableLayout(2, "new", false);
    // Indexes run from 0 to 3; others are refused and leave the list as it was.
    EXPECT_FALSE(SaveTableLayout(4, "beyond", false));
    EXPECT_FALSE(SaveTableLayout(-1, "before", false));
    EXPECT_THAT(Names(), ElementsAre("new", "other"));

    host.user_number = 2;
    // No load comes before this save, so saving itself must start from the account's own file and
    // not from the list in memory.
    SaveTableLayout(1, "theirs", false);
    EXPECT_THAT(Names(), ElementsAre("theirs"));
    host.user_number = 3;
    LoadLayoutList();
    EXPECT_THAT(Names(), ElementsAre());
    host.user_number = 1;
    SaveTableLayout(3, "last", false);
    host.table_windows = {{}};
    // With no windows to record the save is refused, and "last" keeps its stored places.
    EXPECT_FALSE(SaveTableLayout(3, "empty", false)) << "the places would be lost";
    LoadLayoutList();
    EXPECT_THAT(Names(), ElementsAre("new", "other", "last"));
}

TEST_F(Layouts, LoadingMovesTheListedWindowsWithTodaysRatio) {
    SaveTableLayout(1, "", false);
    const RECT elsewhere = At(5, 5, 500, 500);
    const WindowHandle third = desktop.Open(elsewhere);
    desktop.Move(first, elsewhere);
    desktop.Show(first, ShowCommand::Minimize);
    host.table_windows = {{{1, first}, {3, third}}};
    host.settings.isStreamingMode = true;

    // No layout has index 0, so nothing moves.
    LoadTableLayout(0);
    EXPECT_EQ(RectOf(first), elsewhere);
    LoadTableLayout(1);
    // The saved height of 800 is kept and the width worked out anew: 448 / 800 is 0.56, while
    // streaming mode gives 432 / 800 = 0.54. The window is also restored from being minimized.
    EXPECT_EQ(RectOf(first), At(-20, 30, 432, 800));
    EXPECT_FALSE(Window::IsIconic(first));
    // Table 3 has no place in the layout, so it stays.
    EXPECT_EQ(RectOf(third), elsewhere);

    host.table_windows.reset();
    host.settings = {.multiClientType = WindowRole::Table};
    EXPECT_FALSE(SaveTableLayout(1, "", false));
    // Names the window, the layout and the table number directly, as there is no window list now.
    // The third window takes the place of table 2, and without streaming mode the ratio is 0.56
    // again: 336 / 600.
    LoadTableLayout(third, 1, 2);
    EXPECT_EQ(RectOf(third), At(700, 0, 336, 600));
    EXPECT_TRUE(host.preferences.empty());
}

TEST_F(Layouts, DamagedFilesMoveNothingThatTheyHaveNoPlaceFor) {
    const RECT before = RectOf(first);
    harness::ExpectError("Table.json Load");
    // In turn: text that does not parse, no list at all, entries of the wrong type, a place
    // without a height, and a posX at the top of the 32-bit range, where adding a width would
    // overflow.
    for (
        const char* text :
        {"[{", "null", R"([7, {"layoutIndex": 0, "listTableSetting": "x"}])",
         R"([{"layoutIndex": 0, "listTableSetting": [{"tableIndex": 1}]}])",
         R"([{"layoutIndex": 0, "listTableSetting": [{"tableIndex": 1, "posX": 2147483647, "height": 9}]}])"}) {
        engine::WriteFile("Table_1.json", text);
        LoadTableLayout(0);
        EXPECT_EQ(RectOf(first), before) << text;
    }

    engine::WriteFile(
        "Table_1.json",
        R"([{"new": 1}, {"layoutIndex": 0, "listTableSetting": [{"tableIndex": 1, "height": 600}]}])");
    LoadLayoutList();
    // An entry without layoutIndex is listed as -1, so it is not mistaken for layout 0.
    EXPECT_EQ(GetTableLayoutList().at(0).layoutIndex, -1);
    LoadTableLayout(0);
    // Missing positions count as 0, and the width follows from the height: 600 * 0.56 = 336.
    EXPECT_EQ(RectOf(first), At(0, 0, 336, 600));
}

}  // namespace
}  // namespace pc
