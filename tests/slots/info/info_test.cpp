/*
 * Feeds the client's machine info with entry, bet and spin records, partly written as JSON, and
 * checks what it then shows as totals, strips, jackpots and features. The fixture sends an entry
 * and a bet first; after that a record works on what earlier ones left, so the order of calls
 * within a test is part of what is checked. Further tests try the result of a single spin, the
 * conversions between cell numbers, bit masks and grid positions, and the statistics, which take
 * their wins from the same info.
 */
#include "slots/framework/info/slot_machine_info.h"

#include <gtest/gtest.h>

#include "engine/data/json.h"
#include "net/packets/core/json.h"
#include "slots/framework/core/spin_record.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots {
namespace {

using testing::Test;

template <class Record>
Record Read(const char* json) {
    // Text that doesn't fit the record fails the test but still gives a default record, so the
    // test runs on to its end.
    const auto record = packets::FromJson<Record>(engine::ReadJson(json));
    EXPECT_TRUE(record) << json;
    return record.value_or(Record());
}

class SlotMachineInfoTest : public Test {
protected:
    // Tests begin with a total bet of 100, the lowest of three, and with jackpots of 1,000 and
    // 5,000, unless they send records of their own.
    SlotMachineInfoTest() {
        EnterData entry;
        entry.bets = {100, 200, 500};
        entry.benefit_ranges = {3, 6};
        info.SetData(entry);
        Bet(R"({"bet": 100, "progs": [1000, 5000]})");
    }
    void Bet(const char* json) { info.SetData(Read<BetData>(json)); }
    void Spin(SpinData data) {
        // The total is derived from the single pays, so the JSON of a test needs no `earn`; one
        // given there would be added to.
        for (const Pay& pay : data.pays) data.earn += pay.pay;
        info.SetData(data, 1, 5, 3, false);
    }
    void Spin(const char* json) { Spin(Read<SpinData>(json)); }
    // A free spin, or what triggers them, that wins so much.
    void FreeSpin(bool start, int32 remained, int32 total, int64 win) {
        SpinData data;
        data.free_start = start;
        data.free_remained = remained;
        data.free_total = total;
        // A spin that wins nothing has no pay at all, rather than one of 0.
        if (win) data.pays = {{.line = 1, .pay = win}};
        Spin(data);
    }

