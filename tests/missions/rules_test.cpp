/*
 * Checks the rules by which missions are sorted, worded and counted, mostly from tables of inputs
 * and expected results. Most tests fill the model directly or call a plain function and need no
 * server; the one on rake back enters the lobby, since it is about how many requests are sent.
 * Data put into the singletons is what the functions under test read, so it has to be set before
 * the call.
 */
#include "app/data_manager.h"
#include "missions/model/beginners_road.h"
#include "missions/model/cubes.h"
#include "missions/model/mission_texts.h"
#include "missions/rakeback/history_page.h"
#include "tests/harness/play_test.h"
#include "ui/openers/shop.h"

namespace missions {
namespace {

using enum SharkRoadDifficulty;
using enum UserMissionProgressState;
using enum SharkRoadMissionState;

class MissionRulesTest : public harness::PlayTest {
protected:
    // The number is the same as the step, so a normal and a hard mission of one step differ only
    // in their track and state.
    static UserMissionSharkInfo Step(int step, SharkRoadDifficulty track, UserMissionProgressState state) {
        return {.no_ = step, .step_ = step, .mission_difficulty_ = track, .state_ = state};
    }
    // Writes the list as step and track, each entry followed by a space: "3n 3h " is the normal,
    // then the hard mission of step 3.
    static std::string Order(SharRoad_List_Type filter) {
        std::string order;
        for (const auto* mission : BeginnersRoad::Instance()->List(filter))
            order += fmt::format("{}{} ", mission->step_, mission->mission_difficulty_ == kHard ? "h" : "n");
        return order;
    }
};

TEST_F(MissionRulesTest, FinishedStepsOfTheRoadComeLast) {
    auto reply = std::make_shared<BeginnersRoad::Reply>();
    reply->start_date_ = 1;
    reply->normal_step_missions_ = {Step(1, kNormal, kON_REWARDED), Step(2, kNormal, kON_REWARDED),
                                    Step(3, kNormal, kON_PROGRESS), Step(4, kNormal, kON_REWARDED)};
    reply->hard_step_missions_ = {Step(1, kHard, kON_REWARDED), Step(2, kHard, kON_REWARDED),
                                  Step(3, kHard, kON_PROGRESS), Step(4, kHard, kON_COMPLETED)};
    reply->today_login_mission_ = Step(9, kNormal, kON_COMPLETED);
    BeginnersRoad::Instance()->Take(reply);
    // Steps stay together, normal before hard. Steps 3 and 4 come first in rising order, since
    // each has a mission not yet rewarded: 4n is done with, but 4h still waits to be collected.
    // Steps 2 and 1, rewarded on both tracks, follow in falling order.
    EXPECT_EQ(Order(SharRoad_List_Type::ALL), "3n 3h 4n 4h 2n 2h 1n 1h ");
    EXPECT_EQ(Order(SharRoad_List_Type::PROCEED), "3n 3h ");
    // Of the steps, 4h alone waits; today's login mission makes it two. Hard missions count as
    // cleared whether rewarded (1 and 2) or merely completed (4), hence three.
    EXPECT_EQ(BeginnersRoad::Instance()->CountStepsWaiting(), 1);
    EXPECT_EQ(BeginnersRoad::Instance()->CountWaiting(), 2);
    EXPECT_EQ(BeginnersRoad::Instance()->CountHardCleared(), 3);
}

TEST_F(MissionRulesTest, AHardMissionWaitsForTheNormalOne) {
    const auto done = Step(3, kNormal, kON_COMPLETED), open = Step(3, kNormal, kON_PROGRESS);
    const struct {
        UserMissionSharkInfo mission;
        const UserMissionSharkInfo* normal;
        std::optional<SharkRoadMissionState> look;
    } kCases[] = {{Step(3, kHard, kON_PROGRESS), &open, NOTOPEN},
                  {Step(3, kHard, kON_PROGRESS), &done, OPEN_PROCEED},
                  {Step(3, kHard, kON_PROGRESS), nullptr, OPEN_PROCEED},
                  {Step(4, kNormal, kNOT_START), nullptr, NOTOPEN_TIME},
                  {Step(4, kHard, kNOT_START), nullptr, NOTOPEN},
                  {Step(5, kNormal, kNOT_START), nullptr, std::nullopt},
                  {Step(1, kNormal, kON_REWARDED), nullptr, COMPLETE}};
    // The 3 is the same for all cases: step 4, one beyond it, still has a look, while step 5 has
    // none. A hard mission in progress is closed only while its normal one is given and
    // unfinished; without one, it is open.
    for (const auto& one : kCases) EXPECT_EQ(LookOf(one.mission, 3, one.normal), one.look);
}

TEST_F(MissionRulesTest, Texts) {
    // 90'061 seconds are one day, one hour, one minute and one second; from a day on, minutes and
    // seconds are left out. 3'725 is 3'600 + 2 * 60 + 5.
    EXPECT_EQ(LeftText(90'061), "1d 1h");
    EXPECT_EQ(LeftText(3'725), "01:02:05");
    EXPECT_EQ(LeftText(-1), "Expired");
    // Gold travels in hundredths.
    EXPECT_EQ(ProgressOf({.mission_number = 1005, .current_count = 123'456, .clear_count = 500'000}),
              "1,234/5,000");
    // Unlike mission 1005, where 123'456 becomes 1,234 with the rest cut off, this one counts in
    // whole units and is shown as it is.
    EXPECT_EQ(ProgressOf({.mission_number = 1001, .current_count = 1'234, .clear_count = 5'000}),
              "1,234/5,000");
}

TEST_F(MissionRulesTest, WhatBecameOfACube) {
    app::DataManager::Instance()->RakeBack_Info_List = {
        {.no = 7, .order = 1}, {.no = 8, .order = 2}, {.no = 9, .order = 3}};
    const std::tuple<int, int, int, int> kCases[] = {{-1, 7, 9, 11}, {-1, 7, 8, 1},   {-1, 9, 8, 2},
                                                     {-1, 9, 7, 12}, {-1, 8, 8, 100}, {2, 7, 9, 2}};
    // With type -1 the result follows from the orders: one up gives 1, one down 2, two up 11, two
    // down 12, and no change 100. Type 2 is returned as it is, although 7 to 9 would otherwise
    // give 11.
    for (const auto& [type, from, to, result] : kCases) EXPECT_EQ(CubeResult({type, from, to}), result);
}

TEST_F(MissionRulesTest, RakeBackAsksOnceHoweverItIsOpened) {
    EnterLobby();
    // A reference into the data manager, so the last check sees what a reply may have written
    // since.
    int32_t& cube = app::DataManager::Instance()->MyRake_Info.no;
    cube = 0;
    Scenario("reply Rake_Reward_TP_Info code -2004");  // a second request would succeed
    ui::ShowLobbyRakeBackPopup(ui::enums::LobbyRakeBackPopup::E_TAB_TYPE::INFO);
    Wait(2);
    EXPECT_EQ(cube, 0);
}

TEST_F(MissionRulesTest, ThePageBarNamesFivePages) {
    // Pages come in blocks of five: page 5 of 7 is in the block from 1, with 6 and 7 behind it;
    // page 6 begins the next block, which has one before it and none behind.
    const std::tuple<int, int, int, bool, bool> kCases[] = {
        {1, 1, 1, false, false}, {1, 5, 1, false, false}, {5, 7, 1, false, true}, {6, 7, 6, true, false}};
    for (const auto& [page, pages, first, before, behind] : kCases) {
        const PageBar bar{page, pages};
        EXPECT_EQ(bar.First(), first);
        EXPECT_EQ(bar.HasBlockBefore(), before);
        EXPECT_EQ(bar.HasBlockBehind(), behind);
    }
}

}  // namespace
}  // namespace missions
