#pragma once

#include <optional>
#include <string>
#include <vector>

#include "net/packets/core/types.h"
#include "slots/framework/base/types.h"

namespace slots {

// Small calculations that all machines share.
//
// The server's grids (`syms`) run row by row from the top, while rows of reels count from the bottom. A mask
// has a bit for each cell of such a grid.
class SlotMachineUtils {
public:
    static WinGrade GetWinGrade(int64 winCoins, int64 totalBet);

    // What the server sends, for the player to read, and back.
    inline static double exchangeRate = 0;
    static int64 CurrencyExchange(int64 value);
    static int64 ReverseCurrencyExchange(int64 value);
    static std::string ShortCoins(int64 coins);  // so exchanged, as "12.5K"

    static SymbolPosition ConvertIndexToSymbolPosition(int32 symbolIndex, int32 columns, int32 rows);
    static int32 ConvertSymbolPositionToIndex(SymbolPosition position, int32 columns, int32 rows);
    // Ordered by reels, each from the top.
    static std::vector<SymbolPosition> ConvertBinaryPosAsSymbolPos(int32 columns, int32 rows,
                                                                   int64 binaryPos);
    // The mask of the cells that aren't 0.
    static int64 ConvertSymbolIndexesToBinaryPos(const std::vector<int32>& indexes);

    // Nothing for a cell that the grid lacks. The row counts from the bottom.
    static std::optional<std::string> ConvertSymbolIDFromSyms(const std::vector<int32>& syms, int32 columns,
                                                              int32 rows, int32 column, int32 row);
    // The ids of each reel from the top; nothing for a grid that lacks cells.
    static std::vector<std::vector<std::string>> ConvertSymsToList(const std::vector<int32>& syms,
                                                                   int32 columns, int32 rows);
    // From reels whose ids stand from the bottom up, so it doesn't undo ConvertSymsToList.
    static std::vector<std::string> ConvertListToSyms(const std::vector<std::vector<std::string>>& reels);

    // Sums and products of the server's amounts stay at the limit instead of running over.
    static int64 Add(int64 a, int64 b);
    static int64 Multiply(int64 a, int64 b);
};

}  // namespace slots
