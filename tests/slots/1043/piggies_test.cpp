// What the test that every machine gets can't see: what is announced, and what the board of the respins says.
#include "slots/machines/1043/piggies.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/link_grid.h"
#include "slots/machines/1043/frame_piggies.h"
#include "slots/machines/1043/super_stack.h"
#include "tests/harness/log/errors.h"

namespace slots::machine1043 {
namespace {

// Counting starts at the left column. A mixed one there gives a count of 0 and an empty id, even
// with four columns of 8 behind it. A column of 41 continues a run of 8s and the id stays 8; three
// columns of 41 alone are reported as 41.
TEST(SuperStackTest, CountsColumnsThatShowOneSymbol) {
    struct Case {
        std::vector<std::string> columns;  // the symbol of each; a dot is a mixed one
        int32 count;
        const char* id;
        bool isChance, isChanceOn1069;
    };
    const Case cases[] = {{{"8", "8", "8", "8", "."}, 4, "8", true, true},
                          {{"8", "41", "8", "8", "."}, 4, "8", false, false},
                          {{"8", "8", "3", "8", "8"}, 3, "8", false, true},
                          {{"8", "8", ".", "8", "8"}, 2, "8", false, false},
                          {{"41", "41", "41", ".", "."}, 3, "41", false, false},
                          {{".", "8", "8", "8", "8"}, 0, "", false, false}};
    for (const Case& c : cases) {
        SuperStackInfo::Columns columns;
        // Each id grows into a column of three rows. A dot becomes 1, 2, 1, so that no single
        // symbol fills it.
        for (const std::string& id : c.columns)
            columns.push_back(id == "." ? std::vector<std::string>{"1", "2", "1"} : std::vector(3, id));
        const SuperStackInfo stack = SuperStackInfo::Of(columns, 4);
        EXPECT_EQ(stack.Count(), c.count) << testing::PrintToString(c.columns);
        EXPECT_EQ(stack.SymbolID(), c.id);
        EXPECT_EQ(stack.IsChance(), c.isChance) << testing::PrintToString(c.columns);
        // The same columns are judged once more with 5 as the second argument. Only 8, 8, 3, 8, 8
        // changes its answer by that: no chance with 4, a chance with 5.
        EXPECT_EQ(SuperStackInfo::Of(columns, 5).IsChance(), c.isChanceOn1069);
    }
}

constexpr int64 kBet = 1'000;

// The constructor only prepares the entry data. A test changes what it needs there, then calls
// Enter, which builds the machine from it; changes made to the entry later reach only what Result
// copies.
class PiggyTest : public testing::Test, protected engine::TestScreen {
protected:
    PiggyTest() {
        entry.slotid = "1043";
        entry.bets = {kBet, 10 * kBet};
        entry.bet = kBet;
        entry.benefit_ranges = {0, 0, 0, 1};
        entry.reels = packets::List<packets::string>(5, "1,2,3,4,5,6,1,2,3");
        // Three rows of five cells, so a cell is its row times five plus its column. The rows
        // repeat the first three symbols of the strips above.
        entry.syms = packets::List<int32>{1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 3, 3, 3, 3, 3};
        entry.extras = packets::Extras(packets::List<int64>(17));
    }
    void Enter() {
        machine = engine::Layouts::Build("Machine1043", canvas)->Get<SlotMachine>().Get();
        // The listener is in place before Initialize, so that jackpots announced during it are
        // recorded too. The map keeps just the latest amount of a grade.
        machine->OnChangeJackpotCoins.Add(
            machine, [this](int32 grade, int64 coins, bool) { jackpots[grade] = coins; });
        MachineStart start;
        start.enterData = entry;
        start.betData.bet = kBet;
        start.betData.progs = progs;
        machine->Initialize(start);
        machine->SetCoins(1'000'000);
    }
    // On the grid that is shown: its piggies by their cells.
    SpinData Result(const std::map<size_t, int32>& piggies, int32 others) {
        SpinData result;
        result.syms.assign(15, others);
        // The piggies overwrite the filled board. The extras come from the entry, so a coin put
        // there before Enter is in the result as well, as the one of cell 11 is below.
        for (const auto& [cell, symbol] : piggies) result.syms[cell] = symbol;
        result.extras = entry.extras;
        result.progs = progs;
        result.bet = kBet;
        return result;
    }
    // Returns at once if the state is reached already, and gives up after 3'000 frames, which are
    // 100 seconds. The failed assertion leaves only this helper, not the test that called it.
    void StepTo(const std::string& state) {
        for (int frame = 0; machine->CurrentState() != state; ++frame) {
            ASSERT_LT(frame, 3'000) << "it stays in " << machine->CurrentState();
            world.Step(1 / 30.0);
        }
    }
    std::string Plate(int32 cell) {
        const Symbol* const symbol = machine->GetObject().GetBelow<LinkGrid>()->Held(cell);
        // A cell without a held symbol reads "nothing", which keeps it apart from a held symbol
        // whose plate is still empty.
        return symbol ? symbol->GetObject().Find("dpText")->Get<engine::Text>()->Get() : "nothing";
    }

    EnterData entry;
    packets::List<int64> progs{1'500'000, 300'000, 100'000, 40'000, 15'000};
    std::map<int32, int64> jackpots;
    SlotMachine* machine = nullptr;
};

TEST_F(PiggyTest, GoldTakesTheSumAlsoOfWhatLandsWithIt) {
    entry.syms = Result({{0, 21}, {6, 24}, {11, 12}}, 10'000).syms;
    entry.extras[11] = 5 * kBet;  // it came before the first piggy did
    // Respins are already under way on entry, so the machine gets to SpinStartState without a call
    // of StartSpin.
    entry.link_respin = 2;
    entry.link_respin_cnt = 3;
    Enter();
    StepTo("SpinStartState");
    EXPECT_EQ(TextOf("nextWinsText"), "×6");
    EXPECT_EQ(Plate(0), "×1");
    EXPECT_EQ(Plate(11), "×5");

    // The 23 that lands now raises the sum from ×6 to ×9, and the gold one landing on cell 13 in
    // the same spin takes all nine. The one on cell 11 keeps its ×5, and the jackpot on cell 14
    // adds nothing to the sum.
    SpinData result = Result({{0, 21}, {6, 24}, {11, 12}, {3, 23}, {13, 12}, {14, 34}}, 10'000);
    result.link_respin = 3;
    result.link_respin_cnt = 4;
    machine->StopSpin(result);
    StepTo("ResultStartState");
    EXPECT_EQ(TextOf("nextWinsText"), "×9");
    EXPECT_EQ(Plate(13), "×9");
    EXPECT_EQ(Plate(11), "×5");
    EXPECT_EQ(Plate(14), "MINI");
    EXPECT_EQ(Plate(7), "nothing");
}

TEST_F(PiggyTest, GoldThatStartsTheRespinsIsFilledAfterTheFirstOne) {
    entry.syms = Result({{0, 21}, {1, 22}, {2, 12}}, 1).syms;
    entry.link_respin = 3;
    Enter();
    StepTo("SpinStartState");
    // 21 counts one bet and 22 two, while the gold one on cell 2 has no amount yet. The 23 of the
    // next result adds three, which gives the ×6 it is filled with.
    EXPECT_EQ(TextOf("nextWinsText"), "×3");
    EXPECT_EQ(Plate(2), "");

    SpinData result = Result({{0, 21}, {1, 22}, {2, 12}, {3, 23}}, 10'000);
    result.link_respin = 3;
    result.link_respin_cnt = 1;
    machine->StopSpin(result);
    StepTo("ResultStartState");
    EXPECT_EQ(Plate(2), "×6");
}

TEST_F(PiggyTest, LightPromisesGreatThingsEachTime) {
    Enter();
    // With a probability of 1 the outcome isn't left to chance.
    machine->GetObject().GetBelow<FramePiggies1043>()->goodSignalProbability = 1;
    const auto light = machine->GetObject().Find("goodSignal")->Get<engine::Animator>();
    int32 stopped_at_once = 0;
    // The count runs on over all three spins. It has to be 0 after the first two and 1 after the
    // one that starts respins, which is what the comparison with the bool below says.
    machine->OnForceStop.Add(machine, [&] { ++stopped_at_once; });
    for (const bool respins : {false, false, true}) {
        StepTo("IdleState");
        machine->StartSpin();
        StepTo("SpinStartState");
        world.Step(0.1);
        SpinData result = Result({}, respins ? 21 : 8);
        if (respins) result.link_respin = 3;
        machine->StopSpin(result);
        bool shone = false;
        for (int frame = 0; machine->CurrentState() != "SpinEndState"; ++frame) {
            ASSERT_LT(frame, 1'000);
            world.Step(1 / 30.0);
            // Remembered over the frames, since the light may be in another state again when the
            // loop ends.
            shone = shone || light->State() == "Gold" || light->State() == "Pink";
        }
        EXPECT_TRUE(shone);
        EXPECT_EQ(stopped_at_once, respins);
    }
}

TEST_F(PiggyTest, AJackpotStaysOnShowUntilItsPiggyHasPaid) {
    // The pass that doesn't pay goes first and leaves 40'000 in the map, which isn't cleared in
    // between. So the 41'000 of the second pass can't be left over from the first.
    for (const bool pays : {false, true}) {
        Enter();
        StepTo("IdleState");
        machine->StartSpin();
        StepTo("SpinStartState");
        world.Step(0.1);
        SpinData result = Result({{6, 33}, {9, 11}}, 1);
        result.extras[6] = 41'000;
        // This value decides the case. When it is 1, the amount won stays announced for grade 3;
        // when it is 0, the 40'000 of the new jackpots is announced as soon as the result is in.
        result.extras[15] = pays;
        result.pays.push_back({.ori = 41'000, .pay = 41'000, .mul = 1, .feature = 1});
        result.earn = 41'000;
        machine->StopSpin(result);
        EXPECT_EQ(jackpots[3], pays ? 41'000 : 40'000);
        // The next pass builds another machine on the same canvas.
        machine->GetObject().Destroy();
    }
}

}  // namespace
}  // namespace slots::machine1043
