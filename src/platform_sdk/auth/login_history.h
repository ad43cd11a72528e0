// The accounts that signed in on this device, newest first. Only those that signed in through a page: the
// others' providers remember them.
#pragma once
#include <string>
#include <vector>

#include "platform_sdk/auth/platforms.h"

namespace orvane {

struct UserInfo;

struct LoginHistoryData {
    orvane::AuthPlatform AuthPlatform = orvane::AuthPlatform::None;
    std::string PID, OrvaneAccessToken, OrvaneRefreshToken;
    std::string LoginDateUTC;  // "yyyy-MM-dd HH:mm:ss"
};

class LoginHistory {
public:
    using List = std::vector<LoginHistoryData>;

    static List Load();
    static void Add(const UserInfo& user, bool delete_same_player);
    static void RemovePlayer(const std::string& pid);
    static void RemoveToken(const std::string& access_token);
    static void Clear();
};

}  // namespace orvane
