// Texts are UTF-8 in std::string. Lengths and cuts that players see count letters as a reader does, never
// bytes: é, 한 and 👍🏽 are one each, of however many Unicode characters they are made.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Takes the first Unicode character off a text that isn't empty. Bytes that are no UTF-8 come out as U+FFFD,
// one by one.
char32_t TakeCharacter(std::string_view& rest);
void AppendCharacter(std::string& text, char32_t character);

std::u32string Characters(std::string_view text);

// Where each letter ends, in bytes; only of the first `most`.
std::vector<size_t> LetterEnds(std::string_view text, size_t most = std::string_view::npos);
// Whether the character can be a part of a letter. A text without any such has as many letters as characters.
bool CanJoin(char32_t character);
size_t CountCharacters(std::string_view text);                   // letters
std::string CutCharacters(std::string_view text, size_t count);  // at most the first `count` letters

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
