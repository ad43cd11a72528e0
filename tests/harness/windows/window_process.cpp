/*
 * Turns a copy of the test program into one of the lobby's windows and runs it on orders from the
 * test's process. The static `registered` puts BecomeWindow into the hook before main runs;
 * BecomeWindow connects to the reception, serves the parent's calls and then ends the process.
 * Begin has to come before Frame, as it creates the parts that Frame works on. The two global
 * pointers stay null in the test's own process, where TestProcess and Get therefore throw.
 */
#include "tests/harness/windows/window_process.h"

#include <unistd.h>

#include "engine/base/log.h"
#include "engine/data/random.h"
#include "studio/debug.h"
#include "tests/harness/app.h"
#include "tests/harness/log/become_window.h"
#include "tests/harness/windows/forwarded_http.h"
#include "tests/harness/windows/peer.h"
#include "tests/harness/windows/sockets.h"

// Only sanitizer builds have it.
extern "C" [[gnu::weak]] void __lsan_do_leak_check();

namespace harness {
namespace {

Peer* test_process = nullptr;
WindowProcess* window_process = nullptr;

// What belongs to the test, such as its data folder, must not be cleared away by a window's destructors.
[[noreturn]] void End() {
    // _exit doesn't flush the streams, so what is still buffered would be lost without this.
    std::fflush(nullptr);
    if (__lsan_do_leak_check) __lsan_do_leak_check();  // _exit leaves it out
    _exit(0);
}

void ForwardError(const engine::LogEvent& event) {
    if (event.kind != engine::LogKind::Error) return;
    TestProcess().Ask([](std::string text) { engine::LogError("In a window: {}", text); }, event.text);
}

void BecomeWindow(int count, char** arguments) {
    const int socket = ReportToReception();
    // Not started as a window: the caller goes on as the ordinary program.
    if (socket < 0) return;
    Peer parent(socket);
    // Set before anything listens to the log: ForwardError goes through TestProcess, which throws
    // while this is null.
    test_process = &parent;
    const auto listening = engine::ListenToLog(ForwardError);
    WindowProcess process({arguments + 1, arguments + count});
    parent.Serve();
    End();
}

[[maybe_unused]] const bool registered = (become_window = BecomeWindow);

}  // namespace

Peer& TestProcess() {
    if (!test_process) throw std::logic_error("this is the test's own process");
    return *test_process;
}

void Carry(Parcel& parcel, pc::MadeUpDesktop::MadeUpWindow& window) {
    parcel(window.process, window.rect, window.frame_size, window.minimized, window.frame, window.title,
           window.smallest, window.largest);
}

void Carry(Parcel& parcel, pc::MadeUpDesktop& desktop) {
    parcel(desktop.monitors, desktop.cursor, desktop.windows, desktop.stack, desktop.foreground,
           desktop.last_handle);
}

// app comes last, so that it is destroyed first, while the desktop that it was given still exists.
struct WindowProcess::Parts {
    ScriptedPlatform platform;
    ForwardedHttp http;
    pc::MadeUpDesktop desktop;
    std::optional<App> app;
};

WindowProcess::WindowProcess(std::vector<std::string> arguments) : arguments(std::move(arguments)) {
    window_process = this;
}

WindowProcess::~WindowProcess() { window_process = nullptr; }

WindowProcess& WindowProcess::Get() {
    if (!window_process) throw std::logic_error("this is the test's own process");
    return *window_process;
}

void WindowProcess::Begin(uint64_t seed, bool verbose, const std::map<std::string, std::string>& key_store) {
    engine::SeedRandom(seed);
    studio::QNDebug::showLog = verbose;
    parts_ = std::make_unique<Parts>();
    parts_->platform.key_store.secrets = key_store;
}

pc::MadeUpDesktop WindowProcess::Frame(const pc::MadeUpDesktop& desktop, int64_t utc_ticks) {
    parts_->desktop = desktop;
    // The app needs the time and the desktop of a frame, so the first frame creates it, not Begin.
    if (!parts_->app) parts_->app.emplace(utc_ticks, parts_->desktop, arguments);
    parts_->http.FetchReplies();
    parts_->app->Frame(utc_ticks);
    const bool quits = parts_->app->world.QuitRequested();
    if (quits) parts_->app.reset();
    AwaitLoopback();
    // End doesn't return, so the frame in which the window quits answers no desktop.
    if (quits) End();
    return parts_->desktop;
}

App& WindowProcess::GetApp() { return parts_->app.value(); }

}  // namespace harness
