/*
 * Drives the PC ring-game lists by clicks and compares what the player sees with the sandbox
 * server's own groups and tables. A test usually scripts the server with Scenario, acts, lets time
 * pass with Wait and then reads the groups, the selection and the tables beside it. Selection,
 * sort order and open table live on in the client between steps, so the steps of a test build on
 * one another and can't be reordered. Two tests also install after_each_frame to check their rules
 * during the waits.
 */
#include <random>

#include "app/bookmarks.h"
#include "app/data_manager.h"
#include "net/packets/lobby/ring/lists.h"
#include "pc/lobby/tables/item_ring_game_list_pc.h"
#include "tests/pc/tables/lists_test.h"
#include "ui/openers/games.h"

namespace pc {
namespace {

using app::Game;
using lobby::Group;

// The order of the steps matters, because a game keeps its own currency. Hold'em is turned to
// chips in the first step; Omaha still opens in coins (OM_NORMAL), and so does All-in or Fold;
// back in Hold'em the chips are still on (HO_SECOND) until the last step turns them off.
TEST_F(PcListsTest, ListsEachGameInBothCurrencies) {
    const struct {
        const char* button;
        Game service;
    } steps[] = {
        {"_toggle_PokerChipType", Game::HO_SECOND},     {"_btnTableList_plo", Game::OM_NORMAL},
        {"_toggle_PokerChipType", Game::OM_SECOND},     {"_btnTableList_aof", Game::HO_AOF},
        {"_toggle_PokerChipType", Game::HO_AOF_SECOND}, {"_btnTableList_holdem", Game::HO_SECOND},
        {"_toggle_CoinType", Game::HO_NORMAL},
    };
    for (const auto& [button, service] : steps) {
        SCOPED_TRACE(int(service));
        Click(button);
        EXPECT_EQ(List().Groups().size(), sandbox::GroupsOf(Sandbox(), service).size());
        ASSERT_TRUE(List().Selected());
        EXPECT_EQ(List().Selected()->si_no, service);
        EXPECT_TRUE(lobby::IsRecommended(*List().Selected()));
        EXPECT_TRUE(ShowsTablesOfSelection());
        EXPECT_TRUE(
            client::SeesText(sandbox::PlayersAt(*sandbox::FindTable(Sandbox(), OpenTable()))[0].userName));
        EXPECT_EQ(Sees("_btn_enter"), lobby::ServiceOf(service).ForPokerChips());
    }
}

TEST_F(PcListsTest, TheSelectionStaysWithItsGroup) {
    Click(Row(2));
    const Group chosen = *List().Selected();
    // Two seats matter twice below: sorting by seats moves the group, and the six-seat tag hides
    // it.
    ASSERT_EQ(chosen.max_seat, 2);
    const int place = IndexOf(chosen.game_option_No);

    Click("toggle_blind");
    EXPECT_TRUE(std::ranges::is_sorted(List().Groups(), std::greater(), &Group::bb));
    // This toggle orders by max_seat, not by the users in the group; the second click leaves the
    // order ascending.
    Click("toggle_playerCount");
    Click("toggle_playerCount");
    EXPECT_TRUE(std::ranges::is_sorted(List().Groups(), {}, &Group::max_seat));
    // If the sort had left the row where it was, a selection kept by index would pass as well as
    // one kept by group.
    EXPECT_NE(IndexOf(chosen.game_option_No), place);
    EXPECT_EQ(Selected(), chosen.game_option_No);

    const int sorted_place = IndexOf(chosen.game_option_No);
    LetOneLeave(OpenTable());
    Wait(1.2);
    EXPECT_EQ(List().Selected()->group_user_cnt, chosen.group_user_cnt - 1);
    EXPECT_EQ(IndexOf(chosen.game_option_No), sorted_place) << "a push keeps the player's order";
    EXPECT_EQ(Selected(), chosen.game_option_No);

    Click("item_tag_1");  // six seats
    // Zero stands for no selection. The tag only hides the chosen group, whose number is
    // remembered, so the tag for all brings the selection back.
    EXPECT_EQ(Selected(), 0);
    EXPECT_TRUE(ShownTables().empty());
    EXPECT_TRUE(SeesTerm("pc_tables_choose"));
    Click("_item_tag_All");
    EXPECT_EQ(Selected(), chosen.game_option_No);

    for (const char* button :
         {"_toggle_PokerChipType", "_toggle_CoinType", "_btnLobby", "_btnTableList_holdem"})
        Click(button);
    EXPECT_EQ(Selected(), chosen.game_option_No);
    EXPECT_TRUE(ShowsTablesOfSelection());
}

TEST_F(PcListsTest, AFocusSelectsItsGroupAndBringsItIntoSight) {
    Click("_btnLobby");
    const int32_t last = sandbox::GroupsOf(Sandbox(), Game::HO_SECOND).back().game_option_No;
    PCLobbyMain::Current()->Focused_TableList_Holdem(last, CurrencyType::POKERCHIP);
    Wait(1);
    EXPECT_EQ(Selected(), last);
    EXPECT_TRUE(client::CanBePressed(Screen().Find(Row())));
    EXPECT_TRUE(ShowsTablesOfSelection());

    // One that is listed no more gives way to the recommended group.
    PCLobbyMain::Current()->Focused_TableList_Omaha(999, CurrencyType::NONE);
    Wait(1);
    ASSERT_TRUE(List().Selected());
    EXPECT_EQ(List().Selected()->si_no, Game::OM_NORMAL);
}

TEST_F(PcListsTest, TheOpenTableStaysOpenWhilePlayersMoveItDown) {
    const int32_t table = OpenTable();
    ASSERT_EQ(ShownTables().front(), table);
    // Three departures take the table from first place to last, so an open state kept by position
    // would now show on another table.
    for (int i = 0; i < 3; ++i) LetOneLeave(table);
    Wait(3);
    EXPECT_EQ(ShownTables().back(), table);
    EXPECT_EQ(OpenTable(), table);

    Click("table_list_info0/_btn_open");
    EXPECT_EQ(OpenTable(), ShownTables().front());
    EXPECT_EQ(std::ranges::count(Section().Tables(), true, &TableListInfo::isExpand), 1);
    // Sorting closes the open table, hence the 0 below. After two clicks the fewest players come
    // first, which puts the emptied table back at the front.
    Click("toggle_player");
    Click("toggle_player");
    EXPECT_EQ(ShownTables().front(), table);
    EXPECT_EQ(OpenTable(), 0);

    const int players = Section().Tables().front().remain_players;
    LetOneLeave(table);
    Wait(3);
    EXPECT_EQ(ShownTables().front(), table) << "the sort outlasts a refresh";
    EXPECT_EQ(Section().Tables().front().remain_players, players - 1);
}

// All-in or Fold asks for its groups again twice a minute.
TEST_F(PcListsTest, ARenewedListLeavesTheTablesAsThePlayerHasPutThem) {
    Click("_btnTableList_aof");
    ASSERT_TRUE(ShowsTablesOfSelection());
    Click("toggle_tableNo");
    Click("table_list_info1/_btn_open");
    const int32_t open = OpenTable();
    const std::vector<int32_t> sorted = ShownTables();
    ASSERT_NE(open, 0);
    // At two renewals a minute, 70 seconds take in at least two of them.
    Wait(70);
    EXPECT_EQ(OpenTable(), open);
    EXPECT_EQ(ShownTables(), sorted);
}

TEST_F(PcListsTest, LateRepliesNeverShowAnotherGroupsTables) {
    // Two rules must hold in each frame: a shown table belongs to the selected group, and a listed
    // group to the service on show. An ASSERT in a lambda leaves only the lambda, so the test
    // itself runs on after a failure.
    const auto check = [&] {
        for (const int32_t number : ShownTables())
            ASSERT_EQ(sandbox::FindTable(Sandbox(), number)->option()._gameOptionNo, uint32_t(Selected()));
        for (const Group& group : List().Groups()) ASSERT_EQ(group.si_no, List().GetSi_No());
    };
    after_each_frame = check;
    // The waiting overlay takes the pointer, but goes with any reply: the player does get through.
    const auto choose = [&](const std::string& row) { Screen().Find(row).Get<engine::Button>()->Click(); };
    const auto switch_to = [&](const char* toggle) {
        Screen().Find(toggle).Get<engine::Toggle>()->Set(true);
    };

    // A reply 3 seconds late comes while the client still waits for it; one 12 seconds late comes
    // after the 11 within which a lost reply is reported as failed.
    for (const char* late : {"late 3", "late 12"}) {
        SCOPED_TRACE(late);
        Scenario(std::string("reply PC_Ver_RingGame_Table_Info ") + late);
        // Rows count from the selected one. From place p this chooses p+1, a second later p+2
        // while the first reply is still out, and at the end p+1 again, whose tables have to load
        // despite the late reply.
        choose(Row(1));
        Wait(1);
        choose(Row(1));
        Wait(13);
        EXPECT_TRUE(ShowsTablesOfSelection());
        choose(Row(-1));
        Wait(1);
        EXPECT_TRUE(ShowsTablesOfSelection()) << "the group whose reply was late";
    }
    // These replies belong to the switch of currency. The player turns back to coins a second
    // after turning to chips, so the chip reply arrives about two seconds into the coin list and
    // must not show there.
    for (const char* reply :
         {"PC_Ver_RingGame_Table_Info", "RingGame_Group_Info_Start", "RingGame_Jackpot_Prize_Info"}) {
        SCOPED_TRACE(reply);
        Scenario(std::string("reply ") + reply + " late 3");
        switch_to("_toggle_PokerChipType");
        Wait(1);
        switch_to("_toggle_CoinType");
        Wait(5);
        EXPECT_EQ(List().GetSi_No(), Game::HO_NORMAL);
        EXPECT_TRUE(ShowsTablesOfSelection());
    }
    after_each_frame = {};
}

TEST_F(PcListsTest, TablesThatFailSaySoAndComeOnRetry) {
    // The first fault is an error code, the second is silence, which the client can only find out
    // by waiting; hence up to 11 seconds below. Either fault is spent on one reply, so the retry
    // gets a normal one.
    for (const char* fault : {"code -2216", "never"}) {
        SCOPED_TRACE(fault);
        Scenario(std::string("reply PC_Ver_RingGame_Table_Info ") + fault);
        Click(Row(1));
        EXPECT_TRUE(Until([&] { return SeesTerm("pc_tables_failed"); }, 11));
        EXPECT_TRUE(ShownTables().empty());
        Do("wait 1\ntry btn_single");  // of the box that tells the error
        Click("_btn_retryTables");
        EXPECT_TRUE(ShowsTablesOfSelection());
    }
}

TEST_F(PcListsTest, ALostReplyDoesNotCostTheNextGroupItsTables) {
    Scenario("reply PC_Ver_RingGame_Table_Info never");
    Click(Row(1));
    Screen().Find(Row(1)).Get<engine::Button>()->Click();
    Wait(11);
    Do("try _btn_retryTables\nwait 1");
    EXPECT_TRUE(ShowsTablesOfSelection());

    Scenario("when PC_Ver_RingGame_Table_Info drop links");
    Click(Row(1));
    Wait(3);
    Click("_btnTableList_plo");
    EXPECT_TRUE(ShowsTablesOfSelection());
}

TEST_F(PcListsTest, AListOverThePageTakesItsPlaceUntilItCloses) {
    ui::ShowMultiTablePopup(3, 0, 0, false, "");  // all-in or fold, as behind a table's "+"
    Do("expect widget Item_RingGameList_AOFTable5\nwait 1\npress _toggle_PokerChipType\nwait 1");
    Do("expect widget Item_RingGameList_AOFTable5\npress btn_Close\nwait 1.5");

    const int32_t option = Selected();
    const auto players = [&] { return List().Groups()[size_t(IndexOf(option))].group_user_cnt; };
    const int before = players();
    LetOneLeave(ShownTables().front());
    // The page's own list must follow the server's pushes again once the popup is closed.
    EXPECT_TRUE(Until([&] { return players() == before - 1; }, 3));
}

TEST_F(PcListsTest, ListsRecoverFromAnyMixOfFaultsAndSwitches) {
    const std::string replies[] = {"PC_Ver_RingGame_Table_Info", "RingGame_Group_Info_Start",
                                   "RingGame_Group_Change_INFO", "RingGame_Jackpot_Prize_Info",
                                   "GENERAL_Ranking_Simple_List"};
    const std::string faults[] = {" late 1", " late 4", " late 13", " never"};
    const char* games[] = {"_btnTableList_holdem", "_btnTableList_plo", "_btnTableList_aof"};
    const char* currencies[] = {"_toggle_CoinType", "_toggle_PokerChipType"};
    // A fixed seed gives the same sequence in each run, so a failing round can be repeated. Adding
    // or removing a draw changes the choices after it.
    std::mt19937 random(1);
    const auto any = [&](const auto& choices) { return choices[random() % std::size(choices)]; };
    const auto click = [&](const std::string& name) {
        if (Sees(name)) Screen().Find(name).Get<engine::Button>()->Click();
    };
    after_each_frame = [&] {
        for (const Group& group : List().Groups()) ASSERT_EQ(group.si_no, List().GetSi_No());
        for (const int32_t number : ShownTables())
            ASSERT_EQ(sandbox::FindTable(Sandbox(), number)->option()._gameOptionNo, uint32_t(Selected()));
    };

    for (int round = 0; round < 15; ++round) {
        SCOPED_TRACE(round);
        for (int step = 0; step < 5; ++step) {
            const std::string reply = any(replies);
            Scenario("reply " + reply + any(faults));
            if (random() % 4 == 0) click(any(games));
            if (random() % 3 == 0) Screen().Find(any(currencies)).Get<engine::Toggle>()->Set(true);
            if (const auto rows = Host().GetObject().GetAllBelow<Item_RingGameList_PC>(); !rows.empty())
                click(any(rows)->GetObject().Name());
            // Waits 0.1 to 1.0 seconds: a draw of 37 gives 0.1 + 7 * 0.1 = 0.8. The five waits add
            // up to 5 seconds at most, so a reply 13 seconds late outlives the steps of its round.
            Wait(0.1 + random() % 10 * 0.1);
        }
        // Clears faults that no request has used up; the wait after it is longer than the 13
        // seconds of the latest reply.
        for (const std::string& reply : replies) Scenario("reply " + reply + " normal");
        Wait(25);
        ASSERT_FALSE(SeesTerm("common_data_loading"));
        for (const char* retry : {"btn_retry", "_btn_retryTables"}) {
            click(retry);
            Wait(2);
        }
        ASSERT_TRUE(ShowsTablesOfSelection());
    }
    after_each_frame = {};
}

TEST_F(PcListsTest, TheOtherCurrencysJackpotGoesAlsoWhenNoNewOneComes) {
    // The banner must be there first, or its absence at the end would prove nothing.
    ASSERT_TRUE(Sees("_bbjackpotBanner"));
    Scenario("reply RingGame_Jackpot_Prize_Info never");
    Click("_toggle_PokerChipType");
    Wait(3);
    EXPECT_EQ(List().GetState(), State::Shown);
    EXPECT_FALSE(Sees("_bbjackpotBanner"));
}

TEST_F(PcListsTest, ArrowsComeOnlyForTagsThatDoNotFit) {
    EXPECT_FALSE(Sees("btn_right"));
    std::vector<lobby::Tag_Filter::Tag> tags(20);
    for (int i = 0; i < 20; ++i) tags[i].name = "Tag " + std::to_string(tags[i].id = i);
    Screen().Find("_filter").Get<lobby::Tag_Filter>()->Update_TagList(tags);
    Wait(0.5);
    EXPECT_FALSE(client::CanBePressed(Screen().Find("btn_left")));
    Click("btn_right");
    EXPECT_TRUE(Sees("item_tag_19"));
    EXPECT_FALSE(client::CanBePressed(Screen().Find("btn_right")));
    Click("btn_left");
    EXPECT_TRUE(Sees("item_tag_0"));
}

TEST_F(PcListsTest, EmptyAndFailedListsSaySoAndEnterNothing) {
    Scenario("push RingGame_Group_Change_INFO");
    Wait(0.5);
    EXPECT_EQ(List().GetState(), State::Empty);
    EXPECT_EQ(Screen().TextOf("_text_notice"), engine::Terms::Text("no_activate_table"));
    EXPECT_FALSE(client::CanBePressed(Screen().Find("_btn_enterGroup")));
    List().EnterCurrentSelectedRoom();

    // With "always" the fault lasts until "normal" is set, so a repeated request goes unanswered
    // too.
    Scenario("reply RingGame_Group_Change_INFO always never");
    Click("_btnTableList_plo");
    EXPECT_TRUE(Until([&] { return SeesTerm("ringlist_failed"); }, 15));
    Scenario("reply RingGame_Group_Change_INFO normal");
    Click("btn_retry");
    EXPECT_TRUE(ShowsTablesOfSelection());
    EXPECT_EQ(WindowCount(), 0);
}

TEST_F(PcListsTest, ARuleIconExplainsItselfWhileItIsPressed) {
    // Gestures are sent by hand, because a click would release the button before the tip could be
    // read.
    engine::Object& icon = Screen().Find(Row(1) + "/icon_timechip");
    engine::Gesture gesture;
    gesture.kind = engine::Gesture::Kind::Press;
    gesture.hit = icon;
    icon.Get<engine::Button>()->OnGesture(gesture);
    Wait(0.5);
    EXPECT_TRUE(SeesTerm("lists_tip_timechip"));
    gesture.kind = engine::Gesture::Kind::Release;
    icon.Get<engine::Button>()->OnGesture(gesture);
    EXPECT_FALSE(SeesTerm("lists_tip_timechip"));
}

TEST_F(PcListsTest, TheStarBookmarksWhatTheServerOffers) {
    // The offset counts from the selected row, as in Row. Clicking a star must leave the selection
    // alone, or the same offset would point at another group. Star and stored bookmark are
    // compared with an EXPECT, because ASSERT can't be used in a lambda that returns a value.
    const auto is_marked = [&](int below) {
        const int32_t option = List().Groups()[IndexOf(Selected()) + below].game_option_No;
        const bool stored =
            app::Bookmarks::Instance()->isBookMaked(app::BOOKMARK_KIND::NLH, std::to_string(option));
        EXPECT_EQ(Sees(Row(below) + "/_img_bookmarkOn"), stored);
        return stored;
    };
    Click(Row(1) + "/_btn_bookmark");
    EXPECT_TRUE(is_marked(1));

    app::DataManager::Instance()->RecommendOptions.clear();
    Click(Row(1) + "/_btn_bookmark");
    EXPECT_FALSE(is_marked(1)) << "taking one back needs no permission";
    Click(Row(2) + "/_btn_bookmark");
    EXPECT_TRUE(SeesTerm("pc_pavorite_error"));
    EXPECT_FALSE(is_marked(2));
}

}  // namespace
}  // namespace pc
