#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/shared/errors.h"

// Rankings of venues and of the players who belong to them. A venue is known by a user number of its own.
// Points are in ten-thousandths, times in Unix seconds.
namespace packets {

// Schedules and their rankings

// Whom a schedule ranks, and over which time.
ENUM(_e_rank_type, uint8, none = 0, place_month = 1, user_month = 2, place_week = 3, user_week = 4)

struct _s_schedule_info {
    uint64 schedule_id{};
    _e_rank_type type{};
    uint64 start_time{};
    uint64 end_time{};
    wstring title;
    FIELDS(schedule_id, type, start_time, end_time, title)
};

struct P_PUB_Schedule_Lists_REQ : BothWays<Request<105, 1001>> {
    uint64 request_user_no{};
    uint16 page{};
    uint16 size{};
    FIELDS(request_user_no, page, size)
};

struct P_PUB_Schedule_Lists_RES : BothWays<Reply<105, 1002>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    uint16 page{};
    uint16 size{};
    uint32 total_size{};
    List<_s_schedule_info> schedules;
    FIELDS(request_user_no, err, page, size, total_size, schedules)
};

struct _s_place_rank_info {
    uint64 user_no{};
    uint64 point{};
    uint64 rank{};
    uint64 reward_prize{};
    string icon;
    wstring pub_name;
    wstring pub_address;
    FIELDS(user_no, point, rank, reward_prize, icon, pub_name, pub_address)
};

struct _s_user_rank_info {
    uint64 user_no{};
    uint64 point{};
    uint64 rank{};
    uint64 reward_ticket{};
    uint64 pub_place_user_no{};
    string image;
    wstring nick_name;
    wstring ticket_name;
    uint32 frame_id{};
    uint32 frame_lv{};
    FIELDS(user_no, point, rank, reward_ticket, pub_place_user_no, image, nick_name, ticket_name, frame_id,
           frame_lv)
};

// Pages count from 1.
struct P_PUB_Rank_List_REQ : BothWays<Request<105, 1003>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    _e_rank_type type{};
    uint16 page{};
    uint8 size{};
    FIELDS(request_user_no, schedule_id, type, page, size)
};

// Fills places or users, by the type. Until expire_time there is no need to ask again.
struct P_PUB_Rank_List_RES : BothWays<Reply<105, 1004>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    uint16 page{};
    uint8 size{};
    uint32 total_size{};
    uint64 total_prize{};
    uint64 schedule_id{};
    _e_rank_type type{};
    uint64 start_time{};
    uint64 end_time{};
    uint64 expire_time{};
    wstring title;
    List<_s_place_rank_info> places;
    List<_s_user_rank_info> users;
    FIELDS(request_user_no, err, page, size, total_size, total_prize, schedule_id, type, start_time, end_time,
           expire_time, title, places, users)
};

// A schedule with its leader. The end comes before the start here.
struct _s_ranking_info {
    uint64 schedule_id{};
    _e_rank_type type{};
    uint64 end_time{};
    uint64 start_time{};
    wstring title;
    uint64 total_prize{};
    wstring name;
    uint64 point{};
    string image;
    uint64 pub_user_no{};
    wstring pub_address;
    uint64 reward_count{};
    wstring ticket_name;
    uint32 frame_id{};
    uint32 frame_lv{};
    FIELDS(schedule_id, type, end_time, start_time, title, total_prize, name, point, image, pub_user_no,
           pub_address, reward_count, ticket_name, frame_id, frame_lv)
};

struct P_PUB_Ranking_List_REQ : BothWays<Request<105, 1021>> {
    uint64 request_user_no{};
    FIELDS(request_user_no)
};

struct P_PUB_Ranking_List_RES : BothWays<Reply<105, 1022>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    List<_s_ranking_info> ranking_list;
    FIELDS(request_user_no, err, ranking_list)
};

// Prizes

struct P_PUB_Prize_REQ : BothWays<Request<105, 1005>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    FIELDS(request_user_no, schedule_id)
};

struct P_PUB_Prize_RES : BothWays<Reply<105, 1006>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    uint64 schedule_id{};
    uint64 total_prize{};
    FIELDS(request_user_no, err, schedule_id, total_prize)
};

struct _s_reward_percentage {
    uint32 rank{};
    uint32 percentages{};
    FIELDS(rank, percentages)
};

struct _s_reward_ticket {
    uint32 rank{};
    uint32 ticket_count{};
    wstring ticket_name;
    FIELDS(rank, ticket_count, ticket_name)
};

struct P_PUB_Prize_Info_List_REQ : BothWays<Request<105, 1007>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    int16 page{};
    int16 size{};
    FIELDS(request_user_no, schedule_id, page, size)
};

struct P_PUB_Prize_Info_List_RES : BothWays<Reply<105, 1008>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    uint64 schedule_id{};
    _e_rank_type type{};
    int16 page{};
    int16 size{};
    int32 total_size{};
    List<_s_reward_percentage> places_types;
    List<_s_reward_ticket> user_types;
    FIELDS(request_user_no, err, schedule_id, type, page, size, total_size, places_types, user_types)
};

// One venue or player in a ranking

