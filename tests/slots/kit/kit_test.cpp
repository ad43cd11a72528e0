/*
 * Builds small slot features from XML layouts or plain values, moves a simulated world forward and
 * checks what is shown afterwards. The link grid tests share a 5 x 3 machine; their fixture opens
 * the grid with coins, runs spins frame by frame and records which cells land. The coin tests need
 * no screen: they feed number lists through a SlotMachineInfo and read coins back. The others
 * build one part at a time, such as a pick board, small reels or a transition. Routines are
 * started first and the world is stepped afterwards, because they progress with its time.
 */
#include "engine/base/files.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/core/reel_strip_feed.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/held_symbols.h"
#include "slots/kit/link_coins.h"
#include "slots/kit/mini_reels.h"
#include "slots/kit/pick_board.h"
#include "slots/kit/respin_counter.h"
#include "slots/kit/step_map.h"
#include "slots/kit/transition.h"
#include "tests/harness/log/errors.h"

namespace slots {
namespace {

// A machine of 5 x 3 with a link grid. In the symbols of 9001, 11 is a coin and 12 is blank.
class LinkGridTest : public testing::Test, protected engine::TestScreen {
protected:
    // The layout file has to be written and its folder added before Build can find it by name. The
    // machine enters with a bet of 100, a 5 on all 15 cells and one strip for each of the five
    // columns. OnHeld appends to landed, so tests can compare the order of landing as well as the
    // cells.
    LinkGridTest() {
        harness::AllowError("GameUI");  // this machine has no bar
        engine::WriteFile(folder.Path() / "LinkGridTest.xml", R"(
            <SlotMachine>
              <ReelGroup columns="5" rows="3" symbols="9001"/>
              <LinkGrid name="grid" symbols="9001" strip="12,12,12,11,12,12,12,12,11" blank="12"/>
            </SlotMachine>)");
        engine::Layouts::AddFolder(folder.Path());
        machine = engine::Layouts::Build("LinkGridTest", canvas)->Get<SlotMachine>();
        MachineStart start;
        start.enterData.bets = {100};
        start.enterData.bet = start.betData.bet = 100;
        for (int cell = 0; cell < 15; ++cell) start.enterData.syms.push_back(5);
        for (int i = 0; i < 5; ++i) start.enterData.reels.push_back("5,6,7,8");
        machine->Initialize(start);
        world.StepFor(1);
        grid = machine->GetObject().GetBelow<LinkGrid>(true);
        grid->OnHeld.Add(machine.Get(), [this](int32 cell, Symbol&) { landed.push_back(cell); });
    }
    // Puts 11 on the given cells and 5 on the others, then opens the grid with that board. Cells
    // count row by row as 5 x row + column, so 7 is row 1, column 2. A coin must lie between 0 and
    // 14, as it indexes the board directly.
    void Open(const std::vector<int32>& coins) {
        std::vector<std::string> board(15, "5");
        for (const int32 cell : coins) board[size_t(cell)] = "11";
        grid->Open(machine->MainMachine(), board);
        world.StepFor(0.2);
    }
    // Steps the world in frames of 1/60 second until the grid's routine ends, and returns the
    // simulated seconds that took. Clearing landed first leaves only the landings of this spin in
    // it. A routine that never ends fails the test at 60 seconds instead of hanging it.
    double Spin(const LinkGrid::Landing& landing) {
        landed.clear();
        const auto spin = machine->Start(grid->Spin(landing));
        double seconds = 0;
        for (; spin.Running() && seconds < 60; seconds += 1 / 60.0) world.Step(1 / 60.0);
        EXPECT_LT(seconds, 60);
        return seconds;
    }
    ReelGroup& Group() { return *grid->GetObject().Get<ReelGroup>(); }

