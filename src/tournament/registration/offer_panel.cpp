/*
 * Keeps one Quote in step with the offer, the balance, the ticket count and the two switches.
 * ShowOffer resets the state and asks for tickets. The reply, a balance signal, a switch, a change
 * of terms or the closing of the tournament then lead to Update, which makes a new Quote and draws
 * it. Once the button is pressed, Update holds on to the bought Quote while the registration is
 * unanswered. The derived class decides how to buy and when a double entry is possible.
 */
#include "tournament/registration/offer_panel.h"

#include "app/signal_manager.h"
#include "app/text/term.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/send.h"
#include "net/session/way_back.h"
#include "tournament/model/tournament_manager.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace tournament {

using app::ESignal;
using app::SignalManager;

void OfferPanel::OnCreated() {
    session::WayBack::Instance()->Restored.Add(this, [this] {
        if (IsActive()) AskForTickets();
    });
    engine::Terms::Changed().Add(this, &OfferPanel::Update);
    ui::BusyCover::Attach(*_goOKButton, [this] { return IsUnanswered(Tournament()); });
}

void OfferPanel::OnShown() {
    SignalManager::Instance()->AddListener(ESignal::GetTicketBuyin, this, &OfferPanel::slot_OnGetBuyInTicket);
    SignalManager::Instance()->AddListener(ESignal::UpdateGold, this, &OfferPanel::OnBalance);
    // A reply that came while the listener was off went unheard, so a count that is still unknown
    // is asked for again.
    if (!tickets_) AskForTickets();
}

void OfferPanel::OnHidden() {
    const auto signals = SignalManager::Instance();
    if (!signals) return;
    signals->RemoveListener(ESignal::GetTicketBuyin, this, &OfferPanel::slot_OnGetBuyInTicket);
    signals->RemoveListener(ESignal::UpdateGold, this, &OfferPanel::OnBalance);
}

// The tournament goes on while the player thinks it over.
void OfferPanel::OnFrame() {
    // This compares pointers, not texts. A reason has to come back at the same address each time,
    // as a literal does, or the panel would be redrawn on every frame.
    if (ClosedTerm() != closed_) Update();
}

void OfferPanel::ShowOffer(const Offer& offer, Particulars particulars) {
    offer_ = offer;
    particulars_ = std::move(particulars);
    // A count that came with the particulars is taken as known, and AskForTickets then sends no
    // request.
    tickets_ = particulars_.tickets;
    guard_.Clear();
    bought_ = false;
    _toggleUseTicket->SetSilent(false);
    _toggleDoubleRebuy->SetSilent(false);

    const Currency& money = offer.Money();
    _textTitle->SetTerm(offer.re_entry ? "re_entry_title" : particulars_.title);
    _textBuyinFee->SetTerm(offer.re_entry                   ? "re_entry_fee"
                           : IsTicketOnly(offer.buyin_type) ? "common_buyin_small"
                                                            : "common_buyin_charge");
    _textAvailabelCurrencyType->SetTerm(money.balance_term);
    _imageCurrency->Set(money.Icon());
    _img_icon_Chip->Set(money.Icon());
    _img_icon_Ticket->Set(money.TicketIcon());
    _goBuyin->SetActive(!offer.is_holdem_pub);
    _goBalance->SetActive(offer.table.club == 0);
    _goBubbleProtection->SetActive(particulars_.bubble_protection);
    _goSitOutEliminate->SetActive(particulars_.eliminates_sit_outs);
    ShowReEntryCount();
    AskForTickets();
}

void OfferPanel::AskForTickets() {
    // The old wait has to end first, or its timeout would clear the flag of the new one.
    StopWaiting();
    if (offer_.TakesTicket() && !particulars_.tickets) patience_.Restart(*this, AwaitTickets());
    Update();
}

engine::Routine OfferPanel::AwaitTickets() {
    packets::P_Buyin_Ticket_Check_REQ request;
    request.tour_no = offer_.table.tournament;
    request.table_no = offer_.table.table;
    request.cnt = 1;
    session::Send(request);
    awaits_tickets_ = true;
    // After ten seconds the count stays unknown, but the wait no longer hides the button: he can
    // go on without a ticket if the quote is payable and the tournament is open.
    co_await engine::RealSeconds(10);
    awaits_tickets_ = false;
    Update();
}

void OfferPanel::StopWaiting() {
    patience_.Stop();
    awaits_tickets_ = false;
}

void OfferPanel::ShowReEntryCount() {
    _goReEntryCount->SetActive(offer_.re_entry);
    if (const auto& count = particulars_.re_entries)
        return _textReEntryBuyin->Set(fmt::format("({}/{})", count->first, count->second));
    const auto* entry = TournamentManager::Instance()->GetRegistTournamentInfo(offer_.table.tournament);
    // The first entry isn't a re-entry: with last_entry_no 3 and re_entry_cnt 5 it shows (2/5).
    _textReEntryBuyin->Set(entry ? fmt::format("({}/{})", entry->last_entry_no - 1, entry->re_entry_cnt)
                                 : "-");
}

