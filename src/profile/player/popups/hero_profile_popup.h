/*
 * Declares a lobby popup whose swipe pager decides what gets loaded: ShowPopup picks the page, and
 * both it and later swipes end in ChangePanel.
 */
#pragma once

#include "profile/player/achievements/achievements_info.h"
#include "profile/player/achievements/user_achievements_panel.h"
#include "profile/player/view/profile_view.h"
#include "ui/openers/people.h"

namespace profile {

// The player's own page of the phone's lobby: profile, achievements, rake-back cube.
class HeroProfilePopup : public ui::InstantiatePopup {
public:
    using HEROPROFILE_TOGGLE_TYPE = ui::enums::HeroProfilePopup::HEROPROFILE_TOGGLE_TYPE;

    bool ShowPopup() override;
    void OnCreated() override;
    void OnHidden() override;

private:
    void ChangePanel(int tab);

    engine::Ref<engine::SwipePager> _screenSwipeMain;
    engine::Ref<ProfileView> _profile;
    engine::Ref<UserProfile_Achievements> _achievements;
    engine::Ref<AchievementsInfo> _achievementlist;
    engine::Ref<engine::Widget> _obj_Achievement_badge;
    // Set once the achievements page is shown. OnHidden clears it and forgets the new badges only
    // if it was set, so a visit to other pages keeps them.
    bool saw_achievements_ = false;
    EXPOSE(HeroProfilePopup, _screenSwipeMain, _profile, _achievements, _achievementlist,
           _obj_Achievement_badge)
};

}  // namespace profile
