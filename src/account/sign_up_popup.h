#pragma once

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/buttons/button_ex.h"

namespace app {

// The form for an account with an id and a password of our own. The server is asked first whether this device
// may have one more; its answer finds the popup still open.
class SignUpPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnAuthorizedSignUp();

private:
    void CheckSignUpButton();
    void OnValueChangeInput() { CheckSignUpButton(); }
    void OnValueChangePasswordVisibleToggle(bool visible);
    void OnValueChangeConfirmPasswordVisibleToggle(bool visible);
    void OnClickTrackingCode();
    void OnClickTermsAndPrivacyPolicy();
    void OnClickSignUp();

    void ShowTrackingCode(bool shown);

    engine::Ref<engine::InputField> _inputUserID, _inputPassword, _inputConfirmPassword, _inputTrackingCode;
    engine::Ref<engine::Text> _textErrorUserID, _textErrorPassword, _textErrorConfirmPassword,
        _textErrorTrackingCode;
    engine::Ref<ui::ButtonEx> _buttonSignUp;
    engine::Ref<engine::Object> _goTrackingCodeOn, _goTrackingCodeOff;
    EXPOSE(SignUpPopup, _inputUserID, _inputPassword, _inputConfirmPassword, _inputTrackingCode,
           _textErrorUserID, _textErrorPassword, _textErrorConfirmPassword, _textErrorTrackingCode,
           _buttonSignUp, _goTrackingCodeOn, _goTrackingCodeOff, OnValueChangeInput,
           OnValueChangePasswordVisibleToggle, OnValueChangeConfirmPasswordVisibleToggle, OnClickTrackingCode,
           OnClickTermsAndPrivacyPolicy, OnClickSignUp)
};

}  // namespace app
