// A new account at the lobby server: a check before, and the registration itself.
#include "account/sign_out/sign_out.h"
#include "account/sign_up_popup.h"
#include "app/account/account_manager.h"
#include "app/login_steps.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/start_over.h"
#include "net/packets/lobby/system/login.h"
#include "platform_sdk/services/tracking_manager.h"

namespace app {
namespace {

using namespace packets;
using commands::For;
using commands::HideWait;
using commands::StartOver;
using commands::TellTerm;

// Only fills in the message; that the limit is reached is the server's finding.
constexpr int kAccountsOfADevice = 10;
constexpr int32 kAgain = -103;
constexpr int kMostRetries = 3;
// Shared by all attempts in this process, so OnAllowed, OnRegistered and the last failure in
// RegisterAgain each set it back to 0.
int retries = 0;  // of the registration under way

// Those whose registration goes on by itself. Of the others, only a player with an id and a password of our
// own can have one.
bool IsFromPlatform(AccountType type) {
    switch (type) {
        case AccountType::Guest:
        case AccountType::Facebook:
        case AccountType::Google:
        case AccountType::LumbraPC:
        case AccountType::APPLE:
        case AccountType::Line:
            return true;
        default:
            return false;
    }
}

// Null while the sign-up popup isn't open; callers have to check.
engine::Ref<SignUpPopup> OpenSignUp() { return ui::PopupManager::Instance()->Find<SignUpPopup>(); }

void SendRegistration() {
    const auto account = AccountManager::Instance();
    LoginSteps::Current().SendRegisterAccount(account->playfabID, account->accountType, "", "");
}

// The two branches exclude each other, as UserID is not among the platform types. Platform
// accounts register at once, a UserID account goes on in its popup, and other types stop here.
void OnAllowed() {
    if (!LoginSteps::Current().HasIntro()) return;
    retries = 0;
    const AccountType type = AccountManager::Instance()->accountType;
    if (IsFromPlatform(type)) SendRegistration();
    if (type != AccountType::UserID) return;
    if (const auto popup = OpenSignUp()) popup->OnAuthorizedSignUp();
}

// The first three answers of kAgain raise the count to 1, 2 and 3, and each sends the registration
// again. The fourth makes it 4, which is over kMostRetries: the count is reset, the error shown
// and the login started over. That is four registrations sent at most.
void RegisterAgain(const P_CONN_Register_RES& reply) {
    HideWait();
    if (++retries <= kMostRetries) return SendRegistration();
    retries = 0;
    ShowError(reply.errCd, "Cmd_P_CONN_Register_RES");
    StartOver();
}

void OnRegistered(const P_CONN_Register_RES& reply) {
    retries = 0;
    const auto account = AccountManager::Instance();
    const AccountType type = account->accountType;
    const auto popup = OpenSignUp();
    // With the sign-up popup open, a UserID account only has it closed and no login starts here.
    // Without the popup it logs in like the platform accounts. The tracking below runs in either
    // case.
    if (type == AccountType::UserID && popup)
        popup->ClosePopup();
    else if (type == AccountType::UserID || IsFromPlatform(type))
        LoginSteps::Current().LoginProcess(account->playfabID, account->sessionTicket, type);
    orvane::TrackingManager::Tracking_Complete_Registration(
        fmt::format("{} - {}", GetAccounTypeString(type), reply.uid));
}

Words TooManyAccounts() { return Say("signup_confirmation_error", kAccountsOfADevice); }

// The first row leaves the check for the intro to OnAllowed, so its errors are reported without
// one. In the second row that check stands ahead of the error cases.
const commands::Rows registration_rows{
    For<P_CONN_Register_Before_RES>()
        .On(_e_lcs_err_t::same_IP_account_over, [] { TellTerm("-5505", StartOver); })
        .On(_e_lcs_err_t::device_creation_account_over, [] { commands::Tell(TooManyAccounts(), StartOver); })
        .OnError(HideWait)
        .Does(OnAllowed),

    For<P_CONN_Register_RES>()
        .First([] { return !LoginSteps::Current().HasIntro(); })
        .On(_e_lcs_err_t::same_IP_account_time, [] { TellTerm("-5509", StartOver); })
        .On(_e_lcs_err_t::same_IP_account_over, [] { TellTerm("-5505", StartOver); })
        .On(_e_lcs_err_t::device_creation_account_over,
            [] {
                // Unlike the same error in the check before, this one signs out of every channel
                // before the sign-in is shown, so that the player can choose another account.
                commands::Tell(TooManyAccounts(), [] {
                    LogoutAll();
                    LoginSteps::Current().ShowSignIn();
                });
            })
        .On(kAgain, RegisterAgain)
        .OnError([] {
            HideWait();
            StartOver();
        })
        .Does(OnRegistered),
};

}  // namespace
}  // namespace app
