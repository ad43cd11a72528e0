#include "ui/widgets/parts/radial_slider.h"

#include "app/palette.h"

namespace ui {

void RadialSlider::SetValue(float value) {
    _gauge->SetShown(value);
    _effect->SetTint(value > 0.42f   ? app::TIME_GAUGE_COLOR_YELLOW
                     : value > 0.12f ? app::TIME_GAUGE_COLOR_ORANGE
                                     : app::TIME_GAUGE_COLOR_RED);
    if (!_effectParent) return;
    _effectParent->SetRotation(value * 360);
    _effectParent->SetActive(value > 0);
}

void RadialSlider::OnFrame() {
    const double phase = std::fmod(engine::World::Get().clock.GameTime(), 2.0 * _effectBlinkPeriod);
    _effect->GetObject().SetScale(phase < _effectBlinkPeriod ? engine::Vec2{1, 1} : _effectBlinkScale);
}

}  // namespace ui
