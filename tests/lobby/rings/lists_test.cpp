// The phone's ring lists in the real client, against a sandbox that is late, says things twice, or fails.
#include "net/packets/lobby/ring/lists.h"
#include "app/signal_manager.h"
#include "engine/content/terms.h"
#include "engine/ui/driver.h"
#include "engine/ui/layout.h"
#include "lobby/lists/hosts/multi_table_popup.h"
#include "lobby/lists/rings/badge_button.h"
#include "lobby/lists/rings/mini_table_view.h"
#include "lobby/lists/rings/ring_game_list_page.h"
#include "lobby/model/table_entry.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/session/send.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/ring_lists.h"
#include "table/model/table_info_manager.h"
#include "tests/harness/play_test.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

using namespace packets;
using app::Game;
using State = RingPage::State;

class RingListsTest : public harness::PlayTest {
protected:
    void SetUp() override { EnterLobby(); }

    // Climbs from a named widget to the nearest T above it. The result is not checked, so the
    // widget has to be on the screen.
    template <class T>
    T& Above(const char* name) {
        return *Screen().Find(name).GetAbove<T>();
    }
    RingGameListPage& Page() { return Above<RingGameListPage>("_loopListView"); }
    const std::vector<TableData>& Tables() {
        return Above<Container_TableListView>("_btn_randEnter").Tables();
    }
    bool Becomes(State state, double seconds = 5) {
        // Sees comes first on purpose: while no page is up, Page() would have nothing to climb
        // from.
        return Until([&] { return Sees("_loopListView") && Page().GetState() == state; }, seconds);
    }
    void Open(const std::string& tile = "holdem") {
        Press("tile_" + tile);
        // A failed ASSERT leaves only this helper and not the test that called it, so later
        // failures in the same test may be mere consequences.
        ASSERT_TRUE(Becomes(State::Shown));
        Wait(1);
    }
    // The table sizes among the groups on the page, which is how the tests read what the tags let
    // through.
    std::set<int> Sizes() {
        std::set<int> sizes;
        for (const Group& group : Page().Groups()) sizes.insert(group.max_seat);
        return sizes;
    }
    // The first group, at the top of the list.
    void PressFirst(const std::string& button) {
        Screen().Find("_loopListView").Get<engine::ListView>()->ResetToTop();
        // The jump to the top needs a frame to take effect before a row can be pressed by name.
        Frame();
        Press("Item_RingGameList_NLHTable0/" + button);
    }
    void ShowTablesOf(const Group& group) {
        Page().GetObject().GetBelow<SubPopup_TableListView>(true)->ShowPopup(group, 0);
    }
    // Somebody leaves the first table of that group.
    void HousePlayerLeaves(const Group& group) {
        sandbox::PokerTable& table = *sandbox::TablesOf(Sandbox(), group.game_option_No).front();
        // Picks a player of the house, so the test's own player is never the one to leave. Such a
        // player must be seated, as the result is used unchecked.
        table.StandUp(*std::ranges::find_if(table.ring().seats, &sandbox::Seat::house));
    }
    bool SeesPushes() {
        // Copied, because the push replaces the groups on the page. A count lower by exactly one
        // means that the push for this departure arrived.
        const Group before = Page().Groups().back();
        HousePlayerLeaves(before);
        return Until([&] { return Page().Groups().back().group_user_cnt == before.group_user_cnt - 1; }, 2);
    }
    List<int32> OpenTables() { return table::TableInfoManager::Instance()->GetTableNumberList(); }
};

