#pragma once

#include <map>

#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/rules/tournament.h"

// A tournament in the protocol's words, as far as several answers need them.
namespace sandbox {

class World;

constexpr int kGeneralRowsInAFrame = 50;

packets::_s_list_info GeneralRow(const Tournament& tournament, const User& viewer);
packets::_s_mtt_list_info OpenRow(const Tournament& tournament);
packets::_s_mtt_my_list_info OwnRow(const Tournament& tournament);
packets::_s_mtt_list_result_info ResultRow(const Tournament& tournament);

// Those that aren't over, the next start first.
std::vector<Tournament*> OnOffer(World& world);

// Of each option of a single table: its games that aren't over, and who is in them.
struct Attendance {
    int32_t players = 0, tables = 0;
};
std::map<int32_t, Attendance> AttendanceOf(World& world, TournamentTerms::Kind kind);

packets::tour::_e_lr_state LateKind(const Tournament& tournament);
int32_t LateSeconds(const Tournament& tournament);
packets::wstring TicketName(int32_t ticket);
int32_t StageDepth(const Tournament& tournament);

std::vector<packets::_s_blind> BlindRows(const Tournament& tournament);
std::vector<packets::_s_prize_info> PrizeRows(const Tournament& tournament);
// A row's fields for a prize are the same everywhere.
template <class Row>
void SetPrize(Row& row, const TournamentTerms& terms, const Prize& prize) {
    if (prize == Prize()) return;
    row.curreny_1 = prize.ticket ? TicketsFor(terms.currency) : terms.currency;
    row.curreny_1_Cnt = prize.ticket ? 1 : prize.money;
    row.curreny_1_name = TicketName(prize.ticket);
}

// So are those for the tickets of a satellite.
template <class Row>
void SetPrizeTickets(Row& row, const Tournament& tournament) {
    if (tournament.terms.prize_ticket == 0) return;
    row.is_prize_ticket = true;
    row.prize_ticket_name = TicketName(tournament.terms.prize_ticket);
    for (const Prize& prize : tournament.Prizes()) {
        row.prize_ticket_cnt += prize.ticket != 0;
        row.prize_ticket_remaining_amount += prize.money;
    }
}

// And those for the stacks, which are 0 unless it runs.
template <class Row>
void SetStacks(Row& row, const Tournament& tournament) {
    if (!tournament.IsRunning()) return;
    const std::vector<const Entry*> standings = tournament.Standings();
    int64_t chips = 0;
    for (const Entry* entry : standings) chips += entry->stack;
    row.largest = int32_t(standings.front()->stack);
    row.smallest = int32_t(standings[size_t(tournament.Remaining() - 1)]->stack);
    row.avgerage = int32_t(chips / tournament.Remaining());
}

// An entry with its place in the standings: 0 before the start, and for one that is out while others may
// still enter.
struct Ranked {
    const Entry* entry;
    int32_t rank;
};
std::vector<Ranked> RanksOf(const Tournament& tournament);
int32_t RankOf(const Tournament& tournament, const User& user);

}  // namespace sandbox
