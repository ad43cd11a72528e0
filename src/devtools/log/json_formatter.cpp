/*
 * Turns escaped or crowded JSON into a compact or an indented text, and finds JSON inside a log
 * line. The indented form is built from the compact one: escapes are resolved and blanks removed
 * first, then one pass copies the result and puts in line breaks. No JSON tree is built, so
 * unbalanced brackets are no obstacle. FindIn works on its own and only compares characters.
 */
#include "devtools/log/json_formatter.h"

#include <charconv>

#include "engine/data/text.h"

namespace devtools {
namespace {

bool IsLetterOrDigit(char c) {
    // Bytes from 0x80 up count as letters, which lets UTF-8 text through byte by byte. The cast is
    // needed because isalnum is undefined for negative values.
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || static_cast<unsigned char>(c) >= 0x80;
}

// Reads the characters behind a backslash.
class EscapeReader {
public:
    // The view is held by reference, so each escape that is read also moves the caller's text
    // forward.
    explicit EscapeReader(std::string_view& rest) : rest_(rest) {}

    std::optional<char32_t> Read() {
        if (rest_.empty()) return {};
        const char kind = rest_.front();
        // The digit is left in place here because it is already part of the octal number.
        if (kind >= '0' && kind <= '7') return Octal();
        rest_.remove_prefix(1);
        switch (kind) {
            case 'x':
                return Hexadecimal(2);
            case 'u':
                return Unicode();
            case 'c':
                return Control();
        }
        // The two strings pair up by position: 'n' is at index 4, and so is the line feed.
        constexpr std::string_view kLetters = "abefnrtv", kMeanings = "\a\b\x1b\f\n\r\t\v";
        const size_t known = kLetters.find(kind);
        if (known != kLetters.npos) return kMeanings[known];
        // Unknown letters and digits are an error, while signs such as a quote or a backslash
        // stand for themselves.
        if (IsLetterOrDigit(kind)) return {};
        return kind;
    }

private:
    std::optional<char32_t> Number(size_t digits, int base) {
        uint32_t value = 0;
        const char* const end = rest_.data() + digits;
        // All the digits must be there and must parse. Otherwise nothing is consumed.
        if (digits > rest_.size() || std::from_chars(rest_.data(), end, value, base).ptr != end) return {};
        rest_.remove_prefix(digits);
        return value;
    }
    std::optional<char32_t> Hexadecimal(size_t digits) { return Number(digits, 16); }
    std::optional<char32_t> Octal() {
        // Takes one to three digits; Read has already seen the first, so the number can't fail.
        // "101" gives 65, and "777" is 511, which the mask cuts to 255.
        const size_t digits =
            std::min(rest_.find_first_not_of("01234567"), std::min<size_t>(3, rest_.size()));
        return *Number(digits, 8) & 0xff;
    }
    // Two code units may make one character.
    std::optional<char32_t> Unicode() {
        const std::optional<char32_t> first = Hexadecimal(4);
        if (!first || *first < 0xd800 || *first > 0xdfff) return first;
        const std::string_view before = rest_;
        if (*first < 0xdc00 && rest_.starts_with("\\u")) {
            rest_.remove_prefix(2);
            const std::optional<char32_t> second = Hexadecimal(4);
            // A high and a low surrogate are joined: d83d and de00 give 0x10000 + 0xf400 + 0x200 =
            // 0x1f600.
            if (second && *second >= 0xdc00 && *second <= 0xdfff)
                return 0x10000 + ((*first - 0xd800) << 10) + (*second - 0xdc00);
            // What follows wasn't a low half, so it is put back to be read as an escape of its
            // own. The lone half becomes the replacement character.
            rest_ = before;
        }
        return 0xfffd;
    }
    std::optional<char32_t> Control() {
        if (rest_.empty()) return {};
        // Letter case doesn't matter: 'j' and 'J' both give 74 - 64 = 10, a line feed.
        const int code = std::toupper(static_cast<unsigned char>(rest_.front())) - '@';
        rest_.remove_prefix(1);
        if (code < 0 || code >= ' ') return {};
        return char32_t(code);
    }

    std::string_view& rest_;
};

}  // namespace

std::optional<std::string> JsonFormatter::ToMinifyPrint(std::string_view json) {
    std::string text;
    while (!json.empty()) {
        const char next = json.front();
        json.remove_prefix(1);
        if (next != '\\') {
            text += next;
            continue;
        }
        const std::optional<char32_t> character = EscapeReader(json).Read();
        if (!character) return {};
        engine::AppendCharacter(text, *character);
    }
    // This comes after the escapes are resolved, so line breaks and tabs that were written as
    // escapes go too. Carriage returns stay.
    std::erase_if(text, [](char c) { return c == '\n' || c == '\t' || c == ' '; });
    return text;
}

std::optional<std::string> JsonFormatter::ToPrettyPrint(std::string_view json, IndentType type,
                                                        int indentSize) {
    const std::optional<std::string> text = ToMinifyPrint(json);
    if (!text) return {};
    std::string pretty;
    // Everything before this index has been copied; the loop copies in stretches up to the next
    // break.
    size_t written = 0;
    int depth = 0;
    bool quoted = false;
    const auto write_to = [&](size_t end) {
        pretty.append(*text, written, end - written);
        written = end;
    };
    const auto break_line = [&] {
        const int width = type == IndentType::Tab ? depth : depth * indentSize;
        pretty += '\n';
        // Surplus closing brackets can make the depth negative, hence the lower bound of 0.
        pretty.append(size_t(std::max(width, 0)), type == IndentType::Tab ? '\t' : ' ');
    };
    for (size_t i = 0; i < text->size(); ++i) {
        const char c = (*text)[i];
        if (c == '"' && i > 0 && (*text)[i - 1] != '\\') quoted = !quoted;
        if (quoted) continue;
        if (c == '[' && text->substr(i, 2) == "[]") {
            // Steps onto the closing bracket so that the loop passes over it. The pair stays on
            // one line, the depth is unchanged, and the bracket is copied with the next stretch.
            write_to(++i);
        } else if (c == '{' || c == '[') {
            ++depth;
            write_to(i + 1);
            break_line();
        } else if (c == ',') {
            write_to(i + 1);
            break_line();
        } else if (c == '}' || c == ']') {
            --depth;
            // Copies up to the bracket but not the bracket itself, which then starts the new line
            // at the reduced depth.
            write_to(i);
            break_line();
        } else if (c == ':') {
            write_to(i + 1);
            pretty += ' ';
        }
    }
    write_to(text->size());
    return pretty;
}

std::string_view JsonFormatter::FindIn(std::string_view line) {
    const auto belongs = [](char c) {
        // In ASCII, the range from ',' to '_' holds the digits, the capitals, the colon, the
        // square brackets and the backslash.
        return IsLetterOrDigit(c) || (c >= ',' && c <= '_') ||
               std::string_view("{}\" ").find(c) != std::string_view::npos;
    };
    for (size_t begin = line.find('{'); begin != line.npos; begin = line.find('{', begin)) {
        size_t end = begin, last = begin;
        // In `got {"a":1} (ok)` the scan stops at the round bracket, and the last closing brace
        // before it ends the piece.
        for (; end < line.size() && belongs(line[end]); ++end)
            if (line[end] == '}') last = end;
        if (last > begin) return line.substr(begin, last + 1 - begin);
        // No closing brace was found, so the search goes on where the scan stopped. That is at
        // least one character further, since '{' itself belongs.
        begin = end;
    }
    return {};
}

}  // namespace devtools
