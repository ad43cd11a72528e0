// Draws one frame at a time into a window or into memory, in layout units.
//
//   auto canvas = Canvas::InMemory(720, 1280);
//   canvas->Begin();
//   canvas->DrawSurface({24, 24, 300, 72}, Styles::SurfaceStyle("button"));
//   canvas->End();
//   canvas->Shot().SavePng("shot.png");
//
// Shapes, sprites and letters are rasterised once, at the scale they are shown at, and kept while they are
// used.
#pragma once
#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/batch.h"
#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/draw/styles.h"
#include "engine/draw/text.h"
#include "engine/draw/texture_cache.h"

struct SDL_Window;

namespace engine {

struct SpriteLook {
    // The way in which a partly shown sprite grows. The round ways begin at the top.
    enum class Fill : uint8_t { Right, Left, Down, Up, Clockwise, CounterClockwise };

    Color tint;
    bool grey = false;
    Fill fill = Fill::Right;
    float shown = 1;   // part of the sprite, 0 to 1
    float corner = 0;  // cuts the corners round; a large one makes a circle

    friend bool operator==(const SpriteLook&, const SpriteLook&) = default;
};

struct MeshPoint {
    Vec2 at;
    Vec2 uv;  // part of the sprite, 0 to 1
    Color color;
};

class Canvas {
public:
    // Uses the graphics card where there is one. Nothing when the window can't be drawn to.
    static std::unique_ptr<Canvas> ForWindow(SDL_Window* window);
    static std::unique_ptr<Canvas> InMemory(int width, int height);
    ~Canvas();

    // A frame. `scale` is the number of pixels that a layout unit takes.
    void Begin(float scale = 1, Color background = {13, 19, 18});
    void End();
    Vec2 PixelSize() const;
    Picture Shot();  // what the frame shows, also after End

    // Moves, opacity, clips and masks hold until the Restore that belongs to the Save before them.
    void Save();
    void Restore();
    void Transform(const Affine& transform);
    void Fade(float alpha);
    void Clip(const Rect& area);  // a turned area clips to the upright box around it
    void Mask(const Rect& area, float radius);
    // Whether anything drawn inside this area would be seen. Ask before walking large subtrees.
    bool Sees(const Rect& area) const;

    void FillRect(const Rect& area, Color color);
    void DrawSurface(const Rect& area, const SurfaceStyle& style);
    void DrawSprite(const Sprite& sprite, const Rect& area, const SpriteLook& look = {});
    void DrawText(const TextLayout& text, Vec2 at);
    // Round ends and corners. `shown` is the part of the length that is drawn.
    void DrawLine(std::span<const Vec2> points, float width, Color color, float shown = 1);
    // Degrees, clockwise from the top.
    void DrawArc(Vec2 centre, float radius, float from, float sweep, float width, Color color);
    // Triangles of three indices each. An empty sprite draws plain colour.
    void DrawMesh(const Sprite& sprite, std::span<const MeshPoint> points,
                  std::span<const uint16_t> triangles);

private:
    struct State {
        Affine matrix;  // layout units to pixels
        float alpha = 1;
        PixelRect clip;
        int masks = 0;
    };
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

    explicit Canvas(std::unique_ptr<DrawDevice> device);

    const State& Now() const { return states_.back(); }
    float RasterScale();
    bool IsExact(float raster_scale) const;
    Affine PlaceOf(Vec2 at, float raster_scale) const;
    uint32_t Tint(Color color) const;
    static std::array<Span, 3> StretchedSpans(float length, float source, float end);
    void DrawPiece(const TextureCache::Piece& piece, const Affine& place, const Spans& columns,
                   const Spans& rows, uint32_t tint);
    void DrawRoundPart(const TextureCache::Piece& piece, const Affine& place, const SpriteLook& look);
    void DrawLetters(const TextLayout& text, Vec2 at, float outline, const Color* color);
    const TextureCache::Piece& SpritePiece(const Sprite& sprite, int width, int height, bool grey,
                                           float corner);

    std::unique_ptr<DrawDevice> device_;
    TextureCache cache_;
    Batch batch_;
    std::vector<State> states_;
    std::vector<Layer> layers_;
    float base_scale_ = 1;
    std::vector<float> scales_, scales_before_;  // used in this frame and the last one
};

}  // namespace engine
