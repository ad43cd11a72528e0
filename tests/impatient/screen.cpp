/*
 * Looks at the client as a simulated player would, presses its buttons, and writes the acts down
 * as a script that can be played again. A look runs directly in the lobby or through Ask inside a
 * table window. Acts go through Do, which first writes out the time waited since the last line,
 * then appends the new lines and plays them. Press builds on that: it addresses the button's
 * window, notes the words around the button and then tries it.
 */
#include "tests/impatient/screen.h"

#include <fmt/format.h>

#include "client/command_line/sight.h"
#include "engine/content/terms.h"
#include "engine/ui/text.h"
#include "engine/ui/ui.h"
#include "sandbox/server/world.h"
#include "tests/harness/playthrough.h"
#include "tests/harness/windows/table_windows.h"
#include "ui/popup/base_popup.h"

namespace impatient {
namespace {

// Stands in the script's header and is passed to play_.Do as well, so that a replay is as patient
// as the first play.
constexpr double kScriptPatience = 240;

bool IsOffered(const std::string& name) {
    const engine::Object* object = client::FindInSight(name);
    return object && client::CanBePressed(*object) && engine::Ui::Get().input.Ready(*object);
}

// "@winners_more_failed" is looked up as the text of the term winners_more_failed; other names are
// looked up as widgets.
bool IsInSight(const std::string& name) {
    return name.starts_with('@') ? client::SeesText(engine::Terms::Text(name.substr(1)))
                                 : client::FindInSight(name) != nullptr;
}

// What the box or popup around it says, for whoever reads the steps.
std::string WordsAround(const std::string& button) {
    const engine::Object* object = client::FindInSight(button);
    const auto popup = object ? object->GetAbove<ui::BasePopupMonoBehaviour>() : nullptr;
    std::string words;
    if (popup)
        popup->GetObject().Walk(
            [&words](engine::Object& part) {
                if (const auto text = part.Get<engine::Text>()) words += text->Get() + " ";
                return false;
            },
            false);
    // Note puts one "# " before the words, so a line break within them would leave the rest
    // standing in the script as a command.
    std::ranges::replace(words, '\n', ' ');
    return words;
}

}  // namespace

Screen::Screen(harness::Playthrough& play, uint64_t seed)
    : play_(play), news_(play), script_(fmt::format("# seed {}\npatience {}\n", seed, kScriptPatience)) {}

bool Screen::Offers(const Button& button) const {
    const auto offers = [](const std::string& name) { return IsOffered(name); };
    if (button.name.empty()) return false;
    return button.window ? button.window->Ask(offers, button.name) : offers(button.name);
}

// Names are the outer loop, so they outrank windows: of {"a", "b"}, a "b" in the second window
// wins over an "a" in the lobby. A null entry in windows means the lobby.
std::optional<Button> Screen::Nearest(const std::vector<std::string>& way,
                                      const std::shared_ptr<harness::TableWindow>& there) const {
    std::vector<std::shared_ptr<harness::TableWindow>> windows{there};
    if (play_.IsPc() && !there) std::ranges::copy(play_.Windows().Living(), std::back_inserter(windows));
    for (auto name = way.rbegin(); name != way.rend(); ++name)
        for (const auto& window : windows)
            if (const Button button{*name, window}; Offers(button)) return button;
    return std::nullopt;
}

bool Screen::Shows(const std::string& name) const {
    const auto sees = [](const std::string& what) { return IsInSight(what); };
    return sees(name) ||
           (play_.IsPc() && std::ranges::any_of(play_.Windows().Living(),
                                                [&](const auto& window) { return window->Ask(sees, name); }));
}

void Screen::Press(const Button& button) {
    if (play_.IsPc() && button.window != play_.Addressed()) {
        const auto living = play_.Windows().Living();
        // Windows are numbered from one in the order of Living(), so the third is "window 3".
        const auto number = std::ranges::find(living, button.window) - living.begin() + 1;
        Do(button.window ? fmt::format("window {}", number) : "window lobby");
    }
    const auto words = [](const std::string& name) { return WordsAround(name); };
    if (button.name.starts_with("btn_"))
        Note(button.window ? button.window->Ask(words, button.name) : words(button.name));
    news_.Begin();
    Do("try " + button.name);
}

// Writes no line yet: three waits of 0.5 become one "wait 1.5" before the next act.
void Screen::Wait(double seconds) {
    waited_ += seconds;
    play_.Wait(seconds);
    news_.Look();
}

void Screen::Do(const std::string& lines) {
    if (waited_ > 0) {
        script_ += fmt::format("wait {:.1f}\n", std::exchange(waited_, 0));
        play_.Frame();  // as after each line
    }
    script_ += lines + '\n';
    play_.Do(lines, "an impatient player", kScriptPatience);
    // The act may have closed the window it was played in. The way back to the lobby goes into the
    // script too, so that a replay addresses the same place.
    if (play_.Addressed() && !play_.Addressed()->Lives()) {
        script_ += "window lobby\n";
        play_.Do("window lobby", "an impatient player");
    }
}

double Screen::Now() const { return double(play_.Sandbox().clock.Now().count()) / 1000; }

}  // namespace impatient
