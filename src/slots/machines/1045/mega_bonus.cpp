/*
 * Lights the bulbs of a gauge from one running step number, and tells whether the next step ends a
 * row or the whole gauge. UpdateStep moves the bulbs on, while the current row changes later, in
 * UpgradeStep, or at once in OnEnter.
 */
#include "slots/machines/1045/mega_bonus.h"

#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1045 {

// Bulbs before each row, then the total: the rows hold 2, 4, 5 and 7 bulbs.
constexpr std::array<int32, 5> kRowStarts{0, 2, 6, 11, 18};
constexpr int32 MAX_STEP_COUNT = 3;

// Not limited to the row's own bulbs: step 8 gives 8, 6, 2 and -3 for the four rows.
int32 MegaBonus1045::LitIn(int32 row) const {
    return currentStepIndex - kRowStarts[size_t(std::min(row, MAX_STEP_COUNT))];
}

int32 MegaBonus1045::GetNexStep() const {
    // From step 5 the next is 6, a row's end, which gives 1; from step 17 it is 18, the last
    // entry, which gives 2.
    const auto end = std::ranges::find(kRowStarts, currentStepIndex + 1);
    if (end == kRowStarts.end()) return 0;
    return std::next(end) == kRowStarts.end() ? 2 : 1;
}

void MegaBonus1045::OnEnter(int32 clearCount, int32 stepIndex) {
    currentEpicStep = std::clamp(clearCount, 0, MAX_STEP_COUNT);
    currentStepIndex = stepIndex;
    RestoreStep();
}

void MegaBonus1045::RestoreStep() {
    for (size_t row = 0; row < lightSteps.size(); ++row) lightSteps[row]->Set(LitIn(int32(row)));
}

engine::Routine MegaBonus1045::UpdateStep(int32 stepIndex) {
    if (stepIndex == currentStepIndex) co_return;
    currentStepIndex = stepIndex;
    for (int32 row = 0; row < int32(lightSteps.size()); ++row)
        lightSteps[size_t(row)]->Set(LitIn(row), row != currentEpicStep);
    co_await engine::Seconds(stepUpTime);
}

engine::Routine MegaBonus1045::UpgradeStep(int32 clearCount, int32 stepIndex) {
    const int32 next = std::clamp(clearCount, 0, MAX_STEP_COUNT);
    const bool changes = next != currentEpicStep;
    OnEnter(clearCount, stepIndex);
    if (!changes) co_return;
    SoundSystem::PlayEffect("slot_held");
    co_await engine::Seconds(upgradeTime);
}

}  // namespace slots::machine1045
