/*
 * Seals a text for its place with the key for writing, and opens it by trying each key for
 * reading.
 */
#include "engine/store/protected_text.h"

#include "engine/base/crypto.h"
#include "engine/data/encoding.h"
#include "engine/store/device_keys.h"

namespace engine {

std::optional<std::string> Protect(std::string_view place, std::string_view plain) {
    const auto key = DeviceKeys::ForWriting();
    if (!key) return {};
    return ToBase64(Seal(*key, place, plain));
}

std::optional<std::string> Unprotect(std::string_view place, std::string_view text) {
    const auto sealed = FromBase64(text);
    if (!sealed) return {};
    // The key for writing can change, so a text may need another than the present one.
    for (const std::string& key : DeviceKeys::ForReading()) {
        if (auto plain = Unseal(key, place, *sealed)) return plain;
    }
    return {};
}

}  // namespace engine
