// Short messages, one after another.
#include "engine/ui/image.h"
#include "tests/ui/messages/messages_test_screen.h"

namespace ui {
namespace {

using Icon = app::Toast::Icon;

class ToastsTest : public MessagesTest {
protected:
    // The default of half a second is short, so what the tests see longer comes from the toasts'
    // own timing.
    void Raise(const std::string& text, double seconds = 0.5) { Popups().ShowToastPopup(text, seconds); }
    size_t Count() { return Popups().GetToastPopupRoot()->ChildCount(); }
};

TEST_F(ToastsTest, EachGoesByItself) {
    // The 30 seconds asked for are not granted: the toast is still there after 2.4 seconds and
    // gone after 3.
    app::Toast::Wanted().Raise({"<size=90>Saved</size>", 30, Icon::Check});
    world.StepFor(2.4);
    EXPECT_TRUE(ShowsText("<size=90>Saved</size>"));
    EXPECT_LT(Find("_text_message_value").Get<engine::Text>()->PreferredSize().y, 60);  // literal
    EXPECT_EQ(Find("_icon").Get<engine::Image>()->SpriteName(), "check-round");
    world.StepFor(0.6);
    EXPECT_EQ(Count(), 0u);
}

TEST_F(ToastsTest, OneMayKeepItsTime) {
    // With the last field set, the 4 seconds are kept even though "other" waits, and equal ones
    // aren't merged: two take 8 seconds, so "closing" is still there at 7.9 and "other" follows by
    // 8.4.
    for (int i = 0; i < 2; ++i) app::Toast::Wanted().Raise({"closing", 4, Icon::Info, true});
    Raise("other");
    world.StepFor(7.9);
    EXPECT_TRUE(ShowsText("closing"));
    world.StepFor(0.5);
    EXPECT_TRUE(ShowsText("other"));
}

TEST_F(ToastsTest, TheyHurryWhileOthersWait) {
    Raise("one");
    Raise("two");
    world.StepFor(1);
    // By now "one" is showing and two wait behind it. "two" has its turn at 3 seconds and has
    // already given way to "three" at 4.3.
    Raise("three");
    EXPECT_TRUE(ShowsText("one"));
    EXPECT_FALSE(ShowsText("two"));
    world.StepFor(2);
    EXPECT_TRUE(ShowsText("two"));
    world.StepFor(1.3);
    EXPECT_FALSE(ShowsText("two"));
    EXPECT_TRUE(ShowsText("three"));
}

TEST_F(ToastsTest, RepetitionsAreShownOnceAndLonger) {
    for (int i = 0; i < 5; ++i) Raise("again");
    Raise("other");
    Raise("again");
    // Four repetitions add 0.2 seconds each, so the first toast lasts for 3.3 seconds.
    world.StepFor(2.5 + 4 * 0.2);
    EXPECT_TRUE(ShowsText("again"));
    // The five in a row make one toast. The later "again" is one of its own because "other" stands
    // between them, and waiting toasts count too.
    EXPECT_EQ(Count(), 3u);
    world.StepFor(1);
    EXPECT_TRUE(ShowsText("other"));
    world.StepFor(1.5);
    EXPECT_TRUE(ShowsText("again"));
}

TEST_F(ToastsTest, AtTheBottomTheLastOneReplacesTheOther) {
    Popups().ShowBottomToastPopup("old", 10);
    world.StepFor(1);
    // The bottom toast doesn't queue: the new one removes the old at once, despite its 10 seconds.
    Popups().ShowBottomToastPopup("new", 1);
    EXPECT_FALSE(ShowsText("old"));
    EXPECT_TRUE(ShowsText("new"));
    world.StepFor(1.4);
    EXPECT_EQ(Count(), 0u);

    Raise("one");
    Raise("two");
    Popups().ShowBottomToastPopup("new", 10);
    // This clears the ordinary toasts as well, the waiting one included, and later ones must still
    // appear.
    Popups().ForceHideBottomToastPopup();
    EXPECT_EQ(Count(), 0u);
    Raise("three");
    world.StepFor(0.1);
    EXPECT_TRUE(ShowsText("three"));
}

TEST_F(ToastsTest, AtATableTheyMakeRoomForABox) {
    scene = SceneType::GameRoom;
    Raise("one");
    world.StepFor(0.5);
    const auto height = [&] { return Find("ToastMessage/line").WorldPosition().y; };
    // The line sits in the middle until the box opens, then moves up to leave the middle free.
    EXPECT_NEAR(height(), 0, 1);
    Popups().ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {}, "question");
    world.StepFor(0.1);
    EXPECT_GT(height(), 500);
}

TEST_F(ToastsTest, AnotherSceneBeginsWithoutToasts) {
    Raise("one");
    Raise("two");
    // Without the controller the waiting toasts are lost, and so is one raised before the new
    // scene exists. Only "three" may appear there.
    controller->GetObject().Destroy();
    world.StepFor(5);
    Raise("nowhere");
    NewScene();
    world.StepFor(0.1);
    Raise("three");
    EXPECT_TRUE(ShowsText("three"));
    EXPECT_EQ(Count(), 1u);
    world.StepFor(3);
    EXPECT_EQ(Count(), 0u);
}

}  // namespace
}  // namespace ui
