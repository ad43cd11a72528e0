/*
 * Turns badges that wait in DataManager, or a ranking's rewards, into the cells of a banner.
 * SetInfo gets them from one of the two Take functions, which also empty the list in DataManager.
 * Merge folds double entries into one, both for the banner and for the totals that AddToTotals
 * keeps in the preferences. Each cell then looks up its title and picture by achievement number.
 */
#include "ui/messages/badge_broadcast_toast.h"

#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/player_keys.h"
#include "app/serialization.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "engine/store/preferences.h"
#include "engine/ui/layout.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"

namespace ui {

using packets::_s_achievement_badge_data;

namespace {

using Badges = packets::List<_s_achievement_badge_data>;

// One entry for each achievement.
void Merge(Badges& into, const Badges& badges) {
    for (const _s_achievement_badge_data& badge : badges) {
        const auto same = std::find_if(into.begin(), into.end(), [&](const auto& known) {
            return known.achievement_no == badge.achievement_no;
        });
        if (same == into.end()) {
            into.push_back(badge);
            continue;
        }
        // Counts add up, while of the totals the higher one stands: a count of 2 with total 5 and
        // a count of 3 with total 9 become 5 and 9.
        same->badge_cnt += badge.badge_cnt;
        same->badge_total_cnt = std::max(same->badge_total_cnt, badge.badge_total_cnt);
    }
}

Badges TakeRankingRewards(const Badge_BroadcastToastInfo& info) {
    Badges badges;
    for (const auto& reward : info.list_rank_achievement_data)
        Merge(badges, {{.achievement_no = reward.achievement_no, .badge_cnt = reward.bedge_cnt}});
    // The rewards themselves came in with info. This empties DataManager's whole list, whatever
    // info held.
    app::DataManager::Instance()->list_schedule_Rank_achievementData.clear();
    return badges;
}

Badges TakeTableBadges(int64_t gc_key) {
    Badges badges;
    auto& waiting = app::DataManager::Instance()->list_AchievementBadgeData;
    for (auto table = waiting.begin(); table != waiting.end();) {
        if (gc_key != 0 && table->first != gc_key) {
            ++table;
            continue;
        }
        Merge(badges, table->second);
        // erase answers with the next entry, so only skipped tables advance the loop by hand.
        // Merging has to come before it, as erase destroys the entry's badges.
        table = waiting.erase(table);
    }
    return badges;
}

void AddToTotals(const Badges& badges) {
    const std::string key = "BadgeTotalList" + app::PlayerKeys::userID;
    auto& store = engine::StoredPreferences();
    Badges totals = app::Serialization<_s_achievement_badge_data>::ToList(store.GetText(key));
    Merge(totals, badges);
    store.SetText(key, packets::ToJsonText(app::Serialization<_s_achievement_badge_data>{totals}));
}

}  // namespace

bool Badge_BroadcastToast::SetInfo(const Badge_BroadcastToastInfo& info) {
    // Rewards come first: with any in info, gcKey isn't looked at and the tables' badges go on
    // waiting.
    const Badges badges =
        info.list_rank_achievement_data.empty() ? TakeTableBadges(info.gcKey) : TakeRankingRewards(info);
    if (badges.empty()) return false;
    AddToTotals(badges);
    for (const _s_achievement_badge_data& badge : badges)
        engine::Layouts::Build<BadgeToastCell>(*_trPanelrRoot)->SetCollectInfo(badge);
    return true;
}

void Badge_BroadcastToast::OnClick_Badge() {
    if (PopupManager::Instance()->GetInstantiatePopup(PopupType::FrameCollect)) return;
    const auto lobby = app::GameUIManager::Instance()->GetLobby();
    if (!lobby) return;
    lobby->Perform("OnClick_HeroButton", int64_t(1));
    PopupManager::Instance()->ForceHideBroadcastToast();
}

void BadgeToastCell::SetCollectInfo(const _s_achievement_badge_data& badge) {
    _text_count->Set(engine::FillText("x{0:#,#}", badge.badge_cnt));
    // Without a match only the count has been set, and title and picture stay as they were.
    for (const auto& achievement : app::DataManager::Instance()->list_achievementsData) {
        if (achievement.achievement_no != badge.achievement_no) continue;
        _text_title->Set(engine::Terms::Text(achievement.achievement_name));
        _img_badge->Set("024.achievement_badge", engine::FillText("badge_{0}", achievement.badge_img_code));
        return;
    }
}

}  // namespace ui
