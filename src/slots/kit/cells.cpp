/*
 * Finds, lights and lists the symbols of a reel grid by the server's cell numbers. SymbolOn turns
 * a cell into a reel and a row; ForEachSymbol and Board look up through it, and LightSymbols
 * builds on ForEachSymbol.
 */
#include "slots/kit/cells.h"

#include <random>

#include "engine/anim/tween.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

// With 5 columns and 3 rows: 0, 5, 10, then 1, 6, 11, and so on up to 14.
std::vector<int32> Cells::Downwards() const {
    std::vector<int32> cells;
    for (int32 column = 0; column < columns; ++column)
        for (int32 row = 0; row < rows; ++row) cells.push_back(column + columns * row);
    return cells;
}

engine::Ref<Symbol> SymbolOn(const ReelGroup& group, int64 cell) {
    const Cells cells = Cells::Of(group);
    // Checked in 64 bits before the cell is narrowed, so a huge number can't wrap round into the
    // grid.
    if (!cells.Contains(cell)) return {};
    // On a 5 by 3 grid, cell 12 is column 2 in the lowest row: reel 2, main row 0.
    return group.GetReel(cells.Column(int32(cell)))->GetMainSymbol(cells.MainRow(int32(cell)), true);
}

void ForEachSymbol(const ReelGroup& group, const std::function<void(Symbol&, int32 cell)>& call) {
    for (const int32 cell : Cells::Of(group).Downwards())
        if (const engine::Ref<Symbol> symbol = SymbolOn(group, cell)) call(*symbol, cell);
}

void LightSymbols(const ReelGroup& group, const std::function<bool(const Symbol&)>& isChosen) {
    ForEachSymbol(group, [&](Symbol& symbol, int32) {
        symbol.SetVisual(isChosen(symbol) ? SymbolVisualType::Hit : SymbolVisualType::Disable);
    });
}

void Pulse(Symbol& symbol) {
    engine::Sequence()
        .Then(symbol, engine::Tween::Scale(1.14f), {.seconds = 0.1, .ease = engine::Ease::OutQuad})
        .Then(symbol, engine::Tween::Scale(1), {.seconds = 0.25, .ease = engine::Ease::InOutQuad})
        .Start(symbol);
}

std::vector<std::string> Board(const ReelGroup& group) {
    std::vector<std::string> ids;
    for (int32 cell = 0; cell < Cells::Of(group).Count(); ++cell) {
        const engine::Ref<Symbol> symbol = SymbolOn(group, cell);
        // A cell without a symbol gets an empty id, so an index in the list stays the cell's
        // number.
        ids.push_back(symbol ? symbol->symbolID : std::string());
    }
    return ids;
}

int64 SteadyRoll(const std::vector<int32>& syms, int32 cell) {
    std::vector<int32> seed = syms;
    seed.push_back(cell);
    // The C++ standard fixes the results of both seed_seq and mt19937, so equal input gives the
    // same number on every platform. The cell is part of the seed, which lets cells of one board
    // differ.
    std::seed_seq mix(seed.begin(), seed.end());
    return int64(std::mt19937(mix)());
}

}  // namespace slots
