/*
 * Gathers reward rows of two packet types into one group for each range of ranks. Both public
 * functions share the Group template, where the matching RewardOf overload brings a row into the
 * common form; a further row type needs such an overload too.
 */
#include "profile/rankings/model/reward_groups.h"

#include <algorithm>

namespace rankings {
namespace {

using packets::_e_ranking_reward_item_type;
using packets::KRV_RANKING_REWARD_INFO;
using packets::KRV_RANKING_REWARD_LIST;

KRV_RANKING_REWARD_INFO RewardOf(const packets::_s_general_reward_info& row) {
    KRV_RANKING_REWARD_INFO reward;
    reward.item_type = row.item_type;
    reward.showcase_name = row.showcase_name;
    reward.fame_name = row.fame_name;
    reward.ticket_name = row.ticket_name;
    reward.item_value = row.item_value;
    return reward;
}

KRV_RANKING_REWARD_INFO RewardOf(const packets::HISTORY_REWARD_Info& row) {
    KRV_RANKING_REWARD_INFO reward;
    reward.item_type = _e_ranking_reward_item_type(row.item_type);
    reward.showcase_name = row.showcase_name;
    reward.fame_name = row.frame_name;
    reward.ticket_name = row.ticket_name;
    reward.item_value = packets::uint64(row.value);
    return reward;
}

template <class Row>
RewardGroups Group(const packets::List<Row>& rows) {
    RewardGroups groups;
    for (const Row& row : rows) {
        const int first = int(row.rank_start), last = int(row.rank_end);
        // A single rank such as 3 to 3 passes, while 0 to 5 and 5 to 3 are dropped.
        if (first <= 0 || last < first) continue;
        // Both ends must match: rows for 1-1, 2-5 and 1-1 make two groups, the first with two
        // rewards. Overlapping ranges stay apart.
        auto group = std::ranges::find_if(
            groups, [=](const auto& one) { return one.rank_start == first && one.rank_end == last; });
        if (group == groups.end()) {
            // Adding may move the groups in memory, so the iterator is taken anew from emplace.
            group = groups.emplace(groups.end());
            group->rank_start = first;
            group->rank_end = last;
        }
        group->list.push_back(RewardOf(row));
    }
    std::ranges::sort(groups, {}, [](const auto& one) { return std::pair(one.rank_start, one.rank_end); });
    return groups;
}

}  // namespace

RewardGroups GroupRewards(const packets::List<packets::_s_general_reward_info>& rows) { return Group(rows); }
RewardGroups GroupRewards(const packets::List<packets::HISTORY_REWARD_Info>& rows) { return Group(rows); }

}  // namespace rankings
