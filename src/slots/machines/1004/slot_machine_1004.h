#pragma once

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/kit/sticky_scatter_machine.h"

namespace slots::machine1004 {

// Each landing sends a shock wave over the reels.
class SlotMachine1004 : public StickyScatterMachine {
public:
    engine::Routine SpinStartState() override;

protected:
    void OnTurned(int32 reel, int32 row) override;

private:
    engine::Routine PlayShockWave(float delay, int32 targetReelIndex, int32 targetMainSymbolIndex);
    void PlayShockWave(int32 targetReelIndex, int32 targetMainSymbolIndex);
    void Push(Symbol& symbol, engine::Vec2 centre);
    void StopShokWave();

    float swStartDelay = 1.8f;
    // For each unit of distance from the landing, which is as wide as most of a cell.
    float swDelayRatio = 0.015f, swKnockbackDistanceRatio = 0.1f;
    float swStartDurationRatio = 0.05f, swEndDurationRatio = 0.1f;  // seconds: away, and back
    engine::Easing swStartEase = engine::Ease::Linear, swEndEase = engine::Ease::OutQuint;

    engine::Ref<engine::Animator> mothership;
    engine::Ref<Flights> saucers;
    std::vector<engine::RoutineHandle> swWaits;  // of the waves to come
    std::vector<engine::TweenHandle> swSequenceList;
    EXPOSE(SlotMachine1004, mothership, saucers, swStartDelay, swDelayRatio, swKnockbackDistanceRatio,
           swStartDurationRatio, swEndDurationRatio, swStartEase, swEndEase)
};

}  // namespace slots::machine1004
