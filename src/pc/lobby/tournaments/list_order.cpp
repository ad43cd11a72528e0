/*
 * Ranks the tournaments for the PC list. SetOrderKeys writes pin and state rank into the entries,
 * and SortTournaments reads them, so it has to run first.
 */
#include "pc/lobby/tournaments/list_order.h"

#include "lobby/model/sorting.h"

namespace pc {

E_STATE_ORDER StateOrderOf(tournament::State state) {
    using enum tournament::State;
    // The position here becomes the E_STATE_ORDER, so both must list the states alike: Enter is at
    // 3 in each. A state that is missing here gets Unknown, -1.
    constexpr tournament::State kRanked[] = {Late_Reg,  Register, Unregister, Enter, Observe,
                                             Announced, BustOut,  Finish,     Pause, Invitational};
    const auto found = std::ranges::find(kRanked, state);
    return found == std::end(kRanked) ? E_STATE_ORDER::Unknown : E_STATE_ORDER(found - kRanked);
}

void SetOrderKeys(tournament::ListEntries& entries) {
    for (tournament::mtt_list_totalInfo& entry : entries) {
        entry.top_option = entry.listInfo_normal->is_top_pc;
        entry.state_order = int(StateOrderOf(StateOf(entry.Info(false), tournament::Rules::Order)));
    }
}

void SortTournaments(tournament::ListEntries& entries, ListOrder order) {
    using tournament::SortKey;
    lobby::SortBy(entries, [order](const tournament::mtt_list_totalInfo& entry) {
        // The first number keeps pinned entries ahead, whatever key or direction is chosen. Below
        // them descending negates the figure: prizes of 500 and 200 become -500 and -200, so 500
        // leads.
        if (entry.top_option) return std::pair<int, int64_t>(0, entry.start_time);
        const int64_t figure = order.key == SortKey::State   ? entry.state_order
                               : order.key == SortKey::BuyIn ? entry.buyin
                               : order.key == SortKey::Prize ? entry.total_prize
                                                             : entry.start_time;
        return std::pair<int, int64_t>(1, order.descending ? -figure : figure);
    });
}

}  // namespace pc
