#pragma once

#include <array>
#include <cstdint>

namespace transport {

// Where the scrambler starts on both sides of a new link. Any values would do as long as both sides have the
// same; `./test --catalogue` writes these for other peers.
//
// The lanes run longest with adders that are even and multipliers that are 3 more than a multiple of 4.
inline constexpr std::array<uint32_t, 4> kAdderTable = {0x5A3C96F2, 0x1D872B4E, 0xC64F0A38, 0x72E9D51C};
inline constexpr std::array<uint32_t, 4> kMultiplierTable = {0x9E3779BB, 0x85EBCA6B, 0xC2B2AE3F, 0x27D4EB2F};

// The filler generator: its first seed, and a mask of the register's bits whose parity is fed back. These
// four bits give the longest period; bit 1 must be among them, since the feedback overwrites it.
inline constexpr uint32_t kFillerSeed = 0x3B9D17A5;
inline constexpr uint32_t kTapBits = 1u << 0 | 1u << 1 | 1u << 11 | 1u << 31;

}  // namespace transport
