/*
 * Shows SwipePager and SnappingCarousel on a scripted screen and checks what they tell as well as
 * where their pages stand. Handlers for a started move, an ended move and the set-up write into
 * one log that the whole fixture shares. The tests step the world's clock and then take that log,
 * so an expectation covers what has happened since the last take. Drags and presses go through the
 * test screen, while direct calls such as GoTo act on the pager itself.
 */
#include "engine/lists/swipe_pager.h"

#include <gmock/gmock.h>

#include "engine/lists/snapping_carousel.h"
#include "engine/ui/testing.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PagerTest : public testing::Test, protected TestScreen {
protected:
    // The handlers are attached before a test shows the pager, so that the first showing is logged
    // too. With 0 pages a carousel starts empty and gets its pages through Append.
    template <class T>
    T& Add(int pages) {
        Object& object = canvas.AddChild("pager", false);
        object.SetSize({400, 300});
        T& pager = object.Add<T>();
        for (int i = 0; i < pages; ++i) object.AddChild("page" + std::to_string(i));
        pager.MoveStarted.Add(&pager, [this](int page) { log.push_back("started " + std::to_string(page)); });
        pager.MoveEnded.Add(&pager, [this](int page) { log.push_back("ended " + std::to_string(page)); });
        pager.SetUp.Add(&pager, [this] { log.push_back("set up"); });
        return pager;
    }
    // Two steps let the events of the first showing pass, and clearing the log keeps them out of
    // later expectations. A pager without pages has nothing to tell yet: the carousel test gets
    // these events after its first Append.
    void ShowFirst(SwipePager& pager) {
        pager.Show();
        world.Step(0.02);
        world.Step(0.02);
        log.clear();
    }
    // The exchange leaves the log empty, so no entry is reported by two takes.
    std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

    std::vector<std::string> log;
};

TEST_F(PagerTest, TellsTheFirstShowingInALaterFrame) {
    SwipePager& pager = Add<SwipePager>(3);
    pager.GoTo(1);
    // Shown within a frame, whose per-frame hooks are still to come.
    world.In(Phase::Input, [&, done = false]() mutable {
        // The hook stays registered for later frames. Its own flag, kept in the mutable lambda,
        // makes Show happen once.
        if (!std::exchange(done, true)) pager.Show();
    });
    world.Step(0.02);
    EXPECT_THAT(TakeLog(), IsEmpty());
    EXPECT_EQ(pager.PageAt(1)->AnchoredPosition(), (Vec2{}));  // but nobody sees another page
    world.Step(0.02);
    EXPECT_THAT(TakeLog(), ElementsAre("started 1", "set up"));
    world.Step(0.02);
    EXPECT_THAT(TakeLog(), ElementsAre("ended 1"));
    // Hiding and showing again is no first showing: a whole second brings neither a move nor a
    // second set-up.
    pager.Hide();
    pager.Show();
    world.StepFor(1);
    EXPECT_THAT(TakeLog(), IsEmpty());
}

TEST_F(PagerTest, TellsEachMoveOnce) {
    SwipePager& pager = Add<SwipePager>(3);
    ShowFirst(pager);
    // Without a move time the page stands in its place when GoTo returns, but the end is still
    // told in a later step.
    pager.SetMoveTime(0);
    // The target is switched off beforehand to see that GoTo makes it active again.
    pager.PageAt(2)->SetActive(false);
    pager.GoTo(2);
    EXPECT_TRUE(pager.PageAt(2)->Active());
    EXPECT_EQ(pager.PageAt(2)->AnchoredPosition(), (Vec2{}));
    // The pager is 400 wide, so the page on the left has to be beyond -400, not exactly at it.
    EXPECT_LT(pager.PageAt(1)->AnchoredPosition().x, -pager.GetObject().Size().x) << "its edge would show";
    EXPECT_THAT(TakeLog(), ElementsAre("started 2"));
    world.Step(0.02);
    pager.GoTo(2);  // also for the page that is shown
    world.Step(0.02);
    EXPECT_THAT(TakeLog(), ElementsAre("ended 2", "started 2", "ended 2"));

    pager.SetMoveTime(0.5f);
    pager.GoTo(0);
    // After 0.3 of 0.5 seconds page 0 is still on its way, so the next GoTo interrupts a move. The
    // 0.6 seconds after that are enough for a full one.
    world.StepFor(0.3);
    EXPECT_NE(pager.PageAt(0)->AnchoredPosition(), Vec2{});
    pager.GoTo(1);  // what was started ends first
    world.StepFor(0.6);
    EXPECT_THAT(TakeLog(), ElementsAre("started 0", "ended 0", "started 1", "ended 1"));
    // The pages are 0 to 2. A number past them starts no move.
    pager.GoTo(7);
    EXPECT_THAT(TakeLog(), IsEmpty());
}

