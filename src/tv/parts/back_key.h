#pragma once

#include "engine/core/component.h"
#include "ui/widgets/parts/back_key.h"

namespace tv {

// For what covers a page: while it is shown, the back key, or Escape, is for it and not for the popup below.
class BackKey : public engine::Component {
public:
    engine::Event<> Pressed;

    void OnShown() override { key_.Take(); }
    void OnHidden() override { key_.Release(); }
    // Late, so that the popups find the key taken in this frame.
    void OnLateFrame() override {
        if (key_.WentDown()) Pressed.Raise();
    }

private:
    ui::BackKey key_;
    EXPOSE(BackKey)
};

}  // namespace tv
