/*
 * Shows the players of one single table by rank, or a notice when there are none. Req_info hides
 * both groups and starts the ranking stream. Updates come through a signal, and each accepted one
 * replaces the whole ranking before the list is counted again.
 */
#include "tournament/details/single_table/sng_entries_panel.h"

#include "app/signal_manager.h"
#include "tournament/info/rows/item_mtt_info_popup_entry.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {

void SNG_EntriesPanel::OnCreated() {
    SingleTablePage::OnCreated();
    _looplist_Main->Init(0, this, &SNG_EntriesPanel::OnGetItemByIndex);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentEntryUpdate, this,
                                                &SNG_EntriesPanel::slot_OnUpdateList);
}

void SNG_EntriesPanel::Req_info() {
    // Until an answer comes it isn't known whether there are entrants, so neither the notice nor
    // the list may show.
    group_noEntry->Hide();
    group_Entrielist->Hide();
    Game().StartRanking();
}

void SNG_EntriesPanel::slot_OnUpdateList(const studio::QNVariant& bag) {
    auto entrants = Game().RankingIn(bag);
    if (!entrants || !Streaming()) return;
    Came();
    _detail_ranking = std::move(*entrants);
    // The count must follow the move above, because rows are read from _detail_ranking by index.
    _looplist_Main->SetCount(int(_detail_ranking.size()), false, true);
    group_noEntry->Show(_detail_ranking.empty());
    group_Entrielist->Show(!_detail_ranking.empty());
}

engine::Ref<engine::Object> SNG_EntriesPanel::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index >= std::ssize(_detail_ranking)) return {};
    const TournamentInfo* running = TournamentManager::Instance()->GetTournamentInfo(Game().tournament);
    const auto row = NewInfoRow<Item_mtt_InfoPopup_Entry>(list, index);
    // A big blind of 0 is passed when the player isn't at this table or no running tournament is
    // found.
    row->Set(_detail_ranking[size_t(index)], Game().at_table && running ? running->bigBlind : 0, false, false,
             -1);
    return row->GetObject();
}

}  // namespace tournament
