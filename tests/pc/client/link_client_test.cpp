/*
 * Runs a table window's client against a stub lobby, and checks what it sends, what it makes of
 * the lobby's messages, and when it quits. Connect or OpenTable sets up the link, Play delivers a
 * message to the client, and StepFor moves the world's clock, on which the time limits run. Heard
 * gives the messages of one type that the lobby received and takes them out, so a second call
 * shows just what came since. After a send or a wait, Settle comes first, to let the messages
 * arrive.
 */
#include <unistd.h>

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/hot_keys.h"
#include "app/streaming_mode.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/play.h"
#include "net/packets/game/seating.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/social.h"
#include "net/session/send.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/lobby_data.h"
#include "pc/link/messages/streaming.h"
#include "pc/link/messages/tournaments.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/open_ends.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "social/model/relations.h"
#include "tests/harness/log/errors.h"
#include "tests/pc/client/stub_lobby.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using namespace packets;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using Link = PCTableNetworkManager;

class LinkClientTest : public StubLobbyTest {};

TEST(WindowHandlers, EveryMessageToAWindowHasOne) {
    for (const Row& row : Rows())
        if (row.Goes(Direction::kToWindow)) EXPECT_TRUE(client::HasHandler(row)) << row.name;
}

TEST(WindowRequests, AreRelayedExactlyWhereTheLinkCarriesThem) {
    // A packet may have several rules, and one that is relayed is enough. The comparison below
    // works both ways: it fails for a relayed packet that the link doesn't carry, and for a
    // carried one that no rule relays.
    std::map<uint32, bool> relayed;  // by any of the packet's rules
    for (const session::RequestRule& rule : session::AllRequestRules())
        relayed[rule.packet] |= rule.relayed != session::kNoWindow;
    for (const session::RequestRule& rule : session::AllRequestRules())
        EXPECT_EQ(relayed[rule.packet], FindByPacketId(rule.packet, Direction::kToLobby) != nullptr)
            << rule.name;
}

TEST_F(LinkClientTest, AnnouncesItselfBeforeWhatWasSentEarlier) {
    // Sent before there is a connection, so it has to be kept, and must still come after the
    // greeting.
    Link::Send_P_Table_Sort_REQ_PC(Table_Sort_Type::Tile);
    Connect();
    const auto* hello = heard.front()->As<Table_Connect_Complete_PC>();
    ASSERT_TRUE(hello);
    EXPECT_EQ(hello->_gcKey, kKey);
    // The client runs inside the test, so the process it reports is this one.
    EXPECT_EQ(hello->_processID, getpid());
    EXPECT_EQ(hello->_tableWindowHandle, handle);
    EXPECT_THAT(Heard<P_Table_Sort_REQ_PC>(), SizeIs(1));
}

TEST_F(LinkClientTest, AsksOnceForATableThatDoesNotCome) {
    // Had the wait been counted from the start, the request would be out as soon as the link
    // stands.
    world.Step(5);  // a slow start doesn't use the check up
    Connect();
    EXPECT_THAT(Heard<P_App_GS_Front_REQ>(), IsEmpty());
    world.StepFor(2);
    Settle();
    EXPECT_THAT(Heard<P_App_GS_Front_REQ>(), SizeIs(1));
    EXPECT_EQ(last_key, kKey);
}

