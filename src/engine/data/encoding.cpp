/*
 * Turns bytes into Base64, hex and percent-encoded text and back, without shared state. The Base64
 * and hex decoders look up each letter in the table that the encoders write from, get -1 for a
 * stranger and then drop the whole result. UrlDecode leans on FromHex for its digits but keeps
 * what it can't read.
 */
#include "engine/data/encoding.h"

#include <fmt/format.h>

namespace engine {
namespace {

constexpr std::string_view kBase64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr std::string_view kHex = "0123456789abcdef";

// The two letters of the URL alphabet are mapped first, so one table serves both kinds, even mixed
// in one text.
int Base64Value(char letter) {
    if (letter == '-') letter = '+';
    if (letter == '_') letter = '/';
    size_t value = kBase64.find(letter);
    return value == kBase64.npos ? -1 : static_cast<int>(value);
}

int HexValue(char letter) {
    if (letter >= 'A' && letter <= 'F') letter = static_cast<char>(letter - 'A' + 'a');
    size_t value = kHex.find(letter);
    return value == kHex.npos ? -1 : static_cast<int>(value);
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
    std::string text;
    // Rounds up to whole groups: 4 bytes give 6 / 3 * 4 = 8 letters.
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t at = 0; at < bytes.size(); at += 3) {
        uint32_t group = 0;
        for (size_t i = 0; i < 3; ++i) {
            // Bytes missing at the end count as zero, so the last group has its 24 bits as well.
            // The cast keeps a byte from 0x80 on from spreading its sign over the others.
            group = group << 8 | (at + i < bytes.size() ? static_cast<uint8_t>(bytes[at + i]) : 0u);
        }
        // So many bytes need one letter more than that; the rest is padding. "M" is 0x4D0000, its
        // first two letters are 19 and 16, which makes "TQ==".
        size_t letters = std::min<size_t>(bytes.size() - at, 3) + 1;
        for (size_t i = 0; i < 4; ++i) text += i < letters ? kBase64[group >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::string ToBase64Url(std::string_view bytes) {
    std::string text = ToBase64(bytes);
    std::replace(text.begin(), text.end(), '+', '-');
    std::replace(text.begin(), text.end(), '/', '_');
    std::erase(text, '=');
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t bits = 0;
    size_t letters = 0, padding = 0;
    for (char letter : text) {
        if (letter == ' ' || letter == '\t' || letter == '\r' || letter == '\n') continue;
        if (letter == '=') {
            ++padding;
            continue;
        }
        int value = Base64Value(letter);
        // Padding may only be followed by more padding or blanks.
        if (value < 0 || padding > 0) return {};
        // Never cleared: old bits move out at the top, and the cast below keeps just the lowest
        // eight.
        bits = bits << 6 | static_cast<uint32_t>(value);
        size_t place = ++letters % 4;
        // The first letter of a group has only six bits, too few for a byte. The second, third and
        // fourth each complete one, with 4, 2 and 0 bits left over: "TQ" is 19 << 6 | 16 = 1232,
        // and 1232 >> 4 is 77, "M".
        if (place != 1) bytes += static_cast<char>(bits >> (place == 0 ? 0 : 8 - 2 * place));
    }
    bool whole = padding == 0 || (letters + padding) % 4 == 0;
    // A single letter left over holds no byte. Padding may be absent, but if there is some it must
    // fill the group: "TQ" and "TQ==" pass, "TQ=" doesn't.
    if (letters % 4 == 1 || padding > 2 || !whole) return {};
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    std::string text;
    for (char byte : bytes) {
        // Without the cast a byte from 0x80 on would be a negative index where char is signed.
        text += kHex[static_cast<uint8_t>(byte) >> 4];
        text += kHex[static_cast<uint8_t>(byte) & 15];
    }
    return text;
}

std::optional<std::string> FromHex(std::string_view text) {
    // Also guarantees that text[at + 1] exists in the loop.
    if (text.size() % 2 != 0) return {};
    std::string bytes;
    for (size_t at = 0; at < text.size(); at += 2) {
        int high = HexValue(text[at]), low = HexValue(text[at + 1]);
        if (high < 0 || low < 0) return {};
        bytes += static_cast<char>(high << 4 | low);
    }
    return bytes;
}

std::string UrlEncode(std::string_view text) {
    std::string encoded;
    for (char letter : text) {
        // std::isalnum is undefined for negative values, hence the cast.
        bool plain = std::isalnum(static_cast<unsigned char>(letter)) ||
                     std::string_view("-._~").find(letter) != std::string_view::npos;
        if (plain)
            encoded += letter;
        else
            encoded += fmt::format("%{:02X}", static_cast<uint8_t>(letter));
    }
    return encoded;
}

std::string UrlDecode(std::string_view text) {
    std::string decoded;
    while (!text.empty()) {
        // "%41" gives "A". In "%zz" only the % is taken over here, and the next rounds copy the
        // rest.
        const auto byte = text.size() >= 3 && text[0] == '%' ? FromHex(text.substr(1, 2)) : std::nullopt;
        decoded += byte.value_or(std::string(1, text[0]));
        // What was decoded is not looked at again: "%2541" becomes "%41", not "A".
        text.remove_prefix(byte ? 3 : 1);
    }
    return decoded;
}

}  // namespace engine
