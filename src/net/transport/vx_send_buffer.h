#pragma once

#include "net/transport/frame_state.h"

namespace transport {

// Builds the frames of one direction of a link.
class VXSendBuffer : public FrameState {
public:
    static constexpr size_t VXD_RPK_MAX_SIZE = 4400;  // the largest frame that the server takes

    // Appends the frame around an inner packet to `out`. False, and nothing appended, if it would be longer
    // than `max_size`; the link is then out of step and has to end.
    bool ScramblePacket(Bytes packet, ByteList& out, size_t max_size = VXD_RPK_MAX_SIZE);
};

}  // namespace transport
