#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// Signing in: versions, keys, registration, login, and where game servers stand.
namespace packets {

ENUM(_e_account, uint8, none = 0, google = 1, facebook = 2, lumbra = 3, apple = 4, guest = 5, line = 6)
ENUM(_e_client_level, uint8, none = 0, tc = 1, qa = 2, master = 3, nomal = 4)

// The client reports c_2 for a failed sign-in at the account platform and c_3 for a failed registration
// there.
ENUM(_e_login_log_error_type, uint8, none = 0, success = 1, s_1 = 2, s_2 = 3, s_3 = 4, s_4 = 5, s_5 = 6,
     s_6 = 7, c_1 = 8, c_2 = 9, c_3 = 10, c_4 = 11)

// playfab_id and playfab_cid are the account platform's player and device. Its sign-in ticket goes both into
// token and sessionTicket. is_relogin is 1 when the login restores a dropped session.
struct P_CONN_Login_REQ : Request<100, 1001> {
    string playfab_id;
    string playfab_cid;
    _e_platform platform{};
    string token;
    string ip;
    string region;
    _e_client_level c_level = _e_client_level::nomal;
    uint8 is_relogin{};
    string sessionTicket;
    _s_analysis_data analysisData;
    int32 site_ver{};
    string pc_account_name;
    string json_tranfercontent;
    _e_account account{};
    string transaction_key;
    FIELDS(playfab_id, playfab_cid, platform, Secret(token), ip, region, c_level, is_relogin,
           Secret(sessionTicket), analysisData, site_ver, pc_account_name, Secret(json_tranfercontent),
           account, Secret(transaction_key))
};

// Each of the five balances has a sequence number. A blocked account is refused with the days left in
// block_time. loginSessionKey goes into later requests and web calls. Between low_value and high_value lies
// the middle band of the tournament list's buy-in filter. _lock_lists names the games that still hold chips
// of the user.
struct P_CONN_Login_RES : Reply<100, 1002> {
    _e_lcs_err_t errCd{};
    int64 userNo{};
    wstring nickname;
    int64 userGold{};
    int32 userTicketCnt{};
    int64 userjewel{};
    int64 userPokerchip{};
    int64 userTimechip{};
    int32 gold_seq{};
    int32 ticket_seq{};
    int32 jewel_seq{};
    int32 poker_chip_seq{};
    int32 time_chip_seq{};
    int32 level{};
    string img_name;
    int32 inbox_cnt{};
    int32 block_time{};
    string block_date;
    string loginSessionKey;
    string country_code;
    _e_client_label user_label{};
    string user_url;
    int32 gold_transfer_level{};
    int64 low_value{};
    int64 high_value{};
    int64 low_value_pokerchip{};
    int64 high_value_pokerchip{};
    List<P_CONN_LockList> _lock_lists;
    FIELDS(errCd, userNo, nickname, userGold, userTicketCnt, userjewel, userPokerchip, userTimechip, gold_seq,
           ticket_seq, jewel_seq, poker_chip_seq, time_chip_seq, level, img_name, inbox_cnt, block_time,
           block_date, Secret(loginSessionKey), country_code, user_label, user_url, gold_transfer_level,
           low_value, high_value, low_value_pokerchip, high_value_pokerchip, _lock_lists)
};

struct P_CONN_ReLogin_REQ : Request<100, 1003> {
    int64 userNo{};
    string loginSessionKey;
    FIELDS(userNo, Secret(loginSessionKey))
};

struct P_CONN_ReLogin_RES : Reply<100, 1004> {
    _e_lcs_err_t _errCd{};
    wstring nickname;
    int64 userGold{};
    int32 userTicketCnt{};
    int64 userjewel{};
    int32 gold_seq{};
    int32 ticket_seq{};
    int32 jewel_seq{};
    int32 level{};
    string img_name;
    int32 inbox_cnt{};
    string country_code;
    FIELDS(_errCd, nickname, userGold, userTicketCnt, userjewel, gold_seq, ticket_seq, jewel_seq, level,
           img_name, inbox_cnt, country_code)
};

// The tournaments that the user is registered for.
struct P_CONN_TourList_INFO : Push<100, 1005> {
    List<_s_tour_and_table_no> lists;
    FIELDS(lists)
};

// type is an _e_platform.
struct P_CONN_Register_Before_REQ : Request<100, 1008> {
    string cid;
    uint8 type{};
    string ip;
    string agent_code;
    int32 site_ver{};
    FIELDS(cid, type, ip, agent_code, site_ver)
};

struct P_CONN_Register_Before_RES : Reply<100, 1009> {
    _e_lcs_err_t errCd{};
    FIELDS(errCd)
};

// byte_type is an _e_platform, language the number of the one chosen in the intro.
struct P_CONN_Register_REQ : Request<100, 1006> {
    string string_playfab_id;
    string string_playfab_cid;
    uint8 byte_type{};
    string login_type;
    string string_email;
    string agent_code;
    string ip;
    string region;
    uint8 language{};
    string sessionTicket;
    int32 site_ver{};
    string platform_ad_id;
    FIELDS(string_playfab_id, string_playfab_cid, byte_type, login_type, string_email, agent_code, ip, region,
           language, Secret(sessionTicket), site_ver, platform_ad_id)
};

struct P_CONN_Register_RES : Reply<100, 1007> {
    _e_lcs_err_t errCd{};
    int64 userNo{};
    wstring nickname;
    int64 userGold{};
    int32 userTicketCnt{};
    int64 userjewel{};
    int64 userpoker_chip{};
    int32 gold_seq{};
    int32 ticket_seq{};
    int32 jewel_seq{};
    int32 poker_chip_seq{};
    int32 level{};
    string img_name;
    string uid;
    FIELDS(errCd, userNo, nickname, userGold, userTicketCnt, userjewel, userpoker_chip, gold_seq, ticket_seq,
           jewel_seq, poker_chip_seq, level, img_name, uid)
};

// An error outside any reply. pid names the packet it is about.
struct P_Error_INFO : Push<100, 9001> {
    _e_lcs_err_t _errCd{};
    uint32 pid{};
    int64 param1{};
    int64 param2{};
    FIELDS(_errCd, pid, param1, param2)
};

// mcRelay_data is the device's UTC in ticks since year 1; it comes back with the server's time in seconds
// since 1970.
struct P_Server_Time_REQ : Request<100, 9011> {
    int64 mcRelay_data{};
    FIELDS(mcRelay_data)
};

struct P_Server_Time_RES : Reply<100, 9012> {
    int64 mcRelay_data{};
    int64 serverTime{};
    FIELDS(mcRelay_data, serverTime)
};

struct P_Make_TK_REQ : Request<100, 9013> {
    int32 nothing{};
    FIELDS(nothing)
};

// Names the coming attempt to log in, here and in reports of failed ones.
struct P_Make_TK_RES : Reply<100, 9014> {
    string transaction_key;
    FIELDS(Secret(transaction_key))
};

// Reports a failed sign-in. Has no reply.
struct P_Login_Error_REQ : Request<100, 9015> {
    string transaction_key;
    string pid;
    string cid;
    _e_platform platform{};
    _e_account account{};
    string client_version;
    _e_login_log_error_type login_log_type{};
    string time_stamp;
    string error;
    FIELDS(Secret(transaction_key), pid, cid, platform, account, client_version, login_log_type, time_stamp,
           error)
};

struct P_Check_Version_REQ : Request<100, 9021> {
    _e_os_t osTy{};
    string clientVer = "2.14.0.0";
    FIELDS(osTy, clientVer)
};

struct P_Check_Version_RES : Reply<100, 9022> {
    _e_lcs_err_t errCd{};
    bool deprecated_1{};
    bool deprecated_2{};
    string deprecated_3;
    FIELDS(errCd, deprecated_1, deprecated_2, deprecated_3)
};

// The addresses of game servers. relay_client_key is the slot for which the client asks; it comes back.
struct P_GS_Info_REQ : Request<100, 1031> {
    struct ReqData {
        int32 gs_no{};
        int32 relay_client_key{};
        FIELDS(gs_no, relay_client_key)
    };
    List<ReqData> reqDataList;
    FIELDS(reqDataList)
};

struct P_GS_Info_RES : Reply<100, 1032> {
    struct GsInfo {
        int32 gs_no{};
        int32 relay_client_key{};
        string ip;
        int32 port{};
        FIELDS(gs_no, relay_client_key, ip, port)
    };
    _e_lcs_err_t errorCode{};
    List<GsInfo> gsInfoList;
    FIELDS(errorCode, gsInfoList)
};

// A game that held the user's chips has released them.
struct P_SYS_Release_Lock_INFO : Push<100, 1101> {
    int64 user_no{};
    int32 tour_no{};
    int32 table_no{};
    _e_currency currency{};
    FIELDS(user_no, tour_no, table_no, currency)
};

// The account has been blocked for so many days.
struct P_SYS_Block_INFO : Push<100, 1102> {
    int32 bolck_day{};
    FIELDS(bolck_day)
};

struct Server_Error_INFO : IdOnly<100, 9002> {};

}  // namespace packets
