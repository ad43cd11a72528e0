// The older lobby against the sandbox.
#include "app/data_manager.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "engine/store/preferences.h"
#include "lobby/older/shell/lobby_controller.h"
#include "lobby/welcome/tutorial_popup.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/ring_lists.h"
#include "tests/lobby/older/older_test.h"
#include "ui/openers/games.h"
#include "ui/openers/people.h"
#include "ui/openers/shop.h"

namespace lobby {
namespace {

using namespace packets;
using Listed = LobbyTableController::E_GAME_TYPE;

// Builds the whole older shell and gets past the tutorial, so that a test starts on the home page
// with nothing above it.
class OlderLobbyTest : public OlderTest {
protected:
    OlderLobbyTest() : shell(Build<LobbyController>()), lists(*shell.GetTableController()) {
        // The popup found next is used without a check, so it has to be there when this wait is
        // over.
        Wait(1);
        // A new player is greeted by the tutorial.
        ui::PopupManager::Instance()->Find<TutorialPopup>()->ClosePopupImmediate();
    }

    // Looks up the list of the page in front at each call. Call it again after a swipe or a tap on
    // the strip, because a reference kept from before belongs to the page that was left.
    engine::ListView& Rows() {
        return *lists.GetMainPageView()->GetCurPageView()->GetObject().GetBelow<engine::ListView>();
    }
    int Total() { return lists.CurrentWindow().Total(); }
    // The total the client should arrive at, summed from the sandbox's groups; 0 seats means
    // tables of any size.
    int TablesOf(app::Game game, int seats = 0) {
        int tables = 0;
        for (const Group& group : sandbox::GroupsOf(Sandbox(), game))
            if (seats == 0 || group.max_seat == seats) tables += group.group_table_cnt;
        return tables;
    }

