#include "profile/model/achievements.h"

#include <fmt/format.h>

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/lives.h"
#include "app/player_keys.h"
#include "app/serialization.h"
#include "engine/core/event_channel.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/profile.h"
#include "net/session/send.h"

namespace profile {

using app::DataManager;
using Kind = RewardPicture::Kind;

// --- Pictures

std::string RewardPicture::Atlas() const {
    constexpr const char* kAtlases[] = {"024.achievement_badge", "026.achievement_trophy",
                                        "025.achievement_frame"};
    return kAtlases[size_t(kind)];
}

std::string RewardPicture::Sprite() const {
    if (kind == Kind::Frame) return fmt::format("frame_{}_{}", code, level);
    return fmt::format("{}_{}", kind == Kind::Badge ? "badge" : "trophy", code);
}

// --- The table

const packets::_s_achievement_data* FindAchievement(int32 achievement_no) {
    const auto& table = DataManager::Instance()->list_achievementsData;
    const auto found =
        std::ranges::find(table, achievement_no, &packets::_s_achievement_data::achievement_no);
    return found == table.end() ? nullptr : &*found;
}

bool HasAnyTag(const packets::_s_achievement_data& achievement, const std::vector<int32>& tags) {
    constexpr struct { int32 tag, group; } kGroups[] = {{0, 2}, {1, 99}, {2, 101}, {2, 102}, {3, 255}};
    return tags.empty() || std::ranges::any_of(kGroups, [&](const auto& row) {
               return row.group == achievement.gruop_no && std::ranges::count(tags, row.tag) != 0;
           });
}

// --- Progress

LevelProgress::LevelProgress(int32 achievement_no, int64 badges) {
    for (const auto& level : DataManager::Instance()->GetConditionData_ByAchievementNo(achievement_no))
        if (starts.size() < kLevels) starts.push_back(level.check_start);
    if (starts.empty()) return;
    while (reached < starts.size() && badges >= starts[reached]) ++reached;

    const float each = 1 / float(starts.size());
    part = each * float(reached);
    if (reached == starts.size()) return;
    const int64 from = reached == 0 ? 0 : starts[reached - 1];
    if (starts[reached] > from) part += each * float(badges - from) / float(starts[reached] - from);
}

// --- What a player has earned

RewardLines::RewardLines(const packets::List<UserAchievement>& achievements) {
    std::vector<Reward> frames;
    for (const UserAchievement& one : achievements) {
        const bool badge = one.badge_img_code != 0, trophy = one.trophy_img_code != 0;
        if (badge && !trophy) badges.push_back({{Kind::Badge, one.badge_img_code}, one});
        if (trophy && !badge) others.push_back({{Kind::Trophy, one.trophy_img_code}, one});
        if (one.frame_img_code != 0 && one.frame_level != 0)
            frames.push_back({{Kind::Frame, one.frame_img_code, one.frame_level}, one});
    }
    others.insert(others.end(), frames.begin(), frames.end());
}

void UserAchievements::OnCreated() {
    app::PlayerGone.Add(this, [this] { own_ = 0; });
}

void UserAchievements::Ask(int64 user, int64 gc_key) {
    packets::P_User_Achievement_REQ request;
    request.user_no = user;
    request.gc_key = gc_key;
    session::Send(request);
}

void UserAchievements::Take(int64 user, const packets::List<UserAchievement>& list) {
    if (user == app::AccountManager::Instance()->userNumber) {
        DataManager::Instance()->list_userAchievementsData = list;
        own_ = user;
    } else {
        other_ = user;
        others_ = list;
    }
}

const packets::List<UserAchievement>* UserAchievements::Of(int64 user) const {
    if (user == app::AccountManager::Instance()->userNumber)
        return own_ == user ? &DataManager::Instance()->list_userAchievementsData : nullptr;
    return other_ == user ? &others_ : nullptr;
}

// --- New badges

static std::string NewBadgesKey() { return "BadgeTotalList" + app::PlayerKeys::userID; }

bool NewBadges::Any() { return engine::StoredPreferences().Has(NewBadgesKey()); }

int64 NewBadges::Count(int32 achievement_no) {
    using Badge = packets::_s_achievement_badge_data;
    const auto list = app::Serialization<Badge>::ToList(engine::StoredPreferences().GetText(NewBadgesKey()));
    const auto found = std::ranges::find(list, achievement_no, &Badge::achievement_no);
    return found == list.end() ? 0 : found->badge_cnt;
}

void NewBadges::Forget() {
    engine::StoredPreferences().Delete(NewBadgesKey());
    engine::EventChannel::Named("lobby/hero").Broadcast(false);  // the menu's dot
}

}  // namespace profile
