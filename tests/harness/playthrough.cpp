/*
 * Runs the client and the sandbox's server in one process, with the frame as the unit of progress.
 * A frame steps the sandbox's clock, passes on what is under way, runs the client and passes on
 * what that sent; waiting, and finding the way to the lobby, are loops over frames. The server,
 * the data folder, the links and the windows outlast a restart, while the app and its http are
 * made anew.
 */
#include "tests/harness/playthrough.h"

#include <asio/io_context.hpp>

#include "app/account/account_manager.h"
#include "app/process_role.h"
#include "engine/base/files.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"
#include "engine/data/random.h"
#include "engine/store/preferences.h"
#include "net/transport/in_process_links.h"
#include "pc/window/frame/window_component.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/server.h"
#include "sandbox/server/visitor.h"
#include "sandbox/tv/film.h"
#include "tests/harness/app.h"
#include "tests/harness/browser.h"
#include "tests/harness/sandbox_http.h"
#include "tests/harness/windows/table_windows.h"

namespace harness {
namespace {

static_assert(Playthrough::kFramesPerSecond == App::kFramesPerSecond);

constexpr int64_t kStartUtc = 1'781'092'800;  // 10 June 2026, at noon

// The buttons between the start and the home page, the nearest to the player first.
constexpr const char* kLeadOn[] = {"btn_DualType_Right", "btn_single", "_goGuestButton"};
constexpr const char* kOnHomePage = "enterGameButton";
constexpr const char* kInPcLobby = "_btnLobby";

// Set and cleared by the constructor and destructor, for code that has no playthrough at hand,
// such as a window's command that asks for a frame.
Playthrough* current = nullptr;

bool IsOffered(const char* name) {
    const engine::Object* object = client::FindInSight(name);
    return object && client::CanBePressed(*object);
}

// The sandbox's films, which come at once and run by the game's clock.
struct FilmPlayer : engine::ScriptedVideo {
    FilmPlayer() {
        length = sandbox::kFilmSeconds;
        draws = [](double time) { return sandbox::FilmPicture(0, time); };
    }
    void Open(const std::string& address, Listener listener) override {
        fails = sandbox::IsFilm(address) ? "" : "not found";
        ScriptedVideo::Open(address, std::move(listener));
    }
};

// An empty data folder. The preferences keep to the folder in which they were first used, so there is one for
// all runs of a process.
struct NewDevice {
    NewDevice() {
        static const engine::TempFolder folder;
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        std::filesystem::remove_all(engine::DataFolder());
        engine::StoredPreferences().DeleteAll();
        engine::Terms::SetLanguage("EN");
    }
    // The role belongs to the whole process, so the next playthrough would inherit that of a PC.
    ~NewDevice() { app::ProcessRole::Set(session::Role::phone); }

    ScriptedPlatform platform;
    FilmPlayer films;
};

}  // namespace

// What outlasts a restart of the app.
struct Playthrough::Surroundings {
    explicit Surroundings(uint64_t seed) : server(io, {.seed = seed, .start_utc = kStartUtc}) {}

    int64_t UtcTicks() const {
        // A tick is 100 ns. The first frame takes the clock to 16 ms, which adds 160,000 ticks to
        // the start.
        constexpr int64_t kTicksPerMillisecond = 10'000;
        return engine::TicksSinceYear1(engine::FromUnixSeconds(kStartUtc)) +
               server.world.clock.Now().count() * kTicksPerMillisecond;
    }

    // The order of these members counts: the device's empty folder is there before the server
    // starts, the server needs io, and the links ask the server for its port. They go in reverse.
    NewDevice device;
    asio::io_context io{1};
    sandbox::Server server;
    transport::InProcessLinks links{
        [this](int port) { return port == server.links.port() ? server.links.ConnectInProcess() : -1; }};
    std::optional<TableWindows> windows;
    std::optional<Browser> browser;
};

struct Playthrough::Running {
    explicit Running(Surroundings& around)
        : http(around.server),
          app(around.UtcTicks(), around.server.WebAddress().substr(std::strlen("http://")),
              around.windows ? &around.windows->desktop : nullptr) {}

