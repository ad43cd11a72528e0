#pragma once

#include <string>

#include "app/enums.h"
#include "engine/draw/sprite.h"
#include "net/packets/shared/enums.h"

// Tournaments are played for gold or for poker chips. All that differs between the two stands in one table.
namespace packets {
struct P_Ticket_List_V2;
}

namespace tournament {

using packets::int32;
using packets::int64;

struct Currency {
    packets::_e_currency currency;
    packets::_e_currency ticket;  // the buy-in type that only a ticket pays
    app::MoneyType money;
    packets::tour::_e_tour_type tour_type;
    packets::_e_si_no holdem, omaha;
    app::BOOKMARK_KIND bookmark;
    const char* icon;
    const char* ticket_icon;
    const char* balance_term;

    bool IsPokerChip() const { return currency == packets::_e_currency::poker_chip; }
    engine::Sprite Icon() const;
    engine::Sprite TicketIcon() const;
    int64 Balance() const;                  // the player's
    std::string Text(int64 amount) const;   // short: "1.5K"
    std::string Exact(int64 amount) const;  // all digits
    // "1K + 100"; the buy-in alone without a fee; "Freeroll" without a buy-in.
    std::string CostText(int64 buyin, int64 fee) const;
    // The kind of table for a detail's game_type.
    packets::_e_si_no GameOf(int32 game_type) const;
};

const Currency& CurrencyOf(bool is2ndCurrency);
const Currency& CurrencyOf(packets::_e_si_no game);

// Of a list entry's buyin_type.
constexpr bool IsTicketOnly(int buyin_type) {
    using enum packets::_e_currency;
    return buyin_type == int(ticket) || buyin_type == int(poker_chip_ticket);
}
constexpr bool IsMoneyOnly(int buyin_type) {
    using enum packets::_e_currency;
    return buyin_type == int(gold) || buyin_type == int(poker_chip);
}

bool IsForPokerChips(const packets::P_Ticket_List_V2& ticket);

}  // namespace tournament
