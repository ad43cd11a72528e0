#include "platform_sdk/core/rest.h"

#include <fmt/format.h>

#include "engine/data/text_pattern.h"
#include "platform_sdk/core/orvane_http.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_locale.h"
#include "platform_sdk/core/ov_urls.h"
#include "platform_sdk/core/ov_utils.h"
#include "platform_sdk/core/secrets.h"

namespace orvane {
namespace {

using engine::HttpReply;
using engine::Json;

void Replace(std::string& text, const std::string& place, const std::string& value) {
    if (const size_t at = text.find(place); at != text.npos)
        text.replace(at, place.size(), engine::UrlEncode(value));
}

// The first of the needed members that isn't there.
std::string_view Missing(std::string_view needs, const Json& json) {
    while (!needs.empty()) {
        const std::string_view name = needs.substr(0, needs.find(' '));
        if (engine::MemberText(json, name).empty()) return name;
        needs.remove_prefix(std::min(needs.size(), name.size() + 1));
    }
    return {};
}

// The service writes failures in two ways, the first one also as JSON within a text.
std::optional<Result> ReadRefusal(const RestErrors& errors, const Json& json) {
    Json error = json;
    std::string code;
    if (json.contains("error")) {
        error = Json::parse(engine::MemberText(json, "error"), nullptr, false);
        code = engine::MemberText(error, "code");
    } else if (json.contains("errorcode")) {
        code = engine::MemberText(json, "errorcode");
    } else {
        return {};
    }
    return Result(errors.server + Result::ParseErrorCode(code),
                  MaskSecrets(engine::MemberText(error, "message")));
}

RestReply ReadReply(const RestCall& call, const HttpReply& reply) {
    const RestErrors& errors = call.errors;
    const std::string shown =
        reply.body.empty() ? fmt::format("{}, {}", reply.status, reply.error) : MaskSecrets(reply.body);
    const auto failure = [&](std::int32_t code, std::string_view text, const std::string& reason) {
        return Result(code, engine::FillText(text, reason, reply.status, shown));
    };
    if (reply.status == 0) return {failure(errors.no_reply, errors.no_reply_text, reply.error)};

    Json json = reply.body.empty() ? Json() : Json::parse(reply.body, nullptr, false);
    const auto unreadable = [&](const std::string& reason) {
        return failure(errors.unreadable, errors.unreadable_text, reason);
    };
    if (json.is_discarded()) return {unreadable("no JSON")};
    if (auto refusal = ReadRefusal(errors, json))
        return {std::move(*refusal), std::move(json), reply.status < 500};
    if (reply.status / 100 != 2) return {unreadable(fmt::format("status {}", reply.status)), std::move(json)};
    if (const auto missing = Missing(call.needs, json); !missing.empty())
        return {unreadable(fmt::format("no {}", missing)), std::move(json)};
    return {Result(), std::move(json)};
}

}  // namespace

std::string AddressOf(const RestCall& call, const std::vector<std::string>& path_parts) {
    std::string path(call.path);
    Replace(path, "{title}", OVUtils::OrvaneSettings().TitleId);
    if (OV::IsLoggedIn()) Replace(path, "{pid}", OV::Instance().UserInfo->pid);
    for (size_t i = 0; i < path_parts.size(); ++i) Replace(path, fmt::format("{{{}}}", i), path_parts[i]);
    return OVURLs::Get(Url::tovrinURL) + path;
}

void Send(const RestCall& call, RestArguments arguments, std::function<void(const RestReply&)> done) {
    OrvaneRequest request{.method = std::string(call.method), .url = AddressOf(call, arguments.path_parts)};
    request.retries = call.retries;
    if (!arguments.body.is_null()) request.json = engine::JsonText(arguments.body);
    if (call.token != Token::None) {
        if (!OV::IsLoggedIn())
            return done(
                {Result(call.errors.function, call.errors.channel, ErrorCode::LoginBeforeCallThisFunction)});
        const UserInfo& user = *OV::Instance().UserInfo;
        request.headers.emplace_back(
            "Authorization",
            "Bearer " + (call.token == Token::Sdk ? user.OrvaneAccessToken : user.AccessToken));
    }
    if (call.says_language) {
        request.headers.emplace_back("X-Orvane-Language", OVLocale::GetLanguageCode());
        request.headers.emplace_back("X-Orvane-Country", OVLocale::GetCountryCode());
    }
    std::ranges::move(arguments.headers, std::back_inserter(request.headers));
    OrvaneHttp::SendOrvaneRequest(std::move(request), [call, done = std::move(done)](const HttpReply& reply) {
        done(ReadReply(call, reply));
    });
}

}  // namespace orvane
