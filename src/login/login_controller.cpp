/*
 * Finds out where the client connects and whether it may go on: a file over HTTP, then the web
 * service, then the maintenance and version checks, and later the lists of chat bubbles and texts.
 * LoginManager starts the main requests as its states begin, and their replies end in SetState, a
 * retry question or a popup. Most answers are tied to the work of the current login step, so a
 * change of state drops them. OnWebConfig stores the maintenance and version fields that
 * CheckConfig and CallCheckAppVersion read afterwards.
 */
#include "login/login_controller.h"

#include "app/data_manager.h"
#include "app/signal_manager.h"
#include "app/text/program.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "engine/core/world.h"
#include "engine/data/json.h"
#include "engine/data/numbers.h"
#include "engine/platform/device.h"
#include "engine/store/preferences.h"
#include "login/app_version.h"
#include "login/force_update_popup.h"
#include "login/game_config_file.h"
#include "login/login_manager.h"
#include "login/maintenance_popup.h"
#include "login/patch_language_csv.h"
#include "login/scene_manager.h"
#include "login/web_list.h"
#include "net/session/network_manager.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace app {
namespace {

using State = LoginState;

// Shorter than the 25 seconds that LoginManager grants Download_Config, so the request gives up by
// itself and Check_Config begins before OnFrame would offer a retry.
constexpr double kFilePatience = 20;  // seconds
// Counts rounds of TryAgain, not single refusals, and a success doesn't set the count back.
constexpr int kMostReconnects = 3;

engine::Ref<ui::PopupManager> PopupsOfLogin() { return ui::PopupManager::Instance(); }
engine::Ref<LoginManager> Login() { return LoginManager::Instance(); }

// Answers whether it is another one than before.
bool TakeServerAddress(const FormReply& reply, int32_t port) {
    GameConfig& config = GameConfig::Current();
    // These two zones keep the address they have. The answer is false, so LookForServer doesn't
    // connect anew either.
    if (config.GetServerZone() == SERVERZONE::DEV || config.GetServerZone() == SERVERZONE::DEV2) return false;
    const std::string ip = std::exchange(config.lsIp, reply.Text("ls_ip"));
    // The port is stored in the left operand because that one is evaluated in any case; to the
    // right of || it would be skipped when the ip differs. With the same ip, a change from port
    // 7000 to 7001 still answers true.
    return std::exchange(config.lsPort, port) != port || ip != config.lsIp;
}

// The file may speak of a maintenance, and this device's clock be wrong by days. The sign-in tells the time
// more precisely.
void TakeServerTime(const engine::HttpReply& reply) {
    // A date of 0 would set the clock to 1970, so it is left as it was.
    if (reply.date == 0) return;
    engine::World::Get().clock.SetServerUtcTicks(
        engine::TicksSinceYear1(engine::FromUnixSeconds(reply.date)));
}

std::string PlatformNumber() { return std::to_string(int(GetPlatform())); }

}  // namespace

// --- The file. Whatever comes of it, the login goes on: with the built-in values, if need be.

void LoginController::DoDownloadGameConfig() {
    engine::HttpRequest request = engine::HttpRequest::Get(GameConfigFileUrl(GameConfig::Current()));
    request.time_limit = kFilePatience;
    engine::TheHttp().Send(std::move(request),
                           ui::Answer(&Login()->Work(), [](const engine::HttpReply& reply) {
                               // Comes before the change of state, because OnCheck_Config compares
                               // the maintenance period with the current time. A failed reply's
                               // date is taken as well.
                               TakeServerTime(reply);
                               if (reply.Succeeded())
                                   ReadGameConfigFile(reply.body, GameConfig::Current());
                               else
                                   engine::LogWarning("No game configuration: {}", reply.error);
                               Login()->SetState(State::Check_Config);
                           }));
}

// --- The service

void LoginController::AskWebConfig(FormHandler handler) {
    // The handler is tied to the login state that is current at the time of the call; a SetState
    // before the reply drops it.
    PostForm(WebService::config, 1, {{"platform", PlatformNumber()}, {"site", std::to_string(GetSite())}},
             Login()->Work(), std::move(handler));
}

void LoginController::DoGetWebConfig_Sync() {
    PopupsOfLogin()->ShowLoadingUIWaitingForResponse(20, false);
    AskWebConfig([this](const FormReply& reply) {
        PopupsOfLogin()->HideLoadingUI();
        OnWebConfig(reply);
    });
}

void LoginController::LookForServer() {
    AskWebConfig([](const FormReply& reply) {
        const auto port = engine::ReadNumber<int32_t>(reply.Text("ls_port"));
        // Ends here without a usable reply, without a readable port, or when the address is the
        // one that OnLS_Reconnect is already trying. A new address stays in the configuration even
        // if the next line gives up.
        if (!reply || !port || !TakeServerAddress(reply, *port)) return;
        if (!session::WayBack::Instance()->IsTrying()) return;  // it is too late, or has come without
        session::NetworkManager::Instance()->ConnectAnew(GameConfig::Current().lsIp, *port);
    });
}

