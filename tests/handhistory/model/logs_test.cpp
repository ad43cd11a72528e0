// What the sandbox never writes.
#include <gtest/gtest.h>

#include "handhistory/model/amounts.h"
#include "handhistory/model/read_hand.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/lobby/shared/account.h"

namespace handhistory {
namespace {

using Sub = packets::_e_game_log_subcode;
// The last four are sub-codes of a code 12 row, with which Marker opens a street; the first two
// are game types for Read.
constexpr int32 kGoldRing = 101, kChipRing = 103, kPreFlop = 10021, kFlop = 10022, kRiver = 10024,
                kShow = 10025;

// Builds a lobby log row by row. Rows are kept in the order of the calls, and each call returns
// the log itself so that they chain. `record` is open for the fields that no row sets, such as
// win_loss.
struct LobbyLog {
    // Mind the order: `second` goes to str_2 and comes before `first`, which goes to str_1,
    // because most rows here need only str_2.
    LobbyLog& Row(int32 code, int64 user, std::string second = {}, int32 sub = 0, std::string first = {}) {
        record.datas.push_back(
            {.user_no = user, .code_no = code, .sub_code_no_1 = sub, .str_1 = first, .str_2 = second});
        return *this;
    }
    // Seats follow the order of the list, from 10061 up. Everyone has 1,000 chips, which the test
    // of antes relies on.
    LobbyLog& Seats(std::initializer_list<int64> users) {
        int32 seat = 10061;
        for (const int64 user : users) Row(4, user, "(1,000 in chips)", seat++);
        return *this;
    }
    LobbyLog& Marker(int32 street, std::string board = {}) { return Row(12, 0, {}, street, board); }
    // The viewer is always user 1, so that is whom Own() finds.
    Hand Read(int32 game_type = kGoldRing) const { return ReadLobbyHand(record, game_type, 1); }

