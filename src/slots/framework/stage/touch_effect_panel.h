#pragma once

#include "engine/anim/animator.h"
#include "engine/anim/figure.h"
#include "engine/ui/button.h"
#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/base/types.h"

namespace slots {

ENUM(EffectMode, int, Sequence = 0, Random = 10)

// One of the answers of a TouchEffectPanel to a tap: any of an object that shows for a moment where it was
// touched, an animator's trigger, a figure's clip and a sound.
class TouchEffectInfo : public engine::Component {
public:
    void Play(engine::Vec2 touched);  // on the screen

private:
    void PlayTouchEffect(engine::Vec2 touched);
    void PlayAnimator();

    engine::Ref<engine::Object> touchEffectRefrence;  // copied for each tap
    float touchEffectDuration = 0.3f;
    engine::Ref<engine::Animator> animator;
    std::string animationTrigger;
    float animationResetTriggerTime =
        0.1f;  // a trigger that found no transition by then is forgotten; 0: never
    engine::Ref<engine::Figure> skeletonAnimation;
    std::string skeletonTrigger;
    engine::Ref<SoundPlayer> sound;
    engine::CallId resetTriggers = 0;
    EXPOSE(TouchEffectInfo, touchEffectRefrence, touchEffectDuration, animator, animationTrigger,
           animationResetTriggerTime, skeletonAnimation, skeletonTrigger, sound)
};

// An invisible part of the machine that is fun to tap:
//
//     <TouchEffectPanel effectMode="Sequence">
//       <TouchEffectInfo>
//         <SlotSparks name="touchEffectRefrence" size="10" auto_play="true" active="false"/>
//         <SoundPlayer name="sound" clip="slot_coin"/>
//       </TouchEffectInfo>
//     </TouchEffectPanel>
class TouchEffectPanel : public engine::Control {
public:
    void OnSlotMachineAwake();

protected:
    void OnClick(const engine::Gesture& gesture) override;

private:
    EffectMode effectMode = EffectMode::Random;
    std::vector<engine::Ref<TouchEffectInfo>> effectInfoList;
    size_t currentIndex = 0;
    EXPOSE(TouchEffectPanel, effectMode, OnSlotMachineAwake)
};

}  // namespace slots
