/*
 * Fills the two kinds of row on the road page, the missions and the milestones for hard ones. Each
 * SetInfo keeps a copy of its mission, because a click comes later and collects or navigates from
 * that copy. A mission row is told its look by the caller, while a milestone reads its own state.
 * SetInfo must come before SetRemainTime, which goes by the look stored there.
 */
#include "missions/road/road_rows.h"

#include "app/text/game_labels.h"
#include "app/text/term.h"
#include "missions/board/go_to_game.h"

namespace missions {

using enum SharkRoadMissionState;

void ShowReward(engine::Ref<ui::RewardView> view, const UserMissionSharkInfo& mission) {
    // Stays empty for a mission without rewards and is set all the same, so a reused row loses its
    // former reward.
    ui::Reward reward;
    if (!mission.rewards_.empty()) {
        const packets::MissionSharkRewardInfo& first = mission.rewards_.front();
        const bool ticket = first.currency_ == packets::_e_currency::ticket;
        reward = {first.currency_, ticket ? first.reward_item_count_ : first.money_amount_,
                  first.display_str_arg_01_};
    }
    view->Set(reward);
}

// An index outside the list, such as -1, hides them all.
static void ShowOnly(const std::vector<engine::Ref<engine::Object>>& looks, int shown) {
    for (size_t i = 0; i < looks.size(); ++i) looks[i]->SetActive(int(i) == shown);
}

void ItemSharkMissionList::SetInfo(const UserMissionSharkInfo& info, SharkRoadMissionState look) {
    mission_info = info;
    missionState = look;
    const bool hard = info.mission_difficulty_ == SharkRoadDifficulty::kHard;
    missionDay->SetNumber(info.step_);
    missionDay_Hard->SetNumber(info.step_);
    ShowOnly(obj_DifficultyType, hard);
    missionCondition->Set(app::GetSharkRoadMissionString(info.step_, hard));
    ShowReward(missionReward, info);
    missionProceedCnt->Set(fmt::format("{}/{}", info.progress_, info.criteria_));
    // Progress of 3 out of 4 fills 0.75 of the bar, and 7 out of 5 is held at 1. Criteria of 0
    // cannot be divided by, so the bar is then full for a finished mission and empty for others.
    img_fill->SetShown(info.criteria_ > 0
                           ? std::clamp(float(info.progress_) / float(info.criteria_), 0.f, 1.f)
                           : float(look == OPEN_REWARD || look == COMPLETE));

    // Indexed by the enum's value, so entries must follow its order, and a new state needs an
    // entry or the lookup runs past the end. The numbers are places in obj_ProceedType and
    // obj_DimType, with -1 for none.
    constexpr struct {
        int action, cover;
    } kLooks[] = {{-1, 0}, {-1, 1}, {0, -1}, {1, -1}, {-1, 2}};  // by SharkRoadMissionState
    ShowOnly(obj_ProceedType, kLooks[size_t(look)].action);
    ShowOnly(obj_DimType, kLooks[size_t(look)].cover);
    // Must follow ShowOnly, which has just switched the go button on: a mission without a
    // destination loses it again.
    if (look == OPEN_PROCEED) obj_ProceedType.at(0)->SetActive(LeadsSomewhere(info.shortcut_no_));
    _progress->SetActive(look == OPEN_PROCEED || look == OPEN_REWARD);
    openDay->Show(look == NOTOPEN || look == NOTOPEN_TIME);
    // NOTOPEN gets its text here. NOTOPEN_TIME shows the label too, but its text comes from
    // SetRemainTime.
    if (look == NOTOPEN) openDay->Set(app::FillTerm("sharkroad_mission_notyet_text", info.step_));
}

void ItemSharkMissionList::SetRemainTime(const std::string& left) {
    // The page calls this for whatever rows are visible, so those that do not wait for the next
    // step must ignore it.
    if (missionState == NOTOPEN_TIME)
        openDay->Set(app::FillTerm("krv_shark_mission_list_normal_text", mission_info.step_, left));
}

void ItemSharkMissionList::OnClickReward() { BeginnersRoad::Instance()->Collect(mission_info); }
void ItemSharkMissionList::OnClickToGo() { GoToGame(mission_info.shortcut_no_); }

void ItemSharkMissionHardReward::SetInfo(const UserMissionSharkInfo& info, bool isfinal) {
    missionInfo = info;
    text_missionCount->Set(app::FillTerm("sharkroad_hard_count", info.step_));
    ShowReward(text_missionReward, info);
    _final->SetActive(isfinal);
    // In any state but these two, neither object is shown.
    obj_Enable->SetActive(info.state_ == UserMissionProgressState::kON_COMPLETED);
    obj_Disable->SetActive(info.state_ == UserMissionProgressState::kON_REWARDED);
}

void ItemSharkMissionHardReward::OnClickReward() { BeginnersRoad::Instance()->Collect(missionInfo); }

}  // namespace missions
