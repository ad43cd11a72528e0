#include "settings/popups/game_setting_popup_account_tab.h"

#include "app/config/deployment.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/lobby/settings_calls.h"
#include "commands/pc_windows.h"
#include "engine/base/log.h"
#include "engine/platform/device.h"
#include "login/login_by_orvane.h"
#include "login/login_manager.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/social.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/services/tracking_manager.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "ui/inputs/input_description_popup.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_manager.h"

namespace settings {

using app::AccountManager;
using app::AccountType;
using app::FillTerm;
using engine::Terms;
using orvane::AuthPlatform;
using orvane::LinkResult;

struct LinkProvider {
    const char* name;  // as the layout, and the device's memory of the last sign-in, call it
    AccountType type;
    AuthPlatform platform = AuthPlatform::None;
    const char* login = nullptr;  // for the log
    const char* letter = "";
    const char* disc = "";
};

namespace {

constexpr LinkProvider kProviders[] = {
    {"Google", AccountType::Google, AuthPlatform::Google, "GOOGLE_LOGIN", "G", "badge-red"},
    {"Facebook", AccountType::Facebook, AuthPlatform::Facebook, "FACEBOOK_LOGIN", "F", "badge-blue"},
    {"Apple", AccountType::APPLE, AuthPlatform::Apple, "APPLE_LOGIN", "A", "provider-grey"},
    {"LINE", AccountType::Line, AuthPlatform::LineBiz, "LINE_LOGIN", "L", "badge-green"},
    {"Lumbra", AccountType::LumbraPC, AuthPlatform::None, nullptr, "Lu", "badge-violet"}};

void PlayClick() { app::SoundManager::Instance()->PlaySound(0); }

// The browser takes web addresses only. Where a deployment names none, there is no page.
void OpenPage(const char* site, const char* path = "") {
    PlayClick();
    const std::string address = app::DeploymentSetting("pages", site);
    if (!address.empty()) engine::Platform<engine::Browser>().Open(address + path);
}

template <class Request, class Text>
void AskForCode(const char* title, const char* description, Text Request::*field) {
    PlayClick();
    const auto entered = [field](const std::string& text) {
        Request request;
        request.*field = text;
        if (!text.empty()) session::Send(request);
    };
    ui::ShowInputDescriptionPopup(Terms::Text(title), Terms::Text(description), "", "", "", entered,
                                  engine::InputField::Kind::Any,
                                  ui::InputDescriptionPopup::EnableCondition::None, 0);
}

// On a PC the lobby closes its windows when its link goes.
void LeaveAccount(bool also_provider) {
    session::NetworkManager::Instance()->Logout(also_provider);
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::GameSetting);
}

void OnMayClose(const packets::P_Check_EndUser_RES& reply) {
    ui::PopupManager::Instance()->HideLoadingUI();
    constexpr auto kInGame = packets::_e_lcs_err_t(-6000);
    if (reply.errCd == kInGame)
        return commands::Tell(Terms::Text("withdrawal_impossible"), {}, Terms::Text("krv_cant_fire"));
    if (commands::IsError(reply.errCd, "P_Check_EndUser_RES")) return;
    app::DataManager::Instance()->CheckEnduser = std::make_shared<const packets::P_Check_EndUser_RES>(reply);
    ui::ShowAccountClosePopup();
}

using Tab = GameSettingPopupAccountTab;
engine::Ref<Tab> current_tab;

template <void (Tab::*kOperation)()>
void TellOpenTab() {
    if (const auto tab = Tab::Current()) ((*tab).*kOperation)();
}

const studio::Receiver other_address(commands::RefreshAccountTab, TellOpenTab<&Tab::RefeshBindEmailButton>);
const studio::Receiver joined(commands::SuccessJoinPub, TellOpenTab<&Tab::SuccessJoinPub>);
const studio::Receiver rejected(commands::RejectJoinPub, TellOpenTab<&Tab::RejectJoinPub>);

}  // namespace

engine::Ref<Tab> GameSettingPopupAccountTab::Current() { return current_tab; }

void GameSettingPopupAccountTab::OnShown() {
    current_tab = this;
    Initialize();
    RefeshBindEmailButton();
    ShowAgentState();
}

void GameSettingPopupAccountTab::Initialize() {
    const AccountType type = AccountManager::Instance()->accountType;
    const bool guest = type == AccountType::Guest;
    _textUID->Set("UID: " + AccountManager::Instance()->UID);
    if (guest) _textUID->SetTerm("setting_guest");

    const auto provider = std::ranges::find(kProviders, type, &LinkProvider::type);
    const bool known = provider != std::end(kProviders);
    _textLinkAccount->Set(known ? provider->name : "");
    _textLetter->Set(known ? provider->letter : "");
    _imageLinkAccount->SetStyle(known ? provider->disc : "avatar");

    const bool live = app::GameConfig::Current().GetServerZone() == app::SERVERZONE::REAL;
    const auto show = [](const engine::Ref<engine::Object>& row, bool shown) {
        if (row) row->SetActive(shown);
    };
    show(_goNoProvider, !known);
    show(_goBindEmail, type == AccountType::UserID);
    show(_gologout, !guest || !live);  // a guest who signs out could lose the account
    show(_goAccount, guest);
    show(_goAccountDel, !guest);
    show(_goCoupon, !app::ThisRun::isBlock);
}

