/*
 * Drives the login as a chain of states. SetState looks the state up in kSteps and runs its
 * function; that function, or an answer it waits for, sets the next state, from the intro through
 * configuration, platform and content to the lobby server. Answers and delays hang on work_, which
 * every SetState replaces, so that an earlier step can't go on behind a newer one. OnFrame
 * measures the silence since alive_at_ and offers a retry when a step's patience is used up.
 */
#include "login/login_manager.h"

#include "account/sign_out/sign_out.h"
#include "app/config/game_config.h"
#include "app/game_ui_manager.h"
#include "app/text/program.h"
#include "app/text/server_time.h"
#include "app/text/texts.h"
#include "engine/platform/device.h"
#include "engine/platform/web_view.h"
#include "engine/store/device_keys.h"
#include "login/bundle_downloader.h"
#include "login/intro_controller.h"
#include "login/login_by_orvane.h"
#include "login/login_controller.h"
#include "login/maintenance_popup.h"
#include "login/patch_language_csv.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "studio/debug.h"
#include "ui/content/addressable_manager.h"
#include "ui/content/atlas_manager.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

using engine::ContentPacks;
using engine::Terms;
using session::NetworkManager;
using session::WayBack;
using studio::QNDebug;
using ui::Answer;

// Used both to measure and to download, so the size that the player agrees to belongs to the same
// content that is then fetched.
const ContentPacks::Labels kContent{"Achevements", "Slot_Lobby", "Poster",  "TexTable",
                                    "TexUI",       "TexShop",    "TexHelp", "TexEvent"};
const std::vector<std::string> kAchievements{"024.achievement_badge", "025.achievement_frame",
                                             "026.achievement_trophy"};

// Empty because only its lifetime matters: it owns the answers and delays of one step, and
// destroying it drops them.
class LoginWork : public engine::Component {
    EXPOSE(LoginWork)
};

engine::Ref<ui::PopupManager> Popups() { return ui::PopupManager::Instance(); }

// Asked only after a failure: a server on this very device needs no network.
bool HasNetwork() { return !engine::Platform<engine::Device>().Facts().address.empty(); }

// From the first moment on, until just before the last one.
bool IsNowBetween(const std::string& start, const std::string& end) {
    // If either date can't be read, the answer is false, and OnCheck_Config goes on as if there
    // were no maintenance.
    const auto from = engine::ReadDate(start), to = engine::ReadDate(end);
    return from && to && *from <= GetCurrentUTCTime() && GetCurrentUTCTime() < *to;
}

}  // namespace

// A state without a row, such as LS_Login_Complete, begins nothing and isn't watched by OnFrame.
struct LoginManager::Step {
    State state;
    void (LoginManager::*begin)();
    double patience;  // seconds without a sign of life, in the intro
};

// In the order of the way to the lobby. What blocks the screen while it waits has a limit of its own, and so
// need not be waited for here.
const LoginManager::Step LoginManager::kSteps[] = {
    {State::Start_Intro, &LoginManager::OnStartIntro, 5},
    {State::Download_Config, &LoginManager::OnDownload_Config, 25},
    {State::Check_Config, &LoginManager::OnCheck_Config, 3},
    {State::WebCall_Config, &LoginManager::OnWebCall_Config, 15},
    {State::OrvaneInit, &LoginManager::OnOrvaneInit, 25},
    {State::Check_WebConfig, &LoginManager::OnCheckWebCall_Config, 15},
    {State::Check_AssetBundleVersion, &LoginManager::OnCheck_AssetBundleVersion, 5},
    {State::Download_AssetBundle, &LoginManager::OnDownload_AssetBundle, 60},
    {State::LS_Connect, &LoginManager::OnLS_Connect, 3},
    {State::LS_Reconnect, &LoginManager::OnLS_Reconnect, 15},
    {State::LS_SendData, &LoginManager::OnLS_SendData, 3},
    {State::LS_Login, &LoginManager::OnLS_Login, 15},
    {State::SignUp, &LoginManager::OnSignUp, 15},
    {State::Change_LobbyScene, &LoginManager::OnChange_LobbyScene, 15},
};

const LoginManager::Step* LoginManager::StepOf(State state) {
    const auto step =
        std::find_if(std::begin(kSteps), std::end(kSteps), [=](const Step& s) { return s.state == state; });
    return step == std::end(kSteps) ? nullptr : step;
}

void LoginManager::OnCreated() {
    LoginSteps::SetCurrent(this);
    _loginController = GetObject().Add<LoginController>();
    _patchLanguageCSV = GetObject().Add<PatchLanguageCSV>();
    downloader = GetObject().Add<BundleDownloader>();
    work_ = GetObject().Add<LoginWork>();
}

