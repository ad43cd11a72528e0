#include "engine/draw/picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <memory>

#include "engine/base/files.h"
#include "engine/draw/pixels.h"

namespace engine {
namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, FreeSurface>;

Picture FromSurface(SDL_Surface* surface) {
    const bool is_plain = surface->format->format == SDL_PIXELFORMAT_RGBA32 && !SDL_HasColorKey(surface);
    const SurfacePtr converted(is_plain ? nullptr
                                        : SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
    const SDL_Surface* plain = is_plain ? surface : converted.get();
    if (!plain) return {};
    Picture picture(plain->w, plain->h);
    for (int y = 0; y < plain->h; ++y) {
        const uint8_t* from = static_cast<const uint8_t*>(plain->pixels) + size_t(y) * plain->pitch;
        uint32_t* to = picture.Row(y);
        for (int x = 0; x < plain->w; ++x, from += 4)
            to[x] = Scale(from[0] | from[1] << 8 | from[2] << 16 | 0xFF000000, from[3]);
    }
    return picture;
}

SurfacePtr ToSurface(const Picture& picture) {
    SurfacePtr surface(
        SDL_CreateRGBSurfaceWithFormat(0, picture.Width(), picture.Height(), 32, SDL_PIXELFORMAT_RGBA32));
    if (!surface) return nullptr;
    for (int y = 0; y < picture.Height(); ++y) {
        uint8_t* to = static_cast<uint8_t*>(surface->pixels) + size_t(y) * surface->pitch;
        for (int x = 0; x < picture.Width(); ++x, to += 4) {
            const Color color = picture.Pixel(x, y);
            to[0] = color.r, to[1] = color.g, to[2] = color.b, to[3] = color.a;
        }
    }
    return surface;
}

// Collects what SDL_image writes.
std::string Written(const std::function<void(SDL_RWops*)>& write) {
    std::string bytes;
    SDL_RWops* out = SDL_AllocRW();
    if (!out) return bytes;
    *out = {};
    out->type = SDL_RWOPS_UNKNOWN;
    out->hidden.unknown.data1 = &bytes;
    out->write = [](SDL_RWops* self, const void* data, size_t size, size_t count) {
        static_cast<std::string*>(self->hidden.unknown.data1)
            ->append(static_cast<const char*>(data), size * count);
        return count;
    };
    out->size = [](SDL_RWops*) -> Sint64 { return -1; };
    out->seek = [](SDL_RWops*, Sint64, int) -> Sint64 { return -1; };
    out->read = [](SDL_RWops*, void*, size_t, size_t) -> size_t { return 0; };
    out->close = [](SDL_RWops*) { return 0; };
    write(out);
    SDL_FreeRW(out);
    return bytes;
}

uint64_t BigEndian(std::string_view bytes) {
    uint64_t number = 0;
    for (const char byte : bytes) number = number << 8 | static_cast<uint8_t>(byte);
    return number;
}

// All its parts lie within the file. The PNG reader doesn't look at how much it got: it would go through
// gigabytes that aren't there, or read its last part for ever.
bool IsWholePng(std::string_view file) {
    constexpr size_t kAroundData = 12;  // length, name and checksum
    for (size_t at = 8; at + kAroundData <= file.size();) {
        const bool is_last = file.substr(at + 4, 4) == "IEND";
        at += kAroundData + BigEndian(file.substr(at, 4));
        if (is_last) return at <= file.size();
    }
    return false;
}

// As the head of a PNG or JPEG says; 0 for what is neither. Heads that the decoders would read in another way
// count as neither: behind one size, another could hide.
uint64_t PixelsOf(std::string_view file) {
    if (file.starts_with("\x89PNG") && file.size() >= 24 && file.substr(12, 4) == "IHDR" && IsWholePng(file))
        return BigEndian(file.substr(16, 4)) * BigEndian(file.substr(20, 4));
    if (!file.starts_with("\xFF\xD8")) return 0;
    for (size_t at = 2; at + 9 <= file.size() && file[at] == '\xFF';) {
        const int marker = static_cast<uint8_t>(file[at + 1]);
        const bool has_length = marker >= 0xC0 && (marker < 0xD0 || marker > 0xD9);
        if (!has_length) return 0;
        const bool is_frame = marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (is_frame) return BigEndian(file.substr(at + 5, 2)) * BigEndian(file.substr(at + 7, 2));
        const bool is_padding = marker == 0xFF;
        at += is_padding ? 1 : 2 + BigEndian(file.substr(at + 2, 2));
    }
    return 0;
}

// Each scan of a JPEG goes over all pixels. Drawing programs write ten; with thousands, a small file takes
// many seconds.
bool HasTooManyScans(std::string_view file) {
    constexpr int kMostScans = 50;
    int scans = 0;
    for (size_t at = 0; (at = file.find("\xFF\xDA", at)) != file.npos; at += 2) ++scans;
    return file.starts_with("\xFF\xD8") && scans > kMostScans;
}

// How much each pixel of a row counts for one pixel of the row's new length: a triangle that is wide enough
// to miss nothing when the row shrinks.
struct Weights {
    int first = 0;
    std::vector<float> parts;
};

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
        for (float& part : weights.parts) part /= sum;
    }
    return all;
}

}  // namespace

