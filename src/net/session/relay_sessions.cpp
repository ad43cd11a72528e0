#include "net/session/relay_sessions.h"

#include "engine/base/log.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "net/transport/networker.h"
#include "studio/debug.h"

namespace session {

using studio::QNDebug;
using transport::_e_error;

constexpr double kCloseDue = 10, kTableDue = 20;  // seconds

static std::string CloseTimer(int64 gc_key) { return fmt::format("close {}", gc_key); }
static std::string EntryTimer(int64 gc_key) { return fmt::format("entry {}", gc_key); }

// Of ring games, whose numbers differ whatever is played there. Several tables of a tournament may be open.
static bool IsSameTable(const TableDataInfo& one, const TableDataInfo& other) {
    return one._tableNumber == other._tableNumber && one._tournamentNumber == 0 &&
           other._tournamentNumber == 0;
}

void RelaySessions::SetNetwork(transport::Networker* network) {
    network_ = network;
    open_.clear();
    ends_due_.clear();
    re_entries_.clear();
}

void RelaySessions::SetTableDataInfo(int64 gc_key, TableDataInfo info) {
    if (info.has_seat) {
        owner_.CancelCalls(EntryTimer(gc_key));  // the lobby's HeldTables looks after these
        // The server names the table, but not what had led there.
        for (const auto& [key, way] : joined_)
            if (IsSameTable(way, info)) info.wish = way.wish;
    } else {
        EndIfSilent(gc_key);
    }
    infos_[gc_key] = std::move(info);
}

TableDataInfo* RelaySessions::GetTableDataInfo(int64 gc_key) {
    const auto found = infos_.find(gc_key);
    return found == infos_.end() ? nullptr : &found->second;
}

const TableDataInfo* RelaySessions::Coming(int64 gc_key) const {
    const auto asked = infos_.find(gc_key), joined = joined_.find(gc_key);
    if (asked != infos_.end()) return &asked->second;
    const bool enters = IsWanted(gc_key) && !there_.contains(gc_key);
    return enters && joined != joined_.end() ? &joined->second : nullptr;
}

std::vector<int64> RelaySessions::ComingKeys() const {
    std::vector<int64> keys;
    for (const auto& [gc_key, way] : infos_) keys.push_back(gc_key);
    for (const int64 gc_key : open_)
        if (!infos_.contains(gc_key) && Coming(gc_key)) keys.push_back(gc_key);
    return keys;
}

std::optional<int64> RelaySessions::ComingKey(const Wish& wish) const {
    for (const int64 gc_key : ComingKeys()) {
        const TableDataInfo& way = *Coming(gc_key);
        const bool fulfils = wish == way.wish || wish == Wish::Tournament(way._tournamentNumber) ||
                             wish == Wish::Table(way._connectGameType, way._tableNumber);
        if (fulfils && !way._isTableMove) return gc_key;
    }
    return {};
}

std::optional<int64> RelaySessions::OtherKeyOf(const TableDataInfo& table, int64 gc_key) const {
    if (table._tableNumber == 0) return {};
    const auto leads_there = [&](const auto& way) {
        return way.first != gc_key && IsSameTable(way.second, table);
    };
    const auto asked = std::ranges::find_if(infos_, leads_there);
    if (asked != infos_.end()) return asked->first;
    const auto open = std::ranges::find_if(
        joined_, [&](const auto& way) { return IsWanted(way.first) && leads_there(way); });
    return open == joined_.end() ? std::nullopt : std::optional(open->first);
}

bool RelaySessions::RelayConnect(const std::string& ip, int port, int64 gc_key) {
    if (!network_) return false;
    const _e_error created = network_->session_create(gc_key, ip, port);
    const bool exists = created == _e_error::no_error;
    const _e_error connected = exists ? network_->session_connect(gc_key) : created;
    const std::string line =
        fmt::format("RelayConnect - IP[{}] Port[{}] GC Key[{}] Error Create[{}] Error Connect[{}]", ip, port,
                    gc_key, transport::ToString(created), transport::ToString(connected));
    // Without the session there was no link any more, and nobody will report its end.
    if (exists && connected != _e_error::relay_no_gc) ++ends_due_[gc_key];
    if (connected != _e_error::no_error) {
        // The link may have gone since the server named this place. The next login names it again.
        if (connected != _e_error::not_connected) engine::LogError("NetworkManager: {}", line);
        GiveUp(gc_key, connected == _e_error::not_connected);
        Commands().RemoveTable(gc_key);
        return false;
    }
    QNDebug::Log("NetworkManager", "{}", line);
    open_.insert(gc_key);
    asked_.erase(gc_key);
    ended_.erase(gc_key);
    NoteStaying(gc_key);
    owner_.CancelCalls(CloseTimer(gc_key));
    const TableDataInfo* info = GetTableDataInfo(gc_key);
    if (!info || !info->_isTableMove) {  // else it has both
        TableSlots->Reserve(gc_key);
        there_.erase(gc_key);
    }
    joined_[gc_key] = {._ip = ip, ._port = port};
    if (info && info->_isTableMove) NoteWay(gc_key, *info);  // he has left the table before
    EndIfSilent(gc_key);
    Notices->ShowWait(10, true);
    return true;
}

bool RelaySessions::OnConnected(int64 gc_key) {
    Notices->HideWait();
    const TableDataInfo* info = GetTableDataInfo(gc_key);
    if (!info) {
        engine::LogError("GetTableDataInfo is null: GC Key [{}]", gc_key);
        req_relay_disconnect(gc_key);
        return false;
    }
    if (info->_isGPSRestriction)
        locating_[gc_key].Restart(owner_, WaitForPosition(gc_key));
    else
        SendConnect(gc_key, {});
    return true;
}

engine::Routine RelaySessions::WaitForPosition(int64 gc_key) {
    owner_.CancelCalls(EntryTimer(gc_key));  // the player may be asked for it
    Position position = Host().GetPosition();
    while (position.state == Position::State::loading) {
        co_await engine::RealSeconds(0.1);
        position = Host().GetPosition();
    }
    if (position.state == Position::State::known) {
        SendConnect(gc_key, {packets::_e_gps::gps, position.latitude, position.longitude});
        co_return;
    }
    Notices->ShowNoPosition();
    RemoveTableDataInfo(gc_key);
    req_relay_disconnect(gc_key);
}

void RelaySessions::NoteWay(int64 gc_key, TableDataInfo info) {
    const TableDataInfo server = joined_[gc_key];
    info._ip = server._ip;
    info._port = server._port;
    info._isTableMove = info.moving = false;
    joined_[gc_key] = std::move(info);
}

void RelaySessions::NoteNumber(int64 gc_key, int32 table) { joined_[gc_key]._tableNumber = table; }

void RelaySessions::SendConnect(int64 gc_key, const packets::P_Gps_info& place) {
    const TableDataInfo info = infos_.extract(gc_key).mapped();
    NoteWay(gc_key, info);
    const ClientFacts facts = Host().Facts();
    packets::P_Connect_REQ request;
    request.si_no = info._connectGameType;
    request.tableNo = info._tableNumber;
    request.userNo = facts.user_number;
    request.my_club_no = info._clubNumber;
    request.loginSessionKey = facts.session_key;
    request.gameOptionNo = info._gameOption;
    request.gps = place;
    request.mtt_reg_yn = Registrations->IsRegistered(info._tournamentNumber);
    request.poker_chip_free_channel_type = info._poker_chip_free_channel_type;
    request.is_move_table = info._isTableMove;
    SendTo(gc_key, packets::P_Connect_Version_REQ());
    SendTo(gc_key, request);
    EndIfSilent(gc_key);
}

void RelaySessions::req_relay_disconnect(int64 gc_key) {
    NoteLeaving(gc_key);
    GiveUp(gc_key);
    QNDebug::Log("NetworkManager", "req_relay_disconnect GC Key[{}]", gc_key);
}

void RelaySessions::CancelMove(int64 gc_key) {
    const TableDataInfo* next = GetTableDataInfo(gc_key);
    if (!next || !next->_isTableMove) return;
    const bool is_connecting = next->moving;
    RemoveTableDataInfo(gc_key);
    if (is_connecting) req_relay_disconnect(gc_key);
}

void RelaySessions::EndWhenClosed(int64 gc_key) {
    const auto end = [this, gc_key] {
        if (IsConnectedGSKey(gc_key)) req_relay_disconnect(gc_key);
    };
    owner_.After(kCloseDue, end, engine::CallClock::Real, CloseTimer(gc_key));
}

void RelaySessions::EndIfSilent(int64 gc_key) {
    owner_.CancelCalls(EntryTimer(gc_key));
    owner_.After(
        kTableDue, [this, gc_key] { OnSilence(gc_key); }, engine::CallClock::Real, EntryTimer(gc_key));
}

// Who comes back to his seat is offered the way there, as after any session that ends by itself.
void RelaySessions::OnSilence(int64 gc_key) {
    const TableDataInfo* asked = GetTableDataInfo(gc_key);
    const bool is_open = IsConnectedGSKey(gc_key);
    if (is_open && !(asked && asked->_ip.empty())) return GiveUp(gc_key);
    if (!asked) return;
    const TableDataInfo way = infos_.extract(gc_key).mapped();
    if (way._isTableMove) return;  // he is still at the table before
    TableSlots->Release(gc_key);
    way.has_seat ? Lose(gc_key, way) : Notices->ShowSlow();
}

void RelaySessions::NoteArrival(int64 gc_key) {
    owner_.CancelCalls(EntryTimer(gc_key));
    joined_[gc_key].has_seat = false;
    if (!TableWindows || TableWindows->HasWindow(gc_key)) there_.insert(gc_key);
}

// What goes with the link comes back with it: its places are released together, when all sessions have ended.
void RelaySessions::GiveUp(int64 gc_key, bool with_link) {
    ended_.erase(gc_key);
    locating_[gc_key].Stop();
    if (!with_link) TableSlots->Release(gc_key);
    if (!network_) return;
    network_->session_disconnect(gc_key);
    network_->session_erase(gc_key);
    if (!ends_due_.contains(gc_key)) open_.erase(gc_key);  // it had ended before; nothing more will come
}

void RelaySessions::OnDisconnected(int64 gc_key, bool with_link) {
    const auto due = ends_due_.find(gc_key);
    if (due != ends_due_.end() && --due->second > 0) return;  // of an earlier session with this key
    ends_due_.erase(gc_key);
    if (!IsConnectedGSKey(gc_key)) return;  // it never came about

    locating_[gc_key].Stop();
    Notices->HideWait();
    QNDebug::Log("OnRelayDisconnected", "GC Key[{}] isSocketClose_[{}]", gc_key, with_link);
    if (with_link) re_entries_.erase(gc_key);  // the next login names the new place among the held ones
    if (!re_entries_.contains(gc_key) && TableWindows && TableWindows->AskWindowToEnd(gc_key, with_link))
        asked_.insert(gc_key);
    else
        End(gc_key, with_link);
}

// The next login says where the player sits.
void RelaySessions::OnLinkDown() {
    ends_due_.clear();
    infos_.clear();
}

void RelaySessions::ProcessRelayDisconnected(int64 gc_key, bool with_link) {
    if (asked_.erase(gc_key) > 0) End(gc_key, with_link);  // else its key has passed on since
}

void RelaySessions::EnterAgain(int64 gc_key, ReEntry entry) {
    re_entries_[gc_key] = entry;
    asked_.erase(gc_key);  // the window's answer would end the next session
    const bool has_ended = !ends_due_.contains(gc_key);
    GiveUp(gc_key);
    if (has_ended) End(gc_key, false);
}

void RelaySessions::End(int64 gc_key, bool with_link) {
    const auto again = re_entries_.extract(gc_key);
    // The session stays until that popup is done, which ends it with req_relay_disconnect.
    if (!again && TableSlots->IsOpen(gc_key) && TableViews->ShowsResult(gc_key)) return NoteEnded(gc_key);

    const bool was_coming = Coming(gc_key);
    const bool was_leaving = leaving_.erase(gc_key) > 0;
    GiveUp(gc_key, with_link);
    if (with_link) return;
    if (again ? !TakePlace(gc_key, again.mapped()) : !MoveOn(gc_key)) {
        // It may have ended before it could enter.
        if (auto next = infos_.extract(gc_key)) NoteWay(gc_key, std::move(next.mapped()));
        TableDataInfo way = WayTo(gc_key);
        way.has_seat = !was_leaving && (way.has_seat || TableViews->HasSeat(gc_key));
        Lose(gc_key, way);
        // He has asked for this table, and may have paid for it.
        if (was_coming && !was_leaving && !way.has_seat) TableViews->OfferWayBack(way, false);
    }
    Commands().RemoveTable(gc_key);
}

// Its window or screen goes. Who has a seat there is offered the way back.
void RelaySessions::Lose(int64 gc_key, const TableDataInfo& way) {
    if (way.has_seat) TableSlots->KeepWishes(gc_key);
    if (TableWindows) TableWindows->CloseWindow(gc_key);
    if (Host().GetRole() == Role::phone) TableViews->CloseTableView(gc_key);
    if (way.has_seat) TableViews->OfferWayBack(way, true);
}

bool RelaySessions::TakePlace(int64 gc_key, const ReEntry& entry) {
    if (entry.game_server == 0) return false;
    SetTableDataInfo(gc_key, {._connectGameType = entry.game,
                              ._tournamentNumber = entry.tournament,
                              ._clubNumber = entry.club,
                              ._gsNo = entry.game_server,
                              .has_seat = true});
    EndIfSilent(gc_key);
    packets::P_GS_Info_REQ request;
    request.reqDataList.push_back({entry.game_server, int32(gc_key)});
    Send(request);
    TableSlots->Forget(gc_key);
    if (TableWindows) TableWindows->OnReEntry(gc_key);
    return true;
}

// The session was closed to open one with another table's server in its place.
bool RelaySessions::MoveOn(int64 gc_key) {
    TableDataInfo* info = GetTableDataInfo(gc_key);
    if (!info || !info->_isTableMove) return false;
    // If it was on its way before, the new server has refused. Or the old session has ended too soon.
    const bool may_move = !info->_ip.empty() && !std::exchange(info->moving, true);
    if (may_move && RelayConnect(info->_ip, info->_port, gc_key)) return true;
    RemoveTableDataInfo(gc_key);
    return false;
}

}  // namespace session
