/*
 * Decodes, combines, resizes and encodes pictures whose colours are multiplied by their alpha. PNG
 * and JPEG bytes go to readers of their own, while SVG text is drawn by SDL_image and turned into
 * the same pixels by FromSurface. Reading or setting a single pixel converts from and to plain
 * colours, but pasting, resampling and greying work on the multiplied values directly. Cropped,
 * Resampled and Grey return new pictures; SetPixel and Paste change the one they are called on.
 */
#include "engine/draw/picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/base/files.h"
#include "engine/draw/picture_files.h"
#include "engine/draw/pixels.h"

namespace engine {
namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, FreeSurface>;

// The surface stays the caller's; only a converted copy is freed here. If the conversion fails,
// the picture is empty.
Picture FromSurface(SDL_Surface* surface) {
    const bool is_plain = surface->format->format == SDL_PIXELFORMAT_RGBA32 && !SDL_HasColorKey(surface);
    const SurfacePtr converted(is_plain ? nullptr
                                        : SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
    const SDL_Surface* plain = is_plain ? surface : converted.get();
    if (!plain) return {};
    Picture picture(plain->w, plain->h);
    for (int y = 0; y < plain->h; ++y) {
        // Rows are found by pitch, as SDL may pad them, whereas a Picture has no gaps.
        const uint8_t* from = static_cast<const uint8_t*>(plain->pixels) + size_t(y) * plain->pitch;
        uint32_t* to = picture.Row(y);
        for (int x = 0; x < plain->w; ++x, from += 4)
            to[x] = Scale(from[0] | from[1] << 8 | from[2] << 16 | 0xFF000000, from[3]);
    }
    return picture;
}

// How much each pixel of a row counts for one pixel of the row's new length: a triangle that is wide enough
// to miss nothing when the row shrinks.
struct Weights {
    int first = 0;
    std::vector<float> parts;
};

// Both lengths must be above zero. From 3 pixels to 2, step is 1.5 and reach 1.25; the first new
// pixel has its middle at 0.25 and takes 2/3 of pixel 0 and 1/3 of pixel 1.
std::vector<Weights> ResampleWeights(int from, int to) {
    std::vector<Weights> all(to);
    const float step = static_cast<float>(from) / to;
    const float reach = (std::max(1.0f, step) + 1) / 2;
    for (int i = 0; i < to; ++i) {
        const float middle = (i + 0.5f) * step - 0.5f;
        Weights& weights = all[i];
        weights.first = std::max(0, static_cast<int>(std::floor(middle - reach)) + 1);
        const int last = std::min(from - 1, static_cast<int>(std::ceil(middle + reach)) - 1);
        float sum = 0;
        for (int k = weights.first; k <= last; ++k) {
            weights.parts.push_back(std::clamp(reach - std::abs(k - middle), 0.0f, 1.0f));
            sum += weights.parts.back();
        }
        // At an edge part of the triangle falls outside; without this division the border would
        // fade.
        for (float& part : weights.parts) part /= sum;
    }
    return all;
}

}  // namespace

// The pixel count uses the clamped members, so they must stay declared before pixels_. A negative
// side gives an empty picture.
Picture::Picture(int width, int height)
    : width_(std::max(width, 0)),
      height_(std::max(height, 0)),
      pixels_(static_cast<size_t>(width_) * height_) {}

std::optional<Picture> Picture::Decode(std::string_view bytes, int64_t most_pixels) {
    if (bytes.starts_with("\x89PNG")) return ReadPng(bytes, most_pixels);
    if (bytes.starts_with("\xFF\xD8")) return ReadJpeg(bytes, most_pixels);
    return {};
}

std::optional<Picture> Picture::DecodeSvg(std::string_view text, int width, int height) {
    SDL_RWops* in = SDL_RWFromConstMem(text.data(), static_cast<int>(text.size()));
    const SurfacePtr surface(IMG_LoadSizedSVG_RW(in, width, height));
    // The stream only points into the text and the loader leaves it open, so it is closed here,
    // whether or not a surface came out.
    SDL_RWclose(in);
    if (!surface) return {};
    return FromSurface(surface.get());
}

std::optional<Picture> Picture::Load(const std::filesystem::path& file) {
    const std::optional<std::string> bytes = ReadFile(file);
    return bytes ? Decode(*bytes) : std::nullopt;
}

std::string Picture::EncodePng() const { return WritePng(*this); }
std::string Picture::EncodeJpeg(int quality) const { return WriteJpeg(*this, quality); }

bool Picture::SavePng(const std::filesystem::path& file) const {
    const std::string bytes = EncodePng();
    // An empty encoding counts as failure, and the file is not written.
    return !bytes.empty() && WriteFile(file, bytes);
}

Color Picture::Pixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return {0, 0, 0, 0};
    return Unpack(Row(y)[x]);
}

// Rounding loses a little where alpha is low: red 200 at alpha 128 reads back as 199.
void Picture::SetPixel(int x, int y, Color color) {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return;
    Row(y)[x] = Pack(color);
}

Picture Picture::Cropped(int x, int y, int width, int height) const {
    Picture result(width, height);
    // Pasting over transparent pixels copies them unchanged.
    result.Paste(*this, -x, -y);
    return result;
}

void Picture::Paste(const Picture& other, int x, int y) {
    const int left = std::max(0, x), right = std::min(width_, x + other.width_);
    for (int row = std::max(0, y); row < std::min(height_, y + other.height_); ++row) {
        // Shifted by x so that from[i] is the other picture's column i - x: at x = -3, column 0
        // here takes its column 3.
        const uint32_t* from = other.Row(row - y) - x;
        uint32_t* to = Row(row);
        for (int i = left; i < right; ++i) to[i] = Over(from[i], to[i]);
    }
}

Picture Picture::Resampled(int width, int height) const {
    if (width == width_ && height == height_) return *this;
    Picture result(width, height);
    // This must come before the weights, which divide by the new length.
    if (Empty() || result.Empty()) return result;
    const std::vector<Weights> columns = ResampleWeights(width_, width);
    const std::vector<Weights> rows = ResampleWeights(height_, height);

    std::vector<Channels> mixed(width_);  // a row of the new height and the old width
    for (int y = 0; y < height; ++y) {
        std::fill(mixed.begin(), mixed.end(), Channels{});
        int row = rows[y].first;
        for (const float part : rows[y].parts) {
            const uint32_t* from = Row(row++);
            // Sums stay floats until ToPixel, so each pixel is rounded once. Transparent pixels
            // add no colour, as theirs is multiplied by alpha.
            for (int x = 0; x < width_; ++x) mixed[x] += ToChannels(from[x]) * part;
        }
        for (int x = 0; x < width; ++x) {
            Channels sum{};
            const Channels* from = &mixed[columns[x].first];
            for (const float part : columns[x].parts) sum += *from++ * part;
            result.Row(y)[x] = ToPixel(sum);
        }
    }
    return result;
}

Picture Picture::Grey() const {
    Picture result = *this;
    for (uint32_t& pixel : result.pixels_) {
        const Channels color = ToChannels(pixel);
        // The shares add up to 1, so grey stays within alpha where the colours did. Opaque pure
        // green becomes 150.
        const float light = 0.3f * color[0] + 0.59f * color[1] + 0.11f * color[2];
        pixel = ToPixel(Channels{light, light, light, color[3]});
    }
    return result;
}

}  // namespace engine
