// Hold'em and Omaha each have a rake race that lasts from Monday to Sunday, with a channel for each level of
// stakes. A player's points follow from the account's number; in the highest channels there are none.
#include "net/packets/lobby/ranking/general.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/profile/rankings/boards.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"

namespace sandbox {
namespace {

using namespace packets;

// Each race links to this same article.
constexpr uint64 kArticle = 9001;

_s_general_ranking_simple_info Standing(User& user, const Board& board) {
    _s_general_ranking_simple_info race;
    race.schedule_id = board.id;
    race.title = Say(user, board.title);
    race.group_title = Say(user, board.channels);
    race.game_type = board.game;
    race.rank_type = board.type;
    race.channel_type = _e_ranking_channel_type(board.channel);
    // An option belongs to the channel that the remainder of its number selects: channel 1 takes
    // those that kRakeRaceChannels divides evenly, channel 2 those with remainder 1. Channels thus
    // count from 1, and no option is in two channels of a game. The numbers are joined by commas,
    // without one in front of the first.
    for (const Tables::Option& option : user.world.options)
        if (int(option._si_no) == int(board.game) &&
            option._gameOptionNo % kRakeRaceChannels == board.channel - 1)
            race.channel_id_list +=
                (race.channel_id_list.empty() ? "" : ",") + std::to_string(option._gameOptionNo);
    // An empty list would claim every table.
    if (race.channel_id_list.empty()) race.channel_id_list = "0";
    race.start_time = PeriodOf(user.world, board.period).start;
    race.end_time = PeriodOf(user.world, board.period).end;
    race.my_rank = RankOn(board, user);
    // Rank 0 means that the player isn't on the board, so ScoreAt is asked only for a real place.
    race.my_score = race.my_rank ? ScoreAt(board, race.my_rank) : 0;
    // The prize grows with the square of the channel: 100,000,000 in the first, 900,000,000 in the
    // third. The suffix keeps the product in 64 bits; channel 5 would already exceed a signed
    // 32-bit integer.
    race.total_prize = 100'000'000ull * board.channel * board.channel;
    race.news_no = kArticle;
    return race;
}

P_GENERAL_Ranking_Simple_List_RES Standings(User& user, const P_GENERAL_Ranking_Simple_List_REQ& request) {
    auto reply = Echo<P_GENERAL_Ranking_Simple_List_RES>(request);
    // Other kinds of ranking get a reply with nothing added to its list.
    if (request.rank_type != _e_ranking_rank_type::_rake_race_) return reply;
    for (const Board& board : BoardsOf(request.rank_type))
        reply.ranking_simple_list.push_back(Standing(user, board));
    return reply;
}

P_GENERAL_My_Rank_List_RES OwnRanks(User& user, const P_GENERAL_My_Rank_List_REQ& request) {
    auto reply = Echo<P_GENERAL_My_Rank_List_RES>(request);
    for (const Board& board : BoardsOf(_e_ranking_rank_type::_rake_race_)) {
        const uint32 rank = RankOn(board, user);
        // Boards without a rank for the player are left out, and so are those of games other than
        // hold'em.
        if (rank == 0 || board.game != _e_ranking_game_type::_ring_nlh_) continue;
        reply.my_rank_list.push_back({board.id, Say(user, board.title), rank, ScoreAt(board, rank),
                                      board.game, board.period, _e_ranking_channel_type(board.channel)});
    }
    return reply;
}

const Answers<User> rake_race_answers{Answer<P_GENERAL_Ranking_Simple_List_REQ>(Standings),
                                      Answer<P_GENERAL_My_Rank_List_REQ>(OwnRanks)};

}  // namespace
}  // namespace sandbox
