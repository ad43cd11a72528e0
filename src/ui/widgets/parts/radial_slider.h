#pragma once
#include "engine/ui/image.h"

namespace ui {

// What is left of a turn, as a ring with a blinking light at its end.
class RadialSlider : public engine::Component {
public:
    void SetValue(float value);  // 0 to 1

    void OnFrame() override;

private:
    engine::Ref<engine::Image> _gauge;
    engine::Ref<engine::Object> _effectParent;  // turns the light round the gauge
    engine::Ref<engine::Image> _effect;
    engine::Vec2 _effectBlinkScale{0.7f, 0.7f};
    float _effectBlinkPeriod = 0.1f;  // seconds
    EXPOSE(RadialSlider, _gauge, _effectParent, _effect, _effectBlinkScale, _effectBlinkPeriod)
};

}  // namespace ui
