/*
 * Draws the beginners' road from the shared BeginnersRoad model and redraws it when the model or
 * the language changes. Refresh picks the panel for the road's state and, while the road is under
 * way, fills the milestones, the login reward and the mission list. SetMissionList copies what is
 * to be seen into rows_, from which the list view fetches single rows by index. Two countdowns
 * write the time left and call BeginnersRoad::Ask when they run out. Clicks go to the model, whose
 * change then leads back to Refresh.
 */
#include "missions/road/shark_road_page.h"

#include "missions/model/mission_texts.h"
#include "ui/openers/rewards.h"
#include "ui/widgets/parts/row_pool.h"

namespace missions {

static auto TheRoad() { return BeginnersRoad::Instance(); }

void SharkRoadPage::OnCreated() {
    MissionList->Init(0, this, &SharkRoadPage::OnGetItemByIndex);
    // The button to the top appears once the first visible row is no longer row 0.
    MissionList->Moved.Add(this, [this](engine::Vec2) {
        const auto shown = MissionList->ShownRows();
        obj_TotopBtn->SetActive(!shown.empty() && shown.front().index > 0);
    });
    const auto refresh = [this] {
        // A hidden page skips the redraw, which would also restart the countdowns that OnHidden
        // stopped.
        if (IsActive()) Refresh();
    };
    TheRoad()->Changed.Add(this, refresh);
    engine::Terms::Changed().Add(this, refresh);
}

void SharkRoadPage::OnHidden() {
    next_step_countdown_.Stop();
    auto_start_countdown_.Stop();
}

void SharkRoadPage::Refresh() {
    const auto state = TheRoad()->GetProceedType();
    // The state's value is the index, so the objects in the layout must stand in the order of the
    // enum.
    for (size_t i = 0; i < obj_SharkRoad_Type.size(); ++i)
        obj_SharkRoad_Type[i]->SetActive(i == size_t(state));
    // Comes before the return below because a road that has not begun has a countdown as well.
    StartCountdowns();
    if (state != SharRoad_Proceed_Type::PROCEED) return;
    SetHardMissionReward();
    SetDayReward();
    SetMissionList();
    obj_AllRewardbtn->SetActive(TheRoad()->CountStepsWaiting() > 0);
}

void SharkRoadPage::SetHardMissionReward() {
    text_hardreward_cnt->SetNumber(TheRoad()->CountHardCleared());
    const auto& milestones = TheRoad()->Info().reach_step_missions_;
    ui::RowPool slots(*hardMissionRewardList);
    // The last milestone is recognised by its address. That works because the loop variable refers
    // to the element itself; a copy would never match.
    for (const UserMissionSharkInfo& milestone : milestones)
        slots.Next<ItemSharkMissionHardReward>().SetInfo(milestone, &milestone == &milestones.back());
}

void SharkRoadPage::SetDayReward() {
    // In the order of obj_DayRewardbtn_Type, which is indexed with it.
    enum Look { kWaiting, kCollected, kNone };
    const UserMissionSharkInfo& login = TheRoad()->Info().today_login_mission_;
    ShowReward(TodayMissionReward, login);
    // A number below 1 means there is no login mission, so this is tested before the state.
    const Look look = login.no_ < 1                                            ? kNone
                      : login.state_ == UserMissionProgressState::kON_REWARDED ? kCollected
                                                                               : kWaiting;
    for (size_t i = 0; i < obj_DayRewardbtn_Type.size(); ++i)
        obj_DayRewardbtn_Type[i]->SetActive(i == size_t(look));
}

// --- The missions

void SharkRoadPage::SetMissionList() {
    // The second toggle limits the list to missions in progress. A layout with fewer than two
    // toggles lists them all.
    const bool only_open = toggleList.size() > 1 && toggleList[1]->On();
    const auto missions = TheRoad()->List(only_open ? SharRoad_List_Type::PROCEED : SharRoad_List_Type::ALL);
    rows_.clear();
    for (const UserMissionSharkInfo* mission : missions) {
        // LookOf also needs the normal mission of the same step. It is sought in the list as
        // filtered above, and null is passed if it is not there.
        const auto normal = std::ranges::find_if(missions, [&](const UserMissionSharkInfo* other) {
            return other->step_ == mission->step_ &&
                   other->mission_difficulty_ == SharkRoadDifficulty::kNormal;
        });
        const auto look =
            LookOf(*mission, TheRoad()->Info().current_step_, normal == missions.end() ? nullptr : *normal);
        // A mission for which LookOf gives no look is left out. Rows hold copies, so they stay
        // valid when the model takes a new reply.
        if (look) rows_.push_back({*mission, *look});
    }
    // The second argument is true only if the number of rows changed, say from 10 to 7. A refresh
    // with as many rows as before passes false.
    MissionList->SetCount(int(rows_.size()), int(rows_.size()) != MissionList->Count(), true);
    _empty->SetActive(rows_.empty());
}

engine::Ref<engine::Object> SharkRoadPage::OnGetItemByIndex(engine::ListView& list, int index) {
    if (size_t(index) >= rows_.size()) return {};  // the view may be laid out before it hears of fewer rows
    const Row& row = rows_[size_t(index)];
    const auto object = list.NewRow("ItemSharkMissionList");
    object->SetName(
        fmt::format("step{}_{}", row.mission.step_,
                    row.mission.mission_difficulty_ == SharkRoadDifficulty::kHard ? "hard" : "normal"));
    const auto item = object->Get<ItemSharkMissionList>();
    item->SetInfo(row.mission, row.look);
    // Gives the row the last text at once, so that it need not wait for the next tick. It must
    // follow SetInfo, which stores the look that this call checks.
    item->SetRemainTime(next_step_);
    return object;
}

// --- Time

void SharkRoadPage::StartCountdowns() {
    const BeginnersRoad::Reply& info = TheRoad()->Info();
    const bool begun = info.start_date_ > 0;
    // Refresh runs many times, and the road may have begun since the last one, so both are stopped
    // before at most one starts again.
    next_step_countdown_.Stop();
    auto_start_countdown_.Stop();
    // Before the road begins, end_date_ is the moment to which the automatic start counts down.
    text_AutoStartRemain->SetActive(!begun && info.end_date_ > 0);
    if (begun && info.next_daily_update_date_ > 0)
        next_step_countdown_.Until(
            MomentText(info.next_daily_update_date_), [this](int seconds) { DrawNextStep(seconds); },
            BeginnersRoad::Ask);
    else if (!begun && info.end_date_ > 0)
        auto_start_countdown_.Until(
            MomentText(info.end_date_),
            [this](int seconds) { text_AutoStartRemainTime->Set(LeftText(seconds)); }, BeginnersRoad::Ask);
}

void SharkRoadPage::DrawNextStep(int seconds) {
    next_step_ = LeftText(seconds);
    text_TodayMissionRemainTime->Set(next_step_);
    // Reaches the rows now on screen. Others take next_step_ when OnGetItemByIndex builds them.
    for (const auto& shown : MissionList->ShownRows())
        if (shown.row) shown.row->Get<ItemSharkMissionList>()->SetRemainTime(next_step_);
}

// --- Clicks

void SharkRoadPage::OnClickSharkRoad_Startbtn() { ui::ShowSharkRoadMissionStartPopup(); }

void SharkRoadPage::OnClickSharkRoad_DayRewardbtn() {
    const UserMissionSharkInfo& login = TheRoad()->Info().today_login_mission_;
    // The rewards must not be empty, because the number to collect is taken from the first of
    // them. A login reward already received is not asked for again.
    if (!login.rewards_.empty() && login.state_ != UserMissionProgressState::kON_REWARDED)
        TheRoad()->Collect(login.rewards_.front().target_user_mission_no_);
}

// Passes 0 in place of a mission number. Refresh shows this button while steps are waiting.
void SharkRoadPage::OnClickSharkRoad_AllRewardbtn() { TheRoad()->Collect(0); }

void SharkRoadPage::OnValueChangeListToggle() { SetMissionList(); }

}  // namespace missions
