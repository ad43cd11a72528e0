// The player's stay at a table: connecting, entering, moving on and leaving.
#include "app/config/game_config.h"
#include "app/text/program.h"
#include "commands/command_manager.h"
#include "net/packets/game/connection.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/session/network_manager.h"
#include "table/commands/table_rows.h"
#include "table/model/lost_link.h"
#include "table/model/pc_tables.h"
#include "table/model/table_info_manager.h"
#include "table/model/table_window.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"

namespace table {
namespace {

using namespace packets;
using namespace TableCommonFuction;

session::RelaySessions& Sessions() { return session::NetworkManager::Instance()->tables; }

void EndSession(int64 gcKey) {
    WatchedTables().erase(gcKey);
    Sessions().req_relay_disconnect(gcKey);
    if (GetTableInfo(gcKey)) session::TableViews->CloseTableView(gcKey);
}

// --- Connecting

// The container must exist first: the connect reply's own command is pushed into it.
void AddContainers(const P_Connect_RES&, int64 gcKey) {
    commands::CommandManager::Instance()->AddGSCommandContainer(gcKey);
    if (PcLobby) PcLobby->AddCommandContainer(gcKey);
}

void OpenRejoinedWindows() {
    if (PcLobby->mTotalLockListCount == std::ssize(PcLobby->mLockList)) PcLobby->ProcessLockList();
}

void OpenWindow(const P_Connect_RES&, int64 gcKey) {
    if (!PcLobby) return;
    if (PcLobby->mTotalLockListCount < 1) return PcLobby->ExcuteTableProcess(gcKey);
    if (std::ranges::count(PcLobby->mLockList, gcKey) == 0) PcLobby->mLockList.push_back(gcKey);
    OpenRejoinedWindows();
}

void OnRefused(int64 gcKey) {
    WatchedTables().erase(gcKey);
    Sessions().EndRefused(gcKey);
}

// A pick & go has one table, and ends with it. The other tables of a rejoin don't wait for this one.
void OnConnectRefused(const P_Connect_RES& reply, int64 gcKey) {
    if (reply._errCd == _e_gcs_err_t::not_exist_table)
        tournament::SpinAndGoManager::Instance()->RemoveRegistList(Sessions().WayTo(gcKey)._tournamentNumber);
    OnRefused(gcKey);
    if (!PcLobby || PcLobby->mTotalLockListCount < 1) return;
    --PcLobby->mTotalLockListCount;
    OpenRejoinedWindows();
}

void OnLoginRefused(const P_Login_INFO&, int64 gcKey) { OnRefused(gcKey); }

// Who comes back to his own seat hears that it is kept, and may try again. The code would only lie beneath.
template <class Reply, auto end>
bool EndIfSeatIsKept(const Reply& reply, int64 gcKey) {
    if (Succeeded(reply._errCd) || !Sessions().WayTo(gcKey).has_seat) return false;
    end(reply, gcKey);
    return true;
}

// --- Entering. The options make the table's view, and with it the sequencer. Until then, the packets are
// applied here.

void ReleaseSlot(int64 gcKey) { TableInfoManager::Instance()->RemoveReserveTableIndex(int32(gcKey)); }

void NoteArrival(const P_Table_Enter_Start_INFO& info, int64 gcKey) {
    commands::HideWait();
    ReleaseSlot(gcKey);
    Sessions().NoteNumber(gcKey, int32(info.table_no));
    tournament::TournamentManager::Instance()->AddTournamentInfo(info.tournament_id, gcKey, info.table_no);
}

void NoteArrivalInLobby(const P_Table_Enter_Start_INFO& info, int64 gcKey) {
    NoteArrival(info, gcKey);
    if (PcLobby) PcLobby->AddTableInfo(gcKey, info.tournament_id, info.table_no);
    UpdateTournamentInfoPopup(true);
}

void Enter(std::shared_ptr<const P_Table_Enter_Start_INFO> info, int64 gcKey) {
    if (const auto sequencer = GetFXController(gcKey))
        return sequencer->Push_P_Table_Enter_Start_INFO(info, gcKey);
    EnterTable(*info, gcKey);
}

void NoteOptionsInLobby(const P_Option_INFO& info, int64 gcKey) {
    tournament::TournamentManager::Instance()->AddTournamentInfo(gcKey, info);
    if (PcLobby) PcLobby->AddSiNumber(gcKey, info.si_no);
}

void TakeOptions(std::shared_ptr<const P_Option_INFO> info, int64 gcKey) {
    if (const auto sequencer = GetFXController(gcKey))
        sequencer->Push_P_Option_INFO(info, gcKey);
    else if (const TablePtr table = GetTableInfo(gcKey))
        ApplyTableOptions(table, *info);
    if (!Window) tournament::TournamentManager::Instance()->AddTournamentInfo(gcKey, *info);
}

void NoteEntered(const P_Table_Enter_Complete_INFO&, int64 gcKey) {
    ReleaseSlot(gcKey);
    Sessions().NoteArrival(gcKey);
    WatchedTables().erase(gcKey);
}

void CompleteEntry(std::shared_ptr<const P_Table_Enter_Complete_INFO> info, int64 gcKey) {
    if (const auto sequencer = GetFXController(gcKey))
        return sequencer->Push_P_Table_Enter_Complete_INFO(info, gcKey);
    if (Window) Window->RefreshWindowTitle();
    const TablePtr table = GetTableInfo(gcKey);
    if (table) RememberMainItemOrder(*table);
    if (Failed(info->_enum_errCd, "Cmd_P_Table_Enter_Complete_INFO") && !table) OnRefused(gcKey);
}

void SetHistoryLimit(const P_Play_Option_INFO& info) {
    app::GameConfig::Current().handHistoryMaxCount = info.handHistoryMaxStageCnt;
}

// What piled up while the program was in the background is past: the whole table follows this reply.
void SkipBacklog(const P_App_GS_Front_RES&, int64 gcKey) {
    const auto sequencer = GetFXController(gcKey);
    if (!sequencer) return;
    sequencer->SkipToPresent();
    RequestBalance(false);  // a buy-in among the skipped steps would have asked for it
}

// --- Leaving

// The session may end before the command's turn has come.
void NoteLeft(const P_Close_RES& reply, int64 gcKey) {
    if (Succeeded(reply._errCd)) Sessions().req_relay_disconnect(gcKey);
}

void DropQueuedSteps(const P_Table_Leave_Complete_INFO&, int64 gcKey) {
    if (const auto sequencer = GetFXController(gcKey)) sequencer->Clear();
}

void Close(const P_Close_RES&, int64 gcKey) {
    Sessions().RemoveTableDataInfo(gcKey);
    RemovePlayerPref_ReserveMoveTable(gcKey);
    app::ThisRun::count_RingGameRound = 0;
    EndSession(gcKey);
}

// He reads it at his table, if that is still open. In the PC lobby, it would lie behind.
bool StayAtTable(std::shared_ptr<const P_Close_RES> reply, int64 gcKey) {
    UpdateTournamentInfoPopup(true);
    if (Window || Succeeded(reply->_errCd) || !Sessions().NoteStaying(gcKey)) return false;
    auto* const windows = commands::PcWindows::OfLobby();
    if (windows) windows->PassOn(commands::Command(reply, gcKey));
    return windows;
}

void TellOfStay(const P_Close_RES&, int64 gcKey) {
    if (GetTableInfo(gcKey))
        app::Toast::Wanted().Raise({engine::Terms::Text("table_seat_kept"), 3, app::Toast::Icon::Info});
}

// The reply has come twice, or so late that the key belongs to another table. Moving would end that table's
// session.
bool IsStrayMove(const P_RingGame_Table_Move_GS_Info_RES& reply) {
    if (Window || !Succeeded(reply.errCd)) return false;
    const session::TableDataInfo* next = Sessions().GetTableDataInfo(reply.relay_client_key);
    return !next || !next->_isTableMove || !next->_ip.empty();
}

// When the old session has ended, the session opens one with the address that is stored here.
void Move(const P_RingGame_Table_Move_GS_Info_RES& reply) {
    const int64 gcKey = reply.relay_client_key;
    if (const auto sequencer = GetFXController(gcKey)) sequencer->ResetFx();
    session::TableDataInfo* next = Window ? nullptr : Sessions().GetTableDataInfo(gcKey);
    if (!next) return;
    next->_ip = reply.ip;
    next->_port = reply.port;
    next->_tableNumber = reply.table_no;
    next->_gameOption = uint32(reply.gameOptinNo);
    Sessions().req_relay_disconnect(gcKey);
}

// The player stays.
void CancelMove(const P_RingGame_Table_Move_GS_Info_RES& reply) {
    Sessions().OnRefused(reply.relay_client_key);
    session::NetworkManager::Instance()->under_way.End(session::Wish::OtherTable(reply.relay_client_key));
}

// The PC lobby moves the session. The window hears of the move, or shows the error, behind the old table's
// last packets.
bool MoveForWindow(std::shared_ptr<const P_RingGame_Table_Move_GS_Info_RES> reply) {
    auto* const windows = commands::PcWindows::OfLobby();
    if (!windows) return false;
    Succeeded(reply->errCd) ? Move(*reply) : CancelMove(*reply);
    windows->PassOn(commands::Command(reply, reply->relay_client_key));
    return true;
}

const Rows stay_rows{
    For<P_Connect_RES>()
        .NotForWindow()
        .AtOnce(AddContainers)
        .First(EndIfSeatIsKept<P_Connect_RES, OnConnectRefused>)
        .OnError(OnConnectRefused)
        .Does(OpenWindow),
    For<P_Login_INFO>()
        .NotForWindow()
        .First(EndIfSeatIsKept<P_Login_INFO, OnLoginRefused>)
        .OnError(OnLoginRefused),

    For<P_Table_Enter_Start_INFO>().InLobby(NoteArrivalInLobby).Does(NoteArrival).Does(Enter),
    For<P_Option_INFO>().InLobby(NoteOptionsInLobby).Does(TakeOptions),
    For<P_Table_Enter_Complete_INFO>()
        .InLobby(NoteEntered)
        .IgnoresErrors()
        .Does(CompleteEntry)
        .Does(NoteEntered),
    For<P_Play_Option_INFO>().Does(SetHistoryLimit),
    For<P_App_GS_Front_RES>().SilentErrors().Does(SkipBacklog),

    For<P_Table_Leave_Complete_INFO>().Does(DropQueuedSteps),
    For<P_Close_RES>()
        .NotForWindow()
        .AtOnce(NoteLeft)
        .First(StayAtTable)
        .OnError(TellOfStay)
        .Does(Close),
    For<P_RingGame_Table_Move_GS_Info_RES>()
        .First([](std::shared_ptr<const P_RingGame_Table_Move_GS_Info_RES> reply) {
            return IsStrayMove(*reply) || MoveForWindow(reply);
        })
        .OnError(CancelMove)
        .Does(Move),
};

}  // namespace
}  // namespace table
