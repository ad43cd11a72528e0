#pragma once

#include <string>
#include <vector>

#include "lobby/model/services.h"
#include "net/packets/lobby/shared/ring_lists.h"

namespace packets {
struct _s_general_ranking_simple_info;
}

// A group is all tables of one game, currency, stake and size: a row of the ring-game lists.
namespace lobby {

using Group = packets::_s_p_group_view_data;
using RakeRaces = std::vector<packets::_s_general_ranking_simple_info>;

// The servers recommend a group or table by naming it "Recommend_" and its title.
struct Title {
    std::string text;
    bool recommended = false;
};
Title TitleOf(const std::string& name);

std::string BlindsText(int64_t small_blind, int64_t big_blind, app::MoneyType money);  // "100/200"
std::string BlindsText(const Group& group);
std::string BuyInText(const Group& group);

// It suits what the player has of its currency.
bool IsRecommended(const Group& group);
// With the tags of Tag_Filter's ring-game sets. No tag passes every group.
bool PassesTags(const Group& group, const std::vector<int32_t>& tags);
// The mark of the first race that the group takes part in, or 0.
int GetIconIndex(const RakeRaces& races, const Group& group);

}  // namespace lobby
