#include <set>
#include <string>

#include "net/packets/core/declarations.h"
#include "sandbox/server/answers.h"

namespace sandbox {

bool IsAnsweredEmpty(uint32_t request) {
    // The lobby asks for these by itself, and the world has none of them: no mail, missions, offers or
    // events. They stay open ends until they have a row.
    static const std::set<std::string> kRequests{
        "GENERAL_Event_Ranking_Exists_REQ",
        "GENERAL_Event_Ranking_Exists_View_Time_REQ",
        "Get_Card_List_REQ",
        "Get_Lobby_Info_REQ",
        "Get_Shop_Special_UserInfo_List_REQ",
        "InBox_Cnt_REQ_V2",
        "Mission_Shark_List_REQ",
        "PupUpList_REQ",
        "SLOT_INFO_LIST_REQ",
    };
    return kRequests.contains(packets::EntryName(request, true));
}

}  // namespace sandbox
