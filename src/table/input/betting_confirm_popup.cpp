/*
 * Puts the typed bet before the player and runs the callback that fits his answer. Fill() copies
 * the details, so both answers work on the popup's own copy; without details the text is empty and
 * neither answer calls anything.
 */
#include "table/input/betting_confirm_popup.h"

#include "app/game_setting_manager.h"
#include "app/text/term.h"
#include "engine/store/preferences.h"
#include "table/model/game_kinds.h"
#include "table/model/table_info.h"
#include "ui/popup/popup_class.h"

namespace table {

static const ui::PopupClass<BettingConfirmPopup> betting_confirm_popup_row(
    ui::PopupType::BettingConfirmPopup);

// A key that isn't 1 still means asking.
bool BettingConfirmPopup::IsWanted(packets::_e_si_no game) {
    const GameFamily& family = KindOf(game).family;
    return family.checks_enter_key(*app::GameSettingManager::Instance()) &&
           engine::StoredPreferences().GetInteger(family.enter_no_ask_key) != 1;
}

bool BettingConfirmPopup::Fill() {
    const Info* info = GetParam().GetObject<Info>("info");
    _info = info ? std::optional(*info) : std::nullopt;
    _textMsg->Set(info ? app::FillTerm("common_popup_betting_amount", info->_amount) : "");
    _toggleAsk->SetSilent(false);
    return true;
}

// Nothing runs unless CloseAnswered() agrees. The toggle is stored only here, for the table's game
// family; cancelling leaves the setting alone.
void BettingConfirmPopup::OnClickConfirm() {
    if (!CloseAnswered() || !_info) return;
    if (_info->_callbackOK) _info->_callbackOK();
    if (const TablePtr table = Table())
        engine::StoredPreferences().SetInteger(KindOf(table->mSiNumber).family.enter_no_ask_key,
                                               _toggleAsk->On());
}

void BettingConfirmPopup::OnClickCancel() {
    if (CloseAnswered() && _info && _info->_callbackCancel) _info->_callbackCancel();
}

}  // namespace table
