/*
 * Checks the arithmetic of window places on a made-up desktop: resizing at a fixed ratio, choice
 * of monitor, size limits, stored places and maximising. A test sets the desktop's monitors,
 * cursor or window records, calls the code with the fixture's window, and reads the outcome from
 * the return value or from Own(), the desktop's record of that window. Order counts within a test,
 * because the window, settings and preferences carry over from one step to the next.
 */
#include "desktop_fixture.h"
#include "engine/ui/desktop_scale.h"
#include "pc/desktop/caption_moves.h"
#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"
#include "tests/harness/log/errors.h"

namespace pc {
namespace {

using namespace GlobalFunctionPC;
using Windows = DesktopFixture;

// The ratio of 0.56 holds for the client area, so the frame comes off first and is added back
// last. Pulling the right side gives 621 / 0.56 = 1109, plus 30 is 1139; pulling the bottom gives
// 800 * 0.56 = 448, plus 2 is 450. At the top right the lower edge stays at 1030, hence 1030 -
// 1139 = -109.
TEST_F(Windows, SizingKeepsTheClientAreasRatioAndTheOppositeSides) {
    using enum SizingWindowSide;
    Own().frame_size = {2, 30};
    const RECT dragged = At(100, 200, 623, 830);  // a client area of 621 x 800
    const std::pair<SizingWindowSide, RECT> cases[] = {
        {Right, At(100, 200, 623, 1139)},     {BottomRight, At(100, 200, 623, 1139)},
        {TopRight, At(100, -109, 623, 1139)}, {Bottom, At(100, 200, 450, 830)},
        {SizingWindowSide(0), dragged},       {SizingWindowSide(9), dragged},
    };
    for (const auto& [side, expected] : cases)
        EXPECT_EQ(window.ResizingScreen(side, dragged), expected) << int(side);

    // Far below the smallest client area. From the left the width is raised to 180 and the height
    // follows, 180 / 0.56 = 321, so the outer size is 182 x 351. The right edge stays at 600,
    // which puts the left one at 418.
    const RECT tiny = At(500, 500, 100, 100);
    const std::pair<SizingWindowSide, RECT> limited[] = {
        {Left, At(418, 500, 182, 351)},
        {BottomLeft, At(418, 500, 182, 351)},
        {TopLeft, At(418, 249, 182, 351)},
        {Top, At(500, 250, 181, 350)},
    };
    for (const auto& [side, expected] : limited)
        EXPECT_EQ(window.ResizingScreen(side, tiny), expected) << int(side);
}

TEST_F(Windows, SizingRoundsHalvesToEvenAndSurvivesBadLimitsAndRatios) {
    const auto size_at = [&](int width) {
        return window.ResizingScreen(SizingWindowSide::Right, At(0, 0, width, 1)).Size();
    };
    // The ratio of 2 must outlive Initialize and the two values that are no ratio, 0 and NAN.
    window.SetAspectRatio(2);
    window.Initialize("Table", 500, 0);
    window.SetAspectRatio(0);
    window.SetAspectRatio(NAN);
    // 202.5 becomes 202 and 203.5 becomes 204: a half goes to the even neighbour.
    EXPECT_EQ(size_at(405), (PixelSize{405, 202}));
    EXPECT_EQ(size_at(407), (PixelSize{407, 204}));
    EXPECT_EQ(size_at(5000), (PixelSize{900, 450}));
    window.SetMinSize({1000, 500});
    EXPECT_EQ(size_at(5000), (PixelSize{1000, 500}));
}

TEST_F(Windows, AWindowBelongsToTheMonitorThatShowsMostOfItOrIsNearest) {
    // Put first, so that falling back on the first monitor of the list would fail. A window at
    // -100 shows 300 of its 400 columns on the wide monitor. The one at (100, 1800) touches
    // neither, but is 100 pixels from the tall one and 720 below the wide one.
    desktop.monitors.insert(desktop.monitors.begin(), kTallMonitor);
    const std::pair<RECT, Point> cases[] = {
        {At(-100, 0, 400, 400), {960, 520}},
        {At(-300, 0, 400, 400), {-540, 960}},
        {At(5000, 0, 400, 400), {960, 520}},
        {At(100, 1800, 400, 400), {-540, 960}},
    };
    for (const auto& [rect, centre] : cases)
        EXPECT_EQ(GetMonitorCenterPosition(desktop.Open(rect)), centre) << rect.Left;
    EXPECT_EQ(Window::GetTaskBarHeight(), 40);
    EXPECT_FALSE(IsValidMonitorRect(0, 0));
    EXPECT_TRUE(IsValidMonitorRect(1, 1));
    EXPECT_TRUE(IsValidMonitorRect(-1, 1900));
    EXPECT_FALSE(IsValidMonitorRect(1, 1900));
}

TEST_F(Windows, AStoredPlaceMustFitTheScreensOfToday) {
    desktop.monitors.push_back(kTallMonitor);
    // An overhang of 40 at the right is kept, as 1400 + 560 = 1960 shows. A place that spans both
    // monitors can pass OnScreen, while OnMonitor pushes it to the one with the larger part. What
    // is too high is scaled: 2080 rows are halved to 1040, and the width with them.
    const std::tuple<RECT, RECT, RECT> cases[] = {
        // the place; on the screens; on a single one
        {At(1400, 40, 560, 1000), At(1400, 40, 560, 1000), At(1400, 40, 560, 1000)},
        {At(-200, 0, 560, 1000), At(-200, 0, 560, 1000), At(0, 0, 560, 1000)},
        {At(-200, 300, 560, 1000), At(0, 40, 560, 1000), At(0, 40, 560, 1000)},  // no buttons at the right
        {At(-400, 300, 560, 1000), At(-560, 300, 560, 1000), At(-560, 300, 560, 1000)},
        {At(1700, 0, 560, 1000), At(1360, 0, 560, 1000), At(1360, 0, 560, 1000)},
        {At(0, 0, 1040, 2080), At(0, 0, 520, 1040), At(0, 0, 520, 1040)},
    };
    for (const auto& [place, on_screen, on_monitor] : cases) {
        EXPECT_EQ(OnScreen(place), on_screen);
        EXPECT_EQ(OnMonitor(place), on_monitor);
    }
}

TEST_F(Windows, OnlyRaisingWithFocusBringsAMinimisedWindowBack) {
    const WindowHandle other = desktop.foreground = desktop.Open({});
    Own().minimized = true;
    Window::BringWindowToTopWithFocus(window.GetHandle(), false);
    EXPECT_EQ(desktop.stack.back(), window.GetHandle());
    EXPECT_TRUE(Window::IsFocus(other) && Own().minimized);
    Window::BringWindowToTopWithFocus(window.GetHandle(), true);
    EXPECT_TRUE(Window::IsFocus(window.GetHandle()) && !Own().minimized);
}

TEST_F(Windows, LimitsFollowRoleMonitorAndRatio) {
    const struct {
        WindowRole role;
        bool horizontal, streaming;
        PixelSize smallest, largest;
    } cases[] = {
        {WindowRole::Table, false, false, {337, 600}, {619, 1040}},
        {WindowRole::Table, false, true, {337, 650}, {597, 1040}},
        {WindowRole::Table, true, false, {400, 300}, {1920, 1443}},
        {WindowRole::Lobby, true, true, {930, 600}, {1920, 1536}},
        {WindowRole::Slot, false, true, {360, 665}, {720, 1305}},
        {WindowRole::Popup, false, false, {0, 0}, {621, 1107}},
    };
    // One window serves all rows, so the ratio is set anew before the limits; otherwise a row
    // would start with the ratio of the one before.
    for (const auto& row : cases) {
        SetTableDefaultAspectRatio(window, row.horizontal, row.streaming);
        SetMinMax(window, row.role, row.horizontal, row.streaming);
        EXPECT_EQ(Own().smallest, row.smallest);
        EXPECT_EQ(Own().largest, row.largest);
    }
}

TEST_F(Windows, ANewWindowShrinksToTheWorkArea) {
    const auto initial = [&](bool horizontal, bool slot) {
        return PixelSize{GetInitWindowWidth(window, horizontal, false, slot),
                         GetInitWindowHeight(window, horizontal, false, slot)};
    };
    EXPECT_EQ(initial(false, false), (PixelSize{583, 1040}));
    EXPECT_EQ(initial(true, true), (PixelSize{1280, 720}));
    desktop.monitors = {{{0, 0, 800, 1280}, {0, 0, 800, 1240}}};
    EXPECT_EQ(initial(true, false), (PixelSize{800, 600}));
    desktop.monitors = {{{0, 0, 1366, 768}, {0, 0, 1366, 728}}};  // wide enough, but too low
    EXPECT_EQ(initial(true, false), (PixelSize{970, 728}));

    desktop.monitors.clear();
    // Without a monitor there is nothing to shrink to, and the unreduced size comes back.
    harness::ExpectError("Can't found Monitor Info!");
    EXPECT_EQ(initial(false, false), (PixelSize{621, 1107}));
}

TEST_F(Windows, TheDesktopsScaleCounts) {
    desktop.monitors = {{{0, 0, 3840, 2160}, {0, 0, 3840, 2100}}};
    engine::desktop_scale = 2;
    // Wanted sizes double with the scale, the work area does not: 2 * 1107 = 2214 is cut to 2100,
    // while 2 * 1024 = 2048 fits.
    EXPECT_EQ(SizesOf(WindowRole::Lobby, true).usual, (PixelSize{2640, 1700}));
    EXPECT_EQ(GetInitWindowHeight(window, false, false, false), 2100);
    EXPECT_EQ(GetInitWindowWidth(window, true, false, false), 2048);
    engine::desktop_scale = 1;
}

TEST_F(Windows, OnlyATablesSuccessfulMoveIsRemembered) {
    host.settings.isShowStreamingBar = true;
    const RECT place = At(100, 50, 621, 1157);
    EXPECT_TRUE(MoveWindow(window, place, {}, true));  // this is the lobby
    host.settings.multiClientType = WindowRole::Table;
    EXPECT_FALSE(MoveWindow(99, place, {}, true));
    EXPECT_TRUE(MoveWindow(window, place, {}, false));
    EXPECT_TRUE(host.preferences.empty());

    MoveWindow(window, place, {}, true);
    // The stored height lacks the streaming bar's 50 rows: 1157 - 50 = 1107.
    EXPECT_EQ(host.preferences,
              (std::map<std::string, int>{
                  {"KEY_WT_X", 100}, {"KEY_WT_Y", 50}, {"KEY_WTV_W", 621}, {"KEY_WTV_H", 1107}}));
    // Loading derives the height from the stored width, 621 / 0.56 = 1108 rounded down, and not
    // from the stored 1107. Both orientations share the position but not the size, hence the zeros
    // for the horizontal table.
    EXPECT_EQ(LoadMoveWindow(false, WindowRole::Table), At(100, 50, 621, 1108));
    EXPECT_EQ(LoadMoveWindow(true, WindowRole::Table), At(100, 50, 0, 0));
    EXPECT_EQ(LoadMoveWindow(false, WindowRole::Slot), RECT());
    host.preferences["KEY_WTV_W"] = 291;  // a tile's
    EXPECT_EQ(LoadMoveWindow(false, WindowRole::Table), At(100, 50, 291, 519));
    host.preferences["KEY_WTV_W"] = 2;  // a tile's on a monitor without any room
    EXPECT_EQ(LoadMoveWindow(false, WindowRole::Table), At(100, 50, 0, 0));
}

TEST_F(Windows, MaximisingKeepsTheRatioOnTheCursorsMonitorAndCanBeUndone) {
    host.settings = {.multiClientType = WindowRole::Table, .IsHorizontalMode = true};
    desktop.monitors.push_back(kTallMonitor);
    window.SetAspectRatio(1.33f);
    const RECT before = Own().rect;
    CaptionMoves caption(window);

    caption.Maximize();
    // 1040 * 1.33 = 1383 columns, centred at (1920 - 1383) / 2, which is rounded up to 269.
    EXPECT_EQ(Own().rect, At(269, 0, 1383, 1040));
    EXPECT_EQ(Own().largest, (PixelSize{1383, 1040}));
    EXPECT_TRUE(caption.IsMaximized());
    caption.RestoreSize();
    EXPECT_EQ(Own().rect, before);
    EXPECT_EQ(Own().largest.width, 1920);
    EXPECT_FALSE(caption.IsMaximized());

    desktop.cursor = {-5, 5};
    caption.Maximize();
    EXPECT_EQ(Own().rect, At(-1080, 534, 1080, 812));
    EXPECT_TRUE(host.preferences.empty());

    // One that lies, on a screen that is less wide for its height.
    desktop.monitors = {{{0, 0, 1280, 1024}, {0, 0, 1280, 1024}, MONITORINFOEX::kPrimary}};
    desktop.cursor = {5, 5};
    window.SetAspectRatio(1.78f);
    caption.Maximize();
    EXPECT_EQ(Own().rect, At(0, 153, 1280, 719));
}

TEST_F(Windows, DraggingAMaximisedTableGivesItsSizeBackUnderTheCursor) {
    host.settings.multiClientType = WindowRole::Table;
    CaptionMoves caption(window);
    caption.Maximize();
    desktop.cursor = {1240, 10};
    caption.OnPointerDown();
    caption.OnBeginDrag();
    // The first step gives the size back, the second must merely follow. At the end the cursor is
    // 1140 - 590 = 550 columns into a window of 560, and 40 - 30 = 10 rows down, as at the press.
    for (const Point cursor : {Point{1290, 20}, Point{1140, 40}}) {
        desktop.cursor = cursor;
        caption.OnDrag();
    }
    EXPECT_EQ(Own().rect, At(590, 30, 560, 1000));
    EXPECT_TRUE(host.preferences.empty());
}

TEST_F(Windows, WhatTheSystemHasMaximisedGetsItsSizeBackByItsButtonAndADrag) {
    host.settings.multiClientType = WindowRole::Lobby;
    CaptionMoves caption(window);
    const RECT before = Own().rect;
    // Imitates the system's own maximising: the rectangle changes without a call to CaptionMoves,
    // and before_maximized keeps the former one.
    const auto maximize = [&] { Own().before_maximized = std::exchange(Own().rect, At(0, 0, 1920, 1080)); };
    maximize();
    EXPECT_TRUE(caption.IsMaximized());
    caption.RestoreSize();
    EXPECT_EQ(Own().rect, before);
    EXPECT_FALSE(caption.IsMaximized());

    maximize();
    desktop.cursor = {960, 10};
    caption.OnPointerDown();
    caption.OnBeginDrag();
    desktop.cursor = {960, 40};
    caption.OnDrag();
    EXPECT_EQ(Own().rect, At(960 - before.Width() / 2, 30, before.Width(), before.Height()));
}

}  // namespace
}  // namespace pc
