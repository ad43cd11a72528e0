/*
 * Shows a single-table tournament in a popup over a table. Show hands the game to the pane and its
 * pages and empties what the last one left. Details and prizes then come in by signal, or by a
 * direct call to the Update methods. The blinds are read anew after Show and after each detail.
 */
#include "tournament/at_table/sit_and_go_at_table_pane.h"

#include "app/signal_manager.h"
#include "table/model/table_info_manager.h"
#include "tournament/at_table/running_level.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {

void SitAndGoAtTablePane::OnCreated() {
    SingleTablePage::OnCreated();
    InfoPage::FollowPager(*_screenSwipe_Main);
    const auto signals = app::SignalManager::Instance();
    signals->AddListener(app::ESignal::GetTournamentDetailUpdate, this,
                         &SitAndGoAtTablePane::slot_OnUpdateInfo);
    signals->AddListener(app::ESignal::GetTournamentPrizeUpdate, this,
                         &SitAndGoAtTablePane::slot_OnUpdatePrize);
}

void SitAndGoAtTablePane::Show(SingleTable game, std::optional<int64> gcKey) {
    // Set before Init, so that the pane and the pages below it all get it.
    game.at_table = true;
    _gcKey = gcKey;
    Init(game);
    for (const auto& page : _screenSwipe_Main->GetObject().GetAllBelow<SingleTablePage>(true))
        page->Init(game);
    _textTitle->Clear();
    _textTourID->Set(std::to_string(game.tournament));
    _playInfoPanel->Clear();
    OnPage();
    _screenSwipe_Main->GoTo(int(E_PANEL_TYPE::Info));
    ShowLevel();
}

void SitAndGoAtTablePane::slot_OnUpdateInfo(const studio::QNVariant& bag) {
    // The signal isn't tied to one tournament, so the bag must hold a detail for this game, and
    // Streaming() must be true as well.
    if (const auto detail = Game().DetailIn(bag); detail && Streaming()) UpdateInfo(*detail);
}

void SitAndGoAtTablePane::slot_OnUpdatePrize(const studio::QNVariant& bag) {
    if (const auto prizes = Game().PrizesIn(bag); prizes && Streaming()) UpdatePrizeInfo(*prizes);
}

void SitAndGoAtTablePane::UpdatePrizeInfo(const packets::List<packets::_s_prize_info>& prizes) {
    _playInfoPanel->UpdatePrizeInfo(prizes, Game().of_club);
}

void SitAndGoAtTablePane::UpdateInfo(const SingleTable::Detail& detail) {
    const auto model = TournamentManager::Instance();
    const TournamentInfo* running = model->GetTournamentInfo(Game().tournament);
    // Only a gap is filled: the model must know the tournament, have 0 as its start, and the
    // detail must say that play is on. A start time already there is kept.
    if (running && running->tounamentStartTime == 0 && detail.state == packets::tour::_e_state::play)
        model->SetStartTime(Game().tournament, engine::FromUnixSeconds(detail.time_start));
    _textTitle->Set(detail.name);
    _playInfoPanel->UpdateInfo(detail);
    ShowLevel();
}

// The table's own record is used only while it belongs to this tournament. With no key, no record
// or another tournament at the table, the model is asked instead, and the panel is hidden if that
// doesn't know the tournament either.
void SitAndGoAtTablePane::ShowLevel() {
    const table::TablePtr table =
        _gcKey ? table::TableInfoManager::Instance()->GetTableInfoByGCKey(*_gcKey) : nullptr;
    if (table && table->mTourIndex == Game().tournament)
        ShowRunningLevel(*_blindsInfoPanel, *table);
    else
        ShowRunningLevel(*_blindsInfoPanel, Game().tournament, {});
}

}  // namespace tournament
