#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/ranking/venues.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

const Receipts ranking_rows{
    On<P_PUB_Schedule_Lists_RES>(),
    On<P_PUB_Rank_List_RES>(),
    On<P_PUB_Prize_RES>(),
    On<P_PUB_Prize_Info_List_RES>(),
    On<P_PUB_Rank_Place_Unit_RES>(),
    On<P_PUB_Rank_User_Unit_RES>(),
    On<P_PUB_Rank_Place_Search_RES>(),
    On<P_PUB_Place_Detail_Info_RES>(),
    On<P_PUB_User_Info_RES>(),
    On<P_PUB_NOTIFY>().KeepsOverlay(),
    On<P_PUB_Schedule_Status_NOTIFY>().KeepsOverlay(),
    On<P_PUB_Ranking_List_RES>(),
    On<P_PUB_Place_Detail_Info_Past_History_RES>(),
    On<P_GENERAL_Ranking_List_RES>(),
    On<P_GENERAL_Ranking_Info_RES>(),
    On<P_GENERAL_Ranking_Prize_List_RES>(),
    On<P_GENERAL_My_Rank_List_RES>(),
    On<P_GENERAL_Event_Ranking_Exists_RES>(),
    On<P_GENERAL_Ranking_Simple_List_RES>(),
    On<P_GENERAL_Event_Ranking_Exists_View_Time_RES>(),
};

}  // namespace
}  // namespace session
