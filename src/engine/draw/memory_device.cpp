// Draws with the processor: the same pixels on every machine, without a display. Upright rectangles, which
// nearly everything is made of, are copied row by row; the rest goes through the triangles.
#include <SDL.h>

#include <algorithm>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/draw/device.h"
#include "engine/draw/picture.h"
#include "engine/draw/pixels.h"

namespace engine {
namespace {

constexpr uint32_t kWhite = 0xFFFFFFFF;

inline void Blend(uint32_t& to, uint32_t color) {
    const uint32_t alpha = color >> 24;
    if (alpha == 255) {
        to = color;
    } else if (color != 0) {
        to = Over(color, to);
    }
}

// `by` from 0 (all left) to 256 (all right).
inline uint32_t Mix(uint32_t left, uint32_t right, uint32_t by) {
    const uint32_t even = (left & 0x00FF00FF) * (256 - by) + (right & 0x00FF00FF) * by;
    const uint32_t odd = (left >> 8 & 0x00FF00FF) * (256 - by) + (right >> 8 & 0x00FF00FF) * by;
    return (even >> 8 & 0x00FF00FF) | (odd & 0xFF00FF00);
}

// The colour between four pixels; u and v in 1/65536 pixel, measured from the middle of the first pixel.
inline uint32_t Sample(const Picture& picture, int u, int v) {
    const int x = u >> 16, y = v >> 16;
    const int left = std::clamp(x, 0, picture.Width() - 1), right = std::clamp(x + 1, 0, picture.Width() - 1);
    const uint32_t* upper = picture.Row(std::clamp(y, 0, picture.Height() - 1));
    const uint32_t* lower = picture.Row(std::clamp(y + 1, 0, picture.Height() - 1));
    const uint32_t part_x = u >> 8 & 255, part_y = v >> 8 & 255;
    return Mix(Mix(upper[left], upper[right], part_x), Mix(lower[left], lower[right], part_x), part_y);
}

int Fixed(float value) { return static_cast<int>(std::lround(value * 65536)); }

// An upright rectangle with one colour.
struct Box {
    Vec2 from, to;        // pixels of the frame
    Vec2 uv_from, uv_to;  // pixels of the texture
    uint32_t color;
};

// Whether six indices are a box's two triangles, as Batch::AddQuad writes them.
std::optional<Box> AsBox(std::span<const Vertex> vertices, const uint16_t* index) {
    const uint16_t i = index[0];
    if (index[1] != i + 1 || index[2] != i + 2 || index[3] != i || index[4] != i + 2 || index[5] != i + 3)
        return {};
    const Vertex &a = vertices[i], &b = vertices[i + 1], &c = vertices[i + 2], &d = vertices[i + 3];
    const bool upright = a.at.y == b.at.y && c.at.y == d.at.y && a.at.x == d.at.x && b.at.x == c.at.x;
    const bool plain = a.color == b.color && a.color == c.color && a.color == d.color;
    const bool straight = a.uv.y == b.uv.y && c.uv.y == d.uv.y && a.uv.x == d.uv.x && b.uv.x == c.uv.x;
    if (!upright || !plain || !straight || a.at.x >= c.at.x || a.at.y >= c.at.y) return {};
    return Box{a.at, c.at, a.uv, c.uv, a.color};
}

void FillRow(uint32_t* to, int count, uint32_t color) {
    if (color >> 24 == 255) {
        std::fill_n(to, count, color);
    } else if (color != 0) {
        for (int i = 0; i < count; ++i) to[i] = Over(color, to[i]);
    }
}

void CopyRow(uint32_t* to, const uint32_t* from, int count, uint32_t tint) {
    if (tint == kWhite) {
        for (int i = 0; i < count; ++i) Blend(to[i], from[i]);
    } else {
        for (int i = 0; i < count; ++i)
            if (from[i] != 0) Blend(to[i], Multiply(from[i], tint));
    }
}

PixelRect Covered(Vec2 from, Vec2 to) {
    const auto first = [](float edge) { return static_cast<int>(std::ceil(edge - 0.5f)); };
    return {first(from.x), first(from.y), first(to.x), first(to.y)};
}

void DrawBox(Picture& frame, const Picture* texture, const Box& box, const PixelRect& clip) {
    const PixelRect area = Covered(box.from, box.to).Within(clip);
    if (area.Empty()) return;
    const int count = area.right - area.left;
    if (!texture) {
        for (int y = area.top; y < area.bottom; ++y) FillRow(frame.Row(y) + area.left, count, box.color);
        return;
    }
    const Vec2 step{(box.uv_to.x - box.uv_from.x) / (box.to.x - box.from.x),
                    (box.uv_to.y - box.uv_from.y) / (box.to.y - box.from.y)};
    const int du = Fixed(step.x), dv = Fixed(step.y);
    const int u = Fixed(box.uv_from.x + (area.left + 0.5f - box.from.x) * step.x - 0.5f);
    const int v = Fixed(box.uv_from.y + (area.top + 0.5f - box.from.y) * step.y - 0.5f);
    const int last = (u >> 16) + count - 1;
    const bool same_pixels = du == 65536 && (u & 0xFFFF) == 0 && u >= 0 && last < texture->Width();
    for (int row = 0; row < area.bottom - area.top; ++row) {
        uint32_t* to = frame.Row(area.top + row) + area.left;
        const int row_v = v + dv * row;
        if (du == 0) {
            FillRow(to, count, Multiply(Sample(*texture, u, row_v), box.color));
        } else if (same_pixels && (row_v & 0xFFFF) == 0) {
            CopyRow(to, texture->Row(std::clamp(row_v >> 16, 0, texture->Height() - 1)) + (u >> 16), count,
                    box.color);
        } else {
            for (int i = 0; i < count; ++i) {
                const uint32_t color = Sample(*texture, u + du * i, row_v);
                if (color != 0) Blend(to[i], Multiply(color, box.color));
            }
        }
    }
}

// What grows evenly over a triangle: the value at a pixel's middle, and its step to the right and down.
struct Slope {
    float start = 0, right = 0, down = 0;
    float At(float x, float y) const { return start + right * x + down * y; }
};

class Triangle {
public:
    Triangle(const Vertex& a, const Vertex& b, const Vertex& c) : a_(a), b_(b), c_(c) {
        area_ = Cross(b.at - a.at, c.at - a.at);
        if (area_ < 0) {
            std::swap(b_, c_);
            area_ = -area_;
        }
    }

