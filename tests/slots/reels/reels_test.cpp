/*
 * Spins reels of a small laid-out group through simulated time and compares the symbols they show
 * with their strips. A test usually builds the group, calls StartSpin, lets some world time pass,
 * calls StopSpin and steps on until the group is idle. State order and timings reach the tests
 * through OnStateStart listeners that write into locals, so nothing is in them until the world has
 * been stepped. Later tests turn to the symbols themselves, the helper that lights and dims them,
 * and the sources of strips and sizes.
 */
#include "tests/harness/log/errors.h"
#include "tests/slots/reels/test_reels.h"

#include "slots/framework/core/reel_strip_feed.h"
#include "slots/framework/reels/kinds/vertical_reel_3d.h"
#include "slots/framework/reels/reel_group_helper.h"

namespace slots {
namespace {

class ReelsTest : public testing::Test, protected TestReels {};

// Reels with different settings have to land alike: one runs in reverse, one has nudgeMovingAtOnce
// set, and one has closing phases of zero length, which it must still get through.
TEST_F(ReelsTest, ComeToRestOnTheirStops) {
    Build("columns='5' rows='3'");
    At(1).reverse = true;
    At(2).nudgeMovingAtOnce = true;
    At(3).slowdownDuration = At(3).bounceDuration = At(3).nudgeDuration = 0;
    // Stop 39 is the last of the 40 items, so that reel shows ids across the end of its strip: 4,
    // then 1 and 2. The last field varies, but the expected rows depend on the strip index alone.
    const std::vector<ReelStopInfo> stops{
        {0, 0, 7, 0}, {0, 1, 39, 0}, {0, 2, 0, 2}, {0, 3, 12, -2}, {0, 4, 5, -1}};
    for (const double wait : {0.01, 0.35, 1.3}) {
        for (const ReelStopInfo& stop : stops) At(stop.reelIndex).PassStripCount = 0;
        SpinTo(stops, wait);
        ASSERT_FALSE(group->IsBusy());
        for (const ReelStopInfo& stop : stops) {
            EXPECT_EQ(Rows(stop.reelIndex), StripFrom(stop.reelIndex, stop.stopIndexOnReelStrip))
                << stop.reelIndex;
            BaseReel& reel = At(stop.reelIndex);
            // Three rows in a height of 450 make 150 a symbol. The symbol at half + 1 sits at y 0,
            // the one before it at -150, so any leftover offset from the spin shows up here.
            for (int32 i = 0; i < reel.AllSymbolsLength(); ++i)
                EXPECT_NEAR(reel.GetSymbol(i)->GetObject().LocalPosition().y,
                            150 * (i - 1 - reel.SubSymbolsHalfLength()), 0.01);
        }
    }
}

TEST_F(ReelsTest, AreRightWithFramesOfAnyLength) {
    Build("columns='3' rows='3'");
    // The longest frame, 0.9, carries a reel past many symbols in one step, and no stop may be
    // skipped or overshot because of it.
    for (const double frame : {0.004, 0.05, 0.21, 0.9}) {
        group->StartSpin();
        for (double time = 0; time < 1; time += frame) world.Step(frame);
        group->StopSpin({{0, 0, 11, 0}, {0, 1, 22, 1}, {0, 2, 33, 0}});
        // The cap ends the loop if a reel hangs; at the shortest frame, 0.004, it still leaves 8
        // seconds to stop in.
        for (int i = 0; i < 2000 && group->IsBusy(); ++i) world.Step(frame);
        EXPECT_EQ(Rows(0), StripFrom(0, 11)) << frame;
        EXPECT_EQ(Rows(1), StripFrom(1, 22)) << frame;
        EXPECT_EQ(Rows(2), StripFrom(2, 33)) << frame;
    }
}

TEST_F(ReelsTest, TakeOneStartAndOneStop) {
    Build("columns='1' rows='3'");
    VerticalReel& reel = At(0);
    std::vector<ReelState> states;
    reel.OnStateStart.Add(&canvas, [&](ReelState state) { states.push_back(state); });
    // A stop without a spin must leave no trace: the reel stays idle, and the list of states
    // checked below begins with Wind.
    reel.StopSpin(9, 0, 0);
    world.StepFor(0.2);
    EXPECT_EQ(reel.CurrentState(), ReelState::Idle);
    reel.StartSpin();
    world.StepFor(0.5);
    // While keepSpinning is set, the stop at 9 is held back but not lost. Clearing the flag lets
    // it go ahead without a second request.
    reel.keepSpinning = true;
    reel.StopSpin(9, 0, 0);
    world.StepFor(0.5);
    EXPECT_EQ(reel.CurrentState(), ReelState::Spin);
    reel.keepSpinning = false;
    world.StepFor(0.2);
    reel.StopSpin(20, 0, 0);  // too late
    world.StepFor(2);
    // Stop 9 shows ids 1, 2, 3 and stop 20 would show 3, 4, 5, so the rows tell which of the two
    // requests won.
    EXPECT_EQ(Rows(0), StripFrom(0, 9));
    using enum ReelState;
    EXPECT_EQ(states, (std::vector<ReelState>{Wind, Spin, Slowdown, Bounce, Nudge, Stop, Idle}));

    states.clear();
    reel.StartSpin();
    world.StepFor(0.5);
    reel.ForceSpinToIdle();
    world.StepFor(0.5);
    // A forced end goes from Spin straight to Idle, with none of the stopping states in between.
    EXPECT_EQ(states, (std::vector<ReelState>{Wind, Spin, Idle}));
}

TEST_F(ReelsTest, SpinAgainAfterTheyWereHidden) {
    Build("columns='2' rows='3'");
    group->StartSpin();
    world.StepFor(0.3);
    At(0).GetObject().SetActive(false);  // one reel: the spin goes on
    At(0).GetObject().SetActive(true);
    world.StepFor(0.3);
    group->StopSpin({{0, 0, 4, 0}, {0, 1, 5, 0}});
    world.StepFor(3);
    EXPECT_EQ(Rows(0), StripFrom(0, 4));

    group->StartSpin();
    world.StepFor(0.3);
    group->GetObject().SetActive(false);  // all: it is over
    group->GetObject().SetActive(true);
    EXPECT_FALSE(group->IsBusy());
    world.StepFor(0.3);
    EXPECT_FALSE(group->IsSpinning());
    // The spin that was cut off must leave nothing behind that blocks or alters the next one.
    SpinTo({{0, 0, 7, 0}, {0, 1, 8, 0}});
    EXPECT_EQ(Rows(1), StripFrom(1, 8));
}

TEST_F(ReelsTest, StopInTheOrderOfTheResult) {
    Build("columns='3' rows='3' stopInterval='0.25'");
    std::vector<int32> order;
    std::map<int32, double> times;
    group->OnStateStart.Add(&canvas, [&](int32 reel, ReelState state, BaseReel&) {
        if (state != ReelState::Slowdown) return;
        order.push_back(reel);
        times[reel] = world.clock.GameTime();
    });
    // Reels stop in the order of this list, not by their index: 2 first, then 0, then 1.
    const std::vector<ReelStopInfo> stops{{0, 2, 3, 0}, {0, 0, 3, 0}, {0, 1, 3, 0}};
    SpinTo(stops);
    EXPECT_EQ(order, (std::vector<int32>{2, 0, 1}));
    // The interval is 0.25; the slightly lower bound allows for states that change on whole
    // frames.
    EXPECT_GT(times[1] - times[0], 0.24);

    // Reel 0 follows reel 2, so its extra second comes on top of the interval: 1.25 in all,
    // checked against 1.2.
    group->SetExtraStopDelayTime(0, 1);
    SpinTo(stops);
    EXPECT_GT(times[0] - times[2], 1.2);
    // The extra delay outlasts a spin, so it is cleared before the next measurement.
    group->ClearExtraStopDelayTimes();

    group->ignoreInterval = true;  // the player stops them all
    SpinTo(stops);
    // Reel 1 comes two places after reel 2, which would normally put half a second between them.
    EXPECT_LT(times[1] - times[2], 0.1);
    // The flag holds for one spin and resets itself.
    EXPECT_FALSE(group->ignoreInterval);
}

TEST_F(ReelsTest, SpinAsOneInASet) {
    Build("columns='5' rows='3'");
    group->AddReelSet({1, 2, 3});
    // Reel 3 already belongs to the first set, so this second set is refused as a whole and reel 4
    // stays on its own.
    group->AddReelSet({3, 4});
    EXPECT_FALSE(group->IsReelSet(4));
    std::map<int32, uint64_t> frames;
    group->OnStateStart.Add(&canvas, [&](int32 reel, ReelState state, BaseReel&) {
        if (state == ReelState::Slowdown) frames[reel] = world.clock.FrameNumber();
    });
    SpinTo({{0, 0, 1, 0}, {0, 1, 2, 0}, {0, 2, 2, 0}, {0, 3, 2, 0}, {0, 4, 5, 0}});
    // The numbers are unsigned: if reel 3 slowed down before reel 1, the difference would wrap to
    // a huge value and fail too.
    EXPECT_LE(frames[3] - frames[1], 1u);
    EXPECT_GT(frames[4], frames[3] + 5);
    EXPECT_EQ(Rows(2), StripFrom(2, 2));
}

TEST_F(ReelsTest, StandStillInTurboAndWhilePaused) {
    Build("columns='2' rows='3'");
    group->SetSkipSpinOfAllReels(true, 0);
    group->StartSpin();
    world.StepFor(0.5);
    // With the spin skipped the strip doesn't advance, yet the stop below still has to bring up
    // the right symbols.
    EXPECT_EQ(At(0).Strip().CurrentIndex(), 0);
    group->StopSpin({{0, 0, 8, 0}, {0, 1, 9, 0}});
    world.StepFor(2);
    EXPECT_EQ(Rows(1), StripFrom(1, 9));

    // Skipping must be off again here, or the index would stand still without the pause and the
    // check would prove nothing.
    group->SetSkipSpinOfAllReels(false, 0);
    group->StartSpin();
    world.StepFor(0.5);
    group->SetPauseSpins(true);
    const int32 index = At(0).Strip().CurrentIndex();
    world.StepFor(0.5);
    EXPECT_EQ(At(0).Strip().CurrentIndex(), index);
}

// --- Symbols

TEST_F(ReelsTest, SymbolsShowWhatStandsForTheirVisual) {
    Build("columns='1' rows='3'");
    Symbol& symbol = *At(0).GetMainSymbol(0);
    std::vector<SymbolVisualType> shown;
    symbol.onVisualActivationChange.Add(&canvas, [&](Symbol&, SymbolVisualType type, bool on) {
        if (on) shown.push_back(type);
    });
    const SymbolVisualInfo idle{SymbolVisualType::Idle}, hit{SymbolVisualType::Hit},
        dim{SymbolVisualType::Disable};
    // From here on a request for Idle shows Hit, which is the first entry expected in the list of
    // shown visuals.
    Symbol::AddSubstituteVisualAtGlobal(symbol.symbolID, idle, hit);
    symbol.SetVisual(SymbolVisualType::Idle);
    symbol.AddSubstituteVisual(idle, dim);  // its own counts first, and isn't substituted again
    Symbol::AddSubstituteVisualAtGlobal(symbol.symbolID, dim, hit);
    symbol.SetVisual(SymbolVisualType::Idle);
    // GetVisual gives the visual that was asked for, not the one that stands in for it.
    EXPECT_EQ(symbol.GetVisual(), idle);
    // Global substitutes belong to the class and not to this symbol, so they would carry over into
    // other tests.
    Symbol::RemoveAllSubstituteVisualsAtGlobal();
    symbol.SetVisual(SymbolVisualType::Etc3);  // it has none
    EXPECT_EQ(symbol.GetVisual(), idle);
    symbol.LockVisual();
    symbol.SetVisual(SymbolVisualType::Hit);
    // Hiding a symbol also releases its lock. The Hit asked for while locked doesn't appear in the
    // list below.
    symbol.GetObject().SetActive(false);
    EXPECT_FALSE(symbol.IsVisualLocked());
    EXPECT_EQ(shown, (std::vector{SymbolVisualType::Hit, SymbolVisualType::Disable}));

    Symbol& head = *At(0).GetMainSymbol(1);
    // With a delegate set, requests go to the other symbol and this one's own visual stays as it
    // was.
    symbol.SetVisualDelegate(head);
    symbol.SetVisual(SymbolVisualType::Hit);
    EXPECT_EQ(head.GetVisual(), hit);
    EXPECT_EQ(symbol.GetVisual(), idle);
}

TEST_F(ReelsTest, StickySymbolsStayAndCoverOthers) {
    Build("columns='1' rows='3'");
    VerticalReel& reel = At(0);
    reel.AddStickyMainSymbol(1, "10");
    // A second sticky symbol on the same row replaces the first, so the count stays at 1.
    reel.AddStickyMainSymbol(1, "11").SetValue("50K");
    EXPECT_EQ(reel.GetStickySymbolCount(), 1);
    SpinTo({{0, 0, 13, 0}});
    EXPECT_EQ(Rows(0), StripFrom(0, 13));
    // Passing true gives the sticky symbol on top; without it, as in Rows, the reel's own symbol
    // underneath is returned.
    EXPECT_EQ(reel.GetMainSymbol(1, true)->extraValue, "50K");
    EXPECT_NEAR(reel.GetMainSymbol(1, true)->GetObject().WorldPosition().y,
                reel.GetMainSymbolWoldPosition(1).y, 0.01);
    reel.SetIDConverter([](BaseReel&, const std::string&) { return std::string("9"); });
    // The converter has the last word on ids: 2 is asked for and 9 arrives.
    EXPECT_EQ(reel.ChangeMainSymbol(0, "2").symbolID, "9");
    reel.RemoveAllStickySymbols(true);
    // With the cover gone, row 1 shows the strip's item 14, id 6, one above the stop at 13.
    EXPECT_EQ(reel.GetMainSymbol(1, true)->symbolID, StripFrom(0, 14)[0]);
}

TEST_F(ReelsTest, HelperLightsWinsAndDimsTheRest) {
    Build("columns='3' rows='3'");
    ReelGroupHelper helper(group);
    // The middle row is filled with 9s and the rows above and below with 5s, so counts can be told
    // apart: three 9s in the group, two 5s on a reel.
    for (int32 i = 0; i < 3; ++i)
        for (int32 row = 0; row < 3; ++row) At(i).ChangeMainSymbol(row, row == 1 ? "9" : "5");
    EXPECT_EQ(helper.GetCountBySymbolID("9", true), 3);
    helper.SetVisualAllSymbols(SymbolVisualType::Disable, 0, true);
    helper.HitScatterSymbols(0, true);
    EXPECT_EQ(At(2).GetMainSymbol(1)->GetVisual().visualType, SymbolVisualType::Hit);
    EXPECT_EQ(At(2).GetMainSymbol(0)->GetVisual().visualType, SymbolVisualType::Disable);
    // The result is 2, the 5s of reel 0 alone; the whole group holds six. The same call dims the 9
    // that was lit on reel 2.
    EXPECT_EQ(helper.HitSymbol(0, "5", 0, true, true), 2);
    EXPECT_EQ(At(2).GetMainSymbol(1)->GetVisual().visualType, SymbolVisualType::Disable);
    // Visuals in the list are spared, so the 5 lit on reel 0 stays lit while others return to
    // Idle.
    helper.SetVisualAllSymbols(SymbolVisualType::Idle, {SymbolVisualType::Hit}, 0, true);
    EXPECT_EQ(At(0).GetMainSymbol(0)->GetVisual().visualType, SymbolVisualType::Hit);
}

TEST_F(ReelsTest, AnUnknownSymbolIsAQuestionMark) {
    Build("columns='1' rows='3'");
    harness::ExpectError("[SymbolPool] no symbols - id : 4711");
    EXPECT_EQ(At(0).ChangeMainSymbol(0, "4711").symbolID, "4711");
}

TEST_F(ReelsTest, SpinningMakesNoNewSymbols) {
    Build("columns='5' rows='3'");
    const auto count = [&] {
        // Symbols taken off the reels lie outside the canvas, so both places are counted, hidden
        // ones included.
        return canvas.GetAllBelow<Symbol>(true).size() + world.Detached().GetAllBelow<Symbol>(true).size();
    };
    size_t after = 0;
    for (int spin = 0; spin < 40; ++spin) {
        const int32 stop = spin % 9;
        SpinTo({{0, 0, stop, 0}, {0, 1, stop, 0}, {0, 2, stop, 0}, {0, 3, stop, 0}, {0, 4, stop, 0}}, 0.2);
        // Ids repeat after nine items, so by now each of the nine stops has come up at least
        // twice. The 19 spins that follow must manage with the symbols already made.
        if (spin == 20) after = count();
    }
    EXPECT_EQ(count(), after);
}

TEST_F(ReelsTest, TakeTheServersStripsOrThoseOfTheirLayout) {
    Build("columns='3' rows='3' startColumnIndex='1' fallbackReelStrip='4,4,4'", "9001",
          "<ReelStripPresetInfo mode='Free' symbolChunks='1,2; 3,4,5'/>"
          "<ReelStripPresetInfo feedType='Key' key='bonus' symbolChunks='9'/>");
    ReelStripFeed& feed = *group->GetObject().Get<ReelStripFeed>();
    // This group starts at column 1 of the server's list, and a list of one entry has nothing for
    // it.
    feed.Feed(std::vector<std::string>{"5"});  // another group's
    feed.Feed(ReelMode::Free);
    EXPECT_EQ(At(1).Strip().GetStripString(), "3, 4, 5");
    feed.Feed("bonus");
    // An unknown key changes neither the strips nor the mode.
    feed.Feed("no such key");
    EXPECT_EQ(At(0).Strip().GetStripString(), "9");
    EXPECT_EQ(feed.CurrentReelMode, ReelMode::Free);

    // Entry 1 goes to reel 0. The empty entry 2 gives reel 1 the fallback strip.
    feed.Feed(std::vector<std::string>{"5", "1,2,3", "", "7,8"});
    EXPECT_EQ(At(0).Strip().GetStripString(), "3, 2, 1");  // they run from the top down
    EXPECT_EQ(At(1).Strip().GetStripString(), "4, 4, 4");
    group->StartSpin();
    world.StepFor(0.3);
    // During a spin a new strip is kept waiting, so the moving reel doesn't change its symbols
    // until ConsumeNextData is called.
    feed.Feed(std::vector<std::string>{"", "6,5"});
    EXPECT_EQ(At(0).Strip().GetStripString(), "3, 2, 1");
    ASSERT_TRUE(At(0).Strip().HasNextData());
    At(0).Strip().ConsumeNextData();
    EXPECT_EQ(At(0).Strip().GetStripString(), "5, 6");
}

TEST_F(ReelsTest, FollowTheSizeOfTheirArea) {
    Build("columns='10' reelColumn='5' rows='1' gap='0'");
    // Ten reels at five to a line make two lines: 664 / 5 = 132.8 wide and 450 / 2 = 225 high.
    EXPECT_EQ(At(0).symbolSize, (engine::Vec2{132.8f, 225}));
    group->GetObject().SetSize({500, 300});
    world.StepFor(0.1);
    EXPECT_EQ(At(0).GetMainSymbol(0)->GetObject().Size(), (engine::Vec2{100, 150}));
    // Positions are measured from the group's centre. Reel 0 is top left and reel 9 bottom right,
    // with cells of 100 x 150.
    EXPECT_EQ(At(0).GetObject().LocalPosition(), (engine::Vec2{-200, 75}));
    EXPECT_EQ(At(9).GetObject().LocalPosition(), (engine::Vec2{200, -75}));
}

TEST_F(ReelsTest, TurnLikeADrum) {
    VerticalReel3D& reel = canvas.AddChild("drum").Add<VerticalReel3D>();
    // PlaceAt takes a length along the curve. 7.853982 is 5 * pi / 2, a quarter turn at radius 5;
    // the next 2 units run straight back, from z 5 to 7.
    const auto edge = reel.PlaceAt(7.853982f), behind = reel.PlaceAt(9.853982f);
    EXPECT_NEAR(edge.y, 5, 1e-4);
    EXPECT_NEAR(edge.z, 5, 1e-4);
    EXPECT_NEAR(edge.degrees, 90, 1e-3);
    EXPECT_NEAR(behind.z, 7, 1e-4);
}

}  // namespace
}  // namespace slots
