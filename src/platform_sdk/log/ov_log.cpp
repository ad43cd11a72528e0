/*
 * Hands each log event to telemetry, to the log service over HTTP and to the attribution partner.
 * SendOrvaneLog and SendGameLog differ only in the log type they pass, which decides the URL;
 * SendLog does the work for both. It writes the event into the shared default log data and
 * serialises all of that, so the payload carries the common fields as well. Until OV is
 * initialized, an event is dropped and answered with NotInitialized.
 */
#include "platform_sdk/log/ov_log.h"

#include "engine/base/log.h"
#include "engine/core/service.h"
#include "engine/platform/partners.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_time_zone.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/log/application_insights.h"
#include "platform_sdk/log/default_log_data.h"

namespace orvane {
namespace {

using engine::Json;

// Success takes both a 2xx status and a true "success" member: status 200 with {"success": false}
// still gives FerrowLogSendError. A body that isn't JSON gives ParsingError whatever the status
// was.
LogResult ReadReply(const engine::HttpReply& reply) {
    const Json json = engine::ReadJson(reply.body);
    if (json.is_discarded())
        return {ErrorCode::ERROR_ORVANE_CLIENT_LOG, 0, ErrorCode::ParsingError,
                "exception: no JSON, result: " + MaskSecrets(reply.body)};
    bool success = false;
    engine::TakeMember(json, "success", success);
    if (success && engine::Is2xx(reply.status)) return {};
    return {ErrorCode::ERROR_ORVANE_CLIENT_LOG, 0, ErrorCode::FerrowLogSendError, MaskSecrets(reply.body)};
}

std::map<std::string, std::string> Attributes(const Json& fields) {
    std::map<std::string, std::string> attributes;
    for (const auto& field : fields.items())
        attributes[field.key()] = engine::MemberText(fields, field.key());
    return attributes;
}

}  // namespace

void OVLog::OnCreated() {
    listening_ = engine::ListenToLog(
        [](const engine::LogEvent& event) { ApplicationInsights::TrackException(event); });
    SendKitLog("Core_LogKit", OVUtils::kVersion);
}

// `fields` is taken by value, so the three additions don't reach the caller; they replace members
// of the same name. The default null turns into an object at the first assignment.
void OVLog::SendKitLog(Text kit, Text version, Json fields) {
    fields["kitName"] = kit;
    fields["version"] = version;
    fields["gamecode"] = OVUtils::OrvaneSettings().TitleId;
    SendOrvaneLog("orvane_util", "getkit", fields);
}

void OVLog::SendOrvaneLog(Text log_id, Text detail_id, const Json& fields, Callback<LogResult> done,
                          EventLevel level) {
    SendLog(OrvaneLogType::Orvane, log_id, detail_id, level, fields, std::move(done));
}

void OVLog::SendGameLog(Text log_id, Text detail_id, EventLevel level, const Json& fields,
                        Callback<LogResult> done) {
    SendLog(OrvaneLogType::Project, log_id, detail_id, level, fields, std::move(done));
}

void OVLog::SendLog(OrvaneLogType type, Text log_id, Text detail_id, EventLevel level, const Json& fields,
                    Callback<LogResult> done) {
    if (!OV::Instance().IsInitialized) {
        engine::LogWarning("Plz OV.Initialize First");
        return Answer<LogResult>(done, {ErrorCode::ERROR_ORVANE_CLIENT_LOG, 0, ErrorCode::NotInitialized});
    }
    const std::string name = log_id + '_' + detail_id;
    // The description and the attribution report are both built from this masked copy; the raw
    // fields go no further.
    const Json masked = MaskFields(fields);
    // Without fields the description is empty, not the text "null" or "{}".
    const std::string description = masked.empty() ? "" : engine::JsonText(masked);
    // The log data is static, so these four entries replace those of the previous event. The
    // payload has to be built after them and before another event sets its own.
    OrvaneDefaultLogData::SetLogData("I_LogId", log_id);
    OrvaneDefaultLogData::SetLogData("I_LogDetailId", detail_id);
    OrvaneDefaultLogData::SetLogData("I_LogDes", description);
    OrvaneDefaultLogData::SetLogData("I_Now", OVTimeZone::GetCurrentDateTime());
    const std::string payload = OrvaneDefaultLogData::DicToJsonString();
    OVUtils::OrvaneDebug("LogString: " + payload);

    ApplicationInsights::TrackEvent(type, level, name, description);
    const Url url = type == OrvaneLogType::Orvane ? Url::orvaneFerrowURL : Url::projectFerrowURL;
    OrvaneHttp::SendFerrowLog(OVURLs::Get(url), "body=" + payload,
                              [done = std::move(done)](const engine::HttpReply& reply) {
                                  // Without a callback nobody waits for the result, so the reply
                                  // is neither parsed nor logged.
                                  if (!done) return;
                                  const LogResult result = ReadReply(reply);
                                  OVUtils::OrvaneDebug("SendFerrowLog: " + result.ToString());
                                  done(result);
                              });
    // The partner gets the event whatever the log service replies.
    engine::Platform<engine::Attribution>().Report(name, Attributes(masked));
}

}  // namespace orvane
