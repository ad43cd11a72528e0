/*
 * Plays the inbox by pressing its widgets against a sandbox server and compares the rows of the
 * list and the player's gold before and after. Gifts are put in on the server's side, a Scenario
 * sets how a coming request is answered, and a script presses and waits. A Scenario therefore has
 * to stand before the press it is meant for. The phone fixture enters the lobby when it is made,
 * while the PC tests do so themselves. Only the first test works on texts alone.
 */
#include <gmock/gmock.h>

#include "app/account/account_manager.h"
#include "app/inbox_counters.h"
#include "commands/boxes.h"
#include "engine/content/terms.h"
#include "sandbox/server/world.h"
#include "sandbox/social/inbox/mailbox.h"
#include "social/inbox/gifts/gift_texts.h"
#include "social/inbox/gifts/inbox_page_gift.h"
#include "social/inbox/shell/inbox_pages.h"
#include "tests/harness/play_test.h"
#include "tests/harness/windows/table_windows.h"
#include "ui/openers/people.h"

namespace social {
namespace {

using enum packets::_e_currency;
using Gift = packets::_s_inbox_gitf_info;

class InboxTest : public harness::PlayTest {
protected:
    InboxTest() { EnterLobby(); }

    // Starts from the lobby and needs at least one gift, since it waits for the first row.
    void Open() {
        Do("press _btn_Menu\npress _btn_Inbox\nexpect widget gift_0");
        Wait(1);
    }
    // Counts the rows loaded so far, which may be fewer than the server has. The inbox must be
    // open, as the current page is dereferenced.
    static int Gifts() { return int(InboxPages::Current()->Get<InBoxPage_Gift>()->Count()); }
    int64_t Gold() { return Player().Has(gold).amount; }
};

TEST_F(InboxTest, WordsOfGifts) {
    // Reward points are kept in hundredths, so 12,350 reads 123.5, while diamonds and chips are
    // whole. Without a notification number the gift's own body is used. With one, the text is
    // filled from the automail fields, and an unknown number gives empty texts.
    const struct {
        Gift gift;
        const char* title;
        const char* body;
    } kCases[] = {
        {{.currency = reword_point, .cnt = 12'350, .notification_body = "Hi"}, "123.5 reward points", "Hi"},
        {{.currency = jewel, .cnt = 1'234'567}, "1,234,567 diamonds", ""},
        {{.currency = poker_chip, .cnt = 5'000, .notification = 4048, .automail_1 = "<b>Kim</b>"},
         "5K Poker chips",
         "From <b>Kim</b>, with best wishes."},
        {{.cnt = 3, .notification = 4057, .automail_1 = "2", .automail_2 = "Sunday"},
         "Sunday x 3",
         "Beginners' road, step 2: Sunday x 3."},
        {{.cnt = 1, .notification = 9'999}, "", ""},
    };
    for (const auto& [gift, title, body] : kCases) {
        EXPECT_EQ(TextOf(gift).title, title);
        EXPECT_EQ(TextOf(gift).body, body);
    }
    // This kind of gift shows no end, even though the date is set.
    const Gift unlimited{.notification = 4002, .end_date = "2026-01-01 00:00:00"};
    EXPECT_EQ(TextOf(unlimited).end_date, "");
    // The sender's number comes from a text field and must survive beyond 32 bits.
    EXPECT_EQ(TextOf({.notification = 4048, .automail_2 = "5000000000"}).sender, 5'000'000'000);
}

TEST_F(InboxTest, AGiftIsCollectedOnce) {
    sandbox::SendGift(Player(), {.currency = gold, .cnt = 700});
    Open();
    // Counted after opening, because a newcomer already has gifts of his own.
    const int gifts = Gifts();
    const int64_t before = Gold();
    // The answer takes 3 seconds, so the second press and the one on collecting everything both
    // fall into the wait. Neither may collect the gift again or take the others along.
    Scenario("reply InBox_Gift_Collect late 3");
    Do("press gift_0/btn_recive\ntry gift_0/btn_recive\ntry btn_Gift_AllRecive\nexpect text "
       "@inbox_gift_reception");
    Wait(1);
    // Exactly one gift is paid and gone: 700 more gold and one row less.
    EXPECT_EQ(Gold(), before + 700);
    EXPECT_EQ(Gifts(), gifts - 1);
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(InboxTest, ARefusedGiftStays) {
    // Nobody knows this ticket, so it can't be given.
    sandbox::SendGift(Player(), {.currency = ticket, .tick_name = "No such ticket", .cnt = 1});
    Open();
    // The refusal must neither remove the row nor leave the page unable to collect the rest.
    const int gifts = Gifts();
    Do("press gift_0/btn_recive\nexpect text @inbox_gift_termover_all\npress btn_single");
    Wait(1);
    EXPECT_EQ(Gifts(), gifts);

    // The others arrive, and this one is still there.
    Do("press btn_Gift_AllRecive\nexpect text @inbox_gift_termover_all\npress btn_single");
    Wait(1);
    // Collecting everything took the gifts that could be given, and only the unknown ticket is
    // left.
    EXPECT_EQ(Gifts(), 1);

    // A failed request has another text than a refused gift, and it keeps the row as well.
    Scenario("reply InBox_Gift_Collect code -5000");
    Do("press gift_0/btn_recive\nexpect text @inbox_gift_error\npress btn_single");
    EXPECT_EQ(Gifts(), 1);
    // And the button works again.
    Do("press gift_0/btn_recive\nexpect text @inbox_gift_termover_all");
}

// Whatever becomes of a question, the next one gets its own answer.
TEST_F(InboxTest, AFailedListIsAskedForAgain) {
    // Each entry has the answer to spoil, the way to the page, a row that proves the list has
    // come, and the way back to the lobby, from which the next round starts.
    const struct {
        const char *reply, *open, *row, *close;
    } kLists[] = {{"InBox_List", "press _btn_Menu\npress _btn_Inbox", "gift_3", "press btnBack\nwait 1"},
                  {"InBox_Received_history", "press _btn_Menu\npress _btn_Inbox\npress btn_history",
                   "received_0", "press btn_closeHistory\npress btnBack\nwait 1"},
                  {"Gold_Transfer_History", "press _btn_Menu\npress _btn_Inbox\npress tab_transfers",
                   "transfer_0", "press btnBack\nwait 1"},
                  {"TicketBox_RES_V2", "press _btn_Menu\npress _btn_Inbox\npress tab_tickets", "ticket_3",
                   "press btnBack\nwait 1"}};
    // The lists of transfers and of received gifts would be empty for a newcomer. This transfer
    // fills the one, and the gift collected below fills the other.
    Scenario("transfer 2 gold 300000");
    Do("press btn_closeNotice\nwait 1");
    Open();
    Do("press gift_0/btn_recive\nwait 1\npress btnBack\nwait 1");
    for (const auto& [reply, open, row, close] : kLists)
        for (const std::string fate : {"code -5000", "never", "late 13", "cut"}) {
            SCOPED_TRACE(std::string(reply) + " " + fate);
            // The ticket box is the one list here whose request and reply have different names.
            // Cutting the link goes by the request, spoiling the answer by the reply.
            const bool ticket_box = std::string_view(reply) == "TicketBox_RES_V2";
            Scenario(fate == "cut"
                         ? fmt::format("when {} drop links", ticket_box ? "TicketBox_REQ_V2" : reply)
                         : fmt::format("reply {} {}", reply, fate));
            Do(open);
            // Tickets are also asked for unseen, so only the page tells of a refusal.
            if (fate == "code -5000")
                Do(ticket_box ? "press _btnRetry" : "press btn_single\npress _btnRetry");
            // Without an answer a phone offers to connect again.
            const std::string tries =
                "\n  try btn_DualType_Right\n  try _btnRetry\n  wait 0.5\nend\nwait 3\n";
            // Takes whichever offer is in sight, to connect again or to retry, until the row
            // appears. Then 3 more seconds pass before the row is looked for again, so something
            // that arrives afterwards must not clear the list.
            Do("until " + std::string(row) + tries + "expect widget " + row, "test", 60);
            Do(close);
        }
}

TEST_F(InboxTest, ACollectedGiftLeavesTheListInPlace) {
    // Enough rows that the view can move well away from the top.
    for (int i = 0; i < 15; ++i) sandbox::SendGift(Player(), {.currency = gold, .cnt = 100 + i});
    Open();
    const auto list = InboxPages::Current()->Get<InBoxPage_Gift>()->GetObject().GetBelow<ui::PagedList>();
    const int gifts = Gifts();
    list->View().MoveTo(10);
    Do("wait 0.3\npress gift_11/btn_recive\nwait 2");
    EXPECT_EQ(Gifts(), gifts - 1);
    // The view holds rows near its place only. Row 11 without row 0 means that the list did not
    // jump back to the top when the gift left.
    EXPECT_TRUE(list->View().RowAt(11));
    EXPECT_FALSE(list->View().RowAt(0));
}

// A frame holds no more than a part of them.
TEST_F(InboxTest, ManyGiftsComePageByPage) {
    for (int i = 0; i < 60; ++i) sandbox::SendGift(Player(), {.currency = gold, .cnt = 100});
    Open();
    // A newcomer has 5 gifts, so with the 60 sent all pages are loaded at 65.
    while (Gifts() < 65) {
        const int before = Gifts();
        // Swipes upwards until another page has come, at most 20 times. The ASSERT after it ends
        // the test if none comes, where the outer loop would otherwise go on for ever.
        for (int i = 0; i < 20 && Gifts() == before; ++i) Do("swipe 360 1000 360 300\nwait 0.5");
        ASSERT_GT(Gifts(), before);
    }
    const int64_t before = Gold();
    Do("press btn_Gift_AllRecive\nexpect text @inbox_no_gifts_title");
    // The 60 gifts make 6,000, and the newcomer's two gifts of gold add 7,500,000.
    EXPECT_EQ(Gold(), before + 60 * 100 + 5'000'000 + 2'500'000);
}

TEST_F(InboxTest, CountsDontGrowByBeingAskedFor) {
    Open();
    const int gifts = Gifts();
    Do("press btnBack\nexpect no widget gift_0");
    sandbox::SendGift(Player(), {.currency = gold, .cnt = 700});
    // Long enough for two rounds of asking. The sum below may grow by the one new gift, not by one
    // for each round.
    Wait(130);  // the lobby asks every minute
    const auto counters = app::InboxCounters::Instance();
    EXPECT_EQ(counters->GetCount(app::Inbox::Gift) + counters->GetPresentCount(app::Inbox::Gift), gifts + 1);
    EXPECT_GT(counters->_inboxAlramCount, 0);
}

class PcInboxTest : public harness::PcPlayTest {};

// The lobby of the PC program goes on while the server is slow. So the player may look at another page
// meanwhile, and press again when no answer has come.
TEST_F(PcInboxTest, TheListIsRightAfterALateAnswer) {
    // Looks the page up at each call, since the test moves between tabs.
    const auto gifts = [] { return InboxPages::Current()->Get<InBoxPage_Gift>()->Count(); };
    EnterLobby();
    ui::ShowInboxPopup();
    Do("expect widget gift_4");
    Scenario("reply InBox_Gift_Collect late 13");
    Do("press gift_0/btn_recive\nwait 0.5");
    // Lifts the wait while the first answer is still out, so that the second gift can be pressed.
    commands::HideWait();  // as any other reply does
    // More than 15 seconds pass after the first press, and the late answer arrives after 13, when
    // the player has been on another tab and back. Two of five gifts are gone, which leaves 3.
    Do("press gift_1/btn_recive\nwait 11\npress tab_decks\nexpect widget deck_0\npress tab_gifts\nwait 4");
    EXPECT_EQ(gifts(), 3) << "one that is late keeps no other waiting";
    // Without any answer the list must still come right within 12 seconds, and the next press must
    // work as usual.
    Scenario("reply InBox_Gift_Collect never");
    Do("press gift_0/btn_recive\nwait 12");
    EXPECT_EQ(gifts(), 2);
    Do("press gift_0/btn_recive\nexpect text @inbox_gift_reception\nwait 1");
    EXPECT_EQ(gifts(), 1);
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(PcInboxTest, ACardDeckShowsInOpenWindows) {
    EnterLobby();
    // Opens a table in a second window, which stays open while the deck is chosen in the lobby.
    Do("press _btnLobby\npress _btnTableList_holdem\npress _btn_enterGroup\nexpect windows 1", "test", 60);
    GoToLobby();
    ui::ShowInboxPopup();  // as a ranking's reward does: here it is a page
    Do("press tab_decks\npress deck_1/btn_Selected\n"
       "expect widget deck_1/btn_Select",
       "test", 20);
    const int deck = app::GetCurrentCardDeck();
    EXPECT_NE(deck, 500);
    // Asks inside the table's window, which has its own idea of the current deck. The change needs
    // time to get there, so the check is repeated.
    EXPECT_TRUE(Until([&] { return Window(1)->Ask([] { return app::GetCurrentCardDeck(); }) == deck; }));
}

}  // namespace
}  // namespace social