    SlotMachineInfo info{5, 3, SlotOrientationType::Landscape, JackpotWinType::Normal};
};

TEST_F(SlotMachineInfoTest, ReadsAbsentMembersAsTheyAreMeant) {
    // Absence needs a value of its own here, because 0 is a valid jackpot index. For extras, a
    // missing member and null are the same, while an empty list counts as present.
    EXPECT_EQ(Read<SpinData>(R"({"pays": [{"pay": 5}]})").pays.at(0).jp, -1);
    EXPECT_EQ(Read<EnterData>("{}").choice, -1);
    EXPECT_EQ(Read<BetData>(R"({"buy": {"unlock": 2}})").buy.unlock_bet, -1);
    EXPECT_TRUE(Read<SpinData>("{}").extras.IsAbsent());
    EXPECT_TRUE(Read<SpinData>(R"({"extras": null})").extras.IsAbsent());
    EXPECT_FALSE(Read<SpinData>(R"({"extras": []})").extras.IsAbsent());
    EXPECT_FALSE(packets::FromJson<SpinData>(engine::ReadJson(R"({"extras": ["1"]})")));
}

TEST_F(SlotMachineInfoTest, KeepsTheNumberOfExtrasWhenARecordHasNone) {
    // Whether a record without extras clears them depends on whether records of its kind have
    // brought any. The first bet has none and leaves 7, 8 alone; after a bet with three, the next
    // one without them leaves three zeros. Spins behave alike: after [7], an empty record leaves
    // one zero. An explicit empty list takes the number down to 0.
    Spin(R"({"extras": [7, 8]})");
    Bet(R"({"bet": 200})");
    EXPECT_EQ(info.GetExtraValue(1), 8) << "this machine's bets have none";
    Bet(R"({"bet": 100, "extras": [1, 2, 3]})");
    Bet(R"({"bet": 200})");
    EXPECT_EQ(info.extras, (std::vector<int64>{0, 0, 0}));
    Spin(R"({"extras": [7]})");
    Spin("{}");
    EXPECT_EQ(info.extras, std::vector<int64>{0});
    Spin(R"({"extras": []})");
    EXPECT_EQ(info.GetExtrasCount(), 0);

    const std::vector<int64> few{4, 5};
    const ExtrasReader extras(few);
    // The block covers indexes 1 and 2 of a list that ends at 1. So its first value is 5, its
    // second is missing, and offset 2 lies outside the block. All gives nothing unless the whole
    // block is there.
    constexpr Extra kBlock{.index = 1, .count = 2, .missing = -1};
    EXPECT_EQ(extras.Get(kBlock), 5);
    EXPECT_EQ(extras.Get(kBlock, 1), -1);
    EXPECT_EQ(extras.Get(kBlock, 2), -1);
    EXPECT_TRUE(extras.All(kBlock).empty());
    EXPECT_EQ(extras.All({.index = 0, .count = 2}).size(), 2u);
}

TEST_F(SlotMachineInfoTest, CompletesStripsFromThoseInForce) {
    // With no strips in force yet, the empty ones take the one that was sent. In the next spin the
    // empty middle strip keeps the "1,2" already in force.
    Spin(R"({"reels": ["", "1,2", ""]})");
    EXPECT_EQ(info.GetReels(), (std::vector<std::string>{"1,2", "1,2", "1,2"}));
    Spin(R"({"reels": ["3", "", "4"]})");
    EXPECT_EQ(info.GetReels(), (std::vector<std::string>{"3", "1,2", "4"}));
    EXPECT_TRUE(info.IsReelChanged);
    Spin("{}");
    EXPECT_FALSE(info.IsReelChanged);
    EXPECT_EQ(info.GetReels().front(), "3");

    // Strips for the next spin wait until UpdateNextReels puts them in force. Those of before the
    // free spins are kept for the way back, which is why the last one is "4" again.
    Spin(R"({"next_reels": ["9"], "free_start": true, "free_remained": 5, "free_total": 5})");
    info.UpdateNextReels();
    EXPECT_EQ(info.GetReels(), std::vector<std::string>{"9"});
    EXPECT_FALSE(info.HasNextReels());
    info.RestoreReelsBeforeFreeGames();
    EXPECT_EQ(info.GetReels().back(), "4");
}

TEST_F(SlotMachineInfoTest, ReadsLinesFromMasks) {
    EnterData entry;
    entry.bets = {100};
    // Bits count cells row by row from the top, while a line gives rows from the bottom. With five
    // columns, bit 0 is column 0 in row 2, bit 6 is column 1 in row 1 and bit 12 is column 2 in
    // row 0; columns without a bit get -1.
    entry.paylines = {1 | 1 << 6 | 1 << 12};
    info.SetData(entry);
    EXPECT_EQ(info.GetPayline(0), (std::vector<int32>{2, 1, 0, -1, -1}));
    EXPECT_EQ(info.CurrentLineBet(), 100);
    // Without lines there is nothing to divide the bet by, so the line bet is 0.
    info.SwitchPaylines(1);
    EXPECT_TRUE(info.IsAllWays());
    EXPECT_EQ(info.CurrentLineBet(), 0);
}

TEST_F(SlotMachineInfoTest, KnowsItsBets) {
    // The grade is the number of ranges that the index has reached: 2 is below both 3 and 6, 3
    // reaches the first, and 9 is past both.
    EXPECT_EQ(info.GetBenefitGrade(2), 0);
    EXPECT_EQ(info.GetBenefitGrade(3), 1);
    EXPECT_EQ(info.GetBenefitGrade(9), 2);
    // An average bet takes the place of the chosen one. As 150 isn't among the bets, it has no
    // index.
    info.SetAverageTotalBet(150);
    EXPECT_EQ(info.CurrentTotalBet(), 150);
    EXPECT_EQ(info.ConvertTotalBetIndex(150), -1);
    info.SetMaxTotalbetIndex(9);
    EXPECT_EQ(info.MaxTotalbetIndex(), 2);
}

TEST_F(SlotMachineInfoTest, ShowsTheJackpotThatWasWon) {
    // Index 1 was won, so its display shows the 4,321 paid instead of the 5,000 it stands at now.
    // Under an average bet the same happens to the average jackpots, and the ordinary ones stay as
    // they were sent.
    const char* won = R"({"progs": [1000, 5000], "avg_progs": [10, 50], "pays": [{"jp": 1, "pay": 4321}]})";
    Spin(won);
    EXPECT_EQ(info.jackpotCoins, (std::vector<int64>{1000, 4321}));
    EXPECT_EQ(info.GetSuggestFinalJackpotCoins(), (std::vector<int64>{1000, 5000}));
    info.SetAverageTotalBet(100);
    Spin(won);
    EXPECT_EQ(info.GetSuggestJackpotCoins(), (std::vector<int64>{10, 4321}));
    EXPECT_EQ(info.jackpotCoins, (std::vector<int64>{1000, 5000}));
    Spin(R"({"progs": [1000], "pays": [{"jp": 7, "pay": 5}]})");  // there is no such jackpot
    EXPECT_EQ(info.jackpotCoins, std::vector<int64>{1000});
}

TEST_F(SlotMachineInfoTest, KeepsFeaturesThatAreNoLongerOnOffer) {
    Bet(R"({"bet": 100, "buy": {"list": [{"feature": "free", "coin": 80}, {"feature": "link", "coin": 90}]}})");
    info.buyFeatureInfoList[1].buyFeaturePurchased = true;
    EXPECT_EQ(info.BuyFeatureValue(), "link");
    // "link" is missing from a list that was sent, so it is switched off and loses its price. A
    // bet without any offer, as below, switches "free" off too but leaves its price of 70.
    Bet(R"({"bet": 100, "buy": {"unlock_bet": 200, "list": [{"feature": "free", "coin": 70}]}})");
    EXPECT_FALSE(info.GetBuyFeatureInfo("link")->IsBuyFeatureOn);
    EXPECT_EQ(info.GetBuyFeatureInfo("link")->BuyFeaturePrice, 0);
    Bet(R"({"bet": 100})");
    EXPECT_FALSE(info.GetBuyFeatureInfo("free")->IsBuyFeatureOn);
    EXPECT_EQ(info.GetBuyFeatureInfo("free")->BuyFeaturePrice, 70);
    info.ResetBuyFeaturePurchased();
    EXPECT_FALSE(info.IsAnyBuyFeaturePurchased());
}

TEST_F(SlotMachineInfoTest, RemembersVariableSymbols) {
    // The numbers are pairs of origin and current symbol. 10 becomes 12, then 14, and the later
    // pair replaces the earlier; the 3 at the end has no partner and is dropped. A spin without
    // pairs changes nothing.
    Spin(R"({"vs": [10, 12, 10, 14, 3]})");
    Spin("{}");
    ASSERT_EQ(info.GetVariableSymbolsCount(), 1);
    EXPECT_EQ(info.GetVariableSymol(-1).current, "14");
    EXPECT_EQ(info.GetVariableSymol(1).origin, "");
}

// --- Features

TEST_F(SlotMachineInfoTest, AddsUpTheWinsOfFreeSpins) {
    struct Case {
        int64 wins[4];    // of the trigger and three free spins
        int64 totals[4];  // shown after each
    };
    // The first free spin starts the sum anew, even if it wins nothing: after a trigger of 50,
    // wins of 0, 20 and 30 show 0, 20 and 50. The sum counts as unfinished only in between,
    // neither at the trigger nor at the last spin.
    for (const auto& [wins, totals] :
         {Case{{50, 10, 20, 30}, {50, 10, 30, 60}}, Case{{50, 0, 20, 30}, {50, 0, 20, 50}},
          Case{{0, 0, 0, 0}, {0, 0, 0, 0}}}) {
        for (int32 i = 0; i < 4; ++i) {
            FreeSpin(i == 0, 3 - i, 3, wins[i]);
            EXPECT_EQ(info.TotalWinCoins, totals[i]) << i;
            EXPECT_EQ(info.IsStackedTotalWin, i == 1 || i == 2) << i;
            EXPECT_EQ(info.IsFreespinStart, i == 0);
            EXPECT_EQ(info.IsFreespin, i < 3);
            EXPECT_EQ(info.IsFreespinEnd, i == 3);
        }
        FreeSpin(false, 0, 0, 5);
        EXPECT_EQ(info.TotalWinCoins, 5);
    }
}

TEST_F(SlotMachineInfoTest, GoesOnWithTheTotalOfAnEntryInFreeSpins) {
    EnterData entry;
    entry.bets = {100};
    entry.free_remained = 5;
    entry.free_total = 10;
    entry.free_coin = 800;
    info.SetData(entry);
    EXPECT_EQ(info.TotalWinCoins, 800);
    EXPECT_TRUE(info.IsStackedTotalWin);
    // The entry's 800 is the sum so far, so this spin adds its 50 instead of starting again as a
    // first free spin would.
    FreeSpin(false, 4, 10, 50);
    EXPECT_EQ(info.TotalWinCoins, 850);
}

TEST_F(SlotMachineInfoTest, CountsExtraSpinsOnlyInsideFreeSpins) {
    FreeSpin(true, 10, 10, 0);
    EXPECT_EQ(info.ExtraSpinCount, 0);
    // The total has grown from 10 to 15, which makes five extra spins. When the start flag comes
    // again inside free spins, as below, it is a restart and not an extra spin.
    FreeSpin(false, 14, 15, 0);
    EXPECT_TRUE(info.IsExtraSpin);
    EXPECT_EQ(info.ExtraSpinCount, 5);
    FreeSpin(true, 15, 15, 0);
    EXPECT_TRUE(info.IsFreespinRestart);
    EXPECT_FALSE(info.IsExtraSpin);
}

TEST_F(SlotMachineInfoTest, FollowsLinkRespins) {
    struct Case {
        int32 played, left;
        bool start, running, extra, end;
    };
    for (const auto& [played, left, start, running, extra, end] :
         {Case{0, 3, true, true, false, false}, Case{1, 3, false, true, true, false},
          Case{2, 2, false, true, false, false}, Case{3, 3, false, true, true, false},
          Case{4, 0, false, false, false, true}, Case{0, 0, false, false, false, false}}) {
        // Each case builds on the one before. Extra respins show in a count that doesn't fall: 3
        // left after one was played, or 3 after 2. The end is the step to 0 left, so a further 0
        // is no end.
        info.SetLinkRespin(played, left);
        EXPECT_EQ(info.IsLinkRespinStart, start) << played;
        EXPECT_EQ(info.IsLinkRespin, running) << played;
        EXPECT_EQ(info.IsExtraLinkRespin, extra) << played;
        EXPECT_EQ(info.IsLinkRespinEnd, end) << played;
    }
}

TEST_F(SlotMachineInfoTest, KeepsTheTypeOfRespinsThatEnd) {
    const char* spins[] = {R"({"respin": 2, "respin_start": true, "pays": [{"pay": 10}]})",
                           R"({"respin": 2, "pays": [{"pay": 5}]})", R"({"pays": [{"pay": 1}]})"};
    const int64 totals[] = {10, 15, 16};
    for (int i = 0; i < 3; ++i) {
        // The third spin no longer names a respin and thereby ends them. It still adds its 1 to
        // the sum and keeps the type, which only the spin after it clears.
        Spin(spins[i]);
        EXPECT_EQ(info.TotalWinCoins, totals[i]);
        EXPECT_EQ(info.IsStackedTotalWin, i < 2);
        EXPECT_EQ(info.CurrentRespinResultType, RespinResultType::AllSpins);
    }
    EXPECT_TRUE(info.IsRespinEnd);
    Spin("{}");
    EXPECT_EQ(info.CurrentRespinResultType, RespinResultType::None);
}

TEST_F(SlotMachineInfoTest, PaysRespinsAlsoAfterFreeSpinsThatWonNothing) {
    // Leaves finished free spins with a sum of 0 behind, from which the respins must still begin a
    // sum of their own.
    for (int32 remained = 2; remained >= 0; --remained) FreeSpin(remained == 2, remained, 2, 0);
    Spin(R"({"respin": 2, "respin_start": true})");
    EXPECT_TRUE(info.IsStackedTotalWin);
    Spin(R"({"pays": [{"pay": 7}]})");
    EXPECT_EQ(info.TotalWinCoins, 7);
    EXPECT_FALSE(info.IsStackedTotalWin);
}

// --- The result

TEST(SpinResult, AddsUpWins) {
    struct Case {
        const char* json;
        JackpotWinType type;
        bool include;
        int64 total, hit, feature;
        int32 grade;
    };
    // The multiplier applies to the ordinary pays only: (100 + 50) * 3 is 450, and the feature's
    // 300 makes it 750. With `include` the feature's part moves into the hit win.
    const char* ordinary = R"({"allwins_mul": 3, "earn": 750, "pays": [{"pay": 100, "ori": 100},
        {"pay": 50, "ori": 25}, {"pay": 300, "feature": 7}]})";
    // The type decides where the jackpot's 1,000 goes: into the hit win, into the feature win, or
    // into neither. The total stays 1,100 in each case.
    const char* jackpot = R"({"earn": 1100, "pays": [{"pay": 1000, "jp": 2}, {"pay": 100}]})";
    const char* cut = R"({"earn": 800, "max_win_cut": 200, "pays": [{"pay": 1000}]})";
    using Type = JackpotWinType;
    for (const Case& wanted : {Case{ordinary, Type::Normal, false, 750, 450, 300, -1},
                               Case{ordinary, Type::Normal, true, 750, 750, 0, -1},
                               Case{jackpot, Type::Normal, false, 1100, 1100, 0, 2},
                               Case{jackpot, Type::Feature, false, 1100, 100, 1000, 2},
                               Case{jackpot, Type::ExcludeHitWin, false, 1100, 100, 0, 2},
                               Case{cut, Type::Normal, false, 800, 800, 0, -1}}) {
        SpinResult result(wanted.type);
        EXPECT_TRUE(result.IsJackpot()) << "before the first spin";
        result.SetData(Read<SpinData>(wanted.json), 100, 1, 5, 3, wanted.include);
        EXPECT_EQ(result.WinCoinsTotal, wanted.total) << wanted.json;
        EXPECT_EQ(result.WinCoinsHit, wanted.hit) << wanted.json;
        EXPECT_EQ(result.WinCoinsFeature, wanted.feature) << wanted.json;
        EXPECT_EQ(result.JackpotGrade, wanted.grade) << wanted.json;
    }
}

