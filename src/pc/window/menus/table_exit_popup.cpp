/*
 * Fills the menu of ways to leave a table: move to another, leave now, or leave after the hand,
 * here or everywhere. Refresh sets texts, check marks and visible lines from the table, while each
 * fixed frame renews just the line for moving, whose state depends on what else is under way.
 * Leaving goes through PCTableWindow, moving through a request to the server.
 */
#include "pc/window/menus/table_exit_popup.h"

#include "pc/window/frame/pc_table_window.h"
#include "table/model/player_pref_key.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace pc {

using namespace table::TableCommonFuction;
using table::PlayerPrefKey::IsPlayerPrefKey_MultiTableOpening;

static const ui::PopupClass<TableExitPopup> exit_row(ui::PopupType::TableExit);

bool TableExitPopup::Fill() {
    _itemMoveTable->Init([this](bool) { MoveTable(); });
    _itemExit->Init([this](bool) { Exit(); });
    _itemExitAfterHandEnd->Init([this](bool isOn) { ExitAfterHandEnd(isOn, false); });
    _itemExitAfterHandEndAllTable->Init([this](bool isOn) { ExitAfterHandEnd(isOn, true); });
    _itemExitAfterHandEnd->SetShortCut(app::HotKeyType::ExitAfterHandEnd);
    _itemExitAfterHandEndAllTable->SetShortCut(app::HotKeyType::ExitAfterHandEndAllTable);
    Refresh();
    TellAfterHand({});  // the toast would lie over the lines that say the same
    return true;
}

void TableExitPopup::Refresh() {
    const table::TablePtr table = Table();
    if (!table) return;
    // Moving is offered outside tournaments only.
    _itemMoveTable->Show(!IsTounamentGame(table->mSiNumber));
    ShowWhetherItMoves();
    _itemExitAfterHandEnd->SetCheck(table->mPcIsExitAfterHandEnd);

    TableMenuItem& all = *_itemExitAfterHandEndAllTable;
    all.SetText(engine::Terms::Text(IsPLOGame(table->mSiNumber) ? "krv_hotkey_hand_exit_all_omaha"
                                                                : "krv_hotkey_hand_exit_all"));
    all.SetCheck(table->mPcIsExitAfterHandEndAllTable);
    // AOF games have no line for leaving all tables after the hand.
    all.Show(!IsAOFGame(table->mSiNumber));
}

// Not while other tables are being opened, which takes seconds, nor while something is on its way here.
bool TableExitPopup::IsBusy() const { return IsPlayerPrefKey_MultiTableOpening() || IsTableBusy(mGCKey); }

void TableExitPopup::ShowWhetherItMoves() {
    // Once a move after the hand is booked, the same line offers to stay.
    const bool may_stay = MovesAfterHand(mGCKey);
    _itemMoveTable->SetText(engine::Terms::Text(may_stay ? "table_menu_stay" : "table_menu_move"));
    // Staying can be chosen even while busy. For example, with a move booked and other tables
    // opening, may_stay is true and the line remains enabled; without the booking it is disabled.
    _itemMoveTable->SetDisable(!may_stay && (IsReserveMoveTable(mGCKey) || IsBusy()));
}

void TableExitPopup::MoveTable() {
    // The state is asked again at the click. A refusal shows the toast and returns before
    // CloseAnswered. A player who wants to stay isn't held up by a busy table.
    if (IsBusy() && !MovesAfterHand(mGCKey))
        return ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("movetable_error_multi"), 2,
                                                            app::Toast::Icon::Info);
    if (CloseAnswered()) Send_RingGame_Table_Move_GS_Info_REQ(mGCKey);
}

void TableExitPopup::Exit() {
    if (const auto window = PCTableWindow::Instance()) window->CloseWindowProcess(false);
}

void TableExitPopup::ExitAfterHandEnd(bool isOn, bool isAll) {
    // The check mark isn't changed here. Refresh takes it from the table's flags.
    if (const auto window = PCTableWindow::Instance()) window->ProcessExitAfterHandEnd(isOn, isAll);
}

}  // namespace pc
