/*
 * Plays the sit-and-go and pick-and-go pages of the PC lobby and checks what they select against
 * the tournaments the sandbox server runs. The helpers of both fixtures reach into the current
 * page, so a test has to open that page by its button before it uses them. Real() turns a number
 * shown on the page into the server's own record, whose option or buy-in is then compared.
 */
#include "app/account/account_manager.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "pc/lobby/sit_and_go/table_list_page_pick_and_go.h"
#include "pc/lobby/sit_and_go/table_list_page_sit_and_go.h"
#include "tests/pc/tournaments/screens_test.h"
#include "tournament/model/spin_and_go_manager.h"

namespace pc {
namespace {

using tournament::SpinAndGoManager;

// The page helpers cast the current page by reference, so on another page they throw
// std::bad_cast. InSection() is 0 when no game is selected. Streams() looks for exact names such
// as "SNG_Detail_Change_INFO 12" and wants one, so a view opened twice fails too.
class PcSitAndGo : public PcScreensTest {
protected:
    tournament::SNG_List& List() { return Shown<TableListPage_SitAndGo>().GetContainer().ShownList(); }
    int32_t InSection() { return Shown<TableListPage_SitAndGo>().GetInfoSection().GetTournamentIndex(); }
    bool Streams(const std::string& push, int32_t game) {
        return std::ranges::count(sandbox::Views::StillOpen(Sandbox()), push + " " + std::to_string(game)) ==
               1;
    }
};

TEST_F(PcSitAndGo, TheSectionStaysOnItsPageAndWithItsKindOfGame) {
    Click("_btnTableList_sng");
    const int32_t first = InSection();
    Click("SitNGoTable_5");
    const int32_t game = InSection(), option = Real(game).terms.option;
    EXPECT_FALSE(Streams("SNG_Detail_Change_INFO", first));
    EXPECT_TRUE(Streams("SNG_Detail_Change_INFO", game));

    Click("_infoSection/tab_tables");
    Wait(20);
    EXPECT_TRUE(Sees("table_list_info0"));
    EXPECT_FALSE(Streams("SNG_Detail_Change_INFO", game));

    // Fills the seats and starts the game, after which the section must move to another game of
    // the same option. For game 12 with 6 seats the script reads "tournament 12 entrants 6", then
    // "tournament 12 starts 1".
    Scenario(
        fmt::format("tournament {0} entrants {1}\ntournament {0} starts 1", game, Real(game).terms.seats));
    ASSERT_TRUE(Until([&] { return InSection() != game; }));
    EXPECT_EQ(Real(InSection()).terms.option, option);

    Click("_item_tag_My");
    EXPECT_EQ(InSection(), 0);
    EXPECT_TRUE(SeesTerm("no_activate_table"));
    EXPECT_EQ(sandbox::Views::StillOpen(Sandbox()), std::vector<std::string>());
}

TEST_F(PcSitAndGo, TwoQuickPressesAskForOneTable) {
    Click("_btnTableList_sng");
    // The missing reply keeps the first request open. The second press goes straight to the
    // handler, so nothing on the screen can catch it before the section does.
    Scenario("reply GS_Info always never");
    SNG_InfoSection& section = Shown<TableListPage_SitAndGo>().GetInfoSection();
    Click("_infoSection/btn_regist");
    section.OnClickRegist();
    Wait(0.5);
    EXPECT_EQ(Asked<packets::P_GS_Info_REQ>(), 1);
}

TEST_F(PcSitAndGo, ABookmarkMarksItsBuyInAndLeadsToIt) {
    Click("_btnTableList_sng");
    Click("SitNGoTable_6");
    // A bookmark stands for a buy-in, not for one game: rows 4 and 6 share it, row 3 doesn't. The
    // way back is therefore checked by buy-in too.
    const int64_t buy_in = Real(InSection()).terms.buy_in;
    Click("_infoSection/_btn_bookmark");
    EXPECT_TRUE(Sees("SitNGoTable_4/_img_bookmarkOn"));
    EXPECT_FALSE(Sees("SitNGoTable_3/_img_bookmarkOn"));
    Click("SitNGoTable_0");
    Click("_btnLobby");
    Click("Item_bookmark");
    EXPECT_EQ(Real(InSection()).terms.buy_in, buy_in);
}

TEST_F(PcSitAndGo, ABuyInIsSoughtBeyondTheFirstWindow) {
    Click("_btnTableList_sng");
    // No game is found for 777: the section must still end on one of 100'000'000 instead of
    // staying empty.
    for (const auto& [sought, found] : {std::pair{100'000'000, 100'000'000}, {777, 100'000'000}}) {
        List().SetFocusedTourID(1);
        List().SetFocusedBuyIn(sought);
        Shown<TableListPage_SitAndGo>().UpdatePage();
        Wait(3);
        ASSERT_NE(InSection(), 0);
        EXPECT_EQ(Real(InSection()).terms.buy_in, found);
    }
}

class PcPickAndGo : public PcScreensTest {
protected:
    // No tables count as a failure, since all_of is true for an empty range. Rows and options are
    // one apart in the tests below: Item_PNG_ChannelList_3 is checked against option 4.
    bool ShowsTablesOf(int32_t option) {
        const auto& tables = Shown<TableListPage_PickAndGo>().GetInfoSection().Tables();
        return !tables.empty() && std::ranges::all_of(tables, [&](const TableListInfo& table) {
            return Real(table.tour_no).terms.option == option;
        });
    }
    int64_t Gold() { return app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold); }
};

TEST_F(PcPickAndGo, TheTablesAndTheButtonBelongToTheSelectedChannel) {
    Click("_btnTableList_png");
    EXPECT_TRUE(ShowsTablesOf(SpinAndGoManager::Instance()->_recommendChannelNo));
    Scenario("reply PC_Ver_PNG_Table_Info late 2");
    Click("Item_PNG_ChannelList_3");
    // Until the reply is in, the button must not lead to a table of the former channel.
    EXPECT_FALSE(client::CanBePressed(*client::FindInSight("_btn_randEnter")));
    Wait(2);
    EXPECT_TRUE(ShowsTablesOf(4));

    // After a lost answer, he doesn't wait but chooses again and again.
    Scenario("reply PC_Ver_PNG_Table_Info never");
    // Each choice takes 0.7 + 1.5 = 2.2 seconds, 11 in all. The loss hits one reply, and the last
    // choice must win: row 1, so option 2.
    for (const char* channel : {"Item_PNG_ChannelList_1", "Item_PNG_ChannelList_2", "Item_PNG_ChannelList_1",
                                "Item_PNG_ChannelList_2", "Item_PNG_ChannelList_1"}) {
        Click(channel);
        Wait(1.5);
    }
    EXPECT_TRUE(ShowsTablesOf(2));

    Click("Item_PNG_ChannelList_4/btn_star");
    Click("_btnLobby");
    Click("Item_bookmark");
    EXPECT_TRUE(ShowsTablesOf(5));
}

TEST_F(PcPickAndGo, ATimeAttackIsStartedGivenUpWonAndPaidOnce) {
    const SpinAndGoManager& attack = *SpinAndGoManager::Instance();
    Click("_btnTableList_png");
    Click("btn_timeAttack");
    Click("_btn_startTimeAttack");
    ASSERT_EQ(attack._state, SpinAndGoManager::Running);
    Click("btn_timeAttack");
    // Only a part of the text is matched, because the clock runs: "59:5" further down fits 59:50
    // to 59:59.
    Do("expect in _textDate 02:59");
    Click("_btn_timeAttack");
    Shown<TableListPage_PickAndGo>().GetTimeAttackListPanel().OnSelectTime(0);
    Click("_btn_startTimeAttack");
    Click("btn_timeAttack");
    Do("expect in _textDate 59:5");
    Click("btn_closeTimeAttack");

    const int64_t gold = Gold(), reward = attack.GetTimeAttackReward(attack._timeAttackUniqueNumber);
    Scenario("points 1000");
    Click("btn_timeAttack");
    EXPECT_TRUE(SeesTerm("png_timeattack_end"));
    // A refused reward must leave the gold and the panel as they are, so that the player can press
    // again; the second press then pays the reward once.
    Scenario("reply PNG_Time_Attack_Reward code -1");
    Click("_btn_timeAttack");
    EXPECT_EQ(Gold(), gold);
    EXPECT_TRUE(Sees("_timeAttackInfoPanel"));
    Click("btn_single");
    Click("_btn_timeAttack");
    EXPECT_EQ(Gold(), gold + reward);
    EXPECT_FALSE(Sees("_timeAttackInfoPanel"));
    EXPECT_EQ(attack._state, SpinAndGoManager::Ready);
}

TEST_F(PcPickAndGo, ADurationWithoutChallengeStartsNothing) {
    Click("_btnTableList_png");
    Click("btn_timeAttack");
    std::erase_if(SpinAndGoManager::Instance()->_timeAttackList,
                  [](const auto& offer) { return offer.time == 1; });
    PickAndGoTimeAttackListPanel& panel = Shown<TableListPage_PickAndGo>().GetTimeAttackListPanel();
    panel.OnSelectTime(0);
    EXPECT_FALSE(Sees("_timeAttackListItem"));
    EXPECT_FALSE(client::CanBePressed(*client::FindInSight("_btn_startTimeAttack")));
    // Calls the handler behind the disabled button, so the panel itself has to refuse a start
    // without an offer.
    panel.OnClickStart();
    Wait(1);
    EXPECT_EQ(Asked<packets::P_PNG_Time_Attack_Start_REQ>(), 0);
}

}  // namespace
}  // namespace pc
