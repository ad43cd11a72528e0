// Telemetry: log events, errors of the program and the SDK's requests, one envelope each, posted one at a
// time.
#pragma once
#include <deque>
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
    // With the list of addresses, which says what to leave out. Counts once; without a key nothing is ever
    // sent.
    static void Initialize(const engine::Json& url_list);

    static void TrackEvent(OrvaneLogType type, EventLevel level, const std::string& name,
                           const std::string& detail);
    static void TrackException(const engine::LogEvent& event);
    static void TrackRequest(const OrvaneRequest& request, const engine::HttpReply& reply, double seconds,
                             int attempt);

private:
    struct Settings {
        std::string instrumentationKey;
        std::int32_t ignoreOrvaneEventFlag = 0, ignoreGameEventFlag = 0;  // bits of EventLevel
        bool ignoreWarnings = false, ignoreErrors = false, ignoreExceptions = false,
             ignoreOrvaneRequests = false;
    };
    static Settings ReadSettings(const engine::Json& url_list);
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
