/*
 * Turns log events, logged warnings and errors, and the SDK's requests into JSON envelopes and
 * posts them one at a time. Nothing is recorded until Initialize has found a key and Start has
 * filled the tags; the tracking methods ask Active() first and return when it is empty. Each of
 * them gathers its own data and hands it to SendTelemetry, which adds the key and the tags and
 * puts the finished text in a queue. Post sends the front of the queue, and OnPosted goes on with
 * the next until none is left. The settings, tags, queue and flags live in the one instance that
 * engine::Service holds.
 */
#include "platform_sdk/log/application_insights.h"

#include "engine/base/crypto.h"
#include "engine/core/service.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "engine/data/text.h"
#include "engine/platform/device.h"
#include "engine/store/preferences.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/log/default_log_data.h"

namespace orvane {
namespace {

using engine::Json;

// The id that UserId makes up is stored under this name. With another name, players without a
// device id would count as new ones.
constexpr const char* kPlayerId = "ApplicationInsights.playerId";
constexpr const char* kRole = "cardroom";
constexpr size_t kLongestMessage = 32768, kLongestReply = 8191;  // characters
constexpr size_t kMostWaiting = 200;  // offline, the first errors tell more than the last

// 16 random bytes give 32 hex digits. The positions count the dashes already inserted, so they
// must go in from left to right: the result has groups of 8, 4, 4, 4 and 12 digits, 36 characters
// in all.
std::string NewGuid() {
    std::string guid = engine::ToHex(engine::RandomBytes(16));
    for (const size_t dash : {8, 13, 18, 23}) guid.insert(dash, 1, '-');
    return guid;
}

// The same at every start.
std::string UserId() {
    std::string id = OVUtils::DeviceUniqueIdentifier();
    if (id.empty()) id = engine::StoredPreferences().GetText(kPlayerId);
    // The new id is assigned within the call, so the one stored is also the one returned.
    if (id.empty()) engine::StoredPreferences().SetText(kPlayerId, id = NewGuid());
    return id;
}

// Takes the first unbroken run of letters, wherever it begins: "HP EliteBook 840" gives "HP", and
// "20XW ThinkPad" gives "XW". A model without letters is returned whole.
std::string Manufacturer(const std::string& model) {
    // The parameter is an unsigned char because std::isalpha is undefined for negative values,
    // which bytes beyond ASCII can have as plain char.
    const auto is_letter = [](unsigned char c) { return std::isalpha(c) != 0; };
    const auto begin = std::ranges::find_if(model, is_letter);
    const auto end = std::find_if_not(begin, model.end(), is_letter);
    return begin == end ? model : std::string(begin, end);
}

// "00:00:01.2500000", with days in front and without a fraction where there is none.
std::string DurationText(double seconds) {
    // Rounds once, to ten-millionths of a second, and takes all parts from that whole number, so
    // they can't disagree: 59.99999999 becomes 600,000,000 ticks and "00:01:00", not 60 seconds.
    // 90061.5 has 90061 whole seconds, which is one day and 3661 seconds, and gives
    // "1.01:01:01.5000000".
    const auto ticks = std::llround(seconds * 1e7);
    const auto whole = ticks / 10'000'000;
    std::string text = whole >= 86400 ? fmt::format("{}.", whole / 86400) : "";
    text += fmt::format("{:02}:{:02}:{:02}", whole / 3600 % 24, whole / 60 % 60, whole % 60);
    if (ticks % 10'000'000) text += fmt::format(".{:07}", ticks % 10'000'000);
    return text;
}

// "POST /Brennick/...", or all of an address that has no path.
std::string RequestName(const OrvaneRequest& request) {
    // The query goes first, so that a "/" within it can't be taken for the path. The search then
    // starts behind "://", whose own slashes would otherwise be found.
    const std::string url = WithoutQuery(request.url);
    const size_t host = url.find("://");
    const size_t path = host == url.npos ? url.npos : url.find('/', host + 3);
    return path == url.npos ? url : request.method + ' ' + url.substr(path);
}

// As an object each name stands right before its value, which is the form in which MaskSecrets
// finds what to hide. If a name comes twice, the last value stays.
Json HeadersAsJson(const engine::HttpRequest::Fields& headers) {
    Json json = Json::object();
    for (const auto& [name, value] : headers) json[name] = value;
    return json;
}

}  // namespace

// --- Configuration

std::string ApplicationInsights::Settings::ToString() const {
    return fmt::format(
        "Application Insights Setting - instrumentationKey: {}, ignoreOrvaneEventFlag: {}, "
        "ignoreGameEventFlag: {}, ignoreWarnings: {}, ignoreErrors: {}, ignoreExceptions: {}, "
        "ignoreOrvaneRequests: {}, ",
        instrumentationKey, ignoreOrvaneEventFlag, ignoreGameEventFlag, ignoreWarnings, ignoreErrors,
        ignoreExceptions, ignoreOrvaneRequests);
}

// Has three outcomes, which Initialize tells apart: settings with a key, settings with an empty
// key when the list names no telemetry at all, and nothing when the settings are there but can't
// be read.
auto ApplicationInsights::ReadSettings(const Json& url_list) -> std::optional<Settings> {
    Settings settings;
    // A key of its own stands for default settings.
    if (url_list.contains("azureAppInsightsInstrumentationKey")) {
        settings.instrumentationKey = engine::MemberText(url_list, "azureAppInsightsInstrumentationKey");
        return settings;
    }
    if (!url_list.contains("azureApplicationInsights")) return settings;
    // The member is itself a text that holds JSON, so it is parsed a second time.
    const Json json = engine::ReadJson(engine::MemberText(url_list, "azureApplicationInsights"));
    // All seven have to be taken. The first that fails stops the chain and the settings count as
    // unreadable, so telemetry doesn't start with switches that were only partly read.
    const bool readable = engine::TakeMember(json, "instrumentationKey", settings.instrumentationKey) &&
                          engine::TakeMember(json, "ignoreOrvaneEventFlag", settings.ignoreOrvaneEventFlag) &&
                          engine::TakeMember(json, "ignoreGameEventFlag", settings.ignoreGameEventFlag) &&
                          engine::TakeMember(json, "ignoreWarnings", settings.ignoreWarnings) &&
                          engine::TakeMember(json, "ignoreErrors", settings.ignoreErrors) &&
                          engine::TakeMember(json, "ignoreExceptions", settings.ignoreExceptions) &&
                          engine::TakeMember(json, "ignoreOrvaneRequests", settings.ignoreOrvaneRequests);
    return readable ? std::optional(settings) : std::nullopt;
}

// Runs with each list of addresses that is applied. Once started, further lists change nothing;
// after a failure initialized_ is still false, so the list of a later start gets another chance.
void ApplicationInsights::Initialize(const Json& url_list) {
    const auto client = engine::Service<ApplicationInsights>::Get();
    if (client->initialized_) return;
    auto settings = ReadSettings(url_list);
    if (!settings) return client->Warn("Initialize error: the telemetry settings can't be read");
    // Trimmed before the test, so that a key of blanks counts as none.
    settings->instrumentationKey = std::string(engine::Trim(settings->instrumentationKey));
    if (settings->instrumentationKey.empty())
        return client->Warn("Application Insights Instrumentation Key is required!");
    OVUtils::OrvaneDebug(settings->ToString());
    client->Start(std::move(*settings));
}

void ApplicationInsights::Start(Settings settings) {
    settings_ = std::move(settings);
    const engine::DeviceFacts device = engine::Platform<engine::Device>().Facts();
    tags_ = {{"ai.application.applicationId", OV::Instance().Settings.packageName},
             {"ai.application.ver", device.version},
             {"ai.application.build", ""},
             {"ai.device.locale", nullptr},
             {"ai.device.model", device.model},
             {"ai.device.oemName", Manufacturer(device.model)},
             {"ai.device.osVersion", device.system},
             {"ai.device.type", "Desktop"},
             {"ai.user.id", UserId()},
             {"ai.session.id", NewGuid()},
             {"ai.operation.id", NewGuid()},
             {"ai.operation.name", ""},
             {"ai.cloud.role", kRole},
             {"ai.internal.sdkVersion", OVUtils::kVersion}};
    // Set last, because Active() goes by it: no envelope can be made before the settings and tags
    // are complete.
    initialized_ = true;
    OVUtils::OrvaneDebug(fmt::format("Telemetry client appName: {} sessionId: {} user: {}", kRole,
                                     engine::MemberText(tags_, "ai.session.id"),
                                     engine::MemberText(tags_, "ai.user.id")));
}

// Changes the tag for envelopes made from now on. Those already in the queue are finished texts
// and keep the old id.
void ApplicationInsights::SetUserId(const std::string& id) {
    if (const auto client = Active()) client->tags_["ai.user.id"] = id;
}

void ApplicationInsights::SetSessionId(const std::string& id) {
    if (const auto client = Active()) client->tags_["ai.session.id"] = id;
}

void ApplicationInsights::CreateUserSession(const std::string& user_id, const std::string& session_id) {
    SetUserId(user_id);
    SetSessionId(session_id);
}

// Empty in three cases: before a successful start, after the service has refused the key, and
// while Warn is writing to the log.
engine::Ref<ApplicationInsights> ApplicationInsights::Active() {
    if (!engine::Service<ApplicationInsights>::Exists()) return {};
    const auto client = engine::Service<ApplicationInsights>::Get();
    return client && client->initialized_ && !client->warning_ ? client : nullptr;
}

// --- What is told

void ApplicationInsights::TrackEvent(OrvaneLogType type, EventLevel level, const std::string& name,
                                     const std::string& detail) {
    const auto client = Active();
    if (!client) return;
    // Only the type Orvane is judged by the SDK's own flag; any other type goes by the game's.
    const std::int32_t ignored = type == OrvaneLogType::Orvane ? client->settings_.ignoreOrvaneEventFlag
                                                               : client->settings_.ignoreGameEventFlag;
    if (Has(level, EventLevel(ignored))) return;

    Json properties = OrvaneDefaultLogData::GetApplicationInsightsStaticProperties();
    properties["LogType"] = packets::ToText(type);
    properties["EventLevel"] = packets::ToText(level);
    if (!detail.empty()) properties["detail"] = detail;
    client->SendTelemetry("EventData",
                          {{"name", name}, {"properties", properties}, {"measurements", Json::object()}});
}

// Has to run within the log call itself, on the same thread: std::current_exception() answers only
// while a handler is active there. Warnings are sorted out first, so one that is written inside a
// catch block is still a "Warning".
void ApplicationInsights::TrackException(const engine::LogEvent& event) {
    const auto client = Active();
    if (!client || event.kind == engine::LogKind::Info) return;
    const Settings& settings = client->settings_;
    // The log knows no kind for exceptions. They are the errors that are written while one is being caught.
    const auto [type, ignored] =
        event.kind == engine::LogKind::Warning ? std::pair("Warning", settings.ignoreWarnings)
        : std::current_exception()             ? std::pair("Exception", settings.ignoreExceptions)
                                               : std::pair("Error", settings.ignoreErrors);
    if (ignored) return;

    Json properties = OrvaneDefaultLogData::GetApplicationInsightsStaticProperties();
    properties["stackTrace"] = event.stack;
    // Masked first and cut afterwards, since a mask can be longer than a short value and could
    // push a text that was already cut over the limit.
    const Json exception = {{"message", engine::CutCharacters(MaskSecrets(event.text), kLongestMessage)},
                            {"typeName", type}};
    client->SendTelemetry(
        "ExceptionData",
        {{"exceptions", Json::array({exception})}, {"properties", properties}, {"problemId", ""}});
}

void ApplicationInsights::TrackRequest(const OrvaneRequest& request, const engine::HttpReply& reply,
                                       double seconds, int attempt) {
    const auto client = Active();
    if (!client || client->settings_.ignoreOrvaneRequests) return;

    Json properties = OrvaneDefaultLogData::GetApplicationInsightsStaticProperties();
    // Replies can hold credentials too, such as the EncKey and IVKey that LoadSecretKey asks for.
    // "code" stays readable here, as it names a failure in replies; in the request body below
    // MaskRequestBody hides it.
    properties["responseText"] = engine::CutCharacters(MaskSecrets(reply.body), kLongestReply);
    if (!request.headers.empty())
        properties["requestHeader"] = MaskSecrets(engine::JsonText(HeadersAsJson(request.headers)));
    if (!request.json.empty()) properties["requestBody"] = MaskRequestBody(request.json);
    if (!reply.error.empty()) properties["requestError"] = reply.error;
    // Status 0 stands for no reply at all. A 404, for example, is a "ProtocolError", while a
    // request that never got through is a "ConnectionError".
    properties["requestResult"] = reply.Succeeded() ? "Success"
                                  : reply.status    ? "ProtocolError"
                                                    : "ConnectionError";
    properties["retryCount"] = std::to_string(attempt);
    // The name drops the query, so that calls to one path share a name. The url keeps it, with the
    // secret values masked.
    client->SendTelemetry("RequestData", {{"name", RequestName(request)},
                                          {"properties", properties},
                                          {"measurements", Json::object()},
                                          {"id", NewGuid()},
                                          {"url", MaskSecrets(request.url)},
                                          {"duration", DurationText(seconds)},
                                          {"responseCode", std::to_string(reply.status)},
                                          {"success", reply.Succeeded()}});
}

// --- Sending

void ApplicationInsights::SendTelemetry(const char* kind, Json data) {
    // A full queue turns the new envelope away and keeps the old ones. The one being posted has
    // already left the queue, so up to 201 can be held at a time.
    if (queue_.size() >= kMostWaiting) return;
    // The time is that of the event, not of the sending, which may come much later when others
    // wait in front.
    const auto now = engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks());
    queue_.push_back(engine::JsonText({{"iKey", settings_.instrumentationKey},
                                       {"time", engine::DateText(now, "yyyy-MM-dd'T'HH:mm:ss'Z'")},
                                       {"name", kind},
                                       {"tags", tags_},
                                       {"data", {{"baseType", kind}, {"baseData", std::move(data)}}}}));
    // At most one post is under way. If there is one, OnPosted will come to this envelope in its
    // turn.
    if (!sending_) Post();
}

