/*
 * Runs one client inside the test process, as a phone or as a window on a made-up desktop, on a
 * clock that the caller sets. Construction prepares the clock, the screen and the start arguments,
 * and only then loads the first scene, which may read them. After that each Frame copies the
 * window's state into the world and steps the client. Window events are sent as messages.
 */
#include "tests/harness/app.h"

#include <unistd.h>

#include "app/config/game_config.h"
#include "client/command_line/options.h"
#include "client/game/frame_beat.h"
#include "engine/content/background.h"
#include "engine/ui/screen_picture.h"
#include "pc/channel/child_processes.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/window_component.h"
#include "pc/window/start/start_arguments.h"
#include "studio/debug.h"

namespace harness {
namespace {

constexpr engine::Vec2 kPhone{720, 1280};
constexpr pc::PixelSize kLobby{1320, 850};

}  // namespace

ScriptedPlatform::ScriptedPlatform() {
    engine::KeepBackgroundOnMain(true);
    studio::QNDebug::showErrors = true;
}
ScriptedPlatform::~ScriptedPlatform() { engine::KeepBackgroundOnMain(false); }

App::App(int64_t utc_ticks, const std::string& server, pc::MadeUpDesktop* desktop) : desktop_(desktop) {
    world.clock.SetUtcTicks(utc_ticks);
    world.SetScreenSize(kPhone);
    // The configuration is global, so without this the settings of an earlier App would carry
    // over.
    app::GameConfig::Current() = app::GameConfig();
    if (desktop) {
        window = desktop->Open({}, getpid());
        // The lobby hands these on to the windows it starts, so that they use the same server.
        pc::StartArguments::passedOn = client::Options{.server = server}.ForWindows();
        StartOnDesktop(server, {.size = kLobby});
    } else {
        world.LoadScene(game_.emplace(server).FirstScene());
    }
}

App::App(int64_t utc_ticks, pc::MadeUpDesktop& desktop, const std::vector<std::string>& arguments)
    : window(desktop.WindowOf(getpid())), desktop_(&desktop) {
    world.clock.SetUtcTicks(utc_ticks);
    pc::PCTableNetworkManager::LaunchToken = pc::TakeLaunchToken().value_or("");
    const client::Options options = client::Options::Read(arguments);
    StartOnDesktop(options.server, pc::StartArguments::Read(options.start));
}

void App::StartOnDesktop(const std::string& server, const pc::StartArguments& arguments) {
    desktop_->Move(window, pc::RECT::At({}, arguments.size));
    desktop_->Raise(window, arguments.role != app::MultiClientType::Table);  // a table asks for no keyboard
    // Gives the world its window's size and focus before the first scene is built. There is no
    // game yet, so no Move is sent.
    FollowWindow();
    world.LoadScene(game_.emplace(server, arguments, *desktop_).FirstScene());
}

App::~App() {
    world.Quit();
    engine::DrainMainQueue();  // or the next run would begin with this one's leftovers
    if (desktop_) desktop_->Destroy(window);
}

// What a real window learns from the system's events.
void App::FollowWindow() {
    const pc::PixelSize pixels = desktop_->ClientSize(window);
    const engine::Vec2 size{float(pixels.width), float(pixels.height)};
    // A size of zero is passed over, and the world keeps its last one.
    if (size.x > 0 && size.y > 0 && size != world.ScreenSize()) world.SetScreenSize(size);
    const pc::Point corner = desktop_->VisibleRect(window).value_or(pc::RECT()).Corner();
    // The exchange comes first in the condition, so the corner is remembered even when there is no
    // game to tell.
    if (std::exchange(corner_, corner) != corner && game_) pc::SendWindowMessage(pc::WindowMessage::Move);
    const bool focused = desktop_->foreground == window;
    if (focused != world.Focused()) world.SetFocused(focused);
}

void App::Frame(int64_t utc_ticks) {
    // The program would have ended. Scripts still wait by its clock.
    if (world.QuitRequested()) return world.clock.Step(1.0 / kFramesPerSecond, utc_ticks);
    if (desktop_) FollowWindow();
    // More than one where it has stood still. The calendar goes by whole milliseconds.
    const double frames = std::round(double(utc_ticks - world.clock.UtcTicks()) / 1e7 * kFramesPerSecond);
    // A tick is 100 ns, so 1e7 make a second. A step of 16 ms is 160,000 ticks or 0.96 frames,
    // rounded to 1; half a second gives 30. At least one frame passes, even if the calendar hasn't
    // moved.
    client::StepAfter(std::max(frames, 1.0) / kFramesPerSecond, 0, world, utc_ticks);
}

void App::PressClose() { pc::SendWindowMessage(pc::WindowMessage::Close); }

engine::Picture App::Picture() { return engine::ScreenPicture(); }

}  // namespace harness
