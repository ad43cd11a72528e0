// The player's picture, as the service keeps it.
#pragma once
#include "platform_sdk/core/result.h"

namespace orvane {

struct ProfileResult : Result {
    using Result::Result;
    std::string ProfileUrl;  // empty when there is no picture
};

class OVProfile {
public:
    static void SetProfileImage(Callback<ProfileResult> done);  // lets the player choose one
    static void SaveProfileImage(const std::string& path, Callback<ProfileResult> done);  // the file stays
    static void LoadProfileUrl(Callback<ProfileResult> done);
};

}  // namespace orvane
