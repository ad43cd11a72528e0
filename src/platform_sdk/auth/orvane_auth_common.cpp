#include "platform_sdk/auth/orvane_auth_common.h"

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "engine/data/text.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/log/default_log_data.h"
#include "platform_sdk/log/ov_log.h"

namespace orvane {
namespace {

using engine::Json;
using engine::MemberText;

constexpr int kRetries = 2;
constexpr std::string_view kAccount = "pid accessToken orvaneAccessToken refreshToken";

constexpr RestCall kAuthorize{.method = "POST",
                              .path = "/Auth/v3/Authorize/{title}/{0}",
                              .retries = kRetries,
                              .needs = "authorizationCode",
                              .errors = kAuthErrors};
constexpr RestCall kToken{.method = "POST",
                          .path = "/Auth/v3/Token/{title}",
                          .retries = kRetries,
                          .says_language = true,
                          .needs = kAccount,
                          .errors = kAuthErrors};
constexpr RestCall kRevoke{.method = "DELETE",
                           .path = "/Auth/v3/Token/Revoke",
                           .token = Token::Sdk,
                           .retries = kRetries,
                           .errors = kAuthErrors};
constexpr RestCall kLink{.method = "POST",
                         .path = "/Auth/v3/LinkAccounts/{title}/{pid}/{0}",
                         .token = Token::Sdk,
                         .retries = kRetries,
                         .says_language = true,
                         .needs = kAccount,
                         .errors = kAuthErrors};
constexpr RestCall kUnlink{.method = "DELETE",
                           .path = "/Auth/v3/LinkAccounts/{title}/{pid}",
                           .token = Token::Sdk,
                           .retries = kRetries,
                           .says_language = true,
                           .errors = kAuthErrors};
constexpr RestCall kProviders{.method = "GET",
                              .path = "/Auth/v3/LinkAccounts/{title}/{pid}?SearchOption={0}",
                              .token = Token::Sdk,
                              .retries = kRetries,
                              .needs = "linkedInfo",
                              .errors = kAuthErrors};

using Auth = OrvaneAuthCommon::Auth;

// Only its digest goes out with the first request; the second one proves by it that both come from here.
struct CodeVerifier {
    std::string text;
    std::string Challenge() const { return engine::ToBase64Url(engine::Sha256(text)); }

