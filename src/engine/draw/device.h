// What triangles are drawn with: the graphics card (window_device) or the processor (memory_device).
#pragma once
#include <memory>
#include <span>

#include "engine/base/geometry.h"
#include "engine/draw/region.h"

struct SDL_Window;

namespace engine {

class Picture;

struct Vertex {
    Vec2 at;         // pixels of the frame
    Vec2 uv;         // pixels of the texture
    uint32_t color;  // as in Picture; the texture is multiplied by it
};

class DrawDevice {
public:
    using Texture = uint32_t;  // 0 is none: plain colour

    virtual ~DrawDevice() = default;
    virtual Vec2 Size() const = 0;  // of a window: as it is now
    // Whether the last frame stays where the next one doesn't draw. Else a region is always the whole frame.
    virtual bool KeepsFrame() const = 0;

    virtual Texture Create(int width, int height) = 0;  // transparent
    virtual void Write(Texture texture, int x, int y, const Picture& picture) = 0;
    virtual void Delete(Texture texture) = 0;

    // Until End, nothing outside the region is touched.
    virtual void Begin(Color background, const Region& region) = 0;
    // For devices that keep their frame. The first begins a ground, or more of it, until the next Begin. The
    // other begins a frame that shows the ground in place of a background.
    virtual void BeginGround(Color /*background*/, const Region& /*region*/) {}
    virtual void BeginOnGround(const Region& /*region*/) {}
    virtual void Draw(Texture texture, std::span<const Vertex> vertices, std::span<const uint16_t> triangles,
                      const PixelRect& clip) = 0;
    // Drawing goes into an empty layer until EndLayer, which draws the layer as far as a mask lets it
    // through: a part of a texture, as large as the area.
    virtual void BeginLayer(const PixelRect& area) = 0;
    virtual void EndLayer(const PixelRect& area, Texture mask, int mask_x, int mask_y) = 0;
    virtual void End() = 0;
    virtual Picture Read() = 0;
};

Vec2 WindowPixels(SDL_Window* window);

std::unique_ptr<DrawDevice> MakeMemoryDevice(int width, int height);
// Both may fail and then give nothing.
std::unique_ptr<DrawDevice> MakeWindowDevice(SDL_Window* window);
std::unique_ptr<DrawDevice> MakeSoftwareWindowDevice(SDL_Window* window);

}  // namespace engine
