/*
 * Maps the terms to the game and tournament types of the packets.
 */
#include "sandbox/tournament/rules/terms.h"

namespace sandbox {

packets::_e_si_no TournamentTerms::Game() const {
    using enum packets::_e_si_no;
    // Comes first because a pick-and-go has one game number, whatever its currency or the omaha
    // switch.
    if (kind == Kind::PickAndGo) return HO_TOURNEY_PNG;
    if (ForPokerChips()) return omaha ? OM_TOURNEY_SECOND : HO_TOURNEY_SECOND;
    return omaha ? OM_TOURNEY : HO_TOURNEY;
}

packets::tour::_e_tour_type TournamentTerms::Type() const {
    using enum packets::tour::_e_tour_type;
    if (IsSingleTable()) return kind == Kind::SitAndGo ? sng_game : png_game;
    return ForPokerChips() ? mtt_game_poker_chip : mtt_game;
}

}  // namespace sandbox
