// The lists' rules that need no screen.
#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "lobby/model/group_tables.h"
#include "lobby/model/one_feed.h"
#include "lobby/model/windowed_list.h"
#include "net/packets/lobby/shared/rankings.h"
#include "net/session/join_request.h"

namespace lobby {
namespace {

using app::Game;

// Checks the lobby's list rules on plain data: what a tag filter lets through, how names and races
// mark a group, how tables are ordered, which rows a long list asks for and which list a shared
// feed serves. GroupOf builds the groups for the first three. In WindowedListTest the fixture
// plays the server: the list's requests land in asked, Push delivers rows and Wait moves the
// clock. Asked empties the record as it reads it, so an expectation sees what was requested since
// the previous reading.
Group GroupOf(Game game, int seats, int option = 1) {
    Group group;
    group.si_no = game;
    group.max_seat = seats;
    group.game_option_No = option;
    return group;
}

// The same tag stands for other table sizes in other games: tag 1 takes six seats but not four in
// HO_NORMAL, yet it takes four in HO_AOF_SECOND. An empty tag list lets the group through.
TEST(Groups, TagsMeanOtherSizesAtAllInOrFold) {
    const struct {
        Game game;
        int seats;
        std::vector<int32_t> tags;
        bool passes;
    } cases[] = {{Game::HO_NORMAL, 3, {}, true},      {Game::HO_NORMAL, 6, {1}, true},
                 {Game::HO_NORMAL, 4, {1}, false},    {Game::OM_SECOND, 9, {1, 2}, true},
                 {Game::HO_AOF_SECOND, 4, {1}, true}, {Game::HO_AOF, 9, {2}, false},
                 {Game::HO_AOF, 2, {0}, true},        {Game::HO_NORMAL, 0, {7}, false}};
    // The pointer difference is the row's index, which names the failing case.
    for (const auto& one : cases)
        EXPECT_EQ(PassesTags(GroupOf(one.game, one.seats), one.tags), one.passes) << &one - cases;
}

TEST(Groups, TheirNamesRecommendThemAndMarkTheFreeChannel) {
    // With the prefix and a further underscore, the part between them is the title, so
    // "Recommend_NLH_old" gives "NLH". The bare prefix still recommends and stays as the title.
    // Underscores in other names cut nothing off.
    for (const auto& [name, text, recommended] : {std::tuple{"Recommend_NLH_old", "NLH", true},
                                                  {"Recommend", "Recommend", true},
                                                  {"Low_Stakes", "Low_Stakes", false}}) {
        EXPECT_EQ(TitleOf(name).text, text);
        EXPECT_EQ(TitleOf(name).recommended, recommended) << name;
    }
    // The name alone does not decide: the same name gives 1 with two seats and 0 with six.
    for (const int seats : {2, 6}) {
        Group group = GroupOf(Game::HO_SECOND, seats);
        group.group_name = "자유 채널";
        EXPECT_EQ(int(session::JoinRequestOf(group)._poker_chip_free_channel_type), seats == 2);
    }
}

TEST(Groups, TheFirstRaceThatDecidesGivesTheMark) {
    // Race 0 keeps its defaults and decides nothing, so the search goes on. Race 1 matches option
    // 170 as a whole entry, past the unreadable "x", and gives 4. Option 7 is not in that list, so
    // race 2 decides by seats: 2 for six seats, and no mark, 0, for two.
    RakeRaces races(3);
    races[1].channel_id_list = "17,x,170";
    races[1].channel_type = packets::_e_ranking_channel_type(4);
    races[2].channel_type = packets::_e_ranking_channel_type(2);
    EXPECT_EQ(GetIconIndex(races, GroupOf(Game::HO_NORMAL, 2, 170)), 4);
    EXPECT_EQ(GetIconIndex(races, GroupOf(Game::HO_NORMAL, 6, 7)), 2);
    EXPECT_EQ(GetIconIndex(races, GroupOf(Game::HO_NORMAL, 2, 7)), 0);
}

// As "players", with a star at the expanded one.
std::string DefaultOrder(std::vector<int> players) {
    TableInfos infos;
    for (const int count : players) infos.emplace_back().remain_players = count;
    std::string order;
    for (const TableData& table : SortDefaultList(MakeTableDatas(infos, 1), 6))
        order += std::to_string(table.remain_players) + (table.isExpand ? "*" : "");
    return order;
}

TEST(GroupTables, TheFullestOpenTableComesFirst) {
    // Six players fill a table. Five of six is the fullest with a free seat, then come 3 and 0,
    // and the full table goes last.
    EXPECT_EQ(DefaultOrder({3, 6, 5, 0}), "5*306");
    // With nobody at the open tables, the full one stays ahead of the empty ones and is the one
    // expanded.
    EXPECT_EQ(DefaultOrder({6, 0, 0}), "6*00");
    EXPECT_EQ(DefaultOrder({6, 6}), "6*6");
    EXPECT_EQ(DefaultOrder({}), "");
}

class WindowedListTest : public testing::Test {
protected:
    struct Owner : engine::Component {};
    using Windows = std::vector<std::pair<int, int>>;

    // Answers as the server would, with rows cut off at the total. A row's value is its own index,
    // so At(3) has to give 3. The end passed to Take stays start + 40 even where fewer rows exist.
    void Push(int start, int total) {
        std::vector<int> rows;
        for (int i = start; i < std::min(start + 40, total); ++i) rows.push_back(i);
        list.Take(start, start + 40, total, rows);
    }
    // Ten additions of 0.1 stay just below 1, so Wait(1) makes eleven steps. Waits are therefore
    // chosen well away from the limits they test.
    void Wait(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.1) world.Step(0.1);
    }
    Windows Asked() { return std::exchange(asked, {}); }

