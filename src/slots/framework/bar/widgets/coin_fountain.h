#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/widget.h"

namespace slots {

// Coins that leap up from its place and fall: a handful for a win, or as long as a win counts.
class CoinFountain : public engine::Widget {
public:
    void Burst() { Play(0); }
    void Play(float seconds);
    void Stop();  // at once

    void OnDraw(engine::Canvas& canvas) override;

private:
    int coins = 14;        // at once
    float perSecond = 26;  // while it lasts
    engine::Vec2 speed{360, 800};
    float size = 40;
    double since = -1000;  // game time
    float lasts = 0;
    engine::Sprite coin;
    EXPOSE(CoinFountain, coins, perSecond, speed, size)
};

}  // namespace slots
