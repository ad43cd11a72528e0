#pragma once

#include "engine/ui/button.h"
#include "lobby/tournament_rows/spin_and_go_items.h"
#include "net/packets/lobby/shared/rankings.h"
#include "studio/variant.h"

namespace tournament {

// The challenges of a time attack that are on offer, by their duration, and the button that starts one.
class TimeAttackListPanel : public engine::Component {
public:
    void UpdateInfo();  // shows it, on the first challenge of three hours
    void OnSelectTime(int index);
    void OnClickStart();
    void ClosePanel() { on_close(); }

    std::function<void()> on_close = [this] { GetObject().SetActive(false); };

    void OnCreated() override;

private:
    void OnTimeAttack(const studio::QNVariant&) { RefreshList(); }
    void RefreshList();
    void OnSelectTimeAttack(size_t index);

    std::vector<engine::Ref<engine::Toggle>> _toggleTime;  // for one hour, for two, ...
    std::vector<engine::Ref<engine::Text>> _text_toggle;
    std::vector<engine::Ref<lobby::gridItem_SpinAndGoTimeAttackListItem>> _timeAttackListItem;
    engine::Ref<engine::Text> _textDesc;
    engine::Ref<engine::Button> _btn_startTimeAttack;

    std::vector<packets::_s_png_time_attack_data> _timeAttackList;  // of the chosen duration
    int _selectTime = 3;                                            // hours
    size_t _selectListIndex = 0;
    EXPOSE(TimeAttackListPanel, _toggleTime, _text_toggle, _timeAttackListItem, _textDesc,
           _btn_startTimeAttack, OnClickStart, ClosePanel)
};

}  // namespace tournament
