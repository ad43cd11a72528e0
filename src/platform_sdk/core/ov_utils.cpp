#include "platform_sdk/core/ov_utils.h"

#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "engine/platform/device.h"
#include "engine/platform/gallery.h"
#include "engine/store/preferences.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/core/secrets.h"
#include "platform_sdk/log/application_insights.h"
#include "platform_sdk/log/default_log_data.h"
#include "platform_sdk/log/ov_log.h"

namespace orvane {
namespace {

using engine::HttpReply;
using engine::Json;

constexpr const char* kAccessAuthorized = "AccessAuthorized";
constexpr const char* kNoAdvertisingId = "00000000-0000-0000-0000-000000000000";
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
constexpr RestCall kCurrentTime{
    .method = "GET", .path = "/Brennick/Utility/CurrentTime", .needs = "UnixTime UTCTime"};
constexpr RestCall kPromotions{.method = "GET",
                               .path = "/Brennick/{title}/Promotion/ContentData",
                               .token = Token::Service,
                               .errors = {.server = kUtil}};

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

// A public service. Its answers are trusted with the time and nothing else.
void GetWorldOrgTime(Callback<OrvaneTimeResult> done) {
    const std::string url = OVUtils::OrvaneSettings().TimeServiceUrl + "/api/timezone/Etc/UTC";
    OrvaneHttp::SendOrvaneRequest({.url = url}, [done = std::move(done)](const HttpReply& reply) {
        const Json json = Json::parse(reply.body, nullptr, false);
        const auto date = engine::ReadDate(engine::MemberText(json, "utc_datetime"));
        const auto seconds = engine::ReadNumber<std::int64_t>(engine::MemberText(json, "unixtime"));
        if (!reply.Succeeded() || !date || !seconds)
            return done({std::int32_t(ErrorCode::ParsingError), "exception: no time, result: " + reply.body});
        OrvaneTimeResult result;
        result.OrvaneTimeInfo = {*seconds, engine::DateText(*date, "yyyy-MM-dd HH:mm:ss")};
        done(result);
    });
}

PromotionInfo ReadPromotion(const Json& json) {
    PromotionInfo promotion;
    engine::TakeMember(json, "title", promotion.title);
    engine::TakeMember(json, "priority", promotion.priority);
    engine::TakeMember(json, "url", promotion.url);
    engine::TakeMember(json, "language", promotion.language);
    engine::TakeMember(json, "gameName", promotion.gameName);
    engine::TakeMember(json, "gameId", promotion.gameId);
    engine::TakeMember(json, "isGetURl", promotion.isGetURl);
    return promotion;
}

}  // namespace

OrvaneSharedSettings& OVUtils::OrvaneSettings() { return Kept<OrvaneSharedSettings>(); }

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

// --- Device

std::string OVUtils::DeviceUniqueIdentifier() { return engine::Platform<engine::Device>().Facts().device_id; }

std::string OVUtils::GetPlatformADID() {
    const std::string id = engine::Platform<engine::Device>().Facts().advertising_id;
    return id.empty() ? kNoAdvertisingId : id;
}

void OVUtils::SetAccessAuthorized() { engine::StoredPreferences().SetInteger(kAccessAuthorized, 1); }
bool OVUtils::IsAccessAuthorized() { return engine::StoredPreferences().GetInteger(kAccessAuthorized) == 1; }

void OVUtils::GetImageFromGallery(bool enable_crop, Callback<GalleryResult> done) {
    engine::Platform<engine::Gallery>().Pick(
        enable_crop, [done = std::move(done)](const engine::Picture& picture) {
            constexpr ErrorCode kBase = ErrorCode::ERROR_ORVANE_CLIENT_UTIL;
            if (picture.Empty())
                return done({kBase, 0, ErrorCode::LoginUserCancelled, "No picture was chosen"});
            const auto file =
                engine::DataFolder() / ("picked-" + engine::ToHex(engine::RandomBytes(8)) + ".png");
            if (!picture.SavePng(file))
                return done({kBase, 0, ErrorCode::Unknown, "The picture could not be kept"});
            GalleryResult result;
            result.ImagePath = file;
            done(result);
        });
}

std::string GalleryResult::ToString() const { return Result::ToString() + ", ImagePath :: " + ImagePath; }

// --- Time and promotions

void OVUtils::GetOrvaneTime(Callback<OrvaneTimeResult> done) {
    Send(kCurrentTime, {}, [done = std::move(done)](const RestReply& reply) {
        const auto seconds = engine::ReadNumber<std::int64_t>(engine::MemberText(reply.json, "UnixTime"));
        if (reply.Result.IsSuccess() && seconds) {
            OrvaneTimeResult result;
            result.OrvaneTimeInfo = {*seconds, engine::MemberText(reply.json, "UTCTime")};
            return done(result);
        }
        GetWorldOrgTime([done, first = reply.Result](const OrvaneTimeResult& other) {
            if (other.IsSuccess()) return done(other);
            const std::string why = fmt::format("exception: {}, result: {}", first.message, other.ToString());
            OrvaneError(why);
            done({std::int32_t(ErrorCode::ParsingError), why});
        });
    });
}

void OVUtils::GetPromotionInfo(WebViewLocaleCode locale_code, const std::string& promotion_id,
                               Callback<PromotionResult> done) {
    const WebViewLocale locale(locale_code);
    RestArguments arguments;
    if (!promotion_id.empty()) arguments.body = {{"promotionId", promotion_id}};
    arguments.headers = {{"X-Orvane-Language", locale.language}, {"X-Orvane-Country", locale.country}};
    Send(kPromotions, std::move(arguments), [done = std::move(done)](const RestReply& reply) {
        if (!reply.Result.IsSuccess()) return done(FailureAs<PromotionResult>(reply.Result));
        PromotionResult result;
        if (reply.json.is_array())
            std::ranges::transform(reply.json, std::back_inserter(result.PromotionInfoList), ReadPromotion);
        done(result);
    });
}

std::string PromotionInfo::ToString() const {
    return fmt::format("title :: {}, priority :: {}, url :: {}, isGetURI :: {}", title, priority,
                       WithoutQuery(url), isGetURl);
}

// --- Traces

void OVUtils::OrvaneDebug(std::string_view text) {
    if (OrvaneSettings().VisibleOrvaneTraceLog) engine::LogInfo("<color=green>{}</color>", MaskSecrets(text));
}
void OVUtils::OrvaneWarning(std::string_view text) {
    if (OrvaneSettings().VisibleOrvaneTraceWarning)
        engine::LogWarning("<color=yellow>{}</color>", MaskSecrets(text));
}
void OVUtils::OrvaneError(std::string_view text) {
    if (OrvaneSettings().VisibleOrvaneTraceError)
        engine::LogError("<color=red>{}</color>", MaskSecrets(text));
}

}  // namespace orvane
