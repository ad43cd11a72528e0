#pragma once

#include "net/packets/lobby/shared/tournament_lists.h"
#include "ui/widgets/parts/paged_list.h"

namespace social {

// Shows a list of tickets as it is given. No screen holds these pages now: the ticket box has tags in their
// place.
class TicketPage : public engine::Component {
public:
    void UpdateListInfo(const packets::List<packets::P_Ticket_List_V2>& tickets);

private:
    engine::Ref<ui::PagedList> _list;
    packets::List<packets::P_Ticket_List_V2> tickets_;
    EXPOSE(TicketPage, _list)
};

class TicketPage_Normal : public TicketPage {
    EXPOSE(TicketPage_Normal)
};
class TicketPage_Satellite : public TicketPage {
    EXPOSE(TicketPage_Satellite)
};
class TicketPage_LiveEvent : public TicketPage {
    EXPOSE(TicketPage_LiveEvent)
};

}  // namespace social
