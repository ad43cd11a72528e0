/*
 * Passes one request on to the reels or visible symbols of `reelGroup`, which has to be set before
 * a call. Most work runs through two walkers, one over the reels and one over their main rows,
 * with a small callback for the change itself. Wins are lit by the hit methods, which read rows
 * per column from a win or pick symbols by id or by flag. Where the rest is to be dimmed, that
 * comes first, since lighting and dimming write the same visual of a symbol and the last one
 * stays.
 */
#include "slots/framework/reels/reel_group_helper.h"

#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

// Each column below Column() needs a reel, as the pointer is dereferenced unchecked. Methods that
// take a reel index from outside ask GetReel themselves and test the answer.
void ReelGroupHelper::ForEachReel(const std::function<void(BaseReel&)>& call) const {
    for (int32 i = 0; i < reelGroup->Column(); ++i) call(*reelGroup->GetReel(i));
}

// Cells for which the reel answers no symbol are skipped, so callbacks get a real symbol and
// needn't test for one. The column isn't passed on, only the row.
void ReelGroupHelper::ForEachMainSymbol(bool includeStickySymbol,
                                        const std::function<void(Symbol&, int32 row)>& call) const {
    ForEachReel([&](BaseReel& reel) {
        for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
            if (const auto symbol = reel.GetMainSymbol(row, includeStickySymbol)) call(*symbol, row);
    });
}

// --- Wins

void ReelGroupHelper::Disable(bool includeStickySymbol) {
    // No types are excepted here, so symbols that are lit already are dimmed too. Callers
    // therefore run this before they light anything.
    SetVisualAllSymbols(SymbolVisualType::Disable, 0, includeStickySymbol);
}

// The outer index of hitSymbolPositions is the column, the inner values are rows: {{1}, {0, 2}}
// lights row 1 of column 0 and rows 0 and 2 of column 1.
void ReelGroupHelper::HitSymbols(const WinInfo& winInfo, PaylineIgnoreType ignore,
                                 SymbolVisualType visualType, int32 visualIndex, bool includeStickySymbol,
                                 bool disableOtherSymbols) {
    // Stands before the dimming, so that an ignored win leaves the board just as it was.
    if (Ignores(ignore, winInfo.feature)) return;
    if (disableOtherSymbols) Disable(includeStickySymbol);
    for (size_t column = 0; column < winInfo.hitSymbolPositions.size(); ++column) {
        const engine::Ref<BaseReel> reel = reelGroup->GetReel(int32(column));
        // Columns run from left to right, so the first one without a reel ends the walk.
        if (!reel) break;
        for (const int32 row : winInfo.hitSymbolPositions[column]) {
            const engine::Ref<Symbol> symbol = reel->GetMainSymbol(row, includeStickySymbol);
            if (!symbol) continue;
            // Writes into the parameter, so the index found on the first symbol serves the later
            // ones of this win too. If that symbol shows index 2, the whole win gets 2, whatever
            // the others showed.
            if (visualIndex == -1) visualIndex = symbol->GetVisual().index;
            symbol->SetVisual(visualType, visualIndex);
        }
    }
}

// Dims once for all wins and then passes false on, because dimming again for each win would put
// out those lit before it. Unlike with a single win, the board is dimmed even if every win turns
// out to be ignored. An index of -1 is passed by value, so each win looks up its own.
void ReelGroupHelper::HitAllSymbols(const SpinResult& spinResult, PaylineIgnoreType ignore,
                                    SymbolVisualType visualType, int32 visualIndex, bool includeStickySymbol,
                                    bool disableOtherSymbols) {
    if (disableOtherSymbols) Disable(includeStickySymbol);
    for (int32 i = 0; i < spinResult.GetWinInfoCountOfAllMachines(); ++i)
        HitSymbols(*spinResult.GetWinInfoFromAllMachines(i), ignore, visualType, visualIndex,
                   includeStickySymbol, false);
}

