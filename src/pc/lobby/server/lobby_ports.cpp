/*
 * Answers what the commands, the table rows and the session ask of the lobby's windows, mostly by
 * passing it on to the PCLobbyNetworkManager or by reading and changing the window records there.
 * Those records are the shared state: table info, seat states and wishes are written into them,
 * and the queries and the sit-out notice read them back. The constructor enters the object in
 * three ports and the destructor takes it out. A relay session ends in two steps: AskWindowToEnd
 * asks the window and starts a timer, and CompleteRelayDrop then tells the session.
 */
#include "pc/lobby/server/lobby_ports.h"

#include "lobby/home/table_recovery.h"
#include "login/login_controller.h"
#include "login/scene_manager.h"
#include "net/packets/game/play.h"
#include "net/packets/lobby/system/state.h"
#include "net/session/network_manager.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/tournaments.h"
#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/reply_routes.h"
#include "pc/lobby/server/window_processes.h"
#include "pc/lobby/server/window_queues.h"
#include "table/model/lost_link.h"
#include "table/model/table_common.h"
#include "table/model/table_info_manager.h"
#include "tournament/result/unread_results.h"

namespace pc {
namespace {

// Seconds. A younger window isn't asked whether its session may end.
constexpr double kYoungWindow = 10;
// For the answer. A tournament's window withholds it while the player reads the result.
constexpr double kAnswerTime = 5;
constexpr double kResultTime = 600;
// For all tables of a rejoin to connect.
constexpr double kRejoinTime = 5;

const studio::Receiver commands_port(commands::PcWindows::of_lobby);
const studio::Receiver tables_port(table::PcLobby);
const studio::Receiver session_port(session::TableWindows);
const studio::Receiver start_anew(lobby::StartWindowsAnew, [] {
    if (const auto server = PCLobbyNetworkManager::Instance()) server->SetupServer();
});
// Tables show a game server's messages, and machines the lobby server's.
const studio::Receiver tell_windows(app::TellWindows, [](const std::string& text) {
    const auto server = PCLobbyNetworkManager::Instance();
    if (!server) return;
    packets::P_System_GS_Message_INFO at_tables;
    packets::P_System_Message_INFO at_machines;
    at_tables.message = at_machines.message = text;
    server->Broadcast(at_tables);
    server->Broadcast(at_machines);
});

// For the table's next window. Another table with this key must not inherit the wish to move.
void KeepWishes(const ProcessInfo& table) {
    using namespace table::TableCommonFuction;
    if (!table._connectComplete) return;  // those of the window before still wait for it
    // Read before it is removed: the value still has to go into the wishes below.
    const bool moves = IsReserveMoveTable(table._tableGCKey);
    if (moves) RemovePlayerPref_ReserveMoveTable(table._tableGCKey);
    table::TableInfoManager::Instance()->KeepWishes(
        int32(table._tableNo), {moves, table._isLeaving, table._takesOffExcess, table._isLeavingEverywhere});
}

// Also when its window has yet to come. A result that waits there is shown in the lobby, and so is a re-entry
// that he was about to confirm.
void NoteIfWatched(const WindowRecords& records, int64 gcKey) {
    // A key without a record counts as watchable. With one, tournament 7 is noted only for an
    // observer, and tournament 0 in either case; a result waiting in that window rules out both.
    const auto table = records.GetOpenOrExpected(gcKey);
    // The server names the ring games where it holds a seat: perhaps not this one any more, or not yet.
    const bool may_watch = !table || table->_isObserve || table->_tournamentID == 0;
    if (may_watch && !tournament::UnreadResults::Instance()->WaitsIn(gcKey)) table::NoteWatched(gcKey);
}

}  // namespace

LobbyPorts::LobbyPorts(PCLobbyNetworkManager& lobby) : lobby_(lobby) {
    SetOfLobby(this);
    table::PcLobby.Set(this);
    session::TableWindows.Set(this);
}

LobbyPorts::~LobbyPorts() {
    SetOfLobby(nullptr);
    table::PcLobby.Set(nullptr);
    session::TableWindows.Set(nullptr);
}

// --- The commands

void LobbyPorts::Send(const packets::Packet& packet, int64 gcKey) {
    if (gcKey == commands::kAllWindows)
        lobby_.Broadcast(packet);
    else
        SendTablePacket(lobby_, packet, gcKey);
}

bool LobbyPorts::IsSendableToTable(int64 gcKey) const { return lobby_.Queues().IsSendableToTable(gcKey); }
void LobbyPorts::PushCommand(const commands::Command& command) { lobby_.Queues().PushCommand(command); }
bool LobbyPorts::Route(const commands::Command& command) { return RouteLobbyPacket(lobby_, command); }
void LobbyPorts::SendAccount() { lobby_.Send_P_Account_Data_INFO_PC(); }
void LobbyPorts::SendTournaments() { lobby_.Send_P_Tournament_Data_INFO_PC(); }
void LobbyPorts::CloseAllSlotTable() { lobby_.CloseAllSlotTable(); }

// --- The tables' rows

int32 LobbyPorts::GetOpenedTableCount() const { return lobby_.GetOpenedTableCount(); }
int32 LobbyPorts::GetEmptyTableIndex() const { return lobby_.GetEmptyTableIndex(); }
void LobbyPorts::Send_P_Table_Focus_REQ_PC(int64 gcKey) {
    if (const auto table = lobby_.records.GetProcessInfo(gcKey)) lobby_.attention.Show(table);
}
void LobbyPorts::FocusLobby() { lobby_.attention.CallLobby(); }
void LobbyPorts::RefreshTag(int64 user, int32 tag, bool refreshNote, bool isHaveNote) {
    lobby_.Broadcast(P_Tag_Refresh_NOTI_PC{user, tag, refreshNote, isHaveNote});
}
void LobbyPorts::ExcuteTableProcess(int64 gcKey) { lobby_.ExcuteTableProcess(gcKey); }

std::optional<int64> LobbyPorts::TableOfPlayer() const {
    // The holder may be a window of another kind, and a table counts only after its handshake;
    // otherwise the answer is empty.
    const auto table = lobby_.attention.Holder();
    const bool is_table = table && table->_clientType == app::MultiClientType::Table;
    return is_table && table->_connectComplete ? std::optional(table->_tableGCKey) : std::nullopt;
}

std::optional<int64> LobbyPorts::FindTournamentTable(int32 tournament) const {
    if (const auto open = lobby_.records.GetProcessInfoFromTournamentID(tournament)) return open->_tableGCKey;
    // The loop adds tables whose window has yet to come. Ring games carry tournament 0, so without
    // the test a search for 0 would find one of them here.
    for (const auto& table : lobby_.records.GetOpenAndExpectedTables())
        if (tournament != 0 && table->_tournamentID == tournament) return table->_tableGCKey;
    return {};
}

bool LobbyPorts::IsOpenedTable(int32 tableNumber) const {
    return std::ranges::count(lobby_.records.GetTableNumberList(), tableNumber) > 0;
}

bool LobbyPorts::IsSeatOpen(int32 tournament, int32 tableNumber) const {
    const auto tables = lobby_.records.GetOpenAndExpectedTables();
    // For tournament 7 and table 3, a record of 7 at table 3 is enough even if he only watches.
    // One at table 5 counts only when he has a seat there.
    return std::ranges::any_of(tables, [&](const auto& table) {
        return tournament != 0 && table->_tournamentID == tournament &&
               (int32(table->_tableNo) == tableNumber || !table->_isObserve);
    });
}

bool LobbyPorts::HasSeat(int64 gcKey) const {
    const auto table = lobby_.records.GetOpenOrExpected(gcKey);
    return table && !table->_isObserve;
}

void LobbyPorts::AddCommandContainer(int64 gcKey) {
    lobby_.records.Expect(gcKey);
    lobby_.Queues().AddCommandContainer(gcKey);
}

void LobbyPorts::ProcessLockList() {
    // The copy is needed because ForgetLockList empties mLockList. Forgetting comes before the
    // keys are handed on, so UpdateLockList finds a count of 0 and doesn't do it again.
    const std::vector<int64> keys = mLockList;
    ForgetLockList();
    lobby_.attention.OnRejoin(keys);
    if (const auto window = PCLobbyWindow::Instance()) window->ProcessLockList(keys);
}

void LobbyPorts::ForgetLockList() {
    mLockList.clear();
    mTotalLockListCount = 0;
    rejoining_since_.reset();
}

void LobbyPorts::UpdateLockList() {
    if (mTotalLockListCount < 1) return;
    const double now = engine::World::Get().clock.RealTime();
    // The clock starts on the first frame that finds a rejoin pending. Started at 100.0, it still
    // waits at 105.0 and goes on without the missing tables at the first frame after that.
    if (!rejoining_since_) rejoining_since_ = now;
    if (now - *rejoining_since_ > kRejoinTime) ProcessLockList();
}

void LobbyPorts::AddTableInfo(int64 gcKey, int32 tournament, uint32 tableNumber) {
    const auto table = lobby_.records.GetOpenOrExpected(gcKey);
    if (!table) return;
    table->_tournamentID = tournament;
    table->_tableNo = tableNumber;
    table->_myClubNumber = session::NetworkManager::Instance()->tables.WayTo(gcKey)._clubNumber;
}

void LobbyPorts::AddTableInfo(int64 gcKey, int32 spinAndGoOptionNo) {
    if (const auto table = lobby_.records.GetOpenOrExpected(gcKey))
        table->_spinAndGoOptionNo = spinAndGoOptionNo;
}

int32_t LobbyPorts::GetTournamentID(int64 gcKey) const {
    const auto table = lobby_.records.GetOpenOrExpected(gcKey);
    return table ? table->_tournamentID : 0;
}

void LobbyPorts::AddSiNumber(int64 gcKey, packets::_e_si_no siNumber) {
    const auto table = lobby_.records.GetOpenOrExpected(gcKey);
    // The new number is stored either way, but only a change is told. It matters to the notice
    // because TellWhetherAllRest counts some kinds of game as resting by this number.
    if (!table || std::exchange(table->_siNumber, siNumber) == siNumber) return;
    TellWhetherAllRest(lobby_);
}

void LobbyPorts::KeepWishes(int64 gcKey) {
    if (const auto table = lobby_.records.GetOpenOrExpected(gcKey)) pc::KeepWishes(*table);
}

void LobbyPorts::SetTableState(int64 gcKey, packets::_e_seat_state_t state, bool isAdd) {
    const auto table = lobby_.records.GetOpenOrExpected(gcKey);
    if (!table) return;
    // Sitting down with isAdd set makes him a player who isn't sitting out. Without it he becomes
    // an observer, and the sit-out flag stays as it was.
    if (state == packets::_e_seat_state_t::SD_SITDOWN) {
        table->_isObserve = !isAdd;
        if (isAdd) table->_isTableSitout = false;
    } else if (state == packets::_e_seat_state_t::SD_SITOUT) {
        table->_isTableSitout = isAdd;
    } else {
        return;
    }
    TellWhetherAllRest(lobby_);
}

// --- The session

packets::List<int32> LobbyPorts::WindowTableNumbers() { return lobby_.records.GetTableNumberList(); }
void LobbyPorts::OnLogout() {
    lobby_.attention.OnRejoin({});  // there was nothing to rejoin
    lobby_.Disconnect();
}

// Who has only just asked for that table is told that it doesn't come.
void LobbyPorts::CloseWindow(int64 gcKey) {
    // Fetched before closing, which may take the record out of the list; the shared pointer keeps
    // it readable for the test below.
    const auto table = lobby_.records.GetOpenOrExpected(gcKey);
    lobby_.Processes().CloseTable(gcKey);
    if (table && !table->_connectComplete && table->_isObserve) TellCantOpenTable();
}

bool LobbyPorts::HasWindow(int64 gcKey) {
    const auto table = lobby_.records.GetTable(gcKey);
    return table && table->_connectComplete;
}

void LobbyPorts::OnReEntry(int64 gcKey) {
    // With the value gone, a timer that AskWindowToEnd has started finds nothing to complete, so
    // the session isn't ended under a player who re-enters.
    if (const auto table = lobby_.records.GetTable(gcKey)) table->_relayDropped.reset();
    lobby_.SendClient(gcKey, P_MTT_ReEntry_RES_PC{gcKey});
}

void LobbyPorts::ShowLeaving(int64 gcKey, bool leaves) {
    lobby_.SendClient(gcKey, P_Table_Leaving_INFO_PC{gcKey, leaves});
}

// The windows tell the player and end. One that can't hear it yet would show an empty table for ever.
void LobbyPorts::OnLinkLost() {
    tournament::UnreadResults::Instance()->OnLinkLost();
    lobby_.Broadcast(Table_Disconnect{});
    ForgetLockList();
    lobby_.Processes().CloseUnconnected();
    // Its window says so too, but ends below the lobby.
    if (lobby_.records.GetOpenedSlotCount() > 0) app::SceneManager::Instance()->reconnectedSlotScent = true;
    for (const auto& table : lobby_.records.GetTableProcessList()) {
        table->_want = {};
        // The prefix is needed, as the member of the same name takes a key and hides the function
        // for a record.
        pc::KeepWishes(*table);
    }
    lobby_.attention.OnLinkLost();
    // The member FocusLobby would only call for attention through CallLobby; the free function
    // uses ShowLobby.
    pc::FocusLobby();
}

bool LobbyPorts::AskWindowToEnd(int64 gcKey, bool with_link) {
    // Noted before either return below, so a window that is too young or can't be reached is
    // remembered too.
    if (with_link) NoteIfWatched(lobby_.records, gcKey);
    if (lobby_.records.GetProcessExcutedTime(gcKey) < kYoungWindow) return false;
    if (!lobby_.SendClient(gcKey, P_RelayDisconnected_REQ_PC{gcKey, with_link})) return false;

    const auto table = lobby_.records.GetTable(gcKey);
    // A value means that the window has been asked and no end has followed yet; the bool inside is
    // handed on by CompleteRelayDrop.
    table->_relayDropped = with_link;
    const std::string timer = fmt::format("relay drop {}", gcKey);
    // Only a weak pointer, since the window may close long before the 600 seconds of a tournament
    // are over; the call then does nothing.
    const auto complete = [window = std::weak_ptr(table)] {
        if (const auto open = window.lock()) CompleteRelayDrop(*open);
    };
    // Asking the same window again starts its time anew. Left running, the earlier call would cut
    // the second wait short.
    lobby_.CancelCalls(timer);
    lobby_.After(table->_tournamentID == 0 ? kAnswerTime : kResultTime, complete, engine::CallClock::Real,
                 timer);
    return true;
}

void CompleteRelayDrop(ProcessInfo& window) {
    // Emptied before the session is told, so of the answer and the timer only the first gets
    // through.
    if (const auto with_link = std::exchange(window._relayDropped, std::nullopt))
        session::NetworkManager::Instance()->tables.ProcessRelayDisconnected(window._tableGCKey, *with_link);
}

}  // namespace pc
