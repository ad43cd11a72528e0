/*
 * Checks the reading, rounding and capping of numbers, the exact Decimal type and the random
 * numbers. Reading gives an empty result for anything but one whole number in range, sums and
 * products stop at the ends of int64_t, and Decimal is held against cases where a double would
 * lose digits.
 */
#include "engine/data/numbers.h"

#include <gmock/gmock.h>

#include "engine/data/decimal.h"
#include "engine/data/random.h"

namespace engine {
namespace {

TEST(Numbers, AreReadWholeOrNotAtAll) {
    EXPECT_EQ(ReadNumber<int32_t>(" -12\n"), -12);
    EXPECT_EQ(ReadNumber<int32_t>("+7"), 7);
    EXPECT_EQ(ReadNumber<uint64_t>("18446744073709551615"), UINT64_MAX);
    EXPECT_EQ(ReadNumber<double>("1.5e3"), 1500);
    EXPECT_EQ(ReadNumber<int64_t>("1,234,567", Groups::Allowed), 1234567);
    EXPECT_EQ(ReadNumber<double>("1,234.5", Groups::Allowed), 1234.5);
    // The last two are one more than the largest int32_t and a number with groups, which are
    // refused unless the caller allows them.
    for (const char* bad : {"", " ", "1 2", "12x", "+-1", "--1", "1.5", "2147483648", "1,234"}) {
        EXPECT_FALSE(ReadNumber<int32_t>(bad)) << bad;
    }
    for (const char* bad : {"nan", "inf", "1e999", "1,5", "0x10"})
        EXPECT_FALSE(ReadNumber<double>(bad)) << bad;
    EXPECT_FALSE(ReadNumber<double>("1.234,5", Groups::Allowed));
    EXPECT_EQ(NumberOr0<int32_t>("none"), 0);
    EXPECT_EQ(ReadBool(" TRUE "), true);
    EXPECT_FALSE(ReadBool("1"));
    // The shortest digits that read back as the same value, so a float needs fewer than a double.
    EXPECT_EQ(ShortestText(0.1 + 0.2), "0.30000000000000004");
    EXPECT_EQ(ShortestText(0.1f), "0.1");
    EXPECT_EQ(RoundToEven(0.5), 0);
    EXPECT_EQ(RoundToEven(1.5), 2);
    // 0.125 is exact in binary and thus a true tie between 0.12 and 0.13; the even digit wins.
    EXPECT_EQ(RoundToEven(0.125, 2), 0.12);
}

TEST(Numbers, StayInTheirRangeWhateverAServerSends) {
    EXPECT_EQ(CappedSum(INT64_MAX - 1, 5), INT64_MAX);
    EXPECT_EQ(CappedSum(INT64_MIN, -5), INT64_MIN);
    EXPECT_EQ(CappedSum(-5, 7), 2);
    EXPECT_EQ(CappedProduct(INT64_MAX, 2), INT64_MAX);
    // The product is too small for int64_t, so it stops at the lower end, not the upper.
    EXPECT_EQ(CappedProduct(-2, INT64_MAX), INT64_MIN);
    EXPECT_EQ(CappedProduct(-5, 7), -35);
}

TEST(Decimal, IsExactWhereDoubleIsNot) {
    // A third of a cent more would be a wrong prize.
    EXPECT_EQ((Decimal(9'007'199'254'740'993) * 500 / 10000).Text(), "450359962737049.65");
    // The number is 2 to the power of 53 plus 1, the first whole number a double can't hold. A
    // twentieth of it ends in .65, which ToInteger cuts off.
    EXPECT_EQ((Decimal(9'007'199'254'740'993) * 500 / 10000).ToInteger(), 450359962737049);
    EXPECT_EQ(*Decimal::Read("0.1") + *Decimal::Read("0.2"), *Decimal::Read("0.3"));
    // -1.5 is cut towards zero, not down to -2.
    EXPECT_EQ(Decimal(-150).operator/=(100).Cut().Text(), "-1");
    EXPECT_EQ((Decimal(1) / 3).Text(), "0.3333333333333333333333333333");
    EXPECT_LT(Decimal(-1), Decimal(0));
    EXPECT_EQ(Decimal(INT64_MAX) + 1, *Decimal::Read("9223372036854775808"));
    // Decimal goes beyond int64_t, but the way back stops at its largest value.
    EXPECT_EQ((Decimal(INT64_MAX) * 2).ToInteger(), INT64_MAX);
    EXPECT_EQ((Decimal(1) / 8).ToDouble(), 0.125);
    EXPECT_THROW(Decimal(1) / 0, std::domain_error);

    struct Case {
        const char *number, *cut, *even;
    };
    // 2.345 and 2.355 are ties and go to the even digit, 2.34 and 2.36. -2.3551 lies past the tie,
    // so it goes to -2.36. A result of zero has no minus sign.
    for (auto [number, cut, even] : {Case{"2.345", "2.34", "2.34"}, Case{"2.355", "2.35", "2.36"},
                                     Case{"-2.3551", "-2.35", "-2.36"}, Case{"-0.005", "0", "0"}}) {
        EXPECT_EQ(Decimal::Read(number)->Cut(2).Text(), cut);
        EXPECT_EQ(Decimal::Read(number)->RoundToEven(2).Text(), even);
    }
    EXPECT_EQ(Decimal::Read(" -010.50 ")->Text(), "-10.5");
    for (const char* bad : {"", ".", "-", "1.2.3", "1e5", "--1"}) EXPECT_FALSE(Decimal::Read(bad)) << bad;
}

TEST(Random, RepeatsWithItsSeedAndKeepsItsRange) {
    // Seeding within the function makes two calls give the same row.
    auto draw = [] {
        SeedRandom(7);
        std::vector<int64_t> drawn;
        for (int i = 0; i < 200; ++i) drawn.push_back(RandomInteger(-2, 3));
        return drawn;
    };
    auto drawn = draw();
    EXPECT_EQ(drawn, draw());
    // The upper bound 3 is never drawn, the lower bound -2 is. 200 draws are plenty for each of
    // the five values to turn up.
    EXPECT_EQ(std::set<int64_t>(drawn.begin(), drawn.end()), (std::set<int64_t>{-2, -1, 0, 1, 2}));
    // An empty range gives its lower bound.
    EXPECT_EQ(RandomInteger(5, 5), 5);
    for (int i = 0; i < 100; ++i)
        EXPECT_THAT(RandomFraction(1, 2), testing::AllOf(testing::Ge(1), testing::Le(2)));
}

}  // namespace
}  // namespace engine
