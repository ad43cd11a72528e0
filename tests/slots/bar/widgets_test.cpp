/*
 * Checks where a centred grid puts an incomplete last line, and how a road fills along its way
 * over time. Both widgets work while the world steps, so positions and values are read after a
 * step.
 */
#include "engine/ui/testing.h"
#include "slots/framework/bar/widgets/grid_layout_group_center.h"
#include "slots/framework/bar/widgets/road.h"

namespace slots {
namespace {

class BarWidgetsTest : public testing::Test, protected engine::TestScreen {};

TEST_F(BarWidgetsTest, TheLastLineOfAGridStandsInTheMiddle) {
    engine::Object& object = canvas.AddChild("grid");
    object.SetSize({320, 400});
    auto& grid = object.Add<GridLayoutGroupCenter>();
    grid.SetColumns(3);
    grid.SetCell({100, 50});
    grid.SetSpacing({10, 10});
    // Seven cells in three columns leave cell 6 alone, under cell 1 of the middle column. An
    // eighth makes the last line a pair, and cell 6 moves halfway between columns 0 and 1.
    for (int i = 0; i < 7; ++i) object.AddChild("cell");
    world.Step(0.1);
    const auto at = [&](size_t cell) { return object.Child(cell).WorldPosition(); };
    EXPECT_FLOAT_EQ(at(6).x, at(1).x);
    EXPECT_LT(at(6).y, at(4).y);
    object.AddChild("cell");
    world.Step(0.1);
    EXPECT_FLOAT_EQ(at(6).x, (at(0).x + at(1).x) / 2);
}

TEST_F(BarWidgetsTest, ARoadIsDrawnPieceByPiece) {
    auto& road = canvas.AddChild("road").Add<UIRoad>();
    road.SetWay({&canvas.AddChild("a"), &canvas.AddChild("b"), &canvas.AddChild("c"), &canvas.AddChild("d")});
    int arrived = 0;
    road.MoveTo(1, 3, 0.5f, [&] { arrived++; });
    EXPECT_EQ(road.GetRoadValue(1), 1);
    world.StepFor(0.25);
    // After 0.25 seconds piece 2 is half drawn and piece 3 untouched, so the 0.5 is the time of
    // one piece, not of the whole move.
    EXPECT_NEAR(road.GetRoadValue(2), 0.5, 0.05);
    EXPECT_EQ(road.GetRoadValue(3), 0);
    world.StepFor(1);
    EXPECT_EQ(road.GetRoadValue(3), 1);
    EXPECT_EQ(arrived, 1);
}

}  // namespace
}  // namespace slots
