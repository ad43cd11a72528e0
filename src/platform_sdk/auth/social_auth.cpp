#include "platform_sdk/auth/social_auth.h"

#include <fmt/format.h>

#include "engine/platform/partners.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/orvane_auth_common.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/webview/ov_web_view.h"
#include "platform_sdk/webview/page_message.h"

namespace orvane {
namespace {

using engine::Json;
using engine::SocialSignIn;
using Outcome = SocialSignIn::Answer::Outcome;

// A page, not a call.
constexpr RestCall kLoginPage{.method = "GET", .path = "/Auth/{title}/Platform/Login/{0}"};
constexpr RestCall kRevokeApple{.method = "DELETE", .path = "/Auth/{title}/Platform/Apple/AccessToken"};

SocialSignIn& Software() { return engine::Platform<SocialSignIn>(); }
std::string NameOf(Platform channel) { return packets::ToText(ConvertToAuthPlatform(channel)); }

// --- What the providers' software says, each in its own way

LoginKeyStore::Keys KeysOf(Platform channel, SocialSignIn::Answer answer) {
    auto& tokens = answer.tokens;
    if (channel == Platform::IosGameCenter && !tokens["user"].empty()) tokens["id"] = tokens["user"] + ',';
    return {{TokenType::AccessToken, tokens["access"]},
            {TokenType::IdToken, tokens["id"]},
            {TokenType::userId, tokens["user"]}};
}

// Stores the tokens of an answer that proves who signs in. Any other changes nothing.
bool KeepProof(Platform channel, const SocialSignIn::Answer& answer) {
    const LoginKeyStore::Keys keys = KeysOf(channel, answer);
    if (answer.outcome != Outcome::SignedIn || keys.at(LoginKeyStore::GetLoginTokenType(channel)).empty())
        return false;
    // Later Apple is asked about this very user.
    if (channel == Platform::IosApple && keys.at(TokenType::userId).empty()) return false;
    LoginKeyStore::SetSocialKey(channel, keys);
    return true;
}

bool IsCancelled(Platform channel, const SocialSignIn::Answer& answer) {
    enum { kLineCancelled = 1, kLineInterrupted = 3003 };
    if (channel == Platform::Line && (answer.code == kLineCancelled || answer.code == kLineInterrupted))
        return true;
    if (channel == Platform::IosApple && answer.message.find("1001") != std::string::npos) return true;
    return channel != Platform::IosGameCenter && answer.outcome == Outcome::Cancelled;
}

// A provider may quote its whole reply, tokens and all.
std::string MessageOf(Platform channel, const SocialSignIn::Answer& answer) {
    const std::string message = MaskSecrets(answer.message);
    const bool has_status = channel == Platform::Google && answer.code != 0;
    return has_status ? fmt::format("Status: {}, Message: {}", answer.code, message) : message;
}

std::string SignInFailure(Platform channel, const SocialSignIn::Answer& answer) {
    const std::string message = MessageOf(channel, answer);
    switch (channel) {
        case Platform::Google:
            return answer.outcome == Outcome::Cancelled ? "LoginUserCancelled" : message;
        case Platform::Line:
            return fmt::format("LineAuth Login failed Code: {}, Message: {}", answer.code, message);
        case Platform::IosApple:
            return message.empty() ? "userId Not Found" : message;
        case Platform::IosGameCenter:
            return "Failed GameCenter Login";
        default:
            return message;
    }
}

SocialAuth::State StateOf(Platform channel, const SocialSignIn::Answer& answer) {
    if (answer.outcome == Outcome::SignedIn) return SocialAuth::State::LoggedIn;
    // These two check by signing in silently, and can't tell why that didn't work.
    const bool silent = channel == Platform::Google || channel == Platform::IosGameCenter;
    return silent || answer.outcome == Outcome::SignedOut ? SocialAuth::State::NotLoggedIn
                                                          : SocialAuth::State::LoginFailed;
}

}  // namespace

Platform ChannelOnThisDevice(Platform channel) {
    return Software().Offers(NameOf(channel)) ? channel : WebChannelOf(channel);
}

void SocialAuth::Login(Callback<AuthResult> done) {
    const auto self = shared_from_this();
    LoginToSocial([this, self, done = std::move(done)](const Result& result) {
        if (result.IsSuccess()) return OrvaneAuthCommon::GetOrvaneAccessToken(self, done);
        FailedSocialLogin(API::Login, result);
        Answer(done, FailureAs<AuthResult>(result));
    });
}

void SocialAuth::AutoLogin(Callback<AuthResult> done) {
    IfStillLoggedIn(std::move(done),
                    [this](Callback<AuthResult> tell) { BaseAuth::AutoLogin(std::move(tell)); });
}

void SocialAuth::Link(Callback<LinkResult> done) {
    Logout();  // so that the player chooses the account again
    const auto self = shared_from_this();
    LoginToSocial([this, self, done = std::move(done)](const Result& result) {
        if (result.IsSuccess()) return OrvaneAuthCommon::CallLink(self, done);
        FailedSocialLogin(API::Link, result);
        Answer(done, FailureAs<LinkResult>(result));
    });
}

void SocialAuth::FailedSocialLogin(API api, const Result& result) {
    OrvaneAuthCommon::LogFailure(api, *this, result,
                                 result.ErrorCodeToEnum() == ErrorCode::LoginUserCancelled);
    if (IsNewestSignIn()) Logout();  // or the keys are those of a later one
}

void SocialAuth::LoginToAlreadyLinkedAnotherAccount(const AlreadyLoginAccountData& account,
                                                    Callback<AuthResult> done) {
    LoginKeyStore::SetSocialKey(account.Platform, account.LoginKeyDic);
    IfStillLoggedIn(std::move(done), [this](Callback<AuthResult> tell) { BaseAuth::Login(std::move(tell)); });
}

void SocialAuth::IfStillLoggedIn(Callback<AuthResult> done, std::function<void(Callback<AuthResult>)> go_on) {
    GetLoginState([this, self = shared_from_this(), done = std::move(done), go_on = std::move(go_on)](
                      State state, const std::string& message) {
        if (state == State::LoggedIn) return go_on(done);
        Answer(done,
               Failed<AuthResult>(ErrorCode::LoginFailed, fmt::format("state: {}, errorMessage: {}",
                                                                      packets::ToText(state), message)));
    });
}

void SocialAuth::Logout() {
    Software().SignOut(NameOf(GetPlatform()));
    BaseAuth::Logout();
    // The page that stands in for the software has keys of its own.
    if (const Platform page = ChannelOnThisDevice(GetPlatform()); page != GetPlatform())
        LoginKeyStore::RemoveSocialKey(page);
}

void SocialAuth::RevokeAccessToken() {
    if (GetPlatform() == Platform::Line) {
        return Software().Revoke(NameOf(Platform::Line), [](bool worked) {
            OVUtils::OrvaneDebug(fmt::format("LineAuth RevokeAccessToken: {}", worked));
        });
    }
    // Apple takes its tokens back only from a server.
    if (GetPlatform() != Platform::IosApple) return;
    const std::string code = LoginKeyStore::GetSocialKey(Platform::IosApple, TokenType::AccessToken);
    if (code.empty()) return;
    Send(kRevokeApple, {.body = {{"providerToken", code}}},
         [self = shared_from_this()](const RestReply& reply) {
             self->Logout();
             OVUtils::OrvaneDebug("ProductResult :: " + engine::JsonText(reply.json));
         });
}

Json SocialAuth::CreateAPIBody(API api) const {
    Json body = BaseAuth::CreateAPIBody(api);
    if (api != API::Unlink) body["ProviderToken"] = LoginKeyStore::GetSocialLoginKey(GetPlatform());
    return body;
}

void SocialAuth::LoginToSocial(Callback<Result> done) {
    const Platform channel = GetPlatform();
    // Only Game Center gets here without its software: all others have a page.
    if (!Software().Offers(NameOf(channel)))
        return done(Failed<Result>(ErrorCode::NotFound, fmt::format("{}: not available on this device",
                                                                    SignInFailure(channel, {}))));
    Software().SignIn(NameOf(channel), [this, self = shared_from_this(), channel,
                                        done = std::move(done)](const SocialSignIn::Answer& answer) {
        if (!IsNewestSignIn()) return done(Failed<Result>(ErrorCode::LoginBeforeCallThisFunction));
        if (KeepProof(channel, answer)) return done({});
        done(Failed<Result>(
            IsCancelled(channel, answer) ? ErrorCode::LoginUserCancelled : ErrorCode::LoginFailed,
            SignInFailure(channel, answer)));
    });
}

void SocialAuth::GetLoginState(StateDelegate done) {
    const Platform channel = GetPlatform();
    const std::string user = LoginKeyStore::GetSocialKey(channel, TokenType::userId);
    if (channel == Platform::IosApple && user.empty()) return done(State::NotLoggedIn, {});
    Software().CheckSignIn(
        NameOf(channel), user, [channel, done = std::move(done)](const SocialSignIn::Answer& answer) {
            KeepProof(channel, answer);
            const bool cancelled = channel == Platform::Google && answer.outcome == Outcome::Cancelled;
            done(StateOf(channel, answer), cancelled ? "Canceled" : MessageOf(channel, answer));
        });
}

// --- Through a page

Json WebAuth::CreateAPIBody(API api) const {
    Json body = SocialAuth::CreateAPIBody(api);
    if (api == API::Unlink) return body;
    body["ProviderRefreshToken"] = LoginKeyStore::GetSocialKey(GetPlatform(), TokenType::RefreshToken);
    if (GetPlatform() == Platform::Twitter)
        body["ProviderTokenVerifier"] = LoginKeyStore::GetSocialKey(GetPlatform(), TokenType::IdToken);
    return body;
}

void WebAuth::LoginToSocial(Callback<Result> done) {
    const std::string page = GetPlatform() == Platform::LumBra
                                 ? OVURLs::Get(Url::lumBraWebLoginURL)
                                 : AddressOf(kLoginPage, {packets::ToText(GetProvider())});
    const auto on_end = [this, self = shared_from_this(), done = std::move(done)](
                            WebState state, const WebViewLoginTokens& tokens) {
        // Every other state is the page's end: to wait for a later one would be to wait for ever.
        if (state == WebState::Open || std::exchange(page_ended_, true)) return;
        if (state != WebState::LumBraLogin && state != WebState::OrvaneAuthWebSocialLogin) {
            const bool closed = state == WebState::Close;
            return done(Failed<Result>(closed ? ErrorCode::LoginUserCancelled : ErrorCode::LoginFailed,
                                       packets::ToText(state)));
        }
        if (!IsNewestSignIn()) return done(Failed<Result>(ErrorCode::LoginBeforeCallThisFunction));
        Keep(tokens);
        done({});
    };
    OVWebView::ShowSocialLoginWebView(page, settings_, on_end);
}

void WebAuth::LoginToWebSocialTokens(const std::string& tokens, Callback<AuthResult> done) {
    const std::string query = tokens.substr(tokens.find('?') + 1);  // all of it without a question mark
    Keep({.IdToken = Parameter(query, "it"),
          .AccessToken = Parameter(query, "at"),
          .RefreshToken = Parameter(query, "rt")});
    BaseAuth::Login(std::move(done));
}

void WebAuth::Keep(const WebViewLoginTokens& tokens) {
    LoginKeyStore::SetSocialKey(GetPlatform(), {{TokenType::AccessToken, tokens.AccessToken},
                                                {TokenType::IdToken, tokens.IdToken},
                                                {TokenType::RefreshToken, tokens.RefreshToken}});
}

}  // namespace orvane
