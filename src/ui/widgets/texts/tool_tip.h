#pragma once
#include "engine/ui/button.h"
#include "ui/widgets/parts/back_key.h"

namespace ui {

// A panel of information that opens out of its button. While it is open, the back key closes it and nothing
// else.
class ToolTip : public engine::Component {
public:
    // For screens, when they open, close or turn a page.
    void InitToolTip() { Hide(); }
    void CloseToolTip();
    void Hide();  // at once

    void OnShown() override;
    void OnLateFrame() override;
    void OnHidden() override { Hide(); }

private:
    void OnClickTooltipButton();

    engine::Ref<engine::Button> btn_toolTip;
    engine::Ref<engine::Button> btn_back;  // behind the open panel
    engine::Ref<engine::Object> panel_ToolTip;
    bool isSnapToolTip = false;  // the panel opens where the button is

    BackKey back_key_;  // taken while it is open, and not closing
    EXPOSE(ToolTip, btn_toolTip, btn_back, panel_ToolTip, isSnapToolTip)
};

}  // namespace ui
