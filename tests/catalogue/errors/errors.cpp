#include <nlohmann/json.hpp>

#include "app/text/errors.h"
#include "tests/catalogue/catalogue.h"

// How error codes are told: the section "errors". Those without a term aren't.
namespace app {
namespace {

const catalogue::Section errors("errors", [] {
    nlohmann::ordered_json list = nlohmann::ordered_json::array();
    for (const auto& [code, term] : ErrorRows()) {
        list.push_back({{"code", code}});
        if (!term.empty()) list.back()["term"] = term;
    }
    return list;
});

}  // namespace
}  // namespace app
