/*
 * Draws bolts as jagged lines that flicker, fade and vanish. Play adds one to the list, OnFrame
 * drops those whose time is up, and OnDraw draws the others by their age on the game clock. No
 * shape is stored: the seed and the age yield the same corners again at each draw.
 */
#include "slots/kit/lightning.h"

#include <random>

#include "engine/core/world.h"
#include "engine/draw/canvas.h"
#include "engine/draw/styles.h"

namespace slots {

using engine::Vec2;

static double Now() { return engine::World::Get().clock.GameTime(); }

void Lightning::Play(Vec2 startPos, Vec2 endPos, float duration) {
    static uint32_t count = 0;
    const engine::Affine here = GetObject().ToWorld().Inverse();
    // The ends are kept in the widget's own space. Seeds lie 97 apart because DrawBolt adds the
    // flicker step to them: bolts struck together differ, and one reaches the next one's first
    // seed only after 97 steps, about 6.8 seconds.
    bolts.push_back({here.Apply(startPos), here.Apply(endPos), Now(), duration, ++count * 97});
}

void Lightning::StrikeFromAbove(Vec2 endPos, float duration) {
    const float height = GetObject().Size().y;
    Play(endPos + Vec2{height * 0.12f, height}, endPos, duration);
}

void Lightning::OnFrame() {
    std::erase_if(bolts, [now = Now()](const Bolt& bolt) { return now >= bolt.since + bolt.duration; });
}

void Lightning::OnDraw(engine::Canvas& canvas) {
    for (const Bolt& bolt : bolts) DrawBolt(canvas, bolt);
}

// It flickers: another way every few frames. Then it fades.
void Lightning::DrawBolt(engine::Canvas& canvas, const Bolt& bolt) const {
    constexpr double kFlicker = 0.07;
    constexpr int kCorners = 9;
    const double age = Now() - bolt.since;
    const float left = 1 - float(age) / bolt.duration;
    // The same seed for 0.07 seconds holds the shape still: ages of 0.10 and 0.13 both give step
    // 1.
    std::minstd_rand random(bolt.seed + uint32_t(age / kFlicker));
    const auto stray = [&] { return float(random() % 2001) / 1000 - 1; };

    // `side` stands at a right angle to the way and has 7% of its length. A bolt of 300 strays by
    // up to 21 to either side, but its two ends stay put.
    const Vec2 way = bolt.to - bolt.from, side = Vec2{-way.y, way.x} * 0.07f;
    std::vector<Vec2> points;
    for (int i = 0; i <= kCorners; ++i) {
        const Vec2 at = bolt.from + way * (float(i) / kCorners);
        const Vec2 corner = i == 0 || i == kCorners ? at : at + side * stray();
        points.push_back({corner.x, -corner.y});
    }
    canvas.Save();
    // Full strength for the first half of its time, then down to nothing: with a quarter left it
    // is at 0.5.
    canvas.Fade(std::min(left * 2, 1.f));
    canvas.DrawLine(points, 22, {glow.r, glow.g, glow.b, 60});
    canvas.DrawLine(points, 11, {light.r, light.g, light.b, 150});
    canvas.DrawLine(points, 4, {255, 255, 255, 255});
    // Between 60 and 120, drawn from the same generator after the corners, so the flare changes in
    // step with the bolt.
    const float size = 90 + 30 * stray();
    canvas.DrawSurface({points.back().x - size / 2, points.back().y - size / 2, size, size},
                       engine::Styles::SurfaceStyle(flare));
    canvas.Restore();
}

}  // namespace slots
