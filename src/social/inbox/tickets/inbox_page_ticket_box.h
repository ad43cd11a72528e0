#pragma once

#include "net/packets/lobby/shared/tournament_lists.h"
#include "social/inbox/shell/inbox_page.h"
#include "social/inbox/shell/tag_choice.h"
#include "studio/variant.h"
#include "ui/widgets/parts/paged_list.h"

namespace social {

// The player's tickets, those for pick-and-goes first, narrowed by a tag for their kind.
class InBoxPage_TicketBox : public InboxPage {
public:
    using Ticket = packets::P_Ticket_List_V2;

    void Refresh();
    void OpenDetail(const Ticket& ticket);  // of a live event

    void OnCreated() override;
    void OnFirstRun() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void OnTickets(const studio::QNVariant& bag);
    void ShowList();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    engine::Ref<TagChoice> _filter;
    packets::List<Ticket> _ticket_list, _list_show;
    EXPOSE(InBoxPage_TicketBox, _list, _filter)
};

}  // namespace social