TEST_F(RingListsTest, EveryTileOpensItsGameInBothCurrencies) {
    const std::tuple<const char*, Game, Game> tiles[] = {{"holdem", Game::HO_NORMAL, Game::HO_SECOND},
                                                         {"omaha", Game::OM_NORMAL, Game::OM_SECOND},
                                                         {"aof", Game::HO_AOF, Game::HO_AOF_SECOND}};
    for (const auto& [tile, coins, chips] : tiles) {
        Open(tile);
        for (const Game game : {coins, chips}) {
            // A tile opens in coins and the toggle leads to chips. The round before ended in chips
            // for its own game, which must not carry over to the next tile.
            if (game == chips) Press("_toggle_PokerChipType");
            ASSERT_TRUE(Becomes(State::Shown)) << int(game);
            EXPECT_GE(Page().Groups().size(), 10u);
            for (const Group& group : Page().Groups()) {
                EXPECT_EQ(group.si_no, game);
                // No table stands empty, so a group has at least as many players as tables.
                EXPECT_GE(group.group_user_cnt, group.group_table_cnt);
                EXPECT_GT(group.group_table_cnt, 0);
            }
            Wait(0.2);
            EXPECT_TRUE(Sees("obj_Recommend")) << int(game);
        }
        Press("btn_Close");
        Wait(1);
    }
}

TEST_F(RingListsTest, TagsAddUpAndFallBackToAll) {
    Open();
    // Tags 0, 1 and 2 stand for tables of 2, 6 and 9 seats. From All, tag 2 leaves {9}, tag 0 adds
    // 2, tag 2 again takes 9 away, and tag 0 again would leave nothing, so the page falls back to
    // all sizes.
    const std::pair<const char*, std::set<int>> steps[] = {
        {"_item_tag_All", {2, 6, 9}}, {"item_tag_2", {9}}, {"item_tag_0", {2, 9}},      {"item_tag_2", {2}},
        {"item_tag_0", {2, 6, 9}},    {"item_tag_1", {6}}, {"_item_tag_All", {2, 6, 9}}};
    for (const auto& [tag, sizes] : steps) {
        Press(tag);
        EXPECT_EQ(Sizes(), sizes) << tag;
        // The tag for all has to be lit exactly when the three sizes are shown, the fallback
        // included.
        EXPECT_EQ(Screen().Find("_item_tag_All").Get<ui::Item_tag>()->IsOn(), sizes.size() == 3) << tag;
    }
}

TEST_F(RingListsTest, ALinkChoosesCurrencyAndTagAndTheCurrencyIsRemembered) {
    // This link asks for chips and the tag of 9 seats, and both have to be in force as soon as the
    // list appears.
    ui::ShowMultiTablePopup(1, 8, 0, true, "9");
    ASSERT_TRUE(Becomes(State::Shown));
    EXPECT_EQ(Page().GetSi_No(), Game::OM_SECOND);
    EXPECT_EQ(Sizes(), std::set{9});
    Press("btn_Close");
    Wait(1);

    // This one asks for neither, so the chips seen below are what the client remembered from the
    // first link.
    ui::ShowMultiTablePopup(1, 1, 0, false, "");
    ASSERT_TRUE(Becomes(State::Shown));
    EXPECT_EQ(Page().GetSi_No(), Game::OM_SECOND);
    EXPECT_TRUE(Screen().Find("_toggle_PokerChipType").Get<engine::Toggle>()->On());
}

TEST_F(RingListsTest, PushesGoOnAfterASwipeAndAfterALostLink) {
    Open();
    Press("tab_omaha");
    Wait(2);
    // The server keeps the list it was asked for last. If the old page sent its end after the new
    // page's start, the new list would stop and this departure would go unseen.
    EXPECT_TRUE(SeesPushes()) << "the page that was left must not end the new page's list";

    CutLink();
    // Waits for the notice to come and to go again, so that the client is connected and the page
    // can be used.
    Do("expect text @reconnect_done\nexpect no text @reconnect_done", "script", 30);
    EXPECT_TRUE(SeesPushes());
}

