// Who gets a key, a letter or a press, when several things would take it.
#include <gmock/gmock.h>

#include <cmath>
#include <cstring>

#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "engine/ui/surface.h"
#include "engine/ui/testing.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Kind = PointerEvent::Kind;

// The fixture feeds events by hand to a screen whose clock moves only when a test steps it, so the
// pauses below are exact. What the buttons tell is gathered in heard, in the order in which it
// comes.
class KeysTest : public testing::Test, protected TestScreen {
protected:
    template <class T>
    T& Add(const std::string& name, Vec2 pixel, Vec2 size = {160, 80}, Object* parent = nullptr) {
        // Without a parent the object hangs directly on the canvas. What is added later lies in
        // front of its earlier siblings, so the order of the calls in a test decides who covers
        // whom.
        Object& object = (parent ? *parent : canvas).AddChild(name);
        object.SetSize(size);
        // Pixels count from the upper left with y downwards, an anchored position from the middle
        // with y upwards: {360, 640} becomes {0, 0}, and {360, 900} becomes {0, -260}. Below a
        // parent this holds as long as the parent is centred on the canvas, as the box is.
        object.SetAnchoredPosition({pixel.x - 360, 640 - pixel.y});
        return object.Add<T>();
    }
    Button& AddButton(const std::string& name, Vec2 pixel, Object* parent = nullptr) {
        auto& button = Add<Button>(name, pixel, {160, 80}, parent);
        // Both callbacks copy the name, since the reference may end with this call while the
        // button goes on calling them.
        button.Clicked.Add(&button, [this, name] { heard.push_back(name); });
        button.Left.Add(&button, [this, name](const Gesture&) { heard.push_back(name + " left"); });
        return button;
    }
    // The solid ground is what makes the box cover things: centred, it reaches from pixel {60,
    // 290} to {660, 990}, and the rest of the screen stays open.
    Object& AddBox() {
        Object& box = canvas.AddChild("box");
        box.SetSize({600, 700});
        auto& ground = box.Add<Surface>();
        ground.SetSolid(true);
        return box;
    }
    void Finger(int64_t finger, Kind kind, Vec2 pixel) {
        PointerEvent event{kind, pixel};
        event.finger = finger;
        ui.input.Feed(event);
        world.StepFor(0.02);
    }
    // A letter comes as a key and as text, and a field and a hot key may each want it. Only the
    // first byte becomes the key, so this is for single ASCII characters. One call takes 0.04 s.
    void Write(const char* letter) {
        ui.input.Feed(KeyEvent{Key(letter[0])});
        ui.input.Feed(TextEvent{letter});
        world.StepFor(0.02);
        ui.input.Feed(KeyEvent{Key(letter[0]), false});
        world.StepFor(0.02);
    }
    // Empties the list while handing it out, so that the next call tells only what has come since.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
    std::vector<std::string> heard;
};

TEST_F(KeysTest, AKeyWorksWhatAPressWouldReachAndOnlyOnce) {
    Button& raise = AddButton("raise", {360, 640});
    Object& box = AddBox();
    Button& yes = AddButton("yes", {360, 900}, &box);
    world.StepFor(1);
    ui.input.Feed(KeyEvent{Key::Return});
    EXPECT_FALSE(ui.input.Take(Key::Return, raise.GetObject()))
        << "the box is smaller than the screen, but covers it";
    // The same press that was refused to the covered button is still there for the one inside the
    // box. Once taken, it is gone for everybody, with its release.
    EXPECT_TRUE(ui.input.Take(Key::Return, yes.GetObject()));
    EXPECT_FALSE(ui.input.Take(Key::Return) || ui.input.WentDown(Key::Return));
    EXPECT_TRUE(ui.input.Handling()) << "what opens by it was asked for";
    ui.input.Feed(KeyEvent{Key::Return, false});
    EXPECT_FALSE(ui.input.WentUp(Key::Return)) << "a chord would fire";

    // The box has gone by itself, while he was about to answer it.
    world.StepFor(1);
    // When a cover vanishes, what lay below it must not get the key at once: after 0.2 s it is
    // still refused, after 0.5 s it is ready.
    box.SetActive(false);
    world.StepFor(0.2);
    EXPECT_FALSE(ui.input.Ready(raise.GetObject(), Key::Return));
    world.StepFor(0.3);
    EXPECT_TRUE(ui.input.Ready(raise.GetObject(), Key::Return));

    // Who finds nothing to do leaves it to others. A hot key leaves its release.
    ui.input.Feed(KeyEvent{Key::X});
    // The callback answers whether it did something. With false the press stays, and WentDown
    // still tells of it.
    ui.input.Offer(Key::X, [] { return false; });
    EXPECT_TRUE(ui.input.WentDown(Key::X));
    // Unlike Take above, this uses up the press alone, so WentUp still answers when the key is let
    // go.
    ui.input.TakePress(Key::X);
    EXPECT_FALSE(ui.input.WentDown(Key::X));
    ui.input.Feed(KeyEvent{Key::X, false});
    EXPECT_TRUE(ui.input.WentUp(Key::X));
}

