/*
 * Makes texts, sprite names and dealing times out of card and hand values. The functions keep no
 * state, and hand names are looked up at each call. Letters for numbers come from Card::ToString,
 * so that card.cpp alone decides how a card is spelled.
 */
#include "table/model/card_define.h"

#include <fmt/format.h>

#include "app/process_role.h"
#include "engine/content/terms.h"
#include "table/model/card.h"
#include "table/model/hand_terms.h"

namespace table::CardDefine {
namespace {

constexpr bool kRenewal = app::ProcessRole::isRenewalPlayerCardAni;

}  // namespace

int32 GetCardValue(const Card& card) { return card.Value(); }

// The suit is only a filler, because ToString gives nothing without a valid one: Seven becomes
// "7c" and then "7". For None and Back the text is empty, and cutting it is harmless.
std::string GetCardNumberString(Number number) { return Card(number, Suit::Clover).ToString().substr(0, 1); }

std::string ConvertCardIndex(int32 index, bool isUpperCase) {
    if (index < 0 || index > 4) return {};
    return {char((isUpperCase ? 'A' : 'a') + index)};
}

std::string ConvertJokboString(Hands hand, const std::vector<Card>& holeCardList,
                               const std::vector<Card>& resultCardList) {
    if (size_t(hand) >= std::size(kHandTerms)) return {};
    const std::string name = engine::Terms::Text(kHandTerms[size_t(hand)]);
    if (hand != Hands::ThreeOfaKind || resultCardList.empty()) return name;
    // Cards compare by number, so this counts the hole cards that belong to the triple, provided
    // that the first result card is one of it. With 9s 9c in hand and 9h on the board it is 2, a
    // set; with one nine in hand it is 1, trips. Any other count leaves the plain name.
    const auto held = std::count(holeCardList.begin(), holeCardList.end(), resultCardList.front());
    if (held != 1 && held != 2) return name;
    return fmt::format("{}({})", name,
                       engine::Terms::Text(held == 1 ? "handhistory_rips" : "handhistory_sets"));
}

// kRenewal is fixed at compile time. Without it isRit makes no difference.
float FlopCardDealingTime(bool isUseDelay, bool isRit) {
    if (!isUseDelay) return 0;
    return !kRenewal ? 0.8f : isRit ? 0.4f : 0.2667f;
}

float TurnCardDealingTime(bool isUseDelay) {
    if (!isUseDelay) return 0;
    return kRenewal ? 0.4f : 0.3f;
}

float RiverCardDealingTime(bool isUseDelay, bool isRit) {
    if (!isUseDelay) return 0;
    return !kRenewal ? 1.0f : isRit ? 0.4f : 1.1333f;
}

std::string GetCardFrontImageFileName(Suit suit, Number number, Variation variation) {
    using packets::ToText;
    std::string name = fmt::format("{}_{}_{}", ToText(suit), ToText(number), ToText(variation));
    for (char& letter : name) letter = char(std::tolower(uint8(letter)));
    return name;
}

// 39 gives suit 3 and number 0, the ace of spades. A value that is no face gives Back for both
// parts of the name.
std::string GetCardFrontImageFileName(int32 val) {
    return GetCardFrontImageFileName(GetCardSuit(val), GetCardNumber(val), Variation::Variation_0);
}

// A bounty card has no number in its name, so the index is then ignored. The endings keep this
// order: "card_deck_506_small_re_nooutline_handhistory".
std::string GetCardBackImageFileName(int32 index, bool isSmallCard, bool isBountyCard, bool isNoOutline,
                                     bool isUseHandhistory) {
    return fmt::format("card_deck_{}{}{}{}", isBountyCard ? "bounty" : std::to_string(index),
                       isSmallCard ? "_small_re" : "", isNoOutline ? "_nooutline" : "",
                       isUseHandhistory ? "_handhistory" : "");
}

}  // namespace table::CardDefine
