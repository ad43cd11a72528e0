#include "net/session/relay_sessions.h"

#include "engine/base/log.h"
#include "net/packets/lobby/system/login.h"
#include "net/session/dispatcher.h"
#include "net/session/send.h"
#include "net/session/session_host.h"
#include "net/transport/networker.h"
#include "studio/debug.h"

namespace session {

using studio::QNDebug;
using transport::_e_error;

static std::string TimerOf(int64 gc_key) { return fmt::format("table {}", gc_key); }
static std::string MoveTimerOf(int64 gc_key) { return fmt::format("next table {}", gc_key); }

static const StageRule& RuleAt(Stage stage) { return kStageRules[size_t(stage)]; }

// Of ring games, whose numbers differ whatever is played there. Several tables of a tournament may be open.
static bool IsSameTable(const TableDataInfo& one, const TableDataInfo& other) {
    return one._tableNumber == other._tableNumber && one._tournamentNumber == 0 &&
           other._tournamentNumber == 0;
}

RelaySessions::RelaySessions(engine::Component& owner, Dispatcher& dispatcher) : owner_(owner) {
    dispatcher.Arrived.Add(this, [this](const Arrival& arrival) {
        if (arrival.gc_key == kLobby) return;
        Table& table = tables_[arrival.gc_key];
        const bool is_ring_game = table.way._tournamentNumber == 0;
        if (is_ring_game && table.seat.OnArrival(arrival)) table.way.has_seat = table.seat.IsPaid();
    });
}

void RelaySessions::SetNetwork(transport::Networker* network) {
    network_ = network;
    OnLinkDown();
}

// --- The stages

Stage RelaySessions::At(int64 gc_key) const {
    const auto found = tables_.find(gc_key);
    return found == tables_.end() ? Stage::gone : found->second.stage;
}

void RelaySessions::Follow(int64 gc_key, Event event) {
    const Stage now = At(gc_key), next = RuleAt(now).*event;
    if (next == Stage::lost) return Lose(gc_key, event);
    if (next == Stage::closing) return Close(gc_key);
    if (next == now) return;
    if (next == Stage::gone) return GiveWay(gc_key);
    Become(gc_key, next);
}

void RelaySessions::Become(int64 gc_key, Stage stage) {
    Table& table = tables_[gc_key];
    const bool leaves = stage == Stage::leaving;
    // What stands there until the window closes can't be used either.
    const bool ends = stage == Stage::closing || stage == Stage::gone;
    const bool was_leaving = table.stage == Stage::leaving || table.stage == Stage::closing;
    if (TableWindows && !ends && leaves != was_leaving) TableWindows->ShowLeaving(gc_key, leaves);
    table.stage = stage;
    if (stage == Stage::there) table.before.reset();
    owner_.CancelCalls(TimerOf(gc_key));
    const double seconds = RuleAt(stage).seconds;
    if (seconds == 0 || (stage == Stage::asked && table.way.held)) return;
    const auto silent = [this, gc_key] { Follow(gc_key, &StageRule::silent); };
    owner_.After(seconds, silent, engine::CallClock::Real, TimerOf(gc_key));
    if (!leaves) return;
    // Perhaps he has left, and only the answer got lost.
    const auto ask_again = [gc_key] { SendTo(gc_key, packets::P_Close_REQ()); };
    owner_.After(seconds / 2, ask_again, engine::CallClock::Real, TimerOf(gc_key));
}

// --- What is asked for, and what is open

void RelaySessions::SetTableDataInfo(int64 gc_key, TableDataInfo info) {
    if (info.has_seat) {
        // The server names the table, but not what had led there.
        for (const auto& [key, table] : tables_)
            if (IsSameTable(table.way, info)) info.wish = table.way.wish;
    }
    DropNext(gc_key);
    Table& table = tables_[gc_key];
    const bool is_open = IsConnectedGSKey(gc_key) && table.stage < Stage::closing;
    if (info._isTableMove && !is_open) return;  // he has left meanwhile
    if (is_open) {
        table.next = std::move(info);
        const auto give_up = [this, gc_key] { OnRefused(gc_key); };
        owner_.After(kLongestMove, give_up, engine::CallClock::Real, MoveTimerOf(gc_key));
        return;
    }
    table = {.way = std::move(info), .ends_due = table.ends_due};
    Become(gc_key, Stage::asked);
}

TableDataInfo* RelaySessions::GetTableDataInfo(int64 gc_key) {
    const auto found = tables_.find(gc_key);
    if (found == tables_.end()) return nullptr;
    Table& table = found->second;
    if (table.next) return &*table.next;
    return table.stage >= Stage::asked && table.stage < Stage::entering ? &table.way : nullptr;
}

void RelaySessions::RemoveTableDataInfo(int64 gc_key) {
    DropNext(gc_key);
    if (At(gc_key) == Stage::asked) GiveWay(gc_key);
}

void RelaySessions::DropNext(int64 gc_key) {
    tables_[gc_key].next.reset();
    owner_.CancelCalls(MoveTimerOf(gc_key));
}

const TableDataInfo* RelaySessions::Coming(int64 gc_key) const {
    const auto found = tables_.find(gc_key);
    if (found == tables_.end()) return nullptr;
    const Table& table = found->second;
    if (table.next) return &*table.next;
    // The window of the table before says nothing.
    const bool is_seen = TableWindows && !table.before && TableWindows->HasWindow(gc_key);
    const Stage last = TableWindows ? Stage::there : Stage::entering;
    const bool comes = table.stage >= Stage::asked && table.stage <= last && !is_seen;
    return comes ? &table.way : nullptr;
}

std::vector<int64> RelaySessions::ComingKeys() const {
    std::vector<int64> keys;
    for (const auto& [gc_key, table] : tables_)
        if (Coming(gc_key)) keys.push_back(gc_key);
    return keys;
}

std::optional<int64> RelaySessions::ComingKey(const Wish& wish) const {
    for (const int64 gc_key : ComingKeys()) {
        const TableDataInfo& way = *Coming(gc_key);
        // After a restart nobody knows any more what had led to his own seat.
        const bool is_own_seat = way.has_seat && way._tournamentNumber == 0 && way.wish == Wish();
        const bool fulfils =
            wish == way.wish || wish == Wish::Tournament(way._tournamentNumber) ||
            wish == Wish::Table(way._connectGameType, way._tableNumber) ||
            (is_own_seat && wish.kind == Wish::any_seat && wish.what == int64(way._connectGameType));
        if (fulfils && !way._isTableMove) return gc_key;
    }
    return {};
}

std::optional<int64> RelaySessions::OtherKeyOf(const TableDataInfo& way, int64 gc_key) const {
    if (way._tableNumber == 0) return {};
    for (const auto& [key, table] : tables_) {
        if (key == gc_key) continue;
        const bool is_here = table.stage >= Stage::asked && table.stage <= Stage::there;
        if ((table.next && IsSameTable(*table.next, way)) || (is_here && IsSameTable(table.way, way)))
            return key;
    }
    return {};
}

std::vector<int64> RelaySessions::GetConnectedGSKeyList() const {
    std::vector<int64> keys;
    for (const auto& [gc_key, table] : tables_)
        if (IsConnectedGSKey(gc_key)) keys.push_back(gc_key);
    return keys;
}

// --- The way to a table

bool RelaySessions::RelayConnect(const std::string& ip, int port, int64 gc_key) {
    if (!network_) return false;
    Table& table = tables_[gc_key];
    const _e_error created = network_->session_create(gc_key, ip, port);
    const bool exists = created == _e_error::no_error;
    const _e_error connected = exists ? network_->session_connect(gc_key) : created;
    const std::string line =
        fmt::format("RelayConnect - IP[{}] Port[{}] GC Key[{}] Error Create[{}] Error Connect[{}]", ip, port,
                    gc_key, transport::ToString(created), transport::ToString(connected));
    // Without the session there was no link any more, and nobody will report its end.
    if (exists && connected != _e_error::relay_no_gc) ++table.ends_due;
    if (connected == _e_error::not_connected) {
        // The link has gone since the server named this place. The next login names it again.
        network_->session_erase(gc_key);
        owner_.CancelCalls(TimerOf(gc_key));
        Commands().RemoveTable(gc_key);
        return false;
    }
    if (connected != _e_error::no_error) {
        engine::LogError("NetworkManager: {}", line);
        Lose(gc_key, &StageRule::ended);
        Commands().RemoveTable(gc_key);
        return false;
    }
    QNDebug::Log("NetworkManager", "{}", line);
    // One that nobody has asked for is closed as soon as it stands.
    Become(gc_key, GetTableDataInfo(gc_key) ? Stage::connecting : Stage::closing);
    table.way._ip = ip;
    table.way._port = port;
    if (!table.way._isTableMove) TableSlots->Reserve(gc_key);  // else it has its place
    Notices->ShowWait(10, true);
    return true;
}

bool RelaySessions::OnConnected(int64 gc_key) {
    Notices->HideWait();
    if (At(gc_key) != Stage::connecting) {
        engine::LogError("GetTableDataInfo is null: GC Key [{}]", gc_key);
        req_relay_disconnect(gc_key);
        return false;
    }
    if (!tables_[gc_key].way._isGPSRestriction) return SendConnect(gc_key, {}), true;
    Become(gc_key, Stage::locating);
    Locate(gc_key);
    return true;
}

// The player may be asked for it.
void RelaySessions::Locate(int64 gc_key) {
    const Position position = Host().GetPosition();
    if (position.state == Position::State::loading) {
        const auto again = [this, gc_key] { Locate(gc_key); };
        return void(owner_.After(0.1, again, engine::CallClock::Real, TimerOf(gc_key)));
    }
    if (position.state == Position::State::known)
        return SendConnect(gc_key, {packets::_e_gps::gps, position.latitude, position.longitude});
    Notices->ShowNoPosition();
    Follow(gc_key, &StageRule::refused);
}

void RelaySessions::SendConnect(int64 gc_key, const packets::P_Gps_info& place) {
    TableDataInfo& way = tables_[gc_key].way;
    StopLeaving(way);
    const ClientFacts facts = Host().Facts();
    packets::P_Connect_REQ request;
    request.si_no = way._connectGameType;
    request.tableNo = way._tableNumber;
    request.userNo = facts.user_number;
    request.my_club_no = way._clubNumber;
    request.loginSessionKey = facts.session_key;
    request.gameOptionNo = way._gameOption;
    request.gps = place;
    request.mtt_reg_yn = Registrations->IsRegistered(way._tournamentNumber);
    request.poker_chip_free_channel_type = way._poker_chip_free_channel_type;
    request.is_move_table = std::exchange(way._isTableMove, false);
    SendTo(gc_key, packets::P_Connect_Version_REQ());
    SendTo(gc_key, request);
    Become(gc_key, Stage::entering);
}

// Who comes back before the table has let him go stays: to ask there once more would cost him his seat.
void RelaySessions::StopLeaving(const TableDataInfo& way) {
    const auto left = std::ranges::find_if(tables_, [&](const auto& entry) {
        const auto& [key, table] = entry;
        return table.stage == Stage::leaving && table.way._tableNumber == way._tableNumber &&
               table.way._tournamentNumber == way._tournamentNumber;
    });
    if (left != tables_.end()) req_relay_disconnect(left->first);
}

void RelaySessions::NoteArrival(int64 gc_key) {
    if (At(gc_key) == Stage::entering) Become(gc_key, Stage::there);
}

void RelaySessions::NoteNumber(int64 gc_key, int32 table) { tables_[gc_key].way._tableNumber = table; }

// --- The way out

void RelaySessions::req_relay_disconnect(int64 gc_key) {
    TableSlots->Release(gc_key);
    Follow(gc_key, &StageRule::put_out);
    QNDebug::Log("NetworkManager", "req_relay_disconnect GC Key[{}]", gc_key);
}

void RelaySessions::OnRequest(int64 gc_key, const packets::Packet& request) {
    tables_[gc_key].seat.OnRequest(request);
    if (!dynamic_cast<const packets::P_Close_REQ*>(&request)) return;
    const TableDataInfo* next = GetTableDataInfo(gc_key);
    if (next && next->has_seat) return;  // he leaves the one before, and has paid for this one
    DropNext(gc_key);
    NoteSeat(gc_key);
    Follow(gc_key, &StageRule::leaves);
}

// A ring game's server tells of the seat by itself. At a tournament's table, only the screen knows whether he
// is still in, and that may be gone by the session's end.
void RelaySessions::NoteSeat(int64 gc_key) {
    TableDataInfo& way = tables_[gc_key].way;
    if (At(gc_key) == Stage::there && way._tournamentNumber != 0) way.has_seat = TableViews->HasSeat(gc_key);
}

void RelaySessions::OnRefused(int64 gc_key) {
    const TableDataInfo* asked = GetTableDataInfo(gc_key);
    if (!asked || !asked->_ip.empty()) return;
    if (At(gc_key) == Stage::asked) {
        Refused.Raise(gc_key);
        Follow(gc_key, &StageRule::refused);
    } else if (At(gc_key) != Stage::closing) {
        DropNext(gc_key);
    }
}

void RelaySessions::EndRefused(int64 gc_key) {
    Refused.Raise(gc_key);
    if (At(gc_key) == Stage::entering) Follow(gc_key, &StageRule::refused);
}

// A phone has closed the screen without waiting for the answer. Who only watches has nothing to lose, and
// goes all the same.
bool RelaySessions::NoteStaying(int64 gc_key) {
    if (At(gc_key) != Stage::leaving) return At(gc_key) == Stage::there;  // he has asked twice
    const bool is_on_screen = TableWindows ? TableWindows->HasWindow(gc_key) : TableSlots->IsOpen(gc_key);
    const bool stays = is_on_screen && WayTo(gc_key).has_seat;
    stays ? Follow(gc_key, &StageRule::refused) : Lose(gc_key, &StageRule::refused);
    return stays;
}

void RelaySessions::EnterAgain(int64 gc_key, ReEntry entry) {
    DropNext(gc_key);
    if (entry.game_server != 0)
        tables_[gc_key].next = {._connectGameType = entry.game,
                                ._tournamentNumber = entry.tournament,
                                ._clubNumber = entry.club,
                                ._gsNo = entry.game_server,
                                .has_seat = true};
    tables_[gc_key].asks_window = false;  // while that shows the result, it would keep its answer back
    Close(gc_key);
    if (At(gc_key) == Stage::gone) CloseScreen(gc_key);
}

// The next table waits for the old session's end, unless its own server isn't known yet.
void RelaySessions::Close(int64 gc_key) {
    Table& table = tables_[gc_key];
    if (table.next && table.next->_ip.empty() && table.next->_gsNo == 0) DropNext(gc_key);
    Become(gc_key, Stage::closing);
    TableSlots->Release(gc_key);
    if (network_) {
        network_->session_disconnect(gc_key);
        network_->session_erase(gc_key);
    }
    // If it had ended before, nothing more will come, unless its window has yet to agree.
    if (table.ends_due == 0 && !table.asks_window) GiveWay(gc_key);
}

// The key is free, or the next table takes it.
void RelaySessions::GiveWay(int64 gc_key) {
    Table& table = tables_[gc_key];
    table.asks_window = false;  // its answer would end the next session
    const auto next = std::exchange(table.next, {});
    DropNext(gc_key);
    if (!next) {
        TableSlots->Release(gc_key);
        if (std::exchange(table.before, {})) CloseScreen(gc_key);
        return Become(gc_key, Stage::gone);
    }

    table.before = std::exchange(table.way, *next);
    table.seat = {};
    Become(gc_key, Stage::asked);
    if (next->_isTableMove) return void(RelayConnect(next->_ip, next->_port, gc_key));
    packets::P_GS_Info_REQ request;
    request.reqDataList.push_back({next->_gsNo, int32(gc_key)});
    Send(request);
    TableSlots->Forget(gc_key);
    if (TableWindows) TableWindows->OnReEntry(gc_key);
}

void RelaySessions::CloseScreen(int64 gc_key) {
    if (TableWindows) TableWindows->CloseWindow(gc_key);
    if (Host().GetRole() == Role::phone) TableViews->CloseTableView(gc_key);
}

// The player hasn't left it, or not to the server's knowledge.
void RelaySessions::Lose(int64 gc_key, Event event) {
    NoteSeat(gc_key);
    Table& table = tables_[gc_key];
    if (table.way.has_seat) TableSlots->KeepWishes(gc_key);
    const Table lost = table;
    const bool only_watched = !Coming(gc_key) && !table.seat.MayBeTaken();
    DropNext(gc_key);
    table.before.reset();
    Close(gc_key);
    if (lost.stage != Stage::asked || lost.before) CloseScreen(gc_key);
    Tell(lost, event, only_watched ? Loss::view : Loss::table);
}

void RelaySessions::Tell(const Table& lost, Event event, Loss without_seat) {
    const TableDataInfo& way = lost.way;
    const bool was_refused = event == &StageRule::refused;
    if (lost.stage == Stage::asked && way.held) return;
    if (lost.stage == Stage::leaving) {
        if (way.has_seat) TableViews->OfferWayBack(way, was_refused ? Loss::not_left : Loss::unheard);
        return;
    }
    if (way.has_seat)
        return TableViews->OfferWayBack(way, lost.seat.MayBeGone() ? Loss::table : Loss::seat_kept);
    if (lost.before) return TableViews->OfferWayBack(*lost.before, Loss::table);
    if (was_refused) return;  // he has read why
    if (lost.stage == Stage::asked) return Notices->ShowSlow();
    TableViews->OfferWayBack(way, without_seat);
}

// --- The session's end

void RelaySessions::OnDisconnected(int64 gc_key, bool with_link) {
    Table& table = tables_[gc_key];
    if (table.ends_due > 0 && --table.ends_due > 0) return;  // of an earlier session with this key
    if (!IsConnectedGSKey(gc_key)) return;                   // it never came about

    network_->session_erase(gc_key);
    if (table.stage < Stage::there) Notices->HideWait();  // any other one waits for something else
    QNDebug::Log("OnRelayDisconnected", "GC Key[{}] isSocketClose_[{}]", gc_key, with_link);
    owner_.CancelCalls(TimerOf(gc_key));
    // It may show the result of the place before.
    const bool enters_again = table.next && !table.next->_isTableMove && !with_link;
    table.asks_window = !enters_again && TableWindows && TableWindows->AskWindowToEnd(gc_key, with_link);
    if (!with_link && !table.asks_window) OnEnded(gc_key);
}

// The next login says where the player sits.
void RelaySessions::OnLinkDown() {
    for (auto& [gc_key, table] : tables_) {
        DropNext(gc_key);
        Become(gc_key, Stage::gone);
        table = {.way = table.way};
    }
}

void RelaySessions::ProcessRelayDisconnected(int64 gc_key, bool) {
    if (tables_[gc_key].asks_window) OnEnded(gc_key);  // else its key has passed on since
}

// A result stays until its popup is done, which ends the table with req_relay_disconnect.
void RelaySessions::OnEnded(int64 gc_key) {
    Table& table = tables_[gc_key];
    table.asks_window = false;
    if (!table.next && TableSlots->IsOpen(gc_key) && TableViews->ShowsResult(gc_key))
        return Become(gc_key, Stage::result);
    const bool was_closing = table.stage == Stage::closing;
    Follow(gc_key, &StageRule::ended);
    if (was_closing && table.stage == Stage::gone) CloseScreen(gc_key);
    Commands().RemoveTable(gc_key);
}

}  // namespace session
