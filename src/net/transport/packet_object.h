#pragma once

#include <optional>

#include "net/transport/pk_encoder.h"

namespace transport {

// What stands in front of a packet's content. It is never encrypted.
struct PacketHead {
    static constexpr uint8_t kDirect = 0;   // between client and lobby server
    static constexpr uint8_t kRelayed = 1;  // between client and game server, with the key of the session

    uint16_t length = 0;  // of the whole packet
    uint16_t high = 0;
    uint16_t low = 0;
    uint8_t kind = kDirect;
    bool add_delay = false;
    int64_t relay_key = 0;

    size_t size() const { return kind == kDirect ? 8 : 16; }

    // Nothing if the length can't be right: shorter than the head, or longer than the packet given.
    static std::optional<PacketHead> Read(Bytes packet);
    void Write(ByteList& out) const;
    // Sets the length field to what the packet has come to.
    static void SetLength(ByteList& packet);
};

enum class _e_pk_event { recv_packet, ls_connect, ls_disconnect, session_disconnect };

// One thing that happened on the link, on its way to the main thread.
struct PacketObject {
    _e_pk_event _event_type = _e_pk_event::recv_packet;
    int64_t _gc_key = 0;  // of session_disconnect: which session
    int64_t _param1 = 0;  // of session_disconnect: 1 if it ended because the link did
    ByteList _data;       // of recv_packet: the whole packet, its content decrypted
    std::string _reason;  // of ls_disconnect: what went wrong, if anything did

    // The event for a packet as it came out of a frame. Throws CustomException if the packet is malformed.
    static PacketObject Received(Bytes packet, const aes256_cbc* aes);
};

}  // namespace transport
