/*
 * Shows the tournaments that one ticket pays for. Choosing a ticket empties the list and activates
 * the panel; being shown then sends the request, and the answer comes back as a signal that
 * replaces the whole list. The list view builds its rows by index from _tournylists, so that list
 * and the row count have to change together.
 */
#include "tournament/tickets/ticket_box_detail_panel.h"

#include "app/signal_manager.h"
#include "lobby/model/after_login.h"
#include "lobby/tournament_rows/tournament_list_item.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/send.h"

namespace tournament {

void TournamentTicketBoxDetailPanel::SetTicketDetailList(bool satellite, int32_t ticketNo) {
    _textTitle->SetTerm(satellite ? "common_tournament_satellite" : "common_tournament_regular");
    _ticketNum = ticketNo;
    _tournylists.clear();
    _loopList_main->SetCount(0);
    // An empty list says nothing yet at this point; only OnTournaments can tell that there is no
    // data.
    _goNoDataText->SetActive(false);
    // Comes last, since OnShown sends the request with _ticketNum.
    GetObject().SetActive(true);
}

void TournamentTicketBoxDetailPanel::OnCreated() {
    _loopList_main->Init(0, this, &TournamentTicketBoxDetailPanel::RowAt);
    lobby::AfterEachLogin(*this, [this] {
        // A hidden panel needs no new request after a login, as OnShown asks anyway.
        if (IsActive()) Ask();
    });
    _status->RetryWanted.Add(this, &TournamentTicketBoxDetailPanel::Ask);
}

void TournamentTicketBoxDetailPanel::OnShown() {
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateTicketDetailList, this,
                                                &TournamentTicketBoxDetailPanel::OnTournaments);
    Ask();
}

void TournamentTicketBoxDetailPanel::Ask() {
    _status->ShowLoading(_tournylists.size());
    packets::P_Ticket_Tourneys_REQ request;
    request.ticket_no = _ticketNum;
    session::Send(request);
}

void TournamentTicketBoxDetailPanel::OnHidden() {
    const auto signals = app::SignalManager::Instance();
    if (!signals) return;  // the program is quitting
    signals->RemoveListener(app::ESignal::UpdateTicketDetailList, this,
                            &TournamentTicketBoxDetailPanel::OnTournaments);
    // The counterpart of the request in Ask: it tells the server that the list is no longer
    // viewed.
    session::SendQuietly(packets::P_MTT_Ticket_View_Lists_End_REQ{});
}

void TournamentTicketBoxDetailPanel::OnTournaments(const studio::QNVariant& bag) {
    const auto* tournaments = bag.GetObject<packets::List<packets::_s_list_info>>("change_info");
    // A signal without the expected list leaves the present rows as they are.
    if (!tournaments) return;
    _tournylists = *tournaments;
    _status->ShowNothing();
    _loopList_main->SetCount(int(_tournylists.size()), false, true);
    _goNoDataText->SetActive(_tournylists.empty());
}

engine::Ref<engine::Object> TournamentTicketBoxDetailPanel::RowAt(engine::ListView& list, int index) {
    const auto row = list.NewRow("MTTTable");
    row->SetName(fmt::format("MTTTable_{}", index));
    row->Get<lobby::gridItem_TournamentListItem>()->SetItemInfo(_tournylists.at(index));
    return row;
}

}  // namespace tournament
