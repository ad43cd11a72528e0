/*
 * Lays out and draws text in one plain style and checks line breaks, sizes, carets, shortening,
 * tags and the time it costs. Most expectations are relative: a width is compared with that of
 * another text, a drawing with the PNG of another drawing. kLetters feeds two tests, one for
 * single letters and one for lines made of them. The last two tests go below the layout, to the
 * fonts. Fonts::Shared() is state that the tests have in common, so a change to it has to be
 * undone.
 */
#include "engine/draw/text.h"

#include <gmock/gmock.h>
#include <hb.h>

#include <ctime>
#include <random>
#include <set>

#include "engine/base/files.h"
#include "engine/data/text.h"
#include "engine/draw/canvas.h"
#include "engine/draw/fonts.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

// The heights expected below follow from this size: a line is 28 high, 1.4 times 20, and 56 at
// size 40.
const TextStyle kStyle{.size = 20};

// Measured without a box, so nothing is wrapped, cut or shrunk.
float Width(std::string_view text) { return MeasureText(text, kStyle).x; }

// Canvas size and position are fixed, so two results can differ only by what the text itself
// draws. That lets tests compare the looks of two texts as strings.
std::string Drawn(const std::string& text) {
    const auto canvas = Canvas::InMemory(300, 60);
    canvas->Begin();
    canvas->DrawText(TextLayout(text, kStyle), {10, 10});
    canvas->End();
    return canvas->Shot().EncodePng();
}

// The characters that begin a new line.
std::vector<size_t> Breaks(const TextLayout& text) {
    // A character starts a line when its caret stands lower than the one before. In "one\n\ntwo"
    // the first line end still belongs to line one, the second stands alone on line two and "t"
    // opens line three, which gives 4 and 5.
    std::vector<size_t> breaks;
    for (size_t i = 1; i < text.Characters(); ++i)
        if (text.Caret(i).y > text.Caret(i - 1).y) breaks.push_back(i);
    return breaks;
}

TEST(Text, BreaksLinesWhereReadersExpectIt) {
    // Positions count characters, not bytes, so a Chinese letter moves them by one.
    struct Case {
        std::string text;
        std::string widest;  // the line is as wide as this
        std::vector<size_t> breaks;
    };
    const Case cases[] = {
        {"fold your cards", "fold your", {10}},
        {"fold  your", "your", {6}},                        // spaces hang over the end
        {"one\ntwo", "one two", {4}},                       //
        {"one\n\ntwo", "one two", {4, 5}},                  //
        {"all-in now", "all-in", {7}},                      //
        {"all-in on", "all-", {4, 7}},                      //
        {"lost -500", "lost -", {5}},                       // a sign stays at its number
        {"aaaaaaaa", "aaaaa", {5}},                         // no place to break: anywhere
        {"中文中。文", "中文中", {2}},                      // no line begins with a full stop
        {"中文中文中文中文中。", "中文中文中文中文", {6}},  // nor has the last one only a letter
        {"中文「中文」", "中文「", {2, 4}},                 // or ends with an opening bracket
        // Japanese and Chinese break after a particle or a comma, never inside a word.
        {"沸き立つとフリースピンが始まります。", "沸き立つとフリースピンが始", {12}},
        {"フリースピンで遊べます。", "フリースピンで遊", {7}},
        {"コインの額を吸い込みます。", "コインの額を吸い", {6}},
        {"王冠（赤）も獲得です。", "王冠（赤）", {2, 6}},
        {"早めの登録で半額です。", "早めの登録で半", {6}},
        {"アカウントは後でも続けられます。", "アカウントは後でも続", {9}},
        {"500ゴールドを受け取りました。", "500ゴールドを受け", {8}},
        {"圖案會變成貓咪。", "圖案會變", {2, 5}},
        {"三個號角觸發重轉。", "三個號角觸發重", {4}},
        {"赢得的彩池，立即到账。", "赢得的彩池，立", {6}},
        {"#教學 #錦標賽", "#教學 #錦", {4}},
        {"オンライントーナメント", "オンライント", {5}},  // too long a word: no line begins with ー
        {"한국어 문장", "한국어 문", {4}},                // Korean keeps its words
        {"a 한국어", "a 한국어", {}},                     //
    };
    for (const Case& c : cases) {
        // The box is measured from a sample and not given in pixels, so the cases hold for other
        // fonts too. With "fold your" as the sample, the space at 9 hangs over the end and "cards"
        // starts the next line at 10.
        const TextLayout text(c.text, kStyle, {.width = Width(c.widest)});
        EXPECT_EQ(Breaks(text), c.breaks) << c.text << " / " << c.widest;
        // Counts the lines by a second way, which must agree with the carets.
        EXPECT_EQ(text.Lines(), c.breaks.size() + 1) << c.text;
    }
}

