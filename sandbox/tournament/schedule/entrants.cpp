/*
 * Turns the books of a tournament into what the lobby shows a player. RegistrationsOf builds the
 * whole list anew from the schedule, and both Tell functions send that list before their own
 * message, so a client never needs to be told of single changes.
 */
#include "sandbox/tournament/schedule/entrants.h"

#include <fmt/format.h>

#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/registration.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/schedule/schedule.h"

namespace sandbox {

using namespace packets;

namespace {

// A place of 0 means that none is known yet: whoever is still in then has come through a first
// day. Two of the texts don't use the place, and fmt ignores the surplus argument.
std::string ResultText(const Tournament& tournament, const Entry& entry) {
    const char* result = entry.place    ? "{}: you finished in place {}."
                         : entry.IsIn() ? "{}: you are in the final."
                                        : "{}: you are out.";
    return fmt::format(fmt::runtime(Say(*entry.user, result)), Say(*entry.user, tournament.terms.name),
                       entry.place);
}

}  // namespace

// Table 3 of tournament 12 is 1203, which TournamentOfTable and TableInTournament take apart
// again. This holds for table numbers below 100.
int32_t TableNumberOf(const Tournament& tournament, int table) {
    if (tournament.terms.IsSingleTable()) table = 1;
    return table ? tournament.number * kTablesOfTournament + table : 0;
}

P_CONN_TourList_INFO RegistrationsOf(const User& user) {
    P_CONN_TourList_INFO push;
    for (const Tournament* tournament : Schedule::Of(user.world).EnteredBy(user)) {
        const Entry& entry = *tournament->LastEntryOf(user);
        const bool done = !entry.IsIn() || tournament->IsOver();
        if (tournament->cancelled() || tournament->terms.kind == Schedule::Kind::PickAndGo) continue;
        // What is left as done after this is an entry knocked out of a larger tournament that
        // still runs. It stays listed, marked as bust.
        if (done && (tournament->terms.IsSingleTable() || tournament->IsOver())) continue;
        push.lists.push_back({.tour_no = tournament->number,
                              .table_no = TableNumberOf(*tournament),
                              .last_entry_no = int8(entry.number),
                              .re_entry_cnt = int8(tournament->terms.re_entries),
                              .is_bust_out = done});
    }
    return push;
}

void TellOfResult(const Tournament& tournament, const Entry& entry) {
    User& user = *entry.user;
    user.Send(RegistrationsOf(user));
    P_System_Message_INFO news;
    news.message = ResultText(tournament, entry);
    user.Send(news);
}

void TellOfCancellation(Tournament& tournament) {
    P_MTT_Crash_INFO news;
    news.tour_no = tournament.number;
    news.crash_by_min_players = 1;
    for (const Entry& entry : tournament.entries()) {
        if (!entry.user->lobby) continue;
        // RegistrationsOf leaves out cancelled tournaments, so this one must already count as
        // cancelled for the list to go without it.
        entry.user->Send(RegistrationsOf(*entry.user));
        news.tour_name = Say(*entry.user, tournament.terms.name);
        entry.user->Send(news);
    }
}

}  // namespace sandbox