    void Draw(Picture& frame, const Picture* texture, const PixelRect& clip) const {
        if (!(area_ > 0)) return;
        const auto [left, right] = std::minmax({a_.at.x, b_.at.x, c_.at.x});
        const auto [top, bottom] = std::minmax({a_.at.y, b_.at.y, c_.at.y});
        const PixelRect bounds = Covered({left, top}, {right, bottom}).Within(clip);
        if (bounds.Empty()) return;
        const Slope u = SlopeOf(a_.uv.x, b_.uv.x, c_.uv.x), v = SlopeOf(a_.uv.y, b_.uv.y, c_.uv.y);
        const bool one_color = a_.color == b_.color && a_.color == c_.color;
        for (int y = bounds.top; y < bounds.bottom; ++y) {
            const auto [from, to] = RowOf(y, bounds);
            uint32_t* row = frame.Row(y);
            for (int x = from; x < to; ++x) {
                uint32_t color = one_color ? a_.color : ColorAt(x + 0.5f, y + 0.5f);
                if (texture)
                    color = Multiply(Sample(*texture, Fixed(u.At(x + 0.5f, y + 0.5f) - 0.5f),
                                            Fixed(v.At(x + 0.5f, y + 0.5f) - 0.5f)),
                                     color);
                Blend(row[x], color);
            }
        }
    }

private:
    static float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

    Slope SlopeOf(float a, float b, float c) const {
        const Vec2 ab = b_.at - a_.at, ac = c_.at - a_.at;
        Slope slope;
        slope.right = ((b - a) * ac.y - (c - a) * ab.y) / area_;
        slope.down = ((c - a) * ab.x - (b - a) * ac.x) / area_;
        slope.start = a - slope.right * a_.at.x - slope.down * a_.at.y;
        return slope;
    }

    // The pixels of a row whose middles lie inside. Neighbours compute their common edge from the same two
    // points in the same order, so that no pixel is drawn twice or left out.
    std::pair<int, int> RowOf(int y, const PixelRect& bounds) const {
        const float middle = y + 0.5f;
        float from = INFINITY, to = -INFINITY;
        for (const auto& [one, other] :
             {std::pair(a_.at, b_.at), std::pair(b_.at, c_.at), std::pair(c_.at, a_.at)}) {
            const Vec2 upper = one.y < other.y ? one : other, lower = one.y < other.y ? other : one;
            if (upper.y > middle || lower.y <= middle) continue;
            const float x = upper.x + (middle - upper.y) * (lower.x - upper.x) / (lower.y - upper.y);
            from = std::min(from, x);
            to = std::max(to, x);
        }
        if (from > to) return {0, 0};
        const PixelRect row = Covered({from, 0}, {to, 0});
        return {std::max(row.left, bounds.left), std::min(row.right, bounds.right)};
    }

    uint32_t ColorAt(float x, float y) const {
        const float b = Cross(Vec2{x, y} - a_.at, c_.at - a_.at) / area_;
        const float c = Cross(b_.at - a_.at, Vec2{x, y} - a_.at) / area_;
        return ToPixel(ToChannels(a_.color) * (1 - b - c) + ToChannels(b_.color) * b +
                       ToChannels(c_.color) * c);
    }

