/*
 * Takes the player from a choice of provider, or a remembered one, through the account platform to
 * the lobby server. Begin and CheckAutoLogin start a sign-in, OnResult sorts its outcome, and a
 * success passes through OnSignedIn to LoginProcess, which fills AccountManager and starts the
 * routine that sends the login. Failures end in another try, a question or a message over the
 * restored buttons. AccountManager carries the identity between these steps, so it has to be
 * filled before a packet is built. The guard, the count of tries and the browser flag belong to
 * one sign-in at a time.
 */
#include "login/login_by_orvane.h"

#include "account/sign_out/sign_out.h"
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/text/program.h"
#include "app/text/term.h"
#include "app/toasts.h"
#include "engine/data/text.h"
#include "engine/platform/device.h"
#include "engine/platform/no_browser.h"
#include "engine/store/device_keys.h"
#include "engine/store/preferences.h"
#include "login/intro_controller.h"
#include "login/login_manager.h"
#include "login/login_popups.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/send.h"
#include "platform_sdk/auth/base_auth.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/auth/platforms.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/services/tracking_manager.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "studio/debug.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_manager.h"

namespace app {

using engine::Terms;
using orvane::AuthPlatform;
using orvane::AuthResult;
using studio::QNDebug;
using ui::Answer;
using ui::MessageBoxPopup;

// Who may vouch for the player.
struct LoginByOrvane::Provider {
    const char* stored;  // under "LoginType", and in layouts
    const char* name;    // for players
    AccountType type;
    AuthPlatform platform;
    const char* term;      // of the step's text
    const char* tracking;  // null: not tracked
};

namespace {

using Provider = LoginByOrvane::Provider;

// The rows live as long as the program, so callbacks may hold references to them and two providers
// can be compared by address. Guest has to stay first, because kGuest is taken from there.
constexpr Provider kProviders[] = {
    {"Guest", "", AccountType::Guest, AuthPlatform::Guest, "loading_login_main", nullptr},
    {"Facebook", "Facebook", AccountType::Facebook, AuthPlatform::Facebook, "loading_login_facebook",
     "FACEBOOK_LOGIN"},
    {"Google", "Google", AccountType::Google, AuthPlatform::Google, "loading_login_google", "GOOGLE_LOGIN"},
    {"Apple", "Apple", AccountType::APPLE, AuthPlatform::Apple, "loading_login_apple", "APPLE_LOGIN"},
    {"Line", "LINE", AccountType::Line, AuthPlatform::LineBiz, "loading_login_line", "LINE_LOGIN"},
    {"Lumbra", "Lumbra", AccountType::LumbraPC, AuthPlatform::LumBra, "loading_login_lumbra", "LumBra_LOGIN"},
};
constexpr const Provider& kGuest = kProviders[0];

// Gives the first row that passes the test, or null. Callers must expect null, since a stored name
// or an account type may have no row.
template <class Test>
const Provider* FindProvider(Test test) {
    const auto found = std::find_if(std::begin(kProviders), std::end(kProviders), test);
    return found == std::end(kProviders) ? nullptr : found;
}
const Provider* ProviderStoredAs(std::string_view name) {
    return FindProvider([=](const Provider& provider) { return provider.stored == name; });
}
const Provider* ProviderOf(AccountType type) {
    return FindProvider([=](const Provider& provider) { return provider.type == type; });
}

constexpr const char* kLoginType = "LoginType";
constexpr const char* kKeepLogin = "PC_KeepLogin_Global";
constexpr const char* kLockedTerm = "login_key_store_locked";
// Counts sign-ins, not repeats: the first and second failure lead to another try, the third is
// told to the player.
constexpr int kMostTries = 3;

// Codes of the platform, without the offsets that say where they come from.
constexpr int kCodes = 10000;
// OnResult compares these after taking the remainder by kCodes, so 37011 would also count as 7011.
// Both mean that the same sign-in is tried again.
constexpr int kAgain = 7011, kAgainToo = 7012;

// Only a stored 1 counts as consent; a 0 or another number doesn't.
bool KeepsLogin() { return engine::StoredPreferences().GetInteger(kKeepLogin) == 1; }

// Null while nobody is signed in.
const Provider* SignedInBy() {
    if (!orvane::OV::IsLoggedIn()) return nullptr;
    const auto platform = orvane::ConvertToAuthPlatform(orvane::OV::Instance().UserInfo->AccessPlatform);
    // Also null when the platform signed in has no row in kProviders.
    return FindProvider([=](const Provider& provider) { return provider.platform == platform; });
}

// Where the account of this device's guest may be after a sign-in that failed, if a link whose answer never
// came may have taken it there.
std::string WhereGuestMayBe(const AuthResult& failure) {
    std::string names;
    // Any other failure gives an empty text, which callers read as "not this case". Otherwise the
    // names are joined, as in "Google / LINE".
    if (!orvane::GuestAuth::IsKeyRefused(failure)) return names;
    for (const AuthPlatform platform : orvane::LoginKeyStore::GetUnansweredLinks())
        if (const Provider* provider =
                FindProvider([=](const Provider& one) { return one.platform == platform; }))
            names += (names.empty() ? "" : " / ") + std::string(provider->name);
    return names;
}

void ReportFailure(AccountType type, std::string_view word, const AuthResult& result) {
    const auto account = AccountManager::Instance();
    packets::P_Login_Error_REQ report;
    report.pid = account->playfabID;
    report.cid = GetDeviceCID();
    report.account = GetAccounType(type);
    report.login_log_type = packets::_e_login_log_error_type::c_2;
    // The result's text is masked before it goes into the report, as it may contain keys or
    // tokens.
    report.error = fmt::format("{} login fail ({})", word, orvane::MaskSecrets(result.ToString()));
    session::Send(report);
}

}  // namespace

// Shows the two or three largest parts and drops the rest. 93784 seconds are 1563 minutes, 26
// hours and 1 day, which gives 1, "02" and "03"; the 4 seconds are lost. 125 seconds give 2 and
// "05". The leading part is padded only in the form with hours.
std::string GetWithdrawalTime(int64_t seconds) {
    const int64_t minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
    const auto two = [](int64_t part) { return fmt::format("{:02}", part); };
    if (days > 0) return FillTerm("krv_sys_dhm", days, two(hours % 24), two(minutes % 60));
    if (hours > 0) return FillTerm("krv_sys_tm", two(hours), two(minutes % 60));
    if (minutes > 0) return FillTerm("krv_sys_ms", minutes, two(seconds % 60));
    return FillTerm("krv_sys_s", seconds);
}

// --- The screen

engine::Ref<IntroController> LoginByOrvane::Intro() const {
    return GameUIManager::Instance()->GetIntroUI<IntroController>();
}

void LoginByOrvane::OnShown() {
    // Paired with the removal in OnHidden, so that only a visible screen answers for a browser
    // that didn't open.
    engine::NoBrowser.Add(this, &LoginByOrvane::OnNoBrowser);
    _goKeepLogin->SetActive(ProcessRole::isLobbyHorizontal);
    _toggleKeepLogin->SetSilent(KeepsLogin());
}

void LoginByOrvane::OnHidden() {
    engine::NoBrowser.Remove(this, &LoginByOrvane::OnNoBrowser);
    // Either routine may still be waiting for the country; stopped here, it sends nothing after
    // the screen has gone.
    sending_.Stop();
    registering_.Stop();
}

void LoginByOrvane::ShowLoadingBar(float percent) {
    const auto intro = Intro();
    // There may be no intro screen, and then there is nothing to show.
    if (!intro) return;
    intro->ShowAuth(false);
    intro->ShowAutoLogin(false);
    intro->ShowLoginLoadingBar(true);
    intro->SetLoginLoadingBar();
    // No callback is given, so the login doesn't wait for this bar. Its later steps move it on to
    // 0.7, 0.8 and 1.
    intro->SetLoginLoadingPercent(percent);
}

void LoginByOrvane::RestoreLoginUI() {
    LoginManager::Instance()->ShowSignIn();
    LoginManager::Instance()->SetLoginStepText("");
    _toggleKeepLogin->Set(false);
}

// Doesn't wait for the player: the buttons are already restored behind the message when it is
// closed.
void LoginByOrvane::TellAndRestore(app::Words message) {
    ui::PopupManager::Instance()->HideLoadingUI();
    ui::PopupManager::Instance()->ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {},
                                                 std::move(message), {}, {}, {}, ui::TextAnchor::Left);
    RestoreLoginUI();
}

