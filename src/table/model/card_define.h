// Card values, and the names of the cards' pictures. A value is suit * 13 + number, as servers send it.
#pragma once

#include <string>
#include <vector>

#include "app/settings/setting_rows.h"
#include "net/packets/shared/enums.h"
#include "table/model/types.h"

namespace table::CardDefine {

ENUM(Number, int32, None = -1, Ace, Two, Three, Four, Five, Six, Seven, Eight, Nine, Ten, Jack, Queen, King,
     Back)
ENUM(Suit, int32, None = -1, Clover, Diamond, Heart, Spade, Back)
ENUM(Hands, int32, None = -1, HighCard, OnePair, TwoPair, ThreeOfaKind, Straight, Flush, FullHouse,
     FourOfaKind, StraightFlush, RoyalStraightFlush)
ENUM(Face, int32, Front, Back)
using app::Variation;

constexpr int32 MAX_CARD_SUIT_COUNT = 4;
constexpr int32 MAX_CARD_NUMBER_COUNT = 13;
constexpr int32 MAX_COMMUNITY_CARD_COUNT = 5;
constexpr int32 kHiddenValue = 52;  // the server doesn't reveal this card
constexpr int32 kBackValue = 53;    // the client's own value for a card that lies face down

constexpr bool IsFaceValue(int32 val) { return val >= 0 && val < kHiddenValue; }
// What a packet may carry: a face or a hidden card.
constexpr bool IsCardValue(int32 val) { return val >= 0 && val <= kHiddenValue; }

// Every value that is no face decodes as a back.
constexpr Number GetCardNumber(int32 val) { return IsFaceValue(val) ? Number(val % 13) : Number::Back; }
constexpr Suit GetCardSuit(int32 val) { return IsFaceValue(val) ? Suit(val / 13) : Suit::Back; }
constexpr int32 GetCardValue(Suit suit, Number number) {
    return number == Number::Back || suit == Suit::Back ? kBackValue : int32(suit) * 13 + int32(number);
}
int32 GetCardValue(const Card& card);
// Within a suit the Two is 0 and the Ace 12.
constexpr int32 GetCardValueForWinRate(Suit suit, Number number) {
    return GetCardValue(suit, number == Number::Back ? number : Number((int32(number) + 12) % 13));
}

constexpr bool IsClub(int32 val) { return GetCardSuit(val) == Suit::Clover; }
constexpr bool IsDia(int32 val) { return GetCardSuit(val) == Suit::Diamond; }
constexpr bool IsHeart(int32 val) { return GetCardSuit(val) == Suit::Heart; }
constexpr bool IsSpade(int32 val) { return GetCardSuit(val) == Suit::Spade; }

// "A", "2" ... "T", "J", "Q", "K"; empty for anything else.
std::string GetCardNumberString(Number number);
inline std::string GetCardNumberString(int32 val) { return GetCardNumberString(GetCardNumber(val)); }
// The letter "a" to "e" by which layouts and clips name a hole card's place; empty for other places.
std::string ConvertCardIndex(int32 index, bool isUpperCase);
// The hand's name. Three of a kind also says whether it is trips or a set.
std::string ConvertJokboString(Hands hand, const std::vector<Card>& holeCardList,
                               const std::vector<Card>& resultCardList);

constexpr int32 GetHoleCardCount(packets::_e_game_limit type) {
    using enum packets::_e_game_limit;
    return type == no_limit ? 2 : type == pot_limit ? 4 : 0;
}

// The seconds that dealing a street takes.
float FlopCardDealingTime(bool isUseDelay, bool isRit);
float TurnCardDealingTime(bool isUseDelay);
float RiverCardDealingTime(bool isUseDelay, bool isRit);

// Sprite names: "spade_ace_variation_0", "card_deck_506_small_re".
std::string GetCardFrontImageFileName(Suit suit, Number number, Variation variation);
std::string GetCardFrontImageFileName(int32 val);
std::string GetCardBackImageFileName(int32 index, bool isSmallCard, bool isBountyCard, bool isNoOutline,
                                     bool isUseHandhistory);

}  // namespace table::CardDefine
