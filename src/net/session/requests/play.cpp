/*
 * Registers the rows for what a player does at a table besides acting in a hand, such as taking a
 * seat, buying in, chatting and looking at profiles. Each starts from the defaults of By and names
 * only its differences: the wait, the loading image, the windows that relay it, or a case in which
 * it is skipped. One also tells the table's view when its request is under way.
 */
#include "net/packets/game/play.h"
#include "net/packets/game/hand_history.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/players.h"
#include "net/packets/game/seating.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"

namespace session {
namespace {

using namespace packets;

// WithImage leaves the seconds alone, while NoWait sets them to 0 and clears the image. Relayed
// replaces the set of windows instead of adding to it, so the profile rows repeat kTable beside
// kPopup; without it, table windows would no longer relay them. A chip-down request with
// setting_chip 0 is dropped. OnHandShown follows the sending of P_Stage_End_Complete_REQ, not a
// reply to it.
const RequestRules play_rows{
    By<P_Seat_REQ>("game_P_Seat_REQ"),
    By<P_Buyin_REQ>("game_P_Buyin_REQ"),
    By<P_Chat_REQ>("game_P_Chat_REQ"),
    By<P_Emoji_REQ>("game_P_Emoji_REQ"),
    By<P_Registration_REQ>("game_P_Registration_REQ"),
    By<P_Registration_Cancel_REQ>("game_P_Registration_Cancel_REQ"),
    By<P_Hnd_Hst_List_REQ>("game_P_Hnd_Hst_List_REQ").WithImage(),
    By<P_App_GS_BackGround_REQ>("game_P_App_GS_BackGround_REQ").WithImage(),
    By<P_App_GS_Front_REQ>("game_P_App_GS_Front_REQ").WithImage(),
    By<P_App_Req_Table_Data_Info_REQ>("game_P_App_Req_Table_Data_Info_REQ").WithImage(),
    By<P_Buyin_Other_Limite_Check_REQ>("game_P_Buyin_Other_Limite_Check_REQ").NoWait(),
    By<P_RG_Profile_REQ>("game_P_RG_Profile_REQ").NoWait().Relayed(kTable | kPopup),
    By<P_SNG_Profile_REQ>("game_P_SNG_Profile_REQ").NoWait().Relayed(kTable | kPopup),
    By<P_PNG_Profile_REQ>("game_P_PNG_Profile_REQ").NoWait().Relayed(kTable | kPopup),
    By<P_MTT_Profile_REQ>("game_P_MTT_Profile_REQ").NoWait().Relayed(kTable | kPopup),
    By<P_AOF_Profile_REQ>("game_P_AOF_Profile_REQ").NoWait().Relayed(kTable | kPopup),
    By<P_Chip_Down_Setting_REQ>("game_P_Chip_Down_Setting_REQ")
        .NoWait()
        .Unless([](const P_Chip_Down_Setting_REQ& request) { return request.setting_chip == 0; }),
    By<P_Bingo_Board_Reset_REQ>("game_P_Bingo_Board_Reset_REQ").NoWait(),
    By<P_Time_Chip_Use_REQ>("game_P_Time_Chip_Use_REQ").NoWait(),
    By<P_Stage_End_Complete_REQ>("game_Stage_End_Complete_REQ")
        .NoWait()
        .Then([](const P_Stage_End_Complete_REQ&, int64 gc_key) { TableViews->OnHandShown(gc_key); }),
    By<P_Change_User_Option_REQ>("game_Change_User_Option_REQ"),
    By<P_Timeout_REQ>("game_P_Timeout_REQ"),
};

}  // namespace
}  // namespace session
