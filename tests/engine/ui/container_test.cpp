/*
 * Lays out small trees of objects and compares where the children end up with numbers that can be
 * worked out by hand. LayOut does the work at once, while world.Step leaves it to a frame, which
 * shows that a change was noticed without being asked about. In turns the result into distances
 * from the parent's upper left corner.
 */
#include "engine/ui/container.h"

#include <gmock/gmock.h>

#include "engine/ui/desktop_scale.h"
#include "engine/ui/surface.h"
#include "engine/ui/testing.h"
#include "engine/ui/text.h"

namespace engine {
namespace {

class ContainerTest : public testing::Test, protected TestScreen {
protected:
    Object& Add(Object& parent, std::string name, Vec2 size) {
        Object& object = parent.AddChild(std::move(name));
        object.SetSize(size);
        return object;
    }
    // Where it lies in its parent, from the upper left corner.
    Rect In(const Object& object) {
        const Rect own = object.Area(), outer = object.Parent()->Area();
        // Y grows upwards, so the upper edge is own.y + own.h. In a parent that reaches from -100
        // to 100, a corner at 25 lies -100 + 200 - 25 = 75 below the top.
        const Vec2 corner = object.ToParent().Apply({own.x, own.y + own.h});
        return {corner.x - outer.x, outer.y + outer.h - corner.y, own.w, own.h};
    }

