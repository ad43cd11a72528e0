/*
 * Plays through the offers a table makes to its player: insurance, running it more than once,
 * straddle, waiting for others and taking chips off. The insurance sums are checked on their own
 * first, then the popups are opened through one controller, pressed like a player would, and
 * judged by the packets they send. Time is part of most tests, because an offer that runs out has
 * to end without a press and must not disturb one that came later.
 */
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"
#include "table/offers/insurance_cover.h"
#include "table/offers/run_it_multi_time_popup.h"
#include "table/offers/wait_for_progress_popup.h"
#include "tests/table/input/table_window_test.h"

namespace table {
namespace {

using namespace packets;
using testing::ElementsAre;
using testing::HasSubstr;
namespace Kind = ui::PopupType;

// The outs are simply the cards from 0 upward, and the premium is limited to half of the pot.
InsuranceCover::Pot PotWith(uint16 outs, int64 chips = 1000, uint8 index = 0) {
    InsuranceCover::Pot pot;
    pot.potIdx = index;
    pot.potChip = chips;
    pot.maxPercentPremium = chips / 2;
    pot.otherDataList.resize(1);
    for (uint16 card = 0; card < outs; ++card) pot.outsLoseCardList.push_back(card);
    return pot;
}

TEST(InsuranceCoverTest, ThePayoutNeverExceedsThePot) {
    struct Case {
        _e_si_no game;
        uint16 outs;
        int64 highest, premium, payout;
    };
    // The premium starts at half of the highest one, and the highest is the pot divided by the
    // odds, cut to whole chips. Eight outs pay 3.5 times: 1000 / 3.5 gives 285, half is 142, and
    // 142 times 3.5 is 497. At odds of 0.5 that limit would be 2000, so half of the pot applies
    // instead.
    for (const Case& c :
         {Case{_e_si_no::HO_NORMAL, 8, 285, 142, 497}, Case{_e_si_no::OM_NORMAL, 1, 41, 20, 480},
          Case{_e_si_no::HO_NORMAL, 20, 500, 250, 125}, Case{_e_si_no::HO_SECOND, 3, 500, 250, 125}}) {
        const InsuranceCover cover(PotWith(c.outs), c.game);
        EXPECT_THAT((std::array{cover.HighestPremium(), cover.Premium(), cover.Payout()}),
                    ElementsAre(c.highest, c.premium, c.payout))
            << c.outs;
    }
    InsuranceCover cover(PotWith(2), _e_si_no::HO_NORMAL);
    // Far too much is cut to the limit for two outs. Taking one out away raises the odds to 31,
    // and 1000 / 31 allows only 32.
    cover.SetPremium(9999);
    cover.Toggle(0);
    EXPECT_EQ(cover.Payout(), 32 * 31) << "the premium follows the lower limit of one out";
    cover.Toggle(1);
    // With no out chosen there is nothing to insure. Choosing one again brings back the premium
    // that is allowed for it.
    EXPECT_EQ(cover.Premium(), 0);
    cover.Toggle(1);
    EXPECT_EQ(cover.Premium(), 32);
    // The cards 52 and 53 are in no deck and are dropped.
    EXPECT_EQ(InsuranceCover(PotWith(54), _e_si_no::HO_NORMAL).Outs().size(), 52u);
}

class OffersTest : public TableWindowTest {
protected:
    void Insure(std::vector<InsuranceCover::Pot> pots) {
        const auto offer = std::make_shared<P_AII_Propose_CMD>();
        offer->insurDataList = std::move(pots);
        offer->timeCount = 10;
        popups->ShowAllinInsurancePopup(table->mGCKey, offer);
        Wait(0.5);
    }
    void Tell(WaitForProgressPopup::EProgressType what, int seconds) {
        popups->ShowWaitForProgressPopup(table->mGCKey, 0, int(what), seconds, seconds, _e_rit::two_times);
        Wait(0.5);
    }

