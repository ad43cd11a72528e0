/*
 * Checks how amounts of chips, gold and big blinds are turned into text, mostly by tables of an
 * amount and its expected texts. The language is shared state in Terms, so a test sets it before
 * it asks for a text that depends on it. The tables include both ends of the int64 range, zero and
 * negative amounts, where rounding, signs and overflow matter.
 */
#include "app/text/amounts.h"

#include "tests/app/text/text_test.h"

namespace app {
namespace {

using engine::Terms;

// This one has no positive counterpart in an int64, so code that simply negates it would overflow.
constexpr int64 kLeast = std::numeric_limits<int64>::min();
constexpr int64 kMost = std::numeric_limits<int64>::max();

class Amounts : public TextTest {};

TEST_F(Amounts, AreShortInEveryLanguage) {
    // English cuts to one decimal, 9,999 to 9.9K, and writes negative amounts in full. Korean
    // counts in steps of ten thousand and shows the two highest groups. A prize is rounded to four
    // digits, which can carry into the next unit: 99,999,999 becomes 1억. A bounty is cut to whole
    // units, so the same amount stays at 9999만.
    const struct {
        int64 chips;
        const char *en, *ko, *prize, *bounty;  // the last two in Korean
    } kCases[] = {
        {0, "0", "0", "0", "0"},
        {999, "999", "999", "999", "999"},
        {1'050, "1K", "1050", "1,050", "1,050"},
        {9'999, "9.9K", "9999", "9,999", "9,999"},
        {12'345, "12.3K", "1만 2345", "1.235만", "1만"},
        {120'000, "120K", "12만", "12만", "12만"},
        {155'000, "155K", "15만 5000", "15.5만", "15만"},
        {1'999'999, "1.9M", "199만 9999", "200만", "199만"},
        {99'994'999, "99.9M", "9999만 4999", "9999만", "9999만"},
        {99'999'999, "99.9M", "9999만 9999", "1억", "9999만"},
        {123'456'789, "123.4M", "1억 2345만", "1.235억", "1억"},
        {1'234'567'890'123, "1.2T", "1조 2345억", "1.235조", "1조"},
        {9'999'999'999'999'999, "9.9Q", "9999조 9999억", "1경", "9999조"},
        {kMost, "9223.3Q", "922경 3372조", "922.3경", "922경"},
        {-12'345, "-12,345", "-1만 2345", "-1.235만", "-1만"},
        {kLeast, "-9,223,372,036,854,775,808", "-922경 3372조", "-922.3경", "-922경"},
    };
    for (const auto& row : kCases) {
        Terms::SetLanguage("EN");
        EXPECT_EQ(GetChipsUnit(row.chips), row.en);
        Terms::SetLanguage("KO");
        EXPECT_EQ(GetChipsUnit(row.chips), row.ko);
        EXPECT_EQ(GetKRVPrizeMoney(row.chips), row.prize);
        EXPECT_EQ(GetKRVBountyMoney(row.chips), row.bounty);
    }
    // The same two groups as in Korean, with the signs of the language.
    Terms::SetLanguage("TC");
    EXPECT_EQ(GetKRVMoney(123'456'789), "1億 2345萬");
    Terms::SetLanguage("SC");
    EXPECT_EQ(GetKRVMoney(123'456'789), "1亿 2345万");
    Terms::SetLanguage("JP");
    EXPECT_EQ(GetKRVMoney(123'456'789), "1億 2345万");
}

TEST_F(Amounts, ComeBackFromTheirText) {
    for (const char* language : {"KO", "SC", "TC", "JP"}) {
        Terms::SetLanguage(language);
        // Only amounts that fit into two neighbouring groups can come back whole. 123,456,789
        // would be written without its last four digits and return as 123,450,000.
        for (const int64 chips : {0LL, 9'999LL, 12'345LL, 120'000LL, 123'450'000LL, 100'000'000LL,
                                  1'234'500'000'000LL, 50'000'000'000'000'000LL, -12'345LL})
            EXPECT_EQ(GetChipsFromKRVMoneyString(GetKRVMoney(chips)), chips) << language;
        EXPECT_EQ(GetChipsFromKRVMoneyString("9,999"), 9'999);
    }
}

TEST_F(Amounts, OfGoldComeInHundredths) {
    // The full text drops zeros at the end: 123,450 is 1,234.5. The unit text cuts to whole gold
    // but keeps the fraction below one, so 150 gives 1 and 50 gives 0.5. The chip text cuts there
    // too, and -50 becomes 0 without a sign.
    const struct {
        int64 chips;
        const char *full, *with_unit, *chip;
    } kCases[] = {
        {0, "0", "0", "0"},
        {50, "0.5", "0.5", "0"},
        {150, "1.5", "1", "1"},
        {123'400, "1,234", "1.2K", "1.2K"},
        {123'450, "1,234.5", "1.2K", "1.2K"},
        {123'456, "1,234.56", "1.2K", "1.2K"},
        {-150, "-1.5", "-1", "-1"},
        {-50, "-0.5", "-0.5", "0"},
        {kMost, "92,233,720,368,547,758.07", "92.2Q", "92.2Q"},
        {kLeast, "-92,233,720,368,547,758.08", "-92,233,720,368,547,758", "-92,233,720,368,547,758"},
    };
    for (const auto& row : kCases) {
        EXPECT_EQ(DisplayChipTextCommmon(row.chips, MoneyType::Gold), row.full);
        EXPECT_EQ(DisplayChipUnitText(row.chips, MoneyType::Club_Chip), row.with_unit);
        EXPECT_EQ(DisplayChipText(row.chips, MoneyType::Gold), row.chip);
    }
    // Only gold and club chips are divided by a hundred; these kinds are shown as they are.
    EXPECT_EQ(DisplayChipTextCommmon(123'456, MoneyType::Poker_Chip), "123,456");
    EXPECT_EQ(DisplayChipText(123'456, MoneyType::Tournament), "123.4K");
    EXPECT_EQ(HandHistoryChipText(123'456, false, 100), "123.4K");

    // The first flag asks for the full number instead of a unit, the second for the fraction. In
    // Korean the full number has no fraction even if asked for.
    EXPECT_EQ(DisplayChipPirzeText(123'456, MoneyType::Gold, true, true), "1,234.56");
    EXPECT_EQ(DisplayChipPirzeText(123'456, MoneyType::Gold, true, false), "1,234");
    EXPECT_EQ(DisplayChipPirzeText(123'456, MoneyType::Gold, false, true), "1.2K");
    Terms::SetLanguage("KO");
    EXPECT_EQ(DisplayChipPirzeText(123'456, MoneyType::Gold, true, true), "1,234");
    // 15,550,000 hundredths are 155,500 gold, or 15.55 times ten thousand.
    EXPECT_EQ(DisplayChipPirzeText(15'550'000, MoneyType::Gold, false, true), "15.55만");
}

TEST_F(Amounts, OfBigBlindsAreExact) {
    // One decimal, rounded away from zero: 5 of 100 is 0.05 and becomes 0.1, and -5 becomes -0.1.
    // A big blind of 0 can't be divided by and gives a dash.
    const struct {
        int64 chips, big_blind;
        const char* text;
    } kCases[] = {{2'500, 100, "25BB"},
                  {2'550, 100, "25.5BB"},
                  {5, 100, "0.1BB"},
                  {0, 100, "0BB"},
                  {-2'550, 100, "-25.5BB"},
                  {-5, 100, "-0.1BB"},
                  {33'554'433, 1, "33,554,433BB"},  // more than a float can tell apart
                  {kMost, 1, "9,223,372,036,854,775,807BB"},
                  {100, 0, "-"}};
    for (const auto& row : kCases) EXPECT_EQ(DisplayBBChipText(row.chips, row.big_blind), row.text);
    EXPECT_EQ(DisplayBBChipText(2'550, 100, true), "25.5.BB");
    EXPECT_EQ(DisplayChipText(2'550, MoneyType::Gold, true, 100), "25.5BB") << "not scaled";
    // Without a big blind the text falls back to plain gold: 255,000 hundredths are 2,550, cut to
    // 2.5K.
    EXPECT_EQ(DisplayChipText(255'000, MoneyType::Gold, true, 0), "2.5K");
}

TEST_F(Amounts, OfOtherKinds) {
    EXPECT_EQ(GetMoneyUnit(1'234'500), "$ 12,345.00");
    EXPECT_EQ(GetMoneyUnit(-5), "$ -0.05");
    // The first number counts ten-thousandths: 500 of them are 5 percent, and 5 percent of
    // 1,000,000 is 50,000. Fractions are cut, so 0.9999 gives 0.
    EXPECT_EQ(Calc_jackpot_prize(500, 1'000'000), 50'000);
    EXPECT_EQ(Calc_jackpot_prize(1, 9'999), 0);
    // The whole pot must come back even though the product of the two numbers is far beyond an
    // int64.
    EXPECT_EQ(Calc_jackpot_prize(10'000, kMost), kMost);

    EXPECT_EQ(GetMoneyType(packets::_e_si_no::HO_AOF_SECOND), MoneyType::Poker_Chip);
    EXPECT_EQ(GetMoneyType(packets::_e_si_no::HO_AOF), MoneyType::Gold);
    EXPECT_EQ(GetGameType(packets::_e_si_no::HO_TOURNEY_SECOND), MoneyType::Tournament);
    EXPECT_EQ(GetGameType(packets::tour::_e_tour_type::mtt_game_poker_chip), MoneyType::Tournament);
    EXPECT_EQ(GetGameType(packets::_e_si_no::OM_SECOND), MoneyType::Poker_Chip);
}

}  // namespace
}  // namespace app