TEST_F(RingListsTest, ALateListOfTheOtherCurrencyIsNeverShown) {
    Open();
    // In each round one kind of answer is held back for 3 seconds. The player goes to coins and
    // half a second later back to chips, so the answer for coins arrives when chips are on the
    // screen.
    for (const char* late : {"RingGame_Group_Info_Start", "RingGame_Group_Change_INFO",
                             "RingGame_Jackpot_Prize_Info", "GENERAL_Ranking_Simple_List"}) {
        SCOPED_TRACE(late);
        Press("_toggle_PokerChipType");
        ASSERT_TRUE(Becomes(State::Shown));
        Scenario(std::string("reply ") + late + " late 3");
        Press("_toggle_CoinType");
        Wait(0.5);
        Screen().Find("_toggle_PokerChipType").Get<engine::Toggle>()->Set(true);
        // Expected to run out its full 8 seconds, well past the delay. Any of three things would
        // be a stale answer: an empty page, a banner, or groups of the other currency.
        EXPECT_FALSE(Until(
            [&] {
                const auto& groups = Page().Groups();
                return Page().GetState() == State::Empty || Sees("_rakeRaceBanner") ||
                       (!groups.empty() && groups.front().si_no != Game::HO_SECOND);
            },
            8));
        EXPECT_EQ(Page().GetState(), State::Shown);
        // Back to coins, from where the next round starts.
        Press("_toggle_CoinType");
        ASSERT_TRUE(Becomes(State::Shown));
    }
}

TEST_F(RingListsTest, SaysWhenItIsEmptyOrSilentAndDoesNotWaitForTheBanners) {
    // The banners never come, yet Open demands a filled list, so the page may not hold its rows
    // back for them.
    Scenario("reply GENERAL_Ranking_Simple_List never");
    Open();

    // A push without any groups is still an answer: the page has to say that there are none, which
    // differs from the failure reported below when nothing comes at all.
    Player().Send(P_RingGame_Group_Change_INFO());
    ASSERT_TRUE(Becomes(State::Empty));
    EXPECT_TRUE(Screen().ShowsText(engine::Terms::Text("no_activate_table")));

    Scenario("reply RingGame_Group_Change_INFO always never");
    Press("_toggle_PokerChipType");
    ASSERT_TRUE(Becomes(State::Failed, 13));
    Scenario("reply RingGame_Group_Change_INFO normal");
    Press("btn_retry");
    EXPECT_TRUE(Becomes(State::Shown));
}

TEST_F(RingListsTest, AGroupNeverShowsTheTablesOfTheOneBefore) {
    Open();
    const Group first = Page().Groups()[1], second = Page().Groups()[4];
    // The answer for the first group, built here so that it can be sent once more without being
    // asked for.
    P_PC_Ver_RingGame_Table_Info_RES of_first;
    for (const auto* table : sandbox::TablesOf(Sandbox(), first.game_option_No))
        of_first.datas.push_back(sandbox::InfoOf(*table));
    // Looks up in the sandbox which option the first table on the sheet belongs to. An empty sheet
    // does not count, as it is right to show nothing while waiting.
    const auto shows_other = [&] {
        return !Tables().empty() && Sandbox().tables.All().at(Tables()[0].table_no).option._gameOptionNo !=
                                        uint32(second.game_option_No);
    };

    // The first group's answer is held for 2 seconds and the second group is asked for after half
    // a second, so the answers come in the wrong order. The sheet has to keep to the group asked
    // for last.
    Scenario("reply PC_Ver_RingGame_Table_Info late 2");
    ShowTablesOf(first);
    Wait(0.5);
    ShowTablesOf(second);
    EXPECT_FALSE(Until(shows_other, 4));
    EXPECT_EQ(int(Tables().size()), second.group_table_cnt);

    // Nobody is waiting for an answer now, and the sheet must still not take it.
    Player().Send(of_first);  // once more
    EXPECT_FALSE(Until(shows_other, 1));
}

TEST_F(RingListsTest, RefusedTablesSaySoAndComeAtTheNextTry) {
    Open();
    // Without "always" the refusal holds for a single answer, so btn_retry below succeeds although
    // the sandbox is never set back to normal.
    Scenario("reply PC_Ver_RingGame_Table_Info code -1");
    PressFirst("btn_tables");
    Do("expect text @ringlist_failed\npress btn_single\npress btn_retry\nexpect widget text_curStack");
    EXPECT_FALSE(Sees("_btn_enter")) << "for coins the server chooses the table";
}

TEST_F(RingListsTest, TheSheetOfTablesFollowsTheWindow) {
    Open();
    for (const float height : {1280.f, 1000.f, 1400.f}) {
        engine::World::Get().SetScreenSize({720, height});
        Wait(0.5);
        // In the first round the sheet has not been opened yet. In the later ones it is still up
        // from the round before, and the change of height must not have closed it.
        EXPECT_EQ(Sees("_btn_randEnter"), height != 1280) << height;
        ShowTablesOf(Page().Groups()[1]);
        Wait(0.5);
        EXPECT_TRUE(Sees("_btn_randEnter")) << height;
    }
}

