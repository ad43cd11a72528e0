/*
 * Lets a window's process make its HTTP requests through the test's process. Send keeps the
 * callback here under a number and has the request sent there, where the reply waits in arrived.
 * FetchReplies collects the waiting replies of this process and posts them to the main queue,
 * which runs the callbacks.
 */
#include "tests/harness/windows/forwarded_http.h"

#include <unistd.h>

#include "engine/base/main_queue.h"
#include "tests/harness/windows/peer.h"

namespace harness {

using engine::HttpReply;
using engine::HttpRequest;

void Carry(Parcel& parcel, HttpRequest& request) {
    // The target file travels as a string. While the parcel is filled the last line puts back the
    // same value, and while it is emptied it sets the one received.
    std::string file = request.to_file;
    parcel(request.method, request.url, request.headers, request.body, request.user, request.password,
           request.time_limit, file);
    request.to_file = file;
}

void Carry(Parcel& parcel, HttpReply& reply) { parcel(reply.outcome, reply.error, reply.status, reply.body); }

namespace {

// In the test's process: by the window's process, then by its number for the request.
std::map<pid_t, std::map<int, HttpReply>> arrived;

}  // namespace

int ForwardedHttp::Send(HttpRequest request, Callback on_reply) {
    waiting_[++last_number_] = std::move(on_reply);
    const auto send = [](pid_t window, int number, HttpRequest forwarded) {
        engine::TheHttp().Send(std::move(forwarded),
                               [=](const HttpReply& reply) { arrived[window][number] = reply; });
    };
    TestProcess().Ask(send, getpid(), last_number_, std::move(request));
    return last_number_;
}

void ForwardedHttp::FetchReplies() {
    if (waiting_.empty()) return;
    // The exchange leaves an empty map behind, so a reply is handed over once.
    const auto take = [](pid_t window) { return std::exchange(arrived[window], {}); };
    for (const auto& entry : TestProcess().Ask(take, getpid()))
        engine::PostToMain([this, entry] {
            // Looked up only when the task runs, so the reply to a request cancelled by then is
            // dropped. The entry leaves the map before the callback runs, which may thus send
            // again.
            const auto waiting = waiting_.extract(entry.first);
            if (waiting && waiting.mapped()) waiting.mapped()(entry.second);
        });
}

}  // namespace harness
