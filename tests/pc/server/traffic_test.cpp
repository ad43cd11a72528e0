// What passes between the windows and the servers, and among the windows.
#include "app/game_setting_manager.h"
#include "app/streaming_mode.h"
#include "commands/command_manager.h"
#include "commands/command_row.h"
#include "net/packets/game/hand.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/network_manager.h"
#include "net/session/receipt.h"
#include "net/session/request_rule.h"
#include "pc/desktop/sorted_places.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/popup_windows.h"
#include "pc/link/messages/streaming.h"
#include "pc/lobby/server/open_ends.h"
#include "pc/lobby/server/reply_routes.h"
#include "pc/lobby/server/window_handlers.h"
#include "pc/lobby/streaming/lobby_live_popup.h"
#include "sandbox/lobby/ring_games.h"
#include "table/model/pc_tables.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/pc/server/server_fixture.h"

namespace pc {
namespace {

using namespace packets;
using testing::ElementsAre;

// Goes through the whole message table, so a new row without a handler fails here by name. A row
// with a record needs a window handler, while any other row stands for a packet copy and needs a
// request rule. The handshake is left out.
TEST(HandlersTest, EveryMessageToTheLobbyIsHandled) {
    for (const Row& row : Rows()) {
        if (!row.Goes(Direction::kToLobby) || row.name == "Table_Connect_Complete_PC") continue;
        if (row.record)
            EXPECT_TRUE(FindWindowHandler(row)) << row.name;
        else
            EXPECT_NO_THROW(session::FindRequestRule(row.pid, false)) << row.name;
    }
}

// Without a copy, a table's packet would be lost on the way to its window.
TEST(HandlersTest, EveryPacketThatARowPassesOnHasACopy) {
    // Joins two tables: a receipt whose command row is marked for a window must also have a link
    // row in the direction of the window.
    for (const session::Receipt& receipt : session::AllReceipts()) {
        const commands::Row* row = commands::FindRow(receipt.packet);
        if (row && row->for_window)
            EXPECT_TRUE(FindByPacketId(receipt.packet, Direction::kToWindow)) << receipt.Name();
    }
}

// Opens three tables before each test. The members are initialised in the order of their
// declaration, so first, second and third are also the first three entries of windows, and the
// counts from Got can be read in that order.
class TrafficTest : public ServerTest {
protected:
    // How many of that message each window has got since the last call.
    std::vector<int> Got(std::string_view name) {
        // Ten frames give a message time to pass through the lobby and over the link before it is
        // counted.
        Frames(10);
        std::vector<int> counts;
        for (FakeWindow& window : windows) {
            counts.push_back(window.Count(name));
            // Drops messages of every name, not just the counted one. A test that wants to look at
            // another message with Last has to do so before this call or make it arrive again.
            window.received.clear();
        }
        return counts;
    }

