#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "app/account/account_manager.h"
#include "app/text/words.h"
#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "platform_sdk/auth/auth_results.h"

namespace engine {
struct UnopenedPage;
}

namespace app {

class IntroController;

// Signs the player in at the account platform, and then at the lobby server, whose reply takes over from
// there. Whatever goes wrong is told to the player, who finds the buttons again.
class LoginByOrvane : public engine::Component {
public:
    // The way by which the player came in last time. `authResult`: the platform has already tried it when it
    // started.
    void CheckAutoLogin(const std::optional<orvane::AuthResult>& authResult);
    // With an account that the platform knows.
    void LoginProcess(const std::string& player, const std::string& ticket, AccountType type);
    // That account is new to the lobby server.
    void SendRegisterAccount(const std::string& player, AccountType type, const std::string& tracking_code);

    struct Provider;

    void OnShown() override;
    void OnHidden() override;

private:
    void OnClickGuestLogin();
    void OnClickProvider(const std::string& name);
    void OnClickLanguage();
    void OnClickForgotPassword();
    void OnClickSupportButton();
    void OnValueChangeKeepLoginToggle(bool on);
    void OnNoBrowser(const engine::UnopenedPage& page);

    void Begin(const Provider& provider);
    void SignIn(const Provider& provider);
    void SignInLinked();
    // `word`: what the lobby server's log calls this attempt.
    void OnResult(const Provider& provider, const orvane::AuthResult& result, std::string word);
    // `place`: where the one of this device may be.
    void OfferNewGuest(const std::string& place);
    void OnSignedIn();
    // As whom the platform has signed in.
    void GoToLobbyServer();
    void AskToWakeUp(const Provider& provider);
    void WakeUp(const Provider& provider);
    void TellAndRestore(app::Words message);
    void RestoreLoginUI();

    engine::Ref<IntroController> Intro() const;
    void ShowLoadingBar(float percent);
    engine::Routine FindCountry();
    engine::Routine DoSendLogin();
    engine::Routine DoRegister(AccountType type, std::string tracking_code);

    engine::Ref<engine::Object> _goKeepLogin;  // in the PC lobby only
    engine::Ref<engine::Toggle> _toggleKeepLogin;
    int tries_ = 0;            // of the sign-in under way
    bool no_browser_ = false;  // the player has given its page up for want of one
    engine::ClickGuard guard_;
    engine::RoutineSlot sending_, registering_;
    EXPOSE(LoginByOrvane, _goKeepLogin, _toggleKeepLogin, OnValueChangeKeepLoginToggle, OnClickGuestLogin,
           OnClickProvider, OnClickLanguage, OnClickForgotPassword, OnClickSupportButton)
};

// The next start signs in by it.
void StoreLoginType(AccountType type);

// With the account that was signed in last; `again`: after a lost link, to go on where the player was.
void SendLogin(bool again);

// The time until an account that was given up may come back, with its two largest parts.
std::string GetWithdrawalTime(int64_t seconds);

}  // namespace app
