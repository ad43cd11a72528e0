/*
 * Draws overlapping coloured areas into a picture in memory and reads single pixels, to see which
 * object ends up in front. The tree order counts first, then SetOrder lifts an object over its
 * neighbours, within the limits set by a mask or by a parent with an order. The last test checks
 * the matrix of a tilted object without drawing.
 */
#include <gtest/gtest.h>

#include "engine/draw/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/mask.h"
#include "engine/ui/testing.h"

namespace engine {
namespace {

constexpr Color kRed{255, 0, 0}, kGreen{0, 255, 0}, kBlue{0, 0, 255};

class Plain : public Widget {
public:
    void OnDraw(Canvas& canvas) override { canvas.FillRect(DrawArea(), color); }
    Color color;
    EXPOSE(Plain, color)
};

class DrawOrderTest : public testing::Test, protected TestScreen {
protected:
    DrawOrderTest() : TestScreen({100, 100}) {}

    Plain& Add(Object& parent, Color color, int order = 0) {
        Object& object = parent.AddChild("plain");
        object.SetPlace(Placement::Fill());
        object.SetOrder(order);
        Plain& plain = object.Add<Plain>();
        plain.color = color;
        return plain;
    }
    // Draws the whole screen anew, so a change of order or activity shows without a step of the
    // clock.
    Color Shown(int x = 50) {
        const auto picture = Canvas::InMemory(100, 100);
        picture->Begin();
        ui.Draw(*picture);
        picture->End();
        return picture->Shot().Pixel(x, 50);
    }
};

TEST_F(DrawOrderTest, LiftsOverNeighboursAndTheirChildren) {
    Object &first = canvas.AddChild("first"), &second = canvas.AddChild("second");
    for (Object* object : {&first, &second}) object->SetPlace(Placement::Fill());
    Plain& winner = Add(first, kRed);
    Add(second, kBlue);
    EXPECT_EQ(Shown(), kBlue);
    winner.GetObject().SetOrder(1);
    EXPECT_EQ(Shown(), kRed);
    Plain& other = Add(second, kGreen, 1);
    EXPECT_EQ(Shown(), kGreen) << "of the same order, the later one lies in front";
    winner.GetObject().SetOrder(2);
    EXPECT_EQ(Shown(), kRed);
    // The child's order of 1 counts inside the winner, whose 2 stands against the others. Compared
    // directly with the green one, it would merely be equal.
    Add(winner.GetObject(), kBlue, 1);
    EXPECT_EQ(Shown(), kBlue) << "what has an order sorts what is below it";
    winner.GetObject().SetActive(false);
    EXPECT_EQ(Shown(), kGreen);
    other.GetObject().SetActive(false);
    EXPECT_EQ(Shown(), kBlue);
}

TEST_F(DrawOrderTest, StaysInsideTheMaskAndItsPlace) {
    Object& window = canvas.AddChild("window", false);
    // The window covers x from 0 to 50. The wide child would reach over pixel 75 as well, so the
    // mask alone can keep red away from there.
    window.SetPlace({.position = {-25, 0}, .size = {50, 100}});
    window.Add<Mask>();
    window.SetActive(true);
    Object& wide = window.AddChild("wide");
    wide.SetPlace({.size = {300, 100}});
    Add(wide, kRed, 9);
    Add(window, kBlue);
    EXPECT_EQ(Shown(25), kRed);
    EXPECT_NE(Shown(75), kRed) << "the mask cuts it off";
    // Order 9 sorts within the mask. Outside, the later sibling wins with order 0.
    Add(canvas, kGreen);
    EXPECT_EQ(Shown(25), kGreen) << "what comes after the mask covers it all";
}

TEST_F(DrawOrderTest, ATiltedObjectGetsLower) {
    Plain& plain = Add(canvas, kRed);
    plain.GetObject().SetPlace({.size = {100, 60}, .tilt = 60});
    const Affine turned = plain.GetObject().ToParent();
    // Tilting by 60 degrees scales the height by cos 60 = 0.5 and leaves the width alone.
    EXPECT_NEAR(turned.d, 0.5f, 0.001f);
    EXPECT_EQ(turned.a, 1);
}

}  // namespace
}  // namespace engine
