/*
 * Opens the popup for one ticket and fills its tournament list.
 */
#include "social/inbox/tickets/usable_tournaments_popup.h"

namespace social {

void TicketPage_UseAblePopup::UpdateInfo(const packets::P_Ticket_List_V2& ticket) {
    _info = ticket;
    _bClosePopup = false;
    GetObject().SetActive(true);
    ShowPopup();
    _textTicket->Set(ticket._ticket_name);
    mttListPage->UpdateInfo(ticket);
}

// Fills the list again from the kept ticket; does nothing before the first UpdateInfo or while
// inactive.
void TicketPage_UseAblePopup::RefreshInfo() {
    if (_info && IsActive()) mttListPage->UpdateInfo(*_info);
}

}  // namespace social
