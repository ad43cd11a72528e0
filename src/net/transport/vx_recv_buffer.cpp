/*
 * Collects received bytes and takes one frame at a time off their front. EndReadWaiting decodes
 * the length from the first two words and waits until the frame is complete. AnalysisPacket then
 * advances the states, unscrambles the frame in place, checks filler and digest, and leaves a view
 * of the inner packet.
 */
#include "net/transport/vx_recv_buffer.h"

#include <fmt/core.h>

#include <cstring>

#include "net/transport/custom_exception.h"
#include "net/transport/option.h"

namespace transport {

void VXRecvBuffer::AddRecvData(Bytes data) {
    recvBytes.erase(recvBytes.begin(), recvBytes.begin() + ptrdiff_t(taken_));
    taken_ = 0;
    // The view points into recvBytes, which the insertion may move.
    packet_ = {};
    recvBytes.insert(recvBytes.end(), data.begin(), data.end());
}

bool VXRecvBuffer::EndReadWaiting() {
    if (Waiting() < VXD_MIN_LEN_HEADER) return false;
    uint32_t words[2];
    std::memcpy(words, &recvBytes[taken_], sizeof words);
    if ((words[0] ^ words[1]) != fsm.GetState(FSM::VXFsm_1))
        throw CustomException("recv check word error !!");

    // Undoes the sender's masking: with a state of 0x10, the word 0x7FFFFF8B gives 0x64, a frame
    // of 100 bytes.
    const uint32_t size = (fsm.GetState(FSM::VXFsm_0) ^ ~words[0]) & 0x7FFFFFFF;
    if (size > option::Init_Buffer_Size) {
        throw CustomException(fmt::format("recv buffer overflow !! len:{}", size));
    }
    // Nothing is taken yet, so a later call starts again with the same two words.
    if (Waiting() < size) return false;
    AnalysisPacket({&recvBytes[taken_], size});
    taken_ += size;
    return true;
}

void VXRecvBuffer::AnalysisPacket(std::span<uint8_t> frame) {
    fsm.UpdateState(FSM::VXFsm_0);
    fsm.UpdateState(FSM::VXFsm_1);
    const size_t header_size = NextHeaderSize();
    if (frame.size() < header_size) throw CustomException("recv frame too short !!");

    Scramble(frame, header_size);
    if (!random.CheckGabige(frame.subspan(VXD_MIN_LEN_HEADER, header_size - VXD_MIN_LEN_HEADER))) {
        throw CustomException("recv filler error !!");
    }
    uint32_t digest;
    std::memcpy(&digest, &frame[VXD_POS_DIGEST], sizeof digest);
    // The sender computed the digest with zeros in this place.
    std::memset(&frame[VXD_POS_DIGEST], 0, sizeof digest);
    if (digest != md5.Digest(frame)) throw CustomException("recv digest error !!");
    packet_ = frame.subspan(header_size);
}

}  // namespace transport
