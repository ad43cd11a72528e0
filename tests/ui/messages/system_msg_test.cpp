// The servers' messages that run across the screen.
#include "tests/ui/messages/messages_test_screen.h"
#include "ui/messages/system_msg_popup.h"

namespace ui {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SystemMsgTest : public MessagesTest {
protected:
    // How long one message takes, with both passes.
    double Measure(const std::string& text) {
        // Steps while this text stays on the bar, so the result is exact to a quarter of a second.
        // The next message must differ in its text, or both would be measured as one; after 120
        // seconds it gives up, so that a stuck bar can't hang the test.
        const double begun = world.clock.GameTime();
        while (IsOpen() && TextOf("_marqueeText") == text && world.clock.GameTime() < begun + 120)
            world.StepFor(0.25);
        return world.clock.GameTime() - begun;
    }
    bool IsOpen() { return bool(Get(PopupType::SystemMsg)); }
};

TEST_F(SystemMsgTest, EachRunsTwiceAndTheBarClosesAfterTheLast) {
    // These wait in the shared queue while "one" is running, and the bar takes them from there in
    // order.
    Data().queue_sysMsg = {"two", "<b>three</b>"};
    ShowSystemMessagePopup("one");
    world.StepFor(0.1);
    EXPECT_FALSE(Shows("_marqueeText"));
    world.StepFor(0.9);
    EXPECT_TRUE(Shows("_marqueeText"));
    EXPECT_NEAR(Find("_goBack").Size().x, 716, 1);
    EXPECT_FALSE(Popups().OnAOSBack() && !IsOpen());  // the back key is for others

    EXPECT_GT(Measure("one"), 14);  // a pass takes more than 7 seconds
    EXPECT_EQ(TextOf("_marqueeText"), "two");
    EXPECT_GT(Measure("two"), 14);
    EXPECT_GT(Measure("<b>three</b>"), 14);
    world.StepFor(1);
    EXPECT_FALSE(IsOpen());
    EXPECT_THAT(Data().queue_sysMsg, IsEmpty());
}

TEST_F(SystemMsgTest, InTheBackgroundItGivesUpWhatWaits) {
    Data().queue_sysMsg = {"two"};
    Data().queue_ingameSysMsg = {"table"};
    ShowSystemMessagePopup("one");
    world.StepFor(1);
    // Going to the background closes the bar and empties its own queue, but messages for a table
    // are kept.
    world.Suspend();
    world.Resume();
    world.StepFor(1);
    EXPECT_FALSE(IsOpen());
    EXPECT_THAT(Data().queue_sysMsg, IsEmpty());
    EXPECT_THAT(Data().queue_ingameSysMsg, ElementsAre("table"));
}

TEST_F(SystemMsgTest, OverASlotMachineTheBarIsShorter) {
    scene = SceneType::Slot;
    ShowSystemMessagePopup("one");
    world.StepFor(1);
    // That is about 379 instead of the usual 716, and the text is 10 narrower than the bar.
    EXPECT_NEAR(Find("_goBack").Size().x, 720 / 1.9, 1);
    EXPECT_NEAR(Find("_marqueeText").Size().x, 720 / 1.9 - 10, 1);
}

}  // namespace
}  // namespace ui
