/*
 * Runs the machine's own steps around those of the base class. In free spins each stop leads to
 * CollectGoldBears and then OpenWilds, and the end of a result, except the last, to the
 * collector's Upgrade, which calls back into OnUpgradeSymbol to change symbols on the reels.
 * ShowFreeLook swaps the bear animator for the comb on the way in and back on the way out.
 * Separately, scatters are held while a reel effect runs, with isLockLoop shared by
 * OnReelEffectAppear and StopLockLoop.
 */
#include "slots/machines/1083/slot_machine_1083.h"

#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/cells.h"

namespace slots::machine1083 {

using engine::Routine;

constexpr char kGoldBear[] = "18";
constexpr std::array WILD_REEL_INDIEX{1, 2, 3};

std::unique_ptr<SlotMachineInfo> SlotMachine1083::CreateSlotMachineInfo(int32 reelColumn, int32 reelRow,
                                                                        SlotOrientationType orientation,
                                                                        JackpotWinType winType) {
    auto info = std::make_unique<SlotMachineInfo1083>(reelColumn, reelRow, orientation, winType);
    Info1083 = info.get();
    return info;
}

Routine SlotMachine1083::EnterState() {
    if (const auto effect = GetObject().GetBelow<ReelEffect>(true)) {
        effect->onReelEffecAppear.Add(this, &SlotMachine1083::OnReelEffectAppear);
        effect->onReelEffectEnd.Add(this,
                                    [this] { After(longspinHideDelayTime, [this] { StopLockLoop(); }); });
    }
    // Entering in the middle of free spins brings back the comb's count and the badges on the
    // wilds, without the pop and the hit look that OpenWilds gives them.
    if (Info().IsFreespin) {
        ShowFreeLook(true);
        for (const int32 reel : WILD_REEL_INDIEX)
            for (int32 row = 0; row < reelGroup->Row(); ++row)
                ShowMultiple(*reelGroup->GetReel(reel)->GetMainSymbol(row));
    } else {
        SoundSystem::PlayEffect("slot_1083_hello");
    }
    co_await SlotMachine::EnterState();
}

// Those that have landed wait for the missing one, and so does the bear.
void SlotMachine1083::OnReelEffectAppear(int32 /*presetIndex*/, int32 reelIndex, BaseReel& /*reel*/) {
    // The effect can appear on more than one reel, but the flag lets the loop start only once
    // until StopLockLoop clears it.
    if (!std::exchange(isLockLoop, true)) effectAnimator->Play("LockLoopStart");
    // Cells are counted row by row: with five columns, cell 7 is on reel 2, so a scatter there is
    // held once the effect reaches reel 3.
    ForEachSymbol(*reelGroup, [&](Symbol& symbol, int32 cell) {
        if (symbol.isScatter && cell % reelGroup->Column() < reelIndex)
            symbol.SetVisual(SymbolVisualType::Hit);
    });
}

// Those that win stay lit.
void SlotMachine1083::StopLockLoop() {
    if (!std::exchange(isLockLoop, false)) return;
    // If another state such as HitScatter has taken over in the meantime, it isn't cut off.
    if (effectAnimator->State() == "LockLoopStart") effectAnimator->Play("LockLoopEnd");
    if (Info().IsFreespinStart || Info().IsExtraSpin) return;
    ForEachSymbol(*reelGroup, [](Symbol& symbol, int32) {
        if (symbol.isScatter) symbol.SetVisual(SymbolVisualType::Idle);
    });
}

// --- Free spins

void SlotMachine1083::ShowFreeLook(bool on) {
    effectAnimator->GetObject().SetActive(!on);
    goldBearCollector->GetObject().SetActive(on);
    if (on) goldBearCollector->Initialize(Info1083->CollectCount());
}

// One more spin, which the full comb has brought, needs no tents.
Routine SlotMachine1083::ScatterState() {
    SoundSystem::PlayEffect("slot_1083_tent");
    if (Info().IsExtraSpin && Info().ExtraSpinCount == 1) co_return NextState("ExtraspinState");
    effectAnimator->Play("HitScatter");
    co_await SlotMachine::ScatterState();
}

Routine SlotMachine1083::FreespinStartState() {
    co_await SlotMachine::FreespinStartState();
    StopRepeatWinningLines(true);
    HideDimPanel();
    SoundSystem::PlayEffect("slot_1083_honey");
    co_await transition->Play("In", transitionTime, [this] { ShowFreeLook(true); });
    co_await WaitForSeconds(transitionTime, true);
}

Routine SlotMachine1083::LeaveFreespins() {
    SoundSystem::PlayEffect("slot_1083_honey");
    co_await transition->Play("In", transitionTime, [this] { ShowFreeLook(false); });
    co_await SlotMachine::LeaveFreespins();
    // This delay is for the one big win that sums up the free spins. It has to be put back
    // afterwards, or later big wins would use it too.
    const float usual = std::exchange(bigwinHitDelayTime, freeEndBigwinDelayTime);
    co_await TotalFreespinBigWin();
    bigwinHitDelayTime = usual;
    HideDimPanel();
}

Routine SlotMachine1083::SpinStopState() {
    co_await SlotMachine::SpinStopState();
    if (CurrentReelMode() != ReelMode::Free) co_return;
    co_await CollectGoldBears();
    co_await OpenWilds();
}

Routine SlotMachine1083::CollectGoldBears() {
    if (reelGroup->GetReel(reelGroup->Column() - 1)->ContainsMainSymbol(kGoldBear, false))
        co_await WaitForSeconds(goldBearInLastReelDelay, false);
    bool any = false;
    for (const int32 cell : Cells::Of(*reelGroup).Downwards()) {
        Symbol& symbol = *SymbolOn(*reelGroup, cell);
        if (symbol.symbolID != kGoldBear) continue;
        // Asked again for each bear, since the one before may have filled the comb. With 14
        // collected and two bears on the grid, the first makes it 15 and the second only gets the
        // Etc2 look.
        const bool isFull = goldBearCollector->IsMaxCount();
        symbol.SetVisual(isFull ? SymbolVisualType::Etc2 : SymbolVisualType::Hit);
        if (isFull) continue;
        // StartCollect runs at the first bear that counts, and EndCollect only if it has, so a
        // full comb leaves the steps undimmed.
        if (!std::exchange(any, true)) goldBearCollector->StartCollect();
        co_await goldBearCollector->Collect(symbol.GetObject().WorldPosition());
    }
    if (any) goldBearCollector->EndCollect();
}

// Jars that are part of a win show what they multiply it by.
Routine SlotMachine1083::OpenWilds() {
    // A copy of its own, as the loop is suspended between jars. It needs entries up to reel 3, or
    // at() throws.
    const std::vector<std::vector<int32>> rows = HitPositions(0);
    for (const int32 reel : WILD_REEL_INDIEX) {
        for (const int32 row : rows.at(size_t(reel))) {
            Symbol& symbol = *reelGroup->GetReel(reel)->GetMainSymbol(row);
            if (!ShowMultiple(symbol)) continue;
            symbol.SetVisual(SymbolVisualType::Hit);
            SoundSystem::PlayEffect("slot_1083_pop");
            co_await WaitForSeconds(wildShowDelayTime, false);
        }
    }
}

bool SlotMachine1083::ShowMultiple(Symbol& symbol) {
    // Wild ids from 13 on carry their multiple: 13 gives 1 and no badge, 14 gives 2, 15 gives 3.
    // Symbols that aren't wild count as 1.
    constexpr int32 kPlainWild = 13;
    const int32 multiple = symbol.isWild ? std::atoi(symbol.symbolID.c_str()) - kPlainWild + 1 : 1;
    if (multiple > 1) symbol.ShowBadge("×" + std::to_string(multiple));
    return multiple > 1;
}

// --- Wins, which the bear above the reels enjoys, too

Routine SlotMachine1083::HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                                   bool hitSymbols) {
    effectAnimator->Play("Hit");
    co_await SlotMachine::HitNormal(grade, winCoins, totalWinCoins, dispatchWinCoins, hitSymbols);
}

