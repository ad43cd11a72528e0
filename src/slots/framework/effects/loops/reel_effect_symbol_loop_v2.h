#pragma once

#include <string>
#include <vector>

#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

// What a ReelEffectSymbolLoopV2 does with the symbols of some presets. An element below it.
class ReelEffectSymbolLoopV2Item : public engine::Component {
public:
    // At once, in step with the first symbol; or as that one begins anew.
    NESTED_ENUM(LoopStarType, int, Sync = 0, Wait = 10)
    NESTED_ENUM(LoopStopCondition, int, ReelGroupNotBusy = 0, ReelGroupNotSpinning = 1,
                LastReelBounceStart = 2, LastReelBounceEnd = 3, LastReelStopStart = 4, LastReelStopEnd = 5)

    IndexList presetIndexList;
    IdList targetSymbolIDList;
    bool isIgnore = false;  // leaves symbols alone that show the next one
    SymbolVisualType ignoreVisualType = SymbolVisualType::Etc9;
    bool isWait = false;  // lets them finish how they land
    SymbolVisualType waitVisualType = SymbolVisualType::Appear;
    int32 waitVisualIndex = 0;
    LoopStarType loopStartType = LoopStarType::Sync;
    SymbolVisualType loopVisualType = SymbolVisualType::Etc1;
    int32 loopVisualIndex = 0;
    LoopStopCondition loopStopCondition = LoopStopCondition::ReelGroupNotBusy;
    SymbolVisualType stopVisualType = SymbolVisualType::Idle;
    int32 stopVisualIndex = 0;

    // While it runs.
    struct WaitSymbolInfo {
        engine::Ref<Symbol> symbol;
        float waitTime = 0;
    };
    engine::Ref<Symbol> firstLockLoopSymbol;  // the others keep step with it
    std::vector<WaitSymbolInfo> waitSymbolList;
    std::vector<engine::Ref<Symbol>> loopSymbolList;
    engine::RoutineHandle checkLockLoopSymbolRoutine;
    EXPOSE(ReelEffectSymbolLoopV2Item, presetIndexList, targetSymbolIDList, isIgnore, ignoreVisualType,
           isWait, waitVisualType, waitVisualIndex, loopStartType, loopVisualType, loopVisualIndex,
           loopStopCondition, stopVisualType, stopVisualIndex)
};

// Beside or below a ReelEffect: like ReelEffectSymbolLoop, but all symbols move in step.
class ReelEffectSymbolLoopV2 : public engine::Component {
public:
    void OnFirstRun() override;
    void OnHidden() override { ResetLoopInfo(); }
    void ResetLoopInfo();

private:
    using Item = ReelEffectSymbolLoopV2Item;
    using Stops = Item::LoopStopCondition;

    void ResetLoopInfo(Item& item);
    void OnAppear(int32 preset, int32 reelIndex);
    void OnState(int32 reelIndex, ReelState state, bool starts);
    void SetFirstLockLoopSymbol(Item& item, int32 lastReel);
    float WaitTime(const Item& item, Symbol& symbol) const;
    engine::Routine Check(engine::Ref<Item> item, int32 lastReel);
    engine::Routine AddSymbols(engine::Ref<Item> item, int32 reelIndex);
    engine::Routine LoopInStep(engine::Ref<Item> item, engine::Ref<Symbol> symbol);
    void StopLoop(Item& item);

    engine::Ref<ReelGroup> reelGroup;
    std::vector<engine::Ref<Item>> items;
    EXPOSE(ReelEffectSymbolLoopV2)
};

}  // namespace slots
