#pragma once

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <vector>

#include "sandbox/link/link.h"

namespace sandbox {

// Accepts the links of clients, on loopback. Everything happens on the thread that runs `io`.
class LinkServer {
public:
    // Port 0 takes a free one.
    LinkServer(asio::io_context& io, LinkSetup setup, int port = 0);
    ~LinkServer();

    int port() const { return acceptor_.local_endpoint().port(); }

    // A link without the network: what one end writes can be read at the other at once. Answers the client's
    // socket, for transport::InProcessLinks.
    int ConnectInProcess();

    Faults faults;  // that new links start with

private:
    void Accept();
    void Start(asio::ip::tcp::socket socket);

    std::shared_ptr<const LinkSetup> setup_;
    asio::ip::tcp::acceptor acceptor_;
    std::vector<std::weak_ptr<Link>> links_;
    std::shared_ptr<bool> alive_ = std::make_shared<bool>();  // an accept may be reported after our end
};

}  // namespace sandbox
