#include "platform_sdk/core/ov_terms.h"

#include "engine/data/numbers.h"
#include "engine/store/preferences.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/rest.h"
#include "platform_sdk/push/ov_push.h"

namespace orvane {
namespace {

using engine::Json;

constexpr const char* kAgreed = "GetTermsInfo+";
constexpr const char* kMigrated = "OrvaneTermsMigration";

// Calls `take` with each consent that the reply names; with nothing for one that can't be read.
void ForEachConsent(const Json& json, const std::function<void(TermsType, std::optional<bool>)>& take) {
    for (const auto& [name, number] : packets::MembersOf(MembersText(TermsType{}))) {
        const auto consent = json.find(name);
        if (consent == json.end()) continue;
        // The service writes null for a consent that was given before it kept them.
        take(TermsType(number), consent->is_null() ? true : engine::ReadBool(engine::MemberText(json, name)));
    }
}

// Nonsense must not pass for a "no": the game stores what it reads here.
bool IsConsentList(int status, const Json& json) {
    bool readable = json.is_object();
    ForEachConsent(json, [&](TermsType, std::optional<bool> given) { readable &= given.has_value(); });
    return status == 204 || readable;
}

constexpr RestCall Terms(std::string_view method, std::string_view path) {
    constexpr std::string_view kUnreadable = "TermsAPI exception: {0}, responseCode: {1}, message: {2}";
    return {.method = method,
            .path = path,
            .token = Token::Service,
            .retries = 2,
            .errors = {.no_reply_text = kUnreadable, .unreadable_text = kUnreadable, .traced = true},
            .has_form = IsConsentList};
}
constexpr RestCall kGetAll = Terms("POST", "/Brennick/{title}/PlayerData/{pid}/DeviceTermsInfo");
constexpr RestCall kGetOne = Terms("POST", "/Brennick/{title}/PlayerData/{pid}/DeviceTermsInfo/{0}");
constexpr RestCall kUpdate = Terms("PUT", "/Brennick/{title}/PlayerData/{pid}/DeviceTerms");
constexpr RestCall kUpsert = Terms("POST", "/Brennick/{title}/PlayerData/{pid}/DeviceTerms");
constexpr RestCall kMigrate = Terms("POST", "/Brennick/{title}/PlayerData/{pid}/v2/TermsMigration");

TermsResult ReadConsents(const Json& json) {
    TermsResult result;
    ForEachConsent(json, [&](TermsType type, std::optional<bool> given) {
        result.TermsAgreeInfoDic[type] = given == true;
    });
    return result;
}

// Each call also tells the service where push messages reach this device.
void TermsAPI(const RestCall& call, RestArguments arguments, Callback<TermsResult> done) {
    if (!OV::IsLoggedIn())
        return Answer<TermsResult>(done, {call.errors.function, 0, ErrorCode::LoginBeforeCallThisFunction});
    if (arguments.body.is_null()) arguments.body = Json::object();
    const PushPlatform platform = OVPush::GetPushPlatform();
    if (platform == PushPlatform::None) {
        arguments.body.emplace("deviceToken", "");
        arguments.body["platform"] = "3";
    } else if (!arguments.body.contains("deviceToken")) {
        return OVPush::GetPushToken([call, arguments, done](const PushResult& push) mutable {
            if (!push.IsSuccess()) return Answer(done, FailureAs<TermsResult>(push));
            arguments.body["deviceToken"] = push.PushToken;
            TermsAPI(call, std::move(arguments), std::move(done));
        });
    } else {
        arguments.body["platform"] = std::to_string(std::int32_t(platform));
    }
    Send(call, std::move(arguments), [done = std::move(done)](const RestReply& reply) {
        if (!reply.Result.IsSuccess()) return Answer(done, FailureAs<TermsResult>(reply.Result));
        Answer(done, ReadConsents(reply.json));
    });
}

std::string Key(const char* name) { return OV::IsLoggedIn() ? name + OV::Instance().UserInfo->pid : name; }

}  // namespace

void OVTerms::GetTermsInfo(TermsType which, Callback<TermsResult> done) {
    if (which == TermsType::none) return TermsAPI(kGetAll, {}, std::move(done));
    TermsAPI(kGetOne, {.path_parts = {packets::ToText(which)}}, std::move(done));
}

void OVTerms::UpdateTermsInfo(const std::map<TermsType, bool>& consents, Callback<TermsResult> done) {
    Json body = Json::object();
    for (const auto& [type, agreed] : consents) body[packets::ToText(type)] = agreed ? "true" : "false";
    TermsAPI(kUpdate, {.body = std::move(body)}, std::move(done));
}

void OVTerms::UpsertTermsInfo(Json body, Callback<TermsResult> done) {
    TermsAPI(kUpsert, {.body = std::move(body)}, std::move(done));
}

void OVTerms::TermsMigration(Callback<TermsResult> done) { TermsAPI(kMigrate, {}, std::move(done)); }

void OVTerms::SetTermsAgree() {
    engine::StoredPreferences().SetText(Key(kAgreed), "1");
    SetTermsMigration();
}
void OVTerms::SetTermsMigration() { engine::StoredPreferences().SetText(Key(kMigrated), "1"); }
void OVTerms::RemoveTermsAgree() { engine::StoredPreferences().Delete(Key(kAgreed)); }
bool OVTerms::IsTermsAgree() { return engine::StoredPreferences().Has(Key(kAgreed)); }
bool OVTerms::IsRequiredTermsMigration() { return !engine::StoredPreferences().Has(Key(kMigrated)); }

}  // namespace orvane