    // Members are destroyed in reverse order, so the folder outlives the references to the machine
    // and the grid.
    engine::TempFolder folder;
    engine::Ref<SlotMachine> machine;
    engine::Ref<LinkGrid> grid;
    std::vector<int32> landed;
};

// valueOf is set before Open because coins of the opening board take their text from it too, not
// only those that land later.
TEST_F(LinkGridTest, CoinsStayAndOnlyOpenCellsSpin) {
    grid->valueOf = [](int32 cell) { return std::to_string(cell); };
    Open({0, 7});
    EXPECT_FALSE(machine->MainReelGroup()->GetObject().Active());
    EXPECT_EQ(grid->HeldCells(), (std::vector<int32>{0, 7}));

    // Cell 11 is in column 1 (11 = 5 x 2 + 1) and cell 2 in column 2, so 11 lands first although 2
    // is listed first.
    Spin({{2, "11"}, {11, "11"}, {7, "11"}});        // one that is there already is passed over
    EXPECT_EQ(landed, (std::vector<int32>{11, 2}));  // column by column
    for (const int32 cell : {0, 2, 7, 11}) {
        EXPECT_EQ(SymbolOn(Group(), cell)->extraValue, std::to_string(cell));
        // A held coin is an object apart from the reel's own symbol and has to cover it exactly.
        const engine::Vec2 away = grid->Held(cell)->GetObject().WorldPosition() -
                                  Group().GetReel(cell)->GetMainSymbol(0)->GetObject().WorldPosition();
        EXPECT_LT(away.Length(), 0.01f);
    }
    // Nothing else ever looks like one, however often they spin, and the strips stay as they are.
    for (int i = 0; i < 30; ++i) {
        Spin({});
        EXPECT_TRUE(landed.empty());
        for (const int32 cell : grid->OpenCells()) EXPECT_EQ(SymbolOn(Group(), cell)->symbolID, "12");
    }
    // The strip in the layout has 9 symbols. After more than 30 spins a reel that kept even one
    // extra symbol from each would be far longer than 12.
    EXPECT_LE(Group().GetReel(1)->Strip().Length(), 12);

    LinkGrid::Landing rest;
    // Landing on each open cell at once fills the grid, which the next checks need.
    for (const int32 cell : grid->OpenCells()) rest[cell] = "11";
    Spin(rest);
    EXPECT_TRUE(grid->IsFull());
    Spin({});  // nothing is left to spin

    // A server that sends one more respin all the same mustn't leave the machine waiting.
    machine->Info().GetSpinResult().AddStopInfo({0, 4, 0});
    // With all 15 cells held there is no open cell to stop, yet the list must keep an entry.
    grid->SortStops(machine->Info().GetSpinResult());
    EXPECT_FALSE(machine->Info().GetSpinResult().ReelStopInfoList.empty());

    // Closing brings the main reels back, and opening again without coins must forget the 15 held
    // ones.
    grid->Close();
    EXPECT_TRUE(machine->MainReelGroup()->GetObject().ActiveInTree());
    Open({});
    EXPECT_EQ(grid->OpenCells().size(), 15u);
}

// A column without an open cell only makes the next one wait longer.
TEST_F(LinkGridTest, ColumnsStopOneAfterTheOther) {
    struct Case {
        std::vector<int32> coins;
        std::map<int32, float> stops;  // seconds, of one cell of each column
    };
    // The first column waits 1 second and each later one 0.3 after the one before. With column 1
    // full, column 2 waits 0.3 + 0.3 = 0.6. With columns 0 and 1 full, column 2 comes first and
    // waits 1 + 0.3 + 0.3 = 1.6.
    for (const Case& c : {Case{{}, {{0, 1.f}, {1, 0.3f}, {4, 0.3f}}}, Case{{1, 6, 11}, {{0, 1.f}, {2, 0.6f}}},
                          Case{{0, 5, 10, 1, 6, 11}, {{2, 1.6f}, {3, 0.3f}}}}) {
        Open(c.coins);
        grid->PrepareSpin();
        for (const auto& [cell, seconds] : c.stops) EXPECT_FLOAT_EQ(Group().GetStopInterval(cell), seconds);
        // A first stop set by hand replaces the whole wait, including the share of full columns:
        // 1.6 becomes 3, not 3.6. The next case expects the usual times again, so it must not
        // outlast the next opening and spin.
        grid->SetFirstStop(3);
        grid->PrepareSpin();
        EXPECT_FLOAT_EQ(Group().GetStopInterval(c.stops.begin()->first), 3);
    }
}

// The feed has two chunks, so cells 0 and 1 get strips of 3 and 2 symbols, and cell 2 falls back
// to the strip of the layout. The fixture's grid is replaced here so that its Open helper works on
// this one.
TEST_F(LinkGridTest, CellsCanHaveStripsOfTheirOwn) {
    engine::WriteFile(folder.Path() / "FedGrid.xml", R"(
        <LinkGrid class="ReelGroup ReelStripFeed" forcedWhenServerReelsExists="false" symbols="9001" strip="12,12,12">
          <ReelStripPresetInfo mode="Regular" symbolChunks="5,6,7; 8,7"/>
        </LinkGrid>)");
    engine::Layouts::AddFolder(folder.Path());
    grid = engine::Layouts::Build("FedGrid", machine->GetObject())->Get<LinkGrid>();
    Open({});
    EXPECT_EQ(Group().GetReel(0)->Strip().GetID(1), "6");
    EXPECT_EQ(Group().GetReel(1)->Strip().Length(), 2);
    EXPECT_EQ(Group().GetReel(2)->Strip().GetID(1), "12");
    grid->Close();

    // Now the machine's five strips of 4 symbols win over the chunks. Cell 1 gets one of them,
    // while cell 5 is past the fifth and keeps the layout's 3 symbols.
    grid->GetObject().Get<ReelStripFeed>()->forcedWhenServerReelsExists =
        true;  // five strips, for five cells
    Open({});
    EXPECT_EQ(Group().GetReel(1)->Strip().Length(), 4);
    EXPECT_EQ(Group().GetReel(5)->Strip().Length(), 3);
}

// The cells form a block of 2 x 2. All four still count as held, but one symbol stands for them at
// cell 5 (row 1, column 0) and the single coin of cell 0 is hidden.
TEST_F(LinkGridTest, SeveralCellsBecomeOne) {
    Open({0, 1, 5, 6});
    const Symbol& joined = grid->Join({0, 1, 5, 6}, "11");
    EXPECT_EQ(grid->HeldCells().size(), 4u);
    EXPECT_EQ(grid->Held(5), &joined);  // the lower left one
    EXPECT_TRUE(joined.GetObject().Active());
    EXPECT_FALSE(grid->Held(0)->GetObject().Active());
}

TEST_F(LinkGridTest, SymbolsAreHeldOnTheMachinesOwnReels) {
    HeldSymbols& wilds = machine->GetObject().AddChild("wilds").Add<HeldSymbols>();
    wilds.Hold(7, "11");
    EXPECT_EQ(SymbolOn(wilds.Group(), 7)->symbolID, "11");
    // The move takes 0.4 seconds and the world runs 0.6, so it has ended by the checks. The cell
    // left behind must show the 5 the machine entered with.
    const auto move = machine->Start(wilds.Move(7, 6, 0.4f));
    world.StepFor(0.6);
    EXPECT_FALSE(move.Running());
    EXPECT_EQ(wilds.All(), std::vector<int32>{6});
    EXPECT_EQ(SymbolOn(wilds.Group(), 7)->symbolID, "5");
    const engine::Vec2 away = wilds.On(6)->GetObject().WorldPosition() -
                              wilds.Group().GetReel(1)->GetMainSymbol(1)->GetObject().WorldPosition();
    EXPECT_LT(away.Length(), 0.01f);
    // A target of -1 is no cell: the symbol leaves and is no longer held.
    machine->Start(wilds.Move(6, -1, 0.4f));
    world.StepFor(0.6);
    EXPECT_TRUE(wilds.IsEmpty());
}

TEST_F(LinkGridTest, APlayerCanHurryIt) {
    Open({});
    const double usual = Spin({});
    // The call is scheduled before the spin and fires half a second into it, as Spin steps the
    // world. The third spin takes the usual time again, so hurrying applies to one spin only.
    machine->After(0.5, [this] { grid->Hurry(4); });
    EXPECT_LT(Spin({}), usual / 2);
    EXPECT_NEAR(Spin({}), usual, 0.2);
}

constexpr int64 kBet = 2'000;

class LinkCoinsTest : public testing::Test {
protected:
    LinkCoinsTest() {
        SlotMachine::exchangeRate = 1;
        EnterData entry;
        entry.bets = {kBet};
        entry.bet = kBet;
        info.SetData(entry);
    }
    // Replaces the extras and reads them into the same coins object, so a later Read must leave
    // nothing of an earlier one.
    const LinkCoins& Read(packets::List<int64> extras) {
        info.extras = std::move(extras);
        coins.Read(info);
        return coins;
    }

