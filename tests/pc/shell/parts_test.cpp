/*
 * Tests two user-interface parts on a bare screen, without lobby or server: a set of tabs and a
 * scroll bar dragged by mouse. Each test builds a small layout, acts on it and reads the state of
 * the parts.
 */
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/lists/scroll_view.h"
#include "engine/ui/testing.h"
#include "pc/lobby/shell/page_tabs.h"
#include "studio/variant.h"

namespace pc {
namespace {

class PartsTest : public testing::Test, protected engine::TestScreen {
protected:
    // The layouts lie beside the tests and not in the content folder, so they must be registered
    // before a test builds one.
    PartsTest() { engine::Layouts::AddFolder(engine::ContentFolder() / "../tests/pc/shell/layouts"); }
};

TEST_F(PartsTest, TabsOpenOnePanelAndTellThePageOnce) {
    const engine::Ref<PageTabs> tabs = engine::Layouts::Build("ThreeTabs", canvas)->Get<PageTabs>();
    std::vector<int> opened;
    tabs->Opened.Add(tabs.Get(), [&](int tab) { opened.push_back(tab); });
    // Tab 2 is refused, so pressing c leaves the second panel open and b switched on.
    tabs->Allows = [](int tab) { return tab != 2; };
    tabs->Open(studio::QNVariant::kNoInt);
    for (const char* tab : {"b", "b", "c"}) Press(tab);
    EXPECT_TRUE(Shows("second") && !Shows("first") && !Shows("third"));
    EXPECT_TRUE(Find("b").Get<engine::Toggle>()->On() && !Find("c").Get<engine::Toggle>()->On());
    tabs->Reset();
    tabs->ShowTab(0, false);
    tabs->Open(0);
    EXPECT_EQ(opened, (std::vector{0, 1, 1}));
}

TEST_F(PartsTest, AMouseDragsTheScrollBarAgainstTheContent) {
    // The switch is static and thus shared by every scroll view. It is turned back after the drag,
    // so that later tests find it off.
    engine::ScrollView::bars_can_be_held = true;
    const auto view = engine::Layouts::Build("LongPage", canvas)->Get<engine::ScrollView>();
    Drag("grip", {0, -147});  // half of the bar's way
    engine::ScrollView::bars_can_be_held = false;
    EXPECT_NEAR(view->Position().y, 0.5, 0.06);
}

}  // namespace
}  // namespace pc
