#pragma once

#include <compare>
#include <string>
#include <string_view>

#include "table/model/card_define.h"

namespace table {

// One playing card. A new one lies face down.
struct Card {
    CardDefine::Number mNumber = CardDefine::Number::Back;
    CardDefine::Suit mSuit = CardDefine::Suit::Back;

    Card() = default;
    Card(CardDefine::Number number, CardDefine::Suit suit) : mNumber(number), mSuit(suit) {}
    explicit Card(std::string_view text) { Set(text); }
    static Card FromValue(int32 val) {
        return {CardDefine::GetCardNumber(val), CardDefine::GetCardSuit(val)};
    }

    void Set(CardDefine::Number number, CardDefine::Suit suit) { *this = {number, suit}; }
    // Reads "Ks". An unknown letter gives None; a text that is too short changes nothing.
    void Set(std::string_view text);
    void Reset() { *this = {}; }

    bool IsVaild() const { return mNumber != CardDefine::Number::None && mSuit != CardDefine::Suit::None; }
    bool IsBack() const { return mNumber == CardDefine::Number::Back || mSuit == CardDefine::Suit::Back; }
    int32 Value() const { return CardDefine::GetCardValue(mSuit, mNumber); }
    int32 GetJokboNumber() const { return int32(mNumber) + int32(mSuit) * 13; }
    std::string ToString() const;  // "Ah"; empty for a back

    // Cards compare by their number alone. To ask for the very same card, compare Value().
    bool operator==(const Card& other) const { return mNumber == other.mNumber; }
    auto operator<=>(const Card& other) const { return mNumber <=> other.mNumber; }
};

}  // namespace table