    Vertex a_, b_, c_;
    float area_;  // twice the triangle's
};

class MemoryDevice : public DrawDevice {
public:
    MemoryDevice(int width, int height) { Resize(width, height); }

    Vec2 Size() const override {
        return {static_cast<float>(layers_[0].Width()), static_cast<float>(layers_[0].Height())};
    }

    Texture Create(int width, int height) override {
        textures_.emplace(++last_texture_, Picture(width, height));
        return last_texture_;
    }
    void Write(Texture texture, int x, int y, const Picture& picture) override {
        Picture& to = textures_.at(texture);
        for (int row = 0; row < picture.Height(); ++row)
            std::copy_n(picture.Row(row), picture.Width(), to.Row(y + row) + x);
    }
    void Delete(Texture texture) override { textures_.erase(texture); }

    void Begin(Color background) override {
        depth_ = 0;
        Clear({0, 0, layers_[0].Width(), layers_[0].Height()}, Pack(background));
    }

    void Draw(Texture texture, std::span<const Vertex> vertices, std::span<const uint16_t> triangles,
              const PixelRect& clip) override {
        Picture& frame = layers_[depth_];
        const Picture* picture = texture ? &textures_.at(texture) : nullptr;
        const PixelRect area = clip.Within({0, 0, frame.Width(), frame.Height()});
        for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
            const uint16_t* index = &triangles[i];
            if (i + 5 < triangles.size()) {
                if (const std::optional<Box> box = AsBox(vertices, index)) {
                    DrawBox(frame, picture, *box, area);
                    i += 3;
                    continue;
                }
            }
            Triangle(vertices[index[0]], vertices[index[1]], vertices[index[2]]).Draw(frame, picture, area);
        }
    }

    void BeginLayer(const PixelRect& area) override {
        if (++depth_ == layers_.size()) layers_.emplace_back(layers_[0].Width(), layers_[0].Height());
        Clear(area, 0);
    }

    void EndLayer(const PixelRect& area, Texture mask, int mask_x, int mask_y) override {
        const Picture& layer = layers_[depth_--];
        const Picture& parts = textures_.at(mask);
        for (int y = area.top; y < area.bottom; ++y) {
            const uint32_t* from = layer.Row(y) + area.left;
            const uint32_t* part = parts.Row(mask_y + y - area.top) + mask_x;
            uint32_t* to = layers_[depth_].Row(y) + area.left;
            for (int i = 0; i < area.right - area.left; ++i) Blend(to[i], Scale(from[i], part[i] >> 24));
        }
    }

    void End() override {}
    Picture Read() override { return layers_[0]; }

protected:
    const Picture& Frame() const { return layers_[0]; }
    void Resize(int width, int height) {
        layers_.clear();
        layers_.emplace_back(width, height);
    }

private:
    void Clear(const PixelRect& area, uint32_t color) {
        for (int y = area.top; y < area.bottom; ++y)
            std::fill_n(layers_[depth_].Row(y) + area.left, std::max(0, area.right - area.left), color);
    }

    std::vector<Picture> layers_;  // the frame, and the layers begun on it
    size_t depth_ = 0;
    std::unordered_map<Texture, Picture> textures_;
    Texture last_texture_ = 0;
};

// Shows the frame in a window that has no graphics card to draw with.
class SoftwareWindowDevice : public MemoryDevice {
public:
    SoftwareWindowDevice(SDL_Window* window, SDL_Surface* surface)
        : MemoryDevice(surface->w, surface->h), window_(window) {}

    void Begin(Color background) override {
        const SDL_Surface* surface = SDL_GetWindowSurface(window_);
        if (surface && Size() != Vec2{static_cast<float>(surface->w), static_cast<float>(surface->h)})
            Resize(surface->w, surface->h);
        MemoryDevice::Begin(background);
    }

    void End() override {
        SDL_Surface* surface = SDL_GetWindowSurface(window_);
        const Picture& frame = Frame();
        if (!surface || surface->w != frame.Width() || surface->h != frame.Height()) return;
        SDL_ConvertPixels(frame.Width(), frame.Height(), SDL_PIXELFORMAT_RGBA32, frame.Row(0),
                          frame.Width() * 4, surface->format->format, surface->pixels, surface->pitch);
        SDL_UpdateWindowSurface(window_);
    }

private:
    SDL_Window* window_;
};

}  // namespace

std::unique_ptr<DrawDevice> MakeMemoryDevice(int width, int height) {
    return std::make_unique<MemoryDevice>(std::max(width, 1), std::max(height, 1));
}

std::unique_ptr<DrawDevice> MakeSoftwareWindowDevice(SDL_Window* window) {
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // else the picture takes a detour through OpenGL
    SDL_Surface* surface = SDL_GetWindowSurface(window);
    return surface ? std::make_unique<SoftwareWindowDevice>(window, surface) : nullptr;
}

}  // namespace engine
