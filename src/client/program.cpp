/*
 * Sets up the client's world, with a window or without, and moves it on frame by frame. The
 * constructor settles role, size and clock; then Play starts the game or Open shows one screen,
 * and the other methods work on that world by calling Frame. Time passes in one of two ways: in
 * fixed steps, with which headless runs begin, or by the real clock, which a window, a made-up
 * desktop or PlayUntil needs.
 */
#include "client/program.h"

#include <fmt/format.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "app/process_role.h"
#include "client/game/frame_beat.h"
#include "client/game/language_command.h"
#include "client/game/self_player.h"
#include "client/game/slot_command.h"
#include "engine/base/files.h"
#include "engine/base/log_level.h"
#include "engine/content/background.h"
#include "engine/data/dates.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/speaker.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/screen_picture.h"
#include "engine/ui/ui_canvas.h"
#include "pc/channel/child_processes.h"
#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "studio/debug.h"
#include "ui/popup/window_stage.h"

namespace client {
namespace {

using engine::Vec2;

constexpr double kFrame = 1.0 / 60;  // seconds

// Joins both parts of the time: 12 s and 500000000 ns give 12.5.
double Seconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) + 1e-9 * static_cast<double>(now.tv_nsec);
}

// Compares file names without folder and extension, at any depth below layouts/pc. A missing
// folder throws.
bool IsDrawnForPc(const std::string& layout) {
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(engine::ContentFolder() / "layouts/pc"))
        if (file.path().stem() == layout) return true;
    return false;
}

int64_t UtcTicks() {
    return engine::TicksSinceYear1(
        std::chrono::time_point_cast<engine::Ticks>(std::chrono::system_clock::now()));
}

}  // namespace

Program::Program(const Options& options)
    : options_(options), start_(pc::StartArguments::Read(options.start)), in_real_time_(!options.headless) {
    // Only a child takes a launch token; if there is none, the manager gets an empty text.
    if (IsChild()) pc::PCTableNetworkManager::LaunchToken = pc::TakeLaunchToken().value_or("");
    pc::StartArguments::passedOn = options.ForWindows();
    // If one side is missing, both come from the options: 0 x 600 doesn't keep its 600.
    if (start_.size.width <= 0 || start_.size.height <= 0) start_.size = {options.width, options.height};
    const Vec2 size{static_cast<float>(start_.size.width), static_cast<float>(start_.size.height)};
    world_.clock.SetUtcTicks(UtcTicks());
    world_.SetScreenSize(size);
    app::ProcessRole::Set(options.pc ? session::Role::lobby : session::Role::phone);
    studio::QNDebug::showLog = options.verbose;
    // The 0 at the end leaves a value alone that the environment already has.
    if (options.headless)
        setenv("SDL_NO_SIGNAL_HANDLERS", "1", 0);  // without a window, nobody reads what SDL makes of Ctrl+C
    else
        OpenWindow(size);
}

bool Program::HasLostLobby() const { return pc::PCTableNetworkManager::HasLostLobby; }

// While everything that a component may ask for still stands.
Program::~Program() { world_.Quit(); }

void Program::OpenWindow(Vec2 size) {
    // A single screen gets a plain window even with the PC option, and so no SdlDesktop that would
    // move or hide it.
    const bool pc_program = options_.pc && options_.screen.empty();
    window_ =
        std::make_unique<Window>(world_, ui_, size, pc_program ? Window::Kind::Pc : Window::Kind::Plain);
    engine::SpeakerOn();
    world_.ServiceRoot().Add<engine::SpeakerWatch>();
    // The audio source is added once, when the function is made, and the clicks share it. So each
    // click sets its clip before it plays.
    engine::Button::SetClickSound(
        [source = engine::Ref(world_.ServiceRoot().Add<engine::AudioSource>())](const std::string& clip) {
            source->SetClip(engine::AudioClip::Find(clip));
            source->Play();
        });
}

bool Program::Open(const std::string& screen) {
    using engine::Layouts;
    // Stepped frames would outrun the thread that reads a sample's pictures.
    if (options_.headless) engine::KeepBackgroundOnMain(true);
    if (options_.pc && options_.width > options_.height) pc::PCLobbyWindow::Create();  // for its caption bar
    const std::vector<std::string> scenes = engine::World::SceneNames();
    // Scenes go first: a layout of the same name can't be reached from here.
    if (std::find(scenes.begin(), scenes.end(), screen) != scenes.end()) return world_.LoadScene(screen);
    if (!Layouts::Exists(screen)) {
        const std::vector<std::string> nearest = Layouts::Nearest(screen);
        fmt::print(stderr, "There is no screen \"{}\". Near are: {}\n", screen, fmt::join(nearest, ", "));
        return false;
    }
    // The world loads only scenes, so a layout gets one of its own, under a fixed name. The
    // builder holds a copy of the screen's name, as it may run after Open has returned.
    world_.RegisterScene("Screen", [screen](engine::Object& root) {
        engine::Object& canvas = ui::AddSceneCanvas(root);
        Layouts::Build(screen, IsDrawnForPc(screen) ? canvas : ui::PlaceForPhoneLayouts(canvas));
    });
    return world_.LoadScene("Screen");
}

