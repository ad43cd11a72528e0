#pragma once

#include <optional>

#include "net/packets/game/hand.h"
#include "sandbox/holdem/hand.h"

// Between the rules of a hand and the protocol's words for what players may do and do. All amounts are chips
// added now.
namespace sandbox {

struct Choice {
    Hand::Move move = Hand::Move::Check;
    int64_t added = 0;  // by a raise, or by the first bet
};

// To the one whose turn it is.
packets::P_Select_CMD OfferOf(const Hand& hand);
// What a player may choose before the turn comes.
packets::RevBtn_t ReservedOffer(const Hand& hand, const Hand::Player& player);

// Nothing when the request isn't what was offered.
std::optional<Choice> ReadChoice(const Hand& hand, const packets::P_Select_REQ& request);
// The nearest to what somebody wants that the rules allow: a smaller raise or a call for a raise, a fold for
// a check that isn't free.
Choice Allowed(const Hand& hand, Choice wanted);

// What everybody is told. `hand` is the one before the move.
packets::P_Select_INFO Announcement(const Hand& hand, const Choice& choice);

}  // namespace sandbox
