// Code without widgets.
#pragma once
#include <fmt/format.h>

#include <any>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <random>

#include "optimised.h"

// Never called. It has the templates that nearly every file uses instantiated here, once.
inline void InstantiateForLogic() {
    nlohmann::ordered_json json = {{"text", fmt::format("{}{}{}", 1, 1L, std::string())}};
    json["number"] = nlohmann::ordered_json::parse(json.dump()).value("number", 0);
    std::vector<std::string>().push_back(json.value("text", ""));
    std::vector<int>().push_back(1);
    std::vector<int64_t>().push_back(1);
    std::map<std::string, std::string>()["key"];
}
