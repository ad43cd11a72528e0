/*
 * Presses buttons while the server still owes an answer, and checks what becomes of the press.
 * Most tests set `answer_time`, raise the bet, press for a spin or a feature, and look once before
 * and once after the answer is due. Others take the player's coins away, with `isBuyingIn` telling
 * that new ones are on their way. The last ones compare the prices written on symbols across a
 * change of bet and a new entry.
 */
#include "engine/content/terms.h"
#include "engine/ui/text.h"
#include "slots/framework/bar/buy_feature_ui.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/popups/buy_feature_popup.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/reels/symbol.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/replies.h"
#include "slots/kit/cells.h"
#include "tests/slots/host/slot_stand.h"

namespace slots {
namespace {

// "+", and at once the next thing, while the server still thinks about the bet.
class BetsTest : public SlotStand {
protected:
    BetsTest() : SlotStand(1057) {
        Enter();
        Finish();
    }
    // Leaves in `bet` the bet that has to hold in the end. The second click asks for the highest
    // one while the first is still unanswered, and must change nothing.
    void RaiseBet() {
        bet = machine->GetNextTotalBet();
        machine->OnTotalBetButtonClicked(bet);
        machine->OnTotalBetButtonClicked(server::TotalBets().back());  // one change at a time
    }
    int64 bet = 0;
};

TEST_F(BetsTest, ASpinIsPlayedAtTheBetThatThePlayerHasChosen) {
    answer_time = 0.8;
    const int64 before = server_play().coins;
    RaiseBet();
    Spin("loss");
    // The answer takes 0.8 seconds: after 0.5 the spin still waits, after 1.0 it has begun.
    StepFor(0.5);
    EXPECT_EQ(machine->CurrentState(), "IdleState");
    StepFor(0.5);
    Finish();
    EXPECT_EQ(machine->GetCurrentTotalBet(), bet);
    // A loss pays nothing, so exactly the new bet is gone, on the server and on the machine alike.
    EXPECT_EQ(server_play().coins, before - bet);
    EXPECT_EQ(machine->Info().coins, before - bet);
}

TEST_F(BetsTest, AFeatureIsOfferedAtItsNewPrice) {
    // Climbs to the fourth bet of the list at least. Each raise gets a second to be answered,
    // because a click during an open change is ignored.
    while (machine->GetCurrentTotalBet() < server::TotalBets()[3]) {
        RaiseBet();
        StepFor(1);
    }
    answer_time = 0.8;
    RaiseBet();
    const auto button = machine->GetObject().GetBelow<BuyFeatureUI>(true);
    button->Click();
    // The popup waits for the answer as well: there is none after 0.4 seconds, and one after 0.9.
    StepFor(0.4);
    EXPECT_EQ(PopupSystem::Get()->Count(), 0);
    StepFor(0.5);
    EXPECT_EQ(PopupSystem::Get()->Count(), 1);
    // Had the popup been made from the old bet, the price would be 40 times that one.
    EXPECT_EQ(button->GetBuyFeatureInfo()->BuyFeaturePrice, 40 * bet);
}

// Both are pressed before the bet is there: the later press is meant.
TEST_F(BetsTest, OfAFeatureAndASpinOnlyTheLaterIsDone) {
    answer_time = 0.8;
    const auto button = machine->GetObject().GetBelow<BuyFeatureUI>(true);
    RaiseBet();
    button->Click();
    Spin("loss");
    // Past the answer at 0.8, so whichever press has been kept is carried out by now.
    StepFor(0.9);
    EXPECT_EQ(PopupSystem::Get()->Count(), 0);
    EXPECT_NE(machine->CurrentState(), "IdleState");
    Finish();
    RaiseBet();
    Spin("loss");
    button->Click();
    StepFor(0.9);
    EXPECT_EQ(PopupSystem::Get()->Count(), 1);
    EXPECT_EQ(machine->CurrentState(), "IdleState");
}

// The play ends with the bet's answer on its way: a spin after it would run into an error.
TEST_F(BetsTest, WhoLeavesHasNoPressLeftThatWaits) {
    answer_time = 0.8;
    RaiseBet();
    Spin("loss");
    // Drops the spin that waits, but not the bet: that is still changed when its answer comes.
    machine->ForgetPress();
    StepFor(1.5);
    EXPECT_EQ(machine->GetCurrentTotalBet(), bet);
    EXPECT_EQ(machine->CurrentState(), "IdleState");
}

TEST_F(BetsTest, ASpinWaitsForTheFirstCoins) {
    const int64 coins = machine->Info().coins;
    machine->SetCoins(0);
    // First the purchase brings nothing, and the waiting spin is dropped without a word. Then it
    // brings the old balance, and the spin starts. The balance is still 0 when the second round
    // begins.
    for (const bool comes : {false, true}) {
        KRVSlotMyInfo::isBuyingIn = true;
        machine->StartSpin();
        StepFor(1);
        EXPECT_EQ(machine->CurrentState(), "IdleState");
        KRVSlotMyInfo::isBuyingIn = false;
        if (comes) machine->SetCoins(coins);
        StepFor(0.2);
        EXPECT_EQ(machine->CurrentState() != "IdleState", comes);
        EXPECT_FALSE(ShowsText(engine::Terms::Text("slot_lack_bit")));
    }
    Finish();
    machine->SetCoins(0);
    KRVSlotMyInfo::isBuyingIn = true;
    machine->StartSpin();
    // Coins have come this time, but a single one doesn't pay for a bet, so now the player is
    // told.
    machine->SetCoins(1);
    KRVSlotMyInfo::isBuyingIn = false;
    StepFor(0.5);
    EXPECT_TRUE(ShowsText(engine::Terms::Text("slot_lack_bit"))) << "too few have come";
}

TEST_F(BetsTest, WhoCantPayForAFeatureIsOfferedCoins) {
    while (machine->GetCurrentTotalBet() < server::TotalBets()[3]) {
        RaiseBet();
        StepFor(1);
    }
    const auto button = machine->GetObject().GetBelow<BuyFeatureUI>(true);
    const int64 coins = machine->Info().coins;
    machine->SetCoins(0);
    // Unless some are on their way. Then the feature waits for them, but not if the server refuses them.
    for (const int64 come : {int64(0), coins}) {
        KRVSlotMyInfo::isBuyingIn = true;
        button->Click();
        StepFor(1);
        machine->SetCoins(come);
        KRVSlotMyInfo::isBuyingIn = false;
        StepFor(0.2);
        EXPECT_FALSE(ShowsText(engine::Terms::Text("slot_lack_feature")));
        EXPECT_EQ(PopupSystem::Get()->Count(), come ? 1 : 0);
    }

    // With no purchase under way the same click has nothing to wait for, and tells at once what is
    // lacking.
    machine->SetCoins(0);
    button->Click();
    StepFor(0.5);
    EXPECT_TRUE(ShowsText(engine::Terms::Text("slot_lack_feature")));
}

// The spin's own time runs on, whatever else is answered.
TEST_F(BetsTest, ALateBetDoesntExcuseTheSpin) {
    answer_time = 2;
    Disturb({packets::P_SLOT_SPIN_RES::kPid}, [](packets::string& result, auto&) { result.clear(); });
    RaiseBet();
    Spin();
    // The bet takes 2 seconds before the spin can go out. Four on top of the patience cover that,
    // with 2 to spare.
    StepFor(kPatience + 4);
    EXPECT_TRUE(left);
}

// The answers come while he reads that he is led out.
TEST_F(BetsTest, NothingIsPaidBehindTheBoxThatLeadsOut) {
    watches = 100;
    // Answers come a second later than the patience allows, so the player is led out first. Auto
    // spin has 100 rounds to go, and would play on when the late answer arrives. Afterwards the
    // network is quick again.
    const auto play_on_a_silent_network = [this] {
        answer_time = kPatience + 1;
        Spin("loss");
        machine->Info().AutoPlay().spinCountCondition.Edit(true, 100);
        machine->SetAutoSpin(true);
        StepFor(2 * kPatience);
        answer_time = 0.1;
    };
    int64 coins = server_play().coins;
    play_on_a_silent_network();
    // One bet is gone, that of the spin which reached the server. A second one would mean that
    // auto spin had played on.
    EXPECT_EQ(server_play().coins, coins - machine->GetCurrentTotalBet()) << "auto spin goes on";

    Enter();
    coins = server_play().coins;
    // Set here too, since the helper does so only after the bet has been raised.
    answer_time = kPatience + 1;
    RaiseBet();
    play_on_a_silent_network();
    EXPECT_EQ(server_play().coins, coins) << "SPIN has waited for the bet";
}

// Blue paint has raised the prices of pictures. The player chooses another bet, and looks in again later.
class PricesTest : public SlotStand {
protected:
    PricesTest() : SlotStand(1071) {}
    // The texts of all symbols that carry a price, in the order in which the reels are walked.
    // Symbols without a "dpText" are left out, so an empty list means that no picture has a price.
    std::vector<std::string> Prices() {
        std::vector<std::string> prices;
        ForEachSymbol(*machine->MainReelGroup(), [&](Symbol& symbol, int32) {
            const auto tag = symbol.GetObject().Find("dpText");
            if (tag) prices.push_back(tag->Get<engine::Text>()->Get());
        });
        return prices;
    }
};

TEST_F(PricesTest, RaisedPricesStayAfterAnotherBet) {
    Enter();
    Spin("blue");
    Finish();
    const std::vector<std::string> prices = Prices();
    ASSERT_FALSE(prices.empty());
    // Two different bets one after the other, each followed by a new entry, which has to bring
    // back the same prices.
    for (const size_t bet : {3, 1}) {
        machine->OnTotalBetButtonClicked(server::TotalBets()[bet]);
        StepFor(0.5);
        Enter();
        Finish();
        EXPECT_EQ(Prices(), prices);
    }
}

}  // namespace
}  // namespace slots