TEST_F(PagerTest, SwipesAndTabsMoveIt) {
    Object& tabs = canvas.AddChild("tabs");
    tabs.SetAnchoredPosition({0, 400});
    tabs.Add<ToggleGroup>();
    std::vector<Toggle*> toggles;
    for (int i = 0; i < 3; ++i) {
        Object& tab = tabs.AddChild("tab" + std::to_string(i));
        tab.SetAnchoredPosition({120.f * static_cast<float>(i), 0});
        toggles.push_back(&tab.Add<Toggle>());
    }
    SwipePager& pager = Add<SwipePager>(3);
    pager.SetTabs("tabs");
    ShowFirst(pager);
    EXPECT_TRUE(toggles[0]->On());

    Drag("pager", {-250, 0});
    world.StepFor(1);
    EXPECT_THAT(TakeLog(), ElementsAre("started 1", "ended 1"));
    EXPECT_TRUE(toggles[1]->On());
    // Of a width of 400, a drag by 250 turned the page and one by 100 lets it slide back, so the
    // threshold lies between them.
    Drag("pager", {-100, 0});  // not far enough
    world.StepFor(1);
    EXPECT_EQ(pager.PageAt(1)->AnchoredPosition(), (Vec2{}));
    EXPECT_THAT(TakeLog(), IsEmpty());

    Press("tab2");
    world.StepFor(1);
    EXPECT_THAT(TakeLog(), ElementsAre("started 2", "ended 2"));
    // With false the pager moves but leaves the tabs as they are, so toggle 2 stays on. The plain
    // call below takes the tab along.
    pager.GoTo(0, false);
    EXPECT_TRUE(toggles[2]->On());
    pager.GoTo(1);
    EXPECT_TRUE(toggles[1]->On());
}

TEST_F(PagerTest, RebuildReadsThePagesAgain) {
    SwipePager& pager = Add<SwipePager>(3);
    ShowFirst(pager);
    pager.GoTo(2);
    world.StepFor(1);
    pager.GetObject().AddChild("page3");
    pager.PageAt(0)->SetActive(false);  // hidden by its own code: still a page
    pager.Rebuild();
    EXPECT_EQ(pager.PageCount(), 4);
    // Four pages lose numbers 3 and 2, which leaves two. The page shown was number 2, so the pager
    // falls back to the last one left, number 1, and puts it in the middle without waiting for a
    // frame.
    pager.TakeOut(*pager.PageAt(3));
    pager.PageAt(2)->Destroy();
    pager.Rebuild();
    EXPECT_EQ(pager.PageCount(), 2);
    EXPECT_EQ(pager.Page(), 1);
    EXPECT_EQ(pager.PageAt(1)->AnchoredPosition(), (Vec2{}));
}

TEST_F(PagerTest, CarouselsGoOnByThemselves) {
    SnappingCarousel& carousel = Add<SnappingCarousel>(0);
    Object& original = carousel.GetObject().AddChild("template", false);
    carousel.SetAdvanceTime(2);
    ShowFirst(carousel);
    EXPECT_TRUE(carousel.Append(original).ActiveInTree());
    world.StepFor(3);
    EXPECT_THAT(TakeLog(), ElementsAre("started 0", "set up", "ended 0"));  // a single page stays

    carousel.Append(original);
    carousel.Append(original);
    // Three pages from three calls of Append: the inactive template is a child too, but doesn't
    // count.
    EXPECT_EQ(carousel.PageCount(), 3);
    carousel.SetAutoAdvance(true);
    world.StepFor(1.5);
    // Going back from page 0 wraps round to the last page, 2.
    carousel.Previous();
    EXPECT_EQ(carousel.Page(), 2);
    EXPECT_LT(carousel.PageAt(2)->AnchoredPosition().x, 0);  // it comes from the left
    world.StepFor(1.5);
    EXPECT_EQ(carousel.Page(), 2);  // the wait began anew
    // This makes 2.5 seconds since Previous, more than the advance time of 2, so one advance has
    // happened and wrapped from page 2 to 0.
    world.StepFor(1);
    EXPECT_EQ(carousel.Page(), 0);
    Drag("pager", {-250, 0});
    EXPECT_EQ(carousel.Page(), 1);

    carousel.SetAutoAdvance(false);
    // The page shown is removed and the one after it moves up, so the number stays 1. Five seconds
    // would be enough for two advances if they were still on.
    carousel.Remove(1);
    EXPECT_EQ(carousel.PageCount(), 2);
    world.StepFor(5);
    EXPECT_EQ(carousel.Page(), 1);
}

}  // namespace
}  // namespace engine
