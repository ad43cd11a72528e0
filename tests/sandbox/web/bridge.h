#pragma once

#include "engine/data/text.h"
#include "engine/http/scripted_http.h"
#include "sandbox/web/routes.h"

namespace sandbox {

// What the sandbox's routes answer to a request of the client, without a connection and without scenarios.
//
//     http.Answer("http", [&](const auto& request) { return AnswerAtOnce(world, request); });
inline engine::HttpReply AnswerAtOnce(World& world, const engine::HttpRequest& request) {
    const size_t target = request.url.find('/', request.url.find("://") + 3);
    HttpRequest received{.method = request.method, .body = request.body};
    received.SetTarget(request.url.substr(target));
    for (const auto& [name, value] : request.headers) received.headers[engine::FoldCase(name)] = value;
    const HttpReply reply = Answer(world, received, request.url.substr(0, target));
    engine::HttpReply answer = engine::ScriptedHttp::Status(reply.status, reply.body);
    answer.date = world.clock.Utc();
    return answer;
}

}  // namespace sandbox
