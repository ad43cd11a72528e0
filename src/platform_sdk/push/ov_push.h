// Push messages: this device's address for them, its tags, and messages to this and other players.
#pragma once
#include <functional>
#include <utility>
#include <vector>

#include "engine/data/json.h"
#include "platform_sdk/core/ov_utils.h"

namespace orvane {

ENUM(PushMode, std::int32_t, Default = 0, BigImage = 1)
ENUM(TagKeyType, std::int32_t, None = 0, LocaleCode = 1)

struct PushSetting {
    PushMode pushMode = PushMode::Default;
    std::int32_t id = 0;
    std::string title, message, imageUrl;
    std::int32_t intervalSec = 0;

    engine::Json ToDic() const;
    std::string ToString() const { return engine::JsonText(ToDic()); }
};

struct PushResult : Result {
    using Result::Result;
    std::string PushToken;
    std::pair<TagKeyType, std::string> TagInfo;
};

class OVPush {
public:
    // Registers this device for the signed-in player.
    static void Initialize(Callback<PushResult> done);
    static bool IsInitialized();
    static PushPlatform GetPushPlatform();
    static void GetPushToken(Callback<PushResult> done);

    static void SetTag(TagKeyType key, const std::string& value, Callback<PushResult> done);
    static void GetTag(TagKeyType key, Callback<PushResult> done);
    static std::string ConvertTagKeyToString(TagKeyType key);  // every key is sent as the only one there is
    static TagKeyType ConvertStringToTagKey(std::string_view text);

    // On this device, after setting.intervalSec. Answers the id to cancel it by.
    static void SendLocalPushNotification(const PushSetting& setting,
                                          std::function<void(const std::string& id)> done = {});
    static void CancelLocalPush(const std::string& id);
    static void CancelAllLocalPush();  // those sent from here; the game's own reminders stay

    // To other players.
    static void SendTargetPushNotification(const std::vector<std::string>& pids, const PushSetting& setting,
                                           Callback<PushResult> done);
};

}  // namespace orvane
