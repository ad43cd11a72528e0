// High Tide against its server: what the test of all machines can't see.
#include "net/packets/core/json.h"
#include "slots/machines/1052/coins/link_symbol_1052.h"
#include "slots/machines/1052/slot_machine_1052.h"
#include "tests/slots/host/slot_stand.h"

namespace slots::machine1052 {
namespace {

// All entries exist from the start, so a test names only the indices it cares about. Set returns
// the object itself, so that calls can be chained.
struct Values : packets::Extras {
    Values() { resize(147); }
    Values& Set(size_t index, int64 value) {
        at(index) = value;
        return *this;
    }
};

// Runs the machine against its server and compares two descriptions of the board: Shown reads it
// from the reels, Sent from the info that the server's values went into. Both write the same
// format in the order of the cells, so equal strings mean equal boards.
class MachineTest1052 : public SlotStand {
protected:
    MachineTest1052() : SlotStand(1052) {}
    // Also used in the middle of a test, for a player who comes back.
    void EnterAndRest() {
        Enter();
        Finish();
    }
    void Plan(std::deque<std::string> features) {
        // The assignment replaces what was planned before; it doesn't append to it.
        server_play().user.world.parts.Get<server::SlotHall>().next_features = std::move(features);
    }
    bool IsIdle() const { return machine->CurrentState() == "IdleState"; }
    // The cast relies on the constructor above, which asks the stand for machine 1052.
    SlotMachine1052& Machine() const { return static_cast<SlotMachine1052&>(*machine); }
    // "cell: badge", for all that stays on the reels.
    std::string Shown() const {
        const ReelGroup& group = *machine->MainMachine().GetReelGroup();
        const Cells cells = Cells::Of(group);
        std::string text;
        for (int32 cell = 0; cell < cells.Count(); ++cell) {
            // Only what sticks to the reels is listed; an ordinary symbol is passed over whatever
            // it is.
            if (!group.GetReel(cells.Column(cell))->IsStickyMainSymbol(cells.MainRow(cell))) continue;
            const engine::Ref<Symbol> symbol = SymbolOn(group, cell);
            const LinkSymbol1052* coin = LinkSymbol1052::Of(*symbol);
            // A symbol that sticks but is no coin is listed with a badge of 0. Sent never lists
            // such a cell, so the comparison of the two fails on it.
            text += fmt::format("{}: {}, ", cell, coin ? coin->GetBadgeCount() : 0);
        }
        return text;
    }
    std::string Sent() const {
        std::string text;
        for (int32 cell = 0; cell < 15; ++cell)
            if (const int32 badge = Machine().Info1052().GetRespinInfo(cell).BedgeCount; badge > 0)
                text += fmt::format("{}: {}, ", cell, badge);
        return text;
    }
};

TEST_F(MachineTest1052, CoinsStayAsLongAsTheServerSays) {
    EnterAndRest();
    const auto bet = [&](size_t index) {
        machine->OnTotalBetButtonClicked(server::TotalBets()[index]);
        StepFor(1);
    };
    bet(1);
    int seen = 0;
    for (int spin = 0; spin < 12; ++spin) {
        // Coins are planned for spins 0, 5 and 10; the spins between them show how long those
        // stay.
        if (spin % 5 == 0) Plan({"coins"});
        Spin();
        Finish();
        // Read before the player leaves or changes the bet, so that the second comparison below
        // shows whether the board came back as it was.
        const std::string before = Sent();
        EXPECT_EQ(Shown(), before) << "spin " << spin;
        seen += !before.empty();
        if (spin == 6) EnterAndRest();
        // Both are spins for which new coins were planned, so there should be some that must
        // vanish with the other bet and return with the first one.
        if (spin == 5 || spin == 10) {
            bet(2);
            EXPECT_EQ(Shown(), "") << "another bet has its own";
            bet(1);
        }
        EXPECT_EQ(Shown(), before) << "after spin " << spin;
    }
    // Two empty boards are equal too. More than five of the twelve spins must have had coins for
    // the comparisons to mean anything.
    EXPECT_GT(seen, 5);
}

// The server's record of a bet decides what stays. Coins of the old one are gone.
TEST_F(MachineTest1052, AnotherBetMayHaveItsOwnCoins) {
    EnterAndRest();
    Plan({"coins"});
    Spin();
    Finish();
    EXPECT_NE(Shown(), "");
    const auto board = [&] { return Board(*machine->MainMachine().GetReelGroup()); };
    BetData bet;
    bet.bet = server::TotalBets()[3];
    bet.extras = Values().Set(31, 170);
    machine->SetBet(bet);
    // The board without any coins, kept to be compared with the last one.
    std::vector<std::string> plain = board();
    bet.bet = server::TotalBets()[2];
    Values full;
    // A cell has two values: its badge at its own index and its coins 15 places further on. Cell
    // 4, for example, uses 4 and 19, as the single coin below does.
    for (size_t cell = 0; cell < 15; ++cell) full.Set(cell, 2).Set(15 + cell, 20 * bet.bet);
    bet.extras = full.Set(31, 170);
    machine->SetBet(bet);
    EXPECT_EQ(board(), std::vector<std::string>(15, "27")) << "also where a coin of the old bet lies";
    bet.bet = server::TotalBets()[1];
    bet.extras = Values().Set(4, 2).Set(19, 700).Set(30, 9).Set(31, 170);
    machine->SetBet(bet);
    EXPECT_EQ(Shown(), "4: 2, ");
    // Only cell 4 may differ from the board without coins. Whatever the full board of the bet
    // between them left behind would show up here.
    plain[4] = "22";
    EXPECT_EQ(board(), plain) << "the board of before the first change, with one coin";
}

// Low bets lock the gauge, but not while the tide is high.
TEST_F(MachineTest1052, HighTideUnlocksTheGauge) {
    EnterAndRest();
    // The first bet is the lowest, for which the gauge is locked.
    machine->OnTotalBetButtonClicked(server::TotalBets().front());
    StepFor(1);
    // Looked up anew at each call, because the player enters again before the last one.
    const auto gauge = [&] { return machine->GetObject().GetBelow<SuperBonusHUD1052>(); };
    EXPECT_TRUE(gauge()->IsLock());
    Plan({"hightide"});
    Spin();
    while (!HasFailure() && Machine().FeatureState() != FeatureKind::SuperFree) Step();
    EXPECT_FALSE(gauge()->IsLock());
    // The player comes back in the middle of the high tide, and it is played to its end. Then the
    // low bet locks the gauge again.
    EnterAndRest();
    EXPECT_TRUE(gauge()->IsLock());
}

// In the base game, in free spins and at high tide, and also by a player who comes back.
TEST_F(MachineTest1052, CollectsWhatTheServerPays) {
    // Each list is played in its order. The kind is the one expected whenever a link ends, so a
    // link inside high tide has to be a SuperLink.
    const struct {
        std::deque<std::string> features;
        FeatureKind kind;
    } cases[] = {
        {{"link"}, FeatureKind::Link},
        {{"wheelcoin"}, FeatureKind::Link},
        {{"jackpot1"}, FeatureKind::Link},
        {{"fullboard"}, FeatureKind::Link},
        {{"free", "loss", "link"}, FeatureKind::Link},
        {{"linkandfree"}, FeatureKind::Link},
        {{"free", "loss", "fullboard"}, FeatureKind::Link},
        {{"hightide", "any", "link"}, FeatureKind::SuperLink},
    };
    // Each case is played twice: once through, and once by a player who leaves during the link.
    for (const bool leaves : {false, true}) {
        for (const auto& play : cases) {
            SCOPED_TRACE(play.features.back() + (leaves ? ", left" : "") + " after " + play.features.front());
            EnterAndRest();
            Plan(play.features);
            int links = 0;
            // Entering again needs a new listener, so this is called once more after Enter. The
            // count goes on in the same variable.
            const auto follow = [&] {
                machine->OnStateChange.Add(machine, [&](const std::string& state) {
                    // The feature and the collected total are compared in this state, while both
                    // still belong to the link. After Finish the machine is back in the base game.
                    if (state != "LinkRespinEndState") return;
                    ++links;
                    EXPECT_EQ(Machine().FeatureState(), play.kind);
                    EXPECT_EQ(machine->GetObject().GetBelow<CollectedTotal>()->Coins(),
                              machine->Info().GetSpinResult().WinCoinsFeature);
                });
            };
            follow();
            Spin();
            if (leaves) {
                // Goes on until the machine is idle inside the link, which is where the player
                // leaves. If everything is played out before that, the break below ends the loop.
                while (!HasFailure() && !(Machine().FeatureState() == play.kind && IsIdle())) {
                    Step();
                    if (IsAtRest()) break;
                }
                Enter();
                follow();
            }
            Finish();
            EXPECT_GE(links, 1);
            EXPECT_EQ(Machine().FeatureState(), FeatureKind::Normal);
            EXPECT_FALSE(machine->GetCurrentAverageBet());
        }
    }
}

// --- What the server says

TEST(Info1052, ReadsTideAndWheels) {
    SlotMachineInfo1052 info(5, 3, {}, {});
    info.SetExtras(Values().Set(30, 10).Set(31, 60));
    EXPECT_FALSE(info.IsBonusPointIncreased()) << "the first ones are no news";
    // The points rise from 10 to 12, which is the increase expected next. The server counts the
    // outer wheel from 1, so 8 becomes index 7, and the average bet is 4'500 / 3 = 1'500.
    info.SetExtras(Values().Set(30, 12).Set(31, 60).Set(33, 2).Set(34, 8).Set(35, 4'500).Set(36, 3));
    EXPECT_TRUE(info.IsBonusPointIncreased());
    EXPECT_EQ(info.WheelOuterIndex, 7);
    EXPECT_TRUE(info.IsWedge({2, 2}));
    EXPECT_EQ(info.AvarageBet, 1'500);
    info.currentFeature = FeatureKind::SuperFree;
    // Indices 34 to 36 are 0 now. During high tide that must not wipe out the wheel and the
    // average bet read before.
    info.SetExtras(Values().Set(31, 60));
    EXPECT_EQ(info.WheelOuterIndex, 7) << "high tide goes on as it began";
    EXPECT_EQ(info.AvarageBet, 1'500) << "isn't worked out again without new figures";
    info.currentFeature = FeatureKind::Normal;
    // A position that is not on the wheel gives no wedges.
    info.SetExtras(Values().Set(31, 60).Set(34, 99));
    EXPECT_TRUE(info.GetCurrentWedgeInfo().empty());
}

// Its coins may stand where the base game has them.
TEST(Info1052, AFullBoardIsALinkAtOnce) {
    for (const bool is_full : {true, false}) {
        SlotMachineInfo1052 info(5, 3, {}, {});
        SpinData spin;
        spin.syms.assign(15, 11);
        Values values;
        // The second pass leaves out cell 0 only, so 14 coins of 15 must not start a link.
        for (size_t cell = is_full ? 0 : 1; cell < 15; ++cell) values.Set(15 + cell, 100);
        spin.extras = values;
        info.SetData(spin, 1, 5, 3, false);
        EXPECT_EQ(info.IsFixedLink, is_full);
        EXPECT_EQ(info.IsLinkRespinStart, is_full);
        info.currentFeature = FeatureKind::Link;
        // Index 29 holds 100 in both passes. It is read as the prize of cell 14 only when the full
        // board has made this a link.
        EXPECT_EQ(info.GetRespinInfo(14).PayValue, is_full ? 100 : 0);
    }
}

TEST(Info1052, KnowsHighTide) {
    SlotMachineInfo1052 info(5, 3, {}, {});
    const struct {
        int64 points;
        size_t cells;
        bool is_high;
    } cases[] = {{60, 15, true}, {59, 20, false}, {0, 20, true}, {0, 15, false}};
    // One info goes through all four cases. Points that reach the mark of 60 are enough on 15
    // cells. With 0 points, the board of 20 cells tells that high tide is on, but 59 points on 20
    // cells don't count.
    for (const auto& now : cases) {
        info.SetSyms(std::vector<int32>(now.cells, 1));
        info.SetExtras(Values().Set(30, now.points).Set(31, 60));
        EXPECT_EQ(info.IsSuperFreeFeature(), now.is_high) << now.points << " with " << now.cells;
    }
}

}  // namespace
}  // namespace slots::machine1052
