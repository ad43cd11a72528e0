/*
 * Shows a level by switching pictures on and off, and plays an animator state with a sound for
 * what happens to it. Show sets any level silently; Arrive only raises it.
 */
#include "slots/kit/step_meter.h"

#include "slots/framework/base/sound/sound_system.h"

namespace slots {

void StepMeter::Show(int32 shownStep) {
    step = shownStep;
    const int32 last = int32(steps.size()) - 1;
    for (int32 i = 0; i <= last; ++i)
        steps[size_t(i)]->SetActive(fills ? i < step : i == std::clamp(step, 0, last));
}

void StepMeter::Arrive(int32 reachedStep) {
    const bool rises = reachedStep > step;
    if (rises) Show(reachedStep);
    Play(rises ? "Up" : "Stir", rises ? upSound : stirSound);
}

engine::Routine StepMeter::Fire() {
    Play("Fire", fireSound);
    co_await engine::Seconds(fireTime);
}

void StepMeter::Rest() { Play("Rest", {}); }

void StepMeter::Play(const char* state, const std::string& sound) {
    SoundSystem::PlayEffect(sound);
    if (const auto animator = GetObject().Get<engine::Animator>()) animator->Play(state);
}

}  // namespace slots
