/*
 * Grades wins against the bet, exchanges amounts, and translates between the server's grids, their
 * masks and rows of reels. The two conversions between index and position flip the rows in the
 * same way, so they must change together. The exchanges and ShortCoins share exchangeRate: until
 * it is set, both directions give 0.
 */
#include "slots/framework/info/slot_machine_utils.h"

#include <limits>

#include "engine/data/numbers.h"
#include "slots/framework/base/string_utils.h"

namespace slots {
namespace {

constexpr int64 kMost = std::numeric_limits<int64>::max(), kLeast = std::numeric_limits<int64>::min();

// Casting a double outside int64's range is undefined, so the limits step in shortly before 2^63,
// about 9.223e18. The negated test also sends NaN to kMost.
int64 CutToCoins(double value) {
    if (!(value < 9.2e18)) return kMost;
    return value > -9.2e18 ? int64(value) : kLeast;
}

// A shift by 64 or more is undefined, so the bit is tested first.
bool IsSet(int64 mask, size_t bit) { return bit < 64 && (uint64_t(mask) >> bit & 1); }

}  // namespace

WinGrade SlotMachineUtils::GetWinGrade(int64 winCoins, int64 totalBet) {
    constexpr std::pair<int64, WinGrade> kGrades[] = {{100, WinGrade::Epic},
                                                      {50, WinGrade::Mega},
                                                      {30, WinGrade::Huge},
                                                      {10, WinGrade::Big},
                                                      {5, WinGrade::Mini}};
    if (winCoins <= 0) return WinGrade::None;  // a bet of 0 would make it the highest
    // From the highest multiple down: a win of 1200 at a bet of 100 misses 10000, 5000 and 3000
    // but reaches 1000, so it is Big.
    for (const auto& [times, grade] : kGrades)
        if (winCoins >= Multiply(times, totalBet)) return grade;
    return WinGrade::Normal;
}

int64 SlotMachineUtils::CurrencyExchange(int64 value) {
    const double rate = exchangeRate;
    // A rate of 1 avoids the double, which can't hold every whole number above 2^53. Other results
    // lose their fraction: at 0.5, 3 becomes 1, and the way back gives 2.
    return rate == 1 ? value : CutToCoins(rate * double(value));
}

int64 SlotMachineUtils::ReverseCurrencyExchange(int64 value) {
    const double rate = exchangeRate;
    if (rate == 0) return 0;  // no machine has set it yet
    return rate == 1 ? value : CutToCoins(double(value) / rate);
}

std::string SlotMachineUtils::ShortCoins(int64 coins) {
    return StringUtils::ToGeneralKMB(CurrencyExchange(coins));
}

SymbolPosition SlotMachineUtils::ConvertIndexToSymbolPosition(int32 symbolIndex, int32 columns, int32 rows) {
    // With 5 columns and 3 rows, cell 7 is reel 2, row 3 - 1 - 1 = 1.
    return {symbolIndex % columns, rows - 1 - symbolIndex / columns};
}

int32 SlotMachineUtils::ConvertSymbolPositionToIndex(SymbolPosition position, int32 columns, int32 rows) {
    return columns * (rows - 1 - position.mainIndex) + position.reelIndex;
}

std::vector<SymbolPosition> SlotMachineUtils::ConvertBinaryPosAsSymbolPos(int32 columns, int32 rows,
                                                                          int64 binaryPos) {
    std::vector<SymbolPosition> positions;
    for (int32 column = 0; column < columns; ++column) {
        for (int32 row = 0; row < rows; ++row) {
            if (IsSet(binaryPos, size_t(column + row * columns)))
                positions.push_back({column, rows - 1 - row});
        }
    }
    return positions;
}

int64 SlotMachineUtils::ConvertSymbolIndexesToBinaryPos(const std::vector<int32>& indexes) {
    uint64_t mask = 0;
    // Stopping before bit 63 keeps the mask from turning negative. {0, 4, 0, 9} sets bits 1 and 3,
    // which makes 10.
    for (size_t i = 0; i < indexes.size() && i < 63; ++i)
        if (indexes[i] != 0) mask |= uint64_t(1) << i;
    return int64(mask);
}

std::optional<std::string> SlotMachineUtils::ConvertSymbolIDFromSyms(const std::vector<int32>& syms,
                                                                     int32 columns, int32 rows, int32 column,
                                                                     int32 row) {
    const int32 cell = ConvertSymbolPositionToIndex({column, row}, columns, rows);
    if (cell < 0 || size_t(cell) >= syms.size()) return {};
    return std::to_string(syms[size_t(cell)]);
}

std::vector<std::vector<std::string>> SlotMachineUtils::ConvertSymsToList(const std::vector<int32>& syms,
                                                                          int32 columns, int32 rows) {
    if (syms.size() < size_t(columns) * size_t(rows)) return {};
    std::vector<std::vector<std::string>> reels{size_t(columns)};
    for (size_t i = 0; i < size_t(columns) * size_t(rows); ++i)
        reels[i % size_t(columns)].push_back(std::to_string(syms[i]));
    return reels;
}

std::vector<std::string> SlotMachineUtils::ConvertListToSyms(
    const std::vector<std::vector<std::string>>& reels) {
    std::vector<std::string> syms;
    if (reels.empty()) return syms;
    // The first reel decides the number of rows; a shorter one fills its gaps with empty ids. {a,
    // b} and {c, d} give b, d, a, c.
    for (size_t row = reels.front().size(); row-- > 0;)
        for (const auto& reel : reels) syms.push_back(row < reel.size() ? reel[row] : std::string());
    return syms;
}

int64 SlotMachineUtils::Add(int64 a, int64 b) { return engine::CappedSum(a, b); }

int64 SlotMachineUtils::Multiply(int64 a, int64 b) { return engine::CappedProduct(a, b); }

}  // namespace slots
