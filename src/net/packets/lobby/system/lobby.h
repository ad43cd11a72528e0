#pragma once

#include "net/packets/core/declarations.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"

// What the lobby screen shows: badges, banners, buttons, notices, tags.
namespace packets {

ENUM(_e_mission_btn, uint8, none = 0, normal = 1, normal_clear = 2, special = 3, special_clear = 4)
ENUM(_e_ranking_btn, uint8, none = 0, normal = 1, special = 3)

// The states of the lobby's badges.
struct P_Get_Lobby_Info_REQ : Request<100, 1200> {
    int32 nothing{};
    FIELDS(nothing)
};

struct P_Get_Lobby_Info_RES : Reply<100, 1201> {
    _e_lcs_err_t errCd{};
    _e_mission_btn mission_btn{};
    _e_ranking_btn ranking_btn{};
    int32 current_card_no{};
    int32 attendance_btn{};
    FIELDS(errCd, mission_btn, ranking_btn, current_card_no, attendance_btn)
};

// site is the code of the build.
struct P_Banner_REQ : Request<100, 9080> {
    uint8 site = 4;
    FIELDS(site)
};

struct P_Banner_RES : Reply<100, 9081> {
    struct banner_img_info {
        uint8 lang{};
        string img;
        FIELDS(lang, img)
    };

    struct banner_info {
        int32 no{};
        uint8 linktype{};
        string link;
        string start_date;
        string end_date;
        List<banner_img_info> banner_image_infos;
        FIELDS(no, linktype, link, start_date, end_date, banner_image_infos)
    };

    _e_lcs_err_t errCd{};
    List<banner_info> banner_infos;
    FIELDS(errCd, banner_infos)
};

// Each of the next two replaces the whole list.
struct P_Lobby_Button_INFO : Push<100, 9112> {
    List<_s_lobby_button> list_data;
    FIELDS(list_data)
};

struct P_Lobby_Notice_INFO : Push<100, 9113> {
    List<_s_lobby_notice> list_data;
    FIELDS(list_data)
};

// The tag of the recommended tournament, with its text.
struct P_Lobby_Recommend_Tour_INFO : Push<100, 9114> {
    int32 tag_no{};
    wstring text;
    FIELDS(tag_no, text)
};

struct P_Tour_TagIcon_INFO : Push<100, 1025> {
    List<_s_tour_tagicon> datas;
    FIELDS(datas)
};

struct P_Tour_TagIdName_INFO : Push<100, 1026> {
    List<_s_tag_id_name> datas;
    FIELDS(datas)
};

// Where the exchange is offered, and when.
struct P_Exchange_Status_INFO : Push<100, 9052> {
    bool is_lobby_exchange_status{};
    bool is_shop_exchange_status{};
    bool is_exchange_status{};
    int64 exchange_start_time{};
    int64 exchange_end_time{};
    FIELDS(is_lobby_exchange_status, is_shop_exchange_status, is_exchange_status, exchange_start_time,
           exchange_end_time)
};

// Where rewards for watching ads are offered, and when.
struct P_Adreward_Status_INFO : Push<100, 9053> {
    bool is_adreward_status{};
    bool is_main_status{};
    int64 exchange_start_time{};
    int64 exchange_end_time{};
    FIELDS(is_adreward_status, is_main_status, exchange_start_time, exchange_end_time)
};

// One kind of popup list: 5 after a rake-back.
struct P_PupUpList_Select_REQ : Request<100, 1069> {
    int32 type{};
    FIELDS(type)
};

struct P_PupUpList_Select_RES : Reply<100, 1070> {
    List<_s_popuplist_info> data_list;
    FIELDS(data_list)
};

// A table for a quick sit-and-go. table_list names those at which the client already sits.
struct P_SNG_Info_REQ : Request<100, 1033> {
    int32 max_player{};
    int64 buyin{};
    List<int32> table_list;
    FIELDS(max_player, buyin, table_list)
};

struct P_SNG_Info_RES : Reply<100, 1034> {
    _e_lcs_err_t errCd{};
    int32 gs_no{};
    string ip;
    int32 port{};
    int32 tour_id{};
    int32 table_no{};
    FIELDS(errCd, gs_no, ip, port, tour_id, table_no)
};

}  // namespace packets
