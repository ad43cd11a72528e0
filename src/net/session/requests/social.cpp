/*
 * Builds the rules for requests about other players and the player's own progress: gold transfers,
 * followers and blocks, chat, profile pictures and frames, achievements, missions and rake
 * rewards. Rows differ in whether they name an answer type, how they wait and which windows they
 * may be relayed for. No row has a filler, so the table leaves the fields of a request as the
 * caller set them.
 */
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/profile.h"
#include "net/session/request_rule.h"

namespace session {
namespace {

using namespace packets;

// Opposite requests don't share their settings: following and blocking wait on phones and are
// relayed for any window, while P_Set_UnFollower_REQ and P_Set_UnBlock_REQ have plain rows. In the
// same way sending a chat message is relayed, but deleting a message or a room isn't. The rows for
// P_User_Img_REQ and P_User_Achievement_REQ join two window kinds with | and take their key from
// gc_key. That member is named by a pointer to member, so renaming it in the packet breaks the
// build here rather than the behaviour at run time.
const RequestRules social_rows{
    By<P_Gold_Transfer_REQ>("lcs_P_Gold_Transfer_REQ"),
    By<P_Gold_Transfer_NickName_Check_REQ>("lcs_P_Gold_Transfer_NickName_Check_REQ"),
    By<P_Gold_Transfer_Before_REQ>("lcs_P_Gold_Transfer_Before_REQ").Reply<P_Gold_Transfer_Before_RES>(),
    By<P_Gold_Transfer_History_REQ>("lcs_P_Gold_Transfer_History_REQ").Reply<P_Gold_Transfer_History_RES>(),
    By<P_Set_Follower_REQ>("lcs_P_Set_Follower_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_Set_UnFollower_REQ>("lcs_P_Set_UnFollower_REQ"),
    By<P_Set_Block_REQ>("lcs_P_Set_Block_REQ").WaitsOnPhones().Relayed(kAnyWindow),
    By<P_Set_UnBlock_REQ>("lcs_P_Set_UnBlock_REQ"),
    By<P_Chatting_Room_Del_REQ>("lcs_P_Chatting_Room_Del_REQ"),
    By<P_Chatting_Send_REQ>("lcs_P_Chatting_Send_REQ").Relayed(kAnyWindow),
    By<P_Chatting_Content_Del_REQ>("lcs_P_Chatting_Content_Del_REQ"),
    By<P_Game_History_Depth_1_REQ>("lcs_P_Game_History_Depth_1_REQ").Reply<P_Game_History_Depth_1_RES>(),
    By<P_User_Img_REQ>("lcs_P_User_Img_REQ")
        .WaitsOnPhones()
        .Relayed(kTable | kPopup)
        .KeyIn<&P_User_Img_REQ::gc_key>(),
    By<P_User_Achievement_REQ>("lcs_P_User_Achievement_REQ")
        .NoWait()
        .Relayed(kTable | kPopup)
        .KeyIn<&P_User_Achievement_REQ::gc_key>(),
    By<P_Frame_Select_Mounting_REQ>("lcs_P_Frame_Select_Mounting_REQ").Reply<P_Frame_Select_Mounting_RES>(),
    By<P_Frame_Mounting_REQ>("lcs_P_Frame_Mounting_REQ").Reply<P_Frame_Mounting_RES>(),
    By<P_Get_User_Achievement_PC_List_REQ>("lcs_P_Get_User_Achievement_PC_List_REQ")
        .Reply<P_Get_User_Achievement_PC_List_RES>(),
    By<P_Get_User_Mission_PC_List_REQ>("lcs_P_Get_User_Mission_PC_List_REQ")
        .Reply<P_Get_User_Mission_PC_List_RES>(),
    By<P_Get_User_Videotv_PC_List_REQ>("lcs_P_Get_User_Videotv_PC_List_REQ")
        .Reply<P_Get_User_Videotv_PC_List_RES>(),
    By<P_Rake_Reward_TP_Info_REQ>("lcs_P_Rake_Reward_TP_Info_REQ").Reply<P_Rake_Reward_TP_Info_RES>(),
    By<P_Rake_Reward_TP_History_REQ>("lcs_P_Rake_Reward_TP_History_REQ")
        .Reply<P_Rake_Reward_TP_History_RES>(),
    By<P_Mission_Shark_List_REQ>("lcs_P_Mission_Shark_List_REQ").Reply<P_Mission_Shark_List_RES>(),
    By<P_Mission_Shark_Reward_REQ>("lcs_P_Mission_Shark_Reward_REQ").Reply<P_Mission_Shark_Reward_RES>(),
    By<P_Mission_List_REQ>("lcs_P_Mission_List_REQ").Reply<P_Mission_List_RES>(),
    By<P_Mission_Reward_Collect_REQ>("lcs_P_Mission_Reward_Collect_REQ")
        .Reply<P_Mission_Reward_Collect_RES>(),
    By<P_Mission_Reward_Collect_All_REQ>("lcs_P_Mission_Reward_Collect_All_REQ")
        .Reply<P_Mission_Reward_Collect_All_RES>(),
    By<P_Mission_Progress_Reward_Collect_REQ>("lcs_P_Mission_Progress_Reward_Collect_REQ")
        .Reply<P_Mission_Progress_Reward_Collect_RES>(),
};

}  // namespace
}  // namespace session
