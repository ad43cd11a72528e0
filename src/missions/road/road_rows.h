#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "missions/model/beginners_road.h"
#include "ui/widgets/rewards/reward_view.h"

namespace missions {

// The first reward; the others are never shown nor collected.
void ShowReward(engine::Ref<ui::RewardView> view, const UserMissionSharkInfo& mission);

// One mission of the road.
class ItemSharkMissionList : public engine::Component {
public:
    void SetInfo(const UserMissionSharkInfo& info, SharkRoadMissionState look);
    void SetRemainTime(const std::string& left);  // until the next step opens; for a row that waits for it

private:
    void OnClickReward();
    void OnClickToGo();

    engine::Ref<engine::Text> missionDay, missionDay_Hard, missionCondition, missionProceedCnt, openDay;
    engine::Ref<ui::RewardView> missionReward;
    engine::Ref<engine::Image> img_fill;
    std::vector<engine::Ref<engine::Object>> obj_ProceedType;     // go, collect
    std::vector<engine::Ref<engine::Object>> obj_DimType;         // not open, opens next, complete
    std::vector<engine::Ref<engine::Object>> obj_DifficultyType;  // normal, hard
    engine::Ref<engine::Object> _progress;
    UserMissionSharkInfo mission_info;
    SharkRoadMissionState missionState = SharkRoadMissionState::NOTOPEN;
    EXPOSE(ItemSharkMissionList, missionDay, missionDay_Hard, missionCondition, missionProceedCnt, openDay,
           missionReward, img_fill, obj_ProceedType, obj_DimType, obj_DifficultyType, _progress,
           OnClickReward, OnClickToGo)
};

// What so many hard missions bring.
class ItemSharkMissionHardReward : public engine::Component {
public:
    void SetInfo(const UserMissionSharkInfo& info, bool isfinal);

private:
    void OnClickReward();

    engine::Ref<engine::Text> text_missionCount;
    engine::Ref<ui::RewardView> text_missionReward;
    engine::Ref<engine::Object> obj_Enable, obj_Disable, _final;
    UserMissionSharkInfo missionInfo;
    EXPOSE(ItemSharkMissionHardReward, text_missionCount, text_missionReward, obj_Enable, obj_Disable, _final,
           OnClickReward)
};

}  // namespace missions
