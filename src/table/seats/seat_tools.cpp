/*
 * A wait and a timed fade for seat routines to await, and a way to end the fade at full opacity.
 */
#include "table/seats/seat_tools.h"

#include "engine/anim/tween.h"
#include "engine/ui/alpha_group.h"

namespace table {

using namespace engine;

Routine Delay(float seconds) {
    if (seconds > 0) co_await Seconds(seconds);
}

Routine Vanish(Ref<Object> object, float seconds) {
    constexpr double kFade = 0.4;
    Animate(*object, Tween::Fade(0), {.seconds = kFade});
    // The wait starts together with the fade-out, so 2 seconds leave about 1.6 unseen.
    co_await Delay(seconds);
    Animate(*object, Tween::Fade(1), {.seconds = kFade});
}

void EndVanish(Object& object) {
    Tween::StopAll(object);
    object.Get<AlphaGroup>()->SetOpacity(1);
}

}  // namespace table
