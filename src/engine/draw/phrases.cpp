#include "engine/draw/phrases.h"

#include <unicode/ubrk.h>

#include <algorithm>
#include <memory>

#include "engine/base/log.h"

namespace engine {
namespace {

bool IsHiragana(char16_t c) { return c >= 0x3041 && c <= 0x309F; }
bool IsKatakana(char16_t c) { return c >= 0x30A0 && c <= 0x30FF; }
bool IsHan(char16_t c) { return c >= 0x3400 && c < 0xA000; }
bool IsLetter(char16_t c) { return IsHiragana(c) || IsKatakana(c) || IsHan(c); }
bool In(std::u16string_view set, char16_t c) { return set.find(c) != set.npos; }

// The library's dictionary knows most words, and takes apart what it doesn't know. These mend that.

bool TearsJapanese(char16_t left, char16_t right) {
    if (!IsLetter(left)) return In(u"）」』", left) && IsHiragana(right);  // （ …）も
    if (IsHan(right)) {
        if (IsHan(left)) return true;                                         // 挑戦|者
        if (IsKatakana(left)) return In(u"中下上内外前後時用版毎者", right);  // フリースピン|中
        if (left == u'い') return In(u"込取合出", right);        // 吸い|込む, but 新しい|絵
        return In(u"おごきぎしじちびみりえけげせべめれ", left);  // お|得, 受け|取る
    }
    // Other words begin with these letters only after a particle: 続|ける, に|た|まる.
    return IsHiragana(right) && !In(u"はがをにでとものへやて", left);
}

// The Chinese words of a single letter that begin a phrase. Others end one: 油漆|桶.
constexpr std::u16string_view kBeginners =
    u"會会已都將将可也就並并在是有不無无被把從从與与和或及要能再若當当每此該该其由向對对讓让使請请你我他只最"
    u"更即便仍還还"
    u"於于為为以到用按新雙双大小多全同各兩两一二三四五六七八九十任整首";

// `word` begins at the break, the one `before` it at an earlier one if it `stands` alone.
bool TearsChinese(std::u16string_view before, bool stands, std::u16string_view word) {
    const auto is_letter = [](std::u16string_view text) { return std::ranges::count_if(text, IsHan) == 1; };
    if (!IsHan(before.back()) && before.back() != ' ') return false;
    if (is_letter(word) && !In(kBeginners, word[0])) return true;
    return stands && is_letter(before);  // 會|留在
}

UBreakIterator* Phrases() {
    static const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> phrases = [] {
        UErrorCode error = U_ZERO_ERROR;
        UBreakIterator* opened = ubrk_open(UBRK_LINE, "ja@lw=phrase", nullptr, 0, &error);
        if (U_FAILURE(error)) LogError("Phrases can't be found: {}", u_errorName(error));
        return std::unique_ptr<UBreakIterator, decltype(&ubrk_close)>(U_FAILURE(error) ? nullptr : opened,
                                                                      &ubrk_close);
    }();
    return phrases.get();
}

}  // namespace

std::vector<bool> FindPhrases(std::u16string_view text) {
    std::vector<bool> begins(text.size());
    UBreakIterator* phrases = Phrases();
    UErrorCode error = U_ZERO_ERROR;
    if (phrases) ubrk_setText(phrases, text.data(), int32_t(text.size()), &error);
    if (!phrases || U_FAILURE(error)) return std::vector<bool>(text.size(), true);
    const bool japanese =
        std::ranges::any_of(text, [](char16_t c) { return IsHiragana(c) || IsKatakana(c); });
    size_t before = 0;  // where the phrase before began
    for (int32_t next = ubrk_next(phrases); next != UBRK_DONE && size_t(next) < text.size();) {
        const auto place = size_t(next);
        next = ubrk_next(phrases);
        const size_t end = next == UBRK_DONE ? text.size() : size_t(next);
        const bool torn = japanese
                              ? TearsJapanese(text[place - 1], text[place])
                              : TearsChinese(text.substr(before, place - before),
                                             before == 0 || begins[before], text.substr(place, end - place));
        begins[place] = !torn;
        before = place;
    }
    return begins;
}

}  // namespace engine
