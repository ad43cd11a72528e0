// Draws with the graphics card, through SDL's renderer.
#include <SDL.h>

#include <unordered_map>
#include <vector>

#include "engine/base/log.h"
#include "engine/draw/device.h"
#include "engine/draw/picture.h"
#include "engine/draw/pixels.h"

namespace engine {
namespace {

// Colours come multiplied by their alpha.
SDL_BlendMode OverBlend() {
    // The result is the drawn colour plus what was there times one minus the drawn alpha. Half
    // transparent white comes as 128 in all four channels and gives 128 on black; SDL's usual
    // blend would multiply by alpha again and give 64.
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

// Keeps of what is there as much as the drawn alpha says.
SDL_BlendMode MaskBlend() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD);
}

SDL_Rect ToSdl(const PixelRect& r) { return {r.left, r.top, r.right - r.left, r.bottom - r.top}; }

struct FreeTexture {
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
};
using TexturePtr = std::unique_ptr<SDL_Texture, FreeTexture>;

// The frame is drawn into layers_[0] and each layer inside it into the next texture; depth_ is the
// index of the one being drawn to. A frame is Begin, then Draw and pairs of BeginLayer and
// EndLayer, then End, which copies layers_[0] to the window.
class WindowDevice : public DrawDevice {
public:
    explicit WindowDevice(SDL_Renderer* renderer) : renderer_(renderer, SDL_DestroyRenderer) { FitLayers(); }
    // Textures go before their renderer.
    ~WindowDevice() override {
        layers_.clear();
        textures_.clear();
    }

    bool Works() const { return !layers_.empty() && layers_[0]; }

    Vec2 Size() const override { return WindowPixels(SDL_RenderGetWindow(renderer_.get())); }
    // Drawing it all is less work for a graphics card than drawing it in parts.
    bool KeepsFrame() const override { return false; }

    Texture Create(int width, int height) override {
        TexturePtr texture = Make(SDL_TEXTUREACCESS_STATIC, width, height);
        if (!texture) return 0;
        // SDL leaves the pixels of a new texture undefined, so a whole Picture is written before
        // anything can be drawn from it.
        Upload(texture.get(), {0, 0, width, height}, Picture(width, height));
        textures_.emplace(++last_texture_, std::move(texture));
        return last_texture_;
    }
    void Write(Texture texture, int x, int y, const Picture& picture) override {
        const auto entry = textures_.find(texture);
        if (entry != textures_.end())
            Upload(entry->second.get(), {x, y, picture.Width(), picture.Height()}, picture);
    }
    void Delete(Texture texture) override { textures_.erase(texture); }

    void Begin(Color background, const Region&) override {
        FitLayers();
        depth_ = 0;
        SDL_SetRenderTarget(renderer_.get(), layers_[0].get());
        SDL_RenderSetClipRect(renderer_.get(), nullptr);
        // With alpha 255 the frame is opaque from the start, so the blended copy in End covers
        // what the window held.
        SDL_SetRenderDrawColor(renderer_.get(), background.r, background.g, background.b, 255);
        SDL_RenderClear(renderer_.get());
    }

    void Draw(Texture texture, std::span<const Vertex> vertices, std::span<const uint16_t> triangles,
              const PixelRect& clip) override {
        const auto entry = textures_.find(texture);
        SDL_Texture* picture = entry == textures_.end() ? nullptr : entry->second.get();
        // Texture 0 draws plain colours; another number that isn't known draws nothing.
        if (texture && !picture) return;
        Vec2 texel{1, 1};
        if (picture) {
            int width = 1, height = 1;
            SDL_QueryTexture(picture, nullptr, nullptr, &width, &height);
            // Vertices give places in the picture in pixels, while SDL wants parts of the whole:
            // 64 in a texture 256 wide becomes 0.25.
            texel = {1.0f / static_cast<float>(width), 1.0f / static_cast<float>(height)};
        }
        points_.clear();
        for (const Vertex& vertex : vertices) {
            // Red is the lowest byte: 0x80402010 is red 0x10, green 0x20, blue 0x40 and alpha
            // 0x80.
            const uint32_t c = vertex.color;
            points_.push_back({{vertex.at.x, vertex.at.y},
                               {static_cast<uint8_t>(c), static_cast<uint8_t>(c >> 8),
                                static_cast<uint8_t>(c >> 16), static_cast<uint8_t>(c >> 24)},
                               {vertex.uv.x * texel.x, vertex.uv.y * texel.y}});
        }
        indices_.assign(triangles.begin(), triangles.end());
        const SDL_Rect area = ToSdl(clip);
        SDL_RenderSetClipRect(renderer_.get(), &area);
        // Counts only without a texture; with one, SDL takes the texture's own blend mode, which
        // Make has set.
        SDL_SetRenderDrawBlendMode(renderer_.get(), OverBlend());
        SDL_RenderGeometry(renderer_.get(), picture, points_.data(), static_cast<int>(points_.size()),
                           indices_.data(), static_cast<int>(indices_.size()));
    }

    void BeginLayer(const PixelRect& area) override {
        // A layer is made when its depth is first reached, and kept for later frames.
        if (++depth_ == layers_.size()) layers_.push_back(Make(SDL_TEXTUREACCESS_TARGET, width_, height_));
        SDL_SetRenderTarget(renderer_.get(), layers_[depth_].get());
        const SDL_Rect rect = ToSdl(area);
        SDL_RenderSetClipRect(renderer_.get(), &rect);
        // If the transparent fill were blended, old pixels of the layer would stay. Only `area` is
        // emptied, so EndLayer must get the same area or one inside it.
        SDL_SetRenderDrawBlendMode(renderer_.get(), SDL_BLENDMODE_NONE);
        SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 0);
        SDL_RenderFillRect(renderer_.get(), &rect);
    }

