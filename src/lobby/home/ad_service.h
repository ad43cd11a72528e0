#pragma once

#include <functional>
#include <string>

#include "engine/platform/platform.h"
#include "net/packets/core/enumeration.h"

namespace lobby {

ENUM(AdShowState, int, ContentOpened = 0, ContentClosed = 1, ImpressionRecorded = 2, Clicked = 3,
     ContentFailed = 4, Paid = 5, Reward = 6)

// The player's allowance of rewarded adverts.
struct AdInfo {
    bool AdAvailable = false;
    int ReasonCode = 0;
    int RemainingCount = 0;
};

// Who shows rewarded adverts, and the partner's station for them. Only phones have any: everywhere else all
// of it fails, and says so. Answers come once, a shown advert reports each state.
class AdService {
public:
    using Text = const std::string&;

    static AdService& Native();
    virtual ~AdService() = default;

    virtual void Initialize(std::function<void(bool ready, Text message)> done);
    virtual void GetAdRewardInfo(Text unit, std::function<void(bool known, Text message)> done);
    virtual void GetAdInfo(Text unit, std::function<void(const AdInfo* info, Text message)> done);
    virtual void LoadRewardedAds(Text unit, std::function<void(bool loaded, Text message)> done);
    virtual void ShowRewardedAds(std::function<void(AdShowState state, Text message)> changed);
    virtual bool OpenVideoStation() { return false; }
};

}  // namespace lobby
