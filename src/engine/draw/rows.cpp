/*
 * Lays plain, copied or resampled pixels over a row of the frame, in vectors of four with a slower
 * path for the rest. Colours are already multiplied by alpha, so laying over means adding what the
 * upper pixel lets through of the lower. SampleRow turns its walk into whole-number places, cuts
 * off columns outside the texture, and then mixes four neighbours for each column. Rows that run
 * level through the texture take SampleLevel, which mixes two texture rows first.
 */
#include "engine/draw/rows.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstring>

#include "engine/draw/picture.h"
#include "engine/draw/pixels.h"

namespace engine {
namespace {

constexpr uint32_t kWhite = 0xFFFFFFFF, kOpaque = 0xFF000000;

// One register each.
using Four = uint32_t __attribute__((vector_size(16)));
using Halves = uint16_t __attribute__((vector_size(16)));  // two of the channels of four pixels
using Bytes = uint8_t __attribute__((vector_size(16)));

Four Load(const uint32_t* from) {
    // Copied, because a row may start at an address that isn't a multiple of 16.
    Four pixels;
    std::memcpy(&pixels, from, sizeof(pixels));
    return pixels;
}

bool IsZero(Four pixels) {
    const auto words = std::bit_cast<std::array<uint64_t, 2>>(pixels);
    return (words[0] | words[1]) == 0;
}

// Splitting the channels gives each 16 bits, room for a product of two bytes.
Halves Even(Four pixels) { return std::bit_cast<Halves>(pixels) & 255; }
Halves Odd(Four pixels) { return std::bit_cast<Halves>(pixels) >> 8; }
// Puts one factor per pixel into both of its halves, for both channels there.
Halves Twice(Four values) { return std::bit_cast<Halves>(values | values << 16); }
// The upper byte of each.
Four Joined(Halves even, Halves odd) { return std::bit_cast<Four>(even >> 8 | (odd & 0xFF00)); }

// Rounds as Scale and Multiply do.
Four Times(Four pixels, Halves even_by, Halves odd_by) {
    // Divides by 255 with rounding, without a division: 255 * 128 + 128 is 32768, plus its upper
    // byte 32896, whose upper byte is 128. The largest sum, 65407, still fits.
    const Halves even = Even(pixels) * even_by + 128, odd = Odd(pixels) * odd_by + 128;
    return Joined(even + (even >> 8), odd + (odd >> 8));
}

Four Tinted(Four pixels, uint32_t tint) {
    return tint == kWhite ? pixels : Times(pixels, Even(Four{} + tint), Odd(Four{} + tint));
}

// Each channel at most 255.
Four Sum(Four a, Four b) {
    // Bytes wrap, and a sum below one of its parts shows it: 200 + 100 gives 44. The comparison
    // then yields 255, which the line below lays over it.
    const Bytes sum = std::bit_cast<Bytes>(a) + std::bit_cast<Bytes>(b);
    return std::bit_cast<Four>(sum | std::bit_cast<Bytes>(sum < std::bit_cast<Bytes>(a)));
}

void Blend(uint32_t* to, Four above) {
    if (IsZero(above)) return;
    // If all four are opaque, the frame's pixels needn't be read.
    if (!IsZero(~above & kOpaque)) {
        // Inverted alpha is 255 minus alpha: the share of the frame that shows through.
        const Halves rest = Twice(~above >> 24);
        above = Sum(above, Times(Load(to), rest, rest));
    }
    std::memcpy(to, &above, sizeof(above));
}

// Two channels each of four pixels, at most 255.
struct Split {
    Halves even, odd;

    explicit Split(Four pixels) : even(Even(pixels)), odd(Odd(pixels)) {}
    Split(Halves even_part, Halves odd_part) : even(even_part), odd(odd_part) {}
    Four Joined() const { return std::bit_cast<Four>(even | odd << 8); }
};

// `by` from 0 (all of the first) to 256. Sums that overflow on the way come out right in the end.
Split Mix(const Split& first, const Split& second, Halves by) {
    // The true result is at most 255 * 256 and fits 16 bits, so wrapping in between cancels out.
    // From 200 to 100 by 64: 51200 - 6400 is 44800, or 175.
    return {((first.even << 8) + (second.even - first.even) * by) >> 8,
            ((first.odd << 8) + (second.odd - first.odd) * by) >> 8};
}

// Places in a texture are whole numbers of 2^-18 pixels, so that those of a row can be counted on without
// an error. Sums may wrap on the way.
constexpr int kPlaceBits = 18;

int64_t PlaceOf(float pixels) {
    constexpr float kFar = 1 << 20;
    // Written so that NaN lands here too, and counts as far to the left. 2^40 is 2^22 pixels.
    if (!(std::abs(pixels) < kFar)) return pixels > 0 ? int64_t{1} << 40 : -(int64_t{1} << 40);
    const double place = static_cast<double>(pixels) * (1 << kPlaceBits);
    return static_cast<int64_t>(place + (place < 0 ? -0.5 : 0.5));
}

// One of the two places, u or v, along a row.
struct Way {
    Way(float from, float to_next) : start(PlaceOf(from)), step(PlaceOf(to_next)) {}