TEST_F(KeysTest, AFieldThatStepsAsideComesBackWithTheCaret) {
    Object& chat = canvas.AddChild("chat");
    auto& field = Add<InputField>("field", {360, 300}, {400, 80}, &chat);
    auto& other = Add<InputField>("other", {360, 900}, {400, 80});
    world.StepFor(1);
    Press("field");
    Write("a");
    // Out of sight, the field loses the focus, but it is remembered as the one to come back to.
    // The "b" struck meanwhile gets lost and is not kept for later.
    chat.SetOutOfSight(true);
    EXPECT_FALSE(ui.input.Focus());
    Write("b");
    EXPECT_FALSE(ui.input.WentDown(Key('b')));
    world.StepFor(1.5);
    // A click on the empty screen doesn't make the field lose its claim: "c" lands behind "a"
    // without another press on the field.
    Finger(PointerEvent::kMouse, Kind::Press, {100, 1200});  // he plays
    Finger(PointerEvent::kMouse, Kind::Release, {100, 1200});
    chat.SetOutOfSight(false);
    Write("c");
    EXPECT_EQ(field.Get(), "ac");

    // He has typed on all the time: then he loses no more than what he couldn't see.
    chat.SetOutOfSight(true);
    // Five letters take 0.2 s in all. None of them turns up in the field later, but the typing
    // doesn't keep the caret away either, so "d" arrives.
    for (int i = 0; i < 5; ++i) Write("x");
    chat.SetOutOfSight(false);
    Write("d");
    EXPECT_EQ(field.Get(), "acd");

    chat.SetOutOfSight(true);
    world.StepFor(1.5);
    // Pressing another field is a choice of his own. The first one mustn't take the caret back
    // when it returns, or "e" would go astray.
    Press("other");
    chat.SetOutOfSight(false);
    Write("e");
    EXPECT_EQ(other.Get(), "e");
}

TEST_F(KeysTest, ReturnIsForTheBoxOverAFieldUnlessHeIsTyping) {
    auto& field = Add<InputField>("field", {360, 640}, {400, 80});
    field.Submitted.Add(&field, [this](const std::string& text) { heard.push_back("sent " + text); });
    // Answers whether the field left Return to others. WentDown has to be asked before the release
    // and the next step, while the press is still fresh.
    const auto strikes_return = [this] {
        ui.input.Feed(KeyEvent{Key::Return});
        const bool left = ui.input.WentDown(Key::Return);
        ui.input.Feed(KeyEvent{Key::Return, false});
        world.StepFor(0.02);
        return left;
    };
    world.StepFor(1);
    Press("field");
    Write("a");
    // The box comes later than the field and so lies over it. Half a second after his letter he
    // still counts as typing, and Return sends the text.
    Object& box = AddBox();
    world.StepFor(0.5);
    EXPECT_FALSE(strikes_return());
    EXPECT_THAT(Heard(), ElementsAre("sent a"));

    // The box has to go for a moment, because it would catch the press on the field.
    box.SetActive(false);
    Press("field");
    Write("b");
    box.SetActive(true);
    // Two seconds without a letter are enough here for Return to go to the box. Sending didn't
    // empty the field, which is why the text ends as "abc" and not as "bc".
    world.StepFor(2);
    EXPECT_TRUE(strikes_return());
    EXPECT_THAT(Heard(), IsEmpty());
    Write("c");
    EXPECT_EQ(field.Get(), "abc") << "letters are its own";
}

