/*
 * Finds scatters on the main reels, turns them into wilds that stay, and rebuilds such wilds when
 * a game is entered again. The spin data is changed first, so that a new wild lands as a scatter;
 * GetScatterPos then collects the landed ones in a bit mask, and the animation walks through that
 * mask.
 */
#include "slots/kit/sticky_scatters.h"

#include "engine/data/random.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/cells.h"

namespace slots {

// Looked up from the machine above, so this has to be placed somewhere below a SlotMachine.
ReelGroup& StickyScatters::Group() const { return *GetObject().GetAbove<SlotMachine>()->MainReelGroup(); }

void StickyScatters::ModifySpinDataForFreeSpins(SpinData& spinData) const {
    const Cells cells = Cells::Of(Group());
    const auto number = [](const std::string& id) { return int32(std::atoi(id.c_str())); };
    for (int32 cell = 0; cell < std::min(cells.Count(), int32(spinData.syms.size())); ++cell) {
        int32& symbol = spinData.syms[size_t(cell)];
        // Under a wild that stays, the reel gets a random ordinary symbol, so that no scatter is
        // found there again.
        if (Group().GetReel(cells.Column(cell))->IsStickyMainSymbol(cells.MainRow(cell)) &&
            !otherSymbolIDs.empty())
            symbol = number(otherSymbolIDs[size_t(engine::RandomInteger(0, int64(otherSymbolIDs.size())))]);
        else if (symbol == number(wild2ID))
            symbol = number(sctterID);
    }
}

uint32_t StickyScatters::GetScatterPos() const {
    uint32_t mask = 0;
    const ReelGroup& group = Group();
    for (int32 column = 0; column < group.Column(); ++column)
        for (int32 row = 0; row < group.Row(); ++row) {
            const auto symbol = group.GetReel(column)->GetMainSymbol(row, true);
            // With 3 rows, column 2 and row 1 make bit 7. The mask has 32 bits, so the reels may
            // have no more than 32 cells.
            if (symbol && symbol->isScatter) mask |= 1u << (column * group.Row() + row);
        }
    return mask;
}

engine::Routine StickyScatters::StickyScatterToWildAnimation(std::string stickySymbolID, uint32_t scatterPos,
                                                             OnTurned onTurned, float delay) {
    if (scatterPos == 0) co_return;
    if (delay > 0) co_await engine::Seconds(delay);
    const int32 rows = Group().Row();
    for (int32 bit = 0; bit < Group().Column() * rows; ++bit) {
        if (((scatterPos >> bit) & 1) == 0) continue;
        BaseReel& reel = *Group().GetReel(bit / rows);
        Symbol& wild = reel.AddStickyMainSymbol(bit % rows, stickySymbolID);
        // The symbol beneath becomes the same wild, so the cell doesn't change when the sticky one
        // is taken off.
        reel.ChangeMainSymbol(bit % rows, stickySymbolID);
        if (onTurned) onTurned(wild, bit / rows, bit % rows);
        // A pause after each one makes them turn one by one, column by column from the top bit of
        // the order down to its last.
        co_await engine::Seconds(stickyDelay);
    }
    co_await engine::Seconds(stickyDuration);
}

// A wild that only lay beside the scatters doesn't stay.
void StickyScatters::KeepWilds(bool areTurned) {
    const ReelGroup& group = Group();
    for (int32 column = 0; column < group.Column(); ++column)
        for (int32 row = 0; row < group.Row(); ++row) {
            BaseReel& reel = *group.GetReel(column);
            const Symbol& symbol = *reel.GetMainSymbol(row);
            // Turned ones are known by being wild; before that only scatters count, and other
            // symbols are left alone.
            if (areTurned ? !symbol.isWild : !symbol.isScatter) continue;
            // Changed first, because the sticky symbol is then added without an id of its own.
            if (!areTurned) reel.ChangeMainSymbol(row, wild1ID);
            reel.AddStickyMainSymbol(row).SetVisual(SymbolVisualType::Idle);
        }
}

void StickyScatters::ReleaseAll() {
    for (int32 column = 0; column < Group().Column(); ++column)
        Group().GetReel(column)->RemoveAllStickySymbols(true);
}

}  // namespace slots