    // The order of these members matters: the list hangs on an object of the world and its
    // callback writes into asked, so both must be built before it and destroyed after it.
    engine::World world;
    Windows asked;
    WindowedList<int> list{world.ServiceRoot().AddChild("list").Add<Owner>(),
                           {.size = 40, .step = 10, .rest = 0.5},
                           [this](int start, int end) { asked.emplace_back(start, end); }};
};

TEST_F(WindowedListTest, FollowsThePlayerWithOneRequestAtATime) {
    list.Open();
    Push(0, 100);
    Wait(1);
    list.Follow(29);
    EXPECT_EQ(Asked(), (Windows{{0, 40}}));
    // Row 30 is ten rows from the end of 0 to 40, so the window moves on by one step to 10 to 50.
    // Row 31 asks for nothing more while that request is open, and five seconds without an answer
    // do not repeat it.
    list.Follow(30);
    list.Follow(31);
    Wait(5);
    EXPECT_EQ(Asked(), (Windows{{10, 50}}));

    // The player reaches the end while it rests, and then stands still.
    Push(10, 100);
    // Row 49 is noted during the rest of 0.5 seconds, and the request follows by itself
    // afterwards, without another Follow.
    list.Follow(49);
    EXPECT_EQ(Asked(), Windows{});
    Wait(1);
    EXPECT_EQ(Asked(), (Windows{{20, 60}}));

    Push(20, 100);
    Wait(1);
    list.Follow(2);
    EXPECT_EQ(Asked(), (Windows{{0, 40}})) << "a long way back is one jump";
    list.Follow(2);
    Wait(11);
    EXPECT_EQ(Asked(), (Windows{{0, 40}})) << "a lost window is asked for again";
    // Closing must also drop the request that is still open, or the wait would bring it up again.
    list.Follow(2);
    list.Close();
    Wait(30);
    EXPECT_EQ(Asked(), Windows{});
}

TEST_F(WindowedListTest, ATallListComesToRest) {
    list.Open();
    std::vector<int> starts;
    // A view of rows 17 to 32 touches both edges. Row 30 moves the window from 0 to 10, and there
    // row 17 must not pull it back, or the two windows would alternate without end. The limit of
    // six rounds stops the loop if they do.
    for (Windows asked = Asked(); !asked.empty() && starts.size() < 6; asked = Asked()) {
        starts.push_back(asked.back().first);
        Push(starts.back(), 100);
        for (int row = 17; row <= 32; ++row) list.Follow(row);
        Wait(1);
    }
    EXPECT_EQ(starts, (std::vector{0, 10}));
    list.Follow(16);
    EXPECT_EQ(Asked(), (Windows{{0, 40}})) << "the player may still turn round";
}

TEST_F(WindowedListTest, KeepsEarlierRowsUpToTheTotal) {
    list.Open();
    Push(0, 100);
    // Rows 40 to 59 never arrived. Count gives the total all the same, and At returns null in the
    // gap.
    Push(60, 100);
    EXPECT_EQ(list.Count(), 100);
    EXPECT_EQ(list.At(50), nullptr);
    // A smaller total cuts the list to 39 rows, while row 3 from the first answer is kept although
    // this one starts at 10.
    Push(10, 39);
    EXPECT_EQ(list.Count(), 39);
    EXPECT_EQ(*list.At(3), 3);

    Wait(1);
    Asked();
    list.Follow(38);
    list.Follow(0);
    EXPECT_EQ(Asked(), Windows{}) << "all of it fits into one window";
    // Opening again forgets the rows and starts from the first window.
    list.Open();
    EXPECT_EQ(list.Count(), 0);
    EXPECT_EQ(Asked(), (Windows{{0, 40}}));
}

TEST(OneFeed, ItServesTheListOnTopAndThenTheOneBelow) {
    struct Page : engine::Tracked {
    } below, top;
    std::string asked;
    // The returned callback holds asked by reference and what by value, since the feed calls it
    // after ask has returned.
    const auto ask = [&](const char* what) { return [&asked, what] { asked += what; }; };
    OneFeed feed;
    feed.Start(&below, ask("a"));
    feed.Start(&top, ask("b"));
    // The covered list's new callback replaces "a" without being called. It runs once the top list
    // ends, which is why "c" follows "abb".
    feed.Start(&below, ask("c"));  // covered: not now
    EXPECT_FALSE(feed.Serves(&below));
    feed.AskAgain();  // after a lost link
    EXPECT_EQ(asked, "abb");
    EXPECT_FALSE(feed.End(&top));
    EXPECT_EQ(asked, "abbc");
    EXPECT_TRUE(feed.Serves(&below));

    // A page that is swiped away ends after the next one has begun.
    feed.Start(&top, ask("d"));
    // End returns true just when the last list goes. Here top is still served, and ending a list
    // twice changes nothing.
    EXPECT_FALSE(feed.End(&below));
    EXPECT_FALSE(feed.End(&below));
    EXPECT_EQ(asked, "abbcd");
    EXPECT_TRUE(feed.End(&top));
    EXPECT_FALSE(feed.End(&top));
}

}  // namespace
}  // namespace lobby
