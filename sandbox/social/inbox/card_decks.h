#pragma once

#include "net/packets/lobby/shared/shop.h"

namespace sandbox {

class User;

// The looks of playing cards that a player owns for a while, beside the usual one.
packets::List<packets::_s_card_info> CardDecksOf(User& user);
// `deck` is its picture's number, from 501. More time for one that the player has already.
void GiveCardDeck(User& user, int deck, int64_t seconds);

}  // namespace sandbox