TEST_F(LinkClientTest, PlaysItsTableAndRelaysTheRequests) {
    OpenTable({});
    EXPECT_THAT(Heard<P_App_GS_Front_REQ>(), IsEmpty());
    EXPECT_EQ(Table()->GetPlayerCount(), 2);

    P_Select_REQ bet;
    bet._long_betChip = 600'00;
    session::SendTo(kKey, bet);
    Settle();
    EXPECT_EQ(Heard<P_Select_REQ>().at(0)._long_betChip, 600'00);
    EXPECT_EQ(last_key, kKey);
    // The loading sign goes up with the bet, and a P_Timeout_RES is enough to take it down.
    EXPECT_TRUE(ui::PopupManager::Instance()->IsShowLoadingUI());
    Play(P_Timeout_RES());
    EXPECT_FALSE(ui::PopupManager::Instance()->IsShowLoadingUI());
}

TEST_F(LinkClientTest, TakesThePlayersDataFromTheLobby) {
    OpenTable({});
    const auto account = app::AccountManager::Instance();
    EXPECT_EQ(account->sessionKey, "key");

    P_Get_Balance_RES balance;
    balance.data.gold = 500;
    balance.data.jewel = 7;
    Play(balance);
    // The second balance names jewel as its currency and leaves gold unset. Gold must stay at 500,
    // and jewel goes from 7 to 9.
    balance.currency = _e_currency::jewel;
    balance.data = {.jewel = 9};
    balance.data.jewel_seq = 1;
    Play(balance);
    EXPECT_EQ(account->GetCurrency(_e_currency::gold), 500);
    EXPECT_EQ(account->GetCurrency(_e_currency::jewel), 9);

    Play(P_Chat_Bubble_String_INFO_PC{kKey, {{4, {"Nice hand"}}}});
    EXPECT_THAT(app::DataManager::Instance()->chatBubbleStrings.at(0).second, ElementsAre("Nice hand"));
    Play(P_HotKey_Data_INFO_PC{{{uint32(app::HotKeyType::Fold), {0, 'g'}}}});
    EXPECT_EQ(app::HotKeyManager::Instance()->GetHotKeyText(app::HotKeyType::Fold, false), "G");
    Play(P_Change_Frame_REQ_PC{5, 2});
    EXPECT_EQ(Table()->GetMySeatInfo()->mUserInfo->_frameIdx, 5);

    const std::string english = engine::Terms::Text("window_menu_exit");
    Play(P_Setting_Change_RES_PC{kKey, fmt::format(R"({{"language":{}}})", int(app::Language::KO))});
    EXPECT_NE(engine::Terms::Text("window_menu_exit"), english);
    // The language is set for the whole process, so it is put back for the tests that follow.
    engine::Terms::SetLanguage("EN");
}

TEST_F(LinkClientTest, OnlyTheLastDisplayNumberWaitsForTheTable) {
    Connect();
    Play(P_Table_Display_Number_INFO_PC{kKey, 4});
    // Gives the first number time to start waiting for the table before the second replaces it.
    world.StepFor(0.2);
    Play(P_Table_Display_Number_INFO_PC{kKey, 2});
    OpenTable({});
    EXPECT_EQ(Table()->mDisplayNumber, 2);
}

TEST_F(LinkClientTest, AMessageThatCannotBeReadCostsOnlyItself) {
    Connect();
    harness::ExpectError("can't be read");
    Frame cut = *Write(P_Table_Count_INFO_PC{2});
    // One byte short, so the last value can't be read in full.
    cut.pop_back();
    PlayFrame(cut);
    EXPECT_TRUE(Link::Instance()->IsConnected());
}

// --- Ending

TEST_F(LinkClientTest, QuitsFiveSecondsAfterTheLastNewsOfALoss) {
    Connect();
    int silenced = 0;
    const auto silence = client::SilenceSlot.Replace([&] { ++silenced; });
    Play(Table_Disconnect());
    world.StepFor(1);
    EXPECT_TRUE(ShowsText(engine::Terms::Text("krv_soon_end_table")));
    EXPECT_EQ(silenced, 1) << "a machine's tune would go on for 5 s";
    world.StepFor(3);
    // The loss of the link is news too and starts the five seconds again. The first news is 4
    // seconds old by now, so without the new start the window would quit after one more, well
    // before the 4.9 below.
    lobby.Stop();
    ASSERT_TRUE(Until([] { return !Link::Instance()->IsConnected(); }));
    world.StepFor(4.9);
    EXPECT_TRUE(ShowsText(engine::Terms::Text("krv_soon_end_table"))) << "until the end";
    EXPECT_FALSE(world.QuitRequested());
    world.StepFor(0.2);
    EXPECT_TRUE(world.QuitRequested());
}

TEST_F(LinkClientTest, QuitsWhenACheckIsNotAnsweredInThreeSeconds) {
    Connect();
    Link::Send_P_TableToLobby_Connect_Check_REQ_PC();
    // Answered just in time. The next second passes the three-second mark, where a check that was
    // still running would quit. The second check gets no answer.
    world.StepFor(2.9);
    Play(P_TableToLobby_Connect_Check_RES_PC{kKey});
    world.StepFor(1);
    EXPECT_FALSE(world.QuitRequested());
    Link::Send_P_TableToLobby_Connect_Check_REQ_PC();
    world.StepFor(3.1);
    EXPECT_TRUE(world.QuitRequested());
}

TEST_F(LinkClientTest, ConfirmsADroppedRelayOnlyWithATable) {
    Connect();
    // Without a table the request ends in this error, and nothing is confirmed.
    harness::ExpectError("TablePopupController == null");
    Play(P_RelayDisconnected_REQ_PC{kKey, true});
    EXPECT_THAT(Heard<P_RelayDisconnected_RES_PC>(), IsEmpty());
    OpenTable({});
    Play(P_RelayDisconnected_REQ_PC{kKey, true});
    EXPECT_TRUE(Heard<P_RelayDisconnected_RES_PC>().at(0)._isSocketClose);
}

// --- What goes to all windows

TEST_F(LinkClientTest, PaysOnlyForItsOwnReEntry) {
    OpenTable({});
    Table()->mBuyinCurrencyValue = 8'000'00;
    // This goes to all windows, so each has to compare the key with its own; another table's must
    // not cost this player a buy-in.
    Play(P_ReEntry_LobbyToTable_REQ_PC{kKey + 1});
    EXPECT_THAT(Heard<P_Buyin_REQ>(), IsEmpty());
    Play(P_ReEntry_LobbyToTable_REQ_PC{kKey});
    EXPECT_EQ(Heard<P_Buyin_REQ>().at(0)._long_buyinCurrency, 8'000'00);
}

TEST_F(LinkClientTest, BetweenHandsOnlyATickedLeaveAllClosesTheTable) {
    OpenTable({});
    // The same message carries both states of the tick, and an unticked one must not close
    // anything.
    Play(P_ExitAfterHandEnd_AllTable_RES_PC{false});
    EXPECT_THAT(Heard<P_Close_REQ_PC>(), IsEmpty());
    Play(P_ExitAfterHandEnd_AllTable_RES_PC{true});
    EXPECT_EQ(Heard<P_Close_REQ_PC>().at(0)._processID, getpid());
}

TEST_F(LinkClientTest, InAHandLeavingAndSittingOutWaitForItsEnd) {
    OpenTable({.in_hand = true});
    Play(P_ExitAfterHandEnd_AllTable_RES_PC{true});
    EXPECT_TRUE(Table()->mPcIsExitAfterHandEnd);
    EXPECT_THAT(Heard<P_Close_REQ_PC>(), IsEmpty());

    Play(P_Sitout_AllTable_RES_PC{true});
    EXPECT_TRUE(Heard<P_Change_User_Option_REQ>().at(0)._flag);
    // The grant has to be played first: it is what tells the table that the player already sits
    // out next hand, so that the repeated wish sends nothing.
    P_Change_User_Option_RES granted;
    granted._changeTy = P_Change_User_Option_REQ::ChangeType_t::SitoutNextHand;
    granted._flag = true;
    Play(granted);
    Play(P_Sitout_AllTable_RES_PC{true});
    EXPECT_THAT(Heard<P_Change_User_Option_REQ>(), IsEmpty()) << "that would take the wish back";
}

TEST_F(LinkClientTest, WhoIsNotLetGoAfterTheHandKeepsNobodyWaiting) {
    OpenTable({.in_hand = true});
    Play(P_ExitAfterHandEnd_AllTable_RES_PC{true});
    Play(P_Result_INFO());
    // Five seconds after the result the window has asked to be closed, and holds back its word
    // that the hand is over. As nobody closes it, that word goes out within the next five, so the
    // other players can go on.
    world.StepFor(5);
    Settle();
    EXPECT_THAT(Heard<P_Close_REQ_PC>(), SizeIs(1));
    EXPECT_THAT(Heard<P_Stage_End_Complete_REQ>(), IsEmpty()) << "a next hand may cost a blind";
    world.StepFor(5);
    Settle();
    EXPECT_THAT(Heard<P_Stage_End_Complete_REQ>(), SizeIs(1));
}

TEST_F(LinkClientTest, FollowingStopsAtAClosedAccount) {
    Connect();
    std::vector<int> shown;
    social::RelationChanged.Add(&world.ServiceRoot(), [&](int64 user, int) { shown.push_back(int(user)); });
    P_Set_Block_RES reply;
    // The results are taken in order. The first is shown, the second carries the error, and the
    // third is no longer looked at although it succeeded.
    reply.results = {{1, {}}, {2, _e_lcs_err_t(-6001)}, {3, {}}};
    Play(reply);
    EXPECT_THAT(shown, ElementsAre(1));
    world.StepFor(0.5);
    EXPECT_TRUE(ShowsText(engine::Terms::Text("withdrawal_state")));
}

TEST_F(LinkClientTest, TheStreamingBarHasTheCardsAndItsSwitchFollowsTheLobby) {
    OpenTable({.in_hand = true});
    Play(P_Streaming_Bar_Toggle_REQ_PC{true});
    Play(P_Streaming_OnOff_INFO_PC{kKey, true});
    world.StepFor(1);
    world.SetScreenSize({621, 1157});
    world.StepFor(0.1);
    EXPECT_TRUE(Shows("streamedCards/mHoleCards"));
    // The lobby turns the switch off, so the press that follows has to ask for on. A switch that
    // kept a state of its own could ask for the wrong one.
    Play(P_Hand_OnOff_INFO_LobbyToTable_PC{kKey, false});
    EXPECT_FALSE(Table()->mIsShowStremmingHandProtecter);
    Choose("btnCover");
    EXPECT_TRUE(Heard<P_Streaming_OnOff_INFO_PC>().at(0)._isOn);
}

}  // namespace
}  // namespace pc
