/*
 * Plays the two wheels from opening to fading out. OnPlay waits for a press or, with isAuto, for a
 * time limit, then runs one Spin for each wheel and goes on when both are done. The button and the
 * waiting loop share isSpinEnable, which OnBtnClicked_Spin sets.
 */
#include "slots/machines/1052/features/wheel_bonus_1052.h"

#include "engine/anim/tween.h"
#include "engine/core/world.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1052 {

using engine::Ref;
using engine::Routine;
using engine::Tween;

void WheelBonus1052::OnShown() {
    spinButton->SetInteractable(false);
    for (const Ref<engine::Object>& light : {lightInner, lightOuter}) light->SetActive(false);
    Animate(*this, Tween::Fade(1), {});
}

engine::Vec2 WheelBonus1052::ResultPosition() const { return lightOuter->WorldPosition(); }

Routine WheelBonus1052::OnPlay(int32 innerIndex, int32 outerIndex, bool isAuto) {
    // Cleared on each play, or the press of an earlier one would end the wait at once.
    isSpinEnable = false;
    co_await engine::Seconds(openTime);
    spinButton->SetInteractable(true);
    // Without isAuto only a press ends this. A system pause stops the count but not the press.
    for (float waited = 0; !isSpinEnable && !(isAuto && waited >= autoPlayTime);) {
        co_await engine::NextFrame();
        if (!isSystemPause) waited += engine::World::Get().clock.GameStep();
    }
    spinButton->SetInteractable(false);
    SoundSystem::PlayEffect(wheelSpinSound);
    // Both are started before either is awaited, so they turn at the same time.
    const engine::RoutineHandle inner = Start(Spin(wheelInner, lightInner, innerDuration, innerIndex));
    const engine::RoutineHandle outer = Start(Spin(wheelOuter, lightOuter, outerDuration, outerIndex));
    co_await inner;
    co_await outer;
    co_await engine::Seconds(closeDelayTime);
    // Not awaited: the caller goes on while this fades, and the object is switched off at the end.
    Animate(*this, Tween::Fade(0), {.seconds = fadeTime, .done = [this] { GetObject().SetActive(false); }});
}

Routine WheelBonus1052::Spin(Ref<Wheel> wheel, Ref<engine::Object> light, float duration, int32 index) {
    wheel->Spin(speed);
    co_await engine::Seconds(duration);
    wheel->Stop(index);
    // A wheel that has gone also ends the wait, which would otherwise never finish.
    co_await engine::Until([&] { return !wheel || wheel->CurrentState() == Wheel::State::IdleState; });
    SoundSystem::PlayEffect(wheelStopSound);
    light->SetActive(true);
    light->SetScale(0.8f);
    Animate(*light, Tween::Scale(1.12f),
            {.seconds = 0.35,
             .ease = engine::Ease::InOutSine,
             .loops = engine::TweenOptions::kEndless,
             .back_and_forth = true});
}

}  // namespace slots::machine1052
