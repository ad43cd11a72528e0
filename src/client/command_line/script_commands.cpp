/*
 * Builds the table of commands that scripts share, with the helpers behind it. Rows with numbers
 * or key names carry a check that runs while the script is read; the rest can fail only when their
 * turn comes. Presses and expectations ask again frame by frame through Stage::Wait until the
 * stage's patience ends, while "tap" and "swipe" feed pointer events at pixels at once, whatever
 * lies there. A command reports failure by throwing, and Script adds the line.
 */
#include <SDL_keyboard.h>
#include <fmt/format.h>

#include "client/command_line/script.h"
#include "client/command_line/sight.h"
#include "engine/content/terms.h"
#include "engine/input/sdl_events.h"

namespace client {
namespace {

using engine::Key;
using engine::Vec2;
using Words = ScriptCommand::Words;
using Pointer = engine::PointerEvent::Kind;

// "@common_ok" stands for that term's text.
std::string TextMeant(const std::string& text) {
    // Looked up when a command compares, not when the script is read, so a waiting expectation
    // asks for the term anew at each try.
    return text.starts_with('@') ? engine::Terms::Text(text.substr(1)) : text;
}

Vec2 Pair(const Words& words, size_t first) {
    return {static_cast<float>(ScriptNumber(words[first])),
            static_cast<float>(ScriptNumber(words[first + 1]))};
}

// A check for the words from this one on: "drag" begins at 1 to leave out the widget's name. Only
// the throw of ScriptNumber matters, its result is dropped. Read has compared the number of words
// before, so first lies within them.
auto NumbersFrom(size_t first) {
    return [first](const Words& words) { std::for_each(words.begin() + first, words.end(), ScriptNumber); };
}

void Feed(Pointer kind, Vec2 pixel) { engine::Ui::Get().input.Feed({.kind = kind, .position = pixel}); }

// Both events are fed in one go, with no frame between them.
void Tap(Vec2 pixel) {
    Feed(Pointer::Press, pixel);
    Feed(Pointer::Release, pixel);
}

void Swipe(Vec2 from, Vec2 to) {
    constexpr int kSteps = 4;
    Feed(Pointer::Press, from);
    // From 0 to 100 the moves go to 25, 50, 75 and 100, so the pointer is already at its goal when
    // it is released.
    for (int step = 1; step <= kSteps; ++step)
        Feed(Pointer::Move, from + (to - from) * (1.f * step / kSteps));
    Feed(Pointer::Release, to);
}

// Feeds nothing unless the widget is in sight, can be pressed and is ready, so it may be asked
// again each frame. Press does that until it succeeds; "try" asks once and ignores the answer.
bool TryPress(const std::string& name) {
    const engine::Object* object = FindInSight(name);
    if (!object || !CanBePressed(*object) || !engine::Ui::Get().input.Ready(*object)) return false;
    Tap(PixelOf(*object));
    return true;
}

// Once the patience has run out, the rest only finds the reason. A widget that could be pressed
// was never ready in time; otherwise the driver's own press is asked for its error, and the last
// line covers the case that it raises none. So a late press still fails the script.
void Press(Stage& stage, const Words& words) {
    if (stage.Wait(stage.patience, [&] { return TryPress(words[0]); })) return;
    if (const engine::Object* object = FindInSight(words[0]); object && CanBePressed(*object))
        throw std::runtime_error(words[0] + " never lies there long enough for a player to press it");
    stage.driver.Press(words[0]);  // throws what is in the way
    throw std::runtime_error(words[0] + " takes no input, or is invisible");
}

void ExpectIn(Stage& stage, const Words& words) {
    // A widget out of sight counts as empty text, and that is also what the error then quotes. The
    // wanted words may stand anywhere within the widget's text.
    const auto text = [&] { return stage.driver.Shows(words[0]) ? stage.driver.TextOf(words[0]) : ""; };
    if (stage.Wait(stage.patience, [&] { return text().find(TextMeant(words[1])) != std::string::npos; }))
        return;
    throw std::runtime_error(
        fmt::format("{} says \"{}\", not \"{}\"", words[0], text(), TextMeant(words[1])));
}

// Waits until the thing is there, or until it has gone.
ScriptCommand Expect(std::string_view name, bool wanted, const char* what,
                     bool (*there)(Stage&, const std::string&)) {
    // Captured by value, because the row is used long after this call has returned.
    return {name, 1, [=](Stage& stage, const Words& words) {
                // When the thing is wanted gone, this succeeds at once if it hasn't appeared yet;
                // to see it come and go, expect it first.
                if (stage.Wait(stage.patience, [&] { return there(stage, words[0]) == wanted; })) return;
                throw std::runtime_error(
                    fmt::format("the {} \"{}\" {} shown", what, words[0], wanted ? "isn't" : "is still"));
            }};
}

bool Text(Stage&, const std::string& text) { return SeesText(TextMeant(text)); }
bool Widget(Stage&, const std::string& name) { return FindInSight(name) != nullptr; }
bool Screen(Stage& stage, const std::string& name) { return ShowsScreen(stage.world, name); }

}  // namespace

// Also serves as the check of "key", so a name that gives no key stops the script before its first
// step.
Key KeyNamed(const std::string& name) {
    const Key key = engine::KeyOfSdl(SDL_GetKeyFromName(name.c_str()));
    if (key == Key::None) throw std::runtime_error(fmt::format("there is no key \"{}\"", name));
    return key;
}

// Read takes the first row whose whole name begins the line. No name here is the beginning of
// another, so their order is free; a bare "expect" put before the longer ones would take their
// lines. "patience" changes the stage itself and so holds for the commands after it.
std::vector<ScriptCommand> CommonCommands() {
    return {
        {"wait", 1, [](Stage& stage, const Words& w) { stage.Wait(ScriptNumber(w[0])); }, NumbersFrom(0)},
        {"patience", 1, [](Stage& stage, const Words& w) { stage.patience = ScriptNumber(w[0]); },
         NumbersFrom(0)},
        {"press", 1, Press},
        {"try", 1, [](Stage&, const Words& w) { TryPress(w[0]); }},
        {"type", 1, [](Stage& stage, const Words& w) { stage.driver.Type(w[0]); }},
        {"key", 1, [](Stage& stage, const Words& w) { stage.driver.PressKey(KeyNamed(w[0])); },
         [](const Words& w) { KeyNamed(w[0]); }},
        {"drag", 3, [](Stage& stage, const Words& w) { stage.driver.Drag(w[0], Pair(w, 1)); },
         NumbersFrom(1)},
        {"tap", 2, [](Stage&, const Words& w) { Tap(Pair(w, 0)); }, NumbersFrom(0)},
        {"swipe", 4, [](Stage&, const Words& w) { Swipe(Pair(w, 0), Pair(w, 2)); }, NumbersFrom(0)},
        {"shot", 1,
         [](Stage& stage, const Words& w) {
             // The callback answers with false rather than throwing, so the failure is turned into
             // an error here.
             if (!stage.shot(w[0])) throw std::runtime_error(w[0] + " can't be written");
         }},
        {"say", 1,
         [](Stage&, const Words& w) {
             fmt::print("{}\n", w[0]);
             // Output to a pipe or file is buffered; flushing lets a reader see the line while the
             // script still runs.
             std::fflush(stdout);
         }},
        {"pause", 0, [](Stage& stage, const Words&) { stage.world.Suspend(); }},
        {"resume", 0, [](Stage& stage, const Words&) { stage.world.Resume(); }},
        Expect("expect text", true, "text", Text),
        Expect("expect widget", true, "widget", Widget),
        Expect("expect screen", true, "screen", Screen),
        Expect("expect no text", false, "text", Text),
        Expect("expect no widget", false, "widget", Widget),
        Expect("expect no screen", false, "screen", Screen),
        {"expect in", 2, ExpectIn},
    };
}

}  // namespace client
