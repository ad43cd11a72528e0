/*
 * Runs the lobby's end of the link to its table and slot windows: it listens on a port, starts and
 * ends windows through its helpers, and passes messages both ways. Parts owns those helpers, and
 * the window records tie them together. Step drives them in a fixed order each frame, while
 * Receive takes what the link has read: the handshake first, then answers to a turn, packets to
 * relay, and last the handler table. OnCreated sets up the ports and callbacks before it listens,
 * and OnDestroyed takes the ports away before it ends the processes.
 */
#include "pc/lobby/server/pc_lobby_network_manager.h"

#include "app/account/account_manager.h"
#include "app/text/program.h"
#include "engine/base/log.h"
#include "net/packets/game/hand.h"
#include "net/session/network_manager.h"
#include "pc/channel/child_processes.h"
#include "pc/lobby/server/handshake.h"
#include "pc/lobby/server/lobby_ports.h"
#include "pc/lobby/server/popup_windows.h"
#include "pc/lobby/server/request_relay.h"
#include "pc/lobby/server/window_handlers.h"
#include "pc/lobby/server/window_link.h"
#include "pc/lobby/server/window_processes.h"
#include "pc/lobby/server/window_queues.h"

namespace pc {
namespace {

engine::Ref<PCLobbyNetworkManager> instance;

bool CanSend(const std::optional<Frame>& frame) {
    if (!frame) engine::LogError("PCLobbyNetworkManager: a message for a window can't be written");
    return frame.has_value();
}

}  // namespace

struct PCLobbyNetworkManager::Parts {
    explicit Parts(PCLobbyNetworkManager& lobby)
        : queues(lobby.records), processes(lobby, children), popups(lobby) {}

