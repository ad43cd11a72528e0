#pragma once

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace client {

// The screen of the phone that a window stands for. It turns at once, and the window follows it.
class PhoneScreen : public engine::InPlaceOf<engine::Screen> {
public:
    engine::Vec2 Size() override;
    engine::Rect SafeArea() override;
    Orientation Held() override { return held_; }
    void Turn(Orientation wanted) override;

private:
    Orientation held_ = Orientation::Portrait;
    bool lies_ = false;  // a window that was wide before needn't turn
};

}  // namespace client
