#pragma once

#include "slots/kit/held_symbols.h"

namespace slots::machine1052 {

class LinkSymbol1052;
class SlotMachine1052;

// What lies on the machine's reels while they spin: coins that stay, and high tide's wilds. The server
// decides which; its last result counts.
class StickyManager1052 : public HeldSymbols {
public:
    void Initialize(SlotMachine1052& slotMachine) { machine = slotMachine; }

    // --- The board of another feature or bet
    void SetSticky();  // holds what the server holds
    void Clear() { ReleaseAll(); }
    // High tide's wilds. Hidden, they wait for ShowWild.
    void LayWilds(bool hidden);
    void ShowWild(SymbolPosition cell);

    // --- A spin
    void UpdateStickySymbolBefore();      // of the base game: every coin has one spin less
    void UpdateStickySymbol();            // its result has come
    void OnAppear(const BaseReel& reel);  // the reel has found its place
    void OnSticky(int32 reelIndex);       // it rests
    void ScaleDown();                     // all rest
    bool IsFull(int32 reelIndex) const;   // of coins

private:
    void HoldCoin(int32 cell, const std::string& id);
    void Refresh(int32 cell);
    LinkSymbol1052* CoinOn(int32 cell) const;      // null: none is held there
    bool IsWildStickyHitSymbol(int32 cell) const;  // a cell of high tide's pattern
    bool IsStickyEnable(int32 cell) const;

    engine::Ref<SlotMachine1052> machine;
    EXPOSE(StickyManager1052)
};

}  // namespace slots::machine1052
