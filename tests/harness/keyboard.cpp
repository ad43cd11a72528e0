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

// Both run in the window that has the keyboard. The first one answers whether the key does anything but
// write.
bool PressHere(Key key, std::string letter) {
    engine::World::Get().SetFocused(true);  // it hears of that before any key
    engine::UiInput& input = engine::Ui::Get().input;
    const bool writes = engine::InputField::InUse() || app::HotKeyManager::Instance()->mIsSetting;
    input.Feed(engine::KeyEvent{key});
    if (!letter.empty()) input.Feed(engine::TextEvent{letter});
    return !writes && input.WentDown(key);
}

bool LetGoHere(Key key, std::string) {
    engine::Ui::Get().input.Feed(engine::KeyEvent{key, false});
    return false;
}

template <class Act>
bool WhereTheKeyboardIs(Playthrough& play, Act act, Key key, const std::string& letter) {
    if (!play.IsPc()) return act(key, letter);
    for (const auto& window : play.Windows().Living())
        if (window->handle == play.Windows().desktop.foreground) return window->Ask(act, key, letter);
    const auto lobby = pc::WindowComponent::Instance();
    return lobby && lobby->IsFocus() && act(key, letter);  // else another program has it
}

}  // namespace

bool Playthrough::Strike(Key key, const std::string& letter) {
    const auto press = [](auto... what) { return PressHere(what...); };
    const auto let_go = [](auto... what) { return LetGoHere(what...); };
    const bool acts = WhereTheKeyboardIs(*this, press, key, letter);
    Wait(0.06);
    WhereTheKeyboardIs(*this, let_go, key, letter);
    Wait(0.14);
    return acts;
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
