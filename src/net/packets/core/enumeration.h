#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Declares an enumeration together with the names of its members:
//
//     ENUM(_e_currency, uint8, none = 0, gold = 11, tq_chip = 12)
//     FLAGS(_e_select_flag, uint32, CO_BTN_ANTE = 1, CO_BTN_SMALL = 2)     the same, with | & ~ and Has
//
// Inside a packet or record it is NESTED_ENUM. Values are plain numbers; a member without one follows the
// member before it.
#define ENUM(NAME, TYPE, ...)               \
    enum class NAME : TYPE { __VA_ARGS__ }; \
    constexpr const char* MembersText(NAME) { return #__VA_ARGS__; }

#define NESTED_ENUM(NAME, TYPE, ...)        \
    enum class NAME : TYPE { __VA_ARGS__ }; \
    friend constexpr const char* MembersText(NAME) { return #__VA_ARGS__; }

#define FLAGS(NAME, TYPE, ...)                                                   \
    ENUM(NAME, TYPE, __VA_ARGS__)                                                \
    constexpr NAME operator|(NAME a, NAME b) { return NAME(TYPE(a) | TYPE(b)); } \
    constexpr NAME operator&(NAME a, NAME b) { return NAME(TYPE(a) & TYPE(b)); } \
    constexpr NAME operator~(NAME a) { return NAME(~TYPE(a)); }                  \
    constexpr NAME& operator|=(NAME& a, NAME b) { return a = a | b; }            \
    constexpr NAME& operator&=(NAME& a, NAME b) { return a = a & b; }            \
    constexpr bool Has(NAME value, NAME any_of) { return (value & any_of) != NAME(0); }

namespace packets {

enum class LetterCase { kCounts, kIgnored };

using EnumMembers = std::vector<std::pair<std::string, std::int64_t>>;  // in the order of declaration

const EnumMembers& MembersOf(const char* members_text);
std::string EnumToText(const char* members_text, std::int64_t value);
std::optional<std::int64_t> EnumFromText(const char* members_text, std::string_view text, LetterCase letters);

// The first name of the value, or its number where it has none.
template <class Enum>
requires std::is_enum_v<Enum> std::string ToText(Enum value) {
    return EnumToText(MembersText(value), std::int64_t(value));
}

// A member's name, or any number.
template <class Enum>
std::optional<Enum> FromText(std::string_view text, LetterCase letters = LetterCase::kCounts) {
    const auto value = EnumFromText(MembersText(Enum{}), text, letters);
    return value ? std::optional(Enum(*value)) : std::nullopt;
}

template <class Enum>
bool IsDefined(Enum value) {
    const EnumMembers& members = MembersOf(MembersText(value));
    return std::any_of(members.begin(), members.end(),
                       [value](const auto& member) { return Enum(member.second) == value; });
}

}  // namespace packets
