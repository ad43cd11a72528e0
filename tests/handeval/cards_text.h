/*
 * Turns card text into card values and back, where a value is suit * 13 + number with the ace as
 * number 0, so As is 39 and Td is 22.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

// Cards as people write them: Cards("As Td 2c").
inline std::vector<int> Cards(std::string_view text) {
    std::vector<int> cards;
    // Steps by three, so exactly one separator must stand between cards.
    for (size_t i = 0; i + 1 < text.size(); i += 3) {
        const size_t number = std::string_view("A23456789TJQK").find(text[i]);
        const size_t suit = std::string_view("cdhs").find(text[i + 1]);
        cards.push_back(static_cast<int>(suit * 13 + number));
    }
    return cards;
}

inline std::string Text(const std::vector<int>& cards) {
    std::string text;
    for (int card : cards) {
        if (!text.empty()) text += ' ';
        text += "A23456789TJQK"[card % 13];
        text += "cdhs"[card / 13];
    }
    return text;
}