// Takes the wins of one machine only, but dims and lights the reels of this helper's group. The
// index chooses the wins, not the reels.
void ReelGroupHelper::HitAllSymbols(int32 machineIndex, const SpinResult& spinResult,
                                    PaylineIgnoreType ignore, SymbolVisualType visualType, int32 visualIndex,
                                    bool includeStickySymbol, bool disableOtherSymbols) {
    if (disableOtherSymbols) Disable(includeStickySymbol);
    for (int32 i = 0; i < spinResult.GetWinInfoCount(machineIndex); ++i)
        HitSymbols(*spinResult.GetWinInfo(machineIndex, i), ignore, visualType, visualIndex,
                   includeStickySymbol, false);
}

// With matches in rows 0 and 2 both are lit and the answer is 2. Without a reel at that index the
// answer is -1, yet the dimming has been done by then.
int32 ReelGroupHelper::HitSymbol(int32 reelIndex, const std::string& symbolId, int32 visualIndex,
                                 bool includeStickySymbol, bool disableOtherSymbols) {
    if (disableOtherSymbols) Disable(includeStickySymbol);
    const engine::Ref<BaseReel> reel = reelGroup->GetReel(reelIndex);
    int32 last = -1;
    for (int32 row = 0; reel && row < reel->mainSymbolsLength; ++row) {
        const engine::Ref<Symbol> symbol = reel->GetMainSymbol(row, includeStickySymbol);
        if (!symbol || symbol->symbolID != symbolId) continue;
        symbol->SetVisual(SymbolVisualType::Hit, visualIndex);
        last = row;
    }
    return last;
}

// The pointer to member names the flag to test, so one loop serves scatter, link and jackpot
// symbols. A negative onlyRow means all rows.
void ReelGroupHelper::Hit(bool Symbol::*kind, int32 visualIndex, bool includeStickySymbol, int32 onlyRow) {
    ForEachMainSymbol(includeStickySymbol, [&](Symbol& symbol, int32 row) {
        if (symbol.*kind && (onlyRow < 0 || row == onlyRow))
            symbol.SetVisual(SymbolVisualType::Hit, visualIndex);
    });
}

// Goes by the visual that was asked for, not by what a substitute shows in its place. A symbol
// asked for Hit counts as lit even if its substitute looks different.
bool ReelGroupHelper::IsAnySymbolLit() const {
    bool lit = false;
    ForEachMainSymbol(true, [&](const Symbol& symbol, int32) {
        lit |= symbol.GetVisual().visualType == SymbolVisualType::Hit;
    });
    return lit;
}

// Touches only symbols whose visual is Disable, so lit ones go on undisturbed.
void ReelGroupHelper::LightenDisabledSymbols() {
    ForEachMainSymbol(true, [](Symbol& symbol, int32) {
        if (symbol.GetVisual().visualType == SymbolVisualType::Disable)
            symbol.SetVisual(SymbolVisualType::Idle);
    });
}

void ReelGroupHelper::HitScatterSymbols(int32 visualIndex, bool includeStickySymbol) {
    Hit(&Symbol::isScatter, visualIndex, includeStickySymbol);
}
void ReelGroupHelper::HitScatterSymbols(int32 mainSymbolIndex, int32 visualIndex, bool includeStickySymbol) {
    // A negative row must stop here, since Hit would take it for all rows and light every scatter
    // symbol.
    if (mainSymbolIndex >= 0) Hit(&Symbol::isScatter, visualIndex, includeStickySymbol, mainSymbolIndex);
}
void ReelGroupHelper::HitLinkSymbols(int32 visualIndex, bool includeStickySymbol) {
    Hit(&Symbol::isLink, visualIndex, includeStickySymbol);
}
void ReelGroupHelper::HitJackpotSymbols(int32 visualIndex, bool includeStickySymbol) {
    Hit(&Symbol::isJackpot, visualIndex, includeStickySymbol);
}

// --- Looks

void ReelGroupHelper::SetVisualAllSymbols(SymbolVisualType visualType, int32 visualIndex,
                                          bool includeStickySymbol) {
    // The empty list selects the overload with exceptions, and excepts nothing.
    SetVisualAllSymbols(visualType, {}, visualIndex, includeStickySymbol);
}

void ReelGroupHelper::SetVisualAllSymbols(SymbolVisualType visualType,
                                          const std::vector<SymbolVisualType>& exceptTypes, int32 visualIndex,
                                          bool includeStickySymbol) {
    ForEachReel([&](BaseReel& reel) {
        reel.SetVisualAllSymbols(visualType, visualIndex, includeStickySymbol, exceptTypes);
    });
}

