#pragma once

#include "engine/ui/button.h"
#include "slots/framework/effects/wheel/wheel.h"

namespace slots::machine1052 {

// Before high tide the player turns two wheels: the outer one lays the wilds, the inner one says how many
// spins there are. The server has decided both.
class WheelBonus1052 : public engine::Component {
public:
    // Waits for the player, lights what the wheels stop at, and fades away. They turn by themselves after a
    // while if the player lets features run.
    engine::Routine OnPlay(int32 innerIndex, int32 outerIndex, bool isAuto);
    void OnBtnClicked_Spin() { isSpinEnable = true; }
    void SetSystemPause(bool isPause) { isSystemPause = isPause; }
    engine::Vec2 ResultPosition() const;

    void OnShown() override;

private:
    engine::Routine Spin(engine::Ref<Wheel> wheel, engine::Ref<engine::Object> light, float duration,
                         int32 index);

    engine::Ref<Wheel> wheelInner, wheelOuter;
    engine::Ref<engine::Object> lightInner, lightOuter;  // on the sectors at the pointer
    engine::Ref<engine::Button> spinButton;
    float speed = 0.5f, innerDuration = 1.2f, outerDuration = 1.8f;
    float openTime = 0.6f;  // until it can be pressed
    float autoPlayTime = 10, closeDelayTime = 1.6f, fadeTime = 0.4f;
    std::string wheelSpinSound, wheelStopSound;
    bool isSpinEnable = false, isSystemPause = false;
    EXPOSE(WheelBonus1052, wheelInner, wheelOuter, lightInner, lightOuter, spinButton, speed, innerDuration,
           outerDuration, openTime, autoPlayTime, closeDelayTime, fadeTime, wheelSpinSound, wheelStopSound,
           OnBtnClicked_Spin, SetSystemPause)
};

}  // namespace slots::machine1052
