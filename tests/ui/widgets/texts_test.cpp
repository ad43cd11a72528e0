/*
 * These tests check widgets that show, move or take in text, mostly by moving the test world's
 * clock by known amounts and comparing what is then shown. Expected times and offsets follow from
 * speeds and rests that the tests spell out in their sums. The input fields get key, text and
 * pointer events as a player would cause them, and the amount fields also have a listener that
 * rewrites the text after each change. The language and the process role are set through static
 * calls, so they outlast the widget under test.
 */
#include "app/data_manager.h"
#include "app/process_role.h"
#include "engine/data/numbers.h"
#include "engine/ui/container.h"
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/texts/amount_field.h"
#include "ui/widgets/texts/marquee.h"
#include "ui/widgets/texts/tessaly_input_field.h"
#include "ui/widgets/texts/text_counter.h"
#include "ui/widgets/texts/text_wheel_animator.h"
#include "ui/widgets/texts/tool_tip.h"
#include "ui/widgets/texts/window_text_size.h"

namespace ui {
namespace {

using engine::Ref;
using engine::Text;

class TextsTest : public WidgetTest {};

// Reads the Text on the component's own object, thus what is displayed and not what the component
// means to reach.
std::string Shown(const engine::Component& on) { return on.GetObject().Get<Text>()->Get(); }

TEST_F(TextsTest, CounterGoesInEqualStepsAndEndsExactly) {
    TextCounter& counter = *Build<TextCounter>("<Text class='TextCounter'/>");
    counter.SetValue(0);
    EXPECT_EQ(Shown(counter), "0");
    counter.SetValue(1000);
    // The way of 1000 is cut into 30 steps of 33.3, rounded up to 34, and the first is taken
    // within SetValue. Thirty steps would give 1,020, so the last has to stop at the value itself.
    EXPECT_EQ(Shown(counter), "34");
    world.Step(1 / 30.0);
    EXPECT_EQ(Shown(counter), "68");
    world.StepFor(1);
    EXPECT_EQ(Shown(counter), "1,000");
    counter.SetValue(990);
    // Downwards it works alike: 10 / 30 rounds up to 1, so 1,000 becomes 999 at once.
    EXPECT_EQ(Shown(counter), "999");
    // What comes while it is hidden, or halfway, is there when it is seen again.
    counter.GetObject().SetActive(false);
    counter.SetValue(5000);
    EXPECT_EQ(Shown(counter), "999");
    counter.GetObject().SetActive(true);
    EXPECT_EQ(Shown(counter), "5,000");
    counter.SetForcedChageToStringValue("–");
    // Time passes so that a step which still wrote numbers would be noticed.
    world.StepFor(0.1);
    EXPECT_EQ(Shown(counter), "–");
}

TEST_F(TextsTest, CounterEndsExactlyWhenTheSameValueComesAgain) {
    TextCounter& counter = *Build<TextCounter>("<Text class='TextCounter'/>");
    counter.SetValue(1000);
    // About a third of the way is done when the same value comes again. It must neither stop the
    // count there nor keep it from ending exactly.
    world.StepFor(0.3);
    counter.SetValue(1000);
    world.StepFor(1);
    EXPECT_EQ(Shown(counter), "1,000");

    counter.GetObject().SetActive(false);
    // While hidden no step runs, so the repeated value must not pass for one that is shown
    // already.
    counter.SetValue(2000);
    counter.SetValue(2000);
    counter.GetObject().SetActive(true);
    EXPECT_EQ(Shown(counter), "2,000");
}

TEST_F(TextsTest, MarqueeBeginsAnewWhenItIsTold) {
    auto& title = *Build<AreaMarqueeText_LoopSelector>("<AreaMarqueeText_LoopSelector size='50 30'/>");
    title.SetText("A name that needs its room", 0);
    world.StepFor(2);
    // The text moves to the left, so its offset falls below zero.
    EXPECT_LT(title.Offset(), 0);
    title.UpdateAction();
    EXPECT_EQ(title.Offset(), 0);
}

// What players have written stays, but a comma stands in the middle in Taiwan, and low in Japan.
TEST_F(TextsTest, MarqueeIsDrawnInTheLettersOfTheLanguage) {
    auto& name = *Build<AreaMarqueeText_Loop>("<AreaMarqueeText_Loop size='40 40'/>");
    name.SetText("，，，，，，");
    // Compares pictures, since the text itself is the same in each language and only the shapes of
    // its letters differ.
    const auto drawn = [&] { return engine::Ui::DrawAlone(name.GetObject(), 1).EncodePng(); };
    const std::string before = drawn();
    engine::Terms::SetLanguage("TC");
    EXPECT_NE(drawn(), before);
    engine::Terms::SetLanguage("EN");
    // The first picture comes back byte for byte, so nothing drawn for TC is left over.
    EXPECT_EQ(drawn(), before);
}

TEST_F(TextsTest, MarqueeMovesOnlyWhatIsTooWide) {
    AreaMarqueeText& area = *Build<AreaMarqueeText>("<AreaMarqueeText size='10 10'/>");
    int passes = 0;
    area.SetEndCallBack([&] { ++passes; });
    area.Set("A name that needs its room");
    // Measured first, so that the area can be made exactly as wide as its text. That is the limit
    // at which nothing moves yet.
    const float width = area.PreferredSize().x;
    area.GetObject().SetSize({width, 30});
    EXPECT_FALSE(area.CheckText(area.Get()));
    world.StepFor(5);
    EXPECT_EQ(passes, 0);

    // With 100 less room the text has to travel 100. Counted from here, it still rests at 0.4
    // seconds, has arrived at 3.7, and has ended its pass and returned to 0 at 4.1.
    area.GetObject().SetSize({width - 100, 30});
    EXPECT_TRUE(area.CheckText(area.Get()));
    world.StepFor(0.4);
    EXPECT_EQ(area.Offset(), 0);
    world.StepFor(3.3);
    EXPECT_NEAR(area.Offset(), -100, 0.1);  // its end is seen, and rests
    EXPECT_EQ(passes, 0);
    world.StepFor(0.4);
    EXPECT_EQ(passes, 1);
    EXPECT_EQ(area.Offset(), 0);
    area.Set("Short");
    world.StepFor(0.1);
    EXPECT_EQ(area.Offset(), 0);
}

TEST_F(TextsTest, TickerCrossesItsPlaceAndALoopNeverEnds) {
    SystemMsgMarqueeText& ticker = *Build<SystemMsgMarqueeText>("<SystemMsgMarqueeText size='400 30'/>");
    int passes = 0;
    ticker.SetEndCallBack([&] { ++passes; });
    ticker.SetText("!");
    // It starts just beyond the right edge, at the width of its place.
    EXPECT_EQ(ticker.Offset(), 400);
    // The text crosses its place and its own width at 100 a second, with one more second for
    // rests. A text 10 wide would need 1 + 410 / 100 = 5.1 seconds. Part of that second comes at
    // the end: 0.1 seconds before it the text is already fully out.
    const double pass = 1 + (400 + ticker.PreferredSize().x) / 100;
    world.StepFor(pass - 0.1);
    EXPECT_EQ(passes, 0);
    EXPECT_NEAR(ticker.Offset(), -ticker.PreferredSize().x, 0.1);
    world.StepFor(0.2);
    EXPECT_EQ(passes, 1);

    AreaMarqueeText_Loop& loop = *Build<AreaMarqueeText_Loop>("<AreaMarqueeText_Loop size='50 30'/>");
    loop.SetText("Round and round");
    // A round is the text and a gap of 60, at 50 a second; a text 140 wide takes 4 seconds. Half a
    // second into the second round the offset is 0.5 * 50 = 25 to the left.
    const double round = (loop.PreferredSize().x + 60) / 50;
    world.StepFor(1 + round + 0.5);
    EXPECT_NEAR(loop.Offset(), -25, 2);  // only the first round rests before it starts
}

TEST_F(TextsTest, ToolTipFreesTheBackKeyHoweverItCloses) {
    ToolTip& tip = *Build<ToolTip>(
        "<ToolTip><Button name='btn_back' anchor='top' height='90'/><Button name='btn_toolTip' size='50'/>"
        "<Node name='panel_ToolTip'/></ToolTip>");
    const engine::Object &panel = *tip.GetObject().Find("panel_ToolTip"),
                         &back = *tip.GetObject().Find("btn_back");
    const auto taken = [] { return app::DataManager::Instance()->IsShowTooltip; };
    // Each way starts from what the one before has left, so a flag or a panel that stayed would
    // also spoil the next round.
    const std::function<void()> ways[] = {[&] { Press("btn_back"); }, [&] { tip.CloseToolTip(); },
                                          [&] { tip.InitToolTip(); },
                                          [&] {
                                              PressKey(engine::Key::Escape);
                                              EXPECT_TRUE(taken());  // for the popups in this frame
                                              world.Step(0.01);
                                          },
                                          [&] {
                                              tip.GetObject().SetActive(false);
                                              // Active again at once, as the next round has to
                                              // press its button.
                                              tip.GetObject().SetActive(true);
                                          }};
    for (const auto& close : ways) {
        Press("btn_toolTip");
        EXPECT_TRUE(taken());
        EXPECT_TRUE(panel.Active());
        // Lets the opening finish before the tip is closed.
        world.StepFor(0.4);
        close();
        EXPECT_FALSE(taken());
        // The flag has to fall at once, while the panel and the back button may take this long to
        // go.
        world.StepFor(0.4);
        EXPECT_FALSE(panel.Active());
        EXPECT_FALSE(back.Active());
    }
}

TEST_F(TextsTest, NumberRollsToItsEndOnesFirst) {
    TextWheelAnimator& number = *Build<TextWheelAnimator>("<Text class='TextWheelAnimator' _delay='0.5'/>");
    number.Play(999, 1234);
    world.StepFor(0.4);
    EXPECT_EQ(Shown(number), "999");
    world.StepFor(0.2);
    // After the delay of 0.5 seconds the text has the full length of "1,234", separator included,
    // though its digits still roll.
    EXPECT_EQ(Shown(number).size(), 5u);
    double ones = 0, all = 0;
    for (double seconds = 0; seconds < 2; seconds += 0.02, world.Step(0.02)) {
        // Each variable keeps the last moment at which its part was still wrong. The ones digit
        // comes to rest first if its moment is the earlier one.
        if (Shown(number).back() != '4') ones = seconds;
        if (Shown(number) != "1,234") all = seconds;
    }
    EXPECT_LT(ones, all);
    EXPECT_EQ(Shown(number), "1,234");
    // Equal numbers leave nothing to roll to, but the end must still be shown.
    number.Play(5, 5);
    world.StepFor(0.7);
    EXPECT_EQ(Shown(number), "5");
}

TEST_F(TextsTest, FieldHandsOnTheFocusAndKeepsItWhereAsked) {
    const Ref<engine::Component> form = Build<engine::Column>(
        "<Column anchor='centre middle' width='300'>"
        "<TessalyInputField name='name' handOffTessalyInputField='club'/>"
        "<TessalyInputField name='club' onlyManualKeyboardHide='true'/></Column>");
    const Ref<TessalyInputField> name = form->GetObject().Find("name")->Get<TessalyInputField>();
    const Ref<TessalyInputField> club = form->GetObject().Find("club")->Get<TessalyInputField>();
    Type("Kim", "name");
    // Return passes the focus to the field that handOffTessalyInputField names.
    PressKey(engine::Key::Return);
    EXPECT_TRUE(club->Focused());
    // The column stands in the centre, so a tap near the corner meets neither field.
    const auto tap_beside = [&] {
        ui.input.Feed(engine::PointerEvent{engine::PointerEvent::Kind::Press, {5, 5}});
        ui.input.Feed(engine::PointerEvent{engine::PointerEvent::Kind::Release, {5, 5}});
    };
    tap_beside();
    // onlyManualKeyboardHide keeps the focus through a tap beside the field. Another field may
    // still take it, as the next press shows.
    EXPECT_TRUE(club->Focused());
    Press("name");
    EXPECT_TRUE(name->Focused());
    EXPECT_FALSE(club->Focused());
    tap_beside();
    EXPECT_FALSE(name->Focused());
    Press("name");
    world.SetFocused(false);
    EXPECT_FALSE(name->Focused());
}

TEST_F(TextsTest, FirstDigitReplacesAnAmount) {
    const auto field = Build<AmountField>("<AmountField name='chips' anchor='centre middle' size='300 60'/>");
    field->SetSilent("20,000");
    Press("chips");
    ui.input.Feed(engine::TextEvent{"1", false});
    // Only the first digit after the press replaces the 20,000; this one is added behind it.
    ui.input.Feed(engine::TextEvent{"5", false});
    EXPECT_EQ(field->Get(), "15");

    // Whoever listens puts separators in. The next digit still follows the last one, also within one frame.
    field->Changed.Add(&*field, [&](std::string text) {
        // The number is read without separators: "15" and a 2 give "152", and a 5 then makes
        // "1,525".
        std::erase(text, ',');
        field->SetSilent(engine::FillText("{0:#,##0}", engine::NumberOr0<int64_t>(text)));
    });
    const auto type = [&](const char* digits) {
        for (; *digits; ++digits) ui.input.Feed(engine::TextEvent{{*digits}, false});
        return field->Get();
    };
    EXPECT_EQ(type("2567890123"), "152,567,890,123");
    // Four steps pass 3, 2, 1 and the separator, so the 45 goes in behind 890. The separators then
    // shift, and the 5 must still land right behind the 4.
    for (int i = 0; i < 4; ++i) PressKey(engine::Key::Left);
    EXPECT_EQ(type("45"), "15,256,789,045,123");

    // Whoever comes by Tab replaces it, too.
    field->Unfocus();
    PressKey(engine::Key::Tab);
    world.Step(0.02);
    EXPECT_EQ(type("30"), "30");
}

// Whoever listens writes it anew with separators, and takes back what is above its maximum.
TEST_F(TextsTest, ChipsAreTypedAsOnATablesKeypad) {
    const auto field = Build<ChipsField>("<ChipsField name='chips' anchor='centre middle' size='300 60'/>");
    constexpr int64_t kMost = 20'000;
    field->SetMost(kMost);
    int64_t heard = 0;
    field->Changed.Add(&*field, [&](std::string text) {
        std::erase(text, ',');
        const auto amount = text.empty() ? std::optional<int64_t>(0) : engine::ReadNumber<int64_t>(text);
        // An amount above the maximum isn't taken over, so the line below writes the last good one
        // back. An empty text counts as 0, an unreadable one changes nothing.
        if (amount && *amount <= kMost) heard = *amount;
        field->SetSilent(engine::FillText("{0:#,##0}", heard));
    });
    const auto type = [&](std::string_view text) {
        for (const char c : text) ui.input.Feed(engine::TextEvent{{c}, false});
        return field->Get();
    };
    const struct {
        const char *typed, *shown, *left;
    } kCases[] = {
        {"1.5K", "1,500", "1,500"},          {"2500.50", "2,500.50", "2,500"}, {".5k", "500", "500"},
        {"1.23456K", "1,234", "1,234"},      {"25K", "20,000", "20,000"},      {"25000", "2,500", "2,500"},
        {"9999999999B", "20,000", "20,000"}, {"2..5Kx", "2,500", "2,500"}};
    // "25K" is capped at 20,000 by the field, while the last 0 of "25000" is taken back by the
    // listener, which leaves 2,500. A fraction such as .50 stays visible while typing and goes
    // when the field loses the focus. A second point and the x are passed over.
    for (const auto& [typed, shown, left] : kCases) {
        SCOPED_TRACE(typed);
        Press("chips");
        EXPECT_EQ(type(typed), shown);
        field->Unfocus();
        EXPECT_EQ(field->Get(), left);
        EXPECT_EQ(engine::FillText("{0:#,##0}", heard), left);
    }

    Press("chips");
    EXPECT_EQ(type("K"), "2,500") << "without a digit it replaces nothing";
    // Full-width letters count like plain ones, and the space and the Korean letter are dropped.
    // The digits replace the 2,500, as nothing but the K was typed since the press.
    ui.input.Feed(engine::TextEvent{"１.５Ｋ 만", false});
    EXPECT_EQ(field->Get(), "1,500") << "pasted";

    // In the middle, behind the separator that the backspace key passes over.
    type(".5");
    // From the end of "1,500.5" five steps lead to the place behind the separator. Backspace then
    // takes the 1, and the 3 goes in front of 500.5.
    for (int i = 0; i < 5; ++i) PressKey(engine::Key::Left);
    PressKey(engine::Key::Backspace);
    EXPECT_EQ(type("3"), "3,500.5");
    PressKey(engine::Key::End);
    EXPECT_EQ(type("K"), "20,000");
}

TEST_F(TextsTest, TextsStayReadableInSmallTableWindows) {
    app::ProcessRole::Set(session::Role::table);
    const float usual = engine::Styles::TextStyle("text").size;
    struct Case {
        engine::Vec2 window;
        float in_steps, gradually;
    };
    const engine::Object& steps = Build<TextResizer>("<Text class='TextResizer'/>")->GetObject();
    const engine::Object& gradual =
        Build<FontSizeController>("<Text class='FontSizeController' _maxSize='30'/>")->GetObject();
    // TextResizer jumps between 901 and 900 of height, and its sizes don't simply grow as the
    // window shrinks: 853 gives less than 900. FontSizeController grows steadily up to its
    // _maxSize of 30.
    for (const Case& c :
         {Case{{621, 1107}, usual, usual}, Case{{506, 901}, usual, 26}, Case{{505, 900}, usual + 8, 26},
          Case{{479, 853}, usual + 5, 27}, Case{{337, 500}, usual + 8, 30}}) {
        world.SetScreenSize(c.window);
        // The new size reaches the texts in the next frame.
        world.Step(0.01);
        // The size appears as a scale on the object, so it is multiplied by the usual size to
        // compare.
        EXPECT_NEAR(steps.Scale().x * usual, c.in_steps, 0.01) << c.window.y;
        EXPECT_NEAR(gradual.Scale().x * usual, c.gradually, 0.01) << c.window.x;
    }

    app::ProcessRole::Set(session::Role::lobby);
    app::ProcessRole::isLobbyHorizontal = true;
    for (const auto& [width, size] : {std::pair(930.f, 30.f), std::pair(1320.f, usual)}) {
        world.SetScreenSize({width, 600});
        world.Step(0.01);
        EXPECT_NEAR(gradual.Scale().x * usual, size, 0.01) << "lobby " << width;
    }
    // The role is shared by the whole process, so it mustn't stay at lobby for the tests that
    // follow.
    app::ProcessRole::Set(session::Role::phone);
}

}  // namespace
}  // namespace ui
