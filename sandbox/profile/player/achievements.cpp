// Badges, trophies and frames.
#include <fmt/format.h>

#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/profile.h"
#include "sandbox/lobby/after_login.h"
#include "sandbox/profile/player/profiles.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"
#include "sandbox/social/people/people.h"

namespace sandbox {
namespace {

using namespace packets;

// Groups: 2 tournaments, 99 special, 101 and 102 ring games, 255 all others.
struct Achievement {
    int group;
    // 0 means that the achievement brings nothing of that kind. Several achievements may share a
    // frame.
    int badge, frame, trophy;
    int64 first_level;  // badges; each further level takes twice as many
};
// The place in this table is the achievement's number, and won badges are stored under it. New
// rows belong at the end; one put in the middle would hand players' badges to other achievements.
constexpr Achievement kAchievements[] = {
    {101, 1, 1, 0, 10}, {101, 2, 2, 0, 5},   {101, 3, 3, 0, 3}, {102, 4, 4, 0, 10}, {102, 5, 0, 0, 20},
    {2, 9, 2, 0, 3},    {2, 6, 5, 0, 10},    {2, 0, 2, 1, 0},   {2, 0, 6, 2, 0},    {99, 10, 6, 0, 1},
    {99, 11, 0, 0, 5},  {255, 7, 3, 0, 100}, {255, 8, 5, 0, 5}, {255, 0, 4, 3, 0},  {255, 12, 0, 0, 10},
};
constexpr int kLevels = 5;

// Works by address, so it needs a reference into kAchievements itself. A copied row would give a
// meaningless number.
int32 NumberOf(const Achievement& achievement) { return int32(&achievement - kAchievements) + 1; }
std::string NameOf(int32 number) { return fmt::format("achievement_{}", number); }

// Levels count from 1. With first_level 10 they start at 10, 20, 40, 80 and 160 badges.
int64 LevelStart(const Achievement& achievement, int level) { return achievement.first_level << (level - 1); }

// Builds the list afresh from what the user has earned, leaving out frames still at level 0. The
// worn frame is recognised by code and level, not by achievement, so two achievements that share a
// frame can both be marked as worn.
List<_s_userframe_data> FramesOf(User& user) {
    List<_s_userframe_data> frames;
    for (const auto& earned : AchievementsOf(user))
        if (earned.frame_img_code != 0 && earned.frame_level > 0)
            frames.push_back({earned.achievement_no, earned.frame_level,
                              earned.frame_img_code == user.frame && earned.frame_level == user.frame_level,
                              earned.achievement_name, earned.frame_img_code});
    return frames;
}

// Number 0 takes the frame off: it is not found in the list, passes the test below, and both
// fields become 0. Any other number must be among the user's earned frames, or the request fails
// with nothing changed.
P_Frame_Mounting_RES Mount(User& user, const P_Frame_Mounting_REQ& request) {
    P_Frame_Mounting_RES reply;
    reply.achievement_no = request.achievement_no;
    const auto frames = FramesOf(user);
    const auto wanted = std::ranges::find(frames, request.achievement_no, &_s_userframe_data::achievement_no);
    if (request.achievement_no != 0 && wanted == frames.end()) {
        reply.errCd = _e_lcs_err_t(-1);
        return reply;
    }
    user.frame = wanted == frames.end() ? 0 : wanted->frame_code;
    user.frame_level = wanted == frames.end() ? 0 : int32(wanted->frame_lelve);
    return reply;
}

P_User_Achievement_RES Achievements(User& user, const P_User_Achievement_REQ& request) {
    auto reply = Echo<P_User_Achievement_RES>(request);
    KnownPlayers(user.world);
    // If there is no such user, the reply goes out without achievements filled in here.
    if (User* shown = user.world.FindUser(request.user_no)) reply.list_data = AchievementsOf(*shown);
    return reply;
}

// Sends the achievements and then the badge counts at which their levels start. Each table goes as
// a single packet, hence `last` is set at once.
void SendTables(User& user) {
    P_Achievement_Data_INFO achievements;
    achievements.last = true;
    achievements.list_data = AllAchievements();
    user.Send(achievements);
    P_Achievement_Condition_DataINFO levels;
    levels.last = true;
    for (const Achievement& achievement : kAchievements)
        for (int level = 1; level <= kLevels && achievement.badge != 0; ++level)
            levels.list_data.push_back({NumberOf(achievement), level, LevelStart(achievement, level), 0});
    user.Send(levels);
}

// The strip of the PC lobby.
P_Get_User_Achievement_PC_List_RES Strip(User& user, const P_Get_User_Achievement_PC_List_REQ&) {
    P_Get_User_Achievement_PC_List_RES reply;
    for (const auto& one : AchievementsOf(user))
        reply.list_data.push_back({one.achievement_no, one.frame_level, one.badge_cnt, one.achievement_name,
                                   one.achievement_name + "_note", one.badge_img_code, one.frame_img_code,
                                   one.trophy_img_code});
    return reply;
}

// Registers SendTables to run after a login.
const AfterLogin tables(SendTables);
const Answers<User> answers{
    Answer<P_User_Achievement_REQ>(Achievements),
    Answer<P_Get_User_Achievement_PC_List_REQ>(Strip),
    Answer<P_Frame_Select_Mounting_REQ>([](User& user, const auto&) {
        P_Frame_Select_Mounting_RES reply;
        reply.data_list = FramesOf(user);
        return reply;
    }),
    Answer<P_Frame_Mounting_REQ>(Mount),
};

}  // namespace

const List<_s_achievement_data>& AllAchievements() {
    // Built on the first call and kept, so the reference that is returned stays valid.
    static const auto all = [] {
        List<_s_achievement_data> list;
        for (const Achievement& one : kAchievements)
            list.push_back({NumberOf(one), one.group, 0, NumberOf(one), NameOf(NumberOf(one)),
                            NameOf(NumberOf(one)) + "_note", one.badge, one.frame, one.trophy});
        return list;
    }();
    return all;
}

// Works everything out at each call from the user's number, level and won badges; only the won
// ones are stored. User 7 at level 25 has luck (217 + 17) % 10 = 4 for achievement 1, so it came
// with the level: 10 * 4 * 3 / 2 = 60 badges, which reaches level 3, as level 4 starts at 80.
List<_s_userachievement_data> AchievementsOf(User& user) {
    auto& won = user.parts.Get<ProfileBook>().badges;
    List<_s_userachievement_data> list;
    for (const Achievement& one : kAchievements) {
        const int32 number = NumberOf(one);
        const int64 luck = (user.number * 31 + number * 17) % 10;
        // A luck of 3 or more is enough for a badge, but a trophy needs 6.
        const bool came_with_level = luck >= (one.trophy == 0 ? 3 : 6);
        if (!came_with_level && won[number] == 0) continue;
        int64 badges = won[number];
        if (one.badge != 0 && came_with_level) badges += one.first_level * luck * (1 + user.level / 10) / 2;
        // A trophy has its single level from the start. Badges begin at 0 and climb while the
        // count reaches the next level.
        int32 level = one.trophy != 0 ? 1 : 0;
        while (one.badge != 0 && level < kLevels && badges >= LevelStart(one, level + 1)) ++level;
        // The level is passed on as that of the frame, so it is 0 when the achievement has no
        // frame.
        list.push_back({one.group, number, badges, one.frame != 0 ? level : 0, NameOf(number), one.badge,
                        one.frame, one.trophy, number});
    }
    return list;
}

// Compares the frame's level before and after adding one badge. If the count for achievement 1
// goes from 19 to 20, the level rises from 1 to 2 and new_frame is 2; from 20 to 21 it is 0.
EarnedBadge AddBadge(User& user, int achievement) {
    // Returns a copy because the list is local. An achievement not yet earned is missing from the
    // list and counts as an empty entry.
    const auto find = [&]() -> _s_userachievement_data {
        const auto all = AchievementsOf(user);
        const auto found = std::ranges::find(all, achievement, &_s_userachievement_data::achievement_no);
        return found == all.end() ? _s_userachievement_data() : *found;
    };
    const int32 frame_before = find().frame_level;
    ++user.parts.Get<ProfileBook>().badges[achievement];
    const auto now = find();
    return {now.badge_cnt, now.frame_level > frame_before ? now.frame_level : 0};
}

}  // namespace sandbox
