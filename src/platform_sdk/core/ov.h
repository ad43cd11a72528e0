// Where the SDK starts.
//
//     const OrvaneSettings settings{.downloadPlatform = DownloadPlatform::APK, .zone = Zone::REAL};
//     OV::Initialize(settings, [](const OrvaneInitResult& result) { ... });
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "platform_sdk/auth/auth_results.h"
#include "platform_sdk/core/result.h"

namespace orvane {

ENUM(DownloadPlatform, std::int32_t, GooglePlay = 0, AppStore = 1, OneStore = 2, Portal = 3, APK = 4,
     MSStore = 5, None = 100)
ENUM(Zone, std::int32_t, QA = 0, REAL = 1, DEV = 2, REVIEW = 3)

struct OrvaneSettings {
    DownloadPlatform downloadPlatform = DownloadPlatform::None;
    std::string packageName = "Local";
    Zone zone = Zone::DEV;  // in REAL no request is traced
    bool bEnableAutoLogin = true;
};

// The signed-in player.
struct UserInfo {
    std::string pid;
    Platform AccessPlatform = Platform::None;
    std::string AccessToken;  // of the service; most calls about the player carry it
    std::string OrvaneAccessToken, OrvaneRefreshToken;
    std::vector<ProviderInfo> providerInfoList;

    bool IsGuest() const { return providerInfoList.empty(); }
    // None when that provider isn't linked.
    const ProviderInfo* GetProviderInfo(AuthPlatform provider) const;
    bool ContainsProvider(AuthPlatform provider) const { return GetProviderInfo(provider) != nullptr; }
};

struct OrvaneInitResult : Result {
    using Result::Result;
    std::optional<orvane::AuthResult> AuthResult;  // of the automatic sign-in, if it was tried
    bool IsAutoLoggedIn() const { return AuthResult && AuthResult->IsSuccess(); }
};

class OV {
public:
    // Fetches the list of addresses, the player's country and the traffic key, and signs in again. May be
    // called again after a failure.
    static void Initialize(OrvaneSettings settings, Callback<OrvaneInitResult> done);

    bool IsInitialized = false;
    std::optional<orvane::UserInfo> UserInfo;  // nothing: nobody is signed in
    OrvaneSettings Settings;

    static OV& Instance();
    static bool IsLoggedIn() { return Instance().IsInitialized && Instance().UserInfo; }
    static orvane::UserInfo& CreateUserInfo(Platform channel, const OrvaneLoginResult& reply);
};

}  // namespace orvane