Picture::Picture(int width, int height)
    : width_(std::max(width, 0)),
      height_(std::max(height, 0)),
      pixels_(static_cast<size_t>(width_) * height_) {}

std::optional<Picture> Picture::Decode(std::string_view bytes, int64_t most_pixels) {
    const uint64_t pixels = PixelsOf(bytes);
    if (pixels == 0 || pixels > static_cast<uint64_t>(most_pixels) || HasTooManyScans(bytes)) return {};
    const SurfacePtr surface(
        IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
    if (!surface) return {};
    Picture picture = FromSurface(surface.get());
    if (picture.Empty()) return {};
    return picture;
}

std::optional<Picture> Picture::DecodeSvg(std::string_view text, int width, int height) {
    SDL_RWops* in = SDL_RWFromConstMem(text.data(), static_cast<int>(text.size()));
    const SurfacePtr surface(IMG_LoadSizedSVG_RW(in, width, height));
    SDL_RWclose(in);
    if (!surface) return {};
    return FromSurface(surface.get());
}

std::optional<Picture> Picture::Load(const std::filesystem::path& file) {
    const std::optional<std::string> bytes = ReadFile(file);
    return bytes ? Decode(*bytes) : std::nullopt;
}

std::string Picture::EncodePng() const {
    const SurfacePtr surface = ToSurface(*this);
    return Written([&](SDL_RWops* out) { IMG_SavePNG_RW(surface.get(), out, 0); });
}

std::string Picture::EncodeJpeg(int quality) const {
    const SurfacePtr surface = ToSurface(*this);
    return Written([&](SDL_RWops* out) { IMG_SaveJPG_RW(surface.get(), out, 0, quality); });
}

bool Picture::SavePng(const std::filesystem::path& file) const {
    const std::string bytes = EncodePng();
    return !bytes.empty() && WriteFile(file, bytes);
}

Color Picture::Pixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return {0, 0, 0, 0};
    return Unpack(Row(y)[x]);
}

void Picture::SetPixel(int x, int y, Color color) {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return;
    Row(y)[x] = Pack(color);
}

Picture Picture::Cropped(int x, int y, int width, int height) const {
    Picture result(width, height);
    result.Paste(*this, -x, -y);
    return result;
}

void Picture::Paste(const Picture& other, int x, int y) {
    const int left = std::max(0, x), right = std::min(width_, x + other.width_);
    for (int row = std::max(0, y); row < std::min(height_, y + other.height_); ++row) {
        const uint32_t* from = other.Row(row - y) - x;
        uint32_t* to = Row(row);
        for (int i = left; i < right; ++i) to[i] = Over(from[i], to[i]);
    }
}

Picture Picture::Resampled(int width, int height) const {
    if (width == width_ && height == height_) return *this;
    Picture result(width, height);
    if (Empty() || result.Empty()) return result;
    const std::vector<Weights> columns = ResampleWeights(width_, width);
    const std::vector<Weights> rows = ResampleWeights(height_, height);

    std::vector<Channels> mixed(width_);  // a row of the new height and the old width
    for (int y = 0; y < height; ++y) {
        std::fill(mixed.begin(), mixed.end(), Channels{});
        int row = rows[y].first;
        for (const float part : rows[y].parts) {
            const uint32_t* from = Row(row++);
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
        const float light = 0.3f * color[0] + 0.59f * color[1] + 0.11f * color[2];
        pixel = ToPixel(Channels{light, light, light, color[3]});
    }
    return result;
}

}  // namespace engine