// The queue must not be empty, as front() would be undefined. Both callers see to that:
// SendTelemetry has just added an envelope, and OnPosted looks first.
void ApplicationInsights::Post() {
    sending_ = true;
    engine::HttpRequest request{.method = "POST",
                                .url = OVUtils::OrvaneSettings().TelemetryUrl + "/v2/track"};
    request.headers = {{"Content-Type", "application/json"}};
    request.body = std::move(queue_.front());
    // Taken out before the result is known, so an envelope whose post fails is not sent again.
    queue_.pop_front();
    engine::TheHttp().Send(std::move(request), [self = engine::Ref(this)](const engine::HttpReply& reply) {
        if (self) self->OnPosted(reply);
    });
}

void ApplicationInsights::OnPosted(const engine::HttpReply& reply) {
    if (!reply.Succeeded()) {
        // A refused key turns telemetry off: Active() is empty from here on, and only another
        // Initialize can start it again.
        if (reply.body.find("Invalid instrumentation key") != std::string::npos) initialized_ = false;
        Warn(fmt::format("Error sending payload: result: {} / responseCode: {} / error: {} / message: {}",
                         reply.status ? "ProtocolError" : "ConnectionError", reply.status, reply.error,
                         reply.body));
    }
    // Without this reset SendTelemetry would go on waiting for a post that is over, and nothing
    // more would leave the queue.
    sending_ = false;
    if (!queue_.empty()) Post();
}

void ApplicationInsights::Warn(const std::string& text) {
    // Active() is empty while this is set, so the warning below can't come back through
    // TrackException. Otherwise each failed post would queue an envelope about its own failure,
    // and offline that would never end.
    warning_ = true;
    engine::LogWarning("{}", MaskSecrets(text));
    warning_ = false;
}

}  // namespace orvane
