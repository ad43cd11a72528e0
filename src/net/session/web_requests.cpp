/*
 * Sends a request to the web API and turns its reply into at most one callback. Post checks an
 * address given by the caller, sends, sleeps until the reply is there, lets ReadReply judge it and
 * hands the JSON to the request's `read`. Whatever fails on the way leaves no callback, and then
 * the overlay is hidden here.
 */
#include "net/session/web_requests.h"

#include "engine/base/log.h"
#include "engine/http/http.h"
#include "studio/debug.h"

namespace session {
namespace {

using engine::HttpReply;
using studio::QNDebug;

// "https://host:port"
std::string_view HostOf(std::string_view address) {
    const size_t start = address.find("://");
    if (start == address.npos) return {};
    return address.substr(0, address.find_first_of("/?#\\", start + 3));
}

bool IsOurs(const std::string& address) {
    constexpr WebService kServices[] = {WebService::tv, WebService::event, WebService::news,
                                        WebService::ranking, WebService::jackpot_history};
    return std::any_of(std::begin(kServices), std::end(kServices), [&](WebService service) {
        // Two addresses without "://" would both give an empty host and match, hence the first
        // test. Scheme and port have to agree as well.
        return !HostOf(address).empty() && HostOf(address) == HostOf(Host().WebAddress(service));
    });
}

// Nothing if the reply is none, or says that the request has failed.
std::optional<engine::Json> ReadReply(const WebPost& post, const HttpReply& reply) {
    if (!reply.Succeeded()) {
        QNDebug::Log(post.name, "Response error {}", reply.error);
        return std::nullopt;
    }
    std::optional<engine::Json> json = engine::ParseJson(reply.body, post.name);
    if (!json || !post.has_result) return json;
    // Starts as a failure, so that only a 0 read from the reply lets it pass.
    int32 result = -1;
    engine::TakeMember(*json, "result", result);
    if (result == 0) return json;
    QNDebug::Log(post.name, "Response error result{}", result);
    return std::nullopt;
}

}  // namespace

engine::Routine Post(WebPost post) {
    const std::string address = post.address.value_or(Host().WebAddress(post.service));
    if (post.address && !IsOurs(address)) {
        engine::LogError("{}: {} is none of our hosts", post.name, address);
        Notices->HideWait();
        co_return;
    }
    // The request runs out also if this routine is stopped: the server may have acted on it.
    const auto reply = std::make_shared<std::optional<HttpReply>>();
    // The lambda shares ownership of `reply`: an answer that comes after the routine is gone still
    // has a place to go.
    engine::TheHttp().Send(engine::HttpRequest::Json(address, post.body),
                           [reply](const HttpReply& received) { *reply = received; });
    co_await engine::Until([&reply] { return reply->has_value(); });

    const std::optional<engine::Json> json = ReadReply(post, **reply);
    const std::function<void()> call = json ? post.read(*json) : nullptr;
    // Hidden before the call, so that an overlay which the callback opens stays.
    if (!call || !post.keeps_overlay) Notices->HideWait();
    if (call) call();
}

}  // namespace session
