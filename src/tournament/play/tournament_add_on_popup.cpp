/*
 * Turns the server's add-on terms, taken from the popup's bag, into a sale with its price, the
 * tournament's figures and the time left, and on confirmation closes the popup and sends a request
 * with the add-on type that Fill kept.
 */
#include "tournament/play/tournament_add_on_popup.h"

#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/popup_kinds.h"
#include "table/screen/table_lookups.h"
#include "ui/popup/popup_class.h"

namespace tournament {

static const ui::PopupClass<TournamentAddOnPopup> tournament_add_on_row(ui::PopupType::TournamentAddOn);

bool TournamentAddOnPopup::Fill() {
    const auto terms = Boxed<std::shared_ptr<const packets::P_TGM_AddonCheck_RES>>("addon_info");
    if (!terms || !Table()) return false;
    _addOnType = terms->type;
    sale_ = {"common_addon", terms->require_gold, terms->fee, terms->add_chips};
    // The pub ticket details come from the table view's own copy of the add-on command, not from
    // the terms. Without a view or a command they stay at the defaults, which the assignment above
    // has just restored.
    if (const auto view = table::TableCommonFuction::GetHoldemGameTable(mGCKey);
        view && view->mAddonCmdInfo) {
        sale_.is_holdem_pub = view->mAddonCmdInfo->is_holdem_pub;
        sale_.ticket_name = view->mAddonCmdInfo->holdem_pub_addon_ticket_name;
        sale_.tickets = view->mAddonCmdInfo->holdem_pub_addon_ticket_cnt;
    }
    DrawSale();
    _textTotalBuyIns->SetNumber(terms->buyins);
    _textAverageStack->SetNumber(terms->avg_stacks);
    CountDown(terms->remain_times);
    return true;
}

// Whether the player can pay is left to the server.
void TournamentAddOnPopup::OnClickConfirm() {
    if (!CloseToPay()) return;
    packets::P_TGM_Addon_REQ request;
    request._type = Table()->mTourAddOnType = _addOnType;
    session::SendTo(mGCKey, request);
}

}  // namespace tournament