TEST(SpinResult, FindsTheCellsOfAWin) {
    SpinResult result(JackpotWinType::Normal);
    const auto data =
        Read<SpinData>(R"({"earn": 7, "pays": [{"pos": 33, "line": 4, "pay": 7}, {"feature": 2}],
        "syms": [1, 2, 3, 4, 5, 1, 2, 3, 4, 5, 6, 6, 6, 6, 6]})");
    for (int i = 0; i < 2; ++i) {  // what is used again is clean
        result.SetData(data, 100, 1, 5, 3, false);
        const WinInfo* win = result.GetWinInfo(0, 0);
        EXPECT_EQ(win->hitSymbolPositions, (std::vector<std::vector<int32>>{{2, 1}, {}, {}, {}, {}}));
        EXPECT_EQ(win->paylineHitLength, 2);
        EXPECT_EQ(win->hitSymbolIdList.at("1"), 2);
        EXPECT_EQ(result.GetWinInfoGroup(0)->highestPaylineIndex, 3);
        EXPECT_EQ(result.GetWinInfoGroup(0)->lowestPaylineIndex, -1);
        EXPECT_EQ(result.GetFeatureWinInfo(2), result.GetWinInfoFromAllMachines(1));
    }
    EXPECT_EQ(result.GetWinInfo(1, 0), nullptr);
    EXPECT_EQ(result.GetWinInfo(0, 2), nullptr);
    EXPECT_EQ(result.GetFeatureWinInfo(3), nullptr);
}

