#include "platform_sdk/auth/ov_auth.h"

#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/orvane_auth_common.h"
#include "platform_sdk/auth/social_auth.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/log/ov_log.h"

namespace orvane {
namespace {

constexpr ErrorCode kNotSupported = ErrorCode::ThisAPINotSupportOnTargetPlatform;

Platform ChannelOf(AuthPlatform provider) { return ChannelOnThisDevice(ConvertToPlatform(provider)); }

// The first thing that a sign-in with old tokens lacks.
std::string MissingToken(const std::string& access, const std::string& refresh) {
    if (access.empty()) return "Not Found OrvaneAccessToken";
    return refresh.empty() ? "Not Found OrvaneRefreshToken" : "";
}

}  // namespace

// --- Signing in

void OVAuth::Login(AuthPlatform provider, Callback<AuthResult> done, const WebViewSettings* settings,
                   Text email, Text password) {
    Login(ConvertToPlatform(provider), std::move(done), settings, email, password);
}

void OVAuth::Login(Platform channel, Callback<AuthResult> done, const WebViewSettings* settings, Text email,
                   Text password) {
    if (OV::IsLoggedIn()) return Refuse(done, ErrorCode::AlreadyLoggedIn);
    const auto auth = BaseAuth::Make(ChannelOnThisDevice(channel), email, password);
    const auto web = std::dynamic_pointer_cast<WebAuth>(auth);
    if (!auth || (settings && !web)) return Refuse(done, kNotSupported);
    if (settings) web->SetSettings(*settings);
    auth->Login(auth->BeginSignIn(std::move(done)));
}

void OVAuth::LoginToWebSocialTokens(AuthPlatform provider, Text tokens, Callback<AuthResult> done) {
    if (OV::IsLoggedIn()) return Refuse(done, ErrorCode::AlreadyLoggedIn);
    const auto auth = std::dynamic_pointer_cast<WebAuth>(BaseAuth::Make(ChannelOf(provider)));
    if (!auth) return Refuse(done, kNotSupported);
    auth->LoginToWebSocialTokens(tokens, auth->BeginSignIn(std::move(done)));
}

void OVAuth::LoginToAlreadyLinkedAnotherAccount(const LinkResult& failed, Callback<AuthResult> done) {
    if (failed.ErrorCodeToEnum() != ErrorCode::AlreadyLinkedAnotherAccount)
        return Refuse(done, ErrorCode::InvalidParameter, "ErrorCode Not AlreadyLinkedAnotherAccount");
    if (!failed.AlreadyLoginAccountData)
        return Refuse(done, ErrorCode::NotFound, "Not Found AlreadyLoginAccountData");
    const AlreadyLoginAccountData account = *failed.AlreadyLoginAccountData;
    const auto auth = std::dynamic_pointer_cast<SocialAuth>(BaseAuth::Make(account.Platform));
    if (!auth) return Refuse(done, kNotSupported);
    Logout([auth, account, done = std::move(done)] {
        auth->LoginToAlreadyLinkedAnotherAccount(account, auth->BeginSignIn(done));
    });
}

void OVAuth::LoginToLoginHistoryData(const LoginHistoryData& account, Callback<AuthResult> done) {
    const std::string missing = MissingToken(account.OrvaneAccessToken, account.OrvaneRefreshToken);
    if (!missing.empty()) return Refuse(done, ErrorCode::NotFound, missing);
    const Platform channel = WebChannelOf(ConvertToPlatform(account.AuthPlatform));
    if (channel == Platform::None) return Refuse(done, ErrorCode::NotFound, "Not Found OrvaneAccessProvider");
    const auto auth = std::dynamic_pointer_cast<WebAuth>(BaseAuth::Make(channel));
    if (!auth) return Refuse(done, kNotSupported);
    OrvaneAuthCommon::RefreshAccessToken(auth, account.OrvaneAccessToken, account.OrvaneRefreshToken,
                                         auth->BeginSignIn(std::move(done)));
}

void OVAuth::AutoLogin(Callback<AuthResult> done) {
    const std::string missing =
        MissingToken(LoginKeyStore::GetOVAccessToken(), LoginKeyStore::GetOVRefreshToken());
    if (!missing.empty()) return Refuse(done, ErrorCode::NotFound, missing);
    const Platform channel = LoginKeyStore::GetOVAccessProvider();
    if (channel == Platform::None) return Refuse(done, ErrorCode::NotFound, "Not Found OrvaneAccessProvider");
    const auto auth = BaseAuth::Make(ChannelOnThisDevice(channel));
    if (!auth) return Refuse(done, ErrorCode::NotFound, "Not Found Auth Class");
    auth->AutoLogin(auth->BeginSignIn(std::move(done)));
}

// --- Signing out

void OVAuth::Logout(std::function<void()> done) {
    BaseAuth::EndSignIns();
    LoginKeyStore::RemoveOVLoginTokens();
    std::string pid;
    if (OV::IsLoggedIn()) {
        const UserInfo user = *OV::Instance().UserInfo;
        pid = user.pid;
        // A guest has no linked accounts; nor are any known when the service didn't tell them.
        if (user.providerInfoList.empty()) Logout(user.AccessPlatform);
        for (const ProviderInfo& linked : user.providerInfoList) {
            const Platform channel = ConvertToPlatform(linked.Provider);
            OVUtils::OrvaneDebug("Logout Platform :: " + packets::ToText(channel));
            Logout(channel);
        }
        OV::Instance().UserInfo.reset();
    }
    OVLog::SendOrvaneLog("orvane_account", "logout",
                         {{"gamecode", OVUtils::OrvaneSettings().TitleId}, {"userid", pid}});
    if (done) done();
}

void OVAuth::Logout(Platform channel) {
    if (const auto auth = BaseAuth::Make(channel)) auth->Logout();
}

void OVAuth::RevokeOrvaneRefreshToken(std::function<void()> done) {
    OrvaneAuthCommon::RevokeRefreshToken(std::move(done));
}

void OVAuth::RevokeAuthToken(AuthPlatform provider) {
    if (const auto auth = BaseAuth::Make(ConvertToPlatform(provider))) auth->RevokeAccessToken();
}

// --- Linked accounts

void OVAuth::Link(AuthPlatform provider, Callback<LinkResult> done, Text email_password) {
    if (!OV::IsLoggedIn()) return Refuse(done, ErrorCode::LoginBeforeCallThisFunction);
    const auto auth = BaseAuth::Make(ChannelOf(provider), "", email_password);
    if (!auth) return Refuse(done, kNotSupported);
    auth->Link(std::move(done));
}

void OVAuth::Unlink(AuthPlatform provider, Callback<LinkResult> done) {
    if (!OV::IsLoggedIn()) return Refuse(done, ErrorCode::LoginBeforeCallThisFunction);
    const auto auth = BaseAuth::Make(ChannelOf(provider));
    if (!auth) return Refuse(done, kNotSupported);
    auth->Unlink(std::move(done));
}

void OVAuth::GetProviderInfo(ProviderSearchType which, Callback<ProviderInfoResult> done) {
    OrvaneAuthCommon::CallGetProviderInfo(which, std::move(done));
}

// --- Remembered accounts

std::vector<LoginHistoryData> OVAuth::GetLoginHistoryList(int at_most) {
    LoginHistory::List list = LoginHistory::Load();
    list.resize(std::min<size_t>(list.size(), std::max(at_most, 0)));
    return list;
}

void OVAuth::SaveCurrentLoginDataInHistory(bool delete_same_player) {
    if (!OV::IsLoggedIn()) return OVUtils::OrvaneWarning("not logggedin user do not save history");
    LoginHistory::Add(*OV::Instance().UserInfo, delete_same_player);
}

void OVAuth::RemoveLoginHistory(Text pid) { LoginHistory::RemovePlayer(pid); }
void OVAuth::ClearLoginHistoryList() { LoginHistory::Clear(); }

}  // namespace orvane
