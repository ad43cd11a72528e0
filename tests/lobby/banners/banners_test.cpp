/*
 * Tests the jackpot and rake race banners, the winner lists behind them and the quillpot prizes. A
 * test opens the lists at a page, feeds a banner directly or sets the sandbox's next web answer
 * with Scenario, and then reads the texts that are on the screen. The order matters: an answer has
 * to be set before the tap or pull that asks for it, and it serves one request, after which the
 * sandbox answers by itself again.
 */
#include <gmock/gmock.h>

#include "engine/store/preferences.h"
#include "lobby/lists/banners/jackpot_banners.h"
#include "lobby/lists/banners/quillpot_prize_info.h"
#include "lobby/lists/banners/rake_race_banner.h"
#include "lobby/lists/banners/winner_lists.h"
#include "net/packets/lobby/ranking/general.h"
#include "sandbox/table/features/jackpot_history.h"
#include "tests/lobby/banners/lists_test.h"
#include "ui/openers/rewards.h"

namespace lobby {
namespace {

using app::GameType;
using packets::_e_si_no;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class BannersTest : public ListsTest {
protected:
    // The lists must be open and contain a T, as the result is dereferenced unchecked. The
    // reference is good as long as that page stands.
    template <class T>
    static T& Shown() {
        return *Lists()->GetObject().GetBelow<T>();
    }
    engine::ListView& Winners() {
        return *Shown<JackpotWinnerList>().GetObject().template GetBelow<engine::ListView>();
    }
    // Moves to the end of the list first, so that the drag pulls beyond the last row rather than
    // scrolling. The wait gives the next page time to arrive.
    void PullPastTheEnd(float by = 600) {
        Winners().MoveTo(Winners().Count());
        Frame();
        Screen().Drag("_container/_loopListView", {0, by});
        Wait(1.5);
    }
    static JackpotBanner::Prizes Prizes(_e_si_no game, int64_t prize) {
        JackpotBanner::Prizes prizes;
        prizes.accumulate_info_list.push_back({game, prize});
        return prizes;
    }
};

TEST_F(BannersTest, AmountsRollUpToWholeUnits) {
    OpenLists(ListPage::Tournaments);
    // Built by hand on a page that shows no other counter of this name; otherwise ElementsAre with
    // one text would fail.
    const auto banner = engine::Layouts::Build<BBJackpotBanner>(Lists()->GetObject());
    // The same 987,654 is sent in each case. For HO_NORMAL it is divided by 100 and cut, not
    // rounded: 9,876.54 shows as 9,876. For OM_SECOND it is shown whole. In the last case the
    // prize belongs to another game than the one shown, which leaves 0.
    const struct {
        _e_si_no sent, shown;
        const char* text;
    } cases[] = {{_e_si_no::HO_NORMAL, _e_si_no::HO_NORMAL, "9,876"},
                 {_e_si_no::OM_SECOND, _e_si_no::OM_SECOND, "987,654"},
                 {_e_si_no::OM_NORMAL, _e_si_no::HO_NORMAL, "0"}};
    for (const auto& [sent, shown, text] : cases) {
        banner->SetBannerInfo(Prizes(sent, 987'654), shown);
        Wait(0.2);
        // After 0.2 seconds the first two amounts must still be rolling. The 0 must stand there
        // already, although 987,654 was shown before.
        EXPECT_EQ(Texts("textCounter_jackpotPrize")[0] == text, sent != shown) << "on its way to " << text;
        Wait(2);
        EXPECT_THAT(Texts("textCounter_jackpotPrize"), ElementsAre(text));
    }

    // From 900 to 930 the counter goes on from where it stood, so its first step reads 901.
    // Starting over from 0 would show a small number instead.
    banner->SetBannerInfo(Prizes(_e_si_no::HO_SECOND, 900), _e_si_no::HO_SECOND);
    Wait(2);
    banner->SetBannerInfo(Prizes(_e_si_no::HO_SECOND, 930), _e_si_no::HO_SECOND);
    EXPECT_THAT(Texts("textCounter_jackpotPrize"), ElementsAre("901"))
        << "a jackpot that grows isn't emptied";
}

TEST_F(BannersTest, TheOtherCurrencysLateWinnerIsNeverShown) {
    OpenLists(ListPage::AllInOrFold, GameType::AOF);
    auto& banner = Shown<AOF_JackpotUserBanner>();
    // The answer for HO_AOF is held back, so that it arrives after the banner has changed to
    // HO_AOF_SECOND.
    Scenario(R"(web /jackpothistory late 2 {"nick": "Late"})");
    banner.SetBannerInfo({}, _e_si_no::HO_AOF);
    Wait(0.5);
    Scenario(R"(web /jackpothistory {"nick": "Chips", "jackpot_reward": 12345})");
    banner.SetBannerInfo({}, _e_si_no::HO_AOF_SECOND);
    // The winner's place is hidden from the change until the answer for the new currency is in.
    EXPECT_FALSE(Sees("obj_info"));
    // Long enough for the late answer to arrive as well; it must not replace "Chips".
    Wait(4);
    EXPECT_THAT(Texts("text_jackpotUserName"), ElementsAre("Chips"));
    EXPECT_THAT(Texts("text_jackpotWinnerPrize"), ElementsAre("12,345"));
    EXPECT_THAT(Texts("textCounter_jackpotPrize"), ElementsAre("0")) << "not the gold's amount";

    Scenario(R"(web /jackpothistory {"nick": ""})");
    banner.SetBannerInfo({}, _e_si_no::HO_AOF_SECOND);
    Wait(1);
    EXPECT_TRUE(Sees("obj_NoData"));
}

TEST_F(BannersTest, MoreWinnersAreLoadedAlsoAfterAFailure) {
    OpenLists(ListPage::AllInOrFold, GameType::AOF);
    Tap("btn_jackpotUserList");
    EXPECT_EQ(Winners().Count(), 20);
    // A pull of 40 must not load anything, in contrast to the 600 of the other pulls.
    PullPastTheEnd(40);
    EXPECT_EQ(Winners().Count(), 20) << "not far enough";

    Scenario("web /jackpothistory status 500");
    PullPastTheEnd();
    EXPECT_EQ(Winners().Count(), 20);
    EXPECT_THAT(Texts("_text_more"), ElementsAre(engine::Terms::Text("winners_more_failed")));
    // The failed page must be asked for again. Had the page number moved on at the failure, its
    // rows would be missing from the count.
    PullPastTheEnd();
    EXPECT_EQ(Winners().Count(), int(sandbox::kEarlierJackpots))
        << "the page that failed, not the one behind it";

    // If the list still asked for more, this row would arrive and raise the count by one.
    Scenario(R"(web /jackpothistory {"list": [{"nick": "Too many"}]})");
    PullPastTheEnd();
    EXPECT_EQ(Winners().Count(), int(sandbox::kEarlierJackpots)) << "a short page was the last";
}

TEST_F(BannersTest, TabsMedalsAndTheNewMark) {
    OpenLists(ListPage::AllInOrFold, GameType::AOF);
    Tap("btn_jackpotUserList");
    EXPECT_THAT(Texts("_obj_New"), SizeIs(1));
    EXPECT_FALSE(Sees("_img_medal"));
    const auto tabs = Shown<JackpotWinnerList>().GetObject().Parent()->GetAllBelow<engine::Toggle>();
    tabs[3]->Set(true);
    Wait(1);
    // Rows count from 0, so the third has a medal and the fourth has none.
    EXPECT_TRUE(Winners().RowAt(2)->Find("_img_medal")->Active());
    EXPECT_FALSE(Winners().RowAt(3)->Find("_img_medal")->Active());
    tabs[2]->Set(true);
    Wait(1);
    EXPECT_TRUE(Sees("_obj_noList"));

    // Opened again, the list is back at its first tab with its 20 rows, and the mark is gone
    // because the winner has been seen.
    Tap("btn_closeWinners");
    Tap("btn_jackpotUserList");
    EXPECT_TRUE(tabs[0]->On() && !tabs[2]->On());
    EXPECT_EQ(Winners().Count(), 20);
    EXPECT_THAT(Texts("_obj_New"), IsEmpty());
    Tap("_btn_detail");
    EXPECT_TRUE(Sees("_goHand"));
}

// The newest stage seen is kept in the preferences, and rows of a newer one are marked. Twice 12
// and once 2 give two marks at first and none at the second look.
TEST_F(BannersTest, ABadBeatsStageIsNewOnceAndByItsWholeNumber) {
    OpenLists(ListPage::Holdem, GameType::NLH);
    // Counts the marks before closing the list. Each call opens it afresh, so it must be closed
    // when the call begins.
    const auto marked = [&](const char* stages) {
        Scenario(fmt::format(R"(web /jackpothistory {{"list": [{}]}})", stages));
        Tap("btn_JackpotUserList");
        const size_t marks = Texts("_obj_New").size();
        Tap("btn_closeWinners");
        return marks;
    };
    const char* twelve = R"({"stage": 12}, {"stage": 12}, {"stage": 2})";
    EXPECT_EQ(marked(twelve), 2u);
    EXPECT_EQ(engine::StoredPreferences().GetText("NEW_BBJ_JACKPOT_STAGE_101"), "12y");
    EXPECT_EQ(marked(twelve), 0u);
    EXPECT_EQ(marked(""), 0u);
    EXPECT_EQ(engine::StoredPreferences().GetText("NEW_BBJ_JACKPOT_STAGE_101"), "12n");
    // The stored text "12n" contains a 2, so a search for the digit would take stage 2 for known.
    // The one mark shows that whole numbers are compared.
    EXPECT_EQ(marked(R"({"stage": 2})"), 1u);
}

TEST_F(BannersTest, AFailedListSaysSoAndIsTriedAgain) {
    OpenLists(ListPage::Omaha, GameType::PLO_SE);
    Scenario(R"(web /jackpothistory {"result": 1})");
    Tap("btn_JackpotUserList");
    EXPECT_FALSE(Sees("_obj_loading"));
    Scenario(R"(web /jackpothistory {"list": 7})");
    // Has to be announced before the tap that causes it: the first retry meets the list that is a
    // number.
    harness::ExpectError("another type");
    Tap("btn_retryWinners");
    // The second retry gets the sandbox's own answer, with all winners at once.
    Tap("btn_retryWinners");
    EXPECT_EQ(Winners().Count(), int(sandbox::kEarlierJackpots));
}

TEST_F(BannersTest, TheRakeRaceShowsTheBestRanksFirst) {
    OpenLists(ListPage::Holdem, GameType::NLH);
    packets::P_GENERAL_Ranking_Simple_List_RES reply;
    // Adds one rank; 101 is the game that the banner is asked for below, so "omaha" with 102 must
    // not appear.
    const auto add = [&](const char* name, int channel, uint32_t rank, int game = 101) {
        reply.ranking_simple_list.push_back({.group_title = name,
                                             .game_type = packets::_e_ranking_game_type(game),
                                             .channel_type = packets::_e_ranking_channel_type(channel),
                                             .my_rank = rank});
    };
    add("pro", 5, 12), add("fish", 1, 0), add("rookie", 2, 12), add("omaha", 1, 1, 102);
    Shown<RakeRaceBanner>().SetBannerInfo(reply, RakeRaceBanner::NLH);
    // A rank of 0 goes last, behind worse but real ranks. Pro and rookie are both twelfth, so the
    // lower channel, 2 before 5, decides.
    EXPECT_THAT(Texts("_text_rankname"), ElementsAre("rookie", "pro", "fish"));
    EXPECT_FALSE(Sees("btn_more_info"));
    EXPECT_FALSE(Sees("prize_label"));

    add("expert", 4, 0), add("novice", 3, 3);
    Shown<RakeRaceBanner>().SetBannerInfo(reply, RakeRaceBanner::NLH);
    Tap("btn_more_info");
    // The first three names are the banner's, by rank: 3, 12, 12. The other five are the panel's,
    // by channel from 1 to 5, whatever the rank.
    EXPECT_THAT(Texts("_text_rankname"),
                ElementsAre("novice", "rookie", "pro", "fish", "rookie", "novice", "expert", "pro"));
}

TEST_F(BannersTest, TheBackKeyClosesTheRankPanelFirstAndWorksAfterATap) {
    OpenLists(ListPage::Holdem, GameType::NLH);
    Tap("btn_more_info");
    Back();
    EXPECT_FALSE(Sees("panel_info"));
    // The first Back may close just the panel; the steps below need the lists still open.
    ASSERT_TRUE(Lists());
    Tap("btn_more_info");
    Do("tap 30 1200\nwait 1");
    EXPECT_FALSE(Sees("panel_info"));
    // With the panel closed by a tap, Back must go to the lists at once and not be spent on a
    // panel that is gone.
    Back();
    EXPECT_FALSE(Lists());
}

TEST_F(BannersTest, TheRakeRaceLeadsToItsArticle) {
    OpenLists(ListPage::Omaha, GameType::PLO);
    Tap("btn_banner_info");
    EXPECT_TRUE(ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::NewsInfoPopup));
}

TEST_F(BannersTest, ARepeatedReplyDoesNotDoubleThePrizeList) {
    OpenLists(ListPage::Tournaments);
    const auto prizes = engine::Layouts::Build<AOF_QuillpotPrizeInfo_Container>(Lists()->GetObject());
    const auto list = prizes->GetObject().GetBelow<engine::ListView>();
    prizes->UpdateInfo(_e_si_no::HO_AOF);
    Wait(1);
    const int groups = list->Count();
    // Without rows the comparison at the end would hold for an empty list too.
    EXPECT_GT(groups, 0);
    prizes->GetQuillpotPrizeInfos();
    Wait(1);
    EXPECT_EQ(list->Count(), groups);
}

}  // namespace
}  // namespace lobby
