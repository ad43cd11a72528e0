/*
 * Covers running rankings and past ones in the same pattern: a list first, then the players and
 * the rewards of one ranking. Running rankings are picked by rankingNo, eventNo and timeType, past
 * ones by rankingHistoryNo and rankingNo. Replies that say more than a list spell out their own
 * result, which starts at -1 as in WebList. The last two records are not replies but the client's
 * own grouping of rewards.
 */
#pragma once

#include "net/packets/shared/enums.h"
#include "net/packets/web/request.h"

// Rankings that run, and those of the past.
namespace packets {

struct KRV_RANKING_Info : WebRecord {
    int32 rno{};
    int32 eno{};
    int32 state{};
    int32 special{};
    string start;
    string end;
    string nick;
    string img;
    int64 point{};
    int32 btn{};
    string title;
    string img_rb;
    string img_rb2;
    // The asking player's standing travels with the ranking, next to the nick, img and point of
    // the entry itself.
    int32 my_rank{};
    int64 my_point{};
    FIELDS(rno, eno, state, special, start, end, nick, img, point, btn, title, img_rb, img_rb2, my_rank,
           my_point)
};

struct KRV_RANKING_LIST_REQ : WebRequest<1> {
    FIELDS(p, userNo, Secret(loginSessionKey))
};

struct KRV_RANKING_LIST_RES : WebList<KRV_RANKING_Info> {};

struct KRV_RANKING_PLAYER : WebRecord {
    int32 rank{};
    string nick;
    int64 point{};
    string img;
    int64 uno{};
    FIELDS(rank, nick, point, img, uno)
};

// Has the same three selectors as KRV_RANKING_REWARD_REQ, and only the operation tells the two
// apart: 2 brings players, 3 brings rewards. Values set for one can be used for the other.
struct KRV_RANKING_PLAYER_REQ : WebRequest<2> {
    int32 rankingNo{};
    int32 eventNo{};
    int32 timeType{};
    FIELDS(p, userNo, rankingNo, eventNo, timeType, Secret(loginSessionKey))
};

// The player's own place stands outside the list, so it can be shown even when the page of players
// does not include it.
struct KRV_RANKING_PLAYER_RES : WebRecord {
    int32 result = -1;
    string start;
    string end;
    int32 my_rank{};
    string my_nick;
    int64 my_point{};
    string my_img;
    string bg_img;
    int32 before_btn{};
    List<KRV_RANKING_PLAYER> list;
    FIELDS(result, start, end, my_rank, my_nick, my_point, my_img, bg_img, before_btn, list)
};

struct KRV_RANKING_REWARD : WebRecord {
    // A reward covers a range of ranks, so one entry with 4 and 10 serves for the ranks between
    // them too. Look up a rank by its range and not by its place in the list.
    int32 rank_start{};
    int32 rank_end{};
    int32 currency{};
    string ticket_name;
    int64 prize_value{};
    FIELDS(rank_start, rank_end, currency, ticket_name, prize_value)
};

struct KRV_RANKING_REWARD_REQ : WebRequest<3> {
    int32 rankingNo{};
    int32 eventNo{};
    int32 timeType{};
    FIELDS(p, userNo, rankingNo, eventNo, timeType, Secret(loginSessionKey))
};

struct KRV_RANKING_REWARD_RES : WebRecord {
    int32 result = -1;
    string start;
    string end;
    int32 my_rank{};
    int32 receive{};
    List<KRV_RANKING_REWARD> list;
    FIELDS(result, start, end, my_rank, receive, list)
};

// The past

struct HISTORYLIST_Info : WebRecord {
    int32 rhno{};
    int32 rno{};
    string title;
    string start_time;
    string end_time;
    string channel_title;
    int32 my_rank{};
    int32 rank_type{};
    string img_bg;
    string channel_name;
    int32 game_rule{};
    FIELDS(rhno, rno, title, start_time, end_time, channel_title, my_rank, rank_type, img_bg, channel_name,
           game_rule)
};

struct HISTORYUSER_Info : WebRecord {
    int32 rhno{};
    int64 uno{};
    int32 rank{};
    string img;
    string nickname;
    int32 frame_id{};
    int32 frame_lv{};
    int32 user_st{};
    string country;
    FIELDS(rhno, uno, rank, img, nickname, frame_id, frame_lv, user_st, country)
};

struct KRV_RANKING_HISTORYLIST_REQ : WebRequest<4> {
    int32 rankType{};
    int32 dateType{};
    int32 channelType{};
    // Taken from WebUser when the request is built, 11 if it has no source. The request for a past
    // ranking's details sends it too, the one for its rewards does not.
    int32 platform = WebUser::Current().platform;
    FIELDS(p, userNo, rankType, dateType, channelType, platform, Secret(loginSessionKey))
};

// Rankings and their players arrive as two flat lists. A player belongs to the ranking with the
// same rhno, so the players of ranking 8 are the entries of rank_list whose rhno is 8, wherever
// they stand.
struct KRV_RANKING_HISTORYLIST_RES : WebRecord {
    int32 result = -1;
    List<HISTORYLIST_Info> ranking_list;
    List<HISTORYUSER_Info> rank_list;
    FIELDS(result, ranking_list, rank_list)
};

struct HISTORYDETAIL_USER_Info : WebRecord {
    int64 uno{};
    int32 rank{};
    int64 point{};
    string nickname;
    string img;
    int32 frame_id{};
    int32 frame_lv{};
    int32 user_st{};
    string country;
    FIELDS(uno, rank, point, nickname, img, frame_id, frame_lv, user_st, country)
};

struct KRV_RANKING_DETAIL_HISTORYLIST_REQ : WebRequest<5> {
    int32 rankingHistoryNo{};
    int32 rankingNo{};
    int32 platform = WebUser::Current().platform;
    FIELDS(p, userNo, rankingHistoryNo, rankingNo, platform, Secret(loginSessionKey))
};

struct KRV_RANKING_DETAIL_HISTORYLIST_RES : WebRecord {
    int32 result = -1;
    string start_time;
    string end_time;
    string title;
    string img_bg;
    int32 my_rank{};
    int64 my_point{};
    string my_nickname;
    string my_img;
    // These two lack the my_ prefix but sit among the player's own values; the entries of the list
    // have a pair of their own.
    int32 frame_id{};
    int32 frame_lv{};
    int32 my_user_st{};
    string my_country;
    List<HISTORYDETAIL_USER_Info> list;
    FIELDS(result, start_time, end_time, title, img_bg, my_rank, my_point, my_nickname, my_img, frame_id,
           frame_lv, my_user_st, my_country, list)
};

// One row for one reward. Ranks that get several rewards can appear in several rows with the same
// range, which KRV_RANKING_REWARD_LIST can hold as one entry.
struct HISTORY_REWARD_Info : WebRecord {
    int32 rank_start{};
    int32 rank_end{};
    int32 item_type{};
    string showcase_name;
    string frame_name;
    string ticket_name;
    int64 value{};
    FIELDS(rank_start, rank_end, item_type, showcase_name, frame_name, ticket_name, value)
};

struct KRV_RANKING_REWARD_HISTORYLIST_REQ : WebRequest<6> {
    int32 rankingHistoryNo{};
    int32 rankingNo{};
    FIELDS(p, userNo, rankingHistoryNo, rankingNo, Secret(loginSessionKey))
};

struct KRV_RANKING_REWARD_HISTORYLIST_RES : WebList<HISTORY_REWARD_Info> {};

// The client's own: rewards put together by their range of ranks.

struct KRV_RANKING_REWARD_INFO : WebRecord {
    // An enum here, where HISTORY_REWARD_Info has a plain int32, so filling this record takes a
    // conversion. The value likewise goes from signed to unsigned.
    _e_ranking_reward_item_type item_type{};
    string showcase_name;
    string fame_name;
    string ticket_name;
    uint64 item_value{};
    FIELDS(item_type, showcase_name, fame_name, ticket_name, item_value)
};

// Two rows for ranks 1 to 3, say a ticket and a frame, become one entry with rank_start 1,
// rank_end 3 and two elements in list.
struct KRV_RANKING_REWARD_LIST : WebRecord {
    int32 rank_start{};
    int32 rank_end{};
    List<KRV_RANKING_REWARD_INFO> list;
    FIELDS(rank_start, rank_end, list)
};

}  // namespace packets
