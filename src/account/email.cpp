// The account's e-mail address.
#include "account/email_verification_popup.h"
#include "account/forgot_password_popup.h"
#include "app/account/account_manager.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/settings_calls.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/send.h"
#include "ui/openers/general.h"

namespace app {
namespace {

using namespace packets;
using commands::For;
using commands::RefreshAccountTab;
using commands::TellTerm;
using ui::PopupManager;

// Only accounts with an id and password of our own are asked, and only while the server knows no
// address for them.
void OfferVerification(const P_Email_Confirm_Check_RES& reply) {
    if (!reply.email.empty() || AccountManager::Instance()->accountType != AccountType::UserID) return;
    commands::Ask(Say("mail_verification_ingame"), [](bool yes) {
        if (yes) ui::ShowEmailVerificationPopup();
    });
}

// A template because several replies carry the address in a field of the same name.
template <class Reply>
void StoreAddress(const Reply& reply) {
    AccountManager::Instance()->email = reply.email;
}
template <class Reply>
void ShowVerified(const Reply& reply) {
    ui::ShowEmailPopup(ui::EmailType::VerificationSuccess, reply.email);
}

void TellOfReset(const P_Email_PW_Reset_RES& reply) {
    commands::Tell(Say("forgotpassward_notice", reply.email), [] {
        // Looked up when the callback runs, not when the reply comes, since the player may have
        // closed the popup in between.
        if (const auto popup = PopupManager::Instance()->Find<ForgotPasswordPopup>()) popup->ClosePopup();
    });
}

// Second step of sending: the popup's request with the address has been answered, and this one
// follows without setting an address. The popup switches to its "sent" state right away, not on
// P_Email_Validation_RES.
void SendValidation() {
    session::Send(P_Email_Validation_REQ{});
    if (const auto popup = PopupManager::Instance()->Find<EmailVerificationPopup>()) popup->SetSendEmail();
}

// Where a row changes the stored address, that step stands before RefreshAccountTab, so that the
// tab is drawn from the new value. P_Email_Confirm_INFO shows the address without storing it, so
// the account's email can still be empty while the success popup is open.
const commands::Rows email_rows{
    For<P_Email_Confirm_Check_RES>()
        .Does(StoreAddress<P_Email_Confirm_Check_RES>)
        .Refreshes(RefreshAccountTab)
        .Does(OfferVerification),
    For<P_Email_Confirm_INFO>().Does(ShowVerified<P_Email_Confirm_INFO>),
    For<P_Email_Confirm_RES>()
        .On(_e_lcs_err_t::no_error_value_1, [] { TellTerm("email_verification_confirm_error"); })
        .On(_e_lcs_err_t::no_error_value_2)
        .Does(StoreAddress<P_Email_Confirm_RES>)
        .Does(ShowVerified<P_Email_Confirm_RES>),
    For<P_Email_Unlinked_RES>()
        .Does([] { AccountManager::Instance()->email.clear(); })
        .Refreshes(RefreshAccountTab)
        .Does([] { TellTerm("unlinked_mail_pop_result"); }),
    For<P_Email_PW_Reset_RES>().Does(TellOfReset),
    For<P_Email_Validation_Before_RES>().Does(SendValidation),
    For<P_Email_Validation_RES>().Refreshes(RefreshAccountTab),
};

}  // namespace
}  // namespace app
