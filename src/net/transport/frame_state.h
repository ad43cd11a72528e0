#pragma once

#include "net/transport/fsm.h"
#include "net/transport/pk_encoder.h"
#include "net/transport/vx_md5.h"
#include "net/transport/vx_random.h"

namespace transport {

// What sender and receiver of one direction keep in step, frame after frame.
//
// A frame: length word (4 bytes), check word (4), digest (4), filler (1 to 11), inner packet. From the digest
// on it is scrambled.
class FrameState {
public:
    static constexpr size_t VXD_POS_DIGEST = 8;
    static constexpr size_t VXD_MIN_LEN_HEADER = 12;

    FrameState();  // as at the start of every link
    void SetState(uint32_t dwState1, uint32_t dwState2, uint32_t dwState3, uint32_t dwState4);

protected:
    // Bytes before the inner packet of the next frame.
    size_t NextHeaderSize() { return VXD_MIN_LEN_HEADER + fsm.GetUpdateState(FSM::VXFsm_2) % 11 + 1; }
    // Scrambling twice gives the frame back.
    void Scramble(std::span<uint8_t> frame, size_t header_size);

    FSM fsm;
    VXRandom random;
    VXMd5 md5;
};

}  // namespace transport
