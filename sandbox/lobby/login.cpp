#include "net/packets/lobby/system/login.h"

#include <fmt/format.h>

#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/lobby/home.h"
#include "sandbox/lobby/ring_games.h"
#include "sandbox/lobby/settings.h"
#include "sandbox/server/accounts.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/visitor.h"
#include "sandbox/server/world.h"

// From the first packet to the lobby.
namespace sandbox {
namespace {

using namespace packets;

P_CONN_Login_RES LoginReply(const User& user) {
    const _s_balance has = user.Balances();
    P_CONN_Login_RES reply;
    reply.userNo = user.number;
    reply.nickname = user.nickname;
    reply.userGold = has.gold, reply.gold_seq = has.gold_seq;
    reply.userTicketCnt = has.ticket_cnt, reply.ticket_seq = has.ticket_cnt_seq;
    reply.userjewel = has.jewel, reply.jewel_seq = has.jewel_seq;
    reply.userPokerchip = has.poker_chip, reply.poker_chip_seq = has.poker_chip_seq;
    reply.userTimechip = has.time_chip, reply.time_chip_seq = has.time_chip_seq;
    reply.level = user.level;
    reply.img_name = user.picture;
    reply.loginSessionKey = user.session_key;
    reply.country_code = user.country;
    reply.low_value = reply.low_value_pokerchip = 1'000'000;
    reply.high_value = reply.high_value_pokerchip = 10'000'000;
    for (const auto& [table, seat] : user.held_seats) reply._lock_lists.push_back(seat);
    return reply;
}

// The home screen opens a table with these before there are lists.
P_RingGame_Recommend_Config_INFO Recommendations(const World& world) {
    P_RingGame_Recommend_Config_INFO push;
    const auto add = [&](_e_si_no game, const Tables::Option& option) {
        P_RingGame_Recommend_Config_INFO::Reco_Data::Section_Data section;
        section.range_max_chip = std::numeric_limits<int64>::max();
        section.game_option_No = int32(option._gameOptionNo);
        section.min_buyin = option._minBuyinChip;
        section.sb = option._sb;
        section.bb = option._bb;
        section.max_seat = option._maxPlayerCnt;
        push.recoDataList.emplace_back().si_no = game;
        push.recoDataList.back().sectionDataList.push_back(section);
    };
    for (size_t i = 0; i < RingGames().size(); ++i) add(world.options[i]._si_no, world.options[i]);
    add(_e_si_no::HO_TOURNEY, world.options.front());
    return push;
}

// The login reply wipes some of the client's tables, so these come after it.
void SendAccountData(User& user) {
    P_Setting_Data_INFO settings;
    settings.uid = std::to_string(user.number);
    settings.settingData = user.parts.Get<Settings>().document;
    user.Send(settings);

    P_CONN_Login_INFO limits;
    limits.config = R"({"tmin":"1000000","tmax":"100000000"})";
    user.Send(limits);

    user.Send(Recommendations(user.world));
    P_Game_Option_List_INFO options;
    options._gameOptionList = user.world.options;
    user.Send(options);

    user.Send(P_CONN_TourList_INFO());
    user.Send(P_Tour_TagIcon_INFO());
    user.Send(P_Tour_TagIdName_INFO());
    P_Achievement_Data_INFO achievements;
    achievements.last = true;
    user.Send(achievements);
    P_Achievement_Condition_DataINFO conditions;
    conditions.last = true;
    user.Send(conditions);
    user.Send(P_Schedule_Rank_Achievement_Data_INFO());
    user.Send(P_Rake_Reward_TP_Config_INFO());
    user.Send(LobbyButtons());
    user.Send(P_Lobby_Notice_INFO());
    user.Send(P_Lobby_Recommend_Tour_INFO());
}

// The platform's player id and ticket have to belong together.
User* FindAccount(World& world, const std::string& player_id, const std::string& ticket) {
    const auto number = OwnerOf(world, Ticket::sdk, ticket);
    return number && PlayerId(*number) == player_id ? &world.GetUser(*number) : nullptr;
}

void LogIn(Visitor& visitor, const P_CONN_Login_REQ& request) {
    User* user = FindAccount(visitor.world, request.playfab_id, request.sessionTicket);
    if (!user) {
        P_CONN_Login_RES refusal;
        refusal.errCd = _e_lcs_err_t::login_fail_orvane;
        return visitor.Send(refusal);
    }
    user->session_key = fmt::format("{:016x}", visitor.world.random());
    visitor.LogIn(*user);
    visitor.Send(LoginReply(*user));
    SendAccountData(*user);
}

P_CONN_Register_RES Register(Visitor& visitor, const P_CONN_Register_REQ& request) {
    P_CONN_Register_RES reply;
    const User* user = FindAccount(visitor.world, request.string_playfab_id, request.sessionTicket);
    if (!user) {
        reply.errCd = _e_lcs_err_t::register_fail_orvane;
        return reply;
    }
    reply.userNo = user->number;
    reply.nickname = user->nickname;
    reply.userGold = user->Has(_e_currency::gold).amount;
    reply.gold_seq = user->Has(_e_currency::gold).sequence;
    reply.level = user->level;
    reply.uid = std::to_string(user->number);
    return reply;
}

const Answers<Visitor> rows{
    Answer<P_Server_Time_REQ>([](Visitor& visitor, const auto& request) {
        auto reply = Echo<P_Server_Time_RES>(request);
        reply.serverTime = visitor.world.clock.Utc();
        return reply;
    }),
    Answer<P_Check_Version_REQ>([](Visitor&, const auto&) { return P_Check_Version_RES(); }),
    Answer<P_Make_TK_REQ>([](Visitor& visitor, const auto&) {
        P_Make_TK_RES reply;
        reply.transaction_key = fmt::format("{:016x}", visitor.world.random());
        return reply;
    }),
    Answer<P_Get_Config_REQ>([](Visitor&, const auto&) {
        P_Get_Config_RES reply;
        reply.value_1 = reply.value_2 = 1;
        return reply;
    }),
    Answer<P_CONN_Register_Before_REQ>([](Visitor&, const auto&) { return P_CONN_Register_Before_RES(); }),
    Answer<P_CONN_Register_REQ>(Register),
    Answer<P_Email_PW_Reset_REQ>([](Visitor&, const auto&) {
        P_Email_PW_Reset_RES reply;
        reply.errCd = _e_lcs_err_t(-2113);  // no such account: nobody here has a password
        return reply;
    }),
    Answer<P_CONN_Login_REQ>(LogIn),
    Answer<P_Login_Error_REQ>([](Visitor&, const auto&) {}),  // a report for the log; it has no reply
};

}  // namespace
}  // namespace sandbox
