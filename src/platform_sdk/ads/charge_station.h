#pragma once
#include "platform_sdk/core/result.h"

namespace orvane {

// Opens the partner's pages on which players earn its currency by watching adverts. They belong to the
// partner's own Android library, which says nothing of what happens there.
class LumbraAdChargeStationLauncher {
public:
    static constexpr const char *MODE_LOAL = "local", *MODE_DEV = "dev", *MODE_QA = "qa", *MODE_PROD = "prod";
    static constexpr const char *CHARGE_STATION_GOSTOP = "gostop", *CHARGE_STATION_POKER_CHIP = "poker_chip",
                                *CHARGE_STATION_PARTNER_COIN = "coin", *VIDOE_GOSTOP = "video_gostop",
                                *VIDEO_POKER = "video_poker", *VIDEO_HOLDEM = "video_holdem";

    struct Form {
        std::string Mode, ChargeStationId, UserId;
        std::string LumbraUserId, Sex;  // these and the next for Launch only
        int Age = 0;
    };
    // A failure says what the form lacks, or that the library isn't there.
    static Result initializeChargeStation(const Form& form);
    static Result Launch(const Form& form);
    static Result LaunchVideoAdChargeStation(const Form& form);  // needs the mode alone
};

}  // namespace orvane
