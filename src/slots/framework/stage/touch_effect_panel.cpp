/*
 * Answers a tap on the panel with one of the effects below it, chosen at random or in turn. The
 * chosen TouchEffectInfo sets off whichever parts its layout has given it, independently of one
 * another.
 */
#include "slots/framework/stage/touch_effect_panel.h"

#include "engine/data/random.h"

namespace slots {

void TouchEffectInfo::Play(engine::Vec2 touched) {
    if (touchEffectRefrence) PlayTouchEffect(touched);
    if (animator && !animationTrigger.empty()) PlayAnimator();
    if (skeletonAnimation && !skeletonTrigger.empty()) skeletonAnimation->Play(skeletonTrigger);
    if (sound) sound->Play();
}

void TouchEffectInfo::PlayTouchEffect(engine::Vec2 touched) {
    engine::Pools& pools = engine::World::Get().pools;
    // Taken from a pool for each tap, so that quick taps can show several at once, each with its
    // own time to return.
    const engine::Ref<engine::Object> effect = &pools.Take(*touchEffectRefrence, GetObject());
    effect->SetWorldPosition(touched);
    effect->SetActive(true);
    After(touchEffectDuration, [&pools, effect] {
        if (effect) pools.Return(*effect);
    });
}

void TouchEffectInfo::PlayAnimator() {
    animator->ResetTriggers();
    animator->SetTrigger(animationTrigger);
    // The reset of an earlier tap would otherwise clear the trigger just set before its own time
    // is up.
    CancelCall(resetTriggers);
    if (animationResetTriggerTime <= 0) return;
    resetTriggers = After(animationResetTriggerTime, [this] {
        if (animator) animator->ResetTriggers();
    });
}

void TouchEffectPanel::OnSlotMachineAwake() {
    effectInfoList = GetObject().GetAllBelow<TouchEffectInfo>(true);
    currentIndex = 0;
}

void TouchEffectPanel::OnClick(const engine::Gesture& gesture) {
    if (effectInfoList.empty()) return;
    if (effectMode == EffectMode::Random)
        currentIndex = size_t(engine::RandomInteger(0, int64_t(effectInfoList.size())));
    const engine::Ref<TouchEffectInfo> info = effectInfoList[currentIndex];
    // Advances after the choice, so the first tap gets the first effect; with three, the order is
    // 0, 1, 2, 0.
    if (effectMode == EffectMode::Sequence) currentIndex = (currentIndex + 1) % effectInfoList.size();
    if (info) info->Play(gesture.position);
}

}  // namespace slots
