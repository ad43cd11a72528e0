/*
 * Shows the path's numbers: the crystal gauge with its next goal, and the single steps of the map.
 * The gauge keeps the step that Setup gave it, and takes the count and the goal's details from the
 * path passed in. AddGauge and SetGauge change just the fill, so a new goal needs another Setup.
 */
#include "slots/machines/1047/displays_1047.h"

#include "engine/anim/tween.h"
#include "slots/framework/base/look/term_text.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1047 {

static std::string Times(int64 value) { return "×" + std::to_string(value); }

void UIGauge1047::Setup(const Path1047& path, int32 stepOrder, int64 count) {
    // UpdateGoalObject reads this, so it has to be set first.
    currentStepOrder = stepOrder;
    slider->Set(count, path.GaugeTotal(), true);
    UpdateGoalObject(path);
    Idle();
}

void UIGauge1047::AddGauge(const Path1047& path) {
    SetGauge(path);
    goal->Play("Up");
    SpeedUpGoalObject();
}

void UIGauge1047::SetGauge(const Path1047& path) { slider->Set(path.GaugeCount(), path.GaugeTotal()); }

void UIGauge1047::SpeedUpGoalObject() {
    constexpr double kBurst = 0.9;  // seconds
    for (const auto& wheel : wheels) {
        // Back to zero first, so that a burst makes a full turn even when the last one ended at
        // 360 or was cut short.
        wheel->SetRotation(0);
        Animate(*wheel, engine::Tween::Rotation(360), {.seconds = kBurst, .ease = engine::Ease::OutCubic});
    }
}

engine::Vec2 UIGauge1047::GaugePos() const {
    const engine::Object& object = slider->GetObject();
    return object.ToWorld().Apply(object.Area().Centre());
}

engine::Routine UIGauge1047::Hit() {
    // The goal isn't put back to rest here; the caller does that with Idle once the walk is over.
    goal->Play("Fire");
    SoundSystem::PlayEffect("slot_1047_peak");
    co_await engine::Seconds(potBonusHitAnimationTime);
}

void UIGauge1047::ShowCanNotOpenInfo() { cannotOpenInfo->Open(engine::Terms::Text("slot_1047_later")); }

void UIGauge1047::UpdateGoalObject(const Path1047& path) {
    // The goal is one step ahead: at step 2 it is step 3, the first hut. The step types exclude
    // each other, so at most one of the four objects is active.
    const int32 next = currentStepOrder + 1;
    const StepType type = Path1047::GetStepType(next);
    const int64 times = path.GetMultiplierValue(next);
    goalWheel->SetActive(type == StepType::Wheel && times < 2);
    goalWheelMega->SetActive(type == StepType::Wheel && times > 1);
    goalMega->SetActive(type == StepType::Mega);
    goalEpick->SetActive(type == StepType::Epic);
    textMultiplier->Set(Times(times));
    for (const auto& text : {textMegaFreespin, textEpickFreespin})
        ShowTerm(*text, "slot_1047_spins", path.AccumulatedFreeSpinCount());
}

void UIStep1047::Show(const Path1047& path, int32 step, int32 reached, int64 spins) {
    const int64 times = path.GetMultiplierValue(step);
    now->SetActive(step == reached);
    // The start is left out, as nothing is collected there.
    collected->SetActive(step > 0 && step < reached);
    multiplierObject->SetActive(times > 1);
    multiplier->Set(Times(times));
    // A hut keeps its number while the player stands on it, and loses it once it is passed.
    freeSpins->SetActive(Path1047::IsHut(step) && step >= reached && spins > 0);
    ShowTerm(*freeSpinCount, "slot_1047_spins", spins);
    stepNum->Set(step > 0 ? std::to_string(step) : std::string());
}

void UIStep1047::Multiplier(float delay) {
    // Hidden at once, not when the delay ends, so the number can't be seen before it pops up.
    multiplierObject->SetScale(0);
    Animate(*multiplierObject, engine::Tween::Scale(1),
            {.seconds = 0.5, .delay = delay, .ease = engine::Ease::OutBack});
}

}  // namespace slots::machine1047
