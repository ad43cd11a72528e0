/*
 * Fills one prize cell as a ticket count, a named thing or an amount of currency. SetPrizeItem
 * shows the group that fits the reward type and writes the first two itself; amounts go on to
 * ShowAmount, which takes icon and number format from kPrizeKinds.
 */
#include "tournament/parts/tournament_prize_item.h"

#include "app/text/amounts.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "tournament/model/currencies.h"

namespace tournament {
namespace {

using app::MoneyType;
using packets::_e_currency;

// How one currency is shown. A type without a row in kPrizeKinds gets a bare number and no icon.
struct PrizeKind {
    _e_currency type;
    const char* icon;
    MoneyType money = MoneyType::None;  // None: a plain count
    bool may_have_bounty = false;
};
constexpr PrizeKind kPrizeKinds[] = {
    {_e_currency::gold, "icon_coin", MoneyType::Gold, true},
    {_e_currency::poker_chip, "icon_pokerchip", MoneyType::Poker_Chip, true},
    {_e_currency::tq_chip, "icon_gold_01", MoneyType::Club_Chip},
    {_e_currency::jewel, "shop_diaicon"},
    {_e_currency::reword_point, "lumbra_cash_icon"},
};

}  // namespace

void TournamentPrizeItem::SetPrizeItem(_e_currency rewardType, int64 rewardAmount,
                                       std::string_view rewardName, bool isBubble, bool is2ndTournament,
                                       bool hasBounty) {
    const bool ticket = IsTicketOnly(int(rewardType)), thing = rewardType == _e_currency::merchandise;
    GetObject().SetActive(true);
    _obj_BubbleIcon->SetActive(isBubble);
    // Each group is switched both on and off, so a cell used before for another kind of prize
    // shows nothing of it.
    _goPrize->SetActive(!ticket && !thing);
    _goTextTicket->SetActive(ticket);
    _goTextPrizeMerchandise->SetActive(thing);
    _icon_Ticket->Set(CurrencyOf(is2ndTournament).TicketIcon());
    if (ticket)
        _textTicket->Set(fmt::format("{} X {}", rewardName, rewardAmount));
    else if (thing)
        _textPrizeMerchandise->Set(rewardName);
    else
        ShowAmount(rewardType, rewardAmount, hasBounty);
}

void TournamentPrizeItem::ShowAmount(_e_currency type, int64 amount, bool hasBounty) {
    const PrizeKind* kind = std::ranges::find(kPrizeKinds, type, &PrizeKind::type);
    const bool known = kind != std::end(kPrizeKinds);
    _imageItem->GetObject().SetActive(known);
    // Here an amount below 1 becomes a term, while a known currency shows even zero as a number.
    if (!known) return amount < 1 ? _textPrize->SetTerm("common_out") : _textPrize->SetNumber(amount);

    _imageItem->Set("100.currency_icons", kind->icon);
    // Whole division: 1250 points become 12, and the remainder is dropped.
    if (type == _e_currency::reword_point) amount /= 100;
    std::string text = kind->money == MoneyType::None ? engine::NumberText(amount, "#,0")
                                                      : app::DisplayChipText(amount, kind->money);
    // The caller's flag isn't enough: a tq_chip prize with hasBounty set still shows the amount
    // alone.
    if (hasBounty && kind->may_have_bounty) text += " + " + engine::Terms::Text("common_bounty");
    _textPrize->Set(text);
}

}  // namespace tournament
