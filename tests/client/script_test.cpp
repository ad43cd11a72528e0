/*
 * Runs short scripts against a small canvas and checks what they press, how long they wait and
 * which line an error names. Run turns a ScriptError into its text, so an empty string means
 * success. The stage steps the test's world by a sixtieth of a second at a time and notes the
 * files of screenshots without writing any.
 */
#include "client/command_line/script.h"

#include <gmock/gmock.h>

#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/testing.h"
#include "engine/ui/text.h"

namespace client {
namespace {

using testing::HasSubstr;

class ScriptTest : public testing::Test, protected engine::TestScreen {
protected:
    // Answers the error, or nothing.
    std::string Run(std::string_view text) {
        try {
            Script(text, "test.txt").Run(stage);
        } catch (const ScriptError& error) {
            return error.what();
        }
        return {};
    }

    std::vector<std::string> shots;
    Stage stage{world, *this, [this] { world.Step(1.0 / 60); },
                [this](const std::filesystem::path& file) {
                    shots.push_back(file.string());
                    // Answering false stands for a screenshot that couldn't be written.
                    return file != "bad.png";
                }};
};

TEST_F(ScriptTest, DrivesWhatIsShown) {
    auto& label = canvas.AddChild("label").Add<engine::Text>();
    auto& button = canvas.AddChild("mBtnOk").Add<engine::Button>();
    button.Clicked.Add(&label, [&] { label.After(2, [&] { label.Set("Thank you"); }); });
    // Comments, empty lines and indentation are allowed, and a file name may contain blanks. The
    // text comes 2 seconds after the press and the script waits 0.5 more, which makes the 2.5
    // seconds below.
    EXPECT_EQ(Run("# buys\n\n  press mBtnOk\nexpect text Thank you\nexpect screen Button\nwait 0.5\nshot my "
                  "shot.png\n"),
              "");
    EXPECT_THAT(shots, testing::ElementsAre("my shot.png"));
    EXPECT_NEAR(world.clock.RealTime(), 2.5, 0.2);
}

TEST_F(ScriptTest, BlocksRepeatAndSkip) {
    auto& done = canvas.AddChild("done", false);
    auto& button = canvas.AddChild("mBtnOk").Add<engine::Button>();
    int presses = 0;
    button.Clicked.Add(&button, [&] { done.SetActive(++presses >= 9); });
    // The nested repeats press 2 * 3 = 6 times, and the loop until done adds 3 to reach the ninth
    // press, which shows the widget. The first "try" finds no button and does no harm. The "if"
    // inside the repeats is skipped each time, so only the late shot is taken.
    EXPECT_EQ(Run("repeat 2\n repeat 3\n  press mBtnOk\n end\n if done\n  shot early\n end\nend\n"
                  "until done\n try mBtnNone\n try mBtnOk\nend\nif done\n shot late\nend"),
              "");
    EXPECT_EQ(presses, 9);
    EXPECT_THAT(shots, testing::ElementsAre("late"));
    // A condition that doesn't come true ends in an error at the line of the "until", not of its
    // "end".
    EXPECT_THAT(Run("until never\nend"), HasSubstr("test.txt:1: never"));
    // The canvas is still that of the first script, so "done" is shown already. Lines inside a
    // block count from the top of the file.
    EXPECT_THAT(Run("repeat 2\n expect no widget done\nend"), HasSubstr("test.txt:2: "));
}

TEST_F(ScriptTest, WhatIsInvisibleOrDisabledIsNotPressed) {
    auto& table = canvas.AddChild("table").Add<engine::AlphaGroup>();
    auto& button = table.GetObject().AddChild("mBtnFold").Add<engine::Button>();
    table.SetOpacity(0);
    EXPECT_EQ(Run("expect no widget mBtnFold"), "");
    table.SetOpacity(1);
    button.SetInteractable(false);
    EXPECT_THAT(Run("expect widget table/mBtnFold\npress mBtnFold"), HasSubstr("test.txt:2: "));
}

TEST_F(ScriptTest, ErrorsNameTheirLine) {
    EXPECT_THAT(Run("wait 0\npress mBtnNowhere"), HasSubstr("test.txt:2: "));
    EXPECT_THAT(Run("expect text Never"), HasSubstr("test.txt:1: the text \"Never\""));
    EXPECT_THAT(Run("expect screen Nowhere"), HasSubstr("test.txt:1: "));
    EXPECT_THAT(Run("\nshot bad.png"), HasSubstr("test.txt:2: "));
}

TEST_F(ScriptTest, MistakesAreFoundBeforeAnythingRuns) {
    for (const char* line :
         {"jump", "waiting 3", "wait", "wait long", "drag list 3", "drag list a b", "key Nokey", "expect",
          "expect colour red", "shot", "end", "repeat 2", "pause now"}) {
        EXPECT_THAT(Run(std::string("shot first.png\n") + line), HasSubstr("test.txt:2: ")) << line;
    }
    EXPECT_TRUE(shots.empty());
}

}  // namespace
}  // namespace client
