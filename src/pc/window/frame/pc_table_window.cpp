/*
 * Runs the window around one table: its opening, hot keys, title, highlight and the buttons over
 * the table. Window messages and a check on each frame keep mHasPointer up to date. From that, the
 * focus, the number of tables and the streaming mode follows whether the frame is lit. What
 * concerns other tables is sent as a request over the link, and news such as the table count comes
 * back through the message handlers.
 */
#include "pc/window/frame/pc_table_window.h"

#include "app/game_setting_manager.h"
#include "app/streaming_mode.h"
#include "app/table_joints.h"
#include "engine/ui/ui.h"
#include "login/scene_manager.h"
#include "pc/desktop/window_moves.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/lobby_pages.h"
#include "pc/link/messages/windows.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/question_keys.h"
#include "pc/window/frame/table_caption_bar.h"
#include "pc/window/frame/table_helpers.h"
#include "pc/window/frame/table_port.h"
#include "table/model/table_info.h"
#include "table/model/test_manager.h"
#include "table/modes/table_display_number.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace pc {

using app::HotKeyType;
using GlobalFunctionPC::GetTableInfo;
using GlobalFunctionPC::GetTablePopupController;
using GlobalFunctionPC::GetTableView;
using Link = PCTableNetworkManager;

engine::Ref<PCTableWindow> PCTableWindow::Instance() {
    return dynamic_cast<PCTableWindow*>(WindowComponent::Instance().Get());
}

void PCTableWindow::OnCreated() {
    app::BuildTablePool(*tables_);
    SetCanvasScale(false);
}

void PCTableWindow::Open() {
    SetStartPlace();
    // Connected before the scene changes, because the table's code reaches this window through the
    // port. OnDestroyed takes it away again.
    ConnectTablePort(true);
    ui::PopupManager::Instance()->ShowLoadingUIWaitingForResponse();
    app::SceneManager::Instance()->ChangeSceneType(ui::SceneType::GameRoom);
    table::TestManager::Instance()->Load();
    app::HotKeyManager::Instance()->Load();
    app::HotKeyManager::Instance()->Pressed.Add(this, &PCTableWindow::OnHotKey);
    engine::Ui::Get().input.tab_moves_focus = false;
}

void PCTableWindow::OnDestroyed() { ConnectTablePort(false); }

void PCTableWindow::OnFrame() {
    WindowComponent::OnFrame();
    AnswerByKeys();
    CheckCursorInWindowArea();
    // They lie over the table, and so over its popups. While one of the program's covers those, they stay as
    // they were.
    const auto popups = GetTablePopupController();
    // Without a popup controller the table counts as covered, so the buttons are hidden until
    // there is one.
    const bool covered = !popups || popups->IsTableCovered();
    if (covered || !app::DoesPopupCover()) buttons_->SetActive(!covered);
}

void PCTableWindow::WndProc(WindowMessage message) {
    // Not on entering alone: a slow pointer enters on the outermost pixel, which still counts as outside.
    if (message == WindowMessage::PointerMove && !mHasPointer && IsCursorInWindowArea()) OnPointerCame();
    if (message == WindowMessage::PointerLeave) {
        mHasPointer = false;
        // With several tables and no stream the frame follows the focus, so the pointer's leaving
        // must not put it out.
        if (!mStayHighLight && !FrameMarksKeyboard()) ShowHighlight(false, true, false, true);
    }
    if (message == WindowMessage::RightButtonUp) OnRightClick();
    // SizingGrip sends this once at the end of a drag, so the place is saved once and not with
    // every movement.
    if (message == WindowMessage::ExitSizeMove)
        GlobalFunctionPC::SaveMoveWindow(GetRect(), {IsHorizontal, mIsStreamingMode, WindowRole::Table});
    // The base class gets every message too, after the table's own handling.
    WindowComponent::WndProc(message);
}

