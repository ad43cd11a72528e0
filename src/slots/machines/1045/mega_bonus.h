#pragma once

#include "slots/kit/lamp_row.h"

namespace slots::machine1045 {

// The neon sign: a bulb for each refill, in four rows. What ends a row makes longer free spins.
class MegaBonus1045 : public engine::Component {
public:
    void OnEnter(int32 clearCount, int32 stepIndex);
    int32 GetNexStep() const;  // what the next refill ends: 0 nothing, 1 a row, 2 the gauge
    engine::Routine UpdateStep(int32 stepIndex);                     // as free spins start
    engine::Routine UpgradeStep(int32 clearCount, int32 stepIndex);  // and after them

private:
    void RestoreStep();
    int32 LitIn(int32 row) const;

    std::vector<engine::Ref<LampRow>> lightSteps;
    float stepUpTime = 0.8f, upgradeTime = 0.8f;  // seconds
    int32 currentEpicStep = 0, currentStepIndex = 0;
    EXPOSE(MegaBonus1045, lightSteps, stepUpTime, upgradeTime)
};

}  // namespace slots::machine1045
