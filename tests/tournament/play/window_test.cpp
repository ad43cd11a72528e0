// A tournament in a table window of the PC program, which is a process of its own.
#include "sandbox/server/world.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "tests/harness/play_test.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

class TournamentWindow : public harness::PcPlayTest {
protected:
    void FoldUntil(const std::string& widget) {
        Do("until " + widget + "\ntry _btnComeback\ntry fold/_actionBtns\nwait 0.5\nend\nwait 0.6", "script",
           180);
    }
    void Enter(const std::string& terms) {
        EnterLobby();
        Scenario("tournament quick " + terms);
        Do("window 1\nexpect widget _actionBtns", "script", 60);
        number_ = TournamentManager::Instance()->GetRegistList().at(0).tour_no;
    }
    const sandbox::Entry& Mine() {
        return *sandbox::Schedule::Of(Sandbox()).Find(number_)->LastEntryOf(Player());
    }
    bool LobbyKnowsThatIPlay() { return TournamentManager::Instance()->IsPlayingTournament(number_); }
    void LeaveResult() {
        FoldUntil("_goConfirmButton");
        Shot("05-result");
        Press("_goConfirmButton");
        GoToLobby();
        EXPECT_TRUE(Until([&] { return WindowCount() == 0; }, 10));
        EXPECT_EQ(BalanceDifference(), "");
        EXPECT_FALSE(LobbyKnowsThatIPlay());
    }

    int32_t number_ = 0;
};

TEST_F(TournamentWindow, RebuyBreakReEntryAndTheWin) {
    Enter("18 rebuy double reentry late 30 stack 100000");
    Shot("01-table");
    Scenario("tournament it bust");
    FoldUntil("_toggleDoubleBuyIn");
    Press("_toggleDoubleBuyIn");
    Shot("02-rebuy");
    Press("_btnConfirm");
    Wait(1);
    EXPECT_EQ(Mine().rebuys, 2);

    Scenario("tournament it break 60");
    FoldUntil("tab_leaders");
    Shot("03-break");
    Press("_btnCloseBreak");

    Scenario("tournament it bust");
    FoldUntil("_btnReEntry");
    EXPECT_FALSE(LobbyKnowsThatIPlay());
    Press("_btnReEntry");
    Wait(0.6);
    Shot("04-re-entry");
    Press("_goOKButton");
    GoToLobby();
    Wait(10);
    EXPECT_EQ(Mine().number, 2);
    EXPECT_TRUE(LobbyKnowsThatIPlay());
    ASSERT_EQ(WindowCount(), 1);
    Do("window 1\nexpect widget _actionBtns", "script", 120);

    Scenario("tournament it remain 1");
    LeaveResult();
    EXPECT_EQ(Mine().place, 1);
}

TEST_F(TournamentWindow, TheAddOnIsBoughtInTheBreak) {
    Enter("12 addon level 20 late 1 stack 100000");
    FoldUntil("_btnCloseBreak");
    Press("_btnCloseBreak");
    Press("_btnAddOn");
    Do("expect widget _btnConfirm\nwait 0.6");
    Shot("06-add-on");
    Press("_btnConfirm");
    Wait(2);
    EXPECT_EQ(Mine().add_ons, 1);
    EXPECT_FALSE(Sees("_btnAddOn"));
    GoToLobby();
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(TournamentWindow, ASitAndGoFromItsList) {
    EnterLobby();
    Do("press _btnTableList_sng\npress SitNGoTable_0\nwait 1\npress SitNGoTable_0/btn_Register\nwindow 1",
       "script", 20);
    Do("press _btnRegister\npress _goOKButton\nexpect widget _actionBtns", "script", 60);
    number_ = TournamentManager::Instance()->GetRegistList().at(0).tour_no;
    EXPECT_EQ(BalanceDifference(), "");
    Scenario(fmt::format("tournament {} remain 1", number_));
    LeaveResult();
    EXPECT_EQ(Mine().place, 1);
}

TEST_F(TournamentWindow, ACutLinkLeadsBackToTheSeatAndToAFreshResult) {
    Enter("12 late 0 stack 100000");
    GoToLobby();
    CutLink();
    Wait(20);
    ASSERT_EQ(WindowCount(), 1);
    GoToWindow(1);
    Scenario("tournament it bust");
    FoldUntil("_goSkip");
    GoToLobby();
    CutLink();  // the window goes, and the server tells the result again in the next
    Wait(20);
    ASSERT_EQ(WindowCount(), 1);
    GoToWindow(1);
    LeaveResult();
}

}  // namespace
}  // namespace tournament
