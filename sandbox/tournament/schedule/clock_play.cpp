/*
 * Moves a tournament on with nothing but the time and a random generator. Before the start,
 * SignUpInhabitants turns the time into an entry count and FillUp enters inhabitants up to it.
 * During play, each PlayRound call compares those left with the number due, then knocks one out or
 * shifts a single pot. PlayToTheEnd does without the clock.
 */
#include "sandbox/tournament/schedule/clock_play.h"

#include <algorithm>

#include "sandbox/server/user.h"
#include "sandbox/tournament/rules/ticket_box.h"
#include "sandbox/tournament/rules/tournament.h"
#include "sandbox/tournament/schedule/inhabitants.h"

namespace sandbox {
namespace {

constexpr int kLevelsToTheEnd = 15, kLevelsAtOneTable = 10;
constexpr int kSafeLevels = 2;  // a client's entry lasts at least so long

// With a field of 120, 100 are due as soon as registration opens, 110 halfway to the start and 120
// from then on. At a single table for six, 3 are due halfway, and the sixth only at the start.
int EntriesDue(const Tournament& tournament, int64_t utc) {
    const TournamentTerms& terms = tournament.terms;
    if (utc >= tournament.start()) return terms.field;
    // A single table fills from empty. Of a large field, all but a sixth are there early.
    const int early = terms.IsSingleTable() ? 0 : terms.field * 5 / 6;
    const int64_t open_for = std::max<int64_t>(utc - tournament.OpensAt(), 0);
    return early + int((terms.field - early) * open_for /
                       std::max<int64_t>(tournament.start() - tournament.OpensAt(), 1));
}

// Falls to 1, rounding up on the way. With 100 entries and half the time left, a quarter of the
// other 99 makes 25, so 26 are due. A single table falls evenly: of six, 4 are due by then.
int PlayersDue(const Tournament& tournament) {
    const int levels = tournament.terms.IsSingleTable() ? kLevelsAtOneTable : kLevelsToTheEnd;
    const int64_t length = levels * LevelSeconds(tournament.terms);
    const int64_t left = std::max<int64_t>(length - tournament.Played(), 0);
    // A large field thins out fastest at the beginning.
    const int64_t others = int64_t(tournament.entries().size()) - 1;
    const int64_t share = tournament.terms.IsSingleTable() ? left * length : left * left;
    return 1 + int((others * share + length * length - 1) / (length * length));
}

// The time runs from the start for early entries and from the entry itself for late ones.
bool IsSpared(const Tournament& tournament, const Entry& entry) {
    const int64_t since = std::max(entry.since, tournament.start());
    return !IsInhabitant(*entry.user) &&
           tournament.now() - since < kSafeLevels * LevelSeconds(tournament.terms);
}

// Two at one table, the shorter stack first. None where there are no two.
std::pair<Entry*, Entry*> Opponents(std::vector<Entry*> others, std::mt19937_64& random) {
    if (others.empty()) return {};
    Entry* one = others[random() % others.size()];
    // If the first one drawn sits alone, there is no pair, even when other tables have two.
    std::erase_if(others, [&](const Entry* other) { return other == one || other->table != one->table; });
    if (others.empty()) return {};
    Entry* other = others[random() % others.size()];
    return one->stack <= other->stack ? std::pair(one, other) : std::pair(other, one);
}

}  // namespace

void FillUp(World& world, Tournament& tournament, int entries) {
    const TournamentTerms& terms = tournament.terms;
    constexpr int kStride = 7;  // shares no factor with their number, so everybody gets one turn
    // 31 shares no factor with 180 either, so 180 tournaments numbered in a row all begin with
    // somebody else.
    const int first = tournament.number % kInhabitants * 31;
    for (int turn = int(tournament.entries().size()), tried = 0;
         int(tournament.entries().size()) < entries && tried < kInhabitants; ++turn, ++tried) {
        User& user = Inhabitant(world, first + turn * kStride);
        if (tournament.LastEntryOf(user)) continue;
        const Stake stake = StakeFor(terms, 1, false);
        AddTickets(user, terms.ticket, stake.tickets);
        if (!Succeeded(tournament.Enter(user, stake))) return;
    }
}

void SignUpInhabitants(World& world, Tournament& tournament, int64_t utc) {
    if (tournament.state() == Tournament::State::reg) FillUp(world, tournament, EntriesDue(tournament, utc));
}

void PlayRound(Tournament& tournament, std::mt19937_64& random) {
    if (!tournament.IsRunning() || tournament.BreakLeft() > 0) return;
    std::vector<Entry*> without_cards = tournament.StillIn();
    std::erase_if(without_cards, [](const Entry* entry) { return entry->at_cards; });
    auto [loser, winner] = Opponents(std::move(without_cards), random);
    if (!loser) return;
    if (tournament.Remaining() > PlayersDue(tournament) && !IsSpared(tournament, *loser))
        return tournament.KnockOut(*loser, *winner);
    // The shorter stack is the one to be knocked out, but a mere pot goes either way.
    if (random() % 2) std::swap(loser, winner);
    const int64_t pot = BlindsAt(tournament.Level()).small * int64_t(2 + random() % 30);
    // At most about half the stack, in steps of 50: of 1,250 chips, 600. So a pot never puts
    // anybody out.
    tournament.MoveChips(*loser, *winner, std::min(pot, loser->stack / 100 * 50));
}

void PlayToTheEnd(Tournament& tournament, std::mt19937_64& random) {
    if (!tournament.IsRunning()) return;
    tournament.CloseRegistration();
    while (tournament.IsRunning()) {
        // A first day stops at a quarter of its entries: 22 of 90.
        if (tournament.terms.stop_level && tournament.Remaining() <= int(tournament.entries().size()) / 4)
            return tournament.EndFirstDay();
        // Unlike PlayRound, this draws from entries at real cards too, and spares nobody.
        const auto [loser, winner] = Opponents(tournament.StillIn(), random);
        tournament.KnockOut(*loser, *winner);
    }
}

}  // namespace sandbox
