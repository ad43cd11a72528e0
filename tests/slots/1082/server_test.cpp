// What the slot server sends for a sequence of tumbles, and that the machine gives back what it should.
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "slots/machines/1082/slot_machine_info_1082.h"
#include "slots/machines/1082/values.h"

namespace slots::machine1082 {
namespace {

namespace server = sandbox::slots;

constexpr int64 kBet = 10'000;

// One play on the sandbox server, and beside it the client's info, which Spin() feeds with each
// answer. The tests compare the two.
class Sequence1082Test : public testing::Test {
protected:
    Sequence1082Test() {
        play.user.Add(packets::_e_currency::poker_chip, 1'000'000'000);
        play.BuyIn(1'000'000'000);
        info.SetData(play.Entry());
        // SetBet changes the server's play and its answer goes to the info, so both hold kBet
        // before the first spin.
        info.SetData(play.SetBet(kBet));
    }
    void Spin(const std::string& feature = {}) {
        packets::P_SLOT_SPIN_REQ request = play.NewSpin();
        if (!feature.empty()) request.cheat_id = server::FindFeature(play.machine, feature)->cheat_id;
        // Asked before the spin is taken, as the spin itself can begin or end a feature. The one
        // that wins free games still costs kBet, and those inside cost nothing.
        paid += play.IsInFeature() ? 0 : kBet;
        result = *play.TakeSpin(request);
        won += result.earn;
        info.SetData(result, 1, 6, 5, false);
    }
    int32 Multipliers() const {
        int32 sum = 0;
        for (const int32 symbol : result.syms) sum += GetMultiValue(std::to_string(symbol));
        return sum;
    }

    sandbox::World world{1, 0};
    server::Play& play = server::PlayAt(world.GetUser(1001), *server::FindMachine(1082));
    SlotMachineInfo1082 info{6, 5, {}, {}};
    SpinData result;
    int64 paid = 0, won = 0;
};

// The rules that the machine's pictures follow, over some thousand sequences.
TEST_F(Sequence1082Test, AddsUpAndFallsAsTheMachineShowsIt) {
    int64 sequence = 0, free_game = 0, free_total = 0;
    int32 multiplied = 0, awarded = 0;
    for (int i = 0; i < 8'000 && !HasFailure(); ++i) {
        // Spin() overwrites both result and info, so what the next step is compared with has to be
        // kept first. The cleared cells are one bit each, and 0 skips the comparison.
        const std::vector<int32> before = result.syms;
        const int64 cleared = info.IsRespin ? ExtrasReader(info.extras).Get(EXTRA_TUMBLE_SYMBOL_POS) : 0;
        // The info still holds the step before, which tells whether the coming one goes on with
        // its sequence or begins another.
        if (!info.IsRespin) sequence = 0;
        Spin();
        sequence += result.earn;
        EXPECT_EQ(info.GetTumbleTotalPay(), sequence);
        if (cleared != 0) {  // what stays lies at the bottom of its reel, in the same order
            for (size_t column = 0; column < 6; ++column) {
                size_t to = column + 4 * 6;
                // Cells run row by row, six to a row, so column 2 holds 2, 8, 14, 20 and 26. With
                // 14 cleared, 26 and 20 stay, 8 falls to 14 and 2 to 8; the new symbol in cell 2
                // isn't compared. The index is unsigned: 2 - 6 wraps to a huge number, which ends
                // the loop.
                for (size_t from = column + 4 * 6; from < 30; from -= 6) {
                    if (cleared >> from & 1) continue;
                    EXPECT_EQ(result.syms[to], before[from]);
                    to -= 6;
                }
            }
        }
        if (info.InFreespins()) {
            free_game += result.earn;
            // The multipliers join the total with the last step of a sequence, so earlier steps
            // aren't counted here.
            if (info.IsRespinEnd && Multipliers() > 0) {
                EXPECT_EQ(info.GetFreeTotalMulti(), free_total + Multipliers());
                ++multiplied;
            }
            free_total = info.GetFreeTotalMulti();
        }
        if (info.IsStackedTotalWin) {
            // A fresh info that has seen nothing but the entry must reach the same total as the
            // one that followed each spin.
            SlotMachineInfo1082 again{6, 5, {}, {}};
            again.SetData(play.Entry());
            EXPECT_EQ(again.TotalWinCoins, info.TotalWinCoins) << "for who comes back";
        }
        if (info.IsFreespinEnd) {
            EXPECT_EQ(info.TotalWinCoins, free_game);
        } else if (info.IsFreespinStart) {
            EXPECT_EQ(info.TotalWinCoins, sequence);
            // Set after the sums above, so whatever they held of an earlier game is dropped. A
            // start that pays 300 and free spins that earn 200 and 500 must end at 1,000.
            free_game = sequence;  // its sum begins with what the moons pay
            free_total = 0;
            ++awarded;
        } else if (!info.InFreespins()) {
            EXPECT_EQ(info.TotalWinCoins, sequence);
        }
    }
    EXPECT_GT(multiplied, 20);
    EXPECT_GT(awarded, 20);
}

TEST_F(Sequence1082Test, PaysBackLessThanItTakes) {
    const char* longer = std::getenv("SLOT_SPINS");
    for (int i = longer ? std::atoi(longer) : 20'000; i > 0; --i) {
        // The same account as in Spin(), without feeding the info, which nothing here reads.
        paid += play.IsInFeature() ? 0 : kBet;
        won += play.TakeSpin(play.NewSpin())->earn;
    }
    // Whole percents, cut off: 191,900,000 won for 200,000,000 paid gives 95.
    RecordProperty("percent", int(won * 100 / paid));
    EXPECT_GT(won * 100 / paid, 65);  // so few spins can't tell it closer
    EXPECT_LT(won * 100 / paid, 110);
}

TEST_F(Sequence1082Test, WhoComesBackFindsTheSameTotal) {
    Spin("free");
    for (int i = 0; i < 400; ++i) {
        // Free games are asked for again as soon as the last ones are over, so the comparison also
        // meets totals that reach back over many spins.
        Spin(play.IsInFeature() ? "" : "free");
        // Only a step inside a sequence has a tumble total worth restoring.
        if (!info.IsRespin) continue;
        SlotMachineInfo1082 again(6, 5, {}, {});
        again.SetData(play.Entry());
        EXPECT_EQ(again.TotalWinCoins, info.TotalWinCoins);
        EXPECT_EQ(again.GetTumbleTotalPay(), info.GetTumbleTotalPay());
    }
}

// The list of pays counts, whatever the server's sum means.
TEST_F(Sequence1082Test, TheWinIsTheSumOfItsPays) {
    Spin("win");
    // A wrong sum on purpose: SetData has to replace it with what the pays add up to.
    result.earn = 5;
    info.SetData(result, 1, 6, 5, false);
    EXPECT_EQ(info.GetSpinResult().earn, info.GetSpinResult().WinCoinsTotal);
    EXPECT_GT(info.GetSpinResult().earn, 5);
}

}  // namespace
}  // namespace slots::machine1082
