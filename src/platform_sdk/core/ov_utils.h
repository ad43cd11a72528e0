// The SDK's toolbox: what the start-up fetched, and small services.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform_sdk/core/result.h"
#include "platform_sdk/webview/web_view_types.h"

namespace orvane {

ENUM(PushPlatform, std::int32_t, Google = 0, IOS = 1, Web = 2, PC = 3, None = 100)

// What belongs to the installation of the game. The program fills it before OV::Initialize.
struct OrvaneSharedSettings {
    std::string TitleId;
    // Where the list of addresses lies, {0} being the title: three tries here, two there.
    std::string ConfigUrl, ConfigCDNUrl;
    std::string TimeServiceUrl;  // of a public service, asked when ours doesn't know the time
    std::string TelemetryUrl;    // an Application Insights host
    // Who delivers push messages to this build. A PC has nobody.
    orvane::PushPlatform PushPlatform = orvane::PushPlatform::None;
    bool EnableCustomBackground = false;  // the focus, not the pause, is logged
    bool VisibleOrvaneTraceLog = true;
    bool VisibleOrvaneTraceWarning = true;
    bool VisibleOrvaneTraceError = true;
};

struct OrvaneTimeInfo {
    std::int64_t UnixTime = 0;  // seconds
    std::string UTCTime;        // "yyyy-MM-dd HH:mm:ss"
};
struct OrvaneTimeResult : Result {
    using Result::Result;
    orvane::OrvaneTimeInfo OrvaneTimeInfo;
};

struct PromotionInfo {
    std::string title;
    int priority = -1;
    std::string url, language, gameName, gameId;
    bool isGetURl = false;

    std::string ToString() const;
};
struct PromotionResult : Result {
    using Result::Result;
    std::vector<PromotionInfo> PromotionInfoList;
};

struct GalleryResult : Result {
    using Result::Result;
    std::string ImagePath;  // of a copy that is ours: delete it after use
    std::string ToString() const override;
};

class OVUtils {
public:
    static constexpr const char* kKitName = "OrvaneCoreKit";
    static constexpr const char* kVersion = "3.4.0.7";

    static OrvaneSharedSettings& OrvaneSettings();

    // --- Fetched by the start-up
    // Of the lobby link: Base64 of hexadecimal text. Held in memory only.
    static const std::string& EncKey();
    static const std::string& IVKey();
    static const std::string& FerrowLogKey();
    static const std::string& ProjectName();
    static const std::string& LumBraOpenClientID();
    static std::string GetLocalIPAddress() { return "172.0.0.1"; }  // the real one is nobody's business
    static const std::string& IP();  // the player's address as the service sees it

    // --- The steps of the start-up
    static void GetGeoInfo(std::function<void()> done);
    static void LoadSecretKey(Callback<Result> done);
    static void LoadUrlList(Callback<Result> done);  // and then both of the above

    static std::string DeviceUniqueIdentifier();
    // Of a desktop: a digest of its network card's address, or else the id above.
    static std::string GetUWPDeviceUniqueIdentifier();
    static std::string GetPlatformADID();  // for advertisers

    static void GetOrvaneTime(Callback<OrvaneTimeResult> done);
    static void GetWorldOrgTime(Callback<OrvaneTimeResult> done);  // of a public service
    // Without an id: all that run now.
    static void GetPromotionInfo(WebViewLocaleCode locale, const std::string& promotion_id,
                                 Callback<PromotionResult> done);
    static void GetImageFromGallery(bool enable_crop, Callback<GalleryResult> done);

    // The player has seen the page that explains the app's rights.
    static void SetAccessAuthorized();
    static bool IsAccessAuthorized();

    // --- Trace lines. Secrets in them are masked.
    static void OrvaneDebug(std::string_view text);
    static void OrvaneWarning(std::string_view text);
    static void OrvaneError(std::string_view text);
};

}  // namespace orvane
