#pragma once

#include <functional>

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/opener.h"

namespace ui {

namespace PopupType {
inline const PopupKind Input{21, "Input"};
}

// Asks for a line of text.
class InputPopup : public InstantiatePopup {
public:
    using OnCloseInputPopup = std::function<void(const std::string&)>;

    bool ShowPopup() override;

private:
    void OnClickConfirm();

    engine::Ref<engine::Text> _textTitle, _textButton;
    engine::Ref<engine::InputField> _input;
    OnCloseInputPopup _onCloseInputPopup;
    EXPOSE(InputPopup, _textTitle, _textButton, _input, OnClickConfirm)
};

// The "placeholder" is the text that the field begins with.
inline const Opener ShowInputPopup{
    PopupType::Input,        "popup_instantiate_layer_Input",
    key::Text("title"),      key::Text("placeholder"),
    key::Text("buttonText"), key::Boxed<InputPopup::OnCloseInputPopup>("callback")};

}  // namespace ui
