#include "engine/data/csv.h"

namespace engine {
namespace {

// Takes one field, up to its separator or line end.
std::string TakeField(std::string_view& rest, char separator) {
    std::string field;
    bool quoted = false;
    for (bool first = true; !rest.empty(); first = false, rest.remove_prefix(1)) {
        char letter = rest[0];
        if (letter == '"' && (quoted || first)) {
            bool doubled = quoted && rest.size() > 1 && rest[1] == '"';
            if (!doubled) {
                quoted = !quoted;
                continue;
            }
            rest.remove_prefix(1);
        } else if (!quoted && (letter == separator || letter == '\n' || letter == '\r')) {
            break;
        }
        field += letter;
    }
    return field;
}

}  // namespace

CsvRows ReadCsv(std::string_view text, char separator) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    CsvRows rows;
    while (!text.empty()) {
        if (text[0] == '\n' || text[0] == '\r') {
            text.remove_prefix(1);
            continue;
        }
        auto& row = rows.emplace_back();
        row.push_back(TakeField(text, separator));
        while (text.starts_with(separator)) {
            text.remove_prefix(1);
            row.push_back(TakeField(text, separator));
        }
    }
    return rows;
}

}  // namespace engine
