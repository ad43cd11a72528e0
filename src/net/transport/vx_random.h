#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>

namespace transport {

// The generator of the filler bytes in each frame (R250, after Kirkpatrick and Stoll).
class VXRandom {
public:
    explicit VXRandom(uint32_t seed);
    uint32_t Generate32();

    void MountGabige(std::span<uint8_t> pMemory);
    // Whether these are the bytes that MountGabige would have written.
    bool CheckGabige(std::span<const uint8_t> pMemory);

private:
    static constexpr size_t TABLE_SIZE = 250;

    std::array<uint32_t, TABLE_SIZE> m_dwTable{};
    size_t m_nIdx1 = 0;
    size_t m_nIdx2 = 103;
};

}  // namespace transport