TEST_F(KeysTest, ACaretAloneIsNoWriting) {
    auto& field = Add<InputField>("field", {360, 300}, {400, 80});
    world.StepFor(1);
    // Focus given by code sets the caret but is no sign that he wants to write. His own press is
    // one, even before the first letter.
    field.Focus();
    EXPECT_FALSE(ui.input.Writes()) << "by the program";
    Press("field");
    EXPECT_TRUE(ui.input.Writes() && !ui.input.IsHalfTyped());
    // Writing runs out after a while without letters, and 3.1 s is enough. The unsent text
    // outlasts it, which is why Writes and IsHalfTyped are two questions.
    world.StepFor(3.1);
    EXPECT_FALSE(ui.input.Writes());
    Write("a");
    EXPECT_TRUE(ui.input.Writes());
    world.StepFor(3.1);
    EXPECT_FALSE(ui.input.Writes());
    EXPECT_TRUE(ui.input.IsHalfTyped());
    // With text unsent, a press elsewhere revives Writes for a moment, so that whatever hides the
    // chat while he plays doesn't pull the button from under his finger. Half a second later it is
    // over, although the mouse is still down.
    Finger(PointerEvent::kMouse, Kind::Press, {100, 1200});  // "Send", which must still be there
    EXPECT_EQ(ui.input.Writes().Get(), &field);
    world.StepFor(0.5);
    EXPECT_FALSE(ui.input.Writes());
    Finger(PointerEvent::kMouse, Kind::Release, {100, 1200});

    Press("field");
    EXPECT_TRUE(ui.input.IsHalfTyped()) << "he goes on with it";
    PressKey(Key::Return);
    EXPECT_FALSE(ui.input.Writes() || ui.input.IsHalfTyped()) << "he has sent it";
    field.Focus();  // for the next message
    EXPECT_FALSE(ui.input.Writes() || ui.input.IsHalfTyped());
}

// "Send" lay where "Raise" lies now.
TEST_F(KeysTest, WhoIsAboutToSendHasASecondToSeeWhatHasComeInstead) {
    Object& chat = AddBox();
    Add<InputField>("field", {360, 500}, {400, 80}, &chat);
    AddButton("send", {360, 900}, &chat);
    Button& raise = AddButton("raise", {360, 900});
    // The empty field has to come first: the letter written in the second round stays in it, as
    // nothing here clears it.
    for (const bool half_typed : {false, true}) {
        SCOPED_TRACE(half_typed);
        raise.Hide();
        chat.SetOutOfSight(false);
        world.StepFor(1.5);
        Press("field");
        if (half_typed) Write("a");
        // Longer than the 3.1 s after which Writes has ended, so in the second round it is the
        // unsent text alone that holds the tap back.
        world.StepFor(3.5);
        raise.Show();
        chat.SetOutOfSight(true);
        // The tap follows 0.6 s after the change. That is late enough for someone who wrote
        // nothing, and too early for someone with a message to send; 1.1 s later both may press.
        world.StepFor(0.6);
        const auto tap = [&] {
            for (const Kind kind : {Kind::Press, Kind::Release})
                Finger(PointerEvent::kMouse, kind, {360, 900});
            const auto all = Heard();
            return std::ranges::count(all, "raise");
        };
        EXPECT_EQ(tap(), half_typed ? 0 : 1);
        world.StepFor(1.1);
        EXPECT_EQ(tap(), 1);
    }
}

