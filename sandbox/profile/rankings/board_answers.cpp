/*
 * Answers the client's questions about rankings, both as lobby packets and as web calls under
 * /ranking. No standings are kept here: each answer looks its boards up with BoardsOf or FindBoard
 * and works out rows, ranks, scores and prizes anew. The lobby answers take the period that a
 * board's status implies, while the web ones count periods back and carry that count in the
 * period's number. Two pieces of state live in the world's parts, a result that waits for the next
 * greeting and the moves that scenarios add. The tables further down bind request types to these
 * functions.
 */
#include <algorithm>

#include "net/packets/lobby/ranking/general.h"
#include "net/packets/web/rankings.h"
#include "sandbox/lobby/greetings.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/profile/rankings/boards.h"
#include "sandbox/profile/rankings/people.h"
#include "sandbox/profile/rankings/venues.h"
#include "sandbox/scenario/words.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/social/inbox/mailbox.h"
#include "sandbox/web/routes.h"

namespace sandbox {
namespace {

using namespace packets;
using Status = _e_ranking_status_type;

// Says yes to all three kinds whatever was asked. One template can serve both requests because it
// touches nothing but the three flags that the two replies share.
template <class Reply, class Request>
Reply WhichThereAre(User&, const Request& request) {
    auto reply = Echo<Reply>(request);
    reply.is_nlh_rake_race = reply.is_plo_rake_race = reply.is_event = true;
    return reply;
}

// A ranking that is over belongs to the last period, one that waits to the next.
PeriodTexts TimeOf(User& user, const Board& board) {
    // PeriodOf counts backwards, so the next period is -1. Board 203 has ended and gets 1, which
    // gives yesterday's dates; board 103 waits and gets -1, the week after this one.
    const int before = board.status == Status::_end_ ? 1 : board.status == Status::_wait_ ? -1 : 0;
    return PeriodOf(user.world, board.period, before);
}

P_GENERAL_Ranking_List_RES ListBoards(User& user, const P_GENERAL_Ranking_List_REQ& request) {
    auto reply = Echo<P_GENERAL_Ranking_List_RES>(request);
    for (const Board& board : BoardsOf(request.rank_type)) {
        _s_general_ranking_info info;
        info.schedule_id = board.id;
        info.title = Say(user, board.title);
        info.game_type = board.game;
        info.date_type = board.period;
        // Zero for the lasting boards, 1 to 6 for the rake races.
        info.channel_type = _e_ranking_channel_type(board.channel);
        info.start_time = TimeOf(user, board).start;
        info.end_time = TimeOf(user, board).end;
        info.special = board.special;
        info.img_rb = board.picture;
        info.status_type = board.status;
        info.channel_name_list = Say(user, board.channels);
        info.tag_name_list = Say(user, board.tags);
        info.my_rank = RankOn(board, user);
        // The row is built as the caller sees it, so once moves have brought the caller to rank 1,
        // the leader shown is the caller.
        const _s_general_rank_info first = RowAt(board, user, 1);
        info.first_nick_name = first.nick_name;
        info.first_score = first.score;
        info.first_img = first.img;
        info.first_frame_id = first.frame_id;
        info.first_frame_lv = first.frame_lv;
        info.first_user_label = first.user_label;
        info.first_flag = first.flag;
        reply.ranking_list.push_back(std::move(info));
    }
    return reply;
}

// Gives one page of a board. The caller's own rank and score are filled in whether or not their
// row falls on that page. An unknown schedule id is answered with common_db_no_data.
P_GENERAL_Ranking_Info_RES Standings(User& user, const P_GENERAL_Ranking_Info_REQ& request) {
    P_GENERAL_Ranking_Info_RES reply;
    reply.request_user_no = request.request_user_no;
    const std::optional<Board> board = FindBoard(request.schedule_id);
    if (!board) {
        reply.err = _e_lcs_err_t::common_db_no_data;
        return reply;
    }
    // The channels are added only where a board has them, as in "Friday night hold'em · 100/200,
    // 200/400"; otherwise the separator would dangle.
    reply.title =
        Say(user, board->title) + (board->channels.empty() ? "" : " · " + Say(user, board->channels));
    reply.rank_type = board->type;
    reply.img_rb2 = board->picture;
    reply.start_time = TimeOf(user, *board).start;
    reply.end_time = TimeOf(user, *board).end;
    reply.my_rank = RankOn(*board, user);
    // Rank 0 means not ranked, and ScoreAt divides by the rank, so it must not be called then.
    reply.my_score = reply.my_rank ? ScoreAt(*board, reply.my_rank) : 0;
    // A waiting board has no rows yet: an end of 0 keeps the loop from running. Otherwise the page
    // stops at the board's length. The start index counts from 0 and ranks from 1, so index 240
    // with size 20 gives ranks 241 to 250.
    const uint32 end = board->status == Status::_wait_
                           ? 0
                           : std::min<uint32>(request.start_index + request.size, kBoardLength);
    for (uint32 rank = request.start_index + 1; rank <= end; ++rank)
        reply.rank_list.push_back(RowAt(*board, user, rank));
    return reply;
}

// An id that matches no board is not reported as an error; no rewards are added and the reply goes
// out as it is.
P_GENERAL_Ranking_Prize_List_RES Prizes(User& user, const P_GENERAL_Ranking_Prize_List_REQ& request) {
    auto reply = Echo<P_GENERAL_Ranking_Prize_List_RES>(request);
    if (const auto board = FindBoard(request.schedule_id)) reply.reward_list = RewardsOf(*board);
    // RewardsOf knows no user and gives one wording for everybody, so the ticket's name is put
    // into the caller's wording here.
    for (auto& reward : reply.reward_list) reward.ticket_name = Say(user, reward.ticket_name);
    return reply;
}

// --- The past. A period's number is its ranking's and how long ago it was.

constexpr int kPeriods = 8, kFinishers = 100;

// Both the list of past periods and the final standings take their heading from here, which keeps
// title, dates and own rank the same in both.
HISTORYLIST_Info PastPeriod(User& user, const Board& board, int before) {
    HISTORYLIST_Info period;
    // The ranking's number times 100 plus the periods gone by: board 201 three periods ago is
    // 20103. FinalStandings takes the last two digits off again, so the count must stay below 100.
    period.rhno = int32(board.id) * 100 + before;
    period.rno = int32(board.id);
    period.title = Say(user, board.title);
    period.start_time = PeriodOf(user.world, board.period, before).start;
    period.end_time = PeriodOf(user.world, board.period, before).end;
    period.channel_name = Say(user, board.channels);
    // The third and the seventh period back show the user as not ranked, so that case occurs among
    // the eight too.
    period.my_rank = before % 4 == 3 ? 0 : int32(RankOn(board, user));
    // Boards of events all have the type _mtt_event_, and only their game tells ring events apart:
    // 302 is reported as _ring_event_, 301 stays as it is.
    const bool ring_event =
        board.type == _e_ranking_rank_type::_mtt_event_ && board.game != _e_ranking_game_type::_mtt_;
    period.rank_type = int32(ring_event ? _e_ranking_rank_type::_ring_event_ : board.type);
    period.game_rule = int32(board.game);
    return period;
}

KRV_RANKING_HISTORYLIST_RES PastPeriods(User& user, const KRV_RANKING_HISTORYLIST_REQ& request) {
    KRV_RANKING_HISTORYLIST_RES reply;
    const auto type = _e_ranking_rank_type(request.rankType);
    std::vector<Board> boards = BoardsOf(type);
    // Only boards of the period asked for remain, and none that has yet to start, since it has no
    // past. This runs before the extra rake race is added, so that one stays whatever dateType
    // says.
    std::erase_if(boards, [&](const Board& board) {
        return int(board.period) != request.dateType || board.status == Status::_wait_;
    });
    // The history of events tells of rake races too.
    if (type == _e_ranking_rank_type::_mtt_event_) boards.push_back(*FindBoard(1011));
    // The latest period comes first, with all boards of one period together. Each pair of board
    // and period adds one entry and its first three finishers.
    for (int before = 1; before <= kPeriods; ++before)
        for (const Board& board : boards) {
            reply.ranking_list.push_back(PastPeriod(user, board, before));
            for (uint32 rank = 1; rank <= 3; ++rank) {
                const _s_general_rank_info row = RowAt(board, user, rank, before);
                // The row is tied to its period by rhno, read from the entry pushed last, so the
                // period has to be pushed before its rows.
                reply.rank_list.push_back({{},
                                           reply.ranking_list.back().rhno,
                                           int64(row.user_no),
                                           int32(rank),
                                           row.img,
                                           row.nick_name,
                                           int32(row.frame_id),
                                           int32(row.frame_lv),
                                           int32(row.user_label),
                                           row.flag});
            }
        }
    return reply;
}

// The board is found by rankingNo; rankingHistoryNo only supplies the period. With no such board
// the reply goes back without standings.
KRV_RANKING_DETAIL_HISTORYLIST_RES FinalStandings(User& user,
                                                  const KRV_RANKING_DETAIL_HISTORYLIST_REQ& request) {
    KRV_RANKING_DETAIL_HISTORYLIST_RES reply;
    const std::optional<Board> board = FindBoard(uint64(request.rankingNo));
    if (!board) return reply;
    const int before = request.rankingHistoryNo % 100;
    const HISTORYLIST_Info period = PastPeriod(user, *board, before);
    reply.start_time = period.start_time;
    reply.end_time = period.end_time;
    reply.title = period.title;
    reply.img_bg = board->picture;
    reply.my_rank = period.my_rank;
    // An unranked period has rank 0, by which ScoreAt cannot divide.
    reply.my_point = period.my_rank ? int64(ScoreAt(*board, uint32(period.my_rank))) : 0;
    reply.my_nickname = user.nickname;
    reply.my_img = user.picture;
    reply.my_country = user.country;
    for (uint32 rank = 1; rank <= kFinishers; ++rank) {
        const _s_general_rank_info row = RowAt(*board, user, rank, before);
        reply.list.push_back({{},
                              int64(row.user_no),
                              int32(rank),
                              int64(row.score),
                              row.nick_name,
                              row.img,
                              int32(row.frame_id),
                              int32(row.frame_lv),
                              int32(row.user_label),
                              row.flag});
    }
    return reply;
}

// The period plays no part: prizes follow from the board alone, so all its past periods list the
// same ones.
KRV_RANKING_REWARD_HISTORYLIST_RES PastRewards(User& user,
                                               const KRV_RANKING_REWARD_HISTORYLIST_REQ& request) {
    KRV_RANKING_REWARD_HISTORYLIST_RES reply;
    if (const auto board = FindBoard(uint64(request.rankingNo)))
        for (const auto& row : RewardsOf(*board))
            reply.list.push_back({{},
                                  int32(row.rank_start),
                                  int32(row.rank_end),
                                  int32(row.item_type),
                                  row.showcase_name,
                                  row.fame_name,
                                  Say(user, row.ticket_name),
                                  int64(row.item_value)});
    return reply;
}

// Reply occurs only in the return type of WhichThereAre and the bare template name stands for no
// single function, so both arguments are written out.
const Answers<User> board_rows{
    Answer<P_GENERAL_Event_Ranking_Exists_REQ>(
        WhichThereAre<P_GENERAL_Event_Ranking_Exists_RES, P_GENERAL_Event_Ranking_Exists_REQ>),
    Answer<P_GENERAL_Event_Ranking_Exists_View_Time_REQ>(
        WhichThereAre<P_GENERAL_Event_Ranking_Exists_View_Time_RES,
                      P_GENERAL_Event_Ranking_Exists_View_Time_REQ>),
    Answer<P_GENERAL_Ranking_List_REQ>(ListBoards),
    Answer<P_GENERAL_Ranking_Info_REQ>(Standings),
    Answer<P_GENERAL_Ranking_Prize_List_REQ>(Prizes),
};
const Routes board_routes{
    UserService<KRV_RANKING_HISTORYLIST_REQ>("/ranking",
                                             [](User& user, const KRV_RANKING_HISTORYLIST_REQ& request) {
                                                 // Venue rankings arrive as the same request type as
                                                 // the lobby's boards, and only rankType separates
                                                 // them. Without this choice BoardsOf would be asked
                                                 // for a type that is not its own.
                                                 return request.rankType == kVenueRankings
                                                            ? PastVenuePeriods(user, request)
                                                            : PastPeriods(user, request);
                                             }),
    UserService<KRV_RANKING_DETAIL_HISTORYLIST_REQ>("/ranking", FinalStandings),
    UserService<KRV_RANKING_REWARD_HISTORYLIST_REQ>("/ranking", PastRewards),
};

// --- What scenarios can say

struct RankingResult {
    // Set by the scenario word "result" and cleared by the greeting that shows it.
    bool waits = false;
};
// The flag belongs to the world and not to a user, so the first player greeted takes the prize.
// The exchange clears it in the same step as it is read, so one "result" pays out once.
const Greeting ranking_result([](User& user, Greeting::List& list) {
    if (!std::exchange(user.world.parts.Get<RankingResult>().waits, false)) return;
    constexpr const char* kTicket = "Nightly Special ticket";
    const std::string ticket = Say(user, kTicket);
    SendGift(user, {.currency = _e_currency::gold, .cnt = 100'000'000, .notification = 4022});
    SendGift(user, {.currency = _e_currency::ticket,
                    .tick_name = kTicket,
                    .cnt = 2,
                    .notification = 4024,
                    .automail_1 = ticket,
                    .automail_2 = "2"});
    // The amounts repeat the two gifts sent above, 100000000 gold and 2 tickets, and have to be
    // changed together with them.
    list.push_back({popuplist::ranking_board, 7, Say(user, "Hold'em of the week"), "11||100000000",
                    "13|" + ticket + "|2", "", ""});
});

const Words ranking_words{
    {"rankings", "move PLACES | result    the players climb; or find a prize when they next enter the lobby",
     [](Arguments& arguments) -> Action {
         if (arguments.Take("result"))
             return [](World& world) { world.parts.Get<RankingResult>().waits = true; };
         if (!arguments.Take("move")) throw ScenarioError("move or result?");
         // The number is read while the word is parsed, and the action carries it along as a copy.
         const auto places = int(arguments.Number());
         // Moves add up: "move 5" given twice counts as 10. The lobby's boards and the venue
         // rankings read this same count.
         return [places](World& world) { world.parts.Get<RankingMoves>().count += places; };
     }},
};

}  // namespace

}  // namespace sandbox