TEST(Text, HasRoomInTheSizeItAskedFor) {
    for (const std::string_view line :
         {"1,234,567", "AVAVAV To.", "Pot 한국어 中文", "all-in", "two words "}) {
        // The box is exactly what was measured. If measuring and layout rounded differently, a
        // text would wrap or overflow in the very room it had asked for.
        const TextLayout text(line, kStyle, {.width = Width(line), .height = MeasureText(line, kStyle).y});
        EXPECT_FALSE(text.Overflows()) << line;
        EXPECT_EQ(text.Lines(), 1) << line;
    }
    EXPECT_EQ(Width("1111"), Width("7890"));  // counting numbers don't jump
    // The pair is kerned, so it is narrower than its two letters apart.
    EXPECT_LT(Width("AV"), Width("A") + Width("V"));
    EXPECT_EQ(MeasureText("", kStyle).x, 0);
    // An empty text has no width but keeps the height of one line.
    EXPECT_FLOAT_EQ(MeasureText("", kStyle).y, 28);
}

TEST(Text, EndsWhatHasNoRoomWithDots) {
    const std::string_view words = "Leaving now folds your cards";
    // The tenth above 120 allows for rounding. The lower bound of 80 makes sure that no more is
    // cut away than needed.
    const TextLayout cut(words, kStyle, {.width = 120, .wrap = false, .ellipsis = true});
    EXPECT_TRUE(cut.Overflows());
    EXPECT_LE(cut.Size().x, 120.1f);
    EXPECT_GT(cut.Size().x, 80);

    // Two lines take 56 of the 60, a third would need 84. The dots must therefore end the second
    // line.
    const TextLayout two_lines(words, kStyle, {.width = 120, .height = 60, .ellipsis = true});
    EXPECT_TRUE(two_lines.Overflows());
    EXPECT_EQ(two_lines.Lines(), 2);
    EXPECT_LE(two_lines.Size().x, 120.1f);

    EXPECT_FALSE(TextLayout("aaaaaaaaaaaa", kStyle, {.width = 60}).Overflows());  // broken, but all there
    EXPECT_FALSE(
        TextLayout("word", kStyle, {.width = 60, .height = 20}).Overflows());  // one line always fits

    // With neither wrapping nor dots the text keeps its full width and sticks out; Overflows() is
    // how a caller learns of it.
    const TextLayout loose(words, kStyle, {.width = 120, .wrap = false});
    EXPECT_TRUE(loose.Overflows());
    EXPECT_GT(loose.Size().x, 120);
}

TEST(Text, ShrinksBeforeItIsCut) {
    // Four fifths of the width needs a size near 16, well above the smallest of 10, so shrinking
    // alone is enough. The lower bound of 90% catches a text made smaller than it has to be.
    const float width = Width("10,000,000") * 0.8f;
    const TextLayout text("10,000,000", kStyle, {.width = width, .wrap = false, .smallest_size = 10});
    EXPECT_FALSE(text.Overflows());
    EXPECT_LE(text.Size().x, width + 0.1f);
    EXPECT_GT(text.Size().x, width * 0.9f);
    // Here shrinking ends at 10, half of the style's 20, so the text is half as wide as usual and
    // still overflows.
    const TextLayout tiny("10,000,000", kStyle, {.width = 10, .wrap = false, .smallest_size = 10});
    EXPECT_TRUE(tiny.Overflows());
    EXPECT_NEAR(tiny.Size().x, Width("10,000,000") / 2, 0.5f);
}

TEST(Text, ReadsTagsOnlyWhenAsked) {
    const auto rich = [](std::string_view text) { return TextLayout(text, kStyle, {.rich = true}); };
    // Without the option the tags are plain text: three characters, one and four.
    EXPECT_EQ(TextLayout("<b>x</b>", kStyle).Characters(), 8);
    EXPECT_EQ(rich("<b>x</b>").Characters(), 1);
    EXPECT_GT(rich("<b>wide</b>").Size().x, Width("wide"));
    // A percentage goes by the size of the style, a bare number such as 40 replaces it.
    EXPECT_NEAR(rich("<size=200%>wide</size>").Size().x, 2 * Width("wide"), 0.01f);
    EXPECT_NEAR(rich("<size=40>wide</size>").Size().y, 56, 0.01f);
    // Tags nest, and closing the inner one leaves the outer in force. None of them counts as a
    // character.
    EXPECT_EQ(rich("<color=#ff0000><size=30>1</size>2</color>3").Characters(), 3);
    // What is no tag of ours is text.
    for (const std::string_view text : {"a<b", "<>", "<i>", "<size=x>", "<size=-3>", "1 < 2 > 0"})
        EXPECT_EQ(rich(text).Characters(), text.size()) << text;
    // Closing tags without an opening one vanish like any other tag.
    EXPECT_EQ(rich("</b></b>x").Characters(), 1);
}

