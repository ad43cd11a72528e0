#include "platform_sdk/core/rest.h"

#include <fmt/format.h>

#include "engine/data/encoding.h"
#include "engine/data/text_pattern.h"
#include "platform_sdk/auth/orvane_auth_common.h"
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
    const Json error = engine::ReadJson(engine::MemberText(json, "error"));
    if (error.is_object())
        return Refusal(errors, engine::MemberText(error, "code"), engine::MemberText(error, "message"));
    if (!json.contains("errorcode")) return {};
    return Refusal(errors, engine::MemberText(json, "errorcode"), engine::MemberText(json, "message"));
}

// An outage, a time-out and "too many requests" say nothing about what was sent.
bool IsFinal(int status) { return status < 500 && status != 408 && status != 429; }

// Why a reply that is no refusal is no success either; empty when it is one.
std::string Flaw(const RestCall& call, int status, const Json& json) {
    if (json.is_discarded()) return "no JSON";
    if (!engine::Is2xx(status)) return fmt::format("status {}", status);
    if (json.contains("error")) return "an error that can't be read";
    if (!call.has_form(status, json)) return "not of the expected form";
    const std::string_view missing = Missing(call.needs, json);
    return missing.empty() ? "" : fmt::format("no {}", missing);
}

RestReply ReadReply(const RestCall& call, const HttpReply& reply) {
    const RestErrors& errors = call.errors;
    const auto failure = [&](std::int32_t code, std::string_view text, const std::string& reason) {
        const std::string shown =
            reply.body.empty() ? fmt::format("{}, {}", reply.status, reply.error) : MaskSecrets(reply.body);
        const Result result(code, engine::FillText(text, reason, reply.status, shown));
        if (errors.traced) OVUtils::OrvaneError(result.message);
        return result;
    };
    if (reply.status == 0) return {failure(errors.no_reply, errors.no_reply_text, reply.error)};

    Json json = reply.body.empty() ? Json() : engine::ReadJson(reply.body);
    if (auto refusal = ReadRefusal(errors, json))
        return {std::move(*refusal), std::move(json), IsFinal(reply.status), reply.status};
    const std::string flaw = Flaw(call, reply.status, json);
    return {flaw.empty() ? Result() : failure(errors.unreadable, errors.unreadable_text, flaw),
            json.is_discarded() ? Json() : std::move(json), false, reply.status};
}

bool HasExpired(const RestCall& call, const RestReply& reply) {
    return call.token != Token::None && reply.refused &&
           reply.Result.errorCode - call.errors.server == std::int32_t(ErrorCode::TokenExpired);
}

std::string Player() { return OV::IsLoggedIn() ? OV::Instance().UserInfo->pid : ""; }

void Send(const RestCall& call, RestArguments arguments, bool is_repeated,
          std::function<void(const RestReply&)> done) {
    OrvaneRequest request{.method = std::string(call.method), .url = AddressOf(call, arguments.path_parts)};
    request.retries = call.retries;
    request.json = arguments.text;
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
    std::ranges::copy(arguments.headers, std::back_inserter(request.headers));
    const auto on_reply = [=, player = Player()](const HttpReply& reply) {
        const RestReply read = ReadReply(call, reply);
        if (is_repeated || !HasExpired(call, read)) return done(read);
        OrvaneAuthCommon::RenewTokens([=] {
            if (Player() != player) return done(read);  // it was about who has left
            Send(call, arguments, true, done);
        });
    };
    OrvaneHttp::SendOrvaneRequest(std::move(request), on_reply);
}

}  // namespace

bool IsObjectOrNothing(int, const Json& json) { return json.is_object() || json.is_null(); }

Result Refusal(const RestErrors& errors, const std::string& code, const std::string& message) {
    const std::int64_t number = std::int64_t{errors.server} + Result::ParseErrorCode(code);
    return {static_cast<std::int32_t>(number),
            engine::FillText(errors.refusal_text, code, MaskSecrets(message))};
}

std::string AddressOf(const RestCall& call, const std::vector<std::string>& path_parts) {
    std::string path(call.path);
    Replace(path, "{title}", OVUtils::OrvaneSettings().TitleId);
    if (OV::IsLoggedIn()) Replace(path, "{pid}", OV::Instance().UserInfo->pid);
    for (size_t i = 0; i < path_parts.size(); ++i) Replace(path, fmt::format("{{{}}}", i), path_parts[i]);
    return OVURLs::Get(Url::tovrinURL) + path;
}

void Send(const RestCall& call, RestArguments arguments, std::function<void(const RestReply&)> done) {
    Send(call, std::move(arguments), false, std::move(done));
}

}  // namespace orvane
