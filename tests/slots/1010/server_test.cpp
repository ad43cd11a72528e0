// Twenty to Gold's server side: its clock keeps up with the player's, which runs between the spins.
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"

namespace sandbox::slots {
namespace {

constexpr size_t kTime = 0, kAlarms = 1;
constexpr int64 kMinute = 60'000;

TEST(Server1010, CountsTheTimeThatPasses) {
    World world{1, 0};
    Play& play = PlayAt(world.GetUser(1001), *FindMachine(1010));
    play.user.Add(_e_currency::poker_chip, 1'000'000);
    play.BuyIn(1'000'000);
    play.SetBet(1'000);
    const auto spin = [&] {
        auto result = play.TakeSpin(play.NewSpin());
        while (play.IsInFeature()) result = play.TakeSpin(play.NewSpin());
        return result.value().extras;
    };
    Extras before = spin();
    EXPECT_EQ(before.at(kTime), 20 * kMinute) << "no time has passed before the first spin";
    for (const int seconds : {3, 25, 80}) {
        world.clock.Step(std::chrono::seconds(seconds));
        const Extras after = spin();
        EXPECT_EQ(after.at(kTime), before.at(kTime) + seconds * 1'000 + before.at(kAlarms) * kMinute);
        before = after;
    }
    // Who leaves and comes back finds the hand where it was by then: an alarm clock has pushed it, too.
    while (before.at(kAlarms) == 0) before = spin();
    world.clock.Step(std::chrono::seconds(5));
    play.Open();
    const int64 there = play.Entry().extras.at(kTime);
    EXPECT_EQ(there, before.at(kTime) + 5'000 + before.at(kAlarms) * kMinute);
    EXPECT_EQ(spin().at(kTime), there);
}

}  // namespace
}  // namespace sandbox::slots