    Object& box = Add(canvas, "box", {400, 200});
};

TEST_F(ContainerTest, RowSharesWhatIsLeftByWeight) {
    Row& row = box.Add<Row>();
    row.SetPadding({10, 20, 30, 40});
    row.SetSpacing({5, 5});
    Object& icon = Add(box, "icon", {50, 30});
    Object& one = Add(box, "one", {10, 140});
    Object& two = Add(box, "two", {20, 140});
    Object& gone = Add(box, "gone", {500, 140});
    Cell::Of(one).SetWeight(1);
    Cell::Of(two).SetWeight(2);
    gone.SetActive(false);
    LayOut(box);
    // Padding is left, top, right, bottom, which leaves 360 by 140. Two gaps of 5 and the icon's
    // 50 take 60 of the width, and the other 300 are shared 1 to 2. The icon is centred at 20 +
    // (140 - 30) / 2 = 75. The inactive child takes neither width nor a gap.
    EXPECT_EQ(In(icon), (Rect{10, 75, 50, 30}));
    EXPECT_EQ(In(one), (Rect{65, 20, 100, 140}));
    EXPECT_EQ(In(two), (Rect{170, 20, 200, 140}));

    // A new size by code counts from now on, also where the container had set another one.
    icon.SetSize({80, 30});
    two.Destroy();
    world.Step(0.1);
    // 360 - 80 - 5 = 275, starting at 10 + 80 + 5 = 95.
    EXPECT_EQ(In(one), (Rect{95, 20, 275, 140}));
}

TEST_F(ContainerTest, AGapGivesBackWhatOthersNeed) {
    box.Add<Column>();
    Object& late = Add(box, "late", {10, 30});
    Object& gap = box.AddChild("gap");
    gap.SetPlace(Placement::Fill());  // as a plain <Node weight="1"/>
    Cell::Of(gap).SetWeight(1);
    Object& last = Add(box, "last", {10, 50});
    // The gap is 150 high without "late" and 120 with it. If the 150 that it was given counted as
    // its own wish, "last" would be pushed below 150.
    for (const bool shown : {false, true, false}) {
        late.SetActive(shown);
        world.Step(0.1);
        EXPECT_EQ(In(last).y, 150) << shown;
    }
}

TEST_F(ContainerTest, ColumnFitsTextsThatWrap) {
    Column& column = box.Add<Column>();
    column.SetPadding({10, 10, 10, 10});
    column.SetFit(false, true);
    Text& text = box.AddChild("text").Add<Text>();
    text.Set("short");
    LayOut(box);
    const float one_line = box.Size().y;
    EXPECT_NEAR(one_line, 20 + text.PreferredSize().y, 1);

    text.Set("a text that is so long that it certainly takes two lines");
    world.Step(0.1);
    EXPECT_GT(box.Size().y, one_line + 20);
    EXPECT_EQ(In(text.GetObject()).w, 380);

    // An equal text costs no layout.
    text.Set(std::string(text.Get()));
    EXPECT_FALSE(box.LayoutTouched());
    text.Set("short");
    EXPECT_TRUE(box.LayoutTouched());
    LayOut(box);
    EXPECT_EQ(box.Size().y, one_line);
}

TEST_F(ContainerTest, WhatWasHiddenIsLaidOutWhenItIsShown) {
    box.Add<Column>().SetFit(false, true);
    Object& part = Add(box, "part", {400, 80});
    part.Add<Row>();
    part.SetActive(false);
    LayOut(box);
    EXPECT_EQ(box.Size().y, 0);
    Object& inner = Add(part, "inner", {30, 30});
    part.SetActive(true);
    world.Step(0.1);
    EXPECT_EQ(box.Size().y, 80);
    EXPECT_EQ(In(inner), (Rect{0, 25, 30, 30}));
}

TEST_F(ContainerTest, AContainerFollowsTheSizeOfWhatItFills) {
    Object& middle = box.AddChild("middle");
    middle.SetPlace(Placement::Fill());
    Object& inner = middle.AddChild("inner");
    inner.SetPlace(Placement::Fill());
    inner.Add<Row>().SetAlign({1, 0.5f});
    Object& last = Add(inner, "last", {30, 200});
    LayOut(canvas);
    // The row aligns to the right, so x is the width less 30. It fills the box through another
    // object, and no size is set on either of them, so the box's new width has to come down
    // through both.
    EXPECT_EQ(In(last).x, 370);
    box.SetSize({500, 200});
    LayOut(canvas);
    EXPECT_EQ(In(last).x, 470);
}

TEST_F(ContainerTest, GridAndStack) {
    Grid& grid = box.Add<Grid>();
    grid.SetColumns(3);
    grid.SetSpacing({20, 10});
    std::vector<Object*> cells;
    for (const float height : {30.f, 50.f, 10.f, 20.f}) cells.push_back(&Add(box, "cell", {10, height}));
    LayOut(box);
    // A column is (400 - 2 * 20) / 3 = 120 wide, and the third starts at 2 * 140 = 280. The
    // tallest cell, 50, sets the height of its row, so the next row starts at 50 + 10 = 60. The
    // wanted size uses the cells' own widths: 3 * 10 + 2 * 20 = 70.
    EXPECT_EQ(In(*cells[2]), (Rect{280, 0, 120, 50}));
    EXPECT_EQ(In(*cells[3]), (Rect{0, 60, 120, 20}));
    EXPECT_EQ(WantedSize(box), (Vec2{70, 80}));

    Object& pile = Add(canvas, "pile", {300, 100});
    pile.Add<Stack>();
    Object& ground = pile.AddChild("ground");
    ground.Add<Surface>();
    Object& badge = Add(pile, "badge", {20, 20});
    LayOut(pile);
    // The ground was never given a size and fills the pile; the badge keeps its own and is
    // centred.
    EXPECT_EQ(In(ground), (Rect{0, 0, 300, 100}));
    EXPECT_EQ(In(badge), (Rect{140, 40, 20, 20}));
}

TEST_F(ContainerTest, CanvasFitsItsReferenceSizeToTheScreen) {
    UiCanvas& ui_canvas = *canvas.Get<UiCanvas>();
    world.SetScreenSize({1440, 1280});
    const struct {
        UiCanvas::Fit fit;
        float weight;
        Vec2 size;
    } cases[] = {{UiCanvas::Fit::Width, 0, {720, 640}},
                 {UiCanvas::Fit::Height, 0, {1440, 1280}},
                 {UiCanvas::Fit::Expand, 0, {1440, 1280}},
                 {UiCanvas::Fit::Weight, 0.5f, {1018.2f, 905.1f}}};
    // The screen is 2 times the reference in width and 1 time in height. Width divides by 2,
    // Height by 1, Expand by the smaller, and a weight of 0.5 by the geometric mean, about 1.414:
    // 1440 / 1.414 is 1018.2.
    for (const auto& c : cases) {
        ui_canvas.SetReference({720, 1280}, c.fit, c.weight);
        EXPECT_NEAR(canvas.Size().x, c.size.x, 0.1f);
        EXPECT_NEAR(canvas.Size().y, c.size.y, 0.1f);
    }
    for (const float scale : {1.f, 1.5f}) {  // more than the desktop's makes room for more
        desktop_scale = scale;
        world.SetScreenSize({2160, 3840});
        ui_canvas.SetReference({720, 1280}, UiCanvas::Fit::Shrink);
        EXPECT_EQ(canvas.Size(), (Vec2{2160, 3840} * (1 / scale)));
    }
    // A global, so it would carry over into what follows.
    desktop_scale = 1;
    world.SetScreenSize({1440, 1280});
    ui_canvas.SetReference({720, 1280}, UiCanvas::Fit::Width);
    Object& safe = canvas.AddChild("safe");
    safe.Add<SafeArea>();
    SafeArea::Set({0, 100, 1440, 1000});
    // The area is given in screen pixels from the lower edge. At a scale of 2 it starts at 50 and
    // is 500 high, which leaves 640 - 50 - 500 = 90 above it.
    EXPECT_EQ(In(safe), (Rect{0, 90, 720, 500}));
    SafeArea::Set({});
    EXPECT_EQ(safe.Size(), canvas.Size());
}

}  // namespace
}  // namespace engine
