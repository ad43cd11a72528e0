// Lining the table windows up, and moving the focus among them. Only the lobby knows them all.
#include "engine/content/terms.h"
#include "pc/desktop/sorted_places.h"
#include "pc/desktop/window_sizes.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_handlers.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using Handles = std::vector<WindowHandle>;

// In display order. A window that is still starting has no handle, and can't take the focus.
std::vector<WindowRecords::Record> ConnectedTables(const WindowRecords& records) {
    auto tables = records.GetTableProcessList();
    std::erase_if(tables, [](const auto& table) { return !table->_connectComplete; });
    return tables;
}

Handles HandlesOf(const std::vector<WindowRecords::Record>& tables) {
    Handles windows;
    for (const auto& table : tables) windows.push_back(table->_windowHandle);
    return windows;
}

// Each on its own monitor. The places are kept for the windows that come later.
void Tile(const Handles& windows) {
    Handles mMainMonitorTableList, mSubMonitorTableList;
    for (const WindowHandle window : windows)
        GlobalFunctionPC::DivideTableByMonitorCount(window, mMainMonitorTableList, mSubMonitorTableList);
    std::vector<_SortTable_info> places;
    for (const Handles& monitor : {mMainMonitorTableList, mSubMonitorTableList})
        GlobalFunctionPC::TileSortTable(monitor, GlobalFunctionPC::IsHorizontalMode(), places);
    SortedPlaces::Store(places);
}

// Every title is in sight while the last one lies on top: the one where he is deciding, or else the first, to
// which he is led. Leaves the tables in the order in which they lie.
void Cascade(Attention& attention, std::vector<WindowRecords::Record>& tables) {
    std::ranges::reverse(tables);
    const auto used = std::ranges::find(tables, attention.InUse());
    if (used != tables.end()) std::rotate(used, used + 1, tables.end());
    GlobalFunctionPC::CascadeSortTable(HandlesOf(tables));
    if (std::ranges::count(tables, attention.Holder())) attention.GoTo(tables.back());
}

// Each process raises its own window whenever its turn comes, so their order on the screen is anybody's
// guess. Once all are in their places they are raised again, one after another, and last the one with the
// keyboard.
void Stack(PCLobbyNetworkManager& lobby, const Handles& windows) {
    double at = 0.3;  // seconds, until the last one has moved
    for (const WindowHandle window : windows) {
        lobby.After(
            at, [window] { Window::BringWindowToTopWithFocus(window, false); }, engine::CallClock::Real);
        at += 0.06;
    }
    lobby.attention.RaiseAgainAfter(at);
}

// The next table is one that calls the player, or else the next in their order.
void Recv_P_Table_Focus_Change_REQ(const P_Table_Focus_Change_REQ_PC& request, ProcessInfo& from) {
    Attention& attention = LobbyServer().attention;
    if (const auto calling = request._isNext ? attention.Calling(from) : nullptr)
        return attention.GoTo(calling);
    const auto tables = ConnectedTables(LobbyServer().records);
    const auto own = std::ranges::find(tables, from._tableGCKey, &ProcessInfo::_tableGCKey);
    if (own == tables.end()) return;
    const size_t step = request._isNext ? 1 : tables.size() - 1;
    attention.GoTo(tables[(size_t(own - tables.begin()) + step) % tables.size()]);
}

const WindowHandlers arrangement_handlers{
    Recv<P_Table_Sort_REQ_PC>(
        [](const P_Table_Sort_REQ_PC& request) { LobbyServer().TableSort(Table_Sort_Type(request._type)); }),
    Recv<P_Table_Focus_Change_REQ_PC>(Recv_P_Table_Focus_Change_REQ),
    Recv<P_Table_Custom_Layout_REQ_TableToLobby_PC>(
        [](const P_Table_Custom_Layout_REQ_TableToLobby_PC& request) {
            LobbyServer().Broadcast_P_Table_Custom_Layout_REQ_PC(request._layoutIndex);
        }),
};

}  // namespace

void PCLobbyNetworkManager::TableSort(Table_Sort_Type type) {
    if (type == Table_Sort_Type::MainLobby) return FocusLobby();
    auto tables = ConnectedTables(records);
    type == Table_Sort_Type::Tile ? Tile(HandlesOf(tables)) : Cascade(attention, tables);
    Stack(*this, HandlesOf(tables));
}

void PCLobbyNetworkManager::Send_P_Table_Focus_REQ_PC(int64 gcKey, bool isAsked) {
    SendClient(gcKey, P_Table_Focus_REQ_PC{gcKey, isAsked});
}

void PCLobbyNetworkManager::BroadCast_P_Table_Display_Number_INFO_PC() {
    for (const auto& table : records.GetTableProcessList())
        SendClient(table->_tableGCKey,
                   P_Table_Display_Number_INFO_PC{table->_tableGCKey, table->_displayNumber});
}

void PCLobbyNetworkManager::Broadcast_P_Table_Custom_Layout_REQ_PC(int32 layoutIndex) {
    Broadcast(P_Table_Custom_Layout_REQ_PC{layoutIndex});
    Stack(*this, HandlesOf(ConnectedTables(records)));  // its places may lie over each other
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("krv_notice_rayouts_done"), 0.5,
                                                 app::Toast::Icon::Check);
}

}  // namespace pc
