/*
 * Registers the rows for requests made during a hand, from blinds and actions to running it twice.
 * They keep the wait and the relaying that By derives from the segment. Two of them add a step
 * that runs once the request is on its way, without waiting for an answer.
 */
#include "net/packets/game/features.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/run_it_twice.h"
#include "net/session/request_rule.h"
#include "net/session/session_host.h"
#include "studio/debug.h"

namespace session {
namespace {

using namespace packets;

const RequestRules game_rows{
    By<P_Call_Time_Start_REQ>("game_P_Call_Time_Start_REQ"),
    By<P_Blind_REQ>("game_P_Blind_REQ"),
    By<P_Select_REQ>("game_P_Select_REQ").Then([](const P_Select_REQ& request, int64 gc_key) {
        // Tested for equality, not as a bit: a value that combined the fold with another flag
        // wouldn't count.
        if (request._uint_btnFlags == _e_select_flag::CO_BTN_FOLD) TableViews->OnFolded(gc_key);
    }),
    By<P_Show_PCard_Open_REQ>("game_P_Show_PCard_Open_REQ"),
    By<P_RIT_PROPOSE_REQ>("game_P_RIT_PROPOSE_REQ"),
    By<P_RIT_CONFIRM_REQ>("game_P_RIT_CONFIRM_REQ").Then([](const P_RIT_CONFIRM_REQ& request, int64) {
        studio::QNDebug::Log("game_P_RIT_CONFIRM_REQ", "isAccept_[{}]", request.isAccept ? "True" : "False");
    }),
    By<P_RIT_Buy_Add_Time_REQ>("game_P_RIT_Buy_Add_Time_REQ"),
    By<P_AII_Propose_REQ>("game_P_AII_Propose_REQ"),
    By<P_Bad_Beat_Care_REQ>("game_P_Bad_Beat_Care_REQ"),
    By<P_Straddle_Reserv_REQ>("game_P_Straddle_Reserv_REQ"),
    By<P_Straddle_REQ>("game_P_Straddle_REQ"),
};

}  // namespace
}  // namespace session
