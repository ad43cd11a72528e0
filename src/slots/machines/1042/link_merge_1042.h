#pragma once

#include <optional>
#include <vector>

#include "slots/framework/base/types.h"

namespace slots::machine1042 {

// The rectangle of cells that one piñata covers. Cells run row by row from the top.
struct MergeSymbolInfo {
    int32 column = 0, row = 0, columns = 1, rows = 1;
    int32 Count() const { return columns * rows; }
    friend bool operator==(const MergeSymbolInfo&, const MergeSymbolInfo&) = default;
};

struct SymbolInfo {
    int64 id = 0, value = 0;  // a prize, in coins
    friend bool operator==(const SymbolInfo&, const SymbolInfo&) = default;
};

// What a piñata pays as the link ends.
struct ResultSymbolInfo {
    std::vector<int32> pos;
    int64 value = 0;                     // of one that pays at once
    int32 visualIndex = 0;               // 1: a super one
    std::vector<SymbolInfo> symbolList;  // of one that is opened
};

// What the server's extras say of joined piñatas.
struct LinkMerge1042 {
    // Nothing for cells that no piñata can cover: they fill a rectangle, and three of a single row at most.
    static std::optional<MergeSymbolInfo> GetMergeSymbol(const std::vector<int32>& cells);
    static std::vector<std::vector<int32>> GetMergeSymbolPos(const std::vector<int64>& extras);
    // In the order in which they are paid: the small ones first.
    static std::vector<ResultSymbolInfo> SetResultMerge(const std::vector<int64>& extras);
    static int32 GetJackpotGrade(int64 id);           // -1: the prize is coins
    static int32 GetAvailableJackpots(size_t cells);  // so many prizes a piñata of that size may hold
};

}  // namespace slots::machine1042
