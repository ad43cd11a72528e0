#include "platform_sdk/auth/auth_results.h"

#include "engine/data/numbers.h"
#include "engine/data/text.h"

namespace orvane {
namespace {

using engine::Json;
using engine::MemberText;

// A member that may also be written as JSON within a text.
Json Nested(const Json& object, std::string_view name) {
    return Json::parse(MemberText(object, name), nullptr, false);
}

Json Details(const Json& reply) { return Nested(reply, reply.contains("detail") ? "detail" : "data"); }

AuthPlatform ReadProvider(const std::string& text) {
    for (const auto& [name, number] : packets::MembersOf(MembersText(AuthPlatform{}))) {
        if (engine::EqualIgnoringCase(name, text)) return AuthPlatform(number);
    }
    return AuthPlatform::None;
}

}  // namespace

OrvaneLoginResult OrvaneLoginResult::Read(const Json& reply) {
    return {.PID = MemberText(reply, "pid"),
            .AccessToken = MemberText(reply, "accessToken"),
            .OrvaneAccessToken = MemberText(reply, "orvaneAccessToken"),
            .OrvaneRefreshToken = MemberText(reply, "refreshToken"),
            .signed_up = MemberText(reply, "signType") == "signup"};
}

std::vector<ProviderInfo> ReadProviderInfos(const Json& reply) {
    std::vector<ProviderInfo> infos;
    for (const Json& entry : Nested(reply, "linkedInfo")) {
        const auto has = [&](const char* name) { return entry.is_object() && entry.contains(name); };
        if (!has("provider") || !has("providerId") || !has("os") || !has("regDate")) continue;
        infos.push_back({ReadProvider(MemberText(entry, "provider")), MemberText(entry, "providerId"),
                         MemberText(entry, "os"), MemberText(entry, "regDate")});
    }
    return infos;
}

void ReadDetails(const Json& reply, AuthResult& failure) {
    const Json details = Details(reply);
    if (!details.is_object()) return;
    failure.RestrictData = {MemberText(details, "pid"),
                            engine::NumberOr0<std::int64_t>(MemberText(details, "unlockTimeToSecond")),
                            engine::NumberOr0<std::int64_t>(MemberText(details, "registrationDate"))};
}

void ReadDetails(const Json& reply, SMSCertResult& failure) {
    ReadDetails(reply, static_cast<AuthResult&>(failure));
    if (const Json details = Details(reply); details.is_object())
        failure.CertFailData = {MemberText(details, "failkey")};
}

}  // namespace orvane
