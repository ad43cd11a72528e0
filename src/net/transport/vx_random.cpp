/*
 * Produces the same stream of pseudo-random words from the same seed, so that a receiver can check
 * filler bytes by generating them itself. The constructor fills the table through GenerateSimple;
 * from then on each word comes from the table alone.
 */
#include "net/transport/vx_random.h"

#include <bit>
#include <cstring>

#include "net/transport/wire_constants.h"

namespace transport {

namespace {

// Advances the seeding register by 32 bits.
uint32_t GenerateSimple(uint32_t state) {
    for (int i = 0; i < 32; ++i) {
        const uint32_t parity = std::popcount(state & kTapBits) & 1;
        state = (std::rotr(state, 1) & ~1u) | parity;
    }
    return state;
}

}  // namespace

VXRandom::VXRandom(uint32_t seed) {
    uint32_t state = seed;
    for (size_t i = TABLE_SIZE; i-- > 0;) m_dwTable[i] = state = GenerateSimple(state);
    // Makes 32 of the words linearly independent, which the full period needs.
    for (int bit = 0; bit < 32; ++bit) {
        // Word 3 gets bit 31 as its highest set bit, word 10 gets bit 30, and so on to word 220
        // with bit 0.
        uint32_t& word = m_dwTable[3 + 7 * bit];
        word = (word & 0xFFFFFFFF >> bit) | 0x80000000 >> bit;
    }
}

uint32_t VXRandom::Generate32() {
    // The new word replaces the oldest one. The indices stay 103 apart as both wrap round the
    // table.
    const uint32_t result = m_dwTable[m_nIdx1] ^= m_dwTable[m_nIdx2];
    m_nIdx1 = (m_nIdx1 + 1) % TABLE_SIZE;
    m_nIdx2 = (m_nIdx2 + 1) % TABLE_SIZE;
    return result;
}

void VXRandom::MountGabige(std::span<uint8_t> pMemory) {
    while (!pMemory.empty()) {
        const uint32_t word = Generate32();
        // The rest of the last word is dropped: 5 bytes use up two words. CheckGabige does the
        // same, which keeps both sides in step.
        const size_t size = std::min(pMemory.size(), sizeof word);
        std::memcpy(pMemory.data(), &word, size);
        pMemory = pMemory.subspan(size);
    }
}

bool VXRandom::CheckGabige(std::span<const uint8_t> pMemory) {
    while (!pMemory.empty()) {
        const uint32_t word = Generate32();
        const size_t size = std::min(pMemory.size(), sizeof word);
        if (std::memcmp(pMemory.data(), &word, size) != 0) return false;
        pMemory = pMemory.subspan(size);
    }
    return true;
}

}  // namespace transport
