/*
 * Leads from the groups of past events down to a single tournament. The first request needs only
 * the user, the second takes a groupNo and brings that group's tournaments, and the other three
 * take a tourNo for the settings, the blinds and the prizes. User and session key are filled in
 * when a request is built, so it should be built after signing in. Replies begin with result at
 * -1.
 */
#pragma once

#include "net/packets/web/request.h"

// Past live events: groups of tournaments, and each tournament with its blinds and prizes.
namespace packets {

struct EVENTHISTORY_GROUPLIST : WebRecord {
    int32 group_no{};
    string group_title;
    string start_date;
    string end_date;
    string group_img;
    int64 total_value{};
    int32 total_enroll{};
    int32 total_tno{};
    FIELDS(group_no, group_title, start_date, end_date, group_img, total_value, total_enroll, total_tno)
};

struct KRV_EVENTHISTORY_GROUPLIST_REQ : WebRequest<5> {
    FIELDS(p, userNo, Secret(loginSessionKey))
};

struct KRV_EVENTHISTORY_GROUPLIST_RES : WebList<EVENTHISTORY_GROUPLIST> {};

struct EVENTHISTORY_TOURLIST : WebRecord {
    int32 tno{};
    string title;
    string end_date;
    int64 buyin{};
    int32 enroll{};
    int32 step_no{};
    int32 user_flag{};
    string img_bg;
    int32 ticket_no{};
    FIELDS(tno, title, end_date, buyin, enroll, step_no, user_flag, img_bg, ticket_no)
};

struct EVENTHISTORY_PRIZELIST : WebRecord {
    int32 tno{};
    // The list of tournaments has no total of its own, so it comes in this separate record;
    // EVENTHISTORY_TOURINFO holds it directly.
    int64 total_value{};
    FIELDS(tno, total_value)
};

// The winner of a tournament.
struct EVENTHISTORY_USERLIST : WebRecord {
    int32 tno{};
    int64 uno{};
    int32 step_no{};
    string nickname;
    string img;
    int32 user_frame{};
    int32 user_frame_lv{};
    FIELDS(tno, uno, step_no, nickname, img, user_frame, user_frame_lv)
};

struct KRV_EVENTHISTORY_LIST_REQ : WebRequest<6> {
    // Wider than the int32 group_no of the group records, so a number taken from there fits
    // without loss.
    int64 groupNo{};
    FIELDS(p, userNo, groupNo, Secret(loginSessionKey))
};

// One request brings three lists that belong together by tno, not by place. The tournament with
// tno 12 has its prize total in prize_list and its winner in first_user_list under the same 12.
// Nothing here ties the lengths of the lists together, so a lookup has to cope with a tno that one
// of them lacks.
struct KRV_EVENTHISTORY_LIST_RES : WebRecord {
    int32 result = -1;
    List<EVENTHISTORY_TOURLIST> tour_list;
    List<EVENTHISTORY_PRIZELIST> prize_list;
    List<EVENTHISTORY_USERLIST> first_user_list;
    FIELDS(result, tour_list, prize_list, first_user_list)
};

struct EVENTHISTORY_TOURINFO : WebRecord {
    int32 tno{};
    string end_time;
    int64 buyin{};
    int32 enroll{};
    int32 step_no{};
    int64 total_value{};
    string bg_fn;
    int64 start_chip{};
    int32 si_no{};
    int32 min_register{};
    int32 max_register{};
    int32 blindup_sec{};
    int32 break_time1{};
    int32 break_time2{};
    int32 num_reentry{};
    int32 reentry_count{};
    // Add-ons and rebuys have matching sets of members: a switch, a number, chips, gold and two
    // enroll_ values. A member added to either set must also go into FIELDS below.
    bool enable_addon{};
    int32 num_addon{};
    int64 chip_addon{};
    int64 gold_addon{};
    int64 enroll_addon_gold{};
    int64 enroll_addon_chip{};
    bool enable_rebuyin{};
    int32 num_rebuyin{};
    int64 chip_rebuyin{};
    int64 gold_rebuyin{};
    int64 enroll_rebuyin_gold{};
    int64 enroll_rebuyin_chip{};
    int32 ticket_no{};
    FIELDS(tno, end_time, buyin, enroll, step_no, total_value, bg_fn, start_chip, si_no, min_register,
           max_register, blindup_sec, break_time1, break_time2, num_reentry, reentry_count, enable_addon,
           num_addon, chip_addon, gold_addon, enroll_addon_gold, enroll_addon_chip, enable_rebuyin,
           num_rebuyin, chip_rebuyin, gold_rebuyin, enroll_rebuyin_gold, enroll_rebuyin_chip, ticket_no)
};

struct KRV_EVENTHISTORY_INFO_REQ : WebRequest<7> {
    int32 tourNo{};
    FIELDS(p, userNo, tourNo, Secret(loginSessionKey))
};

// The request names one tournament, yet the answer is a list, so check that it has an element
// before taking the first.
struct KRV_EVENTHISTORY_INFO_RES : WebList<EVENTHISTORY_TOURINFO> {};

struct EVENTHISTORY_BLIND : WebRecord {
    int32 level{};
    int64 sb_amt{};
    int64 bb_amt{};
    int64 ante{};
    // Belongs to this level alone, while blindup_sec in EVENTHISTORY_TOURINFO is one value for the
    // tournament.
    int32 interval_sec{};
    FIELDS(level, sb_amt, bb_amt, ante, interval_sec)
};

struct KRV_EVENTHISTORY_BLIND_REQ : WebRequest<8> {
    int32 tourNo{};
    FIELDS(p, userNo, tourNo, Secret(loginSessionKey))
};

struct KRV_EVENTHISTORY_BLIND_RES : WebList<EVENTHISTORY_BLIND> {};

struct EVENTHISTORY_PRIZE : WebRecord {
    int64 rank{};
    int32 step_no{};
    string nickname;
    int32 currency{};
    int64 value{};
    // Text that travels beside the number in value; neither is derived from the other here.
    string valuestr;
    int32 user_flag{};
    FIELDS(rank, step_no, nickname, currency, value, valuestr, user_flag)
};

struct KRV_EVENTHISTORY_PRIZE_REQ : WebRequest<9> {
    int32 tourNo{};
    FIELDS(p, userNo, tourNo, Secret(loginSessionKey))
};

struct KRV_EVENTHISTORY_PRIZE_RES : WebList<EVENTHISTORY_PRIZE> {};

}  // namespace packets
