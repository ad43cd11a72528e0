/*
 * Lets the player choose the number of games, the insurance and the ticket, and sends the
 * purchase. Every change of a choice, of the gold balance or of the ticket count ends in
 * RefreshRegistEnableState, which works out the price anew and decides whether the button can be
 * pressed. The ticket count comes later than the popup itself, and until then tickets_ is empty.
 */
#include "tournament/spin/lobby/spin_and_go_buyin_popup.h"

#include <charconv>

#include "app/account/account_manager.h"
#include "app/text/term.h"
#include "lobby/model/table_entry.h"
#include "net/session/way_back.h"
#include "table/model/table_common.h"
#include "tournament/model/currencies.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace tournament {

static const ui::PopupClass<SpinAndGoBuyinPopup> spin_buyin_row(ui::PopupType::SpinAndGoBuyin);

void SpinAndGoBuyinPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    app::AccountManager::BalancesChanged.Add(this, &SpinAndGoBuyinPopup::RefreshRegistEnableState);
    // A request may have been lost with the connection, so the tickets are asked for again once it
    // is back.
    session::WayBack::Instance()->Restored.Add(this, &SpinAndGoBuyinPopup::AskForTickets);
    // The option number is read at each call, so the cover follows the option the popup is showing
    // at the time.
    ui::BusyCover::Attach(*_goOKButton,
                          [this] { return lobby::IsUnderWay(session::Wish::PickAndGo(_pngNumber)); });
}

bool SpinAndGoBuyinPopup::ShowPopup() {
    _buyin = GetParam().GetLong("buyin");
    if (_buyin <= 0) return false;  // nothing is offered without its price
    InstantiatePopup::ShowPopup();
    _pngNumber = GetParam().GetInt("pngNumber");
    const bool* use_ticket = GetParam().GetObject<bool>("useTicket");
    _textNotice->Set(app::FillTerm("krv_buyin_png", CurrencyOf(false).Exact(_buyin)));
    _activeToggleInsuarance->SetSilent(false);
    // The parameter may be missing, which counts as no ticket.
    _activeToggleTicket->SetSilent(use_ticket && *use_ticket);
    // The number belongs to the option shown before. While it is unknown, the ticket can be chosen
    // and does not block buying.
    tickets_.reset();
    _activeToggleTicket->Show();
    _textRestrictTicket->Hide();
    SetCount(1);
    AskForTickets();
    return true;
}

void SpinAndGoBuyinPopup::AskForTickets() {
    SpinAndGoManager::Instance()->CheckTicket(_pngNumber, this, [this, option = _pngNumber](int32 tickets) {
        // The popup may have been opened for another option in the meantime; a reply for the
        // earlier one is dropped.
        if (option == _pngNumber) SetTickets(tickets);
    });
}

void SpinAndGoBuyinPopup::SetTickets(int32_t tickets) {
    tickets_ = tickets;
    // The toggle is switched off before it is hidden, or the price would go on counting a ticket
    // the player does not have.
    if (tickets == 0) _activeToggleTicket->Set(false);
    _activeToggleTicket->Show(tickets != 0);
    _textRestrictTicket->Show(tickets == 0);
    RefreshRegistEnableState();
}

// --- The number of games

void SpinAndGoBuyinPopup::SetCount(int count) {
    // Without a free table it stays 1, and buying tells of the limit.
    _currentRegistCount = std::clamp(count, 1, std::max(1, table::TableCommonFuction::GetEmptyTableCount()));
    // The field gets the number as limited: with 3 free tables a typed 9 turns into 3. Setting it
    // silently keeps OnValueChangeInput from being called in turn.
    inputFieldTableCount->SetSilent(std::to_string(_currentRegistCount));
    RefreshRegistEnableState();
}

void SpinAndGoBuyinPopup::OnValueChangeInput() {
    const std::string& text = inputFieldTableCount->Get();
    int count = 0;
    if (text.empty()) {
        // An empty field is left empty so that a new number can be typed. The count of 0 disables
        // the button meanwhile.
        _currentRegistCount = 0;
        return RefreshRegistEnableState();
    }
    // Text that does not start with a number, or a number too large for an int, leaves the count
    // as it was.
    if (std::from_chars(text.data(), text.data() + text.size(), count).ec == std::errc()) SetCount(count);
}

// --- The price

int64_t SpinAndGoBuyinPopup::CalculateTotalCost() const {
    // Two games at 10,000 cost 20,000 in gold, or 40,000 with insurance. With tickets they cost
    // nothing, and with tickets and insurance 20,000 again.
    return _buyin * _currentRegistCount * (int(!_activeToggleTicket->On()) + int(IsUseInsuarance()));
}

void SpinAndGoBuyinPopup::RefreshRegistEnableState() {
    const Currency& gold = CurrencyOf(false);
    const int64_t cost = CalculateTotalCost();
    const bool affordable = gold.Balance() >= cost;
    const bool lacks_tickets = _activeToggleTicket->On() && tickets_ && *tickets_ < _currentRegistCount;
    RefreshBuyinText();
    _textAvailabelChip->Set(gold.Exact(gold.Balance()));
    _textAvailabelChip->SetStyle(affordable ? "offer-value" : "offer-lacking");
    _goCharge->SetActive(cost != 0 || !_activeToggleTicket->On());
    _textCharge->Set(gold.Exact(cost));
    _goTicketBuyin->SetActive(_activeToggleTicket->On());
    _textTickets->Set(fmt::format("× {}", _currentRegistCount));
    _goOKButton->SetActive(affordable && !lacks_tickets && _currentRegistCount > 0);
    _goLack->Show(!affordable || lacks_tickets);
    // If both gold and tickets are lacking, the text speaks of the gold.
    _goLack->SetTerm(affordable ? "offer_lacks_tickets" : "spin_lacks_gold");
}

void SpinAndGoBuyinPopup::RefreshBuyinText() {
    const std::string caption = engine::Terms::Text("common_buy-in"), amount = CurrencyOf(false).Text(_buyin);
    const bool insured = IsUseInsuarance();
    _textBuyin->Set(insured ? fmt::format("{}({})", caption, engine::Terms::Text("newgame_popup_insurance"))
                            : caption);
    _textBuyinChip->Set(insured ? amount + " + " + amount : amount);
}

void SpinAndGoBuyinPopup::OnClickRegist() {
    // IsClose is tested first, so a click during closing does not use up the guard.
    if (IsClose() || !guard_.Take()) return;
    SpinAndGoManager::Instance()->SendBuyin(_pngNumber, _currentRegistCount, IsUseInsuarance(),
                                            _activeToggleTicket->On());
}

}  // namespace tournament
