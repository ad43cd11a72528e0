/*
 * Tests the developers' menu: its pages, actions, labels and notices, and the speed, frame rate
 * and test action parts that plug into it. Each test starts with empty preferences and a new
 * viewer, adds items by id and then works it through presses, keys and steps of the world. The
 * test actions live in a shared system instead, so that test has to take out what it puts in.
 */
#include "devtools/frame/developer_tools_viewer.h"

#include <gtest/gtest.h>

#include "devtools/actions/test_action_contents.h"
#include "devtools/system/fps.h"
#include "devtools/system/time_scale_contents.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"

namespace devtools {
namespace {

using engine::Key;
using engine::Layouts;

class ViewerTest : public testing::Test, protected engine::TestScreen {
protected:
    ViewerTest() {
        // Has to come before the viewer is built, which reads the stored menu width while it is
        // made.
        engine::StoredPreferences().DeleteAll();
        viewer = Layouts::Build<DeveloperToolsViewer>(canvas);
    }

    template <class Page>
    Page& Add(const std::string& id) {
        const auto page = Layouts::Build<Page>(canvas);
        viewer->AddContentsItem(id, id, page);
        return *page;
    }
    // The key stays down until it is fed as released, so each call with true needs one with false.
    void HoldShift(bool down) { ui.input.Feed(engine::KeyEvent{Key::LeftShift, down}); }

