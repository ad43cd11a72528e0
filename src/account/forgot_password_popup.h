#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/buttons/button_ex.h"

namespace app {

// Has the server send a message that resets the password of an id.
class ForgotPasswordPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void CheckSendButton();
    void OnValueChangedIDInput() { CheckSendButton(); }
    void OnClickSend();

    engine::Ref<engine::Text> _textNotice, _textError;
    engine::Ref<engine::InputField> _inputID;
    engine::Ref<ui::ButtonEx> _buttonConfirm;
    EXPOSE(ForgotPasswordPopup, _textNotice, _textError, _inputID, _buttonConfirm, OnValueChangedIDInput,
           OnClickSend)
};

}  // namespace app
