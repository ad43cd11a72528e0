#include "engine/draw/shape.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/draw/pixels.h"

namespace engine {
namespace {

// How far a point lies outside a rounded rectangle; negative inside.
float Distance(Vec2 p, const Rect& area, float radius) {
    const Vec2 half = area.Size() * 0.5f;
    const float r = std::min({radius, half.x, half.y});
    const Vec2 from_middle = p - area.Centre();
    const Vec2 corner{std::abs(from_middle.x) - half.x + r, std::abs(from_middle.y) - half.y + r};
    const float x = std::max(corner.x, 0.0f), y = std::max(corner.y, 0.0f);
    const float outside = std::sqrt(x * x + y * y);  // std::hypot is many times slower
    return outside + std::min(std::max(corner.x, corner.y), 0.0f) - r;
}

float Inside(float distance) { return std::clamp(0.5f - distance, 0.0f, 1.0f); }

Channels Faded(Color color, float part) {
    const float alpha = color.a * part / 255;
    return Channels{color.r * alpha, color.g * alpha, color.b * alpha, alpha * 255};
}

// Moves colours between two steps up or down in a fine pattern, so that soft gradients show no bands.
float Dither(int x, int y) {
    static constexpr int pattern[4][4] = {{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}};
    return (pattern[y & 3][x & 3] - 7.5f) / 16;
}

// What a blur leaves of an edge, so many of its standard deviations outside. From a table: a large shadow
// asks a hundred thousand times.
float Falloff(float steps) {
    constexpr int kReach = 3, kFine = 64;
    static const auto table = [] {
        std::array<float, 2 * kReach * kFine + 2> values{};
        for (size_t i = 0; i < values.size(); ++i)
            values[i] = std::erfc((static_cast<float>(i) / kFine - kReach) * 0.70711f) / 2;
        return values;
    }();
    if (!(steps <= kReach)) return 0;
    const float place = std::max(steps + kReach, 0.0f) * kFine;
    const auto below = static_cast<int>(place);
    return table[below] + (table[below + 1] - table[below]) * (place - static_cast<float>(below));
}

// Colours a pixel at a time; points are measured from the rectangle's corner.
class SurfacePainter {
public:
    SurfacePainter(const SurfaceStyle& style, Vec2 size)
        : style_(style),
          size_(size),
          from_(Faded(style.from, 1)),
          to_(Faded(style.to, 1)),
          soft_(!(style.from == style.to)),
          reach_(1 / (style.reach * std::max(size.x, size.y))),
          inner_(Rect{0, 0, size.x, size.y}.Grown(-(style.radius + style.line_width + 1))) {}

    uint32_t At(Vec2 p, float dither) const {
        if (inner_.Contains(p)) return ToPixel(FillAt(p, -INFINITY, dither));
        const float distance = Distance(p, {0, 0, size_.x, size_.y}, style_.radius);
        const float inside = Inside(distance);
        Channels color{};
        if (inside < 1 && style_.shadow.a > 0) color = Faded(style_.shadow, ShadowPart(p) * (1 - inside));
        if (inside > 0) color += FillAt(p, distance, dither) * inside;
        return ToPixel(color);
    }

private:
    Channels FillAt(Vec2 p, float distance, float dither) const {
        Channels fill = from_;
        if (soft_) {
            fill += (to_ - from_) * std::clamp(GradientPart(p), 0.0f, 1.0f);
            if (fill[3] > 254) fill += Channels{dither, dither, dither, 0};
        }
        if (style_.line_width <= 0 || distance + style_.line_width <= -0.5f) return fill;
        float part = 1 - Inside(distance + style_.line_width);
        if (style_.dash > 0) part *= DashPart(p);
        const Channels line = Faded(style_.line, part);
        return line + fill * (1 - line[3] / 255);
    }

    float GradientPart(Vec2 p) const {
        if (style_.gradient == SurfaceStyle::Gradient::Down) return p.y / size_.y;
        if (style_.gradient == SurfaceStyle::Gradient::Diagonal) return (p.x / size_.x + p.y / size_.y) / 2;
        const Vec2 way = p - size_ * style_.middle;
        return std::sqrt(way.x * way.x + way.y * way.y) * reach_;
    }

    // What a soft edge lets through. A blurred corner looks rounder than the shape that it belongs to.
    float ShadowPart(Vec2 p) const {
        const float softness = std::max(style_.shadow_blur / 2, 0.5f);
        const float distance =
            Distance(p, {0, style_.shadow_y, size_.x, size_.y}, std::max(style_.radius, softness));
        const float steps = distance / softness;
        return Falloff(steps);
    }

    // Which part of a pixel on the border belongs to a dash. Dashes are counted from the middle of the upper
    // and lower side to the middle of the left and right one, so that they lie evenly.
    float DashPart(Vec2 p) const {
        const Vec2 half = size_ * 0.5f;
        const Vec2 at{std::abs(p.x - half.x), std::abs(p.y - half.y)};
        const Vec2 straight{half.x - style_.radius, half.y - style_.radius};
        const float round = style_.radius * 1.5708f;
        float way = 0;
        if (at.x > straight.x && at.y > straight.y) {
            way = straight.x + style_.radius * std::atan2(at.x - straight.x, at.y - straight.y);
        } else if (half.y - at.y < half.x - at.x) {
            way = at.x;
        } else {
            way = straight.x + round + straight.y - at.y;
        }
        const float whole = straight.x + round + straight.y;
        const float period = whole / std::max(1.0f, std::round(whole / (2 * style_.dash)));
        const float from_dash = std::abs(way - std::round(way / period) * period);
        return std::clamp(period / 4 - from_dash + 0.5f, 0.0f, 1.0f);
    }

    const SurfaceStyle& style_;
    const Vec2 size_;
    const Channels from_, to_;
    const bool soft_;
    const float reach_;
    const Rect inner_;  // away from all edges: nothing but fill
};

}  // namespace

float Coverage(Vec2 p, const Rect& area, float radius) { return Inside(Distance(p, area, radius)); }

int SurfaceMargin(const SurfaceStyle& style) {
    if (style.shadow.a == 0) return 1;
    return 1 + static_cast<int>(std::ceil(style.shadow_blur + std::abs(style.shadow_y)));
}

Raster DrawSurfacePixels(const SurfaceStyle& style, int width, int height) {
    const int margin = SurfaceMargin(style);
    const SurfacePainter painter(style, {static_cast<float>(width), static_cast<float>(height)});
    Raster raster{Picture(width + 2 * margin, height + 2 * margin), -margin, -margin};
    // Along the straight sides, the shadow of a row is that of the row above.
    const float bend = std::max({style.radius, style.shadow_blur / 2, 1.0f}) + std::abs(style.shadow_y) + 1;
    const int full_width = raster.picture.Width();
    for (int y = 0; y < raster.picture.Height(); ++y) {
        uint32_t* row = raster.picture.Row(y);
        const bool straight = y - margin > bend && y - margin < height - bend;
        if (straight) std::copy_n(raster.picture.Row(y - 1), full_width, row);
        const int kept = straight ? margin : 0;
        for (int x = kept; x < full_width - kept; ++x)
            row[x] = painter.At({x - margin + 0.5f, y - margin + 0.5f}, Dither(x, y));
    }
    return raster;
}

}  // namespace engine