    engine::Ref<DeveloperToolsViewer> viewer;
};

class Page : public DeveloperToolsContents {
public:
    void Initialize() override { ++initialized; }
    int initialized = 0;
    EXPOSE(Page)
};

TEST_F(ViewerTest, OpensOnePageAtATime) {
    Page& a = canvas.AddChild("a").Add<Page>();
    Page& b = canvas.AddChild("b").Add<Page>();
    int acted = 0;
    viewer->AddContentsItem("a", "A", &a);
    viewer->AddContentsItem("b", "B", &b);
    viewer->AddActionItem("act", "Act", [&] { ++acted; });
    viewer->AddContentsItem("a", "Again", &b);  // the id is taken
    // Adding a page doesn't initialise it. That waits for the first opening and happens once, so
    // the count is still 1 after a is opened again below.
    EXPECT_EQ(a.initialized, 0);
    EXPECT_FALSE(a.PreInitialize());

    Press("a");
    Press("b");
    EXPECT_TRUE(!a.IsOn() && b.IsOn());
    // An action runs without closing the page that is open; pressing the open page's own item
    // closes it.
    Press("act");
    EXPECT_TRUE(b.IsOn());
    EXPECT_EQ(acted, 1);
    Press("b");
    EXPECT_FALSE(b.IsOn());
    Press("a");
    EXPECT_EQ(a.initialized, 1);
    viewer->Hide();
    EXPECT_FALSE(a.IsOn());
    viewer->RemoveItem("a");
    // Removing an id that is already gone does nothing.
    viewer->RemoveItem("a");
    EXPECT_FALSE(viewer->ContainsID("a"));
    EXPECT_TRUE(viewer->ContainsID("b"));
}

TEST_F(ViewerTest, RemembersHowWideTheMenuIs) {
    viewer->AddActionItem("log", "Log", [] {});
    viewer->AddLabelItem("label", "Words");
    EXPECT_EQ(TextOf("sizeControllerText"), ">>>");
    EXPECT_FALSE(ShowsText("Log"));  // its icon says it
    EXPECT_TRUE(ShowsText("Words"));
    viewer->OnSizeControllerToggle();
    EXPECT_TRUE(ShowsText("Log"));
    // With the first viewer gone, the width can only come from the preferences.
    viewer->GetObject().Destroy();
    viewer = Layouts::Build<DeveloperToolsViewer>(canvas);
    EXPECT_EQ(TextOf("sizeControllerText"), "<<<");
}

TEST_F(ViewerTest, NoticesFadeWhileTheGameStandsStill) {
    engine::Object& notice = canvas.AddChild("notice");
    viewer->AddToastNotificationView("notice", notice);
    // The game's clock stands still, so the fading has to go by real time.
    world.clock.SetScale(0);
    viewer->ShowToastNotificationView("notice");
    world.StepFor(0.5);
    EXPECT_EQ(notice.Get<engine::AlphaGroup>()->Opacity(), 1);
    viewer->ShowToastNotificationView("notice");  // begins anew
    // 1.1 seconds after the first showing but 0.6 after the second, the notice is still there; at
    // 1.0 after the second it is gone. So showing it again restarts the time.
    world.StepFor(0.6);
    EXPECT_TRUE(notice.Active());
    world.StepFor(0.4);
    EXPECT_FALSE(notice.Active());
    // The reference turns empty if the object is destroyed, which shows that false leaves the
    // object alone.
    const engine::Ref<engine::Object> left = notice;
    viewer->RemoveToastNotificationView("notice", false);
    EXPECT_TRUE(left);
}

// --- Speed

TEST_F(ViewerTest, ShiftWithTheArrowsChangesTheSpeed) {
    TimeScaleContents& page = Add<TimeScaleContents>(DeveloperTools::ITEM_ID_TIMESCALE);
    viewer->AddActionItem(DeveloperTools::ITEM_ID_PAUSE_AND_RESUME, "Pause", [&] { page.TogglePause(); });
    // Left and Right jump between 0, 1 and 30. Up and Down go to the next tenth below 1, so 0.35
    // becomes 0.4 or 0.3, and in larger steps above it, as from 5 to 3. Both stop at 0 and 30.
    const struct {
        float from;
        Key key;
        float to;
    } steps[] = {
        {2, Key::Left, 1},        {1, Key::Left, 0},       {0, Key::Left, 0},       {0.5f, Key::Right, 1},
        {1, Key::Right, 30},      {30, Key::Right, 30},    {0.35f, Key::Up, 0.4f},  {0.95f, Key::Up, 1},
        {0.35f, Key::Down, 0.3f}, {0.3f, Key::Down, 0.2f}, {0.2f, Key::Down, 0.1f}, {0.05f, Key::Down, 0},
        {1, Key::Up, 2},          {30, Key::Up, 30},       {5, Key::Down, 3},       {0, Key::Up, 0.1f},
    };
    HoldShift(true);
    for (const auto& step : steps) {
        page.SetValue(step.from);
        PressKey(step.key);
        // The speed is read after a frame, in which the key takes effect.
        world.Step(1 / 60.0);
        EXPECT_FLOAT_EQ(world.clock.Scale(), step.to) << "from " << step.from;
    }
    HoldShift(false);
    page.SetValue(0);
    // The narrow menu shows only icons, so it is widened before the text is looked for.
    viewer->OnSizeControllerToggle();
    EXPECT_TRUE(ShowsText("Resume"));
    viewer->ExecuteMenuItem(DeveloperTools::ITEM_ID_PAUSE_AND_RESUME);
    EXPECT_EQ(world.clock.Scale(), 1);
}

TEST_F(ViewerTest, TheFrameRateIsThatOfTheLastSixtyFrames) {
    int rate = -1;
    FPS fps(*viewer, [&](int now) { rate = now; });
    fps.Start();
    // One frame short of sixty the window isn't full, and the rate stays below the true 50. Two
    // more frames fill it.
    for (int frame = 0; frame < 59; ++frame) world.Step(1 / 50.0);
    EXPECT_LT(rate, 50);
    world.Step(1 / 50.0);
    world.Step(1 / 50.0);
    EXPECT_NEAR(rate, 50, 1);
    fps.Stop();
    // No frame rate is negative, so the value stays only if the callback is no longer called.
    rate = -1;
    world.Step(1 / 50.0);
    EXPECT_EQ(rate, -1);
}

// --- Test actions

TEST_F(ViewerTest, TestActionsComeAndGo) {
    TestActionSystem& actions = TestActionSystem::Instance();
    int done = 0;
    // The actions hold a reference to the local counter while the system outlives the test, so all
    // three are removed before the end.
    const auto info = [&](const char* id, const char* category) {
        return TestActionInfo{id, category, id, {}, [&done] { ++done; }};
    };
    actions.Add(info("first", "One"));
    TestActionContents& page = Add<TestActionContents>(DeveloperTools::ITEM_ID_TEST);
    page.SetActive(true);
    actions.Add(info("second", "Two"));
    actions.Add(info("first", "Two"));  // the id is taken
    EXPECT_TRUE(Shows("first"));        // the first category stays the current one
    EXPECT_FALSE(Shows("second"));
    Press("Two");
    Press("second");
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(ShowsText("Last used: Two"));
    Press("One");
    actions.Add(info("third", "Two"));  // the one that was used last comes up
    EXPECT_TRUE(Shows("third"));
    // With its two actions gone, category Two disappears and so does the note on the last use; the
    // page falls back to One.
    actions.Remove("second");
    actions.Remove("third");
    EXPECT_TRUE(Shows("first"));
    EXPECT_FALSE(ShowsText("Last used"));
    actions.Remove("first");
    EXPECT_FALSE(Shows("One"));
}

}  // namespace
}  // namespace devtools
