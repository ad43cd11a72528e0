#pragma once

#include <functional>

#include "slots/framework/reels/symbols/ids.h"
#include "slots/framework/reels/vertical_reel.h"

namespace slots {

// A reel of constant height with another number of rows in each spin: the machine says how many, and the
// symbols are as high as that leaves them. Until a result is known, symbols of all heights rush by.
class VerticalMegaWaysReel : public VerticalReel {
public:
    // Answers the rows of the present or coming result. Needed before the machine starts.
    void PreInitialize(std::function<int32()> func);
    void SetSymbol();  // all symbols, for the present rows
    void StopSpin(int32 stopIndexOnReelStrip, int32 nudgeCount, float overTime) override;
    float GetSymbolLocalPositionY(int32 index) const override;
    engine::Vec2 SymbolSizeOf(int32 rows) const;
    int32 ResultRows() const override;

    engine::Vec2 reelSize;    // of the window; 0: as large as its cells make it
    IndexList symbolNumList;  // the numbers of rows that it can show

protected:
    void OnInitialize() override;
    engine::Routine OnIdleState() override;
    engine::Routine OnSlowdownState() override;
    void SetValidArea() override { SetPosition(); }
    void SetSymbolDefaultPosition() override;
    using VerticalReel::Next;
    using VerticalReel::Prev;
    void Next(SymbolVisualType visualType, int32 visualIndex) override;
    void Prev(SymbolVisualType visualType, int32 visualIndex) override;
    void BeforeMoveStep() override { SetPosition(); }
    bool IsSymbolInValidArea(const Symbol& symbol, int32 spinDirection) const override;
    int32 ShownRows() const override { return symbolNum; }
    float RowHeight() const override { return SymbolSizeOf(symbolNum).y; }
    void FitToResult(Symbol& symbol) override;

private:
    void SetPosition();  // where symbols may be, from the heights of those that it has
    int32 RowsOfNewSymbol() const;
    void ReadSymbolNum() { symbolNum = ResultRows(); }

    int32 symbolNum = 0;
    bool isSetSymbolNum = false;  // the rows of the coming stop are known
    std::function<int32()> setSymbolNumFunc;
    EXPOSE(VerticalMegaWaysReel, reelSize, symbolNumList)
};

}  // namespace slots
