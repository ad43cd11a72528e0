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

    bool renamed = false;  // the first change of the name costs nothing
    int pictures = 0;      // uploaded so far
    int limit_changes = 0;
};

// The table of achievements: everybody's is the same.
const packets::List<packets::_s_achievement_data>& AllAchievements();
// What that user has earned; the account's own grows with its level.
packets::List<packets::_s_userachievement_data> AchievementsOf(const User& user);

}  // namespace sandbox
