/*
 * Checks the arithmetic behind a bet without any screen: Offer turns a preset and a BetRange into
 * a caption, an amount and an enabled flag, AmountAt turns a slider position into an amount, and
 * AmountEntry turns pad keys into one. The expected values pin down where fractions are dropped,
 * where amounts are capped and where only integer arithmetic is exact enough.
 */
#include "table/input/bet_amounts.h"

#include <gtest/gtest.h>

namespace table {
namespace {

using app::eNumericPad;
using Post = app::PostFlopBetType;
using Pre = app::PreFlopBetType;

TEST(BetAmounts, PresetsAreExactAndOnlyAffordableOnesAreEnabled) {
    const BetRange range{.min = 400, .max = 5'000, .stack = 5'000, .pot = 1'000, .big_blind = 200};
    const auto told = [](const PresetOffer& offer) {
        return offer.caption + "=" + std::to_string(offer.amount) + (offer.enabled ? "" : " off");
    };
    // 2.3f lies slightly below 2.3, so cutting off 2.3f * 200 would give 459, while the caption
    // promises 460.
    EXPECT_EQ(told(Offer({Pre::BigBlind, 2.3f}, range)), "2.3 BB=460");
    EXPECT_EQ(told(Offer({Pre::BigBlind, 1}, range)), "1 BB=200 off");
    EXPECT_EQ(told(Offer({Pre::BigBlind, 26}, range)), "26 BB=5200 off");
    // 1000 / 3 loses its fraction, and 333 is under the minimum of 400, so the offer is off.
    EXPECT_EQ(told(Offer({Post::PotOneThird}, range)), "1/3=333 off");
    EXPECT_EQ(told(Offer({Post::PotTwoThird}, range)), "2/3=666");
    EXPECT_EQ(told(Offer({Post::PercentOfPot, 70}, range)), "70%=700");
    EXPECT_EQ(Offer({Post::Max}, range).amount, 5'000);

    BetRange omaha = range;
    omaha.pot_limit = true;
    EXPECT_EQ(Offer({Pre::Max}, omaha).amount, 1'000);
    omaha.pot = 0;
    // An empty pot sets no limit for Max, which goes back to the whole 5000, while a bet of the
    // pot itself is off.
    EXPECT_EQ(Offer({Pre::Max}, omaha).amount, 5'000);
    EXPECT_FALSE(Offer({Post::Pot}, omaha).enabled);

    // Beyond what a float can tell apart.
    const BetRange deep{
        .min = 500'000'000'001, .max = INT64_MAX, .stack = INT64_MAX, .pot = 1'000'000'000'002};
    EXPECT_EQ(told(Offer({Post::PotOneSecond}, deep)), "1/2=500000000001");
}

TEST(BetAmounts, TheSliderStepsBetweenExactEnds) {
    EXPECT_EQ(AmountAt(0.5, 400, 10'000, 200), 5'200);
    EXPECT_EQ(AmountAt(0, 150, 10'050, 100), 150);
    // Between the ends the step counts: 150 + 0.001 * 9900 is 159.9, which drops to 100.
    EXPECT_EQ(AmountAt(0.001, 150, 10'050, 100), 100);
    EXPECT_EQ(AmountAt(1, 150, 10'050, 100), 10'050);
    // Step 0 means no rounding: 101 + 8400 / 2.
    EXPECT_EQ(AmountAt(0.5, 101, 8'501, 0), 4'301);
}

TEST(BetAmounts, KeysTypeChipsAndBigBlinds) {
    const auto type = [](std::string_view keys, int64_t unit, bool big_blinds, int64_t max = 1'000'000,
                         int64_t chosen = 0) {
        AmountEntry entry;
        int64_t amount = chosen;
        if (chosen) entry.Choose();
        for (const char key : keys) {
            // A key's place in this string is its eNumericPad value, so the order has to match the
            // enum.
            const auto code = eNumericPad(std::string_view(" 1234567890#.KMBC<").find(key));
            amount = entry.Press(code, amount, max, unit, big_blinds);
        }
        return amount;
    };
    EXPECT_EQ(type("125<7", 100, false), 12'700);
    EXPECT_EQ(type("12<#", 100, false), 10'000);
    EXPECT_EQ(type("2.5K", 1, false), 2'500);
    EXPECT_EQ(type("1.25<M.5", 100, false, INT64_MAX), 120'000'000);
    EXPECT_EQ(type(".5K", 100, false), 50'000);
    EXPECT_EQ(type("2.5<<3", 1, false), 23);
    EXPECT_EQ(type("99C4", 1, false), 4);
    EXPECT_EQ(type("2.57", 100, true), 250);
    EXPECT_EQ(type("2.5<7", 100, true), 270);
    EXPECT_EQ(type("2.5<<3K", 100, true), 2'300);
    EXPECT_EQ(type("25K", 100, false), 1'000'000);
    EXPECT_EQ(type("9BBB", 100, false, INT64_MAX - 1), INT64_MAX - 1) << "must not wrap to another bet";
    EXPECT_EQ(type("5<", 0, true), 0);

    constexpr int64_t kChosen = 20'000;
    const auto after = [&](std::string_view keys, bool big_blinds = false) {
        return type(keys, 100, big_blinds, INT64_MAX, kChosen);
    };
    EXPECT_EQ(after("57"), 5'700) << "the first digit replaces what stood there";
    EXPECT_EQ(after("<"), 0);
    // 200 chips become 200000, the 5 makes that 2000005, and each chip is 100 units.
    EXPECT_EQ(after("K5"), 200'000'500);
    EXPECT_EQ(after(".5"), 0) << "half a chip is none";
    EXPECT_EQ(after("K5", true), 500) << "big blinds have no thousands";
    EXPECT_EQ(after(".5", true), 50);
}

}  // namespace
}  // namespace table
