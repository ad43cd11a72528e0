#pragma once

#include <functional>

#include "engine/anim/ease.h"
#include "engine/core/component.h"
#include "slots/framework/base/types.h"

namespace slots {

// Takes its object to another place in an arc, or straight.
class CurveMovement : public engine::Component {
public:
    using OnComplete = std::function<void()>;
    NESTED_ENUM(MovementType, int, Curve = 0, Linear = 1)

    // On the screen, or in the parent. An object that isn't seen stays where it is, and nothing is reported.
    virtual void Move(engine::Vec2 position, OnComplete onComplete = {}) {
        Begin(position, false, std::move(onComplete));
    }
    virtual void LocalMove(engine::Vec2 position, OnComplete onComplete = {}) {
        Begin(position, true, std::move(onComplete));
    }
    // Until it has arrived, or was stopped.
    virtual engine::Routine WaitForMoveComplete(engine::Vec2 position);
    virtual engine::Routine WaitForLocalMoveComplete(engine::Vec2 position);
    virtual void Stop() { StopAllRoutines(); }  // where it is, without a report
    bool IsMoving() const { return move.Running(); }

    float duration = 0.6f;
    // How round the arc is, by chance between the two: 0 is the flattest, 1 and -1 are half a circle, above
    // and below.
    float min = -0.5f, max = 0.5f;
    engine::Easing animationCurve = engine::Ease::Linear;
    float timeScale = 1;
    bool resetTimeScaleOnComplete = false;  // once
    engine::Vec2 CurrentTargetPosition, CurrentStartPosition;
    bool IsLocalPosition = false;

private:
    void Begin(engine::Vec2 position, bool local, OnComplete onComplete);
    engine::Routine Fly(float bend, OnComplete onComplete);
    float ChooseBend() const;

    MovementType movementType = MovementType::Curve;
    bool useForceMovementValue = false;
    float forceMovementValue = 0;  // how far the arc's centre lies below the way, in cells
    bool useScale = false;
    engine::Easing scaleCurve = engine::Ease::Linear;
    engine::Vec2 startScale{1, 1}, endScale{1, 1};
    engine::RoutineHandle move;
    EXPOSE(CurveMovement, duration, timeScale, resetTimeScaleOnComplete, movementType, min, max,
           useForceMovementValue, forceMovementValue, animationCurve, useScale, startScale, endScale,
           scaleCurve, Stop)
};

}  // namespace slots
