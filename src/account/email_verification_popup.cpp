/*
 * Takes an e-mail address, has a message sent to it and lets the player confirm. OnClickSendEmail
 * only sends the first request; the handler of its reply in email.cpp sends the next one and calls
 * SetSendEmail, which unlocks the confirm button. Closing asks for consent while AccountManager
 * has no address.
 */
#include "account/email_verification_popup.h"

#include "app/account/account_manager.h"
#include "app/text/texts.h"
#include "engine/content/terms.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/send.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

const ui::PopupClass<EmailVerificationPopup> email_verification_popup_row(ui::PopupType::EmailVerification);

template <class Request>
void SendAddress(const std::string& address) {
    Request request;
    request.email = address;
    session::Send(request);
}

}  // namespace

bool EmailVerificationPopup::ShowPopup() {
    _sendEmail = false;
    _textSendEmail->SetTerm("email_verification_btn");
    // Run for its effect on the send button. For an empty field it also sets an error text, so the
    // call that clears the text has to come after it.
    OnValueChangedEmailInput();
    SetErrorText({});  // nothing has been typed yet
    SetDisableConfirmButton(true);
    return InstantiatePopup::ShowPopup();
}

void EmailVerificationPopup::OnValueChangedEmailInput() {
    const std::string& address = _inputEmail->Get();
    // Null means that the address is fine; either of the two error terms also disables the send
    // button.
    const char* error = address.empty()          ? "email_verification_input"
                        : IsEmailFormat(address) ? nullptr
                                                 : "signup_error_email";
    SetErrorText(error ? engine::Terms::Text(error) : "");
    _buttonSendEmail->SetDisable(error != nullptr);
}

void EmailVerificationPopup::OnClickSendEmail() {
    SendAddress<packets::P_Email_Validation_Before_REQ>(_inputEmail->Get());
}

// Also fits a repeated sending: each call sets the same state. _sendEmail changes only the
// question that ClosePopup asks.
void EmailVerificationPopup::SetSendEmail() {
    _textNotice->SetTerm("link_leaderboard_send");
    _textSendEmail->SetTerm("email_verification_btn_resend");
    SetDisableConfirmButton(false);
    _sendEmail = true;
}

void EmailVerificationPopup::OnClickConfirm() {
    SendAddress<packets::P_Email_Confirm_REQ>(_inputEmail->Get());
}

void EmailVerificationPopup::ClosePopup() {
    if (!AccountManager::Instance()->email.empty()) return CloseWithoutAsking();
    const auto answered = [this](int button) {
        // Has to be CloseWithoutAsking: ClosePopup would open the same question again as long as
        // there is no address.
        if (button == ui::MessageBoxPopup::Yes) CloseWithoutAsking();
    };
    const char* question = _sendEmail ? "email_verification_cancel_send" : "email_verification_cancel";
    ui::PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::CONFIRMCANCEL,
                                                 ui::Answer(this, answered), app::Say(question));
}

}  // namespace app
