#pragma once

#include <map>
#include <string>

#include "net/packets/lobby/shared/missions.h"
#include "sandbox/server/user.h"

// What the service keeps of a player beside the account itself.
namespace sandbox {

struct ProfileBook {
    struct Mark {
        int tag = 0;
        std::string note;  // as the client has sent it
    };
    std::map<int64_t, Mark> marks;  // on other players
    std::map<int, std::string> tag_names;
    std::map<int, int64_t> badges;  // won at tables, by achievement

    bool renamed = false;  // the first change of the name costs nothing
    int pictures = 0;      // uploaded so far
    int limit_changes = 0;
};

// The table of achievements: everybody's is the same.
const packets::List<packets::_s_achievement_data>& AllAchievements();
// What that user has earned: some come with the level, others are won at tables.
packets::List<packets::_s_userachievement_data> AchievementsOf(User& user);

struct EarnedBadge {
    int64_t total = 0;  // of this achievement
    int new_frame = 0;  // the level of the frame that it has brought, or 0
};
EarnedBadge AddBadge(User& user, int achievement);

}  // namespace sandbox