void LoginManager::OnDestroyed() { LoginSteps::SetCurrent(nullptr); }

void LoginManager::SetState(State state) {
    _curState = state;
    TakeQuestionBack();
    QNDebug::Log("LoginManager", "SetState : [{}]", packets::ToText(state));
    // Drops what the earlier state still waits for. The new work has to exist before the step
    // begins, because steps tie their requests to it.
    if (work_) work_->Destroy();
    work_ = GetObject().Add<LoginWork>();
    alive_at_ = engine::World::Get().clock.RealTime();
    // This stays last, because a step may set another state within this very call, as
    // OnCheck_Config does with WebCall_Config. Anything after it would run when the newer state
    // has already begun.
    if (const Step* step = StepOf(state)) (this->*step->begin)();
}

// A late answer leads on without the player's.
void LoginManager::TakeQuestionBack() {
    // The field is emptied before the popup is closed, so a second call finds no question to
    // close.
    if (const auto question = std::exchange(question_, {})) question->ClosePopup();
}

void LoginManager::Retry() {
    // Both states talk over the link to the lobby server. If it is lost, the retry begins with
    // LS_Connect; in any other case the same step simply begins again.
    const bool needs_link = _curState == State::LS_SendData || _curState == State::LS_Login;
    SetState(needs_link && !NetworkManager::Instance()->IsLsConnected() ? State::LS_Connect : _curState);
}

// --- Nothing hangs

bool LoginManager::IsAnythingHappening() const {
    // Asks the intro without testing for it, so OnFrame has to make sure first that there is one.
    return Popups()->IsShowInstantiatePopup() || Popups()->IsShowLoadingUI() || Intro()->IsAlive() ||
           engine::Platform<engine::WebView>().Showing() || orvane::OVWebView::InBrowser() ||
           engine::DeviceKeys::Fetching();
}

void LoginManager::OnFrame() {
    const double now = engine::World::Get().clock.RealTime();
    const Step* step = StepOf(_curState);
    if (!step || !Intro() || IsAnythingHappening()) {
        alive_at_ = now;
        return;
    }
    // Only unbroken silence counts, since each sign of life moves alive_at_ forward. With 15
    // seconds for LS_Login and the last sign at second 100, the question comes once second 115 has
    // passed.
    if (now - alive_at_ > step->patience) OfferRetry("network_delay_error", _curState);
}

void LoginManager::OfferRetry(std::string_view term, State from) { OfferRetryText(app::Say(term), from); }

void LoginManager::OfferRetryText(app::Words text, State from) {
    work_->Destroy();  // an answer that comes now would go on behind the question
    work_ = GetObject().Add<LoginWork>();
    // The step that put up the loading screen can't take it down any more, as its answer has just
    // been dropped.
    Popups()->HideLoadingUI();
    // The retry may begin earlier than the step that failed: a bad reply in WebCall_Config goes
    // back to Download_Config. Retry reads _curState, so that is set first.
    const auto answer = [this, from](int button) {
        if (button == ui::MessageBoxPopup::No) return ui::Host().Quit();
        _curState = from;
        Retry();
    };
    // The answer is held by the manager, so it doesn't depend on the work of a step.
    question_ = Popups()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, Answer(this, answer),
                                         std::move(text), {}, app::Say("krv_retrys"),
                                         app::Say("Disconnect_btn2"), ui::TextAnchor::Left);
}

// --- The intro

engine::Ref<IntroController> LoginManager::Intro() const {
    // An inactive intro counts as none. Callers have to test the result, and several steps go on
    // without it.
    const auto intro = GameUIManager::Instance()->GetIntroUI<IntroController>();
    return intro && intro->IsActive() ? intro : nullptr;
}

void LoginManager::ShowStep(const char* term, float percent) {
    if (const auto intro = Intro()) intro->SetIntroLoadingBar();
    SetLoginStepText(Terms::Text(term));
    SetLoginLoadingPercent(State::Unknown, percent);
}

void LoginManager::SetLoginStepText(const std::string& text) {
    if (const auto intro = Intro()) intro->SetLoginStepText(text);
}

void LoginManager::SetLoginLoadingPercent(State then, float percent) {
    TakeQuestionBack();
    // Unknown means that no state follows and only the bar moves. Without an intro there is no bar
    // to wait for, so the next state begins at once.
    const auto go_on = [this, then] {
        if (then != State::Unknown) SetState(then);
    };
    const auto intro = Intro();
    if (!intro) return go_on();
    // Another state may begin before the bar is full; then this one has had its time.
    intro->SetLoginLoadingPercent(percent, Answer(work_.Get(), go_on));
}

