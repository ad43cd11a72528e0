#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/missions.h"

namespace missions {

// One thing to do for a mission, with its progress.
class MissionCondition : public engine::Component {
public:
    void Set(const packets::_s_mission_condition_info& info, packets::_e_mission_clear_type mission);

private:
    void OnClickGo();

    engine::Ref<engine::Image> _icon, _fill;
    engine::Ref<engine::Text> _dec, _count;
    engine::Ref<engine::Object> _countObj, _goButton, _checkMark;
    packets::_e_mission_rule rule_{};
    EXPOSE(MissionCondition, _icon, _fill, _dec, _count, _countObj, _goButton, _checkMark, OnClickGo)
};

// A mission in a list: what is to be done, what it brings, and the button that collects that.
class ItemMission : public engine::Component {
public:
    void Set(packets::_e_mission_type type, const packets::_s_mission_info& info);

private:
    void OnClickGet();

    engine::Ref<engine::Text> _missionCount;  // "1/2", of several conditions
    engine::Ref<engine::Object> _title, _conditionTran, _rewardTran, _getButton, _getDisable, _close;
    packets::_e_mission_type type_{};
    packets::int32 number_ = 0;
    EXPOSE(ItemMission, _missionCount, _title, _conditionTran, _rewardTran, _getButton, _getDisable, _close,
           OnClickGet)
};

}  // namespace missions
