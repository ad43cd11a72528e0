/*
 * Uses widgets as a person would, with presses, drags, text and keys that go through the input of
 * a test screen, and checks what they report and in which order. Callbacks write lines into the
 * fixture's log, and TakeLog hands them out and leaves it empty, so that a check sees what
 * happened since the last one. Feed acts within the current frame; a test steps the world where
 * something has to follow in a later one.
 */
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/data/numbers.h"
#include "engine/data/text_pattern.h"
#include "engine/platform/scripted.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"
#include "engine/ui/slider.h"
#include "engine/ui/testing.h"
#include "engine/ui/toggle.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ControlsTest : public testing::Test, protected TestScreen {
protected:
    template <class T>
    T& Add(std::string name, Vec2 position = {}, Vec2 size = {200, 72}) {
        Object& object = canvas.AddChild(std::move(name));
        object.SetSize(size);
        object.SetAnchoredPosition(position);
        return object.Add<T>();
    }
    template <class T>
    void LogChanges(T& widget) {
        // The lambda is generic because the value is a bool, a number or a text, depending on the
        // widget. A slider that goes to 100 writes "slider 100".
        widget.Changed.Add(&widget, [this, &widget](const auto& value) {
            log.push_back(widget.GetObject().Name() + " " + fmt::format("{}", value));
        });
    }
    std::vector<std::string> TakeLog() { return std::exchange(log, {}); }

    std::vector<std::string> log;
};

TEST_F(ControlsTest, ButtonClicksOnlyForAPressAndReleaseOnIt) {
    auto& button = Add<Button>("ok");
    button.Clicked.Add(&button, [&] { log.push_back("click"); });
    button.Pressed.Add(&button, [&](const Gesture&) { log.push_back("press"); });
    Press("ok");
    EXPECT_THAT(TakeLog(), ElementsAre("press", "click"));
    Press("ok");
    EXPECT_EQ(button.ClickCount(), 2);
    TakeLog();
    // The button is 72 high, so the pointer is released far outside it: a press is reported, but
    // no click.
    Drag("ok", {0, 300});
    EXPECT_THAT(TakeLog(), ElementsAre("press"));

    button.SetInteractable(false);
    Press("ok");
    EXPECT_THAT(TakeLog(), ElementsAre("press"));
    // Being not interactable stops the click that a pointer makes, but not one made by code.
    button.Click();
    EXPECT_THAT(TakeLog(), ElementsAre("click"));
}

TEST_F(ControlsTest, AHeldButtonThatWentAndCameBackIsntClicked) {
    using enum PointerEvent::Kind;
    auto& button = Add<Button>("call");
    button.Clicked.Add(&button, [&] { log.push_back("click"); });
    const Vec2 middle = world.ScreenSize() * 0.5f;
    for (const bool goes : {false, true}) {
        // In this test Press is the kind of event and hides the helper of that name, which
        // couldn't be used anyway: something has to happen between press and release.
        ui.input.Feed(PointerEvent{Press, middle});
        // The first round shows the button twice and changes nothing, so it is clicked. The second
        // hides it for a frame and shows it again, and though it is back under the pointer, the
        // release no longer counts.
        for (const bool shown : {!goes, true}) {
            button.GetObject().SetActive(shown);
            world.Step(0.1);
        }
        ui.input.Feed(PointerEvent{Release, middle});
        EXPECT_EQ(TakeLog().size(), goes ? 0u : 1u);
    }
}

