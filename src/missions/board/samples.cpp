/*
 * Fills the mission, road and cube models with made-up replies and holds a table of named samples
 * that open the screens showing them. Mission lists go in through MissionBoard::Take, which real
 * replies pass through as well, and the road through BeginnersRoad::Take, while cube data is
 * written straight into DataManager. Ends are reckoned from the current time, so a countdown has
 * time left whenever a sample is opened. In each callback the order of filling and opening
 * matters, because some data must be there before the page and some must replace what the page
 * began with.
 */
#include "missions/board/samples.h"

#include "app/data_manager.h"
#include "app/text/server_time.h"
#include "commands/host/client_host.h"
#include "engine/store/preferences.h"
#include "missions/model/beginners_road.h"
#include "missions/model/mission_board.h"
#include "missions/model/mission_texts.h"
#include "missions/rakeback/rake_back_pages.h"
#include "ui/openers/people.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace missions {
namespace {

using namespace packets;
using SampleRule = _e_mission_rule;
constexpr auto gold = _e_currency::gold, jewel = _e_currency::jewel, ticket = _e_currency::ticket;

// A negative count gives a moment in the past, as the start of a road that has begun needs.
int64 InSeconds(int64 seconds) { return engine::UnixSeconds(app::GetCurrentUTCTime()) + seconds; }

// The clear mark is derived from the two counts, so it can't contradict them: 3 of 3 is complete,
// 1'234'500 of 5'000'000 is none. The goal is given twice, as property1 and as clear_count.
_s_mission_condition_info SampleTask(SampleRule rule, int32 task, int64 goal, int64 done) {
    return {.number = 1,
            .rule = rule,
            .mission_number = task,
            .property1 = goal,
            .current_count = done,
            .clear_count = goal,
            .clear = done < goal ? _e_mission_condition_clear_type::none
                                 : _e_mission_condition_clear_type::complete};
}

// Covers the three clear types and a package of several conditions, of which one is complete and
// two are not. The rows aren't in display order, since Take sorts them: number 2 with its waiting
// reward comes first, then 3 and 4, and the collected number 1 last.
P_Mission_List_RES SampleList() {
    using enum _e_mission_clear_type;
    P_Mission_List_RES reply;
    // 18'429 seconds are 5 hours, 7 minutes and 9 seconds, so each unit of a countdown has
    // something to show.
    reply.end_date = InSeconds(18'429);
    reply.lists = {{1,
                    _e_mission_package_type::normal,
                    complete,
                    {{gold, 500'000, ""}},
                    {SampleTask(SampleRule::NLH, 1001, 3, 3)}},
                   {2,
                    _e_mission_package_type::normal,
                    enable_reward,
                    {{gold, 2'000'000, ""}, {jewel, 5, ""}},
                    {SampleTask(SampleRule::NLH, 1001, 50, 50)}},
                   {3,
                    _e_mission_package_type::normal,
                    none,
                    {{gold, 3'000'000, ""}},
                    {SampleTask(SampleRule::NLH, 1005, 5'000'000, 1'234'500)}},
                   {4,
                    _e_mission_package_type::package,
                    none,
                    {{ticket, 2, "Sunday Special"}},
                    {SampleTask(SampleRule::PLO, 1001, 50, 50), SampleTask(SampleRule::mtt, 1022, 1, 0),
                     SampleTask(SampleRule::tv, 1051, 3, 1)}}};
    reply.progress_reward_infos = {{1, gold, 5'000'000, "", 0, 0}, {2, ticket, 0, "Night Owl Bounty", 1, 0}};
    return reply;
}

// The reward bears the step as its number. That is never 0 here, so BeginnersRoad::Collect accepts
// a completed mission instead of taking it for one without a reward. The amount grows with the
// step: step 3 pays 900'000.
UserMissionSharkInfo SampleStep(int32 step, SharkRoadDifficulty track, int64 done, int64 goal,
                                UserMissionProgressState state) {
    return {
        .no_ = step,
        .step_ = step,
        .mission_difficulty_ = track,
        .progress_ = done,
        .criteria_ = goal,
        .shortcut_no_ = step == 2 ? SampleRule::PLO : SampleRule::NLH,
        .state_ = state,
        .rewards_ = {{.target_user_mission_no_ = step, .currency_ = gold, .money_amount_ = 300'000 * step}}};
}

const ui::PopupSample mission_samples[] = {
    {"MissionListPopup",
     [] {
         commands::ClientHost::Instance();  // the page asks, although nobody answers
         ui::ShowMissionListPopup(ui::enums::MissionListPopup::E_MISSION_TAP_TYPE::DAY);
         // Comes after the page is opened, because it closes the board and so ends a load that
         // opening may have begun.
         ShowSampleMissions();
     }},
    {"SharkRoadPage",
     [] {
         commands::ClientHost::Instance();
         // The road is taken before the page opens, so the page can find it from the start. With
         // true it has a start date, and GetProceedType gives PROCEED.
         ShowSampleRoad(true);
         ui::ShowMissionListPopup(ui::enums::MissionListPopup::E_MISSION_TAP_TYPE::SHARKROAD);
         ShowSampleMissions();
     }},
    {"SharkRoadPage_Start",
     [] {
         commands::ClientHost::Instance();
         // Without a start date GetProceedType gives START, while IsOn still holds because the
         // steps are listed.
         ShowSampleRoad(false);
         ui::ShowMissionListPopup(ui::enums::MissionListPopup::E_MISSION_TAP_TYPE::SHARKROAD);
         ShowSampleMissions();
     }},
    {"MissionHelpPopup", [] { ui::ShowMissionHelpPopup(); }},
    {"MissionAchievePopup", [] { ui::ShowMissionAcheivePopup(false); }},
    {"SharkRoadMissionAchievePopup",
     [] { ui::ShowSharkRoadMissionAchievePopup(3, SharkRoadDifficulty::kNormal, false); }},
    {"SharkRoadMissionDayStartPopup", [] { ui::ShowSharkRoadMissionDayStartPopup(4, false); }},
    {"SharkRoadMissionStartPopup", [] { ui::ShowSharkRoadMissionStartPopup(); }},
    {"SharkRoadNew_UserPopup", [] { ui::ShowSharkRoadNew_UserPopup(); }},
    {"MiniGamePopup", [] { ui::ShowMiniGamePopup(); }},
    {"RankingNoticePopup",
     [] {
         ui::ShowRankingNoticePopup(ui::enums::RankingNoticePopup::Type::RakeRace, "Weekly rake race", 150,
                                    90, int64(56'789));
     }},
    {"LobbyRakeBackPopup",
     [] {
         commands::ClientHost::Instance();
         ShowSampleCubes();
         ui::ShowLobbyRakeBackPopup(ui::enums::LobbyRakeBackPopup::E_TAB_TYPE::REWARDINFO);
     }},
    {"LobbyRakeBackPopup_Cubes",
     [] {
         commands::ClientHost::Instance();
         ui::ShowLobbyRakeBackPopup(ui::enums::LobbyRakeBackPopup::E_TAB_TYPE::INFO);
         // Here the page comes first: ShowSampleCubes looks for an open page and initialises it
         // again with the new data.
         ShowSampleCubes();
     }},
    {"RakeBackResultPopup",
     [] {
         // The grades have to be in the table before the popup opens, since FindCube looks numbers
         // up there and gives null for an unknown one.
         ShowSampleCubes();
         ui::ShowRakeBackChangeGradePopup(app::RakeBack_Change_Info{1, 2, 3, 12'500'000, 0});
     }},
    {"AllinMoneyPopup",
     [] {
         ui::ShowAllinMoneyPopup(std::make_shared<const _s_popuplist_info>(_s_popuplist_info{
             .type = popuplist::allin_reward_info, .balance = 1'000'000, .nickname = "1/3", .tmp_2 = "1"}));
     }},
    {"AllinMoneyPopup_End",
     [] {
         ui::ShowAllinMoneyPopup(std::make_shared<const _s_popuplist_info>(
             _s_popuplist_info{.type = popuplist::allin_reward_end}));
     }},
    {"DailyBonusPopup",
     [] {
         // The text is a JSON list of seven entries, and only the last names a ticket. It goes
         // into the stored preferences before the popup opens and replaces what the key held.
         engine::StoredPreferences().SetText(
             "Dailybonus_info_kr",
             R"([{"currency":11,"cnt":1000000},{"currency":11,"cnt":1500000},{"currency":15,"cnt":5},
                 {"currency":11,"cnt":2000000},{"currency":11,"cnt":3000000},{"currency":15,"cnt":10},
                 {"currency":13,"cnt":1,"ticket":"Weekend Freeroll"}])");
         ui::ShowDailyBonusPopup(3);
     }},
    {"DailyBonusResultPopup", [] { ui::ShowDailyBonusResultPopup(gold, 2'000'000); }},
    {"AttendanceRewardPopup", [] {
         const auto data = app::DataManager::Instance();
         data->str_attendanceTitle = "14 days of gold";
         // Each seventh day gives one ticket and the others give gold that grows with the day: day
         // 3 brings 1'500'000, days 7 and 14 a ticket.
         for (int32 day = 1; day <= 14; ++day)
             data->list_attendanceInfo_data.push_back(
                 {day, day % 7 ? gold : ticket, "Sunday Special", day % 7 ? 500'000 * day : 1, 5'000'000});
         ui::ShowAttendenceRewardPopup(5, false);
     }}};

}  // namespace

// The three kinds get the same list, so whichever tab is chosen has rows.
void ShowSampleMissions() {
    for (const auto type : {_e_mission_type::special, _e_mission_type::weekly, _e_mission_type::daily})
        MissionBoard::Instance()->Take(type, SampleList());
    // A closed board ignores Load, so a later refresh can't start a request whose failure would be
    // shown over the samples.
    MissionBoard::Instance()->Close();
    ui::PopupManager::Instance()->HideForceLoading();
}

// Both forms satisfy IsOn. One that has begun started three days ago and has 20 days left; the
// other has no start date and an end 90'061 seconds away, which is 1 day, 1 hour, 1 minute and 1
// second.
void ShowSampleRoad(bool begun) {
    using enum SharkRoadDifficulty;
    using enum UserMissionProgressState;
    auto reply = std::make_shared<P_Mission_Shark_List_RES>();
    reply->start_date_ = begun ? InSeconds(-3 * 86'400) : 0;
    reply->end_date_ = InSeconds(begun ? 20 * 86'400 : 90'061);
    reply->next_daily_update_date_ = InSeconds(25'200);
    // With 3 as today, LookOf gives step 4 the looks of a step that opens next, and nothing at all
    // for step 5.
    reply->current_step_ = 3;
    // Completed but not rewarded, so CountWaiting includes it. Together with the hard mission of
    // step 2 and the milestone of 3 it makes three rewards waiting.
    reply->today_login_mission_ = SampleStep(3, kNormal, 1, 1, kON_COMPLETED);
    // One row for each step, the normal state before the hard one. Step 1 is rewarded on both
    // tracks and therefore sorts behind the others in List; step 2 still has a hard reward to
    // collect. The loop below reads a row for each of its five steps, so both must grow together.
    const UserMissionProgressState states[][2] = {{kON_REWARDED, kON_REWARDED},
                                                  {kON_REWARDED, kON_COMPLETED},
                                                  {kON_PROGRESS, kNOT_START},
                                                  {kNOT_START, kNOT_START},
                                                  {kNOT_START, kNOT_START}};
    for (int32 step = 1; step <= 5; ++step) {
        // LookOf goes by the state and not by the progress, so the full counts of steps 4 and 5
        // don't make them look complete.
        reply->normal_step_missions_.push_back(
            SampleStep(step, kNormal, step == 3 ? 4 : 10, 10, states[step - 1][0]));
        reply->hard_step_missions_.push_back(SampleStep(step, kHard, 3, 3, states[step - 1][1]));
    }
    for (const int32 count : {3, 7, 14, 21})
        reply->reach_step_missions_.push_back(
            SampleStep(count, kHard, 2, count, count == 3 ? kON_COMPLETED : kON_PROGRESS));
    BeginnersRoad::Instance()->Take(std::move(reply));
}

// The thresholds grow fivefold from 1'000 to 625'000. The player holds grade 2 with 2'150 of 5'000
// points, which CubeProgress shows as 0.43, and CubeReward gives 5'000 times 10, or 50'000.
void ShowSampleCubes() {
    const auto data = app::DataManager::Instance();
    // Emptied first, because the numbers below follow from the size of the list and a second call
    // would otherwise go on from 6.
    data->RakeBack_Info_List.clear();
    int64 points = 1'000;
    for (const char* name : {"bronze", "silver", "gold", "platinum", "diamond"}) {
        // Taken before the push, so the numbers run from 1 to 5.
        const auto number = int32(data->RakeBack_Info_List.size() + 1);
        data->RakeBack_Info_List.push_back({.no = number,
                                            .box_no = _e_rekereward_box_no(number + 2),
                                            .rake_point = points,
                                            .rake_expday = 7,
                                            .reake_rate = 5 * number,
                                            .box_name = std::string("rakeback_grade_") + name,
                                            .order = number});
        points *= 5;
    }
    data->MyRake_Info = {.no = 2, .rake_point = 2'150, .end_dt = MomentText(InSeconds(4 * 86'400))};
    // The page may not be open yet; then it is enough that the data is in place.
    if (const auto page = engine::World::Get().FindFirst<RakeBackPageInfoController>())
        page->InitRakeBackPageInfoController();
}

}  // namespace missions
