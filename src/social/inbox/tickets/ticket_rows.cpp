/*
 * Builds the rows of ticket lists and decides what a click on one opens. NewTicketRow picks the
 * row by kind and calls Set, which fills it and ends with the virtual ShowEnd, so a live event
 * ticket shows a date where others show the time left. Clicks are virtual too: they lead to the
 * usable tournaments, to a pick-and-go's buy-in popup or to the details in the ticket box.
 */
#include "social/inbox/tickets/ticket_rows.h"

#include "engine/content/terms.h"
#include "social/inbox/shell/inbox_pages.h"
#include "social/inbox/shell/time_left.h"
#include "social/inbox/tickets/inbox_page_ticket_box.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"

namespace social {

void Item_TournamentTicket::Set(const packets::P_Ticket_List_V2& ticket) {
    constexpr const char* kKindTerms[] = {"common_normal", "filter_satellite", "krv_ticketbox_liveevent",
                                          "common_png", "common_png"};
    // Kinds past the table share its last entry: a 7 becomes 4 and reads as "common_png" with a
    // star.
    const size_t kind = std::min<size_t>(ticket._ticket_buyin, std::size(kKindTerms) - 1);
    // Kept before ShowEnd is called, which reads the end date from this copy.
    ticket_ = ticket;
    _ticket->SetStyle(TicketStyle(ticket));
    _icon->Set("icons", kind == kLiveEventTicket ? "pin" : kind >= kNamedTicket ? "star" : "trophy");
    _textKind->SetTerm(kKindTerms[kind]);
    _textTitle->Set(ticket._ticket_name);
    _textCount->Set(fmt::format("x {}", ticket._ticket_cnt));
    _goChips->SetActive(ticket._currency == packets::_e_currency::poker_chip_ticket);
    _goUsed->SetActive(ticket._ticket_use != 0);
    ShowEnd();
}

void Item_TournamentTicket::ShowEnd() { ShowTimeLeft(time_left_, _textEnd, ticket_._end_date); }

void Item_TournamentTicket::OnClickEnter() {
    if (ticket_._ticket_buyin != kPickAndGoTicket) {
        if (const auto inbox = GetObject().GetAbove<InboxPages>()) inbox->Open_UseAblePopup.Raise(ticket_);
        return;
    }
    // Only a stake whose buy-in equals the ticket's value opens the popup. If none does, the click
    // has no effect.
    const auto open = [value = ticket_._ticket_buyin_value](const auto& stakes) {
        for (const auto& stake : stakes)
            if (stake.buyin == value) ui::ShowSpinAndGoBuyinPopup(stake.buyin, stake.png_option_no, true);
    };
    tournament::SpinAndGoManager::Instance()->GetSpinAndGoList(this, open);
}

void Item_LiveEventTicket::ShowEnd() { _textEnd->Set(TicketEndText(ticket_._end_date)); }

void Item_LiveEventTicket::OnClickEnter() {
    if (const auto page = GetObject().GetAbove<InBoxPage_TicketBox>()) page->OpenDetail(ticket_);
}

engine::Ref<engine::Object> NewTicketRow(engine::ListView& list, int index,
                                         const packets::P_Ticket_List_V2& ticket) {
    const bool live = ticket._ticket_buyin == kLiveEventTicket;
    const auto row = list.NewRow(live ? "Item_LiveEventTicket" : "Item_TournamentTicket");
    row->SetName(fmt::format("ticket_{}", index));
    // The live row's component is found by its base class, so one call serves both kinds.
    row->Get<Item_TournamentTicket>()->Set(ticket);
    return row;
}

}  // namespace social
