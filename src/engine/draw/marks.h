// A frame as the canvas notes it down: marks, in the order of drawing. Comparing them with those of the last
// frame tells which pixels change.
#pragma once
#include <array>
#include <bit>
#include <cstring>
#include <span>
#include <variant>
#include <vector>

#include "engine/draw/region.h"
#include "engine/draw/sprite.h"
#include "engine/draw/styles.h"
#include "engine/draw/text.h"

namespace engine {

struct MeshPoint {
    Vec2 at;
    Vec2 uv;  // part of the sprite, 0 to 1
    Color color;
};

// How far from its left and right side a mask lets things fade out, in layout units.
struct SideFade {
    float left = 0, right = 0;
};

struct Mark {
    struct Fill {
        Color color;  // of all its bounds
    };
    struct Surface {
        Rect area;
        SurfaceStyle style;
    };
    struct Image {
        Sprite sprite;
        Rect area;
        SpriteLook look;
    };
    struct Letters {
        std::vector<TextLayout::Glyph> glyphs;
        Vec2 at;
        float outline;
        Color color;
        bool one_color;      // an outline or a shadow, which ignores the colours of rich text
        bool whole = false;  // all its letters are known to lie within the bounds
    };
    struct Line {
        std::vector<Vec2> pixels;
        float width;  // in pixels
        Color color;
    };
    struct Mesh {
        Sprite sprite;
        std::vector<MeshPoint> points;
        std::vector<uint16_t> triangles;
    };
    struct MaskBegin {
        Rect area;
        float radius;
        SideFade fade;
    };
    struct MaskEnd {};

    template <class What>
    Mark(const Affine& matrix, float alpha, float scale, const PixelRect& bounds, What what)
        : matrix(matrix), alpha(alpha), scale(scale), bounds(bounds), what(std::move(what)) {}

    Affine matrix;  // layout units to pixels
    float alpha;
    float scale;       // at which it is rasterised
    PixelRect bounds;  // it is cut off there, so it can't change a pixel outside
    std::variant<Fill, Surface, Image, Letters, Line, Mesh, MaskBegin, MaskEnd> what;
};

// Whether a mask that began in them hasn't ended.
bool EndInMask(std::span<const Mark> marks);

// What is kept of a mark for the next frame.
struct MarkTrace {
    uint64_t hash;  // of all that decides its pixels
    PixelRect bounds;
};

// A mark that differs only in some of its pixels from the one before it, as a text does that counts.
struct Retouch {
    size_t mark;      // its place in the frame
    uint64_t before;  // the other one's hash
    PixelRect pixels;
};

// Adds the bounds of every mark that only one of the two frames has, or that has changed its place in the
// order. The retouched marks lie in the order of the frame.
void AddChanges(std::span<const MarkTrace> before, std::span<const MarkTrace> now,
                std::span<const Retouch> retouched, Region& region);

// What is not known by a number is known by its bytes.
template <class... Values>
uint64_t HashOn(uint64_t hash, const Values&... values) {
    const auto add = [&hash](const auto& value) {
        std::array<uint64_t, (sizeof(value) + 7) / 8> words{};
        std::memcpy(words.data(), &value, sizeof(value));
        for (const uint64_t word : words) hash = std::rotl((hash ^ word) * 0x9E3779B97F4A7C15, 29);
    };
    (add(values), ...);
    return hash;
}
template <class... Values>
uint64_t HashOf(const Values&... values) {
    return HashOn(0xCBF29CE484222325, values...);
}

inline bool IsScale(const Affine& m, float scale) {
    return m.a == scale && m.d == scale && m.b == 0 && m.c == 0;
}

inline bool IsUpright(const Affine& m, float scale) {
    return std::abs(m.b) < 0.001f * scale && std::abs(m.c) < 0.001f * scale;
}

}  // namespace engine
