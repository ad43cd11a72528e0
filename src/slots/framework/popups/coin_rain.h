#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/widget.h"

namespace slots {

// Turning coins that fall through its area for as long as it is shown.
class CoinRain : public engine::Widget {
public:
    void OnShown() override;
    void OnDraw(engine::Canvas& canvas) override;

private:
    int coins = 26;  // at once
    engine::Vec2 sizes{34, 78};
    float speed = 620;  // of the largest; units a second
    double since = 0;   // game time
    engine::Sprite coin;
    EXPOSE(CoinRain, coins, sizes, speed)
};

}  // namespace slots
