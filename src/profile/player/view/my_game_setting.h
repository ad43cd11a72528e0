#pragma once

#include "app/enums.h"
#include "net/packets/game/players.h"
#include "profile/player/view/figures.h"
#include "table/model/types.h"
#include "ui/widgets/parts/countdown.h"

namespace profile {

using packets::int32;
using packets::int64;

// How a player does at the table from which the profile was opened.
class MyGameSetting : public StatisticsBlock {
public:
    // Draws what the seat tells, and asks the game server for the rest.
    void SetUserInfo(const table::TableInfo& table, const table::UserInfo& player);

    void Set_Info(const packets::P_RG_Profile_RES& reply);
    void Set_Info(const packets::P_SNG_Profile_RES& reply) { ShowStacks(reply.data); }
    void Set_Info(const packets::P_PNG_Profile_RES& reply) { ShowStacks(reply.data); }
    void Set_Info(const packets::P_MTT_Profile_RES& reply);
    void Set_Info(const packets::P_AOF_Profile_RES& reply);

private:
    void FollowHands(int64 gcKey, int64 hand, int64 user);
    std::string Chips(int64 amount) const;
    Line WinLoss(int64 buyin, int64 now) const;
    std::vector<Line> Stacks(const packets::_s_tour_profile_data& data) const;
    void ShowStacks(const packets::_s_tour_profile_data& data);

    engine::Ref<engine::Text> _textName, _textCallTime;
    app::MoneyType money_{};
    engine::CallId follows_ = 0;
    ui::Countdown call_time_{*this};  // until the player may leave with what they have won
    EXPOSE(MyGameSetting, _textName, _textCallTime)
};

// What a profile shows of a tournament entry's price, with everything that was bought again.
int64 TotalBuyIn(const packets::P_MTT_Profile_RES& reply);

}  // namespace profile