TEST(Text, CountsCharactersNotBytes) {
    EXPECT_EQ(TextLayout("한국어", kStyle).Characters(), 3);
    // Four bytes of UTF-8 that encode a single character.
    EXPECT_EQ(TextLayout("\xF0\x9F\x82\xA1", kStyle).Characters(), 1);
    // Broken text is shown as far as it can be.
    EXPECT_EQ(TextLayout("a\xFF\xE4\xB8", kStyle).Characters(), 4);
    // The length is given because a literal alone would end at the zero byte. That byte counts as
    // a character too.
    EXPECT_EQ(TextLayout(std::string_view("a\0b", 3), kStyle).Characters(), 3);
}

TEST(Text, KnowsWhereCharactersStand) {
    // Right alignment starts the two lines at different x, so a mix-up of lines shows in the
    // carets.
    const TextLayout text("first line\nsecond", kStyle, {.width = 300, .align = TextAlign::Right});
    // The last index is the place behind the final character. Hitting a caret at half its height
    // must lead back to its own index, also on both sides of the line end.
    for (size_t i = 0; i <= text.Characters(); ++i) {
        const Rect caret = text.Caret(i);
        EXPECT_EQ(text.CharacterAt({caret.x, caret.y + caret.h / 2}), i);
    }
    // An index past the 17 characters is taken as the end, which right alignment puts at the edge
    // of the box. Points outside lead to the nearest character in the same way.
    EXPECT_FLOAT_EQ(text.Caret(99).x, 300);
    EXPECT_EQ(text.CharacterAt({-50, -50}), 0);
    EXPECT_EQ(TextLayout().CharacterAt({5, 5}), 0);
}

// Of one letter each. Its look is that of the plain letter behind it, if there is one.
const struct {
    const char* what;
    std::string text;
    // Whether the letter has to come from a colored font.
    bool picture;
    // Left empty where there is nothing to compare with.
    std::string plain;
} kLetters[] = {
    {"thumb with a skin tone", "👍🏽", true, ""},
    {"flag", "🇰🇷", true, ""},
    {"flag of a region", "🏴󠁧󠁢󠁥󠁮󠁧󠁿", true, ""},
    {"keycap", "1️⃣", true, ""},
    {"family", "👨‍👩‍👧‍👦", true, ""},
    {"astronaut with a skin tone", "🧑🏽‍🚀", true, ""},
    {"heart as a picture", "♥️", true, ""},
    {"heart as a letter", "♥", false, ""},
    {"accent of its own", "e\u0301", false, "é"},
    {"two accents", "o\u0323\u0302", false, "ộ"},
    {"accent that no letter has", "q\u0301", false, ""},
    {"decomposed Korean", "\u1112\u1161\u11ab", false, "한"},
    {"decomposed Japanese", "か\u3099", false, "が"},
    {"what no font has", "\u0e01\u0e49", false, "\u0e01"},  // Thai
};

TEST(Text, ShowsAsOneLetterWhatAReaderTakesForOne) {
    Fonts& fonts = Fonts::Shared();
    for (const auto& [what, text, picture, plain] : kLetters) {
        EXPECT_EQ(TextLayout(text, kStyle).Characters(), 1) << what;
        const Letter& letter = fonts.Find(text, 400);
        EXPECT_EQ(fonts.IsColored(letter.font), picture) << what;
        EXPECT_GT(letter.advance, 0) << what;
        // The family is four people and three joiners, seven code points, and still has to end up
        // as one sign.
        if (picture) EXPECT_EQ(letter.signs.size(), 1) << what;
        if (plain.empty()) continue;
        // The neighbours are drawn as well, so kerning and the position of what follows must match
        // too, not just the letter.
        EXPECT_EQ(Drawn("Va" + text + "V"), Drawn("Va" + plain + "V")) << what;
    }
    // The accent has to be visible without taking any room of its own.
    EXPECT_NE(Drawn("q\u0301"), Drawn("q")) << "the accent is lost";
    EXPECT_EQ(Width("q\u0301"), Width("q"));
    EXPECT_NE(Drawn("👍🏽"), Drawn("👍"));
}

