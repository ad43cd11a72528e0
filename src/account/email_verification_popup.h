#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/buttons/button_ex.h"

namespace app {

// Links an e-mail address to the account: the server sends a message there, and the player confirms it.
class EmailVerificationPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    // Asks first, as long as the account has no address.
    void ClosePopup() override;
    void CloseWithoutAsking() { InstantiatePopup::ClosePopup(); }

    // A message is on its way.
    void SetSendEmail();
    void SetErrorText(const std::string& text) { _textError->Set(text); }
    void SetDisableConfirmButton(bool disable) { _buttonConfirm->SetDisable(disable); }

private:
    void OnValueChangedEmailInput();
    void OnClickSendEmail();
    void OnClickConfirm();

    engine::Ref<engine::InputField> _inputEmail;
    engine::Ref<engine::Text> _textNotice, _textError, _textSendEmail;
    engine::Ref<ui::ButtonEx> _buttonSendEmail, _buttonConfirm;
    bool _sendEmail = false;
    EXPOSE(EmailVerificationPopup, _inputEmail, _textNotice, _textError, _textSendEmail, _buttonSendEmail,
           _buttonConfirm, OnValueChangedEmailInput, OnClickSendEmail, OnClickConfirm)
};

}  // namespace app
