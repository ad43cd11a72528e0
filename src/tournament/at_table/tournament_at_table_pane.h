#pragma once

#include "tournament/at_table/tournament_blinds_info_panel.h"
#include "tournament/at_table/tournament_play_info_panel.h"
#include "tournament/info/pages/info_page.h"

namespace packets {
struct P_MTT_InGame_Info_RES;
}

namespace tournament {

// A tournament as one of its tables shows it: the standing and the level, and behind them ranking, prizes,
// tables and blinds. It follows the standing while it is shown, and each list while that is the page.
class TournamentAtTablePane : public StreamView, public InfoHost {
public:
    enum class E_PANEL_TYPE { Unknown = -1, Info, Ranking, Prize, Tables, Blinds, MAX };

    // Begins anew, at the first page. The level is taken from the model, and so is a missing club.
    void Show(const InfoSubject& subject);
    void Close() { GetObject().SetActive(false); }
    InfoSubject Subject() const override;

    void UpdateInfo(const packets::P_MTT_InGame_Info_RES& reply);
    void Refresh(const packets::P_MTT_InGame_Detail_Update_Data& update);
    engine::Event<engine::UtcTime> StartKnown;

    void OnCreated() override;

private:
    bool Begin() override;
    void Req_End() override;
    void SendInfoReq(bool again);
    void OnArrival(const session::Arrival& arrival);
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Routine DoCheckPacketReceive();
    engine::Routine DoUpdateTime();

    engine::Ref<engine::Text> _text_tournamentNo, _textTitle, _text_tournament_tags;
    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    engine::Ref<TournamentPlayInfoPanel> _playInfoPanel;
    engine::Ref<TournamentBlindsInfoPanel> _blindsInfoPanel;

    InfoSubject subject_;
    packets::P_MTT_InGame_Detail_Data detail_;
    packets::tour::_e_state _state{};
    engine::RoutineSlot mCorDoUpdateTime, mCorDoCheckPacketReceive;
    EXPOSE(TournamentAtTablePane, _text_tournamentNo, _textTitle, _text_tournament_tags, _screenSwipe_Main,
           _playInfoPanel, _blindsInfoPanel)
};

}  // namespace tournament
