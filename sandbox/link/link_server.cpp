/*
 * Listens on loopback and makes a Link of each accepted socket, with the shared setup and a copy
 * of the current faults. Links in the same process skip the acceptor but start the same way. The
 * server holds only weak pointers, because links live by their own pending work, and it drops
 * those still alive when it ends.
 */
#include "sandbox/link/link_server.h"

#include <sys/socket.h>

#include <asio/steady_timer.hpp>

namespace sandbox {
namespace {

auto AfterOn(asio::io_context& io) {
    return [&io](std::chrono::milliseconds delay, std::function<void()> task) {
        auto timer = std::make_shared<asio::steady_timer>(io, delay);
        // The handler owns the timer; otherwise the timer would end with this call and cancel the
        // wait.
        timer->async_wait([timer, task = std::move(task)](std::error_code error) {
            if (!error) task();
        });
    };
}

}  // namespace

LinkServer::LinkServer(asio::io_context& io, LinkSetup setup, int port)
    : acceptor_(io, {asio::ip::address_v4::loopback(), uint16_t(port)}) {
    if (!setup.after) setup.after = AfterOn(io);
    setup_ = std::make_shared<const LinkSetup>(std::move(setup));
    Accept();
}

LinkServer::~LinkServer() {
    for (const auto& entry : links_) {
        if (const std::shared_ptr<Link> link = entry.lock()) link->Drop();
    }
}

int LinkServer::ConnectInProcess() {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0) return -1;
    // Wrapped as a TCP socket because Link takes no other type. The other end belongs to the
    // caller.
    Start({acceptor_.get_executor(), asio::ip::tcp::v4(), ends[0]});
    return ends[1];
}

void LinkServer::Start(asio::ip::tcp::socket socket) {
    const auto link = std::make_shared<Link>(std::move(socket), setup_, faults);
    std::erase_if(links_, [](const auto& entry) { return entry.expired(); });
    links_.push_back(link);
    link->Start();
}

void LinkServer::Accept() {
    const auto on_accept = [this, alive = std::weak_ptr(alive_)](std::error_code error, auto socket) {
        // Must come before any use of `this`, which is gone once alive_ has expired.
        if (alive.expired()) return;
        if (!error) Start(std::move(socket));
        Accept();
    };
    acceptor_.async_accept(on_accept);
}

}  // namespace sandbox
