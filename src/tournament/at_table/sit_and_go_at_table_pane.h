#pragma once

#include "tournament/at_table/sng_play_info_panel.h"
#include "tournament/at_table/tournament_blinds_info_panel.h"
#include "tournament/details/single_table/single_table_page.h"

namespace tournament {

// A sit-and-go or pick-and-go as its table shows it: standing, level and prizes, and behind them ranking and
// blinds.
class SitAndGoAtTablePane : public SingleTablePage {
public:
    enum class E_PANEL_TYPE { Unknown = -1, Info, Ranking, Blinds, MAX };

    // Begins anew, at the first page. The level is that of the table with this key, or else the model's.
    void Show(SingleTable game, std::optional<int64> gcKey);
    void UpdateInfo(const SingleTable::Detail& detail);
    void UpdatePrizeInfo(const packets::List<packets::_s_prize_info>& prizes);

    void OnCreated() override;

private:
    void Req_info() override { Game().StartDetailAndPrizes(); }
    void Req_End() override { Game().EndDetailAndPrizes(); }
    void slot_OnUpdateInfo(const studio::QNVariant& bag);
    void slot_OnUpdatePrize(const studio::QNVariant& bag);
    void ShowLevel();

    engine::Ref<engine::Text> _textTitle, _textTourID;
    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    engine::Ref<SNGPlayInfoPanel> _playInfoPanel;
    engine::Ref<TournamentBlindsInfoPanel> _blindsInfoPanel;
    std::optional<int64> _gcKey;
    EXPOSE(SitAndGoAtTablePane, _textTitle, _textTourID, _screenSwipe_Main, _playInfoPanel, _blindsInfoPanel)
};

}  // namespace tournament
