/*
 * Checks how amounts are written, counted and stepped, and how a held button reports itself.
 * Shortening and value steps are plain calls that need no screen. The counting text and the button
 * live on a TestScreen, whose time moves when a test steps its world, so the expected texts and
 * events are tied to exact moments.
 */
#include "engine/ui/testing.h"
#include "slots/framework/bar/auto_spin/value_steps.h"
#include "slots/framework/bar/widgets/hold_button.h"
#include "slots/framework/base/numbers/set_number.h"

namespace slots {
namespace {

// Digits beyond the wanted length are cut: 1234567 forced to K with minLength 4 gives 1,234K,
// where rounding would give 1,235K. minLength also pads, so 5 becomes 5.00.
TEST(KMBTest, ShortensWithoutRounding) {
    const struct {
        int64 value;
        KMBOption option;
        const char* text;
    } cases[] = {
        {999, {}, "999"},
        {1000, {}, "1K"},
        {1234567, {.minLength = 3}, "1.23M"},
        {1234, {.space = true, .minLength = 3}, "1.23 K"},
        {1200000, StringUtils::GeneralKMBOption(), "1.2M"},
        {1000000, StringUtils::GeneralKMBOption(), "1M"},
        {5, {.minLength = 3}, "5.00"},
        {12345, {.kiloStartingPoint = 2}, "12,345"},
        {123456, {.kiloStartingPoint = 2}, "123K"},
        {1234, {.startingValue = 100000}, "1,234"},
        {-1234, {}, "-1,234"},
        {1000000000000000000, {}, "1,000Q"},
        {500, {.forceKMBUnitIndex = 0}, "0.5K"},
        {50, {.forceKMBUnitIndex = 0}, "0.05K"},
        {45000, {.forceKMBUnitIndex = -1}, "45,000"},
        {1234567, {.minLength = 4, .forceKMBUnitIndex = 0}, "1,234K"},
        {12345, {.myriads = true}, "1만"},
        {1234, {.minLength = 2, .myriads = true}, "1.2천"},
        {123456789, {.minLength = 3, .myriads = true}, "1.23억"},
    };
    for (const auto& [value, option, text] : cases)
        EXPECT_EQ(StringUtils::ToKMB(value, option), text) << value;
}

class SetNumberTest : public testing::Test, protected engine::TestScreen {
protected:
    engine::Text& text = canvas.AddChild("text").Add<engine::Text>();
    std::vector<NumberStatus> told;
    // Keeps each status that a count reports and drops the number beside it. The callback holds
    // this fixture, so it must not outlive the test.
    NumberProgress Note() {
        return [this](const NumberStatus& status, int64) { told.push_back(status); };
    }
};

TEST_F(SetNumberTest, CountsFromWhatIsShown) {
    EXPECT_EQ(GetNumber(text), 0);
    SetNumber(text, 1234567, {.comma = true, .prefix = "+ "});
    EXPECT_EQ(text.Get(), "+ 1,234,567");
    SetNumber(text, 0);
    SetNumber(text, 10, {.countingTime = 1}, Note());
    world.StepFor(0.55);
    EXPECT_EQ(text.Get(), "5");
    SetNumber(text, 0, {.countingTime = 1}, Note());  // takes over: the first count never completes
    // Read before any time has passed: the new count begins at the 5 on the screen, not at the 10
    // the old one was heading for.
    EXPECT_EQ(GetNumber(text), 5);
    world.StepFor(1.1);
    EXPECT_EQ(text.Get(), "0");
    EXPECT_EQ(std::count_if(told.begin(), told.end(),
                            [](const NumberStatus& status) { return status.state == NumberState::Complete; }),
              1);
    told.clear();
    // From 0 to 0 there is nothing to count, so a single status comes at once, without a step of
    // the world, and its total time is 0 despite countingTime.
    SetNumber(text, 0, {.countingTime = 1}, Note());
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0].totalTime, 0);
}

TEST_F(SetNumberTest, AWaitEndsAlsoWhenItsCountIsReplaced) {
    const auto wait = text.Start(SetNumberAndWaitForComplete(&text, 100, {.countingTime = 5}));
    world.StepFor(0.5);
    EXPECT_TRUE(wait.Running());
    // Replaces a count of 5 seconds after 0.5. The waiter must be let go here, or whatever comes
    // after its wait would never run.
    SetNumber(text, 7);
    world.StepFor(0.1);
    EXPECT_FALSE(wait.Running());
}

