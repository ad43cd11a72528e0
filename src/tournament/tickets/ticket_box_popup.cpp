/*
 * Keeps all the player's tickets and shows those that belong to the chosen tab. Opening the popup
 * or closing the detail panel asks for the tickets; the reply arrives as a signal, replaces the
 * list and goes through Redraw, which filters it into shown_ for the scroll view. Changing the tab
 * only filters again and sends nothing.
 */
#include "tournament/tickets/ticket_box_popup.h"

#include "app/signal_manager.h"
#include "tournament/model/tournament_manager.h"
#include "tournament/tickets/ticket_row.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {
namespace {

const ui::PopupClass<TournamentTicketBoxPopup> ticket_box_row(ui::PopupType::Tournament_TicketBox);

}  // namespace

void TournamentTicketBoxPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _status->RetryWanted.Add(this, &TournamentTicketBoxPopup::Ask);
    // A refusal leaves the tickets that are already held in place, and the status is told how many
    // there are.
    TournamentManager::Instance()->TicketsRefused.Add(this,
                                                      [this] { _status->ShowFailure(_ticket_list.size()); });
}

void TournamentTicketBoxPopup::Ask() {
    _status->ShowLoading(_ticket_list.size());
    TournamentManager::REQ_TicketList();
}

void TournamentTicketBoxPopup::OnShown() {
    InstantiatePopup::OnShown();
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateTicket, this,
                                                &TournamentTicketBoxPopup::OnTickets);
}

void TournamentTicketBoxPopup::OnHidden() {
    InstantiatePopup::OnHidden();
    if (const auto signals = app::SignalManager::Instance())
        signals->RemoveListener(app::ESignal::UpdateTicket, this, &TournamentTicketBoxPopup::OnTickets);
}

bool TournamentTicketBoxPopup::ShowPopup() {
    _scroll->Init(0, this, &TournamentTicketBoxPopup::RowAt);
    // Each opening begins with the Normal tab. This has to be set before CloseDetail, whose Redraw
    // filters by it.
    _panelType = E_PANEL_TYPE::Normal;
    _goSelectNormal->SetSilent(true);
    CloseDetail();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void TournamentTicketBoxPopup::ShowTab(E_PANEL_TYPE tab) {
    // Stores the new tab and compares it with the old one, so a click on the open tab keeps the
    // scroll position. From Normal to Satellite the exchange returns 0, which differs from 1, and
    // the rows are redrawn.
    if (std::exchange(_panelType, tab) == tab) return;
    Redraw();
    _scroll->ResetToTop();
}

void TournamentTicketBoxPopup::OnTickets(const studio::QNVariant& bag) {
    const auto* tickets = bag.GetObject<TournamentManager::Tickets>("info_res");
    if (!tickets) return;
    _ticket_list = *tickets;
    _status->ShowNothing();
    Redraw();
}

void TournamentTicketBoxPopup::Redraw() {
    shown_ = _ticket_list;
    // Works on a copy, so the other tabs' tickets stay in _ticket_list. With Satellite chosen,
    // which is 1, tickets whose _ticket_buyin is 0 or 2 are dropped.
    std::erase_if(shown_, [&](const auto& ticket) { return ticket._ticket_buyin != int(_panelType); });
    _scroll->SetCount(int(shown_.size()), false, true);
    _goNoTicketText->SetActive(shown_.empty());
}

engine::Ref<engine::Object> TournamentTicketBoxPopup::RowAt(engine::ListView& list, int index) {
    const auto row = list.NewRow("gridItem_TicketBox");
    // The index counts within the filtered list, not within _ticket_list.
    row->Get<gridItem_TicketBox>()->SetItemInfo(shown_.at(index));
    return row;
}

void TournamentTicketBoxPopup::ShowTicketInfo(std::string_view serial) {
    _goTicketInfo->SetActive(true);
    _textTicketSerial->Set(serial);
}

void TournamentTicketBoxPopup::ClickChannel(int buyIntype, int32_t ticketNo) {
    _goPanel->SetActive(false);
    // Every kind but Satellite gets the regular title, live events too.
    _detailPanel->SetTicketDetailList(buyIntype == int(E_PANEL_TYPE::Satellite), ticketNo);
}

void TournamentTicketBoxPopup::CloseDetail() {
    _detailPanel->GetObject().SetActive(false);
    _goPanel->SetActive(true);
    // Shows the tickets held so far while the new request is under way.
    Redraw();
    _goNoTicketText->SetActive(false);  // until the reply says so
    Ask();
}

}  // namespace tournament
