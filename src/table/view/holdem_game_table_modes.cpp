// Straddles, time chips, jackpots, bingo and streaming.
#include "app/game_setting_manager.h"
#include "app/process_role.h"
#include "app/streaming_mode.h"
#include "net/packets/game/features.h"
#include "net/session/send.h"
#include "table/input/straddle_toggle.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/modes/aof_ui.h"
#include "table/modes/piggy_jackpot_ui.h"
#include "table/modes/streaming_table_panel.h"
#include "table/modes/table_display_number.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "table/seats/time_chip_icon.h"
#include "table/view/table_buttons.h"
#include "table/view/table_felt.h"

namespace table {

// --- Straddles

void HoldemGameTable::UpdateStraddleToggle() {
    // Both the toggle and the seat lookup below hang on this. With no table, or on a table that is
    // not a ring game, the toggle is hidden and nothing is sent.
    const bool ring_game = mTableInfo && TableCommonFuction::IsRingGame(mTableInfo->mSiNumber);
    const bool wanted = app::GameSettingManager::Instance()->IsStradle();
    _tgStraddle->Show(ring_game && wanted);
    const SeatPtr mine = ring_game ? mTableInfo->GetMySeatInfo() : nullptr;
    if (!mine) return;
    // With the setting on, a reservation stays as it is and only the toggle's disabled state and
    // the seat's HUD are refreshed. With it off, the request below goes out on every call made
    // while the player has a seat in a ring game, whether or not he had reserved.
    if (wanted) return UpdateDisableStraddleToggle(mine, false);
    session::SendTo(mGCKey, packets::P_Straddle_Reserv_REQ());  // takes a reservation back
}

void HoldemGameTable::UpdateStraddleToggleUI() { _tgStraddle->UpdateUI(); }

void HoldemGameTable::UpdateAllDisableStraddleToggle(bool isImmediate) {
    if (!mTableInfo) return;
    // Only the player's own seat touches the toggle in this pass, the other seats just get their
    // HUD redrawn. An onlooker has no such seat, so the next line disables the toggle for him.
    for (const SeatPtr& seat : mTableInfo->mSeatInfoList) UpdateDisableStraddleToggle(seat, isImmediate);
    if (!mTableInfo->IsMyPlayerInTable()) SetDisableStraddleToggle(true);
}

void HoldemGameTable::UpdateDisableStraddleToggle(const SeatPtr& info, bool isImmediate) {
    if (!info || !mTableInfo) return;
    using State = packets::_e_seat_state_t;
    // The zero state counts as sitting too, as does a reserved seat. Sitting out is a separate
    // test in the next line: it disables the toggle even for a player who holds his seat.
    const bool sits = info->mState == State{} || info->GetState(State::SD_SITDOWN) || info->IsReserve();
    if (info->mIsMySeat) SetDisableStraddleToggle(!sits || info->IsSitout());
    UpdateReserveStraddleHUD(info, isImmediate);
}

void HoldemGameTable::SetDisableStraddleToggle(bool isDisable) {
    // A call made while the toggle is hidden is dropped and not remembered. UpdateStraddleToggle
    // therefore has to show the toggle before it refreshes this state.
    if (_tgStraddle->GetObject().ActiveInTree()) _tgStraddle->SetDisable(isDisable);
}

void HoldemGameTable::UpdateReserveStraddleHUD(const SeatPtr& info, bool isImmediate) {
    // Views are found by display index, which is the place on this player's screen. A seat without
    // a view there is passed over.
    if (const auto view = info ? _seatRing->GetPlayerSeat(info->mDisplaySeatIndex) : nullptr)
        view->ShowReserveStraddleHUD(info->mIsStraddleOn, isImmediate);
}

void HoldemGameTable::HideReserveStraddleHUD(int displayIndex, bool isImmediate) {
    // A negative displayIndex clears the HUD of every seat view, any other value only the matching
    // one. mIsStraddleOn is not changed, so a later UpdateReserveStraddleHUD can bring the HUD
    // back.
    for (const auto& view : SeatViews())
        if (displayIndex < 0 || view->mSeatIndex == displayIndex)
            view->ShowReserveStraddleHUD(false, isImmediate);
}

// --- Buttons and time chips

void HoldemGameTable::RefreshIngameAddButton() {
    if (mTableInfo) _buttons->SetAddButton(*mTableInfo);
}

void HoldemGameTable::CheckChipDownButtonEnable() {
    if (mTableInfo && TableCommonFuction::IsAOFGame(mTableInfo->mSiNumber))
        _buttons->CheckChipDownButtonEnable(*mTableInfo);
}

void HoldemGameTable::OnUpdateTimeChipInfoCallback() {
    if (mTableInfo) _buttons->UpdateTimeChipButton(*mTableInfo);
}

void HoldemGameTable::DisableEmojiButton(bool isDisable) {
    TableButtons::Enable(_buttons->_btnEmoji, !isDisable);
}
void HoldemGameTable::DisableHandHistoryButton(bool isDisable) {
    TableButtons::Enable(_buttons->_btnHandHistory, !isDisable);
}
void HoldemGameTable::OnClickIngameBuyTimeChipButton() { _buttons->OnClickIngameBuyTimeChipButton(); }
void HoldemGameTable::ShowTimeChipIcon(engine::Vec2 fromPos) {
    _timeChipIcon->Show(fromPos, _felt->LogoPosition(), 0.7f);
}

void HoldemGameTable::SetStreaming(bool isOn, bool isShowhHandProtecter) {
    // Streaming is handled only in the multi-client process and only once a table is known.
    if (!app::ProcessRole::isMultiClient || !mTableInfo) return;
    // The bar follows the application's streaming setting, not isOn, which rules the table number,
    // the player's seat and the panel.
    if (Window) Window->ShowStreamingBar(app::StreamingMode::Instance()->IsShowStreamingBar());
    if (_tableDisplayNumber) _tableDisplayNumber->Show(isOn);
    if (const auto mine = _seatRing->GetMyPlayerSeat()) mine->ToggleStremmingMode(isOn, true);
    if (!_streamingTablePanel) return;
    // The cards are handed over before the panel is shown. When streaming goes off, or the player
    // has no seat, SetCard is skipped and the panel is merely switched.
    if (const SeatPtr mine = mTableInfo->GetMySeatInfo(); mine && isOn) _streamingTablePanel->SetCard(*mine);
    _streamingTablePanel->Show(isOn);
    _streamingTablePanel->StreammingHandProtecterToggle(isShowhHandProtecter);
}

// --- Jackpots

void HoldemGameTable::PlayAnimationBadBeatJackpot(float delayTime) {
    // The stored info is both the data and the trigger: without it the call does nothing.
    if (mBadBeatJackpotInfo) bad_beat_.Restart(*this, CorBadBeatJackpot(delayTime));
}

engine::Routine HoldemGameTable::CorBadBeatJackpot(float delay) {
    // Taking the info out of the member keeps it alive through the waits below and stops a later
    // call from playing the same jackpot again.
    const auto jackpot = std::exchange(mBadBeatJackpotInfo, nullptr);
    if (delay > 0) co_await engine::Seconds(delay);
    _tablePopupController->ShowBadBeatJackpotPopup();
    // The result follows the first popup by 0.8 seconds: with a delay of 2 they come at 2 and 2.8
    // seconds.
    co_await engine::Seconds(0.8);
    _tablePopupController->ShowBadBeatJackpotResultPopup(mGCKey, jackpot->datas);
}

void HoldemGameTable::PlayAnimationPiggyJackpotPrize(float delayTime) {
    if (mPiggyJackpotPrizeInfo) piggy_prize_.Restart(*this, CorPiggyJackpotPrize(delayTime));
}

engine::Routine HoldemGameTable::CorPiggyJackpotPrize(float delay) {
    const auto prizes = std::exchange(mPiggyJackpotPrizeInfo, nullptr);
    if (delay > 0) co_await engine::Seconds(delay);
    for (const auto& winner : prizes->list_data) {
        // The packet's seat index has to be turned into a display index before a view can be
        // found. This happens after the delay, so the seating at that moment counts.
        const auto view = _seatRing->GetPlayerSeat(
            TableCommonFuction::ConvertToDisplaySeatIndex(winner.seat_index, mTableInfo));
        // A winner without a view is skipped and the others still get their prizes shown.
        if (!view) continue;
        // Other winners get a HUD at their seat. The player's own prize goes to the piggy UI
        // instead, if the table has one.
        if (!view->IsMySeat())
            view->ShowPiggyJackpotHUD(true, winner.prize, false);
        else if (_piggyJackpotUI)
            _piggyJackpotUI->SetCrash(winner.prize);
    }
}

void HoldemGameTable::SetPiggyPrizeInfo(int level, int64 val) {
    if (!_piggyJackpotUI) return;
    if (!_piggyJackpotUI->IsActive()) ShowPiggyJackpotUI();  // only this news tells that the table has one
    _piggyJackpotUI->SetLevel(level, false);
    _piggyJackpotUI->SetMaxValue(val);
}

void HoldemGameTable::ShowPiggyJackpotUI() {
    if (_piggyJackpotUI) _piggyJackpotUI->Show();
}

// --- The bingo board

void HoldemGameTable::ShowAofUI(packets::_e_si_no siNumber, int op, int64 gcKey, bool isDisableBingo) {
    // The bingo UI is optional. Here and in the methods below a call without it does nothing, so
    // callers need not ask first.
    if (_aofUI) _aofUI->Show(true, siNumber, op, gcKey, isDisableBingo);
}
void HoldemGameTable::SetBingoPrize(int64 prize, packets::_e_si_no type) {
    if (_aofUI) _aofUI->SetBingoPrize(prize, type);
}
void HoldemGameTable::SetBingoBoard(const std::vector<packets::_s_bingo_board_config>& list, int count,
                                    int resetCount, bool isBackEff) {
    if (_aofUI) _aofUI->SetBingoCard(list, count, resetCount, isBackEff);
}
// Without a bingo UI the answer is false, so code that waits for the effect to end is not held up.
bool HoldemGameTable::IsBingoEff() const { return _aofUI && _aofUI->IsBingo(); }
void HoldemGameTable::SetBingoEff() {
    if (_aofUI) _aofUI->SetBingoEff();
}
void HoldemGameTable::CheckBingo() {
    if (_aofUI) _aofUI->SetBingo();
}
void HoldemGameTable::SetAofResetFlag(bool onoff) {
    if (_aofUI) _aofUI->SetResetFlag(onoff);
}
void HoldemGameTable::PlayAnimationAofHighLight(int index) {
    if (_aofUI) _aofUI->PlayAnimationHit(index);
}
void HoldemGameTable::PlayAnimationAofNoHit(int index) {
    if (_aofUI) _aofUI->PlayAnimationNoHit(index);
}
void HoldemGameTable::PlayAnimationAofBingo(int index) {
    if (_aofUI) _aofUI->PlayAnimationBingo(index);
}
void HoldemGameTable::PlayAnimationAofBingoPanOpen() {
    if (_aofUI) _aofUI->PlayAnimationBingoPanOpen();
}
void HoldemGameTable::PlayAnimationAofBingoPanClose() {
    if (_aofUI) _aofUI->PlayAnimationBingoPanClose();
}
void HoldemGameTable::PlayAnimationBingoEffect(int64 prize) {
    if (_aofUI) _aofUI->PlayAnimationBingoEffect(prize);
}

}  // namespace table
