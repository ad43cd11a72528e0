#pragma once

#include <functional>
#include <string>

#include "engine/base/log.h"
#include "engine/core/routine.h"
#include "net/packets/core/json.h"
#include "net/session/send.h"
#include "net/session/session_host.h"

// Requests to the web API, whose records stand in net/packets/web. Each is a routine of whoever asks, so that
// a screen that has stopped it, or is gone, hears nothing any more:
//
//     loading_.Restart(*this, SendNewsPacketWebReq(KRV_NEWS_LIST_REQ(), [this](const KRV_NEWS_RES& reply) {
//         ...
//     }));
//
// The callback comes only if all went well. The loading overlay is hidden in any case, and before it.
namespace session {

struct WebPost {
    WebService service{};
    std::optional<std::string> address;  // if it isn't the service's; has to be on the host of a service
    std::string name;                    // of the request's record, for the log
    std::string body;
    // The callback with the reply that it gets. Nothing for a reply that can't be read.
    std::function<std::function<void()>(const engine::Json&)> read;
    bool has_result = true;      // the reply's "result" says whether all went well
    bool keeps_overlay = false;  // while all goes well: the callback hides it
};

engine::Routine Post(WebPost post);

template <class Request, class Call>
WebPost PostOf(WebService service, const Request& request, Call call) {
    WebPost post{.service = service,
                 .name = packets::NameOf(packets::TypeOf<Request>::value),
                 .body = packets::ToJsonText(request)};
    if constexpr (std::is_invocable_v<Call>) {
        post.read = [call = std::move(call)](const engine::Json&) { return call; };
    } else {
        post.read = [call = std::move(call), name = post.name](const engine::Json& json) {
            const auto reply = packets::FromJson<typename ReplyOf<Call>::Type>(json);
            if (reply) return std::function<void()>([call, reply = *reply] { call(reply); });
            engine::LogError("{}: a member of the reply has another type than declared", name);
            return std::function<void()>();
        };
    }
    return post;
}

// TV and tutorials. A callback without a parameter hears only that all went well, and hides the overlay.
template <class Request, class Call>
engine::Routine SendPacketWebReq(const Request& request, Call call) {
    WebPost post = PostOf(WebService::tv, request, std::move(call));
    post.keeps_overlay = std::is_invocable_v<Call>;
    return Post(std::move(post));
}

template <class Request, class Call>
engine::Routine SendEventPacketWebReq(const Request& request, Call call) {
    return Post(PostOf(WebService::event, request, std::move(call)));
}
template <class Request, class Call>
engine::Routine SendNewsPacketWebReq(const Request& request, Call call) {
    return Post(PostOf(WebService::news, request, std::move(call)));
}
template <class Request, class Call>
engine::Routine SendRankingPacketWebReq(const Request& request, Call call) {
    return Post(PostOf(WebService::ranking, request, std::move(call)));
}
template <class Request, class Call>
engine::Routine SendJackpotHistoryPacketWebReq(const Request& request, Call call) {
    return Post(PostOf(WebService::jackpot_history, request, std::move(call)));
}

// The partner platform's sign-in. The callback judges the reply, and hides the overlay.
template <class Request, class Call>
engine::Routine SendLumbraPacketWebReq(const Request& request, Call call) {
    WebPost post = PostOf(WebService::partner_sign_in, request, std::move(call));
    post.has_result = false;
    post.keeps_overlay = true;
    return Post(std::move(post));
}

// To any address on the host of one of the services: the request carries the player's session key.
template <class Request, class Call>
engine::Routine SendTargetPacketWebReq(std::string address, const Request& request, Call call) {
    WebPost post = PostOf({}, request, std::move(call));
    post.address = std::move(address);
    return Post(std::move(post));
}

}  // namespace session