void LoginByOrvane::OnClickGuestLogin() {
    const auto answer = [this](int button) {
        // Any answer but Yes leaves the screen as it is, as nothing has begun yet.
        if (button == MessageBoxPopup::Yes) Begin(kGuest);
    };
    ui::PopupManager::Instance()->ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
                                                 Answer(this, answer), app::Say("login_guest_notice"), {}, {},
                                                 {}, ui::TextAnchor::Left);
}

void LoginByOrvane::OnClickProvider(const std::string& name) {
    // The name comes from the layout and has to match a row's `stored` exactly; an unknown one
    // does nothing.
    if (const Provider* provider = ProviderStoredAs(name)) Begin(*provider);
}

void LoginByOrvane::OnClickLanguage() { ShowLanguageSelectPopup(); }
void LoginByOrvane::OnClickForgotPassword() { ui::ShowForgotPasswordPopup(); }

void LoginByOrvane::OnClickSupportButton() {
    if (orvane::OVURLs::PageURL(orvane::WebViewMode::CustomerInquiry).empty())
        return Toast::Wanted().Raise({Terms::Text("common_comingsoon")});
    orvane::OVWebView::ShowCustomerInquiry("", {});
}

// Others may use the same PC, so the player is asked first.
void LoginByOrvane::OnValueChangeKeepLoginToggle(bool on) {
    // Switching off takes effect at once. Switching on is stored only after a Yes, and any other
    // answer turns the toggle back.
    if (!on) return engine::StoredPreferences().SetInteger(kKeepLogin, 0);
    const auto answer = [this](int button) {
        if (button != MessageBoxPopup::Yes) return _toggleKeepLogin->Set(false);
        // Reads the toggle again instead of storing 1, because it may have changed while the
        // question was open.
        engine::StoredPreferences().SetInteger(kKeepLogin, _toggleKeepLogin->On());
    };
    ui::PopupManager::Instance()->ShowMessageBox(
        MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, Answer(this, answer), app::Say("krv_pc_autologin_main"),
        app::Say("krv_pc_autologin_title"), app::Say("auto_login_on"), app::Say("common_cancel"),
        ui::TextAnchor::MidlineCenter);
}

