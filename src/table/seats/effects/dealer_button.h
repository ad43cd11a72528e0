#pragma once

#include "engine/anim/tween.h"
#include "table/seats/seat_tools.h"

namespace table {

// A dealer's button that can slide. The seat ring places a plain one of its own.
class DealerButton : public engine::Component {
public:
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    void SetPosition(const engine::Ref<engine::Object>& parent) { Show(PutAt(GetObject(), parent)); }
    // The origin stands for no place.
    void SetPosition(engine::Vec2 pos) {
        if (pos == engine::Vec2{}) return;
        GetObject().SetWorldPosition(pos);
        Show(true);
    }
    void MoveTo(engine::Vec2 pos) {
        Show(true);
        engine::Animate(*this, engine::Tween::World(pos), {.seconds = 0.8, .ease = engine::Ease::OutExpo});
    }
    void OnHidden() override { engine::Tween::StopAll(*this); }

    EXPOSE(DealerButton)
};

}  // namespace table
