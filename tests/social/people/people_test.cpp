/*
 * Plays the friend, message, chat and report screens against the sandbox server. The tests press
 * buttons by name as a player would, then compare what the screen shows with the bonds and
 * conversations the server keeps. State is prepared on the server's own records or with Scenario,
 * which changes how the server replies and so has to come before the action whose request it is
 * meant for. Replies take time, so results are awaited with Until, ShowsText or Wait and not read
 * straight after a press.
 */
#include <asio/io_context.hpp>

#include "app/data_manager.h"
#include "app/text/term.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/social.h"
#include "net/transport/aes256_cbc.h"
#include "sandbox/client/light_client.h"
#include "sandbox/link/link_server.h"
#include "sandbox/profile/player/profiles.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/world.h"
#include "sandbox/social/people/conversations.h"
#include "sandbox/social/people/people.h"
#include "social/people/chat/friend_chat_popup.h"
#include "social/people/friends/friend_list_popup.h"
#include "social/people/players/profile_tag_popup.h"
#include "tests/harness/play_test.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

using sandbox::Bond;

class PeopleTest : public harness::PlayTest {
protected:
    static constexpr int32 kPartner = 1500;

    PeopleTest() {
        EnterLobby();
        partner.nickname = "Partner";
    }
    // Only the number is filled in, so the chat has to manage without a nickname or any other
    // detail from its caller.
    void OpenChat(int64 user = kPartner) {
        ui::ShowFriendChatPopup(std::make_shared<const UserListInfo>(UserListInfo{._userNo = user}));
        Wait(1);
    }
    // Goes through the input field and the button, so what the client does to a text before
    // sending is tested too. The wait leaves time for the server's answer, which may put the text
    // back into the field.
    void Send(const std::string& text) {
        Press("_inputField");
        Do("type " + text);
        Press("_btnSend");
        Wait(0.5);
    }
    // Keeps looking until the limit is reached, so a notice that is visible only for a moment is
    // still caught.
    bool ShowsText(const std::string& text) {
        return Until([&] { return client::SeesText(text); }, 3);
    }
    // The friend list has to be open already, since the result of Find is dereferenced at once.
    FriendListPopup& Friends() { return *ui::PopupManager::Instance()->Find<FriendListPopup>(); }

    // A reference into the sandbox's records, so a change made here is what the server works with.
    // Members are bound before the constructor's body runs, which is why the nickname can be set
    // there.
    sandbox::User& partner = Sandbox().GetUser(kPartner);
};

// What players type, in both directions.
const std::string kTexts[] = {
    R"(She said "fold" \o/ C:\new\table)", "<b>100%</b> &amp; <color=red>no</color> {0}",
    "안녕 你好 こんにちは مرحبا 😀👍🏽", "a+b=c&uno=7", std::string(1900, 'w')};

TEST_F(PeopleTest, TwoClientsSeeEachOthersMessagesAtOnceAndAsTyped) {
    const int64_t own = Player().number;  // the other client's login will be the last one
    asio::io_context io;
    sandbox::LightClient other(io, Sandbox().links->port(), sandbox::LinkCipher(Sandbox()));
    // The second client's network moves only while io is polled. The comma polls before each look
    // at the condition; without it the other client would neither connect nor receive anything.
    const auto until = [&](const auto& holds) { return Until([&] { return io.poll(), holds(); }); };
    ASSERT_TRUE(until([&] { return other.connected; }));
    // The other client has to be signed in as the partner before it can write in his name, so the
    // login's answer is awaited before the first message.
    packets::P_CONN_Login_REQ login;
    login.playfab_id = sandbox::PlayerId(kPartner);
    login.sessionTicket = sandbox::MakeTicket(Sandbox(), sandbox::Ticket::sdk, kPartner);
    other.Send(login);
    ASSERT_TRUE(until([&] { return other.Take<packets::P_CONN_Login_RES>().has_value(); }));

    OpenChat();
    // Each text has to appear before the next is sent, so a failure names the text that was
    // damaged on its way. ToWire prepares it here, as the sender is a bare client without the chat
    // screen.
    for (const std::string& text : kTexts) {
        packets::P_Chatting_Send_REQ request;
        request.user_no = kPartner;
        request.target_user_no = int32(own);
        request.message = ToWire(text);
        other.Send(request);
        EXPECT_TRUE(until([&] { return client::SeesText(text); })) << text;
    }
    Send("And \"you\"?");
    // Declared outside the lambda so that the packet which ends the waiting is still there for the
    // check of its sender.
    std::optional<packets::P_Messenger_New_Chat_INFO> notice;
    ASSERT_TRUE(
        until([&] { return (notice = other.Take<packets::P_Messenger_New_Chat_INFO>()).has_value(); }));
    EXPECT_EQ(notice->from_usn, own);
    // The server holds the quotation marks as typed and not in the form they have on the wire.
    EXPECT_EQ(sandbox::ConversationOf(partner, own).messages.back().text, "And \"you\"?");
}

