#include "tests/harness/playthrough.h"

#include <asio/io_context.hpp>

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "client/game/game.h"
#include "engine/base/files.h"
#include "engine/content/background.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"
#include "engine/data/random.h"
#include "engine/draw/canvas.h"
#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "net/transport/in_process_links.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/server.h"
#include "sandbox/server/visitor.h"
#include "tests/harness/log/errors.h"
#include "tests/harness/sandbox_http.h"

namespace harness {
namespace {

using Words = client::ScriptCommand::Words;

constexpr int64_t kStartUtc = 1'781'092'800;  // 10 June 2026, at noon
constexpr engine::Vec2 kPhone{720, 1280};

// The buttons between the start and the home page, the nearest to the player first.
constexpr const char* kLeadOn[] = {"btn_DualType_Right", "btn_single", "_goGuestButton"};
constexpr const char* kOnHomePage = "enterGameButton";

bool IsOffered(const char* name) {
    const engine::Object* object = client::FindInSight(name);
    return object && client::CanBePressed(*object);
}

// An empty data folder. The preferences keep to the folder in which they were first used, so there is one for
// all runs of a process.
struct NewPhone {
    NewPhone() {
        static const engine::TempFolder folder;
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        std::filesystem::remove_all(engine::DataFolder());
        engine::StoredPreferences().DeleteAll();
        engine::Terms::SetLanguage("EN");
        engine::KeepBackgroundOnMain(true);
    }
    ~NewPhone() { engine::KeepBackgroundOnMain(false); }

    engine::ScriptedDevice device;
    engine::ScriptedKeyStore key_store;
    engine::ScriptedBrowser browser;
    engine::ScriptedClipboard clipboard;
    engine::ScriptedGallery gallery;
    engine::ScriptedNotifications notifications;
    engine::ScriptedProcesses processes;
    client::PagesUnseen pages;
};

}  // namespace

// What outlasts a restart of the app.
struct Playthrough::Surroundings {
    explicit Surroundings(uint64_t seed) : server(io, {.seed = seed, .start_utc = kStartUtc}) {}

    int64_t UtcTicks() const {
        constexpr int64_t kTicksPerMillisecond = 10'000;
        return engine::TicksSinceYear1(engine::FromUnixSeconds(kStartUtc)) +
               server.world.clock.Now().count() * kTicksPerMillisecond;
    }

    NewPhone phone;
    asio::io_context io{1};
    sandbox::Server server;
    transport::InProcessLinks links{
        [this](int port) { return port == server.links.port() ? server.links.ConnectInProcess() : -1; }};
};

struct Playthrough::App {
    explicit App(Surroundings& around) : http(around.server) {
        world.clock.SetUtcTicks(around.UtcTicks());
        world.SetScreenSize(kPhone);
        app::GameConfig::Current() = app::GameConfig();
        game.emplace(around.server.WebAddress().substr(std::strlen("http://")));
        world.LoadScene(client::Game::kFirstScene);
    }
    ~App() {
        world.Quit();
        engine::DrainMainQueue();  // or the next run would begin with this one's leftovers
    }

