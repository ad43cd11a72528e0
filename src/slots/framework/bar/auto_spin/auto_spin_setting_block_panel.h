#pragma once

#include "engine/ui/widget.h"

namespace slots {

class BottomUI;

// Lies over the whole screen while the settings are open: a touch beside them closes them, and still presses
// the spin button if that is what it meant.
class AutoSpinSettingBlockPanel : public engine::Widget {
public:
    AutoSpinSettingBlockPanel() { solid_ = true; }

    bool Takes(engine::Gesture::Kind kind) const override {
        return kind == engine::Gesture::Kind::Press || kind == engine::Gesture::Kind::Release;
    }
    void OnGesture(const engine::Gesture& gesture) override;

private:
    // The spin or stop button at that place, or nothing.
    static engine::Ref<engine::Widget> RaycastTarget(const BottomUI& bar, engine::Vec2 place);

    engine::Ref<engine::Widget> target;
    EXPOSE(AutoSpinSettingBlockPanel)
};

}  // namespace slots
