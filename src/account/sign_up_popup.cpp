/*
 * Collects an id, a password and an optional tracking code for a new account. CheckSignUpButton
 * tests all fields together and enables the sign-up button only when they fit. OnClickSignUp sends
 * just the check that comes before a registration, with the code but neither id nor password. When
 * the server allows it, OnAllowed in registration.cpp calls OnAuthorizedSignUp.
 */
#include "account/sign_up_popup.h"

#include "app/account/account_manager.h"
#include "app/config/deployment.h"
#include "app/text/texts.h"
#include "engine/content/terms.h"
#include "engine/data/text.h"
#include "engine/platform/device.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/send.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

using engine::InputField;

const ui::PopupClass<SignUpPopup> sign_up_popup_row(ui::PopupType::SignUp);

// Both bounds are included, and characters are counted, not bytes.
bool HasLength(std::string_view text, size_t least, size_t most) {
    const size_t length = engine::CountCharacters(text);
    return length >= least && length <= most;
}
// True for ASCII digits and letters only, and for an empty text. Setting bit 0x20 turns 'A' (0x41)
// into 'a' (0x61), so one range covers both cases; bytes of non-ASCII characters fall outside.
bool IsPlain(std::string_view text) {
    return std::all_of(text.begin(), text.end(), [](char letter) {
        return (letter >= '0' && letter <= '9') || ((letter | 0x20) >= 'a' && (letter | 0x20) <= 'z');
    });
}

void SetVisible(engine::Ref<InputField> input, bool visible) {
    input->SetKind(visible ? InputField::Kind::Unmasked : InputField::Kind::Masked);
}

}  // namespace

bool SignUpPopup::ShowPopup() {
    ShowTrackingCode(false);
    // With empty fields this disables the button without showing an error.
    CheckSignUpButton();
    PlayOpenSound();
    return InstantiatePopup::ShowPopup();
}

// An empty field is no error, but all except the code have to be filled in.
void SignUpPopup::CheckSignUpButton() {
    const std::string id = TypedWord(_inputUserID), code = TypedWord(_inputTrackingCode);
    const std::string &password = _inputPassword->Get(), &again = _inputConfirmPassword->Get();
    // The rows hold references to the texts, so the id and the code are kept in locals that
    // outlive the table. A password needs at least one character that is not a plain letter or
    // digit: "abc123" fails, "abc12!" passes.
    const struct {
        const std::string& text;
        bool fits;
        engine::Ref<engine::Text> error;
        const char* term;
    } rules[] = {
        {id, HasLength(id, 3, 20) && IsPlain(id), _textErrorUserID, "signup_id_noti"},
        {password, HasLength(password, 6, 15) && !IsPlain(password), _textErrorPassword, "signup_error_pw"},
        {again, again == password, _textErrorConfirmPassword, "signup_error_password_confrim"},
        {code, HasLength(code, 2, 12) && IsPlain(code), _textErrorTrackingCode, "signup_error_trackingcode"},
    };
    // The code is missing here because it may stay empty. Once typed, a wrong one still blocks the
    // button through the loop: "a" is shorter than 2.
    bool complete = !id.empty() && !password.empty() && !again.empty();
    for (const auto& rule : rules) {
        const bool wrong = !rule.text.empty() && !rule.fits;
        rule.error->Set(wrong ? engine::Terms::Text(rule.term) : "");
        if (wrong) complete = false;
    }
    _buttonSignUp->SetDisable(!complete);
}

void SignUpPopup::OnValueChangePasswordVisibleToggle(bool visible) { SetVisible(_inputPassword, visible); }
void SignUpPopup::OnValueChangeConfirmPasswordVisibleToggle(bool visible) {
    SetVisible(_inputConfirmPassword, visible);
}

void SignUpPopup::ShowTrackingCode(bool shown) {
    if (_goTrackingCodeOn) _goTrackingCodeOn->SetActive(shown);
    if (_goTrackingCodeOff) _goTrackingCodeOff->SetActive(!shown);
}

void SignUpPopup::OnClickTrackingCode() {
    ShowTrackingCode(_goTrackingCodeOn && !_goTrackingCodeOn->Active());
    // Cleared on every switch, since OnClickSignUp reads the field even while it is hidden.
    _inputTrackingCode->Set({});
}

void SignUpPopup::OnClickTermsAndPrivacyPolicy() {
    engine::Platform<engine::Browser>().Open(DeploymentSetting("files", "website") + "/TermsOfService");
}

void SignUpPopup::OnClickSignUp() {
    // Set before sending, because OnAllowed chooses its branch by this type when the reply comes.
    AccountManager::Instance()->accountType = AccountType::UserID;
    packets::P_CONN_Register_Before_REQ request;
    request.agent_code = TypedWord(_inputTrackingCode);
    session::Send(request);
}

// Nothing takes the id and the password yet: the server knows no request for them.
void SignUpPopup::OnAuthorizedSignUp() {
    const auto popups = ui::PopupManager::Instance();
    const auto wait = [popups](int button) {
        if (button == ui::MessageBoxPopup::Yes) popups->ShowLoadingUIWaitingForResponse();
    };
    popups->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::CONFIRMCANCEL, ui::Answer(this, wait),
                           app::Say("sIgnup_result_pop"));
}

}  // namespace app