TEST(ValueStepsTest, StepsGrowWhileHeld) {
    // Each call gets a fresh ValueSteps, so a hold starts from its first tick, and each result is
    // the next tick's input.
    const auto held = [](ValueMode mode, int64 value, int ticks, bool isUp = true) {
        ValueSteps steps;
        steps.mode = mode;
        for (int i = 0; i < ticks; ++i) value = steps.Hold(value, 123456, isUp);
        return value;
    };
    EXPECT_EQ(held(ValueMode::General, 5, 3, false), 2);
    EXPECT_EQ(held(ValueMode::General, 1, 3, false), 0);
    EXPECT_EQ(held(ValueMode::DigitShift, 0, 9), 9);
    // Nine ticks make 9, as above; the other eleven add 200 together.
    EXPECT_EQ(held(ValueMode::DigitShift, 0, 20), 9 + 100 + 100);
    EXPECT_EQ(held(ValueMode::DigitShift2, 99, 1), 100);
    // Here the step follows the size of the value: 1 at 99, 10 at 150, 100 at 4200.
    EXPECT_EQ(held(ValueMode::DigitShift2, 150, 1), 160);
    EXPECT_EQ(held(ValueMode::DigitShift2, 4200, 1), 4300);
    // Fits five steps of 1 up to 100 and then one of 10.
    EXPECT_EQ(held(ValueMode::DigitShift3, 95, 6), 110);
    EXPECT_EQ(held(ValueMode::Balance, 0, 2), 2000);
    EXPECT_EQ(held(ValueMode::Spin, 5, 10), 12);
    EXPECT_GT(held(ValueMode::DigitShift, 1, 400), 0);  // where it would run over
    EXPECT_EQ(ValueSteps::BalanceStep(99), 1);

    ValueSteps list;
    list.mode = ValueMode::List;
    list.list = {10, 20, 50, 100};
    // Value, then the results of up and down. 35 is not in the list and moves as 20 does; 100
    // stays at the top, and 5 enters at 10 either way.
    const int64 cases[][3] = {{20, 50, 10}, {35, 50, 10}, {100, 100, 50}, {5, 10, 10}};
    for (const auto& [value, up, down] : cases) {
        EXPECT_EQ(list.Tap(value, 0, true), up) << value;
        EXPECT_EQ(list.Tap(value, 0, false), down) << value;
    }
}

TEST(HoldButtonTest, TellsHoldsFromPresses) {
    engine::TestScreen screen;
    engine::Button& button = screen.canvas.AddChild("button").Add<engine::Button>();
    UIHoldButton& hold = button.GetObject().Add<UIHoldButton>();
    hold.holdTriggerTime = 0.5f;
    hold.continuousHoldTriggerTime = 0.1f;
    std::string told;
    hold.OnButtonPress.Add(&hold, [&] { told += 'p'; });
    hold.OnButtonHold.Add(&hold, [&] { told += 'h'; });
    hold.OnButtonRelease.Add(&hold, [&] { told += 'r'; });
    hold.OnButtonCancel.Add(&hold, [&] { told += 'c'; });
    const auto send = [&](engine::Gesture::Kind kind) {
        engine::Gesture gesture;
        gesture.kind = kind;
        gesture.hit = button.GetObject();
        button.OnGesture(gesture);
        // Hands over what was told since the last call and empties it, so holds that came while
        // the world stepped show up with the next gesture.
        return std::exchange(told, {});
    };
    using Kind = engine::Gesture::Kind;
    EXPECT_EQ(send(Kind::Press), "p");
    // Holds come at 0.5, 0.6, 0.7 and 0.8 seconds: four before the release.
    screen.world.StepFor(0.86);
    EXPECT_EQ(send(Kind::Release), "hhhhr");
    hold.skipReleaseWhenHoldTriggerd = true;
    send(Kind::Press);
    screen.world.StepFor(0.55);
    EXPECT_EQ(send(Kind::Release), "h");
    send(Kind::Press);
    EXPECT_EQ(send(Kind::Exit), "c");
    EXPECT_EQ(send(Kind::Release), "");
    send(Kind::Press);
    hold.SetInteractable(false);
    // No gesture ends this press, so the text is read directly: losing interactability cancels it.
    EXPECT_EQ(told, "c");
}

}  // namespace
}  // namespace slots
