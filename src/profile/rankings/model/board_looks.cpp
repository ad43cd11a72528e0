/*
 * Finds the look of a ranking type in a small fixed table, which is static, so the returned
 * reference stays valid.
 */
#include "profile/rankings/model/board_looks.h"

#include <algorithm>
#include <iterator>

namespace rankings {

const BoardLook& LookOf(packets::_e_ranking_rank_type type) {
    using enum packets::_e_ranking_rank_type;
    static constexpr BoardLook kLooks[] = {
        {_ring_nlh_, "rank-card-green", "1F0CF"}, {_ring_plo_, "rank-card-blue", "1F0CF"},
        {_mtt_, "rank-card-violet", "1F3C6"},     {_mtt_event_, "rank-card-red", "1F389"},
        {_ring_event_, "rank-card-red", "1F389"}, {_rake_race_, "rank-card-brass", "1F3C1"},
        {_none_, "rank-card-green", "1F3C6"},
    };
    const auto* look = std::ranges::find(kLooks, type, &BoardLook::type);
    // Types without an entry get the last one, so the _none_ row must stay at the end.
    return look == std::end(kLooks) ? kLooks[std::size(kLooks) - 1] : *look;
}

}  // namespace rankings
