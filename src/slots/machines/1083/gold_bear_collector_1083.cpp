/*
 * Keeps the count of collected bears and the step it has reached, and shows both as lit cells and
 * marks. Initialize sets everything without animation. During play, Collect raises the count one
 * bear at a time, while the step stays behind until Upgrade compares the two, lights the new marks
 * and hands out the symbols to change.
 */
#include "slots/machines/1083/gold_bear_collector_1083.h"

#include "engine/anim/tween.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots::machine1083 {

// Counts the thresholds reached, less one for the starting step. With thresholds 0, 5 and 10, a
// count of 7 reaches two and gives step 1; a count that reaches none gives 0, not -1.
int32 GoldBearCollector1083::GetCurrentStep(int32 count) const {
    const auto reached =
        std::ranges::count_if(needfulCollectCount, [&](int32 needed) { return count >= needed; });
    return std::max(int32(reached) - 1, 0);
}

void GoldBearCollector1083::Initialize(int32 count) {
    currentCollectedCount = std::clamp(count, 0, MAX_COLLECT_COUNT);
    currentStep = GetCurrentStep(currentCollectedCount);
    ChangeCount();
    for (size_t i = 0; i < stepMarks.size(); ++i) stepMarks[i]->SetActive(int32(i) < currentStep);
}

void GoldBearCollector1083::ChangeCount() {
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetActive(int32(i) < currentCollectedCount);
}

void GoldBearCollector1083::StartCollect() { Animate(*steps, engine::Tween::Fade(0.35f), {.seconds = 0.2}); }

void GoldBearCollector1083::EndCollect() { Animate(*steps, engine::Tween::Fade(1), {.seconds = 0.3}); }

engine::Routine GoldBearCollector1083::Collect(engine::Vec2 from) {
    if (IsMaxCount()) co_return;
    // Counted before the flight, so IsMaxCount is right for the next bear at once; the cell itself
    // lights up in the callback of the flight.
    const size_t cell = size_t(currentCollectedCount++);
    SoundSystem::PlayEffect("slot_1083_growl");
    if (cell < cells.size())
        trail->Fly(from, cells[cell]->Parent()->WorldPosition(), [this] {
            ChangeCount();
            SoundSystem::PlayEffect("slot_1083_drip");
        });
    co_await engine::Seconds(collectDelayTime);
}

engine::Routine GoldBearCollector1083::Upgrade(std::function<void(const std::string&)> onUpgradeSymbol) {
    const int32 step = GetCurrentStep(currentCollectedCount);
    if (step == currentStep) co_return;
    // The marks wait for trails still in the air, so that the last cell fills first.
    co_await trail->WaitForAll();
    const bool isLast = size_t(step) == stepMarks.size();
    SoundSystem::PlayEffect(isLast ? "slot_1083_full" : "slot_1083_turn_" + std::to_string(step));
    for (size_t i = size_t(currentStep); i < std::min(size_t(step), stepMarks.size()); ++i) {
        stepMarks[i]->SetActive(true);
        stepMarks[i]->SetScale(1.4f);
        Animate(*stepMarks[i], engine::Tween::Scale(1), {.seconds = 0.4, .ease = engine::Ease::OutBack});
    }
    for (size_t i = 0; i < std::min(size_t(step), upgradeSymbolByStep.size()); ++i)
        onUpgradeSymbol(upgradeSymbolByStep[i]);
    currentStep = step;
    co_await engine::Seconds(upgradeAfterDelayTime);
}

}  // namespace slots::machine1083
