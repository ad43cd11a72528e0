/*
 * Plays the machines of the sandbox server through a PlainMachine, with no prepared results. Enter
 * joins a server-side play to a newly built machine; from then on OnState reacts to each state by
 * fetching a spin, making a choice or comparing symbols and coins. Answer sends the server's
 * result through JSON into StopSpin. Finish steps the world until both sides are at rest, and
 * since_state tells it when a state lasts too long.
 */
#include "net/packets/core/json.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "tests/slots/machine/machine_test.h"

namespace slots {
namespace {

namespace server = sandbox::slots;

// A machine and its server, with a player who presses whatever there is.
class ServerPlayTest : public testing::Test, protected engine::TestScreen {
protected:
    static constexpr int64 kBet = 10'000;

    // Closes message boxes as they appear, since a box left open would wait for a player who isn't
    // there.
    ServerPlayTest() { world.In(engine::Phase::Commands, CloseMessages); }

    // Can be called in the middle of a spin or feature: the play stays on the server and its Entry
    // tells the new machine where to go on. Chips are bought only when the play has no coins, so
    // entering again normally keeps the old stack.
    void Enter(int32 id) {
        play = &server::PlayAt(world_of_server.GetUser(1001), *server::FindMachine(id));
        if (play->coins == 0) {
            play->user.Add(packets::_e_currency::poker_chip, 1'000'000'000);
            play->BuyIn(1'000'000'000);
        }
        engine::WriteFile(
            folder.Path() / "PlainMachine.xml",
            fmt::format("<PlainMachine><ReelGroup columns='{}' rows='{}' symbols='{}'/></PlainMachine>",
                        play->machine.columns, play->machine.rows, id));
        engine::Layouts::AddFolder(folder.Path());
        engine::Layouts::Forget();
        // Has to go before the new one is built, or two machines would share the canvas and this
        // play.
        if (machine) machine->GetObject().Destroy();
        machine = engine::Layouts::Build<PlainMachine>(canvas).Get();
        machine->OnStateChange.Add(machine, [this](const std::string& state) { OnState(state); });
        machine->OnChoice.Add(machine, [this](int32 index) {
            machine->After(0.3, [this, index] {
                packets::P_SLOT_CHOICE_REQ request;
                request.choice = decltype(request.choice)(index);
                // A choice that the server refuses is not passed on, and the machine stays where
                // it is.
                if (const auto answer = play->Choose(request)) machine->Choice(*answer);
            });
        });
        MachineStart start;
        start.enterData = play->Entry();
        start.betData = play->SetBet(kBet);
        harness::AllowError("GameUI");  // this machine has no bar
        machine->Initialize(start);
        machine->SetCoins(play->coins);
    }

    void OnState(const std::string& state) {
        since_state = 0;
        // The purchase is read now and not 0.2 seconds later, because it belongs to the spin that
        // starts here and the player may buy something in between.
        if (state == "SpinStartState")
            machine->After(0.2, [this, bought = machine->Info().BuyFeatureValue()] { Answer(bought); });
        if (state == "SpinEndState") ExpectShown();
        if (state == "ChoiceStartState") machine->After(1, [this] { machine->SetChoiceIndex(1); });
        if (state != "IdleState") return;
        // Compared before SetCoins below makes both equal. Free spins and wins that are still
        // being stacked are left out, as the two counts may differ until the total is paid.
        if (machine->Info().isPaid && !machine->Info().IsStackedTotalWin)
            EXPECT_EQ(machine->Info().coins, play->coins) << "after " << cheat;
        machine->SetCoins(play->coins);
    }
    void Answer(const std::string& bought) {
        packets::P_SLOT_SPIN_REQ request;
        request.buy = bought;
        // The cheat brings the feature on only from outside. Spins within a feature go without it,
        // so that the feature can run to its end. The name must be one that the machine has, as
        // the result of FindFeature is used unchecked.
        if (!cheat.empty() && !play->IsInFeature())
            request.cheat_id = server::FindFeature(play->machine, cheat)->cheat_id;
        const auto result = play->TakeSpin(request);
        ASSERT_TRUE(result);
        syms = result->syms;
        spins++;
        // Written to JSON and read back, so that the server's packet and the client's SpinData
        // have to agree on their field names.
        machine->StopSpin(*packets::FromJson<SpinData>(packets::ToJson(*result)));
    }
    void ExpectShown() {
        size_t cell = 0;
        // The server lists its symbols from the top row down, while rows of a reel count from the
        // bottom: with 3 rows, cell 0 is row 2 of reel 0.
        for (int32 row = play->machine.rows - 1; row >= 0; --row)
            for (int32 reel = 0; reel < play->machine.columns; ++reel)
                ASSERT_EQ(machine->MainReelGroup()->GetReel(reel)->GetMainSymbol(row)->symbolID,
                          std::to_string(syms[cell++]))
                    << cheat << ", reel " << reel << ", row " << row;
    }
    // Until the machine waits for its player with nothing in progress.
    void Finish() {
        // Steps at least once, so that a spin started just before can leave IdleState ahead of the
        // first check.
        do {
            world.Step(1 / 30.0);
            since_state += 1 / 30.0;
            // The limit is for a single state, as OnState sets the time back to 0. A long feature
            // may take far more than 60 seconds in all.
            ASSERT_LT(since_state, 60) << cheat << " hangs in " << machine->CurrentState();
        } while (machine->CurrentState() != "IdleState" || play->IsInFeature() || machine->AutoSpin());
    }

    sandbox::World world_of_server{1, 0};
    engine::TempFolder folder;
    server::Play* play = nullptr;
    PlainMachine* machine = nullptr;
    std::vector<int32> syms;
    std::string cheat;
    int spins = 0;
    double since_state = 0;
};

TEST_F(ServerPlayTest, EveryFeatureComesToItsEnd) {
    for (const auto& [id, data] : server::AllMachines()) {
        Enter(id);
        std::vector<server::Feature> features = server::CommonFeatures();
        features.insert(features.end(), data.features.begin(), data.features.end());
        for (const server::Feature& feature : features) {
            SCOPED_TRACE(fmt::format("{} {}", id, feature.name));
            // Whatever is still in progress ends first, without the next cheat.
            Finish();
            cheat = feature.name;
            const int before = spins;
            machine->StartSpin();
            Finish();
            EXPECT_GT(spins, before);
            // A failed ASSERT in Finish leaves only Finish, so the test has to stop here by itself
            // instead of going on with a machine that hangs.
            if (HasFailure()) return;
        }
    }
}

// Presses, auto play, bought features, pauses, and leaving whatever is in progress.
TEST_F(ServerPlayTest, ARestlessPlayerNeverHoldsItUp) {
    // A fixed seed gives the same presses in each run, so a failing turn can be repeated.
    std::mt19937 random(1);
    for (const auto& [id, data] : server::AllMachines()) {
        Enter(id);
        for (int turn = 0; turn < 800 && !HasFailure(); ++turn) {
            SCOPED_TRACE(fmt::format("{} turn {}", id, turn));
            AutoPlayInfo& auto_play = machine->Info().AutoPlay();
            // Values 0 to 4 are the special moves; the other 11 of 16 press the spin button,
            // whatever state the machine is in.
            switch (random() % 16) {
                case 0:
                    auto_play.spinCountCondition.Edit(true, 1 + int(random() % 5));
                    auto_play.playModeCondition.Edit(false, int(random() % 3));
                    machine->SetAutoSpin(true);
                    break;
                case 1:
                    machine->SetAutoSpin(false);
                    break;
                case 2:
                    machine->Pause();
                    world.StepFor(0.5);
                    machine->Resume();
                    break;
                case 3:
                    // Leaves and comes back on about one turn in 64: one in 16 for the case, then
                    // one in 4 for the turn.
                    if (turn % 4 == 0) Enter(id);
                    break;
                case 4:
                    if (machine->CurrentState() == "IdleState" && !machine->Info().buyFeatureInfoList.empty())
                        machine->Info().buyFeatureInfoList.front().buyFeaturePurchased = true;
                    break;
                default:
                    machine->StartSpin();
            }
            // Waits 0 to 1.9 seconds, so that the next move can fall into any part of a spin.
            world.StepFor(0.1 * double(random() % 20));
        }
        // Finish waits for auto play to be off, so it is switched off first.
        machine->SetAutoSpin(false);
        Finish();
        EXPECT_GT(spins, 100);
    }
}

}  // namespace
}  // namespace slots
