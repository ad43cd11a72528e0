/*
 * Checks in which column each row of a hand's history stands. RowsOf turns a hand into one string,
 * so that a case compares the whole layout at once, and the later tests look at single entries for
 * their order and values. Each test starts from a sample hand and changes no more than it is
 * about.
 */
#include "handhistory/rows/street_entries.h"

#include <gtest/gtest.h>

#include "app/text/hands.h"
#include "handhistory/rows/sample_hands.h"
#include "handhistory/rows/shown_hand.h"

namespace handhistory {
namespace {

// A letter for each row, and the columns parted by "|": antes, action, win rate, care, showdown, jackpot.
std::string RowsOf(const Hand& hand) {
    std::string rows;
    for (size_t column = 0; column < kColumns; ++column) {
        // The kind is an index into the letters, so their order must follow the enumerators'. A
        // column without rows still gets its bar, which is why an empty hand gives "||||".
        for (const StreetEntry& entry : EntriesOf(hand, column, hand.WinRates()))
            rows += "NaWCSJ"[size_t(entry.kind)];
        if (column + 1 < kColumns) rows += '|';
    }
    return rows;
}

TEST(StreetEntries, EachRowStandsOnItsStreet) {
    const struct {
        const char* what;
        void (*change)(Hand&);
        const char* rows;
    } cases[] = {
        {"all in on the flop", [](Hand&) {}, "Naaa|aaaa|aaaaWWC||SS"},
        {"no antes", [](Hand& hand) { hand.antes = 0; }, "aaa|aaaa|aaaaWWC||SS"},
        {"a bet on the river",
         [](Hand& hand) {
             // rounds[n] stands in column n + 1, so this bet is the "a" of the last column. With
             // it the win rates of the flop go, while care stays.
             hand.rounds[3].actions = {{1, Action::Kind::Bet, 5}};
         },
         "Naaa|aaaa|aaaaC||aSS"},
        {"mucked cards", [](Hand& hand) { hand.players[2].cards = app::GetCardIndex("b b"); },
         "Naaa|aaaa|aaaaC||SS"},
        {"care and the end on one street", [](Hand& hand) { hand.rounds[2] = hand.rounds[3] = {}; },
         "Naaa|aaaa|aaaaWWCSS||"},
        {"all fold",
         [](Hand& hand) {
             hand.rounds[1] = hand.rounds[2] = hand.rounds[3] = {};
             hand.showdown = {1};
         },
         "Naaa|aaaaS|||"},
        {"a jackpot", [](Hand& hand) { hand = MakeSampleHand(SampleHand::BadBeatJackpot); },
         "Naaa|aaaa|aaaaWWC||SSJ"},
        {"broken", [](Hand& hand) { hand = {}; }, "||||"},
    };
    for (const auto& [what, change, rows] : cases) {
        Hand hand = MakeSampleHand(SampleHand::AllIn);
        change(hand);
        EXPECT_EQ(RowsOf(hand), rows) << what;
    }
}

TEST(StreetEntries, EachDecisionOnCareHasItsOwnRow) {
    Hand hand = MakeSampleHand(SampleHand::AllIn);
    // Rates are in hundredths of a percent: 80'00 reads "80%" and 61'50 reads "61.5%".
    hand.rounds[2].care = {{3, false, 80'00}, {1, true, 61'50}};
    const auto turn = EntriesOf(hand, 3);
    ASSERT_EQ(turn.size(), 2u);
    EXPECT_EQ(PercentText(turn[0].care->win_rate), "80%");
    EXPECT_EQ(PercentText(turn[1].care->win_rate), "61.5%");
    EXPECT_EQ(turn[1].user_no, 1);
}

TEST(StreetEntries, OfSeveralBoardsTheViewersComeFirst) {
    EXPECT_EQ(EntriesOf(MakeSampleHand(SampleHand::AllIn), 4).at(0).user_no, 3);
    EXPECT_EQ(EntriesOf(MakeSampleHand(SampleHand::RunTwice), 4).at(0).user_no, 1);
}

}  // namespace
}  // namespace handhistory