    // Has to stay above lists: members are initialized in the order of their declaration, and
    // lists is taken from shell.
    LobbyController& shell;
    LobbyTableController& lists;
};

TEST_F(OlderLobbyTest, EachPageHasItsListAndLeavesNoneOpen) {
    EXPECT_GT(shell.GetLobbyMainController()->Entries().Count(), 0);
    Tap("btn_Club");
    EXPECT_EQ(Times<P_MTT_Recommended_End_REQ>(), 1);
    EXPECT_TRUE(Sees("_mttPanel/_textPrizePool"));
    Tap("tab_sng");
    EXPECT_TRUE(Sees("_sngPanel/btn_Register"));
    Scenario("views 1");

    Tap("btn_TableList");
    Scenario("views 0");
    EXPECT_FALSE(Sees("_goTopUI"));
    EXPECT_EQ(Total(), TablesOf(app::Game::HO_NORMAL));

    Tap("item_gametype_4", 2);
    // Shows that this page does have entries, so the empty message under the next tab comes from
    // that tab and not from a list that never arrived.
    const int all = Total();
    EXPECT_GT(all, 5);
    Tap("tab_mine");
    EXPECT_TRUE(SeesTerm("storagebox_nonetournament"));
    EXPECT_FALSE(Sees("_btnFilter"));

    // The tutorial and a swipe turn the pages too.
    app::GameUIManager::Instance()->GetLobbyControllerUI<TouredLobby>()->GoTo(TouredLobby::Page::Home);
    Wait(1);
    Screen().Drag("btn_AoF", {-500, 0});
    Wait(1);
    EXPECT_EQ(shell.GetPageView(), LobbyController::E_PAGE_TYPE::Page_Club);
    // Hiding the shell without leaving its page first must also end what that page had open at the
    // server.
    shell.GetObject().SetActive(false);
    Wait(1);
    Scenario("views 0");
}

TEST_F(OlderLobbyTest, ASwipeStartsTheNextListAtOnceAndNoRowOfTheLastStays) {
    Tap("btn_TableList");
    // Prepared now and sent after the swipe, as a push of the former page that comes too late. It
    // is a complete list of one hold'em table, so taking it in would set the total to 1.
    P_RingGame_Table_Change_INFO of_holdem;
    of_holdem.e_idx = of_holdem.total_cnt = 1;
    of_holdem.add_list.push_back({.table_no = 1, .si_no = app::Game::HO_NORMAL});

    // With the sandbox silent, the next page stays at its placeholders and the requests can be
    // counted before any row arrives.
    Scenario("reply RingGame_Table_Change_INFO always never");
    Screen().Drag("item_ScrollPage_NLH", {-500, 0});
    Wait(1);
    ASSERT_EQ(lists.GetGameType(), Listed::PLO);
    // Exactly one more start than ends: the hold'em list was closed, and the Omaha list was asked
    // for without waiting for an answer.
    EXPECT_EQ(Times<P_RingGame_Table_Info_Start_REQ>(), Times<P_RingGame_Table_Info_End_REQ>() + 1);
    EXPECT_FALSE(Sees("item_ScrollPage_PLO/obj_btn_SelectEnter")) << "placeholders lead nowhere";
    Scenario("reply RingGame_Table_Change_INFO normal");
    // The first request was swallowed, so the list has to be asked for again once the sandbox
    // answers.
    lists.RestartList();
    Wait(1);
    EXPECT_TRUE(Sees("item_ScrollPage_PLO/obj_btn_SelectEnter"));
    EXPECT_EQ(Total(), TablesOf(app::Game::OM_NORMAL));

    Player().Send(of_holdem);
    Wait(0.5);
    EXPECT_EQ(Total(), TablesOf(app::Game::OM_NORMAL));
    EXPECT_FALSE(Sees("_textNoList"));

    // The strip, dragged or tapped, and the overlay lead the carousel too.
    Screen().Drag("navigationList", {-150, 0});
    Wait(2);
    EXPECT_EQ(lists.GetGameType(), Listed::OFC);
    EXPECT_TRUE(SeesTerm("no_activate_table"));
    Tap("item_gametype_0", 2);
    EXPECT_TRUE(Sees("item_ScrollPage_NLH/obj_btn_SelectEnter"));
    Tap("btn_GameSelect");
    Tap("btn_sng");
    EXPECT_TRUE(Sees("item_ScrollPage_SNG/btn_Register"));
}

TEST_F(OlderLobbyTest, AListOfPairsPagesToItsEndAndBackAndThenRests) {
    Tap("btn_TableList");
    Tap("item_gametype_3", 2);
    ASSERT_EQ(Total(), 100);
    // A row holds two entries, so these 20 rows cover 40 of the 100; the rest comes as the list is
    // scrolled.
    EXPECT_EQ(Rows().Count(), 20);
    // Jumping to the end makes the client fetch more, and the pause lets it arrive. Twelve turns
    // are more than enough, so the 50 rows below (100 / 2) also show that the list stops at its
    // end.
    for (int turn = 0; turn < 12; ++turn) {
        Rows().MoveTo(Rows().Count());
        Wait(0.7);
    }
    EXPECT_EQ(Rows().Count(), 50);
    Rows().ResetToTop();
    Wait(2);
    EXPECT_EQ(lists.CurrentWindow().Start(), 0);
    // Back at the top and at rest, the list must stay quiet. A page whose arrival set off the next
    // request would raise this count during the 5 seconds.
    const int asked = Times<P_SNG_List_Start_REQ>();
    Wait(5);
    EXPECT_EQ(Times<P_SNG_List_Start_REQ>(), asked);
}

TEST_F(OlderLobbyTest, OnlyASavedFilterCounts) {
    Tap("btn_TableList");
    // The check at the head of the loop serves twice: in the first round for the untouched list,
    // in the second to show that closing changed nothing. The box is tapped again in the second
    // round, so closing must also have dropped the first tap, or this one would undo it.
    for (const char* way_out : {"btn_FilterClose", "btn_FilterSave"}) {
        EXPECT_EQ(Total(), TablesOf(app::Game::HO_NORMAL));
        Tap("_btnFilter");
        Tap("six_seats/_checks");
        Tap(way_out);
    }
    EXPECT_EQ(Total(), TablesOf(app::Game::HO_NORMAL, 9));
    // The default of -1 tells a stored 0 from a key that was never written.
    EXPECT_EQ(engine::StoredPreferences().GetInteger("Nlh_FullTable", -1), 0);
    EXPECT_FALSE(engine::StoredPreferences().Has("Plo_6Table"));
}

TEST_F(OlderLobbyTest, SaysWhenAListDoesNotComeAndRenewsItAfterALostLink) {
    Scenario("reply RingGame_Table_Change_INFO always never");
    Tap("btn_TableList", 11);
    EXPECT_TRUE(SeesTerm("ringlist_failed"));
    // Has to come before the link is cut, or the request sent after reconnecting would go
    // unanswered too. Nothing is tapped from here on; the client must renew the list by itself.
    Scenario("reply RingGame_Table_Change_INFO normal");
    CutLink();
    EXPECT_TRUE(Until([&] { return Total() > 0; }, 30));
    EXPECT_FALSE(SeesTerm("ringlist_failed"));
}

TEST_F(OlderLobbyTest, ARowLeadsToItsOwnTable) {
    Tap("btn_TableList");
    Rows().ResetToTop();
    Frame();
    const Group first = sandbox::GroupsOf(Sandbox(), app::Game::HO_NORMAL).front();
    // Row 1 is the second row, and the list begins with the tables of the first group, so that
    // group needs at least two tables.
    const int32 second = sandbox::InfoOf(*sandbox::TablesOf(Sandbox(), first.game_option_No).at(1)).table_no;
    Tap("NLHTable_1/obj_btn_SelectEnter", 3);
    EXPECT_EQ(OpenTables(), List<int32>{second});
}

TEST_F(OlderLobbyTest, ADoubleTapOnAGroupTakesOnePlace) {
    Tap("btn_TableList");
    Tap("tab_groups");
    EXPECT_EQ(engine::StoredPreferences().GetInteger("table_viewType"), 1);
    const auto button =
        Rows().ShownRows().at(1).row->Find("_goRight")->Find("btn_Enter")->Get<engine::Button>();
    // Clicked directly, because Tap would wait in between. The second click comes before any
    // answer to the first can have arrived, and must not send a second request.
    button->Click();
    button->Click();
    Wait(3);
    EXPECT_EQ(Times<P_RingGame_GS_Info_REQ>(), 1);
    EXPECT_EQ(OpenTables().size(), 1u);
}

TEST_F(OlderLobbyTest, ATournamentsRowAsksWhetherToRegister) {
    const auto first = shell.GetLobbyMainController()->GetObject().GetBelow<engine::ListView>()->RowAt(0);
    first->Find("_btnRegistering")->Get<engine::Button>()->Click();
    Wait(1);
    const auto question =
        ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::Tournament_Confirm);
    ASSERT_TRUE(question);
    // The question has to carry the tournament of the row that was clicked, or the player would
    // register for another one.
    EXPECT_EQ((*question->GetParam().GetObject<ui::TournamentEntry>("tour_data"))->tournament_id,
              shell.GetLobbyMainController()->Entries().At(0)->tournament_id);
}

TEST_F(OlderLobbyTest, CountsAlarmsAndGreets) {
    // Letters that are already waiting count towards the badge, so they are taken off what is set
    // below: with 3 letters, 96 is set to reach 99. A text that is not a number counts as 0.
    const int letters = engine::NumberOr0<int>(Screen().TextOf("_textLobbyMenuAlarm"));  // of friends
    for (const auto& [count, text] : {std::pair{99, "99"}, {100, "99+"}}) {
        shell.SetInboxAlram(count - letters);
        EXPECT_EQ(Screen().TextOf("_textLobbyMenuAlarm"), text);
    }
    // Brings the sum to 0, where the badge has to vanish instead of showing a zero.
    shell.SetInboxAlram(-letters);
    EXPECT_FALSE(Sees("_goLobbyMenuAlarm"));

    shell.SetLobbyPopupList({{.type = popuplist::vip_reward}, {.type = popuplist::gold_transfer}});
    const auto popups = ui::PopupManager::Instance();
    Wait(1);
    EXPECT_TRUE(popups->GetInstantiatePopup(ui::PopupType::TransferNotice));
    EXPECT_FALSE(popups->GetInstantiatePopup(ui::PopupType::VIPCurGrade));
}

TEST_F(OlderLobbyTest, TheMenuStaysOpenBelowTheLevelForGoldAndClosesOtherwise) {
    // Set far above the player's level, so that the transfer is turned down.
    app::DataManager::Instance()->_GoldTransferLevel = 999;
    Tap("btn_ShowMenu");
    Tap("btn_Transfer");
    EXPECT_TRUE(Screen().ShowsText(app::FillTerm("transfer_lv_limit", 999)));
    Tap("btn_single");
    // Tapped without opening the menu again, which works only if the refused transfer left it
    // open.
    Tap("btn_Setting");
    EXPECT_TRUE(ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::GameSetting));
    EXPECT_FALSE(shell.GetObject().Find("_lobbyMenu")->Active());
}

TEST(OlderCarousel, AFlingNeverGoesBackOrBeyondTheNextPage) {
    // From page 7, a fling turns one page if its speed reaches 50 and does not run against the
    // side the page is already pulled to. So (200, 49) is too slow and stays, (200, 50) goes back
    // to 6, (200, -50) opposes the pull and stays, and at corner 0 either direction turns.
    const std::tuple<float, float, int> cases[] = {{200, 49, 7},  {-200, -49, 7}, {200, 50, 6}, {200, -50, 7},
                                                   {-200, 50, 7}, {-200, -50, 8}, {0, 50, 6},   {0, -50, 8}};
    for (const auto& [corner, velocity, target] : cases)
        EXPECT_EQ(MainPageViewController::SnapTarget(7, corner, velocity), target)
            << corner << " " << velocity;
}

}  // namespace
}  // namespace lobby
