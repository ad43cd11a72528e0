#pragma once

#include "engine/ui/widget.h"

namespace slots {

class BottomUI;

// Lies over the whole screen while the settings are open: a touch beside them closes them, and still spins if
// it meant the spin button or the reels.
class AutoSpinSettingBlockPanel : public engine::Widget {
public:
    AutoSpinSettingBlockPanel() { solid_ = true; }

    bool Takes(engine::Gesture::Kind kind) const override {
        using Kind = engine::Gesture::Kind;
        return kind == Kind::Press || kind == Kind::Release || kind == Kind::Exit;
    }
    void OnGesture(const engine::Gesture& gesture) override;

private:
    // The spin or stop button at that place, or the reels, which are pressed for them.
    static engine::Ref<engine::Widget> RaycastTarget(const BottomUI& bar, engine::Vec2 place);

    engine::Ref<engine::Widget> target;
    EXPOSE(AutoSpinSettingBlockPanel)
};

}  // namespace slots
