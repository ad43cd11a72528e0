/*
 * Turns the recorded events of a hand, given as JSON, into the picture of a jackpot hand and
 * checks players, cards, prize and seats. The records are read in order, told apart by c_no and
 * joined to a player by ui_no, so the order in the samples matters. Cards are numbered by suit
 * from the ace up, with clubs from 0, hearts from 26 and spades from 39.
 */
#include "table/jackpots/jackpot_hand.h"

#include <gmock/gmock.h>

namespace table {
namespace {

using JackpotKind = JackpotHand::Kind;
using testing::ElementsAre;

JackpotHand Read(const char* records, JackpotKind kind, int64 subject = 0) {
    return JackpotHand::Read(engine::ReadJson(records), kind, subject);
}

TEST(JackpotHandTest, PlayersAreKnownByTheirWholeNumber) {
    // 77 is also the tail of 177, and 5,000,000,000 doesn't fit in 32 bits, so a search by text or
    // a shorter number would find the wrong player. The bare 7 is no record and is passed over.
    const JackpotHand hand = Read(R"([
        {"ui_no": 177, "c_no": 4, "cs_no1": 10063, "str1": "Ann"},
        {"ui_no": 77, "c_no": 4, "cs_no1": 10061, "str1": "Bo"},
        {"ui_no": 5000000000, "c_no": 4, "cs_no1": 10099, "str1": null},
        {"ui_no": 77, "c_no": 11, "str2": "As b 2c 3c 4c 5c"},
        {"c_no": 232, "str1": "177:3:KR,77:2:JP"},
        {"c_no": 204, "str1": "2h 3h 4h 5h"}, {"c_no": 204, "str1": "Ah Kh Qh"}, 7,
        {"ui_no": 177, "c_no": 302, "str1": "Ann", "str2": "1500000.0"}])",
                                  JackpotKind::AllInOrFold);
    ASSERT_TRUE(hand.Find(5'000'000'000));
    const JackpotUserInfo& bo = *hand.Find(77);
    EXPECT_EQ(std::pair(int(bo.label), bo.nation), std::pair(2, std::string("JP")));
    // The unreadable "b" becomes 52, one past the last real card, and keeps its place. The hand
    // ends after four cards, so 4c and 5c are dropped.
    EXPECT_THAT(bo.holeCards, ElementsAre(39, 52, 1, 2));
    // The later record of three cards replaces the first three, while 5h, which is 30, stays as
    // the fourth.
    EXPECT_THAT(hand.board, ElementsAre(26, 38, 37, 30));
    EXPECT_EQ(hand.prize, 1'500'000);
    std::vector<int32> places;
    for (const auto& player : hand.players) places.push_back(hand.DisplaySeat(player, 4));
    // Seats are counted from the first player's. 10061 is two before 10063, and -2 in a ring of
    // four is 2. 10099 is no seat of that ring and gives -1.
    EXPECT_THAT(places, ElementsAre(0, 2, -1));
}

TEST(JackpotHandTest, ABadBeatShowsItsFirstRunAndTheCardsThatCounted) {
    const JackpotHand hand = Read(R"([
        {"ui_no": 1, "c_no": 4, "cs_no1": 10068}, {"ui_no": 2, "c_no": 4, "cs_no1": 10063},
        {"ui_no": 1, "c_no": 11, "str2": "9s 3d 9c 4d"}, {"ui_no": 2, "c_no": 11, "str2": "Qh 8h 7s 2s"},
        {"c_no": 204, "str1": "9h 9d Th"}, {"c_no": 204, "str1": "Jh 2c"}, {"ui_no": 2, "c_no": 205},
        {"c_no": 204, "str1": "Ac Ad"}, {"ui_no": 1, "c_no": 205},
        {"ui_no": 2, "c_no": 250, "str2": "5"}, {"ui_no": 1, "c_no": 250, "str2": "900"}])",
                                  JackpotKind::BadBeat, 1);
    const JackpotUserInfo &subject = hand.players[0], &other = hand.players[1];
    // The second run, with Ac and Ad, is left out, and so is its pot winner. That is why only the
    // other player has won the pot.
    EXPECT_EQ(hand.board.size(), 5u);
    // The amount is the subject's own, though the other player's 5 comes first.
    EXPECT_EQ(hand.prize, 900);
    EXPECT_EQ(other.state, BBJSTATE::winner2);
    EXPECT_TRUE(other.wonPot && !subject.wonPot);
    // 10063 is five before 10068, and -5 in a ring of nine is 4.
    EXPECT_EQ(hand.DisplaySeat(other, 9), 4);
    std::vector<bool> dimmed;
    for (size_t i = 0; i < 4; ++i) dimmed.push_back(hand.IsDimmed(subject, i));
    // The two nines count with the two on the board as four of a kind; 3d and 4d play no part and
    // are dimmed.
    EXPECT_THAT(dimmed, ElementsAre(false, true, false, true));
}

}  // namespace
}  // namespace table
