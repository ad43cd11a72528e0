/*
 * Takes 300 cheated spins from the server and gives the extras of each to the client's LinkCoins.
 * Then it compares both sides: the coins collected with the feature pays, and the cells and
 * respins with the rules of a link. One info, set up with the same bet as the server's play,
 * serves all spins, and only its extras are replaced.
 */
#include "net/packets/core/json.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/link_coins.h"

namespace slots::machine1057 {
namespace {

constexpr int64 kBet = 2'000;

// What the client collects is what the server pays, and its respins last until the last coin lands.
TEST(CoinsTest, LinksOfTheServerAddUp) {
    SlotMachineInfo info{5, 3, {}, {}};
    EnterData entry;
    entry.bets = {kBet};
    entry.bet = kBet;
    info.SetData(entry);
    sandbox::World world{1, 0};
    auto& play = sandbox::slots::PlayAt(world.GetUser(1001), *sandbox::slots::FindMachine(1057));
    play.coins = 1'000'000'000;
    play.SetBet(kBet);
    for (int i = 0; i < 300; ++i) {
        packets::P_SLOT_SPIN_REQ request = play.NewSpin();
        // Goes through the cheats 201 to 204 in turn, 75 spins each.
        request.cheat_id = 201 + i % 4;
        const auto result = play.TakeSpin(request);
        ASSERT_TRUE(result);
        info.extras = result->extras;
        LinkCoins coins;
        coins.Read(info);
        int64 paid = 0, collected = 0;
        for (const packets::SlotPay& pay : result->pays) paid += pay.feature > 0 ? pay.pay : 0;
        std::set<int32> cells, respins;
        for (const LinkCoin& coin : coins.All()) {
            collected += coin.coins;
            // An entry with jackpot 0 counts in the sum, but not as a coin on a cell or in a
            // respin.
            if (coin.jackpot == 0) continue;
            EXPECT_TRUE(cells.insert(coin.cell).second) << "two coins on a cell";
            respins.insert(coin.respin);
        }
        EXPECT_EQ(collected, paid);
        EXPECT_EQ(bool(coins.Grand()), cells.size() == 15);
        // The set is sorted, so each respin is compared with the one before it, and the first with
        // 0. Coins in respins 2, 5 and 6 pass; a gap from 2 to 6 doesn't.
        for (int32 last = 0; const int32 respin : respins) EXPECT_LE(respin - std::exchange(last, respin), 3);
    }
}

}  // namespace
}  // namespace slots::machine1057
