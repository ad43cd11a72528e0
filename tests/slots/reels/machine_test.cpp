/*
 * Runs reels inside a whole machine that is fed as by a server, with strips and a first grid at
 * the start and a made-up answer for each spin. A spin is started, the world is stepped while the
 * answer is awaited, the result is handed over in the spin start state, and the machine is stepped
 * on until the shown symbols can be compared with the grid. The coins in each answer carry on the
 * balance: less 100 for a bet, plus what was won.
 */
#include "engine/data/random.h"
#include "slots/framework/converters/big_symbol_reel_maker.h"
#include "slots/framework/info/auto_play_info.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "tests/slots/reels/test_reels.h"

namespace slots {
namespace {

// Five reels in a machine, which gets its strips and results as from the server.
class ReelsInMachineTest : public testing::Test, protected TestReels {
protected:
    void Enter(const std::string& settings) {
        harness::AllowError("GameUI");  // this machine has no bar
        // The machine is on the canvas before the group is built, and gets its start data only
        // when the reels are there.
        machine = canvas.Add<SlotMachine>();
        BuildGroup("columns='5' rows='3' " + settings, "9001");
        MachineStart start;
        start.enterData.bets = {100};
        start.enterData.bet = start.betData.bet = 100;
        start.enterData.syms = Grid();
        for (int i = 0; i < 5; ++i) start.enterData.reels.push_back(kStrip);
        machine->Initialize(start);
        world.StepFor(1);
        machine->SetCoins(1'000'000);
    }
    void EnterWithoutStrips(const std::string& settings, const std::string& children) {
        harness::AllowError("GameUI");
        machine = canvas.Add<SlotMachine>();
        BuildGroup(settings, "9001", children);
        // Neither strips nor a grid are sent, so strips can come only from the children of the
        // layout, if it has reels at all.
        MachineStart start;
        start.enterData.bets = {100};
        start.enterData.bet = start.betData.bet = 100;
        machine->Initialize(start);
        world.StepFor(1);
    }
    // Three rows of five, from the top: the cell of a reel and a row counted from below is 5 * (2
    // - row) + reel.
    static packets::List<int32> Grid() {
        packets::List<int32> syms;
        for (int i = 0; i < 15; ++i) syms.push_back(int32(engine::RandomInteger(1, 10)));
        return syms;
    }
    void StartIn(PlayMode mode) {
        AutoPlayInfo& play = machine->Info().AutoPlay();
        play.playModeCondition.Edit(false, PlayModeCondition::ConvertPlayModeToValue(mode));
        play.spinCountCondition.Edit(true, 1);
        if (mode != PlayMode::Normal) machine->SetAutoSpin(true);  // the others belong to auto play
        machine->StartSpin();
        EXPECT_EQ(machine->CurrentPlayModeInProgress(), mode);
    }
    void Spin(const SpinData& data, bool hurried = false, double answer = 0.4,
              PlayMode mode = PlayMode::Normal) {
        StartIn(mode);
        // Auto play was needed only to start in the other modes. Switched off now, it lets the
        // machine come to rest after this one spin.
        machine->SetAutoSpin(false);
        world.StepFor(answer);
        ASSERT_EQ(machine->CurrentState(), "SpinStartState");
        machine->StopSpin(data);
        // Stops by force a moment after the answer, while the reels are still on their way.
        if (hurried) {
            world.StepFor(0.1);
            machine->ForceStop();
        }
        StepTo("IdleState");
    }
    void StepTo(const std::string& state) {
        // Gives up after 1000 frames, nearly 17 seconds, and lets the check below report the state
        // it is stuck in.
        for (int i = 0; i < 1000 && machine->CurrentState() != state; ++i) world.Step(1.0 / 60);
        ASSERT_EQ(machine->CurrentState(), state);
    }
    // Row by row from the top, as the server has them.
    packets::List<int32> Shown() {
        packets::List<int32> syms;
        // Row 2 is the top one, so counting down gives the order of the grid.
        for (int32 row = 2; row >= 0; --row)
            for (int32 reel = 0; reel < 5; ++reel)
                syms.push_back(std::atoi(At(reel).GetMainSymbol(row)->symbolID.c_str()));
        return syms;
    }

