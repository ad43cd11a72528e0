/*
 * Types keys through a Composer with a scripted input method behind it, and checks which text
 * reaches the field and which keys still count as hot keys. Each key is first judged by the
 * composer; its SDL event goes on to the input only if the composer hasn't taken it. The script in
 * method.takes decides on a key and reports text through method.listener, either as composed,
 * which may still change, or as typed, which is final. Feed and Type call Follow, by which the
 * composer learns of a new field or focus. A test that checks Begun right after such a change
 * calls it itself.
 */
#include "engine/input/composer.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/input/sdl_events.h"
#include "engine/platform/scripted.h"
#include "engine/ui/input_field.h"
#include "engine/ui/testing.h"

namespace engine {
namespace {

class ComposerTest : public testing::Test, protected TestScreen {
protected:
    ComposerTest() {
        // Writes 아 by D and K, and hands all other keys back.
        method.takes = [this](const InputMethod::Key& key) {
            const bool taken = key.symbol == 'd' || key.symbol == 'k';
            // Any key but K ends what is being composed: in "dk1" the 아 is typed before the 1 is
            // handed back. The exchange empties composed first, so the same text can't be typed
            // twice.
            if (key.symbol != 'k' && !method.composed.empty())
                method.listener.typed(std::exchange(method.composed, {}));
            if (taken) method.composed = key.symbol == 'd' ? "ㅇ" : "아";
            if (taken) method.listener.composed({method.composed, 1});
            return taken;
        };
    }

    InputField& AddField(const char* name, float y) {
        Object& object = canvas.AddChild(name);
        object.SetSize({400, 72});
        object.SetAnchoredPosition({0, y});
        return object.Add<InputField>();
    }

    // As a window on X11 hands over what SDL says of a key.
    void Feed(uint32_t type, char letter) {
        // The composer has to know the present field before it judges a key for it.
        composer.Follow();
        if (type != SDL_TEXTINPUT)
            composer.Judge(InputMethod::Key{.symbol = uint32_t(letter), .down = type == SDL_KEYDOWN});
        // All zero, so the one letter put into text.text below is already a terminated string.
        SDL_Event event{};
        event.type = type;
        if (type == SDL_TEXTINPUT)
            event.text.text[0] = letter;
        else
            event.key.keysym.sym = letter;
        if (!composer.HasTaken(event)) FeedSdlEvent(ui.input, event, {720, 1280}, 1);
    }
    void Type(std::string_view letters) {
        for (const char letter : letters) {
            Feed(SDL_KEYDOWN, letter);
            // Control characters such as \b write nothing, so they go down and up without a text
            // event.
            if (letter >= ' ') Feed(SDL_TEXTINPUT, letter);
            Feed(SDL_KEYUP, letter);
        }
        composer.Follow();
    }

