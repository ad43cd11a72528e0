#pragma once

#include "engine/lists/list_view.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "tournament/info/pages/info_page.h"

namespace tournament {

// The levels, with a row of level 0 before the one at which the day ends, in place of a break there.
packets::List<packets::_s_blind> WithDayEnd(const packets::List<packets::_s_blind>& levels,
                                            int32 pause_blind_level);

class MTT_InfoPage_Blind : public InfoPage {
public:
    void OnCreated() override;

private:
    void Req_info() override;
    void OnProgress() override { _looplist_Main->RefreshShown(); }
    void slot_OnUpdateList(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _looplist_Main;
    packets::List<packets::_s_blind> lists;
    int32 pause_blind_day = 0;
    EXPOSE(MTT_InfoPage_Blind, _looplist_Main)
};

}  // namespace tournament
