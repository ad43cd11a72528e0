/*
 * Starts the table and slot windows as child processes and clears up after them. A start runs from
 * ExcuteTableProcess or ExcuteSlotProcess through Launch, which sets the lock and adds the record;
 * a table start or RemoveProcess that meets a set lock is queued there and comes back through its
 * callbacks. Endings meet in Discard, save for a connected slot that is let go: TakeLeave serves
 * windows that ended unasked, and Remove adds OnTableRemoved for tables. Update must run each
 * frame, as it collects exits, enforces the handshake time and drives the lock.
 */
#include "pc/lobby/server/window_processes.h"

#include <set>

#include "app/config/game_config.h"
#include "app/constants.h"
#include "app/sound/sound_manager.h"
#include "app/streaming_mode.h"
#include "commands/boxes.h"
#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "pc/channel/child_processes.h"
#include "pc/desktop/sorted_places.h"
#include "pc/desktop/window_moves.h"
#include "pc/desktop/window_sizes.h"
#include "pc/link/messages/lifetime.h"
#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_launcher.h"
#include "pc/lobby/server/window_link.h"
#include "pc/lobby/server/window_queues.h"
#include "pc/lobby/streaming/streaming_manager.h"
#include "pc/window/start/start_arguments.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info_manager.h"
#include "tournament/play/seat_calls.h"
#include "tournament/result/unread_results.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using app::MultiClientType;
using session::NetworkManager;

constexpr double kHandshakeTime = 60;  // seconds
constexpr double kTimeToQuit = 7;      // a window without a link shows a notice for 5 s first

double Now() { return engine::World::Get().clock.RealTime(); }

// The usual size, or what fits the monitor of the lobby's window.
PixelSize InitialSize(bool isHorizontal, bool isStreaming, bool isSlot) {
    const auto lobby = PCLobbyWindow::Instance();
    const Window none;
    const Window& beside = lobby ? lobby->GetWindow() : none;
    return {GlobalFunctionPC::GetInitWindowWidth(beside, isHorizontal, isStreaming, isSlot),
            GlobalFunctionPC::GetInitWindowHeight(beside, isHorizontal, isStreaming, isSlot) + 1};
}

// Where the last table was left. The first one stands in the middle.
RECT UsualPlace(Point last, PixelSize size) {
    const auto lobby = PCLobbyWindow::Instance();
    const bool is_known = GlobalFunctionPC::IsValidMonitorRect(last.X, last.Y);
    // A corner that IsValidMonitorRect rejects gives way to the lobby's Centred place. Without a
    // lobby window it is used as it is.
    return is_known || !lobby ? RECT::At(last, size) : lobby->Centred(size);
}

// Nobody could play at a table without a window, and its key would never be free again.
void EndRelaySession(const ProcessInfo& window) {
    session::RelaySessions& tables = NetworkManager::Instance()->tables;
    const int64 gcKey = window._tableGCKey;
    // There is nothing to end when the session was neither dropped nor is connected, as for a
    // table whose connection never came about. A dropped one hands its stored _relayDropped value
    // on below in place of asking for a disconnect.
    if (!window._relayDropped && !tables.IsConnectedGSKey(gcKey)) return;
    tables.RemoveTableDataInfo(gcKey);  // a move to another table
    if (window._relayDropped)
        tables.ProcessRelayDisconnected(gcKey, *window._relayDropped);
    else
        tables.req_relay_disconnect(gcKey);
}

// Back to its table. Empty when its session has ended.
session::TableDataInfo WayTo(const ProcessInfo& window) {
    session::RelaySessions& tables = NetworkManager::Instance()->tables;
    if (window._clientType != MultiClientType::Table || !tables.IsConnectedGSKey(window._tableGCKey))
        return {};
    session::TableDataInfo way = tables.WayTo(window._tableGCKey);
    way._tableNumber = int32(window._tableNo);
    // In a tournament the seat follows from _isObserve; at other tables has_seat stays as
    // RelaySessions gave it.
    if (window._tournamentID != 0) way.has_seat = !window._isObserve;
    return way;
}

// A tournament plays on without him.
void KeepSeat(const ProcessInfo& window) {
    if (window._tournamentID != 0 && !window._isObserve)
        tournament::SeatCalls::Instance()->Keep({._connectGameType = window._siNumber,
                                                 ._tournamentNumber = window._tournamentID,
                                                 ._tableNumber = int32(window._tableNo),
                                                 ._clubNumber = window._myClubNumber});
}

}  // namespace

