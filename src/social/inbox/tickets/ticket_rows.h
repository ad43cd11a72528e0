#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "social/inbox/tickets/ticket_look.h"
#include "ui/widgets/parts/countdown.h"

namespace social {

// A drawn ticket with its name, and what it opens: the tournaments that it pays for.
class Item_TournamentTicket : public engine::Component {
public:
    void Set(const packets::P_Ticket_List_V2& ticket);

protected:
    virtual void OnClickEnter();
    virtual void ShowEnd();  // how long it is good for

    engine::Ref<engine::Text> _textEnd;
    packets::P_Ticket_List_V2 ticket_;

private:
    engine::Ref<engine::Surface> _ticket;
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _textTitle, _textCount, _textKind;
    engine::Ref<engine::Object> _goChips, _goUsed;
    ui::Countdown time_left_{*this};
    EXPOSE(Item_TournamentTicket, _ticket, _icon, _textTitle, _textCount, _textKind, _textEnd, _goChips,
           _goUsed, OnClickEnter)
};

// It is used at a door, not here: it opens its details.
class Item_LiveEventTicket : public Item_TournamentTicket {
protected:
    void OnClickEnter() override;
    void ShowEnd() override;
    EXPOSE(Item_LiveEventTicket)
};

// The row for a ticket, by its kind.
engine::Ref<engine::Object> NewTicketRow(engine::ListView& list, int index,
                                         const packets::P_Ticket_List_V2& ticket);

}  // namespace social
