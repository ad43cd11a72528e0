/*
 * Plays the server to one real table screen and checks what the steps of its sequencer do to
 * seats, popups and the messages sent back. Packets go in through Push and its helpers and can
 * queue up behind a running step, so a test lets time pass with Wait or SecondsUntilRest before it
 * looks. Several tests push results first to keep the sequencer busy and then see what may
 * overtake them. Sent hands over the messages since its last call, so a call without a check just
 * empties the list.
 */
#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "commands/command_row.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/features.h"
#include "net/packets/game/run_it_twice.h"
#include "net/packets/game/seating.h"
#include "net/packets/game/tournament.h"
#include "table/input/resume_shield.h"
#include "table/modes/tournament_break_time_ui.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/open_ends.h"
#include "table/sequencer/stage.h"
#include "table/sequencer/voices.h"
#include "tests/table/input/table_window_test.h"

namespace table {
namespace {

using namespace packets;
using enum _e_select_flag;
using enum _e_table_state_t;

constexpr int64 kKey = 1, kMe = 77, kStack = 10'000;

// A real table screen in a window of the PC program, to which the test is the server. The player has seat 0,
// two others seats 1 and 2.
class StepsTest : public TableWindowTest {
protected:
    // The account number is set before seats arrive, so that seat 0, which gets user kMe, is taken
    // for the player's own. The last call throws away what the setup has sent.
    StepsTest() {
        app::AccountManager::Instance()->userNumber = kMe;
        engine::Layouts::Build("GameTableController", canvas);
        P_Table_Enter_Start_INFO start;
        start.byte_max_seat = start.byte_max_player = 6;
        start.si_no = _e_si_no::HO_NORMAL;
        table = TableCommonFuction::EnterTable(start, kKey);
        P_Option_INFO options;
        options.si_no = _e_si_no::HO_NORMAL;
        options._enum_gameLimitTy = _e_game_limit::no_limit;
        options._long_BBlindChip = 200;
        TableCommonFuction::ApplyTableOptions(table, options);
        view = TableCommonFuction::GetHoldemGameTable(kKey);
        fx = view->_fxController;
        PushTable({0, 1, 2});
        Sent();
    }

    void PushTable(const std::vector<uint8>& seats) {
        Push<P_Table_Data_INFO>(&NHPLOFXController::Push_P_Table_Data_INFO, [&](auto& data) {
            for (const uint8 index : seats) {
                auto& seat = data.seatDataList.emplace_back();
                seat.byte_seatIdx = index;
                seat.uint_seatState = _e_seat_state_t::SD_SITDOWN | _e_seat_state_t::SD_SITPLAY;
                seat.userData.userNo = kMe + index;
                seat.userData.userChip = kStack;
            }
        });
        // One second is enough when nothing is ahead. Behind queued results the table is still
        // waiting when this returns, which fall_behind relies on.
        Wait(1);
    }

