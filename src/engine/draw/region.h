// The part of a frame that has to be drawn again: one bit for each pixel.
#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

namespace engine {

// Whole pixels; right and bottom lie outside.
struct PixelRect {
    int left = 0, top = 0, right = 0, bottom = 0;

    friend bool operator==(const PixelRect&, const PixelRect&) = default;
    bool Empty() const { return left >= right || top >= bottom; }
    PixelRect Within(const PixelRect& other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    // Around both.
    PixelRect With(const PixelRect& other) const {
        if (Empty() || other.Empty()) return Empty() ? other : *this;
        return {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right),
                std::max(bottom, other.bottom)};
    }
};

class Region {
public:
    // Empty, for a frame of that size.
    void Reset(int width, int height);
    void Add(const PixelRect& area);
    void AddAll();

    bool Empty() const { return bounds_.Empty(); }
    const PixelRect& Frame() const { return frame_; }
    bool Touches(const PixelRect& area) const;
    bool Covers(const PixelRect& area) const;
    // How many pixels were added, those that were added twice counted twice.
    int64_t Added() const { return added_; }

    // The parts of the area that lie in the region. They don't overlap.
    template <class Visit>
    void ForEach(const PixelRect& area, const Visit& visit) const {
        const PixelRect within = area.Within(bounds_);
        if (within.Empty()) return;
        if (whole_) return visit(within);
        for (int top = within.top, bottom = 0; top < within.bottom; top = bottom) {
            bottom = EndOfLikeRows({within.left, top, within.right, within.bottom});
            for (int from = Next(true, top, within.left, within.right); from < within.right;) {
                const int to = Next(false, top, from, within.right);
                visit(PixelRect{from, top, to, bottom});
                from = Next(true, top, to, within.right);
            }
        }
    }

private:
    // The first pixel of the row from there on that is inside, or outside; at most `end`.
    int Next(bool inside, int row, int from, int end) const;
    // The first of the area's rows that differs from its top row, or its bottom.
    int EndOfLikeRows(const PixelRect& area) const;
    size_t Index(int strip, int row) const { return static_cast<size_t>(strip) * frame_.bottom + row; }

    PixelRect frame_;
    PixelRect bounds_;  // around all of its pixels
    bool whole_ = false;
    int64_t added_ = 0;
    std::vector<uint64_t> words_;  // upright strips of 64 pixels, so that a small area lies close together
};

}  // namespace engine
