/*
 * Plays 3'000 spins on each of two machines and follows the level of the pot through the extras,
 * to see that free spins start from a level of 4 only.
 */
#include "tests/sandbox/server/server_test.h"

#include "sandbox/slots/play.h"

// The pot beside the reels, which Sidecar has, too.
namespace sandbox::slots {
namespace {

TEST(Server1045, AFullPotAndNothingElseStartsFreeSpins) {
    constexpr struct {
        int32 machine;
        size_t pot;
    } cases[] = {{1045, 5}, {1070, 3}};
    for (const auto& [machine, pot] : cases) {
        SCOPED_TRACE(machine);
        World world{1, 0};
        Play& play = PlayAt(world.GetUser(1001), *FindMachine(machine));
        play.user.Add(_e_currency::poker_chip, 1'000'000'000);
        play.BuyIn(1'000'000'000);
        play.SetBet(10'000);
        int64 level = play.Entry().extras.at(pot);
        int32 starts = 0;
        for (int32 spin = 0; spin < 3'000; ++spin) {
            const auto result = play.TakeSpin(play.NewSpin());
            ASSERT_TRUE(result);
            // Stores the new level and yields the one before this spin. The pot is emptied in the
            // result that fills it, so a level of 5 is never sent.
            const int64 before = std::exchange(level, result->extras.at(pot));
            if (result->free_start) {
                ++starts;
                EXPECT_EQ(before, 4);
                EXPECT_EQ(level, 0);
            }
            EXPECT_LT(level, 5);
        }
        // Without starts, the checks inside the branch would never have run.
        EXPECT_GT(starts, 10);
    }
}

}  // namespace
}  // namespace sandbox::slots