TEST_F(RingListsTest, AJackpotElsewhereLeavesTheSheetOfTablesOpen) {
    Open();
    ShowTablesOf(Page().Groups()[1]);
    Wait(0.5);
    // Refreshes the page as news of a jackpot would. The sheet lies above that page and has to
    // survive it.
    ui::PopupManager::Instance()->Find<MultiTablePopup>()->UpdateCurrentPage();
    Wait(1.5);
    EXPECT_TRUE(Sees("_btn_randEnter"));
    EXPECT_EQ(Page().GetState(), State::Shown);
}

TEST_F(RingListsTest, SortsUnfoldsAndJoinsThatVeryTable) {
    Open();
    Press("_toggle_PokerChipType");
    ASSERT_TRUE(Becomes(State::Shown));
    ShowTablesOf(Page().Groups()[1]);
    // One table is unfolded at first and shows its players' stacks. Sorting folds it, which is why
    // the stacks must be gone.
    Do("expect widget text_curStack\npress toggle_tableNo\nexpect no widget text_curStack");
    // The toggle sorts by table number from the highest down.
    EXPECT_TRUE(std::ranges::is_sorted(Tables(), std::greater(), &TableData::table_no));
    Press("expItem_TableList0/_btn_open");
    // Unfolding the second table folds the first, so a single one stays open.
    Press("expItem_TableList1/_btn_open");
    EXPECT_EQ(std::ranges::count(Tables(), true, &TableData::isExpand), 1);
    Wait(0.5);
    // Copied before joining, since the sheet and its tables may be gone by the time the number is
    // compared.
    const TableData chosen = Tables()[1];
    EXPECT_EQ(int(Screen().Find("miniTableView").GetAllBelow<MiniTablePlayer>().size()),
              chosen.remain_players);

    Press("_btn_enter");
    ASSERT_TRUE(Until([&] { return !OpenTables().empty(); }, 10));
    EXPECT_EQ(OpenTables(), List<int32>{chosen.table_no});
}

TEST_F(RingListsTest, OpensAsManyTablesAsThereArePlaces) {
    Open();
    const Group group = Page().Groups().front();
    PressFirst("obj_btn_SelectEnter");
    for (int i = 0; i < 3; ++i) Press("_btn_plus");
    // Three presses reach the limit and switch the button off. One step back leaves three tables,
    // the number expected below.
    EXPECT_FALSE(Screen().Find("_btn_plus").Get<engine::Button>()->Interactable());
    Press("_btn_minus");
    const auto confirm = Screen().Find("_btn_confirm").Get<engine::Button>();
    confirm->Click();
    // The second click on the same button must not start the joining again, or more than three
    // tables would open.
    confirm->Click();
    Wait(30);
    ASSERT_EQ(OpenTables().size(), 3u);
    for (const int32 number : OpenTables())
        EXPECT_EQ(int(Sandbox().tables.All().at(number).option._gameOptionNo), group.game_option_No);
}

TEST_F(RingListsTest, AStrayAnswerToAJoinNeitherOpensNorClosesATable) {
    Open();
    const Group group = Page().Groups()[0], other = Page().Groups()[1];
    // Makes the server's reply to a join request by hand, so that a test decides when it arrives,
    // how often, and for which group.
    const auto answer_for = [&](const Group& one) {
        P_RingGame_GS_Info_RES reply;
        reply.gameOptinNo = one.game_option_No;
        reply.table_no = sandbox::TablesOf(Sandbox(), one.game_option_No).front()->number();
        reply.relay_client_key = 1;
        reply.ip = "127.0.0.1";
        reply.port = 1;
        return reply;
    };
    // Silences the sandbox, so that the only replies are those sent below.
    Scenario("reply RingGame_GS_Info never");
    PressFirst("obj_btn_SelectEnter");
    Press("_btn_confirm");
    Wait(1);
    // First a reply for a group nobody asked to join, then the right one, then its duplicate. The
    // first must open nothing, and the duplicate must neither open a second table nor close the
    // one just opened.
    for (const Group& one : {other, group, group}) Player().Send(answer_for(one));
    Wait(5);
    // The same reply once more, 5 seconds later, when the join is long finished.
    Player().Send(answer_for(group));
    Wait(5);
    EXPECT_EQ(OpenTables(), List<int32>{answer_for(group).table_no});
}

