#include "platform_sdk/auth/orvane_auth_common.h"

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "engine/data/text.h"
#include "platform_sdk/auth/login_key_store.h"
#include "platform_sdk/core/kept.h"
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

// While a request is under way the player may sign out, or the SDK start anew.
bool IsSignedIn(const std::string& pid) { return OV::IsLoggedIn() && OV::Instance().UserInfo->pid == pid; }

std::vector<ProviderInfo>& Providers() { return OV::Instance().UserInfo->providerInfoList; }

// The linked accounts come afterwards. That they don't, fails nothing, and what is known of them stays.
void LoadProviders(const std::string& pid, std::function<void()> done) {
    if (!IsSignedIn(pid)) return done();
    OVAuth::GetProviderInfo(ProviderSearchType::All,
                            [pid, done = std::move(done)](const ProviderInfoResult& result) {
                                if (result.IsSuccess() && IsSignedIn(pid))
                                    Providers() = result.ProviderInfoList;
                                done();
                            });
}

// Who hears of a success goes on to read the player's record.
template <class Answered>
void AnswerSignedIn(const Callback<Answered>& done) {
    if (!OV::IsLoggedIn()) return Refuse(done, ErrorCode::LoginBeforeCallThisFunction);
    Answer(done, Answered());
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

// The same player as before: his linked accounts stay known.
void KeepTokens(Platform channel, const OrvaneLoginResult& account) {
    std::vector<ProviderInfo> known = Providers();
    KeepAccount(channel, account);
    Providers() = std::move(known);
}

void OnSuccessLogin(Platform channel, const OrvaneLoginResult& account, Callback<AuthResult> done) {
    if (account.signed_up) {
        OVLog::SendOrvaneLog("orvane_account", "check", {{"check_type", "1"}, {"gamecode", Title()}});
        if (channel == Platform::Guest) LoginKeyStore::SaveGuestKey(account.OrvaneRefreshToken);
    }
    // A guest's weren't made. By any other way in, he has found his account.
    if (channel == Platform::Guest || LoginKeyStore::HasUnansweredLinks(account.PID))
        LoginKeyStore::SetUnansweredLinks(account.PID, {});
    KeepAccount(channel, account);
    LoginHistory::RemovePlayer(account.PID);
    LoadProviders(account.PID, [channel, pid = account.PID, done = std::move(done)] {
        OVLog::SendOrvaneLog("orvane_account", "login",
                             {{"channel_type", std::int32_t(channel)},
                              {"channel_userid", ProviderId(ConvertToAuthPlatform(channel))},
                              {"userid", pid},
                              {"gamecode", Title()}});
        AnswerSignedIn(done);
    });
}

void LogLink(const char* detail, Platform channel, const std::string& provider_id,
             Callback<LogResult> done = {}) {
    OVLog::SendOrvaneLog(
        "orvane_account", detail,
        {{"channel_type", std::int32_t(channel)}, {"channel_userid", provider_id}, {"gamecode", Title()}},
        std::move(done));
}

void OnSuccessLink(const BaseAuth& auth, const OrvaneLoginResult& account, Callback<LinkResult> done) {
    const AuthPlatform provider = auth.GetProvider();
    if (!OV::Instance().UserInfo->ContainsProvider(provider)) Providers().emplace_back().Provider = provider;
    KeepTokens(auth.GetPlatform(), account);
    if (LoginKeyStore::HasUnansweredLinks(account.PID)) LoginKeyStore::SetUnansweredLinks(account.PID, {});
    LoadProviders(account.PID, [channel = auth.GetPlatform(), provider, done = std::move(done)] {
        LogLink("link_account", channel, ProviderId(provider),
                [](const LogResult& logged) { OVUtils::OrvaneDebug(logged.ToString()); });
        AnswerSignedIn(done);
    });
}

// Answers whether it wasn't noted yet.
bool NoteLink(const BaseAuth& auth) {
    std::vector<AuthPlatform> unanswered = LoginKeyStore::GetUnansweredLinks();
    if (std::ranges::count(unanswered, auth.GetProvider()) > 0) return false;
    unanswered.push_back(auth.GetProvider());
    LoginKeyStore::SetUnansweredLinks(auth.GetPlayer(), unanswered);
    return true;
}

void ForgetLink(const BaseAuth& auth) {
    if (!LoginKeyStore::HasUnansweredLinks(auth.GetPlayer())) return;
    std::vector<AuthPlatform> unanswered = LoginKeyStore::GetUnansweredLinks();
    std::erase(unanswered, auth.GetProvider());
    LoginKeyStore::SetUnansweredLinks(auth.GetPlayer(), unanswered);
}

bool IsGuest(const std::string& pid) {
    return IsSignedIn(pid) && OV::Instance().UserInfo->AccessPlatform == Platform::Guest;
}

// The answer to an earlier request was lost. No new tokens come now, so that the next start may ask the
// player to sign in: then he chooses the account, since the one of this time needn't be the linked one.
void OnLinkedBefore(BaseAuth& auth, const Callback<LinkResult>& done) {
    auth.Logout();
    const UserInfo& user = *OV::Instance().UserInfo;
    const OrvaneLoginResult account{.PID = user.pid,
                                    .AccessToken = user.AccessToken,
                                    .OrvaneAccessToken = user.OrvaneAccessToken,
                                    .OrvaneRefreshToken = user.OrvaneRefreshToken};
    OnSuccessLink(auth, account, done);
}

void OnSuccessUnlink(const BaseAuth& auth, Callback<LinkResult> done) {
    LoginKeyStore::RemoveSocialKey(auth.GetPlatform());
    std::string id;
    if (IsSignedIn(auth.GetPlayer())) {
        id = ProviderId(auth.GetProvider());
        std::erase_if(Providers(),
                      [&](const ProviderInfo& info) { return info.Provider == auth.GetProvider(); });
    }
    LoadProviders(auth.GetPlayer(), [channel = auth.GetPlatform(), id, done = std::move(done)] {
        LogLink("unlink_account", channel, id);
        Answer(done, LinkResult());
    });
}

// What the service refused is of no use any more. After a lost connection everything stays.
void OnFailed(API api, const BaseAuth& auth, const OrvaneFailResult& failure) {
    if (failure.refused) LoginKeyStore::RemoveSocialKey(auth.GetPlatform());
    OrvaneAuthCommon::LogFailure(api, auth, failure);
}

void OnFailedLink(API api, const BaseAuth& auth, const RestReply& reply, const Callback<LinkResult>& done) {
    const auto failure = OrvaneFailResult::Read(reply);
    auto result = failure.WithRestriction<LinkResult>();
    // With the keys, which are removed next, the caller can change to that account.
    if (api == API::Link && failure.errorCode == std::int32_t(ErrorCode::AlreadyLinkedAnotherAccount))
        result.AlreadyLoginAccountData = {auth.GetPlatform(),
                                          LoginKeyStore::CopySocialKey(auth.GetPlatform())};
    OnFailed(api, auth, failure);
    Answer(done, result);
}

// The two requests of a sign-in: for a code, and with that for the tokens.
struct Exchange {
    Auth auth;
    Callback<AuthResult> done;
    std::optional<std::string> renewed = {};  // the access token of the earlier sign-in, if it goes by one
    bool is_signed_in = false;                // and stays so: only the tokens are new
    CodeVerifier verifier = CodeVerifier::New();

    void AskForCodeAgain(const std::string& refresh_token) const {
        AskForCode({.path_parts = {"RefreshToken"},
                    .body = {{"CodeChallenge", verifier.Challenge()},
                             {"Platform", auth->GetPlatformType()},
                             {"RefreshToken", refresh_token}},
                    .headers = {{"Authorization", "Bearer " + *renewed}}});
    }

    void AskForCode(RestArguments arguments) const {
        Ask(kAuthorize, std::move(arguments),
            [*this](const Json& json) { AskForTokens(MemberText(json, "authorizationCode")); });
    }

    void AskForTokens(const std::string& code) const {
        const Json body = {{"CodeVerifier", verifier.text},
                           {"AuthorizationCode", code},
                           {"GrantType", renewed ? "refresh_token" : "access_token"},
                           {"Platform", auth->GetPlatformType()},
                           {"CountryCode", OVLocale::GeoCountryCode()}};
        Ask(kToken, {.body = body}, [*this](const Json& json) {
            const auto account = OrvaneLoginResult::Read(json);
            if (!is_signed_in) return OnSuccessLogin(auth->GetPlatform(), account, done);
            KeepTokens(auth->GetPlatform(), account);
            Answer(done, AuthResult());
        });
    }

    void Ask(const RestCall& call, RestArguments arguments, std::function<void(const Json&)> go_on) const {
        Send(call, std::move(arguments), [*this, go_on = std::move(go_on)](const RestReply& reply) {
            if (!auth->IsNewestSignIn()) return Refuse(done, ErrorCode::LoginBeforeCallThisFunction);
            if (!reply.Result.IsSuccess()) return OnFailedLogin(reply);
            go_on(reply.json);
        });
    }

    void OnFailedLogin(const RestReply& reply) const {
        const auto failure = OrvaneFailResult::Read(reply);
        if (is_signed_in) return Answer(done, failure.WithRestriction<AuthResult>());
        if (failure.refused && renewed) LoginHistory::RemoveToken(*renewed);
        OnFailed(API::Login, *auth, failure);
        Answer(done, failure.WithRestriction<AuthResult>());
    }
};

// Several calls may fail of the same old token. One request brings the new ones for all.
struct Renewal {
    std::vector<std::function<void()>> waiting;
};

}  // namespace

