#pragma once

#include "engine/ui/image.h"

namespace table {

// A circle that flashes up and fades, with sparks.
class WinFX : public engine::Component {
public:
    void Play();
    void Reset() { GetObject().SetActive(false); }
    void OnHidden() override;

private:
    engine::Ref<engine::Image> _imageCircle;
    engine::Ref<engine::Object> _goParticles;
    float _targetScale = 1.3f;
    float _scaleTime = 0.8f, _fadeTime = 0.8f, _fadeStartDelay = 0.5f;  // seconds
    EXPOSE(WinFX, _imageCircle, _goParticles, _targetScale, _scaleTime, _fadeTime, _fadeStartDelay)
};

}  // namespace table
