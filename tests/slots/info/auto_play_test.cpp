/*
 * Tries the stop conditions of automatic play on a machine info whose balance, win and bet the
 * tests set by hand. A value is edited first and comes into force with Apply or ApplyAll; Execute
 * then counts it or brings it up to date, and CheckComplete or UpdateComplete settles whether it
 * is reached. The conditions read the shared info, so assigning a member there is enough to change
 * their answer.
 */
#include <gtest/gtest.h>

#include "slots/framework/info/auto_play_data.h"

namespace slots {
namespace {

class AutoPlayTest : public testing::Test {
protected:
    AutoPlayTest() {
        info.ID = "1008";
        info.totalBets = {200};
        info.coins = 1'000;
        play.ClearAll(true);
    }
    AutoPlayData Data(PlayMode mode = PlayMode::Normal, bool isShortOfCoins = false) const {
        return {info, "Bells", mode, isShortOfCoins};
    }

    SlotMachineInfo info{5, 3, SlotOrientationType::Landscape, JackpotWinType::Normal};
    // A reference into info, which must therefore be declared, and so constructed, first.
    AutoPlayInfo& play = info.AutoPlay();
};

TEST_F(AutoPlayTest, CountsSpins) {
    SpinCountCondition& spins = play.spinCountCondition;
    // Less than one spin can't be asked for: 0 becomes 1, which a single Execute uses up.
    spins.Edit(true, 0);
    EXPECT_EQ(spins.EditValue().value, 1);
    play.ApplyAll();
    EXPECT_TRUE(play.IsOnWithApply());
    spins.Execute();
    spins.UpdateComplete();
    EXPECT_TRUE(play.IsComplete());
    play.ClearAllCompleteConditions(false);
    EXPECT_FALSE(play.IsOnWithApply());

    // A negative number and a very large one both mean endless play, which Execute doesn't count
    // down.
    for (const int64 endless : {-1, 20'000}) {
        spins.Edit(true, endless);
        spins.Apply();
        spins.Execute();
        EXPECT_EQ(spins.AppliedValue().value, SpinCountCondition::INFINITY_SPINS_MAX);
        EXPECT_FALSE(spins.CheckComplete());
    }
}

TEST_F(AutoPlayTest, LetsThePlayerEditWhileItCounts) {
    SpinCountCondition& spins = play.spinCountCondition;
    spins.Edit(true, 50);
    spins.Apply();
    // The 30 is only proposed, so the spin is counted on the applied 50, and cancelling the edit
    // shows its 49.
    spins.Edit(30);
    spins.Execute();
    EXPECT_EQ(spins.EditValue().value, 30);
    spins.CancelEdit();
    EXPECT_EQ(spins.EditValue().value, 49);
}

TEST_F(AutoPlayTest, StopsAtABalance) {
    CoinCondition &up = play.coinUpCondition, &down = play.coinDownCondition;
    EXPECT_EQ(up.MinValue(), 1'100);
    EXPECT_EQ(down.MaxValue(), 900);
    info.coins = 50;
    down.Execute();
    EXPECT_EQ(down.MaxValue(), 0);

    info.coins = 1'000;
    down.Execute();
    down.Edit(true, 900);
    // 800 is already below the proposed 900, so Execute switches the condition off and proposes
    // 100 less than the balance.
    info.coins = 800;
    down.Execute();
    EXPECT_FALSE(down.EditValue().isOn) << "the balance has passed it before it was applied";
    EXPECT_EQ(down.EditValue().value, 700);

    down.Edit(true, 700);
    play.ApplyAll();
    info.coins = 700;
    // At 700 the limit is reached, but a win that is still adding up holds the stop back.
    info.IsStackedTotalWin = true;
    EXPECT_FALSE(down.CheckComplete());
    info.IsStackedTotalWin = false;
    EXPECT_TRUE(down.CheckComplete());
    down.SetCoinsManually(701);
    EXPECT_FALSE(down.CheckComplete());
}

TEST_F(AutoPlayTest, StopsAtAWinAndATime) {
    play.multipleWinCondition.Edit(true, 50);
    play.timeCondition.Edit(true, 1);
    play.ApplyAll();
    // 50 times the bet of 200 is 10,000, so one coin less doesn't stop the play.
    info.TotalWinCoins = 9'999;
    EXPECT_FALSE(play.multipleWinCondition.CheckComplete());
    info.TotalWinCoins = 10'000;
    EXPECT_TRUE(play.multipleWinCondition.CheckComplete());
    EXPECT_FALSE(play.timeCondition.CheckComplete());
    play.timeCondition.Execute();
    EXPECT_TRUE(play.timeCondition.CheckComplete());
    EXPECT_EQ(play.timeCondition.AppliedValue().value, 1);
}

TEST_F(AutoPlayTest, AppliesThePlayModeAlone) {
    PlayModeCondition& mode = play.playModeCondition;
    mode.Edit(true, 1);
    // With turbo mode disabled, an edit to 2 still ends in Fast. A play mode by itself doesn't
    // count as automatic play being on.
    mode.SetEnableTurboMode(false);
    mode.Edit(true, 2);
    play.ApplyAll();
    EXPECT_EQ(mode.GetPlayMode(true), PlayMode::Fast);
    EXPECT_FALSE(play.IsOnWithApply());
}

TEST_F(AutoPlayTest, TellsOnlyNews) {
    const AutoPlayData off = Data();
    play.multipleWinCondition.Edit(70);
    EXPECT_FALSE(Data().IsNewsAfter(off));
    play.spinCountCondition.Edit(true, 2);
    play.ApplyAll();
    const AutoPlayData on = Data();
    EXPECT_TRUE(on.IsNewsAfter(off));
    EXPECT_TRUE(Data(PlayMode::Fast).IsNewsAfter(on));
    play.spinCountCondition.Execute();
    EXPECT_FALSE(Data().IsNewsAfter(on)) << "it tells the value that was applied";
    play.spinCountCondition.Execute();
    play.spinCountCondition.UpdateComplete();
    const AutoPlayData complete = Data();
    EXPECT_TRUE(complete.IsNewsAfter(on));
    play.ClearAll(false);
    EXPECT_FALSE(Data().IsNewsAfter(complete));

    EXPECT_NE(
        Data(PlayMode::Normal, true)
            .ToJson()
            .find(
                R"({"slotid":"1008","slotname":"Bells","total_state":"Off_ShortOfCoins","speed_mode":"Normal",)"
                R"("condition_detail":{"settings":[{"condition_name":"Spin","value":)"),
        std::string::npos);
}

}  // namespace
}  // namespace slots
