#pragma once

#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>

// What the client's declarations say, written as JSON by ./test --catalogue FILE.
// Each section is filled from the tables themselves:
//
//     static const catalogue::Section wire("wire", [] { return nlohmann::ordered_json{...}; });
namespace catalogue {

struct Section {
    Section(std::string name, std::function<nlohmann::ordered_json()> write);
};

}  // namespace catalogue
