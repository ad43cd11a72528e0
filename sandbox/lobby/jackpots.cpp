/*
 * Answers a request for jackpot prizes with the current size of each pool and the prize rate for
 * each table option. The pools live in the world's parts, so all users see the same amounts.
 */
#include "sandbox/lobby/jackpots.h"

#include "net/packets/lobby/ring/jackpots.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using namespace packets;

P_RingGame_Jackpot_Prize_Info_RES Prizes(User& user, const P_RingGame_Jackpot_Prize_Info_REQ&) {
    P_RingGame_Jackpot_Prize_Info_RES reply;
    for (const auto& [kind, pool] : user.world.parts.Get<JackpotPools>().pools)
        reply.accumulate_info_list.push_back({kind, pool});
    for (const Tables::Option& option : user.world.options) {
        auto& group = reply.group_info_list.emplace_back();
        group.si_no = option._si_no;
        group.game_option_no = int32(option._gameOptionNo);
        // Every option gets the same rate, whatever its stakes.
        group.prize_rate = JackpotPools::kRate;
    }
    return reply;
}

const Answers<User> jackpots_rows{Answer<P_RingGame_Jackpot_Prize_Info_REQ>(Prizes)};

}  // namespace
}  // namespace sandbox
