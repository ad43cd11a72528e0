// A tournament in a table window of the PC program, which is a process of its own.
#include "sandbox/server/world.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "tests/harness/play_test.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

// Plays one tournament at a time from the lobby. number_ ties the helpers together: Mine reads the
// server's record by it, and LobbyKnowsThatIPlay asks the lobby's own model, so a test can tell
// what happened from what the lobby has learnt. Script commands go to the window or lobby chosen
// last, so each helper depends on where the one before it left off.
class TournamentWindow : public harness::PcPlayTest {
protected:
    // The script loops until the widget shows. Each round tries to come back from sitting out,
    // then to fold, and "try" lets a round pass in which neither button is there. The last wait of
    // 0.6 comes after the widget has been found and before the caller presses it.
    void FoldUntil(const std::string& widget) {
        Do("until " + widget + "\ntry _btnComeback\ntry fold/_actionBtns\nwait 0.5\nend\nwait 0.6", "script",
           180);
    }
    // The number is read from the front of the lobby's list of registrations, so this belongs at
    // the start of a test, before another tournament could stand there. at(0) throws if the list
    // is empty. It ends with the script speaking to window 1.
    void Enter(const std::string& terms) {
        EnterLobby();
        Scenario("tournament quick " + terms);
        Do("window 1\nexpect widget _actionBtns", "script", 60);
        number_ = TournamentManager::Instance()->GetRegistList().at(0).tour_no;
    }
    // Reads the sandbox server's schedule and not the client's model. It gives the latest entry,
    // so after a re-entry the counts and the place are those of the new one. number_ must be set
    // first, because what Find returns is dereferenced at once.
    const sandbox::Entry& Mine() {
        return *sandbox::Schedule::Of(Sandbox()).Find(number_)->LastEntryOf(Player());
    }
    bool LobbyKnowsThatIPlay() { return TournamentManager::Instance()->IsPlayingTournament(number_); }
    // No login is answered meanwhile.
    void StayOffline(int seconds) {
        // The replies are silenced before the links are dropped. The other way round, a login
        // could be answered before the silence begins.
        Scenario("reply CONN_ReLogin always never\nreply CONN_Login always never\ndrop links");
        Wait(seconds);
        EXPECT_EQ(WindowCount(), 0);
        // Answers are allowed again first, and then the links are dropped once more, so that the
        // next login meets a server that replies.
        Scenario("reply CONN_ReLogin normal\nreply CONN_Login normal\ndrop links");
        // The button may not be there, hence "try" and not "press".
        Do("try _textTry");
        Wait(10);
    }
    // Expects the script to speak to the tournament's window, and leaves it in the lobby. There it
    // checks that the window has gone, that the balance agrees and that the lobby no longer counts
    // the player as playing.
    void LeaveResult() {
        FoldUntil("_goConfirmButton");
        Shot("05-result");
        Press("_goConfirmButton");
        GoToLobby();
        // The window is another process and takes a while to go, so its end is polled for.
        EXPECT_TRUE(Until([&] { return WindowCount() == 0; }, 10));
        EXPECT_EQ(BalanceDifference(), "");
        EXPECT_FALSE(LobbyKnowsThatIPlay());
    }

    // Stays 0 until Enter, or a test that registers in another way, sets it.
    int32_t number_ = 0;
};

TEST_F(TournamentWindow, RebuyBreakReEntryAndTheWin) {
    Enter("18 rebuy double reentry late 30 stack 100000");
    Shot("01-table");
    Scenario("tournament it bust");
    FoldUntil("_toggleDoubleBuyIn");
    Do("key Escape\nwait 0.6");  // meant for something else
    Press("_toggleDoubleBuyIn");
    Shot("02-rebuy");
    Press("_btnConfirm");
    Wait(1);
    // One purchase with the double toggle on counts as two rebuys.
    EXPECT_EQ(Mine().rebuys, 2);

    Scenario("tournament it break 60");
    FoldUntil("tab_leaders");
    Shot("03-break");
    Press("_btnCloseBreak");

    Scenario("tournament it bust");
    FoldUntil("_btnReEntry");
    // While a re-entry is merely offered, the lobby must not count him as playing. It does again
    // further down, once he has bought it.
    EXPECT_FALSE(LobbyKnowsThatIPlay());
    Press("_btnReEntry");
    Wait(0.6);
    Shot("04-re-entry");
    Press("_goOKButton");
    GoToLobby();
    Wait(10);
    EXPECT_EQ(Mine().number, 2);
    EXPECT_TRUE(LobbyKnowsThatIPlay());
    // An ASSERT, since the script that follows speaks to window 1.
    ASSERT_EQ(WindowCount(), 1);
    Do("window 1\nexpect widget _actionBtns", "script", 120);

    Scenario("tournament it remain 1");
    LeaveResult();
    EXPECT_EQ(Mine().place, 1);
}

TEST_F(TournamentWindow, ItsCrossClosesItWhileAReEntryIsOffered) {
    EnterLobby();
    // The first round closes the window at the offer, the second one step later, at the question
    // about payment. The declared type turns each literal into a std::string, without which the +
    // in the loop would try to add two char pointers.
    for (const std::string to_the_question : {"", "press _btnReEntry\nexpect widget _goOKButton\n"}) {
        Scenario("tournament quick 12 reentry late 30 stack 100000");
        Do("window 1\nexpect widget _actionBtns", "script", 60);
        Scenario("tournament it bust");
        FoldUntil("_btnReEntry");
        Do(to_the_question + "close window\nwindow lobby\nexpect windows 0\nexpect balance");
    }
}