void ReelGroupHelper::SetVisualAllMainSymbols(SymbolVisualType visualType, int32 visualIndex,
                                              bool includeStickySymbol) {
    ForEachReel(
        [&](BaseReel& reel) { reel.SetVisualAllMainSymbols(visualType, visualIndex, includeStickySymbol); });
}

void ReelGroupHelper::SetVisualSymbolsAtReelIndex(int32 reelIndex, SymbolVisualType visualType,
                                                  int32 visualIndex, bool includeStickySymbol) {
    // An index without a reel is let pass without effect.
    if (const auto reel = reelGroup->GetReel(reelIndex))
        reel->SetVisualAllSymbols(visualType, visualIndex, includeStickySymbol);
}

void ReelGroupHelper::SetVisualSymbolsByID(const std::string& symbolID, SymbolVisualType visualType,
                                           int32 visualIndex, bool includeStickySymbol,
                                           bool ignoreSameVisualType) {
    ForEachMainSymbol(includeStickySymbol, [&](Symbol& symbol, int32) {
        if (symbol.symbolID != symbolID) return;
        // SetVisual starts a visual from its beginning even if it is shown already, so the flag
        // lets running ones go on. Only the type is compared: a symbol at Hit 0 stays at 0 when
        // Hit 1 is asked for.
        if (!ignoreSameVisualType || symbol.GetVisual().visualType != visualType)
            symbol.SetVisual(visualType, visualIndex);
    });
}

// Only fills the symbols' tables. What is on show changes with the next SetVisual, and symbols
// that come onto the reels later don't have the entry from here.
void ReelGroupHelper::SetAllSubstituteVisualSymbols(SymbolVisualInfo target, SymbolVisualInfo visual) {
    ForEachMainSymbol(true, [&](Symbol& symbol, int32) { symbol.AddSubstituteVisual(target, visual); });
}

// Clears the symbols' own substitutes, while those held globally by id go on working. A substitute
// on show stays until the next SetVisual.
void ReelGroupHelper::RemoveAllSubstituteVisualSymbols() {
    ForEachMainSymbol(true, [](Symbol& symbol, int32) { symbol.RemoveAllSubstituteVisuals(); });
}

// --- Reels

void ReelGroupHelper::RemoveAllStickySymbols() {
    ForEachReel([](BaseReel& reel) { reel.RemoveAllStickySymbols(true); });
}

// Each cell counts once at most: the flag decides which of two symbols on it is compared, not
// whether both are.
int32 ReelGroupHelper::GetCountBySymbolID(const std::string& symbolID, bool includeStickySymbol) const {
    int32 count = 0;
    ForEachMainSymbol(includeStickySymbol,
                      [&](Symbol& symbol, int32) { count += symbol.symbolID == symbolID; });
    return count;
}

void ReelGroupHelper::ChangeSymbolsWithCurrentReelStripIndex() {
    ForEachReel([](BaseReel& reel) {
        for (int32 i = 0; i < int32(reel.Symbols().size()); ++i) {
            // The strip's current index belongs to the lowest visible row, but the symbol list
            // begins SubSymbolsHalfLength() places below it. With current index 10 and a half
            // length of 2, symbol 0 gets item 8 and symbol 2 gets item 10. Near the strip's start
            // the index turns negative, which GetID wraps.
            const int32 index = reel.Strip().CurrentIndex() + i - reel.SubSymbolsHalfLength();
            reel.ChangeSymbol(i, reel.Strip().GetID(index));
        }
    });
}

// Like the two setters below, this writes to the reels of the present group only. A group given
// later through SetReelGroup keeps its own settings.
void ReelGroupHelper::SetTimeRateAll(float rate) {
    ForEachReel([=](BaseReel& reel) { reel.timeRate = rate; });
}
void ReelGroupHelper::SetKeepSpinning(bool isOn) {
    ForEachReel([=](BaseReel& reel) { reel.keepSpinning = isOn; });
}
void ReelGroupHelper::SetForceStop(bool isOn) {
    ForEachReel([=](BaseReel& reel) { reel.forceStop = isOn; });
}

}  // namespace slots
