#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

// The text as a square QR code with a light border: `size` rows of `size` pixels, 0xFF000000 or 0xFFFFFFFF
// each. Empty when the text is empty, too long for a code, or when the picture is too small for it.
std::vector<uint32_t> QrCodePixels(std::string_view text, int size);

}  // namespace engine
