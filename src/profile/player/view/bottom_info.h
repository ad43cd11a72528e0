#pragma once

#include <span>

#include "engine/lists/swipe_pager.h"
#include "profile/model/profile_loader.h"
#include "profile/player/achievements/user_achievements_panel.h"
#include "profile/player/view/detail_info.h"
#include "profile/player/view/my_game_setting.h"
#include "ui/widgets/buttons/combo_box.h"

namespace profile {

// The statistics of kindred games, one of which is shown:
//
//     <StatisticsPage games="holdem"/>     or tournaments, others, omaha
class StatisticsPage : public engine::Component {
public:
    void SetRecords(const GameRecords& records);
    void ResetHud() { _hudComboBox->ShowDropBox(false); }

    void OnCreated() override;

private:
    void OnValueChangeHudComboBox();
    std::vector<GameKind> Kinds() const;

    engine::Ref<ui::ComboBox> _hudComboBox;
    engine::Ref<UserProfile_DetailInfo> _detail;
    engine::Ref<engine::Widget> _loading;
    std::string games_ = "holdem";
    std::vector<GameKind> kinds_;
    GameRecords records_;
    EXPOSE(StatisticsPage, _hudComboBox, _detail, _loading, games_, OnValueChangeHudComboBox)
};

// The lower half of a profile: pages with statistics and achievements.
class UserProfile_BottomInfo : public engine::Component {
public:
    void SetInfo(const GameRecords& records);
    // The page to begin with.
    void SetTab(int page);
    // The achievements' page asks for those of that player; gcKey is the table that the profile was opened
    // from.
    void SetAchievementsTargetUserNo(int64 user, int64 gcKey);
    // The page that tells how the player does at a table; null where there is none. It is the one to begin
    // with.
    engine::Ref<MyGameSetting> ShowTablePage(bool shown);

    void OnCreated() override;
    void OnHidden() override;

private:
    void OnPageChange(int page);
    bool IsOwn() const;

    engine::Ref<engine::SwipePager> _screenSwipe;
    engine::Ref<UserProfile_Achievements> _achievements;
    engine::Ref<MyGameSetting> _myGameSetting;
    engine::Ref<engine::Widget> _tabTable, _newBadges;
    bool _isDeleteInfo = false;  // the player has seen the page on which new badges are counted
    int64 user_ = 0;
    EXPOSE(UserProfile_BottomInfo, _screenSwipe, _achievements, _myGameSetting, _tabTable, _newBadges)
};

}  // namespace profile
