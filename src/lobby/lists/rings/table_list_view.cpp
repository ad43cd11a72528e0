/*
 * Shows the tables of one group and lets the player sort them, expand a row or enter. Showing the
 * popup hands the group to the container, which fills its head, empties the list and asks the
 * server; the answer arrives in TakeTables. One copy of the tables keeps the order of arrival and
 * a second one is drawn, and a sort starts again from the first. The list view reads the drawn
 * copy by index, so that copy has to change before the count does.
 */
#include "lobby/lists/rings/table_list_view.h"

#include "app/text/amounts.h"
#include "app/text/game_labels.h"
#include "app/text/term.h"
#include "lobby/lists/rings/exp_item_table_list.h"
#include "lobby/lists/rings/open_multi_table_popup.h"
#include "lobby/model/table_entry.h"

namespace lobby {

using app::LOADING_STATE;

// The object is active and the popup is up before OnPage starts the question, since hiding ends a
// question.
void SubPopup_TableListView::ShowPopup(const Group& groupviewdata_, int64_t jackpot_value_) {
    GetObject().SetActive(true);
    ShowPopup();
    text_groupName->Set(TitleOf(groupviewdata_.group_name).text);
    text_tableCnt->Set(app::FillTerm("krv_intable", groupviewdata_.max_seat));
    obj_PokerChipIcon->Show(ServiceOf(groupviewdata_.si_no).ForPokerChips());
    container_tablelistView->OnPage(groupviewdata_, jackpot_value_);
}

void Container_TableListView::OnCreated() {
    _loopListView_Main->Init(0, this, &Container_TableListView::OnGetItemByIndex);
    for (const auto& head : {std::pair{toggle_tableNo, TableOrder::Number},
                             {toggle_player, TableOrder::Players},
                             {toggle_watcher, TableOrder::Watchers},
                             {toggle_time, TableOrder::Time}})
        header_.Add(this, head.first,
                    [this, order = head.second](bool descending) { Sort(order, descending); });
}

void Container_TableListView::OnShown() {
    guard_.Clear();
    if (waits_) UpdateData();  // hiding has ended the question
}

void Container_TableListView::OnPage(const Group& data_, int64_t jackpot_value_) {
    // Kept as a copy, because a retry, a new showing and the random entry use the group later.
    _data = data_;
    ShowHead(jackpot_value_);
    UpdateData();
}

void Container_TableListView::ShowHead(int64_t jackpot) {
    const Service& service = ServiceOf(_data.si_no);
    text_blind->Set(BlindsText(_data));
    text_buyin->Set(BuyInText(_data));
    text_aof_jackpot->Set(app::DisplayChipText(jackpot, service.money));
    text_totalPlayer->Set(std::to_string(_data.group_user_cnt));
    text_tableCount->Set(std::to_string(_data.group_table_cnt));
    img_currencyIcon->Set(service.CurrencyIcon());
    img_tableCount_icon->Set(service.TableIcon());
    // At most one of the four size icons matches; a group for 5 shows none. A part that is null is
    // skipped.
    for (const auto& [part, shown] : {std::pair{obj_AOFInfo, service.IsAllInOrFold()},
                                      {_goHeadsUpIcon, _data.max_seat == 2},
                                      {_go4PlayerIcon, _data.max_seat == 4},
                                      {_go6PlayerIcon, _data.max_seat == 6},
                                      {_go9PlayerIcon, _data.max_seat == 9}})
        if (part) part->SetActive(shown);
}

// The rows of the group before go at once, or a tap could join one of its tables.
void Container_TableListView::UpdateData() {
    // The copy in order of arrival goes too, so a column head pressed during the wait sorts an
    // empty list.
    _list_tableDatas.clear();
    ShowTables({});
    app::SetState_Loading(LOADING_STATE::LOADING, text_loadState);
    if (btn_retry) btn_retry->SetActive(false);
    waits_ = true;
    asking_.Restart(*this, AskForTables(_data, [this](const TableInfos* tables) { TakeTables(tables); }));
}

void Container_TableListView::TakeTables(const TableInfos* tables) {
    // Cleared for a failure as well, so that being shown again doesn't repeat the question; the
    // retry button is offered instead.
    waits_ = false;
    if (btn_retry) btn_retry->SetActive(!tables);
    if (!tables) return text_loadState->SetTerm("ringlist_failed");
    app::SetState_Loading(tables->empty() ? LOADING_STATE::RINGGAME_NOLIST : LOADING_STATE::COMPLETE,
                          text_loadState);
    _list_tableDatas = MakeTableDatas(*tables, _data.game_option_No);
    // The default order belongs to no column, so no head may keep its arrow.
    header_.Reset();
    ShowTables(SortDefaultList(_list_tableDatas, _data.max_seat));
}

// Sorting starts from the order of arrival and not from the rows on view, and the rows come back
// collapsed.
void Container_TableListView::Sort(TableOrder order, bool descending) {
    ShowTables(SortTables(_list_tableDatas, order, descending));
}

void Container_TableListView::ShowTables(std::vector<TableData> tables) {
    _showList_tableDatas = std::move(tables);
    _loopListView_Main->SetCount(int(_showList_tableDatas.size()), true, true);
}

engine::Ref<engine::Object> Container_TableListView::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= int(_showList_tableDatas.size())) return {};
    const TableData& table = _showList_tableDatas[index];
    const engine::Ref<engine::Object> row = list.NewRow("expItem_TableList", table.table_no);
    if (!row) return {};
    row->SetName("expItem_TableList" + std::to_string(index));
    // The callback holds the table's number, not its index or address, as a sort moves the rows
    // and replaces the vector.
    row->Get<expItem_TableList>()->SetItemData(table,
                                               [this, number = table.table_no] { ToggleExpanded(number); });
    return row;
}

void Container_TableListView::ToggleExpanded(int32_t table_no) {
    int index = -1;
    for (TableData& table : _showList_tableDatas) {
        // At most one table stays open: with 7 open, a tap on 9 closes 7 and opens 9, and a second
        // tap on 9 leaves none open.
        table.isExpand = table.table_no == table_no && !table.isExpand;
        if (table.table_no == table_no) index = int(&table - _showList_tableDatas.data());
    }
    _loopListView_Main->RefreshShown();
    _loopListView_Main->MoveTo(index);
}

void Container_TableListView::OnClickRandomEnter() {
    if (guard_.Take() && HasFreePlace()) ShowOpenMultiTablePopup(_data);
}

void Container_TableListView::JoinRandomEnter() { EnterGroup(_data); }

}  // namespace lobby
