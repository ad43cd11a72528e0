// Telemetry: an envelope for each log event, error of the program and request of the SDK.
#pragma once
#include <deque>
#include <optional>
#include <string>

#include "engine/base/log.h"
#include "engine/core/component.h"
#include "engine/data/json.h"
#include "engine/http/http.h"
#include "platform_sdk/log/ov_log.h"

namespace orvane {

struct OrvaneRequest;

class ApplicationInsights : public engine::Component {
public:
    // The list of addresses says what to leave out. Counts once; without a key nothing is sent.
    static void Initialize(const engine::Json& url_list);

    static void TrackEvent(OrvaneLogType type, EventLevel level, const std::string& name,
                           const std::string& detail);
    static void TrackException(const engine::LogEvent& event);
    static void TrackRequest(const OrvaneRequest& request, const engine::HttpReply& reply, double seconds,
                             int attempt);

    // In place of the device's id and that of this run. Nothing happens while telemetry is off.
    static void SetUserId(const std::string& id);
    static void SetSessionId(const std::string& id);
    static void CreateUserSession(const std::string& user_id, const std::string& session_id);

private:
    struct Settings {
        std::string instrumentationKey;
        std::int32_t ignoreOrvaneEventFlag = 0, ignoreGameEventFlag = 0;  // bits of EventLevel
        bool ignoreWarnings = false, ignoreErrors = false, ignoreExceptions = false;
        bool ignoreOrvaneRequests = false;

        std::string ToString() const;
    };
    // Nothing when they can't be read.
    static std::optional<Settings> ReadSettings(const engine::Json& url_list);
    // Nothing while telemetry is off.
    static engine::Ref<ApplicationInsights> Active();

    void Start(Settings settings);
    void SendTelemetry(const char* kind, engine::Json data);
    void Post();
    void OnPosted(const engine::HttpReply& reply);
    void Warn(const std::string& text);

    Settings settings_;
    bool initialized_ = false;
    engine::Json tags_;  // about the device and this run
    std::deque<std::string> queue_;
    bool sending_ = false;
    bool warning_ = false;  // what it logs itself must not become telemetry
};

}  // namespace orvane
