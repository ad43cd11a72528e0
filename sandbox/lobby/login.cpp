/*
 * Answers what a client asks on its way in: the time, the version, keys, registration and the
 * login itself. The handlers work on a Visitor, which LogIn ties to a User once the ticket and the
 * player id have led to an account. A login then runs the functions that BeforeLogin registered,
 * sends the reply, and pushes the account's data, with the functions that AfterLogin registered in
 * the midst of it. Registering only adds to a list, so it has to happen before the login that
 * should run the function.
 */
#include "net/packets/lobby/system/login.h"

#include <fmt/format.h>

#include "engine/base/log.h"
#include "net/packets/core/wire.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/state.h"
#include "sandbox/lobby/after_login.h"
#include "sandbox/lobby/home.h"
#include "sandbox/lobby/recommendations.h"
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

// LogIn calls this after it has set the session key and run the settlements, because the reply
// copies the key and whatever balances they left.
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

// A push that outgrows its frame would fail every login. The longest game gives up its last sections, which
// only serve bookmarks.
void FitIntoFrame(P_RingGame_Recommend_Config_INFO& push) {
    const auto length = [](const auto& game) { return game.sectionDataList.size(); };
    int dropped = 0;
    // Each turn encodes the whole push again and takes one section from the longest game. With 12,
    // 9 and 1 sections, the first game shrinks to 9 before the second loses any; of equally long
    // games the earlier one gives way. The list must hold at least one game, which Recommendations
    // sees to.
    for (; !Encode(push); ++dropped) {
        auto& longest = std::ranges::max_element(push.recoDataList, {}, length)->sectionDataList;
        // Each game keeps its first section, the one that is recommended. Breaking out here also
        // skips the increment, so the count in the log is that of sections really removed.
        if (longest.size() <= 1) break;
        longest.pop_back();
    }
    if (dropped != 0) engine::LogWarning("{} recommendations don't fit into their frame", dropped);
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
        section.group_name = GroupName(option);
        // A section joins the last game in the list or, if that is of another kind, opens a new
        // one. Calls for one kind have to follow each other, as the outer loop over RingGames
        // makes them; otherwise a game would be listed twice.
        if (push.recoDataList.empty() || push.recoDataList.back().si_no != game)
            push.recoDataList.emplace_back().si_no = game;
        push.recoDataList.back().sectionDataList.push_back(section);
    };
    // The first of a game is recommended to everybody. The others stand here so that they can be bookmarked.
    // About 110 sections fit.
    for (const RingGame& game : RingGames())
        for (const Tables::Option& option : world.options)
            if (option._si_no == game.kind && AnteOf(option) == 0 &&
                std::ranges::count(ListedSizes(game), option._maxPlayerCnt) != 0)
                add(game.kind, option);
    // The tournaments get the last entry, filled from the first option, so the world needs at
    // least one. The hook below relies on this entry being at the back, and runs before
    // FitIntoFrame because what it adds takes up room too.
    add(_e_si_no::HO_TOURNEY, world.options.front());
    if (describe_single_tables) describe_single_tables(push.recoDataList.back().sectionDataList);
    FitIntoFrame(push);
    return push;
}

// The list is created on the first call. An AfterLogin object in another file may be constructed
// before this file's globals, when a global vector might not exist yet.
std::vector<void (*)(User&)>& LoginPushes() {
    static std::vector<void (*)(User&)> all;
    return all;
}

std::vector<void (*)(User&)>& Settlements() {
    static std::vector<void (*)(User&)> all;
    return all;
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

    for (const auto send : LoginPushes()) send(user);
    user.Send(P_Schedule_Rank_Achievement_Data_INFO());
    user.Send(RakebackGrades());
    user.Send(LobbyButtons());
    user.Send(P_Lobby_Notice_INFO());
    P_Lobby_Recommend_Tour_INFO picks;
    picks.tag_no = 1;  // the daily tournaments
    user.Send(picks);
}

// The platform's player id and ticket have to belong together.
User* FindAccount(World& world, const std::string& player_id, const std::string& ticket) {
    // A null result stands for an unknown ticket as well as for a player id that isn't the
    // owner's; callers can't tell them apart.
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
    // Sixteen hexadecimal digits, padded with zeros: 255 would give 00000000000000ff. Each login
    // replaces the previous key.
    user->session_key = fmt::format("{:016x}", visitor.world.random());
    visitor.LogIn(*user);
    for (const auto settle : Settlements()) settle(*user);
    visitor.Send(LoginReply(*user));
    SendAccountData(*user);
}

// Finds an account that exists already and reports it. The visitor isn't logged in by this, so a
// login request still has to follow.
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

// Most handlers return their reply. LogIn returns nothing and sends its own, since the account
// data has to go out after it.
const Answers<Visitor> login_rows{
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

// Functions run in the order in which they were registered, and one that is registered twice runs
// twice.
AfterLogin::AfterLogin(void (*send)(User&)) { LoginPushes().push_back(send); }
BeforeLogin::BeforeLogin(void (*settle)(User&)) { Settlements().push_back(settle); }

}  // namespace sandbox