void OrvaneAuthCommon::GetOrvaneAccessToken(Auth auth, Callback<AuthResult> done) {
    const Exchange exchange{auth, std::move(done)};
    Json body = auth->CreateAPIBody(API::Login);
    body["CodeChallenge"] = exchange.verifier.Challenge();
    exchange.AskForCode({.path_parts = {Lower(packets::ToText(auth->GetProvider()))}, .body = body});
}

void OrvaneAuthCommon::RefreshAccessToken(Auth auth, std::string access_token, std::string refresh_token,
                                          Callback<AuthResult> done) {
    Exchange{auth, std::move(done), access_token}.AskForCodeAgain(refresh_token);
}

void OrvaneAuthCommon::RenewTokens(std::function<void()> done) {
    const auto auth = OV::IsLoggedIn()
                          ? BaseAuth::Make(ChannelOnThisDevice(OV::Instance().UserInfo->AccessPlatform))
                          : nullptr;
    if (!auth) return done();
    std::vector<std::function<void()>>& waiting = Kept<Renewal>().waiting;
    waiting.push_back(std::move(done));
    if (waiting.size() > 1) return;
    const auto tell_all = [](const AuthResult&) {
        for (const auto& go_on : std::exchange(Kept<Renewal>().waiting, {})) go_on();
    };
    const UserInfo& user = *OV::Instance().UserInfo;
    Exchange{auth, tell_all, user.OrvaneAccessToken, true}.AskForCodeAgain(user.OrvaneRefreshToken);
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
    // The provider must not go to whoever signed in meanwhile, nor the reply sign in again who has left.
    const auto give_up = [auth, done] {
        LoginKeyStore::RemoveSocialKey(auth->GetPlatform());
        Refuse(done, ErrorCode::LoginBeforeCallThisFunction);
    };
    if (!IsSignedIn(auth->GetPlayer())) return give_up();
    RestArguments arguments{.path_parts = {auth->GetLinkProviderName()},
                            .body = auth->CreateAPIBody(API::Link)};
    const bool is_noted = IsGuest(auth->GetPlayer()) && NoteLink(*auth);
    Send(kLink, std::move(arguments), [auth, done, give_up, is_noted](const RestReply& reply) {
        const bool is_linked = reply.Result.errorCode == std::int32_t(ErrorCode::AlreadyLinkedAccount);
        if (is_linked && IsGuest(auth->GetPlayer())) return OnLinkedBefore(*auth, done);
        if (reply.refused && is_noted) ForgetLink(*auth);
        if (!reply.Result.IsSuccess()) return OnFailedLink(API::Link, *auth, reply, done);
        if (!IsSignedIn(auth->GetPlayer())) return give_up();
        OnSuccessLink(*auth, OrvaneLoginResult::Read(reply.json), done);
    });
}

