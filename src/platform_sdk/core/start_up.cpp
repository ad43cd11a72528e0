// What OVUtils fetches when the SDK starts: the addresses, the player's country and the traffic key.
#include "engine/data/text_pattern.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/orvane_http.h"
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

constexpr int kFirstHostTries = 3, kListTries = 5;

constexpr std::int32_t kUtil = std::int32_t(ErrorCode::ERROR_ORVANE_CLIENT_UTIL);
constexpr std::int32_t kInitializeFailed = kUtil + std::int32_t(ErrorCode::InitializeFailed);

constexpr RestCall kCountryInfo{.method = "GET", .path = "/Brennick/Utility/CountryInfo", .retries = 2};
constexpr RestCall kSecretKey{.method = "POST",
                              .path = "/Brennick/Utility/SecretKey",
                              .retries = 2,
                              .errors = {.server = kUtil,
                                         .no_reply = kInitializeFailed,
                                         .unreadable = kInitializeFailed,
                                         .no_reply_text = "Connection Error",
                                         // without the reply, which is the key itself
                                         .unreadable_text = "Parsing error :: {0}"}};

// What the start-up fetched.
struct Fetched {
    std::string ferrow_log_key, project_name, ip;
    std::string enc_key, iv_key;
};

void SetFetched(std::string& value, const Json& reply, const char* name, const std::string& absent) {
    value = reply.contains(name) ? engine::MemberText(reply, name) : absent;
}

// Answers whether the list could be used.
bool ApplyUrlList(const std::string& text) {
    const Json list = Json::parse(text, nullptr, false);
    if (!list.is_object()) return false;
    Fetched& fetched = Kept<Fetched>();
    SetFetched(fetched.ferrow_log_key, list, "ferrowLogKey", fetched.ferrow_log_key);
    SetFetched(fetched.project_name, list, "projectName", OVUtils::OrvaneSettings().TitleId);
    ApplicationInsights::Initialize(list);
    OVURLs::ParseURL(list);
    OrvaneDefaultLogData::InitBaseLogData();
    return true;
}

void TryUrlList(int tries, Callback<Result> done) {
    const OrvaneSharedSettings& settings = OVUtils::OrvaneSettings();
    const std::string& host = tries < kFirstHostTries ? settings.ConfigUrl : settings.ConfigCDNUrl;
    const std::string url = engine::FillText(host, engine::UrlEncode(settings.TitleId));
    OrvaneHttp::SendOrvaneRequest(
        {.url = url}, [tries, host, done = std::move(done)](const HttpReply& reply) {
            if (reply.status == 200) {
                if (!ApplyUrlList(reply.body))
                    return done({kInitializeFailed, "The list of addresses is no JSON object"});
                return OVUtils::GetGeoInfo([done] { OVUtils::LoadSecretKey(done); });
            }
            OVUtils::OrvaneWarning(fmt::format("No list of addresses, try {} at {}: {} {}", tries + 1, host,
                                               reply.status, reply.error));
            if (tries + 1 < kListTries) return TryUrlList(tries + 1, done);
            done({kInitializeFailed, MaskSecrets(reply.body)});
        });
}

}  // namespace

const std::string& OVUtils::EncKey() { return Kept<Fetched>().enc_key; }
const std::string& OVUtils::IVKey() { return Kept<Fetched>().iv_key; }
const std::string& OVUtils::FerrowLogKey() { return Kept<Fetched>().ferrow_log_key; }
const std::string& OVUtils::ProjectName() { return Kept<Fetched>().project_name; }
const std::string& OVUtils::IP() { return Kept<Fetched>().ip; }

// --- Start-up

void OVUtils::LoadUrlList(Callback<Result> done) { TryUrlList(0, std::move(done)); }

void OVUtils::GetGeoInfo(std::function<void()> done) {
    Send(kCountryInfo, {}, [done = std::move(done)](const RestReply& reply) {
        if (reply.Result.IsSuccess()) {
            std::string& ip = Kept<Fetched>().ip;
            SetFetched(ip, reply.json, "IP", ip);
            OrvaneDefaultLogData::SetLogData("I_ConnectIP", ip);
            if (const auto country = engine::MemberText(reply.json, "CountryCode"); !country.empty())
                OVLocale::SetGeoCountryCode(country);
        } else {
            OrvaneWarning(
                fmt::format("GetGeoInfo Failed :: {} / {}", reply.Result.errorCode, reply.Result.message));
        }
        OrvaneDefaultLogData::SetLogData("I_GeoCountryCode", OVLocale::GeoCountryCode());
        done();
    });
}

void OVUtils::LoadSecretKey(Callback<Result> done) {
    const Json body = {{"titleId", OrvaneSettings().TitleId},
                       {"Orvane-Accept-Language", OVLocale::GetLocaleCode()},
                       {"Orvane-ClientSDK-Version", kVersion}};
    Send(kSecretKey, {.body = body}, [done = std::move(done)](const RestReply& reply) {
        if (!reply.Result.IsSuccess()) return done(reply.Result);
        Fetched& fetched = Kept<Fetched>();
        const std::string key = engine::MemberText(reply.json, "EncKey");
        const std::string iv = engine::MemberText(reply.json, "IVKey");
        // They belong together. A reply without them leaves those of an earlier start in force.
        if (!key.empty() && !iv.empty()) {
            fetched.enc_key = key;
            fetched.iv_key = iv;
        }
        if (fetched.enc_key.empty()) return done({kInitializeFailed, "The service sent no key"});
        done({});
    });
}

}  // namespace orvane
