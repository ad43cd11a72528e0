// Live events in the real client. The tours walk the main ways; these are the rules and the mishaps.
#include "net/packets/lobby/tournament/lists.h"
#include "sandbox/tournament/schedule/programme.h"
#include "tests/tournament/info/info_fixture.h"
#include "tournament/live/events/leader_board_popup.h"
#include "tournament/live/history/history_pages.h"

namespace tournament {
namespace {

class LiveTest : public InfoPopupTest {};

TEST_F(LiveTest, TagsLanguagesAndOrder) {
    // Blanks around a number are allowed and a repeated 12 counts once. Dropped are x, 3y, the
    // empty item and 99999999999, which does not fit in 32 bits.
    EXPECT_EQ(TagNumbers("12, 7,12,x,3y,,99999999999,9"), (std::vector<int32_t>{12, 7, 9}));

    std::vector<LiveEventMainInfo> events{{1, 1, "", {{4, "March", "2024-03-01~2024-03-05", ""}}},
                                          {2, 1, "", {{2, "February", "2024-02-10~2024-02-11", ""}}},
                                          {3, 1, "", {{4, "Undated", "a~b~c", ""}, {5, "未定", "", ""}}}};
    // Events go by their first day, so February precedes March, and those without a readable date
    // come first. In Japanese the third event shows its own text, while the other two, which have
    // none, fall back on the one they have.
    SortLiveEventList(events);
    engine::Terms::SetLanguage("JP");
    std::string titles;
    for (const auto& event : events) titles += event.Texts()._title + " ";
    EXPECT_EQ(titles, "未定 February March ");

    using List = std::vector<std::string>;
    // The language is still Japanese, whose text is the fifth. A list too short for that gives its
    // first text, and one of six gives nothing.
    EXPECT_EQ(InPlayersLanguage(List{"a", "b", "c", "d", "e"}), "e");
    EXPECT_EQ(InPlayersLanguage(List{"a", "b", "c"}), "a");
    EXPECT_EQ(InPlayersLanguage(List(6, "a")), "");
    // The language is shared by the whole client, so it is put back for whatever compares English
    // text next.
    engine::Terms::SetLanguage("EN");
}

TEST_F(LiveTest, ThreePagesLeadToSatellitesWhichAreEndedWhenLeft) {
    // The lobby may hold streams of its own, so the page is measured by the difference: one more
    // while the satellites are shown, the same set once they are left.
    const Streams before = Subscribed();
    engine::Terms::SetLanguage("KO");
    ui::ShowTournamentLiveEventPopup();
    Do("expect text 하버 페스티벌\nwait 1\nshot 01-groups\npress item_Group0\nexpect in item_Main_0 메인 "
       "이벤트\n"
       "press item_Main_0\nexpect text 정오에 입장하고\npress _toggleSatelliteTab\nexpect widget "
       "MTTTable0\nwait 5\n"
       "shot 02-satellites");
    engine::Terms::SetLanguage("EN");
    EXPECT_EQ(Subscribed().size(), before.size() + 1);
    EXPECT_EQ(TimesAsked<packets::P_MTT_Tour_Tag_Start_REQ>(), 1);

    CutLink();
    // A new link knows nothing of the old subscription, so the page has to ask for its satellites
    // a second time by itself.
    EXPECT_TRUE(Until([&] { return TimesAsked<packets::P_MTT_Tour_Tag_Start_REQ>() == 2; }));
    Do("wait 5\npress _btnBack\nexpect widget item_Main_0");
    EXPECT_EQ(Subscribed(), before);
    Do("press item_Main_1\nexpect text Doors open\npress _btnBack\nwait 1\npress _btnBack\nexpect widget "
       "item_Group0\n"
       "press _btnBack\nexpect widget enterGameButton");

    // "x" holds no tag number, so the popup says that there are none without asking the server;
    // the count stays at 2.
    ui::ShowLiveEventSatellitePopup("x", "No tags");
    Do("expect text @storagebox_nonetournament\npress _btnBack\nwait 1");
    EXPECT_EQ(TimesAsked<packets::P_MTT_Tour_Tag_Start_REQ>(), 2);
}

TEST_F(LiveTest, SatellitesGoOnBeyondTheFirstWindow) {
    // Must exceed the 40 rows of the first window, or moving to the end would load nothing more.
    constexpr int kSatellites = 65;
    for (int i = 0; i < kSatellites; ++i) Scenario("tournament quick 2 satellite open starts 3000");
    ui::ShowLiveEventSatellitePopup(std::to_string(sandbox::kSatelliteTag), "Many");
    Do("expect widget MTTTable0\nwait 1");
    const auto list = client::FindInSight("_mLoopListView")->Get<engine::ListView>();
    EXPECT_EQ(list->Count(), 40);
    // Each turn goes to the last row, which asks for the next window, and waits for it. The count
    // is then compared with "at least", as the schedule may have satellites besides these 65.
    for (int turn = 0; turn < 6; ++turn) {
        list->MoveTo(list->Count() - 1);
        Wait(2);
    }
    EXPECT_GE(list->Count(), kSatellites);
    EXPECT_TRUE(Sees(fmt::format("MTTTable{}", list->Count() - 1)));
    // With everything loaded, resting on the last row must not go on asking.
    const int asked = TimesAsked<packets::P_MTT_Tour_Tag_Start_REQ>();
    Wait(5);
    EXPECT_EQ(TimesAsked<packets::P_MTT_Tour_Tag_Start_REQ>(), asked);
}

TEST_F(LiveTest, APastLeagueCanBeNarrowedToOnesOwnTournaments) {
    const auto league = std::make_shared<packets::KRV_EVENTHISTORY_LIST_RES>();
    // Only the second carries user_flag, the mark of the player's own, so the toggle hides the
    // first and a second press brings it back.
    league->tour_list = {{.tno = 1, .title = "Missed Cup"},
                         {.tno = 2, .title = "Played Cup", .user_flag = 1}};
    ui::ShowLiveEventListHistoryPopup(league, "Winter");
    Do("expect text Missed Cup\npress _toggle_fillter\nexpect no text Missed Cup\n"
       "expect in Item_LiveEventHistoryList0 Played Cup\npress _toggle_fillter\nexpect text "
       "Missed Cup");
}

TEST_F(LiveTest, AFailedPageCanBeAskedAgainAndAClosedOneBlocksNothing) {
    // The status holds for one request, so the retry gets the page. The event was opened without
    // tags, which is why no button to satellites may show.
    Scenario("web /event status 500");
    ui::ShowLiveEventInfoPopup(13, "Main Event", "", "", 1);
    Press("btn_retryList", 15);
    Do("expect text Doors open");
    EXPECT_FALSE(Sees("_goSatellitebtn"));

    // The popup is closed about a second in, long before its page comes. The loading sign must go
    // with it and not wait for the answer.
    Scenario("web /event late 8");
    ui::ShowLiveEventInfoPopup(12, "Bounty Regatta", "", "", 1);
    Wait(1);
    EXPECT_TRUE(ui::PopupManager::Instance()->IsShowLoadingUI());
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::LiveEventInfo);
    Wait(1);
    EXPECT_FALSE(ui::PopupManager::Instance()->IsShowLoadingUI());
    // Outlasts the eight seconds, so that the answer arrives within this test and finds its popup
    // gone.
    Wait(8);
}

TEST_F(LiveTest, TheLeaderBoardGoesByItsPeriod) {
    ui::ShowTournamentLeaderBoardPopup(1);
    // Waits for the board's own answer first, as it could otherwise arrive later and replace what
    // is shown by hand below.
    Do("expect widget item_LeaderBoard_3");
    const auto popup = ui::PopupManager::Instance()->Find<TournamentLeaderBoardPopup>();
    const std::string past = "2001-01-01 00:00:00", future = "2099-01-01 00:00:00";
    const std::vector<LeaderBoardInfo> list{{1, "Ann", "KR", "9", 16, "12345"},
                                            {2, "-", "", "", 16, "12300"}};

    popup->Show({future, future, {}, list});
    Do("expect text @mtt_leaderboard_noti1\nexpect no text Ann");
    // A start that cannot be read counts as one still to come, so no ranks are shown.
    popup->Show({"soon", future, {}, list});
    Do("expect text @mtt_leaderboard_noti1");
    popup->Show({past, future, {}, {}});
    Do("expect text @mtt_leaderboard_noti2");
    popup->Show({past, past, {}, list});
    // A period that is over still shows its ranks. Points are stored in hundredths: 12345 reads
    // 123.45, and 12300 reads 123 without decimals.
    Do("press _btnCloseNote\nexpect in item_LeaderBoard_0 123.45");
    EXPECT_EQ(TextOf("item_LeaderBoard_1/_textGold"), "123");
}

TEST_F(LiveTest, APastTournamentShowsItsOwnGameCurrencyAndPrizes) {
    const sandbox::Tournament& truth = Truth(kOver);
    ui::ShowLiveEventInfoHistoryPopup(kOver, truth.terms.name, truth.Pool());
    Do("expect text Starting chips\nwait 1");
    EXPECT_EQ(TextOf("_text_entryCnt_value"), std::to_string(truth.entries().size()));

    client::FindInSight("_pages")->Get<EventHistory_InfoPage_Info>()->Show(
        {.end_time = "never", .buyin = 500, .si_no = 205, .blindup_sec = 630});
    Frame();
    EXPECT_EQ(TextOf("_text_gameType_value"), "PLO");
    EXPECT_EQ(TextOf("_text_buyin_value"), "500");
    EXPECT_EQ(TextOf("_text_mainTime_value"), "-");
    EXPECT_EQ(TextOf("_text_blindLevelup_value"), "Every 10 min 30 s");
    EXPECT_EQ(TextOf("_text_breakTime_value"), "(hidden)");

    // The winner is taken from the sandbox, so the first prize must name whoever really won there.
    Do("press tab_prizes\nexpect in Item_LiveEventHistory_Prize0 " + truth.Winner()->user->nickname);
}

}  // namespace
}  // namespace tournament
