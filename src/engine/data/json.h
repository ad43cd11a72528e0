// JSON values. Typed records declare their members with the packets (net/packets/core); this is what they are
// made of, and what reads a single value here and there.
#pragma once
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

using Json = nlohmann::ordered_json;  // members keep their order

// Nothing when the text is no JSON. The log then names `source` (a file, an address) and the line. A
// character that somebody has cut in half comes out as U+FFFD.
std::optional<Json> ParseJson(std::string_view text, std::string_view source);
// The same without a word in the log, which would quote the text: for what may hold secrets, and for what
// need not be JSON. Then the answer `is_discarded()`.
Json ReadJson(std::string_view text);

// Compact, or with an indent of so many blanks. Bytes that are no UTF-8 are replaced.
std::string JsonText(const Json& value, int indent = -1);

// Takes the value when it has exactly the target's type: "0" is no number, 1 no bool, 300 no uint8_t.
// Otherwise the target stays as it was, and the answer is false.
template <class Target>
bool TakeJson(const Json& value, Target& target);

// The same for a member of an object. One that is absent or null keeps the target's value and counts as
// taken.
template <class Target>
bool TakeMember(const Json& object, std::string_view name, Target& target) {
    if (!object.is_object()) return false;
    auto member = object.find(name);
    return member == object.end() || member->is_null() || TakeJson(*member, target);
}

// Any member as text: a text as it is, null and an absent one empty, everything else as JSON writes it.
std::string MemberText(const Json& object, std::string_view name);

template <class Target>
bool TakeJson(const Json& value, Target& target) {
    if constexpr (std::is_same_v<Target, bool>) {
        if (!value.is_boolean()) return false;
        target = value.get<bool>();
    } else if constexpr (std::is_enum_v<Target>) {
        std::underlying_type_t<Target> number{};
        if (!TakeJson(value, number)) return false;
        target = static_cast<Target>(number);
    } else if constexpr (std::is_integral_v<Target>) {
        if (!value.is_number_integer()) return false;
        bool fits = value.is_number_unsigned() ? std::in_range<Target>(value.get<uint64_t>())
                                               : std::in_range<Target>(value.get<int64_t>());
        if (!fits) return false;
        target = value.get<Target>();
    } else if constexpr (std::is_floating_point_v<Target>) {
        if (!value.is_number()) return false;
        target = value.get<Target>();
    } else {
        static_assert(std::is_same_v<Target, std::string>,
                      "records and lists are read by their declarations");
        if (!value.is_string()) return false;
        target = value.get_ref<const std::string&>();
    }
    return true;
}

}  // namespace engine
