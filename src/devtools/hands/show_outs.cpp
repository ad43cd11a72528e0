/*
 * Looks one player up in both lists of an outlook and fills the label from what it finds. A player
 * missing from either list gets a reset label instead.
 */
#include "devtools/hands/show_outs.h"

#include <algorithm>

namespace devtools {

void ShowOuts(table::PlayerOuts& label, const HandOutlook& outlook, int64_t player) {
    using enum table::PlayerOuts::Type;
    const auto rate =
        std::ranges::find(outlook.equity.res_odd_list, player, &handeval::_res_odd_info::user_no);
    const auto outs =
        std::ranges::find(outlook.outs.res_outs_list, player, &handeval::_res_outs_info::user_no);
    if (rate == outlook.equity.res_odd_list.end() || outs == outlook.outs.res_outs_list.end())
        return label.Reset();

    // Cards that would win the pot and cards that would only split it are shown together, without
    // a distinction.
    std::vector<int32_t> cards = outs->lose_outs;
    cards.insert(cards.end(), outs->tie_outs.begin(), outs->tie_outs.end());
    // Suits are merged one by one so that a suit found in both lists appears once.
    table::PlayerOuts::Suits suits = outs->lose_flush_types;
    for (const auto suit : outs->tie_flush_types)
        if (std::ranges::count(suits, suit) == 0) suits.push_back(suit);
    table::PlayerOuts::CheckFlushDraw(cards, suits);

    const auto is_in = [&](const std::vector<int64_t>& players) {
        return std::ranges::count(players, player) > 0;
    };
    // Drawing dead is tested first, so it prevails for a player who is in both lists.
    const auto type = is_in(outlook.drawingDead)    ? DrawingDead
                      : is_in(outlook.runnerRunner) ? RunnerRunner
                                                    : Outs;
    label.Set(type, uint16_t(rate->finish_rate()), cards, suits);
}

}  // namespace devtools
