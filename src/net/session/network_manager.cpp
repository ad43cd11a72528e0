#include "net/session/network_manager.h"

#include "engine/base/log.h"
#include "engine/core/world.h"
#include "engine/data/encoding.h"
#include "engine/platform/processes.h"
#include "engine/store/preferences.h"
#include "net/packets/game/play.h"
#include "net/session/ask_in_turn.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "net/transport/aes256_cbc.h"
#include "studio/debug.h"

namespace session {
namespace {

using studio::QNDebug;
using transport::aes256_cbc;

// The SDK hands out the Base64 form of a hexadecimal text.
transport::ByteList KeyBytes(const std::string& text) {
    return aes256_cbc::hex_to_bytes(engine::FromBase64(text).value_or(""));
}

std::filesystem::path LauncherFile() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "KRV Poker Launcher";
}

// A ring game that the PC program was asking for waits for the next link, with those behind it.
void AskAgain(RelaySessions& tables, ReservedOpenings& openings) {
    const std::vector<int32> waiting = openings.GetReserveTableGCKeyList();
    for (const int64 gc_key : tables.ComingKeys()) {
        if (!tables.GetTableDataInfo(gc_key)) continue;  // it was being entered
        TableDataInfo info = *tables.GetTableDataInfo(gc_key);
        if (info.has_seat) continue;  // the server names it
        const bool reserved = info._gameOption != 0 && info._gsNo == gc_key && !info._isTableMove;
        if (!reserved || std::ranges::count(waiting, info._gsNo) > 0) continue;
        info._ip.clear();  // of the lost session
        openings.Push_ReserveTableDataInfo_Auto(std::move(info));
    }
}

}  // namespace

NetworkManager::NetworkManager()
    : tables(*this, dispatcher), openings(*this, tables, dispatcher), under_way(*this, tables, openings) {}

void NetworkManager::OnCreated() {
    ++NetworkManager::link_number;  // what the last run has asked is never answered
    engine::World::Get().In(engine::Phase::Network, [self = engine::Ref<NetworkManager>(this)] {
        if (self) self->Step();
    });
}

void NetworkManager::OnDestroyed() { Disconnect(); }

// A table's view asks for the present itself. One that is being entered has none yet, and in the PC program
// the windows may have gone on meanwhile.
void NetworkManager::OnResumed() {
    for (const int64 gc_key : tables.GetConnectedGSKeyList()) {
        if (!TableWindows && !tables.Coming(gc_key)) continue;
        packets::P_App_GS_Front_REQ request;
        SendRequest(gc_key, request, request.kPid, nullptr, true);
    }
}

bool NetworkManager::Initialize(const std::string& enc_key, const std::string& iv_key) {
    network_.reset();
    tables.SetNetwork(nullptr);
    dispatcher.Reset();
    link_ = Link::down;
    next_.reset();
    const bool made = engine::RunGuarded("NetworkManager.Initialize", [&] {
        const auto cipher = std::make_shared<const aes256_cbc>(KeyBytes(enc_key), KeyBytes(iv_key));
        transport::callback_app& hears = *this;
        network_.emplace(hears, false, cipher);
    });
    tables.SetNetwork(network_ ? &*network_ : nullptr);
    return made;
}

void NetworkManager::Step() {
    if (!network_) return;
    network_->Update(engine::World::Get().clock.RealStep());
    TakeEvent();
    if (Host().GetRole() != Role::phone) openings.Step();
}

void NetworkManager::Connect(const std::string& ip, int port, bool show_overlay) {
    if (!network_ || link_ != Link::down) return;
    link_ = Link::connecting;
    network_->ls_create(ip, port);
    network_->ls_connect();
    QNDebug::Log("NetworkManager", "Connect {}:{}", ip, port);
    if (show_overlay) Notices->ShowWait(10, false);
}