    // Before the app, so that even the app's first request goes to the sandbox, and destroyed
    // after it.
    SandboxHttp http;
    App app;
};

Playthrough::Playthrough(std::string name, uint64_t seed, Device device)
    : name_(std::move(name)), device_(device), around_(std::make_unique<Surroundings>(seed)) {
    current = this;
    engine::SeedRandom(seed);
    // Before Running, which hands the app a pointer to this desktop.
    if (IsPc()) around_->windows.emplace(seed, around_->device.platform.key_store.secrets);
    running_ = std::make_unique<Running>(*around_);
}

Playthrough::~Playthrough() { current = nullptr; }

Playthrough& Playthrough::Current() {
    if (!current) throw std::logic_error("no playthrough runs in this process");
    return *current;
}

void Playthrough::Restart() {
    addressed_.reset();
    // The old app must be gone before the new one is made. A plain assignment would build the new
    // SandboxHttp first, and the old one's destructor would then take it out of force again. The
    // exchange between them brings the server what the closing app still sent.
    running_.reset();
    Exchange();
    running_ = std::make_unique<Running>(*around_);
}

void Playthrough::Exchange() {
    // Goes on until a round moves nothing: 2 steps of the links and 3 of io make 5 and another
    // round, 0 and 0 end it. The 1 only lets the first round begin. A run_client that doesn't run
    // its part would leave the old count standing, and this would not end.
    for (size_t steps = 1; steps > 0; steps += around_->io.poll())
        run_client([&] { steps = around_->links.Poll(); });
}

void Playthrough::Frame() {
    sandbox::Clock& clock = Sandbox().clock;
    // Its clock counts whole milliseconds.
    const auto after = [](int64_t frames) {
        return sandbox::Clock::Duration(frames * 1000 / kFramesPerSecond);
    };
    // The difference of two rounded times, not a rounded frame: the steps are 16, 17 and 17 ms,
    // and 60 of them make exactly 1000. A fixed 16 would lose 40 ms a second.
    clock.Step(after(frames_ + 1) - after(frames_));
    ++frames_;
    // What the clock's step made the server send reaches the client in this frame; the second
    // exchange does the same for the client's own messages.
    Exchange();
    if (!client_stands_still) run_client([this] { GetApp().Frame(around_->UtcTicks()); });
    Exchange();
    if (IsPc() && !client_stands_still) Windows().Frame(around_->UtcTicks());
    // Keeps the old number while nobody is logged in, so Player() still answers when the link is
    // down.
    for (const sandbox::Visitor* visitor : Sandbox().visitors)
        if (visitor->user()) player_ = visitor->user()->number;
    if (after_each_frame) after_each_frame();
}

void Playthrough::Wait(double seconds) {
    Until([] { return false; }, seconds);
}

bool Playthrough::Until(const std::function<bool()>& holds, double seconds) {
    // Asks before each frame and once more after the last. What holds already costs no frame, and
    // half a second means 30 frames and up to 31 questions.
    for (const int64_t end = frames_ + std::lround(seconds * kFramesPerSecond); !holds(); Frame())
        if (frames_ >= end) return false;
    return true;
}

void Playthrough::EnterLobby() {
    constexpr int kMostRounds = 120, kQuietRounds = 4;  // of half a second; a greeting may come late
    for (int round = 0, quiet = 0; round < kMostRounds; ++round) {
        Wait(0.5);
        // A greeting that covers the button sets the count back to 0, so the home page must be
        // free at four looks in a row.
        quiet = IsOffered(IsPc() ? kInPcLobby : kOnHomePage) ? quiet + 1 : 0;
        if (quiet == kQuietRounds) return;
        const auto button = std::ranges::find_if(kLeadOn, IsOffered);
        if (button != std::end(kLeadOn)) Press(*button);
    }
    throw std::runtime_error("the lobby isn't reached: see " + Shot("no-lobby").string());
}

TableWindows& Playthrough::Windows() {
    if (!IsPc()) throw std::runtime_error("a phone has no windows");
    return *around_->windows;
}

int Playthrough::WindowCount() { return static_cast<int>(Windows().Living().size()); }

std::shared_ptr<TableWindow> Playthrough::Window(int number) {
    if (number < 1 || number > WindowCount())
        throw std::runtime_error(fmt::format("there is no window {}: {} are open", number, WindowCount()));
    return Windows().Living()[number - 1];
}

void Playthrough::GoToWindow(int number) {
    // Stays addressed even after the window has closed, until another is chosen; Sees and Shot ask
    // whether it still lives.
    addressed_ = Window(number);
    Windows().BringToFront(addressed_->handle);
    addressed_->Ask([] { pc::SendWindowMessage(pc::WindowMessage::LeftButtonUp); });
}

// By a click: one that came over it may have left it the keyboard, so that alone would tell it nothing.
void Playthrough::GoToLobby() {
    addressed_.reset();
    Windows().BringToFront(GetApp().window);
    run_client([] { pc::SendWindowMessage(pc::WindowMessage::LeftButtonUp); });
}

void Playthrough::StayInFront() {
    const auto living = Windows().Living();
    // The last in the stack is on top. If that is no table, it is the lobby, for which addressed_
    // is null.
    const auto front = std::ranges::find(living, Windows().desktop.stack.back(), &TableWindow::handle);
    addressed_ = front == living.end() ? nullptr : *front;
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

Browser& Playthrough::OpenBrowser() {
    if (!around_->browser) around_->browser.emplace(around_->server);
    return *around_->browser;
}

App& Playthrough::GetApp() { return running_->app; }
engine::World& Playthrough::Client() { return GetApp().world; }
engine::UiDriver& Playthrough::Screen() { return GetApp().screen; }
sandbox::World& Playthrough::Sandbox() { return around_->server.world; }

sandbox::User& Playthrough::Player() {
    if (sandbox::User* user = Sandbox().FindUser(player_)) return *user;
    throw std::runtime_error("nobody has logged in yet");
}

void Playthrough::Scenario(const std::string& lines) { sandbox::RunScenario(Sandbox(), lines, "scenario"); }

}  // namespace harness
