#include "net/transport/frame_state.h"

#include "net/transport/wire_constants.h"

namespace transport {

namespace {

// Seeding is slow, and all links start alike.
const VXRandom& FirstFiller() {
    static const VXRandom first(kFillerSeed);
    return first;
}

}  // namespace

FrameState::FrameState() : random(FirstFiller()) { fsm.InitVXFsm(kAdderTable, kMultiplierTable); }

void FrameState::SetState(uint32_t dwState1, uint32_t dwState2, uint32_t dwState3, uint32_t dwState4) {
    fsm.SetState(dwState1, dwState2, dwState3);
    random = VXRandom(dwState4);
}

void FrameState::Scramble(std::span<uint8_t> frame, size_t header_size) {
    // Two regions: the lane moves on in whole steps of 4 bytes, so one long region would come out
    // differently.
    fsm.UpdateState(FSM::VXFsm_3, frame.subspan(VXD_POS_DIGEST, header_size - VXD_POS_DIGEST));
    fsm.UpdateState(FSM::VXFsm_3, frame.subspan(header_size));
}

}  // namespace transport
