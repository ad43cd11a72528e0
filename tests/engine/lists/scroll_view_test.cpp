/*
 * Drags, flicks and sets scroll views and reads where their content then stands. The content hangs
 * from the view's top left corner, so its anchored position tells directly how far it has been
 * scrolled: y grows as the content moves up. Position says the same as a share, from 1 at the top
 * to 0 at the bottom. Movement after a release, and the Moved report, need the world to step.
 */
#include "engine/lists/scroll_view.h"

#include <gmock/gmock.h>

#include "engine/lists/list_view.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"

namespace engine {
namespace {

using testing::ElementsAre;

class ScrollViewTest : public testing::Test, protected TestScreen {
protected:
    ScrollView& Add(Object& parent, std::string name, Vec2 size, Vec2 content,
                    ScrollView::Direction direction = ScrollView::Direction::Vertical) {
        Object& object = parent.AddChild(std::move(name));
        object.SetSize(size);
        ScrollView& view = object.Add<ScrollView>();
        view.SetDirection(direction);
        // Anchored by its top left corner, so an unscrolled view has its content at 0, 0.
        object.AddChild("content").SetPlace({{0, 1}, {0, 1}, {0, 1}, {}, content});
        return view;
    }
};

TEST_F(ScrollViewTest, MovesItsContentWithinItsEnds) {
    ScrollView& view = Add(canvas, "view", {200, 300}, {200, 900});
    std::vector<Vec2> reported;
    view.Moved.Add(&view, [&](Vec2 position) { reported.push_back(position); });
    EXPECT_EQ(view.Position(), (Vec2{0, 1}));
    view.SetPosition({0, 0.5f});
    // 900 - 300 leaves 600 to scroll, and half of that is 300.
    EXPECT_EQ(view.Content()->AnchoredPosition(), (Vec2{0, 300}));
    Drag("view", {50, 150});
    // 150 further up; the 50 sideways are ignored in a vertical view.
    EXPECT_EQ(view.Content()->AnchoredPosition(), (Vec2{0, 450}));
    world.Step(0.01);
    world.Step(0.01);
    // Two changes, but one report with the final place: 1 - 450 / 600 = 0.25. The second step adds
    // none, as nothing moved.
    EXPECT_THAT(reported, ElementsAre(Vec2{0, 0.25f}));

    view.SetPosition({0, -3});
    EXPECT_EQ(view.Position(), (Vec2{0, 0}));
    view.SetElastic(false);
    Drag("view", {0, 100});
    EXPECT_EQ(view.PulledPast(Edge::Bottom), 0);
    view.SetTakesInput(false);
    Drag("view", {0, -100});
    EXPECT_EQ(view.Position(), (Vec2{0, 0}));
    // Content that shrank lets nothing blank remain.
    view.Content()->SetSize({200, 400});
    world.Step(0.01);
    // It stood at 600, but now only 400 - 300 = 100 can be scrolled.
    EXPECT_EQ(view.Content()->AnchoredPosition(), (Vec2{0, 100}));
}

TEST_F(ScrollViewTest, ElasticEndsResistAndReturn) {
    ScrollView& view = Add(canvas, "view", {200, 800}, {200, 900});
    float pulled = 0;
    // Read when the drag ends, before the content begins to return.
    view.DragEnded.Add(&view, [&](const Gesture&) { pulled = view.PulledPast(Edge::Top); });
    Drag("view", {0, -230});
    // The content follows a pull of 230 by less than half.
    EXPECT_GT(pulled, 100);
    EXPECT_LT(pulled, 115);
    world.StepFor(0.1);
    EXPECT_GT(view.PulledPast(Edge::Top), 0);
    world.StepFor(0.7);
    EXPECT_NEAR(view.Content()->AnchoredPosition().y, 0, 0.01);
}

TEST_F(ScrollViewTest, AFlickRunsOnUntilAFingerStopsIt) {
    ScrollView& view = Add(canvas, "view", {200, 300}, {200, 9000});
    PointerEvent event{PointerEvent::Kind::Press, {360, 700}};
    ui.input.Feed(event);
    event.kind = PointerEvent::Kind::Move;
    for (int i = 0; i < 8; ++i) {
        event.position.y -= 20;
        ui.input.Feed(event);
        world.Step(0.02);
    }
    // 20 in each 0.02 seconds makes 1000 a second.
    EXPECT_NEAR(view.Velocity().y, 1000, 50);
    event.kind = PointerEvent::Kind::Release;
    ui.input.Feed(event);
    world.StepFor(0.5);
    // The finger moved it by 160 at most; the rest is the run after the release.
    EXPECT_GT(view.Content()->AnchoredPosition().y, 400);
    EXPECT_GT(view.Velocity().y, 200);
    // The tap that stops it clicks nothing, the next one does.
    Object& row = view.Content()->AddChild("row");
    // Fills the content, so that the presses below land on the button wherever the view has got
    // to.
    row.SetPlace(Placement::Fill());
    int clicks = 0;
    row.Add<Button>().Clicked.Add(&view, [&] { ++clicks; });
    Press("view");
    EXPECT_EQ(view.Velocity(), (Vec2{}));
    EXPECT_EQ(clicks, 0);
    Press("view");
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, DragsGoToTheViewThatCanFollow) {
    using Direction = ScrollView::Direction;
    // Drags go left and up because content that starts at its top left corner can move only that
    // way. The inner view goes first unless outer_first is set, and a view leaves a drag to the
    // other one if that runs along its direction and its own doesn't. Two vertical views show the
    // difference: the same drag of -20, 60 moves the inner one, or the outer one with outer_first.
    const struct {
        Direction outer, inner;
        bool outer_first;
        Vec2 drag;
        bool moves_outer;
    } cases[] = {
        {Direction::Vertical, Direction::Horizontal, false, {-60, 20}, false},
        {Direction::Vertical, Direction::Horizontal, false, {-20, 60}, true},
        {Direction::Vertical, Direction::Horizontal, false, {-60, 60}, false},
        {Direction::Vertical, Direction::Vertical, false, {-20, 60}, false},
        {Direction::Vertical, Direction::Vertical, false, {-60, 20}, false},
        {Direction::Vertical, Direction::Vertical, true, {-20, 60}, true},
        {Direction::Horizontal, Direction::Both, true, {-60, 20}, true},
        {Direction::Horizontal, Direction::Both, true, {-20, 60}, false},
        {Direction::Both, Direction::Both, true, {-20, 60}, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        ScrollView& outer = Add(canvas, "outer", {400, 400}, {800, 800}, c.outer);
        ScrollView& inner = Add(*outer.Content(), "inner", {300, 300}, {800, 800}, c.inner);
        inner.SetOuterFirst(c.outer_first);
        // Puts the inner view into the middle of the outer one: the content's middle is at 400,
        // -400, the outer view's at 200, -200.
        inner.GetObject().SetAnchoredPosition({-200, 200});
        Drag("inner", c.drag);
        EXPECT_EQ(outer.Content()->AnchoredPosition() != Vec2{}, c.moves_outer);
        // One of the two moves and the other stays, so a drag is never shared.
        EXPECT_EQ(inner.Content()->AnchoredPosition() != Vec2{}, !c.moves_outer);
        // The next case uses the same names, and Drag finds its target by name.
        outer.GetObject().Destroy();
    }
}

}  // namespace
}  // namespace engine
