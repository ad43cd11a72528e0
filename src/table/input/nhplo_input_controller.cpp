/*
 * Switches the groups of controls as a turn comes and goes, and sends the player's answers and
 * seat options to the server. SetControls shows the group for the current stage and tells the rest
 * of the program that the turn has changed. SendSelect remembers the turn it answered in
 * answered_, and the later checks compare the current turn with it, so a second press sends
 * nothing. OnSelectRefused clears that memory to open the turn again. The comeback, rabbit hunt
 * and show-card buttons are switched by their own methods and hidden together by
 * HideSingleButtons.
 */
#include "table/input/nhplo_input_controller.h"

#include "app/delegate_manager.h"
#include "app/game_kind.h"
#include "app/process_role.h"
#include "app/real_time.h"
#include "app/sound/sound_manager.h"
#include "app/text/term.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/ui.h"
#include "net/session/send.h"
#include "table/dealing/card_dealing_controller.h"
#include "table/input/seat_requests.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/model/user_info.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/openers/games.h"

namespace table {

using TableCommonFuction::GetMyPlayerSeatInfo;
using TableCommonFuction::GetTableInfo;

void NHPLOInputController::OnCreated() {
    // Each panel subscribes for itself and hears every press, so OnHotKey has to drop those meant
    // for another table.
    app::HotKeyManager::Instance()->Pressed.Add(this, &NHPLOInputController::OnHotKey);
}

void NHPLOInputController::OnSuspended() { _joinControls->Show(false); }

void NHPLOInputController::SetGCKey(int64 gcKey) {
    // The exchange stores the new key and returns the old one, so the answered turn is forgotten
    // only on a move to another table. Setting the same key again keeps it, and that turn can't be
    // answered twice.
    if (std::exchange(mGCKey, gcKey) != gcKey) answered_ = nullptr;
    _hotKeyGuideController->Init(gcKey);
}

// Leaves answered_ alone: if the action controls still hold the same turn afterwards, it counts as
// answered. Clearing mIsShowCard lets the player show his cards once more.
void NHPLOInputController::Reset() {
    _bettingControls->Interrupt();
    SetControls(InputController::None);
    _actionControls->Reset();
    _bettingControls->Reset();
    HideSingleButtons();
    mIsShowCard = mIsActionComplete = false;
}

void NHPLOInputController::Show(bool isShow) {
    SetControls(InputController::None);
    if (!isShow) HideSingleButtons();
}

void NHPLOInputController::HideSingleButtons() {
    _btnComeback->SetActive(false);
    _btnRabbitHunt->SetActive(false);
    _btnShowCard->Show(false);
}

// --- The turn

void NHPLOInputController::SetControls(InputController controlType) {
    using enum InputController;
    // None leaves the flag as it was, so taking the controls away doesn't lose the fact that the
    // server has answered.
    if (controlType != None) mIsActionComplete = false;
    // Chords act when they are let go, and mean something else at each turn.
    const InputController before = std::exchange(mControlType, controlType);
    if (before != controlType) engine::Ui::Get().input.ForgetHeldKeys();
    // The choices ahead come by themselves, also where he was pressing something as his time ran out.
    if (before != controlType && controlType == Reserve) engine::Ui::Get().input.ForgetDeeds();
    // Action and Betting are two views of one turn, so a move between them doesn't end it. From
    // Betting to Reserve or None the time is noted, and HasJustPlayed measures from there.
    const bool was_his = before == Action || before == Betting;
    if (was_his && controlType != Action && controlType != Betting) turn_ended_at_ = app::QNRealTime::time();
    // Looks at the turn that the action controls hold now: a fresh one gets full opacity, one
    // already answered stays dimmed.
    ShowSent(IsTurnAnswered());

    // In a window of the PC program the amount can be chosen from the start of the turn.
    const engine::Ref<ActionButton> raise = _actionControls->GetBetOrRaiseButton();
    // Without a bet or raise button there is no amount to choose, so even Betting falls back to
    // the plain action buttons.
    const bool betting =
        raise && (controlType == Betting || (controlType == Action && app::ProcessRole::isMultiClient));
    _bettingControls->Show(false);
    _joinControls->Show(false);
    _reserveControls->Show(controlType == Reserve);
    _actionControls->Show(controlType == Action || controlType == Betting);
    _actionControls->ShowConfirmButton(betting);
    if (raise) raise->Show(!betting);
    if (betting) {
        _bettingControls->Show(true);
        _bettingControls->Set(*_actionControls->GetInfo());
    }
    app::DelegateManager::Instance()->Emit(app::eDelegateEnum::UpdateMyTurn);
}

bool NHPLOInputController::SendSelect(const SelectPtr& turn, packets::_e_bet_action action,
                                      packets::_e_select_flag flag, int64 amount) {
    const TablePtr table = GetTableInfo(mGCKey);
    // A missing table, a null turn or one already answered ends here. The turn is marked below
    // before the packet leaves, so a second click or key press finds it answered.
    if (!table || !turn || IsAnswered(turn)) return false;
    answered_ = turn;
    answer_ = flag;
    // Tells a choice made ahead from a live press, for HasJustPlayed and OnSelectRefused.
    is_ahead_ = action == packets::_e_bet_action::ReserveBtn;
    // Any answer disarms the reserved choice, which would otherwise answer a later turn of the
    // hand as well.
    _reserveControls->Reset();
    packets::P_Select_REQ request;
    request._uint_tableState = table->mState;
    request._byte_betActionTy = action;
    request._uint_btnFlags = flag;
    request._long_betChip = amount;
    session::SendTo(mGCKey, request);
    ShowSent(true);
    return true;
}

// Over a slow link, the controls stay until the answer comes. So they show that the press was heard.
void NHPLOInputController::ShowSent(bool isSent) {
    // Only the look changes here. What turns a second press away is the IsAnswered check in
    // SendSelect.
    for (const engine::Object* part : {&_actionControls->GetObject(), &_bettingControls->GetObject()})
        part->Get<engine::AlphaGroup>()->SetOpacity(isSent ? 0.45f : 1);
}

bool NHPLOInputController::HasJustPlayed() const {
    // A bet or raise is followed by the longer span. If such a turn ended at 10.0 and he presses
    // at 11.5, 1.5 is below 2 and he has just played; after a call, 1.5 is above 0.6 and the press
    // counts as new. Answers made ahead don't count, as he pressed nothing on that turn.
    constexpr double kImpatient = 2, kToSee = 0.6;  // seconds
    const bool raised =
        answer_ == packets::_e_select_flag::CO_BTN_BET || answer_ == packets::_e_select_flag::CO_BTN_RAISE;
    const double since = app::QNRealTime::time() - turn_ended_at_;
    return answered_ && !is_ahead_ && since < (raised ? kImpatient : kToSee);
}

bool NHPLOInputController::OnSelectRefused() {
    const bool still_my_turn = _actionControls->IsActive() && IsTurnAnswered();
    if (!still_my_turn) return false;
    // Must come before SetControls, which dims the controls again for as long as the turn counts
    // as answered.
    answered_ = nullptr;
    _bettingControls->Interrupt();
    _actionControls->SetRefresh(mGCKey);
    const bool goes_on = _bettingControls->GoesOn(*_actionControls->GetInfo());
    SetControls(goes_on ? InputController::Betting : InputController::Action);
    // Nothing above changes is_ahead_, so it still describes the refused answer.
    return is_ahead_;
}

// --- Sitting out and joining

void NHPLOInputController::SetSitout(bool isOut) {
    // Coming back only takes this button away. No controls return here; a later SetControls call
    // has to bring them.
    ShowComebackButton(isOut);
    if (!isOut) return;
    _actionControls->SetShowButtons(false);
    _reserveControls->SetShowButtons(false);
    SetControls(InputController::None);
}

bool NHPLOInputController::IsCheckedSitout() const {
    const TablePtr table = GetTableInfo(mGCKey);
    return table && table->mPcIsSitout;
}

void NHPLOInputController::SetToggle(ChangeType_t option, bool isOn) {
    const TablePtr table = GetTableInfo(mGCKey);
    // The flag follows the server's word: OnClickSitoutButton only sends the wish and leaves the
    // flag as it is.
    if (table && option == ChangeType_t::SitoutNextHand) table->mPcIsSitout = isOn;
    // A late answer would lay the choice over the buttons of the hand.
    const SeatPtr seat = GetMyPlayerSeatInfo(mGCKey);
    if (option == ChangeType_t::WaitForBB && seat && seat->mIsShowWaitForBBButton)
        _joinControls->Show(true, isOn);
}

void NHPLOInputController::SetCheckSitout(bool isOn) {
    const TablePtr table = GetTableInfo(mGCKey);
    // Stores the new value in any case, but goes on only from off to on. Setting it on twice
    // therefore asks the server once, and setting it off asks nothing.
    if (!table || std::exchange(table->mPcIsSitout, isOn) || !isOn) return;
    const SeatPtr seat = GetMyPlayerSeatInfo(mGCKey);
    // In the middle of a hand only the flag is kept, and a seat already sitting out isn't asked
    // for again.
    if (seat && !seat->mIsInPlay && !seat->IsSitout()) RequestSitout(mGCKey, *seat);
}

void NHPLOInputController::OnClickSitoutButton() {
    app::SoundManager::Instance()->PlaySound(0);
    const SeatPtr seat = GetMyPlayerSeatInfo(mGCKey);
    if (!seat || seat->IsSitout()) return;
    packets::P_Change_User_Option_REQ request;
    request._changeTy = ChangeType_t::SitoutNextHand;
    request._flag = !IsCheckedSitout();
    session::SendTo(mGCKey, request);
}

void NHPLOInputController::OnClickComebackButton() {
    const SeatPtr seat = GetMyPlayerSeatInfo(mGCKey);
    if (!seat || !seat->IsSitout()) return;
    RequestComeback(mGCKey, *seat);
    // Any other table's reply ends the wait for this one, and a second request would be refused.
    constexpr double kReplyTime = 1;
    const auto button = _btnComeback->Get<engine::Button>();
    button->SetInteractable(false);
    After(kReplyTime, [button] { button->SetInteractable(true); });
}

void NHPLOInputController::ShowComebackButton(bool isShow) {
    const TablePtr table = GetTableInfo(mGCKey);
    const SeatPtr seat = GetMyPlayerSeatInfo(mGCKey);
    const bool in_tournament = seat && app::IsTounamentGame(table->mSiNumber);
    const bool knocked_out = in_tournament && seat->mUserInfo && seat->mUserInfo->_chips < 1;
    // Hiding ends the wait after a click early, so the button is usable when it is next shown,
    // whether or not the timer has run out.
    if (!isShow) _btnComeback->Get<engine::Button>()->SetInteractable(true);
    _btnComeback->SetActive(isShow && !knocked_out && !IsShowRabbitHuntingButton());

    // Shows the count only while the block lasts. With a block level of 5 and a maximum of 3, it
    // is seen at level 4 or 5 and gone at level 6. Testing in_tournament first keeps the table
    // from being read here without a seat.
    const bool counted = in_tournament && table->IsSitOutBlock() &&
                         table->mTourSitoutBlockLevel >= table->mTourCurrLevel &&
                         table->mTourSitoutBlockMax > 0;
    _textSitOutCnt->Show(counted);
    if (counted)
        _textSitOutCnt->Set(
            app::FillTerm("krv_sitout_block_btn_2", table->mTourSitoutBlockCnt, table->mTourSitoutBlockMax));
}

void NHPLOInputController::ShowWaitForBBButton(bool isShow, bool isOn) { _joinControls->Show(isShow, isOn); }

// --- After the hand

void NHPLOInputController::DropReservation() {
    // Hiding the row alone would leave its choice armed, so the ticks are cleared too.
    _reserveControls->Reset();
    _reserveControls->Show(false);
}

void NHPLOInputController::ShowRabbitHuntingButton(bool isShow) {
    // Has to be switched first, because ShowComebackButton asks whether this button is active and
    // gives way to it.
    _btnRabbitHunt->SetActive(isShow);
    if (const SeatPtr seat = GetMyPlayerSeatInfo(mGCKey); seat && seat->IsSitout())
        ShowComebackButton(!isShow);
    if (isShow) DropReservation();
}

void NHPLOInputController::OnClickRabbitHuntButton() {
    if (const auto dealer = TableCommonFuction::GetCardDealingController(mGCKey))
        dealer->PlayAniamationRabbitCard();
}

void NHPLOInputController::ShowShowCardButton(bool isShow, int64) {
    _btnShowCard->Show(isShow);
    // Hiding brings back none of the controls that showing took away.
    if (!isShow) return;
    _btnShowCard->Set();
    DropReservation();
    _bettingControls->Show(false);
    _actionControls->SetShowButtons(false);
}

bool NHPLOInputController::IsShowShowCardButton() const { return _btnShowCard->IsShow(); }

bool NHPLOInputController::OnClickShowCard(int cardIdx) {
    const SeatPtr seat = GetMyPlayerSeatInfo(mGCKey);
    if (mIsShowCard || !seat) return false;
    packets::P_Show_PCard_Open_REQ request;
    for (size_t i = 0; i < seat->mHoleCardList.size(); ++i) {
        const int32 value = CardDefine::GetCardValue(seat->mHoleCardList[i]);
        // An index picks one card, and -1 picks all that pass IsFaceValue. With two such cards, -1
        // lists both, 0 lists the first, and 5 lists none.
        if ((cardIdx == -1 || size_t(cardIdx) == i) && CardDefine::IsFaceValue(value))
            request._openCardValList.push_back(packets::uint16(value));
    }
    const auto most = size_t(CardDefine::GetHoleCardCount(GetTableInfo(mGCKey)->mGameType));
    if (request._openCardValList.empty() || request._openCardValList.size() > most) return false;
    // Set only once a request is certain to go out, so an empty or too long list doesn't use up
    // the hand's one chance.
    mIsShowCard = true;
    session::SendTo(mGCKey, request);
    return true;
}

// --- Others

void NHPLOInputController::OnLocalize() {
    _actionControls->UpdateLocalize();
    _bettingControls->UpdateUI(true);
}

void NHPLOInputController::CloseAllTablePopup() {
    if (const auto popups = TableCommonFuction::GetTablePopupController(mGCKey))
        popups->CloseAllPopup(ui::PopupType::Unknown);
}

void NHPLOInputController::OnClickLiveEventButton() {
    if (Window) return Window->Send_P_Live_Event_Popup_REQ_PC();
    ui::ShowTournamentLiveEventPopup();
}

void NHPLOInputController::OnClickCheatButton() { ShowCheatPopup(mGCKey); }

}  // namespace table
