#include "engine/content/terms.h"

#include <algorithm>
#include <functional>
#include <map>
#include <vector>

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace engine {
namespace {

constexpr size_t kEnglish = 0;
constexpr std::string_view kBlank = "^blank";

using Texts = std::array<std::string, Terms::kLanguages.size()>;

struct Table {
    std::map<std::string, Texts, std::less<>> terms;
    size_t language = kEnglish;
    Event<> changed;
};

struct Row {
    std::vector<std::string> cells;
    int line = 1;  // where it begins: quoted cells may go over several
    bool closed = true;
};

// Takes one row off the text. Cells with commas, quotes or line ends stand in quotes, their own quotes twice.
Row TakeRow(std::string_view& rest, int& line) {
    Row row{{""}, line, true};
    bool quoted = false;
    while (!rest.empty()) {
        const char c = rest.front();
        rest.remove_prefix(1);
        if (c == '\n') ++line;
        if (c == '"' && quoted && rest.starts_with('"')) {
            row.cells.back() += '"';
            rest.remove_prefix(1);
        } else if (c == '"' && (quoted || row.cells.back().empty())) {
            quoted = !quoted;
        } else if (quoted) {
            row.cells.back() += c;
        } else if (c == '\n') {
            break;
        } else if (c == ',') {
            row.cells.emplace_back();
        } else if (c != '\r') {
            row.cells.back() += c;
        }
    }
    row.closed = !quoted;
    return row;
}

// What each column holds: a language's place, or one of these.
constexpr size_t kKey = 100, kOther = 101;

size_t FindLanguage(std::string_view name_or_code) {
    const auto& all = Terms::kLanguages;
    return std::find_if(all.begin(), all.end(),
                        [&](const Language& l) { return l.name == name_or_code || l.code == name_or_code; }) -
           all.begin();
}

std::vector<size_t> ReadHeader(const Row& row) {
    std::vector<size_t> columns;
    for (const std::string& cell : row.cells) {
        const size_t language = FindLanguage(cell);
        const bool key = cell == "key" || cell == "Key";
        columns.push_back(key ? kKey : language < Terms::kLanguages.size() ? language : kOther);
    }
    return columns;
}

// What makes a row useless, if anything does.
const char* Fault(const Row& row, size_t columns, size_t key) {
    if (!row.closed) return "a quote isn't closed";
    if (row.cells.size() > columns) return "more cells than columns";
    return row.cells.size() <= key || row.cells[key].empty() ? "no key" : nullptr;
}

bool MergeInto(Table& table, std::string_view csv, std::string_view source) {
    if (csv.starts_with("\xEF\xBB\xBF")) csv.remove_prefix(3);
    int line = 1;
    const std::vector<size_t> columns = ReadHeader(TakeRow(csv, line));
    const size_t key = std::find(columns.begin(), columns.end(), kKey) - columns.begin();
    if (key == columns.size()) {
        LogError("{}:1: no column is called \"key\"", source);
        return false;
    }
    bool whole = true;
    while (!csv.empty()) {
        const std::string_view from_here = csv;
        const Row row = TakeRow(csv, line);
        if (row.cells.size() == 1 && row.cells[0].empty()) continue;
        if (const char* fault = Fault(row, columns.size(), key)) {
            LogError("{}:{}: {}", source, row.line, fault);
            whole = false;
            if (row.closed) continue;
            // The quote swallowed all that follows; that is read without it.
            csv = from_here.substr(std::min(from_here.find('\n'), from_here.size() - 1) + 1);
            line = row.line + 1;
            continue;
        }
        Texts& texts = table.terms[row.cells[key]];
        for (size_t i = 0; i < row.cells.size(); ++i)
            if (columns[i] < texts.size()) texts[columns[i]] = row.cells[i];
    }
    return whole;
}

bool MergeFileInto(Table& table, const std::filesystem::path& file) {
    const std::optional<std::string> csv = ReadFile(file);
    if (csv) return MergeInto(table, *csv, file.string());
    LogError("{}: can't be read", file.string());
    return false;
}

// The first question loads what comes with the program.
Table& TheTable() {
    static Table& table = *[] {
        auto* loaded = new Table;
        std::error_code missing;
        std::vector<std::filesystem::path> files;
        for (const auto& entry : std::filesystem::directory_iterator(ContentFolder() / "terms", missing))
            if (entry.path().extension() == ".csv") files.push_back(entry.path());
        std::sort(files.begin(), files.end());
        for (const auto& file : files) MergeFileInto(*loaded, file);
        return loaded;
    }();
    return table;
}

}  // namespace

const Language& Terms::Current() { return kLanguages[CurrentIndex()]; }
size_t Terms::CurrentIndex() { return TheTable().language; }

bool Terms::SetLanguage(std::string_view name_or_code) {
    const size_t language = FindLanguage(name_or_code);
    if (language == kLanguages.size()) return false;
    if (std::exchange(TheTable().language, language) != language) Changed().Raise();
    return true;
}

std::string Terms::Text(std::string_view term) {
    const Table& table = TheTable();
    const auto found = table.terms.find(term);
    std::string_view text = term;
    if (found != table.terms.end()) {
        const Texts& texts = found->second;
        if (!texts[kEnglish].empty()) text = texts[kEnglish];
        if (!texts[table.language].empty()) text = texts[table.language];
    }
    return std::string(text == kBlank ? "" : text);
}

std::optional<std::string> Terms::Find(std::string_view term) {
    const Table& table = TheTable();
    const auto found = table.terms.find(term);
    if (found == table.terms.end()) return std::nullopt;
    return found->second[table.language];
}

bool Terms::Merge(std::string_view csv, std::string_view source) {
    const bool whole = MergeInto(TheTable(), csv, source);
    Changed().Raise();
    return whole;
}

bool Terms::MergeFile(const std::filesystem::path& file) {
    const bool whole = MergeFileInto(TheTable(), file);
    Changed().Raise();
    return whole;
}

Event<>& Terms::Changed() { return TheTable().changed; }

}  // namespace engine