void NetworkManager::ConnectAnew(const std::string& ip, int port) {
    if (link_ == Link::down) return Connect(ip, port, false);
    ReconnectDisconnect();
    next_ = {ip, port};
}

void NetworkManager::Disconnect() {
    // Without a link nobody would read the mark, and it would make a log-out of the next loss.
    _logout = link_ != Link::down;
    openings.Clear();  // or the next player's login would open them
    ReconnectDisconnect();
}

void NetworkManager::ReturnToIntro() {
    WayBack::Instance()->OnSignedOut();
    Disconnect();
    if (!_logout) LoginFlow->GoToIntro();
}

void NetworkManager::ReconnectDisconnect() {
    next_.reset();
    if (network_) network_->ls_disconnect();
}

void NetworkManager::Logout(bool sign_out) {
    engine::StoredPreferences().SetInteger("KeepLogin", 0);
    engine::StoredPreferences().SetText("LoginType", "None");
    Disconnect();
    WayBack::Instance()->OnSignedOut();
    if (TableWindows) TableWindows->OnLogout();
    LoginFlow->ForgetAccount(sign_out);
}

void NetworkManager::Write(int64 gc_key, const packets::Packet& request) {
    if (!network_) return;
    if (gc_key == kLobby) return void(network_->ls_send(request));
    tables.OnRequest(gc_key, request);
    network_->session_send(gc_key, request);
}

void NetworkManager::OnConnected() {
    QNDebug::Log("NetworkManager", "OnConnected");
    link_ = Link::up;
    ++NetworkManager::link_number;
    tables.OnLinkDown();  // what was asked without a link has reached nobody
    under_way.OnLinkDown();
    WayBack::Instance()->OnLinkUp() ? LoginFlow->OnLinkUp() : ReconnectDisconnect();
}

// The relay sessions' ends have come before.
void NetworkManager::OnDisconnected() {
    Notices->HideWait();
    QNDebug::Log("NetworkManager", "OnDisconnected");
    link_ = Link::down;
    const std::optional<Server> next = std::exchange(next_, {});
    const bool logs_out = std::exchange(_logout, false);
    const auto way_back = WayBack::Instance();
    const bool comes_back = !logs_out && !way_back->HasEnded();
    comes_back ? AskAgain(tables, openings) : openings.Clear();
    tables.OnLinkDown();
    under_way.OnLinkDown();
    TableSlots->ForgetAll();
    Commands().RemoveAllTables();
    if (Registrations) Registrations->ForgetRegistrations();

    if (!comes_back) {
        if (TableWindows) TableWindows->OnLogout();
        if (!way_back->HasEnded()) LoginFlow->GoToIntro();  // or else the notice leads there
        return;
    }
    if (next) Connect(next->ip, next->port, false);
    way_back->OnLinkLost();
    if (TableWindows) TableWindows->OnLinkLost();
}

bool NetworkManager::OnRecved(uint16_t segment, uint16_t offset, const transport::PacketObject& data) {
    dispatcher.Dispatch(kLobby, segment, offset, data);
    return true;
}

bool NetworkManager::OnRelayRecved(int64_t gc_key, uint16_t segment, uint16_t offset,
                                   const transport::PacketObject& data) {
    dispatcher.Dispatch(gc_key, segment, offset, data);
    return true;
}

bool NetworkManager::OnRelayConnected(int64_t gc_key) { return tables.OnConnected(gc_key); }

bool NetworkManager::OnRelayDisconnected(int64_t gc_key, bool with_link) {
    tables.OnDisconnected(gc_key, with_link);
    return true;
}

bool NetworkManager::HasLauncher() { return std::filesystem::exists(LauncherFile()); }

void NetworkManager::ExcuteLauncher() {
    engine::Platform<engine::Processes>().Start(
        {LauncherFile().string(), "-screen-width", "480", "-screen-height", "300", "-center_screen"});
    engine::World::Get().RequestQuit();
}

}  // namespace session
