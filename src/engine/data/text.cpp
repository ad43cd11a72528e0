/*
 * Handles UTF-8 text by characters and by letters, which may consist of several characters.
 * TakeCharacter is the base: it shortens a view from the front, and the loops here run until that
 * view is empty. LetterEnds finds the ends of letters by itself as long as nothing can join, and
 * otherwise leaves the text to JoinedEnds and ICU. Collator and LetterBreaks keep one ICU object
 * for each thread; both may be null, which their callers check.
 */
#include "engine/data/text.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/ucol.h>
#include <unicode/uloc.h>
#include <unicode/utf8.h>

namespace engine {
namespace {

constexpr char32_t kReplacement = 0xFFFD;

// Opening a collator takes milliseconds, so each thread keeps one.
const UCollator* Collator() {
    thread_local std::unique_ptr<UCollator, void (*)(UCollator*)> collator(
        [] {
            // The "no language" of servers and containers sorts by code point; the root rules don't.
            std::string_view device = uloc_getDefault();
            bool none = device.find("POSIX") != device.npos;
            UErrorCode error = U_ZERO_ERROR;
            // The empty name opens the root rules.
            return ucol_open(none ? "" : uloc_getDefault(), &error);
        }(),
        ucol_close);
    return collator.get();
}

// A break iterator remembers its text and position, so threads can't share one.
UBreakIterator* LetterBreaks() {
    thread_local std::unique_ptr<UBreakIterator, void (*)(UBreakIterator*)> breaks(
        [] {
            UErrorCode error = U_ZERO_ERROR;
            return ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error);
        }(),
        ubrk_close);
    return breaks.get();
}

// The ends of letters of several characters, too.
std::vector<size_t> JoinedEnds(std::string_view text, size_t most) {
    // ICU counts in UTF-16 units, callers in bytes. `ends` translates: for each unit it has the
    // byte behind its character.
    std::u16string units;
    std::vector<size_t> ends;  // of the character that each unit belongs to
    units.reserve(text.size());
    ends.reserve(text.size());
    for (std::string_view rest = text; !rest.empty();) {
        const char32_t character = TakeCharacter(rest);
        if (character > 0xFFFF) units += U16_LEAD(character);
        units += static_cast<char16_t>(character > 0xFFFF ? U16_TRAIL(character) : character);
        // Fills in one entry, or two for a surrogate pair. An "a" before a character of four bytes
        // gives 1, 5, 5.
        ends.resize(units.size(), text.size() - rest.size());
    }
    UBreakIterator* breaks = LetterBreaks();
    UErrorCode error = U_ZERO_ERROR;
    // The iterator doesn't copy the units, so they must stay as they are until the loop is done.
    if (breaks) ubrk_setText(breaks, units.data(), static_cast<int32_t>(units.size()), &error);
    if (!breaks || U_FAILURE(error)) return ends;
    size_t letters = 0;
    for (int32_t end = ubrk_next(breaks); end != UBRK_DONE && letters < most; end = ubrk_next(breaks))
        ends[letters++] = ends[static_cast<size_t>(end) - 1];
    ends.resize(letters);
    return ends;
}

}  // namespace

// `rest` must not be empty. At least one byte is taken each time, so loops over it come to an end.
char32_t TakeCharacter(std::string_view& rest) {
    // No character has more than four bytes, and the small number fits an int32_t however long the
    // text is.
    size_t length = rest.size() < 4 ? rest.size() : 4;
    int32_t used = 0;
    UChar32 character = 0;
    U8_NEXT(rest.data(), used, static_cast<int32_t>(length), character);
    // Only the first byte of a broken sequence is given up; the next call starts right behind it
    // and can find a good character there.
    if (character < 0) used = 1;
    rest.remove_prefix(static_cast<size_t>(used));
    return character < 0 ? kReplacement : static_cast<char32_t>(character);
}

