// What OVUtils fetches when the SDK starts: the addresses, the player's country and the traffic key.
#include "engine/data/encoding.h"
#include "engine/data/text_pattern.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/log/application_insights.h"
#include "platform_sdk/log/default_log_data.h"

namespace orvane {
namespace {

using engine::HttpReply;
using engine::Json;

// Tries are counted from 0 over both hosts together: 0, 1 and 2 go to ConfigUrl, 3 and 4 to
// ConfigCDNUrl.
constexpr int kFirstHostTries = 3, kListTries = 5;

constexpr std::int32_t kUtil = std::int32_t(ErrorCode::ERROR_ORVANE_CLIENT_UTIL);
constexpr std::int32_t kInitializeFailed = kUtil + std::int32_t(ErrorCode::InitializeFailed);

constexpr RestCall kCountryInfo{
    .method = "GET",
    .path = "/Brennick/Utility/CountryInfo",
    .retries = 2,
    .errors = {.no_reply_text = "Parsing error with result :: {2}, exception :: {0}",
               .unreadable_text = "Parsing error with result :: {2}, exception :: {0}",
               .refusal_text = "GetGeoInfo Failed :: {0} / {1}"}};
// No reply and an unreadable one carry the same code that LoadSecretKey gives for a reply without
// a key, so callers tell these cases apart by the text alone.
constexpr RestCall kSecretKey{
    .method = "POST",
    .path = "/Brennick/Utility/SecretKey",
    .retries = 2,
    .errors = {.server = kUtil,
               .no_reply = kInitializeFailed,
               .unreadable = kInitializeFailed,
               .no_reply_text = "Connection Error",
               // The reply may be the key itself, in a form that no mask knows.
               .unreadable_text = "Parsing error with result :: ***, exception :: {0}"}};

// What the start-up fetched.
struct Fetched {
    std::string ferrow_log_key, project_name, lumbra_client_id, ip;
    // LoadSecretKey writes these two as a pair, so one is never newer than the other.
    std::string enc_key, iv_key;
};

// Answers whether the list could be used.
bool ApplyUrlList(const std::string& text) {
    const Json list = engine::ReadJson(text);
    if (!list.is_object()) return false;
    Fetched& fetched = Kept<Fetched>();
    // The title id goes in first, and a projectName from the list then takes its place.
    fetched.project_name = OVUtils::OrvaneSettings().TitleId;
    engine::TakeMember(list, "projectName", fetched.project_name);
    engine::TakeMember(list, "ferrowLogKey", fetched.ferrow_log_key);
    engine::TakeMember(list, "lumBraOpenClientID", fetched.lumbra_client_id);
    ApplicationInsights::Initialize(list);
    OVURLs::ParseURL(list);
    // This reads ProjectName() for "I_GameCode", so it has to come after the project name is set
    // above.
    OrvaneDefaultLogData::InitBaseLogData();
    return true;
}

// Only a later start can tell the service: the first one has yet to learn where logs go.
void LogListFailure(const char* detail, const Json& fields) {
    if (OV::Instance().IsInitialized) return OVLog::SendOrvaneLog("orvane_init", detail, fields);
    OVUtils::OrvaneWarning(fmt::format("orvane_init {}: {}", detail, engine::JsonText(fields)));
}

// The rest of the start-up hangs on this: country, then key, then done. GetGeoInfo goes on even
// when it fails, so only the list and the key decide the result. A body that came with status 200
// but is no JSON object ends the start-up at once, without another try.
void OnUrlList(const std::string& text, const Callback<Result>& done) {
    if (ApplyUrlList(text)) return OVUtils::GetGeoInfo([done] { OVUtils::LoadSecretKey(done); });
    constexpr const char* kWhy = "The list of addresses is no JSON object";
    LogListFailure("exception", {{"exception", kWhy}, {"content", text}});
    done({kInitializeFailed, kWhy});
}

// Calls itself from the reply with the next number until a try succeeds or the last one has
// failed. With tries at 4, 4 + 1 is no longer below kListTries, so done gets the failure. Until
// then done is handed on from try to try and runs once, at the end of the chain.
void TryUrlList(int tries, Callback<Result> done) {
    const OrvaneSharedSettings& settings = OVUtils::OrvaneSettings();
    const std::string& host = tries < kFirstHostTries ? settings.ConfigUrl : settings.ConfigCDNUrl;
    // Capturing host copies the string, so the log entry names the host that this try used even if
    // the settings have changed by then.
    const auto on_reply = [tries, host, done = std::move(done)](const HttpReply& reply) {
        // Only 200 counts. Another status, even a 2xx, leads to the next try.
        if (reply.status == 200) return OnUrlList(reply.body, done);
        LogListFailure("error", {{"configRetryCount", tries},
                                 {"error", reply.error},
                                 {"content", reply.body},
                                 {"configUrl", host}});
        if (tries + 1 < kListTries) return TryUrlList(tries + 1, done);
        done({kInitializeFailed, MaskSecrets(reply.body)});
    };
    // The configured address is a pattern. The title id is encoded before it is filled in, so that
    // a character such as "/" or "?" in it can't change the address.
    OrvaneHttp::SendOrvaneRequest({.url = engine::FillText(host, engine::UrlEncode(settings.TitleId))},
                                  on_reply);
}

}  // namespace

// These return references into Fetched and not copies, so a reference that is held across a later
// start shows the new value. The keys stay empty until LoadSecretKey has had a complete pair.
const std::string& OVUtils::EncKey() { return Kept<Fetched>().enc_key; }
const std::string& OVUtils::IVKey() { return Kept<Fetched>().iv_key; }
const std::string& OVUtils::FerrowLogKey() { return Kept<Fetched>().ferrow_log_key; }
const std::string& OVUtils::ProjectName() { return Kept<Fetched>().project_name; }
const std::string& OVUtils::LumBraOpenClientID() { return Kept<Fetched>().lumbra_client_id; }
const std::string& OVUtils::IP() { return Kept<Fetched>().ip; }

// --- Start-up

void OVUtils::LoadUrlList(Callback<Result> done) { TryUrlList(0, std::move(done)); }

// Calls done whether or not the service answered: the country and the IP are useful, but the
// start-up can do without them. A failure leaves only a warning.
void OVUtils::GetGeoInfo(std::function<void()> done) {
    Send(kCountryInfo, {}, [done = std::move(done)](const RestReply& reply) {
        if (reply.Result.IsSuccess()) {
            // A reference into Fetched, so what is taken from the reply is also what IP() returns
            // afterwards.
            std::string& ip = Kept<Fetched>().ip;
            engine::TakeMember(reply.json, "IP", ip);
            OrvaneDefaultLogData::SetLogData("I_ConnectIP", ip);
            if (const auto country = engine::MemberText(reply.json, "CountryCode"); !country.empty())
                OVLocale::SetGeoCountryCode(country);
        } else {
            OrvaneWarning(reply.Result.message);
        }
        // Stands behind both branches and asks OVLocale instead of the reply, so after a failure
        // or an empty country code the logs still get the code that OVLocale holds.
        OrvaneDefaultLogData::SetLogData("I_GeoCountryCode", OVLocale::GeoCountryCode());
        done();
    });
}

void OVUtils::LoadSecretKey(Callback<Result> done) {
    const Json body = {{"titleId", OrvaneSettings().TitleId},
                       {"Orvane-Accept-Language", OVLocale::GetLocaleCode()},
                       {"Orvane-ClientSDK-Version", kVersion}};
    Send(kSecretKey, {.body = body}, [done = std::move(done)](const RestReply& reply) {
        // This call alone has its failure's code at the top of the reply.
        if (!engine::Is2xx(reply.status) && reply.json.contains("code"))
            return done(Refusal(kSecretKey.errors, engine::MemberText(reply.json, "code"),
                                engine::MemberText(reply.json, "message")));
        if (!reply.Result.IsSuccess()) return done(reply.Result);
        Fetched& fetched = Kept<Fetched>();
        // Taken into locals first, so that a reply with only one of the two can't replace half of
        // the kept pair.
        std::string key, iv;
        engine::TakeMember(reply.json, "EncKey", key);
        engine::TakeMember(reply.json, "IVKey", iv);
        // They belong together. A reply without them leaves those of an earlier start in force.
        if (!key.empty() && !iv.empty()) {
            fetched.enc_key = key;
            fetched.iv_key = iv;
        }
        // Tests the kept key and not the one in the reply. After an earlier successful start a
        // reply without keys still ends in success; at a first start it is a failure. Testing one
        // of the two is enough, as they are stored together.
        if (fetched.enc_key.empty()) return done({kInitializeFailed, "The service sent no key"});
        done({});
    });
}

}  // namespace orvane
