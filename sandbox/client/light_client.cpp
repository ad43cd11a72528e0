/*
 * Speaks the player's side of a link through asio callbacks on the caller's io_context. Connecting
 * asks for the secret numbers and starts the chain of reads; the reply sets the state of both
 * frame buffers and makes `connected` true. What arrives goes through OnPacket: openings and
 * closings of tables change tables_, and packets of the lobby and the tables wait in `arrived` for
 * the owner. Sending ends in SendFrame, which keeps one write under way at a time.
 */
#include "sandbox/client/light_client.h"

#include <asio/write.hpp>

#include "net/transport/control_packets.h"

namespace sandbox {

using namespace transport;

LightClient::LightClient(asio::io_context& io, int port, Cipher cipher)
    : socket_(io), cipher_(std::move(cipher)) {
    const asio::ip::tcp::endpoint server(asio::ip::address_v4::loopback(), uint16_t(port));
    socket_.async_connect(server, [this, alive = std::weak_ptr(alive_)](std::error_code error) {
        // Asio still calls the handler after the socket is destroyed, and `this` is gone by then.
        // So alive_ is asked before a member is touched.
        if (alive.expired()) return;
        ended = bool(error);
        if (ended) return;
        socket_.set_option(asio::ip::tcp::no_delay(true));
        Send(MPCS_SecretNumReq());
        Receive();
    });
}

void LightClient::Receive() {
    const auto on_receive = [this, alive = std::weak_ptr(alive_)](std::error_code error, size_t size) {
        if (alive.expired()) return;
        ended = bool(error);
        if (ended) return;
        received_.AddRecvData({unit_.data(), size});
        // TCP keeps no borders between frames: one read may bring several of them, or only a part
        // that waits for the next read.
        while (received_.EndReadWaiting())
            OnPacket(PacketObject::Received(received_.recvPacketData(), cipher_.get()));
        Receive();
    };
    socket_.async_read_some(asio::buffer(unit_), on_receive);
}

void LightClient::OnPacket(PacketObject packet) {
    const PacketHead head = *PacketHead::Read(packet._data);
    const bool direct = head.kind == PacketHead::kDirect;
    if (direct && head.high == kRelaySegment) return OnRelayPacket(head.low, packet);
    if (!direct || head.high != kLinkSegment) {
        arrived.push_back(
            {packets::Pid(head.high, head.low), direct ? 0 : head.relay_key, std::move(packet)});
        return;
    }
    MPSC_SecretNumRes reply;
    if (!reply.read(packet)) return;
    const auto& n = reply.dwSecretNum;
    // Both states are set before the answer is sent, so that frame already goes out with the new
    // one.
    received_.SetState(n[0], n[1], n[2], n[7]);
    frames_.SetState(n[3], n[4], n[5], n[6]);
    Send(MPCS_SecretCLRPT());
    connected = true;
}

void LightClient::OnRelayPacket(uint16_t offset, const PacketObject& packet) {
    s_pk_low_connect_res opened;
    s_pk_low_close closed;
    // `_key` is ours and `_remote_key` the server's. Until this answer has come, IsOpen is false
    // and sending to the table throws.
    if (offset == opened.offset && opened.read(packet)) tables_[opened._key] = opened._remote_key;
    if (offset == closed.offset && closed.read(packet)) tables_.erase(closed._key);
}

void LightClient::Send(const pk_encoder& request) {
    ByteList packet;
    request.write(packet, cipher_.get());
    SendFrame(packet);
}

void LightClient::Send(int64_t table_key, const pk_encoder& request) {
    ByteList packet;
    request.relay_write(tables_.at(table_key), packet, cipher_.get());
    SendFrame(packet);
}

void LightClient::OpenTable(int64_t key) {
    s_pk_low_connect_to_ls request;
    request._key = key;
    Send(request);
}

void LightClient::CloseTable(int64_t key) {
    s_pk_low_close request;
    // The request carries the server's key, so it is looked up before the entry goes. A table that
    // isn't open throws here.
    request._key = tables_.at(key);
    tables_.erase(key);
    Send(request);
}

void LightClient::SendFrame(const ByteList& packet) {
    frames_.ScramblePacket(packet, waiting_);
    if (on_the_way_.empty()) Write();
}

void LightClient::Write() {
    // Asio doesn't copy the bytes, so on_the_way_ stays untouched until the write has ended. When
    // nothing waits it becomes empty, which tells SendFrame to start the next write.
    on_the_way_ = std::exchange(waiting_, {});
    if (on_the_way_.empty()) return;
    asio::async_write(socket_, asio::buffer(on_the_way_),
                      [this, alive = std::weak_ptr(alive_)](std::error_code error, size_t) {
                          if (!alive.expired() && !error) Write();
                      });
}

}  // namespace sandbox