    // Cuts off the columns that don't lie between two pixels of a texture of that length. Its outermost
    // pixels are always clear.
    void Keep(int length, int64_t& left, int64_t& right) const {
        // The last place that still has a pixel to its right: for length 10, just short of pixel
        // 9. Samples read that neighbour.
        const int64_t last = (int64_t{length - 1} << kPlaceBits) - 1;
        const auto lies_inside = [&](int64_t column) {
            const int64_t place = start + column * step;
            return place >= 0 && place <= last;
        };
        // Places change evenly along the row, so if both ends lie inside, all between do.
        if (lies_inside(left) && lies_inside(right - 1)) return;
        // A place that never changes and lies outside leaves no columns. This also keeps zero out
        // of the divisions below.
        if (step == 0) {
            right = left;
            return;
        }
        // Solves 0 <= start + column * step <= last; a negative step swaps the two limits. With
        // start -2.5 pixels, step 1 and length 10, columns 3 to 11 remain, so `right` becomes 12.
        const int64_t low = step > 0 ? -start : last - start, high = step > 0 ? last - start : -start;
        left = std::max(left, Ceiling(low, step));
        right = std::min(right, Floor(high, step) + 1);
    }
    // Of the 32 bits, 14 are left for whole pixels, which is enough for kept columns in textures
    // up to 16384 long.
    uint32_t At(int64_t column) const { return static_cast<uint32_t>(start + column * step); }

    int64_t start, step;

private:
    // Division rounds towards zero, so a negative quotient with a remainder goes one lower: -5 / 2
    // becomes -3.
    static int64_t Floor(int64_t a, int64_t b) { return a / b - (a % b != 0 && (a < 0) != (b < 0)); }
    static int64_t Ceiling(int64_t a, int64_t b) { return -Floor(-a, b); }
};

// The places of four neighbours in a row.
struct FourPlaces {
    FourPlaces(const Way& way, int64_t column)
        : first(way.At(column)), step(static_cast<uint32_t>(way.step)) {}

    // A negative step is held as its wrapped value; the unsigned sum wraps back to the right
    // place.
    uint32_t Pixel(uint32_t i) const { return (first + i * step) >> kPlaceBits; }
    // How far they lie between two pixels, of 256.
    Halves Parts() const { return Twice((first + Four{0, 1, 2, 3} * step) >> (kPlaceBits - 8) & 255); }
    void Next() { first += 4 * step; }

    uint32_t first;
    const uint32_t step;
};

// Calls with how many pixels are left, at most four. The usual four are a constant for the compiler.
template <class Draw>
[[gnu::always_inline]] inline void ForFours(int64_t from, int64_t end, const Draw& draw) {
    for (; from + 4 <= end; from += 4) draw(from, std::integral_constant<int, 4>());
    if (from < end) draw(from, static_cast<int>(end - from));
}

// Four times two pixels that lie side by side.
struct Neighbours {
    Four left, right;

    explicit Neighbours(const uint32_t* const (&at)[4]) {
        using Pairs = uint64_t __attribute__((vector_size(16)));
        uint64_t pairs[4];
        // One load takes a pixel and its right neighbour, so the pixel can't be the last of the
        // texture.
        for (int i = 0; i < 4; ++i) std::memcpy(&pairs[i], at[i], sizeof(uint64_t));
        const auto first = std::bit_cast<Four>(Pairs{pairs[0], pairs[1]}),
                   second = std::bit_cast<Four>(Pairs{pairs[2], pairs[3]});
        // `first` holds left, right, left, right; the even entries of both are the four left
        // pixels.
        left = __builtin_shufflevector(first, second, 0, 2, 4, 6);
        right = __builtin_shufflevector(first, second, 1, 3, 5, 7);
    }
    bool AreClear() const { return IsZero(left | right); }
    Split Mixed(Halves across) const { return Mix(Split(left), Split(right), across); }
};

void BlendSome(uint32_t* to, Four above, int64_t count) {
    if (count >= 4) return Blend(to, above);
    // Blend would write four pixels, past the end of the columns asked for.
    for (int i = 0; i < count; ++i) to[i] = Over(above[i], to[i]);
}

// A row between two of a texture.
class LevelRow {
public:
    static constexpr int kMost = 1024;

    LevelRow(const Picture& texture, uint32_t place)
        : upper_(texture.Row(static_cast<int>(place >> kPlaceBits))),
          lower_(upper_ + texture.Width()),
          down_(place >> (kPlaceBits - 8) & 255) {}

