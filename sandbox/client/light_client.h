#pragma once

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <deque>
#include <map>
#include <memory>

#include "net/packets/core/packet.h"
#include "net/transport/packet_object.h"
#include "net/transport/vx_recv_buffer.h"
#include "net/transport/vx_send_buffer.h"

namespace sandbox {

// The player's end of a link and nothing else: no screen, no thread. For tests that look at packets, and for
// crowds: a thousand of them run beside a server on one io_context.
class LightClient {
public:
    using Cipher = std::shared_ptr<const transport::aes256_cbc>;
    LightClient(asio::io_context& io, int port, Cipher cipher);

    bool connected = false;
    bool ended = false;

    // To the lobby once connected, or to a table that is open.
    void Send(const transport::pk_encoder& request);
    void Send(int64_t table_key, const transport::pk_encoder& request);

    void OpenTable(int64_t key);
    void CloseTable(int64_t key);
    bool IsOpen(int64_t key) const { return tables_.contains(key); }

    struct Arrival {
        uint32_t pid;
        int64_t table_key;  // 0: from the lobby
        transport::PacketObject data;
    };
    std::deque<Arrival> arrived;  // take what you have looked at

    // The next one of this kind, with everything before it dropped. Nothing if none has come yet.
    template <class Packet>
    std::optional<Packet> Take(int64_t table_key = 0) {
        while (!arrived.empty()) {
            const Arrival arrival = std::move(arrived.front());
            arrived.pop_front();
            if (arrival.pid != Packet::kPid || arrival.table_key != table_key) continue;
            std::optional<Packet> packet(std::in_place);
            if (table_key ? packet->read_relay(arrival.data) : packet->read(arrival.data)) return packet;
        }
        return {};
    }

private:
    void Receive();
    void OnPacket(transport::PacketObject packet);
    void OnRelayPacket(uint16_t offset, const transport::PacketObject& packet);
    void SendFrame(const transport::ByteList& packet);
    void Write();

    asio::ip::tcp::socket socket_;
    const Cipher cipher_;
    transport::VXSendBuffer frames_;
    transport::VXRecvBuffer received_;
    std::array<uint8_t, 4096> unit_;
    transport::ByteList waiting_, on_the_way_;
    std::map<int64_t, int64_t> tables_;  // the server's key by ours
    std::shared_ptr<bool> alive_ =
        std::make_shared<bool>();  // what is under way may be reported after our end
};

}  // namespace sandbox
