// Achievements: the table of them, how far a player has come in each, and badges that are new.
//
// Three kinds of reward show: a badge, a trophy, and a frame for the portrait, which has levels.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/data/dates.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/shared/missions.h"
#include "studio/singleton.h"

namespace profile {

using packets::int32;
using packets::int64;
using UserAchievement = packets::_s_userachievement_data;

// --- Pictures: names in the atlases of content/art
struct RewardPicture {
    enum class Kind { Badge, Trophy, Frame } kind;
    int32 code;
    int64 level = 0;  // of a frame

    std::string Atlas() const;
    std::string Sprite() const;
};

// --- The table
const packets::_s_achievement_data* FindAchievement(int32 achievement_no);
// The filter's tags, each of which stands for groups of achievements. No tags: everything.
bool HasAnyTag(const packets::_s_achievement_data& achievement, const std::vector<int32>& tags);

// --- Progress through the levels of an achievement, by the number of badges
struct LevelProgress {
    static constexpr size_t kLevels = 5;

    std::vector<int64> starts;  // badges that each level takes, the lowest first
    size_t reached = 0;
    float part = 0;  // of the whole way, 0 to 1; each level takes the same part of it

    LevelProgress(int32 achievement_no, int64 badges);
};

// --- What a player has earned
struct Reward {
    RewardPicture picture;
    UserAchievement of;
};
// Badges first; then trophies, then frames, in the server's order.
struct RewardLines {
    std::vector<Reward> badges, others;
    explicit RewardLines(const packets::List<UserAchievement>& achievements);
};

// The achievements of one player at a time: those of others are never taken for one's own. One's own stay in
// DataManager. The signal UpdateUserAchievement says that some have come.
class UserAchievements : public studio::QNMonoSingleton<UserAchievements> {
public:
    // gc_key: the table from which the profile is looked at, or 0.
    void Ask(int64 user, int64 gc_key);
    void Take(int64 user, const packets::List<UserAchievement>& list);
    const packets::List<UserAchievement>* Of(int64 user) const;  // null until they have come
    engine::Event<> Refused;                                     // the server didn't tell them

    void OnCreated() override;

private:
    int64 own_ = 0;  // whose list DataManager holds
    int64 other_ = 0;
    packets::List<UserAchievement> others_;
    EXPOSE(UserAchievements)
};

// --- Badges that the player hasn't looked at yet, stored on the device
struct NewBadges {
    static bool Any();
    static int64 Count(int32 achievement_no);
    static void Forget();
};

}  // namespace profile
