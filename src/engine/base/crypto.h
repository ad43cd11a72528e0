// Digests, ciphers and secure random bytes. All may be called from any thread.
// Bytes travel in strings here: `Chars` looks at other buffers as such.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace engine {

inline std::string_view Chars(std::span<const uint8_t> bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::string RandomBytes(size_t count);

// The digest's bytes, not their hexadecimal text.
std::string Sha256(std::string_view data);
std::string Md5(std::string_view data);  // names and manifests only: it protects nothing

// AES-256 in CBC mode with PKCS7 padding; 32 bytes of key, 16 of initialisation vector. Other lengths throw
// std::invalid_argument. Decrypting answers nothing when the padding is wrong.
std::string EncryptAes(std::string_view key, std::string_view iv, std::string_view plain);
std::optional<std::string> DecryptAes(std::string_view key, std::string_view iv, std::string_view cipher);

// AES-256-GCM with a fresh nonce in front: tells on opening whether anybody changed the data, or moved it to
// another `place` (any text that says what the data belongs to).
std::string Seal(std::string_view key, std::string_view place, std::string_view plain);
std::optional<std::string> Unseal(std::string_view key, std::string_view place, std::string_view sealed);

}  // namespace engine