void LoginController::OnWebConfig(const FormReply& reply) {
    if (reply.outcome == FormReply::Outcome::Refused) return OnRefused();
    const auto port = engine::ReadNumber<int32_t>(reply.Text("ls_port"));
    // The retry starts with the file again, not just with this request.
    if (!reply || !port) return Login()->OfferRetry("krv_common_f_gsc", State::Download_Config);

    // A round still waiting in TryAgain would otherwise throw the login back to Download_Config
    // some seconds after this success.
    trying_again_.Stop();
    PopupsOfLogin()->ClosePopup(ui::PopupType::Reconnect);
    _maintenanceNum = int(reply.Number("down_no"));
    _maintenanceStart = reply.Text("down_start");
    _maintenanceEnd = reply.Text("down_end");
    _recommand_version = reply.Text("v_recommand");
    _force_version = reply.Text("v_force");
    TakeServerAddress(reply, *port);
    CheckConfig();
}

void LoginController::OnRefused() {
    // One of the round's own requests was refused. The routine asks again after its next pause.
    if (trying_again_.Running()) return;
    if (testCount >= kMostReconnects) return Login()->OfferRetry("krv_common_f_gsc", State::Download_Config);
    ++testCount;
    // Runs on the controller and not on the step's work, which every SetState inside the routine
    // destroys.
    trying_again_.Restart(*this, TryAgain());
}

// By itself for a while; then the popup asks the player.
engine::Routine LoginController::TryAgain() {
    ui::ShowReconnectPopup(ui::ReconnectType::GetWebConfig);
    // Counted from the refusal, new attempts begin after 5, 9 and 13 seconds, and the failure is
    // shown after 17. Each one goes the whole way again, from the file through Check_Config to the
    // service.
    for (const double pause : {5, 4, 4}) {
        co_await engine::RealSeconds(pause);
        Login()->SetState(State::Download_Config);
    }
    co_await engine::RealSeconds(4);
    ui::ShowReconnectPopup(ui::ReconnectType::Fail);
}

void LoginController::CheckConfig() {
    const bool passes = _maintenanceNum == 0 || (GameConfig::Current().isWhiteList && !IsMobileDevice());
    if (passes) return CallCheckAppVersion();
    AskMaintenanceNotice(_maintenanceNum, &Login()->Work());
}

// --- Maintenance

void LoginController::AskMaintenanceNotice(int maintenance, engine::Component* login_step) {
    const int language = engine::StoredPreferences().GetInteger("Global_IntroLanguage", 1);
    // In the login, the answer is dropped when the step ends. For someone who already plays there
    // is no step, so the controller itself holds it.
    PostForm(
        WebService::config, 9,
        {{"cid", GetDeviceCID()}, {"no", std::to_string(maintenance)}, {"lang", std::to_string(language)}},
        login_step ? login_step : this, [this, in_login = login_step != nullptr](const FormReply& reply) {
            OnMaintenanceNotice(reply, in_login);
        });
}

void LoginController::OnMaintenanceNotice(const FormReply& reply, bool in_login) {
    // The login stops even without a notice: the dates from OnWebConfig and a general text are
    // used instead.
    if (!reply) return in_login ? ShowMaintenance("", true) : void();  // the link's end will tell
    _maintenanceStart = reply.Text("down_start");
    _maintenanceEnd = reply.Text("down_end");
    const std::string text = reply.Text("txt");
    // Below this line are only mobile devices in the login, and whoever is already playing.
    if (in_login && !IsMobileDevice()) return ShowMaintenance(text, true);

    // This device may go on. Who already plays just does.
    if (text.empty()) return in_login ? CallCheckAppVersion() : void();

    // A start that is still to come is only announced. Minutes are rounded down: 330 seconds give
    // 5, and 59 give 0.
    if (const double seconds = GetLeftSecondByUTCTimeString(_maintenanceStart); seconds > 0) {
        const Words soon = Say("maintenance_before_msg", int(seconds) / 60);
        if (in_login) return Login()->OfferRetryText(soon, State::Download_Config);
        TellWindows(soon.Text());
        return ui::ShowSystemMessagePopup(soon.Text());
    }
    // A machine tells it at its next rest, if it isn't on its way out.
    if (ui::Host().Scene() == ui::SceneType::Slot && !SceneManager::Instance()->IsChanging())
        SignalManager::Instance()->EmitSlotMaintenanceInfo(_maintenanceStart, _maintenanceEnd, text);
    else
        ShowMaintenance(text, in_login);
}

void LoginController::ShowMaintenance(const std::string& message, bool in_login) {
    if (!in_login) return EndWithMaintenance(_maintenanceStart, _maintenanceEnd, message);
    // The popup is shown only if both dates can be read. Otherwise a retry question carries the
    // message, or a general text if that is empty.
    if (engine::ReadDate(_maintenanceStart) && engine::ReadDate(_maintenanceEnd))
        return ShowMaintenancePopup(_maintenanceStart, _maintenanceEnd, message);
    Login()->OfferRetryText(message.empty() ? Say("maintenance_main") : Words(message),
                            State::Download_Config);
}

