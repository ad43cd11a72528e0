#pragma once

#include "engine/lists/swipe_pager.h"
#include "engine/ui/toggle.h"
#include "missions/board/mission_list_page.h"
#include "missions/road/shark_road_page.h"
#include "ui/openers/enums.h"

namespace missions {

// The missions of all kinds, and the beginners' road while the player has one. On phones each has a tab. The
// PC shows the lists side by side: their heads are the tabs, and a press loads that list anew.
class MissionPage : public engine::Component {
public:
    using E_MISSION_TAP_TYPE = ui::enums::MissionListPopup::E_MISSION_TAP_TYPE;

    // Loads everything. Until that tab is there, the daily missions stand for it.
    void Open(E_MISSION_TAP_TYPE tab);

    void OnCreated() override;
    void OnHidden() override;

private:
    bool IsOffered(E_MISSION_TAP_TYPE tab) const;
    bool HasPanel(E_MISSION_TAP_TYPE tab) const;
    bool IsShown(E_MISSION_TAP_TYPE tab) const;
    void OnToggled(E_MISSION_TAP_TYPE tab);
    void OnSwiped(int page);
    void Refresh();
    void RefreshTabs();
    void OnPeriodEnded();
    engine::Routine AskToReload();
    void OnClickMissionHelp();
    void OnClickDay() { OnToggled(E_MISSION_TAP_TYPE::DAY); }
    int64 EndOf(E_MISSION_TAP_TYPE tab) const;
    int64 CurrentEnd() const;

    engine::Ref<engine::SwipePager> _screenSwipe;             // phones only
    std::vector<engine::Ref<engine::Toggle>> _missionToggle;  // by tab, as the next ones
    std::vector<engine::Ref<engine::Object>> _tap_main_obj, _badge;
    std::vector<engine::Ref<engine::Text>> _badgeValue;
    std::vector<engine::Ref<MissionListPage>> _missionListPage;
    engine::Ref<SharkRoadPage> _sharkRoadPage;
    engine::Ref<engine::Widget> _remainTime;  // on the PC the road's: each list has its own
    engine::Ref<engine::Text> _remainTimeValue;

    bool side_by_side_ = false;
    E_MISSION_TAP_TYPE chosen_ = E_MISSION_TAP_TYPE::DAY;  // by the player, or who led here
    E_MISSION_TAP_TYPE current_Tap_Tape = E_MISSION_TAP_TYPE::DAY;
    PeriodClock clock_{*this, _remainTime, _remainTimeValue};
    int64 told_end_ = 0;  // the player knows that this period is over
    engine::RoutineSlot reload_;
    EXPOSE(MissionPage, _screenSwipe, _missionToggle, _tap_main_obj, _badge, _badgeValue, _missionListPage,
           _sharkRoadPage, _remainTime, _remainTimeValue, side_by_side_, OnClickMissionHelp, OnClickDay)
};

}  // namespace missions
