/*
 * Draws coins as a pure function of the time since Play, with no state per coin. Chance gives each
 * coin the same start, direction and spin in every frame.
 */
#include "slots/framework/bar/widgets/coin_fountain.h"

#include <numbers>

#include "engine/draw/canvas.h"

namespace slots {
namespace {

constexpr float kGravity = 1500, kFlight = 1.1f;

// The same for the same coin in every frame, 0 to 1.
float Chance(int coin, int use) {
    const double noise = std::sin(coin * 12.9898 + use * 78.233) * 43758.5453;
    return float(noise - std::floor(noise));
}

}  // namespace

void CoinFountain::Play(float seconds) {
    if (coin.Empty()) coin = engine::Sprites::Find("common", "coin");
    since = engine::World::Get().clock.GameTime();
    lasts = seconds;
}

// Moves the start so far back that OnDraw takes the flight to be over.
void CoinFountain::Stop() { since = -1000; }

void CoinFountain::OnDraw(engine::Canvas& canvas) {
    const float now = float(engine::World::Get().clock.GameTime() - since);
    if (now > lasts + kFlight) return;
    // With the defaults, two seconds give 14 + 52 = 66 coins. The first 14 start within 0.12
    // seconds, the rest 1/26 second apart.
    const int count = coins + int(perSecond * lasts);
    for (int i = 0; i < count; ++i) {
        const float time = now - (i < coins ? 0.12f * Chance(i, 0) : float(i - coins) / perSecond);
        if (time < 0 || time > kFlight) continue;
        const float way = (Chance(i, 1) * 2 - 1) * speed.x, leap = speed.y * (0.6f + 0.4f * Chance(i, 2));
        const float turn = std::abs(std::cos(time * (5 + 6 * Chance(i, 3)) * std::numbers::pi_v<float>));
        const float width = size * (0.25f + 0.75f * turn);
        // Y grows downwards, so the leap is subtracted.
        const engine::Vec2 place{way * time, kGravity * time * time / 2 - leap * time};
        canvas.Save();
        // Fades out during the last quarter second of flight.
        canvas.Fade(std::min(1.f, (kFlight - time) * 4));
        canvas.Transform(engine::Affine::Translation(place) * engine::Affine::Scale({width / size, 1}));
        canvas.DrawSprite(coin, {-size / 2, -size / 2, size, size});
        canvas.Restore();
    }
}

}  // namespace slots
