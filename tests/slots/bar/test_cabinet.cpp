/*
 * Builds a playable machine from a layout written on the spot and joins it to the sandbox server.
 * Enter must come first, as it sets the play, the machine and the bar that the other methods and
 * the tests use. From then on the machine's events drive the exchange: a spin start leads to a
 * server spin and StopSpin, a bet request to SetBet. Answers are delayed, so a test has to step
 * the world to receive them.
 */
#include "engine/ui/layout.h"
#include "engine/ui/screen_picture.h"
#include "tests/slots/bar/bar_test.h"

namespace slots {

void TestCabinet::Enter(int32 id, const std::string& cabinet, const std::string& reels) {
    play = &sandbox::slots::PlayAt(server.GetUser(1001), *sandbox::slots::FindMachine(id));
    // A play that still has coins is not bought in again, so entering twice keeps its balance.
    if (play->coins == 0) {
        play->user.Add(packets::_e_currency::poker_chip, 1'284'500);
        play->BuyIn(1'284'500);
    }
    engine::WriteFile(
        folder.Path() / "CabinetMachine.xml",
        fmt::format("<CabinetMachine><{} {}><ReelGroup columns='{}' rows='{}' symbols='{}' {}/></{}>"
                    "</CabinetMachine>",
                    around, cabinet, play->machine.columns, play->machine.rows, id, reels, around));
    engine::Layouts::AddFolder(folder.Path());
    // Each Enter writes the same file name anew, so earlier layouts are forgotten between the
    // write and the build.
    engine::Layouts::Forget();
    if (machine) machine->GetObject().Destroy();
    machine = engine::Layouts::Build<CabinetMachine>(room).Get();
    machine->OnStateChange.Add(machine, [this](const std::string& state) {
        if (state == "IdleState") machine->SetCoins(play->coins);
        if (state != "SpinStartState") return;
        // The bought feature is captured when the spin starts, not when the answer is made 0.2
        // seconds later.
        machine->After(0.2, [this, bought = machine->Info().BuyFeatureValue()] {
            packets::P_SLOT_SPIN_REQ request = play->NewSpin();
            request.buy = bought;
            // Applies outside a feature, so the spins within it run their course. The name must be
            // one that FindFeature knows for this machine, as the result is dereferenced.
            if (!cheat.empty() && !play->IsInFeature())
                request.cheat_id = sandbox::slots::FindFeature(play->machine, cheat)->cheat_id;
            const auto result = play->TakeSpin(request);
            ASSERT_TRUE(result);
            machine->StopSpin(*packets::FromJson<SpinData>(packets::ToJson(*result)));
        });
    });
    machine->OnTotalBetRequest.Add(machine, [this](int64 bet) {
        asked.push_back(bet);
        if (answersBets) machine->After(0.05, [this, bet] { machine->SetBet(play->SetBet(bet)); });
    });
    MachineStart start;
    start.enterData = play->Entry();
    start.betData = play->SetBet(kBet);
    start.exchangeRate = 1;
    start.slotPreset = preset;
    machine->Initialize(start);
    machine->SetCoins(play->coins);
    bar = machine->MachineUI();
    StepTo("IdleState");
    world.StepFor(0.2);
}

void TestCabinet::StepTo(const std::string& state) {
    // 3600 frames of 1/60 second are one minute of game time; after that the test fails instead of
    // hanging.
    for (int frame = 0; frame < 3600; ++frame) {
        if (machine->CurrentState() == state) return;
        world.Step(1 / 60.0);
    }
    ADD_FAILURE() << "still in " << machine->CurrentState() << ", not in " << state;
}

void TestCabinet::Tap(engine::Vec2 pixel) {
    engine::PointerEvent event;
    event.position = pixel;
    // Press and release get a frame each, so the screen handles them one after the other.
    for (const auto kind : {engine::PointerEvent::Kind::Press, engine::PointerEvent::Kind::Release}) {
        event.kind = kind;
        ui.input.Feed(event);
        world.Step(1 / 60.0);
    }
}

engine::Picture TestCabinet::Shot() { return engine::ScreenPicture(); }

}  // namespace slots
