// A cut link loses neither the seat nor the result.
#include "net/session/network_manager.h"
#include "table/model/table_info_manager.h"
#include "tests/tournament/play/entrant.h"

namespace tournament {
namespace {

namespace Kind = ui::PopupType;

// The fixture is itself the player, so tests call Enter, Play and Press directly. Books() and
// Mine() go by the tournament number that Enter stores, so Enter must come before them.
class CutLink : public testing::Test, public Entrant {
protected:
    CutLink() { player.habits.calls_down = true; }

    // The call is qualified because inside this class the bare name CutLink means the fixture's
    // own type, not the function of Playthrough. Comparison is off during the cut and the wait
    // after it, while screen and server may differ, and is on when Cut returns, even if it was off
    // before.
    void Cut() {
        referee->compares = false;
        Playthrough::CutLink();
        Wait(10);
        referee->compares = true;
    }
    // Once the server holds no seat for him, a following cut can't be mended by giving the seat
    // back: what he sees afterwards must come from the result or the offer.
    void WaitUntilTheServerHasSettled() {
        Wait(30);
        ASSERT_TRUE(Player().held_seats.empty());
    }
    // Before the first hand, the server may break up the table while the result is still on its way.
    void BustAtOnce() {
        // Comparison stays off when this returns. A later Cut() switches it on again.
        referee->compares = false;
        Scenario("tournament it bust");
        ASSERT_TRUE(PlayUntilItShows(Kind::TournamentResult));
    }
    // The last wait asks the server's books, not the screen, so it returns as soon as the entry is
    // out and a test can still act before the result shows.
    void PlayAHandAndBust() {
        ASSERT_TRUE(Play("a hand", [&] { return referee->hands > 0; }));
        Scenario("tournament it bust");
        ASSERT_TRUE(Play("the knock-out", [&] { return !Mine().IsIn(); }));
    }
    // The counts are taken first, so hands and agreements from before the cut don't help. He must
    // be seated, not sitting out, and screen and server must have agreed anew before the field is
    // cut down to him.
    void ExpectToPlayOnAndWin() {
        const int hands = referee->hands, agreements = referee->agreements;
        ASSERT_TRUE(Play("a hand", [&] {
            return referee->hands > hands && referee->agreements > agreements && Seat() &&
                   !Seat()->IsSitout();
        }));
        Scenario("tournament it remain 1");
        ASSERT_TRUE(PlayUntilItShows(Kind::TournamentResult));
        LeaveResult();
    }
};

TEST_F(CutLink, AtTheStart) {
    Enter("12 late 0 stack 100000");
    Cut();
    ExpectToPlayOnAndWin();
}

TEST_F(CutLink, InATableMove) {
    // 27 players need five tables of six, and the six who are left fit at one, so tables must be
    // broken up and players moved.
    Enter("27 seats 6 late 0 stack 100000");
    ASSERT_TRUE(Play("a hand", [&] { return referee->hands > 0; }));
    Scenario("tournament it remain 6");
    ASSERT_TRUE(Play(
        "the move", [&] { return table::OpenTables().at(0).view->mIsMoveTable; }, 120));
    // The link goes while the table is marked as moving, so the client must find the new seat
    // after reconnecting.
    Cut();
    ExpectToPlayOnAndWin();
}

// He stays there, and is called at his turn.
TEST_F(CutLink, InTheLobbyWhileTheTournamentMovesHim) {
    Scenario("house quick");
    Enter("18 seats 6 late 0 stack 100000");
    const auto left = Table()->mNumber;
    Do("press fold/_actionBtns\npress _btnMenu\npress Lobby", "the lobby", 60);
    // Nothing in this test switches comparison on again. What it checks is the number of the new
    // table and that it stays out of sight.
    referee->compares = false;
    // The replies are slowed before the links drop, so that coming back takes long enough for the
    // field to shrink from three tables to one meanwhile.
    for (const char* answer : {"Check_Version", "Make_TK", "Get_Config"})
        Scenario(fmt::format("reply {} late 6", answer));
    Scenario("drop links\ntournament it remain 5");
    // The order matters: the old table has to go before a new one is awaited, or the old one would
    // satisfy the second wait at once.
    ASSERT_TRUE(Until([&] { return !Table(); }) && Until([&] { return Table() != nullptr; }));
    ASSERT_NE(Table()->mNumber, left);
    EXPECT_FALSE(table::OpenTables()[0].view->IsShow());
}

TEST_F(CutLink, InABreak) {
    Enter("12 late 0 stack 100000");
    ASSERT_TRUE(Play("a hand", [&] { return referee->hands > 0; }));
    Scenario("tournament it break 120");
    ASSERT_TRUE(
        Play("the break", [&] { return table::OpenTables().at(0).view->GetBreakTimeInfo().second > 0; }));
    Cut();
    ASSERT_TRUE(Seat());
    // The break of 120 outlasts the 10 that Cut waits, so the countdown must still be running
    // after the reconnect.
    EXPECT_GT(table::OpenTables()[0].view->GetBreakTimeInfo().second, 0);
    ExpectToPlayOnAndWin();
}

TEST_F(CutLink, InTheRebuyPopup) {
    Enter("12 rebuy late 9 stack 100000");
    Scenario("tournament it bust");
    ASSERT_TRUE(PlayUntilItShows(Kind::TournamentRebuy));
    Cut();
    // The offer must have outlived the cut and still work: one press then books exactly one rebuy.
    ASSERT_TRUE(Shows(Kind::TournamentRebuy));
    Press("_btnConfirm");
    Wait(1);
    EXPECT_EQ(Mine().rebuys, 1);
    ExpectToPlayOnAndWin();
}

// So many frames after the server has thrown the player out: the result is on its way, waits for the hand to
// be shown, or shows.
class CutLinkAtTheKnockOut : public CutLink, public testing::WithParamInterface<int> {};

// The frames are counted from the moment the books have him out. LeaveResult fails if a table
// opens again within five seconds, which is how a second result would be noticed.
TEST_P(CutLinkAtTheKnockOut, LeavesOneResult) {
    Enter("12 late 0 stack 100000");
    PlayAHandAndBust();
    for (int frame = 0; frame < GetParam(); ++frame) Frame();
    Cut();
    ASSERT_TRUE(Until([&] { return Shows(Kind::TournamentResult); }));
    LeaveResult();
}

INSTANTIATE_TEST_SUITE_P(Frames, CutLinkAtTheKnockOut, testing::Values(0, 2, 6, 30, 150, 600));

TEST_F(CutLink, WhileAReEntryIsOffered) {
    Enter("12 reentry late 30 stack 100000");
    PlayAHandAndBust();
    ASSERT_TRUE(PlayUntilItShows(Kind::TournamentFinish));
    WaitUntilTheServerHasSettled();
    // The link is cut twice, before the re-entry is chosen and again between choosing and
    // confirming it, so both the offer and the open confirmation must survive.
    Cut();
    Press("_btnReEntry");
    Cut();
    Press("_goOKButton");
    // A seat alone proves little, as the table he was knocked out at may still be open. The
    // end-of-play mark must be gone too, and entry number 2 shows that the re-entry was booked
    // once.
    ASSERT_TRUE(Until([&] { return Seat() && !Table()->mTourIsMyPlayEnd; }));
    EXPECT_EQ(Mine().number, 2);
    ExpectToPlayOnAndWin();
}

// Nothing would ever move there again.
TEST_F(CutLink, NobodyWatchesATableWhoseSessionHasEnded) {
    Enter("12 late 0 stack 100000");
    BustAtOnce();
    // The button to watch must be on offer before the relays are dropped, so that the press below
    // meets a session that has ended after the result came.
    Do("patience 30\nexpect widget _goObserveButton\nsandbox drop relays\nwait 1");
    ASSERT_TRUE(Shows(Kind::TournamentResult));
    Press("_goObserveButton");
    Press("btn_single");  // which says why
    EXPECT_TRUE(Until([&] { return !Table(); }, 5));
}

TEST_F(CutLink, WhileTheResultShows) {
    Enter("12 late 0 stack 100000");
    BustAtOnce();
    WaitUntilTheServerHasSettled();
    Cut();
    ASSERT_TRUE(Shows(Kind::TournamentResult));
    LeaveResult();
    Enter("sng 2");  // the slot is free again
}

TEST_F(CutLink, ByALogoutKeepsNoResultForTheNextPlayer) {
    Enter("12 late 0 stack 100000");
    BustAtOnce();
    // He logs out with the result still open. No table may be left in the model three seconds
    // later, or the next login would find it.
    session::NetworkManager::Instance()->Logout(true);
    EXPECT_TRUE(Until([] { return table::TableInfoManager::Instance()->GetTableCount() == 0; }, 3));
}

TEST_F(CutLink, LeavesNoDeadTableToWatch) {
    Enter("12 reentry late 30 stack 100000");
    PlayAHandAndBust();
    ASSERT_TRUE(PlayUntilItShows(Kind::TournamentFinish));
    WaitUntilTheServerHasSettled();
    Cut();
    ASSERT_TRUE(Shows(Kind::TournamentFinish));
    // The popup is closed directly, without pressing one of its buttons, so the table has to close
    // by itself and uncover the lobby.
    table::OpenTables().at(0).popups->ClosePopup(Kind::TournamentFinish);
    EXPECT_TRUE(Until([&] { return !Table() && Sees("tile_mtt"); }, 3));
}

}  // namespace
}  // namespace tournament
