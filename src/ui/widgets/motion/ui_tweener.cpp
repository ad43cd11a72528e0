/*
 * Offsets an object sideways when it is shown and tweens it back, or tweens its scale. Hiding
 * stops the tweens and restores the position.
 */
#include "ui/widgets/motion/ui_tweener.h"

#include "engine/anim/tween.h"

namespace ui {

using engine::Tween;
using engine::TweenOptions;

void UITweener::OnShown() {
    _orginPosition = GetObject().AnchoredPosition();
    const float x = GetObject().LocalPosition().x;
    if (_type == Scale) ScaleAction();
    if (_type != LeftIn && _type != RightIn) return;
    // With _value 300, LeftIn starts at +300 from its place and RightIn at -300.
    const float from = _type == LeftIn ? _value : -_value;
    GetObject().SetAnchoredPosition(_orginPosition + engine::Vec2{from, 0});
    HorizonMoveAction(x);
}

void UITweener::OnHidden() {
    Tween::StopAll(*this);
    // A slide cut short would otherwise leave a half-way position for the next OnShown to record.
    GetObject().SetAnchoredPosition(_orginPosition);
}

void UITweener::HorizonMoveAction(float posX) {
    Tween::StopAll(*this);
    Animate(*this, Tween::LocalX(posX),
            {.seconds = _playTime,
             .delay = _delay,
             .ease = _easeType,
             .loops = _loopType == Loop::None ? 1 : TweenOptions::kEndless,
             .back_and_forth = _loopType == Loop::PingPong});
}

void UITweener::ScaleAction() {
    Animate(*this, Tween::Scale(_value),
            {.seconds = _playTime, .delay = _delay, .ease = engine::Ease::OutBack});
}

}  // namespace ui