void LoginByOrvane::OnNoBrowser(const engine::UnopenedPage& page) {
    // The page is captured by value, since the answer comes after this method has returned.
    const auto answer = [this, page](int button) {
        // The No button is labelled as the one that copies. The sign-in isn't given up then, so
        // the player can open the address elsewhere and finish there.
        if (button == MessageBoxPopup::No) return engine::Platform<engine::Clipboard>().SetText(page.address);
        // Set before giving up, so that the failure this brings about finds it in OnResult, which
        // then shows no second message.
        no_browser_ = true;
        page.give_up();
    };
    ui::PopupManager::Instance()->ShowMessageBox(
        MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, Answer(this, answer),
        app::Say("intro_no_browser_text", page.address), app::Say("intro_no_browser"),
        app::Say("intro_no_browser_skip"), app::Say("intro_no_browser_copy"), ui::TextAnchor::Left);
}

// --- At the account platform

void LoginByOrvane::CheckAutoLogin(const std::optional<AuthResult>& authResult) {
    // The order of these checks decides. An open link goes first, then a guest whose key was
    // refused, then whoever is signed in or remembered. Each branch leaves the method, so just one
    // way in is started.
    if (LoginManager::Instance()->_linkResult) return SignInLinked();
    if (const std::string place = authResult ? WhereGuestMayBe(*authResult) : ""; !place.empty())
        return TellAndRestore(Say("login_guest_linked", place));
    const Provider* provider = SignedInBy();
    // On a page in the browser, the sign-in has outlived a lost link.
    if (!provider && orvane::OVWebView::InBrowser()) return ShowLoadingBar(0.4f);
    // Who has just signed in by hand, and then lost the link, isn't asked again. Nor does anybody sign in
    // anew then: that would close the terms that the player may be reading.
    // The same holds for who comes back from the lobby.
    const bool by_hand = provider && (!authResult || AccountManager::Instance()->userNumber != 0);
    // On this kind of client a remembered login counts only with the player's consent; without it,
    // the account is signed out.
    if (ProcessRole::isLobbyHorizontal && !KeepsLogin() && !by_hand) return LogoutAll();
    const Provider* stored = ProviderStoredAs(engine::StoredPreferences().GetText(kLoginType));
    // Nothing is remembered, or it is a type that kProviders doesn't know: the player has to
    // choose.
    if (!stored && !by_hand) return LoginManager::Instance()->ShowSignIn();
    if (!provider) {
        // The player has just been asked for the key store's password: not twice in a row.
        return engine::DeviceKeys::Locked() ? TellAndRestore(Say(kLockedTerm)) : Begin(*stored);
    }
    // The platform's session still holds, so the sign-in there is skipped and only the lobby
    // server remains.
    ShowLoadingBar(0.4f);
    LoginManager::Instance()->SetLoginStepText(Terms::Text(provider->term));
    OnSignedIn();
}

