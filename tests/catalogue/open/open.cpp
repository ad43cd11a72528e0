#include <nlohmann/json.hpp>

#include "tests/catalogue/catalogue.h"
#include "tests/open_ends/find/open_ends.h"

// The open ends that are still to be built: the section "open". One that no list has is of no feature.
namespace open_ends {
namespace {

const catalogue::Section open("open", [] {
    std::map<End, Listed> listed;
    for (const Listed& line : ReadLists()) listed[line.end] = line;
    auto list = nlohmann::ordered_json::array();
    for (const End& end : Find()) {
        const Listed& line = listed[end];
        if (line.reason.empty())
            list.push_back({{"kind", end.kind}, {"name", end.name}, {"feature", line.feature}});
    }
    return list;
});

}  // namespace
}  // namespace open_ends