struct P_PUB_Rank_Place_Unit_REQ : BothWays<Request<105, 1009>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    uint64 place_user_no{};
    FIELDS(request_user_no, schedule_id, place_user_no)
};

struct P_PUB_Rank_Place_Unit_RES : BothWays<Reply<105, 1010>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    uint64 place_user_no{};
    _e_lcs_err_t err{};
    uint32 rank{};
    uint64 point{};
    uint64 reward_prize{};
    string icon;
    wstring pub_name;
    wstring pub_addr;
    FIELDS(request_user_no, schedule_id, place_user_no, err, rank, point, reward_prize, icon, pub_name,
           pub_addr)
};

struct P_PUB_Rank_User_Unit_REQ : BothWays<Request<105, 1011>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    uint64 user_no{};
    FIELDS(request_user_no, schedule_id, user_no)
};

struct P_PUB_Rank_User_Unit_RES : BothWays<Reply<105, 1012>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    uint64 user_no{};
    _e_lcs_err_t err{};
    uint32 rank{};
    uint64 point{};
    uint64 reward_ticket_count{};
    uint64 place_user_no{};
    string img;
    wstring nick_name;
    wstring reward_ticket_name;
    uint32 frame_id{};
    uint32 frame_lv{};
    FIELDS(request_user_no, schedule_id, user_no, err, rank, point, reward_ticket_count, place_user_no, img,
           nick_name, reward_ticket_name, frame_id, frame_lv)
};

struct P_PUB_Rank_Place_Search_REQ : BothWays<Request<105, 1013>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    wstring search_word;
    FIELDS(request_user_no, schedule_id, search_word)
};

struct P_PUB_Rank_Place_Search_RES : BothWays<Reply<105, 1014>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    _e_lcs_err_t err{};
    uint64 total_prize{};
    wstring search_word;
    List<_s_place_rank_info> places;
    FIELDS(request_user_no, schedule_id, err, total_prize, search_word, places)
};

// Venues and their members

struct _s_place_rank_detail_info {
    uint64 schedule_id{};
    wstring title;
    _e_rank_type type{};
    uint32 rank{};
    uint64 point{};
    uint64 prize{};
    FIELDS(schedule_id, title, type, rank, point, prize)
};

struct P_PUB_Place_Detail_Info_REQ : BothWays<Request<105, 1015>> {
    uint64 request_user_no{};
    uint64 pub_user_no{};
    FIELDS(request_user_no, pub_user_no)
};

struct P_PUB_Place_Detail_Info_RES : BothWays<Reply<105, 1016>> {
    uint64 request_user_no{};
    uint64 pub_user_no{};
    _e_lcs_err_t err{};
    string phone;
    string img;
    wstring pub_name;
    wstring pub_addr;
    wstring pub_addr_detail;
    wstring introduction;
    string icon;
    List<_s_place_rank_detail_info> rank_infos;
    FIELDS(request_user_no, pub_user_no, err, phone, img, pub_name, pub_addr, pub_addr_detail, introduction,
           icon, rank_infos)
};

struct _s_place_detail_info_past_history {
    uint32 rank{};
    uint64 user_no{};
    wstring nick_name;
    uint64 point{};
    uint64 prize{};
    FIELDS(rank, user_no, nick_name, point, prize)
};

struct P_PUB_Place_Detail_Info_Past_History_REQ : BothWays<Request<105, 1023>> {
    uint64 request_user_no{};
    uint64 schedule_id{};
    uint64 pub_user_no{};
    FIELDS(request_user_no, schedule_id, pub_user_no)
};

struct P_PUB_Place_Detail_Info_Past_History_RES : BothWays<Reply<105, 1024>> {
    uint64 request_user_no{};
    _e_lcs_err_t err{};
    List<_s_place_detail_info_past_history> history_list;
    FIELDS(request_user_no, err, history_list)
};

// To which venue does the player belong?
struct P_PUB_User_Info_REQ : BothWays<Request<105, 1017>> {
    uint64 request_user_no{};
    uint64 user_no{};
    FIELDS(request_user_no, user_no)
};

struct P_PUB_User_Info_RES : BothWays<Reply<105, 1018>> {
    uint64 request_user_no{};
    uint64 user_no{};
    _e_lcs_err_t err{};
    uint64 place_user_no{};
    string img;
    wstring nick_name;
    FIELDS(request_user_no, user_no, err, place_user_no, img, nick_name)
};

ENUM(_e_noti_type, uint8, none = 0, pub_join = 1, user_withdrawal = 2, place_withdrawal = 3,
     place_info_modify = 4, join_reject = 5)

// The player's membership has changed.
struct P_PUB_NOTIFY : BothWays<Push<105, 1019>> {
    uint64 user_no{};
    uint64 place_user_no{};
    _e_noti_type type{};
    FIELDS(user_no, place_user_no, type)
};

ENUM(_e_status_type, uint8, none = 0, start = 1, end = 2)

struct P_PUB_Schedule_Status_NOTIFY : BothWays<Push<105, 1020>> {
    uint64 schedule_id{};
    _e_status_type type{};
    FIELDS(schedule_id, type)
};

}  // namespace packets
