#include "engine/platform/gallery.h"

#include "engine/base/files.h"

namespace engine {
namespace {

constexpr std::uintmax_t kMostBytes = 32 << 20;
constexpr int64_t kMostPixels = 64'000'000;

}  // namespace

Picture Gallery::Read(const std::filesystem::path& file) {
    unreadable_ = false;
    if (file.empty()) return {};
    std::error_code error;
    const bool small = std::filesystem::file_size(file, error) <= kMostBytes && !error;
    const auto bytes = small ? ReadFile(file) : std::nullopt;
    const auto picture = bytes ? Picture::Decode(*bytes, kMostPixels) : std::nullopt;
    unreadable_ = !picture || picture->Empty();
    return unreadable_ ? Picture() : *picture;
}

}  // namespace engine
