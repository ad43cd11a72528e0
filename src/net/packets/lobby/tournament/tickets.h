#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Tickets, with which the user pays for tournaments: the box, what a ticket is good for, using and deleting
// one.
namespace packets {

// The older form of the box, which the client never asks for.
struct P_TicketBox_REQ : Request<101, 1081> {
    static constexpr const char* kEntry = "MTT_TicketBox_REQ";
    int32 _nothing{};
    FIELDS(_nothing)
};

struct P_TicketBox_RES : Reply<101, 1082> {
    static constexpr const char* kEntry = "MTT_TicketBox_RES";
    _e_lcs_err_t errCd{};
    List<P_Ticket_List> ticket_list;
    FIELDS(errCd, ticket_list)
};

struct P_TicketBox_REQ_V2 : Request<101, 1089> {
    static constexpr const char* kEntry = "MTT_TicketBox_REQ_V2";
    int32 _nothing{};
    FIELDS(_nothing)
};

struct P_TicketBox_RES_V2 : Reply<101, 1090> {
    static constexpr const char* kEntry = "MTT_TicketBox_RES_V2";
    _e_lcs_err_t errCd{};
    List<P_Ticket_List_V2> ticket_list;
    FIELDS(errCd, ticket_list)
};

// The tournaments that take a ticket, kept up to date until the end request.
struct P_Ticket_Tourneys_REQ : Request<101, 1083> {
    static constexpr const char* kEntry = "MTT_Ticket_Tourneys_REQ";
    int32 ticket_no{};
    FIELDS(ticket_no)
};

struct P_Ticket_Tourneys_RES : Reply<101, 1084> {
    static constexpr const char* kEntry = "MTT_Ticket_Tourneys_RES";
    _e_lcs_err_t errCd{};
    int32 ticket_no{};
    List<_s_list_info> list_data;
    FIELDS(errCd, ticket_no, list_data)
};

struct P_MTT_Ticket_View_Lists_Change_INFO : Push<101, 2191> {
    List<_s_list_info> datas;
    FIELDS(datas)
};

struct P_MTT_Ticket_View_Lists_End_REQ : Request<101, 2192> {
    uint8 nothing{};
    FIELDS(nothing)
};

struct P_MTT_Ticket_View_Lists_End_RES : Reply<101, 2193> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_MTT_Ticket_Detail_REQ : Request<101, 1085> {
    int32 ticket_no{};
    string serial_num;
    FIELDS(ticket_no, serial_num)
};

struct P_MTT_Ticket_Detail_RES : Reply<101, 1086> {
    _e_lcs_err_t errCd{};
    int32 ticket_no{};
    string ticket_name;
    string serial_no;
    wstring contents;
    wstring title_name;
    bool is_ticket_use{};
    FIELDS(errCd, ticket_no, ticket_name, serial_no, contents, title_name, is_ticket_use)
};

// managed_code is what the user typed; req_type 1 confirms the use.
struct P_MTT_Ticket_Use_REQ : Request<101, 1087> {
    int32 ticket_no{};
    string managed_code;
    string serial_no;
    uint8 req_type{};
    FIELDS(ticket_no, managed_code, serial_no, req_type)
};

struct P_MTT_Ticket_Use_RES : Reply<101, 1088> {
    _e_lcs_err_t errCd{};
    int32 ticket_no{};
    string managed_code;
    string serial_no;
    uint8 req_type{};
    FIELDS(errCd, ticket_no, managed_code, serial_no, req_type)
};

// del_memo is the confirmation that the user typed.
struct P_Ticket_Del_REQ : Request<101, 3023> {
    int32 ticket_no{};
    wstring del_memo;
    string serial_num;
    FIELDS(ticket_no, del_memo, serial_num)
};

struct P_Ticket_Del_RES : Reply<101, 3024> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// Whether a ticket of the user pays for cnt buy-ins of a tournament: then result is not 0.
struct P_Buyin_Ticket_Check_REQ : Request<101, 2131> {
    int32 tour_no{};
    int32 table_no{};
    int32 cnt{};
    FIELDS(tour_no, table_no, cnt)
};

struct P_Buyin_Ticket_Check_RES : Reply<101, 2132> {
    _e_lcs_err_t errCd{};
    int32 tour_no{};
    int32 table_no{};
    int32 cnt{};
    int32 result{};
    FIELDS(errCd, tour_no, table_no, cnt, result)
};

}  // namespace packets