WindowProcesses::WindowProcesses(PCLobbyNetworkManager& lobby, ChildProcesses& children)
    : lobby_(lobby), children_(children), places_(lobby.records) {
    // The lock calls these when a queued step's turn comes. The slot callback gets only a key,
    // which serves as slotId too, and its -1 leaves mSlot_Vertical as it was.
    lock.close_table = [this](ProcessId process) { RemoveProcess(process, false); };
    lock.open_table = [this](int64 gcKey) { ExcuteTableProcess(gcKey, 0); };
    lock.open_slot = [this](int64 gcKey) { ExcuteSlotProcess(gcKey, int32(gcKey), "", -1, 0); };
}

// Tables that are on their way count too: a ninth would get a seat and no window.
int32 WindowProcesses::GetEmptyTableIndex() const {
    const auto network = NetworkManager::Instance();
    // A set, since one table can be in several of these lists and must count once.
    std::set<int64> used;
    const auto use = [&](const auto& keys) { used.insert(keys.begin(), keys.end()); };
    use(network->openings.GetReserveTableGCKeyList());
    use(table::TableInfoManager::Instance()->GetReserveTableIndexList());
    use(network->tables.GetConnectedGSKeyList());
    for (const Record& table : lobby_.records.GetOpenAndExpectedTables()) used.insert(table->_tableGCKey);
    if (std::ssize(used) >= app::MAX_TABLECOUNT_PC) return -1;

    // Killed processes are added after the limit check: they hold their key until they exit but
    // don't count as tables. With 1, 2 and 4 used the loop gives 3, or 5 if 3 still has a
    // TableDataInfo.
    for (const auto& [process, gcKey] : mKillProcDic) used.insert(gcKey);
    // A key whose game server is still being asked for has nothing but its TableDataInfo.
    int32 free = 1;
    while (used.contains(free) || network->tables.GetTableDataInfo(free)) ++free;
    return free;
}

// --- Starting

// Where this table stood before, or else beside the last one, and as large.
StartArguments WindowProcesses::TableArguments(int64 gcKey) const {
    StartArguments arguments;
    arguments.isHorizontal = GlobalFunctionPC::IsHorizontalMode();
    const auto own = places_.Of(NetworkManager::Instance()->tables.WayTo(gcKey), arguments.isHorizontal);
    const RECT saved =
        own ? *own : GlobalFunctionPC::LoadMoveWindow(arguments.isHorizontal, MultiClientType::Table);
    const auto streaming = app::StreamingMode::Instance();
    arguments.isOwnPlace = own.has_value();
    // Only the width is taken over; the height follows from the present aspect ratio, which
    // depends on whether the streaming bar is shown.
    if (own)  // the bar below the table may have gone
        arguments.size = SizeOfWidth(
            own->Width(),
            GlobalFunctionPC::GetAspectRatio(arguments.isHorizontal, streaming->IsShowStreamingBar(), false));
    else if (saved.Width() != 0 && saved.Height() != 0)
        arguments.size = saved.Size();
    else
        arguments.size = InitialSize(arguments.isHorizontal, streaming->IsStreamingMode(), false);
    const RECT place = own ? *own : places_.FreeFrom(UsualPlace(saved.Corner(), arguments.size));
    arguments.position = place.Corner();
    return arguments;
}

void WindowProcesses::ExcuteTableProcess(int64 gcKey, double excuteDelay) {
    // Without an expected record there is no table to start, as when CloseTable discarded it while
    // the start was queued.
    const Record expected = lobby_.records.GetExpected(gcKey);
    if (!expected) return;
    // Comes before the count: a queued start returns here through open_table and is checked
    // against the limit then.
    if (lock.IsSet()) return lock.PushOpenTable(gcKey);
    if (lobby_.GetOpenedTableCount() >= app::MAX_TABLECOUNT_PC) return GiveUp(gcKey);

    // This stays false when Launch returns false and also when it throws, so both end in GiveUp.
    bool started = false;
    engine::RunGuarded("ExcuteTableProcess Fail !!!",
                       [&] { started = Launch(*expected, TableArguments(gcKey), excuteDelay); });
    if (!started) return GiveUp(gcKey);
    table::PcTables::Changed.Raise();
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::MultiTablePopup);  // it has led there
}

