/*
 * Watches the schedule run by the clock alone, with no client connected. The first test looks in
 * again and again over more than two simulated days, and at each look checks seats and chips of
 * the running tournaments and the prizes of those that have a winner. The second adds one
 * tournament of its own and checks its state and level at exact seconds around each change. The
 * helpers only read a tournament, so they can be called at any look.
 */
#include "sandbox/tournament/schedule/schedule.h"

#include <gtest/gtest.h>

#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/tournament/rules/ticket_box.h"

namespace sandbox {
namespace {

using namespace std::chrono_literals;
using packets::_e_currency;
using Kind = Schedule::Kind;

// A ticket is worth the value of its kind, which lets prizes of both sorts be ranked and summed.
int64_t WorthOf(const Prize& prize) {
    return prize.money + (prize.ticket ? TicketKindOf(prize.ticket)->value : 0);
}

// Seats count from 0, and no two players still in may share one. Tables of 9, 8 and 8 pass, while
// 9 and 7 don't.
void ExpectEvenTablesAndAllChips(const Tournament& tournament) {
    std::map<int, std::set<int>> seats;
    int64_t chips = 0;
    for (const Entry& entry : tournament.entries()) {
        chips += entry.stack;
        if (!entry.IsIn()) continue;
        EXPECT_GT(entry.stack, 0);
        EXPECT_LT(entry.seat, tournament.terms.seats);
        EXPECT_TRUE(seats[entry.table].insert(entry.seat).second) << "two in one seat";
    }
    ASSERT_EQ(int(seats.size()), tournament.TableCount());
    const auto [smallest, largest] =
        std::ranges::minmax_element(seats, {}, [](const auto& table) { return table.second.size(); });
    EXPECT_LE(largest->second.size() - smallest->second.size(), 1u);
    int64_t bought = tournament.BuyIns() * tournament.terms.chips;
    // Players of a final reached through stages bring their chips along, so what was bought in the
    // stages counts too.
    if (tournament.terms.pay == TournamentTerms::Pay::Qualified)
        for (const Tournament* stage : tournament.stages) bought += stage->BuyIns() * stage->terms.chips;
    EXPECT_EQ(chips, bought);
}

void ExpectAllPaid(const Tournament& tournament) {
    // Starts at the largest value, so that the winner's prize passes whatever it is.
    int64_t prizes = 0, bounties = 0, better = INT64_MAX;
    int place = 0;
    for (const Entry* entry : tournament.Standings()) {
        EXPECT_EQ(entry->place, ++place);
        // The exchange hands out the prize of the place above and stores this one for the next.
        // Prizes of 50, 30 and 20 are checked as 30 against 50, then 20 against 30.
        EXPECT_LE(WorthOf(entry->prize), std::exchange(better, WorthOf(entry->prize)));
        prizes += WorthOf(entry->prize);
        bounties += entry->bounties_won;
    }
    EXPECT_EQ(prizes, tournament.Pool());
    EXPECT_EQ(bounties, tournament.BountyPool());
}

// The single tables are opened for the last hour only: they are many, and all alike.
TEST(Schedule, RollsOnForDaysAndEverythingAddsUp) {
    World world(7, 1'700'000'000);
    const int64_t gold = AllChips(world, _e_currency::gold), chips = AllChips(world, _e_currency::poker_chip);
    Schedule& schedule = Schedule::Of(world);
    std::set<std::string> finished;
    // The first 225 looks are 14 minutes apart, 52.5 hours together; the last 15 are 4 minutes
    // apart and make up the hour with single tables.
    constexpr int kLooks = 240, kLooksAtSingleTables = 15;
    for (int look = 0; look < kLooks && !HasFailure(); ++look) {
        const bool singles = look >= kLooks - kLooksAtSingleTables;
        int open = 0, late = 0, running = 0, over = 0;
        for (const Kind kind : {Kind::Scheduled, Kind::SitAndGo, Kind::PickAndGo}) {
            if (kind != Kind::Scheduled && !singles) continue;
            for (const Tournament* one : schedule.All(kind)) {
                SCOPED_TRACE(one->terms.name);
                // Holds both ways: nothing starts early, and nothing waits past its time.
                EXPECT_EQ(one->HasStarted(), one->start() <= world.clock.Utc());
                if (one->IsRunning()) ExpectEvenTablesAndAllChips(*one);
                if (one->Winner()) ExpectAllPaid(*one), finished.insert(one->terms.name);
                if (kind != Kind::Scheduled || one->terms.ForPokerChips()) continue;
                // These four counts are of scheduled tournaments for gold only, and each condition
                // adds 0 or 1.
                open += one->TakesEntries() && !one->HasStarted();
                late += one->TakesEntries() && one->IsRunning();
                running += !one->TakesEntries() && one->IsRunning();
                over += one->IsOver();
            }
        }
        // Asked at the first look too, before the clock has moved, so a new world must already
        // have finished and running tournaments.
        EXPECT_TRUE(open && late && running && over) << open << ' ' << late << ' ' << running << ' ' << over;
        world.clock.Step(singles ? 4min : 14min);
    }
    for (const char* name : {"Harbour Classic Final", "Major Satellite", "Bounty Hunter", "Chip Masters",
                             "Welcome Freeroll", "Heads-Up Hyper", "Full Ring Turbo", "Diamond Pick & Go"})
        EXPECT_TRUE(finished.contains(name)) << name;
    EXPECT_LT(schedule.All(Kind::Scheduled).size(), 150u) << "old ones are forgotten";
    // Each currency must keep its own total, even with tournaments still under way.
    EXPECT_EQ(AllChips(world, _e_currency::gold), gold);
    EXPECT_EQ(AllChips(world, _e_currency::poker_chip), chips);
}

TEST(Schedule, StatesAndLevelsFollowTheClockAndWaitForTheBreak) {
    using State = Tournament::State;
    // Starting 40 minutes past the hour puts the break, from minute 55 to the full hour, at
    // seconds 900 to 1200 after the start.
    constexpr int64_t kFullHour = 1'699'999'200, kStart = kFullHour + 40 * 60;
    World world(1, kFullHour);
    // Entries open 1800 seconds before the start and close with the end of the second level.
    const Tournament& tournament = Schedule::Of(world).Add(
        {.buy_in = 100, .late_levels = 2, .field = 50, .opens_before = 30 * 60}, kStart);
    // Level 2 begins at 600 and would end at 1200. The break stops its countdown at 300 from
    // second 900 on, so level 3 comes at 1500. The moments must be in rising order, as the clock
    // is stepped from one to the next.
    constexpr struct {
        int64_t second;  // from the start
        State state;
        bool takes_entries;
        int level, to_next;
    } kMoments[] = {
        {-1801, State::view, false, 1, 600}, {-1800, State::reg, true, 1, 600},
        {-1, State::reg, true, 1, 600},      {0, State::play, true, 1, 600},
        {599, State::play, true, 1, 1},      {600, State::play, true, 2, 600},
        {900, State::play, true, 2, 300},    {1200, State::play, true, 2, 300},
        {1499, State::play, true, 2, 1},     {1500, State::play, false, 3, 600},
    };
    for (const auto& moment : kMoments) {
        SCOPED_TRACE(moment.second);
        world.clock.Step(std::chrono::seconds(kStart + moment.second - world.clock.Utc()));
        EXPECT_EQ(tournament.state(), moment.state);
        EXPECT_EQ(tournament.TakesEntries(), moment.takes_entries);
        EXPECT_EQ(tournament.Level(), moment.level);
        EXPECT_EQ(tournament.SecondsToNextLevel(), moment.to_next);
    }
}

}  // namespace
}  // namespace sandbox
