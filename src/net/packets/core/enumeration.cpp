#include "net/packets/core/enumeration.h"

#include <charconv>
#include <mutex>
#include <unordered_map>

#include "engine/data/text.h"

namespace packets {
namespace {

std::optional<std::int64_t> Number(std::string_view text) {
    std::int64_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

// "none = 0, gold = 11, silver"
EnumMembers Parse(std::string_view text) {
    EnumMembers members;
    std::int64_t next = 0;
    while (!text.empty()) {
        const std::string_view member = text.substr(0, text.find(','));
        text.remove_prefix(std::min(text.size(), member.size() + 1));
        const size_t sign = member.find('=');
        if (sign != member.npos) next = Number(engine::Trim(member.substr(sign + 1))).value();
        members.emplace_back(engine::Trim(member.substr(0, sign)), next++);
    }
    return members;
}

}  // namespace

const EnumMembers& MembersOf(const char* members_text) {
    static std::mutex mutex;
    static std::unordered_map<const char*, EnumMembers> all;
    const std::lock_guard lock(mutex);
    const auto [entry, added] = all.try_emplace(members_text);
    if (added) entry->second = Parse(members_text);
    return entry->second;
}

std::string EnumToText(const char* members_text, std::int64_t value) {
    for (const auto& [name, number] : MembersOf(members_text)) {
        if (number == value) return name;
    }
    return std::to_string(value);
}

std::optional<std::int64_t> EnumFromText(const char* members_text, std::string_view text,
                                         LetterCase letters) {
    for (const auto& [name, number] : MembersOf(members_text)) {
        if (name == text) return number;
        if (letters == LetterCase::kIgnored && engine::EqualIgnoringCase(name, text)) return number;
    }
    return Number(text);
}

}  // namespace packets
