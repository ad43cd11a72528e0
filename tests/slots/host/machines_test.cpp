// Every machine with a layout, played against the slot server as the client builds it. A new machine is in by
// itself. "./test --slots 10000" plays longer.
#include "engine/ui/testing.h"
#include "net/packets/core/json.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/popups/popup_behaviour.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol.h"
#include "slots/host/play/slot_game_asset.h"
#include "tests/harness/log/errors.h"

namespace slots {
namespace {

namespace server = sandbox::slots;

class MachinesTest : public testing::TestWithParam<int32>, protected engine::TestScreen {
protected:
    void Enter() {
        play = &server::PlayAt(world_of_server.GetUser(1001), *server::FindMachine(uint32_t(GetParam())));
        if (play->coins < 1'000'000) {
            play->user.Add(packets::_e_currency::poker_chip, 1'000'000);
            play->BuyIn(1'000'000);
        }
        if (machine) machine->GetObject().Destroy();
        PopupSystem::Get()->Clear(true, true);  // as a scene's end does
        SlotGameAsset::Initialize(std::to_string(GetParam()));
        machine = SlotGameAsset::BuildMachine(canvas).Get();
        machine->OnStateChange.Add(machine, [this](const std::string& state) { OnState(state); });
        machine->OnChoice.Add(machine, [this](int32 index) {
            machine->After(0.3, [this, index] {
                packets::P_SLOT_CHOICE_REQ request;
                request.choice = decltype(request.choice)(index);
                if (const auto answer = play->Choose(request)) machine->Choice(*answer);
            });
        });
        MachineStart start;
        start.enterData = play->Entry();
        start.betData = play->SetBet(1'000);
        start.slotPreset = SlotGameAsset::slotPreset;
        machine->Initialize(start);
        machine->SetCoins(play->coins);
    }
    void OnState(const std::string& state) {
        in_state = 0;
        if (state == "SpinStartState") machine->After(0.2, [this] { Answer(); });
        if (state == "SpinEndState") ExpectShown();
        if (state != "IdleState") return;
        if (machine->Info().isPaid && !machine->Info().IsStackedTotalWin)
            EXPECT_EQ(machine->Info().coins, play->coins);
        machine->SetCoins(play->coins);
    }
    void Answer() {
        packets::P_SLOT_SPIN_REQ request;
        if (!cheat.empty() && !play->IsInFeature())
            request.cheat_id = server::FindFeature(play->machine, std::exchange(cheat, {}))->cheat_id;
        const auto result = play->TakeSpin(request);
        ASSERT_TRUE(result);
        syms = result->syms;
        machine->StopSpin(*packets::FromJson<SpinData>(packets::ToJson(*result)));
    }
    void ExpectShown() {
        size_t cell = 0;
        for (int32 row = play->machine.rows - 1; row >= 0; --row)
            for (int32 reel = 0; reel < play->machine.columns; ++reel)
                ASSERT_EQ(machine->MainReelGroup()->GetReel(reel)->GetMainSymbol(row)->symbolID,
                          std::to_string(syms[cell++]))
                    << "reel " << reel << ", row " << row;
    }
    void Step() {
        world.Step(1 / 30.0);
        in_state += 1 / 30.0;
        // Some popups wait for their player.
        const auto popup = in_state > 30 ? world.FindFirst<PopupBehaviour>() : engine::Ref<PopupBehaviour>();
        if (popup) popup->Close();
        ASSERT_LT(in_state, 60) << "it hangs in " << machine->CurrentState();
    }
    // Until the machine waits for its player with nothing in progress.
    void Finish() {
        do {
            Step();
        } while (!HasFatalFailure() && (machine->CurrentState() != "IdleState" || play->IsInFeature()));
    }
    static std::vector<int32> All() {
        std::vector<int32> numbers;
        for (const auto& [id, data] : server::AllMachines())
            if (SlotGameAsset::Exists(std::to_string(id))) numbers.push_back(int32(id));
        return numbers;
    }
    friend std::vector<int32> MachinesWithLayouts();

    sandbox::World world_of_server{1, 0};
    server::Play* play = nullptr;
    SlotMachine* machine = nullptr;
    std::vector<int32> syms;
    std::string cheat;
    double in_state = 0;
};

std::vector<int32> MachinesWithLayouts() { return MachinesTest::All(); }

TEST_P(MachinesTest, EveryFeatureComesToItsEndAlsoAfterLeavingInTheMiddle) {
    Enter();
    std::vector<server::Feature> features = server::CommonFeatures();
    features.insert(features.end(), play->machine.features.begin(), play->machine.features.end());
    for (const server::Feature& feature : features) {
        for (const bool leaves : {false, true}) {
            SCOPED_TRACE(feature.name);
            Finish();
            cheat = feature.name;
            machine->StartSpin();
            for (int frame = 0; leaves && frame < 240; ++frame) Step();
            if (leaves) Enter();
            Finish();
            if (HasFailure()) return;
        }
    }
}

TEST_P(MachinesTest, PlaysOnWhateverThePlayerPresses) {
    const char* wanted = std::getenv("SLOT_SPINS");
    std::mt19937 random(1);
    Enter();
    for (int spins = wanted ? std::atoi(wanted) : 100; spins > 0 && !HasFailure(); --spins) {
        if (spins % 40 == 0) Enter();
        machine->SetPlayMode(std::array{PlayMode::Normal, PlayMode::Fast, PlayMode::Turbo}[random() % 3]);
        for (size_t presses = 1 + random() % 3; presses > 0; --presses) {
            machine->StartSpin();
            for (size_t frames = random() % 60; frames > 0; --frames) Step();
        }
        Finish();
    }
}

INSTANTIATE_TEST_SUITE_P(Slots, MachinesTest, testing::ValuesIn(MachinesWithLayouts()),
                         [](const auto& test) { return "Machine" + std::to_string(test.param); });

}  // namespace
}  // namespace slots
