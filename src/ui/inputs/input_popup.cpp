/*
 * Starts the field with the caller's text and, on confirm, closes before it hands what was typed
 * to the callback, if there is one.
 */
#include "ui/inputs/input_popup.h"

#include "ui/popup/popup_class.h"

namespace ui {
namespace {
const PopupClass<InputPopup> input_popup_row(PopupType::Input);
}

bool InputPopup::ShowPopup() {
    _textTitle->Set(GetParam().GetString("title"));
    _textButton->Set(GetParam().GetString("buttonText"));
    _input->Set(GetParam().GetString("placeholder"));
    const auto* callback = GetParam().GetObject<OnCloseInputPopup>("callback");
    _onCloseInputPopup = callback ? *callback : nullptr;
    PlayOpenSound();
    const bool shown = InstantiatePopup::ShowPopup();
    _input->Focus();
    return shown;
}

void InputPopup::OnClickConfirm() {
    ClosePopup();
    // Taken out first, so a second confirm finds no callback to answer.
    if (const auto answer = std::exchange(_onCloseInputPopup, nullptr)) answer(_input->Get());
}

}  // namespace ui
