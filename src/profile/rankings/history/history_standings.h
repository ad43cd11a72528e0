#pragma once

#include "engine/core/routine.h"
#include "profile/rankings/standings/item_user_rank_info.h"
#include "profile/rankings/standings/reward_panel.h"
#include "ui/widgets/parts/paged_list.h"

namespace rankings {

// The final standings of a period, which come whole, with the player's own line and the rewards. Where the
// layout has rows for the first three, the list begins behind them.
class HistoryStandings : public engine::Component {
public:
    using Period = packets::HISTORYLIST_Info;
    using Detail = packets::KRV_RANKING_DETAIL_HISTORYLIST_RES;

    void Show(const Period& period);  // asks for its standings
    void Show(const Period& period, const Detail& detail);
    // Nothing but the player, without a place.
    void Show_Empty(bool says_nobody = true);

    void OnCreated() override;

private:
    using Prizes = packets::KRV_RANKING_REWARD_HISTORYLIST_RES;
    using Row = packets::_s_general_rank_info;

    void AskRewards(bool open);
    void OpenRewards();
    void Set();
    void ShowOwn();
    packets::uint64 PrizeOf(int rank) const;
    Row Settoitem(const packets::HISTORYDETAIL_USER_Info& entry) const;
    void OnClickReward();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _rows;
    std::vector<engine::Ref<ItemUserRankInfo>> _userRankInfoTop3;
    engine::Ref<ItemUserRankInfo> _myRankInfo;
    engine::Ref<engine::Text> _title, _Date;
    engine::Ref<engine::Image> _bg_img;
    engine::Ref<engine::Widget> _rewardButton;
    engine::Ref<RankingRewardPanel> _rankingRewardPanel;
    bool pc = false;

    Period info;
    Detail playerInfo;
    std::optional<Prizes> rewardinfo;
    std::vector<packets::HISTORYDETAIL_USER_Info> userRankInfoList;  // those in the list
    engine::RoutineSlot detail_, mCorKRV_RANKING_REWARD_HISTORYLIST_REQ;
    engine::WebPictures::Load picture_;
    EXPOSE(HistoryStandings, _rows, _userRankInfoTop3, _myRankInfo, _title, _Date, _bg_img, _rewardButton,
           _rankingRewardPanel, pc, OnClickReward)
};

}  // namespace rankings
