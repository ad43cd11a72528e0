/*
 * Finds the money and the settings of a game by its number. Each row of kKinds refers to one of
 * three families, whose function pointers read the settings that belong to it. Callers thus ask
 * the family and need no cases of their own for ring games, all-in-or-fold and tournaments.
 */
#include "table/model/game_kinds.h"

#include "app/settings/game_settings.h"

namespace table {
namespace {

using app::GameSettings;
using enum packets::_e_si_no;
using namespace PlayerPrefKey;

constexpr GameFamily kRing{"show_bb_chip",
                           [](const GameSettings& settings) { return settings.IsShowBBChip(); },
                           [](const GameSettings& settings) { return settings.IsShowRingGameEnterCheck(); },
                           PLAYERPREF_KEY_RINGGAME_BETTING_ENTER_NO_ASK};
// Both rows of this family share it, so one setting covers the games for gold and those for poker
// chips.
constexpr GameFamily kAllInOrFold{
    "chip_aof", [](const GameSettings& settings) { return settings.IsShowAofBBChip(); },
    [](const GameSettings& settings) { return settings.IsShowAofGameEnterCheck(); },
    PLAYERPREF_KEY_AOFGAME_BETTING_ENTER_NO_ASK};
constexpr GameFamily kTournament{
    "show_tr_bb_chip", [](const GameSettings& settings) { return settings.IsShowTrBBChip(); },
    [](const GameSettings& settings) { return settings.IsShowTournamentGameEnterCheck(); },
    PLAYERPREF_KEY_TOURGAME_BETTING_ENTER_NO_ASK};

// The first row is also the answer for an unknown number, so it has to stay hold'em for gold. A
// new kind needs a row here, or it will be shown with that money and those settings.
constexpr GameKind kKinds[] = {
    {HO_NORMAL, MoneyType::Gold, kRing},
    {OM_NORMAL, MoneyType::Gold, kRing},
    {HO_SECOND, MoneyType::Poker_Chip, kRing},
    {OM_SECOND, MoneyType::Poker_Chip, kRing},
    {HO_AOF, MoneyType::Gold, kAllInOrFold},
    {HO_AOF_SECOND, MoneyType::Poker_Chip, kAllInOrFold},
    {HO_TOURNEY, MoneyType::Tournament, kTournament},
    {OM_TOURNEY, MoneyType::Tournament, kTournament},
    {HO_TOURNEY_PNG, MoneyType::Tournament, kTournament},
    {HO_TOURNEY_SECOND, MoneyType::Tournament, kTournament},
    {OM_TOURNEY_SECOND, MoneyType::Tournament, kTournament},
};

}  // namespace

// The reference is to a constant row that lives as long as the program, so callers may keep it.
const GameKind& KindOf(packets::_e_si_no siNumber) {
    for (const GameKind& kind : kKinds)
        if (kind.si_no == siNumber) return kind;
    return kKinds[0];
}

}  // namespace table
