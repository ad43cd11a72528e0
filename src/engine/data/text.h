// Texts are UTF-8 in std::string. Lengths and cuts that players see count characters, never bytes.
#pragma once
#include <string>
#include <string_view>

namespace engine {

// Takes the first character off a text that isn't empty. Bytes that are no UTF-8 come out as U+FFFD, one by
// one.
char32_t TakeCharacter(std::string_view& rest);
void AppendCharacter(std::string& text, char32_t character);

std::u32string Characters(std::string_view text);
size_t CountCharacters(std::string_view text);
std::string CutCharacters(std::string_view text, size_t count);  // at most the first `count`

// The same text with U+FFFD in place of each byte that is no UTF-8.
std::string ValidUtf8(std::string_view text);

std::string_view Trim(std::string_view text);  // blanks, tabs and line ends, on both sides

// For comparing without regard to letter case, in all our languages.
char32_t FoldCase(char32_t character);
std::string FoldCase(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);

// Sorts what players read, nicknames above all, by the rules of the device's language: below 0 when `a` comes
// first.
int CompareNames(std::string_view a, std::string_view b);

}  // namespace engine
