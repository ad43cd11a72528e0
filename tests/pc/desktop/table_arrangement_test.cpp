/*
 * Checks where tiling and cascading put table windows on two made-up monitors, one wide with a
 * task bar and one upright to its left. Tables are opened at a chosen left edge, which decides the
 * monitor they start on, and are then passed to the sorting functions as a list of handles. The
 * expected rectangles are read back from the made-up desktop. Results also depend on
 * host.settings, so these are set before sorting.
 */
#include "pc/desktop/table_arrangement.h"

#include "desktop_fixture.h"

namespace pc {
namespace {

using namespace GlobalFunctionPC;
using testing::ElementsAre;

class Arrangement : public DesktopFixture {
protected:
    // Added after the wide monitor, which the base fixture provides. Its x runs from -1080 up to
    // 0, so a negative left edge means this one.
    Arrangement() { desktop.monitors.push_back(kTallMonitor); }

    std::vector<WindowHandle> OpenTables(size_t count, int left) {
        std::vector<WindowHandle> tables;
        while (tables.size() < count) tables.push_back(desktop.Open(At(left, 10, 400, 300)));
        return tables;
    }
};

TEST_F(Arrangement, Tiles) {
    constexpr int kOnWide = 10, kOnTall = -900;
    const struct {
        bool horizontal, bar;
        int left;
        PixelSize size;
        // One corner for each table, in the order of the handles; the length also says how many
        // tables to open. Upright tables fill a row before the next, while horizontal ones on the
        // wide monitor fill a column first.
        std::vector<Point> corners;
    } cases[] = {
        {false, false, kOnWide, {584, 1042}, {{668, -1}}},
        {false, true, kOnWide, {553, 1042}, {{408, -1}, {959, -1}}},
        {false, false, kOnWide, {584, 1042}, {{86, -1}, {668, -1}, {1250, -1}}},
        {false, true, kOnWide, {553, 1042}, {{133, -1}, {684, -1}, {1234, -1}}},
        {false, false, kOnWide, {482, 859}, {{-1, -1}, {479, -1}, {959, -1}, {1439, -1}}},
        {false,
         false,
         kOnWide,
         {293, 522},
         {{377, -1}, {668, -1}, {959, -1}, {1250, -1}, {377, 519}, {668, 519}}},
        {true, false, kOnWide, {1026, 771}, {{447, 135}}},
        {true, true, kOnWide, {962, 770}, {{-1, 135}, {959, 135}}},
        {true, false, kOnWide, {693, 522}, {{268, -1}, {268, 519}, {959, -1}}},
        {true, false, kOnWide, {642, 483}, {{-1, -1}, {-1, 480}, {639, -1}, {639, 480}, {1279, -1}}},
        {true,
         false,
         kOnWide,
         {482, 362},
         {{-1, -1}, {-1, 359}, {479, -1}, {479, 359}, {959, -1}, {959, 359}, {1439, -1}}},
        {true, false, kOnTall, {1080, 812}, {{-1080, 554}}},
        {true, false, kOnTall, {1080, 812}, {{-1080, 148}, {-1080, 960}}},
        {true, false, kOnTall, {851, 640}, {{-965, 0}, {-965, 640}, {-965, 1280}}},
        {true, false, kOnTall, {638, 480}, {{-1080, 0}, {-638, 0}, {-1080, 480}, {-638, 480}, {-1080, 960}}},
    };
    for (const auto& row : cases) {
        // The pointer difference is the row's index from 0, so a failure names its case.
        SCOPED_TRACE(testing::Message() << "row " << &row - cases);
        host.settings = {.IsHorizontalMode = row.horizontal, .isShowStreamingBar = row.bar};
        const auto tables = OpenTables(row.corners.size(), row.left);
        std::vector<_SortTable_info> records;
        TileSortTable(tables, row.horizontal, records);
        // Has to stop the test on a mismatch, since the loop indexes records by table.
        ASSERT_EQ(records.size(), tables.size());
        for (size_t index = 0; index < tables.size(); ++index) {
            const _SortTable_info& record = records[index];
            EXPECT_EQ(RectOf(tables[index]), RECT::At(row.corners[index], row.size));
            EXPECT_EQ(RectOf(record.table_inptr), At(record.x, record.y, record.w, record.h));
            // A horizontal layout is recorded only on the wide monitor; the tall one gets false
            // even when horizontal was asked for.
            EXPECT_EQ(record.isHorizontalMode, row.horizontal && row.left == kOnWide);
        }
    }
}

TEST_F(Arrangement, TablesAreDividedByMonitor) {
    // Windows are 400 wide, so these span -900 to -500 and 10 to 410, and neither crosses the
    // border at 0.
    const WindowHandle left = OpenTables(1, -900)[0], right = OpenTables(1, 10)[0];
    std::vector<WindowHandle> primary, others;
    for (WindowHandle table : {left, right}) DivideTableByMonitorCount(table, primary, others);
    EXPECT_THAT(primary, ElementsAre(right));
    EXPECT_THAT(others, ElementsAre(left));
}

TEST_F(Arrangement, ACascadeGoesToTheCursorAndLeavesTheFocusAlone) {
    host.settings.isShowStreamingBar = true;
    // x = -1 is the last column of the tall monitor, so both tables must leave the wide one they
    // were opened on.
    desktop.cursor = {-1, 500};
    desktop.foreground = window.GetHandle();
    const auto opened = OpenTables(2, 10);
    // Reversed against the order of opening, to show that the cascade follows the list.
    const std::vector<WindowHandle> tables{opened[1], opened[0]};
    desktop.windows[tables[0]].minimized = true;

    CascadeSortTable(tables);
    EXPECT_EQ(RectOf(tables[0]), At(-1080, 0, 621, 1157));
    // Each step is 40 to the right and 40 down from the table before.
    EXPECT_EQ(RectOf(tables[1]), At(-1040, 40, 621, 1157));
    EXPECT_FALSE(Window::IsIconic(tables[0]));
    EXPECT_THAT(desktop.stack, ElementsAre(window.GetHandle(), tables[0], tables[1]));
    EXPECT_EQ(desktop.foreground, window.GetHandle());
    // The preference holds the left edge of the last table placed.
    EXPECT_EQ(host.preferences["KEY_WT_X"], -1040);

    desktop.cursor = {500, 500};
    CascadeSortTable(tables);
    // The height is cut to what is left: 1080 - 40 for the task bar - 40 for the step = 1000. The
    // width shrinks with it, from 621 to 536.
    EXPECT_EQ(RectOf(tables[1]), At(40, 40, 536, 1000)) << "it ends at the task bar";
}

}  // namespace
}  // namespace pc
