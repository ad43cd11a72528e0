// The pick-and-go lobby: its channels, buying in, and the time attack.
#include "sandbox/lobby/wording.h"
#include "sandbox/table/bank.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/answers/top_spinners.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/schedule/programme.h"
#include "sandbox/tournament/schedule/time_attack.h"

namespace sandbox {
namespace {

using namespace packets;

constexpr int kMostGamesAtOnce = 8;
// Added to the current time to give each bought game its start.
constexpr int64_t kSecondsOfMatching = 5;

// Returns a pointer into the programme itself, or null for an unknown option. The programme has to
// outlive its use, so looping over a temporary copy would leave the pointer dangling.
const TournamentTerms* ChannelOf(int32 option) {
    for (const Series& channel : Programme(Schedule::Kind::PickAndGo))
        if (channel.stages.front().terms.option == option) return &channel.stages.front().terms;
    return nullptr;
}

P_PNG_Lists_Start_RES Channels(User& user, const P_PNG_Lists_Start_REQ&) {
    // Not const, because operator[] below adds a zero entry for a channel that nobody is playing,
    // which then shows 0 players and 0 tables.
    auto attendance = AttendanceOf(user.world, Schedule::Kind::PickAndGo);
    P_PNG_Lists_Start_RES reply;
    for (const Series& channel : Programme(Schedule::Kind::PickAndGo)) {
        const TournamentTerms& terms = channel.stages.front().terms;
        reply.list_data.push_back({terms.buy_in, terms.buy_in * JackpotMultiple(terms.buy_in), terms.option,
                                   Say(user, terms.name), attendance[terms.option].players,
                                   attendance[terms.option].tables});
    }
    // The reward shown is that of the last offer, so the list of offers must not be empty.
    reply.reward = TimeAttack::Offers().back().reward;
    reply.time_attack_info = user.parts.Get<TimeAttack>().Info(user.world.clock.Utc());
    AddTopSpinners(user.world, reply);
    return reply;
}

// All games or none. The insurance costs a second buy-in, always in gold.
_e_lcs_err_t BuyGames(User& user, const P_PNG_Buyin_REQ& request) {
    using enum _e_lcs_err_t;
    const TournamentTerms* terms = ChannelOf(request.png_option_no);
    // Limits the count to 1 to 8 before anything is multiplied by it, and rules out null before
    // the terms are read.
    if (!terms || request.cnt < 1 || request.cnt > kMostGamesAtOnce) return common_invalid_parameter;
    Stake stake = StakeFor(*terms, 1, request.is_ticket);
    stake.insured = request.is_insurance;
    // Added for ticket holders as well, so an insured ticket buy-in also has to pass the money
    // check below.
    if (stake.insured) stake.money += terms->buy_in;
    // Both checks cover the whole count, since the loop below has no way to undo a game already
    // entered. With a stake of 2'000 and three games the user needs 6'000.
    if (TicketsHeld(user, terms->ticket) < stake.tickets * request.cnt) return not_have_satellite_ticket;
    if (user.Has(terms->currency).amount < stake.money * request.cnt) return lack_gold_tournaments;
    // Each game is a new tournament of its own in the schedule, entered with the same stake.
    for (int game = 0; game < request.cnt; ++game)
        Schedule::Of(user.world).Add(*terms, user.world.clock.Utc() + kSecondsOfMatching).Enter(user, stake);
    return no_error;
}

P_PNG_Time_Attack_Info_RES TimeAttacks(User& user, const P_PNG_Time_Attack_Info_REQ&) {
    P_PNG_Time_Attack_Info_RES reply;
    reply.time_attack_info = user.parts.Get<TimeAttack>().Info(user.world.clock.Utc());
    reply.time_attack_datas.assign(TimeAttack::Offers().begin(), TimeAttack::Offers().end());
    for (const Series& channel : Programme(Schedule::Kind::PickAndGo)) {
        const int64 buy_in = channel.stages.front().terms.buy_in;
        // The three columns are the points for first, second and third place at this buy-in.
        reply.time_attack_rankpoint_datas.push_back({buy_in, TimeAttack::PointsFor(buy_in, 1),
                                                     TimeAttack::PointsFor(buy_in, 2),
                                                     TimeAttack::PointsFor(buy_in, 3)});
    }
    return reply;
}

P_PNG_Time_Attack_Start_RES StartTimeAttack(User& user, const P_PNG_Time_Attack_Start_REQ& request) {
    TimeAttack& attack = user.parts.Get<TimeAttack>();
    P_PNG_Time_Attack_Start_RES reply;
    reply.errCd = attack.Start(request.time_attack_unique_no, user.world.clock.Utc());
    // Read after Start, so the reply shows the state that the attempt has left, whether it was
    // accepted or refused.
    reply.time_attack_info = attack.Info(user.world.clock.Utc());
    return reply;
}

P_PNG_Time_Attack_Reward_RES TakeTimeAttackReward(User& user, const P_PNG_Time_Attack_Reward_REQ& request) {
    const int64 reward = user.parts.Get<TimeAttack>().TakeReward(request.time_attack_unique_no);
    P_PNG_Time_Attack_Reward_RES reply;
    // A reward of 0 means there was nothing to take. The reply still carries both balances.
    if (reward == 0) reply.errCd = _e_lcs_err_t::time_attack_no_data;
    // Has to be read before PayPrize, or both balances would already include the reward.
    reply.before_gold = user.Has(_e_currency::gold).amount;
    PayPrize(user, _e_currency::gold, reward);
    reply.cur_gold = user.Has(_e_currency::gold).amount;
    return reply;
}

const Answers<User> pick_and_go_rows{
    Answer<P_PNG_Lists_Start_REQ>(Channels),
    Answer<P_PNG_Buyin_REQ>([](User& user, const auto& request) {
        P_PNG_Buyin_RES reply;
        reply.errCd = BuyGames(user, request);
        return reply;
    }),
    Answer<P_PNG_Buyin_Ticket_Check_REQ>([](User& user, const auto& request) {
        auto reply = Echo<P_PNG_Buyin_Ticket_Check_RES>(request);
        // An unknown option is no error here: the result just keeps its default.
        if (const TournamentTerms* terms = ChannelOf(request.option_no))
            reply.result = TicketsHeld(user, terms->ticket);
        return reply;
    }),
    Answer<P_PNG_Time_Attack_Info_REQ>(TimeAttacks),
    Answer<P_PNG_Time_Attack_Start_REQ>(StartTimeAttack),
    Answer<P_PNG_Time_Attack_Reward_REQ>(TakeTimeAttackReward),
};

}  // namespace
}  // namespace sandbox
