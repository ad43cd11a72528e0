/*
 * Drives one machine through two spins in fast play, first with an ordinary result and then with
 * one that starts free spins. The test switches auto play on to get into the fast mode, hands in a
 * result, and looks at the reel group's flag once the reels stop.
 */
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/info/auto_play_info.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/stage/signal_effect.h"

namespace slots::machine1057 {
namespace {

class SignalTest : public testing::Test, protected engine::TestScreen {};

// In fast play all reels stop as one. What the dragon has promised comes reel by reel all the same.
TEST_F(SignalTest, FastPlayTakesItsTimeAfterThePromise) {
    SlotMachine& machine = *engine::Layouts::Build("Machine1057", canvas)->Get<SlotMachine>();
    MachineStart start;
    start.enterData.slotid = "1057";
    start.enterData.bets = {100};
    start.enterData.bet = start.betData.bet = 100;
    start.enterData.reels = packets::List<packets::string>(5, "1,2,3,4,5,6,7,8,9");
    start.enterData.syms = packets::List<int32>{1, 2, 3, 4, 5, 2, 3, 4, 5, 6, 3, 4, 5, 6, 7};
    start.betData.progs = {1'000'000, 100'000, 10'000, 1'000};
    machine.Initialize(start);
    machine.SetCoins(1'000'000);
    // Makes the signal certain as far as chance goes, so that the result alone decides.
    machine.GetObject().GetBelow<SpinSignalItem>(true)->conditions.front().probability = 1;
    const auto step_to = [&](const std::string& state) {
        for (int frame = 0; machine.CurrentState() != state; ++frame) {
            // Leaves only the lambda on failure. 2'000 frames are about 67 seconds.
            ASSERT_LT(frame, 2'000) << "it stays in " << machine.CurrentState();
            world.Step(1 / 30.0);
        }
    };
    for (const bool promises : {false, true}) {
        step_to("IdleState");
        // These conditions are set while the machine is idle, before auto play starts the spin,
        // and the assertion below confirms that the spin really runs in fast mode.
        machine.Info().AutoPlay().playModeCondition.Edit(false, 1);
        machine.Info().AutoPlay().spinCountCondition.Edit(true, 1);
        machine.SetAutoSpin(true);
        step_to("SpinStartState");
        ASSERT_EQ(machine.CurrentPlayModeInProgress(), PlayMode::Fast);
        // Switched off while the spin still runs, so that no further one follows and the next pass
        // finds the machine idle.
        machine.SetAutoSpin(false);
        world.Step(0.1);
        SpinData result;
        result.bet = 100;
        result.syms = start.enterData.syms;
        result.progs = start.betData.progs;
        // The five free spins are the promise; everything else is the same in both passes.
        result.free_start = promises;
        result.free_remained = result.free_total = promises ? 5 : 0;
        machine.StopSpin(result);
        step_to("SpinStopState");
        // Without a promise the pauses between the reels are ignored. With one they are kept,
        // although the play mode is still the fast one.
        EXPECT_EQ(machine.MainReelGroup()->ignoreInterval, !promises);
    }
}

}  // namespace
}  // namespace slots::machine1057
