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
#include "engine/draw/rows.h"

namespace engine {
namespace {

// A colour of 0 leaves the pixel as it is. One whose alpha alone is 0 still goes through Over, as
// Painter::Tint makes such colours for things that glow.
inline void Blend(uint32_t& to, uint32_t color) {
    const uint32_t alpha = color >> 24;
    if (alpha == 255) {
        to = color;
    } else if (color != 0) {
        to = Over(color, to);
    }
}

// An upright rectangle with one colour.
struct Box {
    Vec2 from, to;        // pixels of the frame
    Vec2 uv_from, uv_to;  // pixels of the texture
    uint32_t color;
};

// Whether six indices are a box's two triangles, as Batch::AddQuad writes them.
std::optional<Box> AsBox(std::span<const Vertex> vertices, const uint16_t* index) {
    // The six must read i, i+1, i+2, i, i+2, i+3, for example 4 5 6 4 6 7. The sums are ints, so
    // an i near 65535 can't wrap round and match. Only then are four vertices in a row read.
    const uint16_t i = index[0];
    if (index[1] != i + 1 || index[2] != i + 2 || index[3] != i || index[4] != i + 2 || index[5] != i + 3)
        return {};
    const Vertex &a = vertices[i], &b = vertices[i + 1], &c = vertices[i + 2], &d = vertices[i + 3];
    const bool upright = a.at.y == b.at.y && c.at.y == d.at.y && a.at.x == d.at.x && b.at.x == c.at.x;
    const bool plain = a.color == b.color && a.color == c.color && a.color == d.color;
    const bool straight = a.uv.y == b.uv.y && c.uv.y == d.uv.y && a.uv.x == d.uv.x && b.uv.x == c.uv.x;
    // Mirrored and empty boxes are left to the triangles. DrawBox divides by the width and the
    // height, so both must be above zero.
    if (!upright || !plain || !straight || a.at.x >= c.at.x || a.at.y >= c.at.y) return {};
    return Box{a.at, c.at, a.uv, c.uv, a.color};
}

// A pixel belongs to the box if its middle lies at or after the first edge and before the last. An
// edge at 2.5 gives ceil(2.0) = 2 on either side, so of two boxes that meet there only the right
// one draws pixel 2.
PixelRect Covered(Vec2 from, Vec2 to) {
    const auto first = [](float edge) { return static_cast<int>(std::ceil(edge - 0.5f)); };
    return {first(from.x), first(from.y), first(to.x), first(to.y)};
}

// The limit comes first, because casting a float that doesn't fit into an int is undefined.
bool IsWhole(float value) {
    return std::abs(value) < 1e6f && static_cast<float>(static_cast<int>(value)) == value;
}

// The part of the box that lies in the area. A pixel comes out the same whichever part it is drawn with.
void DrawBox(Picture& frame, const Picture* texture, const Box& box, const PixelRect& area) {
    const int count = area.right - area.left;
    if (!texture) {
        for (int y = area.top; y < area.bottom; ++y) FillRow(frame.Row(y) + area.left, count, box.color);
        return;
    }
    // How many pixels of the texture one pixel of the frame moves on.
    const Vec2 step{(box.uv_to.x - box.uv_from.x) / (box.to.x - box.from.x),
                    (box.uv_to.y - box.uv_from.y) / (box.to.y - box.from.y)};
    // The place in the texture for pixel 0 of the frame, not of the area, which is why every part
    // gets the same values. A box from x 10 to 20 that shows u 3 to 13 has step 1 and start 3 +
    // (0.5 - 10) - 0.5 = -7, so pixel 10 reads column 3.
    const Vec2 start = box.uv_from + (Vec2{0.5f, 0.5f} - box.from) * step - Vec2{0.5f, 0.5f};
    const float u = start.x + static_cast<float>(area.left);
    // Only then does each pixel fall on just one column, and the whole run lie within the
    // texture's row, which CopyRow reads from u onwards.
    const bool same_columns = step.x == 1 && IsWhole(start.x) && u >= 0 && u + count <= texture->Width();
    for (int y = area.top; y < area.bottom; ++y) {
        uint32_t* row = frame.Row(y);
        const float v = std::clamp(start.y + step.y * y, 0.0f, texture->Height() - 1.0f);
        // A box that is stretched from a single column has the same colour all along the row, so
        // one sample does.
        if (step.x == 0)
            FillRow(row + area.left, count, Multiply(Sample(*texture, {start.x, v}), box.color));
        else if (same_columns && IsWhole(v))
            CopyRow(row + area.left, texture->Row(static_cast<int>(v)) + static_cast<int>(u), count,
                    box.color);
        else
            SampleRow(row, area.left, area.right, *texture, {{start.x, v}, {step.x, 0}}, box.color);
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
        // The sign tells which way round the corners go. Swapping two of them makes it positive,
        // so the formulas below need only one case.
        area_ = Cross(b.at - a.at, c.at - a.at);
        if (area_ < 0) {
            std::swap(b_, c_);
            area_ = -area_;
        }
    }

    void Draw(Picture& frame, const Picture* texture, const PixelRect& clip, const Region& region) const {
        // Corners on one line cover nothing, and SlopeOf and ColorAt would divide by zero. Written
        // this way round, the test also turns away an area that is not a number.
        if (!(area_ > 0)) return;
        const auto [left, right] = std::minmax({a_.at.x, b_.at.x, c_.at.x});
        const auto [top, bottom] = std::minmax({a_.at.y, b_.at.y, c_.at.y});
        region.ForEach(Covered({left, top}, {right, bottom}).Within(clip),
                       [&](const PixelRect& part) { DrawPart(frame, texture, part); });
    }

private:
    void DrawPart(Picture& frame, const Picture* texture, const PixelRect& bounds) const {
        const Slope u = SlopeOf(a_.uv.x, b_.uv.x, c_.uv.x), v = SlopeOf(a_.uv.y, b_.uv.y, c_.uv.y);
        const bool one_color = a_.color == b_.color && a_.color == c_.color;
        for (int y = bounds.top; y < bounds.bottom; ++y) {
            const auto [from, to] = RowOf(y, bounds);
            uint32_t* row = frame.Row(y);
            // Counted from pixel 0 of the row, as in DrawBox. The half taken off turns a place in
            // the texture into one where whole numbers are the middles of its pixels.
            const TextureWalk walk{{u.At(0.5f, y + 0.5f) - 0.5f, v.At(0.5f, y + 0.5f) - 0.5f},
                                   {u.right, v.right}};
            const auto draw = [&](int left, int right, uint32_t color) {
                if (texture)
                    SampleRow(row, left, right, *texture, walk, color);
                else
                    FillRow(row + left, right - left, color);
            };
            if (from >= to) continue;
            const auto color = [&](int x) { return one_color ? a_.color : ColorAt(x + 0.5f, y + 0.5f); };
            if (color(from) == color(to - 1))  // and so between them
                draw(from, to, color(from));
            else
                for (int x = from; x < to; ++x) draw(x, x + 1, color(x));
        }
    }

    static float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

    // Solves for the plane through the three values. With corners at (0,0), (10,0) and (0,10) and
    // the values 0, 1 and 0, the area is 100, right is 1 * 10 / 100 = 0.1 and down is 0.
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
            // Sorting the ends by height makes the sum below the same for both triangles at an
            // edge, whichever way each goes along it.
            const Vec2 upper = one.y < other.y ? one : other, lower = one.y < other.y ? other : one;
            // The upper end counts and the lower one doesn't, so a corner that lies just on the
            // middle isn't met twice by one side of the triangle. Level edges drop out here too,
            // and with them a division by zero.
            if (upper.y > middle || lower.y <= middle) continue;
            const float x = upper.x + (middle - upper.y) * (lower.x - upper.x) / (lower.y - upper.y);
            from = std::min(from, x);
            to = std::max(to, x);
        }
        // No edge crosses this row, so both ends are still infinite and can't be turned into ints.
        if (from > to) return {0, 0};
        const PixelRect row = Covered({from, 0}, {to, 0});
        return {std::max(row.left, bounds.left), std::min(row.right, bounds.right)};
    }

