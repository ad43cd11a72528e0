/*
 * Wraps a packet in a frame: a header with masked length, digest and filler, then the packet
 * itself. Scrambling comes last, so the receiver undoes it before it checks filler and digest.
 */
#include "net/transport/vx_send_buffer.h"

#include <cstring>

namespace transport {

bool VXSendBuffer::ScramblePacket(Bytes packet, ByteList& out, size_t max_size) {
    const size_t header_size = NextHeaderSize();
    const size_t size = header_size + packet.size();
    if (size > max_size) return false;

    const size_t start = out.size();
    // The new bytes are zero, which the digest counts on. The span is made afterwards, because
    // growing can move the buffer.
    out.resize(start + size);
    const std::span<uint8_t> frame(&out[start], size);
    std::copy(packet.begin(), packet.end(), frame.begin() + ptrdiff_t(header_size));
    random.MountGabige(frame.subspan(VXD_MIN_LEN_HEADER, header_size - VXD_MIN_LEN_HEADER));

    // For 100 bytes and a state of 0x10 this is 0x7FFFFF8B. The second word lets the receiver
    // check the first before it uses the length.
    const uint32_t length_word = ~(fsm.GetUpdateState(FSM::VXFsm_0) ^ uint32_t(size)) & 0x7FFFFFFF;
    const uint32_t words[] = {length_word, length_word ^ fsm.GetUpdateState(FSM::VXFsm_1)};
    std::memcpy(frame.data(), words, sizeof words);
    // The digest covers the whole frame, with zeros where it will stand itself.
    const uint32_t digest = md5.Digest(frame);
    std::memcpy(&frame[VXD_POS_DIGEST], &digest, sizeof digest);
    Scramble(frame, header_size);
    return true;
}

}  // namespace transport
