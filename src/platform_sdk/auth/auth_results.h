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

// The reply to a sign-in and to a link.
struct OrvaneLoginResult {
    std::string PID, AccessToken, OrvaneAccessToken, OrvaneRefreshToken;
    bool signed_up = false;  // the account is new

    static OrvaneLoginResult Read(const engine::Json& reply);
};

// Entries that lack a member are left out.
std::vector<ProviderInfo> ReadProviderInfos(const engine::Json& reply);

// What the service said about a refusal, beside its code.
void ReadDetails(const engine::Json& reply, AuthResult& failure);
void ReadDetails(const engine::Json& reply, SMSCertResult& failure);

}  // namespace orvane