void LoginManager::ShowSignIn() {
    // Done before the test for an intro, so an outdated question goes away in either case.
    TakeQuestionBack();
    const auto intro = Intro();
    if (!intro) return;
    intro->ShowAuth(true);
    intro->ShowAutoLogin(true);
}

void LoginManager::GoToIntro() { SceneManager::Instance()->ChangeScene(ui::SceneType::Intro); }

void LoginManager::CheckWhiteList(int32_t maintenance) { _loginController->CheckWhiteList(maintenance); }

void LoginManager::LoginProcess(const std::string& player, const std::string& ticket, AccountType type) {
    if (const auto intro = Intro()) intro->GetLoginByOrvane()->LoginProcess(player, ticket, type);
}

void LoginManager::SendRegisterAccount(const std::string& player, AccountType type, const std::string&,
                                       const std::string& tracking_code) {
    if (const auto intro = Intro())
        intro->GetLoginByOrvane()->SendRegisterAccount(player, type, tracking_code);
}

// --- Where the service is, and whether it is open

void LoginManager::OnStartIntro() {
    // The delay belongs to this state's work. Download_Config begins when the bar has filled, or
    // right after the delay if there is no intro.
    Work().After(0.1, [this] {
        if (const auto intro = Intro()) {
            intro->ShowLoginLoadingBar(true);
            intro->SetIntroLoadingBar();
        }
        SetLoginStepText(Terms::Text("loading_sub_data"));
        SetLoginLoadingPercent(State::Download_Config, 1);
    });
}

void LoginManager::OnDownload_Config() { _loginController->DoDownloadGameConfig(); }

void LoginManager::OnCheck_Config() {
    GameConfig& config = GameConfig::Current();
    const bool tester = config.isWhiteList && !IsMobileDevice();
    // A tester passes during a maintenance. For others the step ends with the popup, and no state
    // follows from here.
    if (config.is_maintenance && !tester && IsNowBetween(config.maintenance_start, config.maintenance_end)) {
        const std::string& said = config.maintenance_message;
        return ShowMaintenancePopup(config.maintenance_start, config.maintenance_end,
                                    said.empty() ? Terms::Text("maintenance_main") : said);
    }
    // The zone is settled before WebCall_Config, the first state that asks the configuration
    // service.
    const SERVERZONE zone = ThisRun::isBlock ? SERVERZONE::CHECK : SERVERZONE::REAL;
    config.SetTitleID(zone);
    config.SetGameUrlzone(zone);
    SetState(State::WebCall_Config);
}

void LoginManager::OnWebCall_Config() {
    ShowStep("loading_sub_version", 0.4f);
    _loginController->DoGetWebConfig_Sync();
}

void LoginManager::OnOrvaneInit() {
    // A repeated start must not leave the result of an earlier one for OnLS_Login.
    _authResult.reset();
    SetLoginStepText(Terms::Text("loading_sub_server"));
    const auto started = [this](const orvane::OrvaneInitResult& result) {
        using orvane::OVUtils;
        _authResult = result.AuthResult;
        // Initialize needs keys from the platform, so || skips it when the platform hasn't
        // started. Either failure offers a retry, and its text depends on whether the device has a
        // network address.
        if (!result.IsSuccess() ||
            !NetworkManager::Instance()->Initialize(OVUtils::EncKey(), OVUtils::IVKey()))
            return OfferRetry(HasNetwork() ? "krv_common_e_gsc" : "krv_common_f_gsc", State::OrvaneInit);
        SetState(State::Check_WebConfig);
    };
    orvane::OV::Initialize({.downloadPlatform = orvane::DownloadPlatform::APK, .zone = orvane::Zone::REAL},
                           Answer(work_.Get(), started));
}

void LoginManager::OnCheckWebCall_Config() { _loginController->CallWebConfig_async(); }

// --- Content

void LoginManager::OnCheck_AssetBundleVersion() {
    ShowStep("loading_sub_resource", 1);
    // This drops the answer of the bar that ShowStep has just moved. Nothing is lost, as ShowStep
    // passes no next state.
    SetState(State::Download_AssetBundle);
}

void LoginManager::OnDownload_AssetBundle() {
    AddressableManager::Instance()->InitAddressable(Answer(work_.Get(), [this](bool worked) {
        // The content can't be checked then, and the login goes on to the lobby server without it.
        if (!worked) return SetState(State::LS_Connect);
        const auto measured = [this](int64_t bytes) { OnContentSize(bytes); };
        Work().Start(downloader->CheckUpdateFiles(kContent, measured));
    }));
}

void LoginManager::OnContentSize(int64_t bytes) {
    if (bytes > 0) return AskToDownload(bytes);
    // Loading the same again would bring nothing.
    if (std::exchange(assets_missing_, false)) return SetState(State::LS_Connect);
    AssetsLoad();
}