    uint32_t ColorAt(float x, float y) const {
        // The weights of the second and third corner. At b_ the first cross product is the whole
        // area, so b is 1 and c is 0; the first corner gets what is left of 1.
        const float b = Cross(Vec2{x, y} - a_.at, c_.at - a_.at) / area_;
        const float c = Cross(b_.at - a_.at, Vec2{x, y} - a_.at) / area_;
        return ToPixel(ToChannels(a_.color) * (1 - b - c) + ToChannels(b_.color) * b +
                       ToChannels(c_.color) * c);
    }

    Vertex a_, b_, c_;
    float area_;  // twice the triangle's
};

// One of the three Begin calls comes before any drawing: it sets the region that Draw, the layers
// and Clear keep to. Pixels outside it stay from earlier frames.
class MemoryDevice : public DrawDevice {
public:
    MemoryDevice(int width, int height) { Resize(width, height); }

    Vec2 Size() const override {
        return {static_cast<float>(layers_[0].Width()), static_cast<float>(layers_[0].Height())};
    }

    bool KeepsFrame() const override { return true; }

    // Numbers start at 1, since Draw takes texture 0 to mean a plain colour, and they are not
    // given out again after Delete.
    Texture Create(int width, int height) override {
        textures_.emplace(++last_texture_, Picture(width, height));
        return last_texture_;
    }
    // The picture must fit at that place, as the rows are copied without a check. An unknown
    // texture throws.
    void Write(Texture texture, int x, int y, const Picture& picture) override {
        Picture& to = textures_.at(texture);
        for (int row = 0; row < picture.Height(); ++row)
            std::copy_n(picture.Row(row), picture.Width(), to.Row(y + row) + x);
    }
    void Delete(Texture texture) override { textures_.erase(texture); }