// --- Version

void LoginController::CallCheckAppVersion() {
    const std::string version = engine::Platform<engine::Device>().Facts().version;
    const UpdateNeed need = CheckAppVersion(version, _recommand_version, _force_version);
    // Only this case leads on to the next state; the others leave the state as it is and show a
    // popup.
    if (need == UpdateNeed::None) return Login()->SetState(State::OrvaneInit);
    if (need == UpdateNeed::Recommended)
        return ShowForceUpdatePopup(ForceUpdatePopup::E_UPDATE_TYPE::RecommandUpdate);
    // Without a launcher, the new version is downloaded by hand.
    if (IsMobileDevice() || !session::NetworkManager::HasLauncher())
        return ShowForceUpdatePopup(ForceUpdatePopup::E_UPDATE_TYPE::ForceUpdate);
    const auto update = [](int) { session::NetworkManager::Instance()->ExcuteLauncher(); };
    PopupsOfLogin()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, update,
                                    app::Say("update_main_pc"), app::Say("update_title"),
                                    app::Say("update_btn_go_pc"), {}, ui::TextAnchor::Left);
}

// --- Lists that the device keeps

void LoginController::CallWebConfig_async() {
    PostForm(WebService::config, 2, {{"platform", PlatformNumber()}}, Login()->Work(),
             [this](const FormReply& reply) { OnListVersions(reply); });
}

void LoginController::OnListVersions(const FormReply& reply) {
    // A failed request is worth a retry. After a refusal, the login goes on with the lists that
    // are stored.
    if (reply.outcome == FormReply::Outcome::Failed)
        return Login()->OfferRetry("krv_common_f_gsc", State::Check_WebConfig);
    if (!reply) return GoOnWithLists();
    Login()->SetLoginLoadingPercent(State::Unknown, 0.7f);
    WebList::ForgetOthers();
    // The bubbles come first, because CheckLocalize may change the state at once through
    // GoOnWithLists.
    CheckBubble(int(reply.Number("bubble")));
    CheckLocalize(int(reply.Number("multilang")));
}

// As the device has them.
void LoginController::GoOnWithLists() {
    ParseBubbleString();
    ParseLocalizeCSV();
    Login()->SetState(State::Check_AssetBundleVersion);
}

// The login doesn't wait for these.
void LoginController::CheckBubble(int version) {
    if (kBubble.IsCurrent(version)) return ParseBubbleString();
    // Held by the controller, so a reply that comes after the login has moved on is still used.
    // Whatever the outcome, the stored content is parsed.
    kBubble.Load(version, this, [this](FormReply::Outcome) { ParseBubbleString(); });
}

void LoginController::ParseBubbleString() {
    auto& bubbles = DataManager::Instance()->chatBubbleStrings;
    // One login may parse twice, from CheckBubble and from GoOnWithLists, so the old entries go
    // first. Empty or unreadable content leaves the list empty.
    bubbles.clear();
    const std::string content = kBubble.Content();
    const auto list = content.empty() ? std::nullopt : engine::ParseJson(content, "chat bubbles");
    if (!list || !list->is_array()) return;
    for (const engine::Json& bubble : *list) {
        int32_t number = 0;
        engine::TakeMember(bubble, "no", number);
        const auto same = [&](const auto& known) { return known.first == number; };
        // The first entry with a number wins: of two with number 7, the second is skipped.
        if (std::any_of(bubbles.begin(), bubbles.end(), same)) continue;
        auto& texts = bubbles.emplace_back(number, std::vector<std::string>()).second;
        // The position tells the language, from 0 for en to 4 for jp, so this order must stay.
        for (const char* language : {"en", "tc", "sc", "kr", "jp"})
            texts.push_back(engine::MemberText(bubble, language));
    }
}

void LoginController::CheckLocalize(int version) {
    if (kLocalize.IsCurrent(version)) return GoOnWithLists();
    // Unlike the bubbles, this is tied to the login step, since the next state waits for it.
    kLocalize.Load(version, Login()->Work(), [this](FormReply::Outcome outcome) {
        switch (outcome) {
            case FormReply::Outcome::Failed:
                return Login()->OfferRetry("krv_common_f_gsc", State::Check_WebConfig);
            case FormReply::Outcome::Refused:
                return GoOnWithLists();
            case FormReply::Outcome::Done:
                ParseLocalizeCSV();
                return Login()->SetLoginLoadingPercent(State::Check_AssetBundleVersion, 1);
        }
    });
}

void LoginController::ParseLocalizeCSV() {
    if (const std::string file = kLocalize.Content(); !file.empty())
        Login()->GetPathLanguageCSV()->PatchCSV(file);
}

void LoginController::CheckRPShop(int version) {
    // No handler is passed: the list is fetched, and nothing here parses it.
    if (!kRPShop.IsCurrent(version)) kRPShop.Load(version, this);
}

}  // namespace app
