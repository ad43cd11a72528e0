/*
 * Runs reels to known stops on a stepped clock and checks which of them light up while a feature
 * may still come, how long they are held and how the effect ends. Waits builds the reels and the
 * effect and hooks up listeners that fill lit, durations and slowed. Spin empties these lists,
 * drives one whole spin and leaves them to be read. Waits therefore comes before the first Spin,
 * and may be called again for other settings.
 */
#include "slots/framework/effects/anticipation/elements.h"
#include "slots/framework/reels/kinds/vertical_mega_ways_reel.h"
#include "tests/harness/log/errors.h"
#include "tests/slots/reels/test_reels.h"

namespace slots {
namespace {

// Goes onto the effect's prefab, so that the copies on the reels report how they ended. The list
// is static because it has to outlive those copies, and so it must be cleared before use.
struct NotedEnd : engine::Component, IReelEffectElement {
    void OnShowEffect(engine::Object&, int32, int32) override {}
    void OnHideEffect(engine::Object&, float, bool isSuccess) override { ends.push_back(isSuccess); }
    inline static std::vector<bool> ends;
    EXPOSE(NotedEnd)
};

// Five reels over strips on which 8 stands at every ninth place, and a feature that needs three of them.
class ReelEffectTest : public testing::Test, protected TestReels {
protected:
    // Stop 7 puts the 8 in row 0, and each stop less puts it one row further on: 6 gives row 1, 5
    // gives row 2. Stop 0 shows none.
    static constexpr int32 kWith = 7, kWithout = 0;

    ReelEffect& Waits(const std::string& settings, const std::string& own = "",
                      const std::string& reels = "") {
        Build("columns='5' rows='3' " + reels);
        engine::WriteFile(folder.Path() / "TestEffect.xml",
                          "<ReelEffect " + own + "><ReelEffectPreset triggerSymbols='8' startCount='3' " +
                              settings + "><Node name='prefab' size='20'/></ReelEffectPreset></ReelEffect>");
        engine::Layouts::Forget();
        effect = engine::Layouts::Build("TestEffect", group->GetObject())->Get<ReelEffect>();
        effect->SetPaylinesData(false, {{0, 0, 0, 0, 0}, {1, 1, 1, 1, 1}});
        effect->onReelEffecAppear.Add(&canvas, [this](int32, int32 index, BaseReel& reel) {
            lit.push_back(index);
            EXPECT_TRUE(reel.GetObject().Child(reel.GetObject().ChildCount() - 1).Active()) << index;
        });
        effect->onReelEffectOccured.Add(&canvas, [this](float seconds) { durations.push_back(seconds); });
        group->OnStateStart.Add(&canvas, [this](int32, ReelState state, BaseReel&) {
            // Reels slow down one after the other, so the gap between two entries shows how long
            // the later reel was held.
            if (state == ReelState::Slowdown) slowed.push_back(world.clock.GameTime());
        });
        return *effect;
    }
    // Extra stop delays are cleared first, so that holds from the last spin don't stretch this
    // one. The loop ends after 2000 frames, about 33 seconds, so a reel that never stops fails the
    // test instead of hanging it.
    void Spin(const std::vector<int32>& stops) {
        lit.clear();
        durations.clear();
        slowed.clear();
        group->ClearExtraStopDelayTimes();
        std::vector<ReelStopInfo> all;
        for (int32 i = 0; i < int32(stops.size()); ++i) all.push_back({0, i, stops[size_t(i)], 0});
        group->StartSpin();
        world.StepFor(0.5);
        group->StopSpin(all, 0);
        for (int i = 0; i < 2000 && group->IsBusy(); ++i) world.Step(1.0 / 60);
        world.StepFor(0.5);
    }

