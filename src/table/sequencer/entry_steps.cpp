// Entering a table, its phases, and who sits at it with how many chips.
#include "app/account/account_manager.h"
#include "app/sound/sound_manager.h"
#include "net/packets/game/seating.h"
#include "table/model/table_window.h"
#include "table/modes/streaming_table_panel.h"
#include "table/screen/chip_demand.h"
#include "table/screen/table_lookups.h"
#include "table/sequencer/open_ends.h"
#include "table/sequencer/stage.h"

namespace table {

using engine::Ref;
using engine::Routine;
using namespace packets;
using enum _e_table_state_t;
using enum _e_seat_state_t;

constexpr double kAllInStreetPause = 1;
constexpr int32 kSitDownSound = 24, kAllSeats = -1;

// --- Entering

Routine NHPLOFXController::CorP_Table_Enter_Start_INFO(const Stage& stage,
                                                       const P_Table_Enter_Start_INFO& info) {
    // The step ends a frame later, so the next one in the queue doesn't start in the frame in
    // which the table was entered.
    TableCommonFuction::EnterTable(info, stage.gcKey);
    co_await engine::NextFrame();
}

void NHPLOFXController::CorP_Option_INFO(const Stage& stage, const P_Option_INFO& info) {
    TableCommonFuction::ApplyTableOptions(stage.table, info);
}

void NHPLOFXController::CorP_Table_Enter_Complete_INFO(const Stage& stage,
                                                       const P_Table_Enter_Complete_INFO& info) {
    if (Window) Window->RefreshWindowTitle();
    TableCommonFuction::RememberMainItemOrder(*stage.table);
    // Looked at last: the window's title and the item order are brought up to date even if
    // entering failed.
    TableCommonFuction::Failed(info._enum_errCd, "Cmd_P_Table_Enter_Complete_INFO");
}

// --- Phases

static void BeginHand(const Stage& stage) {
    stage.table->Reset();
    stage.table->mIsEnterDelayCheck = false;
    stage.table->ClearCommunityCards();
    stage.view->Reset();
    stage.view->ResetSeatActionDisplay(true);
    stage.view->CloseUIByStartTable();
    stage.popups->ResumePopup(0);
    TableCommonFuction::ShowBuyInPopup(*stage.table);
    // Someone without a seat has no sit-out state to show, so the input is left alone.
    if (const SeatPtr mine = stage.table->GetMySeatInfo()) stage.input->SetSitout(mine->IsSitout());
}

static Routine LeaveStreet(const Stage& stage, bool forget_folds) {
    // CorP_Select_INFO adds this sum to the pot of each action. If 30 stayed here after the
    // street, a pot of 200 would show as 230.
    stage.table->mTotalDeadBlindValue = 0;
    if (stage.table->mIsShowdown) co_await Hold(kAllInStreetPause);
    stage.view->ResetSeatActionDisplay(forget_folds);
}

Routine NHPLOFXController::CorP_Table_State_INFO(const Stage& stage, const P_Table_State_INFO& info) {
    TableInfo& table = *stage.table;
    const _e_table_state_t state = info._uint_tableState;
    table.mIsExcuteNolookAllin = false;
    // Stored ahead of the first wait, so that whoever reads the record during a street's pause
    // finds the new state.
    table.mState = state;

    // The states below are tested as flags, one after the other, so a packet that carries several
    // goes through each of their branches.
    if (state == CO_STATE_NONE || Has(state, CO_STATE_START_TIME)) BeginHand(stage);
    if (Has(state, CO_STATE_ANTE) && table.IsMyPlayerInTable()) stage.view->ShowRebuyButton(true);
    // Also empties the board when the first round of betting is reached without BeginHand.
    if (Has(state, CO_STATE_BET_FIRST)) table.ClearCommunityCards();
    for (const _e_table_state_t street : {CO_STATE_BET_SECOND, CO_STATE_BET_THIRD, CO_STATE_BET_LAST}) {
        if (!Has(state, street)) continue;
        // The bets leave the record before the pause, the actions leave the seats after it.
        table.ResetBettingInfo();
        co_await LeaveStreet(stage, false);
    }
    // The hand has no more betting, so the folds are forgotten too; between streets they are kept.
    if (Has(state, CO_STATE_SHOW)) co_await LeaveStreet(stage, true);
    if (Has(state, CO_STATE_END)) {
        // The end doesn't go through LeaveStreet, so the dead blinds are cleared here and there is
        // no pause.
        table.mTotalDeadBlindValue = 0;
        stage.view->StopAllTimeGauge();
    }
    stage.view->UpdateAllDisableStraddleToggle(false);
}

void NHPLOFXController::CorP_Dealer_Seat_INFO(const Stage& stage, const P_Dealer_Seat_INFO& info) {
    // An index that is no seat leaves the button where it is. The call to the view carries no
    // index, so the record is set first.
    if (!stage.IsSeat(info._byte_dealerSeatIdx)) return;
    stage.table->SetDealerButtonIndex(info._byte_dealerSeatIdx);
    stage.view->UpdateUIDealerButton();
}

// --- Seats

Routine NHPLOFXController::CorP_Sit_Play_INFO(const Stage& stage, const P_Sit_Play_INFO& info) {
    // Who gives the seat back before buying in is gone ahead of the steps that wait.
    const bool may_be_gone = !info._isPlay && stage.IsSeat(info._seatIdx);
    // Only a valid seat that stops playing may be missing; for the others RequireSeat is asked.
    // With no seat nothing is recorded, and the step lasts a frame.
    if (const SeatPtr seat = may_be_gone ? stage.Seat(info._seatIdx) : stage.RequireSeat(info._seatIdx))
        seat->mIsInPlay = info._isPlay;
    else
        co_await engine::NextFrame();
}

static void TellAudience(const Stage& stage, const P_Seat_INFO& info) {
    using enum LiveHandState;
    const Ref<StreamingTablePanel> panel = stage.view->_streamingTablePanel;
    if (!panel || !IsStreaming()) return;
    // Sitting out and coming back lead to Sitout and Wait, sitting down and standing up to Wait
    // and View. If a packet has both flags, the second call decides.
    if (Has(info._uint_actSeatState, SD_SITOUT))
        panel->SetState(info._byte_isAddAction ? Sitout : Wait, true);
    if (Has(info._uint_actSeatState, SD_SITDOWN)) panel->SetState(info._byte_isAddAction ? Wait : View, true);
}

static void RemovePlayer(const Stage& stage, int32 seat) {
    // The view counts seats by their place on screen, so the packet's index is converted for each
    // call.
    stage.view->HideReserveStraddleHUD(stage.DisplayIndex(seat), true);
    stage.view->RemoveSeat(stage.DisplayIndex(seat));
}

// Goes further than RemovePlayer: without a seat of his own the player has no controls, no emoji
// or history button, and no stack that awaited chips could reach, so that wait ends as well.
static void RemoveOwnPlayer(const Stage& stage, int32 seat) {
    stage.view->HideReserveStraddleHUD(kAllSeats, true);
    stage.view->RemoveSeat(stage.DisplayIndex(seat));
    stage.chips->ArrangeBettingChips(stage.table);
    stage.input->Show(false);
    EndWaitForChips(stage.gcKey);
    stage.view->DisableEmojiButton(true);
    stage.view->DisableHandHistoryButton(true);
    stage.popups->ResumePopup(0);
    stage.view->UpdateAllDisableStraddleToggle(true);
    if (stage.IsAllInOrFold()) stage.view->PlayAnimationAofBingoPanClose();
    // The answer to his standing up, which leads on, has got lost.
    if (TableCommonFuction::IsReserveMoveTable(stage.gcKey))
        TableCommonFuction::RequestTableMove(*stage.table);
    if (!IsStreaming()) return;
    if (const Ref<PlayerSeat> own = stage.ring->GetMyPlayerSeat())
        own->ShowStremmingHandProtecter(false, false);
    if (stage.view->_streamingTablePanel) stage.view->_streamingTablePanel->ClearCard();
}

// At a ring table the player's own seat is made by the reply to the request, which doesn't wait its turn, and
// comes from here only when the player sat down again before the standing up had been played.
static void AddPlayer(const Stage& stage, const P_Seat_INFO& info) {
    // A player still shown on this seat is taken off first, so that two don't share it.
    if (stage.Seat(info._byte_seatIdx)) RemovePlayer(stage, info._byte_seatIdx);
    const SeatPtr seat = SeatInfo::From(stage.gcKey, info._byte_seatIdx, info._userData);
    seat->mDisplaySeatIndex = stage.DisplayIndex(info._byte_seatIdx);
    // An amount that fails the check becomes 0 chips; the player is seated all the same.
    if (!stage.AreAmounts({info._userData.userChip})) seat->mUserInfo->SetChip(0);
    // The table gets one own seat at most: while it has one, a packet with his number makes an
    // ordinary seat.
    seat->mIsMySeat = info._userData.userNo == app::AccountManager::Instance()->userNumber &&
                      !stage.table->IsMyPlayerInTable();
    stage.view->AddSeat(seat);
    if (seat->mIsMySeat) {
        stage.chips->ArrangeBettingChips(stage.table);
        stage.view->DisableEmojiButton(false);
        stage.view->DisableHandHistoryButton(false);
    }
    stage.view->GetUserTagInfo(info._userData.userNo);
    // Compared whole, unlike the tests in CorP_Seat_INFO: a packet that also has SD_SITOUT makes
    // no sound.
    if (stage.IsSpinAndGo() && info._uint_actSeatState == SD_SITDOWN) stage.PlaySoundIfShown(kSitDownSound);
}

// The replies to the player's requests don't wait their turn: he sits elsewhere by now, or nowhere. Shown, he
// could add chips to a seat that he no longer has.
static bool IsPast(const TableInfo& table, const P_Seat_INFO& info) {
    // The 0 chips matter: with his number and 500 chips the packet isn't past, even if he has a
    // seat already.
    return info._userData.userNo == app::AccountManager::Instance()->userNumber &&
           info._userData.userChip == 0 && (table.mHasGivenSeatBack || table.IsMyPlayerInTable());
}

void NHPLOFXController::CorP_Seat_INFO(const Stage& stage, const P_Seat_INFO& info) {
    const int32 index = info._byte_seatIdx;
    if (!stage.IsSeat(index)) return;
    // Settled before the seats change, because a removed seat can't tell any more whose it was.
    // For the same reason the audience is told first.
    const bool mine = stage.Seat(index) && stage.Seat(index)->mIsMySeat;
    if (mine) TellAudience(stage, info);
    if (mine && Has(info._uint_actSeatState, SD_SITOUT)) stage.table->mPcIsSitout = false;

    if (Has(info._uint_actSeatState, SD_SITDOWN)) {
        // SD_SITDOWN without the add action means standing up.
        if (!info._byte_isAddAction)
            mine ? RemoveOwnPlayer(stage, index) : RemovePlayer(stage, index);
        else if (mine || IsPast(*stage.table, info))
            return;
        else
            AddPlayer(stage, info);
    }
    if (stage.IsSpinAndGo()) RefreshMatchingUserList(stage.gcKey);
    // After a removal there is no seat here, and nothing is left to refresh.
    if (const SeatPtr seat = stage.Seat(index)) {
        seat->mState = info._uint_curSeatState;
        stage.RefreshSeat(index);
    }
}

// The answer may have got lost. Other amounts were paid for earlier, while this one is on its way.
static void EndPurchase(int64 gcKey) {
    TableCommonFuction::AwaitSeat(gcKey, false);
    EndWaitForChips(gcKey);
}

// One packet at a time, like all steps: a stack taken out of turn would get the win of an earlier hand twice.
void NHPLOFXController::CorP_Buyin_INFO(const Stage& stage, const P_Buyin_INFO& info) {
    using enum _e_gcs_err_t;
    if (const SeatPtr mine = stage.table->GetMySeatInfo(); mine && mine->mRealSeatIndex == info.seat) {
        // Cleared before the error is looked at, since a refused purchase brings no chips either.
        mine->mChipsToCome = 0;
        const int64 asked = stage.table->mBuyinCurrencyValue;
        // If 1000 was asked for, a packet with 400 leaves the purchase open and one with 1000 ends
        // it.
        if (asked != 0 && info.changeChip == asked) EndPurchase(stage.gcKey);
    }
    // These errors have messages of their own, so they are sorted out before Failed gets the rest.
    // After an error the stack stays as it was.
    if (info.errCd == db_insufficient_currency) return TableCommonFuction::ShowNoMoneyBox(*stage.table);
    if (info.errCd == buyin_overflow_chip || info.errCd == buyin_cant_add)
        return TableCommonFuction::ShowAddChipsCancelled();
    if (TableCommonFuction::Failed(info.errCd, "Cmd_P_Buyin_INFO")) return;
    // The packet has the whole stack, so it replaces the old one; changeChip isn't added.
    stage.SetStack(info.seat, info.userChip);
    TableCommonFuction::RequestBalance(false);
}

}  // namespace table
