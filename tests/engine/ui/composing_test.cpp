/*
 * Feeds an input field with text as an input method sends it and checks what the field holds,
 * reports and draws while the last letters are still undecided. Undecided text comes through
 * Compose and replaces what was composed before it, decided text comes through Type. The field is
 * pressed once at the start, so that both reach it.
 */
#include <gmock/gmock.h>

#include "engine/draw/picture.h"
#include "engine/ui/input_field.h"
#include "engine/ui/testing.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ComposingTest : public testing::Test, protected TestScreen {
protected:
    ComposingTest() {
        field.GetObject().SetSize({400, 72});
        field.Changed.Add(&field, [this](const std::string& text) { log.push_back(text); });
        world.Step(1);
        Press("field");
    }
    void Compose(std::string text, size_t clause_begin = 0, size_t clause_end = 0) {
        ui.input.Feed(TextEvent{std::move(text), true, clause_begin, clause_end});
    }
    std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

    InputField& field = canvas.AddChild("field").Add<InputField>();
    std::vector<std::string> log;
};

// A name of two syllables is long enough, and "Send" can be pressed, before the last one is decided.
TEST_F(ComposingTest, WhatIsComposedCountsAsTyped) {
    for (const char* text : {"ㅎ", "하", "한"}) Compose(text);
    EXPECT_THAT(TakeLog(), ElementsAre("ㅎ", "하", "한"));
    Type("한");
    EXPECT_THAT(TakeLog(), IsEmpty()) << "deciding changes nothing";
    Compose("ㄱ");
    Compose("");
    EXPECT_EQ(field.Get(), "한");

    // Composed letters count toward the limit: beside the decided 한 there is room for two of the
    // five, and 東京 then takes their place instead of following them.
    field.SetLimit(3);
    Compose("とうきょう");
    EXPECT_EQ(field.Get(), "한とう") << "there is room for no more";
    Compose("東京");
    Type("東京");
    EXPECT_EQ(field.Get(), "한東京");
    Compose("ㄱ");
    EXPECT_EQ(field.Get(), "한東京");
}

TEST_F(ComposingTest, WhatTheProgramWritesEndsIt) {
    Compose("ㅎ");
    field.Set("가");
    EXPECT_FALSE(field.Composing());
    Type("나");
    EXPECT_EQ(field.Get(), "가나");
}

TEST_F(ComposingTest, WhatIsComposedIsUnderlinedAndItsClauseMoreThickly) {
    const auto drawn = [&] { return Ui::DrawAlone(field.GetObject()).EncodePng(); };
    Compose("東京");
    const auto composed = drawn();
    Compose("東京", 0, 1);
    const auto clause = drawn();
    Type("東京");
    EXPECT_NE(composed, clause);
    EXPECT_NE(composed, drawn());
}

// Some input methods leave the caret in front of it.
TEST_F(ComposingTest, TheLatestLetterIsInSight) {
    const auto drawn = [&](std::string text) {
        // Thirty equal letters make the text wider than the field, and the caret stays at the
        // front. The two pictures can then differ only if the last letter is in sight.
        for (int i = 0; i < 30; ++i) text.insert(0, "あ");
        ui.input.Feed(TextEvent{.text = text, .composing = true, .caret = 0});
        return Ui::DrawAlone(field.GetObject()).EncodePng();
    };
    EXPECT_NE(drawn("い"), drawn("う"));
}

}  // namespace
}  // namespace engine
