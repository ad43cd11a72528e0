/*
 * Gets the device's push token, registers the device together with the player's consents, writes
 * and reads its one tag, and sends notifications to this device or to other players. One kept
 * PushState is shared by all of this. Tags need a successful Initialize, which in turn needs a
 * supported platform and a signed-in player. Messages to other players need only the platform
 * here, and local ones need neither. Server replies are turned into a PushResult for the callback.
 */
#include "platform_sdk/push/ov_push.h"

#include <set>

#include "engine/data/numbers.h"
#include "engine/platform/notifications.h"
#include "platform_sdk/core/kept.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_terms.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/log/ov_log.h"

namespace orvane {
namespace {

using engine::Json;

constexpr ErrorCode kPush = ErrorCode::ERROR_ORVANE_CLIENT_PUSH;
constexpr const char* kLocaleCode = "A0001";  // the only tag there is
constexpr const char* kChannel = "game_channel0";

constexpr RestErrors kErrors{.function = kPush, .traced = true};
constexpr RestCall kSetTag{.method = "POST",
                           .path = "/Brennick/{title}/Push/{pid}/DeviceTag",
                           .token = Token::Service,
                           .errors = kErrors};
// `needs` names the member that the reply handler reads afterwards: the tag here, "token" in
// kTarget. TagAPI passes the tag in path_parts for the {0}; the path of kSetTag has no such place.
constexpr RestCall kGetTag{.method = "GET",
                           .path = "/Brennick/{title}/Push/{pid}/DeviceTag/{0}",
                           .token = Token::Service,
                           .needs = kLocaleCode,
                           .errors = kErrors};
constexpr RestCall kTarget{.method = "POST",
                           .path = "/Brennick/{title}/Push/Target",
                           .token = Token::Sdk,
                           .needs = "token",
                           .errors = kErrors};

struct PushState {
    bool kit_logged = false;
    // Follows the latest Initialize: a later one that fails sets it back to false, and TagAPI
    // refuses again.
    bool initialized = false;
    std::string token;
    // Numbers of the notifications sent by SendLocalPushNotification and not cancelled since. The
    // cancel methods touch no others.
    std::set<int> scheduled;
};

std::string KitName() { return "Orvane.Push.Impl." + packets::ToText(OVPush::GetPushPlatform()) + "Push"; }

// Once, and not for a call that is turned away because nobody is signed in.
void LogKit() {
    // The order matters: while nobody is signed in, || skips the exchange, so the flag stays unset
    // and the first call after login still logs the kit.
    if (!OV::IsLoggedIn() || std::exchange(Kept<PushState>().kit_logged, true)) return;
    OVUtils::OrvaneDebug("PushClassName :: " + KitName());
    OVLog::SendKitLog("Core_PushKit", OVUtils::kVersion, {{"className", KitName()}});
}

// Whether anybody delivers push messages to this build. That it asks for none is no error.
bool HasPushKit() {
    // Asking has a side effect: on Google it logs the kit, on an unsupported platform it reports
    // an error. Callers refuse their request when this gives false.
    const PushPlatform platform = OVPush::GetPushPlatform();
    if (platform == PushPlatform::Google)
        LogKit();
    else if (platform != PushPlatform::None)
        OVUtils::OrvaneError("NotSupportOnTargetPlatform: " + KitName());
    return platform == PushPlatform::Google;
}

// Receivers expect a line break as a backslash and an "n".
std::string EscapeLineBreaks(std::string_view text) {
    // The three characters a, line break, b become four: a, backslash, n, b. Writing the JSON
    // escapes the backslash once more, so a receiver has these four again after parsing.
    std::string escaped;
    for (const char letter : text) escaped += letter == '\n' ? "\\n" : std::string(1, letter);
    return escaped;
}

void Refuse(const Callback<PushResult>& done, ErrorCode error, std::string message = {}) {
    Answer<PushResult>(done, {kPush, 0, error, std::move(message)});
}

// Common path of SetTag and GetTag: check for Initialize, fetch the token, then send. A failure to
// get the token goes to the caller unchanged, and no request is made. The lambda is mutable
// because it completes its own copy of the body once the token is known.
void TagAPI(const RestCall& call, Json body, Callback<PushResult> done) {
    if (!OVPush::IsInitialized()) return Refuse(done, ErrorCode::NotInitialized);
    OVPush::GetPushToken([call, body = std::move(body), done](const PushResult& push) mutable {
        if (!push.IsSuccess()) return Answer(done, push);
        body["deviceToken"] = push.PushToken;
        body["platform"] = std::to_string(std::int32_t(OVPush::GetPushPlatform()));
        body["tagKey"] = kLocaleCode;
        Send(call, {.path_parts = {kLocaleCode}, .body = body}, [done](const RestReply& reply) {
            if (!reply.Result.IsSuccess()) return Answer(done, FailureAs<PushResult>(reply.Result));
            PushResult result;
            result.TagInfo = {TagKeyType::LocaleCode, engine::MemberText(reply.json, kLocaleCode)};
            Answer(done, result);
        });
    });
}

// Both outcomes are logged with the same fields; only the detail id tells them apart.
void LogStart(const Result& result) {
    OVLog::SendOrvaneLog("orvane_push", result.IsSuccess() ? "init" : "init_fail",
                         {{"isSuccess", result.IsSuccess()},
                          {"errorCode", result.errorCode},
                          {"message", result.message},
                          {"gamecode", OVUtils::OrvaneSettings().TitleId}});
}

}  // namespace

Json PushSetting::ToDic() const {
    return {{"mode", packets::ToText(pushMode)},
            {"id", id},
            {"title", title},
            {"message", EscapeLineBreaks(message)},
            {"imageUrl", imageUrl},
            {"intervalSec", intervalSec}};
}

PushPlatform OVPush::GetPushPlatform() { return OVUtils::OrvaneSettings().PushPlatform; }
bool OVPush::IsInitialized() { return Kept<PushState>().initialized; }

void OVPush::Initialize(Callback<PushResult> done) {
    // The platform is checked before the login, so an unsupported build answers the same whether
    // or not somebody is signed in.
    if (!HasPushKit()) return Refuse(done, ErrorCode::ThisAPINotSupportOnTargetPlatform);
    if (!OV::IsLoggedIn()) return Refuse(done, ErrorCode::LoginBeforeCallThisFunction);
    // The token goes along with the player's consents.
    OVTerms::UpsertTermsInfo(nullptr, [done = std::move(done)](const TermsResult& terms) {
        Kept<PushState>().initialized = terms.IsSuccess();
        LogStart(terms);
        Answer(done, terms.IsSuccess() ? PushResult() : FailureAs<PushResult>(terms));
    });
}

// A token that was found once is kept in PushState and answered from there, without asking the
// device again. An empty one isn't kept: the caller gets NotFound, and the next call asks anew.
void OVPush::GetPushToken(Callback<PushResult> done) {
    if (!HasPushKit()) return Refuse(done, ErrorCode::ThisAPINotSupportOnTargetPlatform);
    const auto answer = [done = std::move(done)](const std::string& token) {
        if (token.empty()) {
            const std::string why = "The device has none";
            OVUtils::OrvaneWarning("Failed to get push token from android native: " + why);
            return Refuse(done, ErrorCode::NotFound, why);
        }
        PushResult result;
        result.PushToken = Kept<PushState>().token = token;
        Answer(done, result);
    };
    const std::string known = Kept<PushState>().token;
    if (!known.empty()) return answer(known);
    engine::Platform<engine::Notifications>().FindPushToken(answer);
}

void OVPush::SetTag(TagKeyType, const std::string& value, Callback<PushResult> done) {
    // The value is checked only after Initialize. Before that, TagAPI answers NotInitialized even
    // for an empty value, so the caller learns of the first obstacle first.
    if (IsInitialized() && value.empty()) {
        const PushResult failure(kPush, 0, ErrorCode::InvalidParameter, "tagValue cannot be empty");
        OVUtils::OrvaneWarning(failure.ToString());
        return Answer(done, failure);
    }
    TagAPI(kSetTag, {{"tagValue", value}}, std::move(done));
}

void OVPush::GetTag(TagKeyType, Callback<PushResult> done) {
    TagAPI(kGetTag, Json::object(), std::move(done));
}

std::string OVPush::ConvertTagKeyToString(TagKeyType) { return kLocaleCode; }

TagKeyType OVPush::ConvertStringToTagKey(std::string_view text) {
    // "A0001" gives LocaleCode, any other text None.
    return text == kLocaleCode ? TagKeyType::LocaleCode : TagKeyType::None;
}

void OVPush::SendLocalPushNotification(const PushSetting& setting,
                                       std::function<void(const std::string&)> done) {
    OVUtils::OrvaneDebug("LocalPush Log :: " + setting.ToString());
    // Only the title, the message and the interval count here; the id, mode and image aren't
    // passed on. The message keeps its real line breaks, as only ToDic escapes them. The number to
    // cancel by comes from the platform, not from setting.id.
    const int number = engine::Platform<engine::Notifications>().Schedule(
        {setting.title, setting.message, kChannel}, setting.intervalSec);
    Kept<PushState>().scheduled.insert(number);
    if (done) done(std::to_string(number));
}

void OVPush::CancelLocalPush(const std::string& id) {
    const auto number = engine::ReadNumber<int>(id);
    // Text that isn't a number is ignored, and so is a number that wasn't scheduled here or has
    // been cancelled already: erase then removes nothing, and the platform isn't asked.
    if (number && Kept<PushState>().scheduled.erase(*number))
        engine::Platform<engine::Notifications>().Cancel(*number);
}

void OVPush::CancelAllLocalPush() {
    // The exchange empties the kept set and leaves the loop its own copy of the numbers.
    for (const int number : std::exchange(Kept<PushState>().scheduled, {}))
        engine::Platform<engine::Notifications>().Cancel(number);
}

void OVPush::SendTargetPushNotification(const std::vector<std::string>& pids, const PushSetting& setting,
                                        Callback<PushResult> done) {
    if (!HasPushKit()) return Refuse(done, ErrorCode::ThisAPINotSupportOnTargetPlatform);
    Json body = setting.ToDic();
    body["target"] = pids;
    // `pids` is captured as well because the log event, written only after success, lists the
    // receivers.
    Send(kTarget, {.body = std::move(body)}, [pids, done = std::move(done)](const RestReply& reply) {
        if (!reply.Result.IsSuccess()) return Answer(done, FailureAs<PushResult>(reply.Result));
        const std::string receivers = fmt::format("{}", fmt::join(pids, ", "));
        OVLog::SendOrvaneLog("orvane_push", "send_localpush",
                             {{"gamecode", OVUtils::OrvaneSettings().TitleId}, {"receiver_id", receivers}});
        OVUtils::OrvaneDebug(fmt::format("SendTargetPushNotification To {} Success", receivers));
        PushResult result;
        // On success `message` holds the "token" from the reply, not an error text.
        result.message = engine::MemberText(reply.json, "token");
        Answer(done, result);
    });
}

}  // namespace orvane
