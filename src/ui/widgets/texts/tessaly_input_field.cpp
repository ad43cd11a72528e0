/*
 * Decides whether a field keeps its focus after a tap beside it, and passes the focus on after a
 * submit.
 */
#include "ui/widgets/texts/tessaly_input_field.h"

#include "engine/ui/ui.h"

namespace ui {

void TessalyInputField::OnFocus(bool focused) {
    engine::UiInput& input = engine::Ui::Get().input;
    const bool tapped_beside = !focused && input.HandlingPress() && !input.Focus();
    // Returns before InputField::OnFocus, so the base class isn't told of this loss.
    if (tapped_beside && onlyManualKeyboardHide && IsActive()) return input.SetFocus(this);
    InputField::OnFocus(focused);
}

void TessalyInputField::OnFocusChanged(bool program_focused) {
    if (!program_focused) Unfocus();
}

// To the nearest field of that name.
void TessalyInputField::HandOff(const std::string&) {
    if (handOffTessalyInputField.empty()) return;
    // Searches from the direct parent outwards and stops at the first match.
    for (engine::Object* around = GetObject().Parent(); around; around = around->Parent())
        if (const engine::Ref<engine::Object> next = around->Find(handOffTessalyInputField))
            return next->Get<InputField>()->Focus();
}

}  // namespace ui
