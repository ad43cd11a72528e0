// Keys as they come from a real keyboard: to whichever window has it.
#include <fmt/format.h>

#include "app/hot_keys.h"
#include "engine/data/text.h"
#include "engine/ui/input_field.h"
#include "engine/ui/ui.h"
#include "pc/window/frame/window_component.h"
#include "tests/harness/playthrough.h"
#include "tests/harness/windows/table_windows.h"

namespace harness {
namespace {

using engine::Key;

struct Stroke {
    Key key;
    std::string letter;
    bool down;
};
std::vector<Stroke> strokes;  // that the next frame takes
bool acts = false;            // the last key that went down did anything but write

void Feed(const Stroke& stroke) {
    engine::UiInput& input = engine::Ui::Get().input;
    if (!stroke.down) return input.Feed(engine::KeyEvent{stroke.key, false});
    engine::World::Get().SetFocused(true);  // it hears of that before any key
    const bool writes = engine::InputField::InUse() || app::HotKeyManager::Instance()->mIsSetting;
    input.Feed(engine::KeyEvent{stroke.key});
    if (!stroke.letter.empty()) input.Feed(engine::TextEvent{stroke.letter});
    acts = !writes && input.WentDown(stroke.key);
}

// As a real window does, it feeds them within its frame.
bool StrikeHere(Key key, std::string letter, bool down) {
    static engine::Ref<engine::Object> keyboard;  // of this world
    if (!keyboard) {
        engine::World& world = engine::World::Get();
        keyboard = world.ServiceRoot().AddChild("keyboard");
        world.In(engine::Phase::Input, [] {
            for (const Stroke& stroke : std::exchange(strokes, {})) Feed(stroke);
        });
    }
    strokes.push_back({key, letter, down});
    return acts = false;
}

// The window that has the keyboard: null is the lobby's, or a phone's. Nothing: another program has it.
using Place = std::optional<std::shared_ptr<TableWindow>>;

Place WhereTheKeyboardIs(Playthrough& play) {
    if (!play.IsPc()) return nullptr;
    for (const auto& window : play.Windows().Living())
        if (window->handle == play.Windows().desktop.foreground) return window;
    const auto lobby = pc::WindowComponent::Instance();
    return lobby && lobby->IsFocus() ? Place(nullptr) : std::nullopt;
}

template <class Function, class... Arguments>
bool In(const Place& place, Function run, Arguments... arguments) {
    if (!place) return false;
    if (!*place) return run(arguments...);
    return (*place)->Lives() && (*place)->Ask(run, arguments...);
}

}  // namespace

bool Playthrough::Strike(Key key, const std::string& letter) {
    const auto strike = [](auto... what) { return StrikeHere(what...); };
    const Place pressed_at = WhereTheKeyboardIs(*this);
    In(pressed_at, strike, key, letter, true);
    Wait(0.06);
    const bool has_acted = In(pressed_at, [] { return acts; });
    In(WhereTheKeyboardIs(*this), strike, key, std::string(), false);
    Wait(0.14);
    return has_acted;
}

void Playthrough::Write(const std::string& text) {
    for (const char32_t character : engine::Characters(text)) {
        std::string letter;
        engine::AppendCharacter(letter, character);
        const Key key = character < 128 ? Key(std::tolower(int(character))) : Key::None;
        const std::string window =
            IsPc() ? Windows().desktop.windows[Windows().desktop.foreground].title : std::string();
        if (Strike(key, letter))
            throw std::runtime_error(fmt::format("the \"{}\" of \"{}\" isn't written, but pressed in \"{}\"",
                                                 letter, text, window));
    }
}

}  // namespace harness