    // 21 cells, hence at most 21 different columns of three. Most random columns aren't among
    // them, so the reels must show results that the strip doesn't hold.
    static constexpr char kStrip[] = "5,2,7,6,3,8,5,7,4,6,1,7,5,3,6,9,7,4,5,2,6";
    engine::Ref<SlotMachine> machine;
};

TEST_F(ReelsInMachineTest, ShowWhatTheServerDrew) {
    Enter("");
    const size_t length = size_t(At(0).Strip().Length());
    // Hurrying changes every spin, the mode goes round in three and the time of the answer in
    // four, so twelve spins bring every pairing of mode and answer time.
    for (int spin = 0; spin < 40; ++spin) {
        SpinData data;
        data.coin = 1'000'000 - 100 * (spin + 1);
        data.syms = Grid();
        if (spin % 10 == 5)  // other strips from now on
            for (int i = 0; i < 5; ++i) data.reels.push_back(kStrip);
        const PlayMode mode = std::array{PlayMode::Normal, PlayMode::Fast, PlayMode::Turbo}[size_t(spin % 3)];
        Spin(data, spin % 2 == 1, spin % 4 < 2 ? 0.4 : 0.04, mode);  // also before the last reel turns
        ASSERT_EQ(Shown(), data.syms) << spin;
        // Cells added for a result must not add up over the 40 spins; three more than at the start
        // is the limit.
        ASSERT_LE(size_t(At(0).Strip().Length()), length + 3);
    }
}

// A machine whose server sends no strips.
TEST_F(ReelsInMachineTest, StripsOfTheLayoutFollowTheReelMode) {
    EnterWithoutStrips("columns='2' rows='1'",
                       "<ReelStripPresetInfo mode='Regular' symbolChunks='2,3; 4,5'/>"
                       "<ReelStripPresetInfo mode='Free' symbolChunks='6,7; 8,9'/>");
    // Each reel has its own chunk, so reel 0 draws from "2,3" and reel 1 from "4,5". Where the
    // strip stands at the start is left open.
    const std::string shown = Rows(0, 1)[0];
    EXPECT_TRUE(shown == "2" || shown == "3") << shown;
    machine->OnChangeReelMode.Raise(ReelMode::Free);
    EXPECT_EQ(At(1).Strip().GetID(0), "8");
    // A mode without a preset leaves the strips of the last one in force.
    machine->OnChangeReelMode.Raise(ReelMode::LinkRespin);  // has none of its own
    EXPECT_EQ(At(1).Strip().GetID(0), "8");
}

// As one that draws numbers.
TEST_F(ReelsInMachineTest, AMachineCanDoWithoutReels) {
    EnterWithoutStrips("", "");
    machine->SetCoins(1'000);
    SpinData data;
    // 1,000 less the bet of 100 plus the win of 500.
    data.coin = 1'400;
    data.earn = data.ori_earn = 500;
    data.pays.push_back({.ori = 500, .pay = 500, .mul = 1});
    Spin(data);
    EXPECT_EQ(machine->Info().coins, 1'400);
}

TEST_F(ReelsInMachineTest, WinnersTumbleUntilNothingWins) {
    Enter("reel='SlotTumblingReel'");
    SpinData data;
    // Three games of four rounds, one for each mode. Only round 0 starts a spin and costs a bet;
    // the machine goes into the others by itself, because the answer before asked for a respin.
    for (int i = 0; i < 12; ++i) {
        const PlayMode mode = std::array{PlayMode::Normal, PlayMode::Fast, PlayMode::Turbo}[size_t(i / 4)];
        const int round = i % 4;
        if (round == 0) data.coin = machine->Info().coins - 100;
        // The winners vanish, what stood above them falls, and new symbols follow.
        const packets::List<int32> before = round == 0 ? Grid() : data.syms;
        // A mask with a bit for each cell of the grid, bit 0 at the top left. It comes from the
        // answer before, so it has to be read before the pays are cleared below.
        const int64 won = round == 0 ? 0 : data.pays.front().pos;
        for (int32 reel = 0; reel < 5; ++reel) {
            std::vector<int32> column;  // from the bottom up
            // Goes up the column and keeps what didn't win. For reel 0 the cells are 10, 5 and 0;
            // if bit 5 is set, 10 and 0 remain as the two lower rows and a new id goes on top.
            for (int32 cell = 10 + reel; cell >= 0; cell -= 5)
                if (!(won >> cell & 1)) column.push_back(before[size_t(cell)]);
            while (column.size() < 3) column.push_back(int32(engine::RandomInteger(1, 10)));
            data.syms.resize(15);
            for (int32 row = 0; row < 3; ++row) data.syms[size_t(10 + reel - 5 * row)] = column[size_t(row)];
        }
        data.pays.clear();
        data.respin = round < 3;
        data.respin_start = round == 0;
        // The last round wins nothing and asks for no respin, which ends the game.
        data.earn = data.ori_earn = round < 3 ? 50 : 0;
        data.coin += data.earn;
        if (round < 3) {
            packets::SlotPay& pay = data.pays.emplace_back();
            pay.line = 1;
            // Starts at 1, as zero would mark no winner.
            pay.pos = engine::RandomInteger(1, 1 << 15);
            pay.ori = pay.pay = 50;
        }
        if (round == 0) StartIn(mode);
        StepTo("SpinStartState");
        world.StepFor(0.3);
        machine->StopSpin(data);
        // Compared here, before the winners vanish and the next round changes the reels.
        StepTo("ResultStartState");
        ASSERT_EQ(Shown(), data.syms) << i;
        if (round < 3) continue;
        machine->SetAutoSpin(false);
        StepTo("IdleState");
    }
}

TEST_F(ReelsInMachineTest, BigSymbolsCoverTheirNeighbours) {
    Enter("");
    BigSymbolReelMaker maker(*machine, *group);
    maker.SetNullSymbol("100").SetReelStrip({"2", "2", "2", "1", "1", "1", "5", "5", "5"});
    maker.SetBigSymbolIDMap({{"1", "31"}}).StartBigSymbol(1, 3);
    EXPECT_TRUE(maker.IsBigSymbol("31"));
    EXPECT_FALSE(maker.IsBigSymbol("1"));
    for (int spin = 0; spin < 10; ++spin) {
        SpinData data;
        data.coin = 1'000'000 - 100 * (spin + 1);
        data.syms = Grid();
        // Fills all three rows of reels 1 to 3 with the small symbol, the block that the big one
        // replaces.
        for (const size_t cell : {1, 2, 3, 6, 7, 8, 11, 12, 13}) data.syms[cell] = 1;
        Spin(data);
        // One cell, the lowest of reel 1, carries the whole picture; the other eight hold the null
        // symbol.
        EXPECT_EQ(Rows(1), (std::vector<std::string>{"31", "100", "100"})) << spin;
        EXPECT_EQ(Rows(3), (std::vector<std::string>{"100", "100", "100"}));
    }
    // The picture lights up, whichever of its cells wins.
    At(3).GetMainSymbol(2)->SetVisual(SymbolVisualType::Hit);
    EXPECT_EQ(At(1).GetMainSymbol(0)->GetVisual().visualType, SymbolVisualType::Hit);

    maker.StopBigSymbol(true);
    SpinData data;
    // Ten spins before and this one make eleven bets of 100.
    data.coin = 1'000'000 - 1100;
    data.syms = Grid();
    Spin(data);
    EXPECT_EQ(Shown(), data.syms);
}

TEST_F(ReelsInMachineTest, LongSymbolsHaveOneHead) {
    Enter(
        "class='LongSymbolConverter' longSymbolID='1' emptySymbolID='100' symbolHeight='3' "
        "reelIndexes='0,4'");
    // Ids from the lowest row up, as sent and as shown. Three in a column become one head with two
    // empty cells above it, while a single one in the top row stays a head whose empty cells lie
    // above the window.
    const std::map<std::string, std::string> columns{
        {"1,1,1", "1,100,100"}, {"2,3,1", "2,3,1"}, {"2,3,4", "2,3,4"}};
    for (int spin = 0; spin < 12; ++spin) {
        // The map is sorted, so the three columns come round in a fixed order, four times each.
        const auto column = std::next(columns.begin(), spin % 3);
        SpinData data;
        data.coin = 1'000'000 - 100 * (spin + 1);
        data.syms = Grid();
        // Written from the bottom up.
        for (int row = 0; row < 3; ++row)
            data.syms[size_t(10 - 5 * row)] = column->first[size_t(2 * row)] - '0';
        Spin(data);
        std::string shown;
        for (const std::string& id : Rows(0)) shown += (shown.empty() ? "" : ",") + id;
        EXPECT_EQ(shown, column->second);
        // The strip has 21 cells with a single "1", which needs two more to be complete. The limit
        // leaves room for results put in, but not for growth with every spin.
        EXPECT_LT(At(0).Strip().Length(), 40);
    }
}

}  // namespace
}  // namespace slots
