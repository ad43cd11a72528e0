/*
 * Puts sticky symbols on the reels of the group in play and remembers them by cell. The map and
 * the reels change together: Hold adds to both, Release takes from both. Move doesn't shift a
 * symbol to another cell but releases it, holds a new one there and lets that slide in from the
 * old position.
 */
#include "slots/kit/held_symbols.h"

#include "engine/anim/tween.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

ReelGroup& HeldSymbols::Group() const {
    return *GetObject().GetAbove<SlotMachine>()->MainMachine().GetReelGroup();
}

Symbol& HeldSymbols::Hold(int32 cell, const std::string& id) {
    Symbol* const before = On(cell);
    // The same id again keeps the symbol that is there, and whatever state it has. Another id
    // replaces it.
    if (before && before->symbolID == id) return *before;
    Release(cell);
    const Cells cells = Cells::Of(Group());
    Symbol& symbol = Group().GetReel(cells.Column(cell))->AddStickyMainSymbol(cells.MainRow(cell), id);
    // Neither a win nor the next spin takes its frame away.
    symbol.AddSubstituteVisual({SymbolVisualType::Idle, 0}, {SymbolVisualType::Sticky, 0});
    held[cell] = symbol;
    return symbol;
}

Symbol* HeldSymbols::On(int32 cell) const {
    const auto found = held.find(cell);
    return found == held.end() ? nullptr : found->second.Get();
}

std::vector<int32> HeldSymbols::All() const {
    std::vector<int32> cells;
    for (const auto& [cell, symbol] : held) cells.push_back(cell);
    return cells;
}

engine::Routine HeldSymbols::Move(int32 from, int32 to, float seconds) {
    const Symbol* const moved = On(from);
    if (!moved || from == to) co_return;
    const engine::Vec2 start = moved->GetObject().WorldPosition();
    // Copied now, since the Release below takes the old symbol off its reel and `moved` must not
    // be read after it.
    const std::string id = moved->symbolID, value = moved->extraValue;
    // A goal off the board has no cell to hold it. The symbol then stays in `from`, where Hold
    // returns the very same one, and is released once it has slid out.
    const bool leaves = !Cells::Of(Group()).Contains(to);
    const int32 cell = leaves ? from : to;
    if (!leaves) Release(from);
    Symbol& symbol = Hold(cell, id);
    symbol.SetValue(value);
    engine::Object& object = symbol.GetObject();
    const engine::Vec2 rest = object.WorldPosition();
    // Hold has placed it at its goal, which `rest` has noted. It goes back to the old position so
    // that the slide starts there.
    object.SetWorldPosition(start);
    const engine::Vec2 away =
        start - engine::Vec2{object.ToWorld().Apply(object.Area().Size()).x - start.x, 0};
    co_await Animate(symbol, engine::Tween::World(leaves ? away : rest),
                     {.seconds = seconds, .ease = engine::Ease::InOutQuad});
    if (leaves) Release(cell);
}

void HeldSymbols::Release(int32 cell) {
    // A cell that holds nothing is left alone, so callers needn't ask first.
    if (held.erase(cell) == 0) return;
    const Cells cells = Cells::Of(Group());
    Group().GetReel(cells.Column(cell))->RemoveStickyMainSymbol(cells.MainRow(cell), true);
}

void HeldSymbols::ReleaseAll() {
    // All returns a copy of the cells, because Release erases from the map that would otherwise be
    // walked here.
    for (const int32 cell : All()) Release(cell);
}

void HeldSymbols::Rest() {
    for (const auto& [cell, symbol] : held)
        if (symbol) symbol->SetVisual(SymbolVisualType::Sticky);
}

}  // namespace slots
