#include "engine/platform/gallery.h"

#include "engine/base/files.h"
#include "engine/content/background.h"

namespace engine {
namespace {

constexpr std::uintmax_t kMostBytes = 32 << 20;
constexpr int64_t kMostPixels = 64'000'000;

Picture Square(const Picture& picture, int side) {
    const int width = picture.Width(), height = picture.Height(), shorter = std::min(width, height);
    return picture.Cropped((width - shorter) / 2, (height - shorter) / 2, shorter, shorter)
        .Resampled(side, side);
}

Picture Fitted(const Picture& picture, int side) {
    const int longer = std::max(picture.Width(), picture.Height());
    if (longer <= side) return picture;
    const auto scaled = [&](int64_t length) { return std::max(1, static_cast<int>(length * side / longer)); };
    return picture.Resampled(scaled(picture.Width()), scaled(picture.Height()));
}

Gallery::Picked Read(const std::filesystem::path& file, Gallery::Size size) {
    std::error_code error;
    const bool small = std::filesystem::file_size(file, error) <= kMostBytes && !error;
    const auto bytes = small ? ReadFile(file) : std::nullopt;
    const auto picture = bytes ? Picture::Decode(*bytes, kMostPixels) : std::nullopt;
    if (!picture) return {.unreadable = true};
    return {size.square ? Square(*picture, size.side) : Fitted(*picture, size.side), file.filename()};
}

}  // namespace

void Gallery::Pick(Size size, std::function<void(const Picked&)> done) {
    PickFile([size, done = std::move(done)](const std::filesystem::path& file) {
        if (file.empty()) return done({});
        const auto picked = std::make_shared<Picked>();
        InBackground([=] { *picked = Read(file, size); }, [=] { done(*picked); });
    });
}

}  // namespace engine