    engine::Ref<ReelEffect> effect;
    std::vector<int32> lit;
    std::vector<float> durations;
    std::vector<double> slowed;
};

TEST_F(ReelEffectTest, HoldsTheReelsThatCouldBringTheLastSymbol) {
    Waits("overPaylineOnly='false' durationType='Level' levelDuration='2,3'");
    // Two symbols after reel 1 hold reel 2 for 2 seconds. It misses, so reel 3 is held for 2 as
    // well. That one brings the third symbol, and reel 4 gets the next level, 3 seconds.
    Spin({kWith, kWith, kWithout, kWith, kWithout});
    EXPECT_EQ(lit, (std::vector<int32>{2, 3, 4}));
    EXPECT_EQ(durations, (std::vector<float>{2, 2, 3}));
    ASSERT_EQ(slowed.size(), 5u);
    EXPECT_LT(slowed[1] - slowed[0], 1);
    EXPECT_GE(slowed[2] - slowed[1], 1.99);
    EXPECT_GE(slowed[4] - slowed[3], 2.99);

    Spin({kWith, kWithout, kWithout, kWithout, kWith});  // the next spin begins anew
    EXPECT_EQ(lit, std::vector<int32>{});
    EXPECT_LT(slowed.back() - slowed.front(), 3);
}

TEST_F(ReelEffectTest, RulesDecideWhatCounts) {
    Waits("overPaylineOnly='false' useMinCount='true' minCount='1'");
    // One symbol is now enough to light a reel. Before reel 3 two reels are left and 1 + 2 still
    // makes 3; before reel 4 only 1 + 1 is possible, so it stays dark.
    Spin({kWith, kWithout, kWithout, kWithout, kWithout});
    EXPECT_EQ(lit, (std::vector<int32>{1, 2, 3}));  // then hope is lost
    Waits("overPaylineOnly='false' appearInaRow='true'");
    Spin({kWith, kWith, kWithout, kWith, kWithout});
    EXPECT_EQ(lit, std::vector<int32>{2});
    Waits("overPaylineOnly='false' triggerSymbols='8*2' startCount='4'");
    Spin({kWith, kWithout, kWith, kWithout, kWithout});
    EXPECT_EQ(lit, (std::vector<int32>{3, 4}));
    Waits("overPaylineOnly='false' enabledColumns='1,0,1,0,1'");
    // The symbols on reels 1 and 3 don't count. Reels 0 and 2 make two, and reel 4 is the only
    // enabled one left.
    Spin({kWith, kWith, kWith, kWith, kWithout});
    EXPECT_EQ(lit, std::vector<int32>{4});
    Waits("overPaylineOnly='true'");
    Spin({kWith, kWith - 1, kWithout, kWithout, kWithout});  // on different lines
    EXPECT_EQ(lit, std::vector<int32>{});
    Spin({kWith, kWith, kWithout, kWithout, kWithout});
    EXPECT_EQ(lit, (std::vector<int32>{2, 3, 4}));
    Waits("");
    // Takes the 8 on reel 0 out of the count, which leaves one symbol, too few to light a reel.
    effect->DisableRow(0, {0});
    Spin({kWith, kWith, kWithout, kWithout, kWithout});
    EXPECT_EQ(lit, std::vector<int32>{});
    effect->EnableRow(0, {0});
    Spin({kWith, kWith, kWithout, kWithout, kWithout});
    EXPECT_EQ(lit, (std::vector<int32>{2, 3, 4}));
    Waits("", "type='LAST'");
    Spin({kWithout, kWithout, kWithout, kWithout, kWithout});
    EXPECT_EQ(lit, std::vector<int32>{4});
}

TEST_F(ReelEffectTest, OnlyRowsThatAReelWillShowCount) {
    harness::ExpectError("setSymbolNumFunc is null");  // the machine would have been there first
    Waits("", "", "reel='SlotMegaWaysReel'");
    int32 rows = 2;
    // The reels ask for their row count through this function, so changing rows below takes effect
    // without building them again.
    for (int32 i = 0; i < 5; ++i) At<VerticalMegaWaysReel>(i).PreInitialize([&] { return rows; });
    constexpr int32 kInThirdRow = kWith - 2;
    Spin({kInThirdRow, kInThirdRow, kWithout, kWithout, kWithout});
    EXPECT_EQ(lit, std::vector<int32>{});
    rows = 3;
    Spin({kInThirdRow, kInThirdRow, kWithout, kWithout, kWithout});
    EXPECT_EQ(lit, (std::vector<int32>{2, 3, 4}));
}

TEST_F(ReelEffectTest, TellsHowItEndedAndLeavesNothingBehind) {
    Waits("overPaylineOnly='false' hideDelay='0.2' duration='1'");
    effect->GetPreset(0).prefab->Add<NotedEnd>();
    NotedEnd::ends.clear();
    Spin({kWith, kWith, kWithout, kWith, kWithout});
    // Reels 2, 3 and 4 were lit. Only reel 3 brought a symbol; reel 4 ends as a miss although the
    // feature was already won.
    EXPECT_EQ(NotedEnd::ends, (std::vector<bool>{false, true, false}));
    for (int32 i = 0; i < 5; ++i) EXPECT_FALSE(group->GetReel(i)->GetObject().GetBelow<NotedEnd>());

    // The machine closes while a reel is lit.
    group->StartSpin();
    world.StepFor(0.5);
    group->StopSpin({{0, 0, kWith, 0}, {0, 1, kWith, 0}, {0, 2, kWith, 0}}, 0);
    world.StepFor(1.5);
    EXPECT_TRUE(group->GetReel(2)->GetObject().GetBelow<NotedEnd>());
    group->GetObject().Destroy();
    // Longer than duration and hideDelay together, so that anything still waiting for the
    // destroyed reels would come due here.
    world.StepFor(1.5);
}

TEST_F(ReelEffectTest, SymbolsAreReportedAsTheyCountAndOnceAsTheyLoseHope) {
    ReelEffect& reels = Waits("overPaylineOnly='false'");
    ReelEffectSymbolTrigger& trigger = reels.GetObject().Add<ReelEffectSymbolTrigger>();
    world.StepFor(0.1);
    std::vector<int32> counted, lost;
    trigger.onSymbolAppeared.Add(
        &canvas, [&](const ReelEffect::TriggeredInfo& info) { counted.push_back(info.symbolInfo.column); });
    trigger.onSymbolCanceled.Add(&canvas, [&](const std::vector<ReelEffect::TriggeredInfo>& infos) {
        for (const auto& info : infos) lost.push_back(info.symbolInfo.column);
    });
    // After reel 2 the single symbol could still become three; after reel 3 only two are possible,
    // so it is reported lost then. Reel 4 must not report it a second time.
    Spin({kWithout, kWith, kWithout, kWithout, kWithout});
    EXPECT_EQ(counted, std::vector<int32>{1});
    EXPECT_EQ(lost, std::vector<int32>{1});
    EXPECT_TRUE(reels.GetCanceledSymbols(4).empty());
}

}  // namespace
}  // namespace slots
