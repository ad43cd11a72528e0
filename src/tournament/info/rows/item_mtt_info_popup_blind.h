#pragma once

#include "net/packets/lobby/shared/tournament_results.h"
#include "tournament/info/rows/info_rows.h"

namespace tournament {

// A blind level, a break, or with level 0 the end of a day. Its head is the layout BlindsHead.
class Item_mtt_InfoPopup_Blind : public engine::Component {
public:
    static constexpr int32 kLastDay = 11;  // a day's number is this less its step_depth
    void Set(const packets::_s_blind& blind, int32 currentLevel, int32 day = 0);

private:
    engine::Ref<engine::Widget> _groupNormal, _groupBreak, _groupPause;
    engine::Ref<engine::Text> _textLevel, _textBlinds, _textAnte, _textMinute, _textBreakMinute, _textPause;
    EXPOSE(Item_mtt_InfoPopup_Blind, _groupNormal, _groupBreak, _groupPause, _textLevel, _textBlinds,
           _textAnte, _textMinute, _textBreakMinute, _textPause)
};

}  // namespace tournament
