/*
 * Opens the table's popups over the sample table, works them through their buttons and fields, and
 * checks what they show and what they send. A test changes the table model or the account's gold,
 * steps the simulated time so that animations and countdowns can run, then compares widget texts
 * or the log that Sent() drains. Chip amounts are held in hundredths, while the fields show whole
 * chips: 30'000'00 reads "30,000". The tests of the exit question call the menu's function
 * directly on a table and a seat made by hand.
 */
#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"
#include "table/model/seat_info.h"
#include "table/popups/table_menu_actions.h"
#include "table/screen/table_popup_controller.h"
#include "tests/table/input/table_window_test.h"

namespace table {
namespace {

namespace Kind = ui::PopupType;

// The controller is a member, so it is built after the base class has opened the table, and before
// the constructor's body sets the gold.
class TablePopupsTest : public TableWindowTest {
protected:
    TablePopupsTest() { SetGold(30'000'00); }

    static void SetGold(int64 gold) {
        app::AccountManager::Instance()->SetCurrency(packets::_e_currency::gold, gold);
    }
    // Waits on both sides of the opening, so a popup that is still closing doesn't mix with the
    // new one and its widgets can be found. The second wait counts towards the countdown: half a
    // second of it is gone when this returns.
    void BuyIn(BuyInType type, int64 chips = 0, int time = 0, int ratholing = 0) {
        Wait(0.5);
        popups->ShowBuyinPopup(table->mGCKey, type, chips, time, ratholing);
        Wait(0.5);
    }
    std::string Amount() { return Find("_inputField").Get<engine::InputField>()->Get(); }
    // An entry can be shown and yet be disabled, so both are asked. Where an entry must be absent
    // altogether, the tests use Shows instead.
    bool Offers(const char* entry) {
        return Shows(entry) && Find(entry).Get<engine::Button>()->Interactable();
    }

    // As for his turn.
    void SetAside(bool aside) {
        for (const auto& popup : popups->Open()) popup->StandAside(aside);
    }