TEST_F(TournamentWindow, TheAddOnIsBoughtInTheBreak) {
    Enter("12 addon level 20 late 1 stack 100000");
    FoldUntil("_btnAddOn");
    Press("_btnAddOn");
    Do("expect widget _btnConfirm\nwait 0.6");
    Shot("06-add-on");
    Press("_btnConfirm");
    Wait(2);
    EXPECT_EQ(Mine().add_ons, 1);
    // With the one add-on bought, the button has to go, so that it can't be bought twice.
    EXPECT_FALSE(Sees("_btnAddOn"));
    GoToLobby();
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(TournamentWindow, TheRarerRules) {
    Enter("12 seats 3 addons bubble honours sitouts level 30 late 1 stack 100000");
    FoldUntil("_btnAddOn");
    Press("_btnAddOn");
    Do("expect text 300,000\nwait 0.6");
    Shot("11-double-add-on");
    Press("_btnConfirm");
    // Nothing folds or answers here, so the player's turns run out until a hand is counted as sat
    // out.
    Do("expect text Hands sat out: 1\nwait 0.4", "waiting", 200);
    Shot("12-sit-outs");
    Do("try _btnComeback");
    // At tables of three, four players need at least two tables, so several are still in play when
    // the text about hand for hand is expected.
    Scenario("tournament it remain 4");
    Do("expect text Hand for hand\nwait 0.6", "waiting", 200);
    Shot("13-hand-for-hand");
    Scenario("tournament it remain 1");
    FoldUntil("_goSkip");
    Press("_goSkip");
    Do("expect text Champion's badge\nwait 1");
    LeaveResult();
}

TEST_F(TournamentWindow, ASitAndGoFromItsList) {
    EnterLobby();
    Do("press _btnTableList_sng\npress SitNGoTable_0\nwait 1\npress SitNGoTable_0/btn_Register\nwindow 1",
       "script", 20);
    Do("press _btnRegister\npress _goOKButton\nexpect widget _actionBtns", "script", 60);
    // This test doesn't go through Enter, so it notes the number itself, for Mine and for the
    // scenario below.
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
    // The seat outlives the cut: a window has to be there again before the script can go to it.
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

// The server has told it long ago and won't again, and the window is gone.
TEST_F(TournamentWindow, AResultThatWasBeingReadIsShownAfterAMinuteOffline) {
    Enter("12 late 0 stack 100000");
    Scenario("tournament it bust");
    FoldUntil("_goSkip");
    GoToLobby();
    Wait(30);
    StayOffline(60);
    // In a field of 12, the first to be knocked out finishes twelfth, which is the #12 in the
    // text.
    Do("expect text Quick Cup\nexpect text #12\nwait 0.6", "script", 10);
    Shot("07-result-in-lobby");
    Press("_btnLeavePrize");
    Wait(1);
    CutLink();  // it is shown once
    Wait(20);
    EXPECT_FALSE(Sees("_btnLeavePrize"));
    EXPECT_EQ(BalanceDifference(), "");
}

// Unlike the case above, there is no wait of 30 seconds between the knock-out and the outage, and
// that decides who shows the result: here a new window does, there the lobby.
TEST_F(TournamentWindow, AMinuteOfflineAtTheKnockOutLosesNoResult) {
    Enter("12 late 0 stack 100000");
    Scenario("tournament it bust");
    FoldUntil("_goSkip");
    GoToLobby();
    StayOffline(60);
    // The server has kept the seat, and tells the result again in a new window. So the lobby doesn't.
    EXPECT_FALSE(Sees("_btnLeavePrize"));
    ASSERT_EQ(WindowCount(), 1);
    GoToWindow(1);
    LeaveResult();
    EXPECT_FALSE(Sees("_btnLeavePrize"));
}

TEST_F(TournamentWindow, AReEntryThatWasBeingOfferedIsOfferedAfterAMinuteOffline) {
    Enter("12 reentry late 30 stack 100000");
    Scenario("tournament it bust");
    FoldUntil("_btnReEntry");
    GoToLobby();
    Wait(30);
    StayOffline(60);
    Do("expect text @finish_re_entry\nwait 0.6", "script", 10);
    Shot("08-re-entry-in-lobby");
    Press("btn_DualType_Right");
    Wait(2);
    Shot("09-its-information");
}

// The player has pressed "Re-entry", and is asked what he pays with.
TEST_F(TournamentWindow, AReEntryThatWasBeingConfirmedIsOfferedAgainAfterACutLink) {
    Enter("12 reentry late 30 stack 100000");
    Scenario("tournament it bust");
    FoldUntil("_btnReEntry");
    Wait(30);
    Do("press _btnReEntry\nexpect widget _goOKButton");
    GoToLobby();
    CutLink();
    // The offer itself has to come back, not the question about payment that was open when the
    // link was cut.
    Do("expect text @finish_re_entry", "script", 20);
}

TEST_F(TournamentWindow, AResultThatWasReadIsNotShownAgain) {
    Enter("27 late 0 stack 100000");
    Scenario("tournament it bust");
    FoldUntil("_goObserveButton");
    // Leaving the result by this button counts as having read it, so after the cut link the lobby
    // must not bring it up again.
    Press("_goObserveButton");
    GoToLobby();
    Wait(30);
    CutLink();
    Wait(20);
    EXPECT_FALSE(Sees("_btnLeavePrize"));
}

}  // namespace
}  // namespace tournament
