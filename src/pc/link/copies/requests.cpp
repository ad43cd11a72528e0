/*
 * Lists the packets that a window can have sent for it, each under the name its message has on the
 * link. Packets of the game server's and the lobby server's families stand together in one
 * constant table, which is why headers of both are needed: each row takes its kPid from the
 * packet's type. Many rows need only name and pid, and options describe where the link's form
 * departs from the packet's. RequestCopies gives the table out as a view. A Message built from a
 * row without a record then makes the packet by pid, telling MakePacket whether the direction is
 * to the lobby.
 */
#include "net/packets/game/features.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/play.h"
#include "net/packets/game/players.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/run_it_twice.h"
#include "net/packets/game/seating.h"
#include "net/packets/game/tournament.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "pc/link/tables.h"

// The requests that the lobby process sends to the servers in a window's place.
namespace pc {
namespace {

using namespace packets;

// Each name here is the packet's name with _PC added, kept as a string, as these messages have no
// struct of their own. Field names must be spelt as the packet has them: P_Timeout_REQ leaves out
// _nothing where other rows leave out nothing. The option as sets a width field by field, so
// P_SLOT_SPIN_REQ gives select_line and bet_per_line 64 bits, but bet_per_line_index and
// spin_mode_type 32. The key's field also varies: gc_key for pictures and achievements,
// relay_gc_key for two of the tournament registrations. In a row with several options, key_field
// comes before spare, by order of declaration.
constexpr Row kRequestRows[] = {
    // Play at the table
    {"P_Seat_REQ_PC", P_Seat_REQ::kPid},
    {"P_Buyin_REQ_PC", P_Buyin_REQ::kPid},
    {"P_Chat_REQ_PC", P_Chat_REQ::kPid},
    {"P_Emoji_REQ_PC", P_Emoji_REQ::kPid, {.last = "emojiTy"}},
    {"P_Call_Time_Start_REQ_PC", P_Call_Time_Start_REQ::kPid, {.without = "nothing"}},
    {"P_Hnd_Hst_List_REQ_PC", P_Hnd_Hst_List_REQ::kPid},
    {"P_App_GS_BackGround_REQ_PC", P_App_GS_BackGround_REQ::kPid, {.without = "nothing"}},
    {"P_App_GS_Front_REQ_PC", P_App_GS_Front_REQ::kPid, {.without = "nothing"}},
    {"P_App_Req_Table_Data_Info_REQ_PC", P_App_Req_Table_Data_Info_REQ::kPid, {.without = "nothing"}},
    {"P_Buyin_Other_Limite_Check_REQ_PC", P_Buyin_Other_Limite_Check_REQ::kPid},
    {"P_RG_Profile_REQ_PC", P_RG_Profile_REQ::kPid},
    {"P_SNG_Profile_REQ_PC", P_SNG_Profile_REQ::kPid},
    {"P_PNG_Profile_REQ_PC", P_PNG_Profile_REQ::kPid},
    {"P_MTT_Profile_REQ_PC", P_MTT_Profile_REQ::kPid},
    {"P_AOF_Profile_REQ_PC", P_AOF_Profile_REQ::kPid},
    {"P_Chip_Down_Setting_REQ_PC", P_Chip_Down_Setting_REQ::kPid},
    {"P_Time_Chip_Use_REQ_PC", P_Time_Chip_Use_REQ::kPid},
    {"P_Bingo_Board_Reset_REQ_PC", P_Bingo_Board_Reset_REQ::kPid, {.without = "nothing"}},
    {"P_Stage_End_Complete_REQ_PC", P_Stage_End_Complete_REQ::kPid},
    {"P_Change_User_Option_REQ_PC", P_Change_User_Option_REQ::kPid},
    {"P_Blind_REQ_PC", P_Blind_REQ::kPid, {.as = {{"_uint_tableState", Width::uint32}}}},
    {"P_Select_REQ_PC", P_Select_REQ::kPid},
    {"P_Timeout_REQ_PC", P_Timeout_REQ::kPid, {.without = "_nothing"}},
    {"P_Show_PCard_Open_REQ_PC", P_Show_PCard_Open_REQ::kPid},
    {"P_RIT_PROPOSE_REQ_PC", P_RIT_PROPOSE_REQ::kPid},
    {"P_RIT_CONFIRM_REQ_PC", P_RIT_CONFIRM_REQ::kPid},
    {"P_RIT_Buy_Add_Time_REQ_PC", P_RIT_Buy_Add_Time_REQ::kPid},
    {"P_AII_Propose_REQ_PC", P_AII_Propose_REQ::kPid},
    {"P_Bad_Beat_Care_REQ_PC", P_Bad_Beat_Care_REQ::kPid},
    {"P_Straddle_Reserv_REQ_PC", P_Straddle_Reserv_REQ::kPid},
    {"P_Straddle_REQ_PC", P_Straddle_REQ::kPid},

    // Tournament tables
    {"P_Registration_REQ_PC", P_Registration_REQ::kPid, {.last = "_cnt _ticket gps"}},
    {"P_Registration_Cancel_REQ_PC", P_Registration_Cancel_REQ::kPid},
    {"P_TGM_Rebuy_REQ_PC", P_TGM_Rebuy_REQ::kPid, {.spare = "_my_club_no"}},
    {"P_TGM_Addon_REQ_PC", P_TGM_Addon_REQ::kPid},
    {"P_TGM_AddonCheck_REQ_PC", P_TGM_AddonCheck_REQ::kPid},
    {"P_TGM_PNG_Spin_REQ_PC", P_TGM_PNG_Spin_REQ::kPid, {.without = "nothing"}},
    {"P_TGM_PNG_AorF_REQ_PC", P_TGM_PNG_AorF_REQ::kPid},
    {"P_TGM_PNG_Registration_Cancel_REQ_PC", P_TGM_PNG_Registration_Cancel_REQ::kPid, {.without = "nothing"}},
    {"P_TGM_Break_Time_Info_REQ_PC", P_TGM_Break_Time_Info_REQ::kPid, {.without = "nothing"}},

    // The account and other players
    {"P_Get_Balance_REQ_PC", P_Get_Balance_REQ::kPid, {.as = {{"currency", Width::uint8}}}},
    {"P_Setting_Change_REQ_PC", P_Setting_Change_REQ::kPid},
    {"P_Get_Lobby_Info_REQ_PC", P_Get_Lobby_Info_REQ::kPid, {.without = "nothing"}},
    {"P_Live_Event_Info_REQ_PC", P_Live_Event_Info_REQ::kPid, {.without = "nothing"}},
    {"P_Chatting_Send_REQ_PC", P_Chatting_Send_REQ::kPid},
    {"P_Set_Follower_REQ_PC", P_Set_Follower_REQ::kPid},
    {"P_Set_Block_REQ_PC", P_Set_Block_REQ::kPid},
    {"P_User_Img_REQ_PC", P_User_Img_REQ::kPid, {.key_field = "gc_key"}},
    {"P_User_Achievement_REQ_PC", P_User_Achievement_REQ::kPid, {.key_field = "gc_key"}},

    // Ring games
    {"P_RingGame_Jackpot_Prize_Info_REQ_PC",
     P_RingGame_Jackpot_Prize_Info_REQ::kPid,
     {.key = Key::kNone, .without = "nothing"}},
    {"P_RingGame_Table_Move_GS_Info_REQ_PC",
     P_RingGame_Table_Move_GS_Info_REQ::kPid,
     {.key = Key::kNone, .without = "table_list"}},

    // Multi-table tournaments
    {"P_MTT_Registration_REQ_PC", P_MTT_Registration_REQ::kPid, {.key_field = "relay_gc_key"}},
    {"P_MTT_Registration_Poker_Chip_REQ_PC",
     P_MTT_Registration_Poker_Chip_REQ::kPid,
     {.key_field = "relay_gc_key", .spare = "_my_club_no"}},
    {"P_MTT_Registration_Cancel_REQ_PC", P_MTT_Registration_Cancel_REQ::kPid},
    {"P_Buyin_Ticket_Check_REQ_PC", P_Buyin_Ticket_Check_REQ::kPid},
    {"P_MTT_Tour_Struct_Info_REQ_PC", P_MTT_Tour_Struct_Info_REQ::kPid},
    {"P_MTT_KRV_Detail_Info_REQ_PC", P_MTT_KRV_Detail_Info_REQ::kPid, {.key = Key::kNone}},
    {"P_MTT_InGame_Info_REQ_PC", P_MTT_InGame_Info_REQ::kPid},
    {"P_MTT_InGame_Info_End_REQ_PC", P_MTT_InGame_Info_End_REQ::kPid},
    {"P_MTT_InGame_Ranking_REQ_PC", P_MTT_InGame_Ranking_REQ::kPid},
    {"P_MTT_InGame_Ranking_End_REQ_PC", P_MTT_InGame_Ranking_End_REQ::kPid},
    {"P_MTT_Prize_Start_REQ_PC", P_MTT_Prize_Start_REQ::kPid},
    {"P_MTT_Prize_End_REQ_PC", P_MTT_Prize_End_REQ::kPid},
    {"P_MTT_InGame_Tables_REQ_PC", P_MTT_InGame_Tables_REQ::kPid},
    {"P_MTT_InGame_Tables_End_REQ_PC", P_MTT_InGame_Tables_End_REQ::kPid},
    {"P_MTT_InGame_Tables_Detail_REQ_PC", P_MTT_InGame_Tables_Detail_REQ::kPid},
    {"P_MTT_InGame_Tables_Detail_End_REQ_PC", P_MTT_InGame_Tables_Detail_End_REQ::kPid},
    {"P_MTT_Blinds_Start_REQ_PC", P_MTT_Blinds_Start_REQ::kPid},

    // Sit-and-go and pick-and-go
    {"P_SNG_Detail_Start_REQ_PC", P_SNG_Detail_Start_REQ::kPid},
    {"P_SNG_Detail_End_REQ_PC", P_SNG_Detail_End_REQ::kPid},
    {"P_SNG_Prize_Start_REQ_PC", P_SNG_Prize_Start_REQ::kPid},
    {"P_SNG_Prize_End_REQ_PC", P_SNG_Prize_End_REQ::kPid},
    {"P_SNG_Ranking_Start_REQ_PC", P_SNG_Ranking_Start_REQ::kPid},
    {"P_SNG_Ranking_End_REQ_PC", P_SNG_Ranking_End_REQ::kPid},
    {"P_SNG_Blinds_REQ_PC", P_SNG_Blinds_REQ::kPid},
    {"P_PNG_Detail_Start_REQ_PC", P_PNG_Detail_Start_REQ::kPid},
    {"P_PNG_Detail_End_REQ_PC", P_PNG_Detail_End_REQ::kPid},
    {"P_PNG_Prize_Start_REQ_PC", P_PNG_Prize_Start_REQ::kPid},
    {"P_PNG_Prize_End_REQ_PC", P_PNG_Prize_End_REQ::kPid},
    {"P_PNG_Ranking_Start_REQ_PC", P_PNG_Ranking_Start_REQ::kPid},
    {"P_PNG_Ranking_End_REQ_PC", P_PNG_Ranking_End_REQ::kPid},
    {"P_PNG_Blinds_REQ_PC", P_PNG_Blinds_REQ::kPid},

    // The slot window, whose key is its machine's id
    {"P_SLOT_ENTER_REQ_PC", P_SLOT_ENTER_REQ::kPid},
    {"P_SLOT_BUYIN_REQ_PC", P_SLOT_BUYIN_REQ::kPid},
    {"P_SLOT_BET_REQ_PC", P_SLOT_BET_REQ::kPid},
    {"P_SLOT_SPIN_REQ_PC",
     P_SLOT_SPIN_REQ::kPid,
     {.as = {{"select_line", Width::int64},
             {"bet_per_line", Width::int64},
             {"bet_per_line_index", Width::int32},
             {"spin_mode_type", Width::int32}}}},
    {"P_SLOT_CHOICE_REQ_PC", P_SLOT_CHOICE_REQ::kPid},
    {"P_SLOT_SPECIAL_REQ_PC", P_SLOT_SPECIAL_REQ::kPid},
    {"P_SLOT_LEAVE_REQ_PC", P_SLOT_LEAVE_REQ::kPid},
};

}  // namespace

// Gives the whole table as a view, whose rows live as long as the program, as messages that point
// to them require. To add a request, include the header with its packet type and add a row; the
// length follows by itself. Don't copy the options from the reply's row in lobby.cpp, as the two
// directions are laid out separately: P_RingGame_Table_Move_GS_Info_REQ has Key::kNone and leaves
// out table_list, while its RES has Key::kFirst and leaves out nothing. Likewise P_User_Img_REQ
// names gc_key as its key field, but the RES lists gc_key among the fields left out.
std::span<const Row> RequestCopies() { return kRequestRows; }

}  // namespace pc