void LoginByOrvane::Begin(const Provider& provider) {
    // While the guard is held, another press does nothing. OnResult clears it once there is an
    // outcome to act on.
    if (!guard_.Take()) return;
    // Reset here and not in SignIn, which OnResult calls again for each repeat: there the count
    // would never reach kMostTries.
    tries_ = 0;
    no_browser_ = false;
    // The player has chosen another way.
    LoginManager::Instance()->_linkResult.reset();
    DataManager::Instance()->IsReleaseDormancy = false;
    ui::PopupManager::Instance()->ShowLoadingUIWithTimeOut(3);
    ShowLoadingBar(0.4f);
    LoginManager::Instance()->SetLoginStepText(Terms::Text(provider.term));
    SignIn(provider);
}

void LoginByOrvane::SignIn(const Provider& provider) {
    // Who is already signed in with this provider goes straight on. A guest is excepted and signs
    // in again through the platform.
    if (&provider != &kGuest && &provider == SignedInBy()) return OnSignedIn();
    // An account that the lobby server refused may still be signed in at the platform.
    if (orvane::OV::IsLoggedIn()) Logout();
    // Capturing the provider by reference works because it is a row of kProviders, not a local.
    orvane::OVAuth::Login(provider.platform, Answer(this, [this, &provider](const AuthResult& result) {
                              OnResult(provider, result, engine::FoldCase(provider.stored));
                          }));
}

void LoginByOrvane::SignInLinked() {
    const Provider* provider = ProviderOf(AccountManager::Instance()->accountType);
    // Takes the link out of LoginManager, so that it is used once and CheckAutoLogin doesn't
    // return here with it after a failure.
    const auto link = std::exchange(LoginManager::Instance()->_linkResult, {});
    if (!provider) return RestoreLoginUI();
    ShowLoadingBar(0.4f);
    LoginManager::Instance()->SetLoginStepText(Terms::Text(provider->term));
    if (orvane::OV::IsLoggedIn()) Logout();  // it keeps a guest's key, which the SDK's own would forget
    // Goes by the link's data instead of starting an ordinary sign-in; the outcome is sorted by
    // the same OnResult, with "link" as the word for the report.
    orvane::OVAuth::LoginToAlreadyLinkedAnotherAccount(
        *link,
        Answer(this, [this, provider](const AuthResult& result) { OnResult(*provider, result, "link"); }));
}

