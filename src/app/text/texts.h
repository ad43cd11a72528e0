#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"

// Small things that screens do with texts, numbers and pages.
namespace app {

// --- Texts from servers
// The player's part of "1^Hello|4^안녕", where the numbers are those of Language; else the English one. A
// text without such parts is for everybody.
std::string GetParseLocalizeText(std::string_view text);
std::string GetReplaceMsg(std::string text);             // without backslashes
std::string GetReplaceQuotationMarks(std::string text);  // "潓" stands for a quotation mark
// What stands between the two; nothing without the first, the rest of the text without the second.
std::optional<std::string> GetMiddleString(std::string_view text, std::string_view begin,
                                           std::string_view end);

// --- What players type
// What stands in a field for a name, code or address: without blanks around it, which phones' keyboards add
// behind a word.
std::string TypedWord(engine::Ref<engine::InputField> field);
bool IsEmailFormat(std::string_view text);  // at first sight
constexpr bool IsEnglish(char32_t letter) { return (letter | 0x20) >= 'a' && (letter | 0x20) <= 'z'; }
// Has something else than English letters, digits and blanks inside; or any blank, if those count.
bool CheckSpecialCharacter(std::string_view text, bool check_space);
void RemoveEmoji(engine::Ref<engine::InputField> field);

// --- On the screen
void SetTextEllipsis(engine::Ref<engine::Text> text);  // cuts until it fits, with "..." at the end
std::string GetRankText(int rank);                     // "22nd"
// The same, but empty unless the intro was in English or it is forced.
std::string GetOrdinalSuffix(int number, bool without_number, bool force);
std::string GetDownloadSizeString(int64_t bytes, bool show_unit);  // "1.5 MB"

// --- Pages
int GetMaxPage(int items, int per_page);
int GetItemCountInCurrentPage(int page, int max_page, int items, int per_page);

// Has all of the flags.
template <class Flags>
constexpr bool IsExist(Flags value, Flags all_of) {
    return (value & all_of) == all_of;
}

}  // namespace app
