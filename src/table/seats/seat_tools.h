#pragma once

#include "engine/core/component.h"
#include "engine/core/world.h"

namespace table {

inline double RealNow() { return engine::World::Get().clock.RealTime(); }

// A layout may leave the object out.
inline void SetShown(const engine::Ref<engine::Object>& object, bool shown) {
    if (object) object->SetActive(shown);
}

// On the anchor's point, upright and unscaled. Answers whether both exist.
inline bool PutAt(const engine::Ref<engine::Object>& object, const engine::Ref<engine::Object>& anchor) {
    if (!object || !anchor) return false;
    object->SetParent(*anchor, engine::Keep::Nothing);
    return true;
}

// No time costs no frame.
engine::Routine Delay(float seconds);
// Fades the object out, and in again after that time.
engine::Routine Vanish(engine::Ref<engine::Object> object, float seconds);
void EndVanish(engine::Object& object);

}  // namespace table
