/*
 * Takes in the logs and telemetry that clients send and keeps them in the world's Reports, one
 * queue for each kind. A sender must show the key that fits, in a header for logs and in a field
 * for telemetry.
 */
#include "sandbox/web/platform/reports.h"

#include "sandbox/server/world.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using List = std::deque<Json> Reports::*;

HttpReply Unheard(int status, std::string_view why) {
    return {.status = status, .body = engine::JsonText({{"success", false}, {"message", why}})};
}

HttpReply Keep(World& world, List list, Json report) {
    std::deque<Json>& kept = world.parts.Get<Reports>().*list;
    // Testing for equality is enough, as each call adds one report: the 1001st pushes out the
    // first.
    if (kept.size() == Reports::kMostKept) kept.pop_front();
    kept.push_back(std::move(report));
    return ToReply(Json{{"success", true}});
}

// It looks like a form, but nothing in it is encoded.
template <List list>
HttpReply Log(const WebCall& call) {
    constexpr std::string_view kStart = "body=";
    if (call.Header("logkey") != Reports::kLogKey) return Unheard(401, "Invalid log key");
    const std::string& body = call.request.body;
    // Read from the raw body, because decoding it as a form would turn each "+" inside the JSON
    // into a space.
    Json log = body.starts_with(kStart) ? engine::ReadJson(body.substr(kStart.size())) : Json();
    return log.is_object() ? Keep(call.world, list, std::move(log)) : Unheard(400, "No log");
}

HttpReply Track(const WebCall& call) {
    if (call.Text("iKey") != Reports::kTelemetryKey) return Unheard(400, "Invalid instrumentation key");
    return Keep(call.world, &Reports::telemetry, call.fields);
}

const Routes reports_rows{
    Page("POST /log/sdk", Log<&Reports::sdk_logs>),
    Page("POST /log/game", Log<&Reports::game_logs>),
    Page("POST /v2/track", Track),
};

}  // namespace
}  // namespace sandbox
