/*
 * Moves an object from where it stands to a target, along an arc or a line. Move and LocalMove
 * lead to Begin, which ends the flight before, notes both ends and starts Fly; that places the
 * object once a frame and reports only on arrival.
 */
#include "slots/framework/effects/flights/curve_movement.h"

#include <numbers>

#include "engine/core/world.h"
#include "engine/data/random.h"

namespace slots {
namespace {

using engine::Vec2;

constexpr float kCell = 100;  // layout units

Vec2 Mix(Vec2 from, Vec2 to, float share) { return from + (to - from) * share; }

// Around the centre that both are counted from, by the shorter way.
Vec2 Turn(Vec2 from, Vec2 to, float share) {
    constexpr float kHalf = std::numbers::pi_v<float>;
    const float start = std::atan2(from.y, from.x);
    // Brought into half a turn either way: from 3 to -3 radians is -6, which becomes about 0.28.
    float way = std::atan2(to.y, to.x) - start;
    if (way > kHalf) way -= 2 * kHalf;
    if (way < -kHalf) way += 2 * kHalf;
    const float angle = start + way * share, length = from.Length() + (to.Length() - from.Length()) * share;
    return {std::cos(angle) * length, std::sin(angle) * length};
}

}  // namespace

engine::Routine CurveMovement::WaitForMoveComplete(Vec2 position) {
    Move(position);
    co_await move;
}

engine::Routine CurveMovement::WaitForLocalMoveComplete(Vec2 position) {
    LocalMove(position);
    co_await move;
}

float CurveMovement::ChooseBend() const {
    if (useForceMovementValue) return forceMovementValue * 10;
    if (movementType == MovementType::Linear) return 0;
    // A max below min is raised to it, so the range is never reversed.
    const float low = std::clamp(min, -1.f, 1.f), high = std::max(low, std::clamp(max, -1.f, 1.f));
    const float chosen = float(engine::RandomFraction(low, high));
    // In cells: 0.5 gives 5 and -0.5 gives -5, while 1 and -1 give 0, which puts the centre midway
    // for a half circle.
    return ((chosen < 0 ? -1.f : 1.f) - chosen) * 10;
}

void CurveMovement::Begin(Vec2 position, bool local, OnComplete onComplete) {
    // Comes before the check, so even an inactive object loses its earlier flight.
    Stop();
    if (!GetObject().ActiveInTree()) return;
    IsLocalPosition = local;
    CurrentStartPosition = local ? GetObject().LocalPosition() : GetObject().WorldPosition();
    CurrentTargetPosition = position;
    move = Start(Fly(ChooseBend() * kCell, std::move(onComplete)));
}

engine::Routine CurveMovement::Fly(float bend, OnComplete onComplete) {
    // From (0, 0) to (200, 0) with a bend of 500 the centre is (100, -500), and the ends seen from
    // it are (-100, 500) and (100, 500).
    const Vec2 centre = Mix(CurrentStartPosition, CurrentTargetPosition, 0.5f) - Vec2{0, bend};
    const Vec2 from = CurrentStartPosition - centre, to = CurrentTargetPosition - centre;
    for (float elapsed = 0;; elapsed += float(engine::World::Get().clock.GameStep()) * timeScale) {
        const float time = duration > 0 ? std::min(1.f, elapsed / duration) : 1;
        const float share = animationCurve.At(time);
        // A line holds the share within 0 and 1; an arc lets the curve overshoot.
        const Vec2 place =
            centre + (movementType == MovementType::Linear ? Mix(from, to, std::clamp(share, 0.f, 1.f))
                                                           : Turn(from, to, share));
        if (IsLocalPosition)
            GetObject().SetLocalPosition(place);
        else
            GetObject().SetWorldPosition(place);
        if (useScale)
            GetObject().SetScale(Mix(startScale, endScale, std::clamp(scaleCurve.At(time), 0.f, 1.f)));
        if (time >= 1) break;
        co_await engine::NextFrame();
    }
    // Done before the report, so that a speed set by the callback lasts.
    if (std::exchange(resetTimeScaleOnComplete, false)) timeScale = 1;
    if (onComplete) onComplete();
}

}  // namespace slots