TEST_F(KeysTest, WhoTypesOnPlaysNothingUntilHeRestsForASecond) {
    Object& chat = AddBox();
    auto& field = Add<InputField>("field", {360, 500}, {400, 80}, &chat);
    // Feeds the key without text, and asks before the clock moves. The key is held for 0.1 s, so
    // the rest that follows starts with its release.
    const auto strike = [this](Key key) {  // answers whether anybody could act on it
        ui.input.Feed(KeyEvent{key});
        const bool counts = ui.input.WentDown(key);
        world.StepFor(0.1);
        ui.input.Feed(KeyEvent{key, false});
        return counts;
    };
    const auto types_on_and_rests = [&] {
        // With 0.8 s between them, no pause reaches a second, so each strike prolongs the typing.
        // Return is among them because it would otherwise act on the game.
        for (const Key key : {Key::X, Key::C, Key::Return, Key::X, Key::A}) {
            world.StepFor(0.8);
            EXPECT_FALSE(strike(key));
            EXPECT_TRUE(ui.input.TypesOn());
        }
        // After 1.05 s of rest X counts again. If somebody takes it, he is playing, and TypesOn
        // stays false; if nobody does, it starts the typing anew. The untaken one comes last,
        // since it would spoil the other round.
        for (const bool plays : {true, false}) {
            world.StepFor(1.05);
            EXPECT_FALSE(ui.input.TypesOn());
            ui.input.Feed(KeyEvent{Key::X});
            EXPECT_TRUE(ui.input.WentDown(Key::X));
            if (plays) ui.input.TakePress(Key::X);
            world.StepFor(0.1);
            ui.input.Feed(KeyEvent{Key::X, false});
            EXPECT_EQ(ui.input.TypesOn(), !plays) << "a letter that nobody takes belongs to his next message";
        }
    };
    const auto writes = [&] {
        chat.SetOutOfSight(false);
        // Outwaits the typing that the previous round left behind.
        world.StepFor(2);
        Press("field");
        Write("a");
    };
    for (const double pause : {0.1, 0.8, 2.5}) {  // between his last letter and what takes the field away
        SCOPED_TRACE(pause);
        writes();
        world.StepFor(pause);
        chat.SetOutOfSight(true);
        types_on_and_rests();
    }
    // He has just sent it. The chat takes the focus again for the next message.
    for (const bool steps_aside_first : {false, true}) {
        // Code may give the field the focus before or after the chat steps aside. In both orders
        // the strikes after his Return still belong to the next message.
        SCOPED_TRACE(steps_aside_first);
        writes();
        strike(Key::Return);
        chat.SetOutOfSight(steps_aside_first);
        field.Focus();
        world.StepFor(0.1);
        chat.SetOutOfSight(true);
        types_on_and_rests();
    }
    // He has ended it, and plays.
    for (const bool steps_aside_first : {false, true}) {
        writes();
        chat.SetOutOfSight(steps_aside_first);
        // Escape is used up by the field, but unlike Return it ends the typing: X counts 0.1 s
        // later, with no second of rest.
        EXPECT_FALSE(strike(Key::Escape));
        chat.SetOutOfSight(true);
        world.StepFor(0.1);
        EXPECT_TRUE(strike(Key::X));
    }
}

