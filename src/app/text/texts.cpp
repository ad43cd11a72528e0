/*
 * Handles texts in several places: it picks the player's language out of server texts, checks and
 * cleans what players type, shortens and formats what the screen shows, and counts pages. The
 * functions are mostly independent of each other. The ordinals share Suffix, and the two message
 * cleaners share Replace.
 */
#include "app/text/texts.h"

#include "app/game_setting_manager.h"
#include "engine/data/numbers.h"
#include "engine/data/text.h"
#include "engine/data/text_pattern.h"
#include "engine/store/preferences.h"

namespace app {
namespace {

// 11 to 13 take "th" in every hundred: 112 leaves 12 and gets "th", while 121 leaves 21 and gets
// "st".
const char* Suffix(int number) {
    const int tens = std::abs(number % 100), ones = tens % 10;
    if (tens > 10 && tens < 14) return "th";
    return ones == 1 ? "st" : ones == 2 ? "nd" : ones == 3 ? "rd" : "th";
}

// The search goes on behind the inserted text, so a replacement that contains `old` isn't replaced
// again. `old` must not be empty, or it would be found at every position.
std::string Replace(std::string text, std::string_view old, std::string_view by) {
    for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += by.size())
        text.replace(at, old.size(), by);
    return text;
}

}  // namespace

// --- Texts from servers

std::string GetParseLocalizeText(std::string_view text) {
    // Parts look like "number^words", with '|' between them. If 3 is wanted, "1^A|3^B" gives "B".
    // The English words are kept on the way and used when the last part has gone by without a
    // match.
    const int wanted = int(GameSettingManager::Instance()->GetLanguage());
    std::string_view english;
    while (true) {
        const std::string_view part = text.substr(0, text.find('|'));
        const size_t mark = part.find('^');
        // A text without any marks is no list of languages and comes back as it is, up to a first
        // '|'.
        if (mark == part.npos) return std::string(part);
        // The words may end at a second '^'. Without one the count is still huge, and substr cuts
        // it to the part's end.
        const std::string_view words = part.substr(mark + 1, part.find('^', mark + 1) - mark - 1);
        const auto language = engine::ReadNumber<int>(part.substr(0, mark));
        if (language == wanted) return std::string(words);
        if (language == int(Language::EN)) english = words;
        if (part.size() == text.size()) return std::string(english);
        text.remove_prefix(part.size() + 1);
    }
}

std::string GetReplaceMsg(std::string text) { return Replace(std::move(text), "\\", ""); }
std::string GetReplaceQuotationMarks(std::string text) { return Replace(std::move(text), "潓", "\""); }

std::optional<std::string> GetMiddleString(std::string_view text, std::string_view begin,
                                           std::string_view end) {
    // `end` is looked for behind `begin`: "a]b[c]" between "[" and "]" gives "c". Without it, the
    // rest of the text is the result.
    const size_t at = text.find(begin);
    if (text.empty() || at == text.npos) return std::nullopt;
    text.remove_prefix(at + begin.size());
    return std::string(text.substr(0, text.find(end)));
}

// --- What players type

std::string TypedWord(engine::Ref<engine::InputField> field) {
    constexpr std::string_view kWideBlank = "\u3000";  // of Japanese keyboards
    // Wide blanks go from the end alone, and each is followed by another Trim, so mixed rows of
    // both kinds disappear.
    std::string_view text = engine::Trim(field->Get());
    while (text.ends_with(kWideBlank)) text = engine::Trim(text.substr(0, text.size() - kWideBlank.size()));
    return std::string(text);
}

bool IsEmailFormat(std::string_view text) {
    return text.find('@') != text.npos && text.find('.') != text.npos;
}

bool CheckSpecialCharacter(std::string_view text, bool check_space) {
    // Looks before the text is trimmed, so a blank at either end counts too.
    if (check_space && text.find(' ') != text.npos) return true;
    text = engine::Trim(text);
    return !std::all_of(text.begin(), text.end(), [](unsigned char letter) {
        return letter == ' ' || (letter >= '0' && letter <= '9') || IsEnglish(letter);
    });
}

// Drops the characters from U+10000 on, such as U+1F600. Symbols below that, such as U+263A, stay.
void RemoveEmoji(engine::Ref<engine::InputField> field) {
    std::string kept;
    for (const char32_t character : engine::Characters(field->Get()))
        if (character < 0x10000) engine::AppendCharacter(kept, character);
    field->Set(kept);
}

// --- On the screen

void SetTextEllipsis(engine::Ref<engine::Text> text) {
    if (!text || !text->WiderThanArea()) return;
    const std::string whole = text->Get();
    const float room = text->GetObject().Size().x - text->Measure("...").x;
    // Searches by halves for the most characters that fit beside the dots. The whole text is known
    // to be too wide, hence the - 1.
    size_t fits = 0, most = engine::CountCharacters(whole) - 1;
    while (fits < most) {
        // Rounds up, so that each step makes progress: with 3 and 4 left it tries 4, where
        // rounding down would try 3 forever.
        const size_t half = (fits + most + 1) / 2;
        if (text->Measure(engine::CutCharacters(whole, half)).x <= room)
            fits = half;
        else
            most = half - 1;
    }
    text->Set(engine::CutCharacters(whole, fits) + "...");
}

std::string GetRankText(int rank) { return std::to_string(rank) + Suffix(rank); }

std::string GetOrdinalSuffix(int number, bool without_number, bool force) {
    // Other languages get an empty text, without even the number, unless `force` is set.
    const bool english = engine::StoredPreferences().GetInteger("Global_IntroLanguage") == int(Language::EN);
    if (!force && !english) return {};
    return without_number ? Suffix(number) : GetRankText(number);
}

std::string GetDownloadSizeString(int64_t bytes, bool show_unit) {
    // 1536 bytes give "1.5 KB"; from 1048576 on the size is in MB.
    const bool small = bytes < 1024 * 1024;
    const std::string size = engine::NumberText(double(bytes) / (small ? 1024 : 1024 * 1024), "N1");
    return show_unit ? size + (small ? " KB" : " MB") : size;
}

// --- Pages

int GetMaxPage(int items, int per_page) {
    if (items <= 0) return 0;
    // Subtracting one first keeps a full last page from adding another: 20 items at 10 per page
    // make 2 pages, 21 make 3.
    return per_page <= 0 ? 1 : (items - 1) / per_page + 1;
}

int GetItemCountInCurrentPage(int page, int max_page, int items, int per_page) {
    // Pages count from 1, and the last one holds the rest: page 3 of 21 items at 10 per page has
    // 21 - 20 = 1. `max_page` has to come from the same two numbers.
    return page == max_page ? items - per_page * (max_page - 1) : per_page;
}

}  // namespace app
