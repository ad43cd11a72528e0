/*
 * Holds an INI text as plain lines and looks them through on each call, so a change touches one
 * line and leaves the others alone. Get and Set both rely on Find, which also says where a new key
 * belongs.
 */
#include "engine/data/ini.h"

#include "engine/data/text.h"

namespace engine {
namespace {

bool IsSection(std::string_view line) { return Trim(line).starts_with('['); }

bool IsSectionNamed(std::string_view line, std::string_view name) {
    line = Trim(line);
    // For "[ A ]" the bracket is at 4, so three characters from 1 on are compared, trimmed.
    // Without a "]" the rest of the line is the name.
    return line.starts_with('[') && EqualIgnoringCase(Trim(line.substr(1, line.find(']') - 1)), name);
}

bool HasKey(std::string_view line, std::string_view key) {
    // In "; a=1" the name is "; a", so a key that is commented out doesn't match.
    return line.find('=') != line.npos && EqualIgnoringCase(Trim(line.substr(0, line.find('='))), key);
}

}  // namespace

IniText::IniText(std::string_view text) {
    // A UTF-8 byte order mark would hide the "[" of the first line.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    while (!text.empty()) {
        // The last line may lack its line end; both uses of min then stop at the end of the text.
        size_t end = std::min(text.find('\n'), text.size());
        std::string_view line = text.substr(0, end);
        if (line.ends_with('\r')) line.remove_suffix(1);
        lines_.emplace_back(line);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

IniText::Place IniText::Find(std::string_view section, std::string_view key) const {
    size_t line = 0;
    while (line < lines_.size() && !IsSectionNamed(lines_[line], section)) ++line;
    // Only the first section of that name is searched.
    if (line == lines_.size()) return {line, false, false};
    for (++line; line < lines_.size() && !IsSection(lines_[line]); ++line) {
        if (HasKey(lines_[line], key)) return {line, true, true};
    }
    return {line, true, false};
}

std::optional<std::string> IniText::Get(std::string_view section, std::string_view key) const {
    Place place = Find(section, key);
    if (!place.has_key) return {};
    std::string_view line = lines_[place.line];
    // Cut at the first "=", so "a=b=c" has the value "b=c".
    return std::string(Trim(line.substr(line.find('=') + 1)));
}

void IniText::Set(std::string_view section, std::string_view key, std::string_view value) {
    std::string line = std::string(key) + '=' + std::string(value);
    std::erase_if(
        line, [](char letter) { return letter == '\n' || letter == '\r'; });  // it would become another key
    Place place = Find(section, key);
    if (place.has_key) {
        lines_[place.line] = line;
        return;
    }
    if (!place.has_section) {
        lines_.push_back('[' + std::string(section) + ']');
        // The place behind the new header, which is now the last line.
        place.line = lines_.size();
    }
    // Goes in front of the next header, or at the end of the text.
    lines_.insert(lines_.begin() + static_cast<ptrdiff_t>(place.line), line);
}

std::string IniText::Text() const {
    std::string text;
    // Line ends come out as "\n", even where "\r\n" was read.
    for (const std::string& line : lines_) text += line + '\n';
    return text;
}

}  // namespace engine
