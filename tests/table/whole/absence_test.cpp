// Four tables go on without the player. Back again he sees the present, with all that has come of it.
#include "client/game/frame_beat.h"
#include "engine/core/world.h"
#include "sandbox/server/world.h"
#include "tests/harness/play_test.h"
#include "tests/table/whole/player/comparison.h"

namespace table {
namespace {

constexpr double kUntilPresent = 3;  // seconds
constexpr double kClockError = 1.5;  // the same: the server sends whole ones, rounded up
constexpr int32 kFirstTable = 1001;

constexpr const char* kSitDown = R"(
sandbox features off
sandbox table holdem 6
sandbox tournament quick 12 seats 6 level 600 stack 100000
press _btnTakeSeat
wait 1
press _btnMenu
press Lobby
sandbox tournament quick 18 seats 6 level 600 stack 100000
press _btnTakeSeat
wait 1
repeat 2
  until enterGameButton
    try call/_actionBtns
    try _btnMenu
    try Lobby
    wait 1
  end
  press enterGameButton
  until _btnOK
    try call/_actionBtns
    try _btnEmptyState
    wait 0.5
  end
  press BuyInPopup/_btnMin
  press _btnOK
  wait 1
end)";

struct Absence {
    std::string name;
    void (*begins)(harness::Playthrough&);
    void (*ends)(harness::Playthrough&);
};
void PrintTo(const Absence& absence, std::ostream* out) { *out << absence.name; }

class AbsenceTest : public harness::PlayTest, public testing::WithParamInterface<Absence> {
protected:
    sandbox::TableTruth TruthAt(int32 number) { return sandbox::TruthOf(Sandbox(), number, Player().number); }
    bool IsDealtIn(int32 number) {
        const sandbox::TableTruth truth = TruthAt(number);
        return truth.own_seat >= 0 && !truth.seats.at(truth.own_seat).cards.empty();
    }

    // Each table is right at some moment: later, its next step may be playing. The clock of a turn always is.
    void ExpectThePresent() {
        std::map<int64, std::string> wrong;
        double clock_error = 0;
        const auto look = [&] {
            for (const Stage& screen : OpenTables()) {
                const sandbox::TableTruth truth = TruthAt(int32(screen.table->mNumber));
                const auto [table, is_new] = wrong.try_emplace(screen.gcKey);
                if (is_new || !table->second.empty()) table->second = Differences(screen, truth);
                const Want want = screen.view->Wants();
                if (want.kind == Want::Turn && truth.turn == truth.own_seat)
                    clock_error = std::max(clock_error, std::abs(want.left - truth.turn_left));
            }
            return false;
        };
        Frame();
        Until(look, kUntilPresent);
        for (const auto& [table, difference] : wrong) EXPECT_EQ(difference, "") << table;
        EXPECT_LE(clock_error, kClockError);
        EXPECT_EQ(BalanceDifference(), "");
    }
};

// Meanwhile one tournament ends, the other one moves him, and chips come that he has added during a hand.
TEST_P(AbsenceTest, EndsInThePresent) {
    EnterLobby();
    Do(kSitDown, "sit down", 240);
    const std::vector<Stage> tables = OpenTables();
    ASSERT_EQ(tables.size(), 4u);
    const int32 moving = tables[0].table->mTourIndex, moves_from = tables[0].table->mNumber;
    const int32 ring = tables[3].table->mNumber;
    for (int move = 0; move < 200 && !IsDealtIn(ring); ++move) Do("try call/_actionBtns\nwait 0.3");
    Do("try table4\npress _btnAddChip\npress _btnOK\nwait 0.5");
    EXPECT_GT(tables[3].table->GetMySeatInfo()->mChipsToCome, 0);

    GetParam().begins(*this);
    Scenario(fmt::format("tournament it ends\ntournament {} remain 4", moving));
    Wait(120);
    // Back in the middle of his turn.
    ASSERT_TRUE(Until([&] {
        const sandbox::TableTruth truth = TruthAt(ring);
        return truth.turn >= 0 && truth.turn == truth.own_seat && truth.turn_left < 9;
    }));
    GetParam().ends(*this);
    ExpectThePresent();
    EXPECT_EQ(tables[3].table->GetMySeatInfo()->mChipsToCome, 0);
    EXPECT_NE(OpenTables().at(0).table->mNumber, moves_from);
    Shot(GetParam().name);

    // The result is told once.
    for (int move = 0; move < 60 && OpenTables().size() == 4; ++move)
        Do("try call/_actionBtns\ntry table2\nwait 0.5\ntry _goConfirmButton");
    Wait(3);
    EXPECT_FALSE(Sees("_goConfirmButton"));
    EXPECT_EQ(OpenTables().size(), 3u);
}

// The server sends hands already, and there is no table yet that could ask for the present.
TEST_P(AbsenceTest, BeginsAsATableOpens) {
    EnterLobby();
    Do("sandbox features off\npress enterGameButton");
    ASSERT_TRUE(Until([&] { return TruthAt(kFirstTable).is_watched; }));
    ASSERT_TRUE(OpenTables().empty());
    GetParam().begins(*this);
    Wait(120);
    GetParam().ends(*this);
    ExpectThePresent();
    EXPECT_EQ(OpenTables().size(), 1u);
}

// A pause isn't stepped. What the program itself has worked, as on building a table, is none.
TEST(StandingStill, IsNoWork) {
    const struct {
        double seconds, worked, stepped;
    } cases[] = {{1.9, 0, 1.9}, {60, 0.1, 1 / 60.0}, {5, 4, 5}};
    for (const auto& one : cases) {
        engine::World world;
        client::StepAfter(one.seconds, one.worked, world, 0);
        EXPECT_NEAR(world.clock.RealTime(), one.stepped, 1e-9);
    }
}

TEST(StandingStill, DoesNotEndAPause) {
    engine::World world;
    world.Suspend();
    client::StepAfter(60, 0, world, 0);
    EXPECT_TRUE(world.Suspended());
}

const Absence kAbsences[] = {
    {"InTheBackground", [](harness::Playthrough& play) { play.Client().Suspend(); },
     [](harness::Playthrough& play) { play.Client().Resume(); }},
    {"StandingStill", [](harness::Playthrough& play) { play.client_stands_still = true; },
     [](harness::Playthrough& play) { play.client_stands_still = false; }},
};
INSTANTIATE_TEST_SUITE_P(Each, AbsenceTest, testing::ValuesIn(kAbsences), testing::PrintToStringParamName());

}  // namespace
}  // namespace table
