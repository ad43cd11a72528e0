#pragma once

#include "engine/ui/text.h"
#include "tournament/model/tournament_state.h"

namespace tournament {

// The PC lobby's badge. It shows what its host has worked out. In a layout: <PC_MTT_State/>, a row 44 high.
class PC_MTT_State : public engine::Component {
public:
    void SetMTTState(State state, bool isUnderHour);
    void Update_MainTime(std::string_view strTime);
    void Update_SubTime(std::string_view strTime);

private:
    engine::Ref<engine::Object> _panel_expected, _panel_regist, _panel_regist_alert, _panel_observe,
        _panel_lateReg, _panel_registComplete, _panel_running, _panel_bustOut, _panel_invitation, _panel_wait,
        _panel_abnormal, _layoutGroup_State;
    engine::Ref<engine::Text> _text_main, _text_mainTime, _text_subTimeinfo;
    State _curState = State::Unknown;
    bool _isUnderHour = false;
    EXPOSE(PC_MTT_State, _panel_expected, _panel_regist, _panel_regist_alert, _panel_observe, _panel_lateReg,
           _panel_registComplete, _panel_running, _panel_bustOut, _panel_invitation, _panel_wait,
           _panel_abnormal, _layoutGroup_State, _text_main, _text_mainTime, _text_subTimeinfo)
};

}  // namespace tournament
