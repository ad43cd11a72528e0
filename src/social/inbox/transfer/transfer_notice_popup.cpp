/*
 * Fills a notice with the sender's nickname and the gold received, taken from a record in the
 * popup's parameters, and asks the server for the new balance.
 */
#include "social/inbox/transfer/transfer_notice_popup.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace social {

static const ui::PopupClass<TransferNoticePopup> transfer_notice_row(ui::PopupType::TransferNotice);

bool TransferNoticePopup::ShowPopup() {
    using Info = std::shared_ptr<const packets::_s_popuplist_info>;
    const Info* info = GetParam().GetObject<Info>("dataInfo");
    // The parameter may be absent or hold a null pointer. Either way the popup refuses to open
    // before any text is set or request sent.
    if (!info || !*info) return false;
    _textNickname->Set(app::FillTerm("transfer_notice_from", (*info)->nickname));
    _textGold->Set(app::DisplayChipText((*info)->balance, app::MoneyType::Gold));
    session::Send(packets::P_Get_Balance_REQ());
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

}  // namespace social
