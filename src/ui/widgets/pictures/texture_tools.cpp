#include "ui/widgets/pictures/texture_tools.h"

#include "engine/data/qr_code.h"
#include "engine/draw/pixels.h"

namespace ui {

using engine::Channels;
using engine::Picture;

namespace {

Channels Between(uint32_t a, uint32_t b, float part) {
    const Channels from = engine::ToChannels(a);
    return from + (engine::ToChannels(b) - from) * part;
}

// Where a target's pixel lies in the source, between two of its rows or columns.
struct Place {
    int before, after;
    float part;

    Place(int target, int offset, float scale, int size) {
        const float at = std::clamp(static_cast<float>(offset) + static_cast<float>(target) / scale, 0.f,
                                    static_cast<float>(size - 1));
        before = static_cast<int>(at);
        after = std::min(before + 1, size - 1);
        part = at - static_cast<float>(before);
    }
};

}  // namespace

Picture TextureTools::ResampleAndCrop(const Picture& source, int targetWidth, int targetHeight) {
    if (source.Empty() || targetWidth <= 0 || targetHeight <= 0) return {};
    const auto width = static_cast<float>(source.Width()), height = static_cast<float>(source.Height());
    const auto across = static_cast<float>(targetWidth), down = static_cast<float>(targetHeight);
    const float scale = std::max(across / width, down / height);
    const int left = static_cast<int>((width - across / scale) / 2);
    const int top = static_cast<int>((height - down / scale) / 2);

    std::vector<Place> columns;
    for (int x = 0; x < targetWidth; ++x) columns.emplace_back(x, left, scale, source.Width());
    Picture target(targetWidth, targetHeight);
    for (int y = 0; y < targetHeight; ++y) {
        const Place row(y, top, scale, source.Height());
        const uint32_t *above = source.Row(row.before), *below = source.Row(row.after);
        uint32_t* to = target.Row(y);
        for (const Place& column : columns) {
            const Channels before = Between(above[column.before], below[column.before], row.part);
            const Channels after = Between(above[column.after], below[column.after], row.part);
            *to++ = engine::ToPixel(before + (after - before) * column.part);
        }
    }
    return target;
}

engine::Sprite QRCodeMaker::generateQR(std::string_view text) {
    constexpr int kSize = 256;
    const std::vector<uint32_t> pixels = engine::QrCodePixels(text, kSize);
    if (pixels.empty()) return {};
    Picture picture(kSize, kSize);
    std::copy(pixels.begin(), pixels.end(), picture.Row(0));
    return {"qr", std::move(picture)};
}

}  // namespace ui