Routine SlotMachine1083::HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                                   bool hitSymbols) {
    effectAnimator->Play("HitBig");
    co_await SlotMachine::HitBigwin(grade, winCoins, totalWinCoins, dispatchWinCoins, hitSymbols);
    effectAnimator->Play("BigwinEnd");
}

// What starts free spins isn't shown again and again.
bool SlotMachine1083::ValidRepeatWinningLines() {
    return !Info().IsFreespinStart && SlotMachine::ValidRepeatWinningLines();
}

Routine SlotMachine1083::ResultEndState() {
    co_await SlotMachine::ResultEndState();
    // The comb only matters in free mode, and after the last free spin nothing is upgraded any
    // more.
    if (CurrentReelMode() != ReelMode::Free || Info().IsFreespinEnd) co_return;
    co_await goldBearCollector->Upgrade([this](const std::string& id) { OnUpgradeSymbol(id); });
}

void SlotMachine1083::OnUpgradeSymbol(const std::string& symbolID) {
    // Repeated lines would otherwise go on with symbols that are about to be replaced.
    StopRepeatWinningLines(true);
    const Cells cells = Cells::Of(*reelGroup);
    // ChangeMainSymbol returns the symbol now in the cell, and that one gets the hit look, not the
    // one found before.
    for (int32 cell = 0; cell < cells.Count(); ++cell)
        if (SymbolOn(*reelGroup, cell)->symbolID == symbolID)
            reelGroup->GetReel(cells.Column(cell))
                ->ChangeMainSymbol(cells.MainRow(cell), GoldBearCollector1083::UPGRADE_TARGET_SYMBOL)
                .SetVisual(SymbolVisualType::Hit);
}

}  // namespace slots::machine1083
