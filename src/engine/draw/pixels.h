// Arithmetic on single pixels as Picture keeps them: 0xAABBGGRR, colours multiplied by alpha.
#pragma once
#include <algorithm>
#include <bit>

#include "engine/base/geometry.h"

namespace engine {

inline uint32_t Pack(Color c) {
    const auto part = [&](uint32_t value) { return (value * c.a + 127) / 255; };
    return part(c.r) | part(c.g) << 8 | part(c.b) << 16 | static_cast<uint32_t>(c.a) << 24;
}

inline Color Unpack(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 0) return {0, 0, 0, 0};
    if (alpha == 255) return std::bit_cast<Color>(pixel);
    const auto part = [&](int shift) {
        return static_cast<uint8_t>(std::min(255u, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha));
    };
    return {part(0), part(8), part(16), static_cast<uint8_t>(alpha)};
}

// All four parts times `by` (0 to 255), two at a time.
inline uint32_t Scale(uint32_t pixel, uint32_t by) {
    const uint32_t even = (pixel & 0x00FF00FF) * by + 0x00800080;
    const uint32_t odd = (pixel >> 8 & 0x00FF00FF) * by + 0x00800080;
    return ((even + (even >> 8 & 0x00FF00FF)) >> 8 & 0x00FF00FF) |
           ((odd + (odd >> 8 & 0x00FF00FF)) & 0xFF00FF00);
}

// Part by part, at most 255.
inline uint32_t Sum(uint32_t a, uint32_t b) {
    const auto cut = [](uint32_t sums) {
        return (sums | (0x01000100 - (sums >> 8 & 0x00010001))) & 0x00FF00FF;
    };
    return cut((a & 0x00FF00FF) + (b & 0x00FF00FF)) | cut((a >> 8 & 0x00FF00FF) + (b >> 8 & 0x00FF00FF)) << 8;
}

// A colour that is brighter than its alpha allows adds light.
inline uint32_t Over(uint32_t above, uint32_t below) { return Sum(above, Scale(below, 255 - (above >> 24))); }

// Part by part, as a tint does.
inline uint32_t Multiply(uint32_t pixel, uint32_t by) {
    const auto part = [&](int shift) {
        const uint32_t product = (pixel >> shift & 255) * (by >> shift & 255) + 128;
        return (product + (product >> 8)) >> 8 << shift;
    };
    return part(0) | part(8) | part(16) | part(24);
}

// Red, green, blue and alpha from 0 to 255, for sums and averages. One register holds all four.
using Channels = float __attribute__((vector_size(16)));

using ChannelBytes = uint8_t __attribute__((vector_size(4)));
using ChannelInts = int32_t __attribute__((vector_size(16)));

inline Channels ToChannels(uint32_t pixel) {
    return __builtin_convertvector(__builtin_convertvector(std::bit_cast<ChannelBytes>(pixel), ChannelInts),
                                   Channels);
}

inline uint32_t ToPixel(Channels channels) {
    const Channels most{255, 255, 255, 255};
    channels += 0.5f;
    channels = channels > 0 ? channels : Channels{};
    channels = channels < most ? channels : most;
    return std::bit_cast<uint32_t>(
        __builtin_convertvector(__builtin_convertvector(channels, ChannelInts), ChannelBytes));
}

}  // namespace engine
