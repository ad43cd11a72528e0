/*
 * Works out the lobby's boards, their periods, standings and prizes by arithmetic instead of
 * storing them. The boards come from a fixed table and a generated set of rake races, built afresh
 * on each call. RankOn places the viewer from account number, board id and the world's moves;
 * RowAt puts the viewer at that rank and fills the others with players from RankedPlayer. The same
 * input therefore gives the same standings until the moves change, while the dates follow the
 * world's clock.
 */
#include "sandbox/profile/rankings/boards.h"

#include <algorithm>

#include "engine/data/dates.h"
#include "sandbox/profile/rankings/people.h"

namespace sandbox {

using namespace packets;

namespace {

using Type = _e_ranking_rank_type;
using Game = _e_ranking_game_type;
using Period = _e_ranking_date_type;
using Status = _e_ranking_status_type;

constexpr int64 kDay = 86'400, kWeek = 7 * kDay;

// FindBoard returns the first match, so ids must be unique here and must not meet those of the
// rake races. A row that stops early is running, not special, and has no channels, tags or
// picture.
std::vector<Board> LastingBoards() {
    return {
        {101, Type::_ring_nlh_, Game::_ring_nlh_, Period::_week_, 0, "Hold'em of the week"},
        {102, Type::_ring_nlh_, Game::_ring_nlh_, Period::_month_, 0, "Hold'em of the month", Status::_start_,
         true},
        {103, Type::_ring_nlh_, Game::_ring_nlh_, Period::_week_, 0, "Next week's hold'em", Status::_wait_},
        {201, Type::_mtt_, Game::_mtt_, Period::_week_, 0, "Tournaments of the week"},
        {202, Type::_mtt_, Game::_mtt_, Period::_month_, 0, "Tournaments of the month", Status::_start_,
         true},
        {203, Type::_mtt_, Game::_mtt_, Period::_daily_, 0, "Yesterday's tournaments", Status::_end_},
        {301, Type::_mtt_event_, Game::_mtt_, Period::_event_, 0, "Harbour Festival", Status::_start_, true,
         "", "Festival", "harbour.bmp"},
        {302, Type::_mtt_event_, Game::_ring_nlh_, Period::_event_, 0, "Friday night hold'em",
         Status::_start_, false, "100/200, 200/400"},
        {601, Type::_ring_plo_, Game::_ring_plo_, Period::_week_, 0, "Omaha of the week"},
        {602, Type::_ring_plo_, Game::_ring_plo_, Period::_month_, 0, "Omaha of the month"},
    };
}

constexpr const char* kChannels[kRakeRaceChannels] = {"Fish", "Rookie", "Novice", "Expert", "Pro", "Master"};

std::vector<Board> RakeRaces() {
    std::vector<Board> races;
    // The channel is the last digit of the id. That works while there are fewer than ten channels,
    // and keeps the two games' races apart.
    for (const Game game : {Game::_ring_nlh_, Game::_ring_plo_})
        for (uint32 channel = 1; channel <= kRakeRaceChannels; ++channel)
            races.push_back({uint64(game) * 10 + channel, Type::_rake_race_, game, Period::_week_, channel,
                             "Weekly rake race", Status::_start_, false, kChannels[channel - 1]});
    return races;
}

}  // namespace

// The filter is needed for the lasting boards, whose table mixes types; the rake races all pass
// it.
std::vector<Board> BoardsOf(Type type) {
    std::vector<Board> boards = type == Type::_rake_race_ ? RakeRaces() : LastingBoards();
    std::erase_if(boards, [type](const Board& board) { return board.type != type; });
    return boards;
}

// Gives a copy, since the lists searched end with this function.
std::optional<Board> FindBoard(uint64 id) {
    for (const auto& boards : {LastingBoards(), RakeRaces()})
        for (const Board& board : boards)
            if (board.id == id) return board;
    return {};
}

// --- Time

PeriodTexts PeriodOf(const World& world, Period period, int before) {
    const int64 now = world.clock.Utc();
    if (period == Period::_month_) {
        const engine::DateParts today =
            engine::PartsOf(engine::LocalTime(engine::FromUnixSeconds(now).time_since_epoch()));
        // Calendar arithmetic carries over the year: January 2026 with 2 months before is November
        // 2025.
        const std::chrono::year_month month =
            std::chrono::year(today.year) / today.month - std::chrono::months(before);
        const auto first_of = [](std::chrono::year_month one) {
            return int64(std::chrono::sys_days(one / 1).time_since_epoch().count()) * kDay;
        };
        // The end is the last second of the month, found as one second before the next month
        // starts, so the length of the month need not be known.
        return {UtcText(first_of(month)), UtcText(first_of(month + std::chrono::months(1)) - 1)};
    }
    // 1 January 1970 was a Thursday, so the first Monday is four days later.
    constexpr int64 kFirstMonday = 4 * kDay;  // of 1970
    // Whatever is neither a month nor a day counts as a week, events included.
    const int64 length = period == Period::_daily_ ? kDay : kWeek;
    // The remainder is the time since the period began. For Tuesday 13 January 1970, 01:00, now is
    // 1040400: less 345600 that is 694800, the remainder by a week is 90000, and the start is
    // 950400, Monday the 12th. One period before gives 345600, the 5th.
    const int64 start = now - (now - kFirstMonday) % length - before * length;
    return {UtcText(start), UtcText(start + length - 1)};
}

// --- Places

// Nobody is good enough for the highest channels of the rake race.
uint32 RankOn(const Board& board, const User& user) {
    if (board.channel > 3 || board.status == Status::_wait_) return 0;
    const auto moves = uint32(user.world.parts.Get<RankingMoves>().count);
    // Starting ranks run from 4 to 183, so the first three places are reached only through moves.
    // User 500 on board 101: (500 + 3737) % 180 + 4 = 101.
    const auto rank = uint32((uint64(user.number) + board.id * 37) % 180 + 4);
    // The comparison comes first because the ranks are unsigned and would wrap below zero. From
    // 101, 30 moves lead to 71 and 200 moves to 1.
    return rank > moves ? rank - moves : 1;
}

// The rank must not be 0. A weekly board gives 96000 for the first and 24000 for the fourth.
uint64 ScoreAt(const Board& board, uint32 rank) {
    return (board.period == Period::_month_ ? 384'000 : 96'000) / rank;
}

_s_general_rank_info RowAt(const Board& board, User& viewer, uint32 rank, int periods_before) {
    _s_general_rank_info row;
    row.rank = rank;
    row.score = ScoreAt(board, rank);
    // Seven has no divisor in common with the number of players, so everybody stands there once.
    const int who = int(rank * 7 + board.id + uint64(periods_before) * 31 +
                        uint64(viewer.world.parts.Get<RankingMoves>().count));
    // The viewer replaces whoever the arithmetic puts at that rank. Both branches refer to
    // existing accounts, so nothing is copied and the comparison of addresses below can tell which
    // was taken.
    const User& user = rank == RankOn(board, viewer) ? viewer : RankedPlayer(viewer.world, who);
    row.user_no = uint64(user.number);
    row.nick_name = user.nickname;
    row.img = user.picture;
    row.flag = user.country;
    if (&user != &viewer) {
        row.user_label = _e_client_label(LabelOfRanked(who));
        row.frame_id = 1;
        row.frame_lv = rank <= 10 ? 4 : rank <= 50 ? 2 : 0;
    }
    if (board.type == Type::_rake_race_)
        for (const auto& reward : RewardsOf(board))
            if (reward.item_type == _e_ranking_reward_item_type::_gold_ && reward.rank_start <= rank &&
                rank <= reward.rank_end)
                row.reward_value = reward.item_value;
    return row;
}

List<_s_general_reward_info> RewardsOf(const Board& board) {
    using enum _e_ranking_reward_item_type;
    // A week starts from 1000000000, so the third gets 250000000 and ranks 11 to 50 get 10000000
    // each.
    const uint64 gold = board.period == Period::_month_ ? 50'000'000'00 : 10'000'000'00;
    const bool race = board.type == Type::_rake_race_;
    // The gold ranges do not overlap, so RowAt finds at most one gold reward for a rank.
    List<_s_general_reward_info> rewards{
        {1, 1, _gold_, "", "", "", gold},         {2, 2, _gold_, "", "", "", gold / 2},
        {3, 3, _gold_, "", "", "", gold / 4},     {4, 10, _gold_, "", "", "", gold / 10},
        {11, 50, _gold_, "", "", "", gold / 100}, {51, 100, _ticket_, "", "", "Sunday ticket", 1},
    };
    if (!race)
        rewards.insert(rewards.end(), {{1, 1, _trophy_, "rank_showcase_trophy", "", "", 1},
                                       {1, 1, _frame_, "", "rank_showcase_frame", "", 1},
                                       {2, 2, _medal_, "rank_showcase_medal", "", "", 1},
                                       {3, 3, _medal_, "rank_showcase_medal", "", "", 1},
                                       {4, 10, _badge_, "rank_showcase_badge", "", "", 1}});
    return rewards;
}

}  // namespace sandbox
