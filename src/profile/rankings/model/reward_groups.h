#pragma once

#include "net/packets/lobby/shared/rankings.h"
#include "net/packets/web/rankings.h"

namespace rankings {

// What a ranking pays: a group for each range of ranks, in their order. Servers send a row for each thing;
// rows without a proper range are left out.
using RewardGroups = std::vector<packets::KRV_RANKING_REWARD_LIST>;
RewardGroups GroupRewards(const packets::List<packets::_s_general_reward_info>& rows);
RewardGroups GroupRewards(const packets::List<packets::HISTORY_REWARD_Info>& rows);

}  // namespace rankings
