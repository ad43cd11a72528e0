// The popup, tiles and rows that stand by themselves.
#include "app/data_manager.h"
#include "app/text/server_time.h"
#include "engine/store/preferences.h"
#include "lobby/lists/hosts/multi_table_popup.h"
#include "lobby/lists/rings/open_multi_table_popup.h"
#include "lobby/model/list_filters.h"
#include "lobby/model/recommendations.h"
#include "lobby/model/table_entry.h"
#include "lobby/older/common/live_event_scroller.h"
#include "lobby/older/history/history_lists.h"
#include "lobby/older/popup/ring_scrolls.h"
#include "lobby/older/rows/table_rows.h"
#include "lobby/older/tiles/game_scrollers.h"
#include "lobby/tournament_rows/top_spiner.h"
#include "lobby/tournament_rows/tournament_list_item.h"
#include "net/packets/lobby/ranking/general.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/ring_lists.h"
#include "tests/lobby/older/older_test.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/tables.h"

namespace lobby {
namespace {

using namespace packets;
using engine::StoredPreferences;

TEST_F(OlderTest, FilterBytesFollowTheStoredFlags) {
    using namespace filters;
    // The two flags choose one of four bits, 1 << (full + 2 * empty): with full 0 and empty 1 that
    // is 1 << 2 = 4.
    const std::tuple<int, int, int> hiding[] = {{0, 0, 1}, {1, 0, 2}, {0, 1, 4}, {1, 1, 8}};
    for (const auto& [full, empty, byte] : hiding) {
        StoredPreferences().SetInteger("Plo_FullTable", full);
        StoredPreferences().SetInteger("Plo_EmptyTable", empty);
        EXPECT_EQ(GetHideFilter(Game::PLO), byte);
        // The loop writes the Plo keys alone, so hold'em has to stay at 1 through all four rounds.
        EXPECT_EQ(GetHideFilter(Game::NLH), 1);
    }
    // One option is switched off in several groups at once, so that a getter reading another
    // group's key would give a wrong byte.
    for (const char* key : {"Sng_101to500", "Sng_Holdem", "Mtt_Freeroll", "Mtt_Satellites", "Ofc_3Table"})
        StoredPreferences().SetInteger(key, 0);
    const std::vector<int> bytes{GetSNGBuyInFilter(),
                                 GetGameTypeFilter(Game::SNG),
                                 GetGameTypeFilter(Game::MTT),
                                 GetMTTBuyInFilter(),
                                 GetMTTNormalFilter(),
                                 GetPlayerFilter(Game::OFC),
                                 GetGameOptionFilter(Game::OFC),
                                 GetGameOptionFilter(Game::NLH)};
    // In the order of the calls above. 13 is 1101 in binary and 14 is 1110, so a single bit is out
    // in both. Hold'em was switched off for SNG and not for MTT, which is why the same getter
    // gives 2 for one and 3 for the other.
    EXPECT_EQ(bytes, (std::vector{13, 2, 3, 14, 1, 2, 3, 0}));
}

TEST_F(OlderTest, ThePopupShowsOneTablesPlayersAndOpensThatTable) {
    const auto popups = ui::PopupManager::Instance();
    popups->OpenPopup(ui::PopupType::TableList, studio::QNVariant().AppendInt("GameType", 1));
    Wait(1);
    EXPECT_EQ(Screen().TextOf("btn_Arrow/_textGameType"), "Omaha");
    Tap("_toggleGroupPanel");
    EXPECT_TRUE(SeesTerm("common_plo"));
    Tap("btn_Arrow");
    Tap("tab_0");
    Tap("table_0/_goContent");

    // The taps went to the first tab and its first table, so the expected table is the first of
    // the sandbox's first hold'em group. Its number and first player are read from the sandbox,
    // not from the screen under test.
    const Group first = sandbox::GroupsOf(Sandbox(), app::Game::HO_NORMAL).front();
    const sandbox::PokerTable& table = *sandbox::TablesOf(Sandbox(), first.game_option_No).front();
    const int32 number = sandbox::InfoOf(table).table_no;
    const std::string name = sandbox::PlayersAt(table).at(0).userName;
    EXPECT_TRUE(Screen().ShowsText(name));
    P_RingGame_Table_detail_Change_INFO push;
    // One higher than the table on show: the popup has to compare the number before it takes the
    // players over. The same push is sent again below with the right number and must then be used.
    push.table_no = number + 1;
    // Seat -1 cannot exist, and the entries for -1 and 6 have no name. They stand before the
    // stranger on seat 1, so stumbling over them would keep him off the screen.
    push.list = {{.seat_idx = -1}, {.seat_idx = 6}, {.seat_idx = 1, .userName = "Stranger"}};
    Player().Send(push);
    Wait(0.2);
    EXPECT_FALSE(Screen().ShowsText("Stranger")) << "of another table";
    push.table_no = number;
    Player().Send(push);
    Wait(0.2);
    EXPECT_TRUE(Screen().ShowsText("Stranger"));
    // A push replaces the whole list of players; whoever is not in it has left the table.
    EXPECT_FALSE(Screen().ShowsText(name));

    Tap("btn_OpenTable", 3);
    EXPECT_EQ(OpenTables(), List<int32>{number});
    EXPECT_FALSE(popups->GetAlwaysPopup(ui::PopupType::TableList)->IsActive());
    // Ends are counted because the server goes on pushing a list until it is told to stop, even
    // when the popup that asked for it has closed.
    EXPECT_EQ(Times<P_RingGame_Table_Info_End_REQ>(), 2);
    EXPECT_EQ(Times<P_RingGame_Table_detail_Info_End_REQ>(), 1);
}

TEST_F(OlderTest, ThePopupSaysWhenAListDoesNotCome) {
    Scenario("reply RingGame_Table_Change_INFO always never");
    ui::PopupManager::Instance()->OpenPopup(ui::PopupType::TableList, {});
    // Has to be longer than the client itself waits for a list before it reports the failure.
    Wait(11);
    EXPECT_TRUE(SeesTerm("ringlist_failed"));
    // The other panel must clear the message. Waiting 11 seconds again gives a timeout left over
    // from the first list the chance to bring it back, which would fail the test.
    Tap("_toggleGroupPanel", 11);
    EXPECT_FALSE(SeesTerm("ringlist_failed"));
}

TEST_F(OlderTest, RecommendationsForOneGameLeaveThoseOfTheOthers) {
    P_RingGame_Recommend_Config_INFO push;
    // The push names Omaha alone. The client has to replace the entry of that one game and keep
    // the hold'em recommendations it already had; clearing everything first would break the last
    // check.
    push.recoDataList = {{app::Game::OM_NORMAL, {{.min_buyin = 77, .max_seat = 6}}}};
    Player().Send(push);
    Wait(0.2);
    ASSERT_TRUE(RecommendedFor(app::Game::OM_NORMAL));
    EXPECT_EQ(RecommendedFor(app::Game::OM_NORMAL)->min_buyin, 77);
    EXPECT_TRUE(RecommendedFor(app::Game::HO_NORMAL));
}

TEST_F(OlderTest, TheGameEnteredLastComesFirstAndItsTileSeatsThePlayer) {
    using enum GameScroller::Order;
    auto& scroller = Build<Scroller_GameList>();
    // Stored before Init, yet the first order takes no notice of it. UpdateGameList then moves SNG
    // to the front, and the other two keep their order: NLH, PNG, SNG becomes SNG, NLH, PNG.
    StoredPreferences().SetInteger("MAINITEM_ORDER", 2);
    scroller.Init();
    EXPECT_EQ(scroller.GetOrder(), (std::vector{NLH, PNG, SNG})) << "the first time";
    scroller.UpdateGameList();
    EXPECT_EQ(scroller.GetOrder(), (std::vector{SNG, NLH, PNG}));
    EXPECT_EQ(StoredPreferences().GetText("MAINITEM_ORDER_LIST"), R"({"target":[0,1,2]})");
    Wait(1);
    Tap("mainItem_NLH/btn_Play", 3);
    EXPECT_EQ(OpenTables().size(), 1u);
}

TEST_F(OlderTest, TilesOpenTheirOwnPageAndAllHearOfRakeRaces) {
    auto& tile = Build<MainItem_RingGame>();
    const std::pair<app::GameType, ListPage> pages[] = {{app::GameType::PLO, ListPage::Omaha},
                                                        {app::GameType::AOF, ListPage::AllInOrFold},
                                                        {app::GameType::PNG, ListPage::SpinAndGo},
                                                        {app::GameType::SNG, ListPage::SitAndGo}};
    int plays = 0;
    for (const auto& [game, page] : pages) {
        // The same tile is given four games in turn, so the page it opens has to come from the
        // latest SetInfos and not from the first.
        tile.SetInfos(game, "", "", "", 6, [&] { ++plays; });
        Tap("btn_list");
        const auto lists = ui::PopupManager::Instance()->Find<MultiTablePopup>();
        EXPECT_EQ(lists->CurrentPage(), page);
        // Closed before the next round, so that the page read there comes from a new opening and
        // not from a popup still standing.
        lists->ClosePopupImmediate();
    }
    // The first press counts, the second is swallowed, and hiding and showing the tile arms it
    // again for the third: 1 + 0 + 1 = 2.
    tile.OnClick_Play();
    tile.OnClick_Play();
    tile.GetObject().SetActive(false);
    tile.GetObject().SetActive(true);
    tile.OnClick_Play();
    EXPECT_EQ(plays, 2) << "the guard holds, until the tile is shown again";

    // Two tiles wait for the same news at once. A count of 2 shows that the second did not push
    // the first out, and that neither called back twice.
    int answered = 0;
    for (const auto game : {app::GameType::NLH, app::GameType::PLO})
        Build<MainItem_Bottom>().SetInfos(game, "", 6, {}, 0, [&] { ++answered; });
    Wait(1);
    EXPECT_EQ(answered, 2);
}

TEST_F(OlderTest, AnOpenTableWithTheOptionsNumberDoesNotBarAnAllInOrFoldGroup) {
    Group group = sandbox::GroupsOf(Sandbox(), app::Game::HO_AOF).front();
    auto& row = Build<item_Tablelist_AOF>();
    row.UpdateInfo(group, {}, false, 1'000'000);
    EnterGroup(group);
    ASSERT_TRUE(Until([] { return !OpenTables().empty(); }, 5));
    // Makes the group's option number equal to the number of the table just opened. The two are
    // different kinds of number, and a row that looked for its option among the open tables would
    // now believe the player is seated and refuse to open the popup.
    group.game_option_No = OpenTables().front();
    row.UpdateInfo(group, {}, false, 1'000'000);
    row.Perform("OnClickEnter");
    EXPECT_TRUE(ui::PopupManager::Instance()->Find<OpenMultiTablePopup>());
}

TEST_F(OlderTest, OnlyARecommendedGameCanBeBookmarked) {
    auto& row = Build<item_Tablelist_AOF>();
    Group group = sandbox::GroupsOf(Sandbox(), app::Game::HO_AOF).front();
    row.UpdateInfo(group, {}, false, 0);
    // The first change sets the bookmark and the second takes it away, so the row is unmarked
    // again before the next part.
    for (const bool marked : {true, false}) {
        row.OnChange_BookMark();
        EXPECT_EQ(Sees("_img_bookmarkOn"), marked);
    }
    // A number made up here, which belongs to no recommended game. After a second the row has to
    // be unmarked and the error on the screen, so a refused bookmark leaves no mark behind.
    group.game_option_No = 999'999;
    row.UpdateInfo(group, {}, false, 0);
    row.OnChange_BookMark();
    Wait(1);
    EXPECT_FALSE(Sees("_img_bookmarkOn"));
    EXPECT_TRUE(SeesTerm("pc_pavorite_error"));
}

TEST_F(OlderTest, ATournamentsButtonFollowsItsStateAndThePlayersPart) {
    using Button = gridItem_TournamentListItem::E_STATE_TYPE;
    using Phase = tour::_e_state;
    // The order matters: the check for c.part >= Out below takes in both Out and OutForGood, so a
    // new value has to go on the right side of Out.
    enum Part { Outside, In, Out, OutForGood };
    const struct {
        Phase phase;
        // Seconds from now; negative when the tournament has already begun.
        int start;
        bool late, later_day;
        Part part;
        Button button;
    } cases[] = {{Phase::view, 600, false, false, Outside, Button::View},
                 {Phase::reg, 600, false, false, Outside, Button::Register},
                 {Phase::reg, 600, false, false, In, Button::Cancel},
                 {Phase::reg, 600, false, true, Outside, Button::Invitational},
                 {Phase::play, 5, false, false, In, Button::Enter},
                 {Phase::play, -60, true, false, Outside, Button::Late_Reg},
                 {Phase::play, -60, true, true, Outside, Button::Observe},
                 {Phase::play, -60, true, false, Out, Button::Late_Reg},
                 {Phase::play, -60, true, false, OutForGood, Button::Observe},
                 {Phase::pause, -60, false, false, In, Button::Pause},
                 {Phase::end, -60, false, false, In, Button::Finish}};
    auto& row = Build<gridItem_TournamentListItem>();
    const auto manager = tournament::TournamentManager::Instance();
    // Read once for all cases. The late entries began 60 seconds ago and stay open for 63, which
    // leaves about 3 seconds, so nothing in the loop may wait.
    const auto now = int32(engine::UnixSeconds(app::GetCurrentUTCTime()));
    for (const auto& c : cases) {
        // Every case uses tournament 7, and a registration left from the case before would turn an
        // Outside into an In.
        manager->ClearRegistList();
        // The registration is added first and then updated for a player who is out. The value 2 or
        // 0 is all that tells Out from OutForGood, and it decides between Late_Reg and Observe.
        if (c.part != Outside) manager->AddRegistList(7, 0, false, 1, c.part == Out ? 2 : 0);
        if (c.part >= Out) manager->UpdateRegistList(7, 1, c.part == Out ? 2 : 0, true);
        row.SetItemInfo({.tournament_id = 7,
                         .time_start = now + c.start,
                         .state = c.phase,
                         .late_reg_yn = c.late,
                         .lr_time = 63,
                         .is_multi_day_tour = c.later_day});
        // The pointer difference prints the index of the case that failed.
        EXPECT_EQ(row.GetState(), c.button) << &c - cases;
    }

    manager->ClearRegistList();
    // Entry closes 63 - 60 = 3 seconds from now. No new info is sent during the wait of 5 seconds,
    // so the row has to notice the end by its own clock and change both button and text.
    row.SetItemInfo({.time_start = now - 60, .state = Phase::play, .late_reg_yn = true, .lr_time = 63});
    EXPECT_TRUE(SeesTerm("mtt_info_time6"));
    Wait(5);
    EXPECT_EQ(row.GetState(), Button::Observe) << "late entry has closed";
    EXPECT_TRUE(SeesTerm("common_progresstime"));
}

TEST_F(OlderTest, BannersTurnAndAreNotAddedTwice) {
    auto& strip = Build<LiveEventScroller>();
    int tapped = -1;
    // The tap handler notes the strip's position, which tells how far it has turned by itself.
    strip.Initialize({{0, "a"}, {1, "b"}, {2, "c"}}, [&](auto&) { tapped = strip.Nearest(); });
    Wait(18.5);
    Press("item_LiveEventBanner_0");
    // The position counts on past the last banner instead of returning to 0: after three turns it
    // is 3, and 3 % 3 = 0 is the banner that was pressed.
    EXPECT_EQ(tapped, 3);

    auto& banner = Build<SpinAndGoTopSpinerBanner>();
    tournament::SpinAndGoManager::Instance()->_topSpinerTopDataList = {{.type = 1}, {.type = 2}};
    banner.Refresh();
    // The second refresh has to clear the rows of the first, or four would be found instead of
    // two.
    banner.Refresh();
    EXPECT_EQ(banner.GetObject().GetAllBelow<gridItem_TopSpinerListItem>(true).size(), 2u);
}

TEST_F(OlderTest, TheHistoryKeepsItsSelectionWhenSortedAndNoRowKeepsAPrize) {
    KRV_EVENTHISTORY_LIST_RES league;
    // Tournaments 1, 2 and 3 get buy-ins of 100, 200 and 300 and steps 5, 6 and 7. Only the first
    // gets a prize, so it can be told whose data a row is showing.
    for (const int number : {1, 2, 3}) {
        auto& played = league.tour_list.emplace_back();
        played.tno = number;
        played.buyin = 100 * number;
        played.step_no = 4 + number;
    }
    league.prize_list.emplace_back().tno = 1;
    league.prize_list[0].total_value = 5'000;
    auto& popup = Build<MTT_History_SubPopup>();
    popup.UpdateInfo(&league, "League");
    Wait(1);
    const auto section = popup.GetObject().GetBelow<MTT_History_InfoSection>();
    const std::string row = "Item_MTT_NormalInfo_PC_History2";
    EXPECT_EQ(section->TournamentID(), 1);
    // The total of 5'000 is shown divided by 100.
    EXPECT_EQ(Screen().TextOf(row + "0/_textPrize"), "50");

    // Sorting by buy-in brings tournament 3 to the top. Its row has to lose the 50 that stood
    // there and show its own step 7, which reads as day 4.
    Tap("toggle_buyin");
    EXPECT_EQ(Screen().TextOf(row + "0/_textPrize"), "-");
    EXPECT_EQ(Screen().TextOf(row + "0/_textEndDate"), "Day 4");
    // The selection belongs to the tournament and not to the row: number 1 is now last, and its
    // mark has gone there with it.
    EXPECT_TRUE(Screen().Find(row + "2").Find("_canvasGroup_select")->Get<engine::AlphaGroup>()->Shown());
    Tap(row + "0");
    EXPECT_EQ(section->TournamentID(), 3);

    // An empty list must also put the details away, since the tournament they describe is no
    // longer listed.
    league.tour_list.clear();
    popup.UpdateInfo(&league, "");
    EXPECT_TRUE(SeesTerm("storagebox_nonetournament"));
    EXPECT_FALSE(section->IsActive());
}

}  // namespace
}  // namespace lobby
