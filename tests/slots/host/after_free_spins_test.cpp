// What the last free spin leaves behind.
#include "slots/framework/bar/buy_feature_ui.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/host/play/my_info.h"
#include "slots/kit/mini_reels.h"
#include "tests/slots/host/slot_stand.h"

namespace slots {
namespace {

// Afterwards the reels show the spin that has brought the free spins, and so does the one beside them.
class SideReelTest : public testing::WithParamInterface<int32>, public SlotStand {
protected:
    SideReelTest() : SlotStand(GetParam()) { Enter(); }
    const IdList& Shown() {
        const auto reel = machine->GetObject().GetBelow<MiniReels>();
        return shown = reel->Shown();
    }
    IdList shown;
};

TEST_P(SideReelTest, ShowsNoMultiplierOfAnotherSpin) {
    constexpr int kGames = 4;
    int changed = 0;  // since then, by the last free spin
    IdList before;
    machine->OnStateChange.Add(machine, [&](const std::string& state) {
        if (state == "FreespinStartState") before = Shown();
        if (state == "FreespinEndState") changed += Shown() != before;
    });
    for (int game = 0; game < kGames && !HasFailure(); ++game) {
        Finish();
        Spin("free");
        Finish();
        EXPECT_EQ(Shown(), before);
    }
    EXPECT_GT(changed, 0);
}

INSTANTIATE_TEST_SUITE_P(, SideReelTest, testing::Values(1045, 1070));

// Who leaves them for a table takes his coins along. When he is back, their end adds what he hasn't had yet.
class TakenAlongTest : public SlotStand {
protected:
    TakenAlongTest() : SlotStand(1008) {}
};

TEST_F(TakenAlongTest, IsNotPaidAgain) {
    Enter();
    do {
        if (IsAtRest()) Spin("free");
        Step();
    } while (server_play().Entry().free_coin == 0 && !HasFailure());
    server_play().CashOut();
    Enter();
    EXPECT_LT(KRVSlotMyInfo::Coin(), server::kCoinsOfPokerChip);
    Finish();  // and compares the balances
    EXPECT_EQ(KRVSlotMyInfo::Coin(), server_play().coins);
}

// What tells of the last free spin goes with it.
struct Sign {
    int32 machine;
    const char* name;
};
class SignTest : public testing::WithParamInterface<Sign>, public SlotStand {
protected:
    SignTest() : SlotStand(GetParam().machine) { Enter(); }
    bool IsShown() {
        return machine->GetObject().Walk(
            [](engine::Object& object) { return object.Name() == GetParam().name; }, false);
    }
};

TEST_P(SignTest, DoesntStandBesideAnotherSpin) {
    constexpr int kMostGames = 20;
    int shown = 0;
    machine->OnStateChange.Add(machine, [&](const std::string& state) {
        if (state == "FreespinEndState") shown += IsShown();
        if (state == "ResultEndState" && machine->Info().IsFreespinEnd) EXPECT_FALSE(IsShown());
    });
    for (int game = 0; game < kMostGames && shown == 0 && !HasFailure(); ++game) {
        Finish();
        Spin("free");
        Finish();
    }
    EXPECT_GT(shown, 0);
}

INSTANTIATE_TEST_SUITE_P(, SignTest, testing::Values(Sign{1001, "allWinsEffect"}, Sign{1085, "multiple"}),
                         [](const auto& sign) { return std::to_string(sign.param.machine); });

class OfferTest : public SlotStand {
protected:
    OfferTest() : SlotStand(1083) { Enter(); }
    bool IsOffered() const {
        return machine->GetObject().GetBelow<BuyFeatureUI>(true)->GetObject().Find("root")->Active();
    }
};

// Something else has its place until then.
TEST_F(OfferTest, FreeSpinsAreSoldAgainWhenTheLastOneIsOver) {
    Finish();
    EXPECT_TRUE(IsOffered());
    int last_spins = 0;
    machine->OnStateChange.Add(machine, [&](const std::string& state) {
        if (machine->CurrentReelMode() == ReelMode::Free) EXPECT_FALSE(IsOffered()) << "in " << state;
        last_spins += state == "FreespinEndState";
    });
    Spin("free");
    Finish();
    EXPECT_TRUE(IsOffered());
    EXPECT_EQ(last_spins, 1);
}

}  // namespace
}  // namespace slots
