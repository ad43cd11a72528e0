/*
 * Keeps coins and wilds on their cells while the reels turn beneath them, as the machine's last
 * result tells. A base game spin first takes one from each badge; then UpdateStickySymbol goes by
 * the new result, OnAppear and OnSticky follow for the reels, and ScaleDown ends it. The result
 * must be in the machine's info before the later steps, as they read it for each cell. SetSticky
 * and LayWilds fill a whole board at once instead. Value, badge and wild mark reach a held coin
 * through Refresh.
 */
#include "slots/machines/1052/coins/sticky_manager_1052.h"

#include "engine/anim/tween.h"
#include "slots/machines/1052/coins/link_symbol_1052.h"
#include "slots/machines/1052/slot_machine_1052.h"

namespace slots::machine1052 {

static const std::string kWildSymbol = "10";

// In the base game the badge count decides. In other features any value but 0 holds the cell; the
// test isn't "above 0" because jackpots and wheels have negative values.
bool StickyManager1052::IsStickyEnable(int32 cell) const {
    const RespinInfo info = machine->Info1052().GetRespinInfo(cell);
    return machine->FeatureState() == FeatureKind::Normal ? info.BedgeCount > 0 : info.PayValue != 0;
}

bool StickyManager1052::IsWildStickyHitSymbol(int32 cell) const {
    const Cells cells = Cells::Of(Group());
    return machine->FeatureState() == FeatureKind::SuperFree &&
           machine->Info1052().IsWedge({cells.Column(cell), cells.MainRow(cell)});
}

// --- Holding

LinkSymbol1052* StickyManager1052::CoinOn(int32 cell) const {
    Symbol* const symbol = On(cell);
    return symbol ? LinkSymbol1052::Of(*symbol) : nullptr;
}

void StickyManager1052::HoldCoin(int32 cell, const std::string& id) {
    Hold(cell, id);
    // Once it goes, the same coin lies there without a badge.
    const Cells cells = Cells::Of(Group());
    Symbol& below = *Group().GetReel(cells.Column(cell))->GetMainSymbol(cells.MainRow(cell));
    if (LinkSymbol1052* const coin = LinkSymbol1052::Of(below)) coin->SetBadgeCount(0);
    // Comes last, since it works on the coin that Hold has just put on the cell.
    Refresh(cell);
}

void StickyManager1052::Refresh(int32 cell) {
    LinkSymbol1052* const coin = CoinOn(cell);
    if (!coin) return;
    const RespinInfo info = machine->Info1052().GetRespinInfo(cell);
    coin->Show(info.PayValue);
    coin->SetBadgeCount(info.BedgeCount);
    coin->SetWild(IsWildStickyHitSymbol(cell));
    // Show does nothing on a wheel, so it has to be set running by itself.
    if (info.IsWheel()) coin->OnWheelStart();
}

// In the base game, what lies there may be a coin of another bet.
void StickyManager1052::SetSticky() {
    const bool isBase = machine->FeatureState() == FeatureKind::Normal;
    const Cells cells = Cells::Of(Group());
    for (int32 cell = 0; cell < cells.Count(); ++cell) {
        if (!IsStickyEnable(cell)) continue;
        const engine::Ref<Symbol> symbol = SymbolOn(Group(), cell);
        const RespinInfo info = machine->Info1052().GetRespinInfo(cell);
        // Outside the base game a coin on the reel is held under its own id. In the base game that
        // is done only if the result gives no value; otherwise the id is looked up from the value
        // at the present bet.
        const bool isThere = symbol && symbol->isLink && (!isBase || info.PayValue == 0);
        HoldCoin(cell, isThere ? std::string(symbol->symbolID)
                               : machine->Coins().GetLinkSymbolInfo(info.PayValue, info.BedgeCount > 0));
    }
}

// --- High tide's wilds

void StickyManager1052::LayWilds(bool hidden) {
    const Cells cells = Cells::Of(Group());
    for (const SymbolPosition place : machine->Info1052().GetCurrentWedgeInfo()) {
        const int32 cell = cells.At(place.reelIndex, place.mainIndex);
        if (On(cell)) continue;  // a coin has joined it
        Symbol& wild = Hold(cell, kWildSymbol);
        // The cell counts as held from now on, though the wild keeps this visual until ShowWild
        // changes it to Sticky.
        if (hidden) wild.SetVisual(SymbolVisualType::Etc8);
    }
}

void StickyManager1052::ShowWild(SymbolPosition place) {
    Symbol* const wild = On(Cells::Of(Group()).At(place.reelIndex, place.mainIndex));
    if (!wild) return;
    wild->SetVisual(SymbolVisualType::Sticky);
    wild->GetObject().SetScale(1.7f);
    Animate(*wild, engine::Tween::Scale(1), {.seconds = 0.35, .ease = engine::Ease::OutBack});
}

// --- A spin

void StickyManager1052::UpdateStickySymbolBefore() {
    for (const int32 cell : All()) {
        LinkSymbol1052* const coin = CoinOn(cell);
        if (coin) coin->DecreaseBadgeCount();
        // A badge of 1 falls to 0 here and its coin is released before the reels bring anything
        // new. What is held without being a coin goes as well.
        if (!coin || coin->GetBadgeCount() == 0) Release(cell);
    }
}

// Badges are told as new coins land, not before. What a link takes stays for it.
void StickyManager1052::UpdateStickySymbol() {
    for (const int32 cell : All()) {
        LinkSymbol1052* const coin = CoinOn(cell);
        if (!coin) continue;
        // At the start of a link even coins that the result no longer holds are kept. Badges
        // aren't touched here: Refresh and OnAppear do that later.
        if (IsStickyEnable(cell) || machine->Info().IsLinkRespinStart)
            coin->ScaleUp();
        else
            Release(cell);
    }
    if (machine->FeatureState() == FeatureKind::SuperFree) LayWilds(false);  // where a link took a coin
}

// A new coin that stays makes all others stay as long.
void StickyManager1052::OnAppear(const BaseReel& reel) {
    if (machine->FeatureState() != FeatureKind::Normal) return;
    const int32 column = Group().GetReelIndex(reel);
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        const int32 cell = Cells::Of(Group()).At(column, row);
        // A coin is new if the result holds its cell but nothing lies there yet. OnSticky holds it
        // only later, so this must run before it, or the cell would no longer look new.
        if (!reel.GetMainSymbol(row) || On(cell) || !IsStickyEnable(cell)) continue;
        for (const int32 other : All())
            if (LinkSymbol1052* const coin = CoinOn(other)) coin->UpgradeBadgeCount();
        // One new coin is enough: the loop has already set each held coin back to 3, and further
        // rows would only repeat it.
        return;
    }
}

