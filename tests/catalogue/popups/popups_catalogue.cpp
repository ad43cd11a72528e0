/*
 * Lists the popup kinds that are instantiated or always there, with one entry for each opening
 * that belongs to the kind. A kind with two openings therefore appears twice under the same name
 * and number.
 */
#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "tests/catalogue/catalogue.h"
#include "ui/popup/opener.h"

// All kinds of popups, each with the ways to open it: the section "popups".
namespace ui {
namespace {

using Json = nlohmann::ordered_json;

Json Describe(const PopupKind& kind, const PopupOpening& opening) {
    Json keys = Json::object();
    for (const auto& [name, type] : opening.keys) keys[name] = type;
    return {{"name", kind.name},
            {"number", kind.number},
            {"always_new", kind.traits.always_new},
            {"path", opening.path},
            {"keys", keys}};
}

const catalogue::Section popups("popups", [] {
    Json list = Json::array();
    const PopupKind* last = nullptr;
    for (const PopupKind* kind : PopupKind::All()) {
        // Only neighbours are compared, so this relies on equal kinds standing next to each other
        // in All. It comes before the filter, so kinds that aren't listed count too.
        if (last && *last == *kind)
            throw std::runtime_error(fmt::format("{} and {} have the same number", last->name, kind->name));
        last = kind;
        if (!kind->IsInstantiate() && !kind->IsAlways()) continue;
        const size_t before = list.size();
        for (const PopupOpening& opening : PopupOpening::All())
            if (opening.kind == kind) list.push_back(Describe(*kind, opening));
        // A kind that no opening names is still listed once, with a default opening.
        if (list.size() == before) list.push_back(Describe(*kind, {}));
    }
    return list;
});

}  // namespace
}  // namespace ui
