/*
 * Runs the intro scene: it switches between the sign-in buttons, the loading bar and the package
 * download, and animates the bar. The screen registers itself with GameUIManager when created, and
 * its first run puts LoginManager into the state that starts the login. From then on others drive
 * it by calling its methods. One routine slot owns the bar's movement, so a new target replaces
 * the old one and hiding the bar cancels it.
 */
#include "login/intro_controller.h"

#include "app/constants.h"
#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui.h"
#include "login/login_by_orvane.h"
#include "login/login_manager.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/window_stage.h"

namespace app {
namespace {

constexpr double kTick = 0.03;  // seconds
// A step of 0.04 every 0.03 seconds fills an empty bar in about 25 steps, or roughly 0.75 seconds.
constexpr float kStep = 0.04f;

// Initialising this constant registers the scene, so nobody has to call anything for it; the value
// itself isn't needed.
const bool kIntroRegistered = [] {
    engine::World::RegisterScene(_StringIntroScene, [](engine::Object& root) {
        engine::Layouts::Build<IntroController>(ui::PlaceForPhoneLayouts(ui::AddSceneCanvas(root)));
    });
    return true;
}();

}  // namespace

void IntroController::OnCreated() { GameUIManager::Instance()->SetIntroUI(this); }
void IntroController::OnFirstRun() { SetInit(); }

void IntroController::SetInit() {
    ShowAuth(false);
    ShowAutoLogin(false);
    LoginManager::Instance()->SetState(LoginState::Start_Intro);
}

// --- Panels

void IntroController::ShowAuth(bool isShow) {
    _goAuth->SetActive(isShow);
    // Buttons and bar exclude each other. This also stops a bar that is still filling.
    if (isShow) ShowLoginLoadingBar(false);
    const bool phone = !ProcessRole::isMultiClient;
    _goFacebookBtn->SetActive(phone);
    _goGoogleBtn->SetActive(phone);
}

void IntroController::ShowAutoLogin(bool isShow) { _goAutoLogin->SetActive(isShow); }

void IntroController::ShowLoginLoadingBar(bool isShow) {
    _goLoading->SetActive(isShow);
    if (isShow) return;
    // Stopped before it is full, the routine never calls its `full`, so a step that waited for the
    // bar doesn't begin.
    mCorDoUpdateLoadingBar.Stop();
    _imageLoadingBar->SetShown(0);
}

void IntroController::ShowAPKDownLoad(const std::string& downloadURL, const std::string& sha256) {
    ShowAuth(false);
    ShowLoginLoadingBar(false);
    _APKDownloader->GetObject().SetActive(true);
    _APKDownloader->Start_APKDownLoad(downloadURL, sha256);
}

bool IntroController::IsAlive() const {
    // Only a moving bar counts: once the routine has ended, a bar that is still visible isn't a
    // sign of life.
    return _goAuth->ActiveInTree() || _APKDownloader->IsActive() || mCorDoUpdateLoadingBar.Running();
}

void IntroController::OnClickClosePage() { orvane::OVWebView::CloseWebView(); }

// --- An account with an id and a password

void IntroController::OnClickSignUp() { LoginManager::Instance()->SetState(LoginState::SignUp); }
void IntroController::OnClickCancel() { LoginManager::Instance()->SetState(LoginState::LS_Login); }

// --- The bar

void IntroController::SetLoginLoadingPercent(float maxPercent, std::function<void()> full) {
    mCorDoUpdateLoadingBar.Restart(*this, DoUpdateLoadingBar(maxPercent, std::move(full)));
}

engine::Routine IntroController::DoUpdateLoadingBar(float maxPercent, std::function<void()> full) {
    co_await engine::Seconds(kTick);
    while (_imageLoadingBar->Shown() < maxPercent) {
        // The cap keeps the last step from going too far: from 0.4 to 0.7 takes seven full steps
        // to 0.68, and an eighth to 0.7.
        _imageLoadingBar->SetShown(std::min(_imageLoadingBar->Shown() + kStep, maxPercent));
        co_await engine::Seconds(kTick);
    }
    // Matters when the bar was already beyond the target: the loop didn't run, and this sets it
    // back.
    _imageLoadingBar->SetShown(maxPercent);
    if (full) full();  // the last thing: what begins now may need the bar again
}

void IntroController::OnFixedFrame() {
    const bool in_browser = _goLoading->ActiveInTree() && orvane::OVWebView::InBrowser();
    // The player may want to cancel at once.
    if (in_browser && !_goInBrowser->Active()) ui::PopupManager::Instance()->HideLoadingUI();
    _goInBrowser->SetActive(in_browser);
    const auto back = [] { return ui::PopupManager::Instance()->OnAOSBack(); };
    engine::Ui::Get().input.Offer(engine::Key::Escape, back);
}

}  // namespace app
