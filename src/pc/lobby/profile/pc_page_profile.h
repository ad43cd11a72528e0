#pragma once

#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/shell/page_tabs.h"
#include "profile/player/achievements/achievements_info.h"
#include "profile/player/achievements/user_achievements_panel.h"
#include "profile/player/view/profile_view.h"

namespace pc {

// The player's own profile: statistics, achievements, picture and frame. What they show comes from the
// feature; this only arranges it.
class PCPage_Profile : public BasePage {
public:
    void ChangeTab(int tab, int64_t achievement);

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void ChangePanel(int tab);

    engine::Ref<PageTabs> _tabs;
    engine::Ref<profile::ProfileView> _profile_info;
    engine::Ref<profile::UserProfile_Achievements> _page_Achievements;
    engine::Ref<profile::AchievementsInfo> _achievementsInfo;
    engine::Ref<engine::Widget> _badge;
    bool saw_achievements_ = false;
    int64_t achievement_ = 0;  // that the list of all begins with
    EXPOSE(PCPage_Profile, _tabs, _profile_info, _page_Achievements, _achievementsInfo, _badge)
};

}  // namespace pc
