/*
 * Both ways of filling the popup first prepare and show it through Open, then pass the query to
 * the page inside it. The ticket is kept as well, so RefreshInfo can repeat that query.
 */
#include "pc/lobby/tournaments/mtt_sub_popup.h"

namespace pc {

void MTT_SubPopup::UpdateInfo(const packets::P_Ticket_List_V2& info_) {
    Open();
    text_mainTitle->SetTerm("storagebox_cantournament");
    _info = info_;
    mttListPage->OnPageWithTicketInfo(info_);
}

void MTT_SubPopup::UpdateInfo(const std::string& tag_, CurrencyType type_, bool onBuyinAble,
                              std::string_view mainTitle) {
    Open();
    if (!mainTitle.empty()) text_mainTitle->Set(mainTitle);
    mttListPage->OnPageWithTag(tag_, type_, onBuyinAble);
}

void MTT_SubPopup::RefreshInfo() {
    // Does nothing until a ticket has been given, or while the popup is inactive.
    if (_info && IsActive()) mttListPage->OnPageWithTicketInfo(*_info);
}

// Its choice of currency is not that of the lobby's own list.
void MTT_SubPopup::Open() {
    mttListPage->GetListSection().GetSelector().SetKey("_PC_MTT_SubPopup");
    mttListPage->GetInfoSection().SetInSubPopup();
    _bClosePopup = false;
    GetObject().SetActive(true);
    ShowPopup();
}

}  // namespace pc
