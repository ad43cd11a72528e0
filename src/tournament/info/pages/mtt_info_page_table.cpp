/*
 * Lists a tournament's tables and hands a chosen one to the player panel. Req_info hides the
 * groups, empties the list and opens the window; each push for this tournament fills the window,
 * sets the total and gives the list its count. ShowGroups picks the list or one of two empty
 * notices, and OnGetItemByIndex builds the rows.
 */
#include "tournament/info/pages/mtt_info_page_table.h"

#include "app/signal_manager.h"
#include "app/text/term.h"
#include "net/packets/lobby/tournament/details.h"
#include "tournament/info/rows/item_mtt_info_popup_table.h"

namespace tournament {

void MTT_InfoPage_Table::OnCreated() {
    InfoPage::OnCreated();
    _looplist_Main->Init(0, this, &MTT_InfoPage_Table::OnGetItemByIndex);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentTableUpdate, this,
                                                &MTT_InfoPage_Table::slot_OnUpdateList);
}

void MTT_InfoPage_Table::Req_info() {
    // Cleared before ShowGroups, which then hides all three groups. Otherwise an empty window
    // would pass for a tournament without tables before an answer has come.
    has_come_ = false;
    ShowGroups();
    _looplist_Main->SetCount(0);
    tablelists.Open();
}

void MTT_InfoPage_Table::AskFor(int start, int end) {
    AskForRows(packets::P_MTT_InGame_Tables_REQ(), start, end, tablelists.Count() > 0);
}

void MTT_InfoPage_Table::Req_End() {
    _mtt_playerInfo_Table->OnClickTableInfo();
    tablelists.Close();
    EndStream<packets::P_MTT_InGame_Tables_End_REQ>();
}

void MTT_InfoPage_Table::slot_OnUpdateList(const studio::QNVariant& bag) {
    const auto* push = RecordOf<packets::P_MTT_InGame_Tables_Change_INFO>(bag, "change_Info", tournamentID);
    if (!push) return;
    Came();
    currentBigblind = push->cur_bb;
    tablelists.Take(push->s_idx, push->e_idx, push->total_cnt, push->datas);
    // ShowGroups reads this flag and the window's total, so it has to run after both are up to
    // date.
    has_come_ = true;
    ShowGroups();
    _textTotal->Set(app::FillTerm("krv_tables_one", push->total_cnt));
    _looplist_Main->SetCount(tablelists.Count(), false, true);
}

void MTT_InfoPage_Table::ShowGroups() {
    // After the first push one group shows: the list with a total of 1 or more, and with 0 the end
    // notice if the state is Finish, else the notice of no tables.
    const bool none = tablelists.Total() < 1, over = Subject().state == State::Finish;
    group_TableList->Show(has_come_ && !none);
    group_noTable->Show(has_come_ && none && !over);
    group_EndTable->Show(has_come_ && none && over);
}

engine::Ref<engine::Object> MTT_InfoPage_Table::OnGetItemByIndex(engine::ListView& list, int index) {
    tablelists.Follow(index);
    const packets::P_MTT_Table_Change* table = tablelists.At(index);
    if (!table) return {};
    const InfoSubject subject = Subject();
    const auto row = NewInfoRow<Item_mtt_InfoPopup_Table>(list, index);
    // Whether the row is the player's own table is told by its number if the subject is at a
    // table, and by the flag in the push if not.
    row->Set(
        *table, currentBigblind, [this](const auto& chosen) { OnClickTableInfoItem(chosen); },
        subject.at_table ? table->table_no == subject.own_table : table->is_my_table);
    return row->GetObject();
}

void MTT_InfoPage_Table::OnClickTableInfoItem(const packets::P_MTT_Table_Change& table) {
    _mtt_playerInfo_Table->Set(Subject(), table, currentBigblind);
}

}  // namespace tournament
