/*
 * Turns the codes and card texts of a game's history into what the screen shows. Hand and position
 * codes both go through NameOf, which looks them up in a table of term keys. Card texts are cut
 * into words by GetCard, and ReadCard reads each word; GetCardIndex then packs the parts into
 * single values.
 */
#include "app/text/hands.h"

#include "app/text/term.h"
#include "net/packets/game/hand_history.h"

namespace app {
namespace {

using Code = packets::_e_game_log_subcode;

struct Name {
    Code code;
    const char* term;
};

constexpr Name kHands[] = {{Code::hand_royal_flush, "handrank_royalflush"},
                           {Code::hand_straight_flush, "handrank_straightflush"},
                           {Code::hand_four_card, "handrank_4ofakind"},
                           {Code::hand_full_house, "handrank_fullhouse"},
                           {Code::hand_flush, "handrank_flush"},
                           {Code::hand_straight, "handrank_straight"},
                           {Code::hand_three_card, "common_triple"},
                           {Code::hand_two_pair, "handrank_twopair"},
                           {Code::hand_one_pair, "handrank_onepair"},
                           {Code::hand_high_card, "handrank_highcard"},
                           {Code::hand_fold, "common_fold"}};

constexpr Name kPositions[] = {
    {Code::seat_pos_btn, "hh_btn"}, {Code::seat_pos_sb, "hh_sb"},      {Code::seat_pos_bb, "common_bb"},
    {Code::seat_pos_utg, "hh_utg"}, {Code::seat_pos_utg_1, "hh_utg1"}, {Code::seat_pos_utg_2, "hh_utg2"},
    {Code::seat_pos_mp, "hh_mp"},   {Code::seat_pos_mp_1, "hh_mp1"},   {Code::seat_pos_co, "hh_co"}};

// Goes through the table in order and gives an empty text for a code that isn't in it. The longer
// GetHandString relies on that.
template <size_t kCount>
std::string NameOf(const Name (&names)[kCount], int code) {
    for (const Name& name : names)
        if (int(name.code) == code) return engine::Terms::Text(name.term);
    return {};
}

CardParts ReadCard(std::string_view word) {
    constexpr std::string_view kNumbers = "A23456789TJQK", kSuits = "cdhs";
    // Both characters may stand anywhere in the word, and case counts: "Td" gives number 9 and
    // suit 1, while "b" has neither and becomes a hidden card.
    const size_t number = word.find_first_of(kNumbers), suit = word.find_first_of(kSuits);
    if (number == word.npos || suit == word.npos) return {};
    return {int(kNumbers.find(word[number])), int(kSuits.find(word[suit]))};
}

}  // namespace

std::vector<CardParts> GetCard(std::string_view cards) {
    std::vector<CardParts> list;
    while (!cards.empty()) {
        const std::string_view word = cards.substr(0, cards.find(' '));
        if (!word.empty()) list.push_back(ReadCard(word));
        // The last word has no blank behind it, so the step is capped at what is left.
        cards.remove_prefix(std::min(word.size() + 1, cards.size()));
    }
    return list;
}

std::vector<packets::uint16> GetCardIndex(std::string_view cards) {
    std::vector<packets::uint16> values;
    // The parts of a hidden card, 13 and 4, would make 65 by the formula. They become 52 instead,
    // the value right after the King of spades, 3 * 13 + 12 = 51.
    for (const auto& [number, suit] : GetCard(cards))
        values.push_back(suit == CardParts{}.suit ? kHiddenCard : packets::uint16(suit * 13 + number));
    return values;
}

std::string GetHandString(int hand) { return NameOf(kHands, hand); }

std::string GetHandString(int hand, std::string_view top_cards, bool wrapping) {
    const auto code = Code(hand);
    // A fold takes another term here than in the table, and no cards follow it.
    if (code == Code::hand_fold) return engine::Terms::Text("action_fold_l");
    if (wrapping && code == Code::hand_royal_flush) return engine::Terms::Text("handrank_royalflush_re");
    std::string name = wrapping && code == Code::hand_straight_flush
                           ? engine::Terms::Text("handrank_straightflush_re")
                           : GetHandString(hand);
    // An unknown code stays an empty text, without a pair of brackets around the cards.
    if (name.empty() || code == Code::hand_royal_flush) return name;
    return fmt::format("{} ({})", name, top_cards);
}

std::string SetPosition(int position) { return NameOf(kPositions, position); }

}  // namespace app
