/*
 * Puts other kinds of vertical reels through their spins: columns that fall out and in, reels with
 * a number of rows of their own for each spin, and both together. What a reel should show is
 * worked out from its earlier rows and its strip, and compared once it has come to rest. For a
 * tumble the controller is told which rows go, then that tumbling is on, and the next stop fills
 * the gaps. The last test swaps a reel's way of moving and brings it back.
 */
#include "slots/framework/reels/kinds/tumbling_reel.h"
#include "slots/framework/reels/kinds/vertical_reel_spin_transtion.h"
#include "tests/harness/log/errors.h"
#include "tests/slots/reels/test_reels.h"

namespace slots {
namespace {

class TumblingTest : public testing::Test, protected TestReels {
protected:
    void BuildTumbling(int32 columns, int32 rows) {
        Build(fmt::format("columns='{}' rows='{}' reel='SlotTumblingReel'", columns, rows));
        controller = group->GetObject().Add<TumblingReelController>();
        controller->Initialize(*group, false);
    }
    // Sends every column to the same index of its strip.
    std::vector<ReelStopInfo> Stops(int32 place) {
        std::vector<ReelStopInfo> stops;
        for (int32 i = 0; i < group->Column(); ++i) stops.push_back({0, i, place, 0});
        return stops;
    }
    // What a reel shows after the winners have gone: those that stay, and new ones above them.
    std::vector<std::string> Tumbled(int32 reel, const std::vector<int32>& hits, int32 place, int32 rows) {
        // Counted from the lowest row up. A new symbol comes from the strip at the stop index plus
        // its own row: with rows 1 and 3 of five gone and index 20, the old rows 0, 2 and 4 become
        // 0 to 2, and rows 3 and 4 take cells 23 and 24.
        std::vector<std::string> ids;
        const std::vector<std::string> before = Rows(reel, rows);
        for (int32 row = 0; row < rows; ++row)
            if (std::find(hits.begin(), hits.end(), row) == hits.end()) ids.push_back(before[size_t(row)]);
        while (int32(ids.size()) < rows) ids.push_back(StripFrom(reel, place + int32(ids.size()), 1)[0]);
        return ids;
    }
    void ExpectAtRest(int32 index) {
        BaseReel& reel = At(index);
        // A failure leaves this helper before the loop can reach past the list.
        ASSERT_EQ(int32(reel.Symbols().size()), reel.AllSymbolsLength());
        for (int32 i = 0; i < reel.AllSymbolsLength(); ++i)
            EXPECT_NEAR(reel.GetSymbol(i)->reelPosition, reel.GetSymbolLocalPositionY(i), 0.01) << i;
    }