TEST_F(ControlsTest, TabGoesToWhatCanBeClickedAndEnterClicksIt) {
    for (const char* name : {"one", "two", "three"}) {
        auto& button = Add<Button>(name, {0, static_cast<float>(canvas.ChildCount()) * 100});
        button.Clicked.Add(&button, [this, name] { log.push_back(name); });
    }
    canvas.Find("two")->Get<Button>()->SetInteractable(false);
    // Nothing has the focus yet, so this clicks nothing. The first Tab goes to "one", the second
    // passes over "two", which isn't interactable, and the third goes round from "three" to "one".
    PressKey(Key::Return);
    PressKey(Key::Tab);
    PressKey(Key::Return);
    PressKey(Key::Tab);
    PressKey(Key::Space);
    PressKey(Key::Tab);
    EXPECT_EQ(&ui.input.FocusByKey()->GetObject(), canvas.Find("one"));
    // It stays held, so the next Tab goes backwards, from "one" round to "three".
    ui.input.Feed(KeyEvent{Key::LeftShift});
    PressKey(Key::Tab);
    PressKey(Key::Return);
    EXPECT_THAT(TakeLog(), ElementsAre("one", "three", "three"));

    // What a popup hides hears no key any more.
    Add<Surface>("popup", {}, {720, 1280});
    PressKey(Key::Return);
    EXPECT_THAT(TakeLog(), IsEmpty());
    EXPECT_FALSE(ui.input.FocusByKey());
}

TEST_F(ControlsTest, ClickGuardLetsOneThroughInTwoSeconds) {
    ClickGuard guard;
    world.Step(0.1);
    EXPECT_TRUE(guard.Take());
    world.Step(1.9);
    EXPECT_FALSE(guard.Take());
    // Now 2.1 seconds have passed since the first one was let through. The refused attempt in
    // between didn't start the wait anew.
    world.Step(0.2);
    EXPECT_TRUE(guard.Take());
    guard.Clear();
    EXPECT_TRUE(guard.Take());
}

TEST_F(ControlsTest, TogglesOfAGroupBothChangeBeforeTheyReport) {
    canvas.Add<ToggleGroup>();
    auto& a = Add<Toggle>("a");
    auto& b = Add<Toggle>("b", {0, 100});
    a.SetSilent(true);
    LogChanges(b);
    // Reads the other toggle from within the report: if a reported before b had changed, it would
    // still find b off.
    a.Changed.Add(&a, [&](bool on) { log.push_back(fmt::format("a {} while b is {}", on, b.On())); });
    Press("b");
    EXPECT_THAT(TakeLog(), ElementsAre("a false while b is true", "b true"));
    Press("b");  // the last one stays on
    // No change, so no report. The next line asks for a state in which none is on, and that is
    // refused as long as the group doesn't allow it.
    b.Set(true);
    b.Set(false);
    EXPECT_TRUE(b.On());
    EXPECT_THAT(TakeLog(), IsEmpty());

    canvas.Get<ToggleGroup>()->SetAllowAllOff(true);
    Press("b");
    EXPECT_THAT(TakeLog(), ElementsAre("b false"));
    // A hidden one counts as well.
    b.Hide();
    b.SetSilent(true);
    // The group has to switch b off although it is hidden, or two would be on when it is shown
    // again.
    a.Set(true);
    EXPECT_FALSE(b.On());
}

TEST_F(ControlsTest, SliderClampsAndReportsOnlyChanges) {
    auto& slider = Add<Slider>("slider", {}, {444, 56});
    LogChanges(slider);
    slider.SetRange(0, 100);
    slider.SetWhole(true);
    slider.Set(140);
    slider.Set(100);
    slider.SetSilent(40);
    slider.SetRange(50, 90);
    // 140 is cut to 100 and reported, 100 again is no change, and 40 is set silently. The new
    // range then moves 40 up to 50, which is reported like any other change.
    EXPECT_THAT(TakeLog(), ElementsAre("slider 100", "slider 50"));

    slider.SetRange(0, 100);
    Press("slider");  // jumps to the pointer
    EXPECT_EQ(slider.Value(), 50);
    TakeLog();
    Drag("slider", {100, 0});
    // 100 to the right is worth 25 of 100, so the whole range takes about 400 of the 444 that the
    // slider is wide.
    EXPECT_EQ(slider.Value(), 75);
    slider.SetTakesInput(false);
    Drag("slider", {-100, 0});
    EXPECT_EQ(slider.Value(), 75);
}

