/*
 * Marks pixels as bits in words of 64, stored strip after strip and row after row within a strip.
 * Reset sizes the words for a frame; Add clips to it, sets bits and widens the bounds. Queries
 * first try the bounds and the flag for a whole frame, and look at bits only when these don't
 * decide. ForEach in the header cuts the bits into rectangles with Next and EndOfLikeRows.
 */
#include "engine/draw/region.h"

#include <bit>

namespace engine {
namespace {

constexpr int kStrip = 64;
constexpr uint64_t kAll = ~uint64_t{0};

// Visits the strips that an area reaches into, each with the area's bits. The area lies in the frame, and
// isn't empty.
template <class Visit>
void ForStrips(const PixelRect& area, const Visit& visit) {
    // From here on `right` is the last pixel inside. For columns 60 to before 130, strip 0 gets
    // bits 60 to 63, strip 1 all, and strip 2 bits 0 and 1.
    const unsigned left = area.left, right = area.right - 1, last = right / kStrip;
    uint64_t bits = kAll << left % kStrip;
    for (unsigned strip = left / kStrip; strip < last; ++strip, bits = kAll) visit(strip, bits);
    visit(last, bits & kAll >> (kStrip - 1 - right % kStrip));
}

}  // namespace

void Region::Reset(int width, int height) {
    const PixelRect frame{0, 0, width, height};
    // With empty bounds no bit is set, so the words needn't be cleared again.
    if (frame == frame_ && Empty()) return;
    frame_ = frame;
    bounds_ = {};
    whole_ = false;
    added_ = 0;
    // The index just past the last strip is the number of words: 30 strips of 1080 for 1920 by
    // 1080. Index uses frame_, which must be set by now.
    words_.assign(Index((width + kStrip - 1) / kStrip, 0), 0);
}

void Region::Add(const PixelRect& area) {
    const PixelRect added = area.Within(frame_);
    if (whole_ || added.Empty()) return;
    if (added == frame_) return AddAll();
    ForStrips(added, [&](int strip, uint64_t bits) {
        uint64_t* words = &words_[Index(strip, 0)];
        for (int row = added.top; row < added.bottom; ++row) words[row] |= bits;
    });
    bounds_ = bounds_.With(added);
    added_ += int64_t{added.right - added.left} * (added.bottom - added.top);
}

void Region::AddAll() {
    // The words stay as they are, so whoever reads them has to ask whole_ first.
    whole_ = true;
    bounds_ = frame_;
    added_ = int64_t{frame_.right} * frame_.bottom;
}

bool Region::Touches(const PixelRect& area) const {
    const PixelRect within = area.Within(bounds_);
    if (within.Empty() || whole_) return !within.Empty();
    uint64_t found = 0;
    ForStrips(within, [&](int strip, uint64_t bits) {
        const uint64_t* words = &words_[Index(strip, 0)];
        // Eight rows at a time: most areas are as low as a text, and need one look.
        int row = within.top;
        // ForStrips can't be stopped early. Testing `found` keeps a later strip from overwriting a
        // hit.
        for (; row + 8 <= within.bottom && !found; row += 8) {
            const uint64_t* w = words + row;
            found = (w[0] | w[1] | w[2] | w[3] | w[4] | w[5] | w[6] | w[7]) & bits;
        }
        for (; row < within.bottom && !found; ++row) found = words[row] & bits;
    });
    return found != 0;
}

bool Region::Covers(const PixelRect& area) const {
    if (area.Empty() || area.Within(bounds_) != area) return false;
    if (whole_) return true;
    uint64_t missing = 0;
    ForStrips(area, [&](int strip, uint64_t bits) {
        const uint64_t* words = &words_[Index(strip, 0)];
        for (int row = area.top; row < area.bottom && !missing; ++row) missing = ~words[row] & bits;
    });
    return missing == 0;
}

int Region::Next(bool inside, int row, int from, int end) const {
    for (; from < end; from += kStrip - from % kStrip) {
        const uint64_t word = words_[Index(from / kStrip, row)];
        // The shift drops the pixels before `from` and brings in zeros, so nothing is found past
        // the strip. The hit may still lie beyond `end`.
        if (const uint64_t rest = (inside ? word : ~word) >> from % kStrip)
            return std::min(end, from + std::countr_zero(rest));
    }
    return end;
}

int Region::EndOfLikeRows(const PixelRect& area) const {
    for (int row = area.top + 1; row < area.bottom; ++row) {
        uint64_t differs = 0;
        ForStrips(area, [&](int strip, uint64_t bits) {
            // Compares within the area's columns alone; changes beside it don't split a rectangle.
            differs |= (words_[Index(strip, row)] ^ words_[Index(strip, area.top)]) & bits;
        });
        if (differs) return row;
    }
    return area.bottom;
}

}  // namespace engine
