/*
 * Checks counting and cutting of UTF-8 text by what a reader sees as letters, the comparing of
 * names and the covering of unwanted words. A letter may consist of several code points and many
 * bytes, so the tests also put letters side by side to see that they neither merge nor fall apart.
 */
#include "engine/data/text.h"

#include <gmock/gmock.h>

#include "engine/data/wildcard.h"

namespace engine {
namespace {

TEST(Text, CountsAndCutsCharacters) {
    EXPECT_EQ(CountCharacters("가나a🂡"), 4u);
    EXPECT_EQ(CutCharacters("가나a", 2), "가나");
    EXPECT_EQ(CutCharacters("가", 9), "가");
    // Each byte that belongs to no valid character gets a mark of its own. The last three bytes
    // are an encoded surrogate, which UTF-8 forbids, hence three marks.
    EXPECT_EQ(ValidUtf8("a\xff\xea\xb0 b\xed\xa0\x80"), "a\uFFFD\uFFFD\uFFFD b\uFFFD\uFFFD\uFFFD");
    EXPECT_EQ(CountCharacters("\xea\xb0"), 2u);
    std::string text;
    AppendCharacter(text, 0xD800);
    EXPECT_EQ(text, "\uFFFD");
    EXPECT_EQ(Trim(" \t a b\r\n"), "a b");
}

TEST(Text, CountsWhatAReaderTakesForOneLetter) {
    const struct {
        const char* what;
        std::string letter;
    } letters[] = {
        {"skin tone", "👍🏽"},
        {"flag", "🇰🇷"},
        {"flag of a region", "🏴󠁧󠁢󠁥󠁮󠁧󠁿"},
        {"keycap", "1️⃣"},
        {"family", "👨‍👩‍👧‍👦"},
        {"accent of its own", "q\u0301"},
        {"decomposed Korean", "\u1112\u1161\u11ab"},
        {"line end", "\r\n"},
        {"plain", "가"},
    };
    std::string all;
    for (const auto& [what, letter] : letters) {
        EXPECT_EQ(CountCharacters(letter), 1u) << what;
        // The same letter twice must stay two: four flag code points in a row, for example, have
        // to be split in pairs.
        EXPECT_EQ(CountCharacters("a" + letter + letter + "b"), 4u) << what;
        EXPECT_EQ(CutCharacters(letter + letter + letter, 2), letter + letter) << what;
        all += letter;
        // The ends are byte offsets; the last one is the end of the text.
        EXPECT_EQ(LetterEnds(all).back(), all.size()) << what;
    }
    // No letter of the list may join with the one after it.
    EXPECT_EQ(CountCharacters(all), std::size(letters));
    EXPECT_EQ(CutCharacters("👍🏽", 0), "");
    // The cut falls behind the accent, which belongs to the e.
    EXPECT_EQ(CutCharacters("ae\u0301b", 2), "ae\u0301");
}

TEST(Text, IgnoresCaseAndSortsNamesAsPeopleDo) {
    EXPECT_TRUE(EqualIgnoringCase("ÄRGER Ωmega", "ärger ωMEGA"));
    EXPECT_FALSE(EqualIgnoringCase("ab", "abc"));
    std::vector<std::string> names = {"다람쥐", "zoe", "Ärmel", "가방", "Bob", "arm", "나비", "bill"};
    // CompareNames gives a negative number if the first name comes first, as strcmp does.
    std::sort(names.begin(), names.end(), [](auto& a, auto& b) { return CompareNames(a, b) < 0; });
    EXPECT_THAT(names, testing::ElementsAre("arm", "Ärmel", "bill", "Bob", "zoe", "가방", "나비", "다람쥐"));
}

TEST(Wildcard, CoversWholeWords) {
    struct Case {
        const char *word, *text, *covered;
    };
    // A star covers as many characters as it needs, even a space, as in "a1b a1c", but not a line
    // end. "ab*" ends with its word, before the comma. Each covered character becomes one
    // asterisk. An empty pattern or a star alone covers nothing, since it would otherwise hide
    // every text.
    const Case cases[] = {
        {"abc", "ABC xabc abcd abc!", "*** xabc abcd ***!"},
        {"ab*", "an ABacus, cab", "an ******, cab"},
        {"*bad", "bad xbad", "*** xbad"},
        {"a?c", "abc a한c a\nc", "*** *** a\nc"},
        {"a*b*c", "a1b2b3c a1b a1c", "******* *******"},
        {"a*c", "a one\ntwo c", "a one\ntwo c"},
        {"바보", "너 바보 바보야", "너 ** 바보야"},
        {"", "text", "text"},
        {"*", "text", "text"},
    };
    for (auto [word, text, covered] : cases) {
        EXPECT_EQ(WildcardWord(word).Cover(text), covered) << word;
        // IsIn has to agree with Cover: it is true just where Cover changes something.
        EXPECT_EQ(WildcardWord(word).IsIn(text), std::string(text) != covered) << word;
    }
    // A pattern made to keep a backtracking matcher busy for years.
    EXPECT_FALSE(WildcardWord("a*a*a*a*a*a*a*a*a*b").IsIn(std::string(2000, 'a')));
}

}  // namespace
}  // namespace engine
