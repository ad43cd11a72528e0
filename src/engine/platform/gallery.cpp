#include "engine/platform/gallery.h"

#include "engine/base/files.h"

namespace engine {
namespace {

constexpr std::uintmax_t kMostBytes = 32 << 20;
constexpr int64_t kMostPixels = 64'000'000;

int64_t BigEndian(std::string_view bytes) {
    int64_t number = 0;
    for (const char byte : bytes) number = number << 8 | static_cast<uint8_t>(byte);
    return number;
}

// As the head of a PNG or JPEG says; 0 for what is neither.
int64_t PixelsOf(std::string_view file) {
    if (file.starts_with("\x89PNG") && file.size() >= 24)
        return BigEndian(file.substr(16, 4)) * BigEndian(file.substr(20, 4));
    if (!file.starts_with("\xFF\xD8")) return 0;
    for (size_t at = 2; at + 9 <= file.size() && file[at] == '\xFF';) {
        const int marker = static_cast<uint8_t>(file[at + 1]);
        const bool is_frame = marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (is_frame) return BigEndian(file.substr(at + 5, 2)) * BigEndian(file.substr(at + 7, 2));
        at += 2 + size_t(BigEndian(file.substr(at + 2, 2)));
    }
    return 0;
}

}  // namespace

Picture Gallery::Read(const std::filesystem::path& file) {
    unreadable_ = false;
    if (file.empty()) return {};
    std::error_code error;
    const bool small = std::filesystem::file_size(file, error) <= kMostBytes && !error;
    const auto bytes = small ? ReadFile(file) : std::nullopt;
    const int64_t pixels = bytes ? PixelsOf(*bytes) : 0;
    const auto picture = pixels > 0 && pixels <= kMostPixels ? Picture::Decode(*bytes) : std::nullopt;
    unreadable_ = !picture || picture->Empty();
    return unreadable_ ? Picture() : *picture;
}

}  // namespace engine
