#pragma once

#include "net/packets/lobby/shared/rankings.h"
#include "net/packets/shared/errors.h"

// The lobby's rankings: ring games, tournaments, events and rake races.
namespace packets {

struct P_GENERAL_Ranking_List_REQ : BothWays<Request<105, 1101>> {
    uint64 request_user_no{};
    _e_ranking_rank_type rank_type{};
    _e_platform platform{};
    int32 lang{};
    int32 site{};
    FIELDS(request_user_no, rank_type, platform, lang, site)
};

struct P_GENERAL_Ranking_List_RES : BothWays<Reply<105, 1102>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    List<_s_general_ranking_info> ranking_list;
    FIELDS(request_user_no, err, ranking_list)
};

// Some rows of one ranking; start_index counts from 0.
struct P_GENERAL_Ranking_Info_REQ : BothWays<Request<105, 1103>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    uint32 start_index{};
    uint16 size{};
    _e_platform platform{};
    int32 lang{};
    FIELDS(request_user_no, schedule_id, start_index, size, platform, lang)
};

// The times are texts in UTC, and may be empty.
struct P_GENERAL_Ranking_Info_RES : BothWays<Reply<105, 1104>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    wstring title;
    _e_ranking_rank_type rank_type{};
    string start_time;
    string end_time;
    string img_rb2;
    uint32 my_rank{};
    uint64 my_score{};
    List<_s_general_rank_info> rank_list;
    FIELDS(request_user_no, err, title, rank_type, start_time, end_time, img_rb2, my_rank, my_score,
           rank_list)
};

struct P_GENERAL_Ranking_Prize_List_REQ : BothWays<Request<105, 1105>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    int32 lang{};
    FIELDS(request_user_no, schedule_id, lang)
};

struct P_GENERAL_Ranking_Prize_List_RES : BothWays<Reply<105, 1106>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    uint64 schedule_id{};
    List<_s_general_reward_info> reward_list;
    FIELDS(request_user_no, err, schedule_id, reward_list)
};

struct P_GENERAL_My_Rank_List_REQ : BothWays<Request<105, 1107>> {
    uint64 request_user_no{};
    int32 lang{};
    int32 site{};
    FIELDS(request_user_no, lang, site)
};

struct P_GENERAL_My_Rank_List_RES : BothWays<Reply<105, 1108>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    List<_s_general_my_rank_info> my_rank_list;
    FIELDS(request_user_no, err, my_rank_list)
};

// The short list beside the ring games.
struct P_GENERAL_Ranking_Simple_List_REQ : BothWays<Request<105, 1111>> {
    uint64 request_user_no{};
    _e_ranking_rank_type rank_type{};
    int32 lang{};
    int32 site{};
    FIELDS(request_user_no, rank_type, lang, site)
};

struct P_GENERAL_Ranking_Simple_List_RES : BothWays<Reply<105, 1112>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    List<_s_general_ranking_simple_info> ranking_simple_list;
    FIELDS(request_user_no, err, ranking_simple_list)
};

// Which rake races and events are running?
struct P_GENERAL_Event_Ranking_Exists_REQ : BothWays<Request<105, 1109>> {
    uint64 request_user_no{};
    int32 site{};
    FIELDS(request_user_no, site)
};

struct P_GENERAL_Event_Ranking_Exists_RES : BothWays<Reply<105, 1110>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    bool is_nlh_rake_race{};
    bool is_plo_rake_race{};
    bool is_event{};
    FIELDS(request_user_no, err, is_nlh_rake_race, is_plo_rake_race, is_event)
};

// The same question, asked when the player opens the rankings.
struct P_GENERAL_Event_Ranking_Exists_View_Time_REQ
    : BothWays<SameFields<P_GENERAL_Event_Ranking_Exists_REQ, Request<105, 1113>>> {};
struct P_GENERAL_Event_Ranking_Exists_View_Time_RES
    : BothWays<SameFields<P_GENERAL_Event_Ranking_Exists_RES, Reply<105, 1114>>> {};

}  // namespace packets
