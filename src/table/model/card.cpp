/*
 * Reads and writes a card as two letters. A letter's place in kNumbers or kSuits is the value of
 * its enum, so these strings must keep the enums' order.
 */
#include "table/model/card.h"

#include <cctype>

namespace table {
namespace {

constexpr std::string_view kNumbers = "A23456789TJQK";
constexpr std::string_view kSuits = "cdhs";

// -1, which is None, for an unknown letter.
int32 PlaceOf(std::string_view letters, int letter) { return int32(letters.find(char(letter))); }

}  // namespace

void Card::Set(std::string_view text) {
    if (text.size() < 2 || text.find_first_not_of(" \t\r\n") == text.npos) return;
    // Either case will do: "kS" gives places 12 and 3, King and Spade.
    mNumber = CardDefine::Number(PlaceOf(kNumbers, std::toupper(uint8(text[0]))));
    mSuit = CardDefine::Suit(PlaceOf(kSuits, std::tolower(uint8(text[1]))));
}

std::string Card::ToString() const {
    // As a size_t the -1 of None becomes huge, so one comparison for each part turns away both
    // None and Back.
    if (size_t(mNumber) >= kNumbers.size() || size_t(mSuit) >= kSuits.size()) return {};
    return {kNumbers[size_t(mNumber)], kSuits[size_t(mSuit)]};
}

}  // namespace table
