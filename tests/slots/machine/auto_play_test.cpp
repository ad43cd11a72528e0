/*
 * Queues results for a machine, switches auto play on and checks when it starts, stops and changes
 * speed while the world is stepped. Spins are counted by the money they cost, so the results have
 * to be queued before auto play begins.
 */
#include "slots/framework/info/auto_play_info.h"
#include "tests/slots/machine/machine_test.h"

namespace slots {
namespace {

class AutoPlayTest : public MachineTest {
protected:
    AutoPlayInfo& play = machine->Info().AutoPlay();
    // A spin costs 100 of the starting 10000, so a balance of 9700 means 3 spins.
    int64 Spins() const { return (10000 - balance) / 100; }
    void PlaySpins(int count) {
        for (int i = 0; i < count; ++i) Play(Result());
        play.spinCountCondition.Edit(true, count);
        machine->SetAutoSpin(true);
    }
};

TEST_F(AutoPlayTest, StopsAfterItsSpins) {
    PlaySpins(3);
    EXPECT_TRUE(machine->AutoSpin());
    world.StepFor(20);
    EXPECT_EQ(Spins(), 3);
    EXPECT_FALSE(machine->AutoSpin());
    EXPECT_EQ(machine->CurrentState(), "IdleState");
    CloseMessages();  // that it has stopped
    world.StepFor(1);
    Spin();
    StepTo("SpinStopState");
    StepToIdle();
    EXPECT_EQ(Spins(), 4);
}

TEST_F(AutoPlayTest, SwitchedOffAtOnceItStartsNothing) {
    PlaySpins(3);
    machine->SetAutoSpin(false);
    world.StepFor(5);
    EXPECT_EQ(Spins(), 0);
}

TEST_F(AutoPlayTest, SwitchedOnWhileReelsTurnItDoesntHurryThem) {
    // This spin was started by hand and isn't part of the count: 1 + 2 gives the 3 expected below.
    Spin();
    StepTo("SpinStopState");
    PlaySpins(2);
    world.StepFor(0.2);
    EXPECT_FALSE(machine->IsForceStop());
    world.StepFor(10);
    EXPECT_EQ(Spins(), 3);
}

TEST_F(AutoPlayTest, FeaturesAreNotHurried) {
    std::vector<PlayMode> modes;
    machine->OnPlayModeInProgressChange.Add(machine, [&](PlayMode mode) { modes.push_back(mode); });
    play.playModeCondition.Edit(false, 2);
    PlaySpins(5);
    // Nothing spins until the world is stepped, so the queued results can still be changed. The
    // first one starts a single free spin, which runs at normal speed while the chosen mode stays
    // Turbo.
    results.front().free_start = true;
    results.front().free_remained = results.front().free_total = 1;
    results[1].free_total = 1;
    StepTo("FreespinEndState");
    EXPECT_TRUE(modes == std::vector({PlayMode::Turbo, PlayMode::Normal}));
    EXPECT_EQ(machine->CurrentPlayMode(), PlayMode::Turbo);
}

}  // namespace
}  // namespace slots