    FakeWindow& first = OpenTable();
    FakeWindow& second = OpenTable();
    FakeWindow& third = OpenTable();
};

TEST_F(TrafficTest, ARequestGoesToTheSendersOwnTableWhateverKeyItNames) {
    // The request names the third table but comes over the second window's link, and the link
    // decides: the counts are 0, 1, 0.
    second.Ask(P_App_Req_Table_Data_Info_REQ{}, third.gcKey);
    Frames(2);
    EXPECT_FALSE(ui::PopupManager::Instance()->IsShowLoadingUI()) << "the lobby doesn't wait with it";
    EXPECT_THAT(Got("P_App_Req_Table_Data_Info_RES_PC"), ElementsAre(0, 1, 0));

    P_User_Img_REQ pictures;
    pictures.gc_key = int32(third.gcKey);
    first.Ask(pictures, third.gcKey);
    EXPECT_THAT(Got("P_User_Img_RES_PC"), ElementsAre(1, 0, 0));

    P_Setting_Change_REQ settings;
    // Sends the current settings back unchanged, because only the spread of the answer matters
    // here.
    settings.settingData = engine::JsonText(app::GameSettingManager::Instance()->GetSettingData());
    first.Ask(settings, first.gcKey);
    EXPECT_THAT(Got("P_Setting_Change_RES_PC"), ElementsAre(1, 1, 1)) << "or the others would save old ones";

    int64 slot_key = 0;
    // Stands in for the relay to the server and notes the key that the lobby passes on. The window
    // claims 99, yet its own key has to come out.
    const auto slots = RelaySlotRequest.Replace([&](Packet&, int64 gcKey) { slot_key = gcKey; });
    third.Ask(P_SLOT_LEAVE_REQ{}, 99);
    Frames();
    EXPECT_EQ(slot_key, third.gcKey);

    harness::ExpectError("can't read a window's message");
    // Five bytes that make no message. The valid request that follows on the same link shows that
    // the window is still connected and heard.
    first.SendFrame({1, 2, 3, 4, 5});
    first.Send(P_Comeback_AllTable_REQ_PC{});
    EXPECT_THAT(Got("P_Comeback_AllTable_RES_PC"), ElementsAre(1, 1, 1)) << "garbage drops nobody";
}

// As after a hung lobby, whose windows have lived on.
TEST_F(TrafficTest, AnAnswerThatCrossesTheEndOfItsTurnGoesNoFurther) {
    first.Ask(P_Select_REQ{}, first.gcKey);
    second.Ask(P_Select_REQ{}, second.gcKey);
    // The news that ends the first table's turn is sent once a frame for five frames, while both
    // answers are under way. Only the first window's answer is overtaken, so the second still gets
    // its own.
    for (int i = 0; i < 5; ++i) {
        SendTablePacket(Lobby(), P_Select_INFO{}, first.gcKey);
        Frames(1);
    }
    EXPECT_THAT(Got("P_Select_RES_PC"), ElementsAre(0, 1, 0));
    // The dropped answer must leave no mark on the window: the next request is answered as usual.
    first.Ask(P_Select_REQ{}, first.gcKey);
    EXPECT_THAT(Got("P_Select_RES_PC"), ElementsAre(1, 0, 0)) << "of a later turn";

    // After a silence of the network, that news may still lie behind others.
    for (int i = 0; i < 8; ++i) Scenario("push RingGame_Group_Change_INFO");
    Frames(1);
    first.Ask(P_Select_REQ{}, first.gcKey);
    second.Ask(P_Select_REQ{}, second.gcKey);
    Frames(3);
    // Sent just once this time and after eight other pushes, yet it still has to stop the first
    // window's answer.
    SendTablePacket(Lobby(), P_Select_INFO{}, first.gcKey);
    Frames(10);
    EXPECT_THAT(Got("P_Select_RES_PC"), ElementsAre(0, 1, 0));
}

TEST_F(TrafficTest, OverlappingFollowsAreEachAnsweredToWhoAsked) {
    Scenario("reply Set_Follower always never");  // the replies below are made by hand
    harness::AllowError("Set_Follower");
    // Runs frames after each request, so the lobby gets them in the order of the calls.
    const auto ask = [&](auto& window, int64 player) {
        P_Set_Follower_REQ request;
        request.target_user_nos = {player};
        window.Ask(request, window.gcKey);
        Frames();
    };
    // The replies name only the player, not the window, so the lobby has to remember who asked for
    // whom.
    const auto answer_goes_to = [&](int64 player) {
        P_Set_Follower_RES reply;
        reply.results = {{player}};
        Arrive(reply);
        return Got("P_Set_Follower_RES_PC");
    };
    // Two windows wait for player 7 and one for player 8. The reply for 8 overtakes the older
    // request and goes to the first window, 9 matches nobody, and 7 goes to the third window,
    // which asked before the second.
    ask(third, 7);
    ask(first, 8);
    ask(second, 7);
    EXPECT_THAT(answer_goes_to(8), ElementsAre(1, 0, 0));
    EXPECT_THAT(answer_goes_to(9), ElementsAre(0, 0, 0)) << "the lobby's own";
    EXPECT_THAT(answer_goes_to(7), ElementsAre(0, 0, 1));
    // The second window's request for player 7 is still open here and has to lapse during this
    // wait. The same reply then finds no taker.
    Wait(11);
    EXPECT_THAT(answer_goes_to(7), ElementsAre(0, 0, 0)) << "the second window has given up";
}

TEST_F(TrafficTest, ASecondRegistrationIsRefusedInItsOwnWindow) {
    Scenario("reply MTT_Registration always never");
    harness::AllowError("MTT_Registration");
    P_MTT_Registration_REQ request;
    request.tournament_id = 5;
    first.Ask(request, first.gcKey);
    // Brings the first request to the lobby before the second is sent. As its reply never comes,
    // it is still pending when the other window tries.
    Frames();
    second.Ask(request, second.gcKey);
    EXPECT_THAT(Got("P_Registration_Pending_NOTI_PC"), ElementsAre(0, 1, 0));
}

TEST_F(TrafficTest, TournamentNewsFindTheirWindowsAndZeroFindsNone) {
    // Makes two of the three ring tables pass for tables of one tournament, so news can be told
    // apart by tournament, by table and by key.
    RecordOf(first)->_tournamentID = RecordOf(third)->_tournamentID = 77;
    P_MTT_InGame_Ranking_Change_INFO ranking;
    // Sent with its default number. The second table belongs to no tournament, and it must not be
    // found by that.
    Arrive(ranking);
    EXPECT_THAT(Got("P_MTT_InGame_Ranking_Change_INFO_PC"), ElementsAre(0, 0, 0));
    ranking.tour_no = 77;
    Arrive(ranking);
    EXPECT_THAT(Got("P_MTT_InGame_Ranking_Change_INFO_PC"), ElementsAre(1, 0, 1));

    // Arrives for the third table alone but concerns the tournament, so the first window gets it
    // too.
    SendTablePacket(Lobby(), P_TGM_Rank_INFO{}, third.gcKey);
    EXPECT_THAT(Got("P_TGM_Rank_INFO_PC"), ElementsAre(1, 0, 1));

    P_SNG_Prize_Change_INFO prizes;
    prizes.table_no = int32(RecordOf(second)->_tableNo);
    Arrive(prizes);
    EXPECT_THAT(Got("P_SNG_Prize_Change_INFO_PC"), ElementsAre(0, 1, 0));

    P_SNG_Blinds_RES blinds;
    blinds.table_no = prizes.table_no;
    Arrive(blinds);
    EXPECT_THAT(Got("P_SNG_Blinds_RES_PC"), ElementsAre(0, 1, 0));
    blinds.errCd = decltype(blinds.errCd)(-2205);
    Arrive(blinds);
    EXPECT_THAT(Got("P_SNG_Blinds_RES_PC"), ElementsAre(0, 0, 0)) << "a refusal stays in the lobby";

    P_Buyin_Ticket_Check_RES tickets;
    // Two windows play tournament 77, but this answer goes to just one of them, the first.
    tickets.tour_no = 77;
    Arrive(tickets);
    EXPECT_THAT(Got("P_Buyin_Ticket_Check_RES_PC"), ElementsAre(1, 0, 0));

    P_Mission_Shark_Complete_NTF mission;
    mission.gc_key_ = second.gcKey;
    Arrive(mission);
    EXPECT_THAT(Got("P_Mission_Shark_Complete_NTF_PC"), ElementsAre(0, 1, 0));

    P_Table_Data_INFO pick_and_go;
    pick_and_go.png_option_no = 3;
    // Run directly with the third table's key. The command has two effects: it passes the packet
    // to that window and notes the option number 3 in its record.
    commands::Command(std::make_shared<P_Table_Data_INFO>(pick_and_go), third.gcKey).RunCommand();
    EXPECT_THAT(Got("P_Table_Data_INFO_PC"), ElementsAre(0, 0, 1));
    EXPECT_EQ(RecordOf(third)->_spinAndGoOptionNo, 3);

    // Names the first table's key, but the answer belongs to the window that asked.
    second.Send(P_Show_SitAndGo_Info_Popup_REQ_PC{first.gcKey, 5});
    EXPECT_THAT(Got("P_Show_SitAndGo_Info_Popup_RES_PC"), ElementsAre(0, 1, 0));
}

TEST_F(TrafficTest, AMoveKeepsTheWindowAndARefusedOneIsToldThere) {
    Wait(10);
    const uint32 before = RecordOf(first)->_tableNo;
    P_RingGame_Table_Move_GS_Info_REQ move;
    move.si_no = _e_si_no::HO_NORMAL;
    move.gameOptinNo = int32(sandbox::RingGameOptions().front()._gameOptionNo);
    // Names the second table, and the request claims key 0. The move still has to be that of the
    // first window, which sends it.
    move.relay_client_key = int32(second.gcKey);
    // Holds for one reply only, so the same request goes through when it is sent again below.
    Scenario("reply RingGame_Table_Move_GS_Info code -2205");
    first.Ask(move, 0);
    EXPECT_THAT(Got("P_RingGame_Table_Move_GS_Info_RES_PC"), ElementsAre(1, 0, 0));
    EXPECT_TRUE(HasSession(first.gcKey));

    first.Ask(move, 0);
    ASSERT_TRUE(Until([&] { return first.Last<P_RelayDisconnected_REQ_PC>(); }, 1));
    // The lobby asks the window about the lost connection in the middle of the move. The test has
    // to answer for the window, as nothing else does.
    first.Send(P_RelayDisconnected_RES_PC{first.gcKey, false});
    Wait(7);
    EXPECT_THAT(Got("P_Table_Enter_Start_INFO_PC"), ElementsAre(1, 0, 0));
    ASSERT_TRUE(RecordOf(first));
    // The record is still found under the same key, but now holds another table number: the window
    // was kept and its table exchanged.
    EXPECT_NE(RecordOf(first)->_tableNo, before);
}

TEST_F(TrafficTest, AnOpenTableIsntOpenedAgainAndThePlayerIsToldOnce) {
    RecordOf(third)->_tournamentID = 77;
    // The third window already shows tournament 77, so it is called to the front and no new one is
    // started.
    first.Send(P_Table_Open_REQ_PC{_e_si_no::HO_TOURNEY, 1, 77, 5});
    EXPECT_THAT(Got("P_Table_Focus_REQ_PC"), ElementsAre(0, 0, 1));
    EXPECT_EQ(Windows().desktop.foreground, third.handle) << "and gets the keys";

    first.Send(P_MTT_Open_Table_REQ_PC{._tableNumber = int32(RecordOf(second)->_tableNo)});
    Wait(1);
    const auto box = Client().FindFirst<ui::CommonPopup>();
    ASSERT_TRUE(box);
    // With the box gone, a second one would now be found, which is how the test knows that there
    // was only one.
    box->GetObject().Destroy();
    EXPECT_FALSE(Client().FindFirst<ui::CommonPopup>());
    // Keys 1 to 3 are in use, so 4 being free shows that neither request has taken a key.
    EXPECT_EQ(Lobby().GetEmptyTableIndex(), 4);
}

TEST_F(TrafficTest, TwoWindowsThatOpenTablesAtOnceGetTwoKeys) {
    // Holds back the answers, so the second request comes while the first is still waiting and its
    // key isn't yet in use by an open table.
    Scenario("reply GS_Info always late 1");
    const int32 table = int32(RecordOf(third)->_tableNo);
    first.Send(P_Table_Open_REQ_PC{_e_si_no::HO_NORMAL, 1, 0, table + 100});
    second.Send(P_Table_Open_REQ_PC{_e_si_no::HO_NORMAL, 1, 0, table + 101});
    Frames();
    // Had both requests got the same key, the later table number would have replaced the earlier
    // and the set would hold one entry. Being sorted, it leaves open which window got which key.
    std::set<int32> asked;
    for (const int64 gcKey : {4, 5})
        if (const auto* info = session::NetworkManager::Instance()->tables.GetTableDataInfo(gcKey))
            asked.insert(info->_tableNumber);
    EXPECT_THAT(asked, ElementsAre(table + 100, table + 101));
}

TEST_F(TrafficTest, AllHearWhetherThePlayerSitsOutEverywhere) {
    SitDown(second);
    Frames();
    EXPECT_FALSE(third.Last<P_AllTable_Sitout_INFO_PC>()->_isAllSitout);
    // Of the three tables only the second has a seated player, so his sitting out there is enough.
    table::PcLobby->SetTableState(second.gcKey, _e_seat_state_t::SD_SITOUT, true);
    Frames();
    EXPECT_TRUE(third.Last<P_AllTable_Sitout_INFO_PC>()->_isAllSitout) << "the other two are only watched";

    SitDown(first);
    table::PcLobby->AddSiNumber(first.gcKey, _e_si_no::HO_TOURNEY);
    Frames();
    // Last takes the newest message, so a false sent while the first table still counted as a ring
    // game doesn't matter.
    EXPECT_TRUE(third.Last<P_AllTable_Sitout_INFO_PC>()->_isAllSitout) << "a tournament goes its own way";
}

TEST_F(TrafficTest, TheFocusGoesRoundAndWindowsAreLinedUpInDisplayOrder) {
    // The flag gives the direction. Forward from the third window wraps to the first, and backward
    // from the first wraps to the third.
    third.Send(P_Table_Focus_Change_REQ_PC{third.gcKey, true});
    EXPECT_THAT(Got("P_Table_Focus_REQ_PC"), ElementsAre(1, 0, 0));
    EXPECT_EQ(Windows().desktop.foreground, first.handle);
    first.Send(P_Table_Focus_Change_REQ_PC{first.gcKey, false});
    EXPECT_THAT(Got("P_Table_Focus_REQ_PC"), ElementsAre(0, 0, 1));

    MadeUpDesktop& desktop = Windows().desktop;
    const auto left = [&](const FakeWindow& window) { return desktop.windows.at(window.handle).rect.Left; };
    // Cascading puts the first table last in the stack and further right than the third. Tiling
    // below runs the other way, from left to right.
    Lobby().TableSort(Table_Sort_Type::Cascade);
    EXPECT_EQ(desktop.stack.back(), first.handle);
    EXPECT_GT(left(first), left(third));

    second.Send(P_Table_Sort_REQ_PC{second.gcKey, uint8(Table_Sort_Type::Tile)});
    Frames();
    EXPECT_LT(left(first), left(second));
    EXPECT_LT(left(second), left(third));

    // Another window has taken the first free place meanwhile. The lobby must not write over that.
    Kill(second);
    ASSERT_TRUE(SortedPlaces::Claim(4711, false));
    Kill(third);
    std::vector<WindowHandle> owners;
    for (const _SortTable_info& place : SortedPlaces::Read()) owners.push_back(place.table_inptr);
    // The second window's end frees the middle place, 4711 takes it, and the third window's end
    // frees the last. Had the lobby written back its own older list, 4711 would be gone.
    EXPECT_THAT(owners, ElementsAre(first.handle, 4711, 0));
}

TEST_F(TrafficTest, StreamingReachesOldAndNewWindowsAndTheLivePopupFollowsThem) {
    app::StreamingMode::Instance()->SetStreamingMode(true);
    EXPECT_THAT(Got("P_Streaming_OnOff_INFO_PC"), ElementsAre(1, 1, 1));
    // Not OpenTable, which would clear the notes and with them the streaming message that the new
    // window gets on its own.
    FakeWindow& late = Greet(StartTable());
    // Names the first table's key, yet the name is filed under the sender's.
    late.Send(P_Table_Name_REQ_PC{first.gcKey, "Late table"});
    Frames();
    EXPECT_TRUE(late.Last<P_Streaming_OnOff_INFO_PC>()->_isOn);
    EXPECT_EQ(StreamingManager::Instance()->GetStreamingTableList().at(late.gcKey).name, "Late table");
    EXPECT_EQ(LobbyLivePopup::Find()->GetTableIndexByGCKey(late.gcKey), 3);

    Kill(first);
    // The popup counts from 0, so the fourth table stood at 3 and moves up to 2 when the first one
    // ends.
    EXPECT_EQ(LobbyLivePopup::Find()->GetTableIndexByGCKey(late.gcKey), 2);
}

}  // namespace
}  // namespace pc