    engine::Ref<TablePopupController> popups = engine::Layouts::Build<TablePopupController>(canvas);
};

TEST_F(OffersTest, InsuranceIsAnsweredPotByPotAndSkippedOnceInTheEnd) {
    Insure({PotWith(20, 100'000), PotWith(2, 100'000, 1), PotWith(2, 100'000, 2)});
    Press("gridItem_AII_OutsInfo");
    EXPECT_EQ(TextOf("_textOutsCount"), "20 / 20") << "so many outs are locked";
    Press("_btnSkip");
    // The next pot takes the place of the skipped one, and needs a moment to be drawn before its
    // outs can be pressed.
    Wait(0.1);
    Press("gridItem_AII_OutsInfo");
    EXPECT_EQ(TextOf("_textOutsCount"), "1 / 2") << "but not those of the next pot";
    Press("_btnBuyPremium");
    // Longer than the 10 seconds of the offer, so the third pot is declined by the clock. Three
    // answers for three pots show that none is answered twice.
    Wait(20);
    const auto answers = SentOf<P_AII_Propose_REQ>();
    ASSERT_EQ(answers.size(), 3u);
    EXPECT_THAT((std::array{answers[0].isBuy, answers[1].isBuy, answers[2].isBuy}),
                ElementsAre(false, true, false));
    // Two outs pay 16 times: 100,000 / 16 is 6,250, and half is 3,125. With one out left the limit
    // is 100,000 / 31, or 3,225, so the premium can stay.
    EXPECT_EQ(answers[1].premium, 3125);
    EXPECT_EQ(answers[1].excludeCardValList.size(), 1u);
    EXPECT_EQ(answers[2].potIdx, 2);
    EXPECT_FALSE(popups->IsShowPopup());

    // An offer without pots opens nothing, so no empty window is left to be answered.
    Insure({});
    EXPECT_FALSE(popups->IsShowPopup());
}

TEST_F(OffersTest, RunningItTwiceWaitsForBoughtTimeAndEndsSilently) {
    popups->ShowRunItMultiPopup(table->mGCKey, 0, 0, 1, 0, 3, 15, _e_rit::none, 0, -1);
    // The offer had 3 seconds left; with the bought 10 it has 13, of which 8 remain after 5.
    popups->GetPopup<RunItMultiTimePopup>(Kind::RunItMultiTime)->AddTimeCount(10, 13);
    Wait(5);
    EXPECT_EQ(TextOf("_textRemainTime"), "8");
    Press("_btnRitOff");
    // The 8 seconds run out while the question is open. Nothing is sent, neither an answer to the
    // offer nor a change of the setting.
    Wait(9);
    EXPECT_FALSE(popups->IsShowPopup()) << "the question about the setting goes with it";
    EXPECT_EQ(Sent(), "");

    popups->ShowRunItMultiPopup(table->mGCKey, 1, 0, 0, 0, 15, 15, _e_rit::three_times, 1, -1);
    Wait(0.5);
    EXPECT_THAT(TextOf("_textConfirmComment"), HasSubstr("Unknown User"));
    const auto offer = popups->GetPopup<RunItMultiTimePopup>(Kind::RunItMultiTime);
    offer->SetRitOff();
    // Once the setting is off, even the accept button sends a refusal, and just one.
    offer->Perform("OnClickAcceptButton");
    const auto answers = SentOf<P_RIT_CONFIRM_REQ>();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_FALSE(answers[0].isAccept);
}

TEST_F(OffersTest, ASecondStraddleOfferTakesThePlaceOfTheFirst) {
    popups->ShowStraddlePopup(table->mGCKey, 2, 10, 400'00, 9'000'00, false);
    Wait(1);
    EXPECT_FALSE(Find("_btnStaddle").Get<engine::Button>()->Interactable());
    popups->ShowStraddlePopup(table->mGCKey, 10, 10, 800'00, 9'000'00, true);
    // By now the 2 seconds of the first offer are long over. Were its clock still running, it
    // would have closed the window of the second, and the press would find no button.
    Wait(5);
    Press("_btnStaddle");
    const auto answers = SentOf<P_Straddle_REQ>();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].account, 800'00);
}

TEST_F(OffersTest, WhoIsAskedTwoThingsIsShownWithOneAfterTheOther) {
    using enum WaitForProgressPopup::EProgressType;
    // The first wait lasts 15 seconds and the second 3. The newer one covers the older, whose time
    // runs on beneath it and which comes back for what is left.
    Tell(RitConfirm, 15);
    Tell(BbcPropose, 3);
    EXPECT_THAT(TextOf("_goPage"),
                testing::AllOf(HasSubstr("bad-beat care"), testing::Not(HasSubstr("thinking"))));
    Wait(4);
    EXPECT_THAT(TextOf("_goPage"), HasSubstr("thinking"));
    Wait(15);
    EXPECT_FALSE(popups->IsShowPopup()) << "no empty frame stays";
}

TEST_F(OffersTest, ChipsAreTakenOffOnlyAboveTheLargestBuyIn) {
    // Packets add up over the calls, so the last one sent is the one that counts. 0 stands for
    // nothing sent so far, which holds for the first call alone.
    const auto take_off = [&](int64 stack, const char* press) {
        table->GetMySeatInfo()->mUserInfo->_chips = stack;
        popups->ShowChipDownPopup(table->mGCKey, stack, 10'000, 100, 200, 0, 0);
        Wait(0.5);
        Press(press);
        Press("_btnOK");
        Wait(0.5);
        const auto sent = SentOf<P_Chip_Down_Setting_REQ>();
        return sent.empty() ? 0 : sent.back().setting_chip;
    };
    EXPECT_EQ(take_off(10'000, "_toggleAutoChipDown"), 0);
    EXPECT_TRUE(table->mAofIsAutoChipDown);
    EXPECT_EQ(take_off(15'000, "_btnMax"), 5'000);
    // A press on the slider lands in its middle, halfway between the least amount of 200 and the
    // 5,000 above the largest buy-in.
    EXPECT_EQ(take_off(15'000, "_slider"), 2'600);
    // Only 100 lies above the largest buy-in, but less than 200 can't be taken off.
    EXPECT_EQ(take_off(10'100, "_btnMax"), 200);
}

TEST_F(OffersTest, ChipsToTakeOffCanBeTyped) {
    table->GetMySeatInfo()->mUserInfo->_chips = 15'000;
    popups->ShowChipDownPopup(table->mGCKey, 15'000, 10'000, 100, 200, 0, 0);
    Wait(0.5);
    const auto field = Find("_inputField").Get<engine::InputField>();
    // Field and amount are read together, because they may differ while a number is still being
    // typed. Both count in hundreds, so 2 stands for 200 and 50 for 5,000.
    const auto typed = [&](const char* text) {
        field->Set(text);
        return field->Get() + " " + TextOf("_textAmountValue");
    };
    EXPECT_EQ(typed("1"), "1 2") << "it may become more with the next digit";
    EXPECT_EQ(typed("12"), "12 12");
    EXPECT_EQ(typed("99"), "50 50");
    // What is no number leaves the last valid text in place.
    EXPECT_EQ(typed("x"), "50 50");

    Press("_inputField");
    // The signs come one at a time, as from a keyboard. ".", ".0" and ".04" are all too little and
    // must survive until K makes them 0.04 times 1000.
    for (const char c : std::string_view(".04K")) ui.input.Feed(engine::TextEvent{{c}, false});
    EXPECT_EQ(field->Get() + " " + TextOf("_textAmountValue"), "40 40") << "also by way of too little";

    Press("_inputField");
    ui.input.Feed(engine::TextEvent{"1", false});
    // Return only ends the typing: the 1 is raised to the least amount of 2, and nothing goes out
    // until OK is pressed.
    for (const bool down : {true, false}) ui.input.Feed(engine::KeyEvent{engine::Key::Return, down});
    EXPECT_TRUE(SentOf<P_Chip_Down_Setting_REQ>().empty());
    EXPECT_EQ(field->Get(), "2") << "he sees first what would go";
    Wait(0.5);
    Press("_btnOK");
    EXPECT_EQ(SentOf<P_Chip_Down_Setting_REQ>().back().setting_chip, 200);
}

}  // namespace
}  // namespace table
