#include "app/game_kind.h"
#include "net/packets/game/pick_and_go.h"
#include "net/session/send.h"
#include "pc/link/messages/all_tables.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_table_window.h"
#include "pc/window/frame/table_caption_bar.h"
#include "pc/window/frame/table_helpers.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_window.h"
#include "table/popups/table_menu_actions.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_popup_controller.h"
#include "tournament/model/tournament_manager.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

using GlobalFunctionPC::GetTableInfo;
using packets::tour::_e_state;
using packets::tour::_e_tour_type;
using Link = PCTableNetworkManager;

constexpr double kConnectPatience = 10;  // seconds from the start

bool IsConnected() { return Link::Instance() && Link::Instance()->IsConnected(); }

// The lobby would be left with a table that no window shows.
bool IsStillConnecting() {
    return Link::Instance() && !Link::Instance()->IsClientConnected() &&
           engine::World::Get().clock.RealTime() < kConnectPatience;
}

bool WaitsForPickAndGo(const table::TableInfo& table) {
    return table.mTourType == _e_tour_type::png_game && !table.mSngIsStart && table.IsMyPlayerInTable();
}

bool WaitsForSitAndGo(const table::TableInfo& table) {
    return table.mTourType == _e_tour_type::sng_game &&
           (table.mTourState == _e_state::view || table.mTourState == _e_state::reg) &&
           table.IsMyPlayerInTable() && !table.mTourIsMyPlayEnd &&
           tournament::TournamentManager::Instance()->IsRegistTournament(table.mTourIndex);
}

// Also while offers are made and cards are shown: the player's chips are still in the pot.
bool PlaysHand(const table::TableInfo& table) {
    return table.IsPlayState() && table.mState != packets::_e_table_state_t::CO_STATE_START_TIME &&
           table.IsMyPlayerInTable() && !table.mTourIsMyPlayEnd;
}

// Whose window is closed has read what became of him, as by the result's own "Leave table". Left open, it
// would keep the window.
void CloseResult(const table::TableInfo& table) {
    const auto popups = GlobalFunctionPC::GetTablePopupController();
    if (!popups || !table.IsTounament()) return;
    namespace Kind = ui::PopupType;
    for (const ui::PopupKind* kind :
         {&Kind::TournamentFinish, &Kind::TournamentResult, &Kind::SpinAndGoResult})
        popups->ClosePopup(*kind);
    if (table.mTourIsMyPlayEnd) popups->ClosePopup(Kind::Tournament_ConfirmInGame);
}

// The open menu's ticks do so without a toast.
void TellWhetherHeLeaves(const table::TableInfo& table, bool everywhere) {
    using table::TableCommonFuction::TellAfterHand;
    if (GlobalFunctionPC::GetTablePopup(ui::PopupType::TableExit)) return;
    if (table.IsTounament())  // its hands go on until he is out, or closes the window
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("after_hand_tournament"), 2,
                                                     app::Toast::Icon::Info);
    else if (table.mPcIsExitAfterHandEnd)
        TellAfterHand(everywhere ? "after_hand_leaves_all" : "after_hand_leaves");
    else
        TellAfterHand(everywhere ? "after_hand_stays_all" : "after_hand_stays");
}

void CancelPickAndGo(const table::TableInfo& table) {
    session::SendTo(table.mGCKey, packets::P_TGM_PNG_Registration_Cancel_REQ());
}

}  // namespace

void PCTableWindow::ProcessExitAfterHandEnd(bool value, bool isAll) {
    const table::TablePtr table = GetTableInfo();
    if (!table) return CloseWindowProcess(true);
    table::TableCommonFuction::SetLeavesAfterHand(*table, value);
    const bool everywhere = isAll && app::IsRingGame(table->mSiNumber);
    if (everywhere) {
        Link::Send(P_ExitAfterHandEnd_AllTable_REQ_PC{value});
        table->mPcIsExitAfterHandEndAllTable = value;
    }
    TableCaptionBar::RefreshChecked();
    // Who takes the wish back stays. Who plays leaves when the hand ends.
    if (!value || PlaysHand(*table) || isAll != everywhere) return TellWhetherHeLeaves(*table, everywhere);
    if (WaitsForPickAndGo(*table)) CancelPickAndGo(*table);
    ProcessCloseTable();  // which cancels the registration for a sit-and-go
}

void PCTableWindow::ProcessSitout(bool value, bool isAll) {
    const table::TablePtr table = GetTableInfo();
    if (!table) return;
    if (value && (!isAll || app::IsRingGame(table->mSiNumber))) GlobalFunctionPC::WishSitout(table->mGCKey);
    if (isAll) Link::Send(P_Sitout_AllTable_REQ_PC{value});
    TableCaptionBar::RefreshChecked();
}

bool PCTableWindow::ExitCheck() {
    const table::TablePtr table = GetTableInfo();
    if (!table) return false;
    const table::SeatPtr seat = table->GetMySeatInfo();
    if (!seat) return true;
    if (WaitsForPickAndGo(*table)) {
        CancelPickAndGo(*table);
        return false;
    }
    if (const char* question = table::menu::ExitQuestion(*table, *seat)) {
        if (IsShowMsgPopup()) return false;
        const auto popups = GetTablePopupController();
        if (popups) popups->ClosePopup(ui::PopupType::TableMenu);
        const auto box = Ask(app::Say(question), [this] { ProcessCloseTable(); });
        // The window may show another table later, which nobody wants to leave.
        if (popups) popups->SetQuestion(box);
        return false;
    }
    if (!WaitsForSitAndGo(*table)) return true;
    table::Window->Send_P_Registration_Cancel_REQ_PC(table->mGCKey, table->mTourIndex, int32(table->mNumber));
    return false;
}

void PCTableWindow::ProcessCloseTable() {
    if (const auto view = GlobalFunctionPC::GetTableView()) view->CloseTable(false);
}

void PCTableWindow::CloseWindowProcess(bool isDirectClose) {
    if (!IsStillConnecting()) RequestClose(isDirectClose);
}

// What he presses now would bet chips at a table that he has left. A quick answer shows no sign.
void PCTableWindow::ShowLeaving(bool leaves) {
    constexpr const char* kSign = "leaving";
    const auto show = [this] { leaving_sign_->SetActive(true); };
    CancelCalls(kSign);
    leaving_->SetActive(leaves);
    leaving_sign_->SetActive(false);
    if (leaves) After(1, show, engine::CallClock::Real, kSign);
}

void PCTableWindow::OnCloseButton() { RequestClose(false); }

// While the link stands, it is the lobby that ends the process.
void PCTableWindow::RequestClose(bool isDirectClose) {
    const table::TablePtr table = GetTableInfo();
    if (!IsConnected() || !table) return DestroyWindow();
    if (!ExitCheck()) return;
    CloseResult(*table);
    Link::Send_P_Close_REQ_PC(Link::GCKey, isDirectClose);
    Link::Send_P_TableToLobby_Connect_Check_REQ_PC();
}

}  // namespace pc
