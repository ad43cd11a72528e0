/*
 * Opens a panel out of its button and closes it again, both by scaling. The hold on the back key
 * doubles as the open state: opening takes it, closing releases it.
 */
#include "ui/widgets/texts/tool_tip.h"

#include "engine/anim/tween.h"

namespace ui {

using engine::Animate;
using engine::Ease;
using engine::Tween;

void ToolTip::OnShown() {
    btn_toolTip->Clicked.Add(this, &ToolTip::OnClickTooltipButton);
    btn_back->Clicked.Add(this, &ToolTip::CloseToolTip);
    Hide();
}

void ToolTip::OnClickTooltipButton() {
    if (!panel_ToolTip) return;
    back_key_.Take();
    btn_back->Show();
    if (isSnapToolTip) panel_ToolTip->SetWorldPosition(btn_toolTip->GetObject().WorldPosition());
    panel_ToolTip->SetScale(0);
    panel_ToolTip->SetActive(true);
    Animate(*panel_ToolTip, Tween::Scale(1), {.seconds = 0.3, .ease = Ease::OutBack});
}

void ToolTip::CloseToolTip() {
    // Also stops a second close while the first still shrinks the panel, as the key is released
    // before that animation.
    if (!back_key_.IsTaken()) return;
    back_key_.Release();
    Animate(*panel_ToolTip, Tween::Scale(0),
            {.seconds = 0.3, .ease = Ease::InBack, .done = [self = engine::Ref(this)] {
                 if (self) self->Hide();
             }});
}

// Late, so that the popups find the back key taken in this frame.
void ToolTip::OnLateFrame() {
    if (back_key_.WentDown()) CloseToolTip();
}

void ToolTip::Hide() {
    back_key_.Release();
    btn_back->Hide();
    if (!panel_ToolTip) return;
    // Otherwise a running animation could go on scaling the hidden panel.
    Tween::StopAll(*panel_ToolTip);
    panel_ToolTip->SetActive(false);
}

}  // namespace ui
