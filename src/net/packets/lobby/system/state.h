#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Checks before a change, maintenance, background and foreground, configuration and live events.
namespace packets {

// Sends the verification mail.
struct P_Email_Validation_Before_REQ : Request<100, 1132> {
    string email;
    FIELDS(email)
};

struct P_Email_Validation_Before_RES : Reply<100, 1133> {
    _e_lcs_err_t errCd{};
    string email;
    FIELDS(errCd, email)
};

// The address has been confirmed.
struct P_Email_Confirm_INFO : Push<100, 1131> {
    _e_lcs_err_t errCd{};
    string email;
    FIELDS(errCd, email)
};

// The price of a new nickname, in jewels.
struct P_Edit_NickName_Before_REQ : Request<100, 1067> {
    int32 noting{};
    FIELDS(noting)
};

struct P_Edit_NickName_Before_RES : Reply<100, 1068> {
    _e_lcs_err_t errCd{};
    int32 jewel_cnt{};
    FIELDS(errCd, jewel_cnt)
};

// An announced maintenance. Whether this device is let in, and what to show, the web API tells.
struct P_Maintenance_INFO : Push<100, 9031> {
    int32 maintenance_no{};
    FIELDS(maintenance_no)
};

// The inbox has changed.
struct P_Gift_Reload_INFO : Push<100, 9032> {
    int32 nothing{};
    FIELDS(nothing)
};

// The lobby link must be opened anew.
struct P_New_Connect_INFO : Push<100, 9033> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_System_Message_INFO : Push<100, 9046> {
    wstring message;
    FIELDS(message)
};

// The application was paused; P_App_Front_REQ says that it is back.
struct P_App_BackGround_REQ : Request<100, 9041> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_App_BackGround_RES : Reply<100, 9042> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

struct P_App_Front_REQ : Request<100, 9043> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_App_Front_RES : Reply<100, 9044> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// A JSON object; "tmin" and "tmax" are numbers as text.
struct P_CONN_Login_INFO : Push<100, 2021> {
    string config;
    FIELDS(config)
};

struct P_Get_Config_REQ : Request<100, 9110> {
    int32 version{};
    FIELDS(version)
};

// Two switches: 1 is on, anything else off.
struct P_Get_Config_RES : Reply<100, 9111> {
    _e_lcs_err_t errCd{};
    int32 value_1{};
    int32 value_2{};
    FIELDS(errCd, value_1, value_2)
};

// One more registration.
struct P_CONN_Tour_Update_INFO : Push<100, 9045> {
    _s_tour_and_table_no data;
    FIELDS(data)
};

struct P_Live_Event_REQ : Request<100, 9023> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Live_Event_RES : Reply<100, 9024> {
    _e_lcs_err_t errCd{};
    List<_s_live_event> list;
    FIELDS(errCd, list)
};

struct P_Live_Event_Info_REQ : Request<100, 9025> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Live_Event_Info_RES : Reply<100, 9026> {
    List<_s_live_event_info> list;
    FIELDS(list)
};

}  // namespace packets
