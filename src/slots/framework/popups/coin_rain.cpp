/*
 * Draws coins whose place is worked out anew in each frame from the time since the widget was
 * shown. No coin keeps a state: its number alone gives its depth, size, speed and chances.
 */
#include "slots/framework/popups/coin_rain.h"

#include <cmath>

#include "engine/core/world.h"
#include "engine/draw/canvas.h"

namespace slots {

// The same for the same coin in every frame, 0 to 1.
static float ChanceOf(int coin, int use) {
    // The fraction of a large sine looks random but repeats for equal input; taking off the floor
    // keeps it from 0 up for negative values too.
    const double noise = std::sin(coin * 127.1 + use * 311.7) * 43758.5453;
    return float(noise - std::floor(noise));
}

void CoinRain::OnShown() {
    Widget::OnShown();
    since = engine::World::Get().clock.GameTime();
    if (coin.Empty()) coin = engine::Sprites::Find("common", "coin");
}

void CoinRain::OnDraw(engine::Canvas& canvas) {
    const engine::Rect area = DrawArea();
    const float time = float(engine::World::Get().clock.GameTime() - since);
    for (int i = 0; i < coins; ++i) {
        // The max keeps a single coin from dividing by zero.
        const float near = float(i) / float(std::max(coins - 1, 1));  // the far ones are drawn first
        const float size = sizes.x + (sizes.y - sizes.x) * near;
        // A coin's way is the area and its own size above and below. The chance holds back its
        // start by up to one whole way, so they don't all come at once.
        const float way = area.h + 2 * size,
                    fallen = time * speed * (0.55f + 0.45f * near) - ChanceOf(i, 0) * way;
        if (fallen < 0) continue;
        const int round = int(fallen / way);  // each time it falls somewhere else
        const float x = area.x + area.w * ChanceOf(i, 1 + round);
        const float y = area.y - size + std::fmod(fallen, way);
        const float turn = std::abs(std::cos(time * (3 + 5 * ChanceOf(i, -1)) + float(i)));
        canvas.Save();
        canvas.Fade(0.45f + 0.55f * near);
        // Turning narrows the coin to a fifth of its width at the least, so it never vanishes edge
        // on.
        canvas.Transform(engine::Affine::Translation({x, y}) *
                         engine::Affine::Scale({0.2f + 0.8f * turn, 1}));
        canvas.DrawSprite(coin, {-size / 2, -size / 2, size, size});
        canvas.Restore();
    }
}

}  // namespace slots
