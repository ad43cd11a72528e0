#include "engine/draw/canvas.h"

#include <bit>

#include "engine/base/log.h"
#include "engine/draw/fonts.h"
#include "engine/draw/pixels.h"
#include "engine/draw/shape.h"
#include "engine/draw/stroke.h"

namespace engine {
namespace {

constexpr size_t kMostTextureBytes = 96 << 20;
constexpr int kLargestPicture = 4096;
constexpr uint64_t kLetterMark = uint64_t{0x4C} << 56;  // sprites count up from 1 and never get there

// What is not known by a number is known by its bytes.
template <class... Values>
uint64_t HashOf(const Values&... values) {
    uint64_t hash = 0xCBF29CE484222325;
    const auto add = [&hash](const auto& value) {
        static_assert(sizeof(value) % 4 == 0 && alignof(decltype(value)) <= 4);
        std::array<uint32_t, sizeof(value) / 4> words;
        std::memcpy(words.data(), &value, sizeof(value));
        for (const uint32_t word : words) hash = std::rotl((hash ^ word) * 0x9E3779B97F4A7C15, 29);
    };
    (add(values), ...);
    return hash;
}

int Pixels(float length, float scale) {
    return std::clamp(static_cast<int>(std::lround(length * scale)), 1, kLargestPicture);
}

SurfaceStyle InPixels(SurfaceStyle style, float scale, int width, int height) {
    style.radius = std::min(style.radius * scale, static_cast<float>(std::min(width, height)) / 2);
    // Whole pixels: half ones would blur the line.
    if (style.line_width > 0) style.line_width = std::max(1.0f, std::floor(style.line_width * scale + 0.25f));
    style.dash *= scale;
    style.shadow_y *= scale;
    style.shadow_blur *= scale;
    return style;
}

struct Bounds {
    Vec2 low, high;
};

Bounds Around(const Affine& matrix, const Rect& area) {
    const Vec2 corners[] = {matrix.Apply({area.x, area.y}), matrix.Apply({area.Right(), area.y}),
                            matrix.Apply({area.Right(), area.Bottom()}),
                            matrix.Apply({area.x, area.Bottom()})};
    Bounds bounds{corners[0], corners[0]};
    for (const Vec2 corner : corners) {
        bounds.low = {std::min(bounds.low.x, corner.x), std::min(bounds.low.y, corner.y)};
        bounds.high = {std::max(bounds.high.x, corner.x), std::max(bounds.high.y, corner.y)};
    }
    return bounds;
}

PixelRect Rounded(const Bounds& bounds) {
    // What lies far outside any frame is still safe to count with.
    const auto pixel = [](float value) {
        return static_cast<int>(std::lround(std::clamp(value, -1e6f, 1e6f)));
    };
    return {pixel(bounds.low.x), pixel(bounds.low.y), pixel(bounds.high.x), pixel(bounds.high.y)};
}

bool IsUpright(const Affine& m, float scale) {
    return std::abs(m.b) < 0.001f * scale && std::abs(m.c) < 0.001f * scale;
}

}  // namespace

std::unique_ptr<Canvas> Canvas::ForWindow(SDL_Window* window) {
    std::unique_ptr<DrawDevice> device = MakeWindowDevice(window);
    if (!device) device = MakeSoftwareWindowDevice(window);
    if (!device) LogError("The window can't be drawn to");
    return device ? std::unique_ptr<Canvas>(new Canvas(std::move(device))) : nullptr;
}

std::unique_ptr<Canvas> Canvas::InMemory(int width, int height) {
    return std::unique_ptr<Canvas>(new Canvas(MakeMemoryDevice(width, height)));
}

Canvas::Canvas(std::unique_ptr<DrawDevice> device)
    : device_(std::move(device)), cache_(*device_, kMostTextureBytes), batch_(*device_) {
    states_.emplace_back();
}

Canvas::~Canvas() = default;

void Canvas::Begin(float scale, Color background) {
    device_->Begin(background);
    cache_.NextFrame();
    base_scale_ = scale;
    scales_before_.swap(scales_);
    scales_.clear();
    const Vec2 size = device_->Size();
    states_ = {
        {Affine::Scale({scale, scale}), 1, {0, 0, static_cast<int>(size.x), static_cast<int>(size.y)}}};
}

void Canvas::End() {
    for (size_t open = states_.size(); open > 0; --open) Restore();
    batch_.Flush();
    device_->End();
}

Vec2 Canvas::PixelSize() const { return device_->Size(); }

Picture Canvas::Shot() {
    batch_.Flush();
    return device_->Read();
}

void Canvas::Save() {
    states_.push_back(Now());
    states_.back().masks = 0;
}

void Canvas::Restore() {
    for (int i = 0; i < Now().masks; ++i) {
        batch_.Flush();
        const Layer& layer = layers_.back();
        const TextureCache::Piece& mask = cache_.Get(layer.mask, [] { return Raster(); });
        device_->EndLayer(layer.area, mask.texture, mask.x, mask.y);
        layers_.pop_back();
    }
    if (states_.size() > 1) states_.pop_back();
}

void Canvas::Transform(const Affine& transform) { states_.back().matrix = Now().matrix * transform; }
void Canvas::Fade(float alpha) { states_.back().alpha *= std::clamp(alpha, 0.0f, 1.0f); }
void Canvas::Clip(const Rect& area) {
    states_.back().clip = Rounded(Around(Now().matrix, area)).Within(Now().clip);
}

namespace {

// Opaque inside a rounded rectangle.
Raster MaskPixels(const Affine& matrix, const Rect& area, float radius, const PixelRect& clip) {
    const Affine back = matrix.Inverse();
    const float scale = std::sqrt(std::abs(matrix.a * matrix.d - matrix.b * matrix.c));
    const Rect shape{area.x * scale, area.y * scale, area.w * scale, area.h * scale};
    const Rect inner = shape.Grown(-1 - radius * scale);
    Raster mask{Picture(clip.right - clip.left, clip.bottom - clip.top)};
    for (int y = clip.top; y < clip.bottom; ++y)
        for (int x = clip.left; x < clip.right; ++x) {
            const Vec2 p = back.Apply({x + 0.5f, y + 0.5f}) * scale;
            const float part = inner.Contains(p) ? 1 : Coverage(p, shape, radius * scale);
            mask.picture.Row(y - clip.top)[x - clip.left] =
                static_cast<uint32_t>(part * 255 + 0.5f) * 0x01010101;
        }
    return mask;
}

}  // namespace

void Canvas::Mask(const Rect& area, float radius) {
    Clip(area);
    const PixelRect clip = Now().clip;
    if (clip.Empty() || radius <= 0) return;
    const Affine matrix = Now().matrix;
    const TextureCache::Key key{HashOf(matrix, area, radius), HashOf(clip)};
    cache_.Get(key, [&] { return MaskPixels(matrix, area, radius, clip); });
    batch_.Flush();
    device_->BeginLayer(clip);
    layers_.push_back({clip, key});
    ++states_.back().masks;
}

bool Canvas::Sees(const Rect& area) const {
    const auto [low, high] = Around(Now().matrix, area);
    const PixelRect& clip = Now().clip;
    return Now().alpha > 0 && !clip.Empty() && high.x > clip.left && low.x < clip.right &&
           high.y > clip.top && low.y < clip.bottom;
}

// The scale at which to rasterise: the one shown, once it has stood still for a frame. While it changes, a
// few sizes serve all between them.
float Canvas::RasterScale() {
    const Affine& m = Now().matrix;
    const float scale = std::max(Vec2{m.a, m.b}.Length(), Vec2{m.c, m.d}.Length());
    if (std::abs(scale - base_scale_) < 0.001f * base_scale_ || !(scale > 0)) return base_scale_;
    const auto is_scale = [scale](float other) { return std::abs(other - scale) < 0.001f * scale; };
    if (std::none_of(scales_.begin(), scales_.end(), is_scale)) scales_.push_back(scale);
    if (std::any_of(scales_before_.begin(), scales_before_.end(), is_scale)) return scale;
    return base_scale_ * std::exp2(std::ceil(2 * std::log2(scale / base_scale_)) / 2);
}

// Whether pixels of a picture fall on pixels of the frame.
bool Canvas::IsExact(float raster_scale) const {
    const Affine& m = Now().matrix;
    const float most = 0.001f * raster_scale;
    return IsUpright(m, raster_scale) && std::abs(m.a - raster_scale) < most &&
           std::abs(m.d - raster_scale) < most;
}

// From pixels of a picture that lies at a point to pixels of the frame.
Affine Canvas::PlaceOf(Vec2 at, float raster_scale) const {
    if (IsExact(raster_scale)) {
        const Vec2 pixel = Now().matrix.Apply(at);
        return Affine::Translation({std::round(pixel.x), std::round(pixel.y)});
    }
    return Now().matrix * Affine::Translation(at) * Affine::Scale({1 / raster_scale, 1 / raster_scale});
}

uint32_t Canvas::Tint(Color color) const { return Pack(color.WithAlpha(Now().alpha)); }

void Canvas::DrawPiece(const TextureCache::Piece& piece, const Affine& place, const Spans& columns,
                       const Spans& rows, uint32_t tint) {
    if (!piece.texture) return;
    batch_.Use(piece.texture, Now().clip, 4 * rows.size() * columns.size());
    const Vec2 origin{static_cast<float>(piece.x), static_cast<float>(piece.y)};
    for (const Span& row : rows)
        for (const Span& column : columns) {
            if (row.from == row.to || column.from == column.to) continue;
            const auto corner = [&](float x, float y, float u, float v) {
                return Vertex{place.Apply({x, y}), origin + Vec2{u, v}, tint};
            };
            batch_.AddQuad(corner(column.from, row.from, column.source_from, row.source_from),
                           corner(column.to, row.from, column.source_to, row.source_from),
                           corner(column.to, row.to, column.source_to, row.source_to),
                           corner(column.from, row.to, column.source_from, row.source_to));
        }
}

// The ends keep their size; what lies between them is stretched, a single pixel evenly.
std::array<Canvas::Span, 3> Canvas::StretchedSpans(float length, float source, float end) {
    if (length == source) return {{{0, length, 0, source}}};
    end = std::min({end, source / 2, length / 2});
    const float middle = source / 2;
    const bool single = source - 2 * end <= 1;
    return {{{0, end, 0, end},
             {end, length - end, single ? middle : end, single ? middle : source - end},
             {length - end, length, source - end, source}}};
}

void Canvas::FillRect(const Rect& area, Color color) {
    if (!IsUpright(Now().matrix, base_scale_)) return DrawSurface(area, {.from = color, .to = color});
    if (!(area.w > 0 && area.h > 0) || !Sees(area)) return;
    PixelRect pixels = Rounded(Around(Now().matrix, area));
    pixels.right = std::max(pixels.right, pixels.left + 1);  // fine lines never vanish
    pixels.bottom = std::max(pixels.bottom, pixels.top + 1);
    const auto corner = [&](int x, int y) {
        return Vertex{{static_cast<float>(x), static_cast<float>(y)}, {}, Tint(color)};
    };
    batch_.Use(0, Now().clip, 4);
    batch_.AddQuad(corner(pixels.left, pixels.top), corner(pixels.right, pixels.top),
                   corner(pixels.right, pixels.bottom), corner(pixels.left, pixels.bottom));
}

void Canvas::DrawSurface(const Rect& area, const SurfaceStyle& style) {
    if (!(area.w > 0 && area.h > 0) || !Sees(area.Grown(style.shadow_blur + std::abs(style.shadow_y))))
        return;
    const float scale = RasterScale();
    const int width = Pixels(area.w, scale), height = Pixels(area.h, scale);
    const SurfaceStyle pixels = InPixels(style, scale, width, height);
    const float end = std::max(pixels.radius, pixels.shadow_blur / 2);
    const bool flat = style.from == style.to, through = style.dash <= 0;
    // What is alike along a direction is rasterised only as long as its ends need.
    const bool wide = through && (flat || style.gradient == SurfaceStyle::Gradient::Down),
               tall = through && flat;
    const int needed = 2 * static_cast<int>(std::ceil(end)) + 3;
    const int x_length = wide ? std::min(width, needed) : width,
              y_length = tall ? std::min(height, needed) : height;
    const TextureCache::Key key{HashOf(pixels), HashOf(x_length, y_length)};
    const TextureCache::Piece& piece =
        cache_.Get(key, [&] { return DrawSurfacePixels(pixels, x_length, y_length); });

    const auto margin = static_cast<float>(-piece.left);
    const Affine place = PlaceOf({area.x, area.y}, scale) * Affine::Translation({-margin, -margin});
    const auto spans = [margin](int length, int source_length) {
        const float whole = length + 2 * margin, source = source_length + 2 * margin;
        return StretchedSpans(whole, source, std::floor(source / 2));
    };
    DrawPiece(piece, place, spans(width, x_length), spans(height, y_length), Tint({}));
}

namespace {

void CutCorners(Picture& picture, float radius) {
    const Rect area{0, 0, static_cast<float>(picture.Width()), static_cast<float>(picture.Height())};
    for (int y = 0; y < picture.Height(); ++y)
        for (int x = 0; x < picture.Width(); ++x) {
            const float part = Coverage({x + 0.5f, y + 0.5f}, area, radius);
            if (part < 1)
                picture.Row(y)[x] = Scale(picture.Row(y)[x], static_cast<uint32_t>(part * 255 + 0.5f));
        }
}

}  // namespace

const TextureCache::Piece& Canvas::SpritePiece(const Sprite& sprite, int width, int height, bool grey,
                                               float corner) {
    const TextureCache::Key key{sprite.Id(), HashOf(width, height, static_cast<int>(grey), corner)};
    return cache_.Get(key, [&] {
        Raster raster{sprite.Render(width, height)};
        if (grey) raster.picture = raster.picture.Grey();
        if (corner > 0) CutCorners(raster.picture, corner);
        return raster;
    });
}

void Canvas::DrawSprite(const Sprite& sprite, const Rect& area, const SpriteLook& look) {
    if (sprite.Empty() || !(area.w > 0 && area.h > 0) || look.shown <= 0 || !Sees(area)) return;
    const float scale = RasterScale();
    const auto width = static_cast<float>(Pixels(area.w, scale)),
               height = static_cast<float>(Pixels(area.h, scale));
    const Affine place = PlaceOf({area.x, area.y}, scale);
    const Vec2 border = sprite.Border() * scale;
    if (border.x > 0 || border.y > 0) {
        const Vec2 native = sprite.NativeSize();
        const TextureCache::Piece& piece =
            SpritePiece(sprite, Pixels(native.x, scale), Pixels(native.y, scale), look.grey, 0);
        DrawPiece(piece, place, StretchedSpans(width, piece.width, border.x),
                  StretchedSpans(height, piece.height, border.y), Tint(look.tint));
        return;
    }
    const TextureCache::Piece& piece = SpritePiece(sprite, static_cast<int>(width), static_cast<int>(height),
                                                   look.grey, look.corner * scale);
    const bool round =
        look.fill == SpriteLook::Fill::Clockwise || look.fill == SpriteLook::Fill::CounterClockwise;
    if (round && look.shown < 1) return DrawRoundPart(piece, place, look);
    const auto part = [&](float length, SpriteLook::Fill forward, SpriteLook::Fill backward) {
        const float from = look.fill == backward && look.shown < 1 ? length * (1 - look.shown) : -1;
        const float to = look.fill == forward && look.shown < 1 ? length * look.shown : length + 1;
        return std::array{Span{from, to, from, to}};
    };
    DrawPiece(piece, place, part(width, SpriteLook::Fill::Right, SpriteLook::Fill::Left),
              part(height, SpriteLook::Fill::Down, SpriteLook::Fill::Up), Tint(look.tint));
}

// A fan around the middle, from the top to where the part ends, with a soft last edge.
void Canvas::DrawRoundPart(const TextureCache::Piece& piece, const Affine& place, const SpriteLook& look) {
    if (!piece.texture) return;
    const Vec2 half = Vec2{static_cast<float>(piece.width), static_cast<float>(piece.height)} * 0.5f;
    const float turn = look.fill == SpriteLook::Fill::Clockwise ? 1.0f : -1.0f;
    const uint32_t tint = Tint(look.tint);
    batch_.Use(piece.texture, Now().clip, 10);
    const auto add = [&](Vec2 from_middle, uint32_t color) {
        const Vec2 at = half + from_middle;
        return batch_.AddVertex(
            {place.Apply(at), at + Vec2{static_cast<float>(piece.x), static_cast<float>(piece.y)}, color});
    };
    // Where the ray at a part of the full turn meets the edge.
    const auto edge = [&](float part) {
        const float angle = part * 2 * 3.14159265f;
        const Vec2 ray{std::sin(angle) * turn, -std::cos(angle)};
        return ray *
               std::min(half.x / std::max(std::abs(ray.x), 1e-6f), half.y / std::max(std::abs(ray.y), 1e-6f));
    };
    const float corner = std::atan2(half.x, half.y) / (2 * 3.14159265f);
    std::vector<float> stops{0};
    for (const float stop : {corner, 0.5f - corner, 0.5f + corner, 1 - corner})
        if (stop < look.shown) stops.push_back(stop);
    stops.push_back(look.shown);

    const uint16_t middle = add({}, tint);
    uint16_t before = add(edge(0), tint);
    for (size_t i = 1; i < stops.size(); ++i) {
        const uint16_t next = add(edge(stops[i]), tint);
        batch_.AddTriangle(middle, before, next);
        before = next;
    }
    const Vec2 last = edge(look.shown);
    const Vec2 ahead = Vec2{-last.y, last.x} * (turn / last.Length());
    const uint16_t soft_middle = add(ahead, 0), soft_end = add(last + ahead, 0);
    batch_.AddTriangle(middle, before, soft_end);
    batch_.AddTriangle(middle, soft_end, soft_middle);
}

void Canvas::DrawText(const TextLayout& text, Vec2 at) {
    const float reach = text.size_.y / std::max(text.Lines(), 1) + text.outline_width_;
    if (text.glyphs_.empty() || !Sees(Rect{at.x + text.left_, at.y, text.size_.x, text.size_.y}.Grown(reach)))
        return;
    if (text.shadow_.a > 0) DrawLetters(text, at + text.shadow_offset_, text.outline_width_, &text.shadow_);
    if (text.outline_.a > 0 && text.outline_width_ > 0)
        DrawLetters(text, at, text.outline_width_, &text.outline_);
    DrawLetters(text, at, 0, nullptr);
}

// In one colour, or in the text's own.
void Canvas::DrawLetters(const TextLayout& text, Vec2 at, float outline, const Color* color) {
    const float scale = RasterScale();
    const bool exact = IsExact(scale);
    const int outline_steps = static_cast<int>(std::lround(outline * scale * 4));
    for (const TextLayout::Glyph& glyph : text.glyphs_) {
        const Vec2 pixel = Now().matrix.Apply(at + glyph.at);
        const float reach = 2 * glyph.size * scale;
        const PixelRect& clip = Now().clip;
        if (pixel.y + reach < clip.top || pixel.y - reach > clip.bottom) continue;
        // A coloured letter takes only the text's opacity, and has neither outline nor shadow.
        const bool colored = Fonts::Shared().IsColored(glyph.font);
        if (colored && color) continue;
        // Letters stand at quarters of a pixel, and on whole pixels of height.
        const int quarter = exact ? static_cast<int>(std::floor(pixel.x * 4)) & 3 : 0;
        const int size_steps = std::clamp(static_cast<int>(std::lround(glyph.size * scale * 16)), 16, 16000);
        const TextureCache::Key key{kLetterMark | static_cast<uint64_t>(glyph.font) << 32 | glyph.index,
                                    static_cast<uint64_t>(outline_steps) << 32 | size_steps << 2 | quarter};
        const TextureCache::Piece& piece = cache_.Get(key, [&] {
            return Fonts::Shared().Draw({glyph.font, glyph.index}, size_steps / 16.0f, quarter / 4.0f,
                                        outline_steps / 4.0f);
        });
        const Affine place = exact ? Affine::Translation({std::floor(pixel.x), std::round(pixel.y)})
                                   : PlaceOf(at + glyph.at, scale);
        const Color ink = color ? *color : glyph.own_color ? glyph.color : text.color_;
        const uint32_t tint = Tint(colored ? Color{255, 255, 255, ink.a} : ink);
        const Span column{-1, piece.width + 1.0f, -1, piece.width + 1.0f};
        const Span row{-1, piece.height + 1.0f, -1, piece.height + 1.0f};
        DrawPiece(
            piece,
            place * Affine::Translation({static_cast<float>(piece.left), static_cast<float>(piece.top)}),
            {&column, 1}, {&row, 1}, tint);
    }
}

void Canvas::DrawLine(std::span<const Vec2> points, float width, Color color, float shown) {
    if (shown <= 0) return;
    const Affine& m = Now().matrix;
    std::vector<Vec2> pixels;
    for (const Vec2 point : points) {
        const Vec2 pixel = m.Apply(point);
        if (pixels.empty() || !(pixel == pixels.back())) pixels.push_back(pixel);
    }
    batch_.Use(0, Now().clip, StrokeCorners(pixels.size()));
    AddStroke(batch_, FirstPart(pixels, shown), width * std::sqrt(std::abs(m.a * m.d - m.b * m.c)),
              Tint(color));
}

void Canvas::DrawArc(Vec2 centre, float radius, float from, float sweep, float width, Color color) {
    if (sweep == 0 || !Sees(Rect{centre.x, centre.y, 0, 0}.Grown(radius + width))) return;
    DrawLine(ArcPoints(centre, radius, from, sweep, base_scale_), width, color);
}

void Canvas::DrawMesh(const Sprite& sprite, std::span<const MeshPoint> points,
                      std::span<const uint16_t> triangles) {
    TextureCache::Piece piece;
    if (!sprite.Empty()) {
        const Vec2 native = sprite.NativeSize();
        piece = SpritePiece(sprite, Pixels(native.x, base_scale_), Pixels(native.y, base_scale_), false, 0);
        if (!piece.texture) return;
    }
    batch_.Use(piece.texture, Now().clip, points.size());
    std::vector<uint16_t> added;
    for (const MeshPoint& point : points) {
        const Vec2 uv{piece.x + point.uv.x * piece.width, piece.y + point.uv.y * piece.height};
        added.push_back(batch_.AddVertex({Now().matrix.Apply(point.at), uv, Tint(point.color)}));
    }
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const uint16_t *corner = &triangles[i], count = static_cast<uint16_t>(added.size());
        if (corner[0] < count && corner[1] < count && corner[2] < count)
            batch_.AddTriangle(added[corner[0]], added[corner[1]], added[corner[2]]);
    }
}

}  // namespace engine
