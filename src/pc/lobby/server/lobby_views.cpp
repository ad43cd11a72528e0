#include "pc/lobby/server/lobby_views.h"

#include "app/data_manager.h"
#include "app/game_kind.h"
#include "app/streaming_mode.h"
#include "commands/boxes.h"
#include "engine/content/terms.h"
#include "lobby/home/lobby_entry.h"
#include "lobby/lists/hosts/multi_table_popup.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/session/network_manager.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "table/model/pc_tables.h"
#include "table/model/table_common.h"
#include "ui/messages/badge_broadcast_toast.h"
#include "ui/openers/people.h"

namespace pc {
namespace {

using app::DataManager;
using ui::PopupManager;

// What the player has earned at that table. For a frame, the lobby comes to the front.
void ShowAchievements(PCLobbyNetworkManager& lobby, int64 gcKey) {
    const auto has = [=](const auto& lists) { return lists.contains(gcKey) && !lists.at(gcKey).empty(); };
    if (has(DataManager::Instance()->list_AchievementBadgeData))
        PopupManager::Instance()->ShowBroadcastToast(ui::Badge_BroadcastToastInfo{gcKey}, 2.5);
    if (!has(DataManager::Instance()->list_AchievementFrameData)) return;
    ui::ShowFrameCollectPopup(gcKey);
    lobby.attention.CallLobby();
}

// The player is back from the last table. After a lost link, the next login asks for all this.
void WelcomeBack() {
    const auto network = session::NetworkManager::Instance();
    if (!network->IsLsConnected() || network->_relogin) return;
    lobby::LobbyEntry::Instance()->AskForRakeReward();
    session::Send(packets::P_PupUpList_REQ{});
}

}  // namespace

void FocusLobby() { PCLobbyNetworkManager::Instance()->attention.ShowLobby(); }

void TellCantOpenTable() {
    PCLobbyNetworkManager::Instance()->attention.CallLobby([] {
        PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("krv_cant_table"), 2,
                                                 app::Toast::Icon::Fail);
    });
}

// Only ring games sit out and come back together.
void TellWhetherAllRest(PCLobbyNetworkManager& lobby) {
    const auto rests = [](const auto& table) {
        return table->_isObserve || table->_isTableSitout || app::IsTounamentGame(table->_siNumber) ||
               app::IsAOFGame(table->_siNumber);
    };
    lobby.Broadcast(
        P_AllTable_Sitout_INFO_PC{std::ranges::all_of(lobby.records.GetTableProcessList(), rests)});
}

void OnTableRemoved(PCLobbyNetworkManager& lobby, int64 gcKey) {
    table::PcTables::Changed.Raise();
    TellWhetherAllRest(lobby);
    lobby.Broadcast(P_Table_Count_INFO_PC{lobby.GetOpenedTableCount()});
    // Not only for the stream: a saved layout places each window by its number.
    lobby.BroadCast_P_Table_Display_Number_INFO_PC();
    if (lobby.GetOpenedTableCount() > 0)
        ShowAchievements(lobby, gcKey);
    else
        WelcomeBack();
    if (app::StreamingMode::Instance()->IsStreamingMode()) lobby.RefreshStreamingPopup();
    if (const auto list = PopupManager::Instance()->Find<lobby::MultiTablePopup>()) list->UpdateCurrentPage();
}

}  // namespace pc