    ScriptedInputMethod method;
    bool has_keyboard = true;
    // Declared last and so destroyed first, while the method and has_keyboard, which its function
    // reads, still exist.
    Composer composer{ui.input, [this] { return has_keyboard; }};
};

TEST_F(ComposerTest, WhatIsComposedStandsBeforeTheNextKey) {
    InputField& field = AddField("field", 0);
    Press("field");
    Type("dkdk 1dk?");
    EXPECT_EQ(field.Get(), "아아 1아?");
    // The first \b ends the composing of 아 and then deletes it, the second deletes the question
    // mark.
    Type("dk\b\b");
    EXPECT_EQ(field.Get(), "아아 1아");
    EXPECT_EQ(method.restarts, 0);

    method.takes = {};  // it hangs, or has ended
    // No script is left that would type this 가, so the composer itself has to put it before the
    // exclamation mark, and restart the method once.
    method.listener.composed({"가", 1});
    Type("!");
    EXPECT_EQ(field.Get(), "아아 1아가!");
    EXPECT_EQ(method.restarts, 1);
}

TEST_F(ComposerTest, OnlyTheFieldInUseHasTheInputMethod) {
    InputField &field = AddField("field", 0), &next = AddField("next", 200);
    Type("d");
    EXPECT_FALSE(method.Begun()) << "D is a hot key here";
    Press("field");
    Type("dk");
    world.Step(1);  // no double click
    // A press in the same field ends the composing too. The first 아 stays, and the next D and K
    // write a second one.
    Press("field");
    composer.Follow();
    EXPECT_EQ(method.restarts, 1) << "he goes on elsewhere in the same field";
    Type("dk");
    // Leaving the field keeps its unfinished 아; the ㅇ after it belongs to the next field alone.
    Press("next");
    Type("d");
    EXPECT_EQ(field.Get() + "|" + next.Get(), "아아|ㅇ");

    has_keyboard = false;  // another window has it, and the input method knows that first
    // This empty text comes while the world still believes it has the focus. It must not wipe out
    // the ㅇ, which is still expected below.
    method.listener.composed({});
    world.SetFocused(false);
    composer.Follow();
    EXPECT_FALSE(method.Begun() || next.Composing());
    EXPECT_EQ(next.Get(), "ㅇ");
    world.SetFocused(true);
    composer.Follow();
    EXPECT_TRUE(method.Begun());
    next.GetObject().Destroy();
    composer.Follow();
    EXPECT_FALSE(method.Begun());

    // Fields of these kinds get no input method, even if the kind changes while the field is in
    // use.
    for (const auto kind : {InputField::Kind::Number, InputField::Kind::Masked, InputField::Kind::Unmasked}) {
        Press("field");
        field.SetKind(kind);
        composer.Follow();
        EXPECT_FALSE(method.Begun());
    }
}

TEST_F(ComposerTest, NothingIsLostWhileKeysDontCount) {
    const InputField& field = AddField("field", 0);
    Press("field");
    Type("dk");
    // The script composes 아 from K alone, so the second 아 would come even if D had not been seen.
    // What counts is that the first one isn't lost.
    ui.input.takes_keys = false;
    Type("d");
    ui.input.takes_keys = true;
    Type("k");
    EXPECT_EQ(field.Get(), "아아");
}

// His turn may take the field away while he holds the key. X would check.
TEST_F(ComposerTest, ATakenKeyIsNoHotKeyOnceItIsLetGo) {
    InputField& field = AddField("field", 0);
    Press("field");
    Feed(SDL_KEYDOWN, 'k');
    // The field that the key went to is gone before the key comes up. The key up must not reach
    // the hot keys without its key down.
    field.Hide();
    Feed(SDL_KEYUP, 'k');
    EXPECT_FALSE(ui.input.WentDown(Key('k')) || ui.input.WentUp(Key('k')) || ui.input.Held(Key('k')));
    EXPECT_EQ(field.Get(), "아");
}

// X writes "ㅌ", and Chinese words are chosen by their numbers. Another window has come in front, which has a
// use for X alone.
TEST_F(ComposerTest, AHotKeyIsKnownWhateverItWrites) {
    InputField& field = AddField("field", 0);
    ui.input.Plays = [](Key key) { return key == Key::X; };
    method.takes = [this](const InputMethod::Key& key) {
        if (!key.down) return false;
        // Choosing by number: 1 turns the composed "ni" into a final 你.
        if (key.symbol == '1') return method.listener.typed("你"), true;
        method.listener.composed({key.symbol == 'x' ? "ㅌ" : "ni", 1});
        return true;
    };
    for (const auto& [typed, text] : {std::pair("x", "gg"), {"n1", "gg你"}}) {
        SCOPED_TRACE(typed);
        field.Set("gg");
        // In front only for the press, which brings the field into use, and behind again before
        // the typing.
        ui.input.lies_behind = false;
        Press("field");
        ui.input.lies_behind = true;
        for (const char* letter = typed; *letter; ++letter) {
            world.StepFor(1);
            Type(std::string_view(letter, 1));
        }
        // Until the keyboard is lost, even the ㅌ of the hot key X shows in the field. Then it is
        // withdrawn and "gg" remains, while 你, written by keys without such a use, stays.
        EXPECT_NE(field.Get(), "gg");
        ui.input.LoseKeyboard();
        EXPECT_EQ(field.Get(), text);
    }
}

}  // namespace
}  // namespace engine
