/*
 * Runs the server's end of one client's connection: it cuts the bytes that arrive into packets,
 * hands them on, and writes frames back with the chosen faults. The secret numbers come first and
 * set the state of both directions; the packet that closes the handshake then creates the client.
 * Before that, a packet outside the link's own segment ends the link. Outgoing frames gather in
 * one buffer while another is being written. Pending handlers hold a shared pointer, which keeps
 * the link alive while it has work.
 */
#include "sandbox/link/link.h"

#include <fmt/core.h>

#include <asio/post.hpp>
#include <asio/write.hpp>
#include <random>

#include "net/transport/control_packets.h"
#include "net/transport/custom_exception.h"
#include "net/transport/option.h"

namespace sandbox {

using namespace transport;

Link::Link(asio::ip::tcp::socket socket, std::shared_ptr<const LinkSetup> setup, const Faults& faults_)
    : faults(faults_), socket_(std::move(socket)), setup_(std::move(setup)) {}

void Link::Start() {
    // A budget of 0 cuts the link before it reads anything, while Write would notice only once
    // there is something to send.
    if (faults.drop_after == size_t{0}) return Drop();
    std::error_code ignored;
    // A link from ConnectInProcess is a Unix socket, which has no such option, so a failure here
    // must not end the link.
    socket_.set_option(asio::ip::tcp::no_delay(true), ignored);
    Receive();
}

// Closing makes a pending read or write complete with an error, and its handler calls Drop again.
// Repeated calls change nothing more.
void Link::Drop() {
    std::error_code ignored;
    socket_.close(ignored);
    // Later, because it may be the client who asks for it.
    asio::post(socket_.get_executor(), [self = shared_from_this()] { self->client_.reset(); });
}

void Link::Receive() {
    socket_.async_read_some(asio::buffer(unit_),
                            [self = shared_from_this()](std::error_code error, size_t size) {
                                if (error) return self->Drop();
                                self->OnReceive(size);
                            });
}

void Link::OnReceive(size_t size) {
    try {
        received_.AddRecvData({unit_.data(), size});
        // One read may bring several frames or only a part of one. Handling a packet can also drop
        // the link, and then the rest is left alone.
        while (socket_.is_open() && received_.EndReadWaiting()) {
            OnPacket(PacketObject::Received(received_.recvPacketData(), setup_->aes.get()));
        }
    } catch (const CustomException&) {
        // Only the transport's own exceptions end the link here. Others, such as the length_error
        // from SendFrame, go on to whoever runs the io_context unless something catches them on
        // the way.
        Drop();
    }
    if (socket_.is_open()) Receive();
}

void Link::OnPacket(const PacketObject& data) {
    const PacketHead head = *PacketHead::Read(data._data);
    const bool direct = head.kind == PacketHead::kDirect;
    if (direct && head.high == kLinkSegment) return OnLinkPacket(head.low);
    if (!client_) return Drop();  // it has to finish the handshake first
    if (head.high == kRelaySegment) {
        if (direct) OnRelayPacket(head.low, data);
        return;  // the pings of relay sessions need no answer
    }
    const Relay* relay = direct ? nullptr : FindRelay(head.relay_key);
    // A packet with a relay key that is not open is ignored, and the link goes on.
    if (direct || relay) client_->OnPacket({head.high, head.low, relay, data});
}

void Link::OnLinkPacket(uint16_t offset) {
    if (offset == MPCS_SecretNumReq::offset && !client_) {
        std::random_device random;
        MPSC_SecretNumRes reply;
        for (uint32_t& number : reply.dwSecretNum) number = setup_->random ? setup_->random() : random();
        // This must come before SetState. The reply is framed at once, even if it is written
        // later, so it still uses the old state; the client cannot know the new numbers before it
        // has read them.
        Send(reply);
        const auto& n = reply.dwSecretNum;
        frames_.SetState(n[0], n[1], n[2], n[7]);
        received_.SetState(n[3], n[4], n[5], n[6]);
    } else if (offset == MPCS_SecretCLRPT::offset && !client_) {
        client_ = setup_->new_client(*this);
    }
}

void Link::OnRelayPacket(uint16_t offset, const PacketObject& data) {
    s_pk_low_connect_to_ls open;
    s_pk_low_close close;
    if (offset == open.offset && open.read(data)) {
        OpenRelay(open._key, open._server_address);
    } else if (offset == close.offset && close.read(data)) {
        if (const Relay* relay = FindRelay(close._key)) Forget(*relay);
    }
}

void Link::OpenRelay(int64_t client_key, int64_t server_address) {
    const auto address = uint64_t(server_address);
    // The port is in the top 16 bits and the IPv4 address in the low 32, first number lowest:
    // 0x1F90 on top is port 8080, and low bytes of 0x04030201 print as 1, 2, 3 and 4. The unsigned
    // copy keeps ports from 32768 up from turning negative in the shift.
    Relay relay{.client_key = client_key, .remote_key = ++last_remote_key_, .port = int(address >> 48)};
    relay.ip = fmt::format("{}.{}.{}.{}", address & 255, address >> 8 & 255, address >> 16 & 255,
                           address >> 24 & 255);

    s_pk_low_connect_res reply;
    reply._key = client_key;
    reply._remote_key = relay.remote_key;
    Send(reply);
    // Called after the reply, so the client knows the remote key before anything else is sent
    // through the relay. Map entries do not move, so the reference holds until the relay is
    // forgotten.
    client_->OnRelayOpened(relays_.emplace(relay.remote_key, relay).first->second);
}

// Clients close with our key, or with theirs when they refuse what we opened.
const Relay* Link::FindRelay(int64_t key) const {
    if (const auto found = relays_.find(key); found != relays_.end()) return &found->second;
    // Our keys grow with each relay, so if two share a client key, the one opened first is found.
    const auto found = std::find_if(relays_.begin(), relays_.end(),
                                    [&](const auto& entry) { return entry.second.client_key == key; });
    return found == relays_.end() ? nullptr : &found->second;
}

void Link::Forget(const Relay& relay) {
    client_->OnRelayClosed(relay);
    // It stays alive until whoever closes it is done.
    asio::post(socket_.get_executor(), [entry = relays_.extract(relay.remote_key)] {});
}

void Link::CloseRelay(const Relay& relay) {
    s_pk_low_close close;
    close._key = relay.client_key;
    Send(close);
    Forget(relay);
}

void Link::Send(const pk_encoder& packet) {
    ByteList bytes;
    SendFrame(packet.write(bytes, setup_->aes.get()), bytes);
}

void Link::Send(const Relay& relay, const pk_encoder& packet) {
    ByteList bytes;
    SendFrame(packet.relay_write(relay.client_key, bytes, setup_->aes.get()), bytes);
}

void Link::SendFrame(bool written, const ByteList& packet) {
    // Comes before the length check, so a silent link does not throw for a packet that is too
    // long.
    if (faults.silent) return;
    const size_t start = waiting_.size();
    if (!written || !frames_.ScramblePacket(packet, waiting_, option::Init_Buffer_Size)) {
        throw std::length_error("a packet is too long: send it in parts");
    }
    // `start` is where this frame begins behind those already waiting. Flipping one bit of its
    // digest spoils this frame alone, and the exchange clears the fault for the next.
    if (std::exchange(faults.corrupt_digest, false)) waiting_[start + FrameState::VXD_POS_DIGEST] ^= 1;
    ++frames_waiting_;
    Flush();
}

void Link::Flush() {
    // One write runs at a time, and `writing_` stays set during the delay too. With a merge of 3,
    // two frames wait until a third comes; 0 and 1 hold nothing back.
    if (writing_ || waiting_.empty() || frames_waiting_ < faults.merge) return;
    writing_ = true;
    frames_waiting_ = 0;
    on_the_way_ = std::exchange(waiting_, {});
    if (faults.delay.count() == 0) return Write(0);
    setup_->after(faults.delay, [self = shared_from_this()] { self->Write(0); });
}

// Sends one piece, then calls itself from the handler. With 10 bytes, a split of 4 and a drop
// after 9, the pieces are 4, 4 and 1, and then the link is cut. If the budget runs out exactly at
// the end of the buffer, the cut waits for the next write.
void Link::Write(size_t start) {
    if (start == on_the_way_.size()) {
        writing_ = false;
        return Flush();
    }
    if (faults.drop_after == size_t{0}) return Drop();
    size_t size = on_the_way_.size() - start;
    if (faults.split) size = std::min(size, faults.split);
    if (faults.drop_after) size = std::min(size, *faults.drop_after);

    const auto on_written = [self = shared_from_this(), start](std::error_code error, size_t written) {
        if (error) return self->Drop();
        if (self->faults.drop_after) *self->faults.drop_after -= written;
        self->Write(start + written);
    };
    asio::async_write(socket_, asio::buffer(&on_the_way_[start], size), on_written);
}

}  // namespace sandbox
