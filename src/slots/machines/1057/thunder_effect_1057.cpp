/*
 * Draws short-lived lightning bolts between two points. Play stores a bolt with its start time and
 * a seed, OnFrame drops those whose time is over, and OnDraw works out shape and brightness from
 * the age, so nothing else has to be kept from frame to frame.
 */
#include "slots/machines/1057/thunder_effect_1057.h"

#include <random>

#include "engine/core/world.h"
#include "engine/draw/canvas.h"
#include "engine/draw/styles.h"

namespace slots::machine1057 {

using engine::Vec2;

static double Now() { return engine::World::Get().clock.GameTime(); }

void ThunderEffect1057::Play(Vec2 startPos, Vec2 endPos, float duration) {
    static uint32_t count = 0;
    // The points are turned into local ones once, so a bolt moves along with the widget.
    const engine::Affine here = GetObject().ToWorld().Inverse();
    // The counter gives bolts that start together different seeds, and so different shapes.
    bolts.push_back({here.Apply(startPos), here.Apply(endPos), Now(), duration, ++count * 97});
}

void ThunderEffect1057::StrikeFromAbove(Vec2 endPos, float duration) {
    const float height = GetObject().Size().y;
    // With a height of 1000, it starts 1000 higher and 120 to the side.
    Play(endPos + Vec2{height * 0.12f, height}, endPos, duration);
}

void ThunderEffect1057::OnFrame() {
    std::erase_if(bolts, [now = Now()](const Bolt& bolt) { return now >= bolt.since + bolt.duration; });
}

void ThunderEffect1057::OnDraw(engine::Canvas& canvas) {
    for (const Bolt& bolt : bolts) DrawBolt(canvas, bolt);
}

// It flickers: another way every few frames. Then it fades.
void ThunderEffect1057::DrawBolt(engine::Canvas& canvas, const Bolt& bolt) const {
    constexpr double kFlicker = 0.07;
    constexpr int kCorners = 9;
    const double age = Now() - bolt.since;
    const float left = 1 - float(age) / bolt.duration;
    // The seed changes every 0.07 seconds: at an age of 0.2 it is the bolt's seed plus 2, and the
    // shape holds until 0.21.
    std::minstd_rand random(bolt.seed + uint32_t(age / kFlicker));
    // From -1 to 1.
    const auto stray = [&] { return float(random() % 2001) / 1000 - 1; };

    // At right angles to the way and 7% as long, so longer bolts stray further.
    const Vec2 way = bolt.to - bolt.from, side = Vec2{-way.y, way.x} * 0.07f;
    std::vector<Vec2> points;
    for (int i = 0; i <= kCorners; ++i) {
        const Vec2 at = bolt.from + way * (float(i) / kCorners);
        // Both ends stay exact; only the corners between them stray.
        const Vec2 corner = i == 0 || i == kCorners ? at : at + side * stray();
        // The canvas counts y downwards.
        points.push_back({corner.x, -corner.y});
    }
    canvas.Save();
    // Full until half the time is over; with a quarter left it is at 0.5.
    canvas.Fade(std::min(left * 2, 1.f));
    canvas.DrawLine(points, 22, {90, 160, 255, 60});
    canvas.DrawLine(points, 11, {150, 205, 255, 150});
    canvas.DrawLine(points, 4, {255, 255, 255, 255});
    const float flare = 90 + 30 * stray();
    canvas.DrawSurface({points.back().x - flare / 2, points.back().y - flare / 2, flare, flare},
                       engine::Styles::SurfaceStyle("slot-1057-flare"));
    canvas.Restore();
}

}  // namespace slots::machine1057