void WindowProcesses::ExcuteSlotProcess(int64 gcKey, int32 slotId, const std::string& title, int32 vertical,
                                        double excuteDelay) {
    if (lobby_.records.GetOpenOrExpected(gcKey) || lobby_.records.GetOpenedSlotCount() > 0)
        return ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("slot_pc_multi_error"), 2,
                                                            app::Toast::Icon::Check);
    // Kept for later starts: a negative value, as from lock.open_slot, repeats the last choice.
    if (vertical >= 0) mSlot_Vertical = vertical;
    engine::RunGuarded("ExcuteTableProcess Fail !!!", [&] {
        Launch({._tableGCKey = gcKey, ._clientType = MultiClientType::Slot, ._tableName = title},
               {.size = InitialSize(mSlot_Vertical == 0, false, true),
                .slotId = slotId,
                .slotTitle = title,
                .isChristmasSkin = app::GameConfig::Current().isSlot_ChristmasSkin,
                .slotVertical = mSlot_Vertical},
               excuteDelay);
    });
}

// Throws when the program can't be started.
bool WindowProcesses::Launch(ProcessInfo info, StartArguments arguments, double excuteDelay) {
    if (!lobby_.Link().IsActive() && !lobby_.Listen()) return false;  // it was stopped by a logout
    lock.Set(Now());
    arguments.role = info._clientType;
    arguments.gcKey = info._tableGCKey;
    arguments.port = PCLobbyNetworkManager::Port;
    // The delay moves the start into the past: with 10, the window has 50 of its 60 seconds left
    // to complete its handshake.
    info._excuteTime = Now() - excuteDelay;
    // TablePlaces::IsFree goes by this corner until the window has a state, so a second table
    // started soon after isn't put on top of it.
    info._startCorner = arguments.position;
    info._processID = LaunchWindow ? LaunchWindow(children_, arguments.Write())
                                   : children_.Start(OwnProgram(), arguments.Write());
    lobby_.records.Add(std::move(info));
    return true;
}

void WindowProcesses::GiveUp(int64 gcKey) {
    CloseTable(gcKey);
    TellCantOpenTable();
}

// --- Ending

bool WindowProcesses::RemoveProcess(ProcessId process, bool isDisconnected) {
    const Record window = lobby_.records.GetProcessInfoFromProcessID(process);
    if (!window) {
        engine::LogError("Failed RemoveProcess PID [{}] Count [{}]", process, lobby_.GetOpenedTableCount());
        return false;
    }
    if (window->_clientType != MultiClientType::Slot) {
        // False means put off here, not failed: the lock calls close_table later, which leads back
        // to this method.
        if (lock.IsSet()) return lock.PushCloseTable(process), false;
        return Remove(window), true;
    }
    if (isDisconnected) {
        lobby_.Broadcast(P_SLOT_DisCon_INFO_PC{window->_tableGCKey});
        LetGo(window);
    } else {
        Discard(window);
    }
    lock.Set(Now());
    return true;
}

// An open table goes through RemoveProcess and may have to wait for the lock; one that is only
// expected is discarded at once.
void WindowProcesses::CloseTable(int64 gcKey) {
    if (const Record table = lobby_.records.GetTable(gcKey))
        RemoveProcess(table->_processID, false);
    else if (const Record expected = lobby_.records.GetExpected(gcKey))
        Discard(expected);
}

// Calls Discard directly, past the lock and without OnTableRemoved, and so raises Changed once for
// all of them. CloseAllTable does the same.
void WindowProcesses::CloseUnconnected() {
    for (const auto& windows :
         {lobby_.records.GetOpenAndExpectedTables(), lobby_.records.GetSlotProcessList()})
        for (const Record& window : windows)
            if (!window->_connectComplete) Discard(window);
    table::PcTables::Changed.Raise();
}

void WindowProcesses::CloseAllTable() {
    for (const Record& table : lobby_.records.GetOpenAndExpectedTables()) Discard(table);
    for (const Record& slot : lobby_.records.GetSlotProcessList()) Discard(slot);
    table::PcTables::Changed.Raise();
}

void WindowProcesses::CloseAllSlotTable() {
    for (const Record& slot : lobby_.records.GetSlotProcessList()) {
        lobby_.Broadcast(P_SLOT_Close_INFO_PC{slot->_tableGCKey});
        LetGo(slot);
    }
}

// It tells the player, and then ends by itself. One that is still starting has heard nothing.
void WindowProcesses::LetGo(const Record& slot) {
    if (!slot->_connectComplete) return Discard(slot);
    // Only the record goes, with no kill and no balance request. When the process exits or its
    // link drops later, no record is found and nothing more happens.
    lobby_.records.Remove(slot->_tableGCKey);
}

