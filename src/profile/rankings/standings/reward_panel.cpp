/*
 * Shows what each range of ranks is paid, for a running ranking or a past period. Both public Show
 * methods turn their reply into groups and pass them to the private one, which stores them and
 * sets the list's count. The list then asks OnGetItemByIndex for its rows, and each row fills one
 * slot per reward. While the panel is shown it holds the back key, which closes it.
 */
#include "profile/rankings/standings/reward_panel.h"

#include "app/text/amounts.h"
#include "app/text/texts.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "profile/rankings/model/rank_texts.h"
#include "ui/widgets/parts/row_pool.h"

namespace rankings {

using packets::KRV_RANKING_REWARD_INFO;

// Looks up the reward's type in a table of picture and name. A type that isn't in the table leaves
// icon and text as they were.
void RankingReward::Set(const KRV_RANKING_REWARD_INFO& reward) {
    using enum packets::_e_ranking_reward_item_type;
    const struct {
        packets::_e_ranking_reward_item_type type;
        const char *atlas, *icon;
        std::string name;
    } kinds[] = {
        {_trophy_, "emoji", "1F3C6", engine::Terms::Text(reward.showcase_name)},
        {_medal_, "emoji", "1F3C5", engine::Terms::Text(reward.showcase_name)},
        {_badge_, "emoji", "1F396", engine::Terms::Text(reward.showcase_name)},
        {_frame_, "025.achievement_frame", "gold", engine::Terms::Text(reward.fame_name)},
        {_gold_, "common", "coin", {}},
        {_ticket_, "common", "ticket", reward.ticket_name},
    };
    for (const auto& kind : kinds) {
        if (kind.type != reward.item_type) continue;
        _icon->Set(kind.atlas, kind.icon);
        // Gold is written as an amount of chips, the others as name and count: a ticket named
        // "Sunday ticket" with 2 reads "Sunday ticket X 2".
        _count->Set(kind.type == _gold_
                        ? app::DisplayChipText(packets::int64(reward.item_value), app::MoneyType::Gold)
                        : engine::FillText("{0} X {1:#,0}", kind.name, reward.item_value));
    }
}

// The rank has to be 1 or more, because the first three index the table with rank - 1. English has
// its own rank texts; other languages add a suffix from the fourth place on.
static std::string PlaceText(int rank) {
    if (engine::Terms::Current().name == "EN") return app::GetRankText(rank);
    constexpr const char* kFirstThree[] = {"common_number_one", "common_number_two", "common_number_third"};
    return rank <= 3 ? engine::Terms::Text(kFirstThree[rank - 1])
                     : std::to_string(rank) + engine::Terms::Text("rank_up_place");
}

void ItemRankingReward::Set(int myRank, const packets::KRV_RANKING_REWARD_LIST& group, bool IsCurrent) {
    const std::string last = PlaceText(group.rank_end);
    // Only the end of a range is written out as a place: ranks 4 to 10 become "4-" and the text
    // for 10, while a single rank shows just its own text.
    _range->Set(group.rank_start == group.rank_end ? last : std::to_string(group.rank_start) + "-" + last);
    // Both ends belong to the range. A player without a rank has 0, which lies in no range that
    // starts at 1.
    const bool own = group.rank_start <= myRank && myRank <= group.rank_end;
    _myReward->SetActive(own && IsCurrent);
    _getReward->SetActive(own && !IsCurrent);
    ui::RowPool slots(*_slots);
    for (const KRV_RANKING_REWARD_INFO& reward : group.list) slots.Next<RankingReward>().Set(reward);
}

void RankingRewardPanel::OnCreated() {
    BasePopupMonoBehaviour::OnCreated();
    _loopListView->Init(0, this, &RankingRewardPanel::OnGetItemByIndex);
}

// The back key is taken here and given back in OnHidden, so the two have to stay paired, or the
// panel would hold the key while out of sight.
void RankingRewardPanel::OnShown() {
    BasePopupMonoBehaviour::OnShown();
    back_key_.Take();
}

void RankingRewardPanel::OnHidden() {
    BasePopupMonoBehaviour::OnHidden();
    back_key_.Release();
}

void RankingRewardPanel::OnLateFrame() {
    if (back_key_.WentDown()) DisablePopup();
}

void RankingRewardPanel::Show(const packets::P_GENERAL_Ranking_Prize_List_RES& prizes,
                              const packets::P_GENERAL_Ranking_Info_RES& ranking, bool IsCurrent_) {
    // Only the own rank and the period are read from the ranking, so its rows may have been
    // removed before.
    Show(GroupRewards(prizes.reward_list), int(ranking.my_rank), ranking.start_time, ranking.end_time,
         IsCurrent_);
}

void RankingRewardPanel::Show(const packets::KRV_RANKING_REWARD_HISTORYLIST_RES& prizes,
                              const packets::HISTORYLIST_Info& period) {
    // A past period is never current, so the player's range is marked as received.
    Show(GroupRewards(prizes.list), period.my_rank, period.start_time, period.end_time, false);
}

void RankingRewardPanel::Show(RewardGroups groups, int myRank_, const std::string& start,
                              const std::string& end, bool IsCurrent_) {
    GetObject().SetActive(true);
    // Groups, own rank and IsCurrent are stored before SetCount, because the rows are built from
    // them.
    rewardList = std::move(groups);
    myRank = myRank_;
    IsCurrent = IsCurrent_;
    _date->Set(PeriodText(start, end, {.pc = pc, .clock = true}));
    _loopListView->SetCount(int(rewardList.size()), true, true);
    _empty->SetActive(rewardList.empty());
    ShowPopup();
}

engine::Ref<engine::Object> RankingRewardPanel::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = list.NewRow("ItemRankingReward");
    row->SetName("item_reward" + std::to_string(index));
    // The row gets the rank and IsCurrent with its group, since it decides by itself whether and
    // how it is marked as the player's.
    row->Get<ItemRankingReward>()->Set(myRank, rewardList.at(index), IsCurrent);
    return row;
}

}  // namespace rankings
