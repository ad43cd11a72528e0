// What scenarios can say about tournaments. "The players" are the users who are logged in.
#include "sandbox/scenario/words.h"

#include <fmt/ranges.h>

#include "engine/base/log.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/tournament/answers/views.h"
#include "sandbox/tournament/play/tournament_table.h"
#include "sandbox/tournament/quick_terms.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/schedule/clock_play.h"
#include "sandbox/tournament/schedule/entrants.h"
#include "sandbox/tournament/schedule/inhabitants.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "sandbox/tournament/schedule/time_attack.h"

namespace sandbox {
namespace {

using TournamentChange = std::function<void(World&, Tournament&)>;

std::vector<User*> PlayersOnline(World& world) {
    std::vector<User*> players;
    for (const auto& [number, user] : world.users())
        if (user.lobby) players.push_back(&world.GetUser(number));
    return players;
}

// A refusal is logged and the loop goes on; the refused player is sent registrations and balance
// too.
void EnterPlayers(World& world, Tournament& tournament) {
    for (User* player : PlayersOnline(world)) {
        const auto code = tournament.Enter(*player, StakeFor(tournament.terms, 1, false));
        if (!Succeeded(code))
            engine::LogError("Tournament {} refuses the player: {}", tournament.number, int(code));
        player->Send(RegistrationsOf(*player));
        TellOfBalance(*player, tournament.terms.currency);
    }
}

// Where cards are dealt, it happens after the hand.
void Forfeit(Tournament& tournament, Entry& entry) {
    // The mark is set before the check, because an entry at cards is left with nothing but this
    // mark. Others are knocked out at once, provided HeirOf finds an entry.
    entry.forfeits = true;
    if (entry.at_cards) return;
    if (Entry* heir = HeirOf(tournament, entry)) tournament.KnockOut(entry, *heir);
}

void KnockOutPlayers(World&, Tournament& tournament) {
    for (Entry* entry : tournament.StillIn()) {
        // Asked anew for each entry, since a knock-out can end the tournament in the middle of the
        // list.
        if (!tournament.IsRunning() || IsInhabitant(*entry->user)) continue;
        Forfeit(tournament, *entry);
    }
}

// With 40 left and 10 wanted, 30 inhabitants forfeit. The count is tested last and so goes down
// only for inhabitants; players stay in, even if that leaves more than asked for. When no more are
// left than wanted, too_many starts at zero or below and nobody goes.
void ThinOut(Tournament& tournament, int remaining) {
    int too_many = tournament.Remaining() - remaining;
    for (Entry* entry : tournament.StillIn())
        if (tournament.IsRunning() && IsInhabitant(*entry->user) && too_many-- > 0)
            Forfeit(tournament, *entry);
}

// Follows the order of the schedule's own steps: the entrants have to be signed up before
// AdvanceTo reaches the start, and only then can the rest be played out. The time is the
// tournament's own throughout, and the luck comes from the schedule's generator.
void EndNow(World& world, Tournament& tournament) {
    tournament.StartAt(tournament.now());
    SignUpInhabitants(world, tournament, tournament.now());
    tournament.AdvanceTo(tournament.now());
    PlayToTheEnd(tournament, Schedule::Of(world).random());
}

// Takes the arguments while the scenario is being read, so an unknown word throws at once. The
// change itself runs later, with the captured values.
TournamentChange ReadChange(Arguments& arguments) {
    const std::string word = arguments.Word();
    if (word == "starts") {
        // The seconds count from the moment the change runs, not from the reading.
        return [seconds = arguments.Number()](World& world, Tournament& tournament) {
            tournament.StartAt(world.clock.Utc() + seconds);
        };
    }
    if (word == "entrants") {
        return [count = int(arguments.Number())](World& world, Tournament& tournament) {
            FillUp(world, tournament, count);
        };
    }
    if (word == "remain")
        return [count = int(arguments.Number())](World&, Tournament& one) { ThinOut(one, count); };
    if (word == "break")
        return [seconds = arguments.Number()](World&, Tournament& one) { one.Rest(seconds); };
    if (word == "enter") return EnterPlayers;
    if (word == "bust") return KnockOutPlayers;
    if (word == "ends") return EndNow;
    if (word == "cancelled") return [](World&, Tournament& tournament) { tournament.Cancel(); };
    throw ScenarioError(fmt::format("a tournament doesn't know '{}'", word));
}

// Of the world: the tournament that "it" means.
struct LastQuickOne {
    // Zero until the first quick one. The schedule's numbers begin at 9001, so Find then gives
    // nothing.
    int32_t number = 0;
};

Action ReadQuickOne(Arguments& arguments) {
    return [quick = ReadQuickTerms(arguments)](World& world) {
        Tournament& tournament = Schedule::Of(world).Add(quick.terms, world.clock.Utc() + quick.starts_in);
        // Kept as a number, because the schedule may have destroyed the tournament by the time
        // "it" is used.
        world.parts.Get<LastQuickOne>().number = tournament.number;
        if (quick.players_enter) EnterPlayers(world, tournament);
    };
}

Action ReadTournament(Arguments& arguments) {
    if (arguments.Take("quick")) return ReadQuickOne(arguments);
    // Zero stands for "it" and is resolved only when the action runs, so "it" can mean a quick
    // tournament made earlier in the same scenario.
    const auto named = arguments.Take("it") ? 0 : int32_t(arguments.Number());
    return [named, change = ReadChange(arguments)](World& world) {
        const int32_t number = named ? named : world.parts.Get<LastQuickOne>().number;
        if (Tournament* tournament = Schedule::Of(world).Find(number)) return change(world, *tournament);
        engine::LogError("There is no tournament {}", number);
    };
}

// The count is a target and not an addition: a player who holds 5 and should have 2 gets -3.
Action ReadTickets(Arguments& arguments) {
    const auto ticket = int32_t(arguments.Number());
    const int count = int(arguments.Number());
    if (!TicketKindOf(ticket) || count < 0) throw ScenarioError("there are no such tickets");
    return [=](World& world) {
        for (User* player : PlayersOnline(world))
            AddTickets(*player, ticket, count - TicketsHeld(*player, ticket));
    };
}

// Whole points become hundredths, 12 as 1200. Add ignores them for a player without a running time
// attack.
Action ReadPoints(Arguments& arguments) {
    return [points = int32_t(arguments.Number())](World& world) {
        for (User* player : PlayersOnline(world))
            player->parts.Get<TimeAttack>().Add(points * 100, world.clock.Utc());
    };
}

// Only the number of views is compared; their names just help to read the log.
Action ReadViews(Arguments& arguments) {
    return [expected = size_t(arguments.Number())](World& world) {
        const std::vector<std::string> open = Views::StillOpen(world);
        if (open.size() != expected)
            engine::LogError("{} views should be open, but these are: {}", expected, fmt::join(open, ", "));
    };
}

const Words tournament_words{
    {"tournament",
     "quick ENTRANTS|sng SEATS|spin [FEATURE...], or NUMBER|it and then: starts SECONDS | entrants COUNT | "
     "enter | bust | remain COUNT | break SECONDS | ends | cancelled",
     ReadTournament},
    {"tickets", "NUMBER COUNT    how many of that ticket the players hold", ReadTickets},
    {"points", "NUMBER    for the players' time attack", ReadPoints},
    {"views", "COUNT    an error unless so many tournament lists and pages are subscribed to", ReadViews},
};

}  // namespace
}  // namespace sandbox
