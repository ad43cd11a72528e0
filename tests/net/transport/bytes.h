/*
 * Turns hex text into bytes and back, so that tests can state packets as text.
 */
#pragma once

#include <fmt/format.h>

#include "net/transport/pk_encoder.h"

namespace transport {

// Blanks may stand between the bytes.
inline ByteList FromHex(std::string_view text) {
    const std::string digits = [&] {
        std::string result(text);
        std::erase(result, ' ');
        return result;
    }();
    ByteList bytes;
    // An odd digit at the end is dropped: "0a1" gives the one byte 0A.
    for (size_t i = 0; i + 1 < digits.size(); i += 2) {
        bytes.push_back(uint8_t(std::stoi(digits.substr(i, 2), nullptr, 16)));
    }
    return bytes;
}

inline std::string ToHex(Bytes bytes) { return fmt::format("{:02x}", fmt::join(bytes, "")); }

}  // namespace transport
