#include "commands/lobby/start_over.h"

#include "account/sign_out/sign_out.h"
#include "app/login_steps.h"

namespace commands {

void ShowLoginUI() {
    app::LoginSteps::Current().ShowSignIn();
    app::LoginSteps::Current().SetLoginStepText("");
}

void StartOver() {
    app::LogoutAll();
    ShowLoginUI();
}

}  // namespace commands
