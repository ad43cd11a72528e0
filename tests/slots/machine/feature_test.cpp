/*
 * Plays spins that branch off: a choice, free spins, a bought feature, an instant answer and a
 * machine destroyed midway. The tests put results in the queue of MachineTest, start a spin and
 * step the world until a state is entered.
 */
#include "slots/framework/core/spin_record.h"
#include "tests/slots/machine/machine_test.h"

namespace slots {
namespace {

TEST_F(MachineTest, AChoiceWaitsForTheServer) {
    machine->OnChoice.Add(machine, [this](int32) {
        machine->After(2, [this] {
            ChoiceData answer;
            answer.free_total = 1;
            machine->Choice(answer);
        });
    });
    // The paid spin brings the choice. The second result is for the free spin that follows without
    // another press, hence 2 spins in the record.
    Play(Result(100));
    results[0].free_choice = 1;
    Play(Result());
    results[1].free_total = 1;
    machine->StartSpin();
    StepTo("ChoiceStartState");
    machine->SetChoiceIndex(1);
    // The answer comes 2 seconds after the choice, so after 1.5 the machine must still be waiting.
    world.StepFor(1.5);
    EXPECT_EQ(machine->CurrentState(), "ChoiceStartState");
    StepTo("ChoiceEndState");
    StepTo("SpinStartState");
    EXPECT_EQ(machine->CurrentReelMode(), ReelMode::Free);
    StepTo("FreespinEndState");
    StepToIdle();
    EXPECT_EQ(machine->GetSpinRecord().TotalSpinCount, 2);
}

TEST_F(MachineTest, OnlyTheFeatureThatTheSpinWasStartedWithIsPaid) {
    machine->Info().buyFeatureInfoList.emplace_back().BuyFeaturePrice = 3000;
    Spin();
    StepTo("SpinStartState");
    machine->Info().buyFeatureInfoList[0].buyFeaturePurchased = true;  // while the result is on its way
    // This result is for the bought spin, which the machine starts by itself. The first keeps its
    // price of 100, the second costs 3000, and 6900 are left.
    Play(Result());
    StepTo("SpinStopState");
    EXPECT_EQ(balance, 10000 - 100);
    StepTo("BuyFeatureState");
    StepTo("SpinStopState");
    EXPECT_EQ(balance, 10000 - 100 - 3000);
    StepToIdle();
}

TEST_F(MachineTest, AnAnswerWithinTheNoticeIsTakenToo) {
    machine->OnStateChange.Add(machine, [this](const std::string& state) {
        // The queue is empty, so the delayed Answer returns early and this reply, given inside the
        // notice itself, is the only one.
        if (state == "SpinStartState") machine->StopSpin(Result());
    });
    machine->StartSpin();
    StepToIdle();
    EXPECT_EQ(balance, 9900);
    EXPECT_EQ(Shown(), Result().syms);
}

TEST_F(MachineTest, LeavingInTheMiddleIsSafe) {
    for (const char* state : {"SpinStartState", "SpinStopState", "HitBigwinState"}) {
        SCOPED_TRACE(state);
        const engine::Ref<SlotMachine> left = machine;
        Spin(2000);
        StepTo(state);
        machine->GetObject().Destroy();
        // Timers of the destroyed machine, such as a pending answer, would come due in these 5
        // seconds. Build then replaces the raw pointer, which dangles by now.
        world.StepFor(5);
        EXPECT_FALSE(left);
        Build();
    }
}

}  // namespace
}  // namespace slots
