// What the servers say about achievements. The two tables come in parts after each login.
#include "app/signal_manager.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/profile.h"
#include "profile/model/achievements.h"

namespace profile {
namespace {

using namespace packets;
using app::DataManager;

template <class Push, class Kept, class Owner>
commands::RowOf<Push> Appends(Kept Owner::*place) {
    return commands::For<Push>().AtOnce([=](const Push& info) {
        auto& list = (*DataManager::Instance()).*place;
        list.insert(list.end(), info.list_data.begin(), info.list_data.end());
    });
}

void OnAchievements(const P_User_Achievement_RES& reply) {
    if (Succeeded(reply.errCd)) {
        UserAchievements::Instance()->Take(reply.user_no, reply.list_data);
        app::SignalManager::Instance()->EmitUpdateUserAchievement();
    } else {
        UserAchievements::Instance()->Refused.Raise();
    }
    commands::PcWindows* windows = commands::PcWindows::OfLobby();
    if (windows && reply.gc_key > 0) windows->Send(reply, commands::kAllWindows);
}

const commands::Rows achievement_rows{
    commands::For<P_User_Achievement_RES>().IgnoresErrors().Does(OnAchievements),
    commands::For<P_Schedule_Rank_Achievement_Data_INFO>().Stores(
        &P_Schedule_Rank_Achievement_Data_INFO::list_data, &DataManager::list_schedule_Rank_achievementData),
    Appends<P_User_Achievement_INFO>(&DataManager::list_userAchievementsData),
    Appends<P_Achievement_Data_INFO>(&DataManager::list_achievementsData),
    Appends<P_Achievement_Condition_DataINFO>(&DataManager::list_achievements_condition_data),
};

}  // namespace
}  // namespace profile
