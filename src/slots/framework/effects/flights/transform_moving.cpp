/*
 * Starts the tweens of the first CameraMoveInfo below it with the given trigger, and stops them by
 * their target.
 */
#include "slots/framework/effects/flights/transform_moving.h"

#include "engine/anim/tween.h"

namespace slots {

using engine::Tween;

void TransformMoving::Play(const std::string& trigger, bool clearOnStart) {
    for (const engine::Ref<CameraMoveInfo>& info : GetObject().GetAllBelow<CameraMoveInfo>(true)) {
        if (info->triggerID != trigger) continue;
        // Reached only on a match, so an unknown trigger leaves running tweens alone.
        if (clearOnStart) Stop();
        if (info->useMove)
            Animate(Target(),
                    info->useWorldPositoin ? Tween::World(info->movePos) : Tween::Local(info->movePos),
                    {.seconds = info->moveDuration, .delay = info->moveDelayTime, .ease = info->moveEase});
        // Not chained to the move: both are started together, each with its own delay and
        // duration.
        if (info->useScale)
            Animate(
                Target(), Tween::Scale(info->scaleTo),
                {.seconds = info->scaleDuration, .delay = info->scaleDelayTime, .ease = info->scaleCurve});
        return;
    }
}

void TransformMoving::Stop() { Tween::StopAll(Target()); }

}  // namespace slots