    packets::_s_game_history_depth_2_data record;
};

TEST(LogsTest, Amounts) {
    // By default a number counts only at the very start, while AmountIn::Digits also finds one
    // further in: "(900)" gives 0 and 900. Decimals are cut off, and a number too large for int64
    // gives 0.
    for (const auto& [text, first_word, digits] :
         std::vector<std::tuple<const char*, int64, int64>>{{"1,250", 1250, 1250},
                                                            {"-3.50", -3, -3},
                                                            {"+1,234.5", 1234, 1234},
                                                            {"(900)", 0, 900},
                                                            {"", 0, 0},
                                                            {"99999999999999999999", 0, 0}}) {
        EXPECT_EQ(ReadAmount(text), first_word) << text;
        EXPECT_EQ(ReadAmount(text, AmountIn::Digits), digits) << text;
    }
    EXPECT_EQ(ReadAmount("300 to 500"), 300);
    EXPECT_EQ(ReadHundredths("45.5"), 4550);
}

TEST(LogsTest, PositionsWithADeadDealerOrSmallBlind) {
    using enum packets::_e_game_log_subcode;
    const auto positions = [](const char* dealer, bool small_blind) {
        LobbyLog log;
        log.Row(3, 0, dealer).Seats({1, 2, 3, 4, 5, 6});
        // Only the first six seats are taken, so dealer "8" is an empty one and nobody gets the
        // button. Without a small blind user 1 posts the big one, and the order starts from there.
        small_blind ? log.Row(5, 1, "50").Row(6, 2, "100") : log.Row(6, 1, "100");
        std::vector<Sub> found;
        for (const auto& player : log.Read().players) found.push_back(Sub(player.position));
        return found;
    };
    EXPECT_EQ(positions("6", true),
              std::vector({seat_pos_sb, seat_pos_bb, seat_pos_utg, seat_pos_mp, seat_pos_co, seat_pos_btn}));
    EXPECT_EQ(positions("8", true), std::vector({seat_pos_sb, seat_pos_bb, seat_pos_utg, seat_pos_utg_1,
                                                 seat_pos_mp, seat_pos_co}));
    EXPECT_EQ(positions("6", false), std::vector({seat_pos_bb, seat_pos_utg, seat_pos_utg_1, seat_pos_mp,
                                                  seat_pos_co, seat_pos_btn}));
}

TEST(LogsTest, ALabelIsNotFoundInsideAnotherUsersEntry) {
    // "312:2:JP" contains "12:2:JP", so a plain search for user 12 would answer label 2 and JP. An
    // entry ends at "|", and an empty label reads as 0.
    const Hand hand = LobbyLog().Seats({12, 312, 2}).Row(232, 0, {}, 0, "312:2:JP|12:5:KR|2::US").Read();
    EXPECT_EQ(int(hand.Find(12)->label), 5);
    EXPECT_EQ(hand.Find(12)->nation, "KR");
    EXPECT_EQ(int(hand.Find(2)->label), 0);
    EXPECT_EQ(hand.Find(2)->nation, "US");
}

TEST(LogsTest, AnAnteThatTookTheWholeStackStandsAmongTheBlinds) {
    const Hand hand = LobbyLog().Seats({1, 2}).Row(7, 1, "1,000").Row(7, 2, "999").Marker(kPreFlop).Read();
    // With 1,000 chips each, the ante of 1,000 is an all-in, while 999 leaves one chip and isn't
    // listed. Both are in the pot: 1,000 + 999 = 1,999.
    EXPECT_EQ(hand.blinds, std::vector<Action>({{1, Action::Kind::AllIn, 1000}}));
    EXPECT_EQ(hand.On(Street::PreFlop).pot, 1999);
}

TEST(LogsTest, ResultsAndBountiesAreInHundredthsOnlyOfGold) {
    LobbyLog log;
    // Bounties are summed before they are divided: (150 + 250) / 100 = 4, where one by one they
    // would make 1 + 2 = 3. The result in row 151 isn't divided at all.
    log.Seats({1, 2}).Row(307, 1, "150").Row(307, 1, "250").Row(151, 1, "-700");
    EXPECT_EQ(log.Read(1).Own()->bounty, 4);
    EXPECT_EQ(log.Read(10).Own()->bounty, 400);
    EXPECT_EQ(log.Read(1).Own()->change, -700);
    // win_loss takes precedence over row 151, and in gold it is in hundredths: -12,345 becomes
    // -123, cut towards zero.
    log.record.win_loss = "-12,345";
    EXPECT_EQ(log.Read(kGoldRing).Own()->change, -123);
    EXPECT_EQ(log.Read(kChipRing).Own()->change, -12345);
}

TEST(LogsTest, WinRatesNeedOpenHandsBeforeTheRiver) {
    // The last bets fall on the flop unless river_bet adds one later, when no card is left to
    // come. User 1 has four aces by the flop, so the rates are 10,000 and 0, in hundredths of a
    // percent. Unseen cards ("b b") or an ace of spades held twice give no rates.
    const auto all_in = [](const char* second_hand, bool river_bet) {
        LobbyLog log;
        log.Seats({1, 2}).Marker(kPreFlop).Row(11, 1, "As Ah").Row(11, 2, second_hand);
        log.Marker(kFlop, "Ad Ac 2h").Row(109, 1, "5").Row(109, 2, "5").Marker(kRiver, "Ad Ac 2h 7s 9d");
        if (river_bet) log.Row(101, 1, "5");
        return log.Marker(kShow).Row(201, 1).Row(200, 2).Read();
    };
    EXPECT_EQ(all_in("Ks 8c", false).CardsOpenedOn(), Street::Flop);
    EXPECT_EQ(all_in("Ks 8c", false).WinRates(), std::vector({10'000, 0}));
    EXPECT_TRUE(all_in("Ks 8c", true).WinRates().empty());
    EXPECT_TRUE(all_in("b b", false).WinRates().empty());
    EXPECT_TRUE(all_in("As 8c", false).WinRates().empty());
}

TEST(LogsTest, WhatMakesNoSenseIsBroken) {
    // A log without seats, with ten players or with a board of six cards is refused. Stakes that
    // can't be read and an action by someone who isn't seated are tolerated.
    EXPECT_TRUE(LobbyLog().Read().broken);
    EXPECT_TRUE(LobbyLog().Seats({1, 2, 3, 4, 5, 6, 7, 8, 9, 10}).Read().broken);
    EXPECT_TRUE(LobbyLog().Seats({1}).Marker(kFlop, "2s 3s 4s 5s 6s 7s").Read().broken);
    EXPECT_FALSE(LobbyLog().Seats({1}).Row(1, 0, "no stakes").Row(101, 99, "5").Read().broken);
}

TEST(LogsTest, AFoldWinWithoutAnyGainIsAWin) {
    const auto result = [](const char* amounts) {
        const packets::P_Hnd_Hst_Data data{7,
                                           {{.logCode = packets::_e_game_log_code::hnd_hst_card_summary,
                                             .str_1 = "Alice y",
                                             .str_4 = amounts,
                                             .user_no = 1}}};
        return *ReadTableHand(data, kGoldRing, 1).Own();
    };
    // A result of +0 is still a win, so `won` can't be taken from a gain above zero. Care is the
    // third amount and in hundredths, 300 giving 3, while the change of -200 stays as it is.
    EXPECT_TRUE(result("+0 0 0").won);
    EXPECT_FALSE(result("-200").won);
    EXPECT_EQ(result("-200").change, -200);
    EXPECT_EQ(result("+1,500 0 300").care, 3);
    EXPECT_EQ(result("-200").nickname, "Alice");
}

}  // namespace
}  // namespace handhistory
