// A seated player loses the link, and one answer on the way back doesn't come as it should.
#include "net/session/way_back.h"
#include "net/session/network_manager.h"
#include "table/model/table_info_manager.h"
#include "tests/harness/play_test.h"
#include "tests/harness/windows/table_windows.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

constexpr double kPatience = 15;  // seconds until the player is back at the table

bool HasSeat() { return table::TableInfoManager::Instance()->GetMySeatTableNumbur() != 0; }

class WayBack : public harness::PlayTest, public testing::WithParamInterface<harness::Device> {
protected:
    WayBack() : PlayTest(1, GetParam()) {
        EnterLobby();
        Scenario("features off\nhouse quick");
        Do(IsPc() ? "press _btnTableList_holdem\npress _btn_enterGroup\nwindow 1" : "press enterGameButton",
           "lobby", 20);
        Do("until _btnOK\n  try _btnEmptyState\n  wait 0.5\nend\npress _btnOK", "table", 240);
        EXPECT_TRUE(Until([this] { return IsBack(); }));
    }

    bool IsAtTable() {
        if (!IsPc()) return HasSeat();
        return WindowCount() == 1 && Window(1)->Ask([] { return HasSeat(); });
    }
    bool IsBack() {
        const auto network = session::NetworkManager::Instance();
        return network->IsLsConnected() && !network->_relogin &&
               !ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::Reconnect) && IsAtTable();
    }
    // Seconds until the player is back at the table; without end if he isn't for long.
    double LoseLink(const std::string& fault) {
        Scenario(fault);
        CutLink();
        const double start = Client().clock.RealTime();
        EXPECT_TRUE(Until([this] { return !IsBack(); }));
        return Until([this] { return IsBack(); }) ? Client().clock.RealTime() - start : INFINITY;
    }
};

TEST_P(WayBack, OneBadAnswerKeepsNobodyAwayFromTheTable) {
    std::vector<std::string> faults{"", "link silent\nafter 3 link normal"};
    for (const char* answer : {"Check_Version", "Make_TK", "Get_Config", "CONN_Login"}) {
        for (const char* fault : {"never", "code -1116"})
            faults.push_back(fmt::format("reply {} {}", answer, fault));
    }
    // It says where his table is, or for once doesn't.
    for (const char* fault : {"never", R"(code -1116 {"gsInfoList": []})"})
        faults.push_back(fmt::format("reply GS_Info {}", fault));
    for (const std::string& fault : faults) {
        EXPECT_LE(LoseLink(fault), kPatience) << fault;
        Wait(3);
    }
}

// He is told that his seat is kept, and gets there by a press.
TEST_P(WayBack, WhoseTableDoesntComeCanAskAgain) {
    for (const char* fault :
         {R"(reply GS_Info code -1116 {"gsInfoList": [{"relay_client_key": 1}, {"relay_client_key": 2}]})",
          "reply GS_Info always code -1116", "reply GS_Info always never", "reply Connect never",
          "after 0.5 drop relays"}) {
        SCOPED_TRACE(fault);
        if (IsPc()) GoToLobby();
        Scenario(fault);
        CutLink();
        Do("until btn_DualType_Right\n  try btn_single\n  wait 0.5\nend\nexpect text @pc_table_died_seat",
           "refused", 60);
        EXPECT_FALSE(IsAtTable());
        Scenario("reply GS_Info normal");
        Press("btn_DualType_Right");
        EXPECT_TRUE(Until([this] { return IsBack(); }));
        Wait(3);
    }
}

TEST_P(WayBack, WhoseTableDoesntComeWhenHeAsksCanAskOnceMore) {
    const char* const question = "until btn_DualType_Right\n  wait 0.5\nend\nexpect text @pc_table_died_seat";
    for (const char* fault : {"reply Connect never", "after 0.5 drop relays"}) {
        SCOPED_TRACE(fault);
        if (IsPc()) GoToLobby();
        Scenario("drop relays");
        Do(question, "lost", 60);
        Scenario(fault);
        Press("btn_DualType_Right");
        Wait(1);
        Do(question, "in vain", 60);
        Press("btn_DualType_Right");
        EXPECT_TRUE(Until([this] { return IsBack(); }));
        Wait(3);
    }
}