// Carets of a field go by its text, and the places to draw them by the layout.
TEST(Text, HasAPlaceForEachLetterWhateverJoins) {
    // Chosen for how they join or refuse to: a line end of two characters, marks, a joiner, parts
    // of Korean syllables, a skin tone, halves of flags and a sign that attaches to what follows
    // it.
    constexpr std::u32string_view kParts =
        U"ab가中\r\n\u0301\u200D\uFE0F\u1112\u1161\u11ab\U0001F469\U0001F3FD\U0001F1F0\U0001F1F7\u0600";
    // A fixed seed, so that a failure comes back on the next run.
    std::mt19937 random(7);
    for (int i = 0; i < 3000; ++i) {
        std::string text;
        // Up to eleven parts; none at all gives the empty text.
        for (size_t length = random() % 12; length > 0; --length)
            AppendCharacter(text, kParts[random() % kParts.size()]);
        // Layout and text count separately. Were they to differ, a caret kept by the text would be
        // drawn at the wrong letter. The message is escaped since many of the parts can't be seen.
        ASSERT_EQ(TextLayout(text, kStyle).Characters(), CountCharacters(text))
            << testing::PrintToString(text);
    }
}

// Texts are put together from letters and pairs. HarfBuzz must come to the same for the whole line.
TEST(Text, IsAsWideAsItsFontSaysOfTheWholeLine) {
    hb_blob_t* file = hb_blob_create_from_file("/usr/share/fonts/truetype/lato/Lato-Regular.ttf");
    hb_face_t* face = hb_face_create(file, 0);
    hb_font_t* font = hb_font_create(face);
    // Ligatures such as "fi" span several letters, which a text put together from letters and
    // pairs doesn't have, so they are switched off for the comparison.
    const hb_feature_t no_ligatures{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END};
    for (const char* line : {"AVATAR, Today: “Typo”", "first office (fjord)", "1,234.50 / 77 – 11%",
                             "Łódź, Ångström e\u0301V"}) {
        hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_add_utf8(buffer, line, -1, 0, -1);
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(font, buffer, &no_ligatures, 1);
        unsigned count = 0;
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        float width = 0;
        // Advances come in units of the font, as no scale was set. Dividing by the units per em
        // gives ems: 1000 of 2000 is 0.5, or 10 pixels at size 20.
        for (unsigned i = 0; i < count; ++i) width += float(places[i].x_advance) / hb_face_get_upem(face);
        EXPECT_NEAR(Width(line), width * kStyle.size, 0.01f) << line;
        hb_buffer_destroy(buffer);
    }
    // Face and font hold references of their own to what they were made from. These calls give up
    // the ones taken here.
    hb_font_destroy(font);
    hb_face_destroy(face);
    hb_blob_destroy(file);
}

TEST(Text, IsBrokenCutAndMarkedBetweenLettersOnly) {
    for (const auto& [what, text, picture, plain] : kLetters) {
        std::string line;
        for (int i = 0; i < 6; ++i) line += text;
        const TextLayout whole(line, kStyle);
        // Repeating may join what a single copy doesn't: six flags are twelve halves in a row and
        // must still pair up as six.
        ASSERT_EQ(whole.Characters(), 6) << what;
        for (size_t i = 0; i <= 6; ++i) {
            // Equal letters are equally wide, so the carets divide the line into six even parts.
            EXPECT_NEAR(whole.Caret(i).x, whole.Size().x * i / 6, 0.01f) << what;
            EXPECT_EQ(whole.CharacterAt({whole.Caret(i).x, 5}), i) << what;
        }
        // Room for 3.3 letters: three fit, and the other three go to the second line.
        const float room = whole.Size().x * 0.55f;
        EXPECT_EQ(Breaks(TextLayout(line, kStyle, {.width = room})), std::vector<size_t>{3}) << what;

        // One pixel short of the whole, so at least one letter has to give way to the dots.
        const TextFit fit{.width = whole.Size().x - 1, .wrap = false, .ellipsis = true};
        // What is left without the dots must be a whole number of letters. Were letters 20 wide
        // and the dots 16, 119 pixels would hold five letters, 116 in all, and kept would be 5.
        const float kept = (TextLayout(line, kStyle, fit).Size().x - Width("…")) / Width(text);
        EXPECT_NEAR(kept, std::round(kept), 0.01f) << what << " is cut in two";
    }
}

