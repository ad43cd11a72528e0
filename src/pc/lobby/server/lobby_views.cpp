#include "pc/lobby/server/lobby_views.h"

#include "app/data_manager.h"
#include "app/streaming_mode.h"
#include "commands/boxes.h"
#include "engine/content/terms.h"
#include "lobby/home/lobby_entry.h"
#include "lobby/lists/hosts/multi_table_popup.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/network_manager.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/frame/pc_lobby_window.h"
#include "pc/lobby/frame/waiting_tables.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/messages/badge_broadcast_toast.h"
#include "ui/openers/people.h"

namespace pc {
namespace {

using app::DataManager;
using ui::PopupManager;

// What the player has earned at that table. The lobby comes to the front for a frame, but over nobody's turn.
void ShowAchievements(const PCLobbyNetworkManager& lobby, int64 gcKey) {
    const auto has = [=](const auto& lists) { return lists.contains(gcKey) && !lists.at(gcKey).empty(); };
    if (has(DataManager::Instance()->list_AchievementBadgeData))
        PopupManager::Instance()->ShowBroadcastToast(ui::Badge_BroadcastToastInfo{gcKey}, 2.5);
    if (!has(DataManager::Instance()->list_AchievementFrameData)) return;
    ui::ShowFrameCollectPopup(gcKey);
    const auto is_busy = [](const auto& table) { return table->_isTurn || table->_keepsFront; };
    if (std::ranges::none_of(lobby.records.GetTableProcessList(), is_busy)) FocusLobby();
}

// The player is back from the last table. After a lost link, the next login asks for all this.
void WelcomeBack() {
    const auto network = session::NetworkManager::Instance();
    if (!network->IsLsConnected() || network->_relogin) return;
    lobby::LobbyEntry::Instance()->AskForRakeReward();
    const bool paused = ui::LobbyEntryPopups::_lobbyPopupStepInfo != ui::LobbyEntryPopups::Step::Unknown;
    if (paused && !DataManager::Instance()->_lobbyPopupInfoList.empty())
        ui::LobbyEntryPopups::Resume(0.1);
    else
        session::Send(packets::P_PupUpList_REQ{});
}

}  // namespace

void FocusLobby() {
    if (const auto window = PCLobbyWindow::Instance()) window->SetFocus();
}

void TellCantOpenTable() {
    FocusLobby();
    PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("krv_cant_table"), 2,
                                             app::Toast::Icon::Fail);
}

void TellTableDied(const session::TableDataInfo& table, bool has_seat) {
    const auto go_back = [table](bool yes) {
        // A lost link, or a tournament's call, may have brought the player there meanwhile.
        if (!yes || table::TableCommonFuction::CheckOpenedTable(table._connectGameType, table._tableNumber,
                                                                table._tournamentNumber, true))
            return;
        const int32_t key = table::TableCommonFuction::GetEmptyTableIndex(false, true);
        if (key < 0) return;
        session::RelaySessions& tables = session::NetworkManager::Instance()->tables;
        tables.SetTableDataInfo(key, table);
        tables.RelayConnect(table._ip, table._port, key);
    };
    if (!TableInUse()) FocusLobby();
    commands::Ask(engine::Terms::Text(has_seat ? "pc_table_died_seat" : "pc_table_died"), go_back, {},
                  engine::Terms::Text("pc_table_back"));
}

void OnTableRemoved(PCLobbyNetworkManager& lobby, int64 gcKey) {
    table::PcTables::Changed.Raise();
    lobby.Broadcast(P_Table_Count_INFO_PC{lobby.GetOpenedTableCount()});
    // Not only for the stream: a saved layout places each window by its number.
    lobby.BroadCast_P_Table_Display_Number_INFO_PC();
    if (lobby.GetOpenedTableCount() > 0)
        ShowAchievements(lobby, gcKey);
    else
        WelcomeBack();
    if (app::StreamingMode::Instance()->IsStreamingMode()) lobby.RefreshStreamingPopup();
    if (const auto list = PopupManager::Instance()->Find<lobby::MultiTablePopup>()) list->UpdateCurrentPage();
    BringWaitingTable();  // the player may have been deciding there
}

}  // namespace pc
