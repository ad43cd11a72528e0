/*
 * Holds what differs between tournaments for gold and for poker chips, and turns amounts, balances
 * and icons into what the player sees. Callers pick a row with CurrencyOf, by a flag or by the
 * kind of game, and then ask that row without telling the currencies apart themselves. The rows
 * are constants, so a reference to one stays valid for the whole run.
 */
#include "tournament/model/currencies.h"

#include "app/account/account_manager.h"
#include "app/game_kind.h"
#include "app/text/amounts.h"
#include "engine/content/terms.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace tournament {
namespace {

using app::Game;
using packets::_e_currency;
using packets::tour::_e_tour_type;

constexpr const char* kCurrencyIcons = "100.currency_icons";

// The order matters: CurrencyOf uses its flag as the index, so gold must be row 0 and poker chips
// row 1. Values follow the order of the fields in Currency.
constexpr Currency kCurrencies[] = {
    {_e_currency::gold, _e_currency::ticket, app::MoneyType::Gold, _e_tour_type::mtt_game, Game::HO_TOURNEY,
     Game::OM_TOURNEY, app::BOOKMARK_KIND::MTT, "icon_coin", "coin_ticket_small", "krv_coin_buyin"},
    {_e_currency::poker_chip, _e_currency::poker_chip_ticket, app::MoneyType::Poker_Chip,
     _e_tour_type::mtt_game_poker_chip, Game::HO_TOURNEY_SECOND, Game::OM_TOURNEY_SECOND,
     app::BOOKMARK_KIND::MTTCHIP, "icon_pokerchip", "chip_ticket_small", "krv_pokerchip_buyin"},
};

}  // namespace

const Currency& CurrencyOf(bool is2ndCurrency) { return kCurrencies[is2ndCurrency]; }
const Currency& CurrencyOf(Game game) { return CurrencyOf(app::IsTableCurrencyPokerChip(game)); }

engine::Sprite Currency::Icon() const { return engine::Sprites::Find(kCurrencyIcons, icon); }
engine::Sprite Currency::TicketIcon() const { return engine::Sprites::Find(kCurrencyIcons, ticket_icon); }
int64 Currency::Balance() const { return app::AccountManager::Instance()->GetCurrency(currency); }
std::string Currency::Text(int64 amount) const { return app::DisplayChipText(amount, money); }
std::string Currency::Exact(int64 amount) const { return app::DisplayChipTextCommmon(amount, money); }

// A buy-in of 0 counts as a freeroll even if there is a fee: (0, 100) gives the freeroll text,
// (1000, 0) only the buy-in.
std::string Currency::CostText(int64 buyin, int64 fee) const {
    if (buyin == 0) return engine::Terms::Text("common_freeroll");
    return fee == 0 ? Text(buyin) : Text(buyin) + " + " + Text(fee);
}

// Keeps the low 16 bits of game_type and maps the three hold'em kinds to this row's own hold'em
// game; any other value gives Omaha. On the poker chip row, HO_TOURNEY thus becomes
// HO_TOURNEY_SECOND.
Game Currency::GameOf(int32 game_type) const {
    const Game named = Game(packets::uint16(game_type));
    return app::IsOneOf(named, {Game::HO_NORMAL, Game::HO_TOURNEY, Game::HO_TOURNEY_SECOND}) ? holdem : omaha;
}

// A ticket may carry either the chip currency itself or its ticket type, so both are checked.
bool IsForPokerChips(const packets::P_Ticket_List_V2& ticket) {
    return ticket._currency == packets::_e_currency::poker_chip ||
           ticket._currency == packets::_e_currency::poker_chip_ticket;
}

}  // namespace tournament
