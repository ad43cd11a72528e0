// The random player in tournaments of every kind. TABLE_IN_FULL=1 plays a hundred of each, and
// GTEST_TOTAL_SHARDS spreads them over several processes.
#include "sandbox/tournament/rules/ticket_box.h"
#include "tests/pc/whole/sitting/pc_sitting.h"
#include "tests/tournament/play/entrant.h"

namespace tournament {
namespace {

// The braces in the terms are filled with the number of entrants, which runs from least to most,
// both included.
struct RandomKind {
    int least, most;  // entrants
    const char* terms;
};
constexpr RandomKind kRandomKinds[] = {{6, 6, "sng {}"},
                                       {12, 27, "{} seats 6 level 20 late 0 stack 1500"},
                                       {9, 27, "{} rebuy addon double level 20 late 2 stack 1000"},
                                       {27, 27, "{} bounty level 15 late 0 stack 1000"},
                                       {2, 9, "sng {}"},
                                       {10, 27, "{} omaha chips seats 6 level 20 late 0 stack 1000"},
                                       {8, 27, "{} reentry bounty level 30 late 3 stack 500"},
                                       {9, 27, "{} satellite level 20 late 0 stack 1000"}};

// Consecutive games go through the kinds in turn, and every full round adds an entrant. Game 9 is
// kind 1 in round 1: 12 + 1 % 16 gives "13 seats 6 …". When least equals most the divisor is 1, so
// the number stays put.
std::string TermsOf(int game) {
    const RandomKind& kind = kRandomKinds[size_t(game) % std::size(kRandomKinds)];
    const int round = game / int(std::size(kRandomKinds));
    return fmt::format(fmt::runtime(kind.terms), kind.least + round % (kind.most - kind.least + 1));
}

// Holds only once the tournament is over, when all prizes are given out. A ticket counts with its
// value, so a satellite's prizes add up to the pool as money would.
void ExpectThePoolIsPaid(const sandbox::Tournament& books) {
    int64_t prizes = 0, bounties = 0;
    for (const sandbox::Entry& entry : books.entries()) {
        prizes += entry.prize.money;
        if (entry.prize.ticket) prizes += sandbox::TicketKindOf(entry.prize.ticket)->value;
        bounties += entry.bounties_won;
    }
    EXPECT_EQ(prizes, books.Pool());
    EXPECT_EQ(bounties, books.BountyPool());
}

class RandomTournament : public testing::TestWithParam<int> {};

// Answers false when the player has gone home instead.
bool EntersAgain(Entrant& entrant) {
    entrant.Wait(0.5);
    if (entrant.Sees("_btnNext")) entrant.Press("_btnNext");
    entrant.Wait(0.5);
    if (entrant.Shows(ui::PopupType::TournamentResult)) return false;  // registration has closed meanwhile
    // With less than 10 left of the late registration he goes home, as a re-entry begun now might
    // come too late.
    if (!entrant.Sees("_btnReEntry") || entrant.Books().LateUntil() - entrant.Books().now() < 10) {
        entrant.Press("_btnToLobby");
        // Expected, not asserted: googletest's fatal assertions can't be used in a function that
        // returns a value.
        EXPECT_TRUE(entrant.Until([&] { return !entrant.Table(); }));
        return false;
    }
    entrant.Press("_btnReEntry");
    entrant.Press("_goOKButton");
    EXPECT_TRUE(entrant.Until([&] { return entrant.Seat() && !entrant.Table()->mTourIsMyPlayEnd; }));
    // After a failure this ends the caller's loop, where otherwise he might be sent back into
    // play.
    return !testing::Test::HasFailure();
}

TEST_P(RandomTournament, IsPlayedToItsEnd) {
    SCOPED_TRACE(TermsOf(GetParam()));
    // The seed comes from the parameter, so the same game number gives the player the same seed in
    // every run.
    Entrant entrant(uint64_t(GetParam()) + 1);
    entrant.Enter(TermsOf(GetParam()));
    const auto is_out = [&] { return entrant.IsOut(); };
    // Only an offer to re-enter keeps the loop going. The final result, a timeout or going home
    // ends it.
    while (entrant.Play("the end", is_out, 3'600) && entrant.Shows(ui::PopupType::TournamentFinish))
        if (!EntersAgain(entrant)) break;
    if (HasFailure()) return;
    // Guards against a game that passes because screen and server were never compared.
    EXPECT_GT(entrant.referee->agreements, 0);
    // Whoever went home from the re-entry offer has no table left, and so no result to close.
    if (entrant.Table()) entrant.LeaveResult();

    // He may be out while others still play. The rest is brought to its end, because places and
    // prizes are final only then.
    if (entrant.Books().IsRunning()) entrant.Scenario("tournament it ends");
    ASSERT_TRUE(entrant.Until([&] { return entrant.Books().IsOver(); }));
    EXPECT_GT(entrant.Mine().place, 0);
    ExpectThePoolIsPaid(entrant.Books());
    entrant.GoHome();  // no chip is missing
}

// Once through all eight kinds, or a hundred times in the full run.
INSTANTIATE_TEST_SUITE_P(Kinds, RandomTournament,
                         testing::Range(0, int(std::size(kRandomKinds)) * (table::InFull() ? 100 : 1)));

// The same in a table window of the PC program. There a re-entry isn't taken.
class RandomTournamentWindow : public testing::TestWithParam<int> {};

TEST_P(RandomTournamentWindow, IsPlayedToItsEnd) {
    const std::string terms = TermsOf(GetParam());
    SCOPED_TRACE(terms);
    pc::PcSitting client("", uint64_t(GetParam()) + 1);
    // PcSitting is not an Entrant, so the settings that Entrant's constructor makes are repeated
    // here.
    client.player.habits = {.tables = 1, .wanders = false, .wants_offers = false};
    client.plays = false;
    client.referee->also_crossing = {"Change_User_Option_RES not_sitdown", "Seat_RES not_sitdown"};
    client.Scenario("tournament quick " + terms);
    if (terms.starts_with("sng")) GoToSitAndGo(client);
    ASSERT_TRUE(client.Until([&] { return client.WindowCount() == 1; }));
    client.GoToWindow(1);

    const char* const ends[] = {"_goSkip", "_goConfirmButton", "_btnToLobby", "_btnNext"};
    // Sets the player's hands and answers in one step: the random player stops in the same check
    // that finds a closing button, so it can't press that button itself.
    const auto is_out = [&] {
        const bool out = std::ranges::any_of(ends, [&](const char* button) { return client.Sees(button); });
        return client.plays = !out, out;
    };
    ASSERT_TRUE(client.PlayUntil("the end", is_out, 3'600));
    client.Wait(0.5);
    if (client.Sees("_btnNext")) client.Press("_btnNext");
    client.Press(client.Sees("_btnToLobby") ? "_btnToLobby" : "_goConfirmButton", 30);
    client.GoToLobby();
    EXPECT_TRUE(client.Until([&] { return client.WindowCount() == 0; }, 10));
    // The closed window must not open again, as it would if a second result came.
    EXPECT_FALSE(client.Until([&] { return client.WindowCount() > 0; }, 5));
    EXPECT_EQ(client.BalanceDifference(), "");
    EXPECT_GT(client.referee->agreements, 0);
}

// The short run covers the first two kinds, a sit-and-go and a tournament with several tables; the
// full one plays each kind ten times.
INSTANTIATE_TEST_SUITE_P(Kinds, RandomTournamentWindow, testing::Range(0, table::InFull() ? 80 : 2));

}  // namespace
}  // namespace tournament
