// The rules of rankings, and their mishaps in the real client. The tours walk the main ways.
#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "net/packets/lobby/ranking/general.h"
#include "profile/rankings/boards/tournament_list_renew.h"
#include "profile/rankings/history/history_standings.h"
#include "profile/rankings/model/reward_groups.h"
#include "profile/rankings/model/standings_window.h"
#include "profile/rankings/model/venue_schedules.h"
#include "profile/rankings/venues/pub_rank_popup.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/world.h"
#include "tests/harness/play_test.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"

namespace rankings {
namespace {

using packets::uint32;

// Checks the rules of ranking lists as plain calculations, then plays the ranking popups in the
// client with late, failing and outdated replies. The window tests merge pages of consecutive
// ranks and look at where the next request would begin. The played tests count the requests that
// reached the sandbox and read the rows in sight. Ranks() includes both ends and gives its rows
// one name, which tells renewed rows from older ones.
packets::List<StandingsWindow::Row> Ranks(uint32 first, uint32 last, const char* name = "") {
    packets::List<StandingsWindow::Row> rows;
    for (uint32 rank = first; rank <= last; ++rank) rows.push_back({.nick_name = name, .rank = rank});
    return rows;
}

// The start lies four ranks before the own one: 80 gives 76. From 81 on, rank - 50 rows are
// skipped, and 31 + 46 is 77, again four before. A rank of 3 would fall below zero and stays at 0.
TEST(StandingsWindow, BeginsAroundTheOwnRank) {
    const struct {
        uint32 rank, skipped;
        int top;
    } cases[] = {{0, 0, 0}, {3, 0, 0}, {5, 0, 1}, {80, 0, 76}, {81, 31, 46}, {70'000, 69'950, 46}};
    for (const auto& one : cases) {
        EXPECT_EQ(StandingsWindow::StartFor(one.rank).skipped, one.skipped) << one.rank;
        EXPECT_EQ(StandingsWindow::StartFor(one.rank).top, one.top) << one.rank;
    }
    // A jump can't start before the window's first rank: 3 gives 1, and 6 gives 4 where the first
    // three are kept apart.
    EXPECT_EQ(StandingsWindow(false).JumpTo(3).top, 1);
    EXPECT_EQ(StandingsWindow(true).JumpTo(6).top, 4);  // the first of its rows
    EXPECT_EQ(StandingsWindow(true).JumpTo(100).skipped, 50u);
}

TEST(StandingsWindow, GrowsWithoutAGapAndRenewsWhatItHas) {
    StandingsWindow window(true);
    window.Merge(Ranks(1, 100));
    // The first three are left out of these rows, so index 0 holds rank 4 and index 96 holds rank
    // 100.
    EXPECT_EQ(window.Rows().front().rank, 4u);
    EXPECT_EQ(window.After(0, 9), std::nullopt);
    // Index 20 shows rank 24, where the renewed page begins. At the end of the rows it begins at
    // 50, well inside what is held, so the two pages overlap.
    EXPECT_EQ(window.After(20, 30), 24u);
    EXPECT_EQ(window.After(80, 96), 50u);

    window.Merge(Ranks(51, 120, "new"));  // not a full page: the end of the ranking
    // Ranks 4 to 50 stay and 51 to 120 are put in: 47 + 70 = 117. The names checked below show
    // that the overlap was replaced and not doubled.
    EXPECT_EQ(window.Rows().size(), 117u);
    EXPECT_EQ(window.Rows()[size_t(window.IndexOf(100))].nick_name, "new");
    EXPECT_EQ(window.Rows()[size_t(window.IndexOf(50))].nick_name, "");
    EXPECT_EQ(window.After(100, 116), std::nullopt);

    // This page doesn't touch the ranks held up to 120. The old rows are dropped, since keeping
    // them would leave a gap that looks like neighbouring ranks.
    window.Merge(Ranks(451, 550));
    EXPECT_EQ(window.Rows().front().rank, 451u);
    // Scrolling up asks from 50 before the first rank held: 451 - 50 = 401.
    EXPECT_EQ(window.After(0, 9), 401u);
    EXPECT_EQ(window.Rows().size(), 100u);
}

TEST(Rankings, RewardsAreGroupedByTheirRanks) {
    using enum packets::_e_ranking_reward_item_type;
    // Equal ranges are joined although others stand between them, and groups come out by rank, the
    // narrower 1-1 before 1-3. The range that runs backwards (11 to 5) and the one starting at 0
    // are left out.
    packets::List<packets::_s_general_reward_info> rows;
    for (const auto& [first, last, type] : {std::tuple(4u, 10u, _medal_),
                                            {1u, 1u, _trophy_},
                                            {4u, 10u, _gold_},
                                            {1u, 1u, _gold_},
                                            {11u, 5u, _gold_},
                                            {0u, 3u, _gold_},
                                            {1u, 3u, _badge_}})
        rows.push_back({.rank_start = first, .rank_end = last, .item_type = type});
    std::string groups;
    for (const auto& group : GroupRewards(rows))
        groups += fmt::format("{}-{}:{} ", group.rank_start, group.rank_end, group.list.size());
    EXPECT_EQ(groups, "1-1:2 1-3:1 4-10:2 ");
}

TEST(Rankings, BoardsHaveAnOrderOfTheirOwn) {
    using enum packets::_e_ranking_rank_type;
    const auto sorted = [](packets::_e_ranking_rank_type type, bool refreshed) {
        Tournament_List_renew::Boards boards;
        // Boards 2 and 3 share a channel but not a date type, so they show how ties are settled: 3
        // goes first for tournaments, 2 for rake races. Board 3 is also the special one, which
        // leads after a refresh. Events come out as they went in.
        for (const auto& [id, channel, date] : {std::tuple(1, 0, 3), {2, 3, 3}, {3, 3, 1}, {4, 6, 1}})
            boards.push_back({.schedule_id = packets::uint64(id),
                              .date_type = packets::_e_ranking_date_type(date),
                              .channel_type = packets::_e_ranking_channel_type(channel),
                              .special = id == 3});
        Tournament_List_renew::Sort(boards, type, refreshed);
        std::string order;
        for (const auto& board : boards) order += std::to_string(board.schedule_id);
        return order;
    };
    EXPECT_EQ(sorted(_mtt_, false), "4321");
    EXPECT_EQ(sorted(_mtt_, true), "3124");
    EXPECT_EQ(sorted(_rake_race_, false), "4231");
    EXPECT_EQ(sorted(_mtt_event_, false), "1234");
}

class RankingsTest : public harness::PlayTest {
protected:
    void SetUp() override { EnterLobby(); }
    // The count runs on through the whole test, so callers take it before and after and compare
    // the two.
    template <class Request>
    int TimesAsked() {
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
    // Gives "(hidden)" for a widget that isn't in sight, which a test may also expect on purpose.
    std::string TextOf(const std::string& path) {
        const engine::Object* object = client::FindInSight(path);
        return object ? object->Get<engine::Text>()->Get() : "(hidden)";
    }
};

// Replies don't name their ranking. The first one comes two seconds after it was given up, while another
// ranking is being asked for; also when the player had closed the first one long before.
TEST_F(RankingsTest, ALateReplyNeverFillsAnotherRanking) {
    // Both rounds ask for the second ranking at about 11 seconds and get its answer at about 13.
    // The first one's reply falls between, at about 12. With 10.5 the client has given up before
    // the popup closes; with 1.0 the player closes it while it is still waiting.
    for (const double open : {10.5, 1.0}) {
        Scenario("reply GENERAL_Ranking_Info late 12");
        ui::ShowRankingInfoPopup(101, 0);
        Wait(open);
        ui::PopupManager::Instance()->ClosePopup(ui::PopupType::RankingInfoPopup);
        // A notice is there in only one of the two cases, so the press depends on finding it.
        Do("if btn_single\npress btn_single\nend");
        Wait(11 - open);
        Scenario("reply GENERAL_Ranking_Info late 2");
        ui::ShowRankingInfoPopup(201, 0);
        ASSERT_TRUE(Until([&] { return Sees("item_rank4"); }, 15)) << open;
        EXPECT_EQ(TextOf("_title"), "Tournaments of the week") << open;
        // The title is checked again later, in case a stray reply overwrites a list that was right
        // at first.
        Wait(5);
        EXPECT_EQ(TextOf("_title"), "Tournaments of the week") << open;
        Do("press _btnBack\nwait 1");
    }
}

TEST_F(RankingsTest, AFailedListCanBeAskedForAgain) {
    // Each failure is spent by one request, so a single press on retry is enough to bring the
    // list.
    Scenario("reply GENERAL_Ranking_Info code -1002\nweb /ranking status 500");
    ui::ShowRankingInfoPopup(101, 0);
    Do("press _btnRetry\nexpect widget item_rank4\npress _btnBack\nwait 1");
    ui::ShowRankHistoryPopup(2, 1, 0, "Tournaments");
    Do("press _btnRetry\nexpect widget item_history1\npress _btnBack\nwait 1");
    Scenario("reply PUB_Schedule_Lists code -1002");
    using namespace ui::enums::PubRankPopup;
    ui::ShowPubRankingInfoPopup(TIME_TOGGLE_TYPE::MONTH, RANK_TOGGLE_TYPE::PLACE, 0, 0);
    // Here the retry button is passed over: choosing the week must recover from the failed
    // schedules by itself. The check below makes sure that the loading screen isn't left lying on
    // top.
    Do("expect widget _btnRetry\npress _weekToggle\nexpect widget item_place4");
    EXPECT_FALSE(ui::PopupManager::Instance()->IsShowLoadingUI());
}

// On a ranking's first day the first three may be all.
TEST_F(RankingsTest, FirstPlacesAloneAreNoEmptyRanking) {
    Scenario(R"(reply GENERAL_Ranking_Info always {"rank_list": [{"nick_name": "Ann", "rank": 1}]})");
    ui::ShowRankingInfoPopup(101, 0);
    Do("expect text Ann");
    // Ann stands among the first places, apart from the rows below. Empty rows alone must
    // therefore not bring up the notice that there is no list.
    EXPECT_FALSE(Sees("_goNoList"));
    Scenario(R"(reply GENERAL_Ranking_Info always {"rank_list": []})");
    ui::ShowRankingInfoPopup(101, 0);
    // The second reply is really empty, and nothing of the first may linger.
    Do("expect widget _goNoList\nexpect no text Ann");
}

TEST_F(RankingsTest, ScrollingLoadsTheNextRanksAndStaysInPlace) {
    // Opens around rank 90, so that there are ranks to load in the direction of the swipes.
    ui::ShowRankingInfoPopup(101, 90);
    Do("expect widget item_rank90\nwait 1");
    const int before = TimesAsked<packets::P_GENERAL_Ranking_Info_REQ>();
    const auto list = client::FindInSight("_rows")->Get<ui::PagedList>();
    for (int turn = 0; turn < 12; ++turn) Do("swipe 360 1100 360 500\nwait 1");
    EXPECT_GT(TimesAsked<packets::P_GENERAL_Ranking_Info_REQ>(), before);
    // Loading changes the rows while the list is being moved. If its position weren't carried
    // over, it could end up showing none.
    ASSERT_FALSE(list->View().ShownRows().empty());
    // More than 150 rows mean that pages were joined, not that one took the place of another.
    EXPECT_GT(list->View().Count(), 150);
    for (int turn = 0; turn < 12; ++turn) Do("swipe 360 1100 360 500\nwait 1");
    EXPECT_TRUE(Sees("item_rank250"));
}

// A rake race tells each player's prize; the last reward that fits counts, and only gold.
TEST_F(RankingsTest, ARakeRacesPastNamesThePrizesAlsoWhenTheyFail) {
    const auto period = std::make_shared<packets::HISTORYLIST_Info>();
    period->rhno = 101101;
    period->rno = 1011;
    period->rank_type = 5;
    // The rows handed over name no prizes. These are looked up from the rewards of the ranking,
    // which is why the failing service below hides them and leaves the names.
    const auto detail = std::make_shared<packets::KRV_RANKING_DETAIL_HISTORYLIST_RES>();
    for (int rank = 1; rank <= 12; ++rank)
        detail->list.push_back({.uno = rank, .rank = rank, .nickname = "Ann"});
    ui::ShowRankHistoryInfoPopup(period, detail);
    Do("expect in item_rank7 Prize 1M\nexpect in item_rank11 Prize 100K\npress _btnBack\nwait 1");

    Scenario("web /ranking status 500");
    ui::ShowRankHistoryInfoPopup(period, detail);
    // Ann came with the detail and must show even though the rewards failed. The prize is hidden
    // rather than shown as nothing won.
    Do("wait 1\nexpect in item_rank7 Ann");
    EXPECT_EQ(TextOf("item_rank7/_prize"), "(hidden)");
}

TEST_F(RankingsTest, VenueRowsAreRenewedOnceTheyAreOutOfDate) {
    using namespace ui::enums::PubRankPopup;
    ui::ShowPubRankingInfoPopup(TIME_TOGGLE_TYPE::WEEK, RANK_TOGGLE_TYPE::PLACE, 300, 0);
    Do("expect widget item_place5\nwait 1");
    const std::string before = TextOf("item_place5/_name");
    const int asked = TimesAsked<packets::P_PUB_Rank_List_REQ>();
    Scenario("rankings move 3");
    // Long enough for the rows to go out of date. Time alone must cause no request, only the next
    // touch.
    Wait(25);
    EXPECT_EQ(TimesAsked<packets::P_PUB_Rank_List_REQ>(), asked);  // nobody has touched the list
    // Forty pixels are enough to count as a touch and hardly move the list, so the same row can be
    // compared.
    Do("swipe 360 1000 360 960\nwait 2");
    EXPECT_NE(TextOf("item_place5/_name"), before);
    const int renewed = TimesAsked<packets::P_PUB_Rank_List_REQ>();
    EXPECT_GT(renewed, asked);
    // The list has just been renewed, so a second touch within its time must not ask again.
    Do("swipe 360 1000 360 1040\nwait 5");
    EXPECT_EQ(TimesAsked<packets::P_PUB_Rank_List_REQ>(), renewed);  // still good by the server's word
}

TEST_F(RankingsTest, AnotherTabOfAPastWeekStaysInThePast) {
    using namespace ui::enums::PubRankPopup;
    ui::ShowPubRankingInfoPopup(TIME_TOGGLE_TYPE::WEEK, RANK_TOGGLE_TYPE::PLACE, 302, 1);
    Do("expect widget item_place5\nwait 1");
    // Taken once, before any tab is changed, so both tabs are compared with the week first chosen
    // and not with each other.
    const std::string week = TextOf("_timeline_title");
    Do("press _playerToggle\nwait 1");
    EXPECT_EQ(TextOf("_timeline_title"), week);
    Do("press _pubToggle\nwait 1");
    EXPECT_EQ(TextOf("_timeline_title"), week);
}

TEST_F(RankingsTest, HeldPointsAreToldExactly) {
    using namespace ui::enums::PubRankPopup;
    ui::ShowPubRankingInfoPopup(TIME_TOGGLE_TYPE::WEEK, RANK_TOGGLE_TYPE::PLACE, 300, 0);
    Do("expect widget item_place5\nwait 1");
    // Calls the handler for holding a row directly. The exact points keep four decimals.
    client::FindInSight("item_place5")->Get<ItemPubRankInfo>()->Perform("PointInfo_On");
    Wait(0.2);
    Shot("points-held");
    EXPECT_EQ(TextOf("item_place5/_pointinfo"), "Exactly 1,234,567.9012 points");
}

TEST_F(RankingsTest, MembershipFollowsTheServersNotices) {
    app::DataManager& data = *app::DataManager::Instance();
    Scenario("venue joined");
    Wait(1);
    EXPECT_GT(app::AccountManager::Instance()->placeID, 0);
    EXPECT_FALSE(app::AccountManager::Instance()->placeName.empty());
    // Leaving must clear the membership the client took over above, or it would go on acting for a
    // venue the player no longer belongs to.
    Scenario("venue left");
    Do("expect text @setting_agentcode_input_expulsion\npress btn_single");
    EXPECT_LT(app::AccountManager::Instance()->placeID, 1);
    Scenario("venue refused");
    Do("expect text @setting_agentcode_input_deny\npress btn_single");
    // The mark for a refusal has to be down again once the notice was confirmed.
    EXPECT_FALSE(data.Check_JoinReject);

    const int schedules = TimesAsked<packets::P_PUB_Schedule_Lists_REQ>();
    // With no venue ranking open, a changed schedule is nobody's concern and must cause no
    // request.
    Scenario("push PUB_Schedule_Status_NOTIFY {\"type\": 1}");
    Wait(1);
    EXPECT_EQ(TimesAsked<packets::P_PUB_Schedule_Lists_REQ>(), schedules);
    using namespace ui::enums::PubRankPopup;
    ui::ShowPubRankingInfoPopup(TIME_TOGGLE_TYPE::WEEK, RANK_TOGGLE_TYPE::PLAYER, 0, 0);
    Wait(1);
    Scenario("push PUB_Schedule_Status_NOTIFY {\"type\": 2}\npush PUB_Schedule_Status_NOTIFY {\"type\": 1}");
    Wait(1);
    // Opening the popup and the two notices together come to exactly two requests, counted from
    // before the popup was there.
    EXPECT_EQ(TimesAsked<packets::P_PUB_Schedule_Lists_REQ>(), schedules + 2);
}

TEST_F(RankingsTest, AResultGreetsThePlayer) {
    Scenario("rankings result");
    ui::ShowRankingRewardPopup(std::make_shared<packets::_s_popuplist_info>(
        packets::_s_popuplist_info{packets::popuplist::ranking_board, 7, "<b>Race", "11||100000000",
                                   "13|Sunday ticket|2", "", "no reward"}));
    // The gap before the 2 is a no-break space, so the number stays on the line of its ticket. The
    // raw 100000000 is told as 1M, a hundredth of it.
    Do("expect text Sunday ticket X\u00A02\nexpect text 1M\nwait 1");
    // Searches for the word only, since the title comes with markup in front.
    EXPECT_NE(TextOf("_mainText").find("Race"), std::string::npos);
    Shot("ranking-result");
    Do("press _btnCloseResult");
}

}  // namespace
}  // namespace rankings
