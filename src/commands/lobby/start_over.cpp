#include "commands/lobby/start_over.h"

#include "app/login/login_steps.h"
#include "app/sign_out/sign_out.h"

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
