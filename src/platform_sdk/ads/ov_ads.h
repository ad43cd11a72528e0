// Rewarded adverts. The service says how many the player may watch, and grants the reward itself once the
// advertising network has confirmed to it that an advert was seen; here it is only shown.
//
// AdMob is the only network. Each answer comes once, with a message where something went wrong; a shown
// advert reports each of its states.
#pragma once
#include <functional>
#include <string>

#include "platform_sdk/core/result.h"

namespace orvane {

ENUM(AdShowState, std::int32_t, ContentOpened = 0, ContentClosed = 1, ImpressionRecorded = 2, Clicked = 3,
     ContentFailed = 4, Paid = 5, Reward = 6)

struct AdRewardInfo {
    std::string adUnit;
    std::int32_t maxWatchNumber = 0, minRewardAmount = 0, maxRewardAmount = 0;
};

// The player's allowance.
struct AdInfo {
    bool AdAvailable = false;
    ErrorCode ReasonCode = ErrorCode::None;  // RequestTooFast, ReachedMaxRequest: why not
    std::string LastReward;
    std::int32_t RemainingCount = 0;
    std::string RemainingTime;
};

struct ConfirmedAdRewardInfo {
    std::int32_t amount = 0;
    std::string rewardType;
};

class OVAds {
public:
    using Text = const std::string&;
    using Done = std::function<void(bool worked, Text message)>;
    template <class Info>
    using Told = std::function<void(const Info* info, Text message)>;  // null: with the reason

    static void Initialize(Done done);
    static bool IsInitialized();
    static void SetTestMode();               // this device gets test adverts
    static const std::string& GetAdToken();  // of the last advert

    // --- Asked of the service. A unit is called "network/unit/place".
    static void GetAdRewardInfo(Text adUnitId, Told<AdRewardInfo> done);
    static void GetAdInfo(Text adUnitId, Told<AdInfo> done);
    static void GetConfirmedAdRewardInfo(Told<ConfirmedAdRewardInfo> done);  // for the last advert

    // --- Each advert is loaded, and shown once.
    static void LoadRewardedAds(Text adUnitId, Done done);
    static bool CanShowRewardedAds();
    static void ShowRewardedAds(std::function<void(AdShowState state, Text message)> changed);
};

}  // namespace orvane
