#pragma once

#include <asio/steady_timer.hpp>

#include "sandbox/link/link_server.h"
#include "sandbox/server/world.h"
#include "sandbox/web/http_server.h"

namespace sandbox {

// The whole sandbox: a world, the lobby server with its relays, and the web server that tells clients where
// everything is. All of it lives on the thread that runs `io`.
class Server {
public:
    struct Setup {
        uint64_t seed = 1;
        int64_t start_utc = 0;  // 0: now
        int web_port = 0;       // this and the next: 0 takes a free one
        int lobby_port = 0;
    };
    Server(asio::io_context& io, const Setup& setup);
    ~Server();

    // From now on the world's time passes by itself. Without this, tests step world.clock.
    void FollowRealTime();

    std::string WebAddress() const;  // "http://127.0.0.1:8080"
    // What the web server does with a request. A client in the same process may call it directly.
    void OnWebRequest(const HttpRequest& request, HttpServer::Respond respond);

    World world;
    LinkServer links;
    HttpServer web;

private:
    void Tick(std::chrono::steady_clock::time_point last);

    asio::steady_timer ticks_;
    std::shared_ptr<bool> alive_ = std::make_shared<bool>();  // a tick may be reported after our end
};

}  // namespace sandbox
