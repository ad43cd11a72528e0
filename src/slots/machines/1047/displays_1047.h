#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/text.h"
#include "slots/framework/bar/cabinet.h"
#include "slots/framework/bar/widgets/tooltip.h"
#include "slots/machines/1047/path_1047.h"

namespace slots::machine1047 {

// The crystals, and beside them what the next step brings.
class UIGauge1047 : public engine::Component {
public:
    void Setup(const Path1047& path, int32 stepOrder, int64 count);  // at once
    void AddGauge(const Path1047& path);                             // a crystal has arrived
    void SetGauge(const Path1047& path);                             // without one
    engine::Vec2 GaugePos() const;
    engine::Routine Hit();  // it is full
    void Idle() { goal->Play("Rest"); }
    void ShowCanNotOpenInfo();
    int32 StepOrder() const { return currentStepOrder; }

private:
    void UpdateGoalObject(const Path1047& path);
    void SpeedUpGoalObject();

    engine::Ref<SlotGauge> slider;
    engine::Ref<engine::Animator> goal;
    engine::Ref<engine::Object> goalWheel, goalWheelMega, goalMega, goalEpick;
    std::vector<engine::Ref<engine::Object>> wheels;  // that turn as a crystal arrives
    engine::Ref<engine::Text> textMultiplier, textMegaFreespin, textEpickFreespin;
    engine::Ref<Tooltip> cannotOpenInfo;
    float potBonusHitAnimationTime = 1.6f;  // seconds
    int32 currentStepOrder = 0;
    EXPOSE(UIGauge1047, slider, goal, goalWheel, goalWheelMega, goalMega, goalEpick, wheels, textMultiplier,
           textMegaFreespin, textEpickFreespin, cannotOpenInfo, potBonusHitAnimationTime)
};

// A step on the map.
class UIStep1047 : public engine::Component {
public:
    void Show(const Path1047& path, int32 step, int32 reached, int64 freeSpins);
    void Multiplier(float delay);  // it shows up only then, if there is one

private:
    engine::Ref<engine::Object> now, collected, multiplierObject, freeSpins;
    engine::Ref<engine::Text> stepNum, multiplier, freeSpinCount;
    EXPOSE(UIStep1047, now, collected, multiplierObject, freeSpins, stepNum, multiplier, freeSpinCount)
};

}  // namespace slots::machine1047