    // The pixels from there on, in the places that they have in the texture.
    const uint32_t* Pixels(int from, int end) {
        // The row lies on one of the texture's, so that is used without a copy.
        if (down_ == 0) return upper_;
        const Halves down = Twice(Four{} + down_);
        for (int i = from; i < end; i += 4) {
            const int at = std::min(i, std::max(end - 4, 0));  // the last four overlap
            const Four mixed = Mix(Split(Load(upper_ + at)), Split(Load(lower_ + at)), down).Joined();
            // With fewer than four pixels wanted, `at` falls before `from`: for 10 to before 12 it
            // is 8. The four spare entries in front take these.
            std::memcpy(&pixels_[at - from + 4], &mixed, sizeof(mixed));
        }
        // Shifted, so that callers index with the texture's own columns in both cases.
        return pixels_ + 4 - from;
    }

private:
    const uint32_t *upper_, *lower_;
    uint32_t down_;
    uint32_t pixels_[kMost];
};

void SampleLevel(uint32_t* row, int64_t x, int64_t end, const Picture& texture, const Way& u, uint32_t v,
                 uint32_t tint) {
    // Has to come before LevelRow: with no columns left, `v` may lie outside the texture.
    if (x >= end) return;
    LevelRow level(texture, v);
    // At up to 4 texture pixels a column, 240 columns span at most 239 * 4 + 2 = 958, which fits
    // kMost with the spare entries.
    constexpr int64_t kPart = 240;
    for (int64_t part_end; x < end; x = part_end) {
        part_end = std::min(x + kPart, end);
        // A mirrored texture is walked backwards, so either end may be the lower.
        const auto [first, last] = std::minmax(
            {static_cast<int>(u.At(x) >> kPlaceBits), static_cast<int>(u.At(part_end - 1) >> kPlaceBits)});
        const uint32_t* const pixels = level.Pixels(first, last + 2);
        FourPlaces across(u, x);
        ForFours(x, part_end, [&](int64_t column, auto count) {
            const uint32_t* at[4];
            // Missing columns repeat the last one, so no pixel outside the kept range is read.
            // BlendSome ignores the repeats.
            for (int i = 0; i < 4; ++i) at[i] = pixels + across.Pixel(std::min<int>(i, count - 1));
            const Neighbours both(at);
            // Must be taken before Next moves on to the following four.
            const Halves parts = across.Parts();
            across.Next();
            if (!both.AreClear()) BlendSome(row + column, Tinted(both.Mixed(parts).Joined(), tint), count);
        });
    }
}

}  // namespace

void FillRow(uint32_t* to, int count, uint32_t color) {
    // A pixel of zero adds nothing and lets all of the frame through.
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
    const Way u(walk.start.x, walk.step.x), v(walk.start.y, walk.step.y);
    int64_t x = left, end = right;
    // Once both have cut the range, the four neighbours of a remaining column lie in the texture,
    // and the loops below needn't check.
    u.Keep(texture.Width(), x, end);
    v.Keep(texture.Height(), x, end);
    // The limit of 4 pixels a column is what LevelRow's buffer is sized for.
    if (v.step == 0 && std::abs(u.step) <= 4 << kPlaceBits) {
        SampleLevel(row, x, end, texture, u, v.At(0), tint);
        return;
    }
    const auto stride = static_cast<size_t>(texture.Width());
    const uint32_t* const pixels = texture.Row(0);
    FourPlaces across(u, x), down(v, x);
    ForFours(x, end, [&](int64_t column, auto count) {
        const uint32_t *upper[4], *lower[4];
        for (int i = 0; i < 4; ++i) {
            const int place = std::min<int>(i, count - 1);
            upper[i] = pixels + down.Pixel(place) * stride + across.Pixel(place);
            lower[i] = upper[i] + stride;
        }
        const Neighbours above(upper), below(lower);
        const Halves right = across.Parts(), under = down.Parts();
        across.Next();
        down.Next();
        if (above.AreClear() && below.AreClear()) return;
        // First across within the upper and the lower pair, then down between the two results.
        const Four mixed = Mix(above.Mixed(right), below.Mixed(right), under).Joined();
        BlendSome(row + column, Tinted(mixed, tint), count);
    });
}

uint32_t Sample(const Picture& texture, Vec2 at) {
    const auto place = [](float pixels, int length) {
        // Points outside take the colour of the nearest edge.
        return static_cast<uint32_t>(
            std::clamp<int64_t>(PlaceOf(pixels), 0, int64_t{length - 1} << kPlaceBits));
    };
    const uint32_t u = place(at.x, texture.Width()), v = place(at.y, texture.Height());
    const uint32_t across = u >> (kPlaceBits - 8) & 255, down = v >> (kPlaceBits - 8) & 255;
    const uint32_t* const upper = texture.Row(static_cast<int>(v >> kPlaceBits)) + (u >> kPlaceBits);
    // On the last row or column the fraction is 0, and the pixel is then paired with itself
    // instead of one beyond the texture.
    const uint32_t* const lower = upper + (down ? texture.Width() : 0);
    const auto mixed = [&](const uint32_t* pair) {
        return Mix(Split(Four{} + pair[0]), Split(Four{} + pair[across ? 1 : 0]), Twice(Four{} + across));
    };
    // All four lanes hold the same pixel; one is enough.
    return Mix(mixed(upper), mixed(lower), Twice(Four{} + down)).Joined()[0];
}

}  // namespace engine