TEST_F(PeopleTest, ARefusedMessageSaysWhyAndComesBack) {
    OpenChat();
    // This is the partner's bond towards the player, so the refusal is the server's and the client
    // can't foresee it from the player's own bonds.
    sandbox::BondsOf(partner).to[Player().number] = Bond::blocked;
    Send("Hello?");
    EXPECT_TRUE(ShowsText(engine::Terms::Text("message_block_me")));
    // A refused text goes back into the field so that the player needn't type it again.
    Do("expect in _inputField Hello?");
    EXPECT_FALSE(Sees("chat_my")) << "it looks sent";
    Press("_goClear");
    // The partner's block is lifted first; the next refusal can then only come from the player's
    // own.
    sandbox::BondsOf(partner).to[Player().number] = Bond::none;
    Press("_btnBlock");
    EXPECT_TRUE(Until([&] { return Sees("_goBlock"); }));
    Send("Hello?");
    EXPECT_TRUE(ShowsText(engine::Terms::Text("message_block_you")));
    // Neither attempt may leave a trace on the server.
    EXPECT_TRUE(sandbox::ConversationOf(partner, Player().number).messages.empty());
}

TEST_F(PeopleTest, AFullListRefusesByLinkAndByWeb) {
    auto& bonds = sandbox::BondsOf(Player());
    // Starts from whatever the player follows already and stops exactly at the limit. The numbers
    // begin at 100'001, well away from the partner's 1500, who must not be among them.
    for (int64 user = 1; bonds.Count(Bond::followed) < sandbox::kMostBonds; ++user)
        bonds.to[100'000 + user] = Bond::followed;
    OpenChat();
    Press("_btnFollow");
    EXPECT_TRUE(ShowsText(engine::Terms::Text("krv_gamefriend_add_error")));
    EXPECT_TRUE(Sees("_btnFollow"));
    // The same text is expected again below. The first notice gets time to go, or it would satisfy
    // the second check as well.
    Wait(4);
    Post(RelationStep::Follow, kPartner);
    EXPECT_TRUE(ShowsText(engine::Terms::Text("krv_gamefriend_add_error")));
    // Neither refusal may have stored the bond on the server.
    EXPECT_EQ(bonds.With(kPartner), Bond::none);
}

TEST_F(PeopleTest, AChangeShowsOnEveryScreen) {
    ui::ShowFriendPopup();
    Wait(1);
    // The list stays open beneath the chat. Both are watched together because a change made in one
    // has to reach the other without reopening it.
    const auto people = Friends().GetObject().GetBelow<PeopleList>();
    const size_t before = people->People().size();
    OpenChat();
    Press("_btnFollow");
    EXPECT_TRUE(Until([&] { return people->People().size() == before + 1 && Sees("_btnUnFollow"); }, 5));
    // Blocking also ends the following: the list falls back from before + 1 to before, while the
    // chat shows its block mark.
    Post(RelationStep::Block, kPartner);
    EXPECT_TRUE(Until([&] { return people->People().size() == before && Sees("_goBlock"); }, 5));
}

TEST_F(PeopleTest, AListThatFailedIsAskedForAgain) {
    Scenario(R"(web /msg {"result":3})");
    ui::ShowFriendPopup();
    // Either the retry button or the finished list may be what comes up, so the button is pressed
    // only if it is there. What counts is that the first row arrives in the end.
    EXPECT_TRUE(Until([&] { return Sees("_btnRetry") || Sees("item_krvFriend0"); }, 5));
    if (Sees("_btnRetry")) Press("_btnRetry");
    EXPECT_TRUE(Until([&] { return Sees("item_krvFriend0"); }, 5));
}

// Closing a chat renews the list below it. The players' numbers take more than 32 bits.
TEST_F(PeopleTest, ListsStayWhereTheyAreAndWhatWasDeletedStaysAway) {
    // 25 players who are followed and have also written, so that people and conversations are both
    // long enough to scroll to row 15.
    for (int64 user = 5'000'000'000; user < 5'000'000'025; ++user) {
        sandbox::BondsOf(Player()).to[user] = Bond::followed;
        sandbox::Write(Sandbox().GetUser(user), Player().number, "Hello");
    }
    // Scrolls to row 15, opens a chat through leave, closes it and looks at which rows exist. Row
    // 16 without row 0 means that the renewed list is still where it was; a jump to the top would
    // bring row 0 back.
    const auto stays = [this](ui::PagedList& list, auto leave) {
        list.View().MoveTo(15);
        Wait(0.2);
        leave();
        Do("press _btnCloseChat\nwait 1");
        return list.View().RowAt(16) && !list.View().RowAt(0);
    };
    ui::ShowFriendPopup();
    Wait(1);
    const auto people = Friends().GetObject().GetBelow<PeopleList>();
    EXPECT_TRUE(stays(*people, [&] { Do("press item_krvFriend16/_btnMessage\nwait 1"); }));

    Do("press _tabMessages\nwait 1");
    const auto list = Friends().GetObject().GetBelow<ConversationList>();
    // Asks for the next page directly, as scrolling to the end would.
    list->PageWanted.Raise();
    Wait(0.5);
    // A copy, because the list itself changes when the conversation is deleted, and known[16] has
    // to go on naming the one that was opened.
    const auto known = list->Conversations();
    EXPECT_TRUE(stays(*list, [&] {
        Do("press item_krvMessage16\nwait 1\npress _btnDelAll\npress btn_DualType_Right\nwait 1");
    }));
    EXPECT_EQ(list->Conversations().size(), known.size() - 1);
    // The list is renewed when the chat closes, and the renewal must not bring the deleted
    // conversation back.
    EXPECT_EQ(std::ranges::count(list->Conversations(), known[16]._userNo, &UserMessageInfo::_userNo), 0);
}

// A table hides its popups for the player's turn.
TEST_F(PeopleTest, AHiddenChatMissesNothing) {
    OpenChat();
    const auto chat = ui::PopupManager::Instance()->GetPopupController()->GetLastInstantiatePopup();
    chat->StandAside(true);
    Wait(0.5);
    // Written while the chat is hidden. It has to be there once the chat is shown again, without a
    // further message to set it off.
    sandbox::Write(partner, Player().number, "Are you there?");
    Wait(0.5);
    chat->StandAside(false);
    EXPECT_TRUE(ShowsText("Are you there?"));
}

TEST_F(PeopleTest, AStrayBackslashLosesNoList) {
    // \q is no valid JSON escape, and a strict parser would reject the whole reply. The expected
    // reading drops the backslash and keeps the letter.
    Scenario(R"(web /msg always body {"result":0,"tot":1,"max":9,"list":[{"uno":"7","nick":"a\qb"}]})");
    ui::ShowFriendPopup();
    EXPECT_TRUE(ShowsText("aqb"));
}

TEST_F(PeopleTest, TicksStayWithTheirConversationsWhenANewMessageMovesThem) {
    ui::ShowFriendPopup();
    Wait(0.5);
    Press("_tabMessages");
    Wait(1);
    const auto list = Friends().GetObject().GetBelow<ConversationList>();
    // The player is remembered by number, since the row is about to change.
    const int32 last = list->Conversations().back()._userNo;
    Press("_btnTrash");
    Press(fmt::format("item_krvMessage{}", list->Conversations().size() - 1));
    // The new message brings the partner to the front and pushes the other rows down. A tick that
    // was tied to the row number would now sit on a different conversation and delete that one.
    EXPECT_EQ(sandbox::Write(partner, Player().number, "Me first"), packets::_e_lcs_err_t::no_error);
    ASSERT_TRUE(Until([&] { return list->Conversations().front()._userNo == kPartner; }, 5));
    Press("_btnDeleteConfirm");
    Press("btn_DualType_Right");
    Wait(1);
    EXPECT_EQ(std::ranges::count(list->Conversations(), last, &UserMessageInfo::_userNo), 0);
    EXPECT_EQ(list->Conversations().front()._userNo, kPartner);
}

TEST_F(PeopleTest, EarlierMessagesComeWhenTheChatIsPulledDown) {
    for (int i = 0; i < 70; ++i) sandbox::Write(partner, Player().number, fmt::format("Line {}", i));
    OpenChat();
    const auto list =
        ui::PopupManager::Instance()->Find<FriendChatPopup>()->GetObject().GetBelow<engine::ListView>();
    EXPECT_EQ(list->Count(), 30);
    EXPECT_TRUE(client::SeesText("Line 69"));
    // Pages hold 30: 30 and 30 make 60, the remaining 10 make 70, and a further pull finds nothing
    // and leaves 70.
    for (const int expected : {60, 70, 70}) {
        list->MoveTo(0);
        Wait(0.2);
        // The end of the drag is raised by hand, as moving the list to its top is not yet a pull.
        list->DragEnded.Raise({.kind = engine::Gesture::Kind::DragEnd});
        Wait(0.5);
        EXPECT_EQ(list->Count(), expected);
    }
}

TEST_F(PeopleTest, ATagIsNeverSavedBeforeTheStoredOnesCame) {
    // A reference into the server's own book, so the checks below see at once whether the client
    // has saved something.
    int& tag = Player().parts.Get<sandbox::ProfileBook>().marks[kPartner].tag;
    tag = 7;
    // The stored tags arrive only after 3, so the toggle set at 0.5 comes too early and the check
    // after another 5 comes late enough.
    Scenario("web /profile late 3");
    ui::ShowTagPopup(kPartner);
    Wait(0.5);
    const auto toggles =
        ui::PopupManager::Instance()->Find<ProfileTagPopup>()->GetObject().GetAllBelow<engine::Toggle>();
    toggles[3]->Set(true);
    Wait(5);
    // The early choice was not sent: the server still has 7, and the popup shows 7 as well. Only
    // the same choice made again is saved.
    EXPECT_EQ(tag, 7);
    EXPECT_TRUE(toggles[7]->On());
    toggles[3]->Set(true);
    Wait(0.5);
    EXPECT_EQ(tag, 3);
}

TEST_F(PeopleTest, WhatWasWrittenWhileTheLinkWasDownComesAfterwards) {
    OpenChat();
    CutLink();
    // The server has no link to deliver this on, so the client has to fetch it by itself after
    // reconnecting.
    sandbox::Write(partner, Player().number, "Are you still there?");
    EXPECT_TRUE(Until([] { return client::SeesText("Are you still there?"); }, 30));
    Press("_btnCloseChat");
    Wait(1);
    CutLink();
    sandbox::Write(partner, Player().number, "One");
    sandbox::Write(partner, Player().number, "Two");
    // A reference, so that the waiting lambda reads the current count each time.
    const int& unread = app::DataManager::Instance()->_friendMessageAlramCount;
    EXPECT_TRUE(Until([&] { return unread == 4; }, 30)) << unread << ", with two of the house";

    // The bond is set before the popup opens, so that the partner is in the list it asks for.
    sandbox::BondsOf(Player()).to[kPartner] = Bond::followed;
    ui::ShowFriendPopup();
    Wait(1);
    const auto friends = Friends().GetObject().GetBelow<PeopleList>();
    const auto from_partner = [&] {
        const auto found = std::ranges::find(friends->People(), kPartner, &UserListInfo::_userNo);
        // -1 tells a partner who is not listed from one who has no unread messages.
        return found == friends->People().end() ? -1 : found->_newCount;
    };
    EXPECT_EQ(from_partner(), 2);
    // The list stays open this time, so its count has to rise from 2 to 3 through the reconnect
    // alone.
    CutLink();
    sandbox::Write(partner, Player().number, "Three");
    EXPECT_TRUE(Until([&] { return from_partner() == 3; }, 30)) << from_partner();
}

// Whether it has arrived is known only once the link is back.
TEST_F(PeopleTest, AMessageThatALostLinkSwallowedCanBeSentAgain) {
    // Looked up anew on each call, because the chat is closed and opened again in between and an
    // old field would be gone.
    const auto field = [] {
        const auto chat = ui::PopupManager::Instance()->Find<FriendChatPopup>();
        return chat->GetObject().GetBelow<engine::InputField>();
    };
    OpenChat();
    // Four cases: the chat stays open or is closed, and the message has reached the server or not.
    // The field must be the same with the chat open or closed.
    for (const bool stays_open : {true, false})
        for (const bool arrives : {true, false}) {
            Scenario("reply Chatting_Send never");
            Send("Good game!");
            // The server has taken the message but not answered. Removing it from the conversation
            // makes it one that never arrived.
            if (!arrives) sandbox::ConversationOf(partner, Player().number).messages.pop_back();
            // As long as the outcome is open, the text is not offered again, or the player might
            // send it twice.
            EXPECT_EQ(field()->Get(), "");
            if (!stays_open) Press("_btnCloseChat");
            CutLink();
            Wait(20);
            if (!stays_open) OpenChat();
            EXPECT_EQ(field()->Get(), arrives ? "" : "Good game!") << stays_open;
            // Emptied for the next round, which types the same text and would otherwise start with
            // it.
            field()->Set({});
        }

    // The server tells a message once, here before the link is lost.
    Scenario("reply Chatting_Send never");
    Send("Well played!");
    sandbox::Write(partner, Player().number, "Thank you");
    EXPECT_TRUE(ShowsText("Thank you"));
    CutLink();
    Wait(20);
    // The message is in the conversation, so it must not come back, even though a later one had
    // already been shown before the cut.
    EXPECT_EQ(field()->Get(), "");

    // And it takes none before the player is signed in again.
    Scenario("reply Chatting_Send code -2109");
    Send("Another one?");
    // Not stored on the server, so after the reconnect the text has to be offered again.
    sandbox::ConversationOf(partner, Player().number).messages.pop_back();
    CutLink();
    Wait(20);
    EXPECT_EQ(field()->Get(), "Another one?");
}

TEST_F(PeopleTest, AnOwnMessageStaysWhileAnEarlierPageIsOnItsWay) {
    // The page arrives after 2, while opening and sending take about 1.5. The own message is
    // therefore on the screen first and has to survive when the page is merged in.
    Scenario(R"(web /msg late 2 {"list":[{"seq":1,"my":0,"chat":"First","dt":"","t":0,"i":"0"}]})");
    OpenChat();
    Send("Second");
    Wait(2);
    EXPECT_TRUE(client::SeesText("Second"));
}

TEST_F(PeopleTest, WhenAPageIsDeletedTheNextOneComes) {
    // 22 conversations are added and 20 make a page. Deleting that page leaves 5, so there are 25
    // in all, three of them there before the test.
    for (int64 user = 1501; user <= 1522; ++user)
        sandbox::Write(Sandbox().GetUser(user), Player().number, "Hello");
    ui::ShowUserMessagePopup();
    Wait(1);
    const auto list = Client().FindFirst<ConversationList>();
    ASSERT_EQ(list->Conversations().size(), 20u);
    Do("press _btnTrash\npress _toggleDeleteAll\npress _goDelBtn");
    EXPECT_TRUE(Until([&] { return list->Conversations().size() == 5; }, 5)) << list->Conversations().size();
}

TEST_F(PeopleTest, NobodyIsSkippedWhenSomebodyLeavesAnEarlierPage) {
    auto& bonds = sandbox::BondsOf(Player());
    for (const sandbox::User* user : sandbox::KnownPlayers(Sandbox()))
        if (user != &Player()) bonds.to[user->number] = Bond::followed;
    const int all = bonds.Count(Bond::followed);
    // A page holds 30. With one player gone there must still be more than that, or there would be
    // no second page to test.
    ASSERT_GT(all, 31);
    ui::ShowUserListPopup();
    Press("_tabFollower");
    Wait(1);
    const auto list = Client().FindFirst<PeopleList>();
    // Someone on the first page leaves, so the players behind him move up by one on the server. A
    // second page asked for from the old position would skip one of them.
    Post(RelationStep::Unfollow, list->People()[2]._userNo);
    Wait(0.5);
    EXPECT_TRUE(
        client::SeesText(app::FillTerm("playerlist_tab_follower_info", all - 1, sandbox::kMostBonds)));
    while (list->HasMore()) {
        list->PageWanted.Raise();
        Wait(0.5);
    }
    // One skipped player would make this one too few, and one listed twice would make it one too
    // many.
    EXPECT_EQ(std::ssize(list->People()), all - 1);
}

TEST_F(PeopleTest, PlayersAreSortedByTheServiceAndTurnedRoundHere) {
    ui::ShowUserListPopup();
    const auto list = Client().FindFirst<PeopleList>();
    const std::string by_level = engine::Terms::Text("playerlist_sort_level");
    // Choosing the same order a second time turns it round: first the highest level leads, then
    // the lowest.
    for (const bool rises : {false, true}) {
        Press("_sort");
        Press(by_level);
        Wait(1);
        const auto& people = list->People();
        ASSERT_EQ(people.size(), 30u);
        // The comparison is strict, so neighbours of equal level count as sorted either way.
        EXPECT_TRUE(std::ranges::is_sorted(people, [&](const auto& a, const auto& b) {
            return rises ? a._level < b._level : a._level > b._level;
        }));
        EXPECT_EQ(people.front()._level == 88, !rises) << "the highest is on the first page";
    }
}

TEST_F(PeopleTest, TheOlderChatAlsoTellsOfRefusals) {
    ui::ShowUserMessagePopup();
    Press("item_krvMessage0");
    Wait(1);
    EXPECT_TRUE(client::SeesText("Welcome to the card room! If you have a question, just write."));
    Send("Thank you, \"Riverstone\" \\o/");
    EXPECT_TRUE(ShowsText("Thank you, \"Riverstone\" \\o/"));
    // Player 31 is the other side of the conversation just opened, so his block refuses the next
    // message.
    sandbox::BondsOf(*Sandbox().FindUser(31)).to[Player().number] = Bond::blocked;
    Send("Hello?");
    EXPECT_TRUE(ShowsText(engine::Terms::Text("message_block_me")));
    Press("_btnBackToMessages");
    Wait(1);
    // The list shows the last text that was accepted and not the refused "Hello?". The
    // conversation was open, so nothing in it counts as unread.
    const UserMessageInfo& latest = Client().FindFirst<ConversationList>()->Conversations().front();
    EXPECT_EQ(latest._lastChat, "Thank you, \"Riverstone\" \\o/");
    EXPECT_EQ(latest._newCount, 0);
}

TEST_F(PeopleTest, AReportSaysWhetherItArrived) {
    ui::ShowReportPopup(kPartner, "Partner");
    // Two kinds of failure, a web error and a reply with a bad result. The report stays open after
    // the first, so the button can be pressed again.
    Scenario("web /profile status 500");
    Press("_btnSendReport");
    Wait(2);
    Scenario(R"(web /profile {"result":4})");
    Press("_btnSendReport");
    EXPECT_TRUE(ShowsText(engine::Terms::Text("report_send_failed")));
    Press("btn_single");
    ui::ShowReportPopup(kPartner, "Partner");
    // No Scenario is set for this attempt. The one before it held for a single reply, so the
    // server answers normally again.
    Press("_btnSendReport");
    EXPECT_TRUE(ShowsText(engine::Terms::Text("report_send_success")));
}

TEST_F(PeopleTest, AVenueCodeIsAnswered) {
    const std::pair<int, const char*> kCases[] = {{-5721, "setting_agentcode_input_error1"},
                                                  {-5723, "setting_agentcode_input_error2"},
                                                  {-5724, "setting_agentcode_input_error3"},
                                                  {0, "setting_agentcode_input_success"}};
    for (const auto& [code, term] : kCases) {
        packets::P_Agent_Recommend_RES reply;
        reply.errCd = packets::_e_lcs_err_t(code);
        // The answer is sent without a request, so each code can be tried without a venue code the
        // server would judge that way.
        Player().Send(reply);
        EXPECT_TRUE(ShowsText(engine::Terms::Text(term))) << code;
        // The notice is closed before the next code, so that its text can't be taken for the
        // answer to that one.
        Press("btn_single");
        Wait(0.5);
    }
}

}  // namespace
}  // namespace social
