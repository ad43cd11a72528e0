// What is remembered of sign-ins between runs. All but names of providers is secret, and encrypted at rest.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform_sdk/auth/auth_results.h"

namespace orvane {

class LoginKeyStore {
public:
    using Keys = std::map<TokenType, std::string>;

    // Gets what decrypts them from the system, which may ask for a password. Answers once, whatever happens.
    static void Unlock(std::function<void()> done);

    // --- The SDK's own tokens, and the channel of the last sign-in, which also outlives signing out
    static void SaveOVLoginTokens(Platform channel, const std::string& access, const std::string& refresh);
    static void RemoveOVLoginTokens();
    static std::string GetOVAccessToken();
    static std::string GetOVRefreshToken();
    static Platform GetOVAccessProvider();

    // --- What makes this device a guest's: without it the account is lost
    static void SaveGuestKey(const std::string& key);  // a full disk may refuse it
    static std::string GetGuestKey();
    static void RemoveGuestKey();
    static bool IsGuestKeyLocked();  // there may be one, but it reads as empty now
    // To whom that guest has asked to be linked, while no answer has come. The account may have gone there
    // already.
    static void SetUnansweredLinks(const std::string& pid, const std::vector<AuthPlatform>& providers);
    static std::vector<AuthPlatform> GetUnansweredLinks();
    static bool HasUnansweredLinks(const std::string& pid);
    // What is changed inside reaches the disk together or not at all.
    static void InOneStep(const std::function<void()>& change);

    // --- The providers' tokens
    static void SetSocialKey(Platform channel, const Keys& keys);
    static std::string GetSocialKey(Platform channel, TokenType kind);
    static TokenType GetLoginTokenType(Platform channel);    // the kind that proves who signs in
    static std::string GetSocialLoginKey(Platform channel);  // the key of that kind
    static Keys CopySocialKey(Platform channel);
    static void RemoveSocialKey(Platform channel);
};

}  // namespace orvane
