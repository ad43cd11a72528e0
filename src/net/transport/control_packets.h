#pragma once

#include <array>

#include "net/transport/pk_encoder.h"

// The packets that keep the link itself going. Client and server use the same declarations.
namespace transport {

inline constexpr uint16_t kLinkSegment = 0xFF00;
inline constexpr uint16_t kRelaySegment = 0xFF01;

// Without content, unless a packet adds some.
template <uint16_t kSegment, uint16_t kOffset>
struct ControlPacket : pk_encoder {
    static constexpr uint16_t offset = kOffset;

    ControlPacket() { set(kSegment, kOffset); }
    bool ReadContent(Bytes, size_t&) override { return true; }
    bool WriteContent(ByteList&) const override { return true; }
};

struct VXD_AlivePing : ControlPacket<kLinkSegment, 0> {};

// The handshake: the client asks, the server answers with the numbers that key both directions, and the
// client confirms with its first frame under the new keys.
struct MPCS_SecretNumReq : ControlPacket<kLinkSegment, 1> {};
struct MPSC_SecretNumRes : ControlPacket<kLinkSegment, 2> {
    std::array<uint32_t, 8> dwSecretNum{};

    bool ReadContent(Bytes buff, size_t& index) override {
        return std::all_of(dwSecretNum.begin(), dwSecretNum.end(),
                           [&](uint32_t& number) { return read_uint(number, buff, index); });
    }
    bool WriteContent(ByteList& buffer) const override {
        return std::all_of(dwSecretNum.begin(), dwSecretNum.end(),
                           [&](uint32_t number) { return write_uint(buffer, number); });
    }
};
struct MPCS_SecretCLRPT : ControlPacket<kLinkSegment, 3> {};

// Opens a relay session to a game server.
struct s_pk_low_connect_to_ls : ControlPacket<kRelaySegment, 0> {
    int64_t _key = 0;  // the client's name for the session
    int64_t _server_address = 0;

    bool ReadContent(Bytes buff, size_t& index) override {
        return read_long(_key, buff, index) && read_long(_server_address, buff, index);
    }
    bool WriteContent(ByteList& buffer) const override {
        return write_long(buffer, _key) && write_long(buffer, _server_address);
    }
};
struct s_pk_low_connect_res : ControlPacket<kRelaySegment, 2> {
    int64_t _key = 0;
    int64_t _remote_key = 0;  // the server's name for the session

    bool ReadContent(Bytes buff, size_t& index) override {
        return read_long(_key, buff, index) && read_long(_remote_key, buff, index);
    }
    bool WriteContent(ByteList& buffer) const override {
        return write_long(buffer, _key) && write_long(buffer, _remote_key);
    }
};
struct s_pk_low_close : ControlPacket<kRelaySegment, 3> {
    int64_t _key = 0;  // the receiver's name for the session

    bool ReadContent(Bytes buff, size_t& index) override { return read_long(_key, buff, index); }
    bool WriteContent(ByteList& buffer) const override { return write_long(buffer, _key); }
};
struct s_pk_low_ping : ControlPacket<kRelaySegment, 4> {};

}  // namespace transport
