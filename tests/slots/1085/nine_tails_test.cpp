// What the test that every machine gets can't see: the order of reels and cards, and a game that is resumed.
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/info/spin_result.h"
#include "slots/machines/1085/slot_machine_1085.h"

namespace slots::machine1085 {
namespace {

// Three blue sevens, the last of them as the sixth card. The second card has a multiplier.
std::vector<int64> Extras(std::vector<int64> positions) {
    // The cards stand from entry 1 on in the order they are opened, whichever place is touched,
    // and their multipliers from entry 10 on. So entry 2 is the second card, an 8, and entry 11
    // marks it as multiplied.
    std::vector<int64> extras{1, 9, 8, 9, 6, 8, 9, 7, 6, 7, 0, 1, 0, 0, 0, 0, 0, 0, 0, 5};
    extras.resize(34);
    // The count of open places, which follow from entry 24 on and count from 1. The 34 entries
    // leave room for ten of them.
    extras[20] = int64(positions.size());
    // What the game pays: 50,000 coins become 55,000 below.
    extras[22] = 5'000;
    std::copy(positions.begin(), positions.end(), extras.begin() + 24);
    return extras;
}

class NineTailsTest : public testing::Test, protected engine::TestScreen {
protected:
    void Enter(const std::vector<int64>& extras) {
        machine = engine::Layouts::Build("Machine1085", canvas)->Get<SlotMachine1085>().Get();
        // Both handlers are added before Initialize, so that what is raised while a game resumes
        // is counted too.
        machine->OnSpecialRequest.Add(machine, [this](const std::string& act) { requests.push_back(act); });
        machine->OnError.Add(machine, [this](const std::string&, const std::string&) { ++errors; });
        MachineStart start;
        start.enterData.slotid = "1085";
        start.enterData.bets = {1'000};
        start.enterData.reels = {9, "1,2,3,4,5,6,7,8,9,10,11"};
        start.enterData.syms = {1, 2, 3, 4, 5, 6, 7, 8, 9};
        start.enterData.extras = packets::Extras(packets::List<int64>(extras));
        start.betData.bet = 1'000;
        start.betData.progs = {100'000, 50'000, 20'000, 10'000};
        machine->Initialize(start);
        machine->SetCoins(50'000);
    }
    void StepTo(const std::string& state) {
        // Gives up after 1,800 frames, a minute of play. The ASSERT then leaves only this
        // function, and the test goes on.
        for (int frame = 0; frame < 1'800 && machine->CurrentState() != state; ++frame) world.Step(1 / 30.0);
        ASSERT_EQ(machine->CurrentState(), state);
    }
    void StepFor(double seconds) {
        for (; seconds > 0; seconds -= 1 / 30.0) world.Step(1 / 30.0);
    }
    void Answer(const std::vector<int64>& extras) {
        SpecialData data;
        data.extras = packets::Extras(packets::List<int64>(extras));
        machine->SetSpecial(data);
    }
    const SlotMachineInfo1085& Spin(SpinData result) {
        // The result is a copy, so a test can pass the same one twice without its earn growing.
        for (const Pay& pay : result.pays) result.earn += pay.pay;
        StepTo("IdleState");
        machine->StartSpin();
        StepTo("SpinStartState");
        StepFor(0.2);
        // The balance less the bet, plus the win: 50,000 coins with three pays of 500 come to
        // 50,500.
        result.coin = machine->Info().coins - 1'000 + result.earn;
        machine->StopSpin(result);
        StepTo("SpinStopState");
        return machine->PickInfo();
    }
    // Places count from 0 here, but from 1 in the extras and the requests. A place that doesn't
    // exist throws.
    engine::Ref<PickGameCard1085> Card(size_t place) {
        return machine->GetObject().GetAllBelow<PickGameCard1085>(true).at(place);
    }

    SlotMachine1085* machine = nullptr;
    std::vector<std::string> requests;
    int errors = 0;
};

TEST_F(NineTailsTest, ResumesTheCardsAndAsksForEachOnce) {
    Enter(Extras({3, 11}));
    // The second place sent is 11, which is 10 when counted from 0.
    const PickGameInfo second{.symbolID = "8", .isMultiple = true, .pos = 10};
    EXPECT_EQ(machine->PickInfo().PickGameInfoList.at(1), second);
    EXPECT_EQ(machine->PickInfo().PickGameHitSymbolId, "9");
    StepTo("PickGameState");
    StepFor(3);
    EXPECT_EQ(Card(2)->SymbolID(), "9");
    EXPECT_EQ(Card(10)->SymbolID(), "8");
    const auto jackpots = machine->GetObject().GetBelow<PickGame1085>()->GetObject().GetBelow<JackpotHUD>();
    // Twice the second jackpot of 50,000, as the second card is multiplied. That the first jackpot
    // is 100,000 too is chance.
    EXPECT_EQ(jackpots->GetCoins(1), 100'000) << "doubled";

    // Place 2 is open already, the first touch of 5 asks, and the other two come while that answer
    // is awaited. So there is one request, and it counts from 1.
    for (const size_t place : {2, 5, 5, 6}) Card(place)->OnClick();
    EXPECT_EQ(requests, std::vector<std::string>{"pick6"});
    Answer(Extras({3, 11, 6}));
    StepFor(1);
    EXPECT_EQ(Card(5)->SymbolID(), "9");

    Card(0)->OnClick();
    // An answer without entries can't open the card, and has to end in a single error.
    Answer({});
    StepFor(0.1);
    EXPECT_EQ(errors, 1) << "the host leads out";
}

TEST_F(NineTailsTest, PaysAGameWhoseLastCardWasOpenAlready) {
    // Six places are open, and the sixth card is the third 9. Nothing is left to ask for: the game
    // pays and turns over the rest.
    Enter(Extras({3, 11, 1, 2, 4, 5}));
    StepTo("IdleState");
    EXPECT_EQ(machine->Info().coins, 55'000);
    EXPECT_TRUE(requests.empty());
    for (size_t place = 0; place < 12; ++place) EXPECT_TRUE(Card(place)->IsOpen()) << place;
}

TEST_F(NineTailsTest, LeadsOutWhereThePickGameMakesNoSense) {
    std::vector<int64> extras = Extras({});
    // One changed entry is enough; all others are those of a good game.
    extras[19] = 9;
    Enter(extras);
    StepTo("IdleState");
    EXPECT_EQ(errors, 1);
}

TEST_F(NineTailsTest, CountsRedAndBlueSevensAsOne) {
    Enter({});
    SpinData result;
    result.syms = {8, 9, 8, 4, 4, 4, 9, 8, 1};
    const auto win = [](int64 cells) {
        return Pay{.pos = cells, .ori = 500, .pay = 500, .mul = 1, .feature = 2};
    };
    // Bit 0 is the first cell. The masks are cells 0, 2 and 7 with three 8s, cells 1 and 6 with
    // two 9s, and cells 3 to 5 with three 4s. The 8s and 9s together make five of any seven, while
    // the 8s alone, as further down, keep their own name.
    result.pays = {win(0b010000101), win(0b001000010), win(0b000111000)};
    EXPECT_EQ(Spin(result).QuickHitInfoList, (std::vector<QuickHitInfo>{{"4", 3}, {kAnySeven, 5}}));
    result.pays = {win(0b010000101)};
    EXPECT_EQ(Spin(result).QuickHitInfoList, (std::vector<QuickHitInfo>{{"8", 3}}));
}

TEST_F(NineTailsTest, StopsItsReelsInAnyOrderButSoundsInTurn) {
    Enter({});
    std::set<std::vector<int32>> orders;
    std::string sounds;
    SpinData result;
    for (const bool different : {true, true, true, false}) {
        result.syms = {1, 2, 3, 4, 5, 6, 7, 8, 9};
        // Now the first three cells all hold 3, the one result here without a chance of a long
        // spin.
        if (!different) result.syms[0] = result.syms[1] = 3;
        std::vector<int32> order;
        for (const ReelStopInfo& stop : Spin(result).GetSpinResult().ReelStopInfoList)
            order.push_back(stop.reelIndex);
        orders.insert(order);
        for (const char* sound : {"koto1", "koto2", "koto3"})
            if (SoundSystem::Get()->IsInPlay(sound)) sounds += sound[4];
        EXPECT_EQ(machine->CheckLongSpinChance(), different);
    }
    // A set keeps equal orders once, so four entries mean that no two spins stopped alike.
    EXPECT_EQ(orders.size(), 4);
    EXPECT_EQ(sounds, "2312") << "in turn; a group of sounds begins with its second";
}

}  // namespace
}  // namespace slots::machine1085
