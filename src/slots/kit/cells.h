#pragma once

#include <functional>
#include <string>
#include <vector>

#include "slots/framework/reels/reel_group.h"

namespace slots {

// The cells of a grid as the server counts them: row by row from the top left. Reels count their rows from
// the bottom.
struct Cells {
    int32 columns = 5, rows = 3;

    int32 Count() const { return columns * rows; }
    bool Contains(int64 cell) const { return cell >= 0 && cell < Count(); }
    int32 Column(int32 cell) const { return cell % columns; }
    int32 Row(int32 cell) const { return cell / columns; }  // 0 on top
    int32 MainRow(int32 cell) const { return rows - 1 - Row(cell); }
    int32 At(int32 column, int32 mainRow) const { return column + columns * (rows - 1 - mainRow); }
    // Column by column, each from the top: as most features walk.
    std::vector<int32> Downwards() const;

    static Cells Of(const ReelGroup& group) { return {group.Column(), group.mainSymbolsLength}; }
};

// What lies on a cell of the machine's reels, or of a LinkGrid; what is held there comes first. Nothing for a
// cell that the grid lacks.
engine::Ref<Symbol> SymbolOn(const ReelGroup& group, int64 cell);
// All of them, column by column from the top.
void ForEachSymbol(const ReelGroup& group, const std::function<void(Symbol&, int32 cell)>& call);
// Shows the chosen ones as hits, and dims the others.
void LightSymbols(const ReelGroup& group, const std::function<bool(const Symbol&)>& isChosen);
// It swells for a moment.
void Pulse(Symbol& symbol);
// The ids of all cells.
std::vector<std::string> Board(const ReelGroup& group);
// Any number from 0 on, and always the same for this cell of such a board: what it decides is still there for
// a player who comes back.
int64 SteadyRoll(const std::vector<int32>& syms, int32 cell);

}  // namespace slots
