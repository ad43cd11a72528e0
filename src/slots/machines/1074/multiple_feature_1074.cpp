/*
 * Plays a row of bottles up to the one that holds the wanted multiplier. Play looks that bottle
 * up, has Order put it last, then walks the row, waiting at each step for a delay or for skip. The
 * flag skip is raised from outside while Play runs; the end of Play and Reset both lower it.
 */
#include "slots/machines/1074/multiple_feature_1074.h"

#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/kit/until_or_after.h"

namespace slots::machine1074 {

using engine::Ref;
using engine::Routine;

void BottleInfo1074::Play(const char* trigger) { GetObject().Get<engine::Animator>()->SetTrigger(trigger); }

void MultipleFeature1074::Reset() {
    for (const Ref<BottleInfo1074>& bottle : bottles) bottle->Play("Idle");
    isPlay = skip = false;
}

Ref<BottleInfo1074> MultipleFeature1074::GetBottleInfoWithMultiply(int32 multiply) const {
    const auto found = std::find_if(bottles.begin(), bottles.end(), [&](const Ref<BottleInfo1074>& bottle) {
        return bottle->Multiply() == multiply;
    });
    if (found != bottles.end()) return *found;
    engine::LogError("No bottle has the multiplier {}", multiply);
    return {};
}

std::vector<Ref<BottleInfo1074>> MultipleFeature1074::Order(const Ref<BottleInfo1074>& result) const {
    std::vector<Ref<BottleInfo1074>> order = bottles;
    std::erase(order, result);
    if (!order.empty()) {
        // With bottles 1, 2, 3, 5 and result 3, the erase leaves 1, 2, 5. If 1 is picked, the
        // rotation gives 2, 5, 1, and the row ends 2, 5, 1, 3.
        const auto near = order.begin() + engine::RandomInteger(0, int64(order.size()));
        std::rotate(near, near + 1, order.end());
    }
    order.push_back(result);
    return order;
}

Routine MultipleFeature1074::Play(int32 targetMultiply) {
    const Ref<BottleInfo1074> result = GetBottleInfoWithMultiply(targetMultiply);
    // An unknown multiplier ends here, before isPlay is set.
    if (!result) co_return;
    isPlay = true;
    const std::vector<Ref<BottleInfo1074>> order = Order(result);
    for (size_t i = 0; i < order.size(); ++i) {
        // Bottles beyond the end of the delay list wait 0 seconds.
        co_await UntilOrAfter([&] { return skip; },
                              i < bottleOpenDelayList.size() ? bottleOpenDelayList[i] : 0);
        if (order[i] != result) {
            order[i]->Play("Crack");
            SoundSystem::PlayEffect(bottleSFX);
            continue;
        }
        // After a skip the others crack without their delays, so this pause sets the result apart.
        if (skip) co_await engine::Seconds(selectBottomDelayOnSkip);
        result->Play(targetMultiply == 1 ? "SelectX1" : "Select");
    }
    isPlay = skip = false;
}

}  // namespace slots::machine1074
