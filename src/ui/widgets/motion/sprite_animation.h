#pragma once
#include "engine/core/component.h"
#include "engine/draw/sprite.h"

namespace ui {

// Shows pictures in turn on the image of its object, from the first one each time it is shown.
class SpriteAnimation : public engine::Component {
public:
    void Play();

    void OnFilled() override;
    void OnShown() override { Play(); }
    void OnFrame() override;

private:
    std::string frames;  // "atlas/name atlas/name"
    float FPS = 15;
    bool isrepeat = false;

    std::vector<engine::Sprite> pictures_;
    double began_ = 0;  // game time
    EXPOSE(SpriteAnimation, frames, FPS, isrepeat, Play)
};

}  // namespace ui
