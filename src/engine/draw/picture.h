// Pixels in memory: decoded pictures, screenshots, and what shapes and letters are rasterised into.
#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"

namespace engine {

class Picture {
public:
    Picture() = default;
    Picture(int width, int height);  // transparent

    // A PNG or JPEG, as their first bytes say. Nothing when they are neither, have more pixels, or would take
    // a second of work: a few bytes can ask for gigabytes and hours.
    static std::optional<Picture> Decode(std::string_view bytes, int64_t most_pixels = 16'000'000);
    // As large as fits into the size, in the drawing's own proportions.
    static std::optional<Picture> DecodeSvg(std::string_view text, int width, int height);
    static std::optional<Picture> Load(const std::filesystem::path& file);

    std::string EncodePng() const;
    std::string EncodeJpeg(int quality = 90) const;
    bool SavePng(const std::filesystem::path& file) const;

    int Width() const { return width_; }
    int Height() const { return height_; }
    bool Empty() const { return pixels_.empty(); }

    Color Pixel(int x, int y) const;  // transparent outside
    void SetPixel(int x, int y, Color color);

    Picture Cropped(int x, int y, int width, int height) const;  // what lies outside is transparent
    Picture Resampled(int width, int height) const;
    Picture Grey() const;
    // Puts another picture over this one.
    void Paste(const Picture& other, int x, int y);

    // Rows without gaps; each pixel 0xAABBGGRR with its colours multiplied by its alpha.
    const uint32_t* Row(int y) const { return pixels_.data() + static_cast<size_t>(y) * width_; }
    uint32_t* Row(int y) { return pixels_.data() + static_cast<size_t>(y) * width_; }

private:
    int width_ = 0;
    int height_ = 0;
    std::vector<uint32_t> pixels_;
};

// A picture made for a place: where it lies, seen from there.
struct Raster {
    Picture picture;
    int left = 0;
    int top = 0;
};

}  // namespace engine
