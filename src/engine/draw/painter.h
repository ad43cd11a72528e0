// Turns marks into triangles. Shapes, sprites and letters are rasterised once, at the scale they are shown
// at, and kept while they are used.
#pragma once
#include "engine/draw/batch.h"
#include "engine/draw/marks.h"
#include "engine/draw/texture_cache.h"

namespace engine {

class Painter {
public:
    explicit Painter(DrawDevice& device);

    struct Frame {
        std::span<const Mark> marks;
        std::span<const MarkTrace> traces;  // the same bounds, closer together
        std::span<const MarkTrace> last;    // those of the last frame, if this one has anything to do with it
        float base_scale;
        Color background;
    };
    // Those of its marks that touch the region.
    void Paint(const Frame& frame, const Region& region);
    // Leaves a mark only the bounds that it really covers, where that is known. Those of a text have a
    // margin, for which the lines around it would be drawn again.
    void Tighten(Mark& mark);
    // Tightens a text that has only other letters than the one before it, and answers which pixels they
    // change.
    std::optional<PixelRect> Retouch(const Mark& before, Mark& now);

private:
    struct Layer {
        PixelRect area;
        TextureCache::Key mask;
    };
    // A stretch of a picture in one direction, and where it goes. Both in pixels of the picture.
    struct Span {
        float from, to;
        float source_from, source_to;
    };
    using Spans = std::span<const Span>;

    void ChooseGround(const Region& region);
    size_t FollowChanges(size_t bands);
    void PaintGround(const Region& region);
    void PaintMarks(size_t from, size_t end, const Region& region);
    void Draw(const Mark::Fill& fill);
    void Draw(const Mark::Surface& surface);
    void Draw(const Mark::Image& image);
    void Draw(const Mark::Letters& letters);
    void Draw(const Mark::Line& line);
    void Draw(const Mark::Mesh& mesh);
    void Draw(const Mark::MaskBegin& mask);
    void Draw(const Mark::MaskEnd&);

    template <class Visit>
    bool ForEachLetter(const Mark::Letters& letters, const Visit& visit) {
        return ForEachLetter(letters, letters.glyphs, visit);
    }
    template <class Visit>
    bool ForEachLetter(const Mark::Letters& letters, std::span<const TextLayout::Glyph> some,
                       const Visit& visit);
    bool IsExact() const;
    Affine PlaceOf(Vec2 at) const;
    uint32_t Tint(Color color, bool glow = false) const;
    static std::array<Span, 3> StretchedSpans(float length, float source, float end);
    void DrawPiece(const TextureCache::Piece& piece, const Affine& place, const Spans& columns,
                   const Spans& rows, uint32_t tint);
    void DrawRoundPart(const TextureCache::Piece& piece, const Affine& place, const SpriteLook& look);
    const TextureCache::Piece& SpritePiece(const Sprite& sprite, int width, int height, bool grey,
                                           float corner);

    DrawDevice& device_;
    TextureCache cache_;
    Batch batch_;
    std::vector<Layer> layers_;

    // Where much of the frame changes all the time, most of the first marks often don't. They are painted
    // once, as a ground, in bands across the frame. Where one of them changes, its bands are painted again.
    static constexpr int kBand = 32;
    size_t ground_marks_ = 0;
    std::vector<bool> ground_bands_;  // those that are painted
    size_t quiet_ = 0, watched_frames_ = 0;

    const Frame* frame_ = nullptr;
    const Region* region_ = nullptr;
    const Mark* mark_ = nullptr;  // the one being drawn
};

}  // namespace engine
