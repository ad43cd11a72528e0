#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/shared/missions.h"

namespace ui {

// What the banner of new badges shows: rewards of a ranking, or else what DataManager has from one table, or
// from all.
struct Badge_BroadcastToastInfo {
    int64_t gcKey = 0;  // 0: all tables and the lobby
    packets::List<packets::_s_schedule_rank_achievement_data> list_rank_achievement_data;
};

// The player has earned badges. What it shows is taken out of DataManager and added to the stored totals. A
// tap leads to the profile.
class Badge_BroadcastToast : public engine::Component {
public:
    bool SetInfo(const Badge_BroadcastToastInfo& info);

private:
    void OnClick_Badge();

    engine::Ref<engine::Object> _trPanelrRoot;
    EXPOSE(Badge_BroadcastToast, _trPanelrRoot, OnClick_Badge)
};

// One of its badges.
class BadgeToastCell : public engine::Component {
public:
    void SetCollectInfo(const packets::_s_achievement_badge_data& badge);

private:
    engine::Ref<engine::Image> _img_badge;
    engine::Ref<engine::Text> _text_title, _text_count;
    EXPOSE(BadgeToastCell, _img_badge, _text_title, _text_count)
};

}  // namespace ui
