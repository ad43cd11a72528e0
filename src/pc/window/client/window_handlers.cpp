// The window itself: its focus, number and place, and the streaming mode.
#include "app/game_setting_manager.h"
#include "app/streaming_mode.h"
#include "engine/ui/ui.h"
#include "pc/desktop/table_layouts.h"
#include "pc/link/messages/desktop.h"
#include "pc/link/messages/streaming.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_table_window.h"
#include "pc/window/frame/window_reporter.h"
#include "pc/window/streaming/streaming_hand_popup.h"
#include "table/model/table_info.h"
#include "table/modes/streaming_table_panel.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/seats/player_seat.h"
#include "ui/popup/popup_manager.h"

namespace pc::client {
namespace {

using Manager = PCTableNetworkManager;

// The flag _isAsked picks the route. Set, the window just takes the focus through SetFocus(false);
// not set, the window goes through ComeByItself, and so does the table view if its wants call.
void Recv_P_Table_Focus_REQ_PC(const P_Table_Focus_REQ_PC& request) {
    ui::PopupManager::Instance()->Uncover();
    if (const auto window = WindowComponent::Instance())
        request._isAsked ? window->SetFocus(false) : window->ComeByItself();
    // Stands outside the check above, so the report goes out even when there was no window to
    // raise.
    WindowReporter::ReportRaised();
    const auto view = table::TableCommonFuction::GetHoldemGameTable(Manager::GCKey);
    // The view is tested first, because a window may have no hold'em table under this key and
    // Wants() needs one.
    if (view && view->Wants().Calls() && !request._isAsked) view->ComeByItself();
}

void Recv_P_Player_Wanted_INFO_PC(const P_Player_Wanted_INFO_PC& message) {
    if (const auto window = WindowComponent::Instance()) window->SetPlayer(message);
}

// PCTableWindow::Instance() is a cast of the one window of this process. Where that window is of
// another kind the result is null and the count is dropped.
void Recv_P_Table_Count_INFO_PC(const P_Table_Count_INFO_PC& message) {
    if (const auto window = PCTableWindow::Instance()) window->RefreshMultiTableButton(message._count);
}

void Recv_P_Table_Display_Number_INFO_PC(const P_Table_Display_Number_INFO_PC& message) {
    if (const auto window = PCTableWindow::Instance()) window->mTableDisplayNumber = message._displayNumber;
    // The number is kept in two places. The manager is told even without a table window, so don't
    // move this under the check above.
    Manager::Instance()->RefreshDisplayNumber(message._displayNumber);
}

// One message serves both the table that lights up and those that go dark. If it names key 7, the
// window with GCKey 7 is lit and any other that receives it is darkened; with _isHighlight false
// the key doesn't matter and the frame goes out.
void Recv_P_Table_Highlight_RES_PC(const P_Table_Highlight_RES_PC& message) {
    const auto window = PCTableWindow::Instance();
    if (!window) return;
    // Both calls pass false for sendPacket. The state has just come over the link, and a new
    // highlight request from here would answer a message with another.
    if (message._isHighlight && message._highlightGCKey == Manager::GCKey)
        window->ShowHighlight(true, false, message._stayHighlight, message._inputFocus);
    else
        window->ShowHighlight(false, false, false, true);
}

void Recv_P_Toggle_Table_Mode_REQ_PC(const P_Toggle_Table_Mode_REQ_PC& message) {
    const auto window = PCTableWindow::Instance();
    if (!window) return;
    // This comes before the rebuild and only for a minimised window; one that is already open goes
    // straight to SetTableType.
    if (window->IsIconic()) window->SetFocus(false);
    window->SetTableType(message._isHorizontalMode, 0);
}

// The layout is loaded for the display number that the window holds at this moment. That starts at
// 1 and is replaced by Recv_P_Table_Display_Number_INFO_PC, so the order of the two messages
// matters.
void Recv_P_Table_Custom_Layout_REQ_PC(const P_Table_Custom_Layout_REQ_PC& message) {
    if (const auto window = PCTableWindow::Instance())
        GlobalFunctionPC::LoadTableLayout(window->GetHandle(), message._layoutIndex,
                                          window->GetTableDisplayNumber());
}

// --- Streaming

void Recv_P_Streaming_Bar_Toggle_REQ_PC(const P_Streaming_Bar_Toggle_REQ_PC& message) {
    app::StreamingMode::Instance()->ShowStreamingBar(message._on);
    Manager::Instance()->ShowStreamingBar(message._on);
}

// PCTableWindow reads this mode in MayHighlight and FrameMarksKeyboard, so the change also alters
// when its frame lights up, from the next check on.
void Recv_P_Streaming_OnOff_INFO_PC(const P_Streaming_OnOff_INFO_PC& message) {
    app::StreamingMode::Instance()->SetStreamingMode(message._isOn);
}

void Recv_P_Hand_OnOff_INFO_LobbyToTable_PC(const P_Hand_OnOff_INFO_LobbyToTable_PC& message) {
    using namespace table::TableCommonFuction;
    const auto view = GetHoldemGameTable(Manager::GCKey);
    if (!view) return;
    // Stored with the table before the seat and the panel are told, so the choice is kept even if
    // neither of them exists.
    view->GetTableInfo()->mIsShowStremmingHandProtecter = message._isOn;
    // A player without a seat of his own skips this part, but the panel below still gets the new
    // state.
    if (const auto seat = GetMyPlayerSeat(Manager::GCKey)) {
        seat->StreammingHandProtecterToggle(message._isOn);
        seat->ShowStremmingHandProtecter(message._isOn, false);
    }
    if (const auto panel = view->_streamingTablePanel) panel->StreammingHandProtecterToggle(message._isOn);
}

// Searched for anew with each message. Both callers test the result, so a list or name that comes
// while the popup isn't found is dropped, not kept for later.
engine::Ref<StreamingHandPopup> HandPopup() {
    return ui::PopupManager::Instance()->Find<StreamingHandPopup>();
}

void Recv_P_Streaming_Table_INFO_PC(const P_Streaming_Table_INFO_PC& message) {
    if (const auto popup = HandPopup()) popup->SetTableList(message._tableGCKeyList);
}

// Filed under the key in the message, not under this window's own GCKey, since the popup lists
// several tables.
void Recv_P_Table_Name_RES_PC(const P_Table_Name_RES_PC& message) {
    if (const auto popup = HandPopup()) popup->SetTableName(message._gcKey, message._name);
}

// The functions above have internal linkage, so a new handler is reached only once it has a row
// here.
const Handlers window_rows{
    On(Recv_P_Table_Focus_REQ_PC),         On(Recv_P_Player_Wanted_INFO_PC),
    On(Recv_P_Table_Count_INFO_PC),        On(Recv_P_Table_Display_Number_INFO_PC),
    On(Recv_P_Table_Highlight_RES_PC),     On(Recv_P_Toggle_Table_Mode_REQ_PC),
    On(Recv_P_Table_Custom_Layout_REQ_PC), On(Recv_P_Streaming_Bar_Toggle_REQ_PC),
    On(Recv_P_Streaming_OnOff_INFO_PC),    On(Recv_P_Hand_OnOff_INFO_LobbyToTable_PC),
    On(Recv_P_Streaming_Table_INFO_PC),    On(Recv_P_Table_Name_RES_PC),
    Ignored<P_Streaming_Card_INFO_PC>(),  // it goes to the table's window, which has its cards
};

}  // namespace
}  // namespace pc::client
