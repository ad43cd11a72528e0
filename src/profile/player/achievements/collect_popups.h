#pragma once

#include "engine/ui/button.h"
#include "profile/model/achievements.h"
#include "ui/openers/people.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace profile {

// What games or a finished ranking have brought, waiting in the DataManager. Whatever is taken from there has
// been shown.
struct Collected {
    struct Badge {
        int32 achievement_no;
        int64 count;
    };
    struct Frame {
        int32 achievement_no;
        int64 level;
    };
    std::vector<Badge> badges;
    std::vector<Frame> frames;

    // Of one table, or with 0 of all.
    static std::vector<Badge> TakeBadges(int64 gcKey);
    static std::vector<Frame> TakeFrames(int64 gcKey);
    static Collected From(const ui::RankAchievements& ranking);
};

// New badges first, all at once; then new frames, one after another. The frames' own popup has no badges.
class AchievementCollectPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

protected:
    virtual bool HasBadges() const { return true; }

private:
    void OnClick_Confirm();
    bool ShowNext();  // false: that was all
    void ShowBadges();
    void ShowNextFrame();

    engine::Ref<engine::Object> _page_BadgeCollect, _page_FrameCollect, _root_collectInfo;
    engine::Ref<engine::Text> _text_title, _text_grade;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    Collected collected_;  // still to be shown
    bool showing_ = false;
    EXPOSE(AchievementCollectPopup, _page_BadgeCollect, _page_FrameCollect, _root_collectInfo, _text_title,
           _text_grade, _playerPortrait, OnClick_Confirm)
};

class FrameCollectPopup : public AchievementCollectPopup {
protected:
    bool HasBadges() const override { return false; }
    EXPOSE(FrameCollectPopup)
};

}  // namespace profile
