/*
 * Checks in which order FXController plays the states it is asked for, with its steps replaced by
 * ones that write their own number. A test asks for states, lets the screen's clock run through
 * After and compares the text written since the last look. Some tests cut in with Clear, a
 * suspension, hiding or the end of a replay, where a missing "5." shows that a step was cut off.
 */
#include <gtest/gtest.h>

#include "engine/ui/testing.h"
#include "table/sequencer/fx_controller.h"
#include "tests/harness/log/errors.h"

namespace table {
namespace {

using enum FXController::FXState;

// Writes "5" when the step of state 5 begins, and "5." when it ends.
class Recorder : public FXController {
public:
    std::string played;
    int instant_steps = 0;

private:
    engine::Routine Step(FXState state, int64) override {
        if (state == SitPlayInfo) {
            ++instant_steps;
            co_return;
        }
        played += fmt::format("{} ", int(state));
        // A thousand seconds outlast the tests here, so this state ends when it is told to.
        co_await engine::Seconds(state == RunItMultiTime ? 1000 : 1);
        if (state == WinProb) throw std::runtime_error("a broken step");
        played += fmt::format("{}. ", int(state));
    }
};

class OrderTest : public testing::Test, protected engine::TestScreen {
protected:
    void Ask(std::initializer_list<FXController::FXState> states) {
        for (const auto state : states) fx.SetFXState(state, 1);
    }
    std::string After(double seconds) {
        world.StepFor(seconds);
        return std::exchange(fx.played, {});
    }

    Recorder& fx = canvas.AddChild("table").Add<Recorder>();
};

TEST_F(OrderTest, StatesPlayOneAtATimeAsTheyWereAskedFor) {
    EXPECT_TRUE(fx.SetFXState(TableState, 1));
    EXPECT_FALSE(fx.SetFXState(DealerButton, 1));
    Ask({DealerButton, TableState});
    EXPECT_EQ(fx.played, "5 ");
    EXPECT_FALSE(fx.IsResting());
    EXPECT_EQ(After(5), "5 5. 6 6. 6 6. 5 5. ");
    EXPECT_TRUE(fx.IsResting());
}

TEST_F(OrderTest, ABurstOfInstantStepsCostsNeitherFramesNorStack) {
    Ask({SitPlayInfo});
    EXPECT_EQ(fx.instant_steps, 1);
    Ask({TableState});
    // They wait behind a state of one second, which leaves 0.05 seconds for the lot, too few
    // frames for one each.
    for (int i = 0; i < 100'000; ++i) Ask({SitPlayInfo});
    After(1.05);
    EXPECT_EQ(fx.instant_steps, 100'001);
}

TEST_F(OrderTest, AnImmediateStepRunsBesideTheCurrentOneAndReplacesItsLike) {
    Ask({TableState, DealerButton});
    After(0.3);
    fx.SetFXState(ShowCard, 1, true);
    fx.SetFXState(ShowCard, 1, true);
    EXPECT_EQ(fx.GetState(), TableState);
    // The first 21 is replaced and writes no end; the second runs from 0.3 to 1.3, past the end of
    // 5 and into 6.
    EXPECT_EQ(After(3), "21 21 5. 6 21. 6. ");
}

TEST_F(OrderTest, AStepThatThrowsLosesOnlyItsOwnTurn) {
    harness::ExpectError("a broken step");
    Ask({WinProb, TableState});
    EXPECT_EQ(After(3), "22 5 5. ");
}

TEST_F(OrderTest, ClearLetsTheRunningStepEndButNotBesideANewOne) {
    Ask({TableState, DealerButton});
    fx.Clear();
    EXPECT_EQ(After(3), "5 5. ");

    Ask({TableState});
    fx.Clear();
    Ask({DealerButton, BuyIn});
    // After Clear the 5 could have ended, but the new state cuts it off.
    EXPECT_EQ(After(3), "5 6 6. 4 4. ");

    Ask({TableState, DealerButton});
    fx.ResetFx();
    EXPECT_EQ(After(3), "5 ");
}

TEST_F(OrderTest, WhatWaitedDuringASuspensionIsDropped) {
    Ask({TableState, DealerButton});
    fx.OnSuspended();
    Ask({DealerButton});
    fx.OnResumed();
    Ask({BuyIn});
    EXPECT_EQ(After(3), "5 4 4. ");
}

TEST_F(OrderTest, StatesWaitWhileItIsHidden) {
    Ask({TableState, DealerButton});
    fx.GetObject().SetActive(false);
    Ask({BuyIn});
    EXPECT_EQ(After(3), "5 ");
    fx.GetObject().SetActive(true);
    Ask({TableState});
    EXPECT_EQ(After(4), "6 6. 4 4. 5 5. ");
}

TEST_F(OrderTest, TheEndOfAReplayEndsOnlyItsOwnState) {
    Ask({TableState, RunItMultiTime, BuyIn});
    // 5 is playing, not the replay, so this call changes nothing. The second one ends 23 without
    // its "23."
    fx.DoNextReservedFXState();
    EXPECT_EQ(After(5), "5 5. 23 ");
    fx.DoNextReservedFXState();
    EXPECT_EQ(After(2), "4 4. ");
}

}  // namespace
}  // namespace table
