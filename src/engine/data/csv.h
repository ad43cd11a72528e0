// Comma-separated values. A cell in quotes may hold separators, line ends and doubled quotes.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct CsvRow {
    std::vector<std::string> cells;
    int line = 1;        // where it begins: quoted cells may go over several
    bool closed = true;  // false: a quote has no end, and the row is only its first line
};

// Row by row, for those who report mistakes with their line. Empty lines are left out.
class CsvReader {
public:
    explicit CsvReader(std::string_view text, char separator = ',');
    std::optional<CsvRow> Next();

private:
    CsvRow TakeRow(std::string_view& text) const;

    std::string_view rest_;
    char separator_;
    int line_ = 1;
};

using CsvRows = std::vector<std::vector<std::string>>;
CsvRows ReadCsv(std::string_view text, char separator = ',');

}  // namespace engine
