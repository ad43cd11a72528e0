#pragma once

#include "engine/ui/text.h"
#include "lobby/lists/banners/rake_race_rank_panel.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace packets {
struct P_GENERAL_Ranking_Simple_List_RES;
}

namespace lobby {

// The running rake race of a game, and how the player stands in it. It starts hidden, and shows itself in
// SetBannerInfo. Its page has a <RakeRaceRankPanel/> as a late child, which lies over the list.
class RakeRaceBanner : public engine::Widget {
public:
    enum RakeRaceGameType { NLH, PLO };
    using Races = std::vector<packets::_s_general_ranking_simple_info>;

    void SetBannerInfo(const packets::P_GENERAL_Ranking_Simple_List_RES& packet, int rakeRaceGameType);
    void ShowPanel();

    void OnHidden() override;

private:
    void SetUserInfo();
    void SetLabelInfo(const Races& races);
    void SetRakeRaceInfo(const Races& races);
    void SetRakeRaceList(Races races);
    void OnClickBanner();
    engine::Ref<RakeRaceRankPanel> Panel() const;

    engine::Ref<ui::PlayerPortrait> portrait;
    engine::Ref<engine::Text> text_playername, text_period, text_label;
    engine::Ref<engine::Object> prize_label, btn_more_info;
    std::vector<engine::Ref<Item_Rakerank>> item_rankInfo;

    engine::Ref<RakeRaceRankPanel> panel_;  // once it has been opened
    Races channels_;                        // from the lowest stakes up
    int64_t newsNo = 0;
    engine::RoutineSlot news_request_;
    EXPOSE(RakeRaceBanner, portrait, text_playername, text_period, text_label, prize_label, btn_more_info,
           item_rankInfo, ShowPanel, OnClickBanner)
};

}  // namespace lobby
