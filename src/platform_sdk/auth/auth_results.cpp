/*
 * Turns the service's JSON replies about accounts into result structs. A list or an object in a
 * reply may also arrive as text that holds JSON, and Nested evens that out before its members are
 * read. Replies that don't have the expected shape are written to the debug log and give no list,
 * a shorter list or a parsing error.
 */
#include "platform_sdk/auth/auth_results.h"

#include "engine/data/numbers.h"
#include "engine/data/text.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/rest.h"

namespace orvane {
namespace {

using engine::Json;
using engine::MemberText;

// A member that may also be written as JSON within a text.
Json Nested(const Json& object, std::string_view name) { return engine::ReadJson(MemberText(object, name)); }

// Letter case doesn't matter. A name that AuthPlatform lacks gives None and is no error.
AuthPlatform ReadProvider(const std::string& text) {
    for (const auto& [name, number] : packets::MembersOf(MembersText(AuthPlatform{}))) {
        if (engine::EqualIgnoringCase(name, text)) return AuthPlatform(number);
    }
    return AuthPlatform::None;
}

// The callers return this in place of the failure they were building, so a code already read from
// the reply gives way to ParsingError.
OrvaneFailResult NoObject(const std::string& name) {
    const std::string why = '"' + name + "\" is no JSON object";
    OVUtils::OrvaneDebug("OrvaneFailResult::InitWithJsonDict: " + why);
    return {std::int32_t(ErrorCode::ParsingError), why};
}

}  // namespace

std::string OristelDeleteUserResult::ToString() const {
    return Result::ToString() + ", DeleteDate :: " + DeleteDate + ", EndDeleteDate :: " + EndDeleteDate;
}

std::string OristelCheckBindResult::ToString() const {
    return Result::ToString() + ", BindType :: " + packets::ToText(BindType);
}

// signed_up is true only for the exact text "signup".
OrvaneLoginResult OrvaneLoginResult::Read(const Json& reply) {
    return {.PID = MemberText(reply, "pid"),
            .AccessToken = MemberText(reply, "accessToken"),
            .OrvaneAccessToken = MemberText(reply, "orvaneAccessToken"),
            .OrvaneRefreshToken = MemberText(reply, "refreshToken"),
            .signed_up = MemberText(reply, "signType") == "signup"};
}

// No value means that the reply had no list; an empty vector means a list without a complete
// entry.
std::optional<std::vector<ProviderInfo>> ReadProviderInfos(const Json& reply) {
    const Json list = Nested(reply, "linkedInfo");
    if (!list.is_array()) {
        OVUtils::OrvaneDebug("==== Error on OrvaneProviderInfoResult::InitWithJsonString  no list");
        return {};
    }
    std::vector<ProviderInfo> infos;
    for (const Json& entry : list) {
        // An incomplete entry is dropped alone: of three entries, one of them without "os", two
        // are returned. An entry with an unknown provider is kept, with None.
        if (entry.contains("provider") && entry.contains("providerId") && entry.contains("os") &&
            entry.contains("regDate"))
            infos.push_back({ReadProvider(MemberText(entry, "provider")), MemberText(entry, "providerId"),
                             MemberText(entry, "os"), MemberText(entry, "regDate")});
        else
            OVUtils::OrvaneDebug("==== Error on ProviderInfo a member is missing");
    }
    return infos;
}

// The service's code comes as "code" within "error" or as "errorcode" at the top, and "error" wins
// if both are there. The details are at the top in either case.
OrvaneFailResult OrvaneFailResult::Read(const RestReply& reply) {
    const Json& json = reply.json;
    // The request's own result is the starting point, and is returned as it is when the reply has
    // neither form.
    auto failure = FailureAs<OrvaneFailResult>(reply.Result);
    const bool nested = json.contains("error");
    if (!nested && !json.contains("errorcode")) return failure;  // the service has said nothing

    const Json error = nested ? Nested(json, "error") : json;
    if (!error.is_object()) return NoObject("error");
    // Unlike elsewhere, a code's name counts only in its own letter case.
    const auto code = packets::FromText<ErrorCode>(MemberText(error, nested ? "code" : "errorcode"));
    failure.errorCode = std::int32_t(code.value_or(ErrorCode::Unknown));
    failure.refused = reply.refused;

    // "detail" wins by being present: if its text is empty, "data" isn't tried and the failure
    // goes back with its code alone.
    const char* name = json.contains("detail") ? "detail" : "data";
    if (MemberText(json, name).empty()) return failure;
    const Json details = Nested(json, name);
    if (!details.is_object()) return NoObject(name);
    // This and the fail key are read from the same object whatever the code is. A time that can't
    // be read as a number becomes 0.
    failure.RestrictData = {MemberText(details, "pid"),
                            engine::NumberOr0<std::int64_t>(MemberText(details, "unlockTimeToSecond")),
                            engine::NumberOr0<std::int64_t>(MemberText(details, "registrationDate"))};
    failure.CertFailData = {MemberText(details, "failkey")};
    return failure;
}

}  // namespace orvane
