#pragma once

#include "engine/lists/swipe_pager.h"
#include "table/screen/table_popup_base.h"
#include "tournament/play/page_break_time_popup.h"

namespace tournament {

// The standings during a break: the chip leaders, and the players of this table. The table's break notice
// closes it.
class TournamentBreakTimePopup : public table::TablePopupBase {
public:
    void OnFixedFrame() override { ShowTimeLeft(); }

private:
    enum EPageType { ChipLeader, TablePage };

    bool Fill() override;
    void ShowTimeLeft();

    engine::Ref<engine::SwipePager> _swipe;
    engine::Ref<engine::Text> _textTimer;
    std::vector<engine::Ref<Page_BreakTimePopup>> _pageBreakTimes;
    EXPOSE(TournamentBreakTimePopup, _swipe, _textTimer, _pageBreakTimes)
};

}  // namespace tournament
