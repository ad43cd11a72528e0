/*
 * Leads back to signing in after a refused login: if the intro is up, its sign-in is shown there,
 * otherwise the network manager returns to it.
 */
#include "commands/lobby/start_over.h"

#include "account/sign_out/sign_out.h"
#include "app/login_steps.h"
#include "net/session/network_manager.h"
#include "ui/openers/general.h"
#include "ui/popup/lasting.h"

namespace commands {

void ShowLoginUI() {
    app::LoginSteps& login = app::LoginSteps::Current();
    if (!login.HasIntro()) return session::NetworkManager::Instance()->ReturnToIntro();
    login.ShowSignIn();
    login.SetLoginStepText("");
}

void StartOver() {
    if (app::LoginSteps::Current().HasIntro()) app::LogoutAll();
    ShowLoginUI();
}

void EndBlocked(int days, const std::string& until) {
    // Captures copies, since `until` is a reference and the box may be shown after this call.
    const auto tell = [=] { ui::ShowBlockPopup(ui::BlockType::Account, days, until, true); };
    using session::WayBack;
    WayBack::Instance()->End(WayBack::Why::blocked, ui::Lasting(ui::PopupType::Block, tell));
}

}  // namespace commands
