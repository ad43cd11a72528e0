// Bytes as text. What can't be decoded answers nothing.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string ToBase64(std::string_view bytes);
std::string ToBase64Url(std::string_view bytes);  // for addresses: - and _ in place of + and /, no padding

// Reads both kinds, and skips blanks and line ends.
std::optional<std::string> FromBase64(std::string_view text);

std::string ToHex(std::string_view bytes);  // in small letters
std::optional<std::string> FromHex(std::string_view text);

// Letters, digits and -._~ stay; everything else becomes %XX.
std::string UrlEncode(std::string_view text);
// Never fails: a % without its two digits stays. So does a +, which only forms write for a blank.
std::string UrlDecode(std::string_view text);

}  // namespace engine
