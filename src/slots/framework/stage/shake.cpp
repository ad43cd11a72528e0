/*
 * Shakes objects along a path of random points that is drawn up when the shake starts. Shake runs
 * a tween over that path and moves the object by differences only. ShakeHelper enters itself in
 * the shared list all while it exists, and the static calls reach helpers by id through ForEach;
 * each helper keeps the handles of its own shakes, so that Stop can end them.
 */
#include "slots/framework/stage/shake.h"

#include <numbers>

#include "engine/data/random.h"

namespace slots {

using engine::Vec2;

namespace {

// Where a shake goes, turn by turn. It begins and ends in its middle.
std::vector<Vec2> ShakePoints(const ShakeSettings& settings) {
    // The defaults give 10 * 0.3 = 3 turns, which reach 20, 13.3 and 6.7 far; with the middle at
    // both ends that makes five points. At least two turns are made, however short the shake is.
    const int turns = std::max(2, int(float(settings.vibrato) * settings.duration));
    std::vector<Vec2> points{{}};
    double angle = engine::RandomFraction(0, 360);
    for (int i = 0; i < turns; ++i) {
        const float left = 1 - float(i) / float(turns);
        const double radians = angle * std::numbers::pi / 180;
        points.push_back({float(std::cos(radians)) * settings.strength.x * left,
                          float(std::sin(radians)) * settings.strength.y * left});
        // About the opposite side each time, missed by up to randomness degrees either way.
        angle += 180 + engine::RandomFraction(-settings.randomness, settings.randomness);
    }
    points.push_back({});
    return points;
}

}  // namespace

engine::TweenHandle Shake(engine::Animated target, const ShakeSettings& settings) {
    const auto move = [&object = target.object, points = ShakePoints(settings),
                       away = std::make_shared<Vec2>()](double passed) {
        // An ease may overshoot, and the clamp keeps the index within the path.
        const double at = std::clamp(passed, 0.0, 1.0) * double(points.size() - 1);
        // At the very end, at is the last index; stopping one before it leaves points[turn + 1]
        // valid and the fraction at 1.
        const size_t turn = std::min(size_t(at), points.size() - 2);
        const Vec2 now = points[turn] + (points[turn + 1] - points[turn]) * float(at - double(turn));
        // Takes back its last offset and adds the new one, which lets other shakes and moves of
        // the object add up. The offset is shared, so copies of the function would go on from the
        // same one.
        object.SetAnchoredPosition(object.AnchoredPosition() + now - *away);
        *away = now;
    };
    return Animate(target, engine::Tween::Number(0, 1, move),
                   {.seconds = settings.duration, .delay = settings.delay, .ease = settings.ease});
}

void ShakeHelper::ForEach(std::string_view id, void (ShakeHelper::*call)()) {
    if (id.empty()) return;
    // Walks a copy, so helpers created during a call can join all without upsetting the loop; they
    // aren't called in this round.
    for (ShakeHelper* helper : std::vector(all))
        if (helper->id == id) (helper->*call)();
}

void ShakeHelper::ShakeThis() {
    // Drops the handles of finished shakes, or the list would grow with each one.
    std::erase_if(shaking, [](const engine::TweenHandle& shake) { return !shake.Running(); });
    shaking.push_back(slots::Shake(*this, *this));
}

void ShakeHelper::StopThis() {
    // The list is emptied first, so a shake begun while these finish would be kept in the new one.
    for (engine::TweenHandle& shake : std::exchange(shaking, {})) shake.Finish();
}

void ShakeHelper::Shake(std::string_view id) { ForEach(id, &ShakeHelper::ShakeThis); }
void ShakeHelper::Stop(std::string_view id) { ForEach(id, &ShakeHelper::StopThis); }

void ShakeHelper::StopAndShake(std::string_view id) {
    // The other way round, Stop would end the new shake as well.
    Stop(id);
    Shake(id);
}

}  // namespace slots