    SlotMachineInfo info{5, 3, {}, {}};
    LinkCoins coins;
};

// Items take four numbers each. 0, 3, 5, -1 puts a coin of 5 times the bet on cell 3: 5 x 2'000 =
// 10'000, shown as 10K_5.
TEST_F(LinkCoinsTest, AreReadFromTheExtras) {
    EXPECT_TRUE(Read({}).All().empty());
    EXPECT_TRUE(Read({0, 0, 0, 0, 1, 3, 5, -1}).All().empty());  // an empty item ends the list
    EXPECT_EQ(Read({0, 3, 5, -1, 1, 4, 2}).All().size(), 1u);    // as does one that was cut off
    EXPECT_EQ(coins.On(3)->coins, 5 * kBet);
    EXPECT_EQ(coins.On(3)->text, "10K_5");
    EXPECT_FALSE(coins.HasJackpot());

    Read({0, 3, 5, -1, 0, 7, 900, 1, 7, 0, 5'000, 0});
    EXPECT_EQ(coins.On(7)->text, "major");
    EXPECT_EQ(coins.Grand()->coins, 5'000);
    EXPECT_EQ(coins.On(0), nullptr);  // the grand jackpot has no cell
    EXPECT_FALSE(coins.HasRespins());
    Read({0, 3, 5, -1, 2, 7, 1, -1, 7, 0, 5'000, 0});
    EXPECT_TRUE(coins.HasRespins());
    EXPECT_EQ(coins.LandIn(2), (LinkGrid::Landing{{7, "10"}}));

    // Reading starts at this index, so the three leading values are skipped and the item after
    // them is found.
    coins.firstExtra = 3;
    EXPECT_EQ(Read({-1, -1, -1, 0, 3, 5, -1}).On(3)->coins, 5 * kBet);
}

TEST_F(LinkCoinsTest, PassingOnesShowPlausibleValues) {
    std::map<std::string, int> seen;
    for (int i = 0; i < 30'000; ++i) ++seen[coins.AnyText(kBet)];
    // The size is checked before the lookups below, because operator[] adds a missing key and
    // "grand" would make it nine. Of 30'000 draws, about 18 in 100 should be 2K_1 and 1 in 30
    // major.
    EXPECT_EQ(seen.size(), 8u);
    EXPECT_NEAR(seen["2K_1"], 5'500, 400);
    EXPECT_NEAR(seen["major"], 1'000, 200);
    EXPECT_EQ(seen["grand"], 0);
}

class KitTest : public testing::Test, protected engine::TestScreen {
protected:
    engine::TempFolder folder;
};

TEST_F(KitTest, RespinsAreRefilledOnceForEachRespin) {
    RespinCounter& respins = *engine::Layouts::Build("RespinCounter", canvas)->Get<RespinCounter>();
    respins.Open(3);
    respins.Use();
    EXPECT_EQ(TextOf("text"), "2 respins left");
    respins.Refill();
    // The second Refill changes nothing: the count goes back to the 3 it was opened with and not
    // beyond.
    respins.Refill();
    EXPECT_EQ(respins.Left(), 3);
    // Five uses of 3 respins stop at 0 rather than going negative, so the Add that follows gives
    // exactly 1.
    for (int i = 0; i < 5; ++i) respins.Use();
    EXPECT_EQ(respins.Left(), 0);
    respins.Add();
    EXPECT_EQ(TextOf("text"), "1 respin left");
}

// Three lanterns, of which two are alike. Who doesn't pick is helped, and a press ends the help.
TEST_F(KitTest, APickBoardIsPlayedToItsEnd) {
    engine::WriteFile(folder.Path() / "PickTest.xml", R"(
        <PickBoard>
          <Row><SlotPick name="items"/><SlotPick name="items"/><SlotPick name="items"/></Row>
        </PickBoard>)");
    engine::Layouts::AddFolder(folder.Path());
    PickBoard& board = *engine::Layouts::Build("PickTest", canvas)->Get<PickBoard>();
    board.Reset();
    std::vector<int32> picked;
    // A coroutine lambda reads its captures from the closure object, so turn is a named local that
    // outlives the play.
    const auto turn = [&](int32 item) -> engine::Routine {
        picked.push_back(item);
        board.Open(item, item == 1 ? "grand" : "mini");
        co_return;
    };
    const auto isComplete = [&] { return picked.size() == 3; };
    // The 10 is how many seconds a player may hesitate before the board picks for them. At 9
    // seconds nothing may be picked yet.
    const auto play = board.Start(board.Play(turn, isComplete, 10));
    world.StepFor(9);
    EXPECT_TRUE(picked.empty());
    board.Item(1).OnClick();
    world.StepFor(1);
    board.Item(1).OnClick();  // is open already
    world.StepFor(100);       // who has begun is waited for
    EXPECT_EQ(picked, std::vector<int32>{1});
    board.Item(2).OnClick();
    board.Item(0).OnClick();  // faster than the first one opens
    world.StepFor(1);
    EXPECT_EQ(picked, (std::vector<int32>{1, 2, 0}));
    EXPECT_FALSE(play.Running());
    EXPECT_EQ(board.CountOf("mini"), 2);

    board.Reset();
    picked.clear();
    // Nobody presses now: one item is picked for the player, and the rest of the 100 seconds bring
    // no second pick.
    board.Start(board.Play(turn, isComplete, 10));
    world.StepFor(100);
    EXPECT_EQ(picked.size(), 1u);
}

TEST(PickBoard, TheWinnerIsCompleteFirst) {
    const IdList all{"a", "a", "a", "b", "b", "b", "c", "c", "c", "d", "d", "d"};
    // The order is drawn anew on each call, so many rounds are tried. The search counts ids as it
    // goes and stops at the first one to appear for the third time.
    for (int i = 0; i < 500; ++i) {
        const IdList order = PickBoard::OrderFor("c", 3, all);
        std::map<std::string, int> seen;
        const auto first =
            std::find_if(order.begin(), order.end(), [&](const auto& id) { return ++seen[id] == 3; });
        ASSERT_EQ(*first, "c");
        ASSERT_TRUE(std::is_permutation(order.begin(), order.end(), all.begin()));
    }
}

TEST_F(KitTest, SmallReelsStopWhereTheyShould) {
    engine::WriteFile(folder.Path() / "MiniTest.xml", R"(
        <MiniReels class="ReelGroup" columns="2" rows="1" symbols="9001" strip="5,6,7,8" size="200 100"/>)");
    engine::Layouts::AddFolder(folder.Path());
    MiniReels& reels = *engine::Layouts::Build("MiniTest", canvas)->Get<MiniReels>();
    reels.Show({"5", "6"});
    EXPECT_EQ(reels.Shown(), (IdList{"5", "6"}));
    // The second result has 11, which is not on the strip 5,6,7,8 and must be shown all the same.
    for (const IdList& ids : {IdList{"8", "8"}, IdList{"11", "5"}}) {
        const auto spin = reels.Start(reels.Spin(ids, 1));
        world.StepFor(6);
        EXPECT_FALSE(spin.Running());
        EXPECT_EQ(reels.Shown(), ids);
    }
    // Begin and Stop are called separately here. A nudge in either direction must still end on the
    // requested symbols.
    for (const int32 nudge : {1, -1}) {
        reels.Begin();
        const auto stop = reels.Start(reels.Stop({"7", "6"}, nudge));
        world.StepFor(6);
        EXPECT_FALSE(stop.Running());
        EXPECT_EQ(reels.Shown(), (IdList{"7", "6"})) << nudge;
    }
    reels.Start(reels.Step(0.1f));
    world.StepFor(1);
    EXPECT_NE(reels.Shown(), (IdList{"7", "6"}));
}

TEST_F(KitTest, AMapTurnsByASwipeOfItsPlayer) {
    engine::WriteFile(folder.Path() / "MapTest.xml", R"(
        <StepMap size="600 300">
          <Surface name="ground" style="slot-plate"/>
          <Node name="stretches" solid="false"><Text name="steps" text="wood"/></Node>
          <Node name="stretches" solid="false"><Text name="steps" text="hill"/></Node>
        </StepMap>)");
    engine::Layouts::AddFolder(folder.Path());
    StepMap& map = *engine::Layouts::Build("MapTest", canvas)->Get<StepMap>();
    map.Open(0, true);
    world.StepFor(0.5);
    struct Case {
        engine::Vec2 way;
        bool hill;  // is seen then
    };
    // The cases build on each other. A mostly vertical drag turns nothing, -90 turns to the hill,
    // another -90 finds no further stretch, 30 is too short to turn back and 90 is enough.
    for (const Case& c : {Case{{-20, 90}, false}, Case{{-90, 20}, true}, Case{{-90, 0}, true},
                          Case{{30, 0}, true}, Case{{90, 0}, false}}) {
        Drag("ground", c.way);
        EXPECT_EQ(ShowsText("hill"), c.hill) << c.way.x;
    }
    map.Open(0, false);  // the machine is showing a walk
    Drag("ground", {-90, 0});
    EXPECT_FALSE(ShowsText("hill"));
}

// Whatever becomes of the clip, the change is made once and in time.
TEST_F(KitTest, ATransitionCommitsExactlyOnce) {
    harness::ExpectError("has no state");
    // A disturbance at 9 seconds never happens, since a case runs for 4.1 at most. The clip itself
    // commits within 0.6; with a missing clip or a hidden transition the limit of 1 second given
    // to Play has to do it, hence 1.1.
    struct Case {
        const char* clip;
        double disturbed;  // the transition is hidden then
        double latest;
    };
    for (const Case& c : {Case{"In", 9, 0.6}, Case{"No such clip", 9, 1.1}, Case{"In", 0.2, 1.1}}) {
        SCOPED_TRACE(c.clip);
        engine::Object& owner = canvas.AddChild("machine");
        Transition& transition = *engine::Layouts::Build("SlotCurtain", owner)->Get<Transition>();
        int changes = 0;
        // The counter only lends its Start and After. It sits on the owner, so hiding the
        // transition doesn't deactivate the object that runs the routine.
        owner.Add<RespinCounter>().Start(transition.Play(c.clip, 1, [&] { ++changes; }));
        owner.Get<RespinCounter>()->After(c.disturbed, [&] { transition.GetObject().SetActive(false); });
        world.StepFor(c.latest);
        EXPECT_EQ(changes, 1);
        world.StepFor(3);
        EXPECT_EQ(changes, 1);
        EXPECT_FALSE(transition.GetObject().Active());
        owner.Destroy();
    }
}

}  // namespace
}  // namespace slots
