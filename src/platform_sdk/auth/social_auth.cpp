#include "platform_sdk/auth/social_auth.h"

#include "engine/platform/partners.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/auth/orvane_auth_common.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/webview/ov_web_view.h"

namespace orvane {
namespace {

using engine::Json;
using engine::SocialSignIn;

// A page, not a call.
constexpr RestCall kLoginPage{.method = "GET", .path = "/Auth/{title}/Platform/Login/{0}"};

}  // namespace

void SocialAuth::Login(Callback<AuthResult> done) {
    const auto self = shared_from_this();
    LoginToSocial([this, self, done = std::move(done)](const Result& result) {
        if (result.IsSuccess()) return OrvaneAuthCommon::GetOrvaneAccessToken(self, done);
        FailedSocialLogin(API::Login, result);
        Answer(done, FailureAs<AuthResult>(result));
    });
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
    Logout();
}

void SocialAuth::LoginToAlreadyLinkedAnotherAccount(const AlreadyLoginAccountData& account,
                                                    Callback<AuthResult> done) {
    LoginKeyStore::SetSocialKey(account.Platform, account.LoginKeyDic);
    OrvaneAuthCommon::GetOrvaneAccessToken(shared_from_this(), std::move(done));
}

void SocialAuth::Logout() {
    engine::Platform<SocialSignIn>().SignOut(packets::ToText(GetProvider()));
    BaseAuth::Logout();
}

Json SocialAuth::CreateAPIBody(API api) const {
    Json body = BaseAuth::CreateAPIBody(api);
    if (api != API::Unlink) body["ProviderToken"] = LoginKeyStore::GetSocialLoginKey(GetPlatform());
    return body;
}

void SocialAuth::LoginToSocial(Callback<Result> done) {
    const auto on_answer = [this, self = shared_from_this(),
                            done = std::move(done)](const SocialSignIn::Answer& answer) {
        using Outcome = SocialSignIn::Answer::Outcome;
        if (answer.outcome == Outcome::Cancelled)
            return done(Failed<Result>(ErrorCode::LoginUserCancelled, answer.message));
        const auto token = [&](const char* name) {
            const auto found = answer.tokens.find(name);
            return found == answer.tokens.end() ? "" : found->second;
        };
        LoginKeyStore::SetSocialKey(GetPlatform(), {{TokenType::AccessToken, token("access")},
                                                    {TokenType::IdToken, token("id")},
                                                    {TokenType::userId, token("user")}});
        const bool worked =
            answer.outcome == Outcome::SignedIn && !LoginKeyStore::GetSocialLoginKey(GetPlatform()).empty();
        done(worked ? Result() : Failed<Result>(ErrorCode::LoginFailed, answer.message));
    };
    engine::Platform<SocialSignIn>().SignIn(packets::ToText(GetProvider()), on_answer);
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
        if (state != WebState::LumBraLogin && state != WebState::OrvaneAuthWebSocialLogin) {
            const bool closed = state == WebState::Close;
            return done(Failed<Result>(closed ? ErrorCode::LoginUserCancelled : ErrorCode::LoginFailed,
                                       packets::ToText(state)));
        }
        LoginKeyStore::SetSocialKey(GetPlatform(), {{TokenType::AccessToken, tokens.AccessToken},
                                                    {TokenType::IdToken, tokens.IdToken},
                                                    {TokenType::RefreshToken, tokens.RefreshToken}});
        done({});
    };
    OVWebView::ShowSocialLoginWebView(page, settings_, on_end);
}

void WebAuth::LoginToWebSocialTokens(const std::string& tokens, Callback<AuthResult> done) {
    LoginKeyStore::Keys keys = {
        {TokenType::AccessToken, ""}, {TokenType::IdToken, ""}, {TokenType::RefreshToken, ""}};
    std::string_view rest = tokens;
    rest.remove_prefix(rest.find('?') + 1);  // 0 without a question mark
    while (!rest.empty()) {
        const std::string_view piece = rest.substr(0, rest.find('&'));
        rest.remove_prefix(std::min(rest.size(), piece.size() + 1));
        if (piece.starts_with("at=")) keys[TokenType::AccessToken] = piece.substr(3);
        if (piece.starts_with("it=")) keys[TokenType::IdToken] = piece.substr(3);
        if (piece.starts_with("rt=")) keys[TokenType::RefreshToken] = piece.substr(3);
    }
    LoginKeyStore::SetSocialKey(GetPlatform(), keys);
    OrvaneAuthCommon::GetOrvaneAccessToken(shared_from_this(), std::move(done));
}

}  // namespace orvane
