#pragma once

#include <optional>

#include "app/enums.h"
#include "app/game_kind.h"
#include "engine/draw/sprite.h"
#include "ui/openers/enums.h"

// A service is one game in one currency, as the lobby server numbers them. All that the lists need to know of
// each stands in one table.
namespace lobby {

using RingGameType = ui::enums::RingGameListPage::GameType;
using CurrencyType = ui::enums::CurrencyTypeSelector::TYPE;

// The table under the players of a preview.
enum class Felt { Holdem, Omaha, AllInOrFold, Tournament, OmahaTournament, None };

struct Service {
    app::Game si_no{};
    CurrencyType currency = CurrencyType::COIN;
    app::MoneyType money = app::MoneyType::Gold;   // of blinds, buy-ins and jackpots
    app::MoneyType stacks = app::MoneyType::Gold;  // of the chips on the table
    Felt felt = Felt::None;
    // --- Ring games only
    std::optional<RingGameType> game;  // NLH, PLO or AOF
    RingGameType detail{};             // the game with its currency
    std::optional<app::BOOKMARK_KIND> bookmark;

    bool IsRing() const { return game.has_value(); }
    bool IsAllInOrFold() const { return game == RingGameType::AOF; }
    bool ForPokerChips() const { return currency == CurrencyType::POKERCHIP; }
    bool HasRakeRaces() const { return IsRing() && !IsAllInOrFold() && !ForPokerChips(); }
    engine::Sprite CurrencyIcon() const;
    engine::Sprite TableIcon() const;
};

// An unknown number counts as played for coins, and is no ring game.
const Service& ServiceOf(app::Game si_no);
// Every game but NLH and PLO counts as AOF, every currency but coins as poker chips.
const Service& ServiceOf(RingGameType game, CurrencyType currency);

}  // namespace lobby
