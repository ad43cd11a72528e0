#pragma once

#include "engine/core/routine.h"
#include "profile/rankings/model/standings_window.h"
#include "profile/rankings/standings/item_user_rank_info.h"
#include "profile/rankings/standings/moved_list.h"
#include "profile/rankings/standings/reward_panel.h"
#include "ui/widgets/parts/paged_list.h"

namespace rankings {

// The standings of a ranking that runs, of any length: title, period, the rows around what the player looks
// at, ways to the top and to the own rank, and the rewards. The phone's popup and the PC's page each have
// one. Where the layout has rows for the first three, the list begins behind them.
class BoardStandings : public engine::Component {
public:
    // Around the player's rank, if there is one.
    void Show(packets::int64 id, packets::uint32 rank);
    void Show_Empty(bool says_nobody = true);
    // For samples: shows these rows in place of the server's.
    void ShowSample(const packets::P_GENERAL_Ranking_Info_RES& reply);

    void OnCreated() override;
    void OnShown() override;
    void OnFrame() override;

private:
    using Reply = packets::P_GENERAL_Ranking_Info_RES;

    void Ask(packets::uint32 start, packets::uint16 size, void (BoardStandings::*take)(const Reply*),
             engine::RoutineSlot& slot);
    void Set();
    void OnFirstPage(const Reply* reply);
    void ShowHead(const Reply& reply);
    void Get_TopRank();
    void OnTopRank(const Reply* reply);
    void SetSize_Req(packets::uint32 start, std::optional<packets::uint32> to_top = {});
    void OnPage(const Reply* reply);
    void ShowFailure();
    void ShowRows(bool anybody);
    void CheckBtn();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    void OnClickToTop() { SetSize_Req(0, 1); }
    void OnClickToMyRank();
    void OnClickReward();

    engine::Ref<ui::PagedList> _rows;
    std::vector<engine::Ref<ItemUserRankInfo>> _userRankInfoTop3;
    engine::Ref<engine::Text> _title, _Date;
    engine::Ref<engine::Image> _bg_img;
    engine::Ref<engine::Widget> _toTopButton, _tomyrankButton, _rewardButton;
    engine::Ref<RankingRewardPanel> _rankingRewardPanel;
    bool pc = false;

    packets::int64 id = 0;
    packets::uint32 rank = 0;
    bool IsCurrent = false;
    StandingsWindow window_;
    Reply playerInfo;                        // without its rows
    std::optional<packets::uint32> to_top_;  // the rank that the next page brings there
    MovedList moves_;
    engine::RoutineSlot page_, leaders_, rewards_;
    engine::WebPictures::Load picture_;
    EXPOSE(BoardStandings, _rows, _userRankInfoTop3, _title, _Date, _bg_img, _toTopButton, _tomyrankButton,
           _rewardButton, _rankingRewardPanel, pc, OnClickToTop, OnClickToMyRank, OnClickReward)
};

}  // namespace rankings
