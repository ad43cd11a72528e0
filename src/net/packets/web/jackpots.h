/*
 * Asks for jackpot winners, either as a list or as the newest one, and holds the answers. Ordinary
 * and bad-beat jackpots have requests with the same members and differ in their operation, 1 and
 * 3. The bad-beat record extends the ordinary one, so code that shows a winner can take both.
 */
#pragma once

#include "net/packets/web/request.h"

// Who has won the tables' jackpots. si_no is the kind of table.
namespace packets {

struct JACKPOT_USER_INFO : WebRecord {
    int32 no{};
    string nick;
    string img;
    int32 stage{};
    string stake;
    string reg_date;
    int32 frame_idx{};
    int32 frame_lv{};
    int64 jackpot_reward{};
    string comm_card;
    string hand_card;
    string table_name;
    int32 user_flag{};
    int32 user_st{};
    string country;
    FIELDS(no, nick, img, stage, stake, reg_date, frame_idx, frame_lv, jackpot_reward, comm_card, hand_card,
           table_name, user_flag, user_st, country)
};

struct KRV_JACKPOT_USER_LIST_REQ : WebRequest<1> {
    int32 si_no{};
    int32 page_rows{};
    int32 page{};
    int32 search_type{};
    // Read when the request is built, so a request that is kept and sent again still names the old
    // site. Without a source for WebUser it is 1.
    int32 site = WebUser::Current().site;
    FIELDS(p, userNo, Secret(loginSessionKey), si_no, page_rows, page, search_type, site)
};

struct KRV_JACKPOT_USER_LIST_RES : WebList<JACKPOT_USER_INFO> {};

// The newest winner.
struct KRV_NEWLY_JACKPOT_USERINFO_REQ : WebRequest<2> {
    // An int64 here, but int32 in the two list requests.
    int64 si_no{};
    int32 site = WebUser::Current().site;
    FIELDS(p, userNo, Secret(loginSessionKey), si_no, site)
};

// A single winner and not a list, with result beside the winner's own members. The state is called
// st here and user_st in the lists, so the records can't be exchanged.
struct KRV_NEWLY_JACKPOT_USERINFO_RES : WebRecord {
    int32 result = -1;
    string nick;
    string img;
    int32 frame_idx{};
    int32 frame_lv{};
    int64 jackpot_reward{};
    int32 st{};
    string country;
    FIELDS(result, nick, img, frame_idx, frame_lv, jackpot_reward, st, country)
};

// Bad-beat jackpots. Their service gives one list: the page and the search stay 0.
struct BBJ_JACKPOT_USER_INFO : JACKPOT_USER_INFO {
    int32 si_no{};
    int64 reward_other{};
    int32 reward_other_cnt{};
    int64 user_no{};
    int32 max_player{};
    // Names the inherited members again before its own five. A member added to JACKPOT_USER_INFO
    // therefore has to be added to both lists.
    FIELDS(no, nick, img, stage, stake, reg_date, frame_idx, frame_lv, jackpot_reward, comm_card, hand_card,
           table_name, user_flag, user_st, country, si_no, reward_other, reward_other_cnt, user_no,
           max_player)
};

struct KRV_BBJ_JACKPOT_USER_LIST_REQ : WebRequest<3> {
    int32 si_no{};
    int32 page_rows{};
    int32 page{};
    int32 search_type{};
    int32 site = WebUser::Current().site;
    FIELDS(p, userNo, Secret(loginSessionKey), si_no, page_rows, page, search_type, site)
};

struct KRV_BBJ_JACKPOT_USER_LIST_RES : WebList<BBJ_JACKPOT_USER_INFO> {};

}  // namespace packets
