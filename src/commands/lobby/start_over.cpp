#include "commands/lobby/start_over.h"

#include "account/sign_out/sign_out.h"
#include "app/login_steps.h"
#include "net/session/network_manager.h"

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

}  // namespace commands