// The keys that follow are meant for that table, which may take a moment to come.
void PCTableWindow::GoToAnotherTable(bool next) {
    Link::Send_P_Table_Focus_Change_REQ_PC(next);
    // The request above is sent in any case, but with fewer than two tables the keyboard has
    // nowhere to go and this window's input stays as it is.
    if (mTableCount < 2) return;
    engine::Ui::Get().input.lies_behind = true;
    // The lambda captures this, so after the wait SetPlayer gets the player_ of that moment, not
    // the one from when the key was pressed.
    const auto stay = [this] { SetPlayer(player_); };
    After(kKeyboardsWay, stay, engine::CallClock::Real);
}

void PCTableWindow::OnRightClick() {
    const auto popups = GetTablePopupController();
    // The controller is tested first, so without one GetTableInfo() isn't touched. The popup is
    // also held back at a final table and while it is already open.
    if (!popups || GetTableInfo()->mTourIsFinalTable ||
        popups->IsShowPopup(ui::PopupType::InGameTableSetting))
        return;
    popups->ShowInGameTableSettingPopup(Link::GCKey, GetTableView()->GetTempTableType());
}

// HotKeyManager raises those that need a table only with one.
void PCTableWindow::OnHotKey(HotKeyType type) {
    switch (type) {
        case HotKeyType::NextFocus:
        case HotKeyType::PrevFocus:
            return GoToAnotherTable(type == HotKeyType::NextFocus);
        case HotKeyType::DefaultWindowSize:
            return SetDefaultSize(true);
        case HotKeyType::CascadeSort:
            return OnClickSortTableCascade();
        case HotKeyType::TileSort:
            return OnClickSortTableTile();
        case HotKeyType::Exit:
            return GlobalFunctionPC::CloseTable();
        case HotKeyType::ExitAfterHandEnd:
            // The key works as a switch: it asks for the opposite of the stored flag. This table
            // and all tables have separate flags, so each case has to read its own.
            return ProcessExitAfterHandEnd(!GetTableInfo()->mPcIsExitAfterHandEnd, false);
        case HotKeyType::ExitAfterHandEndAllTable:
            return ProcessExitAfterHandEnd(!GetTableInfo()->mPcIsExitAfterHandEndAllTable, true);
        case HotKeyType::Sitout:
        case HotKeyType::SitoutAllTable:
            // Unlike the two cases above this is no switch: it always passes true, and the way
            // back is the Comeback keys.
            return ProcessSitout(true, type == HotKeyType::SitoutAllTable);
        case HotKeyType::Comeback:
            return GlobalFunctionPC::ProcessComeback(Link::GCKey);
        case HotKeyType::ComebackAllTable:
            return Link::Send(P_Comeback_AllTable_REQ_PC{});
        default:
            return;  // the table's own
    }
}

// --- Title and caption bar

TableCaptionBar& PCTableWindow::GetCaptionBar() const { return dynamic_cast<TableCaptionBar&>(*_captionBar); }

void PCTableWindow::RefreshWindowTitle() {
    const table::TablePtr table = GetTableInfo();
    if (!table) return;
    CurrentDesktop().SetTitle(GetHandle(), GlobalFunctionPC::GetTableTitleName(table, false));
    // The name sent over the link is built with true and the window's own title with false, so the
    // two may differ.
    Link::Send(P_Table_Name_REQ_PC{table->mGCKey, GlobalFunctionPC::GetTableTitleName(table, true)});
}

// Both directions share one slot, so a new call takes the place of one that is still waiting. Show
// followed by hide 0.1 seconds later leaves just the hide.
void PCTableWindow::ShowPokerChipImage(bool show) {
    mCorShowPokerChipImage.Restart(*this, DoShowPokerChipImage(show));
}

engine::Routine PCTableWindow::DoShowPokerChipImage(bool show) {
    co_await engine::Seconds(0.2);
    GetCaptionBar().ShowPokerChipImage(show);
}

// --- The highlight

bool PCTableWindow::MayHighlight() const {
    // Streaming lights the frame even if the player has switched the highlight off in the
    // settings.
    return app::StreamingMode::Instance()->IsStreamingMode() ||
           app::GameSettingManager::Instance()->IsTableHighlight();
}