TEST_F(ControlsTest, InputFieldReportsItsEndBeforeTheNextClick) {
    auto& field = Add<InputField>("field");
    auto& button = Add<Button>("ok", {0, 200});
    LogChanges(field);
    field.Ended.Add(&field, [&](const std::string& text) { log.push_back("end " + text); });
    field.Submitted.Add(&field, [&](const std::string& text) { log.push_back("submit " + text); });
    button.Clicked.Add(&button, [&] { log.push_back("click"); });

    Type("ab", "field");
    Press("ok");
    // The press on the button ends the field first, so whoever handles the click finds the text
    // finished.
    EXPECT_THAT(TakeLog(), ElementsAre("field ab", "end ab", "click"));

    field.Focus();
    world.Step(0.1);  // the caret moves to the end
    Type("가");
    PressKey(Key::Backspace);
    PressKey(Key::Backspace);
    PressKey(Key::Return);
    EXPECT_THAT(TakeLog(), ElementsAre("field ab가", "field ab", "field a", "submit a", "end a"));

    field.Focus();
    // Equal to what the field holds, so nothing is reported. The silent change isn't either, but
    // the end that hiding brings about reports the new text.
    field.Set("a");
    field.SetSilent("b");
    field.Hide();
    EXPECT_THAT(TakeLog(), ElementsAre("end b"));
    EXPECT_FALSE(field.Focused());
}

TEST_F(ControlsTest, WhatIsBeingComposedStaysWhereverHeClicks) {
    auto& field = Add<InputField>("field");
    auto& button = Add<Button>("send", {0, 200});
    std::string sent;
    button.Clicked.Add(&button, [&] { sent = field.Get(); });
    // The second value marks the text as composed, so each call replaces the one before: 요 takes
    // the place of ㅇ.
    const auto compose = [&](const char* text) { ui.input.Feed(TextEvent{text, true}); };

    Type("안녕하세", "field");
    compose("ㅇ");
    compose("요");
    EXPECT_EQ(field.Get(), "안녕하세요") << "what is judged is what would be sent";
    // The click handler reads the field, so the undecided 요 must be part of the text by then.
    Press("send");
    EXPECT_EQ(sent, "안녕하세요");

    field.Focus();
    world.Step(0.1);  // the caret moves to the end
    compose("?");
    Press("field");  // elsewhere in it
    EXPECT_EQ(field.Get(), "안녕하세요?");
    EXPECT_FALSE(field.Composing());
    compose("!");
    field.Hide();  // by somebody else
    // The press in the field may have moved the caret, so the place of the letter isn't checked,
    // only that it wasn't lost.
    EXPECT_THAT(field.Get(), testing::HasSubstr("!"));
    EXPECT_TRUE(ui.input.TypesOn()) << "he hasn't noticed yet";
}

// Whoever shows amounts writes them anew after each key.
TEST_F(ControlsTest, BackspaceBehindASeparatorTakesTheDigitBeforeIt) {
    auto& field = Add<InputField>("field");
    field.Changed.Add(&field, [&](const std::string& text) {
        std::string digits = text;
        std::erase(digits, ',');
        // Silent, because a reported change would call this handler again from within itself.
        field.SetSilent(FillText("{0:#,##0}", NumberOr0<int64_t>(digits)));
    });
    Type("14220", "field");
    EXPECT_EQ(field.Get(), "14,220");
    for (int i = 0; i < 3; ++i) PressKey(Key::Left);
    // The caret stands behind the comma. If the comma alone went, the handler would put it back
    // and the key would seem dead, so the 4 goes: 1220 is shown as 1,220. The next one takes the 1
    // in the same way.
    PressKey(Key::Backspace);
    EXPECT_EQ(field.Get(), "1,220");
    PressKey(Key::Backspace);
    EXPECT_EQ(field.Get(), "220");
}

TEST_F(ControlsTest, TheKeyThatEndsWritingDoesNothingElse) {
    auto& field = Add<InputField>("field");
    int backs = 0;
    ui.input.TakeBack(&world, [&] { ++backs; });
    for (const Key key : {Key::Escape, Key::Return}) {
        Press("field");
        // Fed without a step, because the questions below are about this very frame. The field
        // uses the key up, both going down and coming up, so nobody else sees it.
        ui.input.Feed(KeyEvent{key, true});
        EXPECT_FALSE(field.Focused());
        EXPECT_FALSE(ui.input.WentDown(key)) << "a popup would close by it";
        ui.input.Feed(KeyEvent{key, false});
        EXPECT_FALSE(ui.input.WentUp(key)) << "or a hot key fire";
        world.Step(0.1);
    }
    EXPECT_EQ(backs, 0);
    // With no field being written in, the same key reaches whoever asked for it.
    PressKey(Key::Escape);
    EXPECT_EQ(backs, 1);
}

