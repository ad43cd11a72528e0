/*
 * Turns an offer into up to three buttons and sends the amount that the player has chosen. Set
 * clears the last turn, keeps the offer and hands it to the buttons with the action that each
 * stands for; other methods then find a button by its flag. The betting controls hold the amount,
 * and their change event keeps the confirm button's text and state in step. SendBettingValue joins
 * the two: the button gives the action, the betting controls the amount.
 */
#include "table/input/action_controls.h"

#include "app/delegate_manager.h"
#include "app/text/program.h"
#include "engine/ui/ui.h"
#include "table/input/filling_cover.h"
#include "table/input/nhplo_input_controller.h"

namespace table {

using enum packets::_e_select_flag;
using engine::Ref;
using packets::_e_select_flag;

void ActionControls::OnShown() {
    Panel()._bettingControls->OnChangedBettingValue.Add(this, &ActionControls::UpdateConfirmButton);
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateShowBBChip, this,
                                                  &ActionControls::UpdateLocalize);
}

void ActionControls::Set(int64 gcKey, SelectPtr info) {
    if (!info) return;
    // Reset empties mInfo, which SetRefresh passes in; info is a copy of the pointer, so the offer
    // survives.
    Reset();
    mInfo = std::move(info);
    engine::Ui::Get().input.Renew(&GetObject());  // another turn: each may stand for another action or amount
    engine::Ui::Get().input.ForgetDeeds();        // nothing that he has pressed brings his turn
    if (Panel().IsAnswered(mInfo)) return;        // by a reserved action: there is nothing left to press

    // Each button stands for the first action of its row that is allowed.
    static const std::vector<_e_select_flag> kActions[] = {
        {CO_BTN_FOLD},
        {CO_BTN_CHECK, CO_BTN_CALL},
        {CO_BTN_BET, CO_BTN_RAISE, CO_BTN_ALLIN, CO_BTN_ALLIN_RAISE}};
    const auto allowed = [&](_e_select_flag flag) { return Has(mInfo->_rSelect._int_btnFlags, flag); };
    for (size_t slot = 0; slot < std::min(_actionBtns.size(), std::size(kActions)); ++slot) {
        // With just call and all-in raise allowed, slot 0 stays hidden as Reset left it, slot 1
        // calls and slot 2 raises all-in.
        const auto action = std::find_if(kActions[slot].begin(), kActions[slot].end(), allowed);
        if (action != kActions[slot].end()) _actionBtns[slot]->Set(mInfo, *action);
    }
    if (allowed(CO_BTN_SHOWCARDS)) Panel().ShowShowCardButton(true, gcKey);
}

void ActionControls::Reset() {
    mInfo = nullptr;
    SetShowButtons(false);
}

void ActionControls::SetShowButtons(bool isShow) {
    for (const auto& button : _actionBtns) isShow ? button->Show(true) : button->Reset();
    if (!isShow) ShowConfirmButton(false);
}

bool ActionControls::IsShowButtons() const {
    return std::any_of(_actionBtns.begin(), _actionBtns.end(), [](auto& button) { return button->IsShow(); });
}

Ref<ActionButton> ActionControls::GetActionButton(_e_select_flag flag) const {
    for (const auto& button : _actionBtns)
        if (button->GetButtonFlag() == flag) return button;
    return {};
}

Ref<ActionButton> ActionControls::GetBetOrRaiseButton() const {
    const Ref<ActionButton> bet = GetActionButton(CO_BTN_BET);
    return bet ? bet : GetActionButton(CO_BTN_RAISE);
}

void ActionControls::Fill(double seconds) {
    // What counts is whether the cover's parent is shown, not the cover itself.
    for (const auto& cover : GetObject().GetAllBelow<FillingCover>(true))
        if (cover->GetObject().Parent()->ActiveInTree()) cover->Play(seconds);
}

void ActionControls::SendBettingValue() {
    // When the third button is an all-in there is no amount to choose, so it is sent past the
    // betting controls.
    if (const auto button = GetActionButton(CO_BTN_ALLIN_RAISE)) return button->AllinRaise();
    if (const auto button = GetActionButton(CO_BTN_ALLIN)) return button->Allin();
    const Ref<ActionButton> button = GetBetOrRaiseButton();
    BettingControls& betting = *Panel()._bettingControls;
    if (!button || !betting.IsShow() || betting.Correct()) return;

    _e_select_flag flag = button->GetButtonFlag();
    if (betting.BettingValue() == mInfo->_long_userChip)
        flag = mInfo->_rSelect._long_raiseChip ? CO_BTN_RAISE : CO_BTN_BET;
    const int64 amount = betting.Range().Bound(betting.BettingValue());
    // The entry ends only when SendSelect answers true, so after a refusal the chosen amount is
    // still there.
    if (Panel().SendSelect(mInfo, packets::_e_bet_action::Normal, flag, amount)) betting.EndEntry();
}

void ActionControls::UpdateLocalize() {
    for (const auto& button : _actionBtns) button->UpdateUIButtonText();
    UpdateConfirmButton();
}

void ActionControls::UpdateConfirmButton() {
    const BettingControls& betting = *Panel()._bettingControls;
    const char* term = app::IsMobileDevice()         ? "common_confirm"
                       : GetActionButton(CO_BTN_BET) ? "common_bet"
                                                     : "common_raise";
    const int64 amount = betting.BettingValue();
    _confirmBtnText->SetRich(CaptionWithAmount(term, amount > 0 ? betting.BettingValueSimpleString() : ""));
    // With a minimum of 200, a first typed 1 leaves the button disabled. Too much needs no test,
    // as SendBettingValue brings it within bounds.
    _confirmBtn->SetInteractable(amount >= betting.Range().min);
}

}  // namespace table
