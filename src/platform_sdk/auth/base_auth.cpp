#include "platform_sdk/auth/base_auth.h"

#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/orvane_auth_common.h"
#include "platform_sdk/auth/social_auth.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/log/ov_log.h"
#include "platform_sdk/webview/ov_web_view.h"

namespace orvane {
namespace {

using engine::Json;

enum class Kind { Guest, Device, Email, Social, Web };

struct Channel {
    Platform platform;
    Kind kind;
    const char* kit_name = "Core_AuthKit";
    const char* kit_version = OVUtils::kVersion;
};

// The channels that can sign in. Others are known to the service alone.
constexpr Channel kChannels[] = {{Platform::Guest, Kind::Guest},
                                 {Platform::Device, Kind::Device},
                                 {Platform::Email, Kind::Email},
                                 {Platform::Google, Kind::Social, "GoogleAuthKit", "3.4.0"},
                                 {Platform::Facebook, Kind::Social, "FacebookAuthKit", "3.4.0"},
                                 {Platform::Line, Kind::Social, "LineAuthKit", "3.4.0"},
                                 {Platform::IosApple, Kind::Social, "AppleAuthKit", "3.4.0"},
                                 {Platform::IosGameCenter, Kind::Social},
                                 {Platform::WebFacebook, Kind::Web},
                                 {Platform::WebGoogle, Kind::Web},
                                 {Platform::WebApple, Kind::Web},
                                 {Platform::WebLine, Kind::Web},
                                 {Platform::LumBra, Kind::Web},
                                 {Platform::Twitter, Kind::Web}};

const Channel* FindChannel(Platform platform) {
    const auto found = std::ranges::find(kChannels, platform, &Channel::platform);
    return found == std::end(kChannels) ? nullptr : found;
}

std::shared_ptr<BaseAuth> New(const Channel& channel, const std::string& email, const std::string& password) {
    switch (channel.kind) {
        case Kind::Guest:
            return std::make_shared<GuestAuth>(channel.platform);
        case Kind::Device:
            return std::make_shared<DeviceAuth>(channel.platform);
        case Kind::Email:
            return std::make_shared<EmailAuth>(channel.platform, email, password);
        case Kind::Social:
            return std::make_shared<SocialAuth>(channel.platform);
        case Kind::Web:
            return std::make_shared<WebAuth>(channel.platform);
    }
    return nullptr;
}

struct SignIns {
    int newest = 0;
};

}  // namespace

std::shared_ptr<BaseAuth> BaseAuth::Make(Platform platform, const std::string& email,
                                         const std::string& password) {
    return AnnounceKit(platform) ? New(*FindChannel(platform), email, password) : nullptr;
}

bool BaseAuth::AnnounceKit(Platform platform) {
    const std::string name = "Orvane.Auth.Impl." + packets::ToText(platform) + "Auth";
    OVUtils::OrvaneDebug("AuthClassName :: " + name);
    const Channel* channel = FindChannel(platform);
    if (!channel) {
        OVUtils::OrvaneError("NotSupportOnTargetPlatform: " + name);
        return false;
    }
    OVLog::SendKitLog(channel->kit_name, channel->kit_version, {{"platform", std::int32_t(platform)}});
    return true;
}

BaseAuth::BaseAuth(Platform channel)
    : platform_(channel),
      player_(OV::IsLoggedIn() ? OV::Instance().UserInfo->pid : ""),
      sign_in_(Kept<SignIns>().newest) {}

void BaseAuth::EndSignIns() {
    ++Kept<SignIns>().newest;
    OVWebView::CloseWebView();
}

Callback<AuthResult> BaseAuth::BeginSignIn(Callback<AuthResult> done) {
    EndSignIns();
    sign_in_ = Kept<SignIns>().newest;
    return [self = shared_from_this(), done = std::move(done)](const AuthResult& result) {
        if (!self->IsNewestSignIn()) return Refuse(done, ErrorCode::LoginBeforeCallThisFunction);
        Answer(done, result);
    };
}

bool BaseAuth::IsNewestSignIn() const { return sign_in_ == Kept<SignIns>().newest; }

void BaseAuth::Login(Callback<AuthResult> done) {
    OrvaneAuthCommon::GetOrvaneAccessToken(shared_from_this(), std::move(done));
}

void BaseAuth::AutoLogin(Callback<AuthResult> done) {
    OrvaneAuthCommon::RefreshAccessToken(shared_from_this(), LoginKeyStore::GetOVAccessToken(),
                                         LoginKeyStore::GetOVRefreshToken(), std::move(done));
}

void BaseAuth::Link(Callback<LinkResult> done) {
    Answer(done, Failed<LinkResult>(ErrorCode::ThisAPINotSupportOnTargetPlatform));
}

void BaseAuth::Unlink(Callback<LinkResult> done) {
    OrvaneAuthCommon::CallUnlink(shared_from_this(), std::move(done));
}
void BaseAuth::Logout() { LoginKeyStore::RemoveSocialKey(platform_); }

Json BaseAuth::CreateAPIBody(API api) const {
    Json body = Json::object();
    if (api != API::Unlink) body["Platform"] = GetPlatformType();
    if (api != API::Login) body["Provider"] = packets::ToText(GetProvider());
    return body;
}

// --- Guest and device

// To sign in without a key that is only locked away would make a new account, in place of the player's.
void GuestAuth::Login(Callback<AuthResult> done) {
    if (!LoginKeyStore::IsGuestKeyLocked()) return LoginWithStoredKey(std::move(done));
    LoginKeyStore::Unlock([this, self = shared_from_this(), done = std::move(done)] {
        if (!LoginKeyStore::IsGuestKeyLocked()) return LoginWithStoredKey(done);
        Answer(done, Failed<AuthResult>(ErrorCode::NotAvailable, "The key store is locked"));
    });
}

void GuestAuth::LoginWithStoredKey(Callback<AuthResult> done) {
    BaseAuth::Login([self = shared_from_this(), done = std::move(done)](const AuthResult& result) {
        const bool had_key = !LoginKeyStore::GetGuestKey().empty();
        const bool may_be_linked = !LoginKeyStore::GetUnansweredLinks().empty();
        if (!IsKeyRefused(result) || !had_key || may_be_linked) return Answer(done, result);
        // The account is gone. Without the key the service makes a new one.
        self->Logout();
        self->BaseAuth::Login(done);
    });
}

void GuestAuth::AutoLogin(Callback<AuthResult> done) {
    if (LoginKeyStore::GetGuestKey().empty())
        return Answer(done, Failed<AuthResult>(ErrorCode::LoginFailed, "GuestKey Not Found"));
    Login(std::move(done));
}

void GuestAuth::Logout() { LoginKeyStore::RemoveGuestKey(); }

bool GuestAuth::IsKeyRefused(const Result& result) {
    const ErrorCode error = result.ErrorCodeToEnum();
    return error == ErrorCode::GuestAccountNotFound || error == ErrorCode::GuestDeviceInfoMismatch ||
           error == ErrorCode::InvalidGuestUserKey;
}

Json GuestAuth::CreateAPIBody(API api) const {
    Json body = BaseAuth::CreateAPIBody(api);
    if (api != API::Login) return body;
    body["DeviceType"] = "android";
    body["DeviceId"] = OVUtils::DeviceUniqueIdentifier();
    body["GuestKey"] = LoginKeyStore::GetGuestKey();
    return body;
}

Json DeviceAuth::CreateAPIBody(API api) const {
    Json body = BaseAuth::CreateAPIBody(api);
    if (api != API::Login) return body;
    body["DeviceId"] = OVUtils::DeviceUniqueIdentifier();
    body["DeviceType"] = "android";
    return body;
}

// --- E-mail

std::string& EmailVerifyToken() {
    struct VerifyToken {
        std::string text;
    };
    return Kept<VerifyToken>().text;
}

void EmailAuth::Link(Callback<LinkResult> done) {
    OrvaneAuthCommon::CallLink(shared_from_this(), std::move(done));
}

Json EmailAuth::CreateAPIBody(API api) const {
    Json body = BaseAuth::CreateAPIBody(api);
    if (api == API::Login) body["Email"] = email_;
    if (api != API::Unlink) body["Password"] = password_;
    if (api == API::Link) body["VerifyToken"] = EmailVerifyToken();
    return body;
}

}  // namespace orvane
