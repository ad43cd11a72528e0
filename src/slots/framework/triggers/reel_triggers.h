#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "slots/framework/base/types.h"
#include "slots/framework/effects/anticipation/elements.h"
#include "slots/framework/reels/base_reel.h"

// What lets a machine's layout react to its reels without code: each calls operations by their names, in the
// nearest component above that has them.
namespace slots {

class ReelGroup;
class MachineWins;

ENUM(ReelStateTiming, int, Start = 0, End = 1)

// Any reel comes to a state, or leaves it:
//
//     <ReelStateTrigger targetReelState="Slowdown" targetTiming="End" trigger="Shine"/>
class ReelStateTrigger : public engine::Component {
public:
    void OnFirstRun() override;
    engine::Event<> onReelStateChanged;

private:
    engine::Ref<ReelGroup> reelGroup;
    ReelState targetReelState = ReelState::Idle;
    ReelStateTiming targetTiming = ReelStateTiming::Start;
    std::string trigger;
    EXPOSE(ReelStateTrigger, reelGroup, targetReelState, targetTiming, trigger)
};

// A certain reel leaves a state, in a certain mode: conditions="2 Free Gallop; 4 None Ring".
class ReelStateConditionTrigger : public engine::Component {
public:
    struct ReelCondition {
        int32 reelIndex = 0;
        ReelMode reelMode = ReelMode::None;  // None: in every one
        std::string OnFit;
        auto Settings() { return std::tie(reelIndex, reelMode, OnFit); }
    };

    void OnFirstRun() override;
    void Active() { isActivated = true; }
    void Deactive() { isActivated = false; }
    engine::Event<int32> OnReelStateMatched;

private:
    void OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);

    engine::Ref<ReelGroup> reelGroup;
    ReelState targetReelState = ReelState::Slowdown;
    std::vector<ReelCondition> conditions;
    bool isActivated = true;
    ReelMode currentReelMode = ReelMode::None;
    EXPOSE(ReelStateConditionTrigger, reelGroup, targetReelState, conditions, Active, Deactive)
};
// The machine's mode begins or ends. Each setting has the operation for its beginning and the one for its
// end, or a single one that is told which: free="ShowNight,ShowDay".
class ReelModeMatchTrigger : public engine::Component {
public:
    void OnCreated() override;
    ReelMode GetValidReelMode(ReelMode mode) const;

private:
    void OnChangeReelModeHandler(ReelMode mode);

    bool regularRespinEnable = false, freeRespinEnable = false;  // else a respin counts as the mode it is in
    IdList regular, free, respinRegular, respinFree, link;
    ReelMode currentReelMode = ReelMode::None;
    EXPOSE(ReelModeMatchTrigger, regularRespinEnable, freeRespinEnable, regular, free, respinRegular,
           respinFree, link)
};

// Shows another visual on symbols that count towards a feature, or have lost all hope.
class ReelSymbolVisualChanger : public engine::Component {
public:
    NESTED_ENUM(TriggerType, int, Appeared = 0, Canceled = 1)
    NESTED_ENUM(ReelModeTarget, int, All = 0, Regular = 1, Free = 2)

    void OnCreated() override;
    void Execute(const ReelEffect::TriggeredInfo& info);
    engine::Event<const ReelEffect::TriggeredInfo&> OnExecuteEvent;

private:
    engine::Ref<ReelEffectSymbolTrigger> symbolTrigger;  // beside it
    engine::Ref<ReelGroup> reelGroup;
    std::string targetSymbolID;
    IdList additionalTargetIDs;  // that may lie there by now
    TriggerType symbolTriggerType = TriggerType::Appeared;
    ReelModeTarget reelModeTarget = ReelModeTarget::All;
    SymbolVisualType symbolVisualType = SymbolVisualType::Idle;
    int32 symbolVisualTypeIndex = 0;
    IndexList addVisualIndices;
    EXPOSE(ReelSymbolVisualChanger, symbolTrigger, reelGroup, targetSymbolID, additionalTargetIDs,
           symbolTriggerType, reelModeTarget, symbolVisualType, symbolVisualTypeIndex, addVisualIndices)
};

// Shows something over a reel for a while.
class ReelPrefabSpawner : public engine::Component {
public:
    ReelPrefabSpawner& SetOffsetPosition(engine::Vec2 offset) {
        offsetPosition = offset;
        return *this;
    }
    void SpawnReelEffect(int32 reelIndex);
    void SpawnReelEffect(BaseReel& reel);
    bool IsPlaying() const { return !shown.empty(); }

    void OnFilled() override;
    void OnHidden() override;

private:
    engine::Routine ShowAndHide(engine::Vec2 place);

    engine::Ref<ReelGroup> reelGroup;
    engine::Ref<engine::Object> prefab;
    float duration = 1;
    engine::Vec2 offsetPosition;
    std::vector<engine::Ref<engine::Object>> shown;
    EXPOSE(ReelPrefabSpawner, reelGroup, prefab, duration, offsetPosition)
};

}  // namespace slots
