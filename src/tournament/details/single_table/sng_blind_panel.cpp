/*
 * Shows the blind levels of one single table as a list. Req_info empties the list and asks for the
 * levels, and the answer arrives later as a signal. The slot then stores the levels and sets the
 * row count, after which rows are built from the stored copy by index.
 */
#include "tournament/details/single_table/sng_blind_panel.h"

#include "app/signal_manager.h"
#include "tournament/info/rows/item_mtt_info_popup_blind.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {

void SNG_BlindPanel::OnCreated() {
    SingleTablePage::OnCreated();
    _looplist_Main->Init(0, this, &SNG_BlindPanel::OnGetItemByIndex);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetTournamentBlindUpdate, this,
                                                &SNG_BlindPanel::slot_OnUpdateList);
}

void SNG_BlindPanel::Req_info() {
    _lists.clear();
    _looplist_Main->SetCount(0);
    _textAnte->SetTerm(Game().IsPickAndGo() ? "^blank" : "mtt_blinds_ante");
    Game().AskForBlinds();
}

void SNG_BlindPanel::slot_OnUpdateList(const studio::QNVariant& bag) {
    auto levels = Game().LevelsIn(bag);
    // A bag without levels for this page, or one that comes when the page isn't streaming, leaves
    // the list as it is.
    if (!levels || !Streaming()) return;
    Came();
    _lists = std::move(*levels);
    _looplist_Main->SetCount(int(_lists.size()), true, true);
}

engine::Ref<engine::Object> SNG_BlindPanel::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index >= std::ssize(_lists)) return {};
    const TournamentInfo* running = TournamentManager::Instance()->GetTournamentInfo(Game().tournament);
    const auto row = NewInfoRow<Item_mtt_InfoPopup_Blind>(list, index);
    // Level 0 stands for no present level: the player isn't at this table, or the manager has no
    // running tournament under that number.
    row->Set(_lists[size_t(index)], Game().at_table && running ? running->currentLevel : 0);
    return row->GetObject();
}

}  // namespace tournament
