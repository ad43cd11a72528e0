/*
 * Fills one row of a table list and, while it is unfolded, keeps its small table up to date with
 * the players there.
 */
#include "lobby/lists/rings/exp_item_table_list.h"

#include "lobby/model/table_entry.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace lobby {

void expItem_TableList::OnCreated() {
    // Reads the row's data each time it is asked, so the cover follows the row to another table.
    ui::BusyCover::Attach(_btn_enter->GetObject(), [this] {
        return IsUnderWay(session::Wish::Table(_curTableData.si_no, _curTableData.table_no));
    });
}

void expItem_TableList::SetItemData(const TableData& tableData_, std::function<void()> toggle) {
    const TableData& table = _curTableData = tableData_;
    toggle_ = std::move(toggle);
    text_tableNo->Set(table.table_name);
    text_playerCnt->Set(std::to_string(table.remain_players));
    text_watcherCnt->Set(std::to_string(table.watching_players));
    text_time->Set(RunningTimeText(table.running_time));
    // At a ring game for coins the server chooses the table.
    const Service& service = ServiceOf(table.si_no);
    _btn_enter->Show(service.ForPokerChips() || !service.IsRing());

    GetObject().SetSize({GetObject().Size().x, table.isExpand ? EXPAND_HEIGHT : SHRINK_HEIGHT});
    objExpandRoot->SetActive(table.isExpand);
    if (arrow) arrow->SetRotation(table.isExpand ? 180 : 0);
    // Stopped before the early return, or a folded or refilled row would go on following its
    // former table.
    players_.Stop();
    if (!table.isExpand) return;

    // Empties the seats first, so that no players of the former table show until the new ones
    // arrive.
    miniTableView->SetTablePlayerInfo({}, table.max_player, false, table.si_no);
    players_.Restart(*this, FollowPlayers(table.table_no, [this](const TablePlayers& players) {
        miniTableView->SetTablePlayerInfo(players, _curTableData.max_player, false, _curTableData.si_no);
    }));
}

void expItem_TableList::OnExpandBtnClicked() {
    // Called through a copy, because the toggle fills this row again and thereby replaces toggle_
    // while it runs.
    if (const auto toggle = toggle_) toggle();
}

void expItem_TableList::OnClickEnter() {
    if (!guard_.Take()) return;
    EnterTable(
        {.game = _curTableData.si_no, .game_server = _curTableData.gs_no, .table = _curTableData.table_no});
}

}  // namespace lobby
