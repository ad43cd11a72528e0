#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "app/login_steps.h"
#include "app/text/words.h"
#include "platform_sdk/auth/auth_results.h"
#include "studio/singleton.h"

namespace ui {
class InstantiatePopup;
}

namespace app {

class BundleDownloader;
class IntroController;
class LoginByOrvane;
class LoginController;
class PatchLanguageCSV;

// Brings the client from the intro to the lobby, and back to its server when the link was lost.
//
// Each state starts one piece of work. Whoever ends that work sets the next state: the intro's loading bar
// when it is full, the configuration, the sign-in, or the lobby server's replies. Setting a state, also the
// same one again, drops what the one before still waits for.
//
// No state lasts for ever: when nothing has happened for a while and nothing on the screen wants an answer,
// the player is asked whether to try again.
class LoginManager : public studio::QNMonoSingleton<LoginManager>, public LoginSteps {
public:
    using State = LoginState;

    void SetState(State state) override;
    State GetState() const { return _curState; }
    // Begins the current state again; where that needs the link and there is none, that comes first.
    void Retry();

    engine::Ref<LoginController> GetLoginController() const { return _loginController; }
    engine::Ref<PatchLanguageCSV> GetPathLanguageCSV() const { return _patchLanguageCSV; }

    // A provider's account that belongs to another player, to whom the settings change. The next sign-in
    // takes it.
    std::optional<orvane::LinkResult> _linkResult;

    void AskServerTime();

    // --- For the pieces of work
    // What a state waits for belongs to this. It goes when the next state begins.
    engine::Component& Work() { return *work_; }
    // Ends the current state with a question: to begin from that state again, or to quit.
    void OfferRetry(std::string_view term, State from);
    void OfferRetryText(app::Words text, State from);

    // --- What the replies of the lobby server ask: see LoginSteps
    void GoToIntro() override;
    void CheckWhiteList(int32_t maintenance) override;
    bool HasIntro() const override { return bool(Intro()); }
    void ShowSignIn() override;
    void SetLoginStepText(const std::string& text) override;
    // Without an intro, the next state begins at once.
    void SetLoginLoadingPercent(State then, float percent) override;
    void LoginProcess(const std::string& player, const std::string& ticket, AccountType type) override;
    void SendRegisterAccount(const std::string& player, AccountType type, const std::string& email,
                             const std::string& tracking_code) override;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    struct Step;
    static const Step kSteps[];
    static const Step* StepOf(State state);

    void OnStartIntro();
    void OnDownload_Config();
    void OnCheck_Config();
    void OnWebCall_Config();
    void OnOrvaneInit();
    void OnCheckWebCall_Config();
    void OnCheck_AssetBundleVersion();
    void OnDownload_AssetBundle();
    void OnLS_Connect();
    void OnLS_Reconnect();
    void OnLS_SendData();
    void OnLS_Login();
    void OnSignUp();
    void OnChange_LobbyScene();

    void OnContentSize(int64_t bytes);
    void AskToDownload(int64_t bytes);
    void Download();
    void AssetsLoad();

    engine::Ref<IntroController> Intro() const;
    void ShowStep(const char* term, float percent);
    bool IsAnythingHappening() const;
    void TakeQuestionBack();

    State _curState = State::Unknown;
    engine::Ref<engine::Component> work_;
    engine::Ref<ui::InstantiatePopup> question_;  // whether to try again
    double alive_at_ = 0;                         // real time
    bool assets_missing_ = false;                 // in content that was complete
    std::optional<orvane::AuthResult> _authResult;
    engine::Ref<LoginController> _loginController;
    engine::Ref<PatchLanguageCSV> _patchLanguageCSV;
    engine::Ref<BundleDownloader> downloader;
    EXPOSE(LoginManager)
};

}  // namespace app
