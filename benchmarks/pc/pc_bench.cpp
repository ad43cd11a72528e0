// README.md says what the figures cover.
#include <fstream>
#include <future>
#include <thread>

#include "benchmarks/bench.h"
#include "client/command_line/script.h"
#include "client/command_line/sight.h"
#include "client/game/frame_beat.h"
#include "client/game/self_player.h"
#include "engine/base/files.h"
#include "engine/data/dates.h"
#include "engine/draw/canvas.h"
#include "net/session/receipt.h"
#include "pc/channel/child_processes.h"
#include "sandbox/server/server_thread.h"
#include "sandbox/server/tap.h"
#include "studio/debug.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/harness/app.h"
#include "tests/harness/windows/peer.h"
#include "tests/harness/windows/sockets.h"
#include "tests/harness/windows/window_process.h"

namespace bench {
namespace {

using Clock = std::chrono::steady_clock;                                // the same in all processes
using Stamps = std::vector<std::pair<std::string, Clock::time_point>>;  // by a command's name

// Counted from when the window's app is set up, so the wait for the table to appear is part of it.
constexpr std::chrono::seconds kPlayTime{25};
// Repeated until the time is over.
constexpr char kPlay[] =
    "try _btnEmptyState\ntry _btnOK\ntry _toggleDirectJoin\ntry call/_actionBtns\nwait 0.3";

double Seconds(Clock::duration time) { return std::chrono::duration<double>(time).count(); }

int64_t UtcTicksNow() {
    return engine::TicksSinceYear1(
        std::chrono::time_point_cast<engine::Ticks>(std::chrono::system_clock::now()));
}

// Shows an app's frames as the client program does.
class Display {
public:
    explicit Display(harness::App& app) : app_(app) {}

    void Frame() {
        const Clock::time_point start = Clock::now();
        app_.Frame(UtcTicksNow());
        // The canvas is made at the first frame, and again whenever the screen has another size.
        const engine::Vec2 size = app_.world.ScreenSize();
        if (!canvas_ || canvas_->PixelSize() != size)
            canvas_ = engine::Canvas::InMemory(int(size.x), int(size.y));
        canvas_->Begin();
        app_.ui.Draw(*canvas_);
        canvas_->End();
        // Noted before the wait, so it is when the picture was finished and not when the next one
        // is due.
        last_drawn = Clock::now();
        client::WaitForNextFrame(start);
    }
    void Do(const std::string& lines) {
        // The script gets Frame as its way to let time pass, so the app is drawn on while a
        // command waits.
        client::Stage stage{app_.world, app_.screen, [this] { Frame(); }, {}};
        client::Script(lines, "bench").Run(stage);
    }

    Clock::time_point last_drawn;

private:
    harness::App& app_;
    std::unique_ptr<engine::Canvas> canvas_;
};

// --- In the window's process

struct WindowReport {
    Clock::time_point drawn;
    double private_mb = 0;
    Stamps commands;
};

// Lists what crosses from the window's process to the lobby's; a new field of the report has to be
// added here as well.
void Carry(harness::Parcel& parcel, WindowReport& report) {
    parcel(report.drawn, report.private_mb, report.commands);
}

// Adds up the lines for private pages, so memory shared with other processes is left out. They are
// in kilobytes: a line "Private_Dirty: 2048 kB" adds 2048, as stod skips the spaces and stops at
// the unit, and that makes 2 MB. If the file can't be opened, the answer is 0.
double PrivateMegabytes() {
    std::ifstream memory("/proc/self/smaps_rollup");
    double kilobytes = 0;
    for (std::string line; std::getline(memory, line);)
        if (line.starts_with("Private_")) kilobytes += std::stod(line.substr(line.find(':') + 1));
    return kilobytes / 1024;
}

bool ShowsTable() {
    const table::TablePtr table = table::TableInfoManager::Instance()->GetTableInfo();
    return table && !table->mSeatInfoList.empty() && client::FindInSight("_btnEmptyState");
}

WindowReport PlayInWindow() {
    engine::SetLogWritten(false);
    engine::ScriptedKeyStore key_store;
    pc::MadeUpDesktop desktop;
    desktop.last_handle = 1;  // the lobby's
    desktop.Open({}, getpid());
    harness::App app(UtcTicksNow(), desktop, harness::WindowProcess::Get().arguments);
    Display display(app);

    const Clock::time_point end = Clock::now() + kPlayTime;
    do display.Frame();
    while (!ShowsTable() && Clock::now() < end);
    // If the table hasn't appeared by the end, this is simply the last frame, and the loop below
    // doesn't run.
    WindowReport report{display.last_drawn};

    // Each command says its name in the developers' log as it begins.
    studio::QNDebug::showLog = true;
    const auto listening = engine::ListenToLog([&](const engine::LogEvent& event) {
        const size_t name = event.text.find("Cmd_");
        if (name == std::string::npos) return;
        // Cuts the name out from "Cmd_" up to the next "::", so "Cmd_Bet::Execute" gives
        // "Cmd_Bet"; without a "::" it takes the rest of the text. MedianRelayMs pairs these with
        // the names from the receipts, so both have to be spelled alike.
        report.commands.emplace_back(event.text.substr(name, event.text.find("::", name) - name),
                                     Clock::now());
    });
    while (Clock::now() < end) display.Do(kPlay);
    // Read while the app and its canvas are still alive, so their memory is included.
    report.private_mb = PrivateMegabytes();
    return report;
}

// --- In the lobby's

// Lets the window that the lobby starts play, while the lobby goes on.
struct WindowRun : pc::ChildProcesses::Observer {
    WindowRun() { pc::ChildProcesses::observer = this; }
    ~WindowRun() override { pc::ChildProcesses::observer = nullptr; }

