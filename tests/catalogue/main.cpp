/*
 * Collects the sections that register themselves while static objects are constructed, and writes
 * them into one JSON object in the file given. The exit code is 2 for wrong arguments and 1 when
 * writing fails.
 */
#include <fmt/core.h>

#include <cstdio>
#include <nlohmann/json.hpp>

#include "tests/catalogue/catalogue.h"

namespace catalogue {
namespace {

std::map<std::string, std::function<nlohmann::ordered_json()>>& Sections() {
    // Made at first use, because sections in other source files may register before any global of
    // this one is constructed.
    static std::map<std::string, std::function<nlohmann::ordered_json()>> all;
    return all;
}

}  // namespace

Section::Section(std::string name, std::function<nlohmann::ordered_json()> write) {
    Sections().emplace(std::move(name), std::move(write));
}

}  // namespace catalogue

int main(int argc, char** argv) {
    const std::string_view file_name = argc == 2 ? argv[1] : "";
    if (file_name == "--help") {
        fmt::print("Usage: catalogue FILE.json\n\nWrites what the code declares into that file.\n");
        return 0;
    }
    if (file_name.empty() || file_name.starts_with("-")) {
        fmt::print(stderr, "catalogue: give the file to write\n");
        return 2;
    }
    nlohmann::ordered_json all;
    // All sections are made before the file is opened, so one that throws leaves an earlier file
    // as it was.
    for (const auto& [name, write] : catalogue::Sections()) all[name] = write();
    std::FILE* file = std::fopen(argv[1], "w");
    if (!file) {
        fmt::print(stderr, "catalogue: can't write {}\n", argv[1]);
        return 1;
    }
    fmt::print(file, "{}\n", all.dump(1));
    // Buffered text may only reach the disk here, so closing can fail as well.
    return std::fclose(file) == 0 ? 0 : 1;
}
