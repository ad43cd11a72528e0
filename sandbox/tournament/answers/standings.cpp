// The other pages of a scheduled tournament: blinds, entrants, tables and prizes.
#include <fmt/format.h>

#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "sandbox/tournament/answers/in_language.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/schedule/entrants.h"

namespace sandbox {
namespace {

using namespace packets;

// The ranking, the tables and the players at a table all send this, so the three pages agree on
// the big blind.
int64 BigBlindInPlay(const Tournament& tournament) { return BlindsAt(tournament.Level()).big; }

void FillBlinds(P_MTT_Blinds_Start_RES& reply, const Tournament& tournament) {
    // stop_level is the first level that isn't played any more, as the text in FillPrizes shows by
    // subtracting 1.
    reply.pause_blind_level = tournament.terms.stop_level;
    reply.step_depth = StageDepth(tournament);
    reply.lists = BlindRows(tournament);
}

// Also called by OwnRankAndOthers to fill a page that isn't pushed, so it must depend on nothing
// but its arguments.
void FillRanking(P_MTT_InGame_Ranking_Change_INFO& push, const Tournament& tournament,
                 const P_MTT_InGame_Ranking_REQ& request, User& user) {
    push._Ranking_Detail_Info.tour_no = tournament.number;
    for (const auto& [entry, rank] : WindowOf(request, push, RanksOf(tournament))) {
        // Stacks are sent as 0 once the tournament is over, whatever the entry still holds.
        // sit_out_block turns true when sat_out reaches kHandsToSitOut, not one hand later.
        P_MTT_InGame_Rank_Change row{.user_name = entry->user->nickname,
                                     .flag = entry->user->country,
                                     .ranking = rank,
                                     .stack = tournament.IsOver() ? 0 : entry->stack,
                                     .entry_no = uint8(entry->number),
                                     .sit_out_block = entry->sat_out >= kHandsToSitOut,
                                     .bounty_cnt = entry->bounties_won};
        // The prize goes in before InLanguageOf, which works on what the record already holds.
        // Without a prize, SetPrize leaves the fields at their defaults.
        SetPrize(row.prize_data, tournament.terms, entry->prize);
        row.prize_data = InLanguageOf(user, row.prize_data);
        push._Ranking_Detail_Info._detail_ranking.push_back(row);
    }
    push.is_abnormally = tournament.cancelled();
    push.is_multi_day_tour = tournament.terms.HasStages();
    push.cur_bb = BigBlindInPlay(tournament);
    // Leaves the largest, smallest and average stacks untouched unless the tournament runs.
    SetStacks(push, tournament);
}

// One pass over the standings is enough because they go from the largest stack to the smallest. If
// a table's players come up with 900, 500 and 200, the first sets max_stack and each one
// overwrites min_stack, which ends at 200. In another order both would be wrong.
void FillTables(P_MTT_InGame_Tables_Change_INFO& push, const Tournament& tournament,
                const P_MTT_InGame_Tables_REQ& request, const User& user) {
    std::vector<P_MTT_Table_Change> tables{size_t(tournament.TableCount())};
    for (const Entry* entry : tournament.Standings()) {
        // Tables count from 1 and 0 means no table, so this check must come before the subtraction
        // below, which would otherwise index far outside the vector.
        if (entry->table == 0 || !tournament.IsRunning()) continue;
        P_MTT_Table_Change& table = tables[size_t(entry->table - 1)];
        table.table_no = TableNumberOf(tournament, entry->table);
        if (table.user_cnt++ == 0) table.max_stack = entry->stack;
        table.min_stack = entry->stack;
        // Compares addresses, not numbers, and |= keeps the answer true when other players of the
        // table follow.
        table.is_my_table |= entry->user == &user;
    }
    // The window is cut last, since a table's figures are complete only after all the standings
    // have been seen.
    push.datas = WindowOf(request, push, tables);
    push.cur_bb = BigBlindInPlay(tournament);
}

void FillPlayers(P_MTT_InGame_Tables_Detail_Change_INFO& push, const Tournament& tournament,
                 const P_MTT_InGame_Tables_Detail_REQ& request, const User&) {
    // Goes through the whole tournament, so a player's rank is the one among all entrants and not
    // the one at this table. The request carries the table number that clients see;
    // TableInTournament turns it back into the one that entries hold.
    for (const auto& [entry, rank] : RanksOf(tournament)) {
        if (entry->table == 0 || entry->table != TableInTournament(request.table_no)) continue;
        push.datas.push_back({.seat_idx = entry->seat,
                              .ranking = rank,
                              .user_name = entry->user->nickname,
                              .stack = entry->stack,
                              .country_flag = entry->user->country,
                              .user_no = entry->user->number,
                              .title_bounty_chip = entry->bounty});
    }
    push.cur_bb = BigBlindInPlay(tournament);
}

// Does by hand what StartOfPage does for other pages, because the reply's id has to be changed
// before it is sent. The reply goes out even without a tournament, but then no pushes follow.
void PlayersAtTable(User& user, const P_MTT_InGame_Tables_Detail_REQ& request) {
    auto [reply, tournament] = ReplyAbout<P_MTT_InGame_Tables_Detail_RES>(user, request);
    reply.set(ReplyTo(request.kPid));  // this one has its request's id
    user.Send(reply);
    if (tournament) KeepPushing<P_MTT_InGame_Tables_Detail_Change_INFO>(user, request, FillPlayers);
}

void FillPrizes(P_MTT_Prize_Change_INFO& push, const Tournament& tournament,
                const P_MTT_Prize_Start_REQ& request, User& user) {
    const TournamentTerms& terms = tournament.terms;
    push.datas = WindowOf(request, push, PrizeRows(tournament));
    // Only the rows inside the window are put into the user's language.
    for (auto& row : push.datas) row = InLanguageOf(user, row);
    push.prize_pool = tournament.Pool();
    push.bounty_prize_pool = tournament.BountyPool();
    push.is_p_bounty = terms.bounty;
    // Everything below concerns tournaments in stages; for others those fields keep their
    // defaults.
    if (!terms.HasStages()) return;
    // The last stage is the final, and it is recognised by its address. It has nowhere to send its
    // players on to, so it returns before the target is set.
    const Tournament& final = *tournament.stages.back();
    push.is_multi_tour = true;
    push.is_final_tour = &final == &tournament;
    if (push.is_final_tour) return;
    push.target_tour_no = final.number;
    push.target_tour_name = push.title = Say(user, final.terms.name);
    constexpr const char* kGoesOn =
        "Play stops after level {}. The pool, and everybody who is still in, go on to the final.";
    // The text is looked up for the user while running, so its format can't be checked at compile
    // time, hence fmt::runtime. A translation may hold no more than the one argument given here.
    // With stop_level 11 it says level 10.
    push.desc = fmt::format(fmt::runtime(Say(user, kGoesOn)), terms.stop_level - 1);
}

void PrizePage(User& user, const P_MTT_Prize_Start_REQ& request) {
    auto [reply, tournament] = ReplyAbout<P_MTT_Prize_Start_RES>(user, request);
    if (!tournament) return user.Send(reply);
    // The share of entrants paid is given only where prizes aren't tickets and play doesn't stop
    // at a level to go on in a final. It must be set before the reply is sent.
    if (!tournament->terms.prize_ticket && !tournament->terms.stop_level)
        reply.prize_question_mark = kPercentPaid;
    user.Send(reply);
    KeepPushing<P_MTT_Prize_Change_INFO>(user, request, FillPrizes);
}

P_MTT_Blind_Structure_RES BlindsOfSpeed(User&, const P_MTT_Blind_Structure_REQ& request) {
    P_MTT_Blind_Structure_RES reply;
    reply.game_speed = TournamentTerms::Speed(request.game_speed);
    reply.si_no = _e_si_no(request.si_no);
    // BlindRows wants a tournament, so a temporary one is made with the speed as its only given
    // term. It isn't added to the schedule and is gone after this line, while the rows are
    // returned by value.
    reply.listdata = BlindRows(Tournament(0, {.speed = reply.game_speed}, 0, 0));
    return reply;
}

P_Result_Rank_RES OwnRankAndOthers(User& user, const P_Result_Rank_REQ& request) {
    auto reply = Echo<P_Result_Rank_RES>(request);
    const Tournament* tournament = Schedule::Of(user.world).Find(request.tour_no);
    if (!tournament) return reply;
    // This packet is not sent. It only holds the rows that FillRanking makes, which are then moved
    // into the reply, so both answers show the same ranking.
    P_MTT_InGame_Ranking_Change_INFO page;
    FillRanking(page, *tournament, Echo<P_MTT_InGame_Ranking_REQ>(request), user);
    reply.rankChangeList = std::move(page._Ranking_Detail_Info._detail_ranking);
    reply.my_rank = RankOf(*tournament, user);
    // A user who didn't enter has no entry, and my_stack keeps its default. After a re-entry, the
    // last entry counts.
    if (const Entry* own = tournament->LastEntryOf(user)) reply.my_stack = own->stack;
    return reply;
}

// PlayersAtTable and PrizePage start their pages themselves, yet end them with the common
// EndOfPage. That works by the push type, which must be the one they pass to KeepPushing.
const Answers<User> standings_rows{
    Answer<P_MTT_Blind_Structure_REQ>(BlindsOfSpeed),
    Answer<P_Result_Rank_REQ>(OwnRankAndOthers),
    AnswerAbout<P_MTT_Blinds_Start_REQ, P_MTT_Blinds_Start_RES>(FillBlinds),
    StartOfPage<P_MTT_InGame_Ranking_REQ, P_MTT_InGame_Ranking_RES, P_MTT_InGame_Ranking_Change_INFO>(
        FillRanking),
    EndOfPage<P_MTT_InGame_Ranking_End_REQ, P_MTT_InGame_Ranking_End_RES, P_MTT_InGame_Ranking_Change_INFO>(),
    StartOfPage<P_MTT_InGame_Tables_REQ, P_MTT_InGame_Tables_RES, P_MTT_InGame_Tables_Change_INFO>(
        FillTables),
    EndOfPage<P_MTT_InGame_Tables_End_REQ, P_MTT_InGame_Tables_End_RES, P_MTT_InGame_Tables_Change_INFO>(),
    Answer<P_MTT_InGame_Tables_Detail_REQ>(PlayersAtTable),
    EndOfPage<P_MTT_InGame_Tables_Detail_End_REQ, P_MTT_InGame_Tables_Detail_End_RES,
              P_MTT_InGame_Tables_Detail_Change_INFO>(),
    Answer<P_MTT_Prize_Start_REQ>(PrizePage),
    EndOfPage<P_MTT_Prize_End_REQ, P_MTT_Prize_End_RES, P_MTT_Prize_Change_INFO>(),
};

}  // namespace
}  // namespace sandbox
