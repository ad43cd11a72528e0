#pragma once

#include <asio/io_context.hpp>
#include <functional>
#include <thread>

#include "sandbox/server/server.h"

namespace sandbox {

// A sandbox that runs beside a test, in real time, on a thread of its own. For tests that have a whole
// client; others run Server on their own io_context and step its clock.
class ServerThread {
public:
    explicit ServerThread(const Server::Setup& setup = {});
    ~ServerThread();

    // Over there. Returns when it is done; what it throws comes back.
    void Do(const std::function<void(Server&)>& task);
    void Scenario(const std::string& text);

    std::string WebAddress() const { return server_.WebAddress(); }

private:
    asio::io_context io_;
    Server server_;
    std::thread thread_;
};

}  // namespace sandbox
