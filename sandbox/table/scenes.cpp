/*
 * Holds a fixed list of named scenes and turns one into a planned hand, and translates cards
 * between text and numbers. SceneCalled looks up the row and reads its card texts with ReadCards,
 * which uses ReadCard for each word. ReadCard and CardsText share the two strings of ranks and
 * suits, so a card written by one is understood by the other.
 */
#include "sandbox/table/scenes.h"

#include <fmt/format.h>

#include <algorithm>

#include "sandbox/scenario/words.h"

namespace sandbox {
namespace {

// The order is the card's number: suit times 13 plus rank. "As" is 3 * 13 + 0 = 39, and "Td" is 1
// * 13 + 9 = 22. Reordering either string renumbers the cards.
constexpr std::string_view kNumbers = "A23456789TJQK", kSuits = "cdhs";

struct Scene {
    std::string_view name;
    Wish wish;
    std::optional<bool> all_in_or_fold = {};
    // With cards it is a duel. They are chosen to do the same in hold'em and in Omaha.
    std::string_view hero = {}, rival = {}, board = {};
};

constexpr std::string_view kAces = "As Ah 8c 3d", kKings = "Ks Kh 9c 4d", kBlanks = "2c 7d Js Qh 2h";
constexpr std::string_view kMadeHand = "Ad Ah 8c 8d", kFlushDraw = "Ks Qs Jc 4h";

// Often a single card decides the scene: in "insurance" the board ends with 3c and the aces hold,
// while in "payout" it ends with 3s and gives the rival a spade flush.
constexpr Scene kScenes[] = {
    {"propose", Wish::Twice, false, kAces, kKings},
    {"twice", Wish::Twice, false, kKings, kAces},
    {"thrice", Wish::Thrice, false, kKings, kAces},
    {"care", Wish::Care, false, kAces, kKings, kBlanks},
    {"care-loses", Wish::Care, false, kAces, kKings, "Kc 7d Js Qh 2h"},
    {"insurance", Wish::Insurance, false, kMadeHand, kFlushDraw, "9s 5s 2d 7h 3c"},
    {"payout", Wish::Insurance, false, kMadeHand, kFlushDraw, "9s 5s 2d 7h 3s"},
    {"badbeat", Wish::Jackpot, false, "9c 9d 2c 3d", "Qh Jh 2d 3c", "9h 9s Th 8h 4c"},
    {"jackpot", Wish::Jackpot, true, "Ah Kh", "9c 9d", "Qh Jh Th 2c 3d"},
    {"piggy", Wish::Piggy, true, kAces, kKings, kBlanks},
    {"bingo", Wish::Bingo, true, kAces, kKings, kBlanks},
    {"settle", Wish::Settle, {}, kAces, kKings, kBlanks},
    {"show", Wish::Show, {}, kAces, kKings},
    {"straddle", Wish::Straddle, false},
    {"timechip", Wish::TimeChip},
    {"calltime", Wish::CallTime},
    {"levelup", Wish::LevelUp},
    {"emoji", Wish::Emoji},
};

// An empty text gives no cards, so scenes without a hero or a board need no special case.
Cards ReadCards(std::string_view text) {
    Cards cards;
    for (Arguments words(text); !words.AtEnd();) cards.push_back(ReadCard(words.Word()));
    return cards;
}

}  // namespace

PlannedHand SceneCalled(const std::string& name) {
    const auto scene = std::ranges::find(kScenes, name, &Scene::name);
    if (scene == std::end(kScenes)) throw ScenarioError(fmt::format("there is no scene '{}'", name));
    return {.board = ReadCards(scene->board),
            .cast = {.wish = scene->wish, .duel = !scene->hero.empty()},
            .hero = ReadCards(scene->hero),
            .rival = ReadCards(scene->rival),
            .all_in_or_fold = scene->all_in_or_fold};
}

int ReadCard(const std::string& text) {
    // Other lengths are refused before a character is looked at, so "10s" is no card; a ten is
    // written T. Case counts too: "as" and "AS" both fail.
    const size_t number = text.size() == 2 ? kNumbers.find(text[0]) : std::string::npos;
    const size_t suit = text.size() == 2 ? kSuits.find(text[1]) : std::string::npos;
    if (number == std::string::npos || suit == std::string::npos)
        throw ScenarioError(fmt::format("'{}' is no card", text));
    return int(suit * kNumbers.size() + number);
}

std::string CardsText(const Cards& cards) {
    std::string text;
    for (const int card : cards) {
        if (!text.empty()) text += ' ';
        // The reverse of ReadCard: 39 gives rank 39 % 13 = 0 and suit 39 / 13 = 3, so "As". Cards
        // must lie between 0 and 51, as 52 would point past the suits.
        text += {kNumbers[size_t(card) % kNumbers.size()], kSuits[size_t(card) / kNumbers.size()]};
    }
    return text;
}

}  // namespace sandbox
