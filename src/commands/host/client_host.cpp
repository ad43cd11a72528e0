/*
 * Answers the session's questions about the client and carries out its requests through the app,
 * popup and platform services. OnCreated registers the one object as host, as receiver of notices
 * and as leader of the login; from then on the session calls in through these interfaces, until
 * OnDestroyed withdraws it. Notices end in PopupManager or a message box, and the steps of the
 * login in app::LoginSteps. The class has no fields of its own: what it answers is read from the
 * other singletons at the moment of the call.
 */
#include "commands/host/client_host.h"

#include "account/sign_out/sign_out.h"
#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/config/partner_sign_in.h"
#include "app/constants.h"
#include "app/data_manager.h"
#include "app/edition.h"
#include "app/game_setting_manager.h"
#include "app/game_ui_manager.h"
#include "app/login_steps.h"
#include "app/process_role.h"
#include "app/sound/sound_manager.h"
#include "app/text/home_country.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/lobby/login_hooks.h"
#include "engine/platform/device.h"
#include "engine/platform/web_view.h"
#include "engine/store/preferences.h"
#include "net/session/network_manager.h"
#include "platform_sdk/services/local_push_manager.h"
#include "platform_sdk/services/tracking_manager.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace commands {

using app::AccountManager;
using ui::PopupManager;

static const studio::Receiver notices(session::Notices), login_flow(session::LoginFlow);

void ClientHost::OnCreated() {
    session::SetHost(this);
    session::Notices.Set(this);
    session::LoginFlow.Set(this);
    app::MessageBox::Wanted().Add(this, [](const app::MessageBox& box) {
        PopupManager::Instance()->ShowMessageBox(ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, box.closed,
                                                 box.text, box.title, {}, {}, ui::TextAnchor::Left);
    });
}

// Takes the three pointers back, so that the session can't call an object that is gone.
void ClientHost::OnDestroyed() {
    session::SetHost(nullptr);
    session::Notices.Set(nullptr);
    session::LoginFlow.Set(nullptr);
}

// --- The client and its player

session::Role ClientHost::GetRole() const { return app::ProcessRole::Get(); }

// Gathered anew at each call, so a sign-in or a change of language shows in the next answer. The
// designated initializers have to keep the order in which ClientFacts declares its fields, or this
// doesn't compile.
session::ClientFacts ClientHost::Facts() const {
    const auto account = AccountManager::Instance();
    const engine::DeviceFacts device = engine::Platform<engine::Device>().Facts();
    // May be empty. The region then falls back to the national code that the system's language
    // suggests.
    const std::string& country = account->countryCode;
    return {.user_number = account->userNumber,
            .session_key = account->sessionKey,
            .address = app::GetMyIP(),
            .region = country.empty() ? packets::ToText(app::GetNationalCodeBySystemLanguage()) : country,
            .device_id = device.device_id,
            .device_model = device.model,
            .device_system = device.system,
            .advertising_id = orvane::TrackingManager::GetADID(),
            .app_version = device.version,
            .system = app::GetOSType(),
            .platform = app::GetPlatform(),
            .site = app::GetSite(),
            .language = packets::int32(app::GameSettingManager::Instance()->GetLanguage()),
            .intro_language = engine::StoredPreferences().GetInteger("Global_IntroLanguage"),
            .login_key = app::DataManager::Instance()->LOGIN_TK,
            .test_build = app::IsTestBuild()};
}

std::string ClientHost::WebAddress(session::WebService service) const {
    const app::GameConfig& config = app::GameConfig::Current();
    switch (service) {
        case session::WebService::tv:
            return config.Url(app::WebService::krvtv);
        case session::WebService::event:
            return config.Url(app::WebService::event);
        case session::WebService::news:
            return config.Url(app::WebService::news);
        case session::WebService::ranking:
            return config.Url(app::WebService::ranking);
        case session::WebService::jackpot_history:
            return config.Url(app::WebService::jackpothistory);
        case session::WebService::partner_sign_in:
            return app::PartnerSignInAddress();
    }
    // Reached only by a value without a case above, such as a service newly added to the enum. The
    // caller then gets an empty address.
    return {};
}

