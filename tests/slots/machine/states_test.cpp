/*
 * Follows the machine from state to state, through lost spins, wins, free spins, added states and
 * pauses. The fixture records each state as it is entered, and the tests either compare the whole
 * list or step to the states that matter. Where coins move, both the host's balance and the
 * machine's own count at idle are checked.
 */
#include "tests/slots/machine/machine_test.h"

namespace slots {
namespace {

using States = std::vector<std::string>;

TEST_F(MachineTest, ALostSpinGoesRoundOnceAndCostsTheBet) {
    Spin();
    StepTo("SpinStopState");
    StepToIdle();
    EXPECT_EQ(TakeStates(), (States{"SpinStartState", "SpinUpdateState", "SpinPreStopState", "SpinStopState",
                                    "SpinEndState", "ResultStartState", "ResultEndState", "IdleState"}));
    EXPECT_EQ(Shown(), Result().syms);
    EXPECT_EQ(balance, 9900);
    EXPECT_EQ(machineCoins, 9900);
}

TEST_F(MachineTest, WinsArePresentedByTheirGrade) {
    struct Case {
        int64 win;
        const char* state;
        WinGrade popup;
    };
    // Not set back between the cases, so the one that opens no popup has to come first.
    WinGrade opened{};
    machine->OnBigWinOpened.Add(machine, [&](int64, WinGrade grade) { opened = grade; });
    // With a bet of 100 these wins are 2, 10 and 100 times the bet.
    for (const Case& c :
         {Case{200, "HitNormalState", WinGrade::None}, Case{1000, "HitBigwinState", WinGrade::Big},
          Case{10000, "HitBigwinState", WinGrade::Epic}}) {
        SCOPED_TRACE(c.win);
        const int64 before = balance;
        Spin(c.win);
        StepTo(c.state);
        StepToIdle();
        EXPECT_EQ(balance, before - 100 + c.win);
        EXPECT_EQ(machineCoins, balance);
        EXPECT_EQ(opened, c.popup);
    }
}

TEST_F(MachineTest, FreeSpinsAreFreeAndPaidTogether) {
    // The first result is the paid spin that starts two free ones; the other two count down to 0.
    // One press plays all three.
    for (const auto& [win, remained] : {std::pair(int64(100), 2), {300, 1}, {400, 0}}) {
        Play(Result(win));
        results.back().free_start = remained == 2;
        results.back().free_remained = remained;
        results.back().free_total = 2;
    }
    machine->StartSpin();
    StepTo("FreespinStartState");
    StepTo("FreespinEndState");
    StepToIdle();
    EXPECT_EQ(machine->CurrentReelMode(), ReelMode::Regular);
    EXPECT_EQ(earned, 100 + 300 + 400);
    // Only the first spin is paid for: 10000 - 100 + 800 = 10700.
    EXPECT_EQ(balance, 10000 - 100 + earned);
    EXPECT_EQ(machineCoins, balance);
}

TEST_F(MachineTest, MachinesAddStatesByNamingThem) {
    // SpinEndState names this state as the next one, and the state itself leads back to
    // ResultStartState.
    machine->detour = "PickGameState";
    Spin();
    StepTo("PickGameState");
    StepToIdle();
    EXPECT_EQ(machine->picks, 1);

    machine->detour = "NoSuchState";
    // An unknown name is logged as an error, but the spin still finds its way to idle.
    harness::ExpectError("has no routine NoSuchState");
    Spin();
    StepTo("SpinEndState");
    StepToIdle();
}

TEST_F(MachineTest, AStateThatFailsAgainAndAgainLeadsToTheHostsBox) {
    machine->detour = "PickGameState";
    machine->picksFail = true;
    harness::ExpectError("no cards");
    harness::ExpectError("'PickGameState' is already executed");
    Spin();
    StepTo("PickGameState");
    // The state throws each time it is run. Within 10 seconds the machine gives up, tells the host
    // through OnError and has tried at most 100 times.
    world.StepFor(10);
    EXPECT_EQ(error, "PickGameState doesn't end.");
    EXPECT_LE(machine->picks, 100);
}

TEST_F(MachineTest, LayoutsWriteSettingsByName) {
    // The layout's text 'Wild,Sticky' becomes two entries, and 'SpinStop' the enum value of that
    // name.
    EXPECT_EQ(machine->keepVisualTypesWhenHit.size(), 2u);
    EXPECT_TRUE(machine->updateNextReelType == UpdateNextReelType::SpinStop);
}

TEST_F(MachineTest, PausesNestAndHoldTheMachineBetweenStates) {
    machine->Pause();
    machine->Pause();
    Spin();
    world.StepFor(2);
    EXPECT_EQ(TakeStates(), States{});
    // Two pauses need two calls of Resume, so after the first the machine still stands.
    machine->Resume();
    world.StepFor(1);
    EXPECT_EQ(TakeStates(), States{});
    machine->Resume();
    // One more than there were pauses; it must not upset the count. The spin asked for during the
    // pause now runs without another press.
    machine->Resume();
    StepTo("SpinStopState");
    StepToIdle();
}

}  // namespace
}  // namespace slots
