/*
 * Flies one icon between two world points with tweens of equal length for place, scale and
 * optional fade, and hides it on landing or when the component is hidden.
 */
#include "table/seats/time_chip_icon.h"

#include "engine/anim/tween.h"

namespace table {

using namespace engine;

void TimeChipIcon::Show(Vec2 fromPos, Vec2 toPos, float durationTime) {
    if (!_imageIcon || durationTime <= 0) return;
    GetObject().SetActive(true);
    Object& icon = _imageIcon->GetObject();
    icon.SetWorldPosition(fromPos);
    icon.SetScale(_beginScale);
    icon.SetActive(true);
    // An earlier flight may have left the icon transparent, so the tint is reset before the fade.
    _imageIcon->SetTint({});
    const TweenOptions flight{.seconds = durationTime, .ease = Ease::Linear};
    Animate(icon, Tween::Scale(_endScale), flight);
    if (_isFadeOut) Animate(icon, Tween::Tint(Color{}.WithAlpha(0)), flight);
    Animate(icon, Tween::World(toPos),
            {.seconds = durationTime, .ease = Ease::Linear, .done = [this] { _imageIcon->Hide(); }});
}

void TimeChipIcon::OnHidden() {
    Tween::StopAll(*_imageIcon);
    _imageIcon->Hide();
}

}  // namespace table
