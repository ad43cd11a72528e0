#include "client/command_line/script.h"

#include <SDL_keyboard.h>
#include <fmt/format.h>

#include <thread>

#include "engine/data/numbers.h"
#include "engine/data/text.h"
#include "engine/input/sdl_events.h"

namespace client {
namespace {

using engine::Key;
using Words = std::vector<std::string>;

// What is expected may still be on its way.
constexpr double kPatience = 5;  // seconds of game time

double Number(const std::string& word) {
    if (const auto number = engine::ReadNumber<double>(word)) return *number;
    throw std::runtime_error(fmt::format("\"{}\" is no number", word));
}

Key KeyNamed(const std::string& name) {
    const Key key = engine::KeyOfSdl(SDL_GetKeyFromName(name.c_str()));
    if (key == Key::None) throw std::runtime_error(fmt::format("there is no key \"{}\"", name));
    return key;
}

void Wait(Stage& stage, double seconds, const std::function<bool()>& over = {}) {
    const double end = stage.world.clock.RealTime() + seconds;
    while (stage.world.clock.RealTime() < end && !(over && over())) {
        stage.frame();
        // Stepped time would outrun what other threads and the sandbox are working on.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

void Expect(Stage& stage, const std::string& what, const std::function<bool()>& there) {
    Wait(stage, kPatience, there);
    if (!there()) throw std::runtime_error(fmt::format("{} isn't shown", what));
}

struct Command {
    std::string_view name;
    size_t words;  // the last one is the rest of the line
    void (*check)(const Words&);
    void (*run)(Stage&, const Words&);
};

const Command kCommands[] = {
    {"wait", 1, [](const Words& w) { Number(w[0]); },
     [](Stage& stage, const Words& w) { Wait(stage, Number(w[0])); }},
    {"press", 1, nullptr, [](Stage& stage, const Words& w) { stage.driver.Press(w[0]); }},
    {"type", 1, nullptr, [](Stage& stage, const Words& w) { stage.driver.Type(w[0]); }},
    {"key", 1, [](const Words& w) { KeyNamed(w[0]); },
     [](Stage& stage, const Words& w) { stage.driver.PressKey(KeyNamed(w[0])); }},
    {"drag", 3, [](const Words& w) { Number(w[1]), Number(w[2]); },
     [](Stage& stage, const Words& w) {
         stage.driver.Drag(w[0], {static_cast<float>(Number(w[1])), static_cast<float>(Number(w[2]))});
     }},
    {"shot", 1, nullptr,
     [](Stage& stage, const Words& w) {
         if (!stage.shot(w[0])) throw std::runtime_error(fmt::format("{} can't be written", w[0]));
     }},
    {"expect text", 1, nullptr,
     [](Stage& stage, const Words& w) {
         Expect(stage, fmt::format("the text \"{}\"", w[0]), [&] { return stage.driver.ShowsText(w[0]); });
     }},
    {"expect screen", 1, nullptr,
     [](Stage& stage, const Words& w) {
         Expect(stage, fmt::format("the screen {}", w[0]), [&] { return ShowsScreen(stage.world, w[0]); });
     }},
};

// The command at the start of the line, which is taken off; past the table's end for none.
size_t TakeCommand(std::string_view& line) {
    for (size_t i = 0; i < std::size(kCommands); ++i) {
        const std::string_view name = kCommands[i].name;
        if (!line.starts_with(name) || (line.size() > name.size() && line[name.size()] != ' ')) continue;
        line = engine::Trim(line.substr(name.size()));
        return i;
    }
    return std::size(kCommands);
}

Words Split(std::string_view line, size_t count) {
    Words words;
    while (words.size() + 1 < count && line.find(' ') != line.npos) {
        words.emplace_back(line.substr(0, line.find(' ')));
        line = engine::Trim(line.substr(line.find(' ')));
    }
    if (!line.empty()) words.emplace_back(line);
    return words;
}

}  // namespace

bool ShowsScreen(const engine::World& world, const std::string& name) {
    const auto shows = [&](engine::Object& object) {
        if (object.Name() == name) return true;
        const auto& all = object.Components();
        return std::any_of(all.begin(), all.end(),
                           [&](const auto& component) { return component->Is(name); });
    };
    const std::vector<engine::Object*> roots = world.Roots();
    return std::any_of(roots.begin(), roots.end(),
                       [&](engine::Object* root) { return root->Walk(shows, false); });
}

Script::Script(std::string_view text, std::string source) : source_(std::move(source)) {
    for (int number = 1; !text.empty(); ++number) {
        const size_t end = std::min(text.find('\n'), text.size());
        std::string_view line = engine::Trim(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
        if (line.empty() || line.front() == '#') continue;

        const std::string whole(line);
        const size_t command = TakeCommand(line);
        if (command == std::size(kCommands)) Fail(number, fmt::format("no command: {}", whole));
        const Words words = Split(line, kCommands[command].words);
        if (words.size() != kCommands[command].words)
            Fail(number, fmt::format("something is missing: {}", whole));
        try {
            if (kCommands[command].check) kCommands[command].check(words);
        } catch (const std::exception& error) {
            Fail(number, error.what());
        }
        steps_.push_back({number, command, words});
    }
}

void Script::Run(Stage& stage) const {
    for (const Step& step : steps_) {
        try {
            kCommands[step.command].run(stage, step.words);
            stage.frame();
        } catch (const std::exception& error) {
            Fail(step.line, error.what());
        }
    }
}

void Script::Fail(int line, const std::string& why) const {
    throw ScriptError(fmt::format("{}:{}: {}", source_, line, why));
}

}  // namespace client
