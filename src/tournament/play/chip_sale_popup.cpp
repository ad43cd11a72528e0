/*
 * Prices a purchase of chips at a table, draws it, and guards the step to paying. A derived popup
 * describes its offer as a Sale; ShowSale draws the quote that QuoteFor works out and returns that
 * same quote. A change of the balance leads through OnBalance to DrawSale. CloseToPay and the
 * cover on the confirm button share the table's wait for chips, so one purchase holds back the
 * next.
 */
#include "tournament/play/chip_sale_popup.h"

#include <cmath>

#include "app/signal_manager.h"
#include "app/text/durations.h"
#include "engine/content/terms.h"
#include "table/model/table_info.h"
#include "table/screen/chip_demand.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace tournament {

void ChipSalePopup::OnCreated() {
    TablePopupBase::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateGold, this, &ChipSalePopup::OnBalance);
    ui::BusyCover::Attach(*_btnConfirm, [this] { return table::AwaitsChips(mGCKey); });
}

// After a lost link, the offer may come back before the balance.
void ChipSalePopup::OnBalance(const studio::QNVariant&) {
    // QuoteFor and ShowSale use Table() unchecked, so a balance that comes without a table must
    // stop here.
    if (IsActive() && Table()) DrawSale();
}

Quote ChipSalePopup::QuoteFor(const Sale& sale, bool twice) const {
    const Offer offer{.table = {.game = Table()->mSiNumber},
                      .buyin = sale.price,
                      .fee = sale.fee,
                      .starting_chips = sale.chips,
                      .allows_double = true,
                      .is_holdem_pub = sale.is_holdem_pub};
    return QuoteOf(offer, {offer.Money().Balance(), sale.tickets}, {.twice = twice});
}

Quote ChipSalePopup::ShowSale(const Sale& sale, bool twice) {
    using engine::Terms;
    const Currency& money = CurrencyOf(Table()->mSiNumber);
    const Quote quote = QuoteFor(sale, twice);
    const char* const style = quote.Payable() ? "offer-value" : "offer-lacking";
    _group_Buyin->SetActive(!sale.is_holdem_pub);
    _group_HoldemPub->SetActive(sale.is_holdem_pub);
    _textSale->Set(sale.fee == 0
                       ? Terms::Text(sale.term)
                       : fmt::format("{} ({})", Terms::Text(sale.term), Terms::Text("tournament_fee")));
    _textBuyIn->Set(fmt::format("{} + {}", money.Text(quote.buyin), money.Text(quote.fee)));
    _textAddChips->SetNumber(quote.chips);
    _textMoneyKind->SetTerm(money.balance_term);
    _textCurrentChips->Set(money.Exact(money.Balance()));
    _textCurrentChips->SetStyle(style);
    _textHoldemPubTicketName->Set(fmt::format("{} x{}", sale.ticket_name, quote.entries));
    _textHoldemPubTicketName->SetStyle(style);
    for (const auto& image : _imageChips) image->Set(money.Icon());
    return quote;
}

void ChipSalePopup::CountDown(int32 seconds) {
    const auto draw = [this] {
        // The clock runs a second longer than it shows. With 30 seconds it starts at 31 and shows
        // 30; from 1.0 left it shows 0 for the last second, then closes. At 0 left the sum would
        // give -1, hence the max.
        const int32 left = std::max(0, int32(std::ceil(countdown_.Left())) - 1);
        _textRemainTime->Set(app::GetTimeStringSecond(left, true));
    };
    countdown_.Start(
        seconds + 1., seconds + 1., draw, [this] { ClosePopup(); }, 0.1);
}

bool ChipSalePopup::CloseToPay() {
    // The order matters: a wait already running leaves the popup open, and the new wait begins
    // last, once the popup has closed and the table is still there.
    return !table::AwaitsChips(mGCKey) && CloseAnswered() && Table() && table::AwaitChips(mGCKey);
}

}  // namespace tournament
