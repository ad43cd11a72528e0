#pragma once
#include "engine/core/component.h"

namespace ui {

// A coin that flies along a path, hops and turns away: money that comes back to the player.
class CoinAcquireEffect : public engine::Component {
public:
    void Play();
    // The same with a first step: the coin swells and shrinks back where it is.
    void DoScale();
    void OnHidden() override;

private:
    void DoMove();
    void DoJump();

    engine::Ref<engine::Object> coin;
    std::vector<engine::Ref<engine::Object>> _path;  // two places at least
    float _toScale = 2;
    EXPOSE(CoinAcquireEffect, coin, _path, _toScale, Play)
};

}  // namespace ui
