#pragma once

#include "lobby/lists/rings/tag_filter.h"
#include "profile/model/achievements.h"
#include "studio/variant.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/list_status.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace profile {

using Achievement = packets::_s_achievement_data;

// A level of an achievement: how many badges it takes. Held down, it shows the frame that it brings.
class AchievementLevel : public engine::Button {
public:
    void Set(int64 start, bool reached);

private:
    engine::Ref<engine::Widget> _star_on, _star_off;
    engine::Ref<engine::Text> _text_value;
    EXPOSE(AchievementLevel, _star_on, _star_off, _text_value)
};

// One achievement, and how far the player has come in it.
class item_AchievementlInfo : public engine::Component {
public:
    void SetInfo(const Achievement& data);

    void OnCreated() override;

private:
    void SetGaugeInfo(int64 badges);
    void ShowPortrait(const UserAchievement* own);
    void Preview(int level);
    void EndPreview();

    engine::Ref<engine::Text> _text_name, _text_note, _text_collectBadge_value;
    engine::Ref<engine::Image> _img_badge, _img_fill;
    engine::Ref<engine::Widget> _goLevels, _handle_collectBadge, _goOwned;
    engine::Ref<ui::PlayerPortrait> _playerPortrait, _frame_Previewer;
    std::vector<engine::Ref<AchievementLevel>> _levels;
    Achievement data_;
    EXPOSE(item_AchievementlInfo, _text_name, _text_note, _text_collectBadge_value, _img_badge, _img_fill,
           _goLevels, _handle_collectBadge, _goOwned, _playerPortrait, _frame_Previewer, _levels)
};

// All achievements, by their tags. The popup, the page of the player's own profile and the PC page hold it.
class AchievementsInfo : public engine::Component {
public:
    void ShowPopup(int64 target);  // scrolls to that achievement; 0 for none

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void ShowAll();
    void AskForOwn();
    bool KnowsOwn() const;
    void OnFilter(const std::vector<int32>& tags);
    void UpdateList(const std::vector<int32>& tags);
    void slot_OnUpdateUserAchievement(const studio::QNVariant&);
    void moveTargetIndex();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _loopList_Achievements;
    engine::Ref<lobby::Tag_Filter> _filter_achievement;
    engine::Ref<engine::Widget> _text_NoList;
    engine::Ref<ui::ListStatus> _status;
    std::string row_ = "item_AchievementlInfo";  // its layout
    std::vector<Achievement> _list_show;
    int64 _targetAchievementNo = 0;
    std::vector<int32> tags_;
    EXPOSE(AchievementsInfo, _loopList_Achievements, _filter_achievement, _text_NoList, _status, row_)
};

class AchievementsInfoPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<AchievementsInfo> _info;
    EXPOSE(AchievementsInfoPopup, _info)
};

}  // namespace profile