void LoginByOrvane::OnResult(const Provider& provider, const AuthResult& result, std::string word) {
    // The player has signed out or chosen another way in, which has the screen now.
    if (result.ErrorCodeToEnum() == orvane::ErrorCode::LoginBeforeCallThisFunction) return;
    // From here on the buttons work again, also for Begin in the answers below.
    guard_.Clear();
    ui::PopupManager::Instance()->HideLoadingUI();
    if (result.IsSuccess()) return OnSignedIn();

    // Waking an account up holds for one sign-in; a failure ends it.
    DataManager::Instance()->IsReleaseDormancy = false;
    if (no_browser_) return RestoreLoginUI();  // the player has read why
    if (const std::string place = WhereGuestMayBe(result); !place.empty()) return OfferNewGuest(place);
    // Brings the code into the range 0 to 9999 for positive codes, so that one comparison fits
    // whatever its origin.
    const int code = result.errorCode % kCodes;
    // The count rises only for these two codes, as the second test isn't reached otherwise. After
    // the third such failure the code falls through to the general message.
    if ((code == kAgain || code == kAgainToo) && ++tries_ < kMostTries) {
        LogoutAll();
        return SignIn(provider);
    }
    if (code == int(orvane::ErrorCode::NotAvailableDormancyAccount)) {
        // Kept for WakeUp, which opens the certification page for this player. It is empty when
        // the result names nobody.
        AccountManager::Instance()->playfabID = result.RestrictData ? result.RestrictData->PID : "";
        return AskToWakeUp(provider);
    }
    // This return and the next tell the player and stop there: no signing out, and no report to
    // the server.
    if (code == int(orvane::ErrorCode::NotAvailable) && orvane::LoginKeyStore::IsGuestKeyLocked())
        return TellAndRestore(Say(kLockedTerm));
    if (code == int(orvane::ErrorCode::RegistrationLimitExceeded) && provider.type != AccountType::Guest)
        return TellAndRestore(Say("login_error_Identity"));
    // Needs the data as well as the code, since the message says how long the account stays
    // locked. Without the data the general message is shown.
    if (code == int(orvane::ErrorCode::NotAvailableWithdrawalAccount) && result.RestrictData)
        TellAndRestore(Words([left = result.RestrictData->RemainTimeForUnlock] {
            return FillTerm("withdrawal_rejoin_guide", GetWithdrawalTime(left));
        }));
    else
        TellAndRestore(Say("krv_login_Cancle_notice"));
    // Both messages above end here: whatever session remains is closed and the failure reported.
    LogoutAll();
    ReportFailure(provider.type, word, result);
}

void LoginByOrvane::OfferNewGuest(const std::string& place) {
    const auto answer = [this](int button) {
        if (button != MessageBoxPopup::Yes) return;
        // The refused key has to go before Begin, or the new sign-in would use it again instead of
        // creating a guest.
        orvane::LoginKeyStore::RemoveGuestKey();
        Begin(kGuest);
    };
    ui::PopupManager::Instance()->ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
                                                 Answer(this, answer), app::Say("login_guest_linked", place),
                                                 {}, app::Say("login_guest_new"), {}, ui::TextAnchor::Left);
    // Done at once and not in the answer, so that who declines already has the other ways in.
    RestoreLoginUI();
}

// A guest's account is lost without the key, which a full disk may not have taken.
void LoginByOrvane::OnSignedIn() {
    // Everybody but a guest goes straight on, and so does a guest whose key can be read back. The
    // others see a warning first, and any answer to it continues.
    if (SignedInBy() != &kGuest || !orvane::LoginKeyStore::GetGuestKey().empty()) return GoToLobbyServer();
    ui::PopupManager::Instance()->ShowMessageBox(
        MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, Answer(this, [this](int) { GoToLobbyServer(); }),
        app::Say("login_guest_unsaved"), {}, {}, {}, ui::TextAnchor::Left);
}

void LoginByOrvane::GoToLobbyServer() {
    if (!SignedInBy()) return RestoreLoginUI();  // signed out in front of an open question
    const Provider& provider = *SignedInBy();
    const orvane::UserInfo& user = *orvane::OV::Instance().UserInfo;
    LoginManager::Instance()->SetLoginLoadingPercent(LoginState::Unknown, 0.7f);
    LoginProcess(user.pid, user.OrvaneAccessToken, provider.type);
    // Guests have no tracking name, so they are left out.
    if (provider.tracking) orvane::TrackingManager::Tracking_Login(provider.tracking);
    if (provider.type == AccountType::Guest) ThisRun::isFirstRegistUser = true;
}

// --- An account that nobody has used for long

void LoginByOrvane::AskToWakeUp(const Provider& provider) {
    const auto answer = [this, &provider](int button) {
        // Everything but a clear No opens the certification page.
        if (button != MessageBoxPopup::No) return WakeUp(provider);
        LogoutAll();
        RestoreLoginUI();
    };
    ui::PopupManager::Instance()->ShowMessageBox(
        MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, Answer(this, answer), app::Say("dormant_account_guide"),
        app::Say("dormant_account_title"), {}, {}, ui::TextAnchor::Left);
}

