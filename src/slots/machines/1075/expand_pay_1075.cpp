/*
 * Fills chosen reels with one bonus symbol and then shows what they pay. SetupBonusSymbol reads
 * the symbol from the machine's extras and SetupExpandPay the reels, in that order, because
 * without a symbol no reel is listed. ExpandReel and Pay both walk that list, and the lights that
 * the first takes from the pool go back in the second. A click on the spin panel reaches the
 * running routines through flags, which count only while the matching stage is on.
 */
#include "slots/machines/1075/expand_pay_1075.h"

#include "engine/core/world.h"
#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/symbols/symbol_table.h"
#include "slots/kit/until_or_after.h"

namespace slots::machine1075 {
namespace {

using engine::Object;
using engine::Ref;
using engine::Routine;
using engine::Seconds;

constexpr Extra kBonusSymbol{.index = 0}, kExpandedReels{.index = 1, .count = 5};
constexpr int32 SYMBOL_VISUAL_INDEX_BONUS = 1;
constexpr SymbolVisualInfo kRests{SymbolVisualType::Idle, 0},
    kRestsAsBonus{SymbolVisualType::Idle, SYMBOL_VISUAL_INDEX_BONUS}, kBack{SymbolVisualType::Disable, 0},
    kBackAsBonus{SymbolVisualType::Disable, SYMBOL_VISUAL_INDEX_BONUS};
constexpr float kPitchStep = 0.06f;  // each symbol that grows sounds higher

}  // namespace

// The component has to sit below a SlotMachine in the object tree, as the reels are looked up
// through it on each call.
BaseReel& ExpandPay1075::Reel(int32 column) const {
    return *GetObject().GetAbove<SlotMachine>()->MainReelGroup()->GetReel(column);
}

// --- The bonus symbol

void ExpandPay1075::SetupBonusSymbol() {
    // The old symbol's frames go first; once the id is overwritten they could no longer be found.
    ClearBonusSymbol();
    const std::vector<int64>& extras = GetObject().GetAbove<SlotMachine>()->Info().extras;
    const std::string id = std::to_string(ExtrasReader(extras).Get(kBonusSymbol));
    const Ref<SymbolPool> pool = Reel(0).symbolPool;
    // An id that the symbol table doesn't know leaves NOT_BONUS_SYMBOL_ID in place, and framing
    // and expanding then do nothing.
    if (pool->Table()->Find(id)) bonusSymbolID = id;
}

void ExpandPay1075::FrameBonusSymbol() {
    if (bonusSymbolID == NOT_BONUS_SYMBOL_ID) return;
    Symbol::AddSubstituteVisualAtGlobal(bonusSymbolID, kRests, kRestsAsBonus);
    Symbol::AddSubstituteVisualAtGlobal(bonusSymbolID, kBack, kBackAsBonus);
}

void ExpandPay1075::ClearBonusSymbol() {
    Symbol::RemoveSubstituteVisualAtGlobal(bonusSymbolID, kRests);
    Symbol::RemoveSubstituteVisualAtGlobal(bonusSymbolID, kBack);
    // This comes last because both removals need the old id.
    bonusSymbolID = NOT_BONUS_SYMBOL_ID;
}

// --- Reels that fill

bool ExpandPay1075::SetupExpandPay() {
    expandReelIndexList.clear();
    if (bonusSymbolID == NOT_BONUS_SYMBOL_ID) return false;
    const ExtrasReader extras(GetObject().GetAbove<SlotMachine>()->Info().extras);
    // Flags 0, 1, 0, 1, 0 list reels 1 and 3, so the reels fill from left to right.
    for (int32 reel = 0; reel < kExpandedReels.count; ++reel)
        if (extras.Get(kExpandedReels, reel) == 1) expandReelIndexList.push_back(reel);
    return !expandReelIndexList.empty();
}

Routine ExpandPay1075::ExpandReel() {
    const ReelGroup& reels = *GetObject().GetAbove<SlotMachine>()->MainReelGroup();
    for (int32 column = 0; column < reels.Column(); ++column)
        for (int32 row = 0; row < reels.Row(); ++row)
            if (const Ref<Symbol> symbol = Reel(column).GetMainSymbol(row); symbol->symbolID != bonusSymbolID)
                symbol->SetVisual(expandSymbolDisableVisual);
    co_await AppearExpandReelEffect();
    // A click during the last expansion leaves this set, and the new one would then fill without
    // its delays.
    isForceSkipExpandSymbol = false;
    isExpanding = true;
    co_await FillExpandReel();
    isExpanding = false;
}

Routine ExpandPay1075::AppearExpandReelEffect() {
    for (const int32 column : expandReelIndexList) {
        Object& light = engine::World::Get().pools.Take(*expandReelEffect, Reel(column).GetObject());
        light.SetActive(true);
        light.SetAsFirst();  // behind the symbols
        // Kept so that DisappearExpandReelEffect can give the lights back to the pool.
        cacheExpandReelEffectList.push_back(light);
    }
    sfxExpandReelEffect->Play();
    co_await Seconds(appearExpandReelEffectDelayTime);
}

void ExpandPay1075::DisappearExpandReelEffect() {
    // The list is emptied as it is taken, so a second call can't return a light twice.
    for (const Ref<Object>& light : std::exchange(cacheExpandReelEffectList, {}))
        if (light) engine::World::Get().pools.Return(*light);
}

Routine ExpandPay1075::FillExpandReel() {
    float pitch = 1;
    for (const int32 column : expandReelIndexList) {
        for (int32 row = Reel(column).mainSymbolsLength - 1; row >= 0; --row) {
            // A bonus symbol that landed here by itself stays, and costs neither a wait nor a step
            // in pitch.
            if (Reel(column).GetMainSymbol(row)->symbolID == bonusSymbolID) continue;
            Reel(column).ChangeMainSymbol(row, bonusSymbolID).SetVisual(expandSymbolAppearVisual);
            // The pitch rises before each sound and runs on across reels: 1.06, 1.12, 1.18 and so
            // on.
            sfxChangeBonusSymbol->PlayWithPitch(pitch += kPitchStep);
            // A skip only ends the waits. Every row is still changed, so Pay finds full reels
            // either way.
            co_await UntilOrAfter([&] { return isForceSkipExpandSymbol; }, fillExpandSymbolDelayTime);
        }
    }
    co_await Seconds(fillExpandSymbolDelayTime);
}

// --- What they pay

Routine ExpandPay1075::Pay() {
    isForceSkipPay = false;
    isPaying = true;
    for (const int32 column : expandReelIndexList)
        Reel(column).SetVisualAllMainSymbols(expandSymbolHitVisual);
    // The lights and the hit visuals stay until the lines have been drawn; only then are they
    // cleared.
    co_await expandPaylines->Draw(expandReelIndexList);
    DisappearExpandReelEffect();
    ClearExpandReel();
    // A click during the lines also drops this closing pause.
    if (!isForceSkipPay) co_await Seconds(clearAfterDelayTime);
    isPaying = false;
}

// They stay as they are until the next spin takes them away, whatever is shown meanwhile.
void ExpandPay1075::ClearExpandReel() {
    // Idle has to be set before the lock below, which then holds the whole grid and not just the
    // filled reels.
    for (const int32 column : expandReelIndexList)
        Reel(column).SetVisualAllMainSymbols(SymbolVisualType::Idle);
    const ReelGroup& reels = *GetObject().GetAbove<SlotMachine>()->MainReelGroup();
    for (int32 column = 0; column < reels.Column(); ++column)
        for (int32 row = 0; row < reels.Row(); ++row) Reel(column).GetMainSymbol(row)->LockVisual();
}

void ExpandPay1075::OnClickSpinPanel() {
    // While the reels fill, a click only hurries them; the lines are stopped only once Pay is
    // running.
    if (isExpanding) isForceSkipExpandSymbol = true;
    if (!isPaying) return;
    isForceSkipPay = true;
    StopAllPaylines();
}

}  // namespace slots::machine1075
