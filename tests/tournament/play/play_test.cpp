/*
 * Plays tournaments through the client's screens against the sandbox server and checks that calls
 * to the table, rebuys, add-ons, re-entries and prizes move chips and gold as the server's books
 * say. A test enters with a line of terms, steers the server with Scenario lines, presses widgets
 * and waits for conditions with a time limit. The random player acts only inside Play, so popups
 * between those calls are left to the test. The referee compares screen and server along the way,
 * and tests that make the two differ on purpose switch that off first. The last two tests need no
 * table and check which climbs in a ranking are announced.
 */
#include "app/settings/change_setting.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "table/model/table_info_manager.h"
#include "table/screen/chip_demand.h"
#include "table/screen/game_table_controller.h"
#include "table/sequencer/ranking_notice.h"
#include "tests/tournament/play/entrant.h"

namespace tournament {
namespace {

using namespace packets;
namespace Kind = ui::PopupType;

// Books() and Mine() follow the tournament that Enter stored last, so a test that enters several
// times always reads the current one, and a test without Enter must not use them.
class TournamentPlay : public testing::Test, public Entrant {
protected:
    TournamentPlay() { player.habits.calls_down = true; }

    int64_t Gold() { return Player().Has(_e_currency::gold).amount; }
    // With no table open, at() throws and so ends the test, where an index would read past the
    // end.
    static table::Stage Screen() { return table::OpenTables().at(0); }
    // Counts from the moment of the call, so a hand that was counted earlier doesn't satisfy it.
    void PlayAHand() {
        const int hands = referee->hands;
        ASSERT_TRUE(Play("a hand", [&] { return referee->hands > hands; }));
    }
    // The popup gets half a second after it first shows, so that the test doesn't press into its
    // opening.
    void GoBust(const ui::PopupKind& until) {
        Scenario("tournament it bust");
        ASSERT_TRUE(PlayUntilItShows(until));
        Wait(0.5);
    }
    // Puts the program in the background for a while. Comparison is off until two seconds after
    // the return, while the screen catches up, and is then on, whatever it was before.
    void LookAway(int seconds = 1) {
        referee->compares = false;
        Do(fmt::format("pause\nwait {}\nresume", seconds));
        Wait(2);
        referee->compares = true;
    }
};

TEST_F(TournamentPlay, EachCallStaysUntilItsTableIsOpen) {
    Scenario("tournament quick 12\ntournament quick 18");
    const auto tables = table::TableInfoManager::Instance();
    // In the first round no table is open and the call is taken by its button; in the second one
    // is open and the strip's text is pressed instead. After 15 seconds the call must still stand,
    // and the unchanged table count shows that nothing was opened unasked.
    for (const int open : {0, 1}) {
        Wait(15);
        ASSERT_TRUE(Sees("_btnTakeSeat"));
        Do("expect text Plays without you ·");  // and the stack
        EXPECT_EQ(tables->GetTableCount(), open);
        Press(open ? "_textTourName" : "_btnTakeSeat");  // the whole strip is a button
        ASSERT_TRUE(Until([&] { return tables->GetTableCount() == open + 1; }));
    }
    EXPECT_TRUE(Until([&] { return !Sees("_btnTakeSeat"); }));
}

TEST_F(TournamentPlay, TheWayBackToTheSeatIsAskedForOnceHoweverLateTheTableComes) {
    Enter("12 late 0 stack 100000");
    Do("press _btnMenu\npress TableMenuPopup/Exit\npress btn_DualType_Right\nexpect widget _btnTakeSeat");
    ASSERT_TRUE(Until([&] { return !Table(); }, 10));
    // The reply comes after 11, so the look at 10.5 falls just before it: the button must not have
    // come back by then, or he could ask twice. The three seconds at the end would show a second
    // request upsetting the seat.
    Scenario("reply MTT_Tour_Enter late 11");
    Press("_btnTakeSeat");
    Wait(10.5);
    EXPECT_FALSE(Sees("_btnTakeSeat")) << "it is on its way";
    ASSERT_TRUE(Until([&] { return Seat() != nullptr; }, 10));
    Wait(3);
    EXPECT_TRUE(Seat());
}

TEST_F(TournamentPlay, AmountsCountTheBigBlindsThatHaveRisenMeanwhile) {
    app::RequestSettingChange("show_tr_bb_chip", 1);
    Enter("12 level 15 late 0 stack 100000");
    ASSERT_NO_FATAL_FAILURE(PlayAHand());
    // With level 15, an absence of 40 spans two full levels (40 / 15 is about 2.7). Nothing is
    // expected by name afterwards: the referee, comparing again, judges the amounts in the next
    // hand.
    LookAway(40);
    ASSERT_NO_FATAL_FAILURE(PlayAHand());
}

TEST_F(TournamentPlay, LevelsRiseAndTheWinnerIsPaid) {
    Enter("18 bounty level 15 late 0 stack 1000000");
    // Read after entering, so the price of the entry is already gone and whatever is above this at
    // the end was won.
    const int64_t before = Gold();
    ASSERT_TRUE(Play("antes", [&] { return Table()->mAnteValue > 0; }));
    EXPECT_GT(Table()->mTourCurrLevel, 1);
    EXPECT_FALSE(Table()->mTourIsFinalTable);
    // Two players fit at one table, so this brings on the final table and, with it, the paid
    // places.
    Scenario("tournament it remain 2");
    ASSERT_TRUE(Play("the final table", [&] { return Table()->mTourIsFinalTable; }));
    ASSERT_TRUE(
        Play("the money", [&] { return TournamentManager::Instance()->IsInTheMoney(Books().number); }));
    Scenario("tournament it remain 1");
    ASSERT_TRUE(PlayUntilItShows(Kind::TournamentResult));
    EXPECT_EQ(Mine().place, 1);
    LeaveResult();
    EXPECT_GT(Gold(), before);
}

// The popup is kept between openings, and must not keep the switch.
TEST_F(TournamentPlay, ADoubleRebuyIsNotRepeatedUnseen) {
    Enter("12 rebuy double late 20 stack 100000");
    const int64_t before = Gold(), price = Books().terms.buy_in;
    GoBust(Kind::TournamentRebuy);
    Press("_toggleDoubleBuyIn");
    Do("expect text 200,000");
    Screen().popups->ClosePopup(Kind::TournamentRebuy);
    Wait(1);
    // A second offer is handed straight to the table's controller, as if the server had sent it,
    // with the single and the double rebuy both allowed. If the popup had kept the switch from its
    // first opening, two prices would be gone instead of one.
    const auto again = std::make_shared<P_TGM_Rebuy_CMD>();
    again->isOn = again->is_single_buyin = again->is_double_buyin = true;
    again->rebuy_ty = _e_mtt_rebuy_type::end_rebuy_double;
    again->end_rebuy_remain_times = 10;
    Screen().view->_fxController->Push_P_TGM_Rebuy_CMD(again, Table()->mGCKey);
    Press("_btnConfirm");
    PlayAHand();
    EXPECT_EQ(Gold(), before - price);
    EXPECT_EQ(BalanceDifference(), "");
}

TEST_F(TournamentPlay, ARefusedRebuyIsToldAndCanBeTriedAgain) {
    Enter("12 rebuy late 20 stack 100000");
    GoBust(Kind::TournamentRebuy);
    // The scripted refusal meets the first request only, so the second press on the same popup
    // goes through. The player is shown the text of -7002 for the code -7033.
    Scenario("reply TGM_Rebuy code -7033");
    Press("_btnConfirm");
    Do("expect text @-7002\npress btn_single");
    Press("_btnConfirm");
    ASSERT_TRUE(Play("the chips", [&] { return Seat()->mUserInfo->_chips > 0; }));
    EXPECT_EQ(Mine().rebuys, 1);

    // The same in play: after the refusal has been read, the button must be back within two
    // seconds, or he couldn't try again.
    Scenario("reply TGM_Rebuy code -5000");
    Press("_btnRebuy", 60);
    Press("_btnConfirm");
    Press("btn_single");
    EXPECT_TRUE(Until([&] { return Sees("_btnRebuy"); }, 2)) << "in play, too";
}

// On a slow network, the server reads it only after the hand.
TEST_F(TournamentPlay, WhoLosesAllBeforeHisRebuyIsRefusedIsAskedOnceHeHasReadWhy) {
    Enter("12 rebuy late 20 stack 100000");
    // Together with the type set below, this makes the client believe that a rebuy in play is on
    // its way, though none was sent. The test can then choose when the refusal arrives.
    ASSERT_TRUE(table::AwaitChips(Table()->mGCKey));
    Table()->mTourRebuyType = _e_mtt_rebuy_type::play_rebuy_single;
    Scenario("tournament it bust");
    // Waits until the server's offer has reached the table and still has time left. The popup
    // can't be awaited here, because it is held back while chips are expected.
    ASSERT_TRUE(Play("the last hand", [&] {
        return Table()->mTourLastRebuy.Left(&P_TGM_Rebuy_CMD::end_rebuy_remain_times) != nullptr;
    }));
    Wait(0.5);
    EXPECT_FALSE(Shows(Kind::TournamentRebuy)) << "some chips are on their way";
    // The refusal ends the wait for chips. Once its message is closed, the offer that was held
    // back has to show.
    Scenario("push TGM_Rebuy_RES {\"errCd\":-5000}");
    Press("btn_single");
    EXPECT_TRUE(Until([&] { return Shows(Kind::TournamentRebuy); }, 2));
}

// He would be out without having been heard. Whatever he presses then, he pays once.
TEST_F(TournamentPlay, WhoHasLostAllIsAskedAgainInTimeWhenNobodyAnswers) {
    const std::string lost = "reply TGM_Rebuy never code -5000";
    struct Case {
        bool is_in_play;
        std::string trouble;
    };
    // In the two cases with a lost reply, the server refuses the first request and the client
    // never hears of it. In the third the slow link delivers both requests, and still only one may
    // be paid.
    for (const auto& [is_in_play, trouble] :
         {Case{true, lost}, Case{false, lost}, Case{false, "link late 6"}}) {
        SCOPED_TRACE(trouble + (is_in_play ? ", in play" : ""));
        Enter("12 rebuy late 20 stack 100000");
        // Set anew in each round, because the slow link lets the screen lag behind the server and
        // the next case must not inherit the setting.
        referee->compares = trouble == lost;
        is_in_play ? Press("_btnRebuy", 30) : GoBust(Kind::TournamentRebuy);
        Scenario(trouble);
        Press("_btnConfirm");
        Wait(1);
        EXPECT_FALSE(Shows(Kind::TournamentRebuy));
        if (is_in_play) GoBust(Kind::TournamentRebuy);
        // The limit of 12 is the point here: the unanswered request must be given up and the offer
        // shown again while it can still be taken.
        ASSERT_TRUE(Until([&] { return Shows(Kind::TournamentRebuy); }, 12));
        Press("_btnConfirm");
        // The link recovers only after the second press, so that request too sets out over the
        // slow link.
        Scenario("link normal");
        ASSERT_TRUE(Play("the chips", [&] { return Seat()->mUserInfo->_chips > 0; }));
        // Leaves time for whatever is still under way from the first request, so that a double
        // booking would be counted below.
        Wait(12);
        EXPECT_EQ(Mine().rebuys, 1);
        Scenario("tournament it remain 1");
        ASSERT_TRUE(PlayUntilItShows(Kind::TournamentResult));
        LeaveResult();
    }
}

// In a break, an add-on may be bought over it.
TEST_F(TournamentPlay, ARebuyStaysOpenWhileOtherChipsAreOnTheirWay) {
    Enter("12 rebuy late 20 stack 100000");
    GoBust(Kind::TournamentRebuy);
    // Marks chips as expected without buying any. A press on the button must then neither close
    // the popup nor use up the offer, and once the wait ends the same button has to work.
    ASSERT_TRUE(table::AwaitChips(Table()->mGCKey));
    Do("wait 1\ntry _btnConfirm\nwait 1");
    Shot("busy");
    EXPECT_TRUE(Shows(Kind::TournamentRebuy));
    table::EndWaitForChips(Table()->mGCKey);
    Press("_btnConfirm");
    ASSERT_TRUE(Play("the chips", [&] { return Seat()->mUserInfo->_chips > 0; }));
    EXPECT_EQ(Mine().rebuys, 1);
}

TEST_F(TournamentPlay, ARebuyInPlayCanBeThoughtOver) {
    Enter("12 rebuy late 20 stack 100000");
    Press("_btnRebuy", 30);
    Press("_btnCancel");
    Press("_btnRebuy");
    Press("_btnConfirm");
    // He started with 100,000 and a rebuy brings as much again, so 150,000 tells the rebuy apart
    // from the starting stack even after some blinds are lost.
    ASSERT_TRUE(Play("the chips", [&] { return Seat()->mUserInfo->_chips > 150'000; }));
    EXPECT_EQ(Mine().rebuys, 1);
}

TEST_F(TournamentPlay, ARebuyThatIsLeftAloneEndsInOneResult) {
    Enter("12 rebuy late 20 stack 100000");
    // Nobody answers from here on. The offer must lapse by itself, taking its popup along, and
    // leave no rebuy in the books.
    GoBust(Kind::TournamentRebuy);
    ASSERT_TRUE(Until([&] { return IsOut(); }));
    EXPECT_FALSE(Shows(Kind::TournamentRebuy));
    EXPECT_EQ(Mine().rebuys, 0);
}

TEST_F(TournamentPlay, TheAddOnIsBoughtInTheBreak) {
    Enter("12 addon level 20 late 1 stack 100000");
    ASSERT_TRUE(Play(
        "the break", [&] { return Table()->mTourIsBreakTime; }, 200));
    Press("_btnAddOn");
    // Read in the break, when no pot can change the stack, so the add-on must account for the
    // whole difference.
    const int64_t gold = Gold(), stack = Seat()->mUserInfo->_chips;
    Press("_btnConfirm");
    Wait(2);
    EXPECT_EQ(Seat()->mUserInfo->_chips, stack + Books().terms.AddOnChips());
    EXPECT_EQ(Gold(), gold - Books().terms.buy_in);
    EXPECT_EQ(BalanceDifference(), "");
    // An add-on that has been bought must not be offered again.
    EXPECT_FALSE(Sees("_btnAddOn"));
    PlayAHand();
}

// Two breaks begin together, so one of the tables is out of sight.
TEST_F(TournamentPlay, AnAddOnCallsWhoIsElsewhereOnce) {
    referee->compares = false;
    Scenario(
        "tournament quick 12 addon level 20 late 1 stack 100000\n"
        "tournament quick 18 addon level 20 late 1 stack 100000");
    for (const size_t open : {1, 2}) {
        ASSERT_TRUE(Until([&] { return Sees("_btnTakeSeat"); }));
        Press("_btnTakeSeat");
        ASSERT_TRUE(Until([&] { return table::OpenTables().size() == open; }));
        // The first table would hide the second call, so he goes back to the lobby to take it.
        if (open == 1) table::GameTableController::Current()->ShowLobby();
    }
    const auto all = [](auto holds) { return std::ranges::all_of(table::OpenTables(), holds); };
    const auto rests = [](const table::Stage& stage) { return stage.table->mTourIsBreakTime; };
    std::map<int64_t, int> seen;  // frames with the button in sight
    const auto count = [&] {
        // The sum creates an entry even when it adds nothing, so a table that was never in sight
        // is found below with zero frames and fails.
        for (const table::Stage& stage : table::OpenTables())
            seen[stage.gcKey] += rests(stage) && stage.view->IsShow() && !stage.popups->IsTableCovered();
    };
    ASSERT_TRUE(Until(
        [&] {
            count();
            // Folding whenever it is possible brings the hands at both tables to an end, so that
            // both breaks can begin.
            Do("try fold/_actionBtns");
            return all(rests);
        },
        200));
    // The condition never holds on purpose. The wait runs its full ten seconds just to count
    // frames.
    Until([&] { return count(), false; }, 10);
    for (const auto& [table, frames] : seen) EXPECT_GT(frames, 2.5 * kFramesPerSecond);
    EXPECT_TRUE(all([](const table::Stage& stage) { return !stage.view->Wants().Holds(); }));

    table::GameTableController::Current()->ShowLobby();
    EXPECT_FALSE(Until([&] { return Sees("_btnAddOn"); }, 15)) << "he has seen both";
    // Both breaks are still on, so the button's absence in the lobby isn't merely due to their
    // having ended.
    EXPECT_TRUE(all(rests));
}

TEST_F(TournamentPlay, ReEntriesAreCountedAndRunOut) {
    Enter("12 reentry late 30 stack 100000");
    // Two re-entries are allowed, and the offer shows how many are used: (0/2), then (1/2). The
    // third knock-out therefore leads to the final result, with no further offer.
    for (const char* used : {"(0/2)", "(1/2)"}) {
        GoBust(Kind::TournamentFinish);
        LookAway();
        Press("_btnReEntry");
        Wait(0.5);
        LookAway();
        Do(std::string("expect in _offerPanel ") + used);
        const int64_t gold = Gold();
        Press("_goOKButton");
        ASSERT_TRUE(Until([&] { return Seat() && !Table()->mTourIsMyPlayEnd; }));
        // A re-entry costs the full Price(), unlike a rebuy or an add-on, which cost the buy_in.
        EXPECT_EQ(Gold(), gold - Books().terms.Price());
        PlayAHand();
    }
    GoBust(Kind::TournamentResult);
    LookAway();
    LeaveResult();
}

TEST_F(TournamentPlay, AReEntryIsBoughtFromTheLobbyWhenTheTableIsEmpty) {
    Enter("12 reentry late 30 stack 100000");
    GoBust(Kind::TournamentFinish);
    Press("_btnReEntry");
    Wait(0.5);
    referee->compares = false;
    // Empties the seats on the client's side only, which is why comparison is off. The re-entry
    // must work without anybody at the old table.
    Table()->mSeatInfoList.clear();
    Press("_goOKButton");
    ASSERT_TRUE(Until([&] { return Seat() && !Table()->mTourIsMyPlayEnd; }));
    EXPECT_EQ(Mine().number, 2);
}

TEST_F(TournamentPlay, AReEntryIsPaidWithATicketOrAPass) {
    for (const std::string kind : {"ticket", "pass"}) {
        Enter("12 reentry late 30 stack 100000 " + kind);
        const auto held = [&] { return sandbox::TicketsHeld(Player(), Books().terms.ticket); };
        GoBust(Kind::TournamentFinish);
        Shot(kind + "-out");
        // Read after the first entry has been paid, so exactly one more ticket or pass may go, and
        // no gold.
        const int64_t gold = Gold(), tickets = held();
        Press("_btnReEntry");
        Wait(1);
        Shot(kind + "-re-entry");
        Press("_goOKButton");
        ASSERT_TRUE(Until([&] { return Seat() && !Table()->mTourIsMyPlayEnd; }));
        EXPECT_EQ(held(), tickets - 1);
        EXPECT_EQ(Gold(), gold);
        // The tournament is ended in each round, so that the next Enter starts with no table open.
        Scenario("tournament it remain 1");
        ASSERT_TRUE(PlayUntilItShows(Kind::TournamentResult));
        LeaveResult();
    }
}

TEST_F(TournamentPlay, ARebuyWithTooManyChipsIsRefusedAloud) {
    Enter("12 rebuy late 20 stack 100000");
    Press("_btnRebuy", 30);
    Wait(0.5);
    const int64_t gold = Gold();
    // Changes the server's books while the popup is open, so the client still offers what the
    // server must now refuse.
    Books().LastEntryOf(Player())->stack += 50'000;  // as if a pot had been won meanwhile
    Press("_btnConfirm");
    Do("expect text @rebuy_cancel_msg\nwait 0.4");
    Shot("rebuy-refused");
    EXPECT_EQ(Gold(), gold);
}

TEST_F(TournamentPlay, CancellingAReEntryLeavesTheTable) {
    Enter("12 reentry late 30 stack 100000");
    GoBust(Kind::TournamentFinish);
    Press("_btnReEntry");
    Press("_btnOfferCancel");
    EXPECT_TRUE(Until([&] { return !Table(); }, 2));
    // Still the first entry: the cancelled re-entry was never booked.
    EXPECT_EQ(Mine().number, 1);
}

TEST_F(TournamentPlay, ASitAndGoIsJoinedOnlyAsItsTableAllowsAndCanBeLeft) {
    referee->compares = false;
    const int64_t gold = Gold();
    Do("press tile_sng\npress SitNGoTable_0/btn_Register\nexpect widget _btnRegister");
    // Set on the client's table alone. Registration must stop with the message before any gold is
    // taken, and go through once the mark is cleared.
    Table()->mIsGPSRestriction = true;
    Do("press _btnRegister\npress _goOKButton\nexpect text @clubgame_gps_load_error\npress btn_single");
    EXPECT_EQ(Gold(), gold);

    Table()->mIsGPSRestriction = false;
    Do("press _btnRegister\npress _goOKButton");
    ASSERT_TRUE(Until([&] { return Seat() != nullptr; }));
    EXPECT_LT(Gold(), gold);
    // Left before the start, the sit-and-go gives the whole price back, so the gold is again what
    // it was at the beginning.
    Screen().view->CloseTable(false);
    ASSERT_TRUE(Until([&] { return !Table(); }));
    Wait(1);
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(BalanceDifference(), "");
}

// From 300 a climb of 150 is enough and one of 50 isn't; from 20,000 even 500 is too little, but
// 1,000 will do. A rank of 0 on either side, or no change, shows nothing.
TEST(RankingNotice, NeedsALargerClimbFurtherDown) {
    const struct {
        int before, now;
        bool shown;
    } cases[] = {{150, 45, true},        {300, 150, true}, {300, 250, false}, {20'000, 19'500, false},
                 {20'000, 19'000, true}, {0, 5, false},    {5, 5, false},     {5, 0, false}};
    for (const auto& [before, now, shown] : cases)
        EXPECT_EQ(table::CheckRankingShowCondition(before, now), shown) << before << " to " << now;
}

TEST(RankingNotice, PrefersARakeRaceThenTheFirstEventThenTheLastOther) {
    using enum _e_ranking_rank_type;
    P_GENERAL_Rank_Change_NOTI info;
    const auto after_adding = [&](const char* name, _e_ranking_rank_type type, uint32 rank = 5) {
        // The list grows with each call, so every expectation below depends on the order of those
        // before it. The former rank is 50: the usual 5 is a climb, and 60 is a fall.
        info.rank_change_info_list.push_back({0, name, type, 50, rank});
        const auto* climb = table::ClimbToShow(info);
        return climb ? std::string(climb->ranking_name) : "";
    };
    // Having fallen, even a rake race isn't chosen. Among the others the later one replaces the
    // earlier, the first event then beats both and a later event, and a race that climbed beats
    // them all.
    EXPECT_EQ(after_adding("fallen", _rake_race_, 60), "");
    EXPECT_EQ(after_adding("ring", _ring_nlh_), "ring");
    EXPECT_EQ(after_adding("tournaments", _mtt_), "tournaments");
    EXPECT_EQ(after_adding("event", _ring_event_), "event");
    EXPECT_EQ(after_adding("later event", _mtt_event_), "event");
    EXPECT_EQ(after_adding("race", _rake_race_), "race");
}

}  // namespace
}  // namespace tournament