void LoginManager::AskToDownload(int64_t bytes) {
    const auto answer = [this](int button) {
        if (button == ui::MessageBoxPopup::Yes) return Download();
        // A player who declines goes back to the splash scene, not on to the lobby without the
        // content.
        SceneManager::Instance()->ChangeScene(ui::SceneType::Splash);
    };
    Popups()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, Answer(work_.Get(), answer),
                             app::Say("krv_down_resource_notice", GetDownloadSizeString(bytes, true)), {},
                             app::Say("common_confirm"), app::Say("common_cancel"));
}

void LoginManager::Download() {
    const auto intro = Intro();
    const auto done = [this](bool whole) {
        // The retry measures again, so the player is asked about the size that is found then.
        if (!whole) return OfferRetry("krv_common_f_gsc", State::Download_AssetBundle);
        AssetsLoad();
    };
    downloader->Download(kContent, intro ? intro->GetImageLoadingBar() : nullptr,
                         intro ? intro->GetLoadingText_Percent() : nullptr, true, Answer(work_.Get(), done));
}

// Also a test of the content: these are always needed. Those that came with the program pass it.
void LoginManager::AssetsLoad() {
    Work().After(1.3, [this] {
        const auto loaded = [this](bool whole) {
            if (const auto intro = Intro()) intro->GetLoadingText_Percent()->Clear();
            // Set before SetState, which begins the next step within the call.
            assets_missing_ = !whole;
            SetState(whole ? State::LS_Connect : State::Download_AssetBundle);
        };
        const auto add = [](std::shared_ptr<const engine::Asset> atlas) {
            // The folder is the last one in the path: for a/b/c.bundle it is b.
            const std::string folder = atlas->file.parent_path().filename().string();
            AtlasManager::Instance()->SetAddressableAtlas(atlas->key, {folder});
        };
        std::vector<std::string> wanted = kAchievements;
        // An atlas that AtlasManager already has isn't loaded again.
        std::erase_if(wanted,
                      [](const auto& key) { return AtlasManager::Instance()->GetAtlas(key).has_value(); });
        AddressableManager::Instance()->LoadAssets(wanted, add, Answer(work_.Get(), loaded));
    });
}

// --- The lobby server. Its replies lead on from here.

void LoginManager::OnLS_Connect() {
    const GameConfig& config = GameConfig::Current();
    // The address is read only now, so what OnWebConfig has stored is used.
    NetworkManager::Instance()->Connect(config.lsIp, config.lsPort, true);
}

void LoginManager::OnLS_Reconnect() {
    const GameConfig& config = GameConfig::Current();
    // The known address is tried at once. If the server is gone, the service is asked as well, and
    // LookForServer connects again only if the address has changed.
    NetworkManager::Instance()->ConnectAnew(config.lsIp, config.lsPort);
    if (WayBack::Instance()->IsServerGone()) _loginController->LookForServer();
}

void LoginManager::AskServerTime() {
    packets::P_Server_Time_REQ request;
    request.mcRelay_data = engine::World::Get().clock.UtcTicks();
    session::Send(request);
}

void LoginManager::OnLS_SendData() {
    // Both requests go out without waiting for each other, and no state is set here.
    AskServerTime();
    packets::P_Check_Version_REQ request;
    request.osTy = GetOSType();
    session::Send(request);
}

void LoginManager::OnLS_Login() {
    const auto way_back = WayBack::Instance();
    way_back->OnProgress();
    // After a lost link, a known player is signed in again without seeing the buttons. The state
    // set here has no row in kSteps, so OnFrame doesn't time the reply.
    if (way_back->HasPlayer()) {
        SetState(State::LS_Login_Complete);
        return SendLogin(true);
    }
    const auto intro = Intro();
    if (!intro) return;
    ShowSignIn();
    SetLoginStepText("");
    // The partner's launcher gave a token that is used up.
    if (way_back->IsUnderWay() && !LauncherAccount::LumBraAccessToken.empty())
        LogoutAll();
    else
        // The next time it would be old.
        intro->GetLoginByOrvane()->CheckAutoLogin(std::exchange(_authResult, {}));
    // Comes last, since the choice above still asks whether the way back is under way.
    way_back->OnBack();
}

void LoginManager::OnSignUp() { ui::ShowSignUpPopup(); }

void LoginManager::OnChange_LobbyScene() {
    // Goes up before the scene changes. While it shows, OnFrame counts it as a sign of life, so
    // the 15 seconds of this step don't run.
    Popups()->ShowLoadingUI(true);
    SceneManager::Instance()->ChangeScene(ui::SceneType::Lobby);
}

}  // namespace app
