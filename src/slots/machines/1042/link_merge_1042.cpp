/*
 * Turns the server's flat list of numbers into groups of cells and payout records for a grid of
 * five columns and three rows. Both readers skip the leading values, decode bit masks into cells
 * and keep only those that GetMergeSymbol accepts as a rectangle. GetMergeSymbolPos reads every
 * later value as a mask, while SetResultMerge reads records of varying length, so each fits its
 * own layout of the list.
 */
#include "slots/machines/1042/link_merge_1042.h"

#include <algorithm>

#include "slots/kit/cells.h"

namespace slots::machine1042 {

constexpr size_t EXTRA_INDEX_START = 2;  // before it stand pot and gauge
constexpr Cells kCells{5, 3};

// Bit n stands for cell n, so 35 gives cells 0, 1 and 5. The cells come out in rising order, on
// which comparisons of whole lists rely.
static std::vector<int32> GetConvertPos(int64 mask) {
    std::vector<int32> cells;
    for (int32 cell = 0; cell < kCells.Count(); ++cell)
        if (mask >> cell & 1) cells.push_back(cell);
    return cells;
}

std::optional<MergeSymbolInfo> LinkMerge1042::GetMergeSymbol(const std::vector<int32>& cells) {
    if (cells.empty()) return {};
    // Takes the lowest and highest cell as opposite corners, then checks columns and count. Cells
    // 0, 1, 5 and 6 make a full 2 by 2; 0, 1 and 6 span the same square but are one short, so they
    // are refused.
    const auto [first, last] = std::minmax_element(cells.begin(), cells.end());
    const MergeSymbolInfo info{kCells.Column(*first), kCells.Row(*first),
                               kCells.Column(*last) - kCells.Column(*first) + 1,
                               kCells.Row(*last) - kCells.Row(*first) + 1};
    const bool fits = std::all_of(cells.begin(), cells.end(), [&](int32 cell) {
        return kCells.Column(cell) >= info.column && kCells.Column(cell) < info.column + info.columns;
    });
    const bool isFull = fits && info.Count() == int32(cells.size());
    return isFull && (info.rows > 1 || info.columns <= 3) ? std::optional(info) : std::nullopt;
}

std::vector<std::vector<int32>> LinkMerge1042::GetMergeSymbolPos(const std::vector<int64>& extras) {
    std::vector<std::vector<int32>> groups;
    for (size_t i = EXTRA_INDEX_START; i < extras.size(); ++i)
        if (std::vector<int32> cells = GetConvertPos(extras[i]); GetMergeSymbol(cells))
            groups.push_back(std::move(cells));
    return groups;
}

// A record's second value is 0 or 1 where prizes follow, and else the symbol that pays.
std::vector<ResultSymbolInfo> LinkMerge1042::SetResultMerge(const std::vector<int64>& extras) {
    const auto holdsPrizes = [](int64 value) { return value == 0 || value == 1; };
    std::vector<ResultSymbolInfo> results;
    // Where those come first, the first one's look is all of theirs.
    const bool isShared = extras.size() > EXTRA_INDEX_START + 1 && holdsPrizes(extras[EXTRA_INDEX_START + 1]);
    // A plain record is mask, symbol and coins. One with prizes is mask, look, number of prizes,
    // then an id and a value for each: 3, 0, 2, 14, 500, 7, 40 is a piñata on cells 0 and 1 with
    // two prizes. A list that breaks off ends the reading early.
    for (size_t i = EXTRA_INDEX_START; i + 2 < extras.size();) {
        ResultSymbolInfo result{.pos = GetConvertPos(extras[i])};
        if (!holdsPrizes(extras[i + 1])) {
            result.value = extras[i + 2];
            i += 3;
        } else {
            result.visualIndex = int32(isShared ? extras[EXTRA_INDEX_START + 1] : extras[i + 1]);
            int64 left = extras[i + 2];
            for (i += 3; left > 0 && i + 1 < extras.size(); i += 2, --left)
                result.symbolList.push_back({extras[i], extras[i + 1]});
        }
        // Checked only after the record has been read, so that a refused one still moves the index
        // to the next.
        if (GetMergeSymbol(result.pos)) results.push_back(std::move(result));
    }
    // Plain payouts come first, then opened ones with the normal look before the super, smaller
    // before larger, and last by first cell.
    const auto key = [](const ResultSymbolInfo& result) {
        return std::tuple(!result.symbolList.empty(), result.visualIndex, result.pos.size(),
                          result.pos.front());
    };
    std::stable_sort(results.begin(), results.end(),
                     [&](const auto& a, const auto& b) { return key(a) < key(b); });
    return results;
}

int32 LinkMerge1042::GetAvailableJackpots(size_t cells) {
    constexpr struct {
        // Rows run from large to small and the first match wins: nine cells give 7, and fewer than
        // four give 0.
        size_t cells;
        int32 prizes;
    } kMost[] = {{15, 9}, {10, 8}, {8, 7}, {6, 6}, {4, 5}};
    for (const auto& row : kMost)
        if (cells >= row.cells) return row.prizes;
    return 0;
}

int32 LinkMerge1042::GetJackpotGrade(int64 id) {
    constexpr int64 jackpotIdGap = 14, kGrades = 4;
    // Ids 14 to 17 become grades 0 to 3, the order of the names in OnResultMergePress.
    return id >= jackpotIdGap && id < jackpotIdGap + kGrades ? int32(id - jackpotIdGap) : -1;
}

}  // namespace slots::machine1042
