#pragma once

#include <functional>
#include <string>

#include "app/screens.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "login/login_by_orvane.h"
#include "ui/content/apk_downloader.h"

namespace app {

// What the player sees from the start to the lobby: the step of the login over a bar, or the ways to sign in.
//
// The bar is also the login's timer: some steps begin when it is full.
class IntroController : public IntroScreen {
public:
    void SetInit();  // the login begins anew

    // The buttons of the providers, and what lies below them.
    void ShowAuth(bool isShow);
    void ShowAutoLogin(bool isShow);
    // Hidden, it is empty again.
    void ShowLoginLoadingBar(bool isShow);
    void SetLoginStepText(const std::string& text) { _textLoginStep->Set(text); }
    // Fills the bar up to there, and then calls. Below what is there already, it jumps back at once. Another
    // call takes the place of one that isn't done.
    void SetLoginLoadingPercent(float maxPercent, std::function<void()> full = {});
    void SetIntroLoadingBar() { _imageLoadingBar->Set("009.login", "loadingbar"); }
    void SetLoginLoadingBar() { _imageLoadingBar->Set("009.login", "loadingbar_2"); }

    // In place of the login, which can't go on without the new version: see APKDownloader.
    void ShowAPKDownLoad(const std::string& downloadURL, const std::string& sha256);

    // The player can do something, or sees a bar grow.
    bool IsAlive() const;
    engine::Ref<LoginByOrvane> GetLoginByOrvane() const { return _loginByOrvane; }
    engine::Ref<engine::Image> GetImageLoadingBar() const { return _imageLoadingBar; }
    engine::Ref<engine::Text> GetLoadingText_Percent() const { return _textLoginStep_percent; }

    void OnCreated() override;
    void OnFirstRun() override;
    void OnFixedFrame() override;

private:
    void OnClickSignUp();
    void OnClickCancel();
    void OnClickClosePage();
    engine::Routine DoUpdateLoadingBar(float maxPercent, std::function<void()> full);

    engine::Ref<engine::Text> _textLoginStep, _textLoginStep_percent;
    engine::Ref<engine::Object> _goLoading, _goAuth, _goAutoLogin;
    engine::Ref<engine::Object> _goInBrowser;  // while the login waits for a page, which may be long closed
    engine::Ref<engine::Object> _goFacebookBtn, _goGoogleBtn;
    engine::Ref<engine::Image> _imageLoadingBar;
    engine::Ref<LoginByOrvane> _loginByOrvane;
    engine::Ref<APKDownloader> _APKDownloader;
    engine::RoutineSlot mCorDoUpdateLoadingBar;
    EXPOSE(IntroController, _textLoginStep, _textLoginStep_percent, _goLoading, _goAuth, _goAutoLogin,
           _goInBrowser, _goFacebookBtn, _goGoogleBtn, _imageLoadingBar, _loginByOrvane, _APKDownloader,
           OnClickSignUp, OnClickCancel, OnClickClosePage)
};

}  // namespace app
