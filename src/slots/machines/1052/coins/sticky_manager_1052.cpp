#include "slots/machines/1052/coins/sticky_manager_1052.h"

#include "engine/anim/tween.h"
#include "slots/machines/1052/coins/link_symbol_1052.h"
#include "slots/machines/1052/slot_machine_1052.h"

namespace slots::machine1052 {
namespace {

const std::string kWildSymbol = "10";
constexpr SymbolVisualInfo kRests{SymbolVisualType::Idle, 0}, kStays{SymbolVisualType::Sticky, 0};

}  // namespace

ReelGroup& StickyManager1052::Group() const { return *machine->MainMachine().GetReelGroup(); }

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

Symbol& StickyManager1052::Hold(int32 cell, const std::string& id) {
    Release(cell);
    const Cells cells = Cells::Of(Group());
    BaseReel& reel = *Group().GetReel(cells.Column(cell));
    const int32 row = cells.MainRow(cell);
    Symbol& symbol = reel.AddStickyMainSymbol(row, id, reel.GetMainSymbolWoldPosition(row));
    symbol.AddSubstituteVisual(kRests, kStays);  // wins and spins leave it framed
    held[cell] = symbol;
    // Once it goes, the same coin lies there without a badge.
    if (LinkSymbol1052* below = LinkSymbol1052::Of(*reel.GetMainSymbol(row))) below->SetBadgeCount(0);
    Refresh(cell);
    return symbol;
}

void StickyManager1052::Release(int32 cell) {
    if (held.erase(cell) == 0) return;
    const Cells cells = Cells::Of(Group());
    Group().GetReel(cells.Column(cell))->RemoveStickyMainSymbol(cells.MainRow(cell), true);
}

void StickyManager1052::Clear() {
    for (const auto& [cell, symbol] : std::map(held)) Release(cell);
}

void StickyManager1052::Refresh(int32 cell) {
    LinkSymbol1052* coin = held[cell] ? LinkSymbol1052::Of(*held[cell]) : nullptr;
    if (!coin) return;
    const RespinInfo info = machine->Info1052().GetRespinInfo(cell);
    coin->Show(info.PayValue);
    coin->SetBadgeCount(info.BedgeCount);
    coin->SetWild(IsWildStickyHitSymbol(cell));
    if (info.IsWheel()) coin->OnWheelStart();
}

void StickyManager1052::SetSticky() {
    const Cells cells = Cells::Of(Group());
    for (int32 cell = 0; cell < cells.Count(); ++cell) {
        if (!IsStickyEnable(cell)) continue;
        const engine::Ref<Symbol> symbol = SymbolOn(Group(), cell);
        const RespinInfo info = machine->Info1052().GetRespinInfo(cell);
        const bool isCoin = symbol && symbol->isLink;
        Hold(cell, isCoin ? std::string(symbol->symbolID)
                          : machine->Coins().GetLinkSymbolInfo(info.PayValue, info.BedgeCount > 0));
    }
}

// --- High tide's wilds

void StickyManager1052::LayWilds(bool hidden) {
    const Cells cells = Cells::Of(Group());
    for (const SymbolPosition place : machine->Info1052().GetCurrentWedgeInfo()) {
        const int32 cell = cells.At(place.reelIndex, place.mainIndex);
        if (held.count(cell)) continue;  // a coin has joined it
        Symbol& wild = Hold(cell, kWildSymbol);
        if (hidden) wild.SetVisual(SymbolVisualType::Etc8);
    }
}

void StickyManager1052::ShowWild(SymbolPosition place) {
    const auto found = held.find(Cells::Of(Group()).At(place.reelIndex, place.mainIndex));
    if (found == held.end() || !found->second) return;
    found->second->SetVisual(SymbolVisualType::Sticky);
    found->second->GetObject().SetScale(1.7f);
    Animate(*found->second, engine::Tween::Scale(1), {.seconds = 0.35, .ease = engine::Ease::OutBack});
}

// --- A spin

void StickyManager1052::Rest() {
    for (const auto& [cell, symbol] : held)
        if (symbol) symbol->SetVisual(SymbolVisualType::Sticky);
}

void StickyManager1052::UpdateStickySymbolBefore() {
    for (const auto& [cell, symbol] : std::map(held)) {
        LinkSymbol1052* coin = symbol ? LinkSymbol1052::Of(*symbol) : nullptr;
        if (coin) coin->DecreaseBadgeCount();
        if (!coin || coin->GetBadgeCount() == 0) Release(cell);
    }
}

// Badges are told as new coins land, not before. What a link takes stays for it.
void StickyManager1052::UpdateStickySymbol() {
    for (const auto& [cell, symbol] : std::map(held)) {
        LinkSymbol1052* coin = symbol ? LinkSymbol1052::Of(*symbol) : nullptr;
        if (!coin) continue;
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
        const engine::Ref<Symbol> landed = reel.GetMainSymbol(row);
        const int32 cell = Cells::Of(Group()).At(column, row);
        if (!landed || held.count(cell) || !IsStickyEnable(cell)) continue;
        for (const auto& [other, symbol] : held)
            if (LinkSymbol1052* coin = symbol ? LinkSymbol1052::Of(*symbol) : nullptr)
                coin->UpgradeBadgeCount();
        return;
    }
}

void StickyManager1052::OnSticky(int32 reelIndex) {
    const engine::Ref<BaseReel> reel = Group().GetReel(reelIndex);
    for (int32 row = 0; row < reel->mainSymbolsLength; ++row) {
        const engine::Ref<Symbol> landed = reel->GetMainSymbol(row);
        const int32 cell = Cells::Of(Group()).At(reelIndex, row);
        if (!landed || !landed->isLink) continue;
        const auto known = held.find(cell);
        const Symbol* const above = known == held.end() ? nullptr : known->second.Get();
        const bool isWild = above && above->isWild;
        if (above && above->symbolID == landed->symbolID) {
            Refresh(cell);
        } else if (IsStickyEnable(cell)) {
            Hold(cell, std::string(landed->symbolID));
            if (isWild) ShowWild({reelIndex, row});  // they become one
        }
    }
}

bool StickyManager1052::IsFull(int32 reelIndex) const {
    const int32 rows = Group().GetReel(reelIndex)->mainSymbolsLength;
    return rows <= std::count_if(held.begin(), held.end(), [&](const auto& one) {
               return one.second && one.second->isLink && Cells::Of(Group()).Column(one.first) == reelIndex;
           });
}

void StickyManager1052::ScaleDown() {
    for (const auto& [cell, symbol] : held)
        if (LinkSymbol1052* coin = symbol ? LinkSymbol1052::Of(*symbol) : nullptr) coin->ScaleDown();
}

}  // namespace slots::machine1052
