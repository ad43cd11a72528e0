/*
 * Checks the small helpers that screens use for colours, sizes, icons and toggles. The first test
 * needs only values. The others build objects in a test world or on a test screen, call a helper
 * and read the result back from the object.
 */
#include "app/ui_util.h"

#include <gtest/gtest.h>

#include "engine/ui/testing.h"

namespace app {
namespace {

TEST(UIUtilTest, ColoursAndLineEndsAreReadFromTexts) {
    EXPECT_EQ(UIUtil::ColorByHex("#ffAD00"), (engine::Color{255, 173, 0}));
    // Too short, without the #, or with a sign that is no hex digit: each gives the default
    // colour, not a part of one.
    for (const char* text : {"", "#FFFFF", "FFAD00", "#12345x"})
        EXPECT_EQ(UIUtil::ColorByHex(text), engine::Color()) << text;
    // The way back writes capitals and drops the alpha of 128.
    EXPECT_EQ(UIUtil::HexByColor({255, 173, 0, 128}), "#FFAD00");
    // The input holds a backslash and a letter, two characters that become one line end.
    EXPECT_EQ(UIUtil::CheckEscapeSequence("a\\nb\\r\\n"), "a\nb\r\n");
}

TEST(UIUtilTest, TheWidestChildCounts) {
    engine::TestWorld test;
    engine::Object& object = test.world.ServiceRoot().AddChild("box");
    object.SetSize({100, 20});
    object.AddChild("wide").SetSize({250.7f, 10});
    object.AddChild("hidden", false).SetSize({900, 900});
    // The flag adds the children: the widest of them or the object itself counts, cut to whole
    // units, so 250.7 gives 250. The hidden child's 900 is left out, and the height stays 20
    // because the child has only 10.
    EXPECT_EQ(UIUtil::GetObjectWidth(object, false), 100);
    EXPECT_EQ(UIUtil::GetObjectWidth(object, true), 250);
    EXPECT_EQ(UIUtil::GetObjectHeight(object, true), 20);
    EXPECT_EQ(UIUtil::GetObjectWidth({}, true), 0);
}

TEST(UIUtilTest, EachMoneyHasItsIcon) {
    engine::TestWorld test;
    auto& image = test.world.ServiceRoot().AddChild("icon").Add<engine::Image>();
    const auto icon = [&] { return image.SpriteName(); };
    UIUtil::SetChipImage(MoneyType::Gold, &image);
    const std::string gold = icon();
    UIUtil::SetChipImage(MoneyType::Poker_Chip, &image);
    const std::string chip = icon();
    EXPECT_NE(gold, chip);
    // The second argument wins over the kind of money: with Gold given, the chip's icon appears.
    UIUtil::SetChipImage(MoneyType::Gold, packets::_e_si_no::HO_SECOND, &image);
    EXPECT_EQ(icon(), chip);
}

TEST(UIUtilTest, SizesFollowTheText) {
    engine::TestScreen screen;
    auto& text = screen.canvas.AddChild("text").Add<engine::Text>();
    auto& image = screen.canvas.AddChild("image").Add<engine::Image>();
    image.GetObject().SetSize({10, 30.6f});
    text.Set("Two pair, aces and kings");
    const engine::Vec2 line = text.PreferredSize();

    // The width becomes the text's plus 40, while the height is only cut from 30.6 to 30.
    UIUtil::ResizeTextBackgroundWidth_TMP(&image, &text, 40);
    EXPECT_EQ(image.GetObject().Size(), (engine::Vec2{line.x + 40, 30}));
    UIUtil::ResizeTextBackgroundWidth_TMP(&image, {}, 5, 5);
    EXPECT_EQ(image.GetObject().Size().y, 30) << "nothing without a text";

    // At 0.7 of its length the line has to break in two, which the height must then follow.
    UIUtil::SetObjectWidth(text.GetObject(), int(line.x * 0.7f));
    UIUtil::ResizeTextHeightByStringLength(&text);
    EXPECT_GT(text.GetObject().Size().y, line.y * 1.5f) << "two lines";
    UIUtil::ResizeTextByStringLength(&text);
    EXPECT_FALSE(text.WiderThanArea());
}

TEST(UIUtilTest, OneToggleAtMostStaysOn) {
    engine::TestScreen screen;
    std::vector<engine::Ref<engine::Toggle>> toggles;
    for (int i = 0; i < 3; ++i) toggles.push_back(&screen.canvas.AddChild("toggle").Add<engine::Toggle>());
    // The toggles carry over from round to round: 5 matches none of them, so it must also turn off
    // the one that 0 left on.
    for (const int index : {2, 0, 5}) {
        UIUtil::ResetToggle(toggles, index);
        for (int i = 0; i < 3; ++i) EXPECT_EQ(toggles[size_t(i)]->On(), i == index) << index;
    }
}

}  // namespace
}  // namespace app
