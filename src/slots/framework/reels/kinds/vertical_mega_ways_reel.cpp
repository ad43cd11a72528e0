/*
 * Gives each result its own number of rows by changing the symbols' height while the window stays
 * as high as it is. The number is read again whenever the reel is set to its default position or
 * told to stop. Between idle and StopSpin new symbols get random heights from symbolNumList; after
 * that they get the result's. Places follow from the heights, so sizes must be set first, then
 * SetPosition must run, and only then can resting places be asked for.
 */
#include "slots/framework/reels/kinds/vertical_mega_ways_reel.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/data/random.h"
#include "slots/framework/reels/symbol.h"

namespace slots {
namespace {

float HeightOf(const Symbol& symbol) { return symbol.GetObject().Size().y; }

}  // namespace

// The function is called at once and again for later results, so what it refers to must outlive
// the reel's use of it.
void VerticalMegaWaysReel::PreInitialize(std::function<int32()> func) {
    setSymbolNumFunc = std::move(func);
    ReadSymbolNum();
}

// A number that the reel can't show would leave its symbols without a height.
int32 VerticalMegaWaysReel::ResultRows() const {
    // With 7 main rows an answer of 9 becomes 7 and one of 0 becomes 1. The lower limit of 1 also
    // keeps the range valid for std::clamp.
    const int32 most = std::max(mainSymbolsLength, 1);
    return setSymbolNumFunc ? std::clamp(setSymbolNumFunc(), 1, most) : most;
}

void VerticalMegaWaysReel::OnInitialize() {
    if (!setSymbolNumFunc)
        engine::LogError("[VerticalMegaWaysReel][OnSlotMachineStart] setSymbolNumFunc is null.");
    if (reelSize.y > 0) symbolSize = {reelSize.x, reelSize.y / float(mainSymbolsLength)};
    // Sorting brings equal numbers together, which std::unique needs. Without duplicates each
    // number is one entry in the random choice.
    std::sort(symbolNumList.begin(), symbolNumList.end());
    symbolNumList.erase(std::unique(symbolNumList.begin(), symbolNumList.end()), symbolNumList.end());
    ReadSymbolNum();
    reservedSymbolSize = symbolSize;
    SetSymbol();
}

engine::Vec2 VerticalMegaWaysReel::SymbolSizeOf(int32 rows) const {
    // The column's height stays the same: with 7 main rows of 100, a result of 4 rows makes each
    // symbol 175 high.
    return {symbolSize.x, symbolSize.y * float(mainSymbolsLength) / float(std::max(rows, 1))};
}

void VerticalMegaWaysReel::FitToResult(Symbol& symbol) {
    symbol.GetObject().SetSize(SymbolSizeOf(symbolNum));
}

void VerticalMegaWaysReel::SetSymbol() {
    for (const engine::Ref<Symbol>& symbol : symbols) FitToResult(*symbol);
    SetPosition();
    // Calls the base version by name, because the override in this class calls SetSymbol and would
    // never return.
    VerticalReel::SetSymbolDefaultPosition();
}

void VerticalMegaWaysReel::SetPosition() {
    if (symbols.empty()) return;
    // The highest symbol's height stands for the hidden rows below the window. With 6 symbols of
    // 175, a half length of 1 and the window's bottom at 0, the valid area goes from -175 to 875,
    // and the base positions, half a symbol further in, are -87.5 and 787.5.
    const float top = HeightOf(*symbols.back());
    validBottomPositionY = validTopPositionY = ViewBottomPositionY() - top * float(SubSymbolsHalfLength());
    for (const engine::Ref<Symbol>& symbol : symbols) validTopPositionY += HeightOf(*symbol);
    baseBottomPositionY = validBottomPositionY + top / 2;
    baseTopPositionY = validTopPositionY - top / 2;
}

// A high symbol leaves when nothing of it can be seen any more, and the one that comes to rest below the
// window stays.
bool VerticalMegaWaysReel::IsSymbolInValidArea(const Symbol& symbol, int32 spinDirection) const {
    if (spinDirection > 0) return VerticalReel::IsSymbolInValidArea(symbol, spinDirection);
    const float hidden = float(SubSymbolsHalfLength()) - 0.5f;  // rows down to the lowest one's middle
    // With a half length of 1, a symbol 350 high and the highest one 100 high, reach is 175 + 50.
    // The symbol goes once its middle is more than 225 below the window's edge.
    const float reach = HeightOf(symbol) / 2 + HeightOf(*symbols.back()) * hidden;
    return CalculatePositionY(symbol) >= ViewBottomPositionY() - reach;
}

float VerticalMegaWaysReel::GetSymbolLocalPositionY(int32 index) const {
    // Adds whole heights to the middle of the lowest place, which is exact for symbols of one
    // height. An index past the end answers the highest symbol's place.
    float y = baseBottomPositionY;
    for (int32 i = 1; i <= index && i < int32(symbols.size()); ++i) y += HeightOf(*symbols[size_t(i)]);
    return y;
}

void VerticalMegaWaysReel::SetSymbolDefaultPosition() {
    ReadSymbolNum();
    SetSymbol();
}

engine::Routine VerticalMegaWaysReel::OnIdleState() {
    isSetSymbolNum = false;
    return VerticalReel::OnIdleState();
}

void VerticalMegaWaysReel::StopSpin(int32 stopIndex, int32 nudgeCount, float late) {
    // The rows are read before the base class handles the stop, so the function must already
    // answer for the new result.
    ReadSymbolNum();
    isSetSymbolNum = true;
    VerticalReel::StopSpin(stopIndex, nudgeCount, late);
}

int32 VerticalMegaWaysReel::RowsOfNewSymbol() const {
    if (isSetSymbolNum || symbolNumList.empty()) return symbolNum;
    return symbolNumList[size_t(engine::RandomInteger(0, int64(symbolNumList.size())))];
}

void VerticalMegaWaysReel::Next(SymbolVisualType visualType, int32 visualIndex) {
    BaseReel::Next();
    // Taken after the base class has changed the list; two symbols at least are needed. The size
    // is set before the position, as the middles lie half of both heights apart: 137.5 for 175 and
    // 100.
    Symbol &added = *symbols.back(), &neighbour = *symbols[symbols.size() - 2];
    added.GetObject().SetSize(SymbolSizeOf(RowsOfNewSymbol()));
    SetSymbolLocalPosition(added,
                           CalculatePositionY(neighbour) + (HeightOf(neighbour) + HeightOf(added)) / 2);
    added.SetVisual(visualType, visualIndex);
}

void VerticalMegaWaysReel::Prev(SymbolVisualType visualType, int32 visualIndex) {
    BaseReel::Prev();
    Symbol &added = *symbols.front(), &neighbour = *symbols[1];
    added.GetObject().SetSize(SymbolSizeOf(RowsOfNewSymbol()));
    SetSymbolLocalPosition(added,
                           CalculatePositionY(neighbour) - (HeightOf(neighbour) + HeightOf(added)) / 2);
    added.SetVisual(visualType, visualIndex);
}

// What lies above the window is replaced at once by symbols of the result's height. The lowest of them comes
// to rest in the lowest hidden row.
engine::Routine VerticalMegaWaysReel::OnSlowdownState() {
    SetSlowDownStateStartSymbolVisual();
    reelStrip.Jump(stopIndexOnReelStrip + NudgeCount + currentSpinDirection * PassStripCount -
                   AllSymbolsLength());
    // Finds the lowest symbol whose lower edge is above the window, or else takes the last one.
    // With the window's top at 700, a symbol 100 high with its middle at 750 is still passed over.
    size_t first = 0;
    while (first + 1 < symbols.size() &&
           CalculatePositionY(*symbols[first]) <= ViewTopPositionY() + HeightOf(*symbols[first]) / 2)
        ++first;
    for (size_t i = first; i < symbols.size(); ++i) {
        reelStrip.Next();
        const ReelStripItem item = reelStrip.GetInfo(GetNewSymbolIndex(reelStrip.CurrentIndex()));
        Symbol& symbol = ChangeSymbol(int32(i), item.id);
        symbol.SetValue(item.value);
        OnSymbolAdded.Raise(symbol, reelStrip.CurrentIndex());
        FitToResult(symbol);
        // The new height moves the edges, so each symbol is set onto the one below it again.
        if (i > 0) {
            const Symbol& below = *symbols[i - 1];
            SetSymbolLocalPosition(symbol,
                                   CalculatePositionY(below) + (HeightOf(below) + HeightOf(symbol)) / 2);
        }
        symbol.SetVisual(swapVisualOnSlowdown, defaultVisualIndex);
    }
    // The middle of the lowest hidden row. With 4 rows of 175, a half length of 1 and the window's
    // bottom at 0 it is -87.5, so a first symbol at 800 travels -887.5 before slowdownRelativeY is
    // added.
    const float stopBottom = ViewBottomPositionY() - RowHeight() * (float(SubSymbolsHalfLength()) - 0.5f);
    co_await MoveReel(stopBottom - CalculatePositionY(*symbols[first]) +
                          InRows(slowdownRelativeY) * float(-currentSpinDirection),
                      slowdownDuration - overTime - swapSymbolIntervalForSpinStop, slowdownAnimationCurve,
                      swapVisualOnSlowdown);
    PassStripCount = 0;
    SetSlowDownStateEndSymbolVisual();
}

}  // namespace slots
