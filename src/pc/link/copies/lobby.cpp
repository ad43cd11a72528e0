/*
 * Pairs packets of the lobby server with the link messages that windows receive, as one constant
 * table. A row holds the message's name, the packet's kPid and, where the two differ or the window
 * needs special handling, options. LobbyCopies is the sole way out of the file and gives the rows
 * as a read-only view. A row of this kind describes no record of its own: when a Message is built
 * from a row without one, it makes the packet from the row's pid and direction instead. There is
 * no mutable state, so no call has to come before another.
 */
#include "net/packets/lobby/ring/jackpots.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/shop.h"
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

// The lobby server's replies and pushes that windows get to see.
namespace pc {
namespace {

using namespace packets;

// Field lists are single strings with spaces between the names. Adjacent literals are joined
// without a separator, so a list that goes on to a second line must end its first piece with a
// space: in P_MTT_InGame_Info_RES_PC, dropping it would fuse time_chip_normal_table_max_cnt and
// time_chip_final_table_max_cnt into one unknown name. Options must keep the order key, without,
// last, hides_cover, as designated initializers follow the order of declaration. An option left
// out takes its default. Names are written out because they can't be derived:
// P_SLOT_UN_PROCEED_INFO_RES_PC stands for P_SLOT_UN_PROCEED_INFO, without the RES.
constexpr Row kLobbyRows[] = {
    // The account and other players
    {"P_Get_Balance_RES_PC", P_Get_Balance_RES::kPid, {.hides_cover = true}},
    {"P_Betting_Limit_INFO_PC", P_Betting_Limit_INFO::kPid, {.key = Key::kNone}},
    {"P_Get_Shop_Special_List_RES_PC",
     P_Get_Shop_Special_List_RES::kPid,
     {.key = Key::kNone, .without = "errCd jewel_quantity", .hides_cover = true}},
    {"P_Live_Event_Info_RES_PC",
     P_Live_Event_Info_RES::kPid,
     {.key = Key::kNone, .without = "start_time end_time event_info", .hides_cover = true}},
    {"P_Chatting_Send_RES_PC", P_Chatting_Send_RES::kPid, {.hides_cover = true}},
    {"P_Messenger_New_Chat_INFO_PC",
     P_Messenger_New_Chat_INFO::kPid,
     {.key = Key::kFirst, .hides_cover = true}},
    {"P_Set_Follower_RES_PC",
     P_Set_Follower_RES::kPid,
     {.key = Key::kFirst, .last = "target_user_no", .hides_cover = true}},
    {"P_Set_Block_RES_PC",
     P_Set_Block_RES::kPid,
     {.key = Key::kFirst, .last = "target_user_no", .hides_cover = true}},
    {"P_User_Img_RES_PC",
     P_User_Img_RES::kPid,
     {.key = Key::kFirst, .without = "gc_key", .hides_cover = true}},
    {"P_User_Achievement_RES_PC",
     P_User_Achievement_RES::kPid,
     {.key = Key::kNone, .without = "gc_key active_achievement_key", .hides_cover = true}},

    // Ring games
    {"P_RingGame_Table_Move_GS_Info_RES_PC", P_RingGame_Table_Move_GS_Info_RES::kPid, {.key = Key::kFirst}},
    {"P_RingGame_Jackpot_Prize_Info_RES_PC", P_RingGame_Jackpot_Prize_Info_RES::kPid, {.key = Key::kFirst}},
    {"P_RingGame_Jackpot_Winner_Prize_INFO_PC",
     P_RingGame_Jackpot_Winner_Prize_INFO::kPid,
     {.key = Key::kNone, .without = "table_no user_no", .last = "user_label flag"}},
    {"P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO_PC",
     P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO::kPid,
     {.key = Key::kFirst}},
    {"P_RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO_PC",
     P_RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO::kPid,
     {.key = Key::kFirst}},

    // Multi-table tournaments
    {"P_Tour_Apply_INFO_PC", P_Tour_Apply_INFO::kPid, {.hides_cover = true}},
    {"P_Buyin_Ticket_Check_RES_PC", P_Buyin_Ticket_Check_RES::kPid, {.hides_cover = true}},
    {"P_MTT_Registration_RES_PC", P_MTT_Registration_RES::kPid, {.hides_cover = true}},
    {"P_MTT_Registration_Poker_Chip_RES_PC", P_MTT_Registration_Poker_Chip_RES::kPid, {.hides_cover = true}},
    {"P_MTT_Tour_Struct_Info_RES_PC", P_MTT_Tour_Struct_Info_RES::kPid, {.hides_cover = true}},
    {"P_MTT_InGame_Info_RES_PC",
     P_MTT_InGame_Info_RES::kPid,
     {.without = "rebuyin_gold_fee addon_gold_fee is_time_chip time_chip_normal_table_max_cnt "
                 "time_chip_final_table_max_cnt is_tour_wait",
      .hides_cover = true}},
    {"P_MTT_InGame_Change_INFO_PC", P_MTT_InGame_Change_INFO::kPid, {.hides_cover = true}},
    {"P_MTT_InGame_Ranking_Change_INFO_PC", P_MTT_InGame_Ranking_Change_INFO::kPid, {.hides_cover = true}},
    {"P_MTT_Prize_Change_INFO_PC", P_MTT_Prize_Change_INFO::kPid, {.hides_cover = true}},
    {"P_MTT_InGame_Tables_Change_INFO_PC",
     P_MTT_InGame_Tables_Change_INFO::kPid,
     {.without = "is_my_table", .hides_cover = true}},
    {"P_MTT_InGame_Tables_Detail_Change_INFO_PC",
     P_MTT_InGame_Tables_Detail_Change_INFO::kPid,
     {.without = "user_no title_bounty_chip seat_pos", .hides_cover = true}},
    {"P_MTT_Blinds_Start_RES_PC", P_MTT_Blinds_Start_RES::kPid, {.hides_cover = true}},
    {"P_MTT_KRV_Detail_Change_INFO_PC",
     P_MTT_KRV_Detail_Change_INFO::kPid,
     {.without = "bounty_prize_pool is_p_bounty is_prize_ticket prize_ticket_name prize_ticket_cnt "
                 "prize_ticket_remaining_amount",
      .hides_cover = true}},
    {"P_MTT_KRV_Detail_Info_RES_PC",
     P_MTT_KRV_Detail_Info_RES::kPid,
     {.key = Key::kNone,
      .without = "errCd bounty_prize_pool is_p_bounty is_prize_ticket prize_ticket_name prize_ticket_cnt "
                 "prize_ticket_remaining_amount vec_tag_icon_list is_time_chip "
                 "time_chip_normal_table_max_cnt time_chip_final_table_max_cnt is_tour_wait"}},

    // Sit-and-go and pick-and-go
    {"P_SNG_Detail_Change_INFO_PC", P_SNG_Detail_Change_INFO::kPid, {.hides_cover = true}},
    {"P_SNG_Prize_Change_INFO_PC", P_SNG_Prize_Change_INFO::kPid, {.hides_cover = true}},
    {"P_SNG_Ranking_Change_INFO_PC", P_SNG_Ranking_Change_INFO::kPid, {.hides_cover = true}},
    {"P_SNG_Blinds_RES_PC", P_SNG_Blinds_RES::kPid, {.hides_cover = true}},
    {"P_PNG_Detail_Change_INFO_PC", P_PNG_Detail_Change_INFO::kPid, {.hides_cover = true}},
    {"P_PNG_Prize_Change_INFO_PC", P_PNG_Prize_Change_INFO::kPid, {.hides_cover = true}},
    {"P_PNG_Ranking_Change_INFO_PC", P_PNG_Ranking_Change_INFO::kPid, {.hides_cover = true}},
    {"P_PNG_Blinds_RES_PC", P_PNG_Blinds_RES::kPid, {.hides_cover = true}},
    {"P_PNG_Multiple_INFO_PC", P_PNG_Multiple_INFO::kPid, {.key = Key::kNone}},

    // The slot window
    {"P_SLOT_ENTER_RES_PC", P_SLOT_ENTER_RES::kPid, {.key = Key::kFirst}},
    {"P_SLOT_BUYIN_RES_PC", P_SLOT_BUYIN_RES::kPid, {.key = Key::kFirst}},
    {"P_SLOT_BET_RES_PC", P_SLOT_BET_RES::kPid, {.key = Key::kFirst}},
    {"P_SLOT_SPIN_RES_PC", P_SLOT_SPIN_RES::kPid, {.key = Key::kFirst}},
    {"P_SLOT_CHOICE_RES_PC", P_SLOT_CHOICE_RES::kPid, {.key = Key::kFirst}},
    {"P_SLOT_SPECIAL_RES_PC", P_SLOT_SPECIAL_RES::kPid, {.key = Key::kFirst}},
    {"P_SLOT_LEAVE_RES_PC", P_SLOT_LEAVE_RES::kPid, {.key = Key::kFirst}},
    {"P_SLOT_UN_PROCEED_INFO_RES_PC", P_SLOT_UN_PROCEED_INFO::kPid, {.key = Key::kFirst}},
    {"P_SLOT_LOSS_LIMIT_INFO_PC", P_SLOT_LOSS_LIMIT_INFO::kPid, {.key = Key::kFirst}},
    {"P_System_Message_INFO_PC", P_System_Message_INFO::kPid, {.key = Key::kFirst}},
};

}  // namespace

// The span points into the array above and copies nothing. The array has static storage, so the
// view and the address of each row stay valid until the program ends. That matters because a
// Message keeps a pointer to its row, not a copy: rows moved into a temporary container would
// leave messages dangling. The length is deduced from the initializer, so a new row is included
// without a count to update. The rows are constant expressions, ready before dynamic
// initialization starts, so other static objects may call this while they are being built, and
// threads can read the rows without a lock.
std::span<const Row> LobbyCopies() { return kLobbyRows; }

}  // namespace pc
