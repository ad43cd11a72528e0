#pragma once
#include "engine/ui/input_field.h"

namespace ui {

// The input field of chats and forms.
class TessalyInputField : public engine::InputField {
public:
    TessalyInputField() { Submitted.Add(this, &TessalyInputField::HandOff); }

    void ActivateInputField() {
        if (!IsSelected()) Focus();
    }
    void DeactivateInputField() { Unfocus(); }
    bool IsSelected() const { return Focused(); }

    void OnFocus(bool focused) override;
    void OnFocusChanged(bool program_focused) override;

private:
    void HandOff(const std::string&);

    bool onlyManualKeyboardHide = false;   // a tap beside it doesn't end the edit
    std::string handOffTessalyInputField;  // the name of the field that Enter leads to
    EXPOSE(TessalyInputField, onlyManualKeyboardHide, handOffTessalyInputField)
};

}  // namespace ui
