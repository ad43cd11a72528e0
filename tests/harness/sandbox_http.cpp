/*
 * Answers the client's http requests from a sandbox in the same process. A request waits under its
 * number while its delivery and its time limit both run on the sandbox's clock. Whichever ends
 * first takes the entry out and calls back from the main queue; the other, like the reply to a
 * cancelled request, finds no entry and does nothing.
 */
#include "tests/harness/sandbox_http.h"

#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/data/text.h"
#include "engine/http/scripted_http.h"
#include "sandbox/server/server.h"

namespace harness {
namespace {

using engine::ScriptedHttp;

constexpr double kLongestSilence = 60;  // seconds, for a request without a limit of its own

sandbox::HttpRequest AsReceived(const engine::HttpRequest& request, size_t root_length) {
    sandbox::HttpRequest received{.method = request.method, .body = request.body};
    // The root alone has no path left, so it asks for "/".
    received.SetTarget(request.url.size() > root_length ? request.url.substr(root_length) : "/");
    for (const auto& [name, value] : request.headers) received.headers[engine::FoldCase(name)] = value;
    return received;
}

void Deliver(const engine::HttpRequest& request, engine::HttpReply reply, const engine::Http::Callback& to) {
    if (reply.Succeeded() && request.on_progress) request.on_progress(ssize(reply.body), ssize(reply.body));
    // The body moves into the file, so the callback gets it empty. That is why progress, which
    // needs its size, is told first.
    if (reply.Succeeded() && !request.to_file.empty())
        engine::WriteFile(request.to_file, std::exchange(reply.body, {}));
    if (to) to(reply);
}

// To the end of all redirections.
void Ask(sandbox::Server& server, const sandbox::HttpRequest& request,
         const std::function<void(engine::HttpReply)>& finish, const std::string& address = {}) {
    server.OnWebRequest(request, [&server, finish, address](const sandbox::HttpReply& reply) {
        const std::string root = server.WebAddress();
        // Only redirections within the sandbox are followed, each as a GET without a body. One
        // that leads elsewhere is the answer itself.
        if (reply.location.starts_with(root)) {
            sandbox::HttpRequest next{.method = "GET"};
            next.SetTarget(reply.location.substr(root.size()));
            return Ask(server, next, finish, reply.location);
        }
        engine::HttpReply answer = ScriptedHttp::Status(reply.status, reply.body);
        answer.url = address;
        answer.date = reply.date;
        finish(answer);
    });
}

}  // namespace

int SandboxHttp::Send(engine::HttpRequest request, Callback on_reply) {
    const int number = ++last_number_;
    waiting_->emplace(number, Waiting{request, std::move(on_reply)});
    // The reply and the time limit both end here. The first one counts.
    const auto finish = [number, all = std::weak_ptr(waiting_)](engine::HttpReply reply) {
        // Never calls back from within Send, not even for a foreign address: the caller has its
        // number first.
        engine::PostToMain([=] {
            if (all.expired()) return;
            if (const auto entry = all.lock()->extract(number))
                Deliver(entry.mapped().request, reply, entry.mapped().on_reply);
        });
    };

    const std::string root = server_.WebAddress();
    if (!request.url.starts_with(root)) {
        finish(ScriptedHttp::Status(0));
        return number;
    }
    sandbox::Clock& clock = server_.world.clock;
    clock.After({}, [&server = server_, finish, received = AsReceived(request, root.size())] {
        Ask(server, received, finish);
    });
    // A limit of 2.5 becomes 2500 ms of the sandbox's clock; 0 or less means the 60 seconds.
    const double limit = request.time_limit > 0 ? request.time_limit : kLongestSilence;
    clock.After(sandbox::Clock::Duration(std::lround(limit * 1000)),
                [finish] { finish(ScriptedHttp::Status(0)); });
    return number;
}

}  // namespace harness
