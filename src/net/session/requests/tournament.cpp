/*
 * Builds the rules for the lobby's tournament requests: lists, details, registration, blinds,
 * prizes, rankings and tickets for scheduled tournaments, sit and go and pick and go. Many come as
 * a start and an end request, each with a row of its own. The rows set how a request waits, which
 * windows it is relayed for, where its window key is found and which packet answers it. No row has
 * a filler, so callers must complete the packet themselves.
 */
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/request_rule.h"

namespace session {
namespace {

using namespace packets;

// Settings are given row by row and can't be inferred from a related row: P_MTT_Prize_Start_REQ
// waits on phones but its end request doesn't, while both SNG prize requests do.
// P_MTT_KRV_Detail_Info_REQ and its end request have two rows each under one name, with different
// settings, so neither type nor name picks out a single row. Names vary too:
// P_MTT_Ticket_Detail_REQ goes by "lcs_tgm_P_Tickt_Detail_REQ", and P_PC_Ver_PNG_Table_Info_REQ
// has no prefix. The two registrations with relay_gc_key as key are relayed for tables.
const RequestRules tournament_rows{
    By<P_MTT_Lists_Start_REQ>("lcs_tgm_P_MTT_Lists_Start_REQ"),
    By<P_MTT_Lists_End_REQ>("lcs_tgm_P_MTT_Lists_End_REQ"),
    By<P_MTT_Registration_REQ>("lcs_tgm_P_MTT_Registration_REQ")
        .KeyIn<&P_MTT_Registration_REQ::relay_gc_key>()
        .Relayed(kTable)
        .Reply<P_MTT_Registration_RES>(),
    By<P_MTT_Registration_Cancel_REQ>("lcs_tgm_P_MTT_Registration_Cancel_REQ")
        .Relayed(kAnyWindow)
        .Reply<P_MTT_Registration_Cancel_RES>(),
    By<P_MTT_Registration_Limit_REQ>("lcs_tgm_P_MTT_Registration_Limit_REQ")
        .Reply<P_MTT_Registration_Limit_RES>(),
    By<P_MTT_Detail_Info_REQ>("lcs_tgm_P_MTT_Detail_Info_REQ"),
    By<P_MTT_Detail_Info_End_REQ>("lcs_tgm_P_MTT_Detail_Info_End_REQ"),
    By<P_MTT_Registration_Limit_Cancel_REQ>("lcs_tgm_P_MTT_Registration_Limit_Cancel_REQ")
        .Reply<P_MTT_Registration_Limit_Cancel_RES>(),
    By<P_MTT_InGame_Info_REQ>("lcs_tgm_P_MTT_InGame_Info_REQ").Relayed(kAnyWindow),
    By<P_MTT_InGame_Info_End_REQ>("lcs_tgm_P_MTT_InGame_Info_End_REQ").Relayed(kAnyWindow),
    By<P_MTT_InGame_Ranking_REQ>("lcs_tgm_P_MTT_InGame_Ranking_REQ")
        .NoImage()
        .WaitsOnPhones()
        .Relayed(kAnyWindow),
    By<P_MTT_InGame_Ranking_End_REQ>("lcs_tgm_P_MTT_InGame_Ranking_End_REQ")
        .WaitsOnPhones()
        .Relayed(kAnyWindow),
    By<P_MTT_InGame_Tables_REQ>("lcs_tgm_P_MTT_InGame_Tables_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_MTT_InGame_Tables_End_REQ>("lcs_tgm_P_MTT_InGame_Tables_End_REQ").Relayed(kAnyWindow),
    By<P_MTT_Blinds_Start_REQ>("lcs_tgm_P_MTT_Blinds_Start_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_TicketBox_REQ>("lcs_tgm_P_MTT_TicketBox_REQ"),
    By<P_Ticket_Tourneys_REQ>("lcs_tgm_P_Ticket_Tourneys_REQ"),
    By<P_MTT_Ticket_Detail_REQ>("lcs_tgm_P_Tickt_Detail_REQ").Reply<P_MTT_Ticket_Detail_RES>(),
    By<P_MTT_Ticket_Use_REQ>("lcs_tgm_P_Tickt_Use_REQ").Reply<P_MTT_Ticket_Use_RES>(),
    By<P_TicketBox_REQ_V2>("lcs_tgm_P_MTT_TicketBox_V2_REQ"),
    By<P_MTT_Prize_Start_REQ>("lcs_tgm_P_MTT_Prize_Start_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_MTT_Prize_End_REQ>("lcs_tgm_P_MTT_Prize_End_REQ").Relayed(kAnyWindow),
    By<P_MTT_Tour_Enter_REQ>("lcs_tgm_P_MTT_Tour_Enter_REQ"),
    By<P_MTT_InGame_Tables_Detail_REQ>("lcs_tgm_P_MTT_InGame_Tables_Detail_REQ").Relayed(kAnyWindow),
    By<P_MTT_InGame_Tables_Detail_End_REQ>("lcs_tgm_P_MTT_InGame_Tables_Detail_End_REQ").Relayed(kAnyWindow),
    By<P_MTT_Tour_Struct_REQ>("lcs_tgm_P_MTT_Tour_Struct_REQ"),
    By<P_MTT_Tour_Struct_Info_REQ>("lcs_tgm_P_MTT_Tour_Struct_Info_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_MTT_Tour_Tag_Start_REQ>("lcs_tgm_P_MTT_Tour_Tag_Start_REQ").NoImage(),
    By<P_MTT_Tour_Tag_Start_End_REQ>("lcs_tgm_P_MTT_Tour_Tag_Start_End_REQ"),
    By<P_MTT_Tour_Create_REQ>("lcs_tgm_P_MTT_Tour_Create_REQ").NoWait(),
    By<P_SNG_Ranking_Start_REQ>("lcs_tgm_P_SNG_Ranking_Start_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_SNG_Ranking_End_REQ>("lcs_tgm_P_SNG_Ranking_End_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_SNG_Blinds_REQ>("lcs_tgm_P_SNG_Blinds_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_SNG_Prize_Start_REQ>("lcs_tgm_P_SNG_Prize_Start_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_SNG_Prize_End_REQ>("lcs_tgm_P_SNG_Prize_End_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_SNG_Detail_Start_REQ>("lcs_tgm_P_SNG_Detail_Start_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_SNG_Detail_End_REQ>("lcs_tgm_P_SNG_Detail_End_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_SNG_List_Start_REQ>("lcs_tgm_P_SNG_List_Start_REQ"),
    By<P_SNG_List_End_REQ>("lcs_tgm_P_SNG_List_End_REQ"),
    By<P_Prize_AutoPayOut_REQ>("lcs_tgm_P_Prize_AutoPayOut_REQ"),
    By<P_Result_Rank_REQ>("lcs_tgm_P_Result_Rank_REQ"),
    By<P_Buyin_Ticket_Check_REQ>("lcs_tgm_P_Buyin_Ticket_Check_REQ").Relayed(kTable),
    By<P_MTT_Recommended_REQ>("lcs_tgm_P_MTT_Recommended_REQ"),
    By<P_MTT_Recommended_End_REQ>("lcs_tgm_P_MTT_Recommended_End_REQ"),
    By<P_MTT_Lobby_Banner_REQ>("lcs_tgm_P_MTT_Lobby_Banner_REQ"),
    By<P_MTT_Blind_Structure_REQ>("lcs_tgm_P_MTT_Blind_Structure_REQ"),
    By<P_MTT_Live_Event_Lists_Start_REQ>("lcs_tgm_P_MTT_Live_Event_Lists_Start_REQ"),
    By<P_MTT_Live_Event_Lists_End_REQ>("lcs_tgm_P_MTT_Live_Event_Lists_End_REQ").NoImage(),
    By<P_MTT_Ticket_View_Lists_End_REQ>("lcs_tgm_P_MTT_Ticket_View_Lists_End_REQ"),
    By<P_MTT_KRV_Lists_Start_REQ>("lcs_tgm_P_MTT_KRV_Lists_Start_REQ").Reply<P_MTT_KRV_Lists_Start_RES>(),
    By<P_MTT_KRV_MY_Lists_Start_REQ>("lcs_tgm_P_MTT_KRV_MY_Lists_Start_REQ")
        .Reply<P_MTT_KRV_MY_Lists_Start_RES>(),
    By<P_MTT_KRV_Result_Lists_Start_REQ>("lcs_tgm_P_MTT_KRV_Result_Lists_Start_REQ")
        .Reply<P_MTT_KRV_Result_Lists_Start_RES>(),
    By<P_MTT_KRV_PC_Ver_Top_Lists_Start_REQ>("lcs_tgm_P_MTT_KRV_PC_Ver_Top_Lists_Start_REQ")
        .Reply<P_MTT_KRV_PC_Ver_Top_Lists_Start_RES>(),
    By<P_MTT_KRV_Detail_Info_REQ>("lcs_tgm_P_MTT_KRV_Detail_Info_REQ")
        .NoWait()
        .Relayed(kPopup)
        .Restores<P_MTT_KRV_Detail_Info_RES>(),
    By<P_MTT_KRV_Detail_Info_REQ>("lcs_tgm_P_MTT_KRV_Detail_Info_REQ").Reply<P_MTT_KRV_Detail_Info_RES>(),
    By<P_MTT_KRV_Detail_Info_End_REQ>("lcs_tgm_P_MTT_KRV_Detail_Info_End_REQ").NoWait(),
    By<P_MTT_KRV_Detail_Info_End_REQ>("lcs_tgm_P_MTT_KRV_Detail_Info_End_REQ")
        .Reply<P_MTT_KRV_Detail_Info_End_RES>(),
    By<P_MTT_KRV_MY_SNG_Lists_Start_REQ>("lcs_tgm_P_MTT_KRV_MY_SNG_Lists_Start_REQ")
        .Reply<P_MTT_KRV_MY_SNG_Lists_Start_RES>(),
    By<P_Ticket_Del_REQ>("lcs_tgm_P_Ticket_Del_REQ").Reply<P_Ticket_Del_RES>(),
    By<P_PNG_Lists_Start_REQ>("lcs_tgm_P_PNG_Lists_Start_REQ").Reply<P_PNG_Lists_Start_RES>(),
    By<P_PNG_Buyin_REQ>("lcs_tgm_P_PNG_Buyin_REQ").Reply<P_PNG_Buyin_RES>(),
    By<P_PNG_Buyin_Limit_REQ>("lcs_tgm_P_PNG_Buyin_Limit_REQ").Reply<P_PNG_Buyin_Limit_RES>(),
    By<P_PNG_Time_Attack_Info_REQ>("lcs_tgm_P_PNG_Time_Attack_Info_REQ").Reply<P_PNG_Time_Attack_Info_RES>(),
    By<P_PNG_Time_Attack_Start_REQ>("lcs_tgm_P_PNG_Time_Attack_Start_REQ")
        .Reply<P_PNG_Time_Attack_Start_RES>(),
    By<P_PNG_Time_Attack_Reward_REQ>("lcs_tgm_P_PNG_Time_Attack_Reward_REQ")
        .Reply<P_PNG_Time_Attack_Reward_RES>(),
    By<P_PNG_Top_Spiner_REQ>("lcs_tgm_P_PNG_Top_Spiner_REQ").Reply<P_PNG_Top_Spiner_RES>(),
    By<P_PNG_Buyin_Ticket_Check_REQ>("lcs_tgm_P_PNG_Buyin_Ticket_Check_REQ")
        .Reply<P_PNG_Buyin_Ticket_Check_RES>(),
    By<P_PNG_MY_List_REQ>("lcs_tgm_P_PNG_MY_List_REQ").Reply<P_PNG_MY_List_RES>(),
    By<P_PNG_Detail_Start_REQ>("lcs_tgm_P_PNG_Detail_Start_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_PNG_Detail_End_REQ>("lcs_tgm_P_PNG_Detail_End_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_PNG_Prize_Start_REQ>("lcs_tgm_P_PNG_Prize_Start_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_PNG_Prize_End_REQ>("lcs_tgm_P_PNG_Prize_End_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_PNG_Ranking_Start_REQ>("lcs_tgm_P_PNG_Ranking_Start_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_PNG_Ranking_End_REQ>("lcs_tgm_P_PNG_Ranking_End_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_PNG_Blinds_REQ>("lcs_tgm_P_PNG_Blinds_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_PC_Ver_SNG_Table_Info_REQ>("lcs_tgm_P_PC_Ver_SNG_Table_Info_REQ")
        .Reply<P_PC_Ver_SNG_Table_Info_RES>(),
    By<P_PC_Ver_PNG_Table_Info_REQ>("P_PC_Ver_PNG_Table_Info_REQ").Reply<P_PC_Ver_PNG_Table_Info_RES>(),
    By<P_PC_Ver_MTT_BookMark_REQ>("lcs_tgm_P_PC_Ver_MTT_BookMark_REQ").Reply<P_PC_Ver_MTT_BookMark_RES>(),
    By<P_MTT_Registration_Poker_Chip_REQ>("lcs_tgm_P_MTT_Registration_Poker_Chip_REQ")
        .KeyIn<&P_MTT_Registration_Poker_Chip_REQ::relay_gc_key>()
        .Relayed(kTable)
        .Reply<P_MTT_Registration_Poker_Chip_RES>(),
    By<P_MTT_Registration_Cancel_Poker_Chip_REQ>("lcs_tgm_P_MTT_Registration_Poker_Chip_Cancel_REQ")
        .Reply<P_MTT_Registration_Cancel_Poker_Chip_RES>(),
    By<P_MTT_KRV_Poker_Chip_Lists_Start_REQ>("lcs_tgm_P_MTT_KRV_Poker_Chip_Lists_Start_REQ")
        .Reply<P_MTT_KRV_Poker_Chip_Lists_Start_RES>(),
    By<P_MTT_KRV_Poker_Chip_MY_Lists_Start_REQ>("lcs_tgm_P_MTT_KRV_Poker_Chip_MY_Lists_Start_REQ")
        .Reply<P_MTT_KRV_Poker_Chip_MY_Lists_Start_RES>(),
    By<P_MTT_KRV_Poker_Chip_Result_Lists_Start_REQ>("lcs_tgm_P_MTT_KRV_Poker_Chip_Result_Lists_Start_REQ")
        .Reply<P_MTT_KRV_Poker_Chip_Result_Lists_Start_RES>(),
    By<P_PC_Ver_SNG_Table_Detail_Info_REQ>("lcs_tgm_P_PC_Ver_SNG_Table_Detail_Info_REQ")
        .Reply<P_PC_Ver_SNG_Table_Detail_Info_RES>(),
    By<P_PC_Ver_PNG_Table_Detail_Info_REQ>("lcs_tgm_P_PC_Ver_PNG_Table_Detail_Info_REQ")
        .Reply<P_PC_Ver_PNG_Table_Detail_Info_RES>(),
    By<P_MTT_Lobby_Tour_List_REQ>("lcs_P_MTT_Lobby_Tour_List_REQ")
        .NoWait()
        .Reply<P_MTT_Lobby_Tour_List_RES>(),
};

}  // namespace
}  // namespace session
