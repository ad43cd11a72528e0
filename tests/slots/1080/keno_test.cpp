// What the test that every machine gets can't see: the rules of the board, and when the server is asked.
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/machines/1080/slot_machine_1080.h"

namespace slots::machine1080 {
namespace {

using Type = KenoBlockVisualType;

// Plays the server's part by hand: Enter sends the stored picks and perhaps a last draw, and Spin
// answers the request for numbers and then sends a draw. The listeners note what the machine asks
// for and whether it allows a spin.
class KenoTest : public testing::Test, protected engine::TestScreen {
protected:
    // The server's picks stand behind two other values.
    void Enter(std::vector<int64> picks, size_t values = 35) {
        machine = engine::Layouts::Build("Machine1080", canvas)->Get<SlotMachine1080>().Get();
        // Both listeners are added before Initialize, so that nothing announced during it is
        // missed.
        machine->OnKenoRequest.Add(machine,
                                   [this](const std::vector<int32>& numbers) { asked.push_back(numbers); });
        machine->OnEnableSpinButton.Add(machine, [this](bool on) { may_spin = on; });
        picks.insert(picks.begin(), 2, 0);
        // Cuts or pads to the wanted length. With 10 values the list ends right behind the room
        // for the picks, without a draw.
        picks.resize(values);
        MachineStart start;
        start.enterData.slotid = "1080";
        start.enterData.bets = {1'000};
        start.enterData.extras = packets::Extras(packets::List<int64>(picks));
        start.betData.bet = 1'000;
        start.betData.progs = {500'000, 50'000, 10'000};
        machine->Initialize(start);
        machine->SetCoins(50'000);
        board = machine->GetObject().GetBelow<KenoManager>().Get();
        StepTo("IdleState");
    }
    void StepTo(const std::string& state) {
        for (int frame = 0; frame < 1'800 && machine->CurrentState() != state; ++frame) world.Step(1 / 30.0);
        ASSERT_EQ(machine->CurrentState(), state);
        // One more frame, so that what the new state begins with has happened before the test goes
        // on.
        world.Step(1 / 30.0);
    }
    // The finger goes down on the first number and over the others.
    void Sweep(const std::vector<int32>& numbers) {
        engine::Gesture gesture;
        for (const int32 number : numbers) {
            const engine::Object& block = board->GetBlock(number)->GetObject();
            gesture.position = block.ToWorld().Apply(block.Area().Centre());
            board->OnGesture(gesture);
            // Only the first number is touched with the default kind; all later ones are dragged
            // over.
            gesture.kind = engine::Gesture::Kind::Drag;
        }
    }
    void Spin(const std::vector<int64>& drawn, int64 hits_pay, int64 crown = 0) {
        machine->StartSpin();
        // The machine waits for an answer after it has asked, so it gets one. A test that clears
        // the list beforehand gets none unless the machine asks again.
        if (!asked.empty()) machine->SetSpecial({});
        StepTo("SpinStartState");
        std::vector<int64> values{crown, 0};
        values.resize(12);
        values.insert(values.end(), drawn.begin(), drawn.end());
        // Fills the draw up to 20 numbers from 80 downwards, in front of the given ones, so that
        // these are drawn last. Drawn 18, 23, 7 are preceded by 64 to 80. The given numbers should
        // lie below that range, or one would come twice.
        for (int64 other = 80; values.size() < 32; --other) values.insert(values.begin() + 12, other);
        // The last three values, the nests, stay 0.
        values.resize(35);
        SpinData result;
        result.extras = packets::Extras(packets::List<int64>(values));
        if (hits_pay > 0) result.pays.push_back({.ori = hits_pay, .pay = hits_pay, .mul = 1});
        if (crown > 0)
            result.pays.push_back(
                {.ori = 50'000, .pay = 50'000, .jp = int32(crown) - 1, .mul = 1, .feature = 1});
        for (const Pay& pay : result.pays) result.earn += pay.pay;
        // The bet is taken off here, from coins that don't yet reflect it.
        result.coin = machine->Info().coins - 1'000 + result.earn;
        machine->StopSpin(result);
    }

    SlotMachine1080* machine = nullptr;
    KenoManager* board = nullptr;
    std::vector<std::vector<int32>> asked;
    bool may_spin = false;
};

TEST_F(KenoTest, TakesFourToTenNumbers) {
    Enter({7, 18, 23}, 10);
    EXPECT_EQ(board->GetPickCount(), 0) << "without a value behind them, the server keeps no picks";
    Sweep({1, 2, 3});
    EXPECT_FALSE(may_spin);
    // The second 41 changes nothing, and 11 and 12 are dropped because ten numbers are picked by
    // then.
    Sweep({41, 41, 5, 6, 7, 8, 9, 10, 11, 12});
    EXPECT_TRUE(may_spin);
    EXPECT_EQ(board->GetUserPickInfo(), (std::vector<int32>{1, 2, 3, 41, 5, 6, 7, 8, 9, 10}));
    // The first block touched decides for the whole sweep. It takes back 2 and 3 and leaves 20
    // alone, so ten picks become eight.
    Sweep({2, 20, 3});
    EXPECT_EQ(board->GetPickCount(), 8) << "it began on a picked one, and so takes back";
    board->OnErase();
    EXPECT_FALSE(may_spin);
    // Without enough picks the call has no effect, even when it doesn't come from the button.
    machine->StartSpin();
    EXPECT_EQ(machine->CurrentState(), "IdleState");
    board->OnQuickPick();
    const std::vector<int32> picks = board->GetUserPickInfo();
    // The set drops duplicates, so a size of 10 means ten different numbers.
    EXPECT_EQ(std::set(picks.begin(), picks.end()).size(), 10);
}

TEST_F(KenoTest, TellsTheServerChangedPicksOnly) {
    Enter({7, 18, 23, 41});
    Spin({7}, 0);
    EXPECT_EQ(asked, (std::vector<std::vector<int32>>{{7, 18, 23, 41}})) << "the first time in any case";
    StepTo("IdleState");
    asked.clear();
    // Takes 7 back and picks it again, which moves it to the end of the picks.
    Sweep({7});
    Sweep({7});
    Spin({}, 0);
    EXPECT_TRUE(asked.empty()) << "the same in another order";
}

// Sent back from the draw, auto play would begin it again in the same frame, for ever.
TEST_F(KenoTest, ADrawWaitsForANewBet) {
    Enter({7, 18, 23, 41});
    machine->ExpectBet();
    machine->StartSpin();
    EXPECT_EQ(machine->CurrentState(), "IdleState");
    machine->SetBet({.bet = 1'000});
    // The draw that was held back begins by itself; StartSpin isn't called again.
    world.Step(0.05);
    EXPECT_EQ(machine->CurrentState(), "KenoPickState");
}

TEST_F(KenoTest, ShowsTheJackpotAfterTheHits) {
    Enter({7, 18, 23, 41});
    Spin({18, 23, 7}, 20'000, 2);
    std::vector<int64> shown;
    const auto take = [&](PopupBehaviour& popup) {
        // Notes the total at the moment each win popup opens. Other popups are ignored.
        if (dynamic_cast<KenoWinPopup*>(&popup)) shown.push_back(machine->MachineUI()->GetTotalWinCoins());
    };
    PopupSystem::Get()->onPopupOpen.Add(machine, take);
    StepTo("IdleState");
    // The first popup shows the 20'000 of the hits alone, the second one the sum with the
    // jackpot's 50'000.
    EXPECT_EQ(shown, (std::vector<int64>{20'000, 70'000}));
    // 50'000 less the bet of 1'000, plus 70'000 won.
    EXPECT_EQ(machine->Info().coins, 119'000);
    EXPECT_EQ(board->GetBlock(7)->CurrentState(), Type::Hit);
    EXPECT_EQ(board->GetBlock(41)->CurrentState(), Type::UserPick);
}

TEST_F(KenoTest, AReturnShowsTheLastDraw) {
    std::vector<int64> values{7, 18, 23, 41};
    // With the two values that Enter puts in front, the draw starts at index 12 and the nests at
    // 32, as in Spin.
    values.resize(10);
    for (int64 drawn = 4; drawn <= 23; ++drawn) values.push_back(drawn);
    values.insert(values.end(), {5, 60, 61});  // the nests
    Enter(values);
    // The draw covers 4 to 23, so 7, 18 and 23 are hits and 41 isn't. 8 was drawn but not picked,
    // and 5 is a drawn number that is also a nest.
    EXPECT_EQ(board->HitCount(), 3);
    EXPECT_EQ(board->GetBlock(7)->CurrentState(), Type::Match);
    EXPECT_EQ(board->GetBlock(8)->CurrentState(), Type::KenoPick);
    EXPECT_EQ(board->GetBlock(5)->CurrentState(), Type::FreeMatch);
    EXPECT_EQ(machine->GetObject().Find("goldenNumber")->Get<engine::Text>()->Get(), "23");
    Sweep({50});
    EXPECT_EQ(board->GetBlock(8)->CurrentState(), Type::Idle) << "other picks: that draw is over";
}

// Confirmed while the hits still come: all of them are seen before it closes.
TEST_F(KenoTest, WinsCloseOnceAllHitsAreSeen) {
    KenoWinPopup* popup = nullptr;
    KenoWinPopup::Balls balls;
    for (int i = 0; i < 3; ++i) balls.push_back(engine::Layouts::Build<KenoWinPopupBall>(canvas));
    PopupSystem::Get()->Open<KenoWinPopup>("CommonKenoWinPopup").OnInitialize([&](KenoWinPopup& made) {
        popup = &made;
        made.Initialize(20'000, WinType::HIT_3, balls, false, false);
    });
    while (!popup) world.Step(1 / 30.0);
    int64 seen = 0;
    // Counts the balls at the moment the popup starts to close. If it never closes, the count
    // stays 0 and the test fails.
    PopupSystem::Get()->onPopupStartClosing.Add(popup, [&](PopupBehaviour&) {
        seen =
            std::ranges::count_if(balls, [](const auto& ball) { return ball->GetObject().ActiveInTree(); });
    });
    for (int frame = 0; frame < 300 && PopupSystem::Get()->IsOpen("CommonKenoWinPopup"); ++frame) {
        // Confirms again in every frame, for up to ten seconds, so the first attempts come before
        // all three balls are out.
        popup->Perform("OnConfirm");
        world.Step(1 / 30.0);
    }
    EXPECT_EQ(seen, 3);
}

}  // namespace
}  // namespace slots::machine1080
