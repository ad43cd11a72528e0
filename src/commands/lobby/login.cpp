// From an open link to the lobby: time, version, keys, configuration, and the login itself.
#include "net/packets/lobby/system/login.h"
#include "account/sign_out/sign_out.h"
#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/lives.h"
#include "app/login_steps.h"
#include "app/player_keys.h"
#include "app/signal_manager.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "commands/command_manager.h"
#include "commands/command_row.h"
#include "commands/lobby/login_hooks.h"
#include "commands/lobby/settings.h"
#include "commands/lobby/start_over.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/data/json.h"
#include "engine/data/numbers.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/push/ov_push.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "studio/debug.h"
#include "ui/openers/general.h"

namespace commands {
namespace {

using namespace packets;
using app::AccountManager;
using app::DataManager;
using app::LoginState;
using app::LoginSteps;
using orvane::WebState;
using session::NetworkManager;
using session::Send;
using session::WayBack;
using Login = std::shared_ptr<const P_CONN_Login_RES>;

// How long the packets travelled isn't taken into account.
void SetServerTime(const P_Server_Time_RES& reply) {
    WayBack::Instance()->OnProgress();  // the first answer on a new link
    const int64 server = engine::TicksSinceYear1(engine::FromUnixSeconds(reply.serverTime));
    engine::Clock& clock = engine::World::Get().clock;
    clock.SetServerUtcTicks(clock.UtcTicks() + server - reply.mcRelay_data);
}

// In the intro, the login manager offers to try again.
void OnRefusedStep() {
    HideWait();
    if (!LoginSteps::Current().HasIntro()) WayBack::Instance()->OnRefused();
}

void OnConfig(const P_Get_Config_RES& reply) {
    if (IsError(reply.errCd, "Cmd_P_Make_TK_RES")) return OnRefusedStep();
    app::GameConfig& config = app::GameConfig::Current();
    config.isShowAOF = reply.value_1 == 1;
    config.isShowKrvPlace = reply.value_2 == 1;
    LoginSteps::Current().SetState(LoginState::LS_Login);
}

void AskForKey() {
    WayBack::Instance()->OnProgress();
    Send(P_Make_TK_REQ{});
}

void AskConfig() {
    WayBack::Instance()->OnProgress();
    P_Get_Config_REQ request;
    request.version = 1;
    Send(request, CommandManager::Instance().Get(), [](const P_Get_Config_RES& reply) { OnConfig(reply); });
}

// Who signed in, and over which link.
auto ThisLogin() {
    const auto& user = orvane::OV::Instance().UserInfo;
    return std::tuple(user ? user->pid : "", NetworkManager::Instance()->IsLsConnected(),
                      session::NetworkManager::link_number);
}

// For the answer of a page. One that closes with its player says nothing about the next, and after a lost
// link the next login asks again.
orvane::WebViewDelegate ForThisLogin(std::function<void(WebState)> done) {
    return [asked = ThisLogin(), done = std::move(done)](WebState state) {
        if (ThisLogin() == asked) done(state);
    };
}

// --- The login's refusals

// The link it came on has gone, and the next one logs in anew; or the session has ended meanwhile.
bool IsForNobody(const P_CONN_Login_RES& reply) {
    if (!NetworkManager::Instance()->IsLsConnected() || WayBack::Instance()->HasEnded()) return true;
    const bool ends_here = Succeeded(reply.errCd) || reply.errCd == _e_lcs_err_t::blacklist;
    if (ends_here || LoginSteps::Current().HasIntro() || !WayBack::Instance()->IsUnderWay()) return false;
    WayBack::Instance()->OnRefused();
    return true;
}

void TellRefusal(const P_CONN_Login_RES& reply) {
    const bool registration = reply.errCd == _e_lcs_err_t::register_fail_orvane;
    Tell(app::Say(registration ? "register_fail_orvane" : "login_fail_orvane", int32(reply.errCd)),
         ShowLoginUI);
}

void TellBlocked(const P_CONN_Login_RES& reply) {
    engine::StoredPreferences().SetInteger("KeepLogin", 0);
    engine::StoredPreferences().SetText("LoginType", "None");
    app::LogoutAll();  // also who was on the way back: nothing is to be tried again
    EndBlocked(reply.block_time, reply.block_date);
    ShowLoginUI();
}

void Register() {
    const auto account = AccountManager::Instance();
    P_CONN_Register_REQ request;
    request.string_playfab_id = account->playfabID;
    request.string_playfab_cid = app::GetDeviceCID();
    request.login_type = GetAccounTypeString(account->accountType);
    request.sessionTicket = account->sessionTicket;
    Send(request);
}

void OnCertified(WebState state) {
    const auto account = AccountManager::Instance();
    if (state == WebState::Success)
        LoginSteps::Current().LoginProcess(account->playfabID, account->sessionTicket, account->accountType);
    else if (state == WebState::Close || state == WebState::Fail)
        StartOver();
}

// The player proves who he is on a page of the account platform, and signs in again.
void Certify() {
    if (!LoginSteps::Current().HasIntro()) return ShowLoginUI();
    constexpr auto kCall = orvane::CertificationCallType::Certification;
    orvane::OVWebView::ShowCertification(kCall, AccountManager::Instance()->playfabID,
                                         ForThisLogin(OnCertified));
}

void AskToCertifyAgain() {
    Ask(
        app::Say("Account_Recertification_Message"),
        [](bool yes) { yes ? Certify() : app::ApplicationQuit(); }, app::Say("common_notice"),
        app::Say("Account_Recertification_Button"));
}

// --- The login's success

void StoreAccount(const P_CONN_Login_RES& reply) {
    const auto account = AccountManager::Instance();
    account->sessionKey = reply.loginSessionKey;
    account->userNumber = reply.userNo;
    account->userName = reply.nickname;
    account->level = reply.level;
    account->nationalFlag = reply.country_code;
    account->avatarImageName = reply.img_name;
    account->userlabel = reply.user_label;
    account->url = reply.user_url;
    app::PlayerKeys::userID = std::to_string(reply.userNo);

    account->SetCurrency(_e_currency::gold, reply.userGold, reply.gold_seq);
    account->SetCurrency(_e_currency::jewel, reply.userjewel, reply.jewel_seq);
    account->SetCurrency(_e_currency::ticket, reply.userTicketCnt, reply.ticket_seq);
    account->SetCurrency(_e_currency::poker_chip, reply.userPokerchip, reply.poker_chip_seq);
    account->SetCurrency(_e_currency::time_chip, reply.userTimechip, reply.time_chip_seq);
}

void LoginProcess(const P_CONN_Login_RES& reply) {
    const bool again = !LoginSteps::Current().HasIntro();
    LoginSteps::Current().SetLoginLoadingPercent(LoginState::Unknown, 1);
    StoreAccount(reply);
    // Whatever has changed it may have been answered on the lost link.
    if (again) app::SignalManager::Instance()->EmitUpdateNickname();
    DataManager::Instance()->_GoldTransferLevel = reply.gold_transfer_level;
    DataManager::Instance()->SetLockList(reply._lock_lists);
    if (!again) InitializeStore();
    if (app::IsMobileDevice()) InitializeAds();

    WayBack::Instance()->OnSignedIn();
    if (!again) LoginSteps::Current().SetState(LoginState::Change_LobbyScene);

    Send(P_Get_Card_List_REQ{});
    if (app::ProcessRole::IsLobby()) StartPlayTimeCheck();
    SetTournamentFilter(reply);
    Send(P_TicketBox_REQ_V2{});
}

void ShowTerms(const Login& reply, bool after_dormancy) {
    const auto answered = [=](WebState state) {
        const bool closed = state == WebState::Close;  // or there was nothing to ask
        if (state == WebState::Fail || (closed && after_dormancy && !orvane::OVTerms::IsTermsAgree()))
            return TellTerm(std::exchange(orvane::OVTerms::agreed_in_vain, false) ? "consent_not_saved"
                                                                                  : "browser_terms_needed",
                            [] { NetworkManager::Instance()->Logout(true); });
        if (!closed && state != WebState::Success) return;
        if (!after_dormancy) ReconcileSettings();
        LoginProcess(*reply);
    };
    // On the way back he isn't asked once more: he has agreed, or has no browser for that page.
    const bool is_back = WayBack::Instance()->HasPlayer();
    if (is_back && reply->userNo == AccountManager::Instance()->userNumber) return answered(WebState::Close);
    orvane::OVTerms::agreed_in_vain = false;
    orvane::OVWebView::ShowTermsInfo(ForThisLogin(answered), {.ShowCloseButton = false});
}

void OnLogin(const Login& reply) {
    WayBack::Instance()->OnWelcome();
    engine::Preferences& stored = engine::StoredPreferences();
    for (const char* key : {"RingGameBettingEnterNoAsk", "TourGameBettingEnterNoAsk",
                            "AofGameBettingEnterNoAsk", "MultiTableOpening"})
        stored.SetInteger(key, 0);
    stored.Delete("KEY_RESERVE_MOVETABLE");
    // Now, and not when the terms have been read: a balance that comes meanwhile is newer than the reply's.
    AccountManager::Instance()->ResetSequence();
    AccountManager::Instance()->UID.clear();  // it comes with the settings

    if (!std::exchange(DataManager::Instance()->IsReleaseDormancy, false)) return ShowTerms(reply, false);
    Tell(app::Say("dormant_account_complete", reply->nickname), [=] { ShowTerms(reply, true); });
}

// The server sends these lists anew, right behind its reply and ahead of the reply's turn. So what is known
// of another player has to go now, too: nothing of this one has come yet.
void EmptyLists(const P_CONN_Login_RES& reply) {
    if (!Succeeded(reply.errCd)) return;
    if (reply.userNo != AccountManager::Instance()->userNumber) app::PlayerGone.Raise();
    const auto data = DataManager::Instance();
    data->list_achievementsData.clear();
    data->list_achievements_condition_data.clear();
    data->list_userAchievementsData.clear();
    data->list_schedule_Rank_achievementData.clear();
}

// --- After it

void OnLoginInfo(const P_CONN_Login_INFO& info) {
    const auto values = engine::ParseJson(info.config, "P_CONN_Login_INFO");
    if (!values || !values->is_object()) return;
    const auto take = [&](const char* key, int64& limit) {
        limit = engine::ReadNumber<int64>(engine::MemberText(*values, key)).value_or(limit);
    };
    take("tmin", app::GameConfig::Current().transferGoldMinCount);
    take("tmax", app::GameConfig::Current().transferGoldMaxCount);

    orvane::OVPush::Initialize([](const orvane::PushResult& result) {
        studio::QNDebug::Log("Login", "Push Init {} {}", result.IsSuccess() ? "Success" : "Fail",
                             result.message);
    });
}

// The player's seat and page come with him. A new link closes the box: what it asks for has been done.
void OnServerMoved() {
    const auto way_back = WayBack::Instance();
    const auto box = ui::PopupManager::Instance()->ShowMessageBox(
        ui::MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, [way_back](int) { way_back->OnLinkLost(); },
        app::Say("ls_change_notice"), {}, {}, {}, ui::TextAnchor::Left);
    if (box) way_back->Restored.Add(box.Get(), [box] { box->ClosePopup(); });
}

const Rows login_rows{
    For<P_Server_Time_RES>().Does(SetServerTime),
    For<P_Check_Version_RES>().OnError(OnRefusedStep).Does(AskForKey),
    For<P_Make_TK_RES>().Stores(&P_Make_TK_RES::transaction_key, &DataManager::LOGIN_TK).Does(AskConfig),

    For<P_CONN_Login_RES>()
        .AtOnce(EmptyLists)
        .First(IsForNobody)
        .On(_e_lcs_err_t::inspection_login, [] { TellTerm("inspection_login", app::ApplicationQuit); })
        .On(-5506, [] { TellTerm("login_error_invalid_id", StartOver); })
        .On(_e_lcs_err_t::blacklist, TellBlocked)
        .On(_e_lcs_err_t::account_not_in_db, Register)
        .On(_e_lcs_err_t::orvane_age_err, Certify)
        .On(_e_lcs_err_t::orvane_no_ci, Certify)
        .On(_e_lcs_err_t::orvane_need_certification, Certify)
        .On(_e_lcs_err_t::orvane_one_year_certification, AskToCertifyAgain)
        .On(_e_lcs_err_t::login_fail_orvane_halvarine_tran, TellRefusal)
        .On(_e_lcs_err_t::register_fail_orvane, TellRefusal)
        .On(_e_lcs_err_t::login_fail_orvane, TellRefusal)
        .OnError(StartOver)
        .Does(OnLogin),
    For<P_CONN_Login_INFO>().Does(OnLoginInfo),

    For<P_CONN_ReLogin_RES>().Does([] {
        WayBack::Instance()->OnSignedIn();
        ui::ShowReconnectPopup(ui::ReconnectType::Success);
    }),
    For<P_New_Connect_INFO>().Does(OnServerMoved),
};

}  // namespace
}  // namespace commands
