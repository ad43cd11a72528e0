/*
 * Runs the real lobby with real child processes, while the test itself speaks for the windows. The
 * launch hook starts a small child, takes a token from the file whose path the child was given,
 * and appends a FakeWindow to the shared list. The links of these fakes are polled after each
 * frame, so the waiting helpers run frames while they wait. A table goes through a fixed order:
 * ask for a key, wait for the launch, connect, shake hands, and only then send requests.
 */
#include "tests/pc/server/server_fixture.h"

#include <unistd.h>

#include <csignal>

#include "engine/base/files.h"
#include "net/packets/game/seating.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/session/network_manager.h"
#include "net/session/receipt.h"
#include "pc/lobby/server/window_launcher.h"
#include "pc/lobby/server/window_queues.h"
#include "sandbox/lobby/ring_games.h"
#include "tests/harness/windows/table_windows.h"

namespace pc {
namespace {

using namespace packets;

constexpr int kMostTries = 10'000;  // of a millisecond each

// Reads the whole file anew about every millisecond, so a half-written token is replaced and not
// added to. After some ten seconds it returns what it last read, which may be short or empty. The
// file is removed because the next launch uses the same path and could take the old token for its
// own.
std::string TokenFrom(const std::filesystem::path& file) {
    std::string token;
    for (int tries = 0; token.size() < kLaunchTokenSize && tries < kMostTries; ++tries, usleep(1000))
        token = engine::ReadFile(file).value_or("");
    std::filesystem::remove(file);
    return token;
}

}  // namespace

void FakeWindow::Connect() {
    link_ = std::make_unique<LinkClient>(uint16_t(arguments.port), token);
    link_->on_lost = [this] { lost = true; };
    link_->on_message = [this](LinkMessage message) {
        received.push_back(Read(message.type, message.body, Direction::kToWindow).value());
    };
}

void FakeWindow::Poll() {
    if (link_) link_->Poll();
}

// Signal 0 only asks whether the process exists. A killed child still counts as living until it
// has been reaped.
bool FakeWindow::Lives() const { return kill(process, 0) == 0; }

Names FakeWindow::Heard() const {
    Names names;
    for (const Message& message : received) names.emplace_back(message.row->name);
    return names;
}

ServerTest::ServerTest() {
    LaunchWindow = [this](ChildProcesses& children, std::vector<std::string> arguments) {
        const auto file = engine::DataFolder() / "token";
        const ProcessId process = children.Start(OwnProgram().parent_path() / "link_child", {"token", file});
        // A deque leaves its elements in place when it grows, so the tests' references and the
        // link callbacks' this outlast further launches.
        return windows.emplace_back(process, StartArguments::Read(arguments), TokenFrom(file)).process;
    };
    after_each_frame = [this] {
        for (FakeWindow& window : windows) window.Poll();
    };
    EnterLobby();
}

ServerTest::~ServerTest() {
    // Both hooks hold this, so they are cleared first, and closing the tables can't launch or poll
    // through them.
    after_each_frame = nullptr;
    LaunchWindow = nullptr;
    if (const auto lobby = PCLobbyNetworkManager::Instance()) lobby->CloseAllTable();
    ChildProcesses::observer = harness_observer_;
}

bool ServerTest::HasSession(int64 gcKey) {
    return session::NetworkManager::Instance()->tables.IsConnectedGSKey(gcKey);
}

void ServerTest::Frames(int count) {
    while (count-- > 0) Frame();
}

bool ServerTest::Soon(const std::function<bool()>& holds) {
    // The pause grows by half a millisecond a try, from 0.5 to 60, so a quick event is seen early
    // and a slow one gets about 3.6 seconds besides the frames.
    for (int tries = 0; !holds() && tries < 120; ++tries, usleep(tries * 500)) Frame();
    return holds();
}

int64 ServerTest::AskForTable() {
    const int32 gcKey = Lobby().GetEmptyTableIndex();
    const P_Ring_Game_Option option = sandbox::RingGameOptions().front();
    session::NetworkManager::Instance()->tables.SetTableDataInfo(
        gcKey, {._connectGameType = _e_si_no::HO_NORMAL, ._gameOption = option._gameOptionNo});
    P_RingGame_GS_Info_REQ request;
    request.si_no = _e_si_no::HO_NORMAL;
    request.gameOptinNo = int32(option._gameOptionNo);
    request.relay_client_key = gcKey;
    session::Send(request);
    if (!Until([&] { return Lobby().records.GetOpenOrExpected(gcKey) != nullptr; }, 2))
        throw std::runtime_error("the table didn't connect");
    return gcKey;
}

FakeWindow& ServerTest::Started(int index) {
    if (!Until([&] { return std::ssize(windows) > index; }, 30))
        throw std::runtime_error("no window started");
    return windows[index];
}

FakeWindow& ServerTest::StartTable() {
    // Taken before asking: with two windows in the list it is 2, and Started then waits for the
    // third.
    const int index = int(windows.size());
    AskForTable();
    return Started(index);
}

FakeWindow& ServerTest::Greet(FakeWindow& window) {
    window.handle = Windows().desktop.Open({100, 100, 500, 800}, window.process);
    window.Connect();
    if (!Soon([&] { return window.IsConnected(); })) throw std::runtime_error("the window can't connect");
    window.Send(Table_Connect_Complete_PC{window.gcKey, window.process, window.handle});
    if (!Soon([&] { return !window.received.empty(); }))
        throw std::runtime_error("no answer to the handshake");
    return window;
}

FakeWindow& ServerTest::OpenTable() {
    FakeWindow& window = Greet(StartTable());
    Frames(30);
    Until([&] { return Lobby().Queues().IsSendableToTable(window.gcKey); });
    window.received.clear();
    return window;
}

void ServerTest::SitDown(FakeWindow& window) {
    P_Seat_REQ seat;
    seat._byte_isAdd = 1;
    seat._byte_actSeatState = _e_seat_state_t::SD_SITDOWN;
    // Tries one seat after another until a buy-in offer arrives, then buys in for the least
    // allowed. A window that no longer observes asks for nothing.
    while (RecordOf(window)->_isObserve && seat._byte_seatIdx < 9) {
        window.Ask(seat, window.gcKey);
        Frames(20);
        if (const auto offers = window.Copies<P_Buyin_CMD>(); !offers.empty()) {
            P_Buyin_REQ buy_in;
            buy_in._long_buyinCurrency = offers.back().min;
            window.Ask(buy_in, window.gcKey);
            Frames(20);
            break;
        }
        ++seat._byte_seatIdx;
    }
    if (RecordOf(window)->_isObserve) throw std::runtime_error("got no seat");
}

void ServerTest::Kill(FakeWindow& window) {
    kill(window.process, SIGKILL);
    if (!Soon([&] { return !window.Lives(); })) throw std::runtime_error("the lobby didn't notice the end");
}

void ServerTest::Deliver(std::shared_ptr<const Packet> packet, int64 gcKey) {
    // Looked up while packet still holds the object, since the next line moves it away.
    const session::Receipt& receipt = *session::FindReceipt(packet->high, packet->low);
    session::Commands().Push({std::move(packet), gcKey, receipt});
}

}  // namespace pc
