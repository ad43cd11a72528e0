// What happens when the lobby is entered, and when its link was restored.
#include "lobby/home/lobby_entry.h"

#include "engine/content/terms.h"
#include "lobby/home/reconnect_popup.h"
#include "lobby/home/table_recovery.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/shop.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "net/session/way_back.h"
#include "table/model/table_info_manager.h"
#include "tests/lobby/home/lobby_test.h"

namespace lobby {
namespace {

class EntryTest : public LobbyTest {
protected:
    void Enter() { app::SceneManager::Instance()->LobbyEntered.Raise(); }
    void Lock(int count) {
        // The numbers tell the tables apart later: Lock(3) makes gs_no 20 to 22 and tourNo 30 to
        // 32.
        List<P_CONN_LockList> tables(count);
        for (int i = 0; i < count; ++i) {
            tables[i].gs_no = 20 + i;
            tables[i].tourNo = 30 + i;
        }
        Data().SetLockList(tables);
    }
    table::TableInfoManager& Slots() { return *table::TableInfoManager::Instance(); }
    using Keys = std::vector<int32>;
};

// The page is kept in a variable and compared again after the requests have gone out, so a home
// page that was closed and opened anew would fail although one is open.
TEST_F(EntryTest, TheHomePageOpensOnceAndTheServerIsAskedForAll) {
    Connect();
    lobby = engine::Layouts::Build<LobbyBase>(canvas);
    Enter();
    EXPECT_EQ(lobby->LobbyType(), LobbyBase::E_LOBBY_TYPE::LOBBYMAIN);
    const auto page = Popups().GetInstantiatePopup(ui::PopupType::LobbyMainPopup);
    EXPECT_TRUE(page);
    world.StepFor(0.1);
    Names asked = Asked();
    // Counted rather than merely looked for, because the lobby that was built and the entry that
    // was raised could both ask for the slots.
    EXPECT_EQ(std::count(asked.begin(), asked.end(), "SLOT_INFO_LIST_REQ"), 1);
    for (const char* request : {"Get_Balance_REQ", "Live_Event_REQ", "Get_Shop_Special_List_REQ",
                                "Get_Shop_Special_UserInfo_List_REQ", "InBox_Cnt_REQ_V2"})
        EXPECT_THAT(asked, Contains(request));
    EXPECT_EQ(Popups().GetInstantiatePopup(ui::PopupType::LobbyMainPopup), page);

    // The rest follows the shop's answer, step by step.
    Receive(P_Get_Shop_Special_List_RES());
    // Asked() empties the list of what was sent, so each check sees just what the last answer set
    // off.
    EXPECT_THAT(Asked(), ElementsAre("Get_Lobby_Info_REQ"));
    Receive(P_Get_Lobby_Info_RES());
    asked = Asked();
    EXPECT_THAT(asked, Contains("Rake_Reward_TP_Info_REQ"));
    EXPECT_THAT(asked, Contains("PupUpList_REQ"));

    // With the mission list open, the same lobby answer must not ask for the popups again.
    ui::ShowMissionListPopup(ui::enums::MissionListPopup::E_MISSION_TAP_TYPE::SHARKROAD);
    Receive(P_Get_Lobby_Info_RES());
    EXPECT_THAT(Asked(), Not(Contains("PupUpList_REQ")));
}

TEST_F(EntryTest, AfterALostLinkNothingIsAskedTwice) {
    Open();
    // The locked tables stand for what is still to be rejoined. Entering while the link is lost
    // must neither send the usual questions nor use up these two entries.
    Lock(2);
    session::WayBack::Instance()->OnLinkLost();
    Enter();
    EXPECT_THAT(Asked(), Not(Contains("Get_Balance_REQ")));
    EXPECT_EQ(Data().GetLockList().size(), 2u);

    // Wherever the way back began, it ends in the lobby.
    Data().SetLockList({});
    // The list was emptied first, so there is no table to return to and the restored link leads to
    // the ordinary entry with its questions.
    session::WayBack::Instance()->Restored.Raise();
    EXPECT_THAT(Asked(), Contains("Get_Balance_REQ"));
}

TEST_F(EntryTest, TablesAreRejoined) {
    Connect();
    // Key 1 is taken before the tables come, so the three of them get the keys 2, 3 and 4. The
    // third one has i = 2, which is why key 4 must lead to tournament 30 + 2 = 32.
    Slots().AddReserveTableIndex(1);
    Lock(3);
    RejoinTables();
    EXPECT_THAT(Sent(), ElementsAre("GS_Info_REQ"));
    const auto request = Last<P_GS_Info_REQ>();
    ASSERT_EQ(request.reqDataList.size(), 3u);
    EXPECT_EQ(request.reqDataList[0].gs_no, 20);
    EXPECT_EQ(request.reqDataList[0].relay_client_key, 2);
    EXPECT_EQ(request.reqDataList[2].relay_client_key, 4);
    EXPECT_EQ(Network().tables.GetTableDataInfo(4)->_tournamentNumber, 32);
    // Rejoining uses the list up; otherwise the next call would ask for the same tables again.
    EXPECT_THAT(Data().GetLockList(), IsEmpty());

    // One more finds no place.
    Lock(1);
    RejoinTables();
    EXPECT_THAT(Sent(), IsEmpty());
    EXPECT_EQ(Answer(), engine::Terms::Text("gamewindow_limit"));
}

// The server doesn't say where it is. After the next sign-in, he may have none any more.
TEST_F(EntryTest, TheQuestionAboutASeatGoesWithItsLink) {
    Connect();
    Lock(1);
    RejoinTables();
    // Nobody answers the request, and within these 13 seconds the player gets a box with a choice.
    world.StepFor(13);
    EXPECT_TRUE(Shows("btn_DualType_Right"));
    // A new number means a new link. The box belongs to the old one and must go without being
    // answered.
    ++session::NetworkManager::link_number;
    world.StepFor(1);
    EXPECT_FALSE(Shows("btn_DualType_Right"));
}

TEST_F(EntryTest, OfTooManyTablesThePlayerChooses) {
    Connect();
    Lock(5);
    RejoinTables();
    EXPECT_THAT(Sent(), IsEmpty());
    // Answer() gives "no box" when none is open, so this checks that the player was told something
    // before the list is looked at.
    EXPECT_NE(Answer(), "no box");
    const auto bag = BagOf(ui::PopupType::LockList);
    const auto* tables = bag.GetObject<List<P_CONN_LockList>>("locklist");
    // An assertion that ends the test, because the next line reads through the pointer.
    ASSERT_TRUE(tables);
    EXPECT_EQ(tables->size(), 5u);
}

TEST_F(EntryTest, BothNewsOfTheVenueAreTold) {
    Data().Check_JoinReject = Data().Check_Pub_out = true;
    LobbyEntry::Instance()->AfterUppProcess();
    // Both flags are set at once, yet the boxes come one after the other, the expulsion first. The
    // third call proves that no further box waits behind them.
    EXPECT_EQ(Answer(), engine::Terms::Text("setting_agentcode_input_expulsion"));
    EXPECT_EQ(Answer(), engine::Terms::Text("setting_agentcode_input_deny"));
    EXPECT_EQ(Answer(), "no box");
}

TEST_F(EntryTest, EveryoneWhoWaitsHearsOfTheRakeReward) {
    std::vector<bool> heard;
    const auto hear = [&](bool read) { heard.push_back(read); };
    const auto entry = LobbyEntry::Instance();
    entry->AskForRakeReward(hear);
    // The second caller comes before there is an answer. One reply must call both, once each.
    entry->AskForRakeReward(hear);
    P_Rake_Reward_TP_Info_RES reply;
    reply.data.rake_point = 70;
    Arrive(reply);
    EXPECT_THAT(heard, ElementsAre(true, true));
    EXPECT_EQ(Data().MyRake_Info.rake_point, 70);

    // A failed answer still calls the one who waits, so heard grows to 3, but its 0 must not
    // replace the 70 points known from before.
    reply.errCd = _e_lcs_err_t::common_server;
    reply.data.rake_point = 0;
    entry->AskForRakeReward(hear);
    Arrive(reply);
    EXPECT_EQ(heard.size(), 3u);
    EXPECT_EQ(Data().MyRake_Info.rake_point, 70);
}

// --- The link is lost

using ui::ReconnectType;

class ReconnectTest : public EntryTest {
protected:
    bool Pressable(const char* button) { return Shows(button); }
    session::WayBack& way_back = *session::WayBack::Instance();
};

// Nothing that closes popups ends it, and it is back in the next frame.
TEST_F(ReconnectTest, ThePopupShowsHowItStandsAndNothingElse) {
    Open();
    way_back.OnSignedIn();
    way_back.OnLinkLost();
    // The popups are closed in each round, and one second later the reconnect popup must be there
    // again. The button has to be hidden up to second 16 and shown at 18; second 17 is the moment
    // of the change, so either state passes there.
    for (int second = 1; second <= 18; ++second) {
        Popups().CloseAllPopup();
        world.StepFor(1);
        EXPECT_TRUE(IsOpen(ui::PopupType::Reconnect));
        if (second != 17) EXPECT_EQ(Pressable("_goRetryButtons"), second > 17) << second;
    }
    // Four tries were made in these 18 seconds. Reading the story also empties it, so the next
    // count starts from zero.
    EXPECT_THAT(Story(), ElementsAre("LS_Reconnect", "LS_Reconnect", "LS_Reconnect", "LS_Reconnect"));

    // The player's first try is one more of these, the second one a new login.
    Press("_goRetryButtons/_textTry");
    world.StepFor(1);
    EXPECT_FALSE(Pressable("_goRetryButtons"));
    // With the second before it this makes 18 again, enough for another round of four tries.
    world.StepFor(17);
    EXPECT_EQ(Story().size(), 4u);
    Press("_goRetryButtons/_textTry");
    world.StepFor(1);  // the link that may be up ends first
    EXPECT_THAT(Story(), ElementsAre("intro"));
    EXPECT_FALSE(IsOpen(ui::PopupType::Reconnect));
}

TEST_F(ReconnectTest, ASuccessRestoresTheTables) {
    Open();
    way_back.OnLinkLost();
    world.StepFor(6);
    scene = ui::SceneType::GameRoom;
    // Two tables are locked below. If this key survived the new sign-in, three would be reserved
    // instead of two.
    Slots().AddReserveTableIndex(1);  // of the lost link
    Lock(2);
    way_back.OnSignedIn();
    EXPECT_THAT(Asked(), Contains("GS_Info_REQ"));
    EXPECT_EQ(Slots().GetReserveTableIndexList().size(), 2u) << "without that of the lost link";
    EXPECT_FALSE(Network()._relogin);
    // Drops the tries made so far, so that the check at the end sees just what came after the
    // success.
    Story();
    world.StepFor(2);
    EXPECT_FALSE(IsOpen(ui::PopupType::Reconnect));
    // Longer than a whole round of tries, so a timer that was still running would show up in the
    // story.
    world.StepFor(20);
    EXPECT_THAT(Story(), IsEmpty());
}

TEST_F(ReconnectTest, OnlyAfterASuccessATouchClosesIt) {
    scene = ui::SceneType::Intro;
    // Opens the popup in the given state, touches it and tells whether it has closed half a second
    // later. The popup of the state before may still be open when the next one is shown.
    const auto touch = [&](ReconnectType type) {
        ui::ShowReconnectPopup(type);
        Popups().GetInstantiatePopup(ui::PopupType::Reconnect)->Perform("OnClickDontTouch");
        world.StepFor(0.5);
        return !IsOpen(ui::PopupType::Reconnect);
    };
    EXPECT_FALSE(touch(ReconnectType::Reconnecting));
    // The back key of the phone must not get rid of it either.
    EXPECT_FALSE(Popups().OnAOSBack());
    EXPECT_FALSE(touch(ReconnectType::Fail));
    EXPECT_TRUE(touch(ReconnectType::Success));
}

}  // namespace
}  // namespace lobby
