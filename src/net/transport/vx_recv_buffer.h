#pragma once

#include "net/transport/frame_state.h"

namespace transport {

// Takes the frames of one direction of a link out of the received bytes.
class VXRecvBuffer : public FrameState {
public:
    void AddRecvData(Bytes data);
    // Received bytes that aren't taken yet.
    size_t Waiting() const { return recvBytes.size() - taken_; }

    // Takes the next frame; false if it isn't complete yet. Throws CustomException for a frame that is too
    // long or fails a check: from then on the two sides are out of step.
    bool EndReadWaiting();
    // The inner packet of the frame just taken, until more data is added.
    Bytes recvPacketData() const { return packet_; }

private:
    void AnalysisPacket(std::span<uint8_t> frame);

    ByteList recvBytes;
    size_t taken_ = 0;  // bytes at the front of recvBytes that are done with
    Bytes packet_;
};

}  // namespace transport