    void Begin(Color background, const Region& region) override {
        BeginFrame(region);
        Clear(region.Frame(), Pack(background));
    }
    // Lets the following Draw calls paint the ground instead of the frame. The swap has to come
    // after BeginFrame, which puts an earlier swap right, and before Clear, which works on the
    // first layer.
    void BeginGround(Color background, const Region& region) override {
        BeginFrame(region);
        if (ground_.Width() != layers_[0].Width() || ground_.Height() != layers_[0].Height())
            ground_ = Picture(layers_[0].Width(), layers_[0].Height());
        std::swap(ground_, layers_[0]);
        is_ground_ = true;
        Clear(region.Frame(), Pack(background));
    }
    // Starts from the ground's pixels rather than from a background colour. The ground must have
    // been painted at this frame's size, as its rows are read unchecked.
    void BeginOnGround(const Region& region) override {
        BeginFrame(region);
        region.ForEach(region.Frame(), [&](const PixelRect& run) {
            for (int y = run.top; y < run.bottom; ++y)
                std::copy_n(ground_.Row(y) + run.left, run.right - run.left, layers_[0].Row(y) + run.left);
        });
    }

    void Draw(Texture texture, std::span<const Vertex> vertices, std::span<const uint16_t> triangles,
              const PixelRect& clip) override {
        Picture& frame = layers_[depth_];
        const Picture* picture = texture ? &textures_.at(texture) : nullptr;
        // Asked once for the whole call, so that boxes needn't be split up by the region when all
        // of the clip has changed.
        const bool all_changed = region_->Covers(clip);
        for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
            const uint16_t* index = &triangles[i];
            if (i + 5 < triangles.size()) {
                if (const std::optional<Box> box = AsBox(vertices, index)) {
                    const PixelRect area = Covered(box->from, box->to).Within(clip);
                    const auto draw = [&](const PixelRect& part) { DrawBox(frame, picture, *box, part); };
                    if (!all_changed)
                        region_->ForEach(area, draw);
                    else if (!area.Empty())
                        draw(area);
                    // Together with the loop's own step this passes over both triangles of the
                    // box.
                    i += 3;
                    continue;
                }
            }
            Triangle(vertices[index[0]], vertices[index[1]], vertices[index[2]])
                .Draw(frame, picture, clip, *region_);
        }
    }

    void BeginLayer(const PixelRect& area) override {
        // Layers stay in the vector after EndLayer and are used again. They are as large as the
        // frame, so drawing needs no other coordinates in them, but only the area is cleared.
        if (++depth_ == layers_.size()) layers_.emplace_back(layers_[0].Width(), layers_[0].Height());
        Clear(area, 0);
    }

    void EndLayer(const PixelRect& area, Texture mask, int mask_x, int mask_y) override {
        // The layer is still there after the count goes down, and layers_[depth_] is then the one
        // below it.
        const Picture& layer = layers_[depth_--];
        const Picture& parts = textures_.at(mask);
        region_->ForEach(area, [&](const PixelRect& run) {
            for (int y = run.top; y < run.bottom; ++y) {
                const uint32_t* from = layer.Row(y) + run.left;
                // The mask's piece begins at mask_x, mask_y in its texture and lies over the
                // area's top left corner. With the area at 100, a run from 120 and mask_x 5, the
                // row starts at column 25.
                const uint32_t* part = parts.Row(mask_y + y - area.top) + mask_x + run.left - area.left;
                uint32_t* to = layers_[depth_].Row(y) + run.left;
                for (int i = 0; i < run.right - run.left; ++i) Blend(to[i], Scale(from[i], part[i] >> 24));
            }
        });
    }

    void End() override {}
    Picture Read() override { return layers_[0]; }

