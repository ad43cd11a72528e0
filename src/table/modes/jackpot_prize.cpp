/*
 * Asks for the jackpots, turns the answer into a signal, and works out one table's prize from that
 * signal's values.
 */
#include "table/modes/jackpot_prize.h"

#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "commands/command_row.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/session/send.h"

namespace table {
namespace {

using Prizes = packets::P_RingGame_Jackpot_Prize_Info_RES;

void Announce(const Prizes& info) { app::SignalManager::Instance()->EmitAofJackpotPrizeInfo(info); }

const commands::Rows jackpot_prize_rows{commands::For<Prizes>().IgnoresErrors().ToWindows().Does(Announce)};

}  // namespace

void RequestJackpotPrizes() { session::Send(packets::P_RingGame_Jackpot_Prize_Info_REQ{}); }

// The sum comes from the game's entry in one list, the rate from the game and option's entry in
// another. Without a match either stays 0 and a prize is still calculated; the result is empty
// only if the signal has no info. Among several matches the last one counts.
std::optional<int64> JackpotPrize(const studio::QNVariant& vParam, packets::_e_si_no siNumber,
                                  int32 optionNumber) {
    const auto info = vParam.GetObject<Prizes>("info");
    if (!info) return {};
    int64 accumulated = 0;
    int32 rate = 0;
    for (const auto& sum : info->accumulate_info_list)
        if (packets::_e_si_no(sum.si_no) == siNumber) accumulated = sum.prize;
    for (const auto& group : info->group_info_list)
        if (packets::_e_si_no(group.si_no) == siNumber && group.game_option_no == optionNumber)
            rate = group.prize_rate;
    return app::Calc_jackpot_prize(rate, accumulated);
}

}  // namespace table
