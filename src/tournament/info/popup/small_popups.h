#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "ui/popup/base_popup.h"

namespace tournament {

// How a prize pool is shared when the best 10 or 15 percent are paid.
class TournamentPayOutPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Widget> _goPayOut10, _goPayOut15;
    EXPOSE(TournamentPayOutPopup, _goPayOut10, _goPayOut15)
};

// --- Of the older tournament lobby, which has no data for them

class gridItem_Schedule : public engine::Component {
public:
    void SetItemInfo(const packets::_s_list_info& item);

private:
    void OnClickRegister();

    engine::Ref<engine::Text> _textStartTime, _textPlayer, _textPrize, _textBuyin;
    std::optional<packets::_s_list_info> _item;
    EXPOSE(gridItem_Schedule, _textStartTime, _textPlayer, _textPrize, _textBuyin, OnClickRegister)
};

class TournamentSchedulePopup : public ui::InstantiatePopup {
    EXPOSE(TournamentSchedulePopup)
};

class TournamentRecordPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::ListView> _scroll;
    EXPOSE(TournamentRecordPopup, _scroll)
};

class TournamentFilterPopup : public ui::InstantiatePopup {
    EXPOSE(TournamentFilterPopup)
};

}  // namespace tournament
