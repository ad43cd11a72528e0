#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "profile/model/achievements.h"
#include "studio/variant.h"
#include "ui/widgets/parts/paged_list.h"

namespace profile {

// One badge, trophy or frame: <item_Achievement/>
class item_Achievement : public engine::Button {
public:
    // new_badges: since the player last looked; a mark tells them.
    void SetAchievementsInfo(const Reward& reward, int64 new_badges);
    int64 AchievementNo() const { return _targetAchievementNo; }

private:
    engine::Ref<engine::Image> _img_achievement;
    engine::Ref<engine::Text> _text_title, _text_count, _text_new;
    engine::Ref<engine::Widget> _obj_count, _badge;
    int64 _targetAchievementNo = 0;
    EXPOSE(item_Achievement, _img_achievement, _text_title, _text_count, _text_new, _obj_count, _badge)
};

// What a player has earned: badges, and below them trophies and frames. One's own can be looked up in the
// list of all achievements.
class UserProfile_Achievements : public engine::Component {
public:
    // Asks for that player's. gcKey: of the table that the profile was opened from.
    void SetTargetUserNo(int64 user, int64 gcKey);

    // The player wants to know more of one of their own; 0 for all. Without a listener the popup opens.
    engine::Event<int64> Chosen;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void slot_OnUpdateUserAchievement(const studio::QNVariant&) { UpdateList(); }
    void UpdateList();
    void AddRows(const char* heading, const std::vector<Reward>& rewards);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnClick_ViewList() { Open(0); }
    void Open(int64 achievement);
    bool IsOwn() const;

    engine::Ref<ui::PagedList> _list;
    engine::Ref<engine::Widget> _btn_ViewList;
    int perRow_ = 4;
    std::string cellRow_ = "rowGroup_Achievements";  // the layout of a row
    bool opensList_ = true;

    struct Row {
        const char* heading = nullptr;  // or else cells
        std::vector<Reward> cells;
    };
    std::vector<Row> rows_;
    int64 _targetUserNo = 0;
    int64 _gcKey = 0;
    bool asked_ = false;
    EXPOSE(UserProfile_Achievements, _list, _btn_ViewList, perRow_, cellRow_, opensList_, OnClick_ViewList)
};

}  // namespace profile
