#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Rows of fields. A field in quotes may hold separators, line ends and doubled quotes. Empty lines are left
// out.
using CsvRows = std::vector<std::vector<std::string>>;
CsvRows ReadCsv(std::string_view text, char separator = ',');

}  // namespace engine
