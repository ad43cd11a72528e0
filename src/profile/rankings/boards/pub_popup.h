#pragma once

#include "engine/lists/swipe_pager.h"
#include "profile/rankings/boards/tournament_list_renew.h"
#include "ui/openers/enums.h"
#include "ui/popup/base_popup.h"

namespace rankings {

// The phone lobby's page of rankings, with a tab for each kind.
class PubPopup : public ui::InstantiatePopup {
public:
    using RANK_TOGGLE_TYPE = ui::enums::PubPopup::RANK_TOGGLE_TYPE;

    bool ShowPopup() override;
    void RefreshTap();  // asks again for the rankings of the open tab

    void OnCreated() override;

private:
    void SetToggle(bool isRake, bool isEvent);
    void ChangePanel(int page);
    engine::Object& ScreenOf(RANK_TOGGLE_TYPE tab) const;

    engine::Ref<engine::SwipePager> _screenSwipe;  // a screen for each tab, in their order
    engine::Ref<engine::ScrollView> _tabScroll;
    std::vector<engine::Ref<engine::Toggle>> _togglelist;
    std::vector<RANK_TOGGLE_TYPE> offered_;  // by page
    RANK_TOGGLE_TYPE _rank_type = RANK_TOGGLE_TYPE::TOURNAMENT;
    EXPOSE(PubPopup, _screenSwipe, _tabScroll, _togglelist)
};

}  // namespace rankings