// --- What the player sees

// At a table and on the home page, what the program asks for by itself takes nobody's presses.
static bool IsInUse() {
    const auto lobby = app::GameUIManager::Instance()->GetLobby();
    const bool at_home = ui::Host().Scene() == ui::SceneType::Lobby && lobby && lobby->IsHomeInSight();
    return at_home || ui::Host().Scene() == ui::SceneType::GameRoom;
}

// Without a link no reply will come, and an overlay that waits for one would cover what the player is told
// instead: that he was blocked, or has signed in elsewhere. The popup that looks for a lost link speaks for
// itself, too.
void ClientHost::ShowWait(double seconds, bool image) {
    const auto popups = PopupManager::Instance();
    // On these screens the overlay also needs a press that AskedAt() knows of; on the others this
    // check is passed over.
    if (IsInUse() && !popups->AskedAt()) return;
    const auto network = session::NetworkManager::Instance();
    const bool comes_back = network->_relogin;
    // A child process is let through without a look at the link. Otherwise the link must stand, or
    // be on its way up for the first time. While a lost link is being restored, IsLsConnected() is
    // false, IsConnecting() true and comes_back true, which gives false || (true && false): no
    // overlay. In a first login comes_back is false, and the same line gives true.
    const bool may_answer =
        app::ProcessRole::IsChild() || network->IsLsConnected() || (network->IsConnecting() && !comes_back);
    // If the link stands again but _relogin is still set, the overlay does come, only without its
    // image.
    if (may_answer) popups->ShowLoadingUIWaitingForResponse(seconds, image && !comes_back);
}
void ClientHost::HideWait() { PopupManager::Instance()->HideLoadingUI(); }

bool ClientHost::ShowError(packets::_e_lcs_err_t code) { return IsError(code, "session"); }
void ClientHost::ShowTableLimit() {
    Tell(app::Say("gamewindow_limit",
                  app::ProcessRole::isMultiClient ? app::MAX_TABLECOUNT_PC : app::MAX_TABLECOUNT));
}
void ClientHost::ShowNoPosition() { TellTerm("clubgame_gps_load_error"); }
void ClientHost::ShowSlow() {
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("krv_delay_conect"), 3,
                                                 app::Toast::Icon::Info);
}

// --- Logging in and out

void ClientHost::OnLinkUp() { app::LoginSteps::Current().SetState(app::LoginState::LS_SendData); }

void ClientHost::GoToIntro() {
    // Popups go first, so that none is left lying over the intro.
    PopupManager::Instance()->CloseAllPopup();
    app::LoginSteps::Current().GoToIntro();
}

// Only sets the state; the reconnecting itself is up to LoginSteps.
void ClientHost::Reconnect() { app::LoginSteps::Current().SetState(app::LoginState::LS_Reconnect); }

// Two kinds of page count: the engine's own web view, and one that the platform SDK has open in a
// browser.
bool ClientHost::IsPlayerReading() {
    return engine::Platform<engine::WebView>().Showing() || orvane::OVWebView::InBrowser();
}

void ClientHost::ForgetAccount(bool sign_out) {
    AccountManager::Instance()->userNumber = 0;  // with the next login, all that is known of the player goes
    if (app::ProcessRole::IsLobby()) StopPlayTimeCheck();
    // A loop would play on after the player has gone. Sounds on other channels are left to run
    // out.
    app::SoundManager::Instance()->StopAll(app::E_SOUND_CHANNEL::Loop);
    orvane::LocalPushManager::Instance()->ClearLocalPush();
    // With false, all of the above is still forgotten, but app::Logout() isn't called.
    if (sign_out) app::Logout();
}

}  // namespace commands