void OrvaneAuthCommon::CallUnlink(Auth auth, Callback<LinkResult> done) {
    Send(kUnlink, {.body = auth->CreateAPIBody(API::Unlink)},
         [auth, done = std::move(done)](const RestReply& reply) {
             if (!reply.Result.IsSuccess()) return OnFailedLink(API::Unlink, *auth, reply, done);
             OnSuccessUnlink(*auth, done);
         });
}

void OrvaneAuthCommon::CallGetProviderInfo(ProviderSearchType which, Callback<ProviderInfoResult> done) {
    Send(kProviders, {.path_parts = {Lower(packets::ToText(which))}},
         [done = std::move(done)](const RestReply& reply) {
             if (!reply.Result.IsSuccess())
                 return Answer(done, FailureAs<ProviderInfoResult>(OrvaneFailResult::Read(reply)));
             // Nonsense isn't an empty list: that would make a guest of the player.
             auto list = ReadProviderInfos(reply.json);
             if (!list)
                 return Answer<ProviderInfoResult>(
                     done, {std::int32_t(ErrorCode::ParsingError), "linkedInfo is no list"});
             ProviderInfoResult result;
             result.ProviderInfoList = std::move(*list);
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
    if (cancelled) {
        fields["code"] = result.errorCode;
        fields["isCancelled"] = *cancelled;
    }
    OVLog::SendOrvaneLog("orvane_account", kDetails[size_t(api)], fields);
}

}  // namespace orvane