void StickyManager1052::OnSticky(int32 reelIndex) {
    const engine::Ref<BaseReel> reel = Group().GetReel(reelIndex);
    for (int32 row = 0; row < reel->mainSymbolsLength; ++row) {
        const engine::Ref<Symbol> landed = reel->GetMainSymbol(row);
        const int32 cell = Cells::Of(Group()).At(reelIndex, row);
        if (!landed || !landed->isLink) continue;
        const Symbol* const above = On(cell);
        // Read before HoldCoin changes what is held on this cell; afterwards it couldn't be told
        // that a wild lay there.
        const bool isWild = above && above->isWild;
        // The same coin is already held, so it only takes over the new value and badge. A
        // different one is held anew, provided the result keeps the cell.
        if (above && above->symbolID == landed->symbolID) {
            Refresh(cell);
        } else if (IsStickyEnable(cell)) {
            HoldCoin(cell, std::string(landed->symbolID));
            if (isWild) ShowWild({reelIndex, row});  // they become one
        }
    }
}

bool StickyManager1052::IsFull(int32 reelIndex) const {
    const std::vector<int32> held = All();
    // Wilds are held too but don't count: a reel of 4 rows with 3 coins and a wild isn't full.
    return Group().GetReel(reelIndex)->mainSymbolsLength <=
           std::count_if(held.begin(), held.end(), [&](int32 cell) {
               return CoinOn(cell) && Cells::Of(Group()).Column(cell) == reelIndex;
           });
}

void StickyManager1052::ScaleDown() {
    for (const int32 cell : All())
        if (LinkSymbol1052* const coin = CoinOn(cell)) coin->ScaleDown();
}

}  // namespace slots::machine1052
