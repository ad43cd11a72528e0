/*
 * Turns amounts into text, and text with units back into amounts. The short forms depend on the
 * language: English has a letter for each step of 1,000, the others a word for each step of
 * 10,000. The Display functions first bring hundredths down to whole units or divide by the big
 * blind, then choose the writer. TwoUnits, OneUnit and FourDigits take magnitudes only, so their
 * callers add the sign with WithSign.
 */
#include "app/text/amounts.h"

#include "app/text/term.h"
#include "engine/data/decimal.h"
#include "engine/data/text.h"

namespace app {
namespace {

using engine::Decimal;
using engine::NumberText;
using packets::uint64;

struct EnglishUnit {
    int64 size;
    char letter;
};
constexpr EnglishUnit kEnglishUnits[] = {{1'000'000'000'000'000, 'Q'},
                                         {1'000'000'000'000, 'T'},
                                         {1'000'000'000, 'B'},
                                         {1'000'000, 'M'},
                                         {1'000, 'K'}};

constexpr int kMyriadUnits = 4;
constexpr uint64 kMyriad = 10'000;  // from one unit to the next
// Largest first, as the loops stop at the first size that fits. The index is also the row in
// GetUnitString, so both tables must keep the same order.
constexpr uint64 kMyriadSizes[kMyriadUnits] = {10'000'000'000'000'000, 1'000'000'000'000, 100'000'000,
                                               kMyriad};

std::string Word(int unit) { return GetUnitString(NumberUnit(unit)); }

bool InEnglish() { return engine::Terms::Current().name == "EN"; }

bool InHundredths(MoneyType money) { return money == MoneyType::Gold || money == MoneyType::Club_Chip; }
// The division cuts toward zero: 199 hundredths are 1, and -50 are 0.
int64 WholeUnits(int64 chips, MoneyType money) { return InHundredths(money) ? chips / 100 : chips; }

// The largest negative amount has no positive twin.
uint64 Magnitude(int64 chips) { return chips < 0 ? -uint64(chips) : uint64(chips); }

std::string WithSign(int64 chips, const std::string& magnitude) {
    return chips < 0 ? "-" + magnitude : magnitude;
}

std::string TwoUnits(uint64 chips) {
    for (int unit = 0; unit < kMyriadUnits; ++unit) {
        const uint64 size = kMyriadSizes[unit];
        if (chips < size) continue;
        // For 1,234,567,890 the size is 100,000,000: 12 of it, then 34,567,890 / 10,000 = 3,456 of
        // the next unit; the last 7,890 are dropped. At size 10,000 the divisor is 1 and the next
        // word is empty, so 12,345 keeps its 2345 as plain digits.
        const uint64 second = chips % size / (size / kMyriad);
        std::string text = std::to_string(chips / size) + Word(unit);
        if (second) text += " " + std::to_string(second) + Word(unit + 1);
        return text;
    }
    return std::to_string(chips);
}

std::string OneUnit(uint64 chips) {
    for (int unit = 0; unit < kMyriadUnits; ++unit)
        if (chips >= kMyriadSizes[unit]) return std::to_string(chips / kMyriadSizes[unit]) + Word(unit);
    return NumberText(chips, "#,0");
}

std::string FourDigits(uint64 chips) {
    if (chips < kMyriad) return NumberText(chips, "#,0");
    constexpr const char* kForms[] = {"0.###", "0.##", "0.#", "0"};  // by the digits before the point
    // What rounds up to 10,000 of a unit is 1 of the next.
    int unit = kMyriadUnits - 1;
    const auto value = [&] { return Decimal(chips) / kMyriadSizes[unit]; };
    // Counts the digits after rounding: 99,999,999 is 9999.9999 times 10,000, would read 10000 and
    // so becomes 1 of the next unit, while 123,456 stays and reads 12.35. unit can't fall below 0,
    // as the largest magnitude is only about 922 of the largest unit.
    const auto digits = [&] { return NumberText(value(), "0").size(); };
    while (digits() > std::size(kForms)) --unit;
    return NumberText(value(), kForms[digits() - 1]) + Word(unit);
}

// What has no unit, and whatever is negative, keeps all its digits.
std::string English(int64 chips, const char* plain_form) {
    for (const auto& [size, letter] : kEnglishUnits) {
        if (chips < size) continue;
        // Cut, not rounded: 1,999 becomes 1.9K, and 1,050 just 1K.
        const int64 tenths = chips % size / (size / 10);
        std::string text = std::to_string(chips / size);
        if (tenths) text += "." + std::to_string(tenths);
        return text + letter;
    }
    return NumberText(chips, plain_form);
}

}  // namespace

// --- Short

std::string DisplayChipText(int64 chips, MoneyType money, bool show_big_blinds, int64 big_blind, bool point) {
    // Both amounts go in before WholeUnits, so they must count in the same unit.
    if (show_big_blinds && big_blind != 0) return DisplayBBChipText(chips, big_blind, point);
    return GetChipsUnit(WholeUnits(chips, money));
}

std::string DisplayChipUnitText(int64 chips, MoneyType money) {
    const int64 whole = WholeUnits(chips, money);
    if (!InEnglish()) return GetKRVMoney(whole);
    // Less than one whole would read as 0 in the short form: 50 hundredths show as 0.5.
    if (InHundredths(money) && whole == 0) return NumberText(Decimal(chips) / 100, "#,0.#");
    return GetKRVMoneyEN(whole);
}

std::string DisplayBountyText(int64 chips, MoneyType money) {
    return GetKRVBountyMoney(WholeUnits(chips, money));
}

std::string GetChipsUnit(int64 chips) { return InEnglish() ? GetKRVMoneyEN(chips) : GetKRVMoney(chips); }

std::string HandHistoryChipText(int64 chips, bool show_big_blinds, int64 big_blind) {
    return DisplayChipText(chips, MoneyType::None, show_big_blinds, big_blind);
}

// --- With all digits

std::string DisplayChipTextCommmon(int64 chips, MoneyType money) {
    if (!InHundredths(money)) return NumberText(chips, "#,0");
    // Only as many decimals as needed: 1200 gives 12, 1250 gives 12.5 and 1255 gives 12.55.
    const char* form = chips % 100 == 0 ? "#,0" : chips % 10 == 0 ? "#,0.0" : "#,0.00";
    return NumberText(Decimal(chips) / 100, form);
}

std::string DisplayChipPirzeText(int64 chips, MoneyType money, bool full_size, bool decimals) {
    if (full_size && decimals && InEnglish()) return DisplayChipTextCommmon(chips, money);
    const int64 whole = WholeUnits(chips, money);
    if (full_size) return NumberText(whole, "#,0");
    return InEnglish() ? GetKRVMoneyEN(whole) : GetKRVPrizeMoney(whole);
}

std::string DisplayBBChipText(int64 chips, int64 big_blind, bool point) {
    if (big_blind <= 0) return "-";
    const std::string unit = (point ? "." : "") + engine::Terms::Text("common_bb");
    if (chips == 0) return "0" + unit;
    // Without the sign, so that the floor below works on the size alone: 4 chips at a big blind of
    // 100 are 0.04 and read 0.1, and -4 reads -0.1. 150 chips read 1.5, and 300 read 3.
    const Decimal stack = Decimal(Magnitude(chips)) / big_blind;
    const bool whole = stack == stack.Cut();
    // There is something left, and it must not read as nothing.
    const Decimal shown = std::max(stack, Decimal(1) / 10);
    return WithSign(chips, NumberText(shown, whole ? "N0" : "N1")) + unit;
}

// --- Parts

std::string GetUnitString(NumberUnit unit) {
    struct Words {
        const char *ko, *sc, *tc, *other;
    };
    constexpr Words kWords[kMyriadUnits] = {{"경", "京", "京", "京"},
                                            {"조", "兆", "兆", "兆"},
                                            {"억", "亿", "億", "億"},
                                            {"만", "万", "萬", "万"}};
    // TwoUnits relies on the empty answer for the number after the last unit.
    if (size_t(unit) >= std::size(kWords)) return {};
    const Words& words = kWords[size_t(unit)];
    const std::string_view language = engine::Terms::Current().name;
    return language == "KO"   ? words.ko
           : language == "SC" ? words.sc
           : language == "TC" ? words.tc
                              : words.other;
}

std::string GetKRVMoney(int64 chips) { return WithSign(chips, TwoUnits(Magnitude(chips))); }
std::string GetKRVMoneyEN(int64 chips) { return English(chips, "#,0"); }
std::string GetKRVPrizeMoney(int64 chips) { return WithSign(chips, FourDigits(Magnitude(chips))); }

std::string GetKRVBountyMoney(int64 chips) {
    // Outside English only the largest unit is left, cut off: 19,999 reads as 1 of the 10,000
    // unit.
    return InEnglish() ? English(chips, "0") : WithSign(chips, OneUnit(Magnitude(chips)));
}

int64 GetChipsFromKRVMoneyString(std::string_view text) {
    const bool negative = text.starts_with('-');
    Decimal sum, number;
    while (!text.empty()) {
        const char32_t character = engine::TakeCharacter(text);
        // Digits gather until a unit closes them: 1億 2345萬 gives 100,000,000 + 23,450,000 =
        // 123,450,000. Spaces and commas are passed over, and only the unit words of the current
        // language count.
        if (character >= '0' && character <= '9') number = number * 10 + int(character - '0');
        for (int unit = 0; unit < kMyriadUnits; ++unit) {
            if (engine::Characters(Word(unit))[0] != character) continue;
            sum += number * kMyriadSizes[unit];
            number = 0;
        }
    }
    sum += number;
    return (negative ? -sum : sum).ToInteger();
}

// --- Other sums

std::string GetMoneyUnit(int32 cents) { return "$ " + NumberText(Decimal(cents) / 100, "#,0.00"); }

int64 Calc_jackpot_prize(int32 rate, int64 accumulated_prize) {
    // The rate counts ten-thousandths: 250 of 1,000,000 gives 25,000.
    return (Decimal(accumulated_prize) * rate / 10'000).ToInteger();
}

// --- What is played for

MoneyType GetMoneyType(int game) {
    constexpr int kForPokerChips[] = {4, 10, 103, 105, 106, 204, 205};
    return std::count(std::begin(kForPokerChips), std::end(kForPokerChips), game) ? MoneyType::Poker_Chip
                                                                                  : MoneyType::Gold;
}

MoneyType GetGameType(int game) {
    // Asked first, because 4, 10, 204 and 205 are in both lists: here they are tournaments, while
    // GetMoneyType alone answers Poker_Chip.
    const bool tournament = (game >= 1 && game <= 4) || game == 10 || (game >= 201 && game <= 205);
    return tournament ? MoneyType::Tournament : GetMoneyType(game);
}

}  // namespace app