    SandboxHttp http;
    engine::World world;
    engine::Ui ui{world};
    engine::UiDriver screen{world, ui};
    std::optional<client::Game> game;
};

Playthrough::Playthrough(std::string name, uint64_t seed)
    : name_(std::move(name)), around_(std::make_unique<Surroundings>(seed)) {
    engine::SeedRandom(seed);
    app_ = std::make_unique<App>(*around_);
}

Playthrough::~Playthrough() = default;

void Playthrough::Restart() {
    app_.reset();
    Exchange();
    app_ = std::make_unique<App>(*around_);
}

void Playthrough::Exchange() {
    for (size_t steps = 1; steps > 0; steps += around_->io.poll())
        run_client([&] { steps = around_->links.Poll(); });
}

void Playthrough::Frame() {
    sandbox::Clock& clock = Sandbox().clock;
    // Its clock counts whole milliseconds.
    const auto after = [](int64_t frames) {
        return sandbox::Clock::Duration(frames * 1000 / kFramesPerSecond);
    };
    clock.Step(after(frames_ + 1) - after(frames_));
    ++frames_;
    Exchange();
    run_client([this] { app_->world.Step(1.0 / kFramesPerSecond, around_->UtcTicks()); });
    Exchange();
    for (const sandbox::Visitor* visitor : Sandbox().visitors)
        if (visitor->user()) player_ = visitor->user()->number;
    if (after_each_frame) after_each_frame();
}

void Playthrough::Wait(double seconds) {
    Until([] { return false; }, seconds);
}

bool Playthrough::Until(const std::function<bool()>& holds, double seconds) {
    for (const int64_t end = frames_ + std::lround(seconds * kFramesPerSecond); !holds(); Frame())
        if (frames_ >= end) return false;
    return true;
}

void Playthrough::EnterLobby() {
    constexpr int kMostRounds = 120, kQuietRounds = 4;  // of half a second; a greeting may come late
    for (int round = 0, quiet = 0; round < kMostRounds; ++round) {
        Wait(0.5);
        quiet = IsOffered(kOnHomePage) ? quiet + 1 : 0;
        if (quiet == kQuietRounds) return;
        const auto button = std::ranges::find_if(kLeadOn, IsOffered);
        if (button != std::end(kLeadOn)) Press(*button);
    }
    throw std::runtime_error("the lobby isn't reached: see " + Shot("no-lobby").string());
}

void Playthrough::Press(const std::string& name, double patience) {
    client::Stage stage{Client(), Screen(), [this] { Frame(); }, {}, patience};
    client::Script("press " + name, "Press").Run(stage);
}

void Playthrough::Do(const std::string& lines, const std::string& source) {
    // A stage doesn't outlive its app, so what follows a restart is a script of its own.
    constexpr std::string_view kRestart = "\nrestart\n";
    const size_t restart = lines.find(kRestart);
    const std::string before = lines.substr(0, restart);
    client::Stage stage{Client(), Screen(), [this] { Frame(); },
                        [this](const std::filesystem::path& file) { return exists(Shot(file.stem())); }};
    client::Script(before, source, OwnCommands()).Run(stage);
    if (restart == lines.npos) return;
    Restart();
    const std::string keeps_line_numbers(std::ranges::count(before, '\n') + 2, '\n');
    Do(keeps_line_numbers + lines.substr(restart + kRestart.size()), source);
}

std::string Playthrough::BalanceDifference() {
    using enum packets::_e_currency;
    for (const packets::_e_currency currency : {gold, ticket, jewel, poker_chip, time_chip}) {
        const int64_t known = app::AccountManager::Instance()->GetCurrency(currency);
        const int64_t kept = Player().Has(currency).amount;
        if (known != kept)
            return fmt::format("the client has {} {}, the server {}", known, packets::ToText(currency), kept);
    }
    return {};
}

std::vector<client::ScriptCommand> Playthrough::OwnCommands() {
    const auto check_scenario = [](const Words& words) {
        sandbox::Arguments arguments(words[0]);
        sandbox::ReadAction(arguments);
    };
    return {
        {"enter lobby", 0, [this](client::Stage&, const Words&) { EnterLobby(); }},
        {"sandbox", 1, [this](client::Stage&, const Words& w) { Scenario(w[0]); }, check_scenario},
        {"expect balance", 0,
         [this](client::Stage& stage, const Words&) {
             if (!stage.Wait(stage.patience, [this] { return BalanceDifference().empty(); }))
                 throw std::runtime_error(BalanceDifference());
         }},
        {"allow error", 1, [](client::Stage&, const Words& w) { AllowError(w[0]); }},
        {"expect error", 1, [](client::Stage&, const Words& w) { ExpectError(w[0]); }},
    };
}

std::filesystem::path Playthrough::PictureFolder() const {
    const std::filesystem::path programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    return programs.parent_path() / "screenshots" / name_;
}

std::filesystem::path Playthrough::Shot(const std::string& name) {
    const std::filesystem::path file = PictureFolder() / (name + ".png");
    create_directories(file.parent_path());
    const engine::Vec2 size = Client().ScreenSize();
    const auto canvas = engine::Canvas::InMemory(static_cast<int>(size.x), static_cast<int>(size.y));
    canvas->Begin();
    app_->ui.Draw(*canvas);
    canvas->End();
    if (!canvas->Shot().SavePng(file)) throw std::runtime_error(file.string() + " can't be written");
    return file;
}

engine::World& Playthrough::Client() { return app_->world; }
engine::UiDriver& Playthrough::Screen() { return app_->screen; }
sandbox::World& Playthrough::Sandbox() { return around_->server.world; }

sandbox::User& Playthrough::Player() {
    if (sandbox::User* user = Sandbox().FindUser(player_)) return *user;
    throw std::runtime_error("nobody has logged in yet");
}

void Playthrough::Scenario(const std::string& lines) { sandbox::RunScenario(Sandbox(), lines, "scenario"); }

}  // namespace harness
