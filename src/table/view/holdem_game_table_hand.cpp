// Seats, the dealer's button, and the start and end of a hand.
#include "net/packets/game/play.h"
#include "net/session/send.h"
#include "platform_sdk/services/tracking_manager.h"
#include "studio/debug.h"
#include "table/cards/player_hole_cards.h"
#include "table/input/action_controls.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/multi_table_button.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "table/view/table_buttons.h"
#include "table/view/user_tags.h"

namespace table {
namespace {

using namespace TableCommonFuction;
using enum packets::_e_select_flag;
using studio::QNDebug;

// The leaving time is in seconds; CorGameEnd waits that long before it reports the end of the
// hand.
constexpr float kBlindIconTime = 2.2f, kLeavingTime = 5;

// The first match wins, so a hand is counted under one heading at most. An mtt_game whose
// mTourBuyinValue is 0 matches no branch and isn't counted.
void TrackFirstHand(const TableInfo& table) {
    using enum packets::tour::_e_tour_type;
    using Tracking = orvane::TrackingManager;
    if (table.mSiNumber == packets::_e_si_no::HO_NORMAL)
        Tracking::Traking_ring_game_first();
    else if (table.mTourType == sng_game)
        Tracking::Tracking_sit_n_go_first();
    else if (table.mTourType == mtt_game && table.mTourBuyinValue != 0)
        Tracking::Traking_buyin_tournament_first();
    else if (table.mTourType == png_game)
        Tracking::Tracking_pick_n_go_first();
}

}  // namespace

// Places without a view are left out, so callers needn't test for null, but a position in the
// result is not a display seat index.
std::vector<engine::Ref<PlayerSeat>> HoldemGameTable::SeatViews() const {
    std::vector<engine::Ref<PlayerSeat>> views;
    for (int32 place = 0; place < _seatRing->GetSeatCount(); ++place)
        if (const auto view = _seatRing->GetPlayerSeat(place)) views.push_back(view);
    return views;
}

void HoldemGameTable::AddSeat(const SeatPtr& seatInfo) {
    if (!seatInfo || !mTableInfo) return;
    mTableInfo->AddSeatInfo(seatInfo);
    // The player's own seat turns the ring, and only then is its place known.
    ArrangeByDisplaySeat(seatInfo->mIsMySeat);
    if (seatInfo->mIsMySeat) RefreshIngameAddButton();
    const auto view = _seatRing->GetPlayerSeat(seatInfo->mDisplaySeatIndex);
    // The record keeps the new seat even so; only its view stays unfilled.
    if (!view) return QNDebug::LogErr("GameTable::AddSeat()", "playerSeat == null");
    // Cards turned up for whoever sat here before must not stay open for the newcomer.
    if (const auto cards = view->GetHoleCards()) cards->SetCardOpen(false);
    view->SetSeatInfo(seatInfo);
}

void HoldemGameTable::RemoveSeat(int displaySeatIndex) {
    const SeatPtr seat = mTableInfo ? mTableInfo->GetSeatInfoDisplaySeatIndex(displaySeatIndex) : nullptr;
    if (!seat) return;
    // Noted before the seat leaves the record, because the steps after the removal depend on it.
    const bool mine = seat->mIsMySeat;
    const auto view = _seatRing->GetPlayerSeat(displaySeatIndex);
    if (view) {
        if (const auto cards = view->GetHoleCards()) cards->SetCardOpen(false);
        view->SetSeatInfo(nullptr);
    } else {
        // A missing view is only logged; the seat must still leave the record below.
        QNDebug::LogErr("GameTable::RemoveSeat()", "playerSeat == null (displaySeatIndex={})",
                        displaySeatIndex);
    }
    mTableInfo->RemoveSeatInfo(displaySeatIndex);
    if (mine) {
        // The ring was turned to suit his seat. With that gone the record's order is restored
        // first, and ArrangeSeat then lays out the views by it.
        mTableInfo->RestoreSeat();
        _seatRing->ArrangeSeat();
        RefreshIngameAddButton();
        mTableInfo->ClearTimeChipInfo();  // a seat's time chips go with it
        // The chips were cleared here and not by a notice from elsewhere, so the handler is called
        // directly to redraw them.
        OnUpdateTimeChipInfoCallback();
    } else if (view) {
        view->Refresh();
    }
    UpdateUIDealerButton();
}

void HoldemGameTable::ArrangeByDisplaySeat(bool isUpdateSeat) {
    if (!mTableInfo) return;
    const SeatPtr mine = mTableInfo->GetMySeatInfo();
    // Someone who only watches has no seat to turn the ring by, so the offset is 0.
    mTableInfo->ShiftSeat(mine ? GetRealToDisplaySeatOffset(mTableInfo->mRingType, mine->mRealSeatIndex) : 0);
    // With false only the record is shifted and the views stay as they are; AddSeat does this for
    // other players' seats.
    if (isUpdateSeat) _seatRing->ArrangeSeat();
    UpdateUIDealerButton();
}

void HoldemGameTable::UpdateUIDealerButton() {
    if (!mTableInfo) return;
    const TableInfo& table = *mTableInfo;
    // Hidden before the returns below, so that no icon of an earlier position is left when this
    // call shows none.
    _seatRing->HideBlindIcon(CO_BTN_SMALL);
    _seatRing->HideBlindIcon(CO_BTN_BIG);
    if (!table.IsSeatIndex(table.mDealerRealSeatIndex)) return _seatRing->HideBlindIconDealer();
    const int32 dealer = ConvertToDisplaySeatIndex(table.mDealerRealSeatIndex, table);
    _seatRing->SetBlindIconDealer(dealer);

    using enum packets::_e_table_state_t;
    // One of the two state bits is enough to go on. With neither set, only the dealer's button is
    // shown.
    if ((table.mState & (CO_STATE_BET_FIRST | CO_STATE_START_TIME)) == CO_STATE_NONE) return;
    for (const SeatPtr& seat : table.mSeatInfoList) {
        const int32 real = seat->mRealSeatIndex, place = seat->mDisplaySeatIndex;
        // A seat gets one icon at most: the small blind goes before the big one, and both before a
        // posted blind.
        if (real == table.mSBRealSeatIndex)
            _seatRing->ShowBlindIcon(table.mRingType, CO_BTN_SMALL, place, dealer, kBlindIconTime);
        else if (real == table.mBBRealSeatIndex)
            _seatRing->ShowBlindIcon(table.mRingType, CO_BTN_BIG, place, dealer, kBlindIconTime);
        else if (table.IsPostSeat(real))
            _seatRing->ShowBlindIconPB(table.mRingType, real, place, kBlindIconTime);
    }
}

void HoldemGameTable::ResetSeatActionDisplay(bool isFlagReset) {
    for (const auto& view : SeatViews()) {
        const SeatPtr seat = view->GetSeatInfo();
        if (!seat) continue;
        // Without isFlagReset a player who has folded keeps his flag for the rest of the hand. The
        // action text goes in either case.
        if (isFlagReset || !seat->mIsFoldedInGame) seat->mSelectFlag = {};
        view->GetPlayerStatusPanel()->DisplayActionText({}, false);
    }
}

void HoldemGameTable::StopAllTimeGauge() {
    if (!mTableInfo) return;
    mTableInfo->ClearTimeChipGaugeInfo();
    for (const auto& view : SeatViews()) view->GetTimeGauge()->Stop();
    // Walks the record and not the views, so a seat without a view has its time cleared too.
    for (const SeatPtr& seat : mTableInfo->mSeatInfoList) seat->SetTime(0, 0, {});
    if (const auto button = GetMultiTableButton(mGCKey)) button->ShowTimer(false);
}

void HoldemGameTable::GetUserTagInfo() {
    std::vector<int64> users;
    // Empty seats and seats without user info are passed over, and the rest are asked for in a
    // single call.
    for (const auto& view : SeatViews())
        if (const SeatPtr seat = view->GetSeatInfo(); seat && seat->mUserInfo)
            users.push_back(seat->mUserInfo->_userNumber);
    _userTags->Ask(users, _seatRing);
}

void HoldemGameTable::GetUserTagInfo(int64 userNo) { _userTags->Ask({userNo}, _seatRing); }

void HoldemGameTable::StartHand() {
    if (!mTableInfo) return;
    if (mTableInfo->IsTounament()) StartTournamentHand(*mTableInfo);
    TrackFirstHand(*mTableInfo);
    // Someone who is only watching has no seat view of his own.
    if (const auto mine = _seatRing->GetMyPlayerSeat()) mine->GetPlayerStatusPanel()->ResetHandText();
}

void HoldemGameTable::EndHand() {
    if (!mTableInfo) return;
    if (mTableInfo->mTourIsBountyTounament) HideUserBountyDetail(mGCKey);
    _tablePopupController->ClosePopup(ui::PopupType::HandMade);
    _inputController->SetControls(InputController::None);
}

void HoldemGameTable::CloseUIByStartTable() {
    _tablePopupController->ClosePopup(ui::PopupType::BadBeatJackpotPopup);
    _tablePopupController->ClosePopup(ui::PopupType::BadBeatJackpotResultPopup);
}

// Returns true once he is on his way out. A reserved move goes before the wish to leave, and that
// wish counts in ring games only.
bool HoldemGameTable::LeaveAfterHand() {
    if (!mTableInfo) return false;
    TableInfo& table = *mTableInfo;
    ShowAllinMoney(table);
    const SeatPtr mine = table.GetMySeatInfo();
    if (mine && IsReserveMoveTable(mGCKey)) {
        StandUpToMove(mGCKey, *mine);
        return true;
    }
    if (!table.mPcIsExitAfterHandEnd || table.IsTounament()) return false;
    // Only if he is still here later, because he wasn't let go: the others wait for it.
    SendGameEndReq(std::exchange(table.mHandNumber, 0), kLeavingTime);
    // The delayed report is already running. If Clear comes within the five seconds it is stopped
    // with the other routines; otherwise it goes out with the number of the hand just played,
    // although mHandNumber is 0 by now.
    CloseTable(false);
    return true;
}

void HoldemGameTable::SendGameEndReq(int64 stageNumber, float delay) {
    // A report still waiting is replaced, so no more than one is pending.
    game_end_.Restart(*this, CorGameEnd(stageNumber, delay));
}

engine::Routine HoldemGameTable::CorGameEnd(int64 stageNumber, float delay) {
    // With a delay of 0 the request goes out without waiting for a frame.
    if (delay > 0) co_await engine::Seconds(delay);
    packets::P_Stage_End_Complete_REQ request;
    request._stageNo = stageNumber;
    session::SendTo(mGCKey, request);
}

bool HoldemGameTable::IsAction() const {
    const InputController controls = _inputController->GetInputController();
    // An answer chosen ahead of the turn means nothing more is wanted from him, even with the
    // controls up.
    return (controls == InputController::Action || controls == InputController::Betting) &&
           !_inputController->IsAnsweredAhead();
}

// Asks only whether the action controls are active, so unlike IsAction it takes no account of an
// answer given ahead.
bool HoldemGameTable::IsMyTurn() const { return _inputController->_actionControls->IsActive(); }

}  // namespace table
