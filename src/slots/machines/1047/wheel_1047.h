#pragma once

#include "engine/ui/text.h"
#include "slots/framework/effects/wheel/wheel.h"
#include "slots/machines/1047/path_1047.h"

namespace slots::machine1047 {

// A wheel in a wheel. The server has decided both.
class Wheel1047 : public engine::Component {
public:
    // With a multiplier, it first shows the values as they were without it.
    engine::Routine StartWheelBonus(WheelData data, int64 averageBet, int64 multiplierValue);
    engine::Vec2 ExtraSpinPos() const { return innerHitEffect->WorldPosition(); }
    void Close();

private:
    void ShowValues(const WheelData& data, int64 averageBet, int64 divisor);
    void ApplyMultiplier(const WheelData& data, int64 averageBet);
    using Variations = std::vector<engine::Ref<WheelVariation>>;
    static void Spin(Wheel& wheel, const Variations& variations, int32 forced);
    engine::Routine StopAt(engine::Ref<Wheel> wheel, int32 index, engine::Ref<engine::Object> light);

    engine::Ref<Wheel> innerWheel, outerWheel;
    engine::Ref<engine::Object> innerHitEffect, outerHitEffect, multiplier;
    engine::Ref<engine::Text> txtMultiplier;
    Variations innerVariations, outerVariations;               // how each may spin
    int32 innerForceVariation = -1, outerForceVariation = -1;  // which one; -1: any
    float readyTime = 0.8f, multiplierTime = 1.2f;             // seconds
    float spinDuration = 1.2f, secondWheelStopDelay = 0.5f, hitDuration = 0.8f;
    EXPOSE(Wheel1047, innerWheel, outerWheel, innerHitEffect, outerHitEffect, multiplier, txtMultiplier,
           innerVariations, outerVariations, innerForceVariation, outerForceVariation, readyTime,
           multiplierTime, spinDuration, secondWheelStopDelay, hitDuration)
};

}  // namespace slots::machine1047