    engine::Ref<TablePopupController> popups = engine::Layouts::Build<TablePopupController>(canvas);
};

TEST_F(TablePopupsTest, ABuyInSendsOneAnswerWithinItsBounds) {
    BuyIn(BuyInType::BuyIn);
    EXPECT_EQ(Amount(), "30,000") << "all that the account holds";
    const auto field = Find("_inputField").Get<engine::InputField>();
    field->Set("12,345");
    // A refused text leaves 12,345 standing. The first is above the 30,000 in the account, and the
    // last doesn't even fit into 64 bits.
    for (const char* refused : {"123450", "-5", "12x", "99999999999999999999"}) field->Set(refused);
    // Held here because the popup is called twice more after OK has been pressed. Neither the
    // second OK nor the closing may add an answer to the one already sent.
    const auto popup = popups->GetLastPopup();
    Press("_btnOK");
    popup->Perform("OnClickOk");
    popup->ClosePopup();
    EXPECT_EQ(Sent(), "buyin 1234500;");

    // The stack and the amount to add may come to 40,000 together, so 35,000 leaves room for
    // 5,000.
    BuyIn(BuyInType::AddChips, 35'000'00);
    // This field was fetched during the first opening, and writing to it now must not disturb the
    // 5,000.
    field->Set("6000");
    EXPECT_EQ(Amount(), "5,000") << "nothing of the earlier opening comes back";
    Press("_btnKeypad");
    Wait(0.5);
    for (const char* key : {"_numericBtnClear", "_numericBtn7", "_numericBtnClose"}) Press(key);
    Wait(0.5);
    EXPECT_EQ(Amount(), "7");
    Press("_btnOK");
    Press("_btnCancel");
    EXPECT_EQ(Sent(), "") << "less than a big blind, and no seat to give back";
}

TEST_F(TablePopupsTest, ChipsToAddFollowTheStackAlsoOnTheKeypad) {
    // A reference into the model, so that the stack can change under an open popup as it does when
    // a hand ends.
    int64& stack = table->GetMySeatInfo()->mUserInfo->_chips;
    stack = 20'000'00;
    BuyIn(BuyInType::AddChips, stack);
    EXPECT_EQ(Amount(), "20,000");
    Press("_btnKeypad");
    Wait(0.5);
    // The room shrinks from 20,000 to 40,000 - 35,000 = 5,000, and the chosen amount has to shrink
    // with it.
    stack = 35'000'00;  // a hand was won
    Wait(0.1);
    EXPECT_EQ(Amount(), "5,000");
    // Both keys would go past the limit: 7 makes 50,007 and K makes 5,000,000. Such a key is
    // ignored and the amount is not cut to fit.
    for (const char* key : {"_numericBtn7", "_numericBtnK"}) Press(key);
    EXPECT_EQ(Amount(), "5,000");
    // An empty stack raises the limit again, but the amount stays at the 5,000 it was lowered to.
    stack = 0;
    Wait(0.1);
    EXPECT_EQ(Amount(), "5,000") << "nobody pays more than he has chosen";
    // With the higher limit K does work: 7 becomes 7,000.
    for (const char* key : {"_numericBtnClear", "_numericBtn7", "_numericBtnK"}) Press(key);
    EXPECT_EQ(Amount(), "7,000");
}

TEST_F(TablePopupsTest, NobodyIsAskedForLessThanTheSmallestAmountThatCanBeAdded) {
    int64& stack = table->GetMySeatInfo()->mUserInfo->_chips;
    stack = 20'000'00;
    BuyIn(BuyInType::AddChips, stack);
    SetAside(true);
    // Only 40,000 - 39,999 = 1 chip could still be added. The popup has to notice this while it
    // stands aside, or it would come back with a question that has no valid answer.
    stack = 39'999'00;  // a hand was won
    Wait(0.5);
    SetAside(false);
    EXPECT_FALSE(popups->IsShowPopup());
}

TEST_F(TablePopupsTest, PopupsBeneathTheLastOneCoverTheTableAndMakeRoomForTheTurn) {
    BuyIn(BuyInType::AddChips, 10'000'00);
    // Stacks three popups: the buy-in, its keypad and the notice. The notice is the last one, so
    // the table counts as covered because of the two below it.
    Press("_btnKeypad");
    popups->ShowTableNoticePopup(table->mGCKey, "A notice", 9, E_NOTICE_TYPE::Notice_Normal);
    Wait(0.5);
    EXPECT_TRUE(popups->IsTableCovered());
    SetAside(true);
    EXPECT_FALSE(popups->IsTableCovered());
    SetAside(false);
    EXPECT_TRUE(Shows("_btnOK") && Shows("_numericBtn7"));
}

TEST_F(TablePopupsTest, AnUnansweredBuyInIsCancelledOnceInTime) {
    // Of the 16 seconds the player gets about ten. After 0.5 + 9 seconds nothing has been sent,
    // and by 14.5 the cancel has gone out. Standing aside doesn't stop the countdown.
    BuyIn(BuyInType::BuyIn, 0, 16);  // ten seconds for a player who sits already
    SetAside(true);
    Wait(9);
    EXPECT_EQ(Sent(), "");
    Wait(5);
    EXPECT_EQ(Sent(), "cancel 0;");
    EXPECT_FALSE(popups->IsShowPopup());

    // The last argument ends the popup too: with 3 there, the cancel comes within 3.5 seconds
    // although the time given is 36.
    BuyIn(BuyInType::BuyIn, 0, 36, 3);
    Wait(3);
    EXPECT_EQ(Sent(), "cancel 0;") << "the bounds for returning players have ended";

    BuyIn(BuyInType::BuyIn, 0, 36);
    const auto popup = popups->GetLastPopup();
    popup->OnSuspended();
    // Ticks are 100 nanoseconds, so this moves the clock on by 40 seconds, more than the 36
    // allowed, without a single frame being stepped.
    world.clock.SetUtcTicks(world.clock.UtcTicks() + 40 * 10'000'000LL);
    popup->OnResumed();
    Wait(1);
    EXPECT_EQ(Sent(), "cancel 0;") << "time in the background counts";
    // Long enough for the 36 seconds to run out once more in frames, which would show up as a
    // second cancel.
    Wait(40);
    EXPECT_EQ(Sent(), "");
}

TEST_F(TablePopupsTest, TheMenuOffersWhatTheSeatAllows) {
    const auto reopen = [&] {
        popups->CloseAllPopup();
        Wait(0.5);
        popups->ShowTableMenuPopup(table->mGCKey, {});
    };
    reopen();
    EXPECT_TRUE(Offers("AddChip") && Offers("Sitout") && Offers("MoveTable") && Offers("Exit"));

    table->mMoneyType = MoneyType::Poker_Chip;
    reopen();
    EXPECT_FALSE(Offers("AddChip")) << "gold buys no poker chips";

    // Call time concerns a player who is ahead, hence the win of 1. It takes the place of Exit as
    // soon as somebody else sits at the table.
    table->mCallTime = 600;
    table->GetMySeatInfo()->mUserInfo->_winLoss = 1;
    reopen();
    EXPECT_TRUE(Offers("Exit")) << "alone at the table";
    table->AddSeatInfo(SeatInfo::From(table->mGCKey, 3, {}));
    reopen();
    EXPECT_TRUE(Offers("CallTime") && !Shows("Exit"));

    table->mSiNumber = packets::_e_si_no::HO_TOURNEY;
    reopen();
    EXPECT_FALSE(Offers("Sitout") || Shows("MoveTable")) << "the tournament hasn't started";
    table->mTourIsStart = true;
    reopen();
    EXPECT_TRUE(Offers("Sitout"));
}

TEST_F(TablePopupsTest, LeavingAsksWhoWouldLoseSomethingByIt) {
    using enum packets::_e_si_no;
    using Tour = packets::tour::_e_tour_type;
    // One row for each situation. An empty question means that the player may go without being
    // asked, and a row that leaves out the stack has no chips behind.
    const struct {
        packets::_e_si_no game;
        Tour type;
        bool started, plays;
        std::string_view question;
        int64 stack = 0;
        bool open = false;  // the cards
    } cases[] = {{HO_NORMAL, Tour::none, false, true, "table_leave", 1},
                 {HO_NORMAL, Tour::none, false, true, "exit_main_aof", 1, true},  // who has called an all-in
                 {HO_NORMAL, Tour::none, false, true, "exit_main_aof"},           // all-in: nothing is folded
                 {HO_NORMAL, Tour::none, false, false, ""},
                 {HO_TOURNEY_PNG, Tour::png_game, true, true, "exit_main"},
                 {HO_TOURNEY_PNG, Tour::png_game, true, false, "exit_main"},
                 {HO_TOURNEY, Tour::mtt_game, true, false, "exit_main"},
                 {HO_TOURNEY, Tour::sng_game, false, false, ""}};
    for (const auto& [game, type, started, plays, question, stack, open] : cases) {
        TableInfo info;
        info.mSiNumber = game;
        info.mTourType = type;
        // Sets both start flags, so that a row needn't know which of them its kind of game looks
        // at.
        info.mTourIsStart = info.mSngIsStart = started;
        info.mIsShowdown = open;
        SeatInfo seat;
        seat.mIsInPlay = plays;
        seat.mUserInfo = std::make_shared<UserInfo>();
        seat.mUserInfo->_chips = stack;
        const char* asked = menu::ExitQuestion(info, seat);
        EXPECT_EQ(std::string_view(asked ? asked : ""), question) << packets::ToText(game);
    }
}

TEST_F(TablePopupsTest, WhoLeavesWithoutChipsReadsWhatHeGivesUp) {
    TableInfo info;
    info.mSiNumber = packets::_e_si_no::HO_TOURNEY;
    info.mTourIsStart = true;
    // The kept rebuy offer changes the question just while the stack is empty: with a single
    // hundredth of a chip the usual text is back.
    info.mTourLastRebuy.Keep(std::make_shared<packets::P_TGM_Rebuy_CMD>(), 20);
    SeatInfo seat;
    seat.mIsInPlay = true;
    seat.mUserInfo = std::make_shared<UserInfo>();
    EXPECT_STREQ(menu::ExitQuestion(info, seat), "exit_main_rebuy");
    seat.mUserInfo->_chips = 1;
    EXPECT_STREQ(menu::ExitQuestion(info, seat), "exit_main");
}

TEST_F(TablePopupsTest, EachNoticeTellsItsEndOnce) {
    std::string ends;
    const auto show = [&](char name, E_NOTICE_TYPE type) {
        // The name is captured by value because the callback runs long after show has returned,
        // while ends outlives the popups' use of it.
        popups->ShowTableNoticePopup(table->mGCKey, "News", 2, type, [&, name] { ends += name; });
    };
    show('a', E_NOTICE_TYPE::Notice_Normal);
    Wait(1);
    show('b', E_NOTICE_TYPE::Notice_Normal);
    // It is now 3.8 seconds since the first notice. The second was asked for at 1 and lasts 2, so
    // its time can't have been counted from the call, or it would have ended at 3.
    Wait(2.8);
    EXPECT_EQ(ends, "a");
    Wait(0.5);
    show('c', E_NOTICE_TYPE::Notice_FinalTable);
    Wait(2);
    EXPECT_EQ(ends, "abc") << "an announcement ends with its animation";
    Wait(5);
    EXPECT_EQ(ends, "abc");
}

TEST_F(TablePopupsTest, TheInsuranceAnnouncementLeadsToWhatIsStillOpen) {
    const auto offer = std::make_shared<packets::P_AII_Propose_CMD>();
    offer->insurDataList.resize(1);
    offer->timeCount = 20;
    table->mAiiProposeInfo = offer;
    const auto announce = [&] {
        popups->ShowTableNoticePopup(table->mGCKey, "", 3.5f, E_NOTICE_TYPE::Notice_Insurance);
        // The back key comes right after the notice and cuts it short. The insurance popup must
        // still follow from the offer kept in the table.
        popups->OnAOSBack(table->mGCKey, {});
        Wait(2);
    };
    announce();
    EXPECT_FALSE(popups->IsShowPopup()) << "nobody is deciding any more";
    table->mAiiSeatList = {packets::int8(table->GetMySeatInfo()->mRealSeatIndex)};
    announce();
    EXPECT_TRUE(popups->IsShowPopup(Kind::AllinInsurance)) << "the back key doesn't lose the offer";

    popups->EndQuestions();
    Wait(1);
    // An assertion, because a popup left over from before would let the last check pass without
    // proving anything.
    ASSERT_FALSE(popups->IsShowPopup(Kind::AllinInsurance));
    popups->ShowTableNoticePopup(table->mGCKey, "", 3.5f, E_NOTICE_TYPE::Notice_Insurance);
    popups->ShowTableNoticePopup(table->mGCKey, "News", 2, E_NOTICE_TYPE::Notice_Normal);
    EXPECT_TRUE(popups->IsShowPopup(Kind::AllinInsurance)) << "nor does a notice that takes its place";
}

TEST_F(TablePopupsTest, TheMadeHandFollowsTheBoard) {
    popups->ShowHandMadePopup(table->mGCKey, 3);
    EXPECT_EQ(TextOf("_textHand"), "K Three of a kind");
    table->AddCommunityCards(0, TableInfo::Turn, CardDefine::Number::Seven, CardDefine::Suit::Heart);
    // The text changes 1.5 seconds after the signal, so it is still the old one after 1 second and
    // the new one after 2.
    app::SignalManager::Instance()->EmitUpdateHandMade(0, 4, 1.5);
    Wait(1);
    EXPECT_EQ(TextOf("_textHand"), "K Three of a kind");
    Wait(1);
    EXPECT_EQ(TextOf("_textHand"), "K Full house");
}

}  // namespace
}  // namespace table