// No time, but the work of the processor: on a busy machine that hardly grows.
TEST(Text, CostsNoPauseWhateverAPlayerWrites) {
    const auto repeated = [](std::string_view text, int times) {
        std::string all;
        while (times-- > 0) all += text;
        return all;
    };
    std::string chinese, accents;
    // 7919 and 5000 share no factor, so all 5000 letters come up before one repeats. That keeps
    // remembered letters from hiding the cost of new ones.
    for (int i = 0; i < 100'000; ++i) AppendCharacter(chinese, 0x4E00 + i * 7919 % 5000);
    for (int i = 0; i < 50'000; ++i) {
        AppendCharacter(accents, 'a' + i % 26);
        // 26 letters against 112 marks give 1456 different pairs before they repeat.
        AppendCharacter(accents, 0x300 + i % 112);
    }
    const std::pair<const char*, std::string> texts[] = {
        {"1,600 marks on a letter", "a" + repeated("\u0301", 1600) + "b"},
        {"only marks", repeated("\u0301", 100'000)},
        {"one word", repeated("a", 100'000)},
        {"Chinese", chinese},
        {"accents", accents},
        {"families", repeated("👨‍👩‍👧‍👦", 10'000)},
        {"line ends", repeated("\n", 100'000)},
        {"direction signs", repeated("\u202E\u2067", 50'000)},
        {"broken UTF-8", repeated("\xE4\xB8", 50'000)},
        {"beginnings of tags", repeated("<", 100'000)},
    };
    const auto canvas = Canvas::InMemory(400, 300);
    for (const auto& [what, text] : texts) {
        // No limit, wrapping alone, and then everything at once: shrinking, cutting and reading
        // tags may each lay the text out again, so this is where cost could multiply.
        for (const TextFit& fit :
             {TextFit{}, TextFit{.width = 300},
              TextFit{.width = 300, .height = 90, .ellipsis = true, .smallest_size = 12, .rich = true}}) {
            // Layout and drawing are timed together, in processor time of the whole process.
            const std::clock_t begin = std::clock();
            canvas->Begin();
            canvas->DrawText(TextLayout(text, kStyle, fit), {10, 10});
            canvas->End();
            EXPECT_LT(double(std::clock() - begin) / CLOCKS_PER_SEC, 0.4) << what;
        }
    }
}

TEST(Text, IsNeverTurnedAroundOrBrokenBySigns) {
    // Direction signs, line separators, control characters and invisible ones: each must leave the
    // drawing exactly as if it weren't there.
    for (const char* sign : {"\u202E", "\u202B", "\u2067", "\u200F", "\u061C", "\u2028", "\u2029", "\u0085",
                             "\x01", "\r", "\u00AD", "\uFEFF"})
        EXPECT_EQ(Drawn(fmt::format("Kim{}7 Lee", sign)), Drawn("Kim7 Lee")) << testing::PrintToString(sign);
    // Letters that other lines write to the left: boxes, in the order in which they came.
    EXPECT_EQ(Drawn("a שלום b"), Drawn("a \u0e01\u0e01\u0e01\u0e01 b"));
}

// 直 and 角 look different to readers in Japan, Korea, China and Taiwan.
TEST(Fonts, DrawChineseLettersAsTheLanguageWritesThem) {
    Fonts& fonts = Fonts::Shared();
    // Keeps each look once, so its size is the number of different drawings.
    std::set<std::string> looks;
    for (const int forms : {0, 1, 2, 3}) {
        fonts.UseForms(forms);
        const Letter& letter = fonts.Find(U'角', 400);
        const Picture drawn = fonts.Draw(letter.font, letter.signs.at(0).index, 40, 0, 0).picture;
        ASSERT_FALSE(drawn.Empty());
        looks.insert(drawn.EncodePng());
    }
    // The fonts are shared, so the forms are put back for the tests that follow.
    fonts.UseForms(0);
    // Some of the four may share a look; that they differ at all shows that the choice has an
    // effect.
    EXPECT_GE(looks.size(), 2);
}

TEST(Fonts, SurviveBrokenFiles) {
    harness::ExpectError("is missing or broken");
    const TempFolder folder;
    WriteFile(folder.Path() / "broken.ttf", "this is no font");
    // A Fonts of its own, so the shared one keeps its good files.
    Fonts fonts({{400, folder.Path() / "broken.ttf"}, {700, folder.Path() / "missing.ttf"}});
    const Letter letter = fonts.Find(U'A', 400);
    // With no usable font a letter has no signs but still takes up room, so layout goes on
    // working. Kerning must cope with such letters as well.
    EXPECT_GT(letter.advance, 0);
    EXPECT_THAT(letter.signs, testing::IsEmpty());
    EXPECT_EQ(fonts.Kerning(letter, letter), 0);
}

}  // namespace
}  // namespace engine
