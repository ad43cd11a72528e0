#pragma once
#include "engine/anim/ease.h"
#include "engine/core/component.h"

namespace ui {

// Lets its object slide or grow into its place each time it is shown. Not for children of containers, which
// would put them back.
class UITweener : public engine::Component {
public:
    enum Type { None, LeftIn, LeftOut, RightIn, RightOut, Scale };  // the outward ones are for tables

    void SetType(Type type) { _type = type; }
    void HorizonMoveAction(float posX);
    void ScaleAction();

    void OnShown() override;
    void OnHidden() override;

private:
    enum class Loop { None, Loop, PingPong };

    Type _type = LeftIn;
    float _value = 1;        // how far it slides, in layout units, or its size in the end
    float _playTime = 0.5f;  // seconds
    engine::Easing _easeType = engine::Ease::OutExpo;
    float _delay = 0;
    Loop _loopType = Loop::None;

    engine::Vec2 _orginPosition;
    EXPOSE(UITweener, _type, _value, _playTime, _easeType, _delay, _loopType)
};

}  // namespace ui
