#pragma once

#include "app/data_manager.h"
#include "engine/core/component.h"

namespace tv {

// For what covers a page: while it is shown, the back key, or Escape, is for it and not for the popup below.
class BackKey : public engine::Component {
public:
    engine::Event<> Pressed;

    void OnShown() override { Hold(true); }
    void OnHidden() override { Hold(false); }
    void OnLateFrame() override;  // late, so that the popups find the key taken in this frame

private:
    static void Hold(bool held) {
        if (const auto data = app::DataManager::Instance()) data->IsShowTooltip = held;
    }
    EXPOSE(BackKey)
};

}  // namespace tv