    void EndLayer(const PixelRect& area, Texture mask, int mask_x, int mask_y) override {
        const SDL_Rect rect = ToSdl(area);
        SDL_RenderSetClipRect(renderer_.get(), &rect);
        // Multiplies the layer by the mask's alpha while the layer is still the target: alpha 128
        // halves its colour and alpha alike. Without a known mask the layer stays whole.
        if (const auto entry = textures_.find(mask); entry != textures_.end()) {
            const SDL_Rect part{mask_x, mask_y, rect.w, rect.h};
            SDL_SetTextureBlendMode(entry->second.get(), MaskBlend());
            SDL_RenderCopy(renderer_.get(), entry->second.get(), &part, &rect);
            // Set back, because Draw may use the same texture as a picture.
            SDL_SetTextureBlendMode(entry->second.get(), OverBlend());
        }
        // Each call needs its BeginLayer, as depth_ has to be at least 1 here.
        SDL_Texture* layer = layers_[depth_--].get();
        SDL_SetRenderTarget(renderer_.get(), layers_[depth_].get());
        // The clip doesn't carry over to another target, so it is set again.
        SDL_RenderSetClipRect(renderer_.get(), &rect);
        SDL_RenderCopy(renderer_.get(), layer, &rect, &rect);
    }

    void End() override {
        SDL_SetRenderTarget(renderer_.get(), nullptr);
        SDL_RenderSetClipRect(renderer_.get(), nullptr);
        SDL_RenderCopy(renderer_.get(), layers_[0].get(), nullptr, nullptr);
        SDL_RenderPresent(renderer_.get());
    }

    Picture Read() override {
        Picture picture(width_, height_);
        SDL_SetRenderTarget(renderer_.get(), layers_[0].get());
        SDL_RenderReadPixels(renderer_.get(), nullptr, SDL_PIXELFORMAT_RGBA32, picture.Row(0), width_ * 4);
        // A frame that is still being drawn goes on in its own layer. The clip needs no such care:
        // Draw, BeginLayer and EndLayer each set their own.
        SDL_SetRenderTarget(renderer_.get(), depth_ ? layers_[depth_].get() : layers_[0].get());
        return picture;
    }

private:
    TexturePtr Make(SDL_TextureAccess access, int width, int height) {
        TexturePtr texture(SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_RGBA32, access, width, height));
        // Not every SDL renderer supports composed blend modes. A refusal gives null too, which
        // Works reports for the frame's texture.
        if (!texture || SDL_SetTextureBlendMode(texture.get(), OverBlend()) != 0) {
            LogError("No texture of {} x {}: {}", width, height, SDL_GetError());
            return nullptr;
        }
        SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
        return texture;
    }

    static void Upload(SDL_Texture* texture, const SDL_Rect& area, const Picture& picture) {
        if (!picture.Empty()) SDL_UpdateTexture(texture, &area, picture.Row(0), picture.Width() * 4);
    }

    // The frame is drawn into a texture first, so that it can be read at any time.
    void FitLayers() {
        const Vec2 size = Size();
        const int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
        if (width == width_ && height == height_ && !layers_.empty()) return;
        width_ = width;
        height_ = height;
        // Inner layers have the old size as well; BeginLayer makes them again when they are
        // needed.
        layers_.clear();
        layers_.push_back(Make(SDL_TEXTUREACCESS_TARGET, width, height));
    }

    std::unique_ptr<SDL_Renderer, void (*)(SDL_Renderer*)> renderer_;
    int width_ = 0, height_ = 0;
    std::vector<TexturePtr> layers_;
    size_t depth_ = 0;
    std::unordered_map<Texture, TexturePtr> textures_;
    // Counts up, so the number of a deleted texture isn't handed to the next one.
    Texture last_texture_ = 0;
    std::vector<SDL_Vertex> points_;
    std::vector<int> indices_;
};

// Without a graphics card OpenGL itself draws with the processor, several times slower than we do.
bool IsProcessorInDisguise() {
    using GetString = const unsigned char* (*)(unsigned);
    constexpr unsigned renderer_name = 0x1F01;  // GL_RENDERER
    const auto get = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    // OpenGL can only be asked while a context is current, so the renderer has to be made before
    // this is called.
    const unsigned char* answer = get && SDL_GL_GetCurrentContext() ? get(renderer_name) : nullptr;
    const std::string_view name = answer ? reinterpret_cast<const char*>(answer) : "";
    return name.starts_with("llvmpipe") || name.starts_with("softpipe") || name.starts_with("SwiftShader");
}

}  // namespace

Vec2 WindowPixels(SDL_Window* window) {
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(window, &width, &height);
    // A side of 0 would make textures that can't be created, so each is at least 1.
    return {static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
}

std::unique_ptr<DrawDevice> MakeWindowDevice(SDL_Window* window) {
    // Setting this SDL hint to 0 turns this way of drawing off. The caller has to be ready for
    // null, here and below.
    if (!SDL_GetHintBoolean(SDL_HINT_FRAMEBUFFER_ACCELERATION, SDL_TRUE)) return nullptr;
    SDL_Renderer* renderer = SDL_CreateRenderer(
        window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE);
    if (!renderer) return nullptr;
    auto device = std::make_unique<WindowDevice>(renderer);
    // A device that doesn't pass is destroyed on return together with its renderer, which frees
    // the window for another way of drawing.
    return device->Works() && !IsProcessorInDisguise() ? std::move(device) : nullptr;
}

}  // namespace engine