TEST_F(ControlsTest, InputFieldMarksCopiesAndPastes) {
    ScriptedClipboard clipboard;
    auto& field = Add<InputField>("field");
    const auto command = [&](Key held, Key key) {
        ui.input.Feed(KeyEvent{held, true});
        PressKey(key);
        ui.input.Feed(KeyEvent{held, false});
    };
    // Two letters are marked from the end and cut, so "00" goes to the clipboard. Checking field
    // and clipboard as one text shows both sides of the move.
    Type("가나 100", "field");
    command(Key::LeftShift, Key::Left);
    command(Key::LeftShift, Key::Left);
    command(Key::LeftControl, Key::X);
    EXPECT_EQ(field.Get() + "|" + clipboard.text, "가나 1|00");
    command(Key::RightControl, Key::A);
    // Everything is marked here. An empty composition or a tab that the field doesn't take must
    // not wipe it out, as a real letter would.
    ui.input.Feed(TextEvent{"", true});  // as input methods do at any time
    Type("\t");
    EXPECT_EQ(field.Get(), "가나 1") << "what brings no letter replaces none";
    Type("9");  // in place of all
    EXPECT_EQ(field.Get(), "9");
    // Pastes "00" behind the 9. Marking all of 900 and going left puts the caret at the front, so
    // the 1 makes 1900.
    command(Key::LeftControl, Key::V);
    command(Key::LeftControl, Key::A);
    PressKey(Key::Left);  // to the front of what was marked
    Type("1");
    EXPECT_EQ(field.Get(), "1900");

    field.SetKind(InputField::Kind::Masked);
    const auto composing = [&](const char* letter) {
        ui.input.Feed(TextEvent{letter, true});
        return Ui::DrawAlone(field.GetObject()).EncodePng();
    };
    // The pictures are equal only if a letter is masked while it is still being composed, not just
    // once it is decided.
    EXPECT_EQ(composing("한"), composing("a")) << "nobody reads a password";
    composing("");
    command(Key::LeftControl, Key::A);
    command(Key::LeftControl, Key::X);
    EXPECT_EQ(field.Get() + "|" + clipboard.text, "1900|00") << "nobody copies a password";
    // The cut was refused but the mark remained, so one key takes all four digits.
    PressKey(Key::Backspace);
    EXPECT_EQ(field.Get(), "");
}

