/*
 * Keeps its own copy of the tickets, because the row callback reads them by index whenever the
 * list needs a row.
 */
#include "social/inbox/tickets/ticket_pages.h"

#include "social/inbox/tickets/ticket_rows.h"

namespace social {

void TicketPage::UpdateListInfo(const packets::List<packets::P_Ticket_List_V2>& tickets) {
    tickets_ = tickets;
    _list->View().Init(0, [this](engine::ListView& list, int index) {
        return NewTicketRow(list, index, tickets_.at(size_t(index)));
    });
    _list->ShowRows(tickets_.size(), false);
}

}  // namespace social