    void OnStarted(pc::ProcessId process) override {
        // On a thread of its own, because the answer only comes when the window has finished
        // playing, and the lobby has to go on drawing meanwhile. An exception is kept in the
        // future and thrown by get().
        report = std::async(std::launch::async, [this, process] {
            return harness::Peer(reception.Admit(process)).Ask([] { return PlayInWindow(); });
        });
    }
    void OnKilled(pc::ProcessId) override {}
    // Asks without waiting. The future must be valid, so Run checks that a window has started
    // before it calls this.
    bool IsOver() const { return report.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }

    // Declared before the future, so destroyed after it: the future's destructor waits for the
    // task, which still uses the reception.
    harness::Reception reception;
    std::future<WindowReport> report;
};

// Of the packets that were sent once the window had caught up, and after so long a silence.
double MedianRelayMs(const Stamps& sent, const WindowReport& window, std::chrono::milliseconds silence) {
    const Clock::time_point from = window.drawn + std::chrono::seconds(1);
    Clock::time_point previous;
    // The times at which the window began each command, in order, by name. Each packet is paired
    // with the first one left that isn't earlier than the packet.
    std::map<std::string, std::deque<Clock::time_point>> runs;
    for (const auto& [name, time] : window.commands) runs[name].push_back(time);
    std::vector<double> times;
    for (const auto& [name, time] : sent) {
        std::deque<Clock::time_point>& later = runs[name];
        while (!later.empty() && later.front() < time) later.pop_front();
        // With a silence of 200 ms, of packets at 1000, 1050 and 1400 ms the second doesn't count
        // and the third does. This is worked out before the check for a missing run, so a packet
        // that the window never ran still ends a silence.
        const bool counts = time >= from && time - std::exchange(previous, time) >= silence;
        if (later.empty()) continue;
        if (counts) times.push_back(1000 * Seconds(later.front() - time));
        // Packets that don't count use up their run too, or the next packet of that name would be
        // paired with it and seem too fast.
        later.pop_front();
    }
    if (times.size() < 10) throw std::runtime_error("hardly a packet has reached the window");
    std::ranges::sort(times);
    // With an even number, the upper of the two in the middle: of ten times, the sixth.
    return times[times.size() / 2];
}

struct Figures {
    double window_s, window_mb, relay_ms, relay_first_ms;
};

// Plays one session with a server, a lobby and the window that the lobby opens, then works out all
// the figures from two lists: when the server sent each table packet, and when the window began
// each command.
Figures Run() {
    const engine::TempFolder folder;
    // Set before the app is made, so that what it stores under the user's data folder goes to the
    // temporary one.
    setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
    engine::SetLogWritten(false);
    engine::ScriptedKeyStore key_store;
    client::PagesUnseen pages;
    // Declared before the server, so it outlives the tap that appends to it.
    Stamps sent;
    sandbox::ServerThread server;
    server.Scenario("features off\nhouse quick\ntable holdem 9");
    server.Do([&](sandbox::Server& sandbox) {
        sandbox.world.parts.Get<sandbox::Tap>().from_table = [&](const packets::Packet& packet) {
            const session::Receipt* receipt = session::FindReceipt(packet.high, packet.low);
            // A packet without a receipt gets an empty name. No command of the window matches it,
            // but it still ends a silence.
            sent.emplace_back(receipt ? receipt->CommandName() : "", Clock::now());
            return &packet;
        };
    });

    // Has to exist before the lobby opens a table, or the start of the window would go unnoticed.
    WindowRun window;
    pc::MadeUpDesktop desktop;
    harness::App app(UtcTicksNow(), server.WebAddress().substr(std::strlen("http://")), &desktop);
    Display display(app);
    client::PlayUntil("LobbyHome", app.world, app.screen, [&] { display.Frame(); });
    display.Do("press _btnTableList_holdem\nwait 1\npress _btn_enterGroup\nwait 2");
    if (!window.report.valid()) throw std::runtime_error("no window has started");
    while (!window.IsOver()) display.Frame();
    // Taken off before the list is read below, so that nothing is appended meanwhile.
    server.Do([](sandbox::Server& sandbox) { sandbox.world.parts.Get<sandbox::Tap>().from_table = {}; });

    const WindowReport report = window.report.get();
    // The first table packet that the server sent; at() throws if there was none. The window's
    // time runs from here to its first frame with a table.
    const Clock::time_point connect_reply = sent.at(0).second;
    return {Seconds(report.drawn - connect_reply), report.private_mb, MedianRelayMs(sent, report, {}),
            MedianRelayMs(sent, report, std::chrono::milliseconds(200))};
}

const Figures& Measured() {
    // The session is played once, at the first call, and the four measurements below share its
    // figures.
    static const Figures figures = Run();
    return figures;
}

MEASURE("pc.window_s") { return Measured().window_s; }
MEASURE("pc.window_mb") { return Measured().window_mb; }
MEASURE("pc.relay_ms") { return Measured().relay_ms; }
MEASURE("pc.relay_first_ms") { return Measured().relay_first_ms; }

}  // namespace
}  // namespace bench