    // Declared first because link and processes are given it by reference: members are built in
    // this order and destroyed in reverse.
    ChildProcesses children;
    WindowLink link{children};
    WindowQueues queues;
    WindowProcesses processes;
    PopupWindows popups;
    std::optional<LobbyPorts> ports;
    // To turns, by table. After a network's silence all comes at once, and is read one a frame: until then
    // nobody knows whether they are still on.
    std::map<int64, std::shared_ptr<packets::Packet>> answers;
};

PCLobbyNetworkManager::PCLobbyNetworkManager() : parts_(std::make_unique<Parts>(*this)) {}
PCLobbyNetworkManager::~PCLobbyNetworkManager() = default;

engine::Ref<PCLobbyNetworkManager> PCLobbyNetworkManager::Create() {
    // OnCreated fills instance, not this function; a further call returns the one there is.
    if (!instance)
        engine::World::Get().ServiceRoot().AddChild("PCLobbyNetworkManager").Add<PCLobbyNetworkManager>();
    return instance;
}

engine::Ref<PCLobbyNetworkManager> PCLobbyNetworkManager::Instance() { return instance; }

WindowLink& PCLobbyNetworkManager::Link() const { return parts_->link; }
WindowProcesses& PCLobbyNetworkManager::Processes() const { return parts_->processes; }
WindowQueues& PCLobbyNetworkManager::Queues() const { return parts_->queues; }
PopupWindows& PCLobbyNetworkManager::Popups() const { return parts_->popups; }

void PCLobbyNetworkManager::OnCreated() {
    instance = this;
    parts_->ports.emplace(*this);
    Link().on_message = std::bind_front(&PCLobbyNetworkManager::Receive, this);
    Link().on_lost = [this](ProcessId process) { Processes().OnLinkLost(process); };
    app::AccountManager::BalancesChanged.Add(this, [this] { SendBalances(); });
    // The callback may come round after the object has gone, hence the reference that is tested.
    engine::World::Get().In(engine::Phase::Late, [self = engine::Ref(this)] {
        if (self) self->Step();
    });
    Listen();
}

// The managers around it may have gone already, so nobody is told.
void PCLobbyNetworkManager::OnDestroyed() {
    // Cleared before the rest, so that what asks for Instance() during the teardown gets null,
    // which tell_windows and start_anew test for.
    instance = {};
    parts_->ports.reset();
    parts_->children.KillAll();
    Link().Stop();
}

// The link comes before the exits, so that the last messages of a window that has ended are read.
void PCLobbyNetworkManager::Step() {
    Queues().UpdatePacketCommandProcess();
    Popups().UpdatePopupPacketCommandProcess();
    Link().Poll();
    SendAnswers();
    Processes().Update();
    parts_->ports->UpdateLockList();
    attention.OnFrame();
}

// --- The server

bool PCLobbyNetworkManager::Listen() {
    // Port is the wish as well as the result: the port that was obtained is written back, so the
    // next Listen asks for that one.
    if (const auto port = Link().Listen(Port)) return Port = *port, true;
    engine::LogError("PCLobbyNetworkManager: Port is unavailable 7777~9999");
    GameExit();
    return false;
}

void PCLobbyNetworkManager::SetupServer() {
    Disconnect();
    Listen();
}

void PCLobbyNetworkManager::Disconnect() {
    CloseAllTable();
    Link().Stop();
}

void PCLobbyNetworkManager::GameExit() { app::ApplicationQuit(); }

// --- The windows

int32 PCLobbyNetworkManager::GetEmptyTableIndex() const { return Processes().GetEmptyTableIndex(); }

void PCLobbyNetworkManager::ExcuteTableProcess(int64 gcKey, double excuteDelay) {
    Processes().ExcuteTableProcess(gcKey, excuteDelay);
}

void PCLobbyNetworkManager::ExcuteSlotProcess(int64 gcKey, int32 slotId, const std::string& slot_title,
                                              int32 slot_vertical, double excuteDelay) {
    Processes().ExcuteSlotProcess(gcKey, slotId, slot_title, slot_vertical, excuteDelay);
}

bool PCLobbyNetworkManager::RemoveProcess(ProcessId processId, bool isDisconnected) {
    return Processes().RemoveProcess(processId, isDisconnected);
}

void PCLobbyNetworkManager::CloseAllTable() {
    // Otherwise UpdateLockList would still finish a rejoin whose tables have just been closed.
    parts_->ports->ForgetLockList();
    Processes().CloseAllTable();
}

void PCLobbyNetworkManager::CloseAllSlotTable() { Processes().CloseAllSlotTable(); }

engine::Routine PCLobbyNetworkManager::DoCheckConnect() {
    constexpr double kPeriod = 10, kPatience = 30;
    for (;;) {
        co_await engine::RealSeconds(kPeriod);
        const double now = engine::World::Get().clock.RealTime();
        for (const auto& table : records.GetTableProcessList()) {
            // 0 means that no wait is running, so it starts here. If it starts at 10 and isn't
            // renewed, the round at 40 is still within the 30 seconds and the one at 50 finds
            // silence.
            if (table->_connectCheckTime == 0) table->_connectCheckTime = now;
            if (now - table->_connectCheckTime > kPatience) {
                Processes().OnSilence(table->_processID);
                // One silent window a round: those behind it in the list are looked at again in
                // the next, 10 seconds later.
                break;
            }
            SendClient(table->_tableGCKey, P_LobbyToTable_Connected_Check_REQ_PC{table->_tableGCKey});
        }
    }
}

// --- Messages

bool PCLobbyNetworkManager::SendFrame(int64 gcKey, const std::optional<Frame>& frame) {
    // The order matters: the record is dereferenced only once the window is known to be connected.
    return records.IsProcessConnected(gcKey) && CanSend(frame) &&
           Link().Send(records.GetProcessInfo(gcKey)->_connnectID, *frame);
}

void PCLobbyNetworkManager::BroadcastFrame(const std::optional<Frame>& frame) {
    if (!CanSend(frame)) return;
    for (const auto& windows : {records.GetTableProcessList(), records.GetSlotProcessList()})
        for (const auto& window : windows) SendFrame(window->_tableGCKey, frame);
}

void PCLobbyNetworkManager::SendAnswers() {
    // Tables that have gone on lose their held answers, and emptying the set lets Receive accept
    // their answers again. What remains waits until the session has no event left to read, then
    // goes out once, since the map is emptied before the relaying.
    for (const int64 gcKey : std::exchange(has_gone_on, {})) parts_->answers.erase(gcKey);
    if (parts_->answers.empty() || session::NetworkManager::Instance()->HasEvent()) return;
    for (const auto& [gcKey, answer] : std::exchange(parts_->answers, {}))
        RelayRequest(packets::P_Select_REQ::kPid, *answer, gcKey);
}

// The record is held here, so a handler may remove its own window.
void PCLobbyNetworkManager::Receive(ProcessId process, ConnectionId connection, const Message& message) {
    const auto window = records.GetProcessInfoFromProcessID(process);
    if (!window) return;
    engine::RunGuarded(message.row->name, [&] {
        // The handshake has to pass before the test of _connectComplete, or no window could ever
        // complete it. Anything else sent earlier is dropped.
        if (const auto* hello = message.As<Table_Connect_Complete_PC>())
            return OnConnectedComplete(*this, *window, connection, *hello);
        if (!window->_connectComplete) return;
        const bool is_answer = message.row->pid == packets::P_Select_REQ::kPid;
        if (is_answer && has_gone_on.contains(window->_tableGCKey)) return;
        // One answer is kept for each table, so a later one replaces an earlier one that still
        // waits.
        if (is_answer && session::NetworkManager::Instance()->HasEvent())
            return void(parts_->answers[window->_tableGCKey] = message.packet);
        if (message.packet) return RelayRequest(message.row->pid, *message.packet, window->_tableGCKey);
        if (const WindowHandler* handler = FindWindowHandler(*message.row))
            return handler->call(message, *window);
        engine::LogError("PCLobbyNetworkManager: nothing handles {}", message.row->name);
    });
}

}  // namespace pc
