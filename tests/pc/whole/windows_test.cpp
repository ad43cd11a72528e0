// The lobby and its windows together, where things go wrong, and where windows are moved.
#include <gtest/gtest-spi.h>

#include <csignal>

#include "engine/base/log.h"
#include "sandbox/server/world.h"
#include "sandbox/table/truth.h"
#include "tests/harness/play_test.h"
#include "tests/pc/whole/sitting/pc_sitting.h"
#include "tests/table/whole/player/comparison.h"

namespace pc {
namespace {

// Two tables at which the player calls down.
class TwoWindows : public testing::Test, public PcSitting {
protected:
    // One kind of game and no offers, so that hands run on until he has cards in both windows.
    TwoWindows() : PcSitting("house quick\nfeatures off") {
        player.habits = {.tables = 2, .games = {"holdem 6"}, .calls_down = true, .wants_offers = false};
    }

    bool HasCardsIn(int window) {
        // A window that isn't there yet is asked for as table 0, like one without a table.
        const int32_t table = WindowCount() < window ? 0 : TableNumberIn(*Window(window));
        const sandbox::TableTruth truth = sandbox::TruthOf(Sandbox(), table, Player().number);
        // The order matters: without a seat, own_seat is negative and can't be looked up.
        return truth.own_seat >= 0 && !truth.over && !truth.seats.at(truth.own_seat).cards.empty();
    }
    // Four hands more than now, however many were played before. He goes home only if they come.
    void PlayOn() {
        const int hands = referee->hands + 4;
        if (PlayUntil("more hands", [&] { return referee->hands >= hands; })) GoHome();
    }
    // `stand_still` is called twice, with true before the wait and with false after it. Then each
    // table has 3 s to show what the server holds.
    void ExpectThePresentAfter(double seconds, const std::function<void(bool)>& stand_still) {
        ASSERT_TRUE(PlayUntil("cards at both", [&] { return HasCardsIn(1) && HasCardsIn(2); }));
        // What stands still shows the past, which the referee would take for errors.
        plays = referee->compares = false;
        stand_still(true);
        Wait(seconds);
        stand_still(false);
        // A table stays in the set once it was right, so the two needn't be right at the same
        // moment.
        std::set<int32_t> right;
        const auto are_right = [&] {
            for (const table::TableLook& look : referee->look())
                if (referee->compare(look.number, TruthOf(Sandbox(), look.number, Player().number)).empty())
                    right.insert(look.number);
            return right.size() == 2;
        };
        EXPECT_TRUE(Until(are_right, 3));
        plays = referee->compares = true;
        PlayOn();
    }
};

TEST_F(TwoWindows, OneIsKilledInMidHand) {
    ASSERT_TRUE(PlayUntil("cards at both", [&] { return HasCardsIn(1) && HasCardsIn(2); }));
    const int32_t table = TableNumberIn(*Window(1));
    // Held on to, since the windows' numbers shift when the first is gone.
    const auto other = Window(2);
    // Only the moves stop. The referee goes on comparing what the other window shows.
    plays = false;
    Windows().Kill(*Window(1));
    Wait(1);
    ASSERT_EQ(WindowCount(), 1);
    EXPECT_TRUE(other->Lives());

    // The seat is kept, and the lobby leads back to it.
    Do("window lobby\npress btn_DualType_Right\nwindow 2\nexpect widget _btnMenu\nwait 1");
    EXPECT_EQ(TableNumberIn(*Window(2)), table);
    // He still has his seat there, and doesn't just watch.
    EXPECT_GE(sandbox::TruthOf(Sandbox(), table, Player().number).own_seat, 0);
    plays = true;
    PlayOn();
}

TEST_F(TwoWindows, ComeBackAfterTheServersLinkWasCut) {
    ASSERT_TRUE(PlayUntil("cards at both", [&] { return HasCardsIn(1) && HasCardsIn(2); }));
    // Sets, because the windows may come back in another order.
    const std::set before{TableNumberIn(*Window(1)), TableNumberIn(*Window(2))};
    plays = referee->compares = false;
    CutLink();
    // Time for the old windows to end and for new ones to find their tables.
    Wait(20);
    ASSERT_EQ(WindowCount(), 2);
    EXPECT_EQ((std::set{TableNumberIn(*Window(1)), TableNumberIn(*Window(2))}), before);
    plays = referee->compares = true;
    PlayOn();
}

TEST_F(TwoWindows, ShowThePresentAfterAllHaveStoodStill) {
    // Four minutes without the client, while the hands at the tables go on.
    ExpectThePresentAfter(240, [this](bool stands_still) { client_stands_still = stands_still; });
}

// They hear nothing meanwhile, and then all at once. After 30 s they would give the lobby up: of the real
// clock, by which a busy machine takes far longer for the same frames.
TEST_F(TwoWindows, ShowThePresentAfterTheLobbyHasStoodStill) {
    referee->also_crossing = {"Blind_RES invalid_btn_flag"};  // an old question
    ExpectThePresentAfter(
        25, [this](bool stands_still) { stands_still ? Client().Suspend() : Client().Resume(); });
}

// Opens windows and reads their places from the desktop, in the order of the living windows, so an
// index means the same window before and after a move.
class Arranging : public harness::PcPlayTest {
protected:
    void Open(int count) {
        EnterLobby();
        Press("_btnTableList_holdem");
        // Back to the lobby each time, as the steps before have gone to the new window.
        for (int number = 1; number <= count; ++number)
            Do(fmt::format("window lobby\npress _btn_enterGroup\nwindow {}\nexpect widget _btnMenu\nwait 6",
                           number));
    }
    std::vector<RECT> Places() {
        // The windows are given time to move before they are measured.
        Wait(0.5);
        std::vector<RECT> places;
        for (const auto& window : Windows().Living())
            places.push_back(Windows().desktop.windows.at(window->handle).rect);
        return places;
    }
};

TEST_F(Arranging, AWindowAsksAndAllMove) {
    Open(3);
    const std::vector<RECT> opened = Places();
    EXPECT_LT(opened[0].Left, opened[1].Left) << "a new window hides an older one";
    EXPECT_LT(opened[1].Left, opened[2].Left) << "a new window hides an older one";

    Press("btnTile");
    const std::vector<RECT> tiled = Places();
    // Neighbours overlap by their outermost pixels.
    EXPECT_NEAR(tiled[0].Right, tiled[1].Left, 2);
    EXPECT_NEAR(tiled[1].Right, tiled[2].Left, 2);
    // The last tile must not reach beyond the part of the monitor that windows may use.
    EXPECT_LE(tiled[2].Right, Windows().desktop.monitors[0].rcWork.Right);

    // The tiles are saved before the cascade moves everything, so that the restored places can be
    // told from the present ones.
    Do("save layout 1\npress btnCascade");
    const std::vector<RECT> cascade = Places();
    // The newest lies in the corner, and the oldest of three is 80 pixels off in both directions.
    EXPECT_EQ(cascade[2].Corner(), (Point{0, 0}));
    EXPECT_EQ(cascade[0].Corner(), (Point{80, 80}));

    Do("press _btnSorting\npress _itemLayoutSettings");
    const std::vector<RECT> restored = Places();
    // Corners and heights are compared, widths are not.
    for (size_t i = 0; i < tiled.size(); ++i) {
        EXPECT_EQ(restored[i].Corner(), tiled[i].Corner());
        EXPECT_EQ(restored[i].Height(), tiled[i].Height());
    }
}

TEST_F(Arranging, ANewWindowTakesTheTileOfAClosedOne) {
    Open(2);
    Press("btnTile");
    // Read before the window closes. It is the second one's, which is still addressed and so is
    // the one that closes.
    const RECT tile = Places()[1];
    Do("close window\nexpect windows 1\nwindow lobby\npress _btn_enterGroup\nwindow 2\nexpect widget "
       "_btnMenu");
    EXPECT_EQ(Places()[1], tile);
}

using HarnessOfWindows = Arranging;

// Tests the harness itself: what goes wrong in another process must show up as a failure here.
TEST_F(HarnessOfWindows, AnErrorOrACrashInOneFailsTheTest) {
    Open(1);
    const auto window = Window(1);
    // Exactly one failure with this text is expected, and it then doesn't count against the test.
    EXPECT_NONFATAL_FAILURE(window->Ask([] { engine::LogError("over there"); }), "In a window: over there");
    EXPECT_THROW(Press("noSuchButton", 0.1), std::runtime_error);
    // This signal can't be caught, so the window has no chance to report its end. The next frame
    // has to notice.
    kill(window->process, SIGKILL);
    EXPECT_NONFATAL_FAILURE(Frame(), "has crashed");
}

}  // namespace
}  // namespace pc
