/*
 * Covers what the spin button, StopSpin and the bets do at their limits. The tests act at chosen
 * states and compare the host's balance with what the machine reports. Unless a test says
 * otherwise, the bet is 100 and the account starts at 10000.
 */
#include "tests/slots/machine/machine_test.h"

namespace slots {
namespace {

TEST_F(MachineTest, TheSpinButtonHurriesReelsAndSkipsResults) {
    Spin(200);
    StepTo("SpinStartState");
    // The same button has three effects in one spin: nothing while the result is awaited, a forced
    // stop while the reels stop, and a skip while the win is shown.
    machine->StartSpin();
    EXPECT_FALSE(machine->IsForceStop());
    StepTo("SpinStopState");
    world.Step(0.01);
    machine->StartSpin();
    EXPECT_TRUE(machine->IsForceStop());
    StepTo("HitNormalState");
    world.Step(0.01);
    EXPECT_FALSE(machine->skipResult);
    machine->StartSpin();
    EXPECT_TRUE(machine->skipResult);
    const double pressed = world.clock.GameTime();
    StepToIdle();
    EXPECT_LT(world.clock.GameTime() - pressed, 0.3);
    // Both flags have to be cleared once the machine is idle, or the next spin would be hurried
    // too.
    world.Step(0.01);
    EXPECT_FALSE(machine->skipResult || machine->IsForceStop());
}

TEST_F(MachineTest, ASpinThatCantBePaidIsRefused) {
    // One coin short of the bet of 100.
    machine->SetCoins(99);
    machine->StartSpin();
    world.Step(0.1);
    EXPECT_EQ(machine->CurrentState(), "IdleState");
    EXPECT_EQ(machine->spinFailures, SpinFailures::ShortOfCoins);
    EXPECT_EQ(mores, 1);
}

TEST_F(MachineTest, ResultsAreTakenOnceAndOnlyWhole) {
    // No spin is in progress, so this result is ignored and its 500 are not paid.
    machine->StopSpin(Result(500));
    EXPECT_EQ(balance, 10000);

    Spin();
    // Leaves 8 symbols for 9 cells. Such a result reports an error and moves neither coins nor
    // state, so the spin can still be ended with a whole one.
    results.front().syms.pop_back();
    StepTo("SpinStartState");
    world.StepFor(1);
    EXPECT_NE(error, "");
    EXPECT_EQ(balance, 10000);
    EXPECT_EQ(machine->CurrentState(), "SpinStartState");
    machine->StopSpin(Result());
    StepToIdle();
    EXPECT_EQ(balance, 9900);
}

TEST_F(MachineTest, ABoughtFeatureCostsItsPrice) {
    BuyFeatureInfo feature;
    feature.BuyFeaturePrice = 3000;
    feature.buyFeaturePurchased = true;
    machine->Info().buyFeatureInfoList.push_back(feature);
    Play(Result());
    // Nobody presses the button: an idle machine starts a purchased feature itself. It costs 3000
    // in place of the bet, not on top of it.
    StepTo("SpinStopState");
    StepToIdle();
    // Time enough for a second start, which must not happen, as the purchase is used up.
    world.StepFor(0.5);
    EXPECT_EQ(balance, 7000);
    EXPECT_EQ(machine->CurrentState(), "IdleState");
}

TEST_F(MachineTest, BetsStayInTheirList) {
    EXPECT_TRUE(machine->IsFirstTotalBet());
    // At the ends of the list the neighbour is the bet itself: 100 before 100, and 2000 after
    // 2000.
    EXPECT_EQ(machine->GetPrevTotalBet(), 100);
    EXPECT_EQ(machine->GetNextTotalBet(), 500);
    machine->SetCoins(1000);
    // The highest bet that the coins can pay: 500 of 1000 coins, and 0 when even 100 is too much.
    EXPECT_EQ(machine->GetMaxTotalBet(), 500);
    machine->SetCoins(50);
    EXPECT_EQ(machine->GetMaxTotalBet(), 0);
    BetData bet;
    bet.bet = 2000;
    machine->SetBet(bet);
    EXPECT_TRUE(machine->IsLastTotalBet());
    EXPECT_EQ(machine->GetNextTotalBet(), 2000);
}

TEST_F(MachineTest, AWinThatDiffersFromTheServersIsNotAddedTwice) {
    Spin(200);
    StepTo("HitNormalState");
    // Puts the machine's coins out of step with the server's. It then reaches idle with 9907,
    // without adding the 200 on top, and the host sets it to 10100.
    machine->Info().coins += 7;
    StepToIdle();
    EXPECT_EQ(machineCoins, 10000 - 100 + 7);
    EXPECT_EQ(machine->Info().coins, balance);  // the host's word counts
}

}  // namespace
}  // namespace slots
