#pragma once

#include "engine/lists/list_view.h"
#include "net/packets/lobby/ranking/general.h"
#include "profile/rankings/model/reward_groups.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/back_key.h"

namespace rankings {

// One thing that a rank gets.
class RankingReward : public engine::Component {
public:
    void Set(const packets::KRV_RANKING_REWARD_INFO& reward);

private:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _count;
    EXPOSE(RankingReward, _icon, _count)
};

// What a range of ranks gets. The player's own is marked: as what the rank would get while the ranking runs,
// as what it got afterwards.
class ItemRankingReward : public engine::Component {
public:
    void Set(int myRank, const packets::KRV_RANKING_REWARD_LIST& group, bool IsCurrent);

private:
    engine::Ref<engine::Text> _range;
    engine::Ref<engine::Object> _slots, _myReward, _getReward;
    EXPOSE(ItemRankingReward, _range, _slots, _myReward, _getReward)
};

// What a ranking pays, over its standings.
class RankingRewardPanel : public ui::BasePopupMonoBehaviour {
public:
    void Show(const packets::P_GENERAL_Ranking_Prize_List_RES& prizes,
              const packets::P_GENERAL_Ranking_Info_RES& ranking, bool IsCurrent);
    void Show(const packets::KRV_RANKING_REWARD_HISTORYLIST_RES& prizes,
              const packets::HISTORYLIST_Info& period);

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnLateFrame() override;

private:
    void Show(RewardGroups groups, int myRank, const std::string& start, const std::string& end,
              bool IsCurrent);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Text> _date;
    engine::Ref<engine::Object> _empty;
    ui::BackKey back_key_;
    RewardGroups rewardList;
    int myRank = 0;
    bool IsCurrent = true;
    bool pc = false;
    EXPOSE(RankingRewardPanel, _loopListView, _date, _empty, pc, DisablePopup)
};

}  // namespace rankings