void Program::Play() {
    // What a layout leaves out, for one, interests only who draws it with --screen.
    if (!options_.verbose) engine::SetLeastWritten(engine::LogKind::Warning);
    if (options_.fresh) Game::ForgetPlayer();
    if (options_.headless) pages_ = std::make_unique<PagesUnseen>();
    // Play is for runs without a single screen, so a window that exists here is of the PC kind and
    // has a desktop to lend.
    if (options_.pc)
        game_ = std::make_unique<Game>(options_.server, start_,
                                       window_ ? window_->GetDesktop() : MakeUpDesktop());
    else
        game_ = std::make_unique<Game>(options_.server);
    world_.LoadScene(game_->FirstScene());
}

pc::Desktop& Program::MakeUpDesktop() {
    in_real_time_ = true;                         // the other processes don't wait for stepped time
    made_up_desktop_.last_handle = getpid() - 1;  // each process makes up its own, and handles must differ
    const pc::WindowHandle window = made_up_desktop_.Open(pc::RECT::At({}, start_.size), getpid());
    made_up_desktop_.foreground = window;
    // No real window reports a new size here, so each frame's input phase compares the made-up one
    // with the world. At a width of 0 the world keeps the size it had.
    world_.In(engine::Phase::Input, [this, window] {
        const pc::PixelSize size = made_up_desktop_.ClientSize(window);
        const Vec2 pixels{static_cast<float>(size.width), static_cast<float>(size.height)};
        if (size.width > 0 && pixels != world_.ScreenSize()) world_.SetScreenSize(pixels);
    });
    return made_up_desktop_;
}

void Program::PlayUntil(const std::string& screen) {
    // This stays on after the screen is reached, so a script or picture that follows runs in real
    // time too.
    in_real_time_ = true;  // servers take their time
    engine::UiDriver driver(world_, ui_);
    client::PlayUntil(screen, world_, driver, [this] { Frame(); });
}

void Program::OpenSlot(const std::string& machine) {
    PlayUntil("LobbyHome");
    // The last member, which takes pictures for RunScript, stays empty: this script has only the
    // one command.
    Stage stage{world_, {world_, ui_}, [this] { Frame(); }, {}};
    // For "1008" the whole script is "machine 1008". "--slot" stands where RunScript names the
    // file.
    Script("machine " + machine, "--slot", {SlotCommand()}).Run(stage);
    if (!app::ProcessRole::isMultiClient) PlayUntil("BottomUI");  // the PC program shows it in a window
}

void Program::Frame() {
    // The world gets a sixtieth of a second however long the step takes, and nothing waits.
    if (!in_real_time_) return world_.Step(kFrame);
    const auto start = std::chrono::steady_clock::now();
    const double now = Seconds(CLOCK_BOOTTIME);  // which goes on while the machine sleeps
    const double worked = Seconds(CLOCK_THREAD_CPUTIME_ID);
    // Before the first real frame last_frame_ is 0, and the difference would be all the time since
    // the machine started, say 5000 s. That frame counts as kFrame instead.
    const bool is_first = last_frame_ == 0;
    const double since_last = now - std::exchange(last_frame_, now);
    const double worked_since = worked - std::exchange(worked_, worked);
    StepAfter(is_first ? kFrame : since_last, worked_since, world_, UtcTicks());
    WaitForNextFrame(start);
}

void Program::Run() {
    while (!world_.QuitRequested()) Frame();
}

void Program::RunScript(const std::filesystem::path& file) {
    const std::optional<std::string> text = engine::ReadFile(file);
    if (!text) throw ScriptError(fmt::format("{}: can't be read", file.string()));
    const auto frame = [this] {
        // With a window, a request to quit breaks the script off before the next frame. Without
        // one, the script goes on.
        if (window_ && world_.QuitRequested()) throw ScriptError("the window was closed");
        Frame();
        // Stepped time would outrun what other threads and the sandbox are working on.
        if (!in_real_time_) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    };
    Stage stage{world_, {world_, ui_}, frame, [this](const auto& to) { return Shot(to); }};
    Script(*text, file.string(), {LanguageCommand(), SlotCommand()}).Run(stage);
}

bool Program::Shot(const std::filesystem::path& file) { return engine::ScreenPicture().SavePng(file); }

}  // namespace client
