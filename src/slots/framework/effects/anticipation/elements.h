#pragma once

#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "engine/anim/figure.h"
#include "slots/framework/effects/anticipation/reel_effect.h"

namespace slots {

// Moves the object that a ReelEffect shows: by an animator's triggers, or by a figure's clips.
class ReelEffectElement : public engine::Component, public IReelEffectElement {
public:
    void OnShowEffect(engine::Object& target, int32 presetIndex, int32 reelIndex) override;
    void OnHideEffect(engine::Object& target, float duration, bool isSuccess) override;

private:
    using Objects = std::vector<engine::Ref<engine::Object>>;

    engine::Ref<engine::Animator> animator;  // its own, unless the layout names one
    std::string animatorPresetIndexInt, animatorReelIndexInt, animatorSuccessTrigger, animatorFailureTrigger;
    engine::Ref<engine::Figure> skeletonAnimation;  // in place of an animator
    std::string spineSuccess, spineFailure;
    Objects spineAdditionalSuccess, spineAdditionalFailure;  // shown with that end
    Objects loopParticles;                                   // asked to Play, and at the end to Stop
    std::string sfxSuccess, sfxFailure;
    EXPOSE(ReelEffectElement, animator, animatorPresetIndexInt, animatorReelIndexInt, animatorSuccessTrigger,
           animatorFailureTrigger, skeletonAnimation, spineSuccess, spineFailure, spineAdditionalSuccess,
           spineAdditionalFailure, loopParticles, sfxSuccess, sfxFailure)
};

// Beside or below a ReelEffect: the sound of one of its presets, or of all.
class ReelEffectSoundPlayer : public engine::Component {
public:
    void OnFirstRun() override;

private:
    int32 targetPresetIndex = 0;  // -1: all
    std::string sound;
    bool useDuration = false;  // as long as the reel is held
    float lastestDuration = 0;
    EXPOSE(ReelEffectSoundPlayer, targetPresetIndex, sound, useDuration)
};

// Tells, as each reel lands, which of its symbols count towards a feature, or else which ones have lost all
// hope.
class ReelEffectSymbolTrigger : public engine::Component {
public:
    void OnFirstRun() override;

    engine::Event<const ReelEffect::TriggeredInfo&> onSymbolAppeared;
    engine::Event<const std::vector<ReelEffect::TriggeredInfo>&> onSymbolCanceled;

private:
    void OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);

    engine::Ref<ReelEffect> reelEffect;  // the machine's
    std::string id;                      // reports only this one, if there is one
    bool ignoreSticky = false;
    EXPOSE(ReelEffectSymbolTrigger, reelEffect, id, ignoreSticky)
};

}  // namespace slots
