#include "engine/draw/rows.h"

#include <array>
#include <bit>
#include <cstring>

#include "engine/draw/picture.h"
#include "engine/draw/pixels.h"

namespace engine {
namespace {

constexpr uint32_t kWhite = 0xFFFFFFFF, kOpaque = 0xFF000000;

// One register each.
using Four = uint32_t __attribute__((vector_size(16)));
using Halves = uint16_t __attribute__((vector_size(16)));  // two of the channels of four pixels
using Ints = int32_t __attribute__((vector_size(16)));
using Floats = float __attribute__((vector_size(16)));

Four Load(const uint32_t* from) {
    Four pixels;
    std::memcpy(&pixels, from, sizeof(pixels));
    return pixels;
}

bool IsZero(Four pixels) {
    const auto words = std::bit_cast<std::array<uint64_t, 2>>(pixels);
    return (words[0] | words[1]) == 0;
}

Halves Even(Four pixels) { return std::bit_cast<Halves>(pixels) & 255; }
Halves Odd(Four pixels) { return std::bit_cast<Halves>(pixels) >> 8; }
Halves Twice(Four values) { return std::bit_cast<Halves>(values | values << 16); }
// The upper byte of each.
Four Joined(Halves even, Halves odd) { return std::bit_cast<Four>(even >> 8 | (odd & 0xFF00)); }

// Rounds as Scale and Multiply do.
Four Times(Four pixels, Halves even_by, Halves odd_by) {
    const Halves even = Even(pixels) * even_by + 128, odd = Odd(pixels) * odd_by + 128;
    return Joined(even + (even >> 8), odd + (odd >> 8));
}

Four Tinted(Four pixels, uint32_t tint) {
    return tint == kWhite ? pixels : Times(pixels, Even(Four{} + tint), Odd(Four{} + tint));
}

void Blend(uint32_t* to, Four above) {
    if (IsZero(above)) return;
    if (!IsZero(~above & kOpaque)) {
        const Halves rest = Twice(~above >> 24);
        above += Times(Load(to), rest, rest);
    }
    std::memcpy(to, &above, sizeof(above));
}

// `by` from 0 (all left) to 256 (all right).
Four Mix(Four left, Four right, Halves by) {
    return Joined(Even(left) * (256 - by) + Even(right) * by, Odd(left) * (256 - by) + Odd(right) * by);
}

// In 1/256 pixel, within a texture of that length. What is no number becomes 0.
Ints Steps(Floats at, int length) {
    const Floats last = Floats{} + static_cast<float>(length - 1);
    at = at > 0 ? at : Floats{};
    at = at < last ? at : last;
    return __builtin_convertvector(at * 256 + 0.5f, Ints);
}

[[gnu::always_inline]] inline Four SampleFour(const Picture& texture, Floats u, Floats v) {
    const int width = texture.Width();
    const Ints x = Steps(u, width), y = Steps(v, texture.Height());
    // The last column and row are only met exactly, and then their neighbours aren't read.
    const Ints right = ((x & 255) != 0) & 1, down = ((y & 255) != 0) & width;
    Four upper_left{}, upper_right{}, lower_left{}, lower_right{};
    for (int i = 0; i < 4; ++i) {
        const uint32_t* at = texture.Row(y[i] >> 8) + (x[i] >> 8);
        upper_left[i] = at[0];
        upper_right[i] = at[right[i]];
        lower_left[i] = at[down[i]];
        lower_right[i] = at[down[i] + right[i]];
    }
    const Halves across = Twice(std::bit_cast<Four>(x & 255));
    return Mix(Mix(upper_left, upper_right, across), Mix(lower_left, lower_right, across),
               Twice(std::bit_cast<Four>(y & 255)));
}

}  // namespace

void FillRow(uint32_t* to, int count, uint32_t color) {
    if (color == 0) return;
    int i = 0;
    for (; i + 4 <= count; i += 4) Blend(to + i, Four{} + color);
    for (; i < count; ++i) to[i] = Over(color, to[i]);
}

void CopyRow(uint32_t* to, const uint32_t* from, int count, uint32_t tint) {
    int i = 0;
    for (; i + 4 <= count; i += 4) Blend(to + i, Tinted(Load(from + i), tint));
    for (; i < count; ++i)
        if (from[i] != 0) to[i] = Over(Multiply(from[i], tint), to[i]);
}

void SampleRow(uint32_t* row, int left, int right, const Picture& texture, const TextureWalk& walk,
               uint32_t tint) {
    const auto [start, step] = walk;
    for (int x = left; x < right; x += 4) {
        const Floats columns = Floats{0, 1, 2, 3} + static_cast<float>(x);
        const Four colors =
            Tinted(SampleFour(texture, start.x + step.x * columns, start.y + step.y * columns), tint);
        if (x + 4 <= right)
            Blend(row + x, colors);
        else
            for (int i = 0; x + i < right; ++i) row[x + i] = Over(colors[i], row[x + i]);
    }
}

uint32_t Sample(const Picture& texture, Vec2 at) {
    return SampleFour(texture, Floats{} + at.x, Floats{} + at.y)[0];
}

}  // namespace engine
