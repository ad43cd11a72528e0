/*
 * Runs a server on its own thread and carries tasks over to it.
 */
#include "sandbox/server/server_thread.h"

#include <asio/post.hpp>
#include <future>

#include "sandbox/scenario/words.h"

namespace sandbox {

ServerThread::ServerThread(const Server::Setup& setup) : server_(io_, setup) {
    server_.FollowRealTime();
    thread_ = std::thread([this] { io_.run(); });
}

ServerThread::~ServerThread() {
    // The ticks renew themselves, so run() wouldn't return without this, and join would wait
    // forever.
    io_.stop();
    thread_.join();
}

// Capturing by reference works because the caller waits here. Called from the server's own thread,
// it would wait for itself.
void ServerThread::Do(const std::function<void(Server&)>& task) {
    std::packaged_task<void()> packaged([&] { task(server_); });
    asio::post(io_, [&] { packaged(); });
    packaged.get_future().get();
}

void ServerThread::Scenario(const std::string& text) {
    Do([&](Server& server) { RunScenario(server.world, text, "scenario"); });
}

}  // namespace sandbox
