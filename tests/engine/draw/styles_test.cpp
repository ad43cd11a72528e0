/*
 * Loads style sheets and checks what can be looked up by name afterwards, and what is logged about
 * broken entries. Loading and lookups go through static calls of Styles, so the tests share one
 * set of styles. Log listens while a test runs and keeps the messages for comparison.
 */
#include "engine/draw/styles.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "tests/harness/log/errors.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The listener holds a pointer to this object, so a Log must stay where it was made. As lines is
// declared first, it outlives listening.
struct Log {
    std::vector<std::string> lines;
    std::shared_ptr<void> listening =
        ListenToLog([this](const LogEvent& event) { lines.push_back(event.text); });
};

TEST(Styles, TheProgramsOwnAreSound) {
    EXPECT_TRUE(Styles::Load(ContentFolder() / "styles" / "base.xml"));
    EXPECT_EQ(Styles::Color("brass"), (Color{0xE0, 0xBB, 0x6A, 255}));
    EXPECT_EQ(Styles::Color("#01020304"), (Color{1, 2, 3, 4}));
    // Half of 255 is 127.5, rounded up.
    EXPECT_EQ(Styles::Color("black 50%").a, 128);
    EXPECT_EQ(Styles::TextStyle("title").size, 42);
    EXPECT_EQ(&Styles::SurfaceStyle("panel", "no such state"), &Styles::SurfaceStyle("panel"));
    EXPECT_NE(&Styles::SurfaceStyle("button", "disabled"), &Styles::SurfaceStyle("button"));
}

TEST(Styles, BrokenOnesAreNamedWithTheirLineAndLeaveTheRestUsable) {
    harness::ExpectError(".xml");
    const TempFolder folder;
    const std::filesystem::path file = folder.Path() / "styles.xml";
    WriteFile(file, R"(<styles>
<color name="t-sea" value="#0000ff"/>
<color name="t-bad" value="blue-ish"/>
<text name="t-text" size="12" colour="t-sea"/>
<surface name="t-box" like="t-none"/>
<shape name="t-shape"/>
<surface name="t-good" fill="t-sea 50%" radius="8"/>
</styles>)");
    Log log;
    EXPECT_FALSE(Styles::Load(file));
    EXPECT_THAT(log.lines,
                ElementsAre(HasSubstr("styles.xml:3: value=\"blue-ish\""),
                            HasSubstr("styles.xml:4: colour=\"t-sea\""),
                            HasSubstr("styles.xml:5: like=\"t-none\""), HasSubstr("styles.xml:6: <shape>")));
    // The good surface follows four faulty entries, so loading must go on past them.
    EXPECT_EQ(Styles::SurfaceStyle("t-good").from, (Color{0, 0, 255, 128}));
    EXPECT_EQ(Styles::TextStyle("t-text").size, 12);

    log.lines.clear();
    WriteFile(file, "<styles>\n<color name=\"t-sea\" value=\"#00ff00\"/>\n<text name=</styles>");
    EXPECT_FALSE(Styles::Load(file));
    EXPECT_FALSE(Styles::Load(folder.Path() / "missing.xml"));
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("styles.xml:3: "), HasSubstr("missing.xml")));
    // The old blue and the new green are both opaque, so this holds whichever is kept.
    EXPECT_EQ(Styles::Color("t-sea").a, 255);
}

TEST(Styles, UnknownNamesAreLoggedOnce) {
    Log log;
    for (int i = 0; i < 3; ++i) Styles::SurfaceStyle("t-unheard-of");
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("t-unheard-of")));
}

}  // namespace
}  // namespace engine
