#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>

namespace transport {

// Four independent number generators ("lanes") that the scrambler draws on. Sender and receiver must advance
// each lane equally often per frame.
class FSM {
public:
    enum Lane {
        VXFsm_0,  // masks the frame length
        VXFsm_1,  // makes the check word
        VXFsm_2,  // chooses the filler length
        VXFsm_3,  // scrambles digest, filler and inner packet
    };
    using Table = std::array<uint32_t, 4>;

    void InitVXFsm(const Table& adders, const Table& multipliers);
    void SetState(uint32_t state1, uint32_t state2, uint32_t state3);

    uint32_t GetState(Lane nIndex) const { return m_dwState[nIndex]; }
    void UpdateState(Lane nIndex);
    uint32_t GetUpdateState(Lane nIndex);

    // Scrambles in place, or unscrambles what was scrambled from the same state.
    void UpdateState(Lane nIndex, std::span<uint8_t> pMemory);

private:
    Table m_dwState{};
    Table m_dwAdder{};
    Table m_dwMultiplier{};
};

}  // namespace transport
