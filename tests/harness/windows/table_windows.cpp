/*
 * Runs table windows as child processes, while the test's process keeps the desktop that they
 * share. As observer of ChildProcesses it learns of a start, admits the child's socket and opens a
 * window for it on the desktop. Frame then lets the living windows take their step one after
 * another. When a process ends or is killed, Bury removes its window and waits for the end.
 */
#include "tests/harness/windows/table_windows.h"

#include <csignal>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "studio/debug.h"
#include "tests/harness/windows/window_process.h"

namespace harness {

// The shift leaves room for 65535 window seeds per test seed. With seed 3 the first window begins
// with 196609 and the next with 196610.
TableWindows::TableWindows(uint64_t seed, const std::map<std::string, std::string>& key_store)
    : key_store_(key_store), next_seed_(seed << 16) {
    pc::ChildProcesses::observer = this;
    // The player's table layouts are kept in the working directory.
    std::filesystem::create_directories(engine::DataFolder());
    std::filesystem::current_path(engine::DataFolder());
}

TableWindows::~TableWindows() {
    pc::ChildProcesses::observer = nullptr;
    std::filesystem::current_path(folder_before_);
}

void TableWindows::OnStarted(pc::ProcessId process) {
    // Blocks until the child has connected, and throws if it ends before that, in which case no
    // window is opened.
    const int socket = reception_.Admit(process);
    windows_.push_back(std::make_shared<TableWindow>(socket, process, desktop.Open({}, process)));
}

void TableWindows::OnKilled(pc::ProcessId process) {
    for (const auto& window : Living())
        if (window->process == process) Bury(*window);
}

void TableWindows::BringToFront(pc::WindowHandle window) {
    ++clicks_;
    desktop.Show(window, pc::ShowCommand::Restore);
    desktop.Raise(window, true);
}

void TableWindows::Kill(TableWindow& window) {
    // The process id of a buried window may already belong to another process, so it must not get
    // a signal.
    if (!window.lives_) return;
    kill(window.process, SIGKILL);
    Bury(window);
}

// By waiting here, the lobby notices the end in the same frame of every run.
std::string TableWindows::Bury(TableWindow& window) {
    window.lives_ = false;
    desktop.Destroy(window.handle);
    return AwaitEnd(window.process);
}

std::vector<std::shared_ptr<TableWindow>> TableWindows::Living() const {
    auto living = windows_;
    std::erase_if(living, [](const auto& window) { return !window->lives_; });
    return living;
}

std::shared_ptr<TableWindow> TableWindows::InFront() const {
    const auto living = Living();
    const pc::WindowHandle on_top = desktop.stack.empty() ? 0 : desktop.stack.back();
    // The foreground may be none of the tables' windows. Then the topmost one on the desktop
    // counts if it is a table's, and otherwise there is none in front.
    for (const pc::WindowHandle handle : {desktop.foreground, on_top}) {
        const auto found = std::ranges::find(living, handle, &TableWindow::handle);
        if (found != living.end()) return *found;
    }
    return nullptr;
}

void TableWindows::Frame(int64_t utc_ticks) {
    // Windows that have ended are dropped here, at the start of a frame. The loop below goes
    // through a copy, so windows_ may change during a step, and a window added then takes its
    // first step in the next frame.
    windows_ = Living();
    if (windows_.empty()) return;
    AwaitLoopback();
    for (const auto& window : Living()) {
        try {
            Step(*window, utc_ticks);
        } catch (const PeerGone&) {
            // Kill or OnKilled has already buried a window that was ended on purpose, so this is
            // no crash. An exit with 0 gives an empty text and isn't logged either.
            if (!window->lives_) continue;
            if (const std::string how = Bury(*window); !how.empty())
                engine::LogError("A window's process has crashed: {}", how);
        }
    }
}

void TableWindows::Step(TableWindow& window, int64_t utc_ticks) {
    // Only the first step sends the start values. Seeds are therefore given out in the order in
    // which windows take their first step.
    if (!std::exchange(window.begun_, true))
        window.Ask([](auto... start) { WindowProcess::Get().Begin(start...); }, ++next_seed_,
                   studio::QNDebug::showLog, key_store_);
    // Only one process runs at a time, so the desktop can go round.
    desktop = window.Ask(
        [](pc::MadeUpDesktop now, int64_t ticks) { return WindowProcess::Get().Frame(now, ticks); }, desktop,
        utc_ticks);
}

}  // namespace harness
