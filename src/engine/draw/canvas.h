// Draws one frame at a time into a window or into memory, in layout units.
//
//   auto canvas = Canvas::InMemory(720, 1280);
//   canvas->Begin();
//   canvas->DrawSurface({24, 24, 300, 72}, Styles::SurfaceStyle("button"));
//   canvas->End();
//   canvas->Shot().SavePng("shot.png");
//
// A frame is first noted down, and End draws only where it differs from the one before. So no widget has to
// report a change, and a screen at rest costs one walk through its objects.
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/marks.h"
#include "engine/draw/picture.h"
#include "engine/draw/raster_scales.h"

struct SDL_Window;

namespace engine {

class DrawDevice;
class Painter;

class Canvas {
public:
    // Uses the graphics card where there is one. Nothing when the window can't be drawn to.
    static std::unique_ptr<Canvas> ForWindow(SDL_Window* window);
    static std::unique_ptr<Canvas> InMemory(int width, int height);
    ~Canvas();

    // A frame. `scale` is the number of pixels that a layout unit takes.
    void Begin(float scale = 1, Color background = {13, 19, 18});
    void End();
    // The next frame is drawn whole: the window has lost what it showed.
    void Invalidate() { drawn_frame_ = 0; }
    // What the last End has drawn; empty when the frame was the same as the one before.
    const Region& Changed() const { return changed_; }
    Vec2 PixelSize() const;
    Picture Shot();  // what the last End has left

    // Moves, opacity, clips and masks hold until the Restore that belongs to the Save before them.
    void Save() {
        states_.push_back(Now());
        states_.back().masks = 0;
    }
    void Restore() {
        if (Now().masks > 0) EndMasks();
        if (states_.size() > 1) states_.pop_back();
    }
    // What holds now, to draw something later as if here. No mask may begin or end in between.
    struct Place {
        Affine matrix;  // layout units to pixels
        float alpha = 1;
        PixelRect clip;
    };
    const Place& Here() const { return states_.back(); }
    void GoTo(const Place& place) { static_cast<Place&>(states_.back()) = place; }
    void Transform(const Affine& transform) { states_.back().matrix = Now().matrix * transform; }
    void Move(Vec2 by) {
        Affine& matrix = states_.back().matrix;
        const Vec2 origin = matrix.Apply(by);
        matrix.tx = origin.x;
        matrix.ty = origin.y;
    }
    void Fade(float alpha);
    void Clip(const Rect& area);  // a turned area clips to the upright box around it
    void Mask(const Rect& area, float radius, const SideFade& fade = {});
    // Whether anything drawn inside this area would be seen. Ask before walking large subtrees.
    bool Sees(const Rect& area) const;

    void FillRect(const Rect& area, Color color);
    void DrawSurface(const Rect& area, const SurfaceStyle& style);
    void DrawSprite(const Sprite& sprite, const Rect& area, const SpriteLook& look = {});
    void DrawText(const TextLayout& text, Vec2 at) { DrawText(text, at, text.color_); }
    void DrawText(const TextLayout& text, Vec2 at, Color color);  // in place of its style's colour
    // Round ends and corners. `shown` is the part of the length that is drawn.
    void DrawLine(std::span<const Vec2> points, float width, Color color, float shown = 1);
    // Degrees, clockwise from the top.
    void DrawArc(Vec2 centre, float radius, float from, float sweep, float width, Color color);
    // Triangles of three indices each. An empty sprite draws plain colour.
    void DrawMesh(const Sprite& sprite, std::span<const MeshPoint> points,
                  std::span<const uint16_t> triangles);

private:
    struct State : Place {
        int masks = 0;
    };

    explicit Canvas(std::unique_ptr<DrawDevice> device);

    const State& Now() const { return states_.back(); }
    float RasterScale() { return scales_.For(Now().matrix); }
    PixelRect Reach(const Rect& area, Vec2 margin) const;
    uint64_t HashInPlace(uint64_t hash, float scale) const;
    bool KeepMark(uint64_t hash);
    void EndMasks();
    void PutMark(uint64_t hash, Mark mark);
    template <class Make>
    void Note(const PixelRect& bounds, float scale, uint64_t hash, const Make& make);
    void Paint();

    std::unique_ptr<DrawDevice> device_;
    std::unique_ptr<Painter> painter_;
    std::vector<State> states_;
    std::vector<PixelRect> masks_;  // the open ones

    // A frame overwrites the last one's marks and traces, as far as they differ.
    std::vector<Mark> marks_;
    std::vector<MarkTrace> traces_, drawn_traces_;
    size_t noted_ = 0;
    uint64_t drawn_frame_ = 0;  // hash of the size, scale and background that were drawn last
    std::vector<Retouch> retouched_;
    Region changed_;

    Vec2 size_;
    Color background_;
    float base_scale_ = 1;
    RasterScales scales_;
};

}  // namespace engine
