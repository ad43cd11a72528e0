/*
 * Plays pick-and-go games from the buy-in to the result, and checks that the client keeps to the
 * server's state when things go wrong on the way. Scenario commands set the sandbox's multiple,
 * votes and replies, and the tests then wait for widgets instead of fixed moments where they can.
 * Cancelling, the pick, the vote and the result are disturbed by refusals, stopped clips, a pause
 * and cut links. The number of requests and the balance show whether anything was sent or paid
 * twice.
 */
#include "engine/anim/animator_controller.h"
#include "engine/ui/layout.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "tests/tournament/spin/spin_test.h"
#include "tournament/model/go_to_table.h"
#include "tournament/spin/wheels/spin_and_go_waiting_popup.h"
#include "tournament/spin/wheels/spin_and_go_wheel.h"
#include "ui/openers/tables.h"

namespace tournament {
namespace {

using namespace packets;

class SpinGameTest : public SpinTest {
protected:
    // These tests use the table under key 1. The pointer is empty when no such table is open,
    // which is how they tell that a game was left.
    static table::TablePtr Table() { return table::TableCommonFuction::GetTableInfo(1); }
    // Needs the list of games in sight, and ends where the player waits for opponents and can
    // still cancel.
    void BuyIn() {
        Tap("_btnRegist");
        Press("_goOKButton");
        ASSERT_TRUE(Comes("_goWating"));
    }
    // The lowest multiple, where the two others want the automatic all-ins.
    void ComeToTheVote() {
        Scenario("house agrees\ntournament quick spin multiple 2");
        ASSERT_TRUE(Comes("_btnAgree"));
    }
    // After agreeing, the hands run by themselves, which takes up to 300 seconds of play. It
    // returns with the result popup open.
    void FlipToTheResult() {
        ComeToTheVote();
        Press("_btnAgree");
        ASSERT_TRUE(Comes("_goConfirmButton", 300));
        Wait(1);
    }
};

TEST_F(SpinGameTest, OnlyAnAcceptedCancellationEndsTheGame) {
    const int64 before = Gold();
    BuyIn();
    // Two refusals are pushed, one without a tournament number and one that names the player's own
    // game. Neither may close the table or drop the registration.
    Scenario("push TGM_PNG_Registration_Cancel_RES {\"errCd\":-1373}");
    Wait(0.3);
    Scenario(fmt::format(R"(push TGM_PNG_Registration_Cancel_RES {{"errCd":-1,"png_tour_no":{}}})",
                         Model().GetRegistList().at(0)));
    Press("btn_single");
    ASSERT_TRUE(Table());
    EXPECT_EQ(Model().GetRegistList().size(), 1u);

    // This time the player cancels himself and the server accepts, so the table, the registration
    // and the charge must all be gone.
    Press("_goWating");
    EXPECT_TRUE(Until([] { return !Table(); }, 3));
    Wait(1);
    EXPECT_TRUE(Model().GetRegistList().empty());
    EXPECT_EQ(Gold(), before);
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(SpinGameTest, WhoOnlyWatchesSeesTheOthersAndHasNothingToCancel) {
    Scenario("tournament quick spin open starts 20");
    // The scenario has just opened a game, which is taken to be the last in the schedule.
    const int32 number =
        sandbox::Schedule::Of(Sandbox()).All(sandbox::Schedule::Kind::PickAndGo).back()->number;
    ASSERT_TRUE(GoToTable({_e_si_no::HO_TOURNEY_PNG, number, number}));
    ASSERT_TRUE(Comes("_pickbox"));
    EXPECT_FALSE(Sees("_goWating"));
}

TEST_F(SpinGameTest, ThePickGoesOnWhenItsClipIsStopped) {
    Scenario("tournament quick spin multiple 10");
    // Waiting for the last second of the countdown fixes the moment: 1.3 seconds later the pick is
    // running, and its clip can be stopped halfway.
    ASSERT_TRUE(Until([&] { return Says("_textState") == "The pick begins in 1"; }));
    EXPECT_FALSE(Sees("_goWating"));
    // The player's chips stay hidden until the pick is over, and are checked again at the end.
    EXPECT_TRUE(Table()->GetMySeatInfo()->mUserInfo->_hideChips);
    Wait(1.3);
    client::FindInSight("_pickbox")->GetBelow<engine::AnimatorController>()->Stop();
    ASSERT_TRUE(Comes("_aniResultPopup", 7));
    ASSERT_TRUE(Goes("_pickbox", 4));
    EXPECT_EQ(Asked<P_TGM_PNG_Spin_REQ>(), 1);
    EXPECT_EQ(Says("_txMultiple"), "×10");
    EXPECT_TRUE(Table()->mSngIsStart);
    EXPECT_FALSE(Table()->GetMySeatInfo()->mUserInfo->_hideChips);
}

TEST_F(SpinGameTest, ALockedPhoneSeesThePickOnce) {
    Scenario("tournament quick spin multiple 10");
    ASSERT_TRUE(Until([&] { return Says("_textState") == "The pick begins in 1"; }));
    // The pause of 3 seconds starts with one second left, so the pick falls due while the client
    // sleeps. It still has to be shown after the return, and asked for only once.
    Do("pause\nwait 3\nresume");
    Wait(2);
    EXPECT_EQ(Says("_textState"), "");
    ASSERT_TRUE(Comes("_aniResultPopup", 7));
    ASSERT_TRUE(Goes("_pickbox", 5));
    EXPECT_EQ(Asked<P_TGM_PNG_Spin_REQ>(), 1);
}

TEST_F(SpinGameTest, WhoDoesNotVoteRefusesOnce) {
    ComeToTheVote();
    // The clock reads 0s shortly before the refusal goes out, so a vote is still open at 5.5
    // seconds. A second later the seat counts as disagreeing, without a press.
    Wait(5.5);
    EXPECT_EQ(Says("_textLeftTime"), "0s");
    EXPECT_EQ(Asked<P_TGM_PNG_AorF_REQ>(), 0);
    Wait(1);
    EXPECT_EQ(Table()->GetMySeatInfo()->mStateAgreeAllIn, table::SeatInfo::AgreeAllInState::Disagree);
    EXPECT_TRUE(Goes("_btnAgree", 6));
    EXPECT_EQ(Asked<P_TGM_PNG_AorF_REQ>(), 1);
}

TEST_F(SpinGameTest, ACutLinkWhileMatchingOrVotingLosesNoGame) {
    Scenario("house agrees\ntournament quick spin multiple 2");
    ASSERT_TRUE(Comes("_goWating"));
    CutLink();
    ASSERT_TRUE(Comes("_btnAgree", 60));
    CutLink();
    // Agrees or acts whenever a button is there, until the result shows. The tries may fail, as
    // neither button is there all the time.
    Do("until _goConfirmButton\ntry _btnAgree\ntry call/_actionBtns\nwait 0.5\nend", "play", 900);
    Wait(1);
    EXPECT_EQ(BalanceDifference(), "");
}

// The server calls the player to his seat while he signs in again, and the way back leads there, too.
TEST_F(SpinGameTest, ACutLinkAfterTheBuyInOpensTheGameOnce) {
    Tap("_btnRegist");
    Press("_goOKButton");
    Wait(0.3);
    CutLink();
    ASSERT_TRUE(Comes("_goWating", 10));
    Wait(3);
    EXPECT_FALSE(Sees("btn_DualType_Right")) << "it says that a table has closed unexpectedly";
}

TEST_F(SpinGameTest, TheResultOutlastsItsSessionAndIsLeftForGood) {
    FlipToTheResult();
    EXPECT_EQ(BalanceDifference(), "");
    CutRelays();
    Wait(5);
    Press("_goConfirmButton");
    EXPECT_TRUE(Comes("tile_png", 5));
    // This waits the full 10 seconds, to show that the result doesn't come back after the lobby
    // has been reached.
    EXPECT_FALSE(Comes("_goConfirmButton", 10));
    EXPECT_FALSE(Table());
}

TEST_F(SpinGameTest, TheResultOutlastsALostLink) {
    FlipToTheResult();
    CutLink();
    Wait(15);
    Press("_goConfirmButton");
    EXPECT_TRUE(Comes("tile_png", 5));
    EXPECT_FALSE(Comes("_goConfirmButton", 10));
    // A second buy-in proves that the finished game no longer holds the player.
    Tap("tile_png");
    BuyIn();
    Wait(1);
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(SpinGameTest, PlayingAgainBuysOneMoreOfTheSame) {
    FlipToTheResult();
    // Both values are read before the press, since playing again replaces this table with another.
    // The second try on the same button must not buy a further game.
    const int64 before = Gold(), buyin = Table()->mTourBuyinValue;
    Do("press _goSpinAndGoRetryButton\ntry _goSpinAndGoRetryButton");
    ASSERT_TRUE(Comes("_goWating"));
    EXPECT_EQ(before - Gold(), buyin);
    EXPECT_FALSE(Sees("_aniResultPopup"));
}

TEST_F(SpinGameTest, TheSeatsWheelsEndInOneRequest) {
    // The buy-in is only needed for a table with a seat. Its matching popup is then swapped by
    // hand for the one with the wheels.
    BuyIn();
    const auto popups = table::TableCommonFuction::GetTablePopupController(1);
    studio::QNVariant bag;
    bag.AppendString("Object_path", "SpinAndGoWaitingPopup").AppendLong("gcKey", 1);
    popups->ClosePopup(ui::PopupType::PickAndGoMatching);
    popups->OpenPopup(ui::PopupType::SpinAndGoWaiting, bag);
    P_TGM_PNG_Spin_INFO spin;
    // The total is the product of the three seats' multiples: 2 × 5 × 100 = 1,000. Three wheels
    // come to rest, yet only one request may follow.
    spin.seat_no1_multiple = 2, spin.seat_no2_multiple = 5, spin.seat_no3_multiple = 100;
    spin.multiple = 1'000;
    popups->GetPopup<SpinAndGoWaitingPopup>(ui::PopupType::SpinAndGoWaiting)->SetSpin(spin);
    ASSERT_TRUE(Comes("_textTotalMultipleValue", 8));
    Wait(0.5);
    Shot("wheels");
    EXPECT_EQ(Says("_textTotalMultipleValue"), "1,000");
    EXPECT_EQ(Asked<P_TGM_PNG_Spin_REQ>(), 1);
}

TEST_F(SpinGameTest, TheWheelStopsItsBoardsInTurn) {
    // The wheel is built alone, without a game. Its callback reports each board as it stops: the
    // first two within 7 seconds and the third within the next 3.
    const auto wheel = engine::Layouts::Build<SpinAndGoWheel>(*client::FindInSight("_pickBox"));
    std::vector<int> stopped;
    wheel->Set({}, {}, [&](int board) { stopped.push_back(board); });
    wheel->PlayStartAnimation();
    Wait(7);
    EXPECT_EQ(stopped, (std::vector{0, 1}));
    Wait(3);
    EXPECT_EQ(stopped, (std::vector{0, 1, 2}));
}

// The expected slices step back by two from wheel to wheel, around a circle of nine: for 3 they
// are 3, 1 and then 8. A jackpot of 2 has a slice apart from the plain 2, and 7, which is on no
// slice, gives 0.
TEST(SpinWheels, EachStopsOnTheSliceOfItsMultiple) {
    const struct {
        int multiple;
        bool jackpot;
        std::array<int, 3> slices;
    } cases[] = {{1, false, {5, 3, 1}},  {2, false, {8, 6, 4}},   {3, false, {3, 1, 8}},
                 {5, false, {1, 8, 6}},  {10, false, {6, 4, 2}},  {25, false, {2, 0, 7}},
                 {50, false, {7, 5, 3}}, {100, false, {4, 2, 0}}, {2, true, {0, 7, 5}},
                 {7, false, {0, 0, 0}}};
    for (const auto& one : cases)
        for (int wheel = 0; wheel < 3; ++wheel)
            EXPECT_EQ(SpinAndGoWaitingPopup::GetItemNumberByMultipleValue(wheel, one.multiple, one.jackpot),
                      one.slices[size_t(wheel)])
                << one.multiple << " on wheel " << wheel;
}

}  // namespace
}  // namespace tournament
