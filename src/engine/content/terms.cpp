/*
 * Keeps one table of terms, with a text for each language, and answers lookups from it. The table
 * is made on first use from the CSV files that come with the program; Merge and MergeFile lay
 * further rows over it by the same path, MergeInto. There the header line becomes a list that says
 * which language each column fills. Changed is raised after the table holds the new language or
 * texts, so listeners can ask for them right away.
 */
#include "engine/content/terms.h"

#include <algorithm>
#include <functional>
#include <map>
#include <vector>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/data/csv.h"
#include "engine/draw/fonts.h"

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

// What each column holds: a language's place, or one of these.
constexpr size_t kKey = 100, kOther = 101;

// An unknown name gives the count of languages, 5, which callers test for.
size_t FindLanguage(std::string_view name_or_code) {
    const auto& all = Terms::kLanguages;
    return std::find_if(all.begin(), all.end(),
                        [&](const Language& l) { return l.name == name_or_code || l.code == name_or_code; }) -
           all.begin();
}

// A header of key, EN, note becomes 100, 0, 101: MergeInto finds the key's column by the 100 and
// takes texts only from columns below 5.
std::vector<size_t> ReadHeader(const CsvRow& row) {
    std::vector<size_t> columns;
    for (const std::string& cell : row.cells) {
        const size_t language = FindLanguage(cell);
        const bool key = cell == "key" || cell == "Key";
        columns.push_back(key ? kKey : language < Terms::kLanguages.size() ? language : kOther);
    }
    return columns;
}

// What makes a row useless, if anything does.
const char* Fault(const CsvRow& row, size_t columns, size_t key) {
    if (!row.closed) return "a quote isn't closed";
    if (row.cells.size() > columns) return "more cells than columns";
    return row.cells.size() <= key || row.cells[key].empty() ? "no key" : nullptr;
}

bool MergeInto(Table& table, std::string_view csv, std::string_view source) {
    CsvReader reader(csv);
    const std::vector<size_t> columns = ReadHeader(reader.Next().value_or(CsvRow()));
    const size_t key = std::find(columns.begin(), columns.end(), kKey) - columns.begin();
    if (key == columns.size()) {
        LogError("{}:1: no column is called \"key\"", source);
        return false;
    }
    bool whole = true;
    while (const std::optional<CsvRow> next = reader.Next()) {
        const CsvRow& row = *next;
        if (const char* fault = Fault(row, columns.size(), key)) {
            LogError("{}:{}: {}", source, row.line, fault);
            whole = false;
            continue;
        }
        Texts& texts = table.terms[row.cells[key]];
        // A short row leaves the languages of its missing cells as they were; an empty cell,
        // though, overwrites with an empty text.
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
    // Never freed, so it can still be asked while other statics are destroyed at exit. The files
    // go through MergeFileInto, because MergeFile would ask for this table while it is being made.
    static Table& table = *[] {
        auto* loaded = new Table;
        for (const auto& file : FilesIn(ContentFolder() / "terms", ".csv")) MergeFileInto(*loaded, file);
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
    // Done before the event, so that listeners who set their texts again already get the new
    // forms.
    Fonts::Shared().UseForms(kLanguages[language].forms);
    // Choosing the language already in use raises nothing.
    if (std::exchange(TheTable().language, language) != language) Changed().Raise();
    return true;
}

std::string Terms::Text(std::string_view term) {
    const Table& table = TheTable();
    const auto found = table.terms.find(term);
    std::string_view text = term;
    if (found != table.terms.end()) {
        const Texts& texts = found->second;
        // The later line wins: with English "Shop", an empty Korean text shows "Shop", while a
        // Korean "^blank" isn't empty, so it replaces the English one and shows nothing.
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
    // Raised even if lines were left out, since the others have taken effect.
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