    engine::Ref<TumblingReelController> controller;
};

TEST_F(TumblingTest, ColumnsFallOutAndIn) {
    BuildTumbling(3, 3);
    std::vector<std::string> told;
    auto& reel = At<VerticalTumblingReel>(0);
    reel.onDropStart.Add(&canvas,
                         [&](TumblingState state) { told.push_back("start " + packets::ToText(state)); });
    reel.onDropEnd.Add(&canvas,
                       [&](TumblingState state) { told.push_back("end " + packets::ToText(state)); });
    SpinTo(Stops(14));
    for (int32 i = 0; i < 3; ++i) {
        EXPECT_EQ(Rows(i), StripFrom(i, 14));
        ExpectAtRest(i);
    }
    // Falling out tells only of its start, falling in of its start and its end.
    EXPECT_EQ(told, (std::vector<std::string>{"start DropOut", "start DropIn", "end DropIn"}));
}

// What lies beyond the window would fall through it.
TEST_F(TumblingTest, OnlyTheVisibleRowsFall) {
    BuildTumbling(1, 3);
    group->StartSpin();
    world.StepFor(0.5);
    group->StopSpin(Stops(14));
    while (group->IsBusy()) {
        for (int32 i = 0; i < int32(At(0).Symbols().size()); ++i)
            ASSERT_EQ(At(0).GetSymbol(i)->GetObject().Active(), At(0).IsMainSymbol(i)) << i;
        world.Step(1 / 60.0);
    }
}

TEST_F(TumblingTest, GapsAreFilledFromAbove) {
    struct Case {
        std::vector<int32> hits;
        // True if a symbol stays above a gap. With rows 3 and 4 gone nothing lies above them, and
        // with all five gone nothing is left to fall.
        bool anything_falls;
    };
    for (const Case& c :
         {Case{{1, 3}, true}, Case{{3, 4}, false}, Case{{0, 1, 2, 3, 4}, false}, Case{{2}, true}}) {
        BuildTumbling(2, 5);
        SpinTo(Stops(6));
        // Taken before the removal, since both read the rows that are shown now. Reel 1 has no
        // hits and must keep its rows, although its stop index changes as well.
        const std::vector<std::string> first = Tumbled(0, c.hits, 20, 5), second = Rows(1, 5);
        controller->RemoveSymbol({c.hits, {}});
        // Asked of reel 1 although the gaps are in reel 0: the flag speaks for all the reels.
        EXPECT_EQ(At<VerticalTumblingReel>(1).isExistSymbolDropAnyReel, c.anything_falls);
        controller->SetTumbling(true);
        controller->SetPlayMode(c.anything_falls ? PlayMode::Normal : PlayMode::Turbo);
        world.StepFor(0.4);
        SpinTo(Stops(20), 0.1);
        EXPECT_FALSE(group->IsBusy());
        EXPECT_EQ(Rows(0, 5), first);
        EXPECT_EQ(Rows(1, 5), second);
        ExpectAtRest(0);
        // With tumbling off, a spin replaces every row from the strip again.
        controller->SetTumbling(false);
        SpinTo(Stops(9));
        EXPECT_EQ(Rows(0, 5), StripFrom(0, 9, 5));
        group->GetObject().Destroy();
    }
}

TEST_F(TumblingTest, FallingSymbolsPassStickyOnes) {
    BuildTumbling(1, 4);
    SpinTo(Stops(5));
    At(0).AddStickyMainSymbol(2, "10");
    const std::vector<std::string> before = Rows(0, 4);
    controller->RemoveSymbol({{0, 2}});  // the sticky one stays
    controller->SetTumbling(true);
    SpinTo(Stops(20), 0.1);
    // Row 1 falls to row 0, row 3 passes the sticky one to row 1, and a new one comes to row 3.
    EXPECT_EQ(Rows(0, 4),
              (std::vector<std::string>{before[1], before[3], before[2], StripFrom(0, 23, 1)[0]}));
    // With the flag the sticky symbol is returned, without it the ordinary one beneath, which is
    // inactive for as long as it is covered.
    EXPECT_EQ(At(0).GetMainSymbol(2, true)->symbolID, "10");
    EXPECT_FALSE(At(0).GetMainSymbol(2)->GetObject().Active());
    At(0).RemoveAllStickySymbols(true);
    EXPECT_TRUE(At(0).GetMainSymbol(2)->GetObject().Active());

    // One takes the place of a winner that has gone.
    controller->RemoveSymbol({{0, 1, 2, 3}});
    At(0).AddStickySymbol(At(0).CalculateMainIndex(1), "10", At(0).GetMainSymbolWoldPosition(1));
    SpinTo(Stops(20), 0.1);
    ExpectAtRest(0);
    // The top row takes cell 20 + 3 here too, though all four winners have gone and the sticky one
    // holds row 1.
    EXPECT_EQ(Rows(0, 4)[3], StripFrom(0, 23, 1)[0]);
    EXPECT_EQ(At(0).GetMainSymbol(1, true)->symbolID, "10");

    harness::ExpectError("Defferent List Count");
    // Two lists for a group of one reel are refused, and the reel keeps all its symbols.
    controller->RemoveSymbol({{0}, {1}});
    EXPECT_EQ(int32(At(0).Symbols().size()), At(0).AllSymbolsLength());
}

class MegaWaysTest : public testing::Test, protected TestReels {
protected:
    template <class Reel>
    void BuildMegaWays(const std::string& layout) {
        // Build sets up the reels before they are given their row function, so this error is due
        // and has to be announced first.
        harness::ExpectError("setSymbolNumFunc is null");  // the machine would have been there first
        Build("columns='2' rows='7' reel='" + layout + "'");
        // The function reads the array whenever it is called, so a test sets the rows of the next
        // spin just by changing it.
        for (int32 i = 0; i < 2; ++i) At<Reel>(i).PreInitialize([this, i] { return rows[size_t(i)]; });
    }
    void ExpectShown(int32 index, int32 place) {
        const int32 count = rows[size_t(index)];
        EXPECT_EQ(Rows(index, count), StripFrom(index, place, count));
        for (int32 row = 0; row < count; ++row) {
            const engine::Object& symbol = At(index).GetMainSymbol(row)->GetObject();
            // The rows share a height of 450 around the middle. Four rows are 112.5 high each, and
            // the centre of the lowest lies at -225 + 56.25 = -168.75.
            EXPECT_NEAR(symbol.Size().y, 450.f / float(count), 0.01);
            EXPECT_NEAR(symbol.LocalPosition().y, -225 + 450.f / float(count) * (float(row) + 0.5f), 0.1);
        }
    }
    std::array<int32, 2> rows{4, 7};
};

TEST_F(MegaWaysTest, EachSpinHasItsOwnRows) {
    BuildMegaWays<VerticalMegaWaysReel>("SlotMegaWaysReel");
    for (const auto& next : {std::array{4, 7}, {2, 5}, {7, 2}}) {
        rows = next;
        // The new number is known at once, while the reel still shows the rows of the last spin.
        EXPECT_EQ(At(0).ResultRows(), rows[0]);  // before the reel stops
        SpinTo({{0, 0, 11, 0}, {0, 1, 30, 0}});
        ASSERT_FALSE(group->IsBusy());
        ExpectShown(0, 11);
        ExpectShown(1, 30);
    }
}

TEST_F(MegaWaysTest, TheyTumbleToo) {
    BuildMegaWays<VerticalMegaWaysTumblingReel>("SlotMegaWaysTumblingReel");
    TumblingReelController& controller = group->GetObject().Add<TumblingReelController>();
    controller.Initialize(*group, false);
    SpinTo({{0, 0, 11, 0}, {0, 1, 30, 0}});
    ExpectShown(0, 11);
    const std::vector<std::string> before = Rows(0, 4);
    controller.RemoveSymbol({{1, 2}, {}});
    controller.SetTumbling(true);
    SpinTo({{0, 0, 20, 0}, {0, 1, 30, 0}}, 0.1);
    // Rows 0 and 3 stay and close up to rows 0 and 1; rows 2 and 3 are filled from cells 20 + 2
    // and 20 + 3.
    EXPECT_EQ(Rows(0, 4), (std::vector<std::string>{before[0], before[3], StripFrom(0, 22, 1)[0],
                                                    StripFrom(0, 23, 1)[0]}));
    ExpectShown(1, 30);
}

TEST_F(TumblingTest, ReelsTakeOtherWaysToMove) {
    Build("columns='1' rows='3'");
    VerticalReel& reel = At(0);
    VerticalReelSpinTranstionInfo& fast =
        reel.GetObject().AddChild("fast").Add<VerticalReelSpinTranstionInfo>();
    fast.SetEnalbeAll(true);
    // Takes over the reel's own settings first, so that the two ways differ only in speed.
    fast.Copy(reel).spinSpeed = 40;
    VerticalReelSpinTranstion& switcher = reel.GetObject().Add<VerticalReelSpinTranstion>();
    // Only one other way was added, at index 0. Index 1 leaves the speed of 15 as it is.
    switcher.Set(1);
    EXPECT_EQ(reel.spinSpeed, 15);
    switcher.Set(0);
    EXPECT_EQ(reel.spinSpeed, 40);
    switcher.SetDefault();
    EXPECT_EQ(reel.spinSpeed, 15);
}

}  // namespace
}  // namespace slots
