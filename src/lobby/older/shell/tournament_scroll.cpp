/*
 * Keeps a scroll filled from a windowed list that the server feeds. A start asks for rows, pushes
 * change the list and the scroll's count, and the scroll then calls back for each row it needs. A
 * stop closes the list and sends the end request.
 */
#include "lobby/older/shell/tournament_scroll.h"

#include "lobby/tournament_rows/tournament_list_item.h"

namespace lobby {

void TournamentScroll::OnCreated() {
    _scroll->Init(0, this, &TournamentScroll::OnFillItem);
    AfterEachLogin(*this, [this] {
        // A stopped list asks for nothing after a login; its next start does.
        if (_isUpdateList) _lists.AskAgain();
    });
}

void TournamentScroll::StartUpdateList() {
    // Raised before asking, since Take drops pushes while it is false.
    _isUpdateList = true;
    notice_.Await(*this, _goNoTournamentText, [this] { _scroll->SetCount(0); });
    _lists.AskAgain();
}

void TournamentScroll::StopUpdateList() {
    // Hiding the object and changing the panel may both stop the list; the exchange lets End go
    // out once for each start.
    if (!std::exchange(_isUpdateList, false)) return;
    notice_.Stop();
    _lists.Close();
    End();
}

void TournamentScroll::StartAnew() {
    StopUpdateList();
    _lists.Clear();
    _scroll->SetCount(0);
    // The qualified name avoids the virtual call: an override that calls StartAnew would otherwise
    // call itself without end.
    TournamentScroll::StartUpdateList();
}

void TournamentScroll::ShowRows() {
    _scroll->SetCount(_lists.Count(), false, true);
    notice_.Came(_lists.Count(), "storagebox_nonetournament");
}

engine::Ref<engine::Object> TournamentScroll::OnFillItem(engine::ListView& list, int index) {
    const engine::Ref<engine::Object> row = MakeRow(list, _lists.At(index));
    _lists.Follow(index);
    return row;
}

engine::Ref<engine::Object> TournamentScroll::MakeRow(engine::ListView& list,
                                                      const packets::_s_list_info* entry) {
    const engine::Ref<engine::Object> row =
        entry ? list.NewRow("MTTTable", entry->tournament_id) : list.NewRow("MTTTable");
    const auto item = row->Get<gridItem_TournamentListItem>();
    entry ? item->SetItemInfo(*entry) : item->ShowPlaceholder();
    return row;
}

}  // namespace lobby
