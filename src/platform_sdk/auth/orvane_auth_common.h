// What all ways to sign in have in common: the exchange with the service, and what follows from its answers.
#pragma once
#include "platform_sdk/auth/base_auth.h"
#include "platform_sdk/auth/ov_auth.h"
#include "platform_sdk/core/rest.h"

namespace orvane {

// No reply is an error of its own here.
inline constexpr RestErrors kAuthErrors{.function = ErrorCode::ERROR_ORVANE_CLIENT_AUTH,
                                        .channel = std::int32_t(Platform::None),
                                        .no_reply = std::int32_t(ErrorCode::RequestTimeout),
                                        .no_reply_text = "RequestTimeout",
                                        .traced = true};

// What is found out apart from any channel.
template <class Answered>
void Refuse(const Callback<Answered>& done, ErrorCode error, std::string message = {}) {
    Answer<Answered>(done, {kAuthErrors.function, kAuthErrors.channel, error, std::move(message)});
}

class OrvaneAuthCommon {
public:
    using Auth = std::shared_ptr<BaseAuth>;

    // Asks for a code, and changes it into the SDK's tokens. Only who asked can do that (PKCE).
    static void GetOrvaneAccessToken(Auth auth, Callback<AuthResult> done);
    // The same with the tokens of an earlier sign-in.
    static void RefreshAccessToken(Auth auth, std::string access_token, std::string refresh_token,
                                   Callback<AuthResult> done);
    // For who is signed in, once his access tokens have expired. Whatever comes of it, `done` follows.
    static void RenewTokens(std::function<void()> done);
    static void RevokeRefreshToken(std::function<void()> done);

    static void CallLink(Auth auth, Callback<LinkResult> done);
    static void CallUnlink(Auth auth, Callback<LinkResult> done);
    static void CallGetProviderInfo(ProviderSearchType which, Callback<ProviderInfoResult> done);

    // Says in the log that something failed: "login_fail" and so on. Only a provider's step can be
    // `cancelled`.
    static void LogFailure(API api, const BaseAuth& auth, const Result& result,
                           std::optional<bool> cancelled = {});
};

}  // namespace orvane
