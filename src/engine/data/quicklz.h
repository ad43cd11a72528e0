// Reads blocks of the QuickLZ format, as final-table replays are packed: levels 1 and 3, and blocks stored as
// they are.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Nothing when the block is damaged, or would grow beyond `most` bytes.
std::optional<std::string> UnpackQuickLz(std::string_view block, size_t most = 64 << 20);

}  // namespace engine
