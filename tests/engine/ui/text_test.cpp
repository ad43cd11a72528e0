/*
 * Exercises one Text on a test canvas: what it shows, how wide it measures, its color and its
 * pixels. The language of Terms outlives a single test, so a test that changes it goes back to EN
 * at its end; otherwise the next one would start in another language.
 */
#include "engine/ui/text.h"

#include <gmock/gmock.h>

#include "engine/content/terms.h"
#include "engine/draw/picture.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/testing.h"

namespace engine {
namespace {

class TextTest : public testing::Test, protected TestScreen {
protected:
    Text& text = canvas.AddChild("text").Add<Text>();
};

TEST_F(TextTest, ShowsNumbersAndTermsAndFollowsTheLanguage) {
    // INT64_MIN has no positive counterpart in int64_t, so it can't be shown by negating it and
    // putting a minus in front.
    for (const auto& [number, shown] : std::map<int64_t, std::string>{
             {0, "0"}, {-1234567, "-1,234,567"}, {INT64_MIN, "-9,223,372,036,854,775,808"}}) {
        text.SetNumber(number);
        EXPECT_EQ(text.Get(), shown);
    }
    Terms::Merge("key,EN,KO\nui_test,Table,테이블\n", "test");
    text.SetTerm("ui_test");
    // Not on the canvas, yet it has to follow the language as well.
    Text& parked = world.Detached().AddChild("parked").Add<Text>();
    parked.SetTerm("ui_test");
    Terms::SetLanguage("KO");
    EXPECT_EQ(text.Get() + parked.Get(), "테이블테이블");
    Terms::SetLanguage("EN");
    EXPECT_EQ(text.Get(), "Table");
    // A text set directly ends the tie to the term, so the next change of language leaves it
    // alone.
    text.Set("own");
    Terms::SetLanguage("KO");
    EXPECT_EQ(text.Get(), "own");
    Terms::SetLanguage("EN");
}

// What players have written stays, but a comma stands in the middle in Taiwan, and low in Japan.
TEST_F(TextTest, DrawsWhatStaysInTheLettersOfTheLanguage) {
    text.GetObject().SetSize({40, 40});
    text.Set("，");
    const auto drawn = [&] { return Ui::DrawAlone(text.GetObject(), 1).EncodePng(); };
    const std::string before = drawn();
    Terms::SetLanguage("TC");
    EXPECT_NE(drawn(), before);
    Terms::SetLanguage("EN");
    EXPECT_EQ(drawn(), before);
}

TEST_F(TextTest, WhatPlayersTypeIsNeverReadAsTags) {
    text.Set("<b>Kim</b>");
    // This width includes the tags as letters, so the rich text, which reads them as tags, has to
    // be narrower.
    const float literal = text.PreferredSize().x;
    text.SetRich("<b>Kim</b>");
    EXPECT_LT(text.PreferredSize().x, literal);
    text.SetRich(Text::Literal("<b>Kim</b>"));
    EXPECT_NEAR(text.PreferredSize().x, literal, 0.5f);
}

TEST_F(TextTest, MeasuresAtOnce) {
    text.GetObject().SetSize({100, 40});
    text.Set("a");
    EXPECT_FALSE(text.WiderThanArea());
    text.Set("a much longer text");
    EXPECT_TRUE(text.WiderThanArea());
    EXPECT_EQ(text.Measure(text.Get()), text.PreferredSize());
    // At 100 wide the text breaks into lines and grows in height.
    EXPECT_GT(text.PreferredSize(100).y, text.PreferredSize().y);
}

TEST_F(TextTest, AControlTellsItsOwnTextsHowItLooks) {
    Button& outer = canvas.AddChild("outer").Add<Button>();
    Text& own = outer.GetObject().AddChild("own").Add<Text>();
    // Inside a button of its own, so the outer one must not change it.
    Text& other = outer.GetObject().AddChild("inner").Add<Button>().GetObject().AddChild("other").Add<Text>();
    own.SetStyle("button");
    other.SetStyle("button");
    const Color usual = own.GetColor();
    outer.SetInteractable(false);
    EXPECT_NE(own.GetColor(), usual);
    EXPECT_EQ(other.GetColor(), usual);
}

TEST_F(TextTest, APartIsDrawnAloneInItsPresentState) {
    Object& panel = canvas.AddChild("panel");
    panel.SetSize({40, 2000});
    panel.SetAnchoredPosition({5000, 0});  // wherever it lies
    Object& faded = panel.AddChild("faded");
    faded.SetPlace({{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, 20}});
    faded.Add<AlphaGroup>().SetOpacity(0.5f);
    faded.AddChild("ground").Add<Surface>().SetStyle("badge-red");
    faded.Child(0).SetPlace(Placement::Fill());
    const Picture picture = Ui::DrawAlone(panel, 2);
    EXPECT_EQ(picture.Width(), 80);
    EXPECT_EQ(picture.Height(), 4000);
    // Drawn at twice the size, the strip of 20 is 40 pixels high: row 20 lies in it, with half of
    // 255 as alpha, and row 100 lies below it.
    EXPECT_NEAR(picture.Pixel(40, 20).a, 128, 2);  // the first line is at the top
    EXPECT_EQ(picture.Pixel(40, 100).a, 0);
}

}  // namespace
}  // namespace engine
