/*
 * Shows a count by switching on the first lamps of the row and switching off the rest. LightUp
 * goes through Set for each lamp, so each has its sound and flash, with a wait after it.
 */
#include "slots/kit/lamp_row.h"

#include "engine/anim/tween.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots {

void LampRow::Set(int32 count, bool immediately) {
    // Five on a row of three gives 3. Past the return below, `lit` is at least 1, so the newest
    // lamp exists.
    const int32 before = std::exchange(lit, std::clamp(count, 0, Count()));
    for (int32 i = 0; i < Count(); ++i) lamps[size_t(i)]->SetActive(i < lit);
    if (immediately || lit <= before) return;
    SoundSystem::PlayEffect(sound);
    engine::Object& newest = *lamps[size_t(lit - 1)];
    newest.SetScale(1.9f);
    Animate(newest, engine::Tween::Scale(1), {.seconds = 0.35, .ease = engine::Ease::OutBack});
}

engine::Routine LampRow::LightUp(int32 count, float interval) {
    // Set can't go beyond Count, so without this limit a larger count would never end the loop.
    while (lit < std::min(count, Count())) {
        Set(lit + 1, false);
        co_await engine::Seconds(interval);
    }
}

// A dark lamp's light is hidden, and has no place of its own before it was first seen.
engine::Vec2 LampRow::Target(int32 lamp) const {
    if (lamps.empty()) return GetObject().WorldPosition();
    const engine::Object& place = *lamps[size_t(std::clamp(lamp, 0, Count() - 1))]->Parent();
    return place.ToWorld().Apply(place.Area().Centre());
}

}  // namespace slots