void LoginByOrvane::WakeUp(const Provider& provider) {
    const auto done = [this, &provider](orvane::WebState state) {
        if (state == orvane::WebState::Success) {
            // Has to be set before the sign-in starts. SignIn is called directly because Begin
            // would clear it again, along with the count of tries.
            DataManager::Instance()->IsReleaseDormancy = true;
            return SignIn(provider);
        }
        // Other states don't end the attempt, so nothing is undone for them.
        if (state != orvane::WebState::Close && state != orvane::WebState::Fail) return;
        LogoutAll();
        TellAndRestore(Say("dormant_account_failed"));
    };
    orvane::OVWebView::ShowCertification(orvane::CertificationCallType::ReleaseDormancy,
                                         AccountManager::Instance()->playfabID, Answer(this, done));
}

// --- At the lobby server

void StoreLoginType(AccountType type) {
    // These two don't name a way to sign in again, so what was stored before stays.
    if (type == AccountType::None || type == AccountType::PlaceID) return;
    const Provider* provider = ProviderOf(type);
    // A type without a row is stored by its packet name. If no row is stored under that name,
    // CheckAutoLogin offers the buttons next time.
    engine::StoredPreferences().SetText(kLoginType, provider ? provider->stored : packets::ToText(type));
}

void LoginByOrvane::LoginProcess(const std::string& player, const std::string& ticket, AccountType type) {
    ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse(30, false);
    // Everything is written before the routine starts, because SendLogin takes its whole request
    // from the account and gets no identity as a parameter.
    const auto account = AccountManager::Instance();
    account->playfabID = player;
    account->playfabCID = GetDeviceCID();
    account->sessionTicket = ticket;
    account->accountType = type;
    StoreLoginType(type);
    QNDebug::Log("LoginProcess", "DeviceID [{}] / Platform [{}] / AccountType [{}]", account->playfabCID,
                 packets::ToText(GetPlatform()), packets::ToText(type));
    LoginManager::Instance()->SetLoginLoadingPercent(LoginState::Unknown, 0.8f);
    // Takes the place of a login still waiting for the country, so that only the latest one is
    // sent.
    sending_.Restart(*this, DoSendLogin());
}

// The platform may still be looking for it. Without one, the server gets that of the device's language.
engine::Routine LoginByOrvane::FindCountry() {
    const auto account = AccountManager::Instance();
    // Twenty looks with half a second after each: about ten seconds at most. Then the code stays
    // empty, and the callers go on without it.
    for (int left = 20; left > 0; --left) {
        account->countryCode = orvane::OVLocale::GetCountryCode();
        if (!account->countryCode.empty()) co_return;
        co_await engine::Seconds(0.5);
    }
    QNDebug::LogErr("Time out", "Fail to get Country Code");
}

engine::Routine LoginByOrvane::DoSendLogin() {
    // The country has to be settled before the packet is sent, which is why sending is a routine
    // and not a plain call.
    co_await FindCountry();
    LoginManager::Instance()->SetLoginLoadingPercent(LoginState::Unknown, 1);
    SendLogin(false);
}

void LoginByOrvane::SendRegisterAccount(const std::string& player, AccountType type,
                                        const std::string& tracking_code) {
    ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse(10);
    // Set before the routine starts, which reads it back from the account only after the wait. The
    // session ticket isn't passed either: the one the account holds is used.
    AccountManager::Instance()->playfabID = player;
    registering_.Restart(*this, DoRegister(type, tracking_code));
}

// Takes the tracking code by value: the caller's string may be gone by the time the wait for the
// country is over.
engine::Routine LoginByOrvane::DoRegister(AccountType type, std::string tracking_code) {
    co_await FindCountry();
    const auto account = AccountManager::Instance();
    packets::P_CONN_Register_REQ request;
    request.string_playfab_id = account->playfabID;
    request.string_playfab_cid = GetDeviceCID();
    request.sessionTicket = account->sessionTicket;
    request.login_type = GetAccounTypeString(type);
    request.agent_code = tracking_code;
    session::Send(request);
}

// Keeps no state of its own, so it can be repeated with `again` set as long as the account is
// still filled from LoginProcess.
void SendLogin(bool again) {
    const auto account = AccountManager::Instance();
    packets::P_CONN_Login_REQ request;
    request.playfab_id = account->playfabID;
    request.playfab_cid = account->playfabCID;
    request.token = account->sessionTicket;
    request.account = GetAccounType(account->accountType);
    request.analysisData.account_ty = GetAccounTypeString(account->accountType);
    request.is_relogin = again;
    session::Send(request);
}

}  // namespace app
