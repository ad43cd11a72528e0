#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "missions/road/road_rows.h"
#include "ui/widgets/parts/countdown.h"

namespace missions {

// The beginners' road. Before the player begins it, it says what it is and when it begins by itself.
class SharkRoadPage : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override { Refresh(); }
    void OnHidden() override;

private:
    void Refresh();
    void SetHardMissionReward();
    void SetDayReward();
    void SetMissionList();
    void StartCountdowns();
    void DrawNextStep(int seconds);
    void OnClickSharkRoad_Startbtn();
    void OnClickSharkRoad_DayRewardbtn();
    void OnClickSharkRoad_AllRewardbtn();
    void OnValueChangeListToggle();
    void OnClickToTop() { MissionList->ResetToTop(); }
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    std::vector<engine::Ref<engine::Object>> obj_SharkRoad_Type;     // not begun, under way
    std::vector<engine::Ref<engine::Object>> obj_DayRewardbtn_Type;  // to collect, collected, none today
    engine::Ref<engine::Object> text_AutoStartRemain, obj_AllRewardbtn, hardMissionRewardList, _empty,
        obj_TotopBtn;
    engine::Ref<engine::Text> text_AutoStartRemainTime, text_TodayMissionRemainTime, text_hardreward_cnt;
    engine::Ref<ui::RewardView> TodayMissionReward;
    engine::Ref<engine::ListView> MissionList;
    std::vector<engine::Ref<engine::Toggle>> toggleList;  // all, only what is under way

    struct Row {
        UserMissionSharkInfo mission;  // its own, as the next reply may come while this page is hidden
        SharkRoadMissionState look;
    };
    std::vector<Row> rows_;
    std::string next_step_;  // the time left until then
    ui::Countdown next_step_countdown_{*this}, auto_start_countdown_{*this};
    EXPOSE(SharkRoadPage, obj_SharkRoad_Type, obj_DayRewardbtn_Type, text_AutoStartRemain, obj_AllRewardbtn,
           hardMissionRewardList, _empty, text_AutoStartRemainTime, text_TodayMissionRemainTime,
           text_hardreward_cnt, TodayMissionReward, MissionList, toggleList, OnClickSharkRoad_Startbtn,
           OnClickSharkRoad_DayRewardbtn, OnClickSharkRoad_AllRewardbtn, OnValueChangeListToggle,
           obj_TotopBtn, OnClickToTop)
};

}  // namespace missions
