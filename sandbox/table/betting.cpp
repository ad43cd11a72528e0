/*
 * Translates between a hand of poker and the client's buttons. OfferOf shows the player on turn
 * what is possible, ReadChoice checks the reply against that same offer, and Announcement tells
 * the table what was chosen. Allowed is for moves that must not be refused: it bends them until
 * they fit. Only the hand is read and nothing in it changes, so the caller has to apply the
 * choice.
 */
#include "sandbox/table/betting.h"

#include <algorithm>

#include "sandbox/table/hand_packets.h"

namespace sandbox {

using namespace packets;
using Move = Hand::Move;

namespace {

using Flag = _e_select_flag;

// Whether there is something to raise, or only a first bet to make.
bool IsBet(const Hand& hand) { return hand.HighestBet() > 0; }
bool IsAllInOrFold(const Hand& hand) { return hand.rules().limit == Hand::Limit::AllInOrFold; }

}  // namespace

P_Select_CMD OfferOf(const Hand& hand) {
    const Hand::Player& player = hand.At(hand.Turn());
    const Hand::Offer offer = hand.Options();
    const bool is_bet = IsBet(hand);

    Flag flags = Flag::CO_BTN_FOLD;
    if (offer.call == 0) {
        flags |= Flag::CO_BTN_CHECK;
    } else {
        // A call that takes the whole stack is offered as all-in instead.
        flags |= (offer.call < player.stack ? Flag::CO_BTN_CALL : Flag::CO_BTN_ALLIN);
    }
    if (offer.max_raise > 0) {
        // If even the smallest raise takes the whole stack, no amount is left to choose, and
        // all-in replaces the button for betting or raising.
        const bool only_all = offer.min_raise == player.stack;
        if (is_bet) flags |= (only_all ? Flag::CO_BTN_ALLIN_RAISE : Flag::CO_BTN_RAISE);
        if (!is_bet) flags |= (only_all ? Flag::CO_BTN_ALLIN : Flag::CO_BTN_BET);
    }

    // Replaces the flags gathered so far, so neither check nor call is offered under this limit.
    if (IsAllInOrFold(hand))
        flags = Flag::CO_BTN_FOLD | (offer.max_raise > 0 ? Flag::CO_BTN_ALLIN_RAISE : Flag::CO_BTN_ALLIN);

    P_Select_CMD command;
    command._byte_seatIdx = uint8(player.seat);
    command._long_userChip = player.stack;
    command._rSelect._int_btnFlags = flags;
    command._rSelect._long_betChip = is_bet ? offer.call : offer.min_raise;
    command._rSelect._long_raiseChip = is_bet ? offer.min_raise : 0;
    command._rSelect._long_maxRaiseChip = Has(flags, Flag::CO_BTN_ALLIN) ? player.stack : offer.max_raise;

    // A raise by the pot: the call, and then as much as lies there after it.
    const int64 pot = hand.TotalPot();
    command._long_betPotChip = pot;
    // With 300 in the pot and 100 to call this is 500; half the pot gives 100 + 400 / 2, so 300.
    command.calc_bet_pot_chip = offer.call + pot + offer.call;
    command._long_halfBetPotChip = offer.call + (pot + offer.call) / 2;
    return command;
}

// What a player may choose ahead of the turn. There is nothing to reserve if nobody is on turn, or
// if the player has folded or has no chips left.
RevBtn_t ReservedOffer(const Hand& hand, const Hand::Player& player) {
    if (hand.Turn() < 0 || player.folded || player.stack == 0) return RevBtn_t::RevBtn_NONE;
    const bool may_check = player.bet >= hand.HighestBet();
    return (may_check ? RevBtn_t::RevBtn_FoldToAnyBet : RevBtn_t::RevBtn_FOLD) | RevBtn_t::RevBtn_AllIn;
}

// Empty if the button was not on offer or the amount doesn't fit it. A call must name the exact
// amount, and a bet or raise must lie within the limits.
std::optional<Choice> ReadChoice(const Hand& hand, const P_Select_REQ& request) {
    const Hand::Offer offer = hand.Options();
    const int64 stack = hand.At(hand.Turn()).stack;
    const int64 amount = request._long_betChip;
    if (!Has(OfferOf(hand)._rSelect._int_btnFlags, request._uint_btnFlags)) return {};
    switch (request._uint_btnFlags) {
        case Flag::CO_BTN_FOLD:
            return Choice{Move::Fold};
        case Flag::CO_BTN_CHECK:
            return Choice{Move::Check};
        case Flag::CO_BTN_CALL:
            return amount == offer.call ? std::optional(Choice{Move::Call}) : std::nullopt;
        case Flag::CO_BTN_BET:
        case Flag::CO_BTN_RAISE:
            if (amount < offer.min_raise || amount > offer.max_raise) return {};
            return Choice{Move::Raise, amount};
        case Flag::CO_BTN_ALLIN:  // the amount says nothing: chosen ahead of the turn, it is 0
        case Flag::CO_BTN_ALLIN_RAISE:
            // Where no raise is possible, all-in means calling with what is left.
            return offer.max_raise == 0 ? Choice{Move::Call} : Choice{Move::Raise, stack};
        default:
            return {};
    }
}

// Falls back step by step: a raise that isn't possible becomes a call, and a call with nothing to
// pay becomes a check. With limits of 100 and 400, a raise of 50 becomes 100. A check against a
// bet ends as a fold.
Choice Allowed(const Hand& hand, Choice wanted) {
    const Hand::Offer offer = hand.Options();
    if (IsAllInOrFold(hand) && offer.max_raise > 0) {
        if (wanted.move == Move::Check) return {Move::Fold};
        if (wanted.move == Move::Call) wanted = {Move::Raise};
    }
    if (wanted.move == Move::Raise) {
        if (offer.max_raise > 0)
            return {Move::Raise, std::clamp(wanted.added, offer.min_raise, offer.max_raise)};
        wanted = {Move::Call};
    }
    if (wanted.move == Move::Call && offer.call == 0) return {Move::Check};
    if (wanted.move == Move::Check && offer.call > 0) return {Move::Fold};
    return wanted;
}

// Must be called before the choice is applied, since it works out the stack and the pot after the
// move from those before it.
P_Select_INFO Announcement(const Hand& hand, const Choice& choice) {
    const Hand::Player& player = hand.At(hand.Turn());
    // A call carries no amount of its own, so it is taken from the offer.
    const int64 added = choice.move == Move::Call ? hand.Options().call : choice.added;
    const bool raises = choice.move == Move::Raise && IsBet(hand);

    P_Select_INFO info;
    info.seatIdx = uint8(player.seat);
    info.userChip = player.stack - added;
    info.curTotalPot = hand.TotalPot() + added;
    (raises ? info.rSelect._long_raiseChip : info.rSelect._long_betChip) = added;
    if (added > 0 && info.userChip == 0) {
        info.rSelect._int_btnFlags = raises ? Flag::CO_BTN_ALLIN_RAISE : Flag::CO_BTN_ALLIN;
    } else if (choice.move == Move::Raise) {
        info.rSelect._int_btnFlags = raises ? Flag::CO_BTN_RAISE : Flag::CO_BTN_BET;
    } else {
        // Indexed by the move, so Fold, Check and Call must be the first three values of Move, in
        // this order. Raise was dealt with above.
        constexpr Flag kFlags[] = {Flag::CO_BTN_FOLD, Flag::CO_BTN_CHECK, Flag::CO_BTN_CALL};
        info.rSelect._int_btnFlags = kFlags[int(choice.move)];
    }
    return info;
}

}  // namespace sandbox