TEST_F(ControlsTest, InputFieldNeverSplitsWhatAReaderTakesForOneLetter) {
    ScriptedClipboard clipboard;
    auto& field = Add<InputField>("field");
    const auto mark = [&](Key key) {
        ui.input.Feed(KeyEvent{Key::LeftShift, true});
        PressKey(key);
        ui.input.Feed(KeyEvent{Key::LeftShift, false});
    };
    // The first six are made of several code points each: a skin tone, a flag, a keycap, a joined
    // family, an accent on a letter that has no combined form, and a syllable in its parts. The
    // last two are single ones and must behave alike.
    for (const std::string letter : {"👍🏽", "🇰🇷", "1️⃣", "👨‍👩‍👧‍👦", "q\u0301",
                                     "\u1112\u1161\u11ab", "a", "가"}) {
        field.SetSilent("");
        field.SetLimit(4);
        Type(letter + letter + letter + letter + letter, "field");
        EXPECT_EQ(field.Get(), letter + letter + letter + letter) << "what is sent is what was typed";
        PressKey(Key::Backspace);
        EXPECT_EQ(field.Get(), letter + letter + letter);
        // From here the caret goes between whole letters: two steps back leave it behind the first
        // of three. One step too short would put the bar inside a letter.
        PressKey(Key::Left);
        PressKey(Key::Left);
        Type("|");
        EXPECT_EQ(field.Get(), letter + "|" + letter + letter);
        PressKey(Key::Right);
        PressKey(Key::Delete);
        EXPECT_EQ(field.Get(), letter + "|" + letter);
        // Marks the last letter, which the cut moves to the clipboard, so field and clipboard
        // together still make up the same text.
        mark(Key::Left);
        ui.input.Feed(KeyEvent{Key::LeftControl, true});
        PressKey(Key::X);
        ui.input.Feed(KeyEvent{Key::LeftControl, false});
        EXPECT_EQ(field.Get() + clipboard.text, letter + "|" + letter);
        PressKey(Key::Home);
        mark(Key::Right);
        Type("x");
        EXPECT_EQ(field.Get(), "x|");
    }

    // Some keyboards send the parts one by one, and a full field takes those of its last letter.
    field.SetSilent("");
    field.SetLimit(2);
    // The accent joins the e, so the field still counts two letters and takes it, while b and the
    // thumb would be a third. Backspace then takes e and accent together.
    for (const char* part : {"a", "e", "\u0301", "b", "👍"}) Type(part);
    EXPECT_EQ(field.Get(), "ae\u0301");
    PressKey(Key::Backspace);
    EXPECT_EQ(field.Get(), "a");
    field.Set("가나다");
    EXPECT_EQ(field.Get(), "가나");

    field.SetSilent("");
    field.SetUnitLimit(5);
    // The thumb and its skin tone are two UTF-16 units each. 1 + 4 fills the five, and a second
    // thumb would make 9, so it is left out whole and not cut in half.
    Type("a👍🏽👍🏽");  // 1 and 4 of those that the server counts
    EXPECT_EQ(field.Get(), "a👍🏽");
    field.SetSilent("");
    field.SetLimit(500);
    std::string marks = "a";
    // To a reader this is still one letter, so a limit that counts letters would let all 1601 code
    // points in.
    for (int i = 0; i < 1600; ++i) marks += "\u0301";
    Type(marks + "b");
    EXPECT_EQ(field.Get(), "") << "no packet has room for that";
}

TEST_F(ControlsTest, ADragMarksOverSeveralLines) {
    TempFolder folder;
    WriteFile(folder.Path() / "Letter.xml",
              "<Node size='720 1280'><InputField name='field' multi_line='true' size='400 200'/></Node>");
    Layouts::AddFolder(folder.Path());
    Layouts::Build("Letter", canvas);
    world.Step(0.1);
    const Ref<InputField> field = canvas.GetBelow<InputField>();
    field->SetSilent("one\ntwo\nthree");
    Drag("field", {0, 300});  // from the end of the last line to that of the first
    Type("-");
    EXPECT_EQ(field->Get(), "one-");
    // In a field of several lines this adds a line instead of submitting. Up goes back to the
    // front of the line before, and End stops ahead of its line break.
    PressKey(Key::Return);
    PressKey(Key::Up);
    Type("+");
    EXPECT_EQ(field->Get(), "+one-\n");
    PressKey(Key::End);
    Type("!");
    EXPECT_EQ(field->Get(), "+one-!\n");

    std::string letters;  // without a space to break at
    for (int i = 0; i < 20; ++i) letters += "가";
    field->SetSilent(letters);
    // A point close to the right edge, where the first line is broken. It is compared with itself
    // before and after everything is marked.
    const auto at_line_end = [&] { return Ui::DrawAlone(field->GetObject()).Pixel(376, 27); };
    const Color plain = at_line_end();
    ui.input.Feed(KeyEvent{Key::LeftControl, true});
    PressKey(Key::A);
    EXPECT_FALSE(at_line_end() == plain) << "the last letter of a line is marked, too";
}

TEST_F(ControlsTest, InputFieldTakesOnlyWhatItsKindAllows) {
    const struct {
        InputField::Kind kind;
        const char *typed, *taken;
    } cases[] = {{InputField::Kind::Any, "가나다라마바", "가나다라마"},
                 {InputField::Kind::Number, "-1.2a-3", "-123"},
                 {InputField::Kind::Decimal, "1.2.3", "1.23"},
                 {InputField::Kind::Decimal, "－１．５", "-1.5"},
                 {InputField::Kind::Email, "a @b@", "a@b"}};
    for (const auto& c : cases) {
        auto& field = Add<InputField>("field");
        // The limit counts what is kept, not what is typed: of the seven characters in "-1.2a-3"
        // the point, the a and the second minus are refused, and the other four fit. Full-width
        // digits and signs are taken as their plain forms.
        field.SetLimit(5);
        field.SetKind(c.kind);
        Type(c.typed, "field");
        EXPECT_EQ(field.Get(), c.taken);
        // The next round adds another one under the same name, and Type looks it up by that name.
        field.GetObject().Destroy();
    }
}

