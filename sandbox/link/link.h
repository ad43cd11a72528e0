#pragma once

#include <asio/ip/tcp.hpp>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "net/transport/packet_object.h"
#include "net/transport/vx_recv_buffer.h"
#include "net/transport/vx_send_buffer.h"
#include "sandbox/link/faults.h"

namespace sandbox {

// A client's session with one game server, inside its link.
struct Relay {
    int64_t client_key = 0;
    int64_t remote_key = 0;  // ours, unique within the link
    std::string ip;          // the game server that the client asked for
    int port = 0;
};

struct Packet {
    uint16_t segment = 0;
    uint16_t offset = 0;
    const Relay* relay = nullptr;         // none for a packet to the lobby server
    const transport::PacketObject& data;  // decode it with read(), or read_relay() if it came through a relay
};

// What the sandbox does for one client. Made when the client's link is ready, destroyed when it has ended.
class Client {
public:
    virtual ~Client() = default;
    virtual void OnPacket(const Packet& packet) = 0;
    virtual void OnRelayOpened(const Relay&) {}
    virtual void OnRelayClosed(const Relay&) {}
};

class Link;

// What all links of a server share.
struct LinkSetup {
    std::shared_ptr<const transport::aes256_cbc> aes;
    std::function<std::unique_ptr<Client>(Link&)> new_client;
    // Calls back after a while. Tests give one that they step themselves.
    std::function<void(std::chrono::milliseconds, std::function<void()>)> after;
    // For the keys of a link, which decide the lengths of its frames. Without it they differ from run to run.
    std::function<uint32_t()> random;
};

// The server's end of one client's link. Used on the thread that runs its io_context.
class Link : public std::enable_shared_from_this<Link> {
public:
    Link(asio::ip::tcp::socket socket, std::shared_ptr<const LinkSetup> setup, const Faults& faults);
    void Start();

    // From the lobby server, or from the game server behind a relay. A packet that is too long for one frame
    // throws std::length_error.
    void Send(const transport::pk_encoder& packet);
    void Send(const Relay& relay, const transport::pk_encoder& packet);
    void CloseRelay(const Relay& relay);
    void Drop();

    Faults faults;

private:
    void Receive();
    void OnReceive(size_t size);
    void OnPacket(const transport::PacketObject& data);
    void OnLinkPacket(uint16_t offset);
    void OnRelayPacket(uint16_t offset, const transport::PacketObject& data);

    void OpenRelay(int64_t client_key, int64_t server_address);
    const Relay* FindRelay(int64_t key) const;
    void Forget(const Relay& relay);

    void SendFrame(bool written, const transport::ByteList& packet);
    void Flush();
    void Write(size_t start);

    asio::ip::tcp::socket socket_;
    const std::shared_ptr<const LinkSetup> setup_;
    std::unique_ptr<Client> client_;              // none until the handshake is complete
    std::map<int64_t, Relay> relays_;             // by our key
    int64_t last_remote_key_ = int64_t{1} << 32;  // apart from the small numbers that clients use

    std::array<uint8_t, 4096> unit_;  // where the socket puts what arrives
    transport::VXRecvBuffer received_;

    transport::VXSendBuffer frames_;
    transport::ByteList waiting_;  // frames that go out next
    size_t frames_waiting_ = 0;
    transport::ByteList on_the_way_;
    bool writing_ = false;
};

}  // namespace sandbox
