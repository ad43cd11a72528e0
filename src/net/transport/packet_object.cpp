/*
 * Turns the bytes of a packet into its head and back, and makes events out of received packets.
 * Received relies on Read to check the length before it slices the packet, then passes on the head
 * as it came and the content decrypted. Since decryption can change the size, the length field is
 * set again at the end.
 */
#include "net/transport/packet_object.h"

#include <fmt/core.h>

#include "net/transport/aes256_cbc.h"
#include "net/transport/custom_exception.h"

namespace transport {

std::optional<PacketHead> PacketHead::Read(Bytes packet) {
    PacketHead head;
    size_t index = 0;
    // The reads stop at the first field that isn't all there. Every kind but kDirect needs a relay
    // key, which makes the head 16 bytes instead of 8.
    const bool complete = pk_encoder::read_ushort(head.length, packet, index) &&
                          pk_encoder::read_ushort(head.high, packet, index) &&
                          pk_encoder::read_ushort(head.low, packet, index) &&
                          pk_encoder::read_byte(head.kind, packet, index) &&
                          pk_encoder::read_bool(head.add_delay, packet, index) &&
                          (head.kind == kDirect || pk_encoder::read_long(head.relay_key, packet, index));
    if (!complete || head.length < head.size() || head.length > packet.size()) return std::nullopt;
    return head;
}

void PacketHead::Write(ByteList& out) const {
    pk_encoder::write_ushort(out, length);
    pk_encoder::write_ushort(out, high);
    pk_encoder::write_ushort(out, low);
    pk_encoder::write_byte(out, kind);
    pk_encoder::write_bool(out, add_delay);
    if (kind != kDirect) pk_encoder::write_long(out, relay_key);
}

void PacketHead::SetLength(ByteList& packet) {
    // Low byte first, as the readers expect: 300 bytes are 0x012C and become 0x2C, 0x01. The
    // packet must already have these two bytes.
    packet[0] = uint8_t(packet.size());
    packet[1] = uint8_t(packet.size() >> 8);
}

PacketObject PacketObject::Received(Bytes packet, const aes256_cbc* aes) {
    const std::optional<PacketHead> head = PacketHead::Read(packet);
    if (!head) {
        const size_t length = packet.size() < 2 ? 0 : packet[0] | packet[1] << 8;
        throw CustomException(fmt::format("OnReceive size Error! {}, {}", packet.size(), length));
    }
    PacketObject event;
    const Bytes content = packet.subspan(head->size(), head->length - head->size());
    if (content.empty() || !aes) {
        // Bytes behind the stated length are dropped, so the data is exactly one packet, as
        // pk_encoder::read demands.
        event._data.assign(packet.begin(), packet.begin() + head->length);
        return event;
    }
    event._data.assign(packet.begin(), packet.begin() + head->size());
    try {
        aes->decrypt(content, event._data);
    } catch (const CustomException& error) {
        throw CustomException(
            fmt::format("OnReceive decrypt Error! {}, {}, {}", head->length, head->size(), error.what()));
    }
    PacketHead::SetLength(event._data);
    return event;
}

}  // namespace transport
