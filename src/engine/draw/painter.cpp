/*
 * Turns the marks of a frame into textured quads and triangles for a DrawDevice, and draws only
 * those marks that touch the changed region. On a device that keeps its frame, the first marks
 * that have long been quiet are painted once as a ground and copied from then on; the others are
 * drawn over it. Each kind of mark has its Draw, which takes pictures from the cache and adds
 * corners to the batch; masks flush that batch, since they change the layer it goes to. The Draw
 * methods and their helpers read the current mark, frame and region from members, which must be
 * set before. Tighten and Retouch narrow down a text's bounds with the same walk over its letters
 * that draws it.
 */
#include "engine/draw/painter.h"

#include "engine/draw/fonts.h"
#include "engine/draw/pixels.h"
#include "engine/draw/shape.h"
#include "engine/draw/stroke.h"

namespace engine {
namespace {

constexpr size_t kMostTextureBytes = 96 << 20;
constexpr int kLargestPicture = 4096;
constexpr uint64_t kLetterMark = uint64_t{0x4C} << 56;  // sprites count up from 1 and never get there

// The library's functions for these are calls, and each letter needs three.
int Floor(float value) {
    const int cut = static_cast<int>(value);
    return cut - (value < static_cast<float>(cut));
}
int Nearest(float value) { return Floor(value + 0.5f); }

// At least 1, so that no picture is empty however small the scale, and at most the largest
// picture.
int Pixels(float length, float scale) {
    return std::clamp(static_cast<int>(std::lround(length * scale)), 1, kLargestPicture);
}

// The radius ends at half the shorter side, where the corners meet. Lines are rounded down unless
// they are within a quarter of the next pixel: 1.7 gives 1 and 1.75 gives 2. A line that exists
// never gets thinner than 1, and a width of 0 stays 0.
SurfaceStyle InPixels(SurfaceStyle style, float scale, int width, int height) {
    style.radius = std::min(style.radius * scale, static_cast<float>(std::min(width, height)) / 2);
    // Whole pixels: half ones would blur the line.
    if (style.line_width > 0) style.line_width = std::max(1.0f, std::floor(style.line_width * scale + 0.25f));
    style.dash *= scale;
    style.shadow_y *= scale;
    style.shadow_blur *= scale;
    return style;
}

// How much of something there is left at a distance from the side towards which it fades.
float Faded(float distance, float length) {
    // A length of 0 means no fade, and must not be divided by. At 5 from the side with a length of
    // 20, a quarter is left.
    return length > 0 ? std::clamp(distance / length, 0.0f, 1.0f) : 1;
}

// Opaque inside a rounded rectangle, as far as it doesn't fade there.
Raster MaskPixels(const Affine& matrix, const Mark::MaskBegin& what, const PixelRect& clip) {
    const auto& [area, radius, fade] = what;
    // Each pixel is taken back to layout units and then enlarged by the scale, so the shape stays
    // upright here even if the mark is turned, while radius and soft edge are still measured in
    // pixels.
    const Affine back = matrix.Inverse();
    // The root of the determinant, which a rotation doesn't alter: a turned matrix that doubles
    // lengths has 4 there and gives 2.
    const float scale = std::sqrt(std::abs(matrix.a * matrix.d - matrix.b * matrix.c));
    const Rect shape{area.x * scale, area.y * scale, area.w * scale, area.h * scale};
    // Further inside than the radius and one pixel more, every point is fully covered, and
    // Coverage needn't be asked.
    const Rect inner = shape.Grown(-1 - radius * scale);
    Raster mask{Picture(clip.right - clip.left, clip.bottom - clip.top)};
    for (int y = clip.top; y < clip.bottom; ++y)
        for (int x = clip.left; x < clip.right; ++x) {
            const Vec2 p = back.Apply({x + 0.5f, y + 0.5f}) * scale;
            const float part = (inner.Contains(p) ? 1 : Coverage(p, shape, radius * scale)) *
                               Faded(p.x - shape.x, fade.left * scale) *
                               Faded(shape.Right() - p.x, fade.right * scale);
            // The same value goes into all four channels, so a half gives 128 and 0x80808080.
            // EndLayer of the memory device reads the top one.
            mask.picture.Row(y - clip.top)[x - clip.left] =
                static_cast<uint32_t>(part * 255 + 0.5f) * 0x01010101;
        }
    return mask;
}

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

Painter::Painter(DrawDevice& device) : device_(device), cache_(device, kMostTextureBytes), batch_(device) {}

void Painter::Paint(const Frame& frame, const Region& region) {
    // Only the address is kept; the frame has to stay until the painting is over.
    frame_ = &frame;
    cache_.NextFrame();
    if (device_.KeepsFrame()) ChooseGround(region);
    if (ground_marks_ > 0) {
        // The ground comes first, as BeginOnGround copies from it and leads the device back to the
        // frame.
        PaintGround(region);
        device_.BeginOnGround(region);
    } else {
        device_.Begin(frame.background, region);
    }
    PaintMarks(ground_marks_, frame.marks.size(), region);
    device_.End();
}

// Answers how many of the first marks leave most bands alone, and has those painted again that they don't.
size_t Painter::FollowChanges(size_t bands) {
    std::vector<bool> busy(bands);
    size_t busy_bands = 0, quiet = 0;
    // Bounds end before their bottom: if bands were 10 high, bounds from 15 to 30 would touch
    // bands 1 and 2, but not 3. They must lie within the frame, because they index the bands.
    const auto touch = [&](const PixelRect& bounds) {
        for (int i = bounds.top / kBand; !bounds.Empty() && i * kBand < bounds.bottom; ++i) {
            if (!busy[i]) ++busy_bands;
            busy[i] = true;
        }
    };
    for (size_t i = 0; i < std::min(frame_->last.size(), frame_->marks.size()); ++i) {
        const MarkTrace &before = frame_->last[i], &now = frame_->traces[i];
        // Marks are compared by their place in the order, so one that is inserted makes all behind
        // it count as changed unless they happen to be alike.
        if (before.hash != now.hash) {
            touch(before.bounds);
            touch(now.bounds);
            // Leaves before this mark is counted. If it belonged to the ground, the answer is now
            // less than ground_marks_ and ChooseGround gives up the whole ground, so its bands
            // needn't be updated.
            if (busy_bands > bands / 2) break;
            if (i < ground_marks_)
                for (size_t band = 0; band < bands; ++band)
                    if (busy[band]) ground_bands_[band] = false;
        }
        quiet = i + 1;
    }
    return quiet;
}

void Painter::ChooseGround(const Region& region) {
    constexpr size_t kFrames = 4;  // for which marks must have been quiet
    const PixelRect& all = region.Frame();
    // Without a last frame there is nothing to compare with, and a ground from earlier is given
    // up.
    if (frame_->last.empty()) ground_marks_ = watched_frames_ = 0;
    // Rounded up, so that a last band that is cut off by the frame's end counts too.
    const size_t bands = (all.bottom + kBand - 1) / kBand;
    const size_t quiet = FollowChanges(bands);
    // The order of the two questions matters: a frame may have fewer marks than the ground, and
    // then first() must not be asked for so many. Since quiet never exceeds the number of marks,
    // the first question catches that.
    if (quiet < ground_marks_ || EndInMask(frame_->marks.first(ground_marks_))) ground_marks_ = 0;
    // The least of all frames watched in this round, so a mark has to be quiet in each of them.
    quiet_ = watched_frames_ == 0 ? quiet : std::min(quiet_, quiet);
    // An eighth of the frame, for example 259200 pixels of 1920 by 1080. While less changes, a
    // ground would save little.
    const int much = all.right * all.bottom / 8;
    int changed = 0;
    if (region.Added() > much)
        region.ForEach(all, [&](const PixelRect& r) { changed += (r.right - r.left) * (r.bottom - r.top); });
    // Only frames in a row count: a single one with few changes starts the count again.
    watched_frames_ = changed > much ? watched_frames_ + 1 : 0;
    if (watched_frames_ < kFrames) return;
    watched_frames_ = 0;
    while (EndInMask(frame_->marks.first(quiet_))) --quiet_;
    // quiet_ has been lowered until no mask is open at its end, because PaintMarks closes all
    // layers when it stops and the rest of the mask's content would be drawn without it. A ground
    // is only ever replaced here by a longer one.
    if (quiet_ <= ground_marks_) return;
    ground_marks_ = quiet_;
    // Nothing is painted yet. Each band follows when the region first touches it.
    ground_bands_.assign(bands, false);
}

// Whole bands, as soon as something changes in them.
void Painter::PaintGround(const Region& region) {
    const PixelRect& all = region.Frame();
    // The device holds on to this region's address, and so does PaintMarks. Paint therefore begins
    // the frame with its own region straight after this method.
    Region missing;
    missing.Reset(all.right, all.bottom);
    for (size_t i = 0; i < ground_bands_.size(); ++i) {
        const int top = static_cast<int>(i) * kBand;
        const PixelRect band{0, top, all.right, top + kBand};
        // A band that the region doesn't touch may stay outdated, as nothing is copied from it in
        // this frame.
        if (ground_bands_[i] || !region.Touches(band)) continue;
        missing.Add(band);
        ground_bands_[i] = true;
    }
    if (missing.Empty()) return;
    device_.BeginGround(frame_->background, missing);
    PaintMarks(0, ground_marks_, missing);
}

void Painter::PaintMarks(size_t from, size_t end, const Region& region) {
    region_ = &region;
    for (size_t i = from; i < end; ++i) {
        // Goes for masks too, so a mask's begin and end must have bounds that are both drawn or
        // both passed over. Otherwise layers_ no longer matches, and an end would take a layer
        // that isn't there.
        if (!region.Touches(frame_->traces[i].bounds)) continue;
        const Mark& mark = frame_->marks[i];
        // Set before the visit, since each Draw gets only the mark's content and reads matrix,
        // alpha, scale and bounds from here.
        mark_ = &mark;
        std::visit([this](const auto& what) { Draw(what); }, mark.what);
    }
    while (!layers_.empty()) Draw(Mark::MaskEnd());
    batch_.Flush();
}

void Painter::Draw(const Mark::MaskBegin& mask) {
    const TextureCache::Key key{HashOf(mark_->matrix, mask.area, mask.radius, mask.fade),
                                HashOf(mark_->bounds)};
    // The answer isn't needed yet. The mask is made now because mark_ is still the one that
    // describes it; at the end only the key is at hand.
    cache_.Get(key, [&] { return MaskPixels(mark_->matrix, mask, mark_->bounds); });
    // What is waiting in the batch lies below the mask and must reach the old layer before the new
    // one begins.
    batch_.Flush();
    device_.BeginLayer(mark_->bounds);
    layers_.push_back({mark_->bounds, key});
}

void Painter::Draw(const Mark::MaskEnd&) {
    // The content has to be in the layer before that is laid over the one below.
    batch_.Flush();
    const Layer& layer = layers_.back();
    // Looked up again by the key that MaskBegin left, with an empty raster to fall back on.
    const TextureCache::Piece& mask = cache_.Get(layer.mask, [] { return Raster(); });
    device_.EndLayer(layer.area, mask.texture, mask.x, mask.y);
    layers_.pop_back();
}

// Whether pixels of a picture fall on pixels of the frame.
bool Painter::IsExact() const {
    const Affine& m = mark_->matrix;
    const float most = 0.001f * mark_->scale;
    return IsUpright(m, mark_->scale) && std::abs(m.a - mark_->scale) < most &&
           std::abs(m.d - mark_->scale) < most;
}

// From pixels of a picture that lies at a point to pixels of the frame.
Affine Painter::PlaceOf(Vec2 at) const {
    if (IsExact()) {
        // Rounding the corner puts every pixel of the picture on one of the frame, so it is copied
        // and not blurred: 10.4 becomes 10.
        const Vec2 pixel = mark_->matrix.Apply(at);
        return Affine::Translation({std::round(pixel.x), std::round(pixel.y)});
    }
    // The picture has already been rasterised at the mark's scale, which the matrix contains as
    // well, so it is first divided out.
    return mark_->matrix * Affine::Translation(at) * Affine::Scale({1 / mark_->scale, 1 / mark_->scale});
}

// Without alpha, a colour covers nothing of what it is laid over: it adds its light.
uint32_t Painter::Tint(Color color, bool glow) const {
    return Pack(color.WithAlpha(mark_->alpha)) & (glow ? 0x00FFFFFF : 0xFFFFFFFF);
}

// Draws a quad for each pair of a row and a column, up to nine for a stretched picture. The source
// of a span is counted from the piece's own corner, and the origin adds where the piece lies in
// its texture.
void Painter::DrawPiece(const TextureCache::Piece& piece, const Affine& place, const Spans& columns,
                        const Spans& rows, uint32_t tint) {
    if (!piece.texture) return;
    batch_.Use(piece.texture, mark_->bounds, 4 * rows.size() * columns.size());
    const Vec2 origin{static_cast<float>(piece.x), static_cast<float>(piece.y)};
    for (const Span& row : rows)
        for (const Span& column : columns) {
            // Parts without any extent are left out, such as the middle when both ends already
            // fill the length.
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
std::array<Painter::Span, 3> Painter::StretchedSpans(float length, float source, float end) {
    if (length == source) return {{{0, length, 0, source}}};
    // The ends may not overlap, neither in the picture nor where it is drawn, so each gets at most
    // half.
    end = std::min({end, source / 2, length / 2});
    const float middle = source / 2;
    // With one pixel left between the ends, both sides of the middle span read the same place. A
    // source of 7 drawn 20 long with ends of 3 takes 0 to 3, then 3.5 throughout from 3 to 17,
    // then 4 to 7.
    const bool single = source - 2 * end <= 1;
    return {{{0, end, 0, end},
             {end, length - end, single ? middle : end, single ? middle : source - end},
             {length - end, length, source - end, source}}};
}

void Painter::Draw(const Mark::Fill& fill) {
    // The bounds are pixels of the frame already, so the matrix isn't applied.
    const PixelRect& pixels = mark_->bounds;
    const auto corner = [&](int x, int y) {
        return Vertex{{static_cast<float>(x), static_cast<float>(y)}, {}, Tint(fill.color)};
    };
    batch_.Use(0, mark_->bounds, 4);
    batch_.AddQuad(corner(pixels.left, pixels.top), corner(pixels.right, pixels.top),
                   corner(pixels.right, pixels.bottom), corner(pixels.left, pixels.bottom));
}

void Painter::Draw(const Mark::Surface& surface) {
    const Rect& area = surface.area;
    const SurfaceStyle& style = surface.style;
    const float scale = mark_->scale;
    const int width = Pixels(area.w, scale), height = Pixels(area.h, scale);
    const SurfaceStyle pixels = InPixels(style, scale, width, height);
    // How far in from the edge something may still differ from the middle.
    const float end = std::max({pixels.radius, pixels.line_width, pixels.shadow_blur / 2});
    const bool flat = style.from == style.to, through = style.dash <= 0;
    // What is alike along a direction is rasterised only as long as its ends need.
    const bool wide = through && (flat || style.gradient == SurfaceStyle::Gradient::Down),
               tall = through && flat;
    // Both ends and a few pixels between them. A radius of 8.5 needs 2 * 9 + 3 = 21 pixels,
    // whether the surface is 100 wide or 1000.
    const int needed = 2 * static_cast<int>(std::ceil(end)) + 3;
    const int x_length = wide ? std::min(width, needed) : width,
              y_length = tall ? std::min(height, needed) : height;
    // The shortened lengths are in the key instead of the real ones, so surfaces that differ only
    // in how far they are stretched share a picture.
    const TextureCache::Key key{HashOf(pixels), HashOf(x_length, y_length)};
    const TextureCache::Piece& piece =
        cache_.Get(key, [&] { return DrawSurfacePixels(pixels, x_length, y_length); });

    // The picture reaches beyond the area by this much, as its shadow may. It is taken to be the
    // same on all sides.
    const auto margin = static_cast<float>(-piece.left);
    const Affine place = PlaceOf({area.x, area.y}) * Affine::Translation({-margin, -margin});
    const auto spans = [margin](int length, int source_length) {
        const float whole = length + 2 * margin, source = source_length + 2 * margin;
        // The ends take up all but the middle pixel or two: 21 pixels with a margin of 6 make a
        // source of 33, whose ends are 16 each, and the single pixel between them is stretched.
        return StretchedSpans(whole, source, std::floor(source / 2));
    };
    DrawPiece(piece, place, spans(width, x_length), spans(height, y_length), Tint({}, style.glow));
}

const TextureCache::Piece& Painter::SpritePiece(const Sprite& sprite, int width, int height, bool grey,
                                                float corner) {
    // All that decides the pixels has to be in the key, or a grey or rounded picture would be
    // handed out for a plain one.
    const TextureCache::Key key{sprite.Id(), HashOf(width, height, static_cast<int>(grey), corner)};
    return cache_.Get(key, [&] {
        Raster raster{sprite.Render(width, height)};
        if (grey) raster.picture = raster.picture.Grey();
        if (corner > 0) CutCorners(raster.picture, corner);
        return raster;
    });
}

void Painter::Draw(const Mark::Image& image) {
    const Sprite& sprite = image.sprite;
    const Rect& area = image.area;
    const SpriteLook& look = image.look;
    const float scale = mark_->scale;
    const auto width = static_cast<float>(Pixels(area.w, scale)),
               height = static_cast<float>(Pixels(area.h, scale));
    const Affine place = PlaceOf({area.x, area.y});
    const Vec2 border = sprite.Border() * scale;
    // With a border, the picture is made at its native size and stretched between its borders. It
    // is then always shown whole: fill, shown and corner have no effect.
    if (border.x > 0 || border.y > 0) {
        const Vec2 native = sprite.NativeSize();
        const TextureCache::Piece& piece =
            SpritePiece(sprite, Pixels(native.x, scale), Pixels(native.y, scale), look.grey, 0);
        DrawPiece(piece, place, StretchedSpans(width, piece.width, border.x),
                  StretchedSpans(height, piece.height, border.y), Tint(look.tint, look.glow));
        return;
    }
    const TextureCache::Piece& piece = SpritePiece(sprite, static_cast<int>(width), static_cast<int>(height),
                                                   look.grey, look.corner * scale);
    const bool round =
        look.fill == SpriteLook::Fill::Clockwise || look.fill == SpriteLook::Fill::CounterClockwise;
    if (round && look.shown < 1) return DrawRoundPart(piece, place, look);
    const auto part = [&](float length, SpriteLook::Fill forward, SpriteLook::Fill backward) {
        // A part reads just the pixels that it covers, so the picture is cut and not squeezed. At
        // a length of 40 with a quarter shown, forward goes from -1 to 10 and backward from 30 to
        // 41; a side that isn't cut runs one pixel over.
        const float from = look.fill == backward && look.shown < 1 ? length * (1 - look.shown) : -1;
        const float to = look.fill == forward && look.shown < 1 ? length * look.shown : length + 1;
        return std::array{Span{from, to, from, to}};
    };
    DrawPiece(piece, place, part(width, SpriteLook::Fill::Right, SpriteLook::Fill::Left),
              part(height, SpriteLook::Fill::Down, SpriteLook::Fill::Up), Tint(look.tint, look.glow));
}

// A fan around the middle, from the top to where the part ends, with a soft last edge.
void Painter::DrawRoundPart(const TextureCache::Piece& piece, const Affine& place, const SpriteLook& look) {
    if (!piece.texture) return;
    const Vec2 half = Vec2{static_cast<float>(piece.width), static_cast<float>(piece.height)} * 0.5f;
    const float turn = look.fill == SpriteLook::Fill::Clockwise ? 1.0f : -1.0f;
    const uint32_t tint = Tint(look.tint, look.glow);
    // At most nine are added: the middle, the top, four corners, the end and two for the soft
    // edge.
    batch_.Use(piece.texture, mark_->bounds, 10);
    const auto add = [&](Vec2 from_middle, uint32_t color) {
        const Vec2 at = half + from_middle;
        return batch_.AddVertex(
            {place.Apply(at), at + Vec2{static_cast<float>(piece.x), static_cast<float>(piece.y)}, color});
    };
    // Where the ray at a part of the full turn meets the edge.
    const auto edge = [&](float part) {
        const float angle = part * 2 * 3.14159265f;
        const Vec2 ray{std::sin(angle) * turn, -std::cos(angle)};
        // Lengthens the ray until it meets the nearer side. With halves of 20 and 10, a quarter
        // turn has the ray (1, 0) and ends at (20, 0); the tiny floor keeps the other division
        // from being by zero.
        return ray *
               std::min(half.x / std::max(std::abs(ray.x), 1e-6f), half.y / std::max(std::abs(ray.y), 1e-6f));
    };
    // The part of a turn at which the ray meets the upper right corner, 0.125 for a square. The
    // other three mirror it, and the list below rises because this one is less than a quarter.
    const float corner = std::atan2(half.x, half.y) / (2 * 3.14159265f);
    std::vector<float> stops{0};
    // The fan needs a point at each corner it has passed, or its triangles would cut the corner
    // off.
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
    // One pixel long, at a right angle to the last ray and onwards in the direction of the turn.
    // Clockwise, a ray to (20, 0) gives (0, 1), which is down.
    const Vec2 ahead = Vec2{-last.y, last.x} * (turn / last.Length());
    // These two have the colour 0, so the picture fades out within that pixel.
    const uint16_t soft_middle = add(ahead, 0), soft_end = add(last + ahead, 0);
    batch_.AddTriangle(middle, before, soft_end);
    batch_.AddTriangle(middle, soft_end, soft_middle);
}

// With each letter's picture, the frame's pixels that it covers if the mark is exact, and whether it has
// colours of its own. Answers whether it passed over none because it lies far outside the bounds.
template <class Visit>
bool Painter::ForEachLetter(const Mark::Letters& letters, std::span<const TextLayout::Glyph> some,
                            const Visit& visit) {
    const float scale = mark_->scale;
    const bool exact = IsExact();
    // Outlines come in quarters of a pixel, which keeps down the number of pictures: a width of
    // 0.6 pixels gives 2 steps and is drawn as 0.5.
    const int outline_steps = Nearest(letters.outline * scale * 4);
    Fonts& fonts = Fonts::Shared();
    bool all = true;
    for (const TextLayout::Glyph& glyph : some) {
        const Vec2 pixel = mark_->matrix.Apply(letters.at + glyph.at);
        // Some dashes are as wide as three letters.
        const float reach = 4 * glyph.size * scale + letters.outline * scale;
        const PixelRect& clip = mark_->bounds;
        if (pixel.y + reach < clip.top || pixel.y - reach > clip.bottom || pixel.x + reach < clip.left ||
            pixel.x - reach > clip.right) {
            all = false;
            continue;
        }
        // A coloured letter has neither outline nor shadow.
        const bool colored = fonts.IsColored(glyph.font);
        if (colored && letters.one_color) continue;
        // Letters stand at quarters of a pixel, and on whole pixels of height.
        const int quarters = Floor(pixel.x * 4), quarter = exact ? quarters & 3 : 0;
        // Sixteenths of a pixel, from a size of 1 to one of 1000.
        const int size_steps = std::clamp(Nearest(glyph.size * scale * 16), 16, 16000);
        // The fields must not overlap: the quarter has the two lowest bits, the size lies above
        // it, and the outline starts at bit 32.
        const TextureCache::Key key{kLetterMark | static_cast<uint64_t>(glyph.font) << 32 | glyph.index,
                                    static_cast<uint64_t>(outline_steps) << 32 | size_steps << 2 | quarter};
        const TextureCache::Piece& piece = cache_.Get(key, [&] {
            return fonts.Draw(glyph.font, glyph.index, size_steps / 16.0f, quarter / 4.0f,
                              outline_steps / 4.0f);
        });
        // The fraction of x is already in the picture, so only whole pixels are added here.
        const int left = (quarters >> 2) + piece.left, top = Nearest(pixel.y) + piece.top;
        visit(glyph, piece, PixelRect{left, top, left + piece.width, top + piece.height}, colored);
    }
    return all;
}

void Painter::Tighten(Mark& mark) {
    // IsExact and ForEachLetter read the mark from this member, not from an argument.
    mark_ = &mark;
    auto* letters = std::get_if<Mark::Letters>(&mark.what);
    if (!letters || !IsExact()) return;
    PixelRect covered;
    const bool all = ForEachLetter(*letters, [&](const auto&, const auto&, const PixelRect& pixels, bool) {
        covered = covered.With(pixels);
    });
    // Has to be decided while the bounds are still the old clip. Once they are narrowed below, a
    // letter that was cut off would no longer show.
    letters->whole = all && covered.Within(mark.bounds) == covered;
    mark.bounds = covered.Within(mark.bounds);
}

std::optional<PixelRect> Painter::Retouch(const Mark& before, Mark& now) {
    const auto* old = std::get_if<Mark::Letters>(&before.what);
    auto* text = std::get_if<Mark::Letters>(&now.what);
    // whole is set only for a mark that was exact, and the comparison below makes sure that matrix
    // and scale are the same. So the new mark is exact too, and its letters' pixels can be relied
    // on.
    if (!old || !text || !old->whole || old->glyphs.size() != text->glyphs.size()) return {};
    const auto look = [](const Mark& mark, const Mark::Letters& letters) {
        return std::tie(mark.matrix, mark.alpha, mark.scale, letters.at, letters.outline, letters.color,
                        letters.one_color);
    };
    if (look(before, *old) != look(now, *text)) return {};
    mark_ = &now;
    PixelRect changed;
    const auto add = [&](const auto&, const auto&, const PixelRect& pixels, bool) {
        changed = changed.With(pixels);
    };
    for (size_t i = 0; i < text->glyphs.size(); ++i) {
        if (old->glyphs[i] == text->glyphs[i]) continue;
        // A letter that differs changes the pixels it leaves as well as those it takes. If either
        // was passed over, its pixels aren't known.
        if (!ForEachLetter(*old, {&old->glyphs[i], 1}, add) ||
            !ForEachLetter(*text, {&text->glyphs[i], 1}, add))
            return {};
    }
    // The old bounds stay in it even if the text has become narrower, so they may be larger than
    // Tighten would make them.
    const PixelRect covered = before.bounds.With(changed);
    if (covered.Within(now.bounds) != covered) return {};  // the clip may have changed
    now.bounds = covered;
    text->whole = true;
    return changed;
}

void Painter::Draw(const Mark::Letters& letters) {
    const bool exact = IsExact(), all_changed = region_->Covers(mark_->bounds);
    ForEachLetter(letters, [&](const TextLayout::Glyph& glyph, const TextureCache::Piece& piece,
                               const PixelRect& pixels, bool colored) {
        // Only an exact mark's letters stand where these pixels say; the others are all drawn.
        if (exact && !all_changed && !region_->Touches(pixels)) return;
        const Affine place =
            exact ? Affine::Translation({static_cast<float>(pixels.left), static_cast<float>(pixels.top)})
                  : PlaceOf(letters.at + glyph.at) *
                        Affine::Translation({static_cast<float>(piece.left), static_cast<float>(piece.top)});
        // A coloured letter takes only the text's opacity.
        const Color ink = glyph.own_color && !letters.one_color ? glyph.color : letters.color;
        // One pixel more than the picture on each side, in the source as well, so nothing is
        // stretched.
        const Span column{-1, piece.width + 1.0f, -1, piece.width + 1.0f};
        const Span row{-1, piece.height + 1.0f, -1, piece.height + 1.0f};
        DrawPiece(piece, place, {&column, 1}, {&row, 1}, Tint(colored ? Color{255, 255, 255, ink.a} : ink));
    });
}

void Painter::Draw(const Mark::Line& line) {
    // The batch is told the number of corners before AddStroke adds them. The points are pixels of
    // the frame already.
    batch_.Use(0, mark_->bounds, StrokeCorners(line.pixels.size()));
    AddStroke(batch_, line.pixels, line.width, Tint(line.color));
}

void Painter::Draw(const Mark::Mesh& mesh) {
    const auto& [sprite, points, triangles] = mesh;
    // Without a sprite it keeps texture 0, and the mesh is drawn in its points' colours alone.
    TextureCache::Piece piece;
    if (!sprite.Empty()) {
        const Vec2 native = sprite.NativeSize();
        // The size follows the frame's base scale and not the mark's, so a mesh that grows or
        // shrinks doesn't have its sprite rasterised anew each time.
        piece = SpritePiece(sprite, Pixels(native.x, frame_->base_scale),
                            Pixels(native.y, frame_->base_scale), false, 0);
        if (!piece.texture) return;
    }
    batch_.Use(piece.texture, mark_->bounds, points.size());
    std::vector<uint16_t> added;
    for (const MeshPoint& point : points) {
        // From 0 to 1 within the sprite to pixels of the texture: in a piece at x 100 that is 50
        // wide, 0.5 becomes 125.
        const Vec2 uv{piece.x + point.uv.x * piece.width, piece.y + point.uv.y * piece.height};
        added.push_back(batch_.AddVertex({mark_->matrix.Apply(point.at), uv, Tint(point.color)}));
    }
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const uint16_t *corner = &triangles[i], count = static_cast<uint16_t>(added.size());
        // The batch may hold corners of other marks already, so the mesh's own numbers are looked
        // up in added. A triangle that names a point the mesh doesn't have is left out.
        if (corner[0] < count && corner[1] < count && corner[2] < count)
            batch_.AddTriangle(added[corner[0]], added[corner[1]], added[corner[2]]);
    }
}

}  // namespace engine
