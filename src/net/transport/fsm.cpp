/*
 * Drives four number lanes, each a 32-bit state that one step inverts, adds to, multiplies and
 * folds. Callers use the state from before the step, as a number or as an XOR mask over bytes, so
 * running a lane from the same state over scrambled bytes restores them.
 */
#include "net/transport/fsm.h"

#include <cstring>

namespace transport {
namespace {

uint32_t Advance(uint32_t state, uint32_t adder, uint32_t multiplier) {
    state = multiplier * (adder + ~state);
    return state ^ state >> 16;
}

}  // namespace

void FSM::InitVXFsm(const Table& adders, const Table& multipliers) {
    m_dwAdder = adders;
    m_dwMultiplier = multipliers;
    for (size_t lane = 0; lane < m_dwState.size(); ++lane) m_dwState[lane] = adders[lane] ^ multipliers[lane];
}

void FSM::SetState(uint32_t state1, uint32_t state2, uint32_t state3) {
    // Three seeds fill four lanes: 6, 3 and 8 give the last one (6 & 3) | 8 = 10.
    m_dwState = {state1, state2, state3, (state1 & state2) | state3};
}

void FSM::UpdateState(Lane nIndex) {
    m_dwState[nIndex] = Advance(m_dwState[nIndex], m_dwAdder[nIndex], m_dwMultiplier[nIndex]);
}

uint32_t FSM::GetUpdateState(Lane nIndex) {
    const uint32_t state = m_dwState[nIndex];
    UpdateState(nIndex);
    return state;
}

void FSM::UpdateState(Lane nIndex, std::span<uint8_t> pMemory) {
    // Locals, or the compiler would have to load all three again after every byte it stores.
    uint32_t state = m_dwState[nIndex];
    const uint32_t adder = m_dwAdder[nIndex];
    const uint32_t multiplier = m_dwMultiplier[nIndex];
    const auto scramble = [&](uint8_t* bytes, size_t size) {
        uint32_t word = 0;
        std::memcpy(&word, bytes, size);
        word ^= state;
        std::memcpy(bytes, &word, size);
        state = Advance(state, adder, multiplier);
    };
    const size_t rest = pMemory.size() % 4;
    uint8_t* const end = pMemory.data() + pMemory.size() - rest;
    for (uint8_t* bytes = pMemory.data(); bytes != end; bytes += 4) scramble(bytes, 4);
    // A tail of 1 to 3 bytes still costs a whole step, so 10 bytes move the lane on three times,
    // just as 12 do.
    if (rest) scramble(end, rest);
    m_dwState[nIndex] = state;
}

}  // namespace transport
