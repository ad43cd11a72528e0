// What the player does at all tables at once, and the lobby server's news of ring games.
#include "app/process_role.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/joining.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/desktop.h"
#include "pc/window/client/handlers.h"
#include "pc/window/frame/table_helpers.h"
#include "pc/window/menus/sitout_popup.h"
#include "pc/window/menus/table_exit_popup.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/table_window.h"
#include "table/offers/run_it_multi_time_popup.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace pc::client {
namespace {

using namespace packets;
using namespace table::TableCommonFuction;
namespace Kind = ui::PopupType;

// Does nothing while the menu is closed or the table has no popup controller. Callers change the
// table's flags first, so that an open menu reads the new ones. Menu must be the class that
// belongs to kind.
template <class Menu>
void RefreshMenu(const ui::PopupKind& kind) {
    const auto popups = GetTablePopupController(OwnKey());
    if (const auto menu = popups ? popups->GetPopup<Menu>(kind) : nullptr) menu->Refresh();
}

// Null before the table has come and at any table that isn't a ring game, so the callers leave
// tournament tables alone.
table::TablePtr RingTable() {
    const table::TablePtr table = GetTableInfo(OwnKey());
    return table && IsRingGame(table->mSiNumber) ? table : nullptr;
}

// In a hand that the player takes part in, the flag closes the table when that ends. The window where he has
// asked for it knows it already.
void Recv_P_ExitAfterHandEnd_AllTable_RES_PC(const P_ExitAfterHandEnd_AllTable_RES_PC& message) {
    const table::TablePtr table = RingTable();
    if (!table) return;
    // The old flag is compared before SetLeavesAfterHand runs. A window that held the same wish
    // already thus gets is_new false and shows no message at the end.
    const bool leaves = message._isCheck, is_new = table->mPcIsExitAfterHandEnd != leaves;
    SetLeavesAfterHand(*table, leaves);
    table->mPcIsExitAfterHandEndAllTable = leaves;
    RefreshMenu<TableExitPopup>(Kind::TableExit);
    // All three must hold for the player to be in play: a hand is running, he sits at the table,
    // and his play isn't marked as over.
    const bool plays = table->IsPlayState() && table->IsMyPlayerInTable() && !table->mTourIsMyPlayEnd;
    const auto view = GetHoldemGameTable(OwnKey());
    // With no hand to wait for, the table closes now and no message is shown. A withdrawn wish
    // never closes it. If the view isn't there yet, the wish stays on the table and is only told.
    if (view && leaves && !plays) return view->CloseTable(false);
    if (is_new) TellAfterHand(leaves ? "after_hand_leaves" : "after_hand_stays");
}

void Recv_P_Sitout_AllTable_RES_PC(const P_Sitout_AllTable_RES_PC&) {
    const table::TablePtr table = RingTable();
    const table::SeatPtr seat = table ? table->GetMySeatInfo() : nullptr;
    // Without a seat there is nothing to sit out from, and a player who sits out already needs no
    // second wish.
    if (!seat || seat->IsSitout()) return;
    // At a table of the normal type no wish is made from here; only the menu is brought up to
    // date.
    if (table->mGameType != _e_game_limit::normal) GlobalFunctionPC::WishSitout(OwnKey());
    RefreshMenu<SitoutPopup>(Kind::Sitout);
}

// Before its table comes.
void Recv_P_Table_Wishes_INFO_PC(const P_Table_Wishes_INFO_PC& message) {
    // Kept under the table's number, because there is no table record yet that could take these
    // flags.
    table::TableInfoManager::Instance()->KeepWishes(
        message._tableNumber,
        {message._isMoving, message._isLeaving, message._takesOffExcess, message._isLeavingEverywhere});
}

void Recv_P_AllTable_Sitout_INFO_PC(const P_AllTable_Sitout_INFO_PC& message) {
    // Stored twice: in the manager, where it holds even when no table has come, and on the table
    // if there is one. This doesn't go through RingTable, so a tournament table takes the flag as
    // well.
    table::TableInfoManager::Instance()->sits_out_everywhere = message._isAllSitout;
    if (const table::TablePtr table = GetTableInfo(OwnKey()))
        table->mPcIsSitoutAllTable = message._isAllSitout;
    RefreshMenu<SitoutPopup>(Kind::Sitout);
}

void Recv_P_Comeback_AllTable_RES_PC(const P_Comeback_AllTable_RES_PC&) {
    if (RingTable()) GlobalFunctionPC::ProcessComeback(OwnKey());
}

void Recv_P_RIT_OFF_INFO(const P_RIT_OFF_NOTI&) {
    const auto popups = GetTablePopupController(OwnKey());
    if (!popups) return;
    // Either popup may be open, or neither. The offer closes through its own Close, the notice
    // through the controller.
    if (const auto offer = popups->GetPopup<table::RunItMultiTimePopup>(Kind::RunItMultiTime)) offer->Close();
    popups->ClosePopup(Kind::RunItMultiTimeOFF);
}

void Recv_P_RingGame_Jackpot_Winner_Prize_INFO(const P_RingGame_Jackpot_Winner_Prize_INFO& info) {
    // Shown in each kind of window except the slot's.
    if (!app::ProcessRole::IsSlot()) ui::PopupManager::Instance()->ShowBroadcastToast(info, 2.5);
}

const Handlers table_rows{
    On(Recv_P_ExitAfterHandEnd_AllTable_RES_PC),
    On(Recv_P_Sitout_AllTable_RES_PC),
    On(Recv_P_AllTable_Sitout_INFO_PC),
    On(Recv_P_Table_Wishes_INFO_PC),
    On(Recv_P_Comeback_AllTable_RES_PC),
    On(Recv_P_RIT_OFF_INFO),
    On(Recv_P_RingGame_Jackpot_Winner_Prize_INFO),
    AsCommand<P_RingGame_Table_Move_GS_Info_RES>(),
    AsCommand<P_RingGame_Jackpot_Prize_Info_RES>(),
    AsCommand<P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO>(),
    AsCommand<P_RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO>(),
};

}  // namespace
}  // namespace pc::client
