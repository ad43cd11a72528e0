#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/rewards.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// What waits for the player in the lobby: popups, gifts, messages, daily rewards.
namespace packets {

// A new chat message from user from_usn to user to_usn.
struct P_Messenger_New_Chat_INFO : Push<100, 1021> {
    int64 from_usn{};
    int64 to_usn{};
    FIELDS(from_usn, to_usn)
};

// What the lobby shows on entry. type is always 0.
struct P_PupUpList_REQ : Request<100, 1065> {
    int32 type{};
    FIELDS(type)
};

struct P_PupUpList_RES : Reply<100, 1066> {
    List<_s_popuplist_info> data_list;
    FIELDS(data_list)
};

struct P_InBox_Cnt_REQ : Request<100, 1071> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_InBox_Cnt_RES : Reply<100, 1072> {
    _e_lcs_err_t errCd{};
    int32 gift_cnt{};
    int32 message_cnt{};
    FIELDS(errCd, gift_cnt, message_cnt)
};

struct P_InBox_List_REQ : Request<100, 1073> {
    int32 row_cnt{};
    int32 page{};
    FIELDS(row_cnt, page)
};

struct P_InBox_List_RES : Reply<100, 1074> {
    _e_lcs_err_t errCd{};
    int32 row_cnt{};
    int32 page{};
    List<_s_inbox_gitf_info> list_data;
    FIELDS(errCd, row_cnt, page, list_data)
};

// 0 collects every gift.
struct P_InBox_Gift_Collect_REQ : Request<100, 1075> {
    int32 gift_num{};
    FIELDS(gift_num)
};

struct P_InBox_Gift_Collect_RES : Reply<100, 1076> {
    _e_lcs_err_t errCd{};
    List<_s_inbox_collect_info> list_data;
    FIELDS(errCd, list_data)
};

// The counts that the client asks for; the first version is never sent.
struct P_InBox_Cnt_REQ_V2 : Request<100, 1220> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_InBox_Cnt_RES_V2 : Reply<100, 1221> {
    _e_lcs_err_t errCd{};
    int32 gift_count{};
    int32 message_count{};
    int32 ticket_count{};
    int32 card_count{};
    FIELDS(errCd, gift_count, message_count, ticket_count, card_count)
};

// Gifts received earlier.
struct P_InBox_Received_history_REQ : Request<100, 1222> {
    int32 row_count{};
    int32 page{};
    FIELDS(row_count, page)
};

struct P_InBox_Received_history_RES : Reply<100, 1223> {
    _e_lcs_err_t errCd{};
    int32 row_count{};
    int32 page{};
    List<_s_inbox_gitf_old_info> list_data;
    FIELDS(errCd, row_count, page, list_data)
};

// Marks the gifts as read.
struct P_InBox_Gift_Read_REQ : Request<100, 1224> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_InBox_Gift_Read_RES : Reply<100, 1225> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_Dailybonus_Collect_REQ : Request<100, 1081> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Dailybonus_Collect_RES : Reply<100, 1082> {
    _e_lcs_err_t errCd{};
    _s_dailybonus_info data;
    FIELDS(errCd, data)
};

// The attendance calendar, and how many of its days have been collected.
struct P_Attendance_Data_List_REQ : Request<100, 1083> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Attendance_Data_List_RES : Reply<100, 1084> {
    _e_lcs_err_t errCd{};
    wstring title_name;
    List<_s_attendance_info> list_data;
    FIELDS(errCd, title_name, list_data)
};

struct P_Attendance_Receuved_Day_REQ : Request<100, 1085> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Attendance_Receuved_Day_RES : Reply<100, 1086> {
    _e_lcs_err_t errCd{};
    int32 receuved_day{};
    FIELDS(errCd, receuved_day)
};

}  // namespace packets