// X checks, and ` folds. Both are letters, too.
TEST_F(KeysTest, AKeyThatPlaysKeepsNobodyFromPlaying) {
    // Tells the input which keys do something in the game. Without it a player striking X over and
    // over would look like someone typing on, and would be shut out for good.
    ui.input.Plays = [](Key key) { return key == Key::X || key == Key('`'); };
    Object& chat = AddBox();
    Add<InputField>("field", {360, 500}, {400, 80}, &chat);
    const struct {
        const char* keys;    // by turns
        double pause;        // between two of them
        // For "x" every 0.8 s the strikes fall at 0.8 and 1.6 s: the first must not play and the
        // second must, hence 1 to 1.7. A 9 lies beyond the 8 s that the loop tries and means that
        // nothing plays.
        double least, most;  // until one plays, in seconds
    } cases[] = {{"x", 0.8, 1, 1.7},  {"x", 1.1, 1, 1.2},  {"x`", 0.6, 1, 1.3}, {"x", 0.2, 2, 2.3},
                 {"x`", 0.4, 2, 2.5}, {"5`", 0.6, 1, 2.5}, {"ax", 0.3, 9, 9},   {"xxnx", 0.2, 9, 9}};
    for (const auto& c : cases) {
        SCOPED_TRACE(fmt::format("{} every {} s", c.keys, c.pause));
        chat.SetOutOfSight(false);
        world.StepFor(2);
        Press("field");
        Write("a");
        chat.SetOutOfSight(true);
        double after = 0;
        for (bool plays = false; !plays && after < 8;) {
            // The quotient is the number of strikes so far: "5`" gives 5 at 0, ` at 0.6 and 5
            // again at 1.2. Rounding is needed because the summed pauses may end just below a
            // whole number.
            const Key key = Key(c.keys[std::lround(after / c.pause) % std::strlen(c.keys)]);
            // The 0.04 s for which a key is held are part of the pause. As Write spent just as
            // long after pressing "a", after is the time since that press.
            world.StepFor(c.pause - 0.04);
            after += c.pause;
            ui.input.Feed(KeyEvent{key});
            plays = ui.input.WentDown(key) && ui.input.Plays(key);
            world.StepFor(0.04);
            ui.input.Feed(KeyEvent{key, false});
        }
        // For a 9 the bound shrinks to 8, which after reaches only when no strike has played.
        EXPECT_GE(after, std::min(c.least, 8.0) - 0.01);
        EXPECT_LE(after, c.most);
    }
}

// The window in which he wrote hadn't told yet that he does.
TEST_F(KeysTest, AWordThatHasJustBegunPlaysNothingInTheWindowThatComes) {
    ui.input.Plays = [](Key key) { return key == Key::X; };
    for (const auto& [word, plays] : {std::pair("gg x", false), {"ax 25", false}, {"x", true}}) {
        SCOPED_TRACE(word);
        world.StepFor(12);
        ui.input.Renew();
        // In "gg x" the strikes come at 0.05, 0.25, 0.45 and 0.65 s after Renew. So its x is later
        // than the lone one at 0.6 s, which plays; the letters before it are what hold it back.
        world.StepFor(plays ? 0.6 : 0.05);
        bool has_played = false;
        for (const char* letter = word; *letter; ++letter) {
            ui.input.Feed(KeyEvent{Key(*letter)});
            has_played |= ui.input.WentDown(Key(*letter));
            world.StepFor(0.05);
            ui.input.Feed(KeyEvent{Key(*letter), false});
            world.StepFor(0.15);
        }
        EXPECT_EQ(has_played, plays);
    }
}

// On the PC, a table has come in front of the chat, which still has the keyboard.
TEST_F(KeysTest, WhatHeStrikesForTheWindowInFrontStaysInNoText) {
    ui.input.Plays = [](Key key) { return key == Key::X || key == Key::Up; };
    auto& field = Add<InputField>("field", {360, 500}, {400, 80});
    world.StepFor(1);
    // Strikes of X alone are taken for play and withdrawn from the text. An "n" shows that he
    // writes, and then an X just before it ("xn") or just behind it ("n x") stays.
    const struct {
        const char* strikes;  // each after a second's rest, or at once behind a blank
        bool writes;          // afterwards
        const char* text;     // once the other window has the keyboard
    } cases[] = {
        {"x", false, "plan "}, {"xxx", false, "plan "}, {"xn", true, "plan xn"}, {"n x", true, "plan nx"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.strikes);
        // The field has to be set and pressed in front, as he would do it, before the window falls
        // behind.
        ui.input.lies_behind = false;
        field.Set("plan ");
        Press("field");
        ui.input.lies_behind = true;
        for (const char* letter = c.strikes; *letter; ++letter) {
            if (*letter == ' ') continue;
            // The first test also keeps letter[-1] from reading before the start of the string.
            if (letter == c.strikes || letter[-1] != ' ') world.StepFor(1);
            Write(std::string(1, *letter).c_str());
        }
        EXPECT_EQ(bool(ui.input.Writes()), c.writes);
        // Losing the keyboard settles what is still in doubt, so the text is compared after it.
        ui.input.LoseKeyboard();
        EXPECT_EQ(field.Get(), c.text);
    }
    // He has seen it meanwhile.
    Write("x");
    // Once the window is in front again he can see the x in his text. It is his then, and losing
    // the keyboard no longer removes it.
    ui.input.lies_behind = false;
    world.StepFor(0.1);
    ui.input.LoseKeyboard();
    EXPECT_EQ(field.Get(), "plan nxx");
    // An arrow plays, too, and writes nothing.
    Press("field");
    ui.input.lies_behind = true;
    Write("n");
    world.StepFor(1);
    EXPECT_TRUE(ui.input.Writes());
    // An arrow that plays ends the writing at the press itself, without waiting for a step or the
    // release.
    ui.input.Feed(KeyEvent{Key::Up});
    EXPECT_FALSE(ui.input.Writes());
    ui.input.Feed(KeyEvent{Key::Up, false});
    // He has sent it, and the field is there for the next message.
    world.StepFor(1);
    // This x is still in doubt when the text is replaced. Settling it afterwards must not touch
    // the new text, which it was never part of.
    Write("x");
    field.Unfocus();
    field.Set("");
    field.Focus();
    ui.input.LoseKeyboard();
    EXPECT_EQ(field.Get(), "");
}

