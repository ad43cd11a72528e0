#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// The live tournament lists of the lobby. A start request opens a list, pushes bring its rows from s_idx to
// e_idx until the end request closes it; total_cnt is the length of the whole list.
namespace packets {

// mtt_filter is the tab: 1 all, 2 the user's (with tournament_list), 3 results. The others are bit sets, and
// a set bit asks for that kind: buy_in freerolls, up to 500, up to 5,000, above; mtt_type normal, satellite;
// tour_game_type hold'em, Omaha. join_list names the tournaments the user is registered for.
struct P_MTT_Lists_Start_REQ : Request<101, 1001> {
    int32 s_idx{};
    int32 e_idx{};
    uint8 mtt_filter = 1;
    uint8 buy_in = 15;
    uint8 mtt_type = 3;
    uint8 tour_game_type = 3;
    List<int32> tournament_list;
    List<int32> join_list;
    FIELDS(s_idx, e_idx, mtt_filter, buy_in, mtt_type, tour_game_type, tournament_list, join_list)
};

struct P_MTT_Lists_Start_RES : Reply<101, 1002> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_MTT_Lists_Change_INFO : Push<101, 1003> {
    _e_lcs_err_t errCd{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    bool is_view_none{};
    List<_s_list_info> datas;
    FIELDS(errCd, s_idx, e_idx, total_cnt, is_view_none, SignedCount(datas))
};

struct P_MTT_Lists_End_REQ : Request<101, 1004> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_MTT_Lists_End_RES : Reply<101, 1005> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// Recommended tournaments.
struct P_MTT_Recommended_REQ : Request<101, 2141> {
    int32 s_idx{};
    int32 e_idx{};
    FIELDS(s_idx, e_idx)
};

struct P_MTT_Recommended_RES : Reply<101, 2142> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_MTT_Recommended_Change_INFO : Push<101, 2143> {
    _e_lcs_err_t errCd{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    List<_s_list_info> datas;
    FIELDS(errCd, s_idx, e_idx, total_cnt, SignedCount(datas))
};

struct P_MTT_Recommended_End_REQ : Request<101, 2144> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_MTT_Recommended_End_RES : Reply<101, 2145> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// Tournaments that carry given tags: a live event's satellites.
struct P_MTT_Tour_Tag_Start_REQ : Request<101, 1125> {
    int32 s_idx{};
    int32 e_idx{};
    List<int32> tag_list;
    FIELDS(s_idx, e_idx, tag_list)
};

struct P_MTT_Tour_Tag_Start_RES : Reply<101, 1126> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_MTT_Tour_Tag_Change_Info : Push<101, 1127> {
    _e_lcs_err_t errCd{};
    int32 s_idx{};
    int32 e_idx{};
    int32 total_cnt{};
    List<_s_list_info> datas;
    FIELDS(errCd, s_idx, e_idx, total_cnt, datas)
};

struct P_MTT_Tour_Tag_Start_End_REQ : Request<101, 1128> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_MTT_Tour_Tag_Start_End_RES : Reply<101, 1129> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// The tournaments of a live-event group. The client never asks for them.
struct P_MTT_Live_Event_Lists_Start_REQ : Request<101, 2181> {
    int32 group_no{};
    FIELDS(group_no)
};

struct P_MTT_Live_Event_Lists_Start_RES : Reply<101, 2182> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_MTT_Live_Event_Lists_Change_INFO : Push<101, 2183> {
    _e_lcs_err_t errCd{};
    int32 group_no{};
    int32 total_cnt{};
    List<_s_list_info> datas;
    FIELDS(errCd, group_no, total_cnt, datas)
};

struct P_MTT_Live_Event_Lists_End_REQ : Request<101, 2184> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_MTT_Live_Event_Lists_End_RES : Reply<101, 2185> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// The whole list for the PC lobby, and again whenever it changes.
struct P_MTT_Lobby_Tour_List_REQ : Request<101, 2173> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_MTT_Lobby_Tour_List_RES : Reply<101, 2174> {
    _e_lcs_err_t errCd{};
    List<_s_lobby_tour_list> datas;
    FIELDS(errCd, datas)
};

struct P_MTT_Lobby_Tour_List_INFO : Push<101, 2175> {
    List<_s_lobby_tour_list> datas;
    FIELDS(datas)
};

// The tournament that a lobby banner links to, with the background picture of its page.
struct P_MTT_Lobby_Banner_REQ : Request<101, 2151> {
    int32 tour_no{};
    FIELDS(tour_no)
};

struct P_MTT_Lobby_Banner_RES : Reply<101, 2152> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    _s_list_info data;
    string bg_filename;
    FIELDS(errCd, tour_no, data, bg_filename)
};

// The stages of a tournament that lasts several days, and one of them.
struct P_MTT_Tour_Struct_REQ : Request<101, 1121> {
    int32 tour_struct_no{};
    FIELDS(tour_struct_no)
};

struct P_MTT_Tour_Struct_RES : Reply<101, 1122> {
    int32 tour_struct_no{};
    List<_s_tour_struct> list_data;
    FIELDS(tour_struct_no, list_data)
};

struct P_MTT_Tour_Struct_Info_REQ : Request<101, 1123> {
    int32 tour_no{};
    FIELDS(tour_no)
};

struct P_MTT_Tour_Struct_Info_RES : Reply<101, 1124> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    _s_list_info list_info;
    string bg_filename;
    FIELDS(errCd, tour_no, list_info, bg_filename)
};

}  // namespace packets
