/*
 * Fills the ring game lists of a popup, one by groups and one by tables. Showing a scroll clears
 * it and opens its window, whose range goes out through Ask. A push that belongs to the scroll is
 * taken into the window, the row count is set from it, and the list then asks for rows one by one.
 * Hiding closes the window and ends the subscription. Groups go through the shared GroupFeed,
 * while tables send their own requests.
 */
#include "lobby/older/popup/ring_scrolls.h"

#include "lobby/model/group_feed.h"
#include "lobby/older/common/subscriptions.h"
#include "lobby/older/rows/cells.h"
#include "lobby/older/rows/table_rows.h"
#include "net/packets/lobby/ring/lists.h"

namespace lobby {

void RingScroll::AwaitRows() {
    // Drops the rows of the last showing, so old games do not stand there while new ones are
    // awaited.
    _scroll->SetCount(0);
    notice_.Await(*this, _textNoList, [] {});
}

void RingScroll::ShowRows(int count) {
    _scroll->SetCount(count, false, true);
    notice_.Came(count, "no_activate_table");
}

// --- Groups

void GroupScroll::OnCreated() {
    _scroll->Init(0, this, &GroupScroll::OnFillItem);
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateGroupListInfo, this,
                                                &GroupScroll::slot_OnUpdateList);
}

void GroupScroll::OnShown() {
    // Comes before Open: the other way round, rows that arrived at once would be cleared again.
    AwaitRows();
    _lists.Open();
}

void GroupScroll::OnHidden() {
    _lists.Close();
    // The feed may already be gone when the scroll is hidden, so it is tested here. The scroll
    // passes itself, as it did to Start, to say whose request ends.
    if (const auto feed = GroupFeed::Instance()) feed->End(this);
}

void GroupScroll::Ask(int start, int end) { GroupFeed::Instance()->Start(this, Game(), start, end); }

void GroupScroll::slot_OnUpdateList(const studio::QNVariant& bag) {
    const auto* push = bag.GetObject<packets::P_RingGame_Group_Change_INFO>("list");
    // The signal reaches its listeners whether or not the push is theirs, so the feed has to
    // confirm that this one answers this scroll.
    if (!push || !GroupFeed::Instance()->IsFor(this, *push)) return;
    _lists.Take(push->s_idx, push->e_idx, push->total_cnt, push->add_list);
    ShowRows(_lists.Count());
}

engine::Ref<engine::Object> GroupScroll::OnFillItem(engine::ListView& list, int index) {
    // Null for an index whose group is not held; that row becomes a placeholder until a later push
    // fills it.
    const Group* group = _lists.At(index);
    const engine::Ref<engine::Object> row =
        list.NewRow("gridItem_TableList_HoldemGroup", group ? group->game_option_No : index);
    const auto cell = row->Get<gridItem_TableList_HoldemGroup>();
    group ? cell->UpdateInfo(*group, false, false) : cell->ShowPlaceholder();
    // Stands after the last use of group, a pointer obtained from the window, so the row does not
    // depend on what Follow does there.
    _lists.Follow(index);
    return row;
}

// --- Tables

// The push comes as one signal in the game room, and as another in the lobby.
void TableScroll::OnCreated() {
    _scroll->Init(0, this, &TableScroll::OnFillItem);
    for (const app::ESignal signal : {app::ESignal::UpdateTableInfo, app::ESignal::UpdateTableListInfo})
        app::SignalManager::Instance()->AddListener(signal, this, &TableScroll::slot_OnUpdateList);
    AfterEachLogin(*this, [this] {
        // A new login needs the request sent again. A hidden scroll stays quiet, as OnShown will
        // open it anyway.
        if (IsActive()) _lists.AskAgain();
    });
}

void TableScroll::OnShown() {
    // Returns from the single table's view, so the popup opens on the list.
    _tableView->OnClickBack();
    AwaitRows();
    _lists.Open();
}

void TableScroll::OnHidden() {
    _lists.Close();
    SendEnd(packets::P_RingGame_Table_Info_End_REQ());
}

void TableScroll::Ask(int start, int end) {
    packets::P_RingGame_Table_Info_Start_REQ request;
    request.s_idx = start;
    request.e_idx = end;
    // Game() is read at sending, so the request names the tab chosen at that moment.
    request.si_no = Game();
    session::Send(request);
}

void TableScroll::slot_OnUpdateList(const studio::QNVariant& bag) {
    const auto* push = bag.GetObject<packets::P_RingGame_Table_Change_INFO>("list");
    if (!push || !IsActive()) return;
    // The first row speaks for the whole push. An empty push has no game to compare and is let
    // through, so a count of 0 can still reach the notice.
    if (!push->add_list.empty() && push->add_list.front().si_no != Game()) return;  // of the tab before
    _lists.Take(push->s_idx, push->e_idx, push->total_cnt, push->add_list);
    ShowRows(_lists.Count());
}

engine::Ref<engine::Object> TableScroll::OnFillItem(engine::ListView& list, int index) {
    const auto* table = _lists.At(index);
    const engine::Ref<engine::Object> row =
        list.NewRow("gridItem_TableList_TableItem", table ? table->table_no : index);
    row->SetName("table_" + std::to_string(index));
    const auto item = row->Get<gridItem_TableList_TableItem>();
    if (table)
        item->UpdateInfo(
            *table, false, [this](const auto& tapped) { OnClickTableInfoItem(tapped); }, false);
    else
        item->ShowPlaceholder();
    _lists.Follow(index);
    return row;
}

void EmptyScroll::OnCreated() {
    // The number of rows is fixed and the index unused: these rows carry no data and need no
    // subscription.
    _scroll->Init(rows, [](engine::ListView& list, int) { return list.NewRow("EmptyListRow"); });
}

}  // namespace lobby
