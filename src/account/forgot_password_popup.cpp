/*
 * Asks for an id and requests a password reset for it. The popup stays open after sending;
 * TellOfReset in email.cpp closes it from the message box that reports the result.
 */
#include "account/forgot_password_popup.h"

#include "app/text/program.h"
#include "app/text/texts.h"
#include "engine/content/terms.h"
#include "engine/data/text.h"
#include "net/packets/lobby/system/account.h"
#include "net/session/send.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_class.h"

namespace app {
namespace {

const ui::PopupClass<ForgotPasswordPopup> forgot_password_popup_row(ui::PopupType::ForgotPassword);
// The same least length that SignUpPopup demands of a new id.
constexpr size_t kShortestId = 3;

}  // namespace

bool ForgotPasswordPopup::ShowPopup() {
    _textNotice->SetTerm("forgot_passowrd_main");
    CheckSendButton();
    return InstantiatePopup::ShowPopup();
}

void ForgotPasswordPopup::CheckSendButton() {
    // Counted in characters of the typed word: "ab" disables the button and shows the hint, "abc"
    // enables it and hides the hint.
    const bool too_short = engine::CountCharacters(TypedWord(_inputID)) < kShortestId;
    _buttonConfirm->SetDisable(too_short);
    _textError->Set(too_short ? engine::Terms::Text("signup_input_accountid") : "");
    _textError->Show(too_short);
}

void ForgotPasswordPopup::OnClickSend() {
    packets::P_Email_PW_Reset_REQ request;
    request.id = TypedWord(_inputID);
    request.site_ver = GetSite();
    session::Send(request);
}

}  // namespace app