// The second time, the table isn't open yet: nobody has said where it is, or its session has just begun.
TEST_P(WayBack, LostTwiceInARowItStillLeadsToTheTable) {
    if (IsPc()) return;  // there it has a window of its own
    for (const double pause : {0.3, 0.36, 0.45, 0.6, 1.0}) {
        Scenario(fmt::format("drop links\nafter {} drop links", pause));
        Wait(3);
        EXPECT_TRUE(Sees("_btnMenu")) << pause;
    }
}

TEST_P(WayBack, ASlowNetworkLeadsBackToo) {
    const auto network = session::NetworkManager::Instance();
    // The sandbox also waits between two answers.
    for (const auto& [late, patience] : {std::pair(1.5, kPatience), std::pair(3.0, 40.0)}) {
        Scenario(fmt::format("link late {}", late));
        CutLink();
        EXPECT_TRUE(Until([&] { return network->_relogin; }));
        EXPECT_TRUE(Until([&] { return !network->_relogin; }, patience)) << late;
    }
}

// Until he is signed in, his buttons would send nothing, so no turn hides that the client is still trying.
TEST_P(WayBack, ATurnHidesNoSlowWayBack) {
    if (IsPc()) return;  // it is shown in the lobby's window
    Do("until fold/_actionBtns\n  try _toggleDirectJoin\n  wait 0.3\nend", "turn", 240);
    Scenario("link late 1");
    CutLink();
    const auto way = session::WayBack::Instance();
    ASSERT_TRUE(Until([&] { return way->GetState() == session::WayBack::State::signing_in; }));
    while (way->IsTrying()) {
        const auto popup = ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::Reconnect);
        ASSERT_TRUE(popup && popup->InSight());
        Wait(0.1);
    }
}

TEST_P(WayBack, AtATableTheLobbysPagesOutliveALostLink) {
    if (IsPc()) return;  // there the lobby has a window of its own
    Do("press _btnMenu\npress Lobby\npress tile_mtt\npress Item_MTT_NormalInfo0/btn_info\n"
       "expect widget btn_regist\n"
       "until fold/_actionBtns\n  try _toggleDirectJoin\n  wait 0.3\nend\npress fold/_actionBtns",
       "turn", 240);
    LoseLink("");
    Do("press _btnMenu\npress Lobby\nexpect widget btn_regist");
}

TEST_P(WayBack, UnsavedSettingsOutliveALostLink) {
    if (IsPc()) return;
    Do("press _btnMenu\npress Setting\npress vibration/toggle_\nexpect widget btnSaveSettings", "table", 60);
    LoseLink("");
    Do("expect widget btnSaveSettings\npress btnSaveSettings\nexpect widget _btnMenu", "settings", 60);
}

class WatchedTable : public harness::PlayTest {
protected:
    static int32_t Tables() { return table::TableInfoManager::Instance()->GetTableCount(); }
};

// Like one where he sits.
TEST_F(WatchedTable, ComesBackBehindTheLobby) {
    EnterLobby();
    Scenario("features off\nhouse quick");
    Do("press enterGameButton\nexpect widget _btnMenu\nwait 1\npress _btnMenu\npress Lobby\nwait 1", "lobby",
       60);
    ASSERT_EQ(Tables(), 1);
    for (const char* lost : {"drop links", "drop links\nafter 0.3 drop links"}) {
        Scenario(lost);
        EXPECT_TRUE(Until([] { return Tables() == 0; }));
        EXPECT_TRUE(Until([] { return Tables() == 1; }));
        Wait(3);
        EXPECT_FALSE(Sees("_btnMenu")) << lost;
    }
}

INSTANTIATE_TEST_SUITE_P(Devices, WayBack, testing::Values(harness::Device::kPhone, harness::Device::kPc),
                         [](const auto& device) {
                             return device.param == harness::Device::kPc ? "Pc" : "Phone";
                         });

}  // namespace
}  // namespace app
