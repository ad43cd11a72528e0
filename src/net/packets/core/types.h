#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The protocol's words for what travels. A member's type says how it goes on the wire.
namespace packets {

using int8 = std::int8_t;
using int16 = std::int16_t;
using int32 = std::int32_t;
using int64 = std::int64_t;
using uint8 = std::uint8_t;
using uint16 = std::uint16_t;
using uint32 = std::uint32_t;
using uint64 = std::uint64_t;
using float64 = double;

using wstring = std::string;  // UTF-8

// Travels as ASCII, with a question mark for every other character. Everywhere else it is a std::string.
struct string : std::string {
    using std::string::string;
    string() = default;
    string(std::string text) : std::string(std::move(text)) {}
};

template <class T>
using List = std::vector<T>;  // a uint16 count, then the elements

}  // namespace packets
