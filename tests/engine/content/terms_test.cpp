/*
 * Checks the table of translated texts: merging CSV files into it, choosing a language, falling
 * back when a text is lacking, and reporting bad lines. The table and the language are shared by
 * the whole process, so each test uses keys of its own and the fixture sets the language back to
 * English. Errors are gathered through a log listener.
 */
#include "engine/content/terms.h"

#include <gmock/gmock.h>

#include "engine/core/world.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class TermsTest : public testing::Test {
protected:
    ~TermsTest() override { Terms::SetLanguage("EN"); }

    std::vector<std::string> errors;
    // Declared after the list it fills, so it is destroyed first and can't write to a vector that
    // is gone.
    std::shared_ptr<void> listening = ListenToLog([this](const LogEvent& e) { errors.push_back(e.text); });
};

TEST_F(TermsTest, ShowsTheTextOfTheLanguageOrTheNextBestThing) {
    EXPECT_TRUE(
        Terms::Merge("key,note,EN,KO\r\n"
                     "t_yes,first,Yes,예\r\n"
                     "t_english,,Only English,\r\n"
                     "t_empty,,,\r\n"
                     "t_blank,,^blank,^blank\r\n"
                     "t_long,,\"One, \"\"two\"\"\nthree\",",
                     "test"));
    Terms::SetLanguage("ko");
    EXPECT_EQ(Terms::Current().name, "KO");
    EXPECT_EQ(Terms::Text("t_yes"), "예");
    EXPECT_EQ(Terms::Text("t_english"), "Only English");
    EXPECT_EQ(Terms::Text("t_long"), "One, \"two\"\nthree");
    // Text falls back from the chosen language to English and then to the key itself. "^blank" is
    // how a file asks for an intentionally empty text.
    EXPECT_EQ(Terms::Text("t_empty"), "t_empty");
    EXPECT_EQ(Terms::Text("t_absent"), "t_absent");
    EXPECT_EQ(Terms::Text("t_blank"), "");
    EXPECT_EQ(Terms::Text("^blank"), "");

    EXPECT_EQ(Terms::Find("t_absent"), std::nullopt);
    // Find doesn't fall back: a known key without Korean text gives an empty string, an unknown
    // key gives nothing.
    EXPECT_EQ(Terms::Find("t_english"), "");
    EXPECT_EQ(Terms::Find("t_yes"), "예");
}

TEST_F(TermsTest, MergingKeepsWhatTheFileDoesNotNameAndTellsOpenViews) {
    struct View : Component {
        int changes = 0;
        void OnLocalize() { ++changes; }
    };
    World world;
    View& view = world.ServiceRoot().AddChild("view").Add<View>();
    Terms::Changed().Add(&view, &View::OnLocalize);

    Terms::Merge("key,EN,KO\nm_a,A,가\nm_b,B,나", "shipped");
    Terms::Merge("key,EN\nm_a,A2", "downloaded");
    EXPECT_EQ(view.changes, 2);
    EXPECT_EQ(Terms::Text("m_a"), "A2");
    EXPECT_EQ(Terms::Text("m_b"), "B");

    EXPECT_TRUE(Terms::SetLanguage("KO"));
    EXPECT_TRUE(Terms::SetLanguage("ko"));
    EXPECT_FALSE(Terms::SetLanguage("Klingon"));
    // Two merges and one real change of language make three. Choosing the current language again
    // succeeds without a notice, and an unknown language is refused.
    EXPECT_EQ(view.changes, 3);
    EXPECT_EQ(Terms::Text("m_a"), "가");
}

TEST_F(TermsTest, BrokenFilesLoseTheirBrokenLinesOnly) {
    harness::ExpectError("broken.csv:");
    harness::ExpectError("web:1");
    harness::ExpectError("/nowhere.csv");
    EXPECT_FALSE(Terms::Merge(
        "key,EN\n\nb_a,A\nb_long,x,y\n,nobody\n\"b\nc\",BC\nb_open,\"never closed\nb_last,Last\n",
        "broken.csv"));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("broken.csv:4:"), HasSubstr("broken.csv:5:"),
                                    HasSubstr("broken.csv:8:")));
    EXPECT_EQ(Terms::Text("b_a"), "A");
    EXPECT_EQ(Terms::Text("b\nc"), "BC");
    EXPECT_EQ(Terms::Text("b_last"), "Last");
    EXPECT_FALSE(Terms::Merge("<html>not found</html>", "web"));
    EXPECT_FALSE(Terms::MergeFile("/nowhere.csv"));
    EXPECT_THAT(errors.back(), HasSubstr("/nowhere.csv"));
}

}  // namespace
}  // namespace engine
