#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "net/packets/core/types.h"

// Cards and hands, as the history of games tells them.
namespace app {

// A card value is suit * 13 + number: clubs, diamonds, hearts, spades, and the Ace first.
struct CardParts {
    int number = 13;  // 13 and 4: a hidden card
    int suit = 4;
};
inline constexpr packets::uint16 kHiddenCard = 52;

// "As Td b": what is no card counts as a hidden one.
std::vector<CardParts> GetCard(std::string_view cards);
std::vector<packets::uint16> GetCardIndex(std::string_view cards);

// By the codes of _e_game_log_subcode; others have no name.
std::string GetHandString(int hand);
// "Flush (A K)". `wrapping`: the long names may break into two lines.
std::string GetHandString(int hand, std::string_view top_cards, bool wrapping);
std::string SetPosition(int position);  // "UTG+1"

}  // namespace app
