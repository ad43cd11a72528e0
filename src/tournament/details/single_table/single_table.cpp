/*
 * Sends the requests of a single-table game and reads the pushes and replies that come back in a
 * signal's bag. Each pair of packet types goes through one template, and IsPickAndGo picks the
 * member of the pair at run time. Requests take all their fields from the SingleTable, and what is
 * read back counts only if it carries the same tournament number. Streams that are started have a
 * matching call to end them; the blinds are asked for once.
 */
#include "tournament/details/single_table/single_table.h"

#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/session/send.h"

namespace tournament {
namespace {

using namespace packets;

constexpr int32 kRowsOfOneTable = 10;

template <class Request>
Request RequestAbout(const SingleTable& game) {
    Request request;
    request.tour_no = game.tournament;
    request.table_no = game.table;
    // The packets don't all have the same fields. Each of these three is set only where the type
    // has it, so one template serves every request, and a packet without the field still compiles.
    if constexpr (requires { request.e_idx; }) request.e_idx = kRowsOfOneTable;
    if constexpr (requires { request.is_club; }) request.is_club = game.of_club;
    if constexpr (requires { request.game_option_no; }) request.game_option_no = game.game_option;
    return request;
}

template <class SitAndGo, class PickAndGo>
void StartTwin(const SingleTable& game) {
    game.IsPickAndGo() ? session::Send(RequestAbout<PickAndGo>(game))
                       : session::Send(RequestAbout<SitAndGo>(game));
}

template <class SitAndGo, class PickAndGo>
void EndTwin(const SingleTable& game) {
    // Ending a stream goes through SendQuietly, whereas starting one uses Send.
    game.IsPickAndGo() ? session::SendQuietly(RequestAbout<PickAndGo>(game))
                       : session::SendQuietly(RequestAbout<SitAndGo>(game));
}

template <class SitAndGo, class PickAndGo, class Read>
auto ReadTwin(const SingleTable& game, const studio::QNVariant& bag, const std::string& key, Read read) {
    using Result = std::optional<std::invoke_result_t<Read, const SitAndGo&>>;
    // Gives nothing in two cases: the bag holds no such packet, or the packet is about another
    // tournament. A page on 40 thus ignores a push for 41 that arrives by the same signal.
    const auto take = [&](const auto* record) {
        return record && record->tour_no == game.tournament ? Result(read(*record)) : Result();
    };
    // The pick-and-go twin lies under the same key with a suffix, for example "change_Info_png"
    // beside "change_Info". Both must be read into the same type, since Result is taken from the
    // sit-and-go one.
    return game.IsPickAndGo() ? take(bag.GetObject<PickAndGo>(key + "_png"))
                              : take(bag.GetObject<SitAndGo>(key));
}

template <class Row>
P_MTT_InGame_Rank_Change EntrantOf(const Row& row) {
    P_MTT_InGame_Rank_Change entrant{.user_name = row.user_name,
                                     .flag = row.flag,
                                     .ranking = row.ranking,
                                     .stack = row.stack,
                                     .user_label = row.user_label};
    // Only rows that name a currency bring a prize; for others prize_data stays as it is by
    // default. The rank is given twice because the prize covers a range of ranks, here from 3 to 3
    // for the third.
    if constexpr (requires { row.curreny_1; })
        entrant.prize_data = {{row.ranking, row.ranking, row.curreny_1, row.curreny_1_Cnt, row.curreny_1_name,
                               row.moneyAdd, row.moneyAdd_Cnt, row.curreny_2, row.curreny_2_Cnt,
                               row.curreny_2_name}};
    return entrant;
}

}  // namespace

bool SingleTable::HasStreams() const {
    // A default SingleTable has tournament -1 and so no streams.
    return tournament > 0 && (IsPickAndGo() || type == tour::_e_tour_type::sng_game);
}

void SingleTable::StartDetailAndPrizes() const {
    StartTwin<P_SNG_Detail_Start_REQ, P_PNG_Detail_Start_REQ>(*this);
    StartTwin<P_SNG_Prize_Start_REQ, P_PNG_Prize_Start_REQ>(*this);
}

void SingleTable::EndDetailAndPrizes() const {
    EndTwin<P_SNG_Detail_End_REQ, P_PNG_Detail_End_REQ>(*this);
    EndTwin<P_SNG_Prize_End_REQ, P_PNG_Prize_End_REQ>(*this);
}

void SingleTable::StartRanking() const { StartTwin<P_SNG_Ranking_Start_REQ, P_PNG_Ranking_Start_REQ>(*this); }
void SingleTable::EndRanking() const { EndTwin<P_SNG_Ranking_End_REQ, P_PNG_Ranking_End_REQ>(*this); }
void SingleTable::AskForBlinds() const { StartTwin<P_SNG_Blinds_REQ, P_PNG_Blinds_REQ>(*this); }

std::optional<SingleTable::Detail> SingleTable::DetailIn(const studio::QNVariant& bag) const {
    return ReadTwin<P_SNG_Detail_Change_INFO, P_PNG_Detail_Change_INFO>(
        *this, bag, "change_Info", [](const auto& push) {
            // Detail derives from the packets' detail struct: push.data fills the inherited part
            // and push.rank the player's own rank.
            return Detail{push.data, push.rank};
        });
}

std::optional<List<_s_prize_info>> SingleTable::PrizesIn(const studio::QNVariant& bag) const {
    return ReadTwin<P_SNG_Prize_Change_INFO, P_PNG_Prize_Change_INFO>(
        *this, bag, "change_Info", [](const auto& push) { return push.datas; });
}

std::optional<List<P_MTT_InGame_Rank_Change>> SingleTable::RankingIn(const studio::QNVariant& bag) const {
    return ReadTwin<P_SNG_Ranking_Change_INFO, P_PNG_Ranking_Change_INFO>(
        *this, bag, "change_Info", [](const auto& push) {
            List<P_MTT_InGame_Rank_Change> entrants;
            for (const auto& row : push.datas) entrants.push_back(EntrantOf(row));
            return entrants;
        });
}

std::optional<List<_s_blind>> SingleTable::LevelsIn(const studio::QNVariant& bag) const {
    return ReadTwin<P_SNG_Blinds_RES, P_PNG_Blinds_RES>(*this, bag, "info_res", [](const auto& reply) {
        List<_s_blind> levels;
        for (const _s_blind& blind : reply.datas)
            if (!blind.break_time && blind.level > (levels.empty() ? 0 : levels.back().level))
                levels.push_back(blind);
        return levels;
    });
}

}  // namespace tournament
