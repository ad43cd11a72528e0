// The playthrough's scripts and pictures, in the lobby and in its windows.
#include <fmt/format.h>

#include "client/game/language_command.h"
#include "client/game/slot_command.h"
#include "pc/desktop/table_layouts.h"
#include "sandbox/scenario/words.h"
#include "tests/harness/app.h"
#include "tests/harness/browser.h"
#include "tests/harness/log/errors.h"
#include "tests/harness/playthrough.h"
#include "tests/harness/windows/table_windows.h"
#include "tests/harness/windows/window_process.h"

namespace harness {

// Serves both directions. The size travels first, because the receiver must make a picture of that
// size before the pixels can be copied into it. They go as one block from the first row on, 4
// bytes each: 360 by 640 takes 921,600 bytes.
void Carry(Parcel& parcel, engine::Picture& picture) {
    int width = picture.Width(), height = picture.Height();
    parcel(width, height);
    if (!parcel.IsFilling()) picture = engine::Picture(width, height);
    parcel.Bytes(picture.Row(0), sizeof(uint32_t) * width * height);
}

namespace {

using client::Stage;
using Words = client::ScriptCommand::Words;

// These are the same whichever window is addressed.
constexpr std::string_view kOfTheWhole[] = {"wait", "patience", "shot"};

// In a window. While the command waits, the test's process shows the frames of all.
void RunCommand(size_t index, const Words& words, double patience) {
    // Runs in the window's process, where a function of the test's process can't be called. So the
    // command comes as its index in CommonCommands(), which both processes must list in the same
    // order.
    App& app = WindowProcess::Get().GetApp();
    // A window can't step the common clock itself. It asks the test's process, which is waiting
    // for this very command, to run a whole frame.
    const auto frame = [] { TestProcess().Ask([] { Playthrough::Current().Frame(); }); };
    Stage stage{app.world, app.screen, frame, {}, patience};
    client::CommonCommands()[index].run(stage, words);
}

engine::Picture PictureOf(TableWindow& window) {
    return window.Ask([] { return WindowProcess::Get().GetApp().Picture(); });
}

int Count(const std::string& word) { return static_cast<int>(client::ScriptNumber(word)); }

}  // namespace

bool Playthrough::Sees(const std::string& name) {
    // Captures nothing and takes the name as an argument, as it may run in another process, where
    // a reference to this one's memory would mean nothing. A window that has closed sees nothing.
    const auto sees = [](const std::string& widget) { return client::FindInSight(widget) != nullptr; };
    return addressed_ ? addressed_->Lives() && addressed_->Ask(sees, name) : sees(name);
}

void Playthrough::Press(const std::string& name, double patience) {
    // As a script, so that it goes to the addressed window like any other command.
    Do(fmt::format("press {}", name), "Press", patience);
}

void Playthrough::Do(const std::string& lines, const std::string& source, double patience) {
    // A stage doesn't outlive its app, so what follows a restart is a script of its own.
    constexpr std::string_view kRestart = "\nrestart\n";
    const size_t restart = lines.find(kRestart);
    // Without a restart the position is npos, and this is the whole script.
    const std::string before = lines.substr(0, restart);
    // Of the picture's file only the stem counts, since Shot chooses folder and ending itself.
    // Sight goes through Sees, and so follows the addressed window.
    Stage stage{Client(),
                Screen(),
                [this] { Frame(); },
                [this](const std::filesystem::path& file) { return exists(Shot(file.stem())); },
                patience,
                [this](const std::string& name) { return Sees(name); }};
    std::vector<client::ScriptCommand> commands = OwnCommands();
    if (IsPc()) std::ranges::move(WindowCommands(), std::back_inserter(commands));
    client::Script(before, source, std::move(commands)).Run(stage);
    if (restart == lines.npos) return;
    Restart();
    const std::string keeps_line_numbers(std::ranges::count(before, '\n') + 2, '\n');
    Do(keeps_line_numbers + lines.substr(restart + kRestart.size()), source);
}

std::vector<client::ScriptCommand> Playthrough::OwnCommands() {
    // Reads the action and drops it, so the words are checked without a change to the sandbox.
    const auto check_scenario = [](const Words& words) {
        sandbox::Arguments arguments(words[0]);
        sandbox::ReadAction(arguments);
    };
    return {
        {"enter lobby", 0, [this](Stage&, const Words&) { EnterLobby(); }},
        {"sandbox", 1, [this](Stage&, const Words& w) { Scenario(w[0]); }, check_scenario},
        {"expect balance", 0,
         [this](Stage& stage, const Words&) {
             // Client and server may differ while a message is under way, so only a difference
             // that outlasts the patience counts. The text is made anew after the wait and tells
             // the latest amounts.
             if (!stage.Wait(stage.patience, [this] { return BalanceDifference().empty(); }))
                 throw std::runtime_error(BalanceDifference());
         }},
        {"write", 1, [this](Stage&, const Words& w) { Write(w[0]); }},
        {"strike", 1, [this](Stage&, const Words& w) { Strike(client::KeyNamed(w[0])); },
         [](const Words& w) { client::KeyNamed(w[0]); }},
        {"open browser", 0, [this](Stage&, const Words&) { OpenBrowser(); }},
        {"follow", 1,
         [this](Stage& stage, const Words& w) {
             // Opens the browser if nothing has yet; from then on web pages go there.
             if (!stage.Wait(stage.patience, [&] { return OpenBrowser().Shows(w[0]); }))
                 throw std::runtime_error("the browser shows no " + w[0]);
             OpenBrowser().Follow(w[0]);
         }},
        {"screen", 1,
         [](Stage& stage, const Words& w) {
             if (!stage.world.LoadScene(w[0])) throw std::runtime_error("there is no screen " + w[0]);
         }},
        client::SlotCommand(),
        client::LanguageCommand(),  // in the lobby, which tells its windows
        {"allow error", 1, [](Stage&, const Words& w) { AllowError(w[0]); }},
        {"expect error", 1, [](Stage&, const Words& w) { ExpectError(w[0]); }},
    };
}

std::vector<client::ScriptCommand> Playthrough::WindowCommands() {
    const auto check_count = [](const Words& w) { Count(w[0]); };
    std::vector<client::ScriptCommand> commands{
        {"window lobby", 0, [this](Stage&, const Words&) { GoToLobby(); }},
        {"window front", 0, [this](Stage&, const Words&) { StayInFront(); }},
        {"window", 1,
         [this](Stage& stage, const Words& w) {
             // The answer isn't needed: if the window is still missing, GoToWindow throws and says
             // how many are open.
             stage.Wait(stage.patience, [&] { return WindowCount() >= Count(w[0]); });
             GoToWindow(Count(w[0]));
         },
         check_count},
        {"expect windows", 1,
         [this](Stage& stage, const Words& w) {
             if (!stage.Wait(stage.patience, [&] { return WindowCount() == Count(w[0]); }))
                 throw std::runtime_error(fmt::format("{} windows are open, not {}", WindowCount(), w[0]));
         },
         check_count},
        {"close window", 0,
         [this](Stage&, const Words&) {
             if (!addressed_) return GetApp().PressClose();
             addressed_->Ask([] { WindowProcess::Get().GetApp().PressClose(); });
         }},
        {"kill window", 0,
         [this](Stage&, const Words&) {
             if (!addressed_) throw std::runtime_error("the lobby is the test's own process");
             Windows().Kill(*addressed_);
         }},
        {"save layout", 1,
         [](Stage&, const Words& w) {
             // Scripts count layouts from 1, the function from 0: "save layout 2" gives it index 1
             // and the name "2".
             if (!pc::GlobalFunctionPC::SaveTableLayout(Count(w[0]) - 1, w[0], false))
                 throw std::runtime_error("the layout isn't saved");
         },
         check_count},
        {"shot desktop", 1, [this](Stage&, const Words& w) { ShotOfDesktop(w[0]); }},
    };
    const std::vector<client::ScriptCommand> common = client::CommonCommands();
    for (size_t index = 0; index < common.size(); ++index) {
        if (std::ranges::count(kOfTheWhole, common[index].name) > 0) continue;
        // A copy keeps the command's name and the rest of its entry; only what it runs is
        // replaced.
        commands.emplace_back(common[index]).run = [this, index, here = common[index].run](Stage& stage,
                                                                                           const Words& w) {
            // Asked when the command runs, not when the list is made, because an earlier line of
            // the same script may have changed the window.
            if (!addressed_) return here(stage, w);
            // Everything the other process needs goes as an argument. `here` stays behind, being a
            // function of this process.
            addressed_->Ask([](auto... command) { RunCommand(command...); }, index, w, stage.patience);
        };
    }
    return commands;
}

std::filesystem::path Playthrough::PictureFolder() const {
    // Two levels up from the program: build/tests/some_test gives build/screenshots/NAME.
    return pc::OwnProgram().parent_path().parent_path() / "screenshots" / name_;
}

std::filesystem::path Playthrough::Save(const engine::Picture& picture, const std::string& name) const {
    const std::filesystem::path file = PictureFolder() / (name + ".png");
    create_directories(file.parent_path());
    if (!picture.SavePng(file)) throw std::runtime_error(file.string() + " can't be written");
    return file;
}

std::filesystem::path Playthrough::Shot(const std::string& name) {
    // If the addressed window has closed, this is the lobby's picture.
    return Save(addressed_ && addressed_->Lives() ? PictureOf(*addressed_) : GetApp().Picture(), name);
}

std::filesystem::path Playthrough::ShotOfWindows(const std::string& name) {
    constexpr int kWidth = 360, kHeight = 640;
    // Without a table the row would be 0 pixels wide. Three tables make it 1080 by 640.
    if (WindowCount() == 0) return Shot(name);
    engine::Picture row(WindowCount() * kWidth, kHeight);
    for (int number = 1; number <= WindowCount(); ++number)
        row.Paste(PictureOf(*Window(number)).Resampled(kWidth, kHeight), (number - 1) * kWidth, 0);
    return Save(row, name);
}

std::filesystem::path Playthrough::ShotOfDesktop(const std::string& name) {
    constexpr uint32_t kWallpaper = 0xff5a4634;
    const pc::MadeUpDesktop& desktop = Windows().desktop;
    const pc::RECT monitor = desktop.monitors.front().rcMonitor;
    engine::Picture whole(monitor.Width(), monitor.Height());
    std::fill_n(whole.Row(0), whole.Width() * whole.Height(), kWallpaper);
    const auto living = Windows().Living();
    // From the bottom of the stack to the top, so that each window covers those below it. A handle
    // that belongs to no table is the lobby's.
    for (const pc::WindowHandle handle : desktop.stack) {
        if (desktop.IsMinimized(handle)) continue;
        const auto window = std::ranges::find(living, handle, &TableWindow::handle);
        const pc::RECT place = desktop.windows.at(handle).rect;
        whole.Paste(window == living.end() ? GetApp().Picture() : PictureOf(**window), place.Left, place.Top);
    }
    return Save(whole, name);
}

}  // namespace harness