bool WindowProcesses::CheckTableDisconnectTimeOver(int64 gcKey) {
    const Record window = lobby_.records.GetProcessInfo(gcKey);
    // A window with a finished handshake is never ended here. At exactly 60 seconds one without
    // still waits, at 60.1 it is removed.
    if (!window || window->_connectComplete || Now() - window->_excuteTime <= kHandshakeTime) return false;
    Remove(window);
    TellCantOpenTable();
    return true;
}

void WindowProcesses::OnLinkLost(ProcessId process) {
    // Held weakly: if Update sees the exit within the 7 seconds, TakeLeave removes the record
    // there and this call finds nothing. A new window under the same key has another record, so it
    // can't be hit.
    const std::weak_ptr window = lobby_.records.GetProcessInfoFromProcessID(process);
    const auto end = [this, window] {
        if (const Record left = window.lock()) TakeLeave(left, true);
    };
    lobby_.After(kTimeToQuit, end, engine::CallClock::Real);
}

void WindowProcesses::OnSilence(ProcessId process) {
    if (const Record window = lobby_.records.GetProcessInfoFromProcessID(process)) TakeLeave(window, true);
}

void WindowProcesses::TakeLeave(const Record& window, bool died) {
    // Must be read before Remove, which ends the relay session; afterwards WayTo would come back
    // empty.
    const session::TableDataInfo way = WayTo(*window);
    if (died && !window->_isObserve) session::TableSlots->KeepWishes(window->_tableGCKey);
    Remove(window);
    // This case comes first: a window that never connected had no play to return to, however it
    // ended. A connected one that exits normally goes without a word.
    if (!window->_connectComplete)
        TellCantOpenTable();
    else if (died && window->_clientType == MultiClientType::Slot)
        commands::TellTerm("slot_window_lost");  // where the coins are
    else if (died && !way._ip.empty())
        session::TableViews->OfferWayBack(way,
                                          way.has_seat ? session::Loss::seat_kept : session::Loss::table);
}

void WindowProcesses::Remove(const Record& window) {
    Discard(window);
    if (window->_clientType != MultiClientType::Slot) OnTableRemoved(lobby_, window->_tableGCKey);
}

// The common end for tables, slots and expected records, with or without a process. The caller
// must hold a Record of its own, because the window is still read after records.Remove.
void WindowProcesses::Discard(const Record& window) {
    const int64 gcKey = window->_tableGCKey;
    KillProcess(*window);
    lock.Forget(gcKey, window->_processID);
    lobby_.records.Remove(gcKey);
    // Whether or not the machine has said so, its coins may be poker chips again.
    if (window->_clientType == MultiClientType::Slot)
        return session::SendQuietly(packets::P_Get_Balance_REQ());

    tournament::UnreadResults::Instance()->Forget(gcKey);
    KeepSeat(*window);
    lobby_.Queues().RemoveCommandContainer(gcKey);
    StreamingManager::Instance()->RemoveStreamingTable(gcKey);
    if (window->_windowHandle != 0) SortedPlaces::Release(window->_windowHandle);
    EndRelaySession(*window);
}

void WindowProcesses::KillProcess(const ProcessInfo& window) {
    lobby_.Link().Close(window._processID);
    // Discard removes the record soon after, so this entry goes on marking the key as taken.
    // Update erases it at the exit, and only then can GetEmptyTableIndex give the key out again.
    if (children_.Kill(window._processID)) mKillProcDic[window._processID] = window._tableGCKey;
}

void WindowProcesses::Update() {
    for (const ChildExit& exit : children_.TakeExits()) {
        mKillProcDic.erase(exit.process);
        lobby_.Link().Close(exit.process);
        const Record window = lobby_.records.GetProcessInfoFromProcessID(exit.process);
        // Killed windows have lost their record already, so only those that ended unasked reach
        // TakeLeave.
        if (!window) continue;
        const bool died = exit.code != 0 || exit.signal != 0;
        if (died)
            engine::LogWarning("The window with the key {} ended with code {}, signal {}",
                               window->_tableGCKey, exit.code, exit.signal);
        TakeLeave(window, died);
    }
    for (const auto& windows : {lobby_.records.GetTableProcessList(), lobby_.records.GetSlotProcessList()})
        for (const Record& window : windows) CheckTableDisconnectTimeOver(window->_tableGCKey);
    // Asked after the exits and timeouts, so a slot that ended in this frame no longer counts.
    app::SoundManager::Instance()->GiveWay(lobby_.records.GetOpenedSlotCount() > 0);
    lock.UpdateTableOpenCloseLock(Now());
    places_.Update(Now());
}

}  // namespace pc
