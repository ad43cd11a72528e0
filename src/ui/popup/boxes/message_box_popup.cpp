/*
 * Shows a question with the button group of its type and reports the answer through a callback.
 * ShowPopup fills the texts from the bag and keeps the callback. A press stores its button code
 * and closes the popup, and both ways of closing end in TellAnswer, which hands over the stored
 * code.
 */
#include "ui/popup/boxes/message_box_popup.h"

#include "studio/debug.h"
#include "ui/popup/popup_class.h"

namespace ui {
namespace {

const PopupClass<MessageBoxPopup> message_box_popup_row(PopupType::MessageBox);

// A missing key leaves the text as it was.
void Write(engine::Ref<engine::Text> text, const studio::QNVariant& bag, const char* key) {
    if (bag.IsExistKey(key)) text->Set(bag.GetString(key));
}

}  // namespace

bool MessageBoxPopup::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    const auto* type = bag.GetObject<E_MESSAGEBOX_TYPE>("Type");
    if (!type) {
        studio::QNDebug::LogErr("MessageBoxPopup", "ShowPopup - _vParam.IsExistKey(Type) is false");
        return false;
    }
    const std::pair<E_MESSAGEBOX_TYPE, engine::Ref<engine::Object>> groups[] = {
        {E_MESSAGEBOX_TYPE::OK, _goOK},
        {E_MESSAGEBOX_TYPE::YESNO, _goYESNO},
        {E_MESSAGEBOX_TYPE::CONFIRMCANCEL, _goCONFIRMCANCEL},
        {E_MESSAGEBOX_TYPE::CONFIRM, _goCONFIRM}};
    for (const auto& [of, group] : groups)
        if (group) group->SetActive(of == *type);
    Write(_textTitle, bag, "Title");
    Write(_textConfirmButton, bag, "ConfirmButtonText");
    Write(_textCancelButton, bag, "CancelButtonText");
    _textMsg->Set(bag.GetString("message"));
    const auto* callback = bag.GetObject<OnCloseMessageBox>("callback");
    _closeMessageBox = callback ? *callback : nullptr;
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

void MessageBoxPopup::Press(int button) {
    // Stored before closing, because ClosePopup goes on to report it.
    _returnCode = button;
    ClosePopup();
}

void MessageBoxPopup::ClosePopup() {
    InstantiatePopup::ClosePopup();
    TellAnswer();
}

void MessageBoxPopup::ClosePopupImmediate() {
    InstantiatePopup::ClosePopupImmediate();
    TellAnswer();
}

void MessageBoxPopup::TellAnswer() {
    // The field is emptied before the call, so closing again, even from inside the callback, gives
    // no second answer.
    if (const auto answered = std::exchange(_closeMessageBox, {})) answered(_returnCode);
}

}  // namespace ui