TEST_F(ControlsTest, DropDownReportsPicksAndNothingElse) {
    auto& drop = Add<DropDown>("drop");
    drop.Picked.Add(&drop, [&](int index) { log.push_back(std::to_string(index)); });
    Press("drop");
    EXPECT_FALSE(drop.IsOpen());

    drop.SetItems({"name", "chips"});
    drop.Select(1);
    // There are two items, so 7 is out of range and the choice stays at 1. Choosing by code isn't
    // reported in either case.
    drop.Select(7);
    EXPECT_EQ(drop.Selected(), 1);
    EXPECT_THAT(TakeLog(), IsEmpty());
    // The second round picks what is chosen already. It is reported again, since a pick counts and
    // not a change.
    for (int i = 0; i < 2; ++i) {
        Press("drop");
        Press("chips");
        EXPECT_FALSE(drop.IsOpen());
    }
    EXPECT_THAT(TakeLog(), ElementsAre("1", "1"));
    Press("drop");
    drop.GetObject().SetOutOfSight(true);
    world.Step(0.1);
    EXPECT_FALSE(drop.IsOpen()) << "it would lie over what its page has stood aside for";
    drop.GetObject().SetOutOfSight(false);

    // The list goes along with a page that slides.
    Press("drop");
    // The list hangs on the canvas and not below its button, so it doesn't move along by itself.
    const Ref<Object> list = canvas.Find("dropList")->Find("panel");
    const float place = list->AnchoredPosition().x;
    drop.GetObject().SetAnchoredPosition({50, 0});
    world.Step(0.1);
    EXPECT_FLOAT_EQ(list->AnchoredPosition().x, place + 50);
    // Far off the screen, where the list has nothing left to belong to, so it closes.
    drop.GetObject().SetAnchoredPosition({2000, 0});
    world.Step(0.1);
    EXPECT_FALSE(drop.IsOpen());
    drop.GetObject().SetAnchoredPosition({});

    Press("drop");
    drop.Hide();
    EXPECT_FALSE(Shows("chips"));
}

TEST_F(ControlsTest, GroupsStopInputOrLetItThrough) {
    auto& behind = Add<Button>("behind");
    behind.Clicked.Add(&behind, [&] { log.push_back("behind"); });
    // Added after "behind" and at the same place, so it lies in front of it.
    auto& group = Add<AlphaGroup>("group");
    Object& inner = group.GetObject().AddChild("front");
    auto& front = inner.Add<Button>();
    front.Clicked.Add(&front, [&] { log.push_back("front"); });

    Press("front");
    group.SetOpacity(0);  // seen or not makes no difference
    Press("front");
    EXPECT_THAT(TakeLog(), ElementsAre("front", "front"));
    group.SetTakesInput(false);
    Press("front");
    // The group takes no input but is still solid, so it keeps the press from both buttons. The
    // helper throws when what it should press is covered.
    EXPECT_THROW(Press("behind"), std::runtime_error);
    EXPECT_THAT(TakeLog(), IsEmpty());
    group.SetSolid(false);
    Press("behind");
    EXPECT_THAT(TakeLog(), ElementsAre("behind"));
}

// Writes down the gestures that it takes.
class DragProbe : public Surface {
public:
    std::vector<Gesture::Kind> kinds;
    bool hands_up = false;

    // A plain press isn't among them, so the button inside still gets its clicks.
    bool Takes(Gesture::Kind kind) const override {
        return kind == Gesture::Kind::Drag || kind == Gesture::Kind::Wheel;
    }
    void OnGesture(const Gesture& gesture) override {
        kinds.push_back(gesture.kind);
        // Done from within the first gesture of a drag, so the next one outside that takes drags
        // gets the rest of it.
        if (hands_up && gesture.kind == Gesture::Kind::DragBegin) Ui::Get().input.HandDragUp();
    }
    EXPOSE(DragProbe)
};

