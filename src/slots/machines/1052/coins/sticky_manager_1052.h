#pragma once

#include <map>

#include "slots/framework/reels/base_reel.h"
#include "slots/kit/cells.h"

namespace slots::machine1052 {

class SlotMachine1052;

// What lies on the machine's reels while they spin: coins that stay, and high tide's wilds. The server
// decides which; its last result counts.
class StickyManager1052 : public engine::Component {
public:
    void Initialize(SlotMachine1052& slotMachine) { machine = slotMachine; }

    // --- The board of another feature or bet
    void SetSticky();  // holds what the server holds
    void Clear();
    // High tide's wilds. Hidden, they wait for ShowWild.
    void LayWilds(bool hidden);
    void ShowWild(SymbolPosition cell);

    // --- A spin
    void Rest();                          // nothing is lit or dim any more
    void UpdateStickySymbolBefore();      // of the base game: every coin has one spin less
    void UpdateStickySymbol();            // its result has come
    void OnAppear(const BaseReel& reel);  // the reel has found its place
    void OnSticky(int32 reelIndex);       // it rests
    void ScaleDown();                     // all rest
    bool IsFull(int32 reelIndex) const;   // of coins

private:
    ReelGroup& Group() const;
    Symbol& Hold(int32 cell, const std::string& id);
    void Release(int32 cell);
    void Refresh(int32 cell);
    bool IsWildStickyHitSymbol(int32 cell) const;  // a cell of high tide's pattern
    bool IsStickyEnable(int32 cell) const;

    engine::Ref<SlotMachine1052> machine;
    std::map<int32, engine::Ref<Symbol>> held;  // by cells
    EXPOSE(StickyManager1052)
};

}  // namespace slots::machine1052
