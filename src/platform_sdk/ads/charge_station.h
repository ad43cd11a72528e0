#pragma once
#include "platform_sdk/core/result.h"

namespace orvane {

struct VideoChargeStationLaunchForm {
    std::string Mode;
};
struct InitializeChargeStationForm : VideoChargeStationLaunchForm {
    std::string ChargeStationId, UserId;
};
struct ChargeStationLaunchForm : InitializeChargeStationForm {
    std::string LumbraUserId, Sex;
    int Age = 0;
};

// Opens the partner's pages on which players earn its currency by watching adverts. They belong to the
// partner's own Android library, which says nothing of what happens there.
class LumbraAdChargeStationLauncher {
public:
    static constexpr const char *MODE_LOAL = "local", *MODE_DEV = "dev", *MODE_QA = "qa", *MODE_PROD = "prod";
    static constexpr const char *CHARGE_STATION_GOSTOP = "gostop", *CHARGE_STATION_POKER_CHIP = "poker_chip",
                                *CHARGE_STATION_PARTNER_COIN = "coin", *VIDOE_GOSTOP = "video_gostop",
                                *VIDEO_POKER = "video_poker", *VIDEO_HOLDEM = "video_holdem";

    // A failure says what the form lacks, or that the library isn't there.
    static Result initializeChargeStation(const InitializeChargeStationForm& form);
    static Result Launch(const ChargeStationLaunchForm& form);
    static Result LaunchVideoAdChargeStation(const VideoChargeStationLaunchForm& form);
};

}  // namespace orvane