// With several tables, the frame shows which of them takes the keys. A stream shows the one that is pointed
// at.
bool PCTableWindow::FrameMarksKeyboard() const {
    return mTableCount > 1 && !app::StreamingMode::Instance()->IsStreamingMode();
}

// The window then comes to the top with the keyboard, unless that is needed at another table.
void PCTableWindow::OnPointerCame() {
    if (player_._isWriting) return;  // there it stays until he clicks
    // Not reached by the return above, so while he is writing each further move of the pointer
    // tries again. From here on moves are ignored until the pointer has left.
    mHasPointer = true;
    if (mTableCount > 1 && IsPlayerWanted()) return;
    // Where the frame marks the keyboard, only the focus is taken here. CheckCursorInWindowArea
    // lights the frame afterwards, once IsFocus() is true.
    if (!FrameMarksKeyboard())
        ShowHighlight(true, true, false, true);
    else if (MayHighlight())
        SetFocus();
}

void PCTableWindow::ShowHighlight(bool show, bool sendPacket, bool stayHighlight, bool inputFocus) {
    // Makes repeated calls cheap: CheckCursorInWindowArea calls this on each frame, yet a request
    // goes out only when the state changes.
    if (show == mIsHighLight) return;
    const bool wanted = MayHighlight();
    // Only lighting is refused. A frame that is still lit when the highlight gets switched off can
    // be put out, though without a request.
    if (show && !wanted) return;
    _goHighLight->SetActive(show);
    if (sendPacket && wanted) Link::Send(P_Table_Highlight_REQ_PC{Link::GCKey, show, false});
    mIsHighLight = show;
    // Tied to show, so putting the frame out also ends the staying.
    mStayHighLight = show && stayHighlight;
    if (show) SetFocus(inputFocus);
    if (const auto view = GetTableView(); view && view->_tableDisplayNumber)
        view->_tableDisplayNumber->SetHighlight(show);
}

void PCTableWindow::CheckCursorInWindowArea() {
    // Can clear the flag but never set it; setting is left to OnPointerCame, which also takes the
    // focus. It stands before the return below, so the flag stays right while the highlight is
    // held.
    mHasPointer = mHasPointer && IsCursorInWindowArea();
    if (mStayHighLight) return;
    // By the keyboard the frame is both lit and put out here. By the pointer it is only put out
    // here, as OnPointerCame does the lighting.
    if (FrameMarksKeyboard())
        ShowHighlight(IsFocus(), true, false, true);
    else if (!mHasPointer)
        ShowHighlight(false, true, false, true);
}

// --- The buttons over the table

void PCTableWindow::RefreshMultiTableButton(int32_t tableCount) {
    // One table shows the button for adding another, two or more show the sorting buttons, and 0,
    // the value at the start, shows neither group.
    mTableCount = tableCount;
    _goAddTableButtonGroup->SetActive(tableCount == 1);
    _goTableSortButtonGroup->SetActive(tableCount > 1);
    // The tooltip goes with the change of buttons, without waiting for the pointer to leave.
    OnAddTableButtonPointerExit();
}

void PCTableWindow::OnClickAddTable() { Link::Send(P_Table_ADD_REQ_PC{Link::GCKey}); }
void PCTableWindow::OnClickMainLobby() { Link::Send_P_Table_Sort_REQ_PC(Table_Sort_Type::MainLobby); }
// Shared with the TileSort hot key. Like its neighbours it just sends a request; no window is
// moved here.
void PCTableWindow::OnClickSortTableTile() { Link::Send_P_Table_Sort_REQ_PC(Table_Sort_Type::Tile); }
void PCTableWindow::OnClickSortTableCascade() { Link::Send_P_Table_Sort_REQ_PC(Table_Sort_Type::Cascade); }
void PCTableWindow::OnAddTableButtonPointerEnter() { _goAddTableButtonTooltip->SetActive(true); }
void PCTableWindow::OnAddTableButtonPointerExit() { _goAddTableButtonTooltip->SetActive(false); }

}  // namespace pc
