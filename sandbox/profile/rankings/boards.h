#pragma once

#include "net/packets/lobby/shared/rankings.h"
#include "sandbox/server/user.h"
#include "sandbox/server/utc_text.h"

// The lobby's rankings. Who stands where follows from the ranking's number and the account's, and moves when
// a scenario says so.
namespace sandbox {

struct Board {
    uint64_t id;
    packets::_e_ranking_rank_type type;
    packets::_e_ranking_game_type game;
    packets::_e_ranking_date_type period;
    uint32_t channel;
    std::string title;
    packets::_e_ranking_status_type status = packets::_e_ranking_status_type::_start_;
    bool special = false;
    std::string channels, tags, picture;
};

constexpr uint32_t kRakeRaceChannels = 6;  // by the level of the stakes
std::vector<Board> BoardsOf(packets::_e_ranking_rank_type type);
std::optional<Board> FindBoard(uint64_t id);

// The period so many before the running one: "2026-05-11 00:00:00", in UTC. Weeks begin on Monday.
struct PeriodTexts {
    std::string start, end;
};
PeriodTexts PeriodOf(const World& world, packets::_e_ranking_date_type period, int before = 0);

constexpr int kBoardLength = 250;
uint32_t RankOn(const Board& board, const User& user);  // 0: not ranked
uint64_t ScoreAt(const Board& board, uint32_t rank);
// A row of the ranking as that user sees it: with the user in it.
packets::_s_general_rank_info RowAt(const Board& board, User& viewer, uint32_t rank, int periods_before = 0);

packets::List<packets::_s_general_reward_info> RewardsOf(const Board& board);

struct RankingMoves {
    int count = 0;
};

}  // namespace sandbox
