/*
 * Small value types with their arithmetic: points, rectangles, plane transforms and colours. They
 * hold no resources and their operators return new values, so copies are independent. Affine
 * products chain from right to left, which lets a parent's transform times a child's lead from the
 * child's coordinates to the parent's.
 */
#pragma once

#include <cmath>
#include <cstdint>

// Plain values that drawing, objects and widgets share. Layout units: x to the right, y downwards.
namespace engine {

struct Vec2 {
    float x = 0;
    float y = 0;

    friend bool operator==(const Vec2&, const Vec2&) = default;
    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vec2 operator*(Vec2 a, float by) { return {a.x * by, a.y * by}; }
    Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    float Length() const { return std::hypot(x, y); }
};

struct Rect {
    float x = 0;
    float y = 0;
    float w = 0;
    float h = 0;

    friend bool operator==(const Rect&, const Rect&) = default;
    float Right() const { return x + w; }
    float Bottom() const { return y + h; }
    Vec2 Size() const { return {w, h}; }
    Vec2 Centre() const { return {x + w / 2, y + h / 2}; }
    // The left and top edges belong to the rectangle, the right and bottom ones don't, so a point
    // on the border of two neighbours is in just one of them.
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < Right() && p.y < Bottom(); }
    // Touching isn't overlapping: spans 0 to 10 and 10 to 20 don't meet, as 10 < 10 fails.
    bool Overlaps(const Rect& o) const {
        return x < o.Right() && o.x < Right() && y < o.Bottom() && o.y < Bottom();
    }
    Rect Grown(float by) const { return {x - by, y - by, w + 2 * by, h + 2 * by}; }
};

// A move, turn and scale of the plane: p' = (a·x + c·y + tx, b·x + d·y + ty).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    friend bool operator==(const Affine&, const Affine&) = default;
    Vec2 Apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // First `inner`, then this.
    Affine operator*(const Affine& inner) const {
        // The inner move is itself scaled and turned by this one. Scale 2 after a move by 3 gives
        // tx = 6, so x = 1 goes to 2 · 1 + 6 = 8, the same as (1 + 3) · 2.
        const Vec2 origin = Apply({inner.tx, inner.ty});
        return {a * inner.a + c * inner.b,
                b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,
                b * inner.c + d * inner.d,
                origin.x,
                origin.y};
    }
    // The way back; nothing moves where there is none (a scale of 0).
    Affine Inverse() const {
        const float det = a * d - b * c;
        if (det == 0) return {};
        const Affine turned{d / det, -b / det, -c / det, a / det, 0, 0};
        // The way back first undoes the move, then the turn and scale; as one transform, that is
        // the inverted matrix applied to the negative move. For scale 2 and tx = 6, the inverse
        // has a = 0.5 and tx = -3, and 8 returns to 1.
        const Vec2 origin = turned.Apply({tx, ty});
        return {turned.a, turned.b, turned.c, turned.d, -origin.x, -origin.y};
    }
    static Affine Translation(Vec2 by) { return {1, 0, 0, 1, by.x, by.y}; }
    static Affine Scale(Vec2 by) { return {by.x, 0, 0, by.y, 0, 0}; }
    // Degrees, clockwise on screen.
    static Affine Rotation(float degrees) {
        const float angle = degrees * 3.14159265358979f / 180;
        // With y downwards, 90 degrees take (1, 0) to (0, 1), which is from right to down.
        return {std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle), 0, 0};
    }
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    friend bool operator==(const Color&, const Color&) = default;
    // Scales the alpha already there and rounds to the nearest: 255 at 0.5 gives 128. The opacity
    // must stay within 0 to 1 for the result to fit into a byte.
    Color WithAlpha(float opacity) const { return {r, g, b, static_cast<uint8_t>(a * opacity + 0.5f)}; }
};

}  // namespace engine
