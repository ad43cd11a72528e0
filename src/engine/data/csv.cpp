/*
 * Splits text into rows of cells in one pass. Next skips line ends, lets TakeRow read from a copy
 * of the remaining view, and moves on only when it knows how much the row took. ReadCsv collects
 * the cells alone. The reader keeps just a view, so the text must outlive it.
 */
#include "engine/data/csv.h"

#include <algorithm>

namespace engine {

CsvReader::CsvReader(std::string_view text, char separator) : rest_(text), separator_(separator) {
    // A UTF-8 byte order mark would otherwise join the first cell and keep a quote there from
    // opening.
    if (rest_.starts_with("\xEF\xBB\xBF")) rest_.remove_prefix(3);
}

std::optional<CsvRow> CsvReader::Next() {
    for (; rest_.starts_with('\n') || rest_.starts_with('\r'); rest_.remove_prefix(1))
        line_ += rest_[0] == '\n';
    if (rest_.empty()) return {};

    std::string_view after = rest_;
    CsvRow row = TakeRow(after);
    if (!row.closed) {  // the quote would swallow all the rows that follow
        // Without a line end, this is all that remains.
        std::string_view first_line = rest_.substr(0, std::min(rest_.find('\n'), rest_.size() - 1) + 1);
        after = rest_.substr(first_line.size());
        row = TakeRow(first_line);
        row.closed = false;
    }
    line_ += static_cast<int>(std::count(rest_.begin(), rest_.end() - after.size(), '\n'));
    rest_ = after;
    return row;
}

// Up to the line end, which stays.
CsvRow CsvReader::TakeRow(std::string_view& text) const {
    CsvRow row{{""}, line_};
    bool quoted = false;
    for (; !text.empty(); text.remove_prefix(1)) {
        const char letter = text[0];
        std::string& cell = row.cells.back();
        // Must come before the closing quote's case: "a""b" in quotes yields a"b.
        if (quoted && text.starts_with("\"\"")) {
            cell += letter;
            text.remove_prefix(1);
        } else if (letter == '"' && (quoted || cell.empty())) {
            // Inside an unquoted cell that has begun, as in 5" pipe, a quote is an ordinary
            // letter.
            quoted = !quoted;
        } else if (!quoted && (letter == '\n' || letter == '\r')) {
            break;
        } else if (!quoted && letter == separator_) {
            row.cells.emplace_back();
        } else {
            cell += letter;
        }
    }
    row.closed = !quoted;
    return row;
}

CsvRows ReadCsv(std::string_view text, char separator) {
    CsvRows rows;
    CsvReader reader(text, separator);
    while (std::optional<CsvRow> row = reader.Next()) rows.push_back(std::move(row->cells));
    return rows;
}

}  // namespace engine