    static CodeVerifier New() {
        constexpr std::string_view kLetters =
            "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ123456789-._~";
        constexpr size_t kLength = 16, kFair = 256 / kLetters.size() * kLetters.size();
        CodeVerifier verifier;
        while (verifier.text.size() < kLength) {
            const auto byte = static_cast<uint8_t>(engine::RandomBytes(1)[0]);
            if (byte < kFair) verifier.text += kLetters[byte % kLetters.size()];
        }
        return verifier;
    }
};

std::string Lower(std::string_view name) { return engine::FoldCase(name); }

const std::string& Title() { return OVUtils::OrvaneSettings().TitleId; }

// The linked accounts come afterwards. That they don't, fails nothing.
void LoadProviders(std::function<void()> done) {
    OVAuth::GetProviderInfo(ProviderSearchType::All,
                            [done = std::move(done)](const ProviderInfoResult& result) {
                                if (OV::IsLoggedIn())
                                    OV::Instance().UserInfo->providerInfoList = result.ProviderInfoList;
                                done();
                            });
}

std::string ProviderId(AuthPlatform provider) {
    const ProviderInfo* info =
        OV::IsLoggedIn() ? OV::Instance().UserInfo->GetProviderInfo(provider) : nullptr;
    return info ? info->Id : "";
}

void KeepAccount(Platform channel, const OrvaneLoginResult& account) {
    OV::CreateUserInfo(channel, account);
    LoginKeyStore::SaveOVLoginTokens(channel, account.OrvaneAccessToken, account.OrvaneRefreshToken);
    OrvaneDefaultLogData::SetLogProviderCode(channel);
}

void OnSuccessLogin(Platform channel, const OrvaneLoginResult& account, Callback<AuthResult> done) {
    if (account.signed_up) {
        OVLog::SendOrvaneLog("orvane_account", "check", {{"check_type", "1"}, {"gamecode", Title()}});
        if (channel == Platform::Guest) LoginKeyStore::SaveGuestKey(account.OrvaneRefreshToken);
    }
    KeepAccount(channel, account);
    LoginHistory::RemovePlayer(account.PID);
    LoadProviders([channel, pid = account.PID, done = std::move(done)] {
        OVLog::SendOrvaneLog("orvane_account", "login",
                             {{"channel_type", std::int32_t(channel)},
                              {"channel_userid", ProviderId(ConvertToAuthPlatform(channel))},
                              {"userid", pid},
                              {"gamecode", Title()}});
        Answer(done, AuthResult());
    });
}

// What the service refused is of no use any more. After a lost connection everything stays.
template <class Answered>
void OnFailed(API api, const BaseAuth& auth, const RestReply& reply, const Callback<Answered>& done,
              Answered failure) {
    if (reply.refused) LoginKeyStore::RemoveSocialKey(auth.GetPlatform());
    OrvaneAuthCommon::LogFailure(api, auth, failure);
    Answer(done, failure);
}

void ChangeCodeIntoTokens(const Auth& auth, const char* grant, const CodeVerifier& verifier, const Json& code,
                          Callback<AuthResult> done) {
    const Json body = {{"CodeVerifier", verifier.text},
                       {"AuthorizationCode", MemberText(code, "authorizationCode")},
                       {"GrantType", grant},
                       {"Platform", auth->GetPlatformType()},
                       {"CountryCode", OVLocale::GeoCountryCode()}};
    Send(kToken, {.body = body}, [auth, done = std::move(done)](const RestReply& reply) {
        if (!reply.Result.IsSuccess())
            return OnFailed(API::Login, *auth, reply, done, FailureOf<AuthResult>(reply));
        OnSuccessLogin(auth->GetPlatform(), OrvaneLoginResult::Read(reply.json), done);
    });
}

}  // namespace

void OrvaneAuthCommon::GetOrvaneAccessToken(Auth auth, Callback<AuthResult> done) {
    const CodeVerifier verifier = CodeVerifier::New();
    RestArguments arguments{.path_parts = {Lower(packets::ToText(auth->GetProvider()))},
                            .body = auth->CreateAPIBody(API::Login)};
    arguments.body["CodeChallenge"] = verifier.Challenge();
    Send(kAuthorize, std::move(arguments), [auth, verifier, done = std::move(done)](const RestReply& reply) {
        if (!reply.Result.IsSuccess())
            return OnFailed(API::Login, *auth, reply, done, FailureOf<AuthResult>(reply));
        ChangeCodeIntoTokens(auth, "access_token", verifier, reply.json, done);
    });
}

void OrvaneAuthCommon::RefreshAccessToken(Auth auth, std::string access_token, std::string refresh_token,
                                          Callback<AuthResult> done) {
    const CodeVerifier verifier = CodeVerifier::New();
    const Json body = {{"CodeChallenge", verifier.Challenge()},
                       {"Platform", auth->GetPlatformType()},
                       {"RefreshToken", refresh_token}};
    RestArguments arguments{.path_parts = {"RefreshToken"}, .body = body};
    arguments.headers = {{"Authorization", "Bearer " + access_token}};
    Send(kAuthorize, std::move(arguments),
         [auth, access_token, verifier, done = std::move(done)](const RestReply& reply) {
             if (reply.Result.IsSuccess())
                 return ChangeCodeIntoTokens(auth, "refresh_token", verifier, reply.json, done);
             if (reply.refused) LoginHistory::RemoveToken(access_token);
             OnFailed(API::Login, *auth, reply, done, FailureOf<AuthResult>(reply));
         });
}

void OrvaneAuthCommon::RevokeRefreshToken(std::function<void()> done) {
    const std::string token = LoginKeyStore::GetOVRefreshToken();
    const auto finish = [done = std::move(done)](const RestReply&) {
        if (done) done();
    };
    if (token.empty()) return finish({});
    Send(kRevoke, {.body = {{"RefreshToken", token}, {"Platform", "app"}}}, finish);
}

void OrvaneAuthCommon::CallLink(Auth auth, Callback<LinkResult> done) {
    RestArguments arguments{.path_parts = {auth->GetLinkProviderName()},
                            .body = auth->CreateAPIBody(API::Link)};
    Send(kLink, std::move(arguments), [auth, done = std::move(done)](const RestReply& reply) {
        const Platform channel = auth->GetPlatform();
        if (!reply.Result.IsSuccess()) {
            auto failure = FailureOf<LinkResult>(reply);
            // With the keys, which are removed next, the caller can change to that account.
            if (failure.errorCode == std::int32_t(ErrorCode::AlreadyLinkedAnotherAccount))
                failure.AlreadyLoginAccountData = {channel, LoginKeyStore::CopySocialKey(channel)};
            return OnFailed(API::Link, *auth, reply, done, failure);
        }
        KeepAccount(channel, OrvaneLoginResult::Read(reply.json));
        LoadProviders([channel, done] {
            OVLog::SendOrvaneLog("orvane_account", "link_account",
                                 {{"channel_type", std::int32_t(channel)},
                                  {"channel_userid", ProviderId(ConvertToAuthPlatform(channel))},
                                  {"gamecode", Title()}});
            Answer(done, LinkResult());
        });
    });
}

void OrvaneAuthCommon::CallUnlink(Auth auth, Callback<LinkResult> done) {
    Send(
        kUnlink, {.body = auth->CreateAPIBody(API::Unlink)},
        [auth, done = std::move(done)](const RestReply& reply) {
            if (!reply.Result.IsSuccess())
                return OnFailed(API::Unlink, *auth, reply, done, FailureOf<LinkResult>(reply));
            LoginKeyStore::RemoveSocialKey(auth->GetPlatform());
            const std::string id = ProviderId(auth->GetProvider());
            LoadProviders([channel = auth->GetPlatform(), id, done] {
                OVLog::SendOrvaneLog(
                    "orvane_account", "unlink_account",
                    {{"channel_type", std::int32_t(channel)}, {"channel_userid", id}, {"gamecode", Title()}});
                Answer(done, LinkResult());
            });
        });
}

void OrvaneAuthCommon::CallGetProviderInfo(ProviderSearchType which, Callback<ProviderInfoResult> done) {
    Send(kProviders, {.path_parts = {Lower(packets::ToText(which))}},
         [done = std::move(done)](const RestReply& reply) {
             if (!reply.Result.IsSuccess()) return Answer(done, FailureOf<ProviderInfoResult>(reply));
             ProviderInfoResult result;
             result.ProviderInfoList = ReadProviderInfos(reply.json);
             Answer(done, result);
         });
}

void OrvaneAuthCommon::LogFailure(API api, const BaseAuth& auth, const Result& result,
                                  std::optional<bool> cancelled) {
    constexpr const char* kDetails[] = {"login_fail", "link_fail", "unlink_fail"};
    Json fields = {{"channel_type", packets::ToText(auth.GetPlatform())},
                   {"code", packets::ToText(ErrorCode(result.errorCode))},
                   {"message", result.message},
                   {"gamecode", Title()}};
    if (cancelled) fields["isCancelled"] = *cancelled;
    OVLog::SendOrvaneLog("orvane_account", kDetails[size_t(api)], fields);
}

}  // namespace orvane
