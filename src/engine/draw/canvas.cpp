/*
 * Turns the drawing calls of a frame into a list of marks and repaints what differs from the frame
 * drawn before. Begin sets the count back but keeps the old marks. A drawing call hashes what it
 * draws together with matrix, alpha and clip; KeepMark leaves the mark alone when the same hash
 * stood at this place in the list, otherwise PutMark replaces it. End cuts off what wasn't noted
 * again, and Paint compares the traces, the hash and bounds of each mark, with those last drawn.
 * So drawing belongs between Begin and End.
 */
#include "engine/draw/canvas.h"

#include "engine/base/log.h"
#include "engine/draw/painter.h"
#include "engine/draw/stroke.h"

namespace engine {
namespace {

// Pixels by which a picture may reach past its area: it is placed on whole pixels, and has a soft edge.
constexpr Vec2 kPictureMargin{3, 3}, kLetterMargin{2, 2};

struct Bounds {
    Vec2 low, high;

    void Add(Vec2 point) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    Bounds Grown(Vec2 by) const { return {low - by, high + by}; }
};

inline Bounds Around(const Affine& matrix, const Rect& area) {
    const Vec2 first = matrix.Apply({area.x, area.y});
    Bounds bounds{first, first};
    bounds.Add(matrix.Apply({area.Right(), area.Bottom()}));
    // Without turning or slanting, two opposite corners are enough. Mirroring does no harm, as Add
    // sorts low from high.
    if (matrix.b == 0 && matrix.c == 0) return bounds;
    bounds.Add(matrix.Apply({area.Right(), area.y}));
    bounds.Add(matrix.Apply({area.x, area.Bottom()}));
    return bounds;
}

inline PixelRect Rounded(const Bounds& bounds) {
    // What lies far outside any frame, or is no number, is still safe to count with.
    const auto pixel = [](float value) {
        constexpr int kFar = 1'000'000;
        // Adding kFar makes the number positive, so that the cast, which cuts towards zero, rounds
        // down on both sides of 0: -2.7 gives -3, where a plain cast after adding 0.5 would give
        // -2. A value that is no number fails the comparison and becomes -kFar.
        return value > -kFar ? static_cast<int>(std::min<double>(value, kFar) + kFar + 0.5) - kFar : -kFar;
    };
    return {pixel(bounds.low.x), pixel(bounds.low.y), pixel(bounds.high.x), pixel(bounds.high.y)};
}

// Whether nothing of what lies behind is seen.
bool FillsFrame(const Mark& mark, const PixelRect& frame) {
    if (mark.alpha < 1 || mark.bounds != frame) return false;
    if (const auto* fill = std::get_if<Mark::Fill>(&mark.what)) return fill->color.a == 255;
    const auto* surface = std::get_if<Mark::Surface>(&mark.what);
    if (!surface || !IsUpright(mark.matrix, mark.scale)) return false;
    const SurfaceStyle& style = surface->style;
    if (style.from.a < 255 || style.to.a < 255 || style.radius > 0 || style.line_width > 0 || style.glow)
        return false;
    // The bounds of a surface include a margin and are cut to the clip, so they can equal the
    // frame although the area ends short of it. The area itself has to reach all four edges.
    const Bounds covered = Around(mark.matrix, surface->area);
    constexpr float kEdge = 0.01f;
    return covered.low.x < kEdge && covered.low.y < kEdge &&
           covered.high.x > static_cast<float>(frame.right) - kEdge &&
           covered.high.y > static_cast<float>(frame.bottom) - kEdge;
}

// The last mark that fills the frame, outside any mask, or the first one. A page often lies over another one
// that still moves.
size_t FirstSeen(std::span<const Mark> marks, std::span<const MarkTrace> traces, const PixelRect& frame) {
    // Goes from the top mark down, with the cheap comparison of bounds first. If mark 40 of 90 is
    // an opaque page, painting starts at 40.
    for (size_t i = traces.size(); i-- > 0;)
        if (traces[i].bounds == frame && FillsFrame(marks[i], frame) && !EndInMask(marks.first(i))) return i;
    return 0;
}

}  // namespace

// Falls back to drawing in software, and returns null when that fails too.
std::unique_ptr<Canvas> Canvas::ForWindow(SDL_Window* window) {
    std::unique_ptr<DrawDevice> device = MakeWindowDevice(window);
    if (!device) device = MakeSoftwareWindowDevice(window);
    if (!device) LogError("The window can't be drawn to");
    return device ? std::unique_ptr<Canvas>(new Canvas(std::move(device))) : nullptr;
}

std::unique_ptr<Canvas> Canvas::InMemory(int width, int height) {
    return std::unique_ptr<Canvas>(new Canvas(MakeMemoryDevice(width, height)));
}

// Members are set up in the order in which the class declares them, so device_ has to stand before
// painter_ and size_, which use it. It must not be null.
Canvas::Canvas(std::unique_ptr<DrawDevice> device)
    : device_(std::move(device)), painter_(std::make_unique<Painter>(*device_)), size_(device_->Size()) {
    states_.emplace_back();
}

// Defined here, where Painter is a complete type, as deleting it needs.
Canvas::~Canvas() = default;

void Canvas::Begin(float scale, Color background) {
    // Only the count goes back. marks_ and traces_ stay filled, because KeepMark and PutMark
    // compare the new frame with them.
    noted_ = 0;
    retouched_.clear();
    masks_.clear();
    size_ = device_->Size();
    background_ = background;
    base_scale_ = scale;
    scales_.NextFrame(scale);
    const PixelRect frame{0, 0, static_cast<int>(size_.x), static_cast<int>(size_.y)};
    states_ = {State{{Affine::Scale({scale, scale}), 1, frame}}};
}

void Canvas::End() {
    for (size_t open = states_.size(); open > 0; --open) Restore();
    states_.back().masks = 0;
    // Behind noted_ lie marks of an earlier frame that weren't drawn this time. Both lists are cut
    // alike, since an index has to mean the same mark in each.
    marks_.erase(marks_.begin() + noted_, marks_.end());
    traces_.resize(noted_);
    Paint();
}

void Canvas::Paint() {
    changed_.Reset(static_cast<int>(size_.x), static_cast<int>(size_.y));
    // Size, scale and background touch every pixel, so a change in one of them repaints
    // everything.
    const uint64_t frame = HashOf(size_, base_scale_, background_);
    const size_t first = FirstSeen(marks_, traces_, changed_.Frame());
    const std::span<const Mark> marks = std::span(marks_).subspan(first);
    const std::span<const MarkTrace> traces = std::span(traces_).subspan(first);
    // Retouched marks carry indices into the whole list. Those below `first` are hidden, and the
    // others have to count from the start of the spans.
    std::erase_if(retouched_, [&](const Retouch& mark) { return mark.mark < first; });
    for (Retouch& mark : retouched_) mark.mark -= first;
    const bool fresh = std::exchange(drawn_frame_, frame) != frame;
    if (fresh)
        changed_.AddAll();
    else
        AddChanges(drawn_traces_, traces, retouched_, changed_);
    if (changed_.Empty() && retouched_.empty()) return;
    if (!changed_.Empty()) {
        // A device that loses its last frame needs all pixels again, even for a small change.
        if (!device_->KeepsFrame()) changed_.AddAll();
        if (fresh) drawn_traces_.clear();
        painter_->Paint({marks, traces, drawn_traces_, base_scale_, background_}, changed_);
    }
    // Also needed when only retouched marks remain and nothing was painted: their hashes are new,
    // and would otherwise count as changes in the next frame.
    drawn_traces_.assign(traces.begin(), traces.end());
}

// Asks the device and not size_, which only Begin brings up to date.
Vec2 Canvas::PixelSize() const { return device_->Size(); }

Picture Canvas::Shot() { return device_->Read(); }

uint64_t Canvas::HashInPlace(uint64_t hash, float scale) const {
    const auto& [matrix, alpha, clip] = static_cast<const Place&>(Now());
    // Short chains, which the processor works out side by side. The origin was just written, one number after
    // the other: read as a whole it would have to be waited for.
    const uint64_t turn = HashOf(std::array{matrix.a, matrix.b, matrix.c, matrix.d});
    return HashOn(hash, turn + HashOf(matrix.tx, matrix.ty), HashOf(Vec2{alpha, scale}, clip));
}

// Most marks stand where they stood in the last frame, and aren't made again.
bool Canvas::KeepMark(uint64_t hash) {
    // Compares by place in the list. A mark put in at the front moves the later ones by one, so
    // they meet other hashes and are made again.
    if (noted_ == traces_.size() || traces_[noted_].hash != hash) return false;
    ++noted_;
    return true;
}

void Canvas::PutMark(uint64_t hash, Mark mark) {
    if (device_->KeepsFrame()) {
        std::optional<PixelRect> changed;
        // This comes before the lists are overwritten: Retouch needs the old mark, and the old
        // hash goes into the record. The trace below copies the bounds as Tighten leaves them.
        if (noted_ < marks_.size()) changed = painter_->Retouch(marks_[noted_], mark);
        if (changed)
            retouched_.push_back({noted_, traces_[noted_].hash, *changed});
        else
            painter_->Tighten(mark);
    }
    if (noted_ == marks_.size()) {
        traces_.push_back({hash, mark.bounds});
        marks_.push_back(std::move(mark));
    } else {
        traces_[noted_] = {hash, mark.bounds};
        marks_[noted_] = std::move(mark);
    }
    ++noted_;
}

template <class Make>
void Canvas::Note(const PixelRect& bounds, float scale, uint64_t hash, const Make& make) {
    // Whatever `make` puts into the mark has to be in the hash, or follow from it. A value left
    // out could change without the old mark being replaced. `make` runs only when the mark isn't
    // kept, so kept marks cost no copies.
    hash = HashInPlace(HashOn(hash, bounds), scale);
    if (!KeepMark(hash)) PutMark(hash, Mark(Now().matrix, Now().alpha, scale, bounds, make()));
}

// The pixels that something drawn inside the area can change; none where it isn't seen.
PixelRect Canvas::Reach(const Rect& area, Vec2 margin) const {
    // Written this way round, an alpha that is no number counts as unseen too.
    if (!(Now().alpha > 0)) return {};
    return Rounded(Around(Now().matrix, area).Grown(margin)).Within(Now().clip);
}

void Canvas::EndMasks() {
    // The innermost mask ends first, with the bounds it began with. The state's count isn't
    // lowered here, so the state has to go, or its count be set to 0, before masks are ended
    // again.
    for (int i = 0; i < Now().masks; ++i) {
        Note(masks_.back(), base_scale_, HashOf("end of a mask"), [&] { return Mark::MaskEnd(); });
        masks_.pop_back();
    }
}

// Multiplies, so a fade by 0.5 inside another one by 0.5 leaves 0.25.
void Canvas::Fade(float alpha) { states_.back().alpha *= std::clamp(alpha, 0.0f, 1.0f); }
void Canvas::Clip(const Rect& area) {
    const Bounds bounds = Around(Now().matrix, area);
    PixelRect clip = Rounded(bounds);
    // A panel that fills the area starts at a whole pixel and keeps its size, so it may end one later.
    const PixelRect size = Rounded({{}, bounds.high - bounds.low});
    // An area from 10.5 to 21 rounds to 11 and 21, but its width of 10.5 rounds to 11, so the
    // right edge becomes 22. The last line cuts with the present clip, so a clip can only get
    // smaller.
    clip.right = std::max(clip.right, clip.left + size.right);
    clip.bottom = std::max(clip.bottom, clip.top + size.bottom);
    states_.back().clip = clip.Within(Now().clip);
}

void Canvas::Mask(const Rect& area, float radius, const SideFade& fade) {
    Clip(area);
    // Square corners without side fades need no more than the clip. No mark begins then, and as
    // the count stays, none is ended either.
    if (Now().clip.Empty() || (radius <= 0 && fade.left <= 0 && fade.right <= 0)) return;
    Note(Now().clip, base_scale_, HashOf(area, radius, fade), [&] {
        return Mark::MaskBegin{area, radius, fade};
    });
    masks_.push_back(Now().clip);
    ++states_.back().masks;
}

bool Canvas::Sees(const Rect& area) const {
    // Compares before rounding. An area that only touches the clip's edge isn't seen, while a
    // point inside it is.
    const auto [low, high] = Around(Now().matrix, area);
    const PixelRect& clip = Now().clip;
    return Now().alpha > 0 && !clip.Empty() && high.x > clip.left && low.x < clip.right &&
           high.y > clip.top && low.y < clip.bottom;
}

void Canvas::FillRect(const Rect& area, Color color) {
    // A turned rectangle needs soft edges, which whole pixels can't give.
    if (!IsUpright(Now().matrix, base_scale_)) return DrawSurface(area, {.from = color, .to = color});
    if (!(area.w > 0 && area.h > 0) || !Sees(area)) return;
    // Rectangles that share an edge round it to the same pixel, so no gap or overlap appears. One
    // from 5.1 to 5.4 would round to nothing and gets one pixel below.
    PixelRect pixels = Rounded(Around(Now().matrix, area));
    pixels.right = std::max(pixels.right, pixels.left + 1);  // fine lines never vanish
    pixels.bottom = std::max(pixels.bottom, pixels.top + 1);
    Note(pixels.Within(Now().clip), base_scale_, HashOf(color), [&] { return Mark::Fill{color}; });
}

void Canvas::DrawSurface(const Rect& area, const SurfaceStyle& style) {
    if ((style.from.a | style.to.a | style.line.a | style.shadow.a) == 0) return;
    // Grows all sides by the most the shadow can reach: a blur of 8 moved by -3 needs 11.
    const PixelRect bounds = Reach(area.Grown(style.shadow_blur + std::abs(style.shadow_y)), kPictureMargin);
    if (!(area.w > 0 && area.h > 0) || bounds.Empty()) return;
    Note(bounds, RasterScale(), HashOf(style, area), [&] { return Mark::Surface{area, style}; });
}

void Canvas::DrawSprite(const Sprite& sprite, const Rect& area, const SpriteLook& look) {
    const PixelRect bounds = Reach(area, kPictureMargin);
    if (sprite.Empty() || !(area.w > 0 && area.h > 0) || look.shown <= 0 || bounds.Empty()) return;
    const uint64_t hash =
        HashOf(sprite.Id(), area, look.tint, look.grey, look.fill, look.shown, look.corner, look.glow);
    Note(bounds, RasterScale(), hash, [&] { return Mark::Image{sprite, area, look}; });
}

void Canvas::DrawText(const TextLayout& text, Vec2 at, Color color) {
    if (text.glyphs_.empty()) return;
    const float scale = IsScale(Now().matrix, base_scale_) ? base_scale_ : RasterScale();  // spares a call
    const auto note = [&](Vec2 from, float outline, Color ink, bool one_color) {
        // Texts are many, so not even their bounds are worked out again.
        const uint64_t hash = HashInPlace(HashOn(text.hash_ + one_color, from, outline, ink), scale);
        // The bounds may be missing from this hash because they follow from text, position,
        // outline, matrix and clip, which are all in it.
        if (KeepMark(hash)) return;
        const Rect area{from.x + text.ink_.x, from.y + text.ink_.y, text.ink_.w, text.ink_.h};
        const PixelRect bounds = Reach(area.Grown(outline), kLetterMargin);
        if (bounds.Empty()) return;
        PutMark(hash, Mark(Now().matrix, Now().alpha, scale, bounds,
                           Mark::Letters{text.glyphs_, from, outline, ink, one_color}));
    };
    // Shadow, outline and letters are marks of their own, noted from back to front. The shadow is
    // as wide as the outline, so it fits the outlined letters.
    if (text.shadow_.a > 0) note(at + text.shadow_offset_, text.outline_width_, text.shadow_, true);
    if (text.outline_.a > 0 && text.outline_width_ > 0) note(at, text.outline_width_, text.outline_, true);
    note(at, 0, color, false);
}

void Canvas::DrawLine(std::span<const Vec2> points, float width, Color color, float shown) {
    if (shown <= 0) return;
    const Affine& m = Now().matrix;
    std::vector<Vec2> pixels;
    for (const Vec2 point : points) {
        const Vec2 pixel = m.Apply(point);
        // Points that fall together would give a piece without length, and so without direction.
        if (pixels.empty() || !(pixel == pixels.back())) pixels.push_back(pixel);
    }
    Mark::Line line{FirstPart(pixels, shown), width * std::sqrt(std::abs(m.a * m.d - m.b * m.c)), color};
    if (line.pixels.empty()) return;
    Bounds bounds{line.pixels[0], line.pixels[0]};
    uint64_t hash = HashOf(line.width, color);
    for (const Vec2 pixel : line.pixels) {
        bounds.Add(pixel);
        hash = HashOn(hash, pixel);
    }
    const PixelRect reach =
        Rounded(bounds.Grown(Vec2{line.width, line.width} + kPictureMargin)).Within(Now().clip);
    // The line may be moved out, since bounds and hash are ready and Note calls this at most once.
    Note(reach, base_scale_, hash, [&] { return std::move(line); });
}

void Canvas::DrawArc(Vec2 centre, float radius, float from, float sweep, float width, Color color) {
    // A rectangle without size at the centre, grown by radius and width, holds the whole circle,
    // so unseen arcs are dropped before their points are worked out.
    if (sweep == 0 || !Sees(Rect{centre.x, centre.y, 0, 0}.Grown(radius + width))) return;
    DrawLine(ArcPoints(centre, radius, from, sweep, base_scale_), width, color);
}

void Canvas::DrawMesh(const Sprite& sprite, std::span<const MeshPoint> points,
                      std::span<const uint16_t> triangles) {
    if (points.empty()) return;
    Bounds bounds{points[0].at, points[0].at};
    uint64_t hash = HashOf(sprite.Id());
    for (const MeshPoint& point : points) {
        bounds.Add(point.at);
        hash = HashOn(hash, point);
    }
    for (const uint16_t corner : triangles) hash = HashOn(hash, corner);
    const Vec2 size = bounds.high - bounds.low;
    // The mark gets its own copies of points and corners, because the spans belong to the caller
    // and the mark can outlive this frame.
    Note(Reach({bounds.low.x, bounds.low.y, size.x, size.y}, {1, 1}), base_scale_, hash, [&] {
        return Mark::Mesh{sprite, {points.begin(), points.end()}, {triangles.begin(), triangles.end()}};
    });
}

}  // namespace engine
