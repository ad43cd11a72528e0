// What the sign-in answers, and the records of its replies.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/json.h"
#include "platform_sdk/auth/platforms.h"
#include "platform_sdk/core/result.h"

namespace orvane {

struct RestReply;

// One secret of a provider. The numbers are stored nowhere, the names are.
ENUM(TokenType, std::int32_t, AccessToken = 0, IdToken = 1, userId = 2, OrvaneAccessToken = 3,
     OrvaneRefreshToken = 4, RefreshToken = 5)

// Why an account can't be used now.
struct RestrictData {
    std::string PID;
    std::int64_t RemainTimeForUnlock = 0;  // seconds
    std::int64_t RegistrationDate = 0;
};

struct CertFailData {
    std::string failKey;
};

// An account linked to the player.
struct ProviderInfo {
    AuthPlatform Provider = AuthPlatform::None;
    std::string Id, OS, RegDate;
};

// The account that already owns a provider: with its keys one can sign in to it.
struct AlreadyLoginAccountData {
    orvane::Platform Platform = orvane::Platform::None;
    std::map<TokenType, std::string> LoginKeyDic;
};

struct AuthResult : Result {
    using Result::Result;
    std::optional<orvane::RestrictData> RestrictData;
};

struct LinkResult : AuthResult {
    using AuthResult::AuthResult;
    std::optional<orvane::AlreadyLoginAccountData> AlreadyLoginAccountData;
};

struct ProviderInfoResult : AuthResult {
    using AuthResult::AuthResult;
    std::vector<ProviderInfo> ProviderInfoList;
};

struct SMSCertResult : AuthResult {
    using AuthResult::AuthResult;
    std::string SmsVerifyToken;
    std::optional<orvane::CertFailData> CertFailData;
};

// --- What the partner's account services answer

ENUM(OristelBindType, std::int32_t, None = 0, Oristel = 1, Facebook = 3, Google = 6, Guest = 17, Apple = 24)

struct OristelLinkResult : AuthResult {
    using AuthResult::AuthResult;
};

struct OristelDeleteUserResult : Result {
    using Result::Result;
    std::string DeleteDate, EndDeleteDate;
    std::string ToString() const override;
};

struct OristelCheckBindResult : Result {
    using Result::Result;
    OristelBindType BindType = OristelBindType::None;
    std::string ToString() const override;
};

// --- Replies

// The reply to a sign-in and to a link.
struct OrvaneLoginResult {
    std::string PID, AccessToken, OrvaneAccessToken, OrvaneRefreshToken;
    bool signed_up = false;  // the account is new

    static OrvaneLoginResult Read(const engine::Json& reply);
};

// Entries that lack a member are left out. Nothing when the reply holds no list.
std::optional<std::vector<ProviderInfo>> ReadProviderInfos(const engine::Json& reply);

// A call that failed, with what the service said beside the code.
struct OrvaneFailResult : Result {
    using Result::Result;
    std::optional<orvane::RestrictData> RestrictData;
    std::optional<orvane::CertFailData> CertFailData;
    bool refused = false;  // the service has understood the request, and said no

    static OrvaneFailResult Read(const RestReply& reply);

    template <class Answered>
    Answered WithRestriction() const {
        auto failure = FailureAs<Answered>(*this);
        failure.RestrictData = RestrictData;
        return failure;
    }
};

}  // namespace orvane