void AppendCharacter(std::string& text, char32_t character) {
    char bytes[U8_MAX_LENGTH];
    int32_t length = 0;
    // These have no form in UTF-8, and the macro below doesn't check.
    bool bad = character > 0x10FFFF || U_IS_SURROGATE(character);
    U8_APPEND_UNSAFE(bytes, length, bad ? kReplacement : character);
    text.append(bytes, static_cast<size_t>(length));
}

std::u32string Characters(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters.push_back(TakeCharacter(text));
    return characters;
}

bool CanJoin(char32_t character) {
    // A shortcut for the bulk of western text: below the combining marks only "\r" joins, with a
    // "\n" behind it.
    if (character < 0x300) return character == '\r';
    switch (u_getIntPropertyValue(static_cast<UChar32>(character), UCHAR_GRAPHEME_CLUSTER_BREAK)) {
        case U_GCB_OTHER:
        case U_GCB_CONTROL:
        case U_GCB_LV:  // whole Korean syllables, which only join with parts of others
        case U_GCB_LVT:
            return false;
        default:
            return true;
    }
}

std::vector<size_t> LetterEnds(std::string_view text, size_t most) {
    std::vector<size_t> ends;
    ends.reserve(std::min(text.size(), most));
    for (std::string_view rest = text; !rest.empty();) {
        // One character that might join is enough to start over with ICU, for the whole text.
        if (CanJoin(TakeCharacter(rest))) return JoinedEnds(text, most);
        // Asked only after a look at the following character. With `most` 1, an "e" and a
        // combining accent U+0301 thus go to JoinedEnds and end at byte 3, not 1.
        if (ends.size() == most) break;  // and nothing joins the last one
        ends.push_back(text.size() - rest.size());
    }
    return ends;
}

size_t CountCharacters(std::string_view text) { return LetterEnds(text).size(); }

std::string CutCharacters(std::string_view text, size_t count) {
    const std::vector<size_t> ends = LetterEnds(text, count);
    // The last end is where to cut. A shorter text stays whole, and a count of 0 gives an empty
    // one.
    return std::string(text.substr(0, ends.empty() ? 0 : ends.back()));
}

std::string ValidUtf8(std::string_view text) {
    std::string valid;
    // Only a first guess: a single bad byte grows into the three of U+FFFD.
    valid.reserve(text.size());
    while (!text.empty()) AppendCharacter(valid, TakeCharacter(text));
    return valid;
}

// The answer looks into the caller's text and must not outlive it.
std::string_view Trim(std::string_view text) {
    constexpr std::string_view kBlank = " \t\r\n\v\f";
    size_t first = text.find_first_not_of(kBlank);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(kBlank) + 1 - first);
}

char32_t FoldCase(char32_t character) {
    // Folds one character into exactly one, so "ß" stays and doesn't match "ss".
    return static_cast<char32_t>(u_foldCase(static_cast<UChar32>(character), U_FOLD_CASE_DEFAULT));
}

std::string FoldCase(std::string_view text) {
    std::string folded;
    folded.reserve(text.size());
    while (!text.empty()) AppendCharacter(folded, FoldCase(TakeCharacter(text)));
    return folded;
}

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    // Sizes can't be compared beforehand, because equal letters may differ in bytes: the Kelvin
    // sign has three and folds to "k".
    while (!a.empty() && !b.empty()) {
        if (FoldCase(TakeCharacter(a)) != FoldCase(TakeCharacter(b))) return false;
    }
    // One text may just be the beginning of the other.
    return a.empty() && b.empty();
}

int CompareNames(std::string_view a, std::string_view b) {
    UErrorCode error = U_ZERO_ERROR;
    const UCollator* collator = Collator();
    // Without a collator the order is that of the bytes; the sign of the answer means the same.
    if (!collator) return a.compare(b);
    return ucol_strcollUTF8(collator, a.data(), static_cast<int32_t>(a.size()), b.data(),
                            static_cast<int32_t>(b.size()), &error);
}

}  // namespace engine
