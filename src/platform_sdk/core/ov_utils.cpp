#include "platform_sdk/core/ov_utils.h"

#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/content/background.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "engine/data/numbers.h"
#include "engine/platform/device.h"
#include "engine/platform/gallery.h"
#include "engine/store/preferences.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/core/secrets.h"

namespace orvane {
namespace {

using engine::HttpReply;
using engine::Json;

constexpr const char* kAccessAuthorized = "AccessAuthorized";
constexpr const char* kNoAdvertisingId = "00000000-0000-0000-0000-000000000000";
constexpr RestCall kCurrentTime{
    .method = "GET", .path = "/Brennick/Utility/CurrentTime", .needs = "UnixTime UTCTime"};

// "None" is also written as nothing and as an empty object.
bool IsPromotionList(int, const Json& json) {
    return json.empty() || (json.is_array() && std::ranges::all_of(json, &Json::is_object));
}
constexpr RestCall kPromotions{.method = "GET",
                               .path = "/Brennick/{title}/Promotion/ContentData",
                               .token = Token::Service,
                               .errors = {.server = std::int32_t(ErrorCode::ERROR_ORVANE_CLIENT_UTIL),
                                          .refusal_text = "errorCode: {0}, messgae: {1}",
                                          .traced = true},
                               .has_form = IsPromotionList};

OrvaneTimeResult NoTime(std::string_view reason, std::string_view result) {
    const std::string why = MaskSecrets(fmt::format("exception: {}, result: {}", reason, result));
    OVUtils::OrvaneError(why);
    return {std::int32_t(ErrorCode::ParsingError), why};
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

// --- Device

std::string OVUtils::DeviceUniqueIdentifier() { return engine::Platform<engine::Device>().Facts().device_id; }

std::string OVUtils::GetUWPDeviceUniqueIdentifier() {
    const std::string address = engine::Platform<engine::Device>().HardwareAddress();
    return address.size() < 12 ? DeviceUniqueIdentifier() : engine::ToBase64(engine::Sha256(address));
}

std::string OVUtils::GetPlatformADID() {
    const std::string id = engine::Platform<engine::Device>().Facts().advertising_id;
    return id.empty() ? kNoAdvertisingId : id;
}

void OVUtils::SetAccessAuthorized() { engine::StoredPreferences().SetInteger(kAccessAuthorized, 1); }
bool OVUtils::IsAccessAuthorized() { return engine::StoredPreferences().GetInteger(kAccessAuthorized) == 1; }

void OVUtils::GetImageFromGallery(bool enable_crop, Callback<GalleryResult> done) {
    constexpr int kSide = 1024;
    using Picked = engine::Gallery::Picked;
    engine::Platform<engine::Gallery>().Pick(
        {kSide, enable_crop}, [done = std::move(done)](const Picked& picked) {
            constexpr ErrorCode kBase = ErrorCode::ERROR_ORVANE_CLIENT_UTIL;
            if (picked.unreadable) return done({kBase, 0, ErrorCode::Unknown, "The picture can't be read"});
            if (picked.picture.Empty())
                return done({kBase, 0, ErrorCode::LoginUserCancelled, "No picture was chosen"});
            const auto file =
                engine::DataFolder() / ("picked-" + engine::ToHex(engine::RandomBytes(8)) + ".png");
            const auto saved = std::make_shared<bool>(false);
            engine::InBackground(
                [=, picture = picked.picture] { *saved = picture.SavePng(file); },
                [=] {
                    if (!*saved) return done({kBase, 0, ErrorCode::Unknown, "The picture could not be kept"});
                    GalleryResult result;
                    result.ImagePath = file;
                    done(result);
                });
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
        const std::string reason = reply.Result.IsSuccess() ? "no time" : reply.Result.message;
        GetWorldOrgTime([done, reason](const OrvaneTimeResult& other) {
            done(other.IsSuccess() ? other : NoTime(reason, other.ToString()));
        });
    });
}

void OVUtils::GetWorldOrgTime(Callback<OrvaneTimeResult> done) {
    const std::string url = OrvaneSettings().TimeServiceUrl + "/api/timezone/Etc/UTC";
    OrvaneHttp::SendOrvaneRequest({.url = url}, [done = std::move(done)](const HttpReply& reply) {
        const Json json = engine::ReadJson(reply.body);
        const auto date = engine::ReadDate(engine::MemberText(json, "utc_datetime"));
        const auto seconds = engine::ReadNumber<std::int64_t>(engine::MemberText(json, "unixtime"));
        if (!engine::Is2xx(reply.status) || !date || !seconds) return done(NoTime("no time", reply.body));
        OrvaneTimeResult result;
        result.OrvaneTimeInfo = {*seconds, engine::DateText(*date, "yyyy-MM-dd HH:mm:ss")};
        done(result);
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
