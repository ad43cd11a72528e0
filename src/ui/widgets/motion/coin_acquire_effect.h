#pragma once
#include "engine/core/component.h"

namespace ui {

// A coin that flies along a path, hops and turns away: money that comes back to the player.
class CoinAcquireEffect : public engine::Component {
public:
    void Play();
    void OnHidden() override;

private:
    void DoJump();

    engine::Ref<engine::Object> coin;
    std::vector<engine::Ref<engine::Object>> _path;  // two places at least
    EXPOSE(CoinAcquireEffect, coin, _path, Play)
};

}  // namespace ui
