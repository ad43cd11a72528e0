/*
 * Loops the symbols of a preset in step with the first one found. OnAppear starts one Check
 * routine per item; it finds that first symbol, counts down the waiting times of the others and
 * hands each to LoopInStep when its time is up. OnState adds the symbols of reels that begin to
 * bounce and ends the loop for the conditions tied to the last reel, while Check itself watches
 * for the group to come to rest. The state of a run lives in the item, and ResetLoopInfo must
 * clear it before the next one.
 */
#include "slots/framework/effects/loops/reel_effect_symbol_loop_v2.h"

#include "engine/base/log.h"
#include "engine/core/world.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"

namespace slots {
namespace {

using engine::Ref;

// Of what a symbol plays now. Pictures that play nothing have no time.
struct Playing {
    float length = 0, left = 0;
    Ref<engine::Animator> animator;
};

Playing PlayingOf(Symbol& symbol) {
    const SymbolVisualElement* element = symbol.GetVisualElement();
    const Ref<engine::Object> root = element ? element->RootGameObject() : nullptr;
    if (!root) return {};
    if (const Ref<engine::Animator> animator = root->GetBelow<engine::Animator>()) {
        // StateTime is taken as rounds played, of which only the fraction counts: a length of 2 s
        // and a time of 3.25 leave 2 * (1 - 0.25) = 1.5 s.
        const float length = animator->StateLength(), time = animator->StateTime();
        return {length, length * (1 - (time - std::floor(time))), animator};
    }
    if (const Ref<engine::Figure> figure = root->GetBelow<engine::Figure>())
        return {float(figure->ClipLength()), float(figure->ClipLength() - figure->ClipTime()), {}};
    return {};
}

}  // namespace

void ReelEffectSymbolLoopV2::OnFirstRun() {
    items = GetObject().GetAllBelow<Item>(true);
    const Ref<ReelEffect> effect = GetObject().GetAbove<ReelEffect>();
    reelGroup = effect ? effect->GetReelGroup() : nullptr;
    if (!reelGroup) return;
    effect->onReelEffectStart.Add(this, [this] { ResetLoopInfo(); });
    effect->onReelEffecAppear.Add(this,
                                  [this](int32 preset, int32 reel, BaseReel&) { OnAppear(preset, reel); });
    reelGroup->OnStateStart.Add(
        this, [this](int32 reel, ReelState state, BaseReel&) { OnState(reel, state, true); });
    reelGroup->OnStateEnd.Add(
        this, [this](int32 reel, ReelState state, BaseReel&) { OnState(reel, state, false); });
}

void ReelEffectSymbolLoopV2::ResetLoopInfo() {
    for (const Ref<Item>& item : items) ResetLoopInfo(*item);
}

void ReelEffectSymbolLoopV2::ResetLoopInfo(Item& item) {
    item.firstLockLoopSymbol = nullptr;
    item.waitSymbolList.clear();
    item.loopSymbolList.clear();
    // The emptied handle lets OnAppear start the item again, and makes OnState pass it over until
    // then.
    std::exchange(item.checkLockLoopSymbolRoutine, {}).Stop();
}

void ReelEffectSymbolLoopV2::OnAppear(int32 preset, int32 reelIndex) {
    for (const Ref<Item>& item : items) {
        if (!item->presetIndexList.Contains(preset)) continue;
        // While the handle is set, appearances on further reels start nothing, so the routine
        // keeps the reel index of the first one.
        if (!item->checkLockLoopSymbolRoutine)
            item->checkLockLoopSymbolRoutine = Start(Check(item, reelIndex));
        // Only the first item that lists the preset is used.
        return;
    }
}

void ReelEffectSymbolLoopV2::SetFirstLockLoopSymbol(Item& item, int32 lastReel) {
    for (int32 i = 0; i <= lastReel; ++i) {
        const Ref<BaseReel> reel = reelGroup->GetReel(i);
        for (int32 row = 0; row < reel->mainSymbolsLength; ++row) {
            const Ref<Symbol> symbol = reel->GetMainSymbol(row);
            if (!item.targetSymbolIDList.Contains(symbol->symbolID)) continue;
            // Compares the type alone, so every index of ignoreVisualType is left out, whereas the
            // waiting visual below must match in its index too.
            if (item.isIgnore && symbol->GetVisual().visualType == item.ignoreVisualType) continue;
            // Worked out before the first symbol is set below. The first match therefore loops at
            // once, even if it is still landing, because the others need its time to reckon their
            // own.
            const bool lands =
                item.isWait && item.firstLockLoopSymbol &&
                symbol->GetVisual() == SymbolVisualInfo{item.waitVisualType, item.waitVisualIndex};
            if (!item.firstLockLoopSymbol) item.firstLockLoopSymbol = symbol;
            if (lands) {
                item.waitSymbolList.push_back({symbol, WaitTime(item, *symbol)});
            } else {
                symbol->SetVisual(item.loopVisualType, item.loopVisualIndex);
                item.loopSymbolList.push_back(symbol);
            }
        }
    }
}

// Until it has landed; or until the first one begins anew after that. Only an animator can begin in the
// middle.
float ReelEffectSymbolLoopV2::WaitTime(const Item& item, Symbol& symbol) const {
    const float landing = item.isWait ? PlayingOf(symbol).left : 0;
    // Callers must have set firstLockLoopSymbol by now.
    const Playing first = PlayingOf(*item.firstLockLoopSymbol);
    if (item.loopStartType == Item::LoopStarType::Sync && first.animator) return landing;
    // With 0.3 s left of a 1 s loop and 0.5 s of landing, the next beginning comes too early, so a
    // round is added: 1.3 s. With 0.2 s of landing it stays at 0.3 s.
    return first.left < landing ? first.left + first.length : first.left;
}

engine::Routine ReelEffectSymbolLoopV2::Check(Ref<Item> item, int32 lastReel) {
    // What has brought the suspense may still be on its way into the window.
    while (!item->firstLockLoopSymbol && reelGroup->IsBusy()) {
        SetFirstLockLoopSymbol(*item, lastReel);
        if (!item->firstLockLoopSymbol) co_await engine::NextFrame();
    }
    if (!item->firstLockLoopSymbol)
        co_return engine::LogError("[ReelEffectSymbolLoopV2][SetFirstLockLoopSymbol] Not Found Symbol.");
    for (;; co_await engine::NextFrame()) {
        // Reels show landed symbols at rest.
        for (const Ref<Symbol>& symbol : item->loopSymbolList) {
            const SymbolVisualType now = symbol ? symbol->GetVisual().visualType : item->loopVisualType;
            const bool waits =
                std::any_of(item->waitSymbolList.begin(), item->waitSymbolList.end(),
                            [&](const Item::WaitSymbolInfo& info) { return info.symbol == symbol; });
            // A looping symbol that was set to rest from outside gets a new waiting time. Without
            // the test of waits it would be entered again in each frame and started several times.
            if (!waits && now != item->loopVisualType &&
                (now == SymbolVisualType::Stop || now == SymbolVisualType::Idle))
                item->waitSymbolList.push_back({symbol, WaitTime(*item, *symbol)});
        }
        std::vector<Ref<Symbol>> ready;
        // A waiting time of 0 ends with the first game step above 0; as long as the step is 0,
        // nothing starts.
        for (Item::WaitSymbolInfo& info : item->waitSymbolList)
            if ((info.waitTime -= engine::World::Get().clock.GameStep()) < 0) ready.push_back(info.symbol);
        std::erase_if(item->waitSymbolList,
                      [](const Item::WaitSymbolInfo& info) { return info.waitTime < 0; });
        for (const Ref<Symbol>& symbol : ready)
            if (symbol) Start(LoopInStep(item, symbol));
        // The other four stop conditions are met in OnState.
        if ((item->loopStopCondition == Stops::ReelGroupNotSpinning && !reelGroup->IsSpinning()) ||
            (item->loopStopCondition == Stops::ReelGroupNotBusy && !reelGroup->IsBusy()))
            co_return StopLoop(*item);
    }
}

engine::Routine ReelEffectSymbolLoopV2::LoopInStep(Ref<Item> item, Ref<Symbol> symbol) {
    const Ref<Symbol> first = item->firstLockLoopSymbol;
    symbol->SetVisual(item->loopVisualType, item->loopVisualIndex);
    if (!first || first == symbol) co_return;
    co_await engine::NextFrame();
    // Either symbol may have gone during the frame, so both are tested again.
    if (!first || !symbol) co_return;
    const Playing now = PlayingOf(*first), own = PlayingOf(*symbol);
    // Jumps to the share that the first has played: 0.5 s left of 2 s gives 1 - 0.25 = 0.75. A
    // figure cannot be put forward like this, so WaitTime makes symbols wait for a new round when
    // the first has no animator.
    if (own.animator && now.length > 0) own.animator->Play(own.animator->State(), 1 - now.left / now.length);
}

// What lands on a reel while the others loop. A frame later it shows how it lands.
engine::Routine ReelEffectSymbolLoopV2::AddSymbols(Ref<Item> item, int32 reelIndex) {
    co_await engine::NextFrame();
    const Ref<BaseReel> reel = reelGroup->GetReel(reelIndex);
    // The loop may have been reset during that frame, and WaitTime needs the first symbol.
    for (int32 row = 0; item->firstLockLoopSymbol && row < reel->mainSymbolsLength; ++row) {
        const Ref<Symbol> symbol = reel->GetMainSymbol(row);
        if (!item->targetSymbolIDList.Contains(symbol->symbolID)) continue;
        // Listed as looping although it still waits, so that StopLoop also resets it if the end
        // comes before its turn.
        item->loopSymbolList.push_back(symbol);
        item->waitSymbolList.push_back({symbol, WaitTime(*item, *symbol)});
    }
}

void ReelEffectSymbolLoopV2::OnState(int32 reelIndex, ReelState state, bool starts) {
    // Finds the last reel that takes part in the spin: if only 0 to 2 of five reels do, it is 2.
    // If none does, it is -1, which matches no reel, and nothing ends here.
    int32 last = reelGroup->Column() - 1;
    while (last >= 0 && !reelGroup->ContainsReelIndexOnSpin(last)) --last;
    for (const Ref<Item>& item : items) {
        if (!item->checkLockLoopSymbolRoutine) continue;
        const Stops stops = item->loopStopCondition;
        const bool ends = state == ReelState::Bounce
                              ? stops == (starts ? Stops::LastReelBounceStart : Stops::LastReelBounceEnd)
                              : state == ReelState::Stop &&
                                    stops == (starts ? Stops::LastReelStopStart : Stops::LastReelStopEnd);
        // A bounce that ends the loop adds no symbols; any other start of a bounce does.
        if (ends && reelIndex == last)
            StopLoop(*item);
        else if (state == ReelState::Bounce && starts)
            Start(AddSymbols(item, reelIndex));
    }
}

void ReelEffectSymbolLoopV2::StopLoop(Item& item) {
    for (const Ref<Symbol>& symbol : item.loopSymbolList)
        if (symbol) symbol->SetVisual(item.stopVisualType, item.stopVisualIndex);
    // Must follow the walk above, as it empties loopSymbolList.
    ResetLoopInfo(item);
}

}  // namespace slots
