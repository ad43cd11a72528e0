// Log events of the SDK and of the game, for the service and its telemetry.
//
//     OVLog::SendGameLog("option", "broadcast", EventLevel::VeryLow, {{"broadcast_mode", 2}});
#pragma once
#include <memory>

#include "engine/core/component.h"
#include "engine/data/json.h"
#include "platform_sdk/core/result.h"

namespace orvane {

ENUM(OrvaneLogType, std::int32_t, Orvane = 0, Project = 1)
FLAGS(EventLevel, std::int32_t, VeryLow = 1, Low = 2, Normal = 4, High = 8, VeryHigh = 16)

struct LogResult : Result {
    using Result::Result;
};

class OVLog : public engine::Component {
public:
    using Text = const std::string&;

    static void SendOrvaneLog(Text log_id, Text detail_id, const engine::Json& fields = nullptr,
                              Callback<LogResult> done = {}, EventLevel level = EventLevel::VeryLow);
    static void SendGameLog(Text log_id, Text detail_id, EventLevel level,
                            const engine::Json& fields = nullptr, Callback<LogResult> done = {});

    // A part of the SDK comes into use.
    static void SendKitLog(Text kit, Text version, engine::Json fields = nullptr);

    void OnCreated() override;

private:
    static void SendLog(OrvaneLogType type, Text log_id, Text detail_id, EventLevel level,
                        const engine::Json& fields, Callback<LogResult> done);

    std::shared_ptr<void> listening_;  // to the program's log, for its errors
};

}  // namespace orvane
