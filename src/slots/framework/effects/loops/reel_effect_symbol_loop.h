#pragma once

#include <string>
#include <vector>

#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/framework/reels/symbol.h"

namespace slots {

// What a ReelEffectSymbolLoop does with the symbols of a preset. An element below it.
class ReelEffectSymbolLoopItem : public engine::Component {
public:
    NESTED_ENUM(LoopStopCondition, int, ReelGroupNotSpinning = 0, ReelGroupNotBusy = 1)
    NESTED_ENUM(AnimationType, int, Spine = 0, Animation = 1, None = 10)

    bool CanLoop(const engine::Ref<Symbol>& symbol, bool isFirst) const;

    int32 presetIndex = 0;
    std::string targetSymbolID;
    SymbolVisualType ignoreVisualType = SymbolVisualType::Etc9;  // left alone
    int32 ignoreVisualIndex = 0;
    int32 CountOfReelsToLoopStart = 1;
    AnimationType waitAnimType = AnimationType::None;  // how it is known that a symbol has landed
    std::string waitSpineAnimName;
    float firstWaitSpineAnimProgress = 1, otherWaitSpineAnimProgress = 1;
    SymbolVisualType loopVisualType = SymbolVisualType::Etc1;
    int32 loopVisualIndex = 0;
    float loopAnimCycle = 1;  // seconds between two looks at the reels
    LoopStopCondition loopStopCondition = LoopStopCondition::ReelGroupNotSpinning;
    SymbolVisualType stopVisualType = SymbolVisualType::Idle;
    int32 stopisualIndex = 0;
    EXPOSE(ReelEffectSymbolLoopItem, presetIndex, targetSymbolID, ignoreVisualType, ignoreVisualIndex,
           CountOfReelsToLoopStart, waitAnimType, waitSpineAnimName, firstWaitSpineAnimProgress,
           otherWaitSpineAnimProgress, loopVisualType, loopVisualIndex, loopAnimCycle, loopStopCondition,
           stopVisualType, stopisualIndex)
};

// Beside or below a ReelEffect: while it lasts, the symbols that count and have landed keep moving.
class ReelEffectSymbolLoop : public engine::Component {
public:
    void OnFirstRun() override;
    void OnHidden() override { runningItems.clear(); }
    bool KeepRunning(ReelEffectSymbolLoopItem::LoopStopCondition condition) const;
    bool HasAnyLoopableSymbol(const ReelEffectSymbolLoopItem& item) const;

private:
    engine::Routine Loop(engine::Ref<ReelEffectSymbolLoopItem> item);

    engine::Ref<ReelGroup> reelGroup;
    std::vector<engine::Ref<ReelEffectSymbolLoopItem>> items;
    std::vector<engine::Ref<ReelEffectSymbolLoopItem>> runningItems;
    EXPOSE(ReelEffectSymbolLoop)
};

}  // namespace slots
