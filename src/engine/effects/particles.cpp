/*
 * Draws a swarm of sprites without storing anything per particle: position, turn, size and opacity
 * are worked out in each frame from a particle's index and age. Play notes the start on the game
 * clock and Stop cuts the period of new arrivals short. OnDraw finds the range of indices that can
 * be alive and gives them to Draw, which skips those outside their lifetime.
 */
#include "engine/effects/particles.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/draw/canvas.h"

namespace engine {
namespace {

enum class Use : uint32_t { X, Y, Direction, Speed, Size, Spin, Flip, Phase };

// 0 to 1, the same for the same particle in every frame.
float Chance(int index, Use use) {
    // The use is mixed in so that one particle gets unrelated numbers for its properties. The + 1
    // keeps index 0 with the first use from being zero, which the steps below would leave at zero.
    uint32_t bits = uint32_t(index) * 0x9E3779B9u + (uint32_t(use) + 1) * 0x85EBCA6Bu;
    bits = (bits ^ (bits >> 16)) * 0x7FEB352Du;
    bits = (bits ^ (bits >> 15)) * 0x846CA68Bu;
    // 24 bits fit a float exactly, so the result stays below 1.
    return float((bits ^ (bits >> 16)) >> 8) / float(1 << 24);
}

float Between(Vec2 range, float part) { return range.x + (range.y - range.x) * part; }

}  // namespace

void Particles::Play(float seconds) {
    playing_ = true;
    lasts_ = seconds;
    since_ = World::Get().clock.GameTime();
}

void Particles::Stop() {
    // Age() becomes the end of arrivals, so Flying() holds for another life_ seconds while the
    // last ones finish. A period that is already over is not lengthened.
    if (lasts_ < 0 || lasts_ > Age()) lasts_ = Age();
}

void Particles::Clear() { playing_ = false; }

bool Particles::Flying() const { return playing_ && (lasts_ < 0 || Age() < lasts_ + life_); }

void Particles::OnShown() {
    if (auto_play_) Play();
}

float Particles::Age() const { return float(World::Get().clock.GameTime() - since_); }

// With burst_ 10 and rate_ 20, index 10 is born at 0.05 s and index 29 at 1 s. OnDraw asks only
// when rate_ is above 0.
float Particles::Born(int index) const { return index < burst_ ? 0 : float(index - burst_ + 1) / rate_; }

void Particles::OnDraw(Canvas& canvas) {
    if (!Flying()) return;
    if (found_ != sprite_) {
        found_ = sprite_;
        const size_t slash = sprite_.rfind('/');
        picture_ = Sprites::Find(sprite_.substr(0, slash), sprite_.substr(slash + 1));
    }
    if (picture_.Empty()) return;
    const float age = Age();
    if (age < life_)
        for (int i = 0; i < burst_; ++i) Draw(canvas, i, age);
    if (rate_ <= 0) return;
    const float last = lasts_ < 0 ? age : std::min(age, lasts_);
    // Skips those that have died. With no burst, rate 26, life 2.4 and age 5, from is int(2.6 *
    // 26) = 67 and end is 130; index 66 is 2.42 s old by then.
    const int from = burst_ + std::max(0, int((age - life_) * rate_)), end = burst_ + int(last * rate_);
    for (int i = from; i < end; ++i) Draw(canvas, i, age - Born(i));
}

void Particles::Draw(Canvas& canvas, int index, float age) const {
    if (age < 0 || age >= life_) return;
    const float near = Chance(index, Use::Size);
    const float speed = Between(speed_, deep_ ? near : Chance(index, Use::Speed));
    const float way =
        (direction_ + angle_ * (2 * Chance(index, Use::Direction) - 1)) * std::numbers::pi_v<float> / 180;
    const Rect area = DrawArea();
    const Vec2 middle = area.Centre();
    const Vec2 at{
        middle.x + area.w * spread_.x * (Chance(index, Use::X) - 0.5f) + std::cos(way) * speed * age,
        middle.y + area.h * spread_.y * (Chance(index, Use::Y) - 0.5f) - std::sin(way) * speed * age +
            gravity_ * age * age / 2};

    // One size for all, scaled: each size of its own would be drawn anew.
    const float height = std::max(heights_.x, heights_.y);
    const float width = height * picture_.NativeSize().x / std::max(picture_.NativeSize().y, 1.f);
    const float scale = Between(heights_, near) / height * (1 + (grow_ - 1) * age / life_);
    const float flips = flips_ * age * (0.5f + 0.5f * Chance(index, Use::Flip)) + Chance(index, Use::Phase);
    // The cosine narrows the picture like a turning coin, and the phase keeps the particles out of
    // step. Below, a fifth of the width remains when it is edge on.
    const float flip = flips_ > 0 ? std::abs(std::cos(2 * std::numbers::pi_v<float> * flips)) : 1;
    float opacity = deep_ ? 0.45f + 0.55f * near : 1;
    if (fade_.x > 0) opacity *= std::min(1.f, age / fade_.x);
    if (fade_.y > 0) opacity *= std::min(1.f, (life_ - age) / fade_.y);

    canvas.Save();
    canvas.Fade(opacity);
    Affine place = Affine::Translation(at);
    if (spin_ > 0) place = place * Affine::Rotation(360 * age * spin_ * (2 * Chance(index, Use::Spin) - 1));
    canvas.Transform(place * Affine::Scale({scale * (0.2f + 0.8f * flip), scale}));
    canvas.DrawSprite(picture_, {-width / 2, -height / 2, width, height}, {.tint = tint_, .glow = glow_});
    canvas.Restore();
}

}  // namespace engine
