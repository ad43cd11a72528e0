/*
 * Shows the player's tickets, filtered by tag, and opens the details of one. Refresh only sends
 * the question; the answer arrives as the UpdateTicket signal while the page is shown. OnTickets
 * keeps the full list in _ticket_list, and ShowList derives _list_show from it, which the rows are
 * built from.
 */
#include "social/inbox/tickets/inbox_page_ticket_box.h"

#include "app/signal_manager.h"
#include "commands/boxes.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/send.h"
#include "social/inbox/shell/inbox_pages.h"
#include "social/inbox/tickets/ticket_rows.h"
#include "tournament/model/tournament_manager.h"

namespace social {
namespace {

// Behind "all" stand the tags of TicketTagIndexList, by the kinds that they mean. The last one means two.
bool Passes(const packets::P_Ticket_List_V2& ticket, int tag) {
    // Tag 1 means kind 0, tag 2 kind 1, and so on; tag 0 passes every ticket. The tag of
    // kNamedTicket also lets kPickAndGoTicket through.
    const int kind = tag - 1;
    return tag == 0 || ticket._ticket_buyin == kind ||
           (kind == kNamedTicket && ticket._ticket_buyin == kPickAndGoTicket);
}

}  // namespace

void InBoxPage_TicketBox::OnCreated() {
    _list->View().Init(0, this, &InBoxPage_TicketBox::OnGetItemByIndex);
    _list->PageWanted.Add(this, &InBoxPage_TicketBox::Refresh);
    _list->RenewWanted.Add(this, &InBoxPage_TicketBox::Refresh);
    _filter->Changed.Add(this, [this](int) { ShowList(); });
    // A refusal brings no ticket list, so the list view has to be told separately.
    tournament::TournamentManager::Instance()->TicketsRefused.Add(this, [this] { _list->ShowFailure(); });
    _filter->GetObject().SetActive(false);  // until its tags are known
}

void InBoxPage_TicketBox::OnFirstRun() {
    _list->Restart();
    Refresh();
}

void InBoxPage_TicketBox::OnShown() {
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateTicket, this,
                                                &InBoxPage_TicketBox::OnTickets);
}

void InBoxPage_TicketBox::OnHidden() {
    // The manager may be gone by the time the page is hidden.
    if (const auto signals = app::SignalManager::Instance())
        signals->RemoveListener(app::ESignal::UpdateTicket, this, &InBoxPage_TicketBox::OnTickets);
}

// Others ask too, and any answer has all tickets.
void InBoxPage_TicketBox::Refresh() { tournament::TournamentManager::REQ_TicketList(); }

void InBoxPage_TicketBox::OnTickets(const studio::QNVariant& bag) {
    const auto* tickets = bag.GetObject<packets::List<Ticket>>("info_res");
    // A signal without the list leaves the tickets and the filter as they are.
    if (!tickets) return;
    _ticket_list = *tickets;
    // Counts all tickets, not just those that pass the filter, as the badge covers the whole box.
    if (const auto inbox = GetObject().GetAbove<InboxPages>())
        inbox->SetSeen(app::Inbox::Ticket, int(_ticket_list.size()));
    std::vector<std::string> tags{"common_all"};
    for (const auto& tag : tournament::TournamentManager::TicketTagIndexList()) tags.push_back(tag.name);
    _filter->GetObject().SetActive(true);
    // Puts the choice back to "all" without raising Changed, so ShowList must be called here.
    _filter->SetTags(tags);
    ShowList();
}

void InBoxPage_TicketBox::ShowList() {
    _list_show = _ticket_list;
    std::erase_if(_list_show, [&](const Ticket& ticket) { return !Passes(ticket, _filter->Chosen()); });
    // Higher kinds come first, and tickets of one kind keep the server's order: kinds 0, 2, 1, 2
    // become 2, 2, 1, 0.
    std::ranges::stable_sort(_list_show, std::greater(), &Ticket::_ticket_buyin);
    _list->ShowRows(_list_show.size(), false);
}

engine::Ref<engine::Object> InBoxPage_TicketBox::OnGetItemByIndex(engine::ListView& list, int index) {
    // The index counts filtered rows. at() throws beyond them, so ShowRows has to follow each
    // change of _list_show.
    return NewTicketRow(list, index, _list_show.at(size_t(index)));
}

void InBoxPage_TicketBox::OpenDetail(const Ticket& ticket) {
    packets::P_MTT_Ticket_Detail_REQ request;
    request.ticket_no = ticket._ticket_no;
    request.serial_num = ticket._ticket_serial;
    // Captures the ticket by value: a new answer may replace the lists before the details arrive.
    session::Send(request, this, [this, ticket](const packets::P_MTT_Ticket_Detail_RES& detail) {
        if (commands::IsError(detail.errCd, "Cmd_P_MTT_Ticket_Detail_RES")) return;
        if (const auto inbox = GetObject().GetAbove<InboxPages>())
            inbox->Open_TicketDetailInfo(detail, ticket);
    });
}

}  // namespace social