    template <class Packet, class Fill>
    void Push(void (NHPLOFXController::*entry)(std::shared_ptr<const Packet>, int64), Fill fill) {
        const auto packet = std::make_shared<Packet>();
        fill(*packet);
        (fx.Get()->*entry)(packet, kKey);
    }
// `p` is the new packet. The arguments run as one expression joined by commas, inside a lambda
// that captures by reference, so the caller's variables can be used.
#define PUSH(PACKET, ...) \
    Push(&NHPLOFXController::Push_##PACKET, [&]([[maybe_unused]] PACKET& p) { __VA_ARGS__; })

    // One pot for each winner; seats that win nothing have folded.
    void PushResult(const std::vector<int8>& winners, bool settles = false) {
        Push(&NHPLOFXController::Push_P_Result_INFO, [&](P_Result_INFO& result) {
            result.auto_settle = settles;
            for (const uint8 seat : {0, 1, 2}) {
                // Winners {2, 2} give seat 2 two pots and a return of 1000. With {} or {-1} all
                // three seats have folded, and -1 still leaves a pot for a seat that does not
                // exist.
                const int64 pots = std::ranges::count(winners, int8(seat));
                RESULT_DATA& player = result.resultList.emplace_back();
                player.seatIdx = seat;
                player.returnHiChip = 500 * pots;
                player.isFold = pots == 0;
            }
            for (const int8 winner : winners) result.potReturnList.push_back({500, {{winner, 500}}});
        });
    }

    // Gives up after 60 seconds, so a stuck sequencer shows as a long time and breaks the caller's
    // limit, where there is one. At rest already, it returns 0.
    double SecondsUntilRest() {
        const double start = world.clock.GameTime();
        while (!fx->IsResting() && world.clock.GameTime() < start + 60) Wait(0.01);
        return world.clock.GameTime() - start;
    }
    int64 Stack(int32 seat) const { return table->GetSeatInfoByRealSeatIndex(seat)->mUserInfo->_chips; }
    bool IsOpen(const ui::PopupKind& kind) const { return view->_tablePopupController->IsShowPopup(kind); }

    engine::Ref<HoldemGameTable> view;
    engine::Ref<NHPLOFXController> fx;
};

TEST_F(StepsTest, PotsArePaidOneAfterTheOtherAndTheHandIsEndedOnce) {
    const struct {
        std::vector<int8> winners;
        double seconds;
    } hands[] = {
        {{1}, 0.5 + 1.5 + 0.5 + 1.5}, {{1, 2}, 2 * 2 + 0.5 + 1.5}, {{2, 2}, 2 + 2 + 1 + 1.5}, {{}, 1.5}};
    // The hands take 4, 6, 6.5 and 1.5 seconds. Seat 1 wins 500 in each of the first two, seat 2
    // wins 500 in the second and 1000 in the third, which gives the stacks below. One message goes
    // out per hand, also with two pots or none.
    for (const auto& hand : hands) {
        PushResult(hand.winners);
        EXPECT_NEAR(SecondsUntilRest(), hand.seconds, 0.15);
        EXPECT_EQ(Sent(), "12/1611;");
    }
    EXPECT_EQ(Stack(0), kStack);
    EXPECT_EQ(Stack(1), kStack + 1000);
    EXPECT_EQ(Stack(2), kStack + 1500);
}

TEST_F(StepsTest, WhoLeavesAfterTheHandDoesNotAskForTheNext) {
    table->mPcIsExitAfterHandEnd = true;
    PushResult({1});
    SecondsUntilRest();
    Wait(10);
    EXPECT_EQ(Sent(), "");
}

TEST_F(StepsTest, ABuyInDoesNotOvertakeTheResultBeforeIt) {
    PUSH(P_Show_INFO);
    PUSH(P_Buyin_INFO, p.seat = 2, p.userChip = 1);
    PushResult({1});
    PUSH(P_Buyin_INFO, p.seat = 1, p.userChip = 20'000);
    SecondsUntilRest();
    // Had the buy-in gone first, the pot of 500 would have been added to it, giving 20,500.
    EXPECT_EQ(Stack(1), 20'000);
}

TEST_F(StepsTest, SeveralSettlementsEndTheHandOnce) {
    PUSH(P_Stage_Number_INFO, p._long_stageNo = 5);
    // A result marked as settling sends nothing by itself. Two settlements 0.1 seconds apart must
    // bring one message between them.
    PushResult({1}, true);
    SecondsUntilRest();
    EXPECT_EQ(Sent(), "");
    for (const int8 seat : {1, 2}) {
        PUSH(P_Auto_Settle_INFO, p.seatIdx = seat, p.table_chip = 800,
             p.auto_settle_type = _e_auto_settle_type::chip_down);
        Wait(0.1);
    }
    EXPECT_EQ(Sent(), "12/1611;");
}

TEST_F(StepsTest, EachPacketKnowsHowLongItHasWaited) {
    PushResult({1});  // 4 s
    PUSH(P_Time_INFO, p._rTD = {_e_time::turnWaitTime, 6, 1, 6});
    PushResult({1});
    Wait(3.9);
    PUSH(P_Time_INFO, p._rTD = {_e_time::turnWaitTime, 6, 2, 6});
    // At 4.5 seconds the first result is over and seat 1's gauge has appeared. Its six seconds
    // count from its arrival at 0, so it is gone at 7.7; counted from its turn at 4 it would stay
    // until 10.
    Wait(0.6);
    const auto gauge =
        view->_seatRing->GetPlayerSeat(table->GetSeatInfoByRealSeatIndex(1)->mDisplaySeatIndex)->_timeGauge;
    EXPECT_TRUE(gauge->IsShown());
    Wait(3.2);
    EXPECT_FALSE(gauge->IsShown()) << "its six seconds began when it arrived";
}

TEST_F(StepsTest, TheReplayStateEndsWhenNoReplayRuns) {
    PUSH(P_Show_INFO);
    fx->SetFXState(FXController::FXState::RunItMultiTime, kKey);
    PUSH(P_Buyin_INFO, p.seat = 1, p.userChip = 5);
    EXPECT_LT(SecondsUntilRest(), 0.3);
    EXPECT_EQ(Stack(1), 5);
}

TEST_F(StepsTest, ARequestToRunItTwiceWaitsForTheDecisionOnCare) {
    // The request is held back while the care popup is open. Accepting care drops it and refusing
    // lets it come up. The refusal goes last, as it leaves that popup open.
    for (const bool takes_care : {true, false}) {
        PUSH(P_Bad_Beat_Care_CMD, p.SeatIdx = 0, p.TimeCount = p.max_timeCount = 10);
        PUSH(P_RIT_CONFIRM_CMD, p.proposeSeatIdx = 1, p.ritTy = _e_rit::two_times, p.max_timeCount = 10);
        EXPECT_TRUE(IsOpen(ui::PopupType::BadBeatCare));
        EXPECT_FALSE(IsOpen(ui::PopupType::RunItMultiTime));
        PUSH(P_Bad_Beat_Care_INFO, p.is_Accep = takes_care);
        Wait(1);
        EXPECT_FALSE(IsOpen(ui::PopupType::BadBeatCare));
        EXPECT_EQ(IsOpen(ui::PopupType::RunItMultiTime), !takes_care);
    }
}

TEST_F(StepsTest, AnOfferWhoseAnswerWasMissedGoesWithTheWholeTable) {
    PUSH(P_Bad_Beat_Care_CMD, p.SeatIdx = 0, p.TimeCount = p.max_timeCount = 10);
    ASSERT_TRUE(IsOpen(ui::PopupType::BadBeatCare));
    PushTable({0, 1, 2});
    EXPECT_FALSE(IsOpen(ui::PopupType::BadBeatCare));
}

// The server may go on with the hand before it sends the whole table.
TEST_F(StepsTest, AfterAPauseWhoSitsWhereIsKnownAndOldHandsAreNotPlayed) {
    // Five results are 20 seconds of play, and the table and the newcomer queue up behind them.
    // The check at the end makes sure that the seat is still empty on the screen.
    const auto fall_behind = [&](uint8 newcomer) {
        for (int hand = 0; hand < 5; ++hand) PushResult({1});
        PushTable({0, 1, 2});
        PUSH(P_Seat_INFO, p._byte_isAddAction = 1, p._byte_seatIdx = newcomer, p._userData.userNo = 99,
             p._uint_actSeatState = p._uint_curSeatState = _e_seat_state_t::SD_SITDOWN);
        ASSERT_FALSE(table->GetSeatInfoByRealSeatIndex(newcomer));
    };
    for (const _e_si_no game : {_e_si_no::HO_NORMAL, _e_si_no::HO_TOURNEY}) {
        table->mSiNumber = game;
        fall_behind(3);
        world.Suspend();
        world.Resume();
        // The server goes on without the whole table. The newcomer must have been seated from the
        // waiting packets, or this one would find nobody to put into play.
        PUSH(P_Sit_Play_INFO, p._isPlay = true, p._seatIdx = 3);
        const SeatPtr newcomer = table->GetSeatInfoByRealSeatIndex(3);
        EXPECT_TRUE(newcomer && newcomer->mIsInPlay);

        fall_behind(4);
        // This reply has to seat the newcomer too and leave the sequencer at rest at once, with
        // the five hands unplayed.
        commands::Command(std::make_shared<P_App_GS_Front_RES>(), kKey).RunCommand();
        EXPECT_TRUE(table->GetSeatInfoByRealSeatIndex(4));
        EXPECT_TRUE(fx->IsResting());
        PushTable({0, 1, 2});
    }
}

TEST_F(StepsTest, AfterAPauseThePlayersOfATableThatWasMovedToAreKnown) {
    for (int hand = 0; hand < 5; ++hand) PushResult({1});
    // The queue now holds a change of table: entering, options and seats 3 and 4. They must take
    // effect although the results before them are skipped.
    PUSH(P_Table_Enter_Start_INFO, p.byte_max_seat = p.byte_max_player = 6, p.si_no = _e_si_no::HO_TOURNEY);
    PUSH(P_Option_INFO, p.si_no = _e_si_no::HO_TOURNEY, p._enum_gameLimitTy = _e_game_limit::no_limit);
    PushTable({3, 4});
    world.Suspend();
    world.Resume();
    PUSH(P_Sit_Play_INFO, p._isPlay = true, p._seatIdx = 4);
    Wait(1);
    const SeatPtr player = TableCommonFuction::GetTableInfo(kKey)->GetSeatInfoByRealSeatIndex(4);
    EXPECT_TRUE(player && player->mIsInPlay);
}

TEST_F(StepsTest, ShownCardsWaitWhileTheirPlayerDoes) {
    const auto show = [&](uint8 seat) {
        PUSH(P_Show_PCard_Open_INFO, p._byte_seatIdx = seat, p._rPCard._list_cardVal = {30, 43});
    };
    const auto cards = [&](int seat) {
        return table->GetSeatInfoByRealSeatIndex(seat)->mHoleCardList.size();
    };
    for (int hand = 0; hand < 5; ++hand) PushResult({1});
    PushTable({0, 1, 2, 3});
    ASSERT_FALSE(table->GetSeatInfoByRealSeatIndex(3));
    // Seat 3 is still in the queue, so its cards have to wait there too instead of being lost.
    show(3);
    SecondsUntilRest();
    EXPECT_EQ(cards(3), 2u);

    PushResult({1});
    PUSH(P_Seat_INFO, p._byte_seatIdx = 4, p._byte_isAddAction = 1,
         p._uint_actSeatState = _e_seat_state_t::SD_SITDOWN, p._userData.userNo = kMe + 4);
    ASSERT_FALSE(table->GetSeatInfoByRealSeatIndex(4));
    show(1);
    EXPECT_EQ(cards(1), 2u) << "at once";
    show(4);
    show(2);
    SecondsUntilRest();
    EXPECT_EQ(cards(4), 2u);
    EXPECT_EQ(cards(2), 2u);
}

TEST_F(StepsTest, AFoldDuringAPauseDoesNotTakeThePlayerOutOfTheNextHand) {
    // Tells whether the player's fold made the screen send a P_Seat_REQ. Its first line drops
    // older messages.
    const auto fold = [&] {
        Sent();
        PUSH(P_Select_INFO, p.rSelect._int_btnFlags = CO_BTN_FOLD);
        Wait(0.5);
        return !SentOf<P_Seat_REQ>().empty();
    };
    TableCommonFuction::AddPlayerPref_ReserveMoveTable(kKey);
    world.Suspend();
    world.Resume();
    // Until the front reply has come, the fold may belong to a hand that is over, so it must not
    // use up the wish; the same fold counts afterwards.
    EXPECT_FALSE(fold());
    commands::Command(std::make_shared<P_App_GS_Front_RES>(), kKey).RunCommand();
    EXPECT_TRUE(fold());

    world.Suspend();
    world.Resume();
    ASSERT_TRUE(fx->IsBehind());
    fx->ResetFx();
    EXPECT_FALSE(fx->IsBehind()) << "the screen's next table would be";
}

// Shown, run twice, or passed while the program was away.
TEST_F(StepsTest, AWishForTheEndOfTheHandIsKeptHoweverThatComes) {
    // `meanwhile` runs after the resumption and before the front reply, while the screen is still
    // behind.
    const auto pause = [&](auto meanwhile) {
        world.Suspend();
        world.Resume();
        meanwhile();
        commands::Command(std::make_shared<P_App_GS_Front_RES>(), kKey).RunCommand();
    };
    const auto begin_hand = [&] { PUSH(P_Blind_INFO); };
    // The wish leads to one request whether the end of the hand is shown, replaced by two runs, or
    // skipped by a pause. It lapses when the next hand's blinds arrive before the reply, and when
    // ResetFx comes before the pause.
    const struct {
        const char* ending;
        std::function<void()> play;
        size_t requests;
    } cases[] = {
        {"shown", [&] { PushResult({1}); }, 1},
        {"run twice",
         [&] {
             auto runs = std::make_shared<P_RIT_Result_INFO>();
             runs->handDataList.resize(2);
             view->ProcessRit(runs);
         },
         1},
        {"before a pause", [&] { PushResult({1}), pause([] {}); }, 1},
        {"in a pause", [&] { pause([&] { PushResult({1}); }); }, 1},
        {"the next hand began", [&] { PushResult({1}), pause(begin_hand); }, 0},
        {"at the screen's last table", [&] { PushResult({1}), fx->ResetFx(), pause([] {}); }, 0},
    };
    for (const auto& hand : cases) {
        begin_hand();
        TableCommonFuction::AddPlayerPref_ReserveMoveTable(kKey);
        Sent();
        hand.play();
        SecondsUntilRest();
        Wait(5);
        EXPECT_EQ(SentOf<P_Seat_REQ>().size(), hand.requests) << hand.ending;
        table->GetMySeatInfo()->mIsStandingUp = false;
        TableCommonFuction::RemovePlayerPref_ReserveMoveTable(kKey);
        Wait(5);
    }
}

TEST_F(StepsTest, ATurnThatEndsWithoutAReplyNeedsThePlayerNoMore) {
    // The third ending takes the player's seat away and therefore comes last. After the two
    // packets pushed directly the check follows without a wait, so they must work at once.
    const std::function<void()> endings[] = {
        [&] {
            PushTable({0, 1, 2});
        },
        [&] { PUSH(P_Table_State_INFO, p._uint_tableState = CO_STATE_START_TIME); },
        [&] { PUSH(P_Seat_INFO, p._uint_actSeatState = _e_seat_state_t::SD_SITDOWN); }};
    for (const auto& end_turn : endings) {
        Wait(1);
        PUSH(P_Select_CMD, p._rSelect._int_btnFlags = CO_BTN_CHECK);
        ASSERT_TRUE(view->Wants().MustBeSeen());
        end_turn();
        EXPECT_FALSE(view->Wants().MustBeSeen());
    }
}

TEST_F(StepsTest, ChoicesAheadThatComeLateStayAwayFromTheCardsToShow) {
    const NHPLOInputController& input = *view->_inputController;
    const auto offer_ahead = [&] {
        PUSH(P_Select_Reserve_INFO, p.isShow = true, p.revBtnFlags = RevBtn_t::RevBtn_FoldToAnyBet);
        SecondsUntilRest();
    };
    offer_ahead();
    ASSERT_TRUE(input._reserveControls->IsShowFoldToAnyBet());
    view->_inputController->ShowShowCardButton(true, kKey);
    offer_ahead();
    EXPECT_TRUE(input.IsShowShowCardButton());
    EXPECT_FALSE(input._reserveControls->IsShowFoldToAnyBet());
}

TEST_F(StepsTest, AChoiceAheadAnswersNoTurnThatIsOver) {
    ReserveControls& choices = *view->_inputController->_reserveControls;
    const auto turn = [&] { PUSH(P_Select_CMD, p._rSelect._int_btnFlags = CO_BTN_FOLD | CO_BTN_CALL); };
    // Clicked once for three turns: the two that get no answer must not use the choice up, as the
    // third is answered with it.
    choices.OnClickFoldToAnyBetButton();

    turn();
    Wait(0.05);  // a silent network delivers all at once, and it is read one a frame
    // This news of an action already taken ends the turn 0.05 seconds after it began, before the
    // choice has been sent.
    PUSH(P_Select_INFO, p.rSelect._int_btnFlags = CO_BTN_CHECK);
    Wait(1);
    EXPECT_EQ(Sent(), "") << "his time had run out";

    view->_shield->OnResumed();
    turn();
    Wait(1);
    EXPECT_EQ(Sent(), "") << "the table is about to be sent anew";

    view->_shield->OnTableSent();
    turn();
    Wait(1);
    EXPECT_EQ(Sent(), "ReserveBtn CO_BTN_FOLD 0;");
}

TEST_F(StepsTest, WhoLeftDuringTheHandIsFoldedWithoutASeat) {
    PUSH(P_Seat_INFO, p._byte_seatIdx = 2, p._uint_actSeatState = _e_seat_state_t::SD_SITDOWN);
    SecondsUntilRest();
    ASSERT_FALSE(table->GetSeatInfoByRealSeatIndex(2));
    PUSH(P_Select_INFO, p.seatIdx = 2, p.rSelect._int_btnFlags = CO_BTN_FOLD);
    EXPECT_LT(SecondsUntilRest(), 0.3);
}

// The replies to his requests don't wait, but the news of them does.
TEST_F(StepsTest, ASeatThatThePlayerHasGivenBackMeanwhileIsNotShownAgain) {
    const auto tell = [&](bool sits) {
        PUSH(P_Seat_INFO, p._byte_isAddAction = sits, p._uint_actSeatState = _e_seat_state_t::SD_SITDOWN,
             p._userData.userNo = kMe);
    };
    for (const bool stays : {false, true}) {
        tell(false);
        SecondsUntilRest();
        ASSERT_FALSE(table->IsMyPlayerInTable());
        table->mHasGivenSeatBack = !stays;
        // The news of the seat lies between two results, so it is played four seconds later, when
        // the player may have given the seat back.
        PushResult({1});
        tell(true);
        PushResult({1});
        bool was_seated = false;
        // Looks ten times a second up to the rest, for a seat shown for a moment and removed again
        // would escape a check at the end.
        for (; !fx->IsResting(); Wait(0.1)) was_seated |= table->IsMyPlayerInTable();
        EXPECT_EQ(was_seated, stays);
    }
}

TEST_F(StepsTest, CollectedBetsStayInThePotWhenThePlayerStandsUp) {
    PUSH(P_ChipTable_INFO, p._rPot._long_totalPot = 400, p._rPot._list_playerBetChip = {{1, 200}, {2, 200}});
    PUSH(P_Seat_INFO, p._uint_actSeatState = _e_seat_state_t::SD_SITDOWN);
    SecondsUntilRest();
    ASSERT_FALSE(table->IsMyPlayerInTable());
    // The two bets of 200 are already in the pot of 400, so no place on the screen may show them
    // after the player has stood up.
    for (int32 place = 0; place < 6; ++place) EXPECT_EQ(view->_chipController->ShownBet(place), "");
}

TEST_F(StepsTest, NoticesTakeTheirTurnAndTheRewardWaitsForTheRanking) {
    // The reward alone starts no step. The player's part in the tournament ends when the ranking
    // pushed below has had its turn.
    PUSH(P_TGM_Reward_NOTI, p.rank = 3);
    EXPECT_TRUE(fx->IsResting());
    PushResult({1});
    PUSH(P_TGM_Notice_NOTI);
    PUSH(P_GENERAL_Rank_Change_NOTI);
    EXPECT_TRUE(fx->CheckExistResultInfo());
    EXPECT_FALSE(table->mTourIsMyPlayEnd);
    EXPECT_LT(SecondsUntilRest(), 5);
    EXPECT_TRUE(table->mTourIsMyPlayEnd);
    EXPECT_FALSE(fx->CheckExistResultInfo());
}

TEST_F(StepsTest, TheBreaksStandingsLeaveQuestionsAlone) {
    const auto send = [&] {
        commands::Command(std::make_shared<P_TGM_Break_Time_Info_RES>(), kKey).RunCommand();
        Wait(0.5);
    };
    // A buy-in popup stands for the questions: the standings must not cover it, and once it is
    // closed the same reply opens them.
    view->_tablePopupController->ShowBuyinPopup(kKey, BuyInType::AddChips, 0, 0, 0);
    send();
    EXPECT_FALSE(IsOpen(ui::PopupType::TournamentBreakTime));
    view->_tablePopupController->CloseAllPopup();
    Wait(1);
    send();
    EXPECT_TRUE(IsOpen(ui::PopupType::TournamentBreakTime));

    view->_tablePopupController->CloseAllPopup();
    PUSH(P_TGM_Reward_NOTI);
    PushResult({1});
    PUSH(P_GENERAL_Rank_Change_NOTI);
    send();
    EXPECT_FALSE(IsOpen(ui::PopupType::TournamentBreakTime)) << "the player's own result comes";
    view->_mttBreakTimeUI->OnClickShowInfoButton();
    send();
    EXPECT_TRUE(IsOpen(ui::PopupType::TournamentBreakTime)) << "he has asked for them";
}

TEST_F(StepsTest, LevelUpsAreAppliedOnceWithTheResult) {
    // Of each triple the first number is the seat and the last the new level: seat 0 is the
    // player's, so 2 counts and seat 1's 9 does not. The first call uses the information up, and
    // the second returns 0.
    fx->SetLevelUpInfo(kKey, {{1, 8, 9}, {0, 1, 2}});
    EXPECT_EQ(fx->DisplayLevelUp(table), 1);
    EXPECT_EQ(app::AccountManager::Instance()->level, 2);
    EXPECT_EQ(fx->DisplayLevelUp(table), 0);

    fx->SetLevelUpInfo(kKey, {{1, 8, 9}});
    // A new table comes before the waiting level-up is shown. Matched by seat alone, it would now
    // give the player level 9.
    app::AccountManager::Instance()->userNumber = kMe + 1;  // the player has that seat at the next table
    PushTable({1, 2});
    fx->DisplayLevelUp(table);
    EXPECT_EQ(app::AccountManager::Instance()->level, 2);
}

TEST_F(StepsTest, ImpossibleSeatsCardsAndAmountsAreSkipped) {
    constexpr int64 kHuge = std::numeric_limits<int64>::max();
    for (const int8 seat : {-1, 6, 100}) {
        // -1 becomes 255 in the fields without a sign; 6 is the first number past the six seats.
        const auto same = uint8(seat);
        PUSH(P_Seat_INFO, p._byte_isAddAction = 1, p._byte_seatIdx = seat,
             p._uint_actSeatState = _e_seat_state_t::SD_SITDOWN);
        PUSH(P_Dealer_Seat_INFO, p._byte_dealerSeatIdx = same);
        PUSH(P_Blind_INFO, p.seatIdx = same, p.curTotalPot = 9);
        PUSH(P_Select_INFO, p.seatIdx = same, p.curTotalPot = 9);
        PUSH(P_Time_Chip_Use_INFO, p.seatIdx = seat);
        PUSH(P_Straddle_INFO, p.SeatIdx = seat, p.action = 1, p.account = 9);
        PUSH(P_PCard_Show_INFO, p.seatIdx = same);
        PUSH(P_Win_Prob_INFO, p.seatDataList = {{same, 5000}});
        PUSH(P_RIT_PROPOSE_INFO, p.proposeSeatIdx = seat);
        PushResult({seat});
    }
    PUSH(P_BCard_INFO, p._list_bCardList = {{0, 1}, {6, 2}, {1, 999}});
    SecondsUntilRest();
    EXPECT_TRUE(table->GetCommunityCards(0).empty());
    PUSH(P_PCard_INFO, p._list_seatPCard = {{1, {{3, 999}}}});
    // Added to a stack of 10,000, the largest int64 would overflow, and an ante of -5, subtracted,
    // would add 5. Such amounts are refused whole, so the stacks end as they began.
    PUSH(P_Select_INFO, p.seatIdx = 1, p.curTotalPot = kHuge, p.rSelect = {CO_BTN_CALL, kHuge});
    PUSH(P_Ante_INFO, p.seatDataList = {{1, 0, kHuge}, {2, 0, -5}});
    PUSH(P_Result_INFO, p.potReturnList = {{500, {{1, kHuge}}}});
    EXPECT_LT(SecondsUntilRest(), 20);

    EXPECT_EQ(table->GetPlayerCount(), 3);
    EXPECT_EQ(table->mDealerRealSeatIndex, 0);
    EXPECT_EQ(table->mTotalPotValue, 0);
    EXPECT_EQ(table->GetSeatInfoByRealSeatIndex(1)->GetCardCount(), 0);
    for (const int32 seat : {0, 1, 2}) EXPECT_EQ(Stack(seat), kStack);
}

TEST_F(StepsTest, VoicesFollowAvatarSeatAndSetting) {
    ASSERT_TRUE(app::GameSettingManager::Instance()->Load(R"({"voice_ty": 205})"));
    EXPECT_EQ(VoiceSound(CO_BTN_CALL, true, "avata_012.png", 0), 2063);
    EXPECT_EQ(VoiceSound(CO_BTN_RAISE, false, "avata_012.png", 0), 1036);
    EXPECT_EQ(VoiceSound(CO_BTN_ALLIN_RAISE, false, "own.jpg", 1), 2011);
    // These names differ from avata_012.png by such things as a missing ending, a second
    // underscore, a letter or a fourth digit, and must give -1 instead of a sound's number.
    for (const char* name : {"", "avata_012", "avata_0_1.png", "avata_0x.png", "avata_0999.png"})
        EXPECT_EQ(VoiceSound(CO_BTN_FOLD, false, name, 0), -1) << name;
}

}  // namespace
}  // namespace table
