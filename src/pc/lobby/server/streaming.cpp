// Keeps the windows, the lobby's live popup and the streaming store in step.
#include "pc/link/messages/streaming.h"

#include "app/signal_manager.h"
#include "app/streaming_mode.h"
#include "pc/link/messages/windows.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/window_handlers.h"
#include "pc/lobby/streaming/lobby_live_popup.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

void NameTable(const P_Table_Name_REQ_PC& request, ProcessInfo& from) {
    // The name is kept in either mode, so that it is there when streaming starts later. Only the
    // redrawing of the live popup depends on the mode.
    from._tableName = request._name;
    if (app::StreamingMode::Instance()->IsStreamingMode()) LobbyServer().RefreshStreamingPopup();
}

// The key may be another window's: the pointer is on that table's button. It only chooses a row.
void Highlight(const P_Table_Highlight_REQ_PC& request) {
    if (const auto popup = LobbyLivePopup::Find()) popup->ShowSelect(request._gcKey, request._isHighlight);
}

void ToggleBar(const P_Streaming_Bar_Toggle_TableToLobby_REQ_PC& request) {
    app::StreamingMode::Instance()->ShowStreamingBar(request._on);  // for the windows that come later
    // The sender hears the broadcast too, so it ends up in the same state as the other windows.
    // OnStreamingMode later reads the stored value back.
    LobbyServer().Broadcast_P_Streaming_Bar_Toggle_REQ_PC(request._on);
    if (const auto popup = LobbyLivePopup::Find()) popup->SetIngameTabToggle(request._on);
}

// Here the message means one table's hand, while from the lobby to a window it carries the
// streaming mode. The table is taken from the sender's record. The store is updated even when no
// live popup exists.
void Recv_P_Hand_OnOff_INFO_TableToLobbyPC(const P_Streaming_OnOff_INFO_PC& info, ProcessInfo& from) {
    if (const auto popup = LobbyLivePopup::Find()) popup->SetCardOnOffToggle(from._tableGCKey, info._isOn);
    StreamingManager::Instance()->SetCardOnOffToggle(from._tableGCKey, info._isOn);
}

const WindowHandlers streaming_handlers{
    Recv<P_Table_Name_REQ_PC>(NameTable),
    Recv<P_Table_Highlight_REQ_PC>(Highlight),
    Recv<P_Streaming_Bar_Toggle_TableToLobby_REQ_PC>(ToggleBar),
    Recv<P_Streaming_OnOff_INFO_PC>(Recv_P_Hand_OnOff_INFO_TableToLobbyPC),
    Recv<P_Streaming_State_INFO_PC>([](const P_Streaming_State_INFO_PC& info, ProcessInfo& from) {
        app::SignalManager::Instance()->EmitStreamingState(from._tableGCKey, info._state, info._addAction);
    }),
};

}  // namespace

// The windows hear of the mode and the bar in both directions of the switch; the rest is only for
// switching on. The popup has to be shown before RefreshStreamingPopup, which does nothing when it
// finds none.
void PCLobbyNetworkManager::OnStreamingMode(bool on) {
    BroadCast_P_Streaming_OnOff_INFO_PC(on);
    Broadcast_P_Streaming_Bar_Toggle_REQ_PC(app::StreamingMode::Instance()->IsShowStreamingBar());
    if (!on) return void(ui::PopupManager::Instance()->ClosePopup(ui::PopupType::LobbyLive));
    ui::ShowLobbyLivePopup();
    BroadCast_P_Table_Display_Number_INFO_PC();
    RefreshStreamingPopup();
}

void PCLobbyNetworkManager::OnConfirmCloseStreamingHandPopupMessageBox(int buttonType) {
    // Any other button leaves the mode as it is. Telling the windows and closing the live popup is
    // the work of OnStreamingMode, not of this method.
    if (buttonType == ui::MessageBoxPopup::Yes) app::StreamingMode::Instance()->SetStreamingMode(false);
}

// Builds all rows anew from the records: display number 2, key 5 and no name yet give {2, 5, ""}.
// The rows hold what was true at the call, so a changed name or number needs another call, as
// NameTable makes.
void PCLobbyNetworkManager::RefreshStreamingPopup() {
    const auto popup = LobbyLivePopup::Find();
    if (!popup) return;
    std::vector<LobbyLivePopup::Table> tables;
    for (const auto& table : records.GetTableProcessList())
        tables.push_back({table->_displayNumber, table->_tableGCKey, table->_tableName});
    popup->Rebuild(tables);
}

void PCLobbyNetworkManager::Broadcast_P_Streaming_Bar_Toggle_REQ_PC(bool on) {
    Broadcast(P_Streaming_Bar_Toggle_REQ_PC{on});
}

void PCLobbyNetworkManager::BroadCast_P_Streaming_OnOff_INFO_PC(bool isOn, int64 gcKey) {
    // The key both chooses the receiver and travels in the message. With 4, only that window gets
    // {4, isOn}; with 0, every window gets {0, isOn}, so a receiver must accept 0 as its own.
    SendToOneOrAll(gcKey, P_Streaming_OnOff_INFO_PC{gcKey, isOn});
}

void PCLobbyNetworkManager::Send_P_Hand_OnOff_INFO_LobbyToTable_PC(int64 gcKey, bool isOn) {
    // Unlike in the method above, 0 doesn't mean every window here: the key must be that of one
    // table.
    SendClient(gcKey, P_Hand_OnOff_INFO_LobbyToTable_PC{gcKey, isOn});
}

void PCLobbyNetworkManager::BroadCast_P_Table_Highlight_RES_PC(int64 highlightGCKey, bool isHighlight,
                                                               bool stayHighlight, bool inputFocus) {
    // Goes to all windows, not just to the highlighted table's. The key inside is what tells a
    // receiver which table is meant.
    Broadcast(P_Table_Highlight_RES_PC{highlightGCKey, isHighlight, stayHighlight, inputFocus});
}

}  // namespace pc