protected:
    const Picture& Frame() const { return layers_[0]; }
    const Region& Changed() const { return *region_; }

private:
    void BeginFrame(const Region& region) {
        // If the last thing begun was the ground, the frame lies in ground_ and has to come back
        // before its size is looked at.
        if (std::exchange(is_ground_, false)) std::swap(ground_, layers_[0]);
        const PixelRect& frame = region.Frame();
        if (frame.right != layers_[0].Width() || frame.bottom != layers_[0].Height())
            Resize(frame.right, frame.bottom);
        // Only the address is kept, so the region must live until the frame has ended; the
        // window's End still reads it.
        region_ = &region;
        depth_ = 0;
    }

    // Drops all layers with what was drawn on them. The constructor calls it too, so there is
    // always a first layer.
    void Resize(int width, int height) {
        layers_.clear();
        layers_.emplace_back(width, height);
    }

    void Clear(const PixelRect& area, uint32_t color) {
        region_->ForEach(area, [&](const PixelRect& run) {
            for (int y = run.top; y < run.bottom; ++y)
                std::fill_n(layers_[depth_].Row(y) + run.left, run.right - run.left, color);
        });
    }

    const Region* region_ = nullptr;
    std::vector<Picture> layers_;  // the frame, and the layers begun on it
    size_t depth_ = 0;
    // Kept from one BeginGround to the next, so that only its outdated parts need painting.
    Picture ground_;
    bool is_ground_ = false;  // the first layer is the ground now, and the ground holds the frame
    std::unordered_map<Texture, Picture> textures_;
    Texture last_texture_ = 0;
};

// Shows the frame in a window that has no graphics card to draw with.
class SoftwareWindowDevice : public MemoryDevice {
public:
    SoftwareWindowDevice(SDL_Window* window, SDL_Surface* surface)
        : MemoryDevice(surface->w, surface->h), window_(window) {}

    // Asks the window, because the first layer takes on a new size only when the next frame
    // begins.
    Vec2 Size() const override { return WindowPixels(window_); }

    void End() override {
        // Asked for anew each time: SDL drops the old surface when the window's size changes. It
        // belongs to the window and isn't freed here.
        SDL_Surface* surface = SDL_GetWindowSurface(window_);
        const Picture& frame = Frame();
        // After a change of size the frame no longer fits the surface, and nothing is shown until
        // one of the new size has been drawn.
        if (!surface || surface->w != frame.Width() || surface->h != frame.Height()) return;
        std::vector<SDL_Rect> runs;
        Changed().ForEach(Changed().Frame(), [&](const PixelRect& run) {
            const SDL_Rect& to =
                runs.emplace_back(SDL_Rect{run.left, run.top, run.right - run.left, run.bottom - run.top});
            auto* pixels = static_cast<uint8_t*>(surface->pixels) + to.y * surface->pitch +
                           to.x * surface->format->BytesPerPixel;
            SDL_ConvertPixels(to.w, to.h, SDL_PIXELFORMAT_RGBA32, frame.Row(to.y) + to.x, frame.Width() * 4,
                              surface->format->format, pixels, surface->pitch);
        });
        SDL_UpdateWindowSurfaceRects(window_, runs.data(), static_cast<int>(runs.size()));
    }

private:
    SDL_Window* window_;
};

}  // namespace

std::unique_ptr<DrawDevice> MakeMemoryDevice(int width, int height) {
    return std::make_unique<MemoryDevice>(std::max(width, 1), std::max(height, 1));
}

// The hint has to be set before the window's surface is first asked for. Answers null if SDL has
// none to give.
std::unique_ptr<DrawDevice> MakeSoftwareWindowDevice(SDL_Window* window) {
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // else the picture takes a detour through OpenGL
    SDL_Surface* surface = SDL_GetWindowSurface(window);
    return surface ? std::make_unique<SoftwareWindowDevice>(window, surface) : nullptr;
}

}  // namespace engine
