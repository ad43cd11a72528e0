#pragma once

#include <string>
#include <string_view>

#include "engine/data/text.h"
#include "net/packets/core/enumeration.h"
#include "net/packets/core/json.h"

namespace app {

// Gives a list a name, so that it can be stored as JSON: {"target":[3,5,8]}.
//
//     StoredPreferences().SetText(key, packets::ToJsonText(Serialization<int32>{numbers}));
template <class T>
struct Serialization {
    packets::List<T> target;
    FIELDS(target)

    // Empty when the text is none of these.
    static packets::List<T> ToList(std::string_view text) {
        const auto json = text.empty() ? std::nullopt : engine::ParseJson(text, "a stored list");
        auto list = json ? packets::FromJson<Serialization>(*json) : std::nullopt;
        return list ? std::move(list->target) : packets::List<T>();
    }
};

// The member of that name, in any letter case.
template <class Enum>
std::optional<Enum> ParseEnum(std::string_view name) {
    for (const auto& [member, value] : packets::MembersOf(MembersText(Enum{})))
        if (engine::EqualIgnoringCase(member, name)) return Enum(value);
    return {};
}

}  // namespace app
