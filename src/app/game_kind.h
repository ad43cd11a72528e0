/*
 * Sorts game kinds by constexpr tests, which overlap: HO_SECOND is both a ring game and one played
 * with poker chips.
 */
#pragma once

#include "net/packets/shared/enums.h"

// What a table's kind of game is.
namespace app {

using Game = packets::_e_si_no;

constexpr bool IsOneOf(Game game, std::initializer_list<Game> games) {
    for (const Game known : games)
        if (game == known) return true;
    return false;
}

constexpr bool IsRingGame(Game game) {
    return IsOneOf(game, {Game::HO_NORMAL, Game::OM_NORMAL, Game::HO_SECOND, Game::OM_SECOND});
}
constexpr bool IsAOFGame(Game game) { return IsOneOf(game, {Game::HO_AOF, Game::HO_AOF_SECOND}); }
// This is a range, not a list: it relies on the order of the packet enumeration, and whatever
// stands between the two ends counts as a tournament.
constexpr bool IsTounamentGame(Game game) {
    return game >= Game::HO_TOURNEY && game <= Game::OM_TOURNEY_SECOND;
}
constexpr bool IsPNGGame(Game game) { return game == Game::HO_TOURNEY_PNG; }
// Cuts across ring games and tournaments, so callers that need both facts have to ask both.
constexpr bool IsPLOGame(Game game) {
    return IsOneOf(game, {Game::OM_NORMAL, Game::OM_SECOND, Game::OM_TOURNEY, Game::OM_TOURNEY_SECOND});
}
// Played with poker chips instead of gold.
constexpr bool IsTableCurrencyPokerChip(Game game) {
    return IsOneOf(game, {Game::HO_SECOND, Game::HO_AOF_SECOND, Game::OM_SECOND, Game::HO_TOURNEY_SECOND,
                          Game::OM_TOURNEY_SECOND});
}

}  // namespace app
