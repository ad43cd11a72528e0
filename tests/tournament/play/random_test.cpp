#include "tests/tournament/play/entrant.h"

namespace tournament {
namespace {

const char* const kKinds[] = {"sng 6",
                              "12 seats 6 level 20 late 0 stack 1500",
                              "9 rebuy addon double level 20 late 2 stack 1000",
                              "27 bounty level 15 late 0 stack 1000",
                              "sng 2",
                              "10 omaha chips seats 6 level 20 late 0 stack 1000",
                              "8 reentry bounty level 30 late 3 stack 500",
                              "9 satellite level 20 late 0 stack 1000"};

class RandomTournament : public testing::TestWithParam<int> {};

TEST_P(RandomTournament, IsPlayedToItsEnd) {
    Entrant entrant(uint64_t(GetParam()) + 1);
    entrant.Enter(kKinds[size_t(GetParam()) % std::size(kKinds)]);
    while (entrant.Play(
               "the end", [&] { return entrant.IsOut(); }, 3'600) &&
           entrant.Shows(ui::PopupType::TournamentFinish)) {
        entrant.Wait(0.5);
        if (entrant.Sees("_btnNext")) entrant.Press("_btnNext");
        entrant.Wait(0.5);
        if (entrant.Shows(ui::PopupType::TournamentResult)) break;  // registration has closed meanwhile
        if (!entrant.Sees("_btnReEntry") || entrant.Books().LateUntil() - entrant.Books().now() < 10) {
            entrant.Press("_btnToLobby");
            EXPECT_TRUE(entrant.Until([&] { return !entrant.Table(); }));
            return;
        }
        entrant.Press("_btnReEntry");
        entrant.Press("_goOKButton");
        ASSERT_TRUE(entrant.Until([&] { return entrant.Seat() && !entrant.Table()->mTourIsMyPlayEnd; }));
    }
    if (HasFailure()) return;
    EXPECT_GT(entrant.referee->agreements, 0);
    entrant.LeaveResult();

    if (entrant.Books().IsRunning()) entrant.Scenario("tournament it ends");
    ASSERT_TRUE(entrant.Until([&] { return entrant.Books().IsOver(); }));
    EXPECT_GT(entrant.Mine().place, 0);
    entrant.GoHome();  // no chip is missing
}

// TOURNAMENTS=100 asks for more.
INSTANTIATE_TEST_SUITE_P(Kinds, RandomTournament,
                         testing::Range(0, table::NumberFromEnvironment("TOURNAMENTS", std::size(kKinds))));

}  // namespace
}  // namespace tournament
