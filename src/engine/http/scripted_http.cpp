/*
 * Stands in for the web client and answers from a table of address parts. Send records the request
 * and keeps it waiting, Queue posts its delivery to the main thread, and Deliver looks for a row
 * and calls back. While replies are held, requests just gather until Release queues them.
 */
#include "engine/http/scripted_http.h"

#include "engine/base/files.h"
#include "engine/base/main_queue.h"

namespace engine {

HttpReply ScriptedHttp::Status(int status, std::string body) {
    if (status == 0) return {.error = "no reply"};
    HttpReply reply{HttpReply::Outcome::Succeeded, {}, status, std::move(body)};
    if (status >= 400) {
        reply.outcome = HttpReply::Outcome::Refused;
        reply.error = "HTTP status " + std::to_string(status);
    }
    return reply;
}

void ScriptedHttp::Answer(std::string in_url, Responder responder) {
    rows_.emplace_back(std::move(in_url), std::move(responder));
}

void ScriptedHttp::Answer(std::string in_url, std::string body) {
    Answer(std::move(in_url), [body = std::move(body)](const HttpRequest&) { return Status(200, body); });
}

int ScriptedHttp::Send(HttpRequest request, Callback on_reply) {
    requests_.push_back(request);
    // requests_ only grows, so its size gives unique numbers from 1 on.
    int number = static_cast<int>(requests_.size());
    waiting_.emplace(number, Waiting{std::move(request), std::move(on_reply)});
    if (!held_) Queue(number);
    return number;
}

void ScriptedHttp::Release() {
    held_ = false;
    // One that was queued before is queued twice; the second delivery finds no entry and returns.
    for (auto& [number, waiting] : waiting_) Queue(number);
}

void ScriptedHttp::Queue(int number) {
    PostToMain([this, number, alive = std::weak_ptr(alive_)] {
        // The weak pointer is checked before `this` is used, which may be gone by then.
        if (!alive.expired()) Deliver(number);
    });
}

void ScriptedHttp::Deliver(int number) {
    auto node = waiting_.extract(number);
    if (!node) return;
    auto& [request, on_reply] = node.mapped();
    HttpReply reply = Status(0);
    // No break, so the last matching row wins, but earlier matching responders are called as well.
    for (auto& [in_url, responder] : rows_) {
        if (request.url.find(in_url) != std::string::npos) reply = responder(request);
    }
    // As with the real client, the body goes to the file and leaves the reply empty.
    if (reply.Succeeded() && !request.to_file.empty())
        WriteFile(request.to_file, std::exchange(reply.body, {}));
    if (on_reply) on_reply(reply);
}

}  // namespace engine
