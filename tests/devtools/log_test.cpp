/*
 * The formatter is tested on texts alone: how it lays out JSON, reads escapes and finds JSON
 * inside a line. The log page is tested inside the viewer, as a user would see it: lines go
 * through the engine's log, and the tests press its buttons and read the counters, rows and
 * clipboard. Where a test looks at what is shown, it first lets the world step.
 */
#include <gtest/gtest.h>

#include "devtools/frame/developer_tools_viewer.h"
#include "devtools/log/debug_ui_controller.h"
#include "devtools/log/json_formatter.h"
#include "devtools/log/log_contents.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/platform/scripted.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "tests/harness/log/errors.h"

namespace devtools {
namespace {

using engine::LogInfo;
using engine::LogWarning;

// An empty object still gets a line of its own, an empty list doesn't. Brackets inside a string
// open no level, and a text that breaks off is laid out as far as it goes.
TEST(JsonFormatter, WritesOneValueALine) {
    EXPECT_EQ(JsonFormatter::ToPrettyPrint(R"({"a":1,"b":[2,3],"c":[]})"),
              "{\n    \"a\": 1,\n    \"b\": [\n        2,\n        3\n    ],\n    \"c\": []\n}");
    EXPECT_EQ(JsonFormatter::ToPrettyPrint("{}"), "{\n    \n}");
    EXPECT_EQ(JsonFormatter::ToPrettyPrint("{}", JsonFormatter::IndentType::Tab), "{\n\t\n}");
    EXPECT_EQ(JsonFormatter::ToPrettyPrint(R"({"a":"b, c:{d"})"), "{\n    \"a\": \"b,c:{d\"\n}");
    EXPECT_EQ(JsonFormatter::ToPrettyPrint("["), "[\n    ");
}

// An empty result stands for an escape that is unknown or cut short. Line breaks and tabs vanish,
// as the output is minified. Hexadecimal 41 and octal 101 are both 65, the letter A, and the two
// halves of a surrogate pair become one character.
TEST(JsonFormatter, KnowsTheUsualEscapes) {
    const struct {
        const char* escaped;
        std::optional<std::string> text;
    } cases[] = {
        {R"(\"a\")", "\"a\""}, {R"(\\)", "\\"},    {R"(\/)", "/"},
        {R"(a\n\tb)", "ab"},   {R"(\u00e9)", "é"}, {R"(\ud83d\ude00)", "😀"},
        {R"(\x41)", "A"},      {R"(\101)", "A"},   {R"(\cA)", "\x01"},
        {R"(\-)", "-"},        {R"(\q)", {}},      {R"(\u12)", {}},
        {R"(\x4)", {}},        {"\\", {}},         {R"(\9)", {}},
    };
    for (const auto& [escaped, text] : cases)
        EXPECT_EQ(JsonFormatter::ToMinifyPrint(escaped), text) << escaped;
}

TEST(JsonFormatter, FindsWhatLooksLikeJson) {
    EXPECT_EQ(JsonFormatter::FindIn(R"(reply {"a": [1, 2]} after 5 ms)"), R"({"a": [1, 2]})");
    // The first brace is never closed, so the search has to go on to a later one that is.
    EXPECT_EQ(JsonFormatter::FindIn("{a (b) {c}"), "{c}");
    EXPECT_EQ(JsonFormatter::FindIn("open { and nothing more"), "");
    // Searching to the end again from every brace would take about 500 billion steps.
    EXPECT_EQ(JsonFormatter::FindIn(std::string(1'000'000, '{')), "");  // in no time
}

class LogTest : public testing::Test, protected engine::TestScreen {
protected:
    LogTest() {
        viewer = engine::Layouts::Build<DeveloperToolsViewer>(canvas);
        page = engine::Layouts::Build<LogContents>(canvas);
        viewer->AddContentsItem("log", "Log", page);
        viewer->ExecuteMenuItem("log");
        // Building the pages may have logged something. The tests count from an empty page.
        page->Clear();
    }
    void Step() { world.StepFor(0.1); }

    engine::ScriptedClipboard clipboard;
    engine::Ref<DeveloperToolsViewer> viewer;
    engine::Ref<LogContents> page;
};

TEST_F(LogTest, FiltersByKindAndText) {
    LogInfo("An ordinary line");
    LogWarning("A WARNING");
    // The text is a format string, so a doubled brace stands for one.
    LogInfo("A reply: {{\"coins\":5}}");
    harness::ExpectError("failed");
    engine::LogError("It failed");
    Step();
    EXPECT_EQ(page->GetItemsCount(), 4);
    EXPECT_EQ(TextOf("messageCountText"), "2");

    // Switching a kind off hides its rows and goes on counting them: of five lines three are
    // shown, while the counter of warnings rises to 2.
    Press("warningToggle");
    LogWarning("Another one");
    EXPECT_EQ(page->GetItemsCount(), 3);
    EXPECT_EQ(TextOf("warningCountText"), "2");
    Press("warningToggle");
    // The search ignores case and looks at the text, not at the kind: "Another one" is a warning
    // too, but isn't found. Copying then takes just the rows that are left.
    page->Search("warn");
    EXPECT_EQ(page->GetItemsCount(), 1);
    page->CopyToClipboard();
    EXPECT_NE(clipboard.text.find("] A WARNING\n"), std::string::npos);
    EXPECT_EQ(clipboard.text.find("ordinary"), std::string::npos);
}

TEST_F(LogTest, KeepsTheLastLinesOnly) {
    LogWarning("The first");
    // One line more than fits, so the warning is pushed out and its counter falls back to 0. The
    // counters stop at "+999".
    for (size_t i = 0; i < LogContents::MAX_LOG_COUNT; ++i) LogInfo("Line {}", i);
    EXPECT_EQ(page->GetItemsCount(), int32(LogContents::MAX_LOG_COUNT));
    EXPECT_EQ(TextOf("warningCountText"), "0");
    EXPECT_EQ(TextOf("messageCountText"), "+999");
    Step();
    EXPECT_TRUE(ShowsText("Line 1999"));

    // Whoever reads further up isn't moved, also when rows leave below.
    Wheel("listView", 20);
    world.StepFor(1);
    EXPECT_FALSE(ShowsText("Line 1999"));
    // The list is full, so this line also pushes out the oldest one.
    LogInfo("News");
    Step();
    EXPECT_FALSE(ShowsText("News"));
    page->Search("nothing has this");
    Step();
    EXPECT_EQ(page->GetItemsCount(), 0);
}

TEST_F(LogTest, ShowsWhatStandsBehindALine) {
    LogInfo("A reply: {{\"coins\":5}}");
    Step();
    Press("LogContentsItem");
    EXPECT_TRUE(ShowsText("{\n    \"coins\": 5\n}"));
    // This tab has the JSON as it was logged, and copying takes what the open tab shows.
    Press("originalTab");
    EXPECT_TRUE(ShowsText("{\"coins\":5}"));
    Press("copyDetail");
    EXPECT_EQ(clipboard.text, "{\"coins\":5}");
}

TEST_F(LogTest, LettersAreCommandsOnlyWhileNobodyTypes) {
    // As a command, this key adds a warning. Once the search field has the focus, the same key is
    // text and the counter stays.
    PressKey(engine::Key::A);
    Step();
    EXPECT_EQ(TextOf("warningCountText"), "1");
    Press("searchInputField");
    PressKey(engine::Key::A);
    Step();
    EXPECT_EQ(TextOf("warningCountText"), "1");
}

TEST_F(LogTest, ATestScreenHasLinesOfItsOwn) {
    const auto lines = engine::Layouts::Build<DebugUIController>(canvas);
    lines->AddLog("Too early");
    Step();
    lines->AddLog("Dealt");
    lines->AddLog("Folded");
    EXPECT_TRUE(ShowsText("Dealt\nFolded"));
}

TEST_F(LogTest, WritesFiles) {
    std::string file;
    // The name of the file is known only from this event. It has to be raised before WriteToFile
    // returns, since the file is read right after.
    LogContents::onLogFileSaved.Add(page.Get(),
                                    [&](const std::string& name, const std::string&) { file = name; });
    LogInfo("To be kept");
    page->WriteToFile();
    const auto text = engine::ReadFile(engine::DataFolder() / "devtools" / file);
    ASSERT_TRUE(text);
    EXPECT_NE(text->find("To be kept"), std::string::npos);
}

}  // namespace
}  // namespace devtools