TEST_F(RingListsTest, ALateAnswerToAJoinDoesNotTakeThePlaceOfAChosenTable) {
    Open();
    const Group group = Page().Groups()[0];
    const auto chosen = sandbox::InfoOf(*sandbox::TablesOf(Sandbox(), Page().Groups()[1].game_option_No)[0]);
    // Both kinds of join are delayed by 3 seconds. The group is asked for at 0 and the table at 2,
    // so the group's answer arrives at 3, while the chosen table is still awaited until 5. It must
    // not be taken for the answer to the second request.
    Scenario("reply RingGame_GS_Info late 3");
    Scenario("reply GS_Info late 3");
    EnterGroup(group);
    Wait(2);
    EnterTable({.game = chosen.si_no, .game_server = chosen.gs_no, .table = chosen.table_no});
    Wait(10);
    EXPECT_EQ(OpenTables().size(), 2u);
    // The chosen table has to be among the two, and once; a total of two alone would not show
    // that.
    EXPECT_EQ(std::ranges::count(OpenTables(), chosen.table_no), 1);
}

// Keeps the last push of tables, and of the players at one.
struct TableWatcher : engine::Tracked {
    // Copies the list out of the bag, so a test can read it long after the signal. A later push
    // overwrites it.
    void OnTables(const studio::QNVariant& bag) { tables = *bag.GetObject<decltype(tables)>("list"); }
    void OnPlayers(const studio::QNVariant& bag) {
        players = *bag.GetObject<decltype(players)>("change_Info");
    }

    P_RingGame_Table_Change_INFO tables;
    P_RingGame_Table_detail_Change_INFO players;
};

TEST_F(RingListsTest, TablesAndTheirPlayersArePushedUntilTheEnd) {
    TableWatcher seen;
    const auto signals = app::SignalManager::Instance();
    signals->AddListener(app::ESignal::UpdateTableListInfo, &seen, &TableWatcher::OnTables);
    signals->AddListener(app::ESignal::UpdateTableUserInfo, &seen, &TableWatcher::OnPlayers);
    const Group group = sandbox::GroupsOf(Sandbox(), Game::HO_SECOND)[1];
    const sandbox::PokerTable& table = *sandbox::TablesOf(Sandbox(), group.game_option_No).front();
    const size_t seated = sandbox::PlayersAt(table).size();
    // Gives a push time to arrive, then compares two independent sources: the list of players at
    // the table, and the count in that table's row of the list.
    const auto expect_players = [&](size_t count) {
        Wait(1.5);
        EXPECT_EQ(seen.players.list.size(), count);
        const auto row =
            std::ranges::find(seen.tables.add_list, table.number(), &_s_table_view_data::table_no);
        ASSERT_NE(row, seen.tables.add_list.end());
        EXPECT_EQ(row->cur_user_cnt, count);
    };

    P_RingGame_Table_Info_Start_REQ tables;
    tables.e_idx = 40;
    tables.si_no = group.si_no;
    session::Send(tables);
    P_RingGame_Table_detail_Info_Start_REQ players;
    players.table_no = table.number();
    session::Send(players);
    expect_players(seated);
    HousePlayerLeaves(group);
    expect_players(seated - 1);
    // After both ends another player leaves. The watcher has to stay at seated - 1, while the
    // table itself is already at seated - 2.
    session::Send(P_RingGame_Table_Info_End_REQ());
    session::Send(P_RingGame_Table_detail_Info_End_REQ());
    Wait(0.5);
    HousePlayerLeaves(group);
    expect_players(seated - 1);
}

