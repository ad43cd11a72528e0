/*
 * Checks the arithmetic of transfer terms, then sends gold and chips through the popups and
 * compares both players' balances, the server's records and what the receiver's client is told.
 * The fixture makes a second sandbox user the partner, with a receiver in place of a real client.
 * Players type whole gold, while balances and records hold hundredths of it, and chips are the
 * same in both. A Scenario is set just before the question or the sending that it is meant to
 * disturb.
 */
#include "app/account/account_manager.h"
#include "lobby/home/gold_transfer.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "sandbox/server/receiver.h"
#include "sandbox/server/world.h"
#include "sandbox/social/inbox/transfers.h"
#include "social/inbox/transfer/coin_transfer_popup.h"
#include "tests/harness/play_test.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

using enum packets::_e_currency;
using packets::int64;

TEST(TransferTermsTest, OnlyWholeStepsAreSentAndTheFeeIsExact) {
    // The reply speaks in hundredths: at least 100 gold, at most 1,050. The fee of 250 is counted
    // in ten-thousandths, so 1,000 gold costs 25.
    packets::P_Gold_Transfer_Before_RES reply;
    reply.transfer_min = 100 * 100;
    reply.transfer_balance = 1'050 * 100;
    reply.transfer_fee_rate = 250;
    const auto terms = TransferTerms::Of(gold, reply, 5'000 * 100);
    // Amounts go down to a whole 100: 250 becomes 200, and with its fee of 5 makes 205. What is
    // too high ends at 1,000, and what is too low rises to 100. There the fee of 2.5 is cut to 2,
    // which makes 102.
    const struct {
        int64 typed, sent, total;
    } kCases[] = {{1'050, 1'000, 1'025}, {99'999, 1'000, 1'025}, {250, 200, 205}, {-7, 100, 102}};
    for (const auto& [typed, sent, total] : kCases) {
        EXPECT_EQ(terms.Fit(typed), sent) << typed;
        EXPECT_EQ(terms.Total(terms.Fit(typed)), total) << typed;
    }
    // Gold is stored in hundredths, so 1,234 becomes 123,400. Chips are stored as they are, as the
    // check further down shows.
    EXPECT_EQ(terms.Stored(1'234), 123'400);
    reply.transfer_min = 1;
    reply.transfer_balance = 9'000'000'000'000'000'000;
    const auto chips = TransferTerms::Of(poker_chip, reply, 1);
    EXPECT_EQ(chips.Stored(1'234), 1'234);
    // Multiplying the amount by 10,250 before dividing would give about 9.2e19, ten times what 64
    // bits hold. The fee alone, 9e15 * 250, still fits.
    EXPECT_EQ(chips.Total(9'000'000'000'000'000), 9'225'000'000'000'000);  // doesn't overflow on the way
}

// The other player's client.
struct OtherClient : sandbox::Receiver {
    // Keeps the gold from the last transfer notice and ignores all other packets.
    void Send(const packets::Packet& packet) override {
        if (const auto* info = dynamic_cast<const packets::P_Gold_Transfer_INFO*>(&packet)) told = info->gold;
    }
    void Close() override {}
    int64 told = 0;
};

class TransferTest : public harness::PlayTest {
protected:
    // The partner's lobby points to a member of this fixture, so notices sent to the partner end
    // up in its told.
    TransferTest() {
        EnterLobby();
        partner.nickname = "Partner";
        partner.lobby = &other;
    }
    // The sandbox belongs to the base class and outlives the members here. Without this it would
    // keep a pointer to a client that is gone.
    ~TransferTest() override { partner.lobby = nullptr; }

    // To the last look, with the smallest amount.
    void Begin(int64 receiver) {
        lobby::OpenTransfer(receiver, "Partner");
        Wait(1);
        Press("_ButtonCoinTransferNext");
        Wait(0.5);
    }
    // The first press has to succeed. The others are only tried, since the button may be gone or
    // locked by then.
    void PressSend(int times) {
        Press("_ButtonNext");
        while (--times > 0) Do("try _ButtonNext");
    }
    size_t Sent() { return sandbox::TransfersOf(Player()).size(); }

    sandbox::User& partner = Sandbox().GetUser(2002);
    OtherClient other;
};

TEST_F(TransferTest, MoneyMovesOnceAndToThePlayerShown) {
    // The cases run one after another in the same lobby, so each is measured by differences. A
    // sending whose answer is lost has still moved the money once. That is why the player is told
    // that the outcome is unsure, and not that it failed.
    const struct {
        const char* what;
        const char* scenario;
        int64 receiver;
        size_t transfers;
        const char* then;  // what the player sees
    } kCases[] = {
        {"pressed once", "", 2002, 1, "expect widget _ButtonConfirm\npress _ButtonConfirm"},
        {"pressed again before a late answer", "reply Gold_Transfer late 4", 2002, 1,
         "expect widget _ButtonConfirm\npress _ButtonConfirm"},
        {"refused", "", 999'999, 0, "expect no widget _ButtonNext\ntry btn_single"},
        {"never answered", "reply Gold_Transfer never", 2002, 1,
         "expect text @transfer_unsure\npress btn_single"},
        {"once more after that", "", 2002, 1, "expect widget _ButtonConfirm\npress _ButtonConfirm"},
        {"the link is cut before the answer", "reply Gold_Transfer never\nwhen Gold_Transfer drop links",
         2002, 1, "expect text @transfer_unsure\npress btn_single"},
    };
    for (const auto& [what, scenario, receiver, transfers, then] : kCases) {
        SCOPED_TRACE(what);
        const int64 mine = Player().Has(gold).amount, theirs = partner.Has(gold).amount;
        const size_t before = Sent();
        Begin(receiver);
        // Set after Begin, so that the way to the last look goes undisturbed.
        Scenario(scenario);
        // Three presses in every case, and still one transfer at most.
        PressSend(3);
        Do(then, "test", 60);
        Wait(3);
        // Has to end the test on a wrong count, because front() below needs a record to be there.
        ASSERT_EQ(Sent() - before, transfers);
        const int64 amount = transfers ? sandbox::TransfersOf(Player()).front().amount : 0;
        const int64 fee = transfers ? sandbox::TransfersOf(Player()).front().fee : 0;
        // The smallest amount is 1,000 gold, stored as 100,000.
        EXPECT_EQ(amount, transfers ? 100'000 : 0);
        // The sender pays the fee on top, and the receiver gets the amount without it.
        EXPECT_EQ(Player().Has(gold).amount, mine - amount - fee);
        EXPECT_EQ(partner.Has(gold).amount, theirs + amount);
        EXPECT_EQ(other.told, transfers ? partner.Has(gold).amount : other.told);
        EXPECT_TRUE(Until([&] { return BalanceDifference().empty(); })) << BalanceDifference();
    }
}

// Poker-chip conditions that arrive for the lobby's popup must not become those of gold.
TEST_F(TransferTest, ConditionsBelongToTheirCurrency) {
    // The lobby keeps its own last conditions. They are remembered here to show that the question
    // about chips leaves them alone.
    const int64 most_gold = lobby::LastConditions()->transfer_balance;
    // Goes to the last look and back, so that the popup already has the conditions of gold when
    // the tab changes.
    Begin(2002);
    Press("_ButtonCancel");
    Press("_toggleChips");
    Wait(1);
    const auto popup = ui::PopupManager::Instance()->Find<CoinTransferPopup>();
    EXPECT_EQ(popup->Terms().currency, poker_chip);
    EXPECT_EQ(lobby::LastConditions()->transfer_balance, most_gold);

    const int64 chips = partner.Has(poker_chip).amount;
    Do("press _ButtonMaxCoin\npress _ButtonCoinTransferNext\npress _ButtonNext\nexpect widget "
       "_ButtonConfirm");
    // Chips need no conversion, so the amount in the popup is what the partner gains.
    EXPECT_EQ(partner.Has(poker_chip).amount, chips + popup->Amount());
}

// The tab, the terms and what is sent are of one currency, whatever becomes of the question.
TEST_F(TransferTest, ATabWithoutItsConditionsGoesBack) {
    // No answer, one after 12 seconds and a cut link must all end the same way: back on the tab of
    // gold, with the terms of gold.
    for (const char* fate : {"reply Gold_Transfer_Before never", "reply Gold_Transfer_Before late 12",
                             "reply Gold_Transfer_Before never\nwhen Gold_Transfer_Before drop links"}) {
        SCOPED_TRACE(fate);
        Begin(2002);
        Press("_ButtonCancel");
        Scenario(fate);
        Press("_toggleChips");
        const auto popup = ui::PopupManager::Instance()->Find<CoinTransferPopup>();
        const auto chips = [] { return client::FindInSight("_toggleChips")->Get<engine::Toggle>()->On(); };
        // The tab has to go back by itself, without another press.
        EXPECT_TRUE(Until([&] { return !chips(); }, 30));
        // Without an answer a phone offers to connect again.
        Do("wait 2\ntry btn_DualType_Right\nwait 5");
        EXPECT_EQ(popup->Terms().currency, gold);
        Press("_toggleChips");
        // The second question is answered, so tab and terms change together. They are looked at
        // again after 3 seconds, because a leftover of the first question must not turn them back.
        EXPECT_TRUE(Until([&] { return popup->Terms().currency == poker_chip; }, 30));
        EXPECT_TRUE(chips());
        Wait(3);
        EXPECT_EQ(popup->Terms().currency, poker_chip);
        // The next round opens a popup of its own.
        popup->ClosePopup();
        Wait(2);
    }
}

// By nickname, and from a profile: both send by the same desk.
TEST_F(TransferTest, OtherWaysToSendGold) {
    const int64 theirs = partner.Has(gold).amount;
    ui::ShowMenuTransferPopup();
    // The nickname is unknown, so the popup stays at its first step and shows no amount to
    // confirm.
    Do("press _inputGold\ntype 99999999\npress _inputNickname\ntype Nobody\npress _goNextButton\n"
       "expect text @transfer_nickname_sub\nexpect no widget _textGold");
    // Six times Backspace removes the six letters of the wrong name. The amount typed before was
    // far too high and has been brought down to 500,000 gold, stored as 50,000,000.
    Do("press _inputNickname\nkey Backspace\nkey Backspace\nkey Backspace\nkey Backspace\nkey Backspace\n"
       "key Backspace\ntype Partner\npress _goNextButton\nexpect in _textGold 500,000\npress btn_send\n"
       "expect text @transfer_done_title");
    EXPECT_EQ(partner.Has(gold).amount, theirs + 50'000'000);

    Wait(2);
    ui::ShowTransferPopup(partner.number, "Partner", "avata_002.png");
    Do("press _inputGold\ntype 2000\npress _inputMessage\ntype \"Good game\"\npress _goNextButton\n"
       "press btn_DualType_Right\nexpect text @transfer_done_title");
    // 2,000 gold more, stored as 200,000, on top of the 50,000,000 from before.
    EXPECT_EQ(partner.Has(gold).amount, theirs + 50'200'000);

    Wait(2);
    ui::ShowTransferRecordPopup(partner.number);
    // The two transfers above are records 0 and 1, and there is no third.
    Do("expect widget record_1\nexpect no widget record_2\npress btn_closeRecords");
}

// As when he buys in at a table meanwhile.
TEST_F(TransferTest, WhatHeHasTypedStaysWhenTheBalanceFallsBelowIt) {
    const auto may_go_on = [](const char* button) {
        return client::FindInSight(button)->Get<engine::Button>()->Interactable();
    };
    const struct {
        void (*open)();
        const char *field, *next;
    } kCases[] = {{[] { lobby::OpenTransfer(2002, "Partner"); }, "_input", "_ButtonCoinTransferNext"},
                  {[] { ui::ShowMenuTransferPopup(); }, "_inputGold", "_goNextButton"}};
    for (const auto& [open, field, next] : kCases) {
        SCOPED_TRACE(field);
        open();
        Do(fmt::format("press {}\ntype 400000", field));
        EXPECT_TRUE(may_go_on(next));
        // 400,000 gold is 40,000,000 as stored. Taking 60,000,000 away must lock the button, and
        // giving it back must free it again. The typed text stays the same both times.
        for (const bool falls : {true, false}) {
            Scenario(falls ? "give gold -60000000" : "give gold 60000000");
            // The name is copied into the lambda, because not every compiler lets a structured
            // binding be captured by reference.
            EXPECT_TRUE(Until([&, next = next] { return may_go_on(next) != falls; }));
            Do(fmt::format("expect in {} 400000", field));
        }
        Do("key Escape\nwait 0.5\nkey Escape\nwait 1");
    }
}

// The lobby asks, too.
TEST_F(TransferTest, OnlyWhatHeHasAskedForIsRefusedAloud) {
    // The refusal is meant for the lobby's own question, so the popup that opens right after it
    // must stay open and show no message.
    Scenario("refuse Gold_Transfer_Before");
    lobby::AskTransferConditions(0, gold);
    ui::ShowMenuTransferPopup();
    Do("press _inputGold\ntype 2000\nwait 1\nexpect no widget btn_single\nexpect widget _inputGold\n"
       "key Escape\nwait 0.5\nkey Escape\nwait 1");
    // The plus turns both lambdas into plain function pointers. Without it they would have
    // different types and could not share a list.
    for (const auto& open : {+[] { ui::ShowMenuTransferPopup(); }, +[] { lobby::OpenTransfer(0, ""); }}) {
        // Set anew for each popup, whose own question is the one refused. The player sees why, and
        // the popup closes when he confirms.
        Scenario("refuse Gold_Transfer_Before");
        open();
        Do("expect text @sub_menu_transfer\npress btn_single\nexpect no widget _inputGold");
    }
}

TEST_F(TransferTest, WhileSendingIsClosedThePopupsSaySo) {
    // The second value is a widget that must be gone once the message is confirmed. The first pair
    // is written out to give the list its type.
    for (const auto& [open, popup] :
         {std::pair<void (*)(), const char*>([] { ui::ShowMenuTransferPopup(); }, "_inputNickname"),
          {[] { ui::ShowTransferPopup(2002, "Partner", ""); }, "_inputMessage"},
          {[] { lobby::OpenTransfer(2002, "Partner"); }, "CoinTransferPopup"}}) {
        // With nothing but the flag, a general text is shown.
        Scenario("reply Gold_Transfer_Before {\"maintenance\": true}");
        open();
        Do(std::string("expect text @c_con_maintanance_guide\npress btn_single\nexpect no widget ") + popup);

        // With a text and dates of its own, the notice shows these instead and is closed by
        // another button.
        Scenario(R"(reply Gold_Transfer_Before {"maintenance": true, "maintenance_content": "Counting gold",)"
                 R"( "maintenance_start_date": "2026-06-10 00:00:00",)"
                 R"( "maintenance_end_date": "2026-06-12 00:00:00"})");
        open();
        Do(std::string("expect text Counting gold\nexpect widget _textMaintenanceTime\npress btn_ok\n") +
           "expect no widget " + popup);
    }
}

}  // namespace
}  // namespace social
