/*
 * Keeps symbols of one ID animated while the reels are still going. OnFirstRun ties the items
 * below this object to the ReelEffect above it, and when that effect appears with an item's
 * preset, Loop starts for the item. The routine waits until enough reels show a symbol that
 * CanLoop accepts, then looks again every loopAnimCycle seconds and switches what it finds to the
 * loop visual. runningItems keeps an item from running twice at a time.
 */
#include "slots/framework/effects/loops/reel_effect_symbol_loop.h"

#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {

using engine::Ref;

bool ReelEffectSymbolLoopItem::CanLoop(const Ref<Symbol>& symbol, bool isFirst) const {
    if (!symbol || symbol->symbolID != targetSymbolID) return false;
    const SymbolVisualInfo now = symbol->GetVisual();
    // The second comparison passes over symbols that loop already, so a later look neither
    // restarts them nor lists them again.
    if (now == SymbolVisualInfo{ignoreVisualType, ignoreVisualIndex} ||
        now == SymbolVisualInfo{loopVisualType, loopVisualIndex})
        return false;
    const SymbolVisualElement* element = symbol->GetVisualElement();
    if (!element) return false;
    switch (waitAnimType) {
        case AnimationType::Animation:
            return !element->IsAnimationPlay(waitSpineAnimName);
        // The check before the loop and those within it have thresholds of their own: with 0.5 and
        // 1, a symbol can open the loop half way through its animation but is switched only once
        // that is complete.
        case AnimationType::Spine:
            return element->IsSkeletonAnimationComplete(
                waitSpineAnimName, 0,
                std::clamp(isFirst ? firstWaitSpineAnimProgress : otherWaitSpineAnimProgress, 0.f, 1.f));
        case AnimationType::None:
            break;
    }
    return true;
}

void ReelEffectSymbolLoop::OnFirstRun() {
    items = GetObject().GetAllBelow<ReelEffectSymbolLoopItem>(true);
    const Ref<ReelEffect> effect = GetObject().GetAbove<ReelEffect>();
    if (!effect) return;
    reelGroup = effect->GetReelGroup();
    effect->onReelEffecAppear.Add(this, [this](int32 preset, int32, BaseReel&) {
        for (const Ref<ReelEffectSymbolLoopItem>& item : items) {
            const bool runs = std::find(runningItems.begin(), runningItems.end(), item) != runningItems.end();
            if (item->presetIndex != preset || runs) continue;
            runningItems.push_back(item);
            Start(Loop(item));
        }
    });
}

bool ReelEffectSymbolLoop::KeepRunning(ReelEffectSymbolLoopItem::LoopStopCondition condition) const {
    return condition == ReelEffectSymbolLoopItem::LoopStopCondition::ReelGroupNotBusy
               ? reelGroup->IsBusy()
               : reelGroup->IsSpinning();
}

bool ReelEffectSymbolLoop::HasAnyLoopableSymbol(const ReelEffectSymbolLoopItem& item) const {
    int32 reels = 0;
    for (int32 i = 0; i < reelGroup->Column(); ++i) {
        const Ref<BaseReel> reel = reelGroup->GetReel(i);
        for (int32 row = 0; row < reel->mainSymbolsLength; ++row) {
            if (!item.CanLoop(reel->GetMainSymbol(row), true)) continue;
            // Counts reels, not symbols, hence the break: two fitting symbols on one reel make 1,
            // too few for a CountOfReelsToLoopStart of 2.
            ++reels;
            break;
        }
    }
    return reels >= item.CountOfReelsToLoopStart;
}

engine::Routine ReelEffectSymbolLoop::Loop(Ref<ReelEffectSymbolLoopItem> item) {
    while (!HasAnyLoopableSymbol(*item)) co_await engine::NextFrame();
    std::vector<Ref<Symbol>> looping;
    while (KeepRunning(item->loopStopCondition)) {
        for (int32 i = 0; i < reelGroup->Column(); ++i) {
            const Ref<BaseReel> reel = reelGroup->GetReel(i);
            const ReelState state = reel->CurrentState();
            if (state == ReelState::Spin || state == ReelState::Slowdown) continue;
            for (int32 row = 0; row < reel->mainSymbolsLength; ++row) {
                const Ref<Symbol> symbol = reel->GetMainSymbol(row);
                if (!item->CanLoop(symbol, false)) continue;
                symbol->SetVisual(item->loopVisualType, item->loopVisualIndex);
                looping.push_back(symbol);
            }
        }
        // The stop condition is read only after this wait: with a cycle of 1 s and reels that end
        // 0.2 s after a look, the symbols loop for another 0.8 s.
        co_await engine::Seconds(item->loopAnimCycle);
    }
    std::erase(runningItems, item);
    // A symbol that has been given another visual in the meantime keeps it.
    for (const Ref<Symbol>& symbol : looping)
        if (symbol && symbol->GetVisual() == SymbolVisualInfo{item->loopVisualType, item->loopVisualIndex})
            symbol->SetVisual(item->stopVisualType, item->stopisualIndex);
}

}  // namespace slots