TEST_F(RingListsTest, TheRequestsForPokerChipsTellOfTheSameTables) {
    const Group group = sandbox::GroupsOf(Sandbox(), Game::HO_SECOND)[1];
    TableWatcher owner;
    P_Poker_Chip_RingGame_Table_Info_REQ request;
    request.gameOptinNo = group.game_option_No;
    P_Poker_Chip_RingGame_Table_Info_RES tables;
    session::Send(request, &owner, [&](const decltype(tables)& reply) { tables = reply; });
    // Waits for the reply marked as last. The handler keeps just the latest reply, so the size
    // check below holds if that one reply carries every table of the group.
    ASSERT_TRUE(Until([&] { return tables.last; }, 2));
    ASSERT_EQ(int(tables.datas.size()), group.group_table_cnt);

    P_Poker_Chip_RingGame_Table_Detail_Info_REQ detail;
    detail.table_no = tables.datas[0].table_no;
    int players = 0;
    session::Send(detail, &owner, [&](const P_Poker_Chip_RingGame_Table_Detail_Info_RES& reply) {
        players = int(reply.datas.size());
    });
    // The players counted in the detail must match the number the list gave for the same table.
    EXPECT_TRUE(Until([&] { return players == tables.datas[0].remain_players; }, 2));
}

TEST_F(RingListsTest, ThePreviewSkipsSeatsThatTheTableDoesNotHave) {
    const auto view = engine::Layouts::Build<MiniTableView>(*Screen().Find("tile_holdem").Parent());
    TablePlayers players;
    // Two players claim seat 3, and the other two lie outside a table of six, whose seats run from
    // 0 to 5.
    for (const auto& [seat, name] : {std::pair{3, "First"}, {3, "Second"}, {-1, "Below"}, {6, "Beyond"}}) {
        players.emplace_back().seat_idx = seat;
        players.back().userName = name;
        players.back().chip = 123'400;
    }
    const auto shown = [&] {
        std::string texts;
        for (const auto& text : view->GetObject().GetAllBelow<engine::Text>()) texts += text->Get() + "|";
        return texts;
    };
    // In a ring game the first claim to a seat holds, and chips are shown in hundredths: 123'400
    // is 1'234, or 1.2K.
    view->SetTablePlayerInfo(players, 6, false, Game::HO_NORMAL);
    EXPECT_EQ(shown(), "First|1.2K|");
    // In a tournament the later claim wins, and the stack is written out in full. The former name
    // must be gone, since the same view is filled again.
    view->SetTablePlayerInfo(players, 6, SECTION_TYPE::SNG, tour::_e_state::play);
    EXPECT_EQ(shown(), "Second|123400|");
    view->SetTablePlayerInfo(players, 6, SECTION_TYPE::SNG, tour::_e_state::reg);
    EXPECT_EQ(shown(), "Registered|");
    // With three seats the last one is 2, so seat 3 is skipped as well and nothing is left to
    // show.
    view->SetTablePlayerInfo(players, 3, false, Game::HO_NORMAL);
    EXPECT_EQ(shown(), "");
}

TEST_F(RingListsTest, ABadgeCountsUpToItsLimit) {
    using enum BadgeButton::BadgeType;
    const auto badge = engine::Layouts::Build<BadgeButton>(*Screen().Find("tile_holdem").Parent());
    const auto shown = [&] {
        return Screen().Shows("_img_badge") ? Screen().TextOf("_text_count") : "hidden";
    };
    // Up to 99 the number itself is shown, beyond that 99+. A zero hides the badge whatever its
    // type, and the type NEW shows an N instead of the number.
    for (const auto& [type, count, text] : {std::tuple{COUNT, 99, "99"},
                                            {COUNT, 100, "99+"},
                                            {COUNT, 0, "hidden"},
                                            {NEW, 3, "N"},
                                            {NEW, 0, "hidden"}}) {
        badge->SetBadge(true, count, type);
        EXPECT_EQ(shown(), text);
    }
    // Achievements have a higher limit: 100'000 is one more than the 99'999 that can be shown.
    badge->SetAchievementBadge(true, 100'000, COUNT);
    EXPECT_EQ(shown(), "99999+");
}

}  // namespace
}  // namespace lobby
