// Paper Star's server side: what a super link is given stays the super piñata, whatever grows beside it.
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"

namespace sandbox::slots {
namespace {

TEST(Server1042, TheGivenPinataIsTheSuperOne) {
    constexpr size_t kFirstGroup = 2;
    World world{1, 0};
    Play& play = PlayAt(world.GetUser(1001), *FindMachine(1042));
    play.user.Add(_e_currency::poker_chip, 1'000'000);
    play.BuyIn(1'000'000);
    play.SetBet(1'000);
    P_SLOT_SPIN_REQ super_link = play.NewSpin();
    super_link.cheat_id = FindFeature(play.machine, "superlink")->cheat_id;
    for (int link = 0; link < 300; ++link) {
        auto result = play.TakeSpin(super_link);
        ASSERT_TRUE(result);
        const int64 given = result->extras.at(kFirstGroup);
        while (result->link_respin > 0) {
            ASSERT_EQ(result->extras.at(kFirstGroup) & given, given);
            result = play.TakeSpin(play.NewSpin());
            ASSERT_TRUE(result);
        }
        // Small ones come first, three values each. The large ones say whether they are super.
        const Extras& extras = result->extras;
        int supers = 0;
        size_t at = kFirstGroup;
        while (at + 2 < extras.size()) {
            const int64 kind = extras[at + 1];
            if (kind == 1) {
                EXPECT_EQ(extras[at] & given, given);
                ++supers;
            }
            at += kind > 1 ? 3 : 3 + 2 * size_t(extras[at + 2]);
        }
        ASSERT_EQ(supers, 1);
        while (play.IsInFeature()) play.TakeSpin(play.NewSpin());
    }
}

}  // namespace
}  // namespace sandbox::slots
