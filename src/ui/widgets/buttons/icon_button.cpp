/*
 * Switches a button on or off and fades the image below it along with it, to 0.35 opacity when it
 * is off.
 */
#include "ui/widgets/buttons/icon_button.h"

#include "engine/ui/image.h"

namespace ui {

void SetIconInteractable(engine::Ref<engine::Button> button, bool interactable) {
    if (!button) return;
    button->SetInteractable(interactable);
    const engine::Color tint = engine::Color().WithAlpha(interactable ? 1 : 0.35f);
    button->GetObject().GetBelow<engine::Image>()->SetTint(tint);
}

}  // namespace ui
