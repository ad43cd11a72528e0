/*
 * Finds words with wildcards in a text and covers them. The constructor folds the pattern once;
 * IsIn and Cover fold the text in the same way and try Match at one position after another.
 * Positions count Unicode characters, not bytes.
 */
#include "engine/data/wildcard.h"

#include <unicode/uchar.h>

#include "engine/data/text.h"

namespace engine {
namespace {

constexpr size_t kNone = std::u32string::npos;

bool IsWordCharacter(char32_t character) {
    auto code = static_cast<UChar32>(character);
    // Combining marks and connectors such as _ belong to a word, so there is no boundary between
    // them and a letter.
    return u_isalnum(code) || (U_MASK(u_charType(code)) & (U_GC_M_MASK | U_GC_PC_MASK));
}

bool IsBoundary(const std::u32string& text, size_t at) {
    bool before = at > 0 && IsWordCharacter(text[at - 1]);
    bool after = at < text.size() && IsWordCharacter(text[at]);
    return before != after;
}

}  // namespace

WildcardWord::WildcardWord(std::string_view pattern) : pattern_(Characters(FoldCase(pattern))) {
    // A pattern of a single `*` becomes empty here, and an empty one matches nothing.
    if (pattern_.starts_with(U'*')) pattern_.erase(0, 1);
}

size_t WildcardWord::Match(const std::u32string& folded, size_t start) const {
    if (pattern_.empty() || !IsBoundary(folded, start)) return kNone;
    // Only the last `*` met ever has to grow: what an earlier one could take in, the last one can too.
    size_t star = kNone, star_at = 0;
    size_t wanted = 0, at = start;
    while (true) {
        if (wanted == pattern_.size()) {
            if (IsBoundary(folded, at)) return at;
        } else if (pattern_[wanted] == U'*') {
            star = ++wanted;
            star_at = at;
            continue;
        } else if (at < folded.size() &&
                   (pattern_[wanted] == U'?' ? folded[at] != U'\n' : pattern_[wanted] == folded[at])) {
            ++wanted;
            ++at;
            continue;
        }
        // The fit failed or ended inside a word, so the last `*` takes in one more character and
        // the rest is tried again. "b*d" on "badd" first ends at 3, before another d, and then at
        // 4.
        if (star == kNone || star_at == folded.size() || folded[star_at] == U'\n') return kNone;
        at = ++star_at;
        wanted = star;
    }
}

bool WildcardWord::IsIn(std::string_view text) const {
    std::u32string folded = Characters(FoldCase(text));
    for (size_t start = 0; start < folded.size(); ++start) {
        if (Match(folded, start) != kNone) return true;
    }
    return false;
}

std::string WildcardWord::Cover(std::string_view text, char cover) const {
    std::u32string folded = Characters(FoldCase(text));
    std::string covered;
    size_t hidden = 0;  // up to here the text is covered
    for (size_t at = 0; at < folded.size(); ++at) {
        if (at >= hidden) {
            size_t end = Match(folded, at);
            if (end != kNone) hidden = end;
        }
        // Walks the original in step with the folded text, so what isn't covered keeps its letter
        // case. This needs folding to keep the number of characters.
        char32_t character = TakeCharacter(text);
        AppendCharacter(covered, at < hidden ? static_cast<char32_t>(cover) : character);
    }
    return covered;
}

}  // namespace engine
