#pragma once

#include "ui/inputs/input_popup.h"
#include "ui/widgets/buttons/button_ex.h"

namespace ui {

namespace PopupType {
inline const PopupKind InputDescription{22, "InputDescription"};
}

// Asks for a line of text that has to meet conditions, and explains it. It stays until whoever asked closes
// it.
class InputDescriptionPopup : public InstantiatePopup {
public:
    using OnCloseInputPopup = InputPopup::OnCloseInputPopup;
    // Flags: what the text has to be.
    enum class EnableCondition {
        None = 0,
        Length = 1,  // at least "ConditionParam" characters
        EmailFormat = 2,
        SpecialCharacter = 4,  // without any
    };

    bool ShowPopup() override;

private:
    bool IsExistEnableCondition(EnableCondition condition) const;
    bool IsAcceptable() const;
    void CheckEnableConfirmButton();
    void OnValueChangedInput() { CheckEnableConfirmButton(); }
    void OnClickConfirm();
    void OnInputCancle() { _input->Set({}); }

    engine::Ref<engine::Text> _textTitle, _textDescription, _textButton, _textPlaceHolder;
    engine::Ref<engine::InputField> _input;
    engine::Ref<engine::Button> _buttonClear;
    engine::Ref<ButtonEx> _buttonConfirm;
    engine::Ref<engine::Object> _goConfirm;  // a sign that the text will do
    EnableCondition _enableCondition{};
    int _conditionParam = 0;
    OnCloseInputPopup _onCloseInputPopup;
    EXPOSE(InputDescriptionPopup, _textTitle, _textDescription, _textButton, _textPlaceHolder, _input,
           _buttonClear, _buttonConfirm, _goConfirm, OnValueChangedInput, OnClickConfirm, OnInputCancle)
};

constexpr InputDescriptionPopup::EnableCondition operator|(InputDescriptionPopup::EnableCondition a,
                                                           InputDescriptionPopup::EnableCondition b) {
    return InputDescriptionPopup::EnableCondition(int(a) | int(b));
}

inline const Opener ShowInputDescriptionPopup{
    PopupType::InputDescription,
    "popup_instantiate_layer_InputDescription",
    key::Text("title"),
    key::Text("description"),
    key::Text("inputText"),
    key::Text("placeholder"),
    key::Text("buttonText"),
    key::Boxed<InputDescriptionPopup::OnCloseInputPopup>("callback"),
    key::Boxed<engine::InputField::Kind>("contentType"),
    key::Boxed<InputDescriptionPopup::EnableCondition>("EnableCondition"),
    key::Int("ConditionParam")};

}  // namespace ui