// Two thumbs: one finger at a time pays.
TEST_F(KeysTest, WhatOneFingerHoldsIsForgottenWhenAnotherOneActs) {
    constexpr Vec2 kPay{200, 1000}, kMax{500, 1000}, kSlider{360, 300};
    AddButton("pay", kPay);
    Button& max = AddButton("max", kMax);
    auto& slider = Add<Slider>("slider", kSlider, {600, 80});
    slider.SetSolid(true);
    slider.SetRange(0, 100);
    world.StepFor(1);
    // The order counts: the second way leaves finger 2 down on the slider, and the third goes on
    // with that hold. The wheel, at index 3, is the one that must leave the other finger's hold
    // alone.
    const std::function<void()> ways[] = {
        [&] {
            Finger(2, Kind::Press, kMax);
            Finger(2, Kind::Release, kMax);
        },
        [&] { Finger(2, Kind::Press, kSlider); },
        [&] {  // that has held the slider for long
            Finger(2, Kind::Move, {500, 300});
            Finger(2, Kind::Release, {500, 300});
        },
        [&] {
            ui.input.Feed(PointerEvent{Kind::Wheel, kSlider, 0, {0, 1}});
        },
        [&] {
            ui.input.Feed(KeyEvent{Key::A});
            ui.input.Take(Key::A);
            ui.input.Feed(KeyEvent{Key::A, false});
        },
        [&] {  // and repeats
            // The press has already made "pay" let go, and forgetting the other holds once more
            // must not tell "pay left" twice.
            Finger(2, Kind::Press, kMax);
            ui.input.ForgetOtherHolds(max);
            Finger(2, Kind::Release, {360, 600});
        },
    };
    for (size_t way = 0; way < std::size(ways); ++way) {
        SCOPED_TRACE(way);
        world.StepFor(0.5);
        // Drops what the previous round told, such as the click on "max".
        Heard();
        Finger(1, Kind::Press, kPay);
        ways[way]();
        // "pay" has to leave while finger 1 is still down, and its release afterwards must not
        // click. Heard empties the list here, so the next count sees the release alone.
        EXPECT_EQ(std::ranges::count(Heard(), "pay left"), way == 3 ? 0 : 1);
        Finger(1, Kind::Release, kPay);
        EXPECT_EQ(std::ranges::count(Heard(), "pay"), way == 3 ? 1 : 0) << "a slider takes no wheel";
    }

    // A finger that doesn't hover leaves, too.
    world.StepFor(0.5);
    Finger(1, Kind::Press, {20, 1260});
    Finger(2, Kind::Press, kMax);
    Heard();
    Finger(2, Kind::Move, {500, 700});
    // Both moves are off the button, but leaving is told once, at the first.
    Finger(2, Kind::Move, {500, 600});
    EXPECT_THAT(Heard(), ElementsAre("max left"));
}

}  // namespace
}  // namespace engine
