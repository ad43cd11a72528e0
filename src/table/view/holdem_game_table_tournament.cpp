// What tournaments add to a table: ranks, rebuys, notices, and the move to another table.
#include "app/constants.h"
#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "engine/anim/tween.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_info.h"
#include "table/model/tournament_joints.h"
#include "table/modes/png_ui.h"
#include "table/modes/tounament_ranking_button.h"
#include "table/modes/tournament_break_time_ui.h"
#include "table/modes/tournament_hand_for_hand_ui.h"
#include "table/modes/tournament_stand_by_ui.h"
#include "table/modes/tournament_start_notice_ui.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_controller.h"
#include "table/seats/player_seat.h"
#include "table/seats/seat_ring.h"
#include "table/view/table_buttons.h"
#include "table/view/table_felt.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_manager.h"

namespace table {

using engine::Ease;
using engine::Seconds;
using engine::Tween;

void HoldemGameTable::StartTournamentHand(TableInfo& table) {
    const auto tournaments = tournament::TournamentManager::Instance();
    const tournament::TournamentInfo* known = tournaments->GetTournamentInfo(table.mTourIndex);
    // The break may be known to the table, to the tournament manager or to both. Either is enough,
    // and both are cleared so that neither brings the break back at the next hand.
    if (table.mTourIsBreakTime || (known && known->isBreakTime)) {
        tournaments->SetBreak(table.mTourIndex, false);
        table.mTourIsBreakTime = false;
        ShowTournamentBreakTimeUI(false, mGCKey, 0, 0);
        // The add-on button goes away together with the break.
        ShowAddOnButton(false, false);
    }
    ShowTournamentHandForHandUI(false, mGCKey);
    // The rest concerns png_game tables only: popups left from before the hand, and a refund that
    // may be waiting.
    if (table.mTourType != packets::tour::_e_tour_type::png_game) return;
    ui::PopupManager::Instance()->ForceHideBottomToastPopup();
    _tablePopupController->ClosePopup(ui::PopupType::SpinAndGoAutoFlipAllIn);
    _tablePopupController->ClosePopup(ui::PopupType::PickAndGoMatching);
    if (const int64 refund = tournament::SpinAndGoManager::Instance()->GetRefund(mGCKey)) {
        PlayAnimationSpinAndGoRefund(refund);
        // Zeroing the refund keeps the next hand from announcing it again.
        tournament::SpinAndGoManager::Instance()->SetRefund(mGCKey, 0);
    }
    UpdateUITourRanking(mTableInfo);
}

void HoldemGameTable::UpdateUITourRanking(const TablePtr& table) {
    if (!table || !_buttons->_rankButton) return;
    // Registration is asked for only in multi-table tournaments, other types count as registered.
    const bool registered = !IsMultiTable(table->mTourType) ||
                            tournament::TournamentManager::Instance()->IsRegistTournament(table->mTourIndex);
    // The button is told the opposite of this, so its last argument is true for onlookers and for
    // players whose tournament is over.
    const bool plays = registered && table->IsMyPlayerInTable() && !table->mTourIsMyPlayEnd;
    const bool in_the_money = tournament::TournamentManager::Instance()->IsInTheMoney(table->mTourIndex);
    _buttons->_rankButton->UpdateRanking(table->mTourRank, table->mTourRemainingPlayers,
                                         table->mTourTotalEntry, in_the_money, !plays);
}

void HoldemGameTable::ProcessTournamentEnd(const TablePtr& table) {
    if (!table) return;
    // The end flag and time are set before UpdateUIInfo gets the table, so what it draws can rely
    // on them.
    table->mTourIsEnd = true;
    table->mTourEndTime = app::GetCurrentUTCTime();
    UpdateUIInfo(table);
    // A total of 0 makes the pot display hide itself.
    UpdateUITotalPot(0, table->mMoneyType, 0);
    _seatRing->HideBlindIconDealer();
    if (_buttons->_rankButton) _buttons->_rankButton->Show(false, false);
}

void HoldemGameTable::ProcessTourMyPlayEnd() {
    ShowRebuyButton(false);
    _inputController->ShowComebackButton(false);
}

// --- Buttons

void HoldemGameTable::ShowRebuyButton(bool isShow) {
    // Without a seat or user info the caller's wish stands and the button is clickable. Otherwise
    // a wish to show it must also pass the offer's conditions below.
    bool enabled = true;
    const SeatPtr mine = mTableInfo ? mTableInfo->GetMySeatInfo() : nullptr;
    if (isShow && mine && mine->mUserInfo) {
        const auto& offer = mTableInfo->mTourRebuyCmd;
        // The offer must be on and of the single play-rebuy kind. The stack may be at most the
        // allowed amount: with a limit of 10000, a player with 10000 chips sees the button and one
        // with 10001 does not. is_holdem_pub lifts that limit.
        isShow = offer && offer->isOn && offer->rebuy_ty == packets::_e_mtt_rebuy_type::play_rebuy_single &&
                 (offer->is_holdem_pub || mine->mUserInfo->_chips <= offer->play_rebuy_allow_chips);
        // The offer is read only when isShow is still true, which proves that it exists. Without
        // is_single_buyin the button is visible but cannot be clicked.
        enabled = !isShow || offer->is_single_buyin;
    }
    _buttons->_btnRebuy->Show(isShow);
    _buttons->_btnRebuy->SetInteractable(enabled);
}

// A reached limit does not hide the button, it only makes it unclickable.
void HoldemGameTable::ShowAddOnButton(bool isShow, bool isLimit) {
    _buttons->_btnAddOn->Show(isShow);
    _buttons->_btnAddOn->SetInteractable(!isLimit);
}

void HoldemGameTable::ProcessTourAddonButton(const TablePtr& table, bool isLimit) {
    if (table && table->IsTounament()) ShowAddOnButton(table->mTourIsUseAddOn, isLimit);
}

void HoldemGameTable::ShowSNGRegisterButton(bool isShow) { _buttons->_btnRegister->Show(isShow); }

// --- Notices. They take the logo's place, which comes back when none is left.

bool HoldemGameTable::IsTournamentNoticeShown() const {
    // Each notice UI is optional, and a missing one counts as not shown.
    const auto shown = [](const auto& notice) { return notice && notice->IsShow(); };
    return shown(_mttBreakTimeUI) || shown(_mttHandForHandUI) || shown(_mttStartNoticeUI) ||
           shown(_mttStandByUI);
}

void HoldemGameTable::UpdateUIClearTournament() {
    if (!mTableInfo || !IsMultiTable(mTableInfo->mTourType)) return;
    // A table that has ended keeps its notices.
    if (mTableInfo->mState == packets::_e_table_state_t::CO_STATE_END) return;
    ShowTournamentHandForHandUI(false, mGCKey);
    ShowTournamentBreakTimeUI(false, mGCKey, 0, 0);
}

void HoldemGameTable::ShowTournamentBreakTimeUI(bool isShow, int64 gcKey, double startTime, int remainTime) {
    if (_mttBreakTimeUI) _mttBreakTimeUI->Show(isShow, gcKey, startTime, remainTime);
    // A break pushes out the start animation, the rebuy button and the hand-for-hand notice.
    // Ending the break does not bring them back.
    if (isShow) {
        ShowGameStart(false);
        ShowRebuyButton(false);
        ShowTournamentHandForHandUI(false, gcKey);
    }
    // This runs for showing and hiding alike, and after the notices have changed, because the
    // logo's place depends on which of them are left.
    ShowGameType(true);
}

std::pair<double, int> HoldemGameTable::GetBreakTimeInfo() const {
    return _mttBreakTimeUI ? _mttBreakTimeUI->GetBreakTimeInfo() : std::pair(0.0, 0);
}

void HoldemGameTable::ShowTournamentHandForHandUI(bool isShow, int64 gcKey) {
    if (_mttHandForHandUI) _mttHandForHandUI->Show(isShow, gcKey);
    ShowGameType(true);
}

void HoldemGameTable::ShowTournamentStartNoticeUI(bool isShow, int64 gcKey,
                                                  std::shared_ptr<const packets::P_TGM_GameStart_NOTI> info) {
    if (_mttStartNoticeUI) _mttStartNoticeUI->Show(isShow, gcKey, std::move(info));
    ShowGameType(true);
}

void HoldemGameTable::ShowTournamentStandByUI(bool isShow, int64 gcKey, int userCount, int maxUserCount) {
    if (_mttStandByUI) _mttStandByUI->Show(isShow, gcKey, userCount, maxUserCount);
    ShowGameType(true);
}

void HoldemGameTable::ShowGameStart(bool isShow) {
    // An earlier run and its tweens are stopped first, or they would go on scaling and finally
    // hide an object that has just been shown again.
    game_start_.Stop();
    Tween::StopAll(*_goGameStart);
    _goGameStart->SetActive(isShow);
    // The flag is set before ShowGameType is called, so the state it can read is already the new
    // one.
    mIsStartAnimating = isShow;
    ShowGameType(true);
    if (isShow) game_start_.Restart(*this, CorGameStart());
}

engine::Routine HoldemGameTable::CorGameStart() {
    _goGameStart->SetScale(0);
    Animate(*_goGameStart, Tween::Scale(1), {.seconds = 0.35, .ease = Ease::OutBack});
    // The growing is not awaited, so these 3.5 seconds include its 0.35. With the 0.3 of shrinking
    // the whole run takes about 3.8 seconds.
    co_await Seconds(3.5);
    co_await Animate(*_goGameStart, Tween::Scale(0), {.seconds = 0.3, .ease = Ease::InBack});
    // This call stops the very routine it is made from, so it has to stay the last statement.
    ShowGameStart(false);
}

// --- Pick-and-go

void HoldemGameTable::ShowSpinAndGoUI(bool isStart, int isMultiple, int64 prize, bool isObserve) {
    // Only the start is handled here, a call with isStart false changes nothing.
    if (isStart && _pngUI) _pngUI->Show(true, true, isMultiple, prize, isObserve);
}

void HoldemGameTable::PlayAnimationSpinAndGoRefund(int64 refundValue) {
    refund_.Restart(*this, CorRefund(refundValue));
}

engine::Routine HoldemGameTable::CorRefund(int64 refund) {
    ui::PopupManager::Instance()->ShowToastPopup(
        app::FillTerm("png_refounds_coin", app::DisplayChipText(refund, MoneyType::Gold)), 2,
        app::Toast::Icon::Info);
    // The gold shown elsewhere is refreshed together with the toast, the coin effect comes three
    // seconds later.
    app::SignalManager::Instance()->EmitUpdateGold();
    co_await Seconds(3);
    PlayTableEffect(_coinAcquireEffect);
}

// --- Another table, and the last one

void HoldemGameTable::PlayTableEffect(engine::Ref<engine::Object> effect) {
    // A second call during a run starts afresh from scale 0 instead of fighting with the old
    // tweens.
    Tween::StopAll(*effect);
    effect->SetActive(true);
    effect->SetScale(0);
    // Growing and shrinking take 0.3 seconds each and the wait fills the rest, so the run lasts
    // MOVE_TABLE_ANIMATION_TIME in all. With 2 seconds the wait would be 1.4. The constant must
    // not be below 0.6.
    engine::Sequence()
        .Then(*effect, Tween::Scale(1), {.seconds = 0.3, .ease = Ease::OutBack})
        .Wait(app::MOVE_TABLE_ANIMATION_TIME - 0.6)
        .Then(*effect, Tween::Scale(0), {.seconds = 0.3, .ease = Ease::InBack})
        .Call([effect] { effect->SetActive(false); })
        .Start(*effect);
}

void HoldemGameTable::PlayFinalTableFX() {
    app::SoundManager::Instance()->PlaySound(97);
    // The ordinary move effect and the final-table one exclude each other: each is hidden before
    // the other plays.
    _goMoveTableMttFx->SetActive(false);
    PlayTableEffect(_goMoveTableMttFinalFx);
}

float HoldemGameTable::PlayAnimationMoveTableSequence(bool isTour) {
    ShowTournamentHandForHandUI(false, mGCKey);
    ShowTournamentStartNoticeUI(false, mGCKey, nullptr);
    if (isTour) {
        _goMoveTableMttFinalFx->SetActive(false);
        PlayTableEffect(_goMoveTableMttFx);
    }
    // The move runs on in its own routine while this method returns at once. The 0 it returns is
    // therefore not the length of the animation.
    move_table_.Restart(*this, CorMoveTable());
    return 0;
}

// The table leaves to the left, and comes in from the right as the new one.
engine::Routine HoldemGameTable::CorMoveTable() {
    constexpr float kTime = 0.5f;
    _cardDealingController->ClearCommunityCard();
    ShowMoveTableFXObject(false);
    _seatRing->HideBlindIconDealer();
    _seatRing->PlayAnimationHide(kTime);
    // Slide is not awaited, so the wait below has to match its time: a quarter second out and a
    // quarter second in. The seats get the full half second for their hiding.
    Slide(_felt->Table(), SlideType::LeftOut, kTime / 2, {});
    co_await Seconds(kTime / 2);
    Slide(_felt->Table(), SlideType::LeftIn, kTime / 2, {});
    co_await Seconds(kTime / 2);
    // The felt must be back at rest and the move flag cleared before the dealer icon, the seats'
    // cards and the rest of the table are drawn anew.
    EndMoveTable();
    _seatRing->ShowBlindIconDealer();
    for (const auto& seat : SeatViews()) seat->GetCommunityController()->Init();
    UpdateUI();
}

void HoldemGameTable::EndMoveTable() {
    mIsMoveTable = false;
    // Stopping the tweens and resetting the position brings the felt home even when a slide was
    // cut short halfway.
    Tween::StopAll(_felt->Table());
    _felt->Table().SetAnchoredPosition({});
    ShowMoveTableFXObject(true);
}

void HoldemGameTable::ShowMoveTableFXObject(bool isShow) {
    // Opacity is used here rather than SetActive, so the object stays active during the move.
    _goMoveTable->SetOpacity(isShow ? 1 : 0);
    // The hand number comes back only if it has a text.
    _textHandNumber->Show(isShow && !_textHandNumber->Get().empty());
    if (!mTableInfo || !mTableInfo->IsTounament() || !_buttons->_rankButton) return;
    _buttons->_rankButton->Show(isShow, mTableInfo->mTourIsBountyTounament);
    // The ranking is filled in on hiding as well as on showing, provided this is a tournament with
    // a rank button.
    UpdateUITourRanking(mTableInfo);
}

}  // namespace table
