/*
 * Draws winning lines over standing reels and checks the shapes and markers that result, where a
 * closed polyline is a frame and an open one a stroke. Draws sets up fresh reels and paylines for
 * each style. Draw then takes the line, the number of winning cells, whether they count from the
 * right, and whether earlier drawings are wiped first; with false the new line joins those already
 * there.
 */
#include "slots/framework/effects/paylines_helper.h"
#include "slots/framework/info/spin_result.h"
#include "tests/slots/reels/test_reels.h"

namespace slots {
namespace {

using engine::Vec2;

// Five reels with three rows. Line 0 is the middle row, line 1 a V, line 2 leaves out reel 2.
class PaylinesTest : public testing::Test, protected TestReels {
protected:
    // The settings finish the element themselves, either with "/>" or with children and a closing
    // tag, which is how the marker tests bring in their prefab.
    Paylines& Draws(const std::string& settings) {
        Build("columns='5' rows='3'");
        engine::WriteFile(folder.Path() / "TestLines.xml",
                          "<Paylines colors='#ff0000,#00ff00,#0000ff' " + settings);
        engine::Layouts::Forget();
        Paylines& paylines = *engine::Layouts::Build("TestLines", group->GetObject())->Get<Paylines>();
        paylines.SetPaylinesData(false,
                                 {{1, 1, 1, 1, 1}, {2, 1, 0, 1, 2}, {0, 0, -1, 0, 0}, {0, 1, 2, 1, 0}});
        return paylines;
    }
    // Polyline points are in the space of the paylines object, so the symbol's world position is
    // brought into it before the two are compared.
    Vec2 Middle(const Paylines& paylines, int32 column, int32 row) {
        return paylines.GetObject().ToWorld().Inverse().Apply(group->GetSymbolPos(column, row));
    }
    // The columns of the frames, from left to right.
    std::vector<int32> Framed(const Paylines& paylines) {
        // The middle of two opposite corners tells which cell a frame surrounds. A column appears
        // once for each frame in it, whatever the order of drawing.
        std::vector<int32> columns;
        for (int32 column = 0; column < 5; ++column)
            for (int32 row = 0; row < 3; ++row)
                for (const Paylines::Polyline& line : paylines.Lines())
                    if (line.closed &&
                        ((line.points[0] + line.points[2]) * 0.5f - Middle(paylines, column, row)).Length() <
                            1)
                        columns.push_back(column);
        return columns;
    }
};

TEST_F(PaylinesTest, LinksJoinTheWinningCellsOnly) {
    Paylines& paylines = Draws("lineType='Link'/>");
    paylines.Draw(0, 3, false, true);
    // Three cells in a row have two gaps, hence two links. Their points must stay strictly between
    // the middles of the cells they join.
    ASSERT_EQ(paylines.Lines().size(), 2u);
    const Vec2 from = Middle(paylines, 0, 1), to = Middle(paylines, 1, 1);
    for (const Vec2 point : paylines.Lines()[0].points) {
        EXPECT_NEAR(point.y, from.y, 0.1f);
        EXPECT_GT(point.x, from.x);
        EXPECT_LT(point.x, to.x);
    }
    paylines.Draw(0, 3, true, true);  // from the other side
    ASSERT_EQ(paylines.Lines().size(), 2u);
    EXPECT_GT(paylines.Lines()[0].points[0].x, Middle(paylines, 2, 1).x);
    // None runs through the picture of a big symbol.
    group->GetReel(1)->GetMainSymbol(1)->SetVisualDelegate(group->GetReel(0)->GetMainSymbol(1));
    // The symbol on reel 1 now shows through the one on reel 0, so the link between these two goes
    // and only the one from reel 1 to reel 2 is left.
    paylines.Draw(0, 3, false, true);
    EXPECT_EQ(paylines.Lines().size(), 1u);
}

TEST_F(PaylinesTest, FramesAreSharedAndFollowTheWinsDirection) {
    Paylines& paylines = Draws("lineType='BoxOnlyHit'/>");
    paylines.Draw(0, 3, true, true);
    EXPECT_EQ(Framed(paylines), (std::vector<int32>{2, 3, 4}));
    paylines.Draw(0, 3, false, true);
    paylines.Draw(1, 2, false, false);  // meets the first one on reel 1
    EXPECT_EQ(Framed(paylines), (std::vector<int32>{0, 0, 1, 2}));
    EXPECT_EQ(paylines.Lines()[1].color, (engine::Color{0, 255, 0, 255}));
    paylines.Draw(2, 5, false, true);
    EXPECT_EQ(Framed(paylines), (std::vector<int32>{0, 1, 3, 4}));
    paylines.Clear();
    EXPECT_TRUE(paylines.Lines().empty());
}

TEST_F(PaylinesTest, EachStyleDrawsItsStrokes) {
    struct Case {
        const char* type;
        size_t frames, strokes;
    };
    for (const Case& c : {Case{"Default", 0, 1},
                          {"Dotline", 0, 4},
                          {"Box", 5, 0},
                          {"BoxAndCenterLine", 5, 4},
                          {"BoxAndCenterLineOnlyHit", 3, 2},
                          {"BoxAndEdgeLineOnlyHit", 3, 2},
                          {"BoxAndHarmonyLine", 3, 3}}) {
        Paylines& paylines = Draws("lineType='" + std::string(c.type) + "'/>");
        paylines.Draw(1, 3, false, true);
        paylines.Draw(1, 3, false, false);  // is there already
        const auto frames = size_t(std::count_if(paylines.Lines().begin(), paylines.Lines().end(),
                                                 [](const Paylines::Polyline& line) { return line.closed; }));
        EXPECT_EQ(frames, c.frames) << c.type;
        EXPECT_EQ(paylines.Lines().size() - frames, c.strokes) << c.type;
    }
}

TEST_F(PaylinesTest, MarkersAreSharedAndCanTravel) {
    Paylines& objects = Draws("paylinesType='Object'><Node name='prefab' size='20'/></Paylines>");
    objects.Draw(0, 3, false, true);
    objects.Draw(1, 2, false, false);
    // Three cells and two cells, with the one on reel 1 shared, make 4 markers.
    EXPECT_EQ(objects.Markers().size(), 4u);

    Paylines& railway = Draws("paylinesType='Railway'><Node name='prefab' size='20'/></Paylines>");
    // A railway has one marker for each line, not for each cell. After 0.8 seconds each has run
    // past the outermost reel on its far side, though only three cells win. The second round makes
    // sure that drawing anew replaces the markers rather than adding to them.
    for (int round = 0; round < 2; ++round) {
        railway.Draw(0, 3, false, true);
        railway.Draw(3, 3, true, false);
        world.StepFor(0.8);
        ASSERT_EQ(railway.Markers().size(), 2u);
        EXPECT_GT(railway.Markers()[0]->WorldPosition().x, group->GetSymbolPos(4, 1).x);
        EXPECT_LT(railway.Markers()[1]->WorldPosition().x, group->GetSymbolPos(0, 0).x);
    }
    railway.Clear();
    EXPECT_TRUE(railway.Markers().empty());
}

TEST_F(PaylinesTest, TheHelperLeavesOutIgnoredFeaturesAndOtherDirections) {
    Paylines& paylines = Draws("lineType='Link' directionType='LeftToRight'/>");
    PaylinesHelper helper;
    helper.paylinesList = {paylines};
    WinInfo win;
    win.paylineHitLength = 3;
    win.feature = 1;
    // The two cases that must draw nothing come first, while there are no lines yet. The last call
    // differs from the second only in the win's direction, which shows that this was what held it
    // back.
    helper.Draw(win, PaylineIgnoreType::Feature1, true);
    EXPECT_TRUE(paylines.Lines().empty());
    win.reversePayline = true;
    helper.Draw(win, PaylineIgnoreType::Normal, true);
    EXPECT_TRUE(paylines.Lines().empty());
    win.reversePayline = false;
    helper.Draw(win, PaylineIgnoreType::Normal, true);
    EXPECT_EQ(paylines.Lines().size(), 2u);
}

}  // namespace
}  // namespace slots
