#include "lobby/model/services.h"

namespace lobby {
namespace {

using app::Game;
using Mark = app::BOOKMARK_KIND;
using enum ui::enums::RingGameListPage::GameType;

constexpr auto kCoins = CurrencyType::COIN, kChips = CurrencyType::POKERCHIP;
constexpr auto kGold = app::MoneyType::Gold, kChip = app::MoneyType::Poker_Chip,
               kPlay = app::MoneyType::Tournament;

constexpr Service kServices[] = {
    {Game::HO_NORMAL, kCoins, kGold, kGold, Felt::Holdem, NLH, NLH, Mark::NLH},
    {Game::OM_NORMAL, kCoins, kGold, kGold, Felt::Omaha, PLO, PLO, Mark::PLO},
    {Game::HO_AOF, kCoins, kGold, kGold, Felt::AllInOrFold, AOF, AOF, Mark::AOF},
    {Game::HO_SECOND, kChips, kChip, kChip, Felt::Holdem, NLH, NLH_SE, Mark::NLHCHIP},
    {Game::OM_SECOND, kChips, kChip, kChip, Felt::Omaha, PLO, PLO_SE, Mark::PLOCHIP},
    {Game::HO_AOF_SECOND, kChips, kChip, kChip, Felt::AllInOrFold, AOF, AOF_SE, Mark::AOFCHIP},
    {Game::HO_TOURNEY, kCoins, kGold, kPlay, Felt::Tournament},
    {Game::OM_TOURNEY, kCoins, kGold, kPlay, Felt::OmahaTournament},
    {Game::HO_TOURNEY_PNG, kCoins, kGold, kGold, Felt::None},
    {Game::HO_TOURNEY_SECOND, kChips, kChip, kPlay, Felt::Tournament},
    {Game::OM_TOURNEY_SECOND, kChips, kChip, kPlay, Felt::OmahaTournament},
};
constexpr Service kUnknown;

}  // namespace

engine::Sprite Service::CurrencyIcon() const {
    return engine::Sprites::Find("100.currency_icons", ForPokerChips() ? "icon_pokerchip" : "icon_coin");
}

engine::Sprite Service::TableIcon() const {
    return engine::Sprites::Find("ring-lists", IsAllInOrFold() ? "icon-table" : "icon-table-a");
}

const Service& ServiceOf(Game si_no) {
    for (const Service& service : kServices)
        if (service.si_no == si_no) return service;
    return kUnknown;
}

const Service& ServiceOf(RingGameType game, CurrencyType currency) {
    if (game != NLH && game != PLO) game = AOF;
    if (currency != kCoins) currency = kChips;
    for (const Service& service : kServices)
        if (service.game == game && service.currency == currency) return service;
    return kUnknown;
}

}  // namespace lobby