TEST(SlotMachineUtils, GradesWins) {
    using Utils = SlotMachineUtils;
    EXPECT_EQ(Utils::GetWinGrade(0, 0), WinGrade::None);
    EXPECT_EQ(Utils::GetWinGrade(1, 100), WinGrade::Normal);
    // Grades go by the win as a multiple of the bet: 5 times is Mini, just below 30 times still
    // Big, 100 times Epic.
    EXPECT_EQ(Utils::GetWinGrade(500, 100), WinGrade::Mini);
    EXPECT_EQ(Utils::GetWinGrade(2'999, 100), WinGrade::Big);
    EXPECT_EQ(Utils::GetWinGrade(10'000, 100), WinGrade::Epic);
}

TEST(SlotMachineUtils, ConvertsGrids) {
    using Utils = SlotMachineUtils;
    // Positions are column and row with row 0 at the bottom, so cell 0 at the top left is {0, 2}.
    // Cells found from a mask come in the order of columns, not of bits. A list too short for its
    // grid gives nothing instead of a part.
    EXPECT_EQ(Utils::ConvertIndexToSymbolPosition(0, 5, 3), (SymbolPosition{0, 2}));
    EXPECT_EQ(Utils::ConvertSymbolPositionToIndex({4, 0}, 5, 3), 14);
    EXPECT_EQ(Utils::ConvertBinaryPosAsSymbolPos(2, 2, 0b0110),
              (std::vector<SymbolPosition>{{0, 0}, {1, 1}}));
    EXPECT_EQ(Utils::ConvertSymsToList({1, 2, 3, 4}, 2, 2),
              (std::vector<std::vector<std::string>>{{"1", "3"}, {"2", "4"}}));
    EXPECT_TRUE(Utils::ConvertSymsToList({1, 2, 3}, 2, 2).empty());
    EXPECT_EQ(Utils::ConvertSymbolIDFromSyms({1, 2, 3, 4}, 2, 2, 0, 0), "3");
    EXPECT_FALSE(Utils::ConvertSymbolIDFromSyms({1, 2, 3}, 2, 2, 1, 0));

    // The rate is shared by the whole program, so it is set back at the end. Converted amounts
    // lose their fraction towards zero: 1.5 becomes 1 and -1.5 becomes -1.
    SlotMachine::exchangeRate = 0.5;
    EXPECT_EQ(Utils::CurrencyExchange(3), 1);
    EXPECT_EQ(Utils::CurrencyExchange(-3), -1);
    EXPECT_EQ(Utils::ReverseCurrencyExchange(3), 6);
    SlotMachine::exchangeRate = 0;
}

// --- Statistics

TEST_F(SlotMachineInfoTest, KeepsStatistics) {
    MachineEvents events;
    SpinRecord record(events, info);
    info.isPaid = true;
    // 250 won for 100 paid is a return of 250 percent, while the history holds the net 150.
    events.OnPayCoins.Raise(100);
    FreeSpin(true, 2, 2, 250);
    record.UpdateWin();
    EXPECT_EQ(record.CurrentRTP(), 250);
    EXPECT_EQ(record.GetHistory(0).coins, 150);
    info.isPaid = false;
    for (const int32 left : {1, 0}) {
        FreeSpin(false, left, 2, 0);
        record.UpdateWin();
    }
    EXPECT_EQ(record.BaseSpinCount, 1);
    EXPECT_EQ(record.FreeTriggerCount, 1);
    EXPECT_EQ(record.FreeSpinCountAverage(), 2);
    // Three results are in the history already, so this overfills it. Its size stays at the
    // maximum, and an index past the end reads as an empty entry.
    for (int i = 0; i < SpinRecord::MAX_HISTORY; ++i) record.UpdateWin();
    EXPECT_EQ(record.GetHistoryCount(), SpinRecord::MAX_HISTORY);
    EXPECT_EQ(record.GetHistory(SpinRecord::MAX_HISTORY).coins, 0);
}

}  // namespace
}  // namespace slots
