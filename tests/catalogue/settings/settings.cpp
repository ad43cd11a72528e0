/*
 * Lists each setting with its key, its type, the value that stands in when it is missing, and its
 * limits; a limit that doesn't exist is written as null.
 */
#include <nlohmann/json.hpp>

#include "app/settings/setting_members.h"
#include "tests/catalogue/catalogue.h"

// The members of the settings document: the section "settings".
namespace app {
namespace {

using engine::Json;

const catalogue::Section settings("settings", [] {
    constexpr const char* kKinds[] = {"flag", "number", "text"};
    Json list = Json::array();
    for (const SettingMember& member : SettingMember::All()) {
        // A flag is told as a number from 0 to 1, whatever its own max says. The other kinds have
        // no lower limit.
        const bool flag = member.kind == SettingMember::Kind::Flag;
        const std::optional<int> max = flag ? 1 : member.max;
        list.push_back({{"key", member.key},
                        {"type", kKinds[size_t(member.kind)]},
                        {"missing", member.missing},
                        {"min", flag ? Json(0) : Json()},
                        {"max", max ? Json(*max) : Json()}});
    }
    return list;
});

}  // namespace
}  // namespace app
