// The input panel's side of the keyboard.
#include "engine/ui/ui.h"
#include "table/input/betting_confirm_popup.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/table_window.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"

namespace table {

using app::HotKeyType;
using enum packets::_e_select_flag;

bool NHPLOInputController::IsCovered() const {
    const auto popups = TableCommonFuction::GetTablePopupController(mGCKey);
    return popups && popups->IsTableCovered();
}

void NHPLOInputController::OnHotKey(HotKeyType keyType) {
    const auto current = TableInfoManager::Instance()->GetTableInfo();
    // Of all the panels that hear the press, only the one of the current table goes on.
    if (!current || current->mGCKey != mGCKey) return;
    // Asked before IsCovered, because the question is itself a popup of the table and that check
    // could swallow the key that answers it.
    if (keyType == HotKeyType::InputFocus && ConfirmBet()) return;
    if (!IsCovered() && _hotKeyGuideController->IsActive(keyType)) RunActionHotKey(keyType);
}

// What is on screen gives a key its meaning: Raise ticks "All-in" in the reserve row, but sends
// the amount on the player's own turn. The reserve row is tried first, then the action buttons,
// and the betting controls take what is left.
void NHPLOInputController::RunActionHotKey(HotKeyType keyType) {
    const auto button = [&](packets::_e_select_flag flag) { return _actionControls->GetActionButton(flag); };
    if (_reserveControls->IsActive()) {
        // The key was meant for a table that calls him.
        if (Window && Window->IsPlayerWanted()) return;
        if (keyType == HotKeyType::Fold && _reserveControls->IsShowFoldToAnyBet())
            _reserveControls->OnClickFoldToAnyBetButton();
        if (keyType == HotKeyType::Raise && _reserveControls->IsShowAllin())
            _reserveControls->OnClickAllinButton();
        // Leaves even when no key matched, so a press while others act can't reach the buttons of
        // a turn.
        return;
    }
    if (!_actionControls->IsActive()) return;
    if (keyType == HotKeyType::Raise) return _actionControls->SendBettingValue();
    if (keyType == HotKeyType::Fold && button(CO_BTN_FOLD)) return button(CO_BTN_FOLD)->Fold();
    // Call is tried before check, so one key serves both. If the turn offers neither, the press
    // does nothing.
    if (keyType == HotKeyType::CheckCall && button(CO_BTN_CALL)) return button(CO_BTN_CALL)->Call();
    if (keyType == HotKeyType::CheckCall && button(CO_BTN_CHECK)) return button(CO_BTN_CHECK)->Check();

    if (!_bettingControls->IsActive()) return;
    switch (keyType) {
        case HotKeyType::BettingButton1:
        case HotKeyType::BettingButton2:
        case HotKeyType::BettingButton3:
        case HotKeyType::BettingButton4:
            // The distance from the first key is the button's index: BettingButton1 gives 0 and
            // BettingButton4 gives 3. The four have to stay consecutive in the enum.
            return _bettingControls->SetClickBetButton(int(keyType) - int(HotKeyType::BettingButton1));
        case HotKeyType::Allin:
            return _bettingControls->SetBettingAllIn();
        case HotKeyType::BettingPlus:
            return _bettingControls->SetSliderValueByDelta(1);
        case HotKeyType::BettingMinus:
            return _bettingControls->SetSliderValueByDelta(-1);
        case HotKeyType::InputFocus:
            return SendAfterConfirmation();
        default:
            return;
    }
}

// Whoever plays by keys answers by the key that asked.
bool NHPLOInputController::ConfirmBet() {
    const auto popups = TableCommonFuction::GetTablePopupController(mGCKey);
    const auto question =
        popups ? popups->GetPopup<BettingConfirmPopup>(ui::PopupType::BettingConfirmPopup) : nullptr;
    const app::Hotkey* key = app::HotKeyManager::Instance()->GetHotKey(HotKeyType::InputFocus);
    if (!question || !question->InSight()) return false;
    if (key && engine::Ui::Get().input.Ready(question->GetObject(), key->secondKey))
        question->OnClickConfirm();
    // Also true when the key wasn't ready: while the question is open, the press is used up and
    // can't run the hot key behind it.
    return true;
}

void NHPLOInputController::SendAfterConfirmation() {
    const TablePtr table = TableCommonFuction::GetTableInfo(mGCKey);
    const SelectPtr turn = _actionControls->GetInfo();
    if (!table || IsAnswered(turn)) return;
    if (!BettingConfirmPopup::IsWanted(table->mSiNumber)) return _actionControls->SendBettingValue();

    // When this returns true, nothing is asked or sent yet, and the player has to press again.
    if (_bettingControls->Correct()) return;
    _bettingControls->EndEntry();  // after a "no", he types another amount
    // The question may outlast the turn. Comparing the turn it was asked for with the current one
    // keeps a late "yes" from betting on another turn, and the first test covers action controls
    // that are gone by then.
    const auto send = [actions = _actionControls, turn] {
        if (actions && actions->GetInfo() == turn) actions->SendBettingValue();
    };
    if (const auto popups = TableCommonFuction::GetTablePopupController(mGCKey))
        popups->ShowBettingConfirmPopup(mGCKey, _bettingControls->BettingValueSimpleString(), send, {});
}

}  // namespace table