void OfferPanel::slot_OnGetBuyInTicket(const studio::QNVariant& bag) {
    // A reply that names no tournament is taken as meant for this one.
    if (bag.IsExistKey("tour_no") && bag.GetInt("tour_no") != offer_.table.tournament) return;
    StopWaiting();
    if (!bag.IsExistKey("result")) return Update();  // refused
    // Only the first known count may switch the ticket on. A later one, as after a restored link,
    // must not overrule what the player has chosen since.
    const bool first = !tickets_;
    tickets_ = bag.GetInt("result");
    if (*tickets_ != 0) {
        // Some servers only say whether there is one.
        const int32 owned = TournamentManager::Instance()->AbleTicketCount(
            offer_.Cost(), offer_.is_holdem_pub, particulars_.ticket_name, offer_.Money().IsPokerChip());
        // A reply of 1 with 3 tickets owned gives 3. With none found in the model it stays 1, so
        // the server's yes still counts.
        tickets_ = std::max({*tickets_, owned, 1});
        if (first) _toggleUseTicket->SetSilent(true);
    }
    Update();
}

void OfferPanel::Update() {
    // What was bought stays in view until the reply, whatever is switched or learnt meanwhile.
    if (bought_ && IsUnanswered(offer_.table.tournament)) {
        // Puts back a switch that was moved during the wait: a quote of 2 entries turns the double
        // switch on again.
        _toggleDoubleRebuy->SetSilent(quote_.entries > 1);
        _toggleUseTicket->SetSilent(quote_.tickets > 0);
        return;
    }
    // A club's chips are known to the server alone.
    const Means means{offer_.table.club != 0 ? std::numeric_limits<int64>::max() : offer_.Money().Balance(),
                      tickets_.value_or(0)};
    // This has to come before QuoteOf, which reads the switch. Otherwise a balance that has fallen
    // would still be quoted as a double entry.
    if (!MayDouble(means)) _toggleDoubleRebuy->SetSilent(false);
    quote_ = QuoteOf(offer_, means, {_toggleDoubleRebuy->On(), _toggleUseTicket->On()});
    ShowOptions(means);
    ShowQuote(means);
}

void OfferPanel::ShowOptions(const Means& means) {
    const bool may_double = quote_.offers_double && MayDouble(means);
    _goDoubleBuyin->SetActive(offer_.allows_double || offer_.re_entry);
    _toggleDoubleRebuy->Show(may_double);
    _textDoubleBuyin->Show(!may_double);
    _textDoubleBuyin->SetTerm(quote_.offers_double ? "common_noghgold" : "game_buyin_popup_notaviailble");

    // The ticket row is left out where a ticket is the only way to pay, where the entry costs
    // nothing, and for a re-entry that takes no ticket.
    _goTicket->SetActive(!offer_.NeedsTicket() && offer_.Cost() > 0 &&
                         (offer_.TakesTicket() || !offer_.re_entry));
    _toggleUseTicket->Show(quote_.offers_ticket);
    // Where a ticket may pay, he isn't told that he has none until the count is known.
    _textNoTicket->Show(!quote_.offers_ticket && (tickets_ || !offer_.TakesTicket()));
    _textNoTicket->SetTerm(offer_.TakesTicket() ? "game_buyin_popup_noticket"
                                                : "game_buyin_popup_notaviailble");
}

void OfferPanel::ShowQuote(const Means& means) {
    const Currency& money = offer_.Money();
    _textSubTitle->Set(app::FillTerm("register_enroll", particulars_.name));
    _textBuyinChip->Set(money.CostText(quote_.buyin, quote_.fee));
    _textStartChip->SetNumber(quote_.chips);
    _textAvailabelChip->Set(money.Exact(means.balance));
    _textAvailabelChip->SetStyle(quote_.lacks_money ? "offer-lacking" : "offer-value");

    // A charge of zero is hidden only when tickets pay, so a free entry still shows its zero.
    _goCharge->SetActive(quote_.charge > 0 || quote_.tickets == 0);
    _textCharge->Set(money.Exact(quote_.charge));
    _goTicketBuyin->SetActive(quote_.tickets > 0);
    const std::string ticket =
        offer_.is_holdem_pub ? particulars_.ticket_name : engine::Terms::Text("offer_ticket");
    _textTickets->Set(fmt::format("{} x{}", ticket, quote_.tickets));

    const bool unknown = offer_.TakesTicket() && !tickets_;
    const bool waits = unknown && awaits_tickets_;
    closed_ = ClosedTerm();
    _goTicketsUnknown->SetActive(unknown && !waits && !closed_);
    _goOKButton->SetActive(quote_.Payable() && !waits && !closed_);
    // One line serves four reasons, and the first that holds wins: closed, waiting, lack of money,
    // lack of tickets. During the wait a lack of money isn't named, as a ticket may still pay.
    _textLack->Show(closed_ || waits || quote_.lacks_money || (quote_.lacks_tickets && tickets_));
    _textLack->SetStyle(waits && !closed_ ? "text-soft" : "offer-lacking");
    _textLack->SetTerm(closed_              ? closed_
                       : waits              ? "common_data_loading"
                       : quote_.lacks_money ? "common_noghgold"
                                            : "offer_lacks_tickets");
}

void OfferPanel::OnClickRegister() {
    // The button is tested first, so a press while it is hidden doesn't take the guard that
    // ShowOffer clears.
    if (!_goOKButton->Active() || !guard_.Take()) return;
    // Set before Buy, so that an Update during the purchase already finds it.
    bought_ = true;
    Buy();
}

}  // namespace tournament
