#pragma once

#include <deque>

#include "engine/data/json.h"

namespace sandbox {

// The latest logs and telemetry of all clients, oldest first: world.parts.Get<Reports>().
struct Reports {
    static constexpr size_t kMostKept = 1000;  // of each kind
    // What a client must have from the list of addresses to be heard.
    static constexpr std::string_view kLogKey = "sandbox-logs", kTelemetryKey = "sandbox-telemetry";

    std::deque<engine::Json> sdk_logs, game_logs, telemetry;
};

}  // namespace sandbox
