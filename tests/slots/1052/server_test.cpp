// High Tide's server side, played for long.
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"

namespace sandbox::slots {
namespace {

// Counts what goes in and out over 40'000 spins, features included. The limits are wide, since the
// results vary by chance.
TEST(Server1052, PaysBackLessThanItTakesAndBringsEveryFeature) {
    World world{1, 0};
    Play& play = PlayAt(world.GetUser(1001), *FindMachine(1052));
    play.user.Add(_e_currency::poker_chip, 1'000'000'000);
    play.BuyIn(1'000'000'000);
    constexpr int64 kBet = 10'000;  // the lowest that raises the tide
    play.SetBet(kBet);
    int64 paid = 0, won = 0, links = 0, free_spins = 0, tides = 0;
    for (int i = 0; i < 40'000; ++i) {
        // Spins inside a feature cost nothing, so paid / kBet below is the number of paid spins,
        // not of all spins.
        paid += play.IsInFeature() ? 0 : kBet;
        const auto result = play.TakeSpin(play.NewSpin());
        ASSERT_TRUE(result);
        won += result->earn;
        // A link counts once, by the result that starts it: respins are left and none is used yet.
        links += result->link_respin > 0 && result->link_respin_cnt == 0;
        if (result->free_start)
            ++(result->syms.size() == 15 && result->extras.at(34) > 0 ? tides : free_spins);
    }
    const int64 percent = won * 100 / paid, spins = paid / kBet;
    RecordProperty("percent", int(percent));
    // The divisor is at least 1, so a run without links fails at the checks below instead of
    // dividing by zero.
    RecordProperty("spins for a link", int(spins / std::max<int64>(links, 1)));
    RecordProperty("spins for a high tide", int(spins / std::max<int64>(tides, 1)));
    EXPECT_GT(percent, 80);
    EXPECT_LT(percent, 106);
    EXPECT_GT(links, spins / 120);
    EXPECT_GT(free_spins, spins / 200);
    EXPECT_GT(tides, spins / 600);
}

}  // namespace
}  // namespace sandbox::slots