void GameSettingPopupAccountTab::RefeshBindEmailButton() {
    _textBindEmailButton->SetTerm(AccountManager::Instance()->email.empty() ? "setting_unlink_btn"
                                                                            : "setting_linked_btn");
}

void GameSettingPopupAccountTab::ShowAgentState() {
    const auto venue = app::DataManager::Instance()->AgentRecommendInfo;
    if (venue && venue->recommend == 1) SuccessJoinPub();
    if (venue && venue->recommend == 2) RejectJoinPub();
}

void GameSettingPopupAccountTab::ShowAgentState(const char* term) {
    if (_goRegistBtn) _goRegistBtn->SetActive(false);
    _textAgentState->Show();
    _textAgentState->SetTerm(term);
}

// --- Linking

void GameSettingPopupAccountTab::OnClickLink(const std::string& name) {
    const auto provider = std::ranges::find(kProviders, name, &LinkProvider::name);
    if (provider == std::end(kProviders)) return;
    orvane::OVAuth::Link(provider->platform, ui::Answer(this, [this, provider](const LinkResult& result) {
                             OnLinked(result, *provider);
                         }));
}

void GameSettingPopupAccountTab::OnLinked(const LinkResult& result, const LinkProvider& provider) {
    ui::PopupManager::Instance()->HideLoadingUI();
    if (!result.IsSuccess()) return LinkError(result, provider.type);
    AccountManager::Instance()->accountType = provider.type;
    app::StoreLoginType(provider.type);
    Initialize();
    orvane::TrackingManager::Tracking_Login(provider.login);
}

void GameSettingPopupAccountTab::LinkError(const LinkResult& result, AccountType type) {
    switch (result.errorCode % 10000) {
        case 7003:
        case 7006:
        case 7007:
            return commands::TellTerm("guest_link_error_1");
        case 7004:
            return commands::TellTerm("guest_link_error_2");
        case 7005:
            return commands::TellTerm("guest_link_error_3");
        case 7011:
        case 7012:
            return commands::TellTerm("guest_link_error_4");
        case 7008:
        case -1304:
            break;
        default:
            return commands::TellTerm("guest_link_error");
    }
    commands::Ask(Terms::Text("login_guest_connect_error"), [result, type](bool yes) {
        if (!yes) return;
        app::LoginManager::Instance()->_linkResult = result;
        AccountManager::Instance()->accountType = type;
        LeaveAccount(false);
    });
}

// --- The account

void GameSettingPopupAccountTab::OnClickBindUnlinkEmailButton() {
    const std::string& email = AccountManager::Instance()->email;
    if (email.empty())
        ui::ShowEmailVerificationPopup();
    else
        ui::ShowEmailPopup(ui::EmailType::LinkedState, email);
}

void GameSettingPopupAccountTab::OnClickCouponButton() {
    AskForCode("common_coupon", "coupon_info", &packets::P_SYS_Coupon_REQ::coupon_no);
}
void GameSettingPopupAccountTab::OnClickTrackingButton() {
    AskForCode("common_recommender", "common_recommender_code", &packets::P_Agent_Recommend_REQ::agent_coed);
}

void GameSettingPopupAccountTab::OnClickLogoutButton() {
    PlayClick();
    const auto* windows = commands::PcWindows::OfLobby();
    const int tables = windows ? windows->OpenTables() : 0;
    commands::Ask(
        tables > 0 ? FillTerm("setting_logout_playgame", tables) : Terms::Text("setting_logout_info"),
        [](bool yes) {
            if (yes) LeaveAccount(true);
        });
}

void GameSettingPopupAccountTab::OnClickAccountCloseButton() {
    PlayClick();
    session::Send(packets::P_Check_EndUser_REQ{}, this,
                  [](const packets::P_Check_EndUser_RES& reply) { OnMayClose(reply); });
}

void GameSettingPopupAccountTab::OnClickYes(int button) {
    if (button != ui::CommonPopup::Yes) return;
    const auto done = [](orvane::WebState state) {
        if (state == orvane::WebState::Success) return ui::ShowAccountClosePopup();
        if (state == orvane::WebState::Close || state == orvane::WebState::Fail)
            commands::TellTerm("Identity_verification_failed");
    };
    orvane::OVWebView::ShowCertification(orvane::CertificationCallType::Unresist,
                                         AccountManager::Instance()->playfabID, done);
}

// --- Pages and other popups

void GameSettingPopupAccountTab::OnClickTermsOfServiceButton() {
    OpenPage("policies", "/policy/termsofservice.html");
}
void GameSettingPopupAccountTab::OnClickPrivacyPolicyButton() {
    OpenPage("policies", "/policy/privacypolicy.html");
}
void GameSettingPopupAccountTab::OnClickHomepageButton() { OpenPage("home"); }

void GameSettingPopupAccountTab::OnClickContactUSButton() {
    PlayClick();
    ui::ShowContactUsPopup(ui::ContactUsCategory_KRV::Game, ui::ContactUsType::GameSetting,
                           AccountManager::Instance()->userName, 0);
}
void GameSettingPopupAccountTab::OnClickGameInfoButton() {
    PlayClick();
    ui::ShowGameInfoPopup();
}
void GameSettingPopupAccountTab::OnClickQRButton() {
    PlayClick();
    ui::ShowQRPopup(AccountManager::Instance()->UID);
}

}  // namespace settings