TEST_F(ControlsTest, ADragTakesTheClickFromWhatLiesInside) {
    using Kind = Gesture::Kind;
    auto& outer = Add<DragProbe>("outer", {}, {600, 600});
    auto& inner = outer.GetObject().AddChild("inner").Add<DragProbe>();
    auto& button = inner.GetObject().AddChild("button").Add<Button>();
    button.Clicked.Add(&button, [&] { log.push_back("click"); });
    // Below the distance at which a press becomes a drag, so it still ends as a click. With 20 the
    // innermost one that takes drags gets it from beginning to end, and the button gets nothing.
    Drag("button", {5, 0});  // too short
    EXPECT_THAT(TakeLog(), ElementsAre("click"));
    EXPECT_THAT(inner.kinds, IsEmpty());
    Drag("button", {20, 0});
    EXPECT_THAT(TakeLog(), IsEmpty());
    EXPECT_EQ(inner.kinds.front(), Kind::DragBegin);
    EXPECT_EQ(inner.kinds.back(), Kind::DragEnd);

    inner.kinds.clear();
    inner.hands_up = true;
    Drag("button", {20, 0});
    // After handing the drag up, inner doesn't even get its end; outer does.
    EXPECT_THAT(inner.kinds, ElementsAre(Kind::DragBegin));
    EXPECT_EQ(outer.kinds.back(), Kind::DragEnd);
    Wheel("outer", 1);
    EXPECT_EQ(inner.kinds.back(), Kind::Wheel);
}

TEST_F(ControlsTest, KeysAreSeenByAllForOneFrame) {
    int backs = 0;
    ui.input.TakeBack(&ui, [] { FAIL() << "the last one that asked has it alone"; });
    ui.input.TakeBack(&world, [&] { ++backs; });
    ui.input.Feed(KeyEvent{Key::Escape, true});
    // The third value marks a repeat of a key that is held down, which must not go back a second
    // time.
    ui.input.Feed(KeyEvent{Key::Escape, true, true});
    EXPECT_EQ(backs, 1);
    // Whoever asked for the way back has used the key up, so it doesn't count as pressed, though
    // it is held. X, which nobody took, counts as both.
    EXPECT_TRUE(!ui.input.WentDown(Key::Escape) && ui.input.Held(Key::Escape));
    ui.input.Feed(KeyEvent{Key::X, true});
    EXPECT_TRUE(ui.input.WentDown(Key::X) && ui.input.Held(Key::X));
    world.Step(0.1);
    EXPECT_FALSE(ui.input.WentDown(Key::X));
    EXPECT_TRUE(ui.input.KeysInUse());
    for (const Key key : {Key::Escape, Key::X}) ui.input.Feed(KeyEvent{key, false});
    // The frame in which the last key is let go still counts as in use.
    EXPECT_TRUE(ui.input.WentUp(Key::X) && ui.input.KeysInUse());
    world.Step(0.1);
    ui.input.Feed(KeyEvent{Key::LeftControl, true});
    EXPECT_FALSE(ui.input.KeysInUse()) << "alone it asks for nothing";
}

TEST_F(ControlsTest, AKeyThatWasMeantForSomethingElseNeverCounts) {
    ui.input.takes_keys = false;
    ui.input.TakeBack(&world, [] { FAIL(); });
    ui.input.Feed(KeyEvent{Key::Escape, true});
    // The key isn't reported as pressed, but it does show that the keyboard is in use.
    EXPECT_TRUE(!ui.input.WentDown(Key::Escape) && ui.input.KeysInUse());
    ui.input.takes_keys = true;
    // Keys are taken again by now, but this one went down while they weren't, so letting it go
    // must not count either.
    ui.input.Feed(KeyEvent{Key::Escape, false});
    EXPECT_FALSE(ui.input.WentUp(Key::Escape)) << "some keys act when they are let go";
}

}  // namespace
}  // namespace engine
